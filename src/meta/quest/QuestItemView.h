#pragma once
#include "engine/screen/ItemsView.h"
#include "engine/window/GpuObject.h"
#include "meta/quest/QuestItemModel.h"

class Clip;
class MobileTutorialArrowUtil;
class Quad;

// One quest in the quests' window: its task, its progress and its prize, with a button to collect that when it is done.
class QuestItemView : public ItemView {
public:
    // `parent` is the window's container, which outlives it, and `scale` the window's.
    QuestItemView(Container& parent, double scale, Ref<QuestItemModel> quest, int slot)
        : questModel(std::move(quest)), activeIndex(slot), isDone(questModel->isComplete()), parent(parent), scale(scale) {}
    void destroy() override;

    // Drops into its place. It is drawn only then, so that the window's first frame doesn't wait for its slots.
    void enter(double delay);
    void showPayment();  // its gold rises
    void destroyTutorial();

    // The slot's art for a quest, with all its texts.
    static Ref<Clip> fill(const QuestItemModel& quest);

    const Ref<QuestItemModel> questModel;
    const int activeIndex;  // its slot
    const bool isDone;

private:
    void drop();
    void createTutorial();
    void onClickCollect();

    Container& parent;
    const double scale;
    Ref<GpuObject> gpu;
    TimedCall tutorialStart;
    Ref<Quad> tutorialLayer;
    Ref<MobileTutorialArrowUtil> arrow;
};
