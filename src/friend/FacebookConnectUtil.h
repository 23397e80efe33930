#pragma once
#include "runtime/core/Callback.h"

namespace FacebookConnectUtil {

// Signs the player in from a window, behind the loading indicator, and ends on the map with the account's progress. When it comes to
// nothing, all stays as it was and `onFailed` is called.
void connect(bool resultView, const Callback& onFailed);

}
