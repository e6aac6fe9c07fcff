// The tab of the squad page that shows the invasion of the player's squad.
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

// Shows the next invasion or the present one, and starts the battle against the invader. Needs a LeagueListener for the
// squad on the same object.
class SquadInvasion : public LeagueContent {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> morePlayers; // a request to members who may invite others

    // ---- Shown while there is no invader ----

    Engine::Ref<Engine::Object> inactive;
    Engine::Ref<TimerText> nextInvasionTimer; // counts down to the next invasion

    // ---- Shown during an invasion ----

    Engine::Ref<Engine::Object> active;
    Engine::Ref<Engine::Image> invaderIcon, weaponIcon;
    Engine::Ref<Engine::Label> invaderName, invaderTitle;
    Engine::Ref<Engine::Image> hpFill;
    Engine::Ref<Engine::Label> totalHP, damage;
    Engine::Ref<TimerText> timeLeft;
    Engine::Ref<Engine::Label> desc;

    Engine::Ref<Engine::Object> sender; // hidden if headquarters has sent the invader
    Engine::Ref<SquadIcon> senderSquadIcon;
    Engine::Ref<Engine::Label> senderSquadName;

    Engine::Ref<Engine::Object> infoPanel;     // shown to players who may fight
    Engine::Ref<Engine::Object> playerDisable; // shown to players who have joined the squad too late
    Engine::Ref<Engine::Button> btnAttack;
    Engine::Ref<Engine::Object> jail; // shown to hostages

    Engine::Ref<Engine::Object> topDamagersTitle;
    Engine::Ref<Engine::Object> topDamagers;          // the parent of the rows
    Engine::Ref<Engine::Object> topDamagerItemPrefab; // a template with a TopDamageMemberItem
    Engine::Ref<Engine::Object> beFirstDamager;       // shown while nobody has done any damage

    void AttackInvader();
    void ShowSquadInfo();
    void CheckForRewards(); // shows the result if an invasion has ended

    void UpdateContent() override;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    static const Zub::Service::InvasionData& invasion();
    bool canAttack() const;

    void ShowNoInvasion();
    void ShowInvasion();
    void ShowInvader();
    void ShowOwnState();
    void UpdateTopDamagers();
    void RefillForNewInvasion() const;
    Engine::Routine ShowResult();
    Engine::Routine Attack();
    void StayHere();

    float preElapsedTime_ = 0; // the value of nextInvasionTimer at the last refresh
    bool isResultDue_ = false; // the time is over, but the service hasn't ended the invasion yet
    bool isChecking_ = false;  // while the result is being looked for
    bool isAttacking_ = false;
};

} // namespace Olvex::Game
