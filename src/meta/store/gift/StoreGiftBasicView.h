#pragma once
#include "meta/ui/Popup.h"

// What the windows about Christmas gifts share: a live clip of the gifts movie with its title, its way out and people's pictures.
class StoreGiftBasicView : public Owner {
public:
    void hide() { popup->hide(); }

protected:
    // Opens the clip of that name, with a text under its title.
    void show(std::string_view clipName, const std::string& description);
    void addButton(std::string_view path, std::string_view captionKey, const Callback& onClick);
    // Into `$pic.$pic` of that part, when it has come.
    void showPicture(std::string_view part, const std::string& address);
    // A part with a word such as "From", a first name and a picture.
    void showPerson(std::string_view part, std::string_view wordKey, const std::string& name, const std::string& picture);
    virtual void destroy() { end(); }

    Ref<Clip> content;
    Ref<Popup> popup;
    bool useControllerToHide = true;  // the controller holds it

private:
    void onClickClose();
};
