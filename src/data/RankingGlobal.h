#pragma once

struct RankingGlobal {
    // Whether the player is logged in with the social network. The server is told little about anybody else.
    static inline bool hasFacebookData = false;
    // Whether rankings are offered.
    static inline bool hasRanking = false;
};
