#pragma once
#include <vector>

#include "runtime/display/Button.h"

// The language picker of the settings sheet: a button with the name of the language, and above it, after a tap, all five.
class MobileLanguageComboBox : public Owner {
public:
    struct Item {
        const char *text, *code;
    };

    // From the button outwards.
    static constexpr Item ITEMS[] = {
        {"Português", "pt_BR"}, {"Español", "es_ES"}, {"English", "en_US"}, {"Français", "fr_FR"}, {"Deutsch", "de_DE"}};

    // The game speaks it from now on: "en".
    static void setLanguage(const std::string& code);

    // It stands on the lower row of the sheet, whose picture is `image`.
    MobileLanguageComboBox(Container& parent, const DisplayObject& image) : parent(parent), image(image) {}
    void build() { createButton(); }

    double width() const { return button->width(); }
    void setVisible(bool visible) { button->visible = visible; }
    void close();

    Ref<Button> button;
    std::vector<Ref<Button>> vImageButton;  // while the list is open

private:
    void createButton();
    void onTriggered();
    void createItems();
    void choose(const std::string& code);
    void changeLanguage(const std::string& code);

    Container& parent;
    const DisplayObject& image;
};
