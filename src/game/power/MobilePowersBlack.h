#pragma once

class Button;
class PowerModel;

// For a lesson on a power: darkens the scenery, and lifts the power's button above everything. No lesson uses it at present.
namespace MobilePowersBlack {

// The power's button in the bar; none when it is locked or not shown.
Button* getPowerByModel(const PowerModel& model);
void init(Button& button);
// Everything is as it was. Also when nothing is dark.
void destroy();

}
