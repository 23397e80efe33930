#pragma once
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

class LevelModel;

// The moves or the time that is left, on a disc with their caption and the level's number.
class MobileLevelDataGenericView : public Owner {
public:
    explicit MobileLevelDataGenericView(const LevelModel& level);
    void createText(Container& parent, const std::string& value);  // when the disc has its place
    void destroy();

    void refreshValue(const std::string& value);

    const Ref<Image> image;
    Ref<TextField> textField;
};
