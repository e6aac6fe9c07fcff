// What this build has, and what it lacks.
#pragma once

namespace Olvex::Game {

// Not for the player to choose. Scenes ask by the markers in FeatureObjects.h.
struct Features {
    static inline bool assignments = true;
    static inline bool dailyMissions = true;
    static inline bool heroicDailyMissions = false;
    static inline bool coop = false;
    static inline bool skirmishes = true;
    static inline bool squads = true;
    static inline bool invasions = true;
    static inline bool playWithFriends = true;
    static inline bool warcards = true;
    static inline bool packs = true;
    static inline bool beards = false;
    static inline bool persian = true; // content in that language

    // Of stores and advertising networks.
    static inline bool googlePlay = false; // its games services
    static inline bool notMyket = false;
    static inline bool tapsell = false;
    static inline bool tapsellPlus = true;

    // Tools.
    static inline bool debug = false;
    static inline bool developer = false;
    static inline bool test = false;
};

} // namespace Olvex::Game
