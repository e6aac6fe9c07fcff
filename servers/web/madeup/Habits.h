// The numbers that describe how made-up players live.
#pragma once

#include "engine/time/TimeSpan.h"

namespace Olvex::Servers::Habits {

using Engine::TimeSpan;

// ---- Battles. With three victories a day a real player rises in every league; without any he falls ----

inline constexpr int FewestBattles = 3; // a day
inline constexpr int MostBattles = 8;
inline constexpr double LeastSkill = 0.44; // the share of battles that the worst of them wins
inline constexpr double BestSkill = 0.58;
inline constexpr int MedalsWon = 10;
inline constexpr int MedalsLost = 8;
inline constexpr int StreakLost = 10; // taken off the continuous win streak by a defeat

inline constexpr int64_t Past = 8 * TimeSpan::TicksPerDay; // how long they have already lived when a new service begins

// ---- Their deeds in a battle ----

inline constexpr int FewestKills = 8;
inline constexpr int MostKills = 16;
inline constexpr int LeastAccuracy = 34; // percent
inline constexpr int BestAccuracy = 71;
inline constexpr int FewestCards = 1;
inline constexpr int MostCards = 4;
inline constexpr int FewestUnits = 20; // energy that all units together cost
inline constexpr int MostUnits = 45;
inline constexpr int BattleSeconds = 150;

// ---- For their squad ----

inline constexpr int MostDonations = 3; // cards a day. On every third day they also lend their commander
inline constexpr int FigureDays = 3;
inline constexpr int WinsForReputation = 5;

// ---- With real players ----

inline constexpr int FastestAnswer = 10; // seconds
inline constexpr int SlowestAnswer = 45;
inline constexpr double Willing = 0.85; // the share of those who accept a friendship

inline constexpr int64_t Glance = TimeSpan::TicksPerMinute; // how often they visit each player who is online
inline constexpr int LowestRank = 5;                        // players below this rank are not visited
inline constexpr int EnoughMates = 10;                      // in his squad; above it nobody joins without an invitation
inline constexpr int ManyRefusals = 4;                      // after which a squad counts as one that wants no strangers
inline constexpr int FewestFree = 6;                        // players who stay without a squad, to be invited
inline constexpr int FewestMates = 4;                       // who stay in each squad without a real player
inline constexpr int64_t Rest =
    7 * TimeSpan::TicksPerDay; // from leaving a squad until a made-up player asks to join another
inline constexpr int EnoughFriends = 12;
inline constexpr int MostGold = 5; // of a gift

// Hours until the made-up players do the same for a player again.
inline constexpr int HoursToJoin = 3;
inline constexpr int HoursToInvite = 16;
inline constexpr int HoursToBefriend = 40;
inline constexpr int HoursToGiveGold = 60;
inline constexpr int HoursToTakeCard = 20;

// ---- Against invaders ----

inline constexpr int64_t InvasionInterval = 68 * TimeSpan::TicksPerHour; // not whole days: each begins at another hour
inline constexpr int64_t InvasionNotice = 6 * TimeSpan::TicksPerHour;
inline constexpr double SquadsShare = 0.25; // of the invasions; headquarters sends the others
inline constexpr double IdlersShare = 0.2;  // the share of members who don't fight
inline constexpr double LeastEffort = 0.85; // all their damage together, as a share of the invader's health
inline constexpr double MostEffort = 1.3;
inline constexpr int BlowsEach = 4;

} // namespace Olvex::Servers::Habits
