#pragma once
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class ClassicButton;
class Clip;
class Container;
class LevelDataView;
class LevelModel;
class TransactionRequest;

// Sells three moves or twenty seconds before the level is lost, at the price of going on after it.
class PowerExtraMovesButtonView : public Owner {
public:
    // It hangs at the lower edge of `anchor`.
    PowerExtraMovesButtonView(Container& page, const Rect& anchor, Ref<LevelModel> level, Ref<LevelDataView> display);
    void build();
    void hide();  // it slides out, and the display drops it
    void destroy();

    const Ref<Clip> content;

private:
    bool isTime() const;
    std::string getLabel() const;
    void onClick();
    void applyExtra();
    void stopSelling();

    const int cost;
    const Ref<LevelModel> level;
    const Ref<LevelDataView> display;
    Ref<ClassicButton> button;
    Ref<TransactionRequest> request;  // for gold that is missing
};
