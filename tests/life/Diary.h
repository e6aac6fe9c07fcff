// The state of a career between two runs of the game. Only plain data, because each run has a process of its own.
#pragma once

#include <array>
#include <cstdint>
#include <iterator>

namespace Olvex::Life {

// Things that every full career must contain.
enum class Deed : uint8_t { Upgrade, LootBox, Craft, Warcard, Film, Squad, Invader, Season, Skirmish };
inline constexpr const char* DeedNames[] = {"upgrades",      "loot boxes", "crafts",          "warcards",  "films",
                                            "squads joined", "invaders",   "ends of seasons", "skirmishes"};

struct Diary {
    // The values of one day.
    struct Page {
        int battles = 0; // ranked battles
        int wins = 0;
        double battleSeconds = 0;
        int64_t battleXp = 0;
        int64_t battleCash = 0;
        int missions = 0;
        int missionWins = 0;
        int assignments = 0;
    };
    // The player's state when he reached a rank.
    struct Milestone {
        int day = 0; // 0: not reached yet
        int minute = 0;
        int battles = 0;
        float mainWeapon = 0; // the same value as in Pace.h
        float unitLevel = 0;
    };

    uint64_t seed = 1;
    bool tellsBattles = false;
    bool hasOwnServers = false;
    bool staysOpen = false;  // he puts the phone away, and never closes the game
    bool isCompared = false; // he wins at once, and has the same luck as others at that hour
    bool getsGifts = false;  // in a compared life, too
    int firstRank = 0;       // the rank at the beginning; 0 for a new player
    int sittings = 0;        // how often he has played
    double seconds = 0;      // seconds since the game was first opened
    int day = 1;
    int battles = 0; // ranked battles since the boot camp
    Page today;
    std::array<int, std::size(DeedNames)> deeds{};
    std::array<Milestone, 71> ranks;

    void Count(Deed deed, int times = 1) { deeds.at(static_cast<size_t>(deed)) += times; }

    // The values when the game was last closed.
    int rank = 0;
    int64_t cash = 2'000; // with these a new player begins
    int64_t gold = 30;
    int medals = 0;
    float mainWeapon = 0;
    float unitLevel = 0;
};

} // namespace Olvex::Life
