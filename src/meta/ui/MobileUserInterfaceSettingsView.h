#pragma once
#include "engine/picture/ImageObject.h"
#include "meta/ui/MobileLanguageComboBox.h"

class MobileUserInterfaceView;

// The sheet that slides up from the lower edge: music, sounds, friends, and the language, or in a level the way out of it.
class MobileUserInterfaceSettingsView : public Owner {
public:
    explicit MobileUserInterfaceSettingsView(MobileUserInterfaceView& bar) : bar(bar) {}
    void build();

    bool canOpen = true;  // not until it has left

    void show();
    void hide();
    void setPosition(bool hasBanner = false);

    Ref<Button> inviteButton, quitButton;
    Ref<MobileLanguageComboBox> language;

    struct Switch {
        Ref<Button> on, off;  // one of the two is to be seen
        void show(bool isOn) const;
    };
    Switch music, sound;

private:
    Switch createSwitch(const char* clip, double x, void (MobileUserInterfaceSettingsView::*flip)());
    Ref<Button> add(const Ref<Button>& button, double x);

    void flipMusic();
    void flipSound();
    void refreshInvite();
    void onInvite();
    void onQuit();
    void onHidden();

    MobileUserInterfaceView& bar;  // lives as long as the game
    const Ref<Container> sprite = make<Container>();
    const Ref<Container> background = make<Container>(), buttonsContainer = make<Container>();
    Ref<Image> image;
    Ref<DisplayObject> blackImage;
};
