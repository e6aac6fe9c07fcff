// The field of Duel with everything that a map has: director, clock, cameras, spawners and GameBoard.
#pragma once

#include "engine/canvas/text/Label.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/state/BootcampState.h"
#include "tests/content/battle/ai/Duel.h"

namespace Duelling {

using Olvex::Framework::HitSource;
using Olvex::Framework::HitType;

class NotingHud : public Engine::Component, public Hud {
public:
    std::string shown; // for example "Opponent VS Player "

    void ShowOpponent() override { shown += "Opponent "; }
    void ShowVS() override { shown += "VS "; }
    void ShowPlayer() override { shown += "Player "; }
    void HideOpponents() override { shown += "NoOpponents "; }
    void ShowFight() override { shown += "Fight "; }
    void FlashOutFight() override { shown += "Flash "; }
    void HideFight() override { shown += "NoFight "; }
    void ShowWinLose() override { shown += "Banner "; }
    void ShowFirstWave() override { shown += "FirstWave "; }
    void ShowNextWave() override { shown += "NextWave "; }
    void PlayTimeStep() override { shown += "Tick "; }
    void ResumeWave() override { shown += "Resume "; }
    void ShowBonus(BonusType bonus, int, bool player) override;
};

// The player has finished the boot camp, and the web service answers every call with success.
class Directed : public Duel {
protected:
    struct Blow {
        float damage = 1;
        HitSource source = HitSource::Player;
        HitType type = HitType::Bullet;
        HitBone bone = HitBone::Chest;
        Ref<Actor> by = {};
    };

    Directed();

    // ---- The battle ----

    static void BeHost(GameMode mode) { BattleManager::SetGameMode(mode, 1, 2, false, false); }
    static void BeGuest(GameMode mode) { BattleManager::SetGameMode(mode, 2, 1, false, false); }
    void InvadeWith(uint8_t weapon, int squadRank); // begins an invasion; the invader has 1,000 health

    void Direct(); // runs the director's first frame, after which the commanders exist
    void Fight();  // until the battle has begun; the opponent does nothing and deploys nobody
    static BattleManager& director() { return *BattleManager::instance(); }
    static GameBoard& board() { return *GameBoard::instance(); }
    static bool IsSceneLeft();

    // Lets real time pass; the server's clock advances as well.
    void Run(double seconds);
    // Fails if the condition doesn't become true.
    double SecondsUntil(const std::function<bool()>& done, double most = 120);

    // ---- Fighters ----

    Dummy& AddUnit(UnitNames kind, bool player, const Vector3& position = {},
                   UnitFightMode mode = UnitFightMode::Soldier); // with the health of a normal unit
    WalkerUnit& DeployRifleman(bool player);                     // a real rifleman, from the spawner of his side
    static void Strike(Actor& victim, const Blow& blow);

    // ---- The outside ----

    std::string Calls() const; // the calls to the web service, such as "BattleStarted BattleFinished:1 "

    Ref<NotingHud> hud;
};

} // namespace Duelling
