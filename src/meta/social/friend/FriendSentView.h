#pragma once
#include <string_view>

#include "runtime/core/Owner.h"

class ClassicButton;
class Clip;
class Container;
class Quad;

// A notice above everything, of how a request for help with a locked level went. Only its close button closes it.
class FriendSentView : public Owner {
public:
    void build();
    void hide();
    void destroy();

protected:
    // The texts are of LanguageKey.
    FriendSentView(Container& parent, std::string_view title, std::string_view description, std::string_view advice);

private:
    const Ref<Container> parent;
    const Ref<Clip> content;
    Ref<Quad> black;
    Ref<ClassicButton> closeButton;
};
