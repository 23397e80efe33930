#pragma once
#include <array>

// Gold bars for the stars of a level: each star is paid once.
struct Coins {
    static constexpr std::array STAR_BONUS = {7, 8, 15};

    static constexpr auto OWED = "stars";  // in the Ledger, from the first star of a win until its bonus is over

    static constexpr int getStarBonusByOrder(int order) { return STAR_BONUS[size_t(order)]; }

    // For going from so many stars to more; nothing for fewer.
    static constexpr int getStarBonus(int before, int now) {
        int sum = 0;
        for (int star = before; star < now; star++) sum += getStarBonusByOrder(star);
        return sum;
    }
};
