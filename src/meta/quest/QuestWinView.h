#pragma once
#include "meta/quest/QuestItemModel.h"
#include "runtime/display/Image.h"

// "Quest complete!": slides in at the top for a few seconds, over a level too, and takes no touches.
class QuestWinView : public Owner {
public:
    explicit QuestWinView(Ref<QuestItemModel> quest) : quest(std::move(quest)) {}
    void build();

    const Ref<QuestItemModel> quest;

private:
    void hide();
    void destroy();

    Ref<Image> image;
};
