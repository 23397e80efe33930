#pragma once
#include "game/tutorial/MobileTutorialLevel.h"

class MobileTutorialArrowUtil;

// A lesson on the button of a power, whose next use is free. It ends with a tap on the button.
class TutorialPowerButton : public MobileTutorialLevel {
public:
    TutorialPowerButton(int text, std::string_view power);
    void create() override;

protected:
    void clear() override;

private:
    const int text;
    Ref<MobileTutorialArrowUtil> arrow;
};
