#pragma once
#include "engine/screen/ItemsView.h"
#include "meta/social/inbox/InboxEntryModel.h"
#include "runtime/core/Callback.h"

class Clip;
class DragList;
class GpuObject;
class Image;

// A row of the inbox: who has sent what, and the one button that deals with it.
class InboxItemView : public ItemView {
public:
    InboxItemView(InboxEntryModel model, const std::string& userName);
    void destroy() override;

    InboxEntryModel model;
    const Ref<Container> sprite = make<Container>();  // its owner places it, also before it is drawn
    bool isLeaving = false;

    // Draws the row into the list.
    void createGpu(DragList& list);
    void executeSend();
    void hide();  // fades out, and is destroyed

private:
    void loadPicture(double scale);
    void createIcon(double scale);
    void animBeat();
    void openOtherGame() const;

    const Ref<Clip> content;
    Ref<GpuObject> gpuObject;
    Ref<Image> iconImg;
};
