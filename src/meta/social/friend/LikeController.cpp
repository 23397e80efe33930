/*
 * Sends the like query on the first call and ignores later ones.
 */
#include "meta/social/friend/LikeController.h"

#include "base/net/GameRequestController.h"

void LikeController::showLike() {
    if (!std::exchange(wasAsked, true)) GameRequestController::getInstance().getUserLike({});
}
