/*
 * Builds the plates with a number that sit on a power's button. Both public functions put their
 * content into a container, and create() fits a stretched background around it and scales the
 * whole to the wanted height. Sizes inside are therefore only proportions.
 */
#include "game/power/PowerBadge.h"

#include "game/level/board/piece/PieceTextures.h"
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

namespace {

// Two round ends and a middle that stretches between them, behind what `inside` has.
Ref<Container> create(const std::string& art, const Ref<Container>& inside, double wantedHeight) {
    const auto badge = make<Container>();
    const auto piece = [&](const char* end) {
        const auto image = make<Image>(PieceTextures::get(art + end + ".png"));
        badge->addChild(image);
        return image;
    };
    // The middle is added first, so that both ends lie over its edges.
    const auto middle = piece("Center"), left = piece("Left"), right = piece("Right");
    // Content of 40 by 20 gives a height of 24, ends of 12 and an overlap of 3. The middle then
    // spans 34, and the content runs from 9 to 49 on a plate 58 wide.
    const double height = inside->height() * 1.2, end = height / 2, overlap = 0.25 * end;
    for (const auto& image : {left, middle, right}) image->setHeight(height);
    left->setWidth(end);
    right->setWidth(end);
    const double room = std::max(inside->width() - 2 * overlap, 1.0);
    // The middle reaches one pixel under each end, so that no seam shows.
    middle->x = end - 1;
    middle->setWidth(room + 2);
    right->x = end + room;
    inside->x = end - overlap;
    inside->y = (height - inside->height()) / 2;
    badge->addChild(inside);
    badge->setScale(wantedHeight / height);
    badge->touchable = false;
    return badge;
}

Ref<TextField> write(int number, const char* font, double size) {
    const auto text = make<TextField>(0, 0, std::to_string(number), font, size);
    // The field starts with no size and takes that of its text, which create() then measures.
    text->growsAcross = text->growsDown = true;
    return text;
}

}

Ref<Container> PowerBadge::createQuantity(int amount, double height) {
    const auto inside = make<Container>();
    inside->addChild(write(amount, "PowerQuantityFont", 24));
    return create("PowerQuantity", inside, height);
}

Ref<Container> PowerBadge::createCost(int gold, double height) {
    const auto inside = make<Container>();
    const auto bar = make<Image>(PieceTextures::get("PowerCostGold.png"));
    bar->setWidth(32.5);
    bar->setHeight(20);
    const auto text = write(gold, "PowerCostFont", 20);
    text->x = 35.5;
    // Centred on the text, whose height is known only once it is made.
    bar->y = (text->height() - 20) / 2;
    inside->addChild(bar);
    inside->addChild(text);
    return create("PowerCost", inside, height);
}
