/*
 * Turns clips into pictures at the scale of the board's surroundings. Those asked for by name are
 * kept in TextureData by name and frame, while a clip that is handed in is drawn anew each time.
 */
#include "game/level/display/LevelDataArt.h"

#include "base/language/LanguageController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "game/level/board/LevelMaker.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

Ref<Clip> LevelDataArt::getClip(const std::string& name) { return Texture::needsPixels ? ClipLibrary::app().create(name) : make<Clip>(); }

Ref<Texture> LevelDataArt::getTexture(const std::string& name, int frame) {
    // A reference to the entry itself, so the texture assigned below is stored for the next call.
    auto& texture = TextureData::dTexture[Text::join("display_", name, "_", frame)];
    if (!texture) {
        const auto clip = getClip(name);
        clip->goToAndStop(frame);
        texture = getImage(*clip)->texture;
    }
    return texture;
}

Ref<Image> LevelDataArt::getImage(const std::string& name, int frame) { return make<Image>(getTexture(name, frame)); }

Ref<Image> LevelDataArt::getImage(Clip& clip) {
    LanguageController::checkForeign(clip);
    // The bare clip that getClip makes without a window ends here, with an empty texture.
    if (clip.contents().isEmpty()) return make<Image>(make<Texture>());
    return ImageUtil::getImageAndAplyScaleToDisplay(clip, LevelMaker::UI_SCALE_PCT);
}

void LevelDataArt::place(DisplayObject& object, double x, double y) {
    object.x = std::round(x);
    object.y = std::round(y);
}
