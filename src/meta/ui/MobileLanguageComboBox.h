#pragma once
#include <vector>

#include "runtime/display/Button.h"

// The language picker of the settings sheet: a button with the name of the language, and above it, after a tap, all five.
class MobileLanguageComboBox : public Owner {
public:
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
