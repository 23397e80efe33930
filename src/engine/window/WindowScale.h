#pragma once
#include <algorithm>

#include "engine/util/StageUtil.h"

// Windows are drawn 480 units wide, and as wide as a phone. On a broader screen they are smaller: the tallest keeps air above and below.
inline double getWindowScale() { return std::min(StageUtil::STAGE_WIDTH / 480.0, StageUtil::STAGE_HEIGHT / 750.0); }
