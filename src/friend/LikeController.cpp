/*
 * Requests the player's like once; wasAsked is set before the request goes out.
 */
#include "friend/LikeController.h"

#include "net/GameRequestController.h"

void LikeController::showLike() {
    if (!std::exchange(wasAsked, true)) GameRequestController::getInstance().getUserLike({});
}
