/*
 * Puts an empty clip, scaled to nothing, into the frame and tweens it to full size once the
 * picture has loaded.
 */
#include "meta/mode/versus/VersusPicture.h"

#include "meta/social/friend/PersonUtil.h"
#include "runtime/vector/Clip.h"

void VersusPicture::load(Clip& frame, const std::string& address, double size) {
    const auto picture = make<Clip>();
    // The clip sits at the middle and the picture is centred on it, so it grows from there: for 40
    // units, from -20 to 20 around 20.
    picture->x = picture->y = size / 2;
    picture->setScale(0);
    frame.addChild(picture);
    const auto grow = [picture = picture.get()] { tween(refTo(picture), 0.5).to(Prop::scale, 1).ease(Ease::quintOut); };
    PersonUtil::loadPicture(address, address, *picture, {-size / 2, -size / 2, size, size}, {picture, grow});
}
