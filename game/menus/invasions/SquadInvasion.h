// The invasion of the player's squad.
#pragma once

#include <string>

#include "game/widgets/leagues/PlayerLeague.h"

namespace Engine {
class Button;
class Image;
} // namespace Engine
namespace Zub::Service {
struct InvasionData;
}

namespace Olvex::Game {

class SquadIcon;
class TimerText;

// A tab of the squad's page: what is to come, the fight that goes on, and the way into it. It stands beside a listener
// to the squad.
class SquadInvasion : public LeagueContent {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> morePlayers; // asks those who can invite for more members

    // ---- While no invader is there ----

    Engine::Ref<Engine::Object> inactive;
    Engine::Ref<TimerText> nextInvasionTimer; // until the next one starts

    // ---- While one is ----

    Engine::Ref<Engine::Object> active;
    Engine::Ref<Engine::Image> invaderIcon, weaponIcon;
    Engine::Ref<Engine::Label> invaderName, invaderTitle;
    Engine::Ref<Engine::Image> hpFill;
    Engine::Ref<Engine::Label> totalHP, damage;
    Engine::Ref<TimerText> timeLeft;
    Engine::Ref<Engine::Label> desc;

    Engine::Ref<Engine::Object> sender; // hidden for headquarters
    Engine::Ref<SquadIcon> senderSquadIcon;
    Engine::Ref<Engine::Label> senderSquadName;

    Engine::Ref<Engine::Object> infoPanel;     // of who may fight
    Engine::Ref<Engine::Object> playerDisable; // for who has joined the squad too late
    Engine::Ref<Engine::Button> btnAttack;
    Engine::Ref<Engine::Object> jail; // for hostages

    Engine::Ref<Engine::Object> topDamagersTitle;
    Engine::Ref<Engine::Object> topDamagers;          // the parent of the rows
    Engine::Ref<Engine::Object> topDamagerItemPrefab; // with a TopDamageMemberItem
    Engine::Ref<Engine::Object> beFirstDamager;       // there is no row yet

    void AttackInvader();
    void ShowSquadInfo();
    void CheckForRewards(); // whether an invasion has ended

    void UpdateContent() override;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    static const Zub::Service::InvasionData& invasion();

    void ShowNoInvasion();
    void ShowInvasion();
    void ShowInvader();
    void ShowOwnState();
    void UpdateTopDamagers();
    void RefillForNewInvasion() const;
    Engine::Routine ShowResult();
    Engine::Routine Attack();

    float preElapsedTime_ = 0; // of the timer to the next invasion, as last refreshed
    bool isChecking_ = false;  // for rewards
    bool isAttacking_ = false;
};

} // namespace Olvex::Game
