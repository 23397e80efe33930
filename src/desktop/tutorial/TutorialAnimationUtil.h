#pragma once
#include "runtime/core/Owner.h"

class Clip;

namespace TutorialAnimationUtil {

// Slides a lesson's clip in from the right to where it stands. Ruzu in it greets, and blinks for as long as the clip lives.
void start(const Ref<Clip>& clip);

}
