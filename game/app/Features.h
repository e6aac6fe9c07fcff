// The features that this build has.
#pragma once

namespace Olvex::Game {

// Set by the developers, not by the player. In scenes the components of FeatureObjects.h react to them.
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
    static inline bool persian = true; // texts and pictures in Persian

    // Stores and advertising networks.
    static inline bool googlePlay = false; // the store's games service
    static inline bool notMyket = false;
    static inline bool tapsell = false;
    static inline bool tapsellPlus = true;

    // Developers' tools.
    static inline bool debug = false;
    static inline bool developer = false;
    static inline bool test = false;
};

} // namespace Olvex::Game
