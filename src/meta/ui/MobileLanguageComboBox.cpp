/*
 * Lets the player pick a language from a list that opens above a button, and switches the game
 * over to it. A tap on the button opens or closes the list; whether there are item buttons is the
 * only record of its being open. A choice puts up the loader, hides the settings and changes the
 * language a moment later. The new language is stored and announced before the button is drawn
 * again with its name.
 */
#include "meta/ui/MobileLanguageComboBox.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "engine/sound/SoundController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/board/LevelMaker.h"
#include "game/word/LanguageUtil.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void MobileLanguageComboBox::createButton() {
    const double scale = LevelMaker::UI_SCALE_PCT;
    // A new button takes over the visibility of the old one, so a change of language doesn't bring
    // back a picker that was hidden. The first one is visible.
    const bool isVisible = !button || button->visible;
    if (button) button->destroy();
    const auto clip = ClipLibrary::app().create("mcLanguageButton");
    clip->text("$text").setText(LanguageData::localize(LanguageKey::LANGUAGE));
    button = ButtonUtil::create(*clip, scale);
    button->x = std::round(207 * scale);
    button->y = std::round(image.height() - 5 * scale - 1.05 * button->height());
    button->visible = isVisible;
    button->onTrigger.add({this, &MobileLanguageComboBox::onTriggered});
    parent.addChild(button);
}

void MobileLanguageComboBox::onTriggered() {
    SoundController::getInstance().playSoundFX("sClick");
    if (vImageButton.empty()) {
        createItems();
    } else {
        close();
    }
}

void MobileLanguageComboBox::createItems() {
    const double scale = LevelMaker::UI_SCALE_PCT;
    double y = button->y;
    for (const auto& [text, code] : ITEMS) {
        const auto clip = ClipLibrary::app().create("mcLanguageItem");
        clip->text("$text").setText(text);
        // "en_US" starts with "en", so the current language shows the second frame even when it
        // isn't pressed.
        if (std::string_view(code).starts_with(LanguageData::LANGUAGE)) clip->clip("$bg").goToAndStop(2);
        ImageUtil::grow(*clip, scale);
        const auto up = TextureUtil::getTextureWithScale(*clip, scale);
        // The resting picture is drawn by now, so this frame goes into the pressed one alone.
        clip->clip("$bg").goToAndStop(2);
        const auto item = make<Button>(up, TextureUtil::getTextureWithScale(*clip, scale));
        item->name = code;
        item->x = std::round(button->x + (button->width() - item->width()) / 2);
        // Lowered before use, so the items stack upwards: with the button at 500 and items 40 high
        // they stand at 460, 420, 380, 340 and 300.
        item->y = y -= std::round(item->height());
        item->onTrigger.add({this, [this, code = std::string(code)] { choose(code); }});
        parent.addChild(item);
        vImageButton.push_back(item);
    }
}

void MobileLanguageComboBox::close() {
    // The list is emptied before its buttons are destroyed, so it counts as closed at once.
    // Closing it twice does no harm.
    for (const auto& item : std::exchange(vImageButton, {})) item->destroy();
}

void MobileLanguageComboBox::choose(const std::string& code) {
    SoundController::getInstance().playSoundFX("sClick");
    make<GameLoaderView>(*Stage::get().classic);
    UserInterfaceController::getInstance().view->hideSettings();
    // The loader is on the stage for 0.2 seconds before the work begins. Of "pt_BR" only "pt" is
    // passed on, the form in which the language is kept.
    delayedCall(0.2, {this, [this, code] { changeLanguage(code.substr(0, 2)); }});
}

void MobileLanguageComboBox::changeLanguage(const std::string& code) {
    setLanguage(code);
    createButton();
}

void MobileLanguageComboBox::setLanguage(const std::string& code) {
    // Set before all else, because the word rules, the listeners and the interface are refreshed
    // below and may read it.
    LanguageData::LANGUAGE = code;
    SharedObjectPersist::getInstance().setData("language", code);
    LanguageUtil::init();
    EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, code));
    UserInterfaceController::getInstance().view->refreshLanguage();
}
