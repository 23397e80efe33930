#pragma once

class Clip;

namespace DailyChallengeArt {

// Sets the three markers "$level_01" to "$level_03" and the "$bar" between them. The stage that is to be played shows `currentFrame`.
void showStages(Clip& clip, int currentFrame);

}
