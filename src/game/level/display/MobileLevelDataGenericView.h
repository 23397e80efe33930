#pragma once
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

class LevelModel;

// The moves or the time that is left, on a disc with their caption and the level's number.
class MobileLevelDataGenericView : public Tweenable {
public:
    explicit MobileLevelDataGenericView(const LevelModel& level);
    void createText(Container& parent, const std::string& value);  // when the disc has its place
    void destroy();

    void refreshValue(const std::string& value);
    // Once: the next value is counted up to, in so many seconds.
    bool refreshChallenge = false;
    double refreshValueTime = COUNT_UP;

    const Ref<Image> image;
    Ref<TextField> textField;

private:
    static constexpr double COUNT_UP = 0.4;

    double get(Prop) const override;
    void set(Prop, double value) override;
    void write(const std::string& value);

    const Ref<Texture> manyLeft, oneLeft;  // the disc: "plays left", "play left"
};
