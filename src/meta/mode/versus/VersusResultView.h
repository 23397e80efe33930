#pragma once
#include "meta/mode/versus/VersusItemModel.h"
#include "meta/ui/Popup.h"

// After the level of a friend challenge: who has won, or that it is the friend's turn now.
class VersusResultView : public Owner {
public:
    explicit VersusResultView(VersusItemModel challenge) : challenge(std::move(challenge)) {}
    void build();

    void hide() { popup->hide(); }

private:
    void onRematch();
    void onClose();

    const VersusItemModel challenge;
    Ref<Popup> popup;
};
