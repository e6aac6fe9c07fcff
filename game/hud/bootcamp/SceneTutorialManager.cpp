/*
 * Runs the boot camp's lessons as routines. Teach waits for the battle to start, clears the screen
 * and then awaits the lesson of the current camp. The lessons speak through one shared panel:
 * ShowInfo lowers continue_, Continue raises it, and Tell and StopAndTell poll it in real time,
 * because game time may stand still. Continue only begins the fade; a watch that FrameStep checks
 * deactivates the panel later, and ShowInfo cancels that watch when the next text comes first.
 */
#include "game/hud/bootcamp/SceneTutorialManager.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/audio/UserVolume.h"
#include "framework/ui/pages/PauseMenu.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/soldiers/ExplosiveGrenadeSoldier.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/army/Units.h"
#include "game/hud/bootcamp/SceneTutorialTitle.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Fading;

namespace {

// Indexed by Position + 1.
constexpr Rect PanelAnchors[] = {
    {0.05f, 0.4f, 0.45f, 0.4f}, {0.25f, 0.4f, 0.5f, 0.4f}, {0.5f, 0.4f, 0.45f, 0.4f}, {0.18f, 0.35f, 0.64f, 0.5f}};

BootcampState Camp() { return SaveGame::profile().bootcamp(); }

} // namespace

// ---- The panel ----

void SceneTutorialManager::ShowInfo(std::string_view text, Position position, bool withButton) {
    // Left is -1 and so takes row 0, while WideCenter is 2 and takes row 3. The rows have to keep
    // the order of the enumerators.
    const Rect& anchors = PanelAnchors[static_cast<int>(position) + 1];
    info->Need<CanvasRect>().Set(anchors.min(), anchors.max());
    // Continue switches this off for the fade, so each new text has to switch it on again.
    info->Need<CanvasGroup>().catchesTouches = true;
    info->setActive(true);
    info->Need<Fading>().FullyVisible();
    description->setText(text);
    continueButton->setActive(withButton);
    continue_ = false;
    // A panel closed less than three seconds ago still has its deactivation pending. Without this
    // the new text would disappear with it.
    deactiveInfoWatch_.End();
}

// Called more than once for the same panel, it only sets the time scale again; the fade, the watch
// and the click happen once.
void SceneTutorialManager::Continue() {
    Time::setScale(1);
    if (std::exchange(continue_, true)) return; // the panel is already fading out
    info->Need<Fading>().FadeToZero(true);
    info->Need<CanvasGroup>().catchesTouches = false;
    deactiveInfoWatch_.Begin(3, true);
    // A panel shown without its button closes silently.
    if (continueButton->active()) Framework::PlayOneShot(Find<SoundSource>(), clickSound, Framework::SoundCategory::FX);
}

Routine SceneTutorialManager::Tell(std::string text, Position position) {
    ShowInfo(text, position, true);
    while (!continue_) co_await RealSeconds(0.1);
}

// Time is stopped only after the panel is up, and Continue starts it again. The routine itself
// never restores the scale, so each way out of the panel has to go through Continue.
Routine SceneTutorialManager::StopAndTell(std::string text) {
    ShowInfo(text, Position::Center, true);
    Time::setScale(0);
    // A press during these two seconds closes the panel and lets time go on at once, but the
    // caller resumes only when they are over. The wait has to be in real time, since the scale is
    // zero.
    co_await RealSeconds(2);
    while (!continue_) co_await RealSeconds(0.1);
}

void SceneTutorialManager::FrameStep() {
    if (!deactiveInfoWatch_.isEnabledAndOver()) return;
    // Ends the watch so that the panel is deactivated once and not again in each later frame.
    deactiveInfoWatch_.End();
    info->setActive(false);
}

// ---- The field ----

void SceneTutorialManager::EnableUnits(bool enable) {
    for (Actor* unit : ActorManager::GetEnemyFriends<Actor>(true)) {
        if (auto* grenadier = dynamic_cast<ExplosiveGrenadeSoldier*>(unit)) {
            grenadier->disableAttack = !enable;
        } else {
            unit->setEnabled(enable);
        }
    }
}

// If several units of the kind are in the list, the first one counts. Callers have to expect null.
WalkerUnit* SceneTutorialManager::GetEnemy(UnitNames id) {
    const std::vector<WalkerUnit*> walkers = ActorManager::GetEnemyFriends<WalkerUnit>(false);
    const auto found = std::ranges::find(walkers, id, &WalkerUnit::unitId);
    return found == walkers.end() ? nullptr : *found;
}

void SceneTutorialManager::ForceCandidate(UnitNames id) {
    unitSelect->ForceNextCandidate({{.entity = Units::instance()->GetUnit(id)}});
}

void SceneTutorialManager::OnRocket(Framework::Weapons::Bullet& rocket) { rocket_ = &rocket; }

void SceneTutorialManager::OnGrenade(GrenadeBullet& grenade) { grenade_ = &grenade; }

// ---- The three battles ----

void SceneTutorialManager::Created() {
    // The camps are compared by their order. Once the stored state is past Camp3 the object
    // switches itself off before it listens to any event.
    if (Camp() > BootcampState::Camp3) return object().setActive(false);
    GameEvents::battleStarted.Add(this, &SceneTutorialManager::OnBattleStarted);
    GameEvents::rpgSpawned.Add(this, &SceneTutorialManager::OnRocket);
    GameEvents::grenadeSpawned.Add(this, &SceneTutorialManager::OnGrenade);
}

// Polls the flag that OnBattleStarted sets, so it doesn't matter whether the event comes before or
// after the first check.
Routine SceneTutorialManager::Teach() {
    while (!battleStarted_) co_await Seconds(0.2);
    ClearScreen();
    // Holds for the first two battles; in the third the commander isn't made invincible here.
    if (Camp() < BootcampState::Camp3) GameActorManager::player()->health()->invincible = true;
    camera_ = &Camera::Main()->object().Need<TPSPlayerCamera>();
    if (!GameActorManager::opponent()) co_return;

    // Read once for all three checks. If a lesson advances the stored state, the next lesson still
    // doesn't begin in the same battle.
    const BootcampState camp = Camp();
    if (camp == BootcampState::Camp1) co_await Camp1();
    if (camp == BootcampState::Camp2) co_await Camp2();
    if (camp == BootcampState::Camp3) co_await Camp3();
    // Whichever lesson has run, the player ends up with aiming and leaning enabled.
    camera_->aimEnable = camera_->leanEnable = true;
    object().setActive(false);
}

// Hides all parts of the lessons. The pause menu and its button go too: nobody can pause or give up the boot camp.
void SceneTutorialManager::ClearScreen() {
    if (auto* menu = Framework::PauseMenu::instance()) menu->object().setActive(false);
    title->object().setActive(false);
    for (const Part& part : {pauseButton, info, changeCoverRightAnimation, changeCoverLeftAnimation, howToLookAnimation,
                             pickTargetAnimation, aimUpAnimation, aimDownAnimation, unitSelectAnimation,
                             getEnergyAnimation, weaponSelectAnimation}) {
        part->setActive(false);
    }
}

Routine SceneTutorialManager::Camp2() {
    title->Show(Texts::SwitchWeapon(), 0);
    weaponSelectAnimation->setActive(true);
    // Started and not awaited, so that it watches the weapon while StopAndTell holds this routine.
    // It polls in real time and therefore works although game time is stopped.
    Start(FollowSwitch());
    co_await StopAndTell(Texts::Tut_SwitchWeapon());
    // This also tells FollowSwitch that the lesson is over. If the player switches weapons later,
    // it finds the hand inactive and doesn't close the second panel.
    weaponSelectAnimation->setActive(false);
    title->Hide();
    co_await RealSeconds(2);
    co_await StopAndTell(Texts::Tut_AutoDeploy());
}

// Ends the lesson when the player has switched weapons, even if he doesn't press the panel's button.
Routine SceneTutorialManager::FollowSwitch() {
    const Ref<PlayerController> player = GameActorManager::player();
    // The task is to leave this class, whichever one is chosen instead. The comparison runs ten
    // times a second, so a switch there and straight back can go unnoticed.
    const WeaponClassType before = player->walker().input().selectedWeapon();
    while (player->walker().input().selectedWeapon() == before) co_await RealSeconds(0.1);
    if (weaponSelectAnimation->active()) Continue();
}

Routine SceneTutorialManager::Camp3() {
    ForceCandidate(UnitNames::DefenderRifleSoldier);
    co_await RealSeconds(1);
    co_await StopAndTell(Texts::Tut_FullArsenal());
}

} // namespace Olvex::Game
