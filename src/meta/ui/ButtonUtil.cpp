/*
 * Turns a vector clip into a button by drawing it to textures at the given scale. The clip is
 * grown first, then drawn with "$down" hidden and, if it has that child, once more with it shown.
 */
#include "meta/ui/ButtonUtil.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

Ref<Button> ButtonUtil::create(std::string_view name, double scale, int frame) {
    const auto clip = ClipLibrary::app().create(name);
    clip->goToAndStop(frame);
    return create(*clip, scale);
}

Ref<Button> ButtonUtil::create(Clip& clip, double scale) {
    ImageUtil::grow(clip, scale);
    const auto draw = [&](bool isPressed) {
        if (clip.hasChild("$down")) clip.child("$down").visible = isPressed;
        return TextureUtil::getTextureWithScale(clip, scale);
    };
    const auto up = draw(false);
    return make<Button>(up, clip.hasChild("$down") ? draw(true) : nullptr);
}
