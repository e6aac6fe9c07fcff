// What a battle brings the player.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Ref.h"
#include "game/battle/flow/results/AccoladsState.h"
#include "game/database/goals/assignments/AssignmentState.h"

namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

class League;
class Profile;
class WarcardEntity;
enum class GameMode : int32_t;

enum class BattleStatus : int32_t {
    Normal,
    Forfeit, // the player gave up
    Rejected // the other device left
};

// How far the player was before a battle, or is after it.
struct GameBoardState {
    int64_t xp = 0;
    int32_t rank = 0;
    Zub::Service::LeagueId league{};
    std::vector<AssignmentState> assignmentStates; // by slot
};

// What is counted while a battle runs.
struct BattleFactors {
    bool isLocalPlayerWon = false; // both may be false
    bool isOpponentWon = false;
    int32_t timeLeft = 0; // seconds, of a ranked battle that was won
    int32_t medals = 0;
    int32_t scoreboxCashRewards = 0;
    int32_t scoreboxGoldRewards = 0;
    AccoladsState playerAccolads{true};
    AccoladsState enemyAccolads{false};
    std::vector<Engine::Ref<WarcardEntity>> warcards;
};

struct GameBoardResults {
    static constexpr int BattleXpTimeFactor = 10; // experience for each second that was left

    bool isLocalPlayerWon = false;
    bool isOpponentWon = false;
    int32_t accoladScore = 0; // cash, as are the next three
    int32_t scoreboxCashRewards = 0;
    int32_t leagueCashRewards = 0;
    int32_t winStreakCashReward = 0;
    int32_t scoreboxGoldRewards = 0;
    int32_t squadPoints = 0;
    int32_t medals = 0; // below 0 after a loss
    int32_t timeXpReward = 0;
    std::vector<Engine::Ref<WarcardEntity>> warcards;
    AccoladsState playerAccolads{true};
    AccoladsState enemyAccolads{false};

    // Before the boost that depends on the rank.
    int32_t gaindedXP = 0;
    int32_t gaindedCash = 0;

    int32_t battleCashRewards() const { return accoladScore + scoreboxCashRewards; }
    int32_t battleGoldRewards() const { return scoreboxGoldRewards; }
    int32_t totalCashReward() const { return battleCashRewards() + winStreakCashReward + leagueCashRewards; }
    int32_t totalGoldRewards() const { return battleGoldRewards(); }

    // ---- What a VIP gets instead ----
    static int32_t GetVIP(int32_t value);
    int32_t battleCashRewardsVIP() const { return GetVIP(battleCashRewards()); }
    int32_t battleGoldRewardsVIP() const { return GetVIP(battleGoldRewards()); }
    int32_t leagueCashRewardsVIP() const { return GetVIP(leagueCashRewards); }
    int32_t winStreakCashRewardVIP() const { return GetVIP(winStreakCashReward); }
    int32_t totalCashRewardVIP() const { return GetVIP(totalCashReward()); }
    int32_t totalGoldRewardsVIP() const { return GetVIP(totalGoldRewards()); }

    // ---- Working them out ----
    struct Battle {
        GameMode mode;
        BattleStatus status;
        const League* league; // the player's; none while it is not loaded
        int rank;             // his, before the rewards
    };
    // Also gives the profile its experience, medals, win streak and statistics. Money and cards are left to the caller.
    static GameBoardResults Build(Profile& profile, const BattleFactors& factors, GameBoardState& preState,
                                  GameBoardState& currentState, const Battle& battle);

    static int32_t CalcBoostedXp(bool win, int32_t deltaXp, int rank);     // the extra experience, to be added
    static int32_t CalcBoostedCash(bool win, int32_t deltaCash, int rank); // the whole amount, with the boost
    static int32_t CalcWinStreakReward(int winStreak);
};

} // namespace Olvex::Game
