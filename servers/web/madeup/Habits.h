// How made-up players live: all numbers in one place. What they do follows from these, a seed and the clock.
#pragma once

#include "engine/time/TimeSpan.h"

namespace Olvex::Servers::Habits {

using Engine::TimeSpan;

// ---- Battles. Three that a player wins each day take him up in every league; without a win he goes down ----

inline constexpr int FewestBattles = 3; // a day
inline constexpr int MostBattles = 8;
inline constexpr double LeastSkill = 0.44; // the share of them that he wins
inline constexpr double BestSkill = 0.58;
inline constexpr int MedalsWon = 10;
inline constexpr int MedalsLost = 8;
inline constexpr int StreakLost = 10; // with a battle, of the continuous streak

inline constexpr int64_t Past = 8 * TimeSpan::TicksPerDay; // that lies behind them in a new service

// ---- What else they do in one ----

inline constexpr int FewestKills = 8;
inline constexpr int MostKills = 16;
inline constexpr int LeastAccuracy = 34; // percent
inline constexpr int BestAccuracy = 71;
inline constexpr int FewestCards = 1;
inline constexpr int MostCards = 4;
inline constexpr int FewestUnits = 20; // by their energy
inline constexpr int MostUnits = 45;
inline constexpr int BattleSeconds = 150;

// ---- Towards the squad ----

inline constexpr int MostDonations = 3; // cards a day; on every third day also his figure
inline constexpr int FigureDays = 3;
inline constexpr int WinsForReputation = 5;

// ---- Towards real players ----

inline constexpr int FastestAnswer = 10; // seconds
inline constexpr int SlowestAnswer = 45;
inline constexpr double Willing = 0.85; // the share of those who accept a friendship

inline constexpr int64_t Glance = TimeSpan::TicksPerMinute; // after which they look again at each player who is online
inline constexpr int LowestRank = 5;                        // below it they leave him in peace
inline constexpr int EnoughMates = 10;                      // in his squad; then nobody joins without an invitation
inline constexpr int FewestFree = 6;                        // players who stay without a squad, for invitations
inline constexpr int64_t Rest =
    7 * TimeSpan::TicksPerDay; // after a squad, until he asks for the next: also if sent away
inline constexpr int EnoughFriends = 12;
inline constexpr int MostGold = 5; // of a gift

// How often somebody does it, on average.
inline constexpr int HoursToJoin = 3;
inline constexpr int HoursToInvite = 16;
inline constexpr int HoursToBefriend = 40;
inline constexpr int HoursToGiveGold = 60;
inline constexpr int HoursToTakeCard = 20;

// ---- Against invaders ----

inline constexpr int64_t InvasionInterval = 68 * TimeSpan::TicksPerHour; // at another hour each time
inline constexpr int64_t InvasionNotice = 6 * TimeSpan::TicksPerHour;
inline constexpr double SquadsShare = 0.25; // of the invasions; headquarters send the others
inline constexpr double IdlersShare = 0.2;  // of the members
inline constexpr double LeastEffort = 0.85; // of all together, by their share of the invader's health
inline constexpr double MostEffort = 1.3;
inline constexpr int BlowsEach = 4;

} // namespace Olvex::Servers::Habits
