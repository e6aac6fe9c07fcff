// What is known of a career from one run of the game to the next. It is plain data, since each run has a process of its
// own.
#pragma once

#include <array>
#include <cstdint>
#include <iterator>

namespace Olvex::Life {

// What a career has to have in it.
enum class Deed : uint8_t { Upgrade, LootBox, Craft, Warcard, Film, Squad, Invader, Season, Skirmish };
inline constexpr const char* DeedNames[] = {"upgrades",      "loot boxes", "crafts",          "warcards",  "films",
                                            "squads joined", "invaders",   "ends of seasons", "skirmishes"};

struct Diary {
    // Of one day.
    struct Page {
        int battles = 0; // ranked ones
        int wins = 0;
        double battleSeconds = 0;
        int64_t battleXp = 0;
        int64_t battleCash = 0;
        int missions = 0;
        int missionWins = 0;
        int assignments = 0;
    };
    // How he reached a rank.
    struct Milestone {
        int day = 0; // none: he has not
        int minute = 0;
        int battles = 0;
        float mainWeapon = 0; // as in Pace.h
        float unitLevel = 0;
    };

    uint64_t seed = 1;
    bool tellsBattles = false;
    bool hasOwnServers = false;
    int firstRank = 0;  // with which he begins; 0: as a new player
    int runs = 0;       // of the game
    double seconds = 0; // since he has opened it for the first time
    int day = 1;
    int battles = 0; // ranked ones since the boot camp
    Page today;
    std::array<int, std::size(DeedNames)> deeds{};
    std::array<Milestone, 71> ranks;

    void Count(Deed deed, int times = 1) { deeds.at(static_cast<size_t>(deed)) += times; }

    // When he last closed the game.
    int rank = 0;
    int64_t cash = 0;
    int64_t gold = 0;
    int medals = 0;
    float mainWeapon = 0;
    float unitLevel = 0;
};

} // namespace Olvex::Life
