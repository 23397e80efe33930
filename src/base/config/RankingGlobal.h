#pragma once

struct RankingGlobal {
    // Whether the player is logged in with the social network. The server is told little about anybody else.
    static inline bool hasFacebookData = false;
    // Whether rankings are offered.
    static inline bool hasRanking = true;

    // Editions for web portals, with their own pictures and rankings. The phone is none of them.
    static inline bool isZappora = false, isTernwave = false, isVK = false;
};
