#pragma once

class Clip;

// The stars of a result, on a clip of the star bar. None of them is gold at first.
class LevelResultStars {
public:
    LevelResultStars(Clip& content, int amount);

    const int amount;  // that the play has earned
};
