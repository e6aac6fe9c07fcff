// Teaches a new player during the boot camp, his first three battles.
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

// In the first battle the player begins without controls and gets them back one by one, each with a task, a short text
// and an animated hand. The other two battles only show a panel or two. Some lessons stop game time. The object is
// deactivated when there is nothing more to teach. It needs a SoundSource.
class SceneTutorialManager : public Engine::Component {
public:
    using Part = Engine::Ref<Engine::Object>;
    enum class Position { Left = -1, Center, Right, WideCenter }; // where the panel is on the screen

    // ---- Parts of the lessons ----
    Part info; // the panel; needs a FadingCanvas and a parent that fills the screen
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

    // ---- Parts of the HUD, hidden until they are explained ----
    Part healthBar; // the opponent's health bar
    Part playerHealthBar;
    Part fireButton;
    Part pauseButton;
    Part cursor;
    std::vector<Part> weapons;
    Engine::Ref<UnitSpawnerHud> unitSelect;
    Part unitSelectOpponentIcon; // the opponent's energy: icon, bar and number
    Part enrgyIcon;              // points to the player's energy
    Engine::Ref<CoverSelectPlayerInput> coverSelect;

    void ShowInfo(std::string_view text, Position position, bool withButton);
    void Continue(); // fades the panel out and lets time go on

    // Enables or freezes the enemy's units; grenadiers don't freeze, but hold their fire.
    static void EnableUnits(bool enable);
    static WalkerUnit* GetEnemy(UnitNames id); // any of this kind, dead or alive, or none

    void Created() override;
    void Started() override { Start(Teach()); }
    void FrameStep() override;

private:
    void OnBattleStarted() { battleStarted_ = true; }
    void OnRocket(Framework::Weapons::Bullet& rocket);
    void OnGrenade(GrenadeBullet& grenade);

    // Defined in SceneTutorialManager.cpp:
    Engine::Routine Teach();
    Engine::Routine Camp2();
    Engine::Routine FollowSwitch();
    Engine::Routine Camp3();
    // Shows the panel until the player presses its button.
    Engine::Routine Tell(std::string text, Position position = Position::Center);
    Engine::Routine StopAndTell(std::string text);
    void ClearScreen();
    void ForceCandidate(UnitNames id);

    // Defined in FirstCamp.cpp:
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
    Engine::Ref<Framework::Weapons::Bullet> rocket_; // the one fired last
    Engine::Ref<GrenadeBullet> grenade_;
    Engine::Ref<TPSPlayerCamera> camera_;
    Engine::Ref<ChangeSideCamera> preview_;
    Engine::Ref<UnitSpawner> spawner_; // the one used last
};

} // namespace Olvex::Game
