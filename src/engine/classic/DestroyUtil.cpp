/*
 * Empties a display tree depth first, then takes its root off its own parent. A null container is
 * ignored.
 */
#include "engine/classic/DestroyUtil.h"

#include "runtime/vector/Clip.h"

void DestroyUtil::removeAndDestroyAll(Container* container) {
    if (!container) return;
    // Holds the container until the end, as its parent may have the last other reference.
    const auto kept = refTo(container);
    for (size_t count = container->children().size(); count > 0 && !container->children().empty(); count--) {
        const auto child = container->children().front();
        if (auto* clip = dynamic_cast<Clip*>(child.get()); clip && clip->totalFrames() > 1) {
            // Each frame can bring its own children, so every one is visited and emptied.
            for (int frame = 1; frame <= clip->totalFrames(); frame++) {
                clip->goToAndStop(frame);
                removeAndDestroyAll(clip);
            }
        } else if (auto* inside = dynamic_cast<Container*>(child.get())) {
            removeAndDestroyAll(inside);
        }
        child->removeFromParent();
    }
    container->removeFromParent();
}
