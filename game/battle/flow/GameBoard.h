// The record of a battle, which outlives its scene.
#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "game/battle/flow/results/GameBoardResults.h"

namespace Olvex::Game {

class OpponentController;
class PlayerController;
class UserData;

// Counts what happens in a battle. At its end, decides who has won and pays the player.
class GameBoard : public Engine::Component {
public:
    static GameBoard* instance() { return instance_.get(); } // the latest one, or none

    // ---- The opponent of the coming or running battle ----
    static const std::shared_ptr<UserData>& opponent() { return opponent_; } // or none
    static void setOpponent(std::shared_ptr<UserData> opponent);             // in a ranked battle, also sets the medals
    static std::shared_ptr<UserData> RecordOf(bool player);                  // of that side's commander, or none
    static void ValidateOpponent();    // makes sure that there is one, and that he is armed
    static void SetYourOpponentName(); // gives the opponent of the boot camp his name
    // A copy with its own deck, so that the cards which it plays stay in the player's deck.
    static std::shared_ptr<UserData> TwinOf(const UserData& player);

    static inline int32_t battleWinMedalReward = 0;
    static inline int32_t battleLoseMedalReward = 0; // below 0
    static int32_t MedalsAtStake();                  // what it costs to leave the battle

    // ---- The running battle ----
    BattleStatus battleStatus = BattleStatus::Normal;
    void Forfeit() { battleStatus = BattleStatus::Forfeit; }
    void RejectBattle() { battleStatus = BattleStatus::Rejected; }

    const BattleFactors& factors() const { return factors_; }
    void AddCashcore(int32_t cash) { factors_.scoreboxCashRewards += cash; }
    void AddGoldScore(int32_t gold) { factors_.scoreboxGoldRewards += gold; }
    void AddWarcad(WarcardEntity& card);
    static int GetAccoladScoreFactor(AccoladParameter accolade) { return AccoladsState::GetScoreFactor(accolade); }

    // ---- The last one ----
    GameBoardState preState;
    GameBoardState currentState; // its assignments and league are only noted on the way back to the menu
    GameBoardResults results;

    // ---- For developers: makes up the result of a battle, and pays for it ----
    void SimulateABattle(bool isPlayerWon);
    static void SimulateBattle(BattleFactors& factors, bool isPlayerWon, Zub::Service::LeagueId league);

    void Created() override;
    void Started() override;

private:
    void OnPrepareBattle();
    void BeginRecord();
    void OnUnitKilled(UnitActor& unit);
    void OnUnitBulletHit(UnitActor& unit);
    void OnPlayerHit(PlayerController& commander);
    void OnOpponentHit(OpponentController& commander);
    void OnBattleEnded();
    void NoteAssignments();
    void OnLeagueLoaded();

    void DecideVictory();
    int32_t MedalsEarned() const;
    void BuildResult();
    Engine::Routine SendBattleResult(bool isOpponentWon, std::string friendId);

    static inline Engine::Ref<GameBoard> instance_;
    static inline std::shared_ptr<UserData> opponent_;

    BattleFactors factors_;
};

} // namespace Olvex::Game
