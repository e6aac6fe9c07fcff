// The lessons of a new player's first three battles.
#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "game/state/UnitNames.h"

namespace Engine {
class Label;
class SoundClip;
} // namespace Engine
namespace Olvex::Framework::Weapons {
class Bullet;
}

namespace Olvex::Game {

class ChangeSideCamera;
class CoverSelectPlayerInput;
class GrenadeBullet;
class SceneTutorialTitle;
class TPSPlayerCamera;
class UnitSpawner;
class UnitSpawnerHud;
class WalkerUnit;

// In the first battle it takes all controls away and gives them back one by one, each with a task, a few words and a
// hand that shows how. The other two get a panel or two. Some lessons stop game time. When it has no more to teach it
// switches its object off. It stands with a SoundSource.
class SceneTutorialManager : public Engine::Component {
public:
    using Part = Engine::Ref<Engine::Object>;
    enum class Position { Left = -1, Center, Right, WideCenter }; // of the panel

    // ---- Its own ----
    Part info; // the panel, with a FadingCanvas, in a parent that fills the screen
    Engine::Ref<Engine::Label> description;
    Part continueButton;
    Engine::Ref<SceneTutorialTitle> title;
    Engine::Ref<Engine::SoundClip> clickSound;

    Part changeCoverRightAnimation;
    Part changeCoverLeftAnimation;
    Part howToLookAnimation;
    Part pickTargetAnimation;
    Part aimUpAnimation;
    Part aimDownAnimation;
    Part unitSelectAnimation;
    Part getEnergyAnimation;
    Part weaponSelectAnimation;

    // ---- The HUD's ----
    Part healthBar; // the opponent's
    Part playerHealthBar;
    Part fireButton;
    Part pauseButton;
    Part cursor;
    std::vector<Part> weapons;
    Engine::Ref<UnitSpawnerHud> unitSelect;
    Part unitSelectOpponentIcon; // with his energy's bar and count
    Part enrgyIcon;              // draws the eye to the player's energy
    Engine::Ref<CoverSelectPlayerInput> coverSelect;

    void ShowInfo(std::string_view text, Position position, bool withButton);
    void Continue(); // the panel fades, and time goes on

    static void EnableUnits(bool enable);      // the enemy's: else they freeze, but grenadiers only hold their fire
    static WalkerUnit* GetEnemy(UnitNames id); // dead or alive, or none

    void Created() override;
    void Started() override { Start(Teach()); }
    void FrameStep() override;

private:
    void OnBattleStarted() { battleStarted_ = true; }
    void OnRocket(Framework::Weapons::Bullet& rocket);
    void OnGrenade(GrenadeBullet& grenade);

    // SceneTutorialManager.cpp
    Engine::Routine Teach();
    Engine::Routine Camp2();
    Engine::Routine FollowSwitch();
    Engine::Routine Camp3();
    Engine::Routine Tell(std::string text, Position position = Position::Center); // until he goes on
    Engine::Routine StopAndTell(std::string text);
    void ClearScreen();
    void ForceCandidate(UnitNames id);

    // FirstCamp.cpp
    Engine::Routine Camp1();
    Engine::Routine DodgeRocket();
    Engine::Routine DodgeGrenade();
    Engine::Routine AwaitCoverChange(Part hand);
    Engine::Routine LookAround();
    Engine::Routine PickTarget();
    Engine::Routine FireAndDuck();
    Engine::Routine MeetOpponent();
    Engine::Routine DeployUnit();
    Engine::Routine RunOutOfEnergy();
    void TakeControlsAway();
    void AllowCoverChange(bool allow);
    void SpawnEnemy(UnitNames id);
    void BeginTask(std::string_view task, std::string_view text, Position position, const Part& hand);
    void EndTask(const Part& hand);

    bool battleStarted_ = false;
    bool continue_ = false;
    Framework::TimeWatch deactiveInfoWatch_;
    Engine::Ref<Framework::Weapons::Bullet> rocket_; // the last
    Engine::Ref<GrenadeBullet> grenade_;
    Engine::Ref<TPSPlayerCamera> camera_;
    Engine::Ref<ChangeSideCamera> preview_;
    Engine::Ref<UnitSpawner> spawner_; // that was used last
};

} // namespace Olvex::Game
