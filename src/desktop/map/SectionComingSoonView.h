#pragma once
#include <string>
#include <vector>

#include "runtime/core/Owner.h"

class ClassicButton;
class Clip;
class Container;

// The panel above the last section: there will be more levels. Its form takes an e-mail address for the news.
class SectionComingSoonView : public Owner {
public:
    explicit SectionComingSoonView(Container& section);
    void build();
    void destroy();

    // The form and the like button; they are hidden at first.
    void addEvents();
    void removeEvents();

    const Ref<Clip> content;

private:
    void showForm(bool isShown);
    void onType(const std::string& typed);
    void onSend();

    std::vector<Ref<ClassicButton>> buttons;
};
