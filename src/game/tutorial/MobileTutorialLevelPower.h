#pragma once
#include "game/tutorial/MobileTutorialLevel.h"
#include "runtime/display/Image.h"

// For players who keep losing a level: Ruzu says what helps, and the powers stand in the light. Any touch ends it.
class MobileTutorialLevelPower : public MobileTutorialLevel {
public:
    void create() override;

protected:
    void clear() override;

private:
    void onTouch(const Touch& touch);

    Ref<Image> ok;  // only a picture
};
