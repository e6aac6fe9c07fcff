/*
 * Turns touch gestures into view angles, aiming and changes of cover for the player's commander.
 * The gesture handlers store a swipe and a drag; FrameStep carries out the swipe, picks the view
 * by posture and side and settles the scope, while GetDeltaX hands out the drag. LateStep then
 * gives the walker's input the angles relative to his cover. The heading of the view is the sum of
 * `bodyRotation_`, which comes from the cover, and `aimRotation_`, which is the turn away from it.
 */
#include "game/battle/actors/cameras/TPSPlayerCamera.h"

#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/CameraTarget.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/app/GlobalSettings.h"
#include "game/app/tools/DragIndicator.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/cameras/ActionCamera.h"
#include "game/battle/actors/cameras/PlayerCameraTarget.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/covers/SmartCover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/TimedCards.h"

namespace Olvex::Game {

using namespace Framework;
using namespace Framework::IO;
using Engine::Display;
using Engine::Vector3;

namespace {

constexpr float NearPlane = 0.5f;
constexpr float ScopeNearPlane = 3; // metres
constexpr float ReachOfRifle = 1;   // metres beyond him; the near plane lies there while the view narrows
constexpr float ScopeZoom = 20;     // degrees by which a scope narrows the view
constexpr float WidestLock = 70;    // degrees beside the cover's heading; the view's limit when a picked enemy is gone
constexpr int ScopeLevel = 2;       // the zoom level from which on he looks through the scope
constexpr SmoothingParameters AimPointSmoothing{.smoothTime = 0.1f};

// If the player doesn't aim by hand, the view follows the picked enemy.
bool IsAimingByHand() { return GlobalSettings::aiming() == 1; }

// Whether the commander can't aim before an enemy is picked. That is so if the weapon is lowered by itself (an option).
// Who aims by hand needs no picked enemy.
bool NeedsTargetToAim() { return GlobalSettings::autoAimDown() && !IsAimingByHand() && !Hud::Get().hasTarget(); }

// How far to the right the finger can go in a frame; what is longer is a slip. On a slow phone a picture stays for
// several refreshes of the screen, and meanwhile the finger goes on.
float LongestStep(float frameTime) {
    // A frame of 0.05 s spans 3 refreshes, which allows 3 * 0.07 = 21% of the screen's width.
    // Shorter frames still count as one refresh.
    const float refreshes = std::max(std::round(60 * frameTime), 1.0f);
    return refreshes * 0.07f * static_cast<float>(Display::width());
}

} // namespace

// This and the next two methods go through `player_` without a check, so callers must know that
// there is a commander.
WalkerInput& TPSPlayerCamera::input() const { return player_->walker().input(); }

GameWeapon* TPSPlayerCamera::weapon() const { return player_->inventory()->equippedWeapon(); }

// While this holds, the picked enemy steers the view: GetTargetRotation overwrites the yaw that
// drags have set, and PitchToPickedEnemy sets the pitch.
bool TPSPlayerCamera::followsPickedEnemy() const {
    return !IsAimingByHand() && input().isAim() && Hud::Get().hasTarget();
}

// The enum's values are indices into `modes`, so both must keep the same order.
void TPSPlayerCamera::ChangeMode(Mode mode) { setSelectedMode(&modes.at(static_cast<size_t>(mode))); }

void TPSPlayerCamera::SetNearPlane(float distance) const { object().Need<Engine::Camera>().near = distance; }

// ---- Coming and going ----

void TPSPlayerCamera::FindCommander() {
    // Called when the camera is enabled and again in each frame, since the commander may not exist
    // yet. Once he is found it returns at once.
    if (player_ || !(player_ = GameActorManager::player())) return;
    const auto& anchors = player_->object().Need<PlayerCameraTarget>();
    using enum Mode;
    // Every view gets the low anchor first, and the loops below replace it where he runs, vaults
    // or stands. A view that they don't name keeps the low one.
    for (TPSMode& mode : modes) mode.target = anchors.lo;
    for (const Mode mode : {Run, Vault}) modes.at(size_t(mode)).target = anchors.character;
    for (const Mode mode : {Hi_CoverR, Hi_CoverL, Standing}) modes.at(size_t(mode)).target = anchors.hi;
}

void TPSPlayerCamera::Enabled() {
    FindCommander();
    // Taken before the base class is enabled, because GetTargetRotation and ConvertToTargetSpace
    // build on this heading.
    if (const Cover* cover = player_ ? player_->walker().currentCover() : nullptr) bodyRotation_ = cover->actorAngle();
    TPSCamera::Enabled();
}

// With smart cover a swipe to a side changes the cover, so the drag to look around must claim its touch.
void TPSPlayerCamera::Started() {
    TPSCamera::Started();
    const bool smart = GlobalSettings::smartCover();

    aimDrag_ = InputManager::Add<DragGestureDetector>();
    DragGestureDetector& drag = **aimDrag_;
    drag.lockTouches = smart;
    drag.priority = smart ? 3 : 2;
    drag.drag.Add(this, &TPSPlayerCamera::OnDrag);

    leanDrag_ = InputManager::Add<SwipeGestureDetector>();
    SwipeGestureDetector& swipe = **leanDrag_;
    swipe.priority = smart ? 2 : 3;
    // Swipes to the side are of use only with smart cover, where CarryOut changes the cover.
    // Without it just up and down are detected.
    swipe.setSwipesToDetect(smart ? SwipeDirection::AnyDirection : SwipeDirection::Vertical);
    if (smart) swipe.directionThreshold = 2;
    swipe.swipe.Add(this, &TPSPlayerCamera::OnSwipe);

    invertX = Global::instance()->settings().invertMouseX();
    invertY = Global::instance()->settings().invertMouseY();
}

void TPSPlayerCamera::Disabled() {
    // If he was looking through the scope, its near plane would otherwise stay and cut away
    // whatever is close to the camera.
    isScoped_ = false;
    SetNearPlane(NearPlane);
}

void TPSPlayerCamera::Destroyed() {
    InputManager::Remove(*aimDrag_);
    InputManager::Remove(*leanDrag_);
    TPSCamera::Destroyed();
}

// ---- Gestures ----

void TPSPlayerCamera::FitGesturesToScreen() {
    if (!screenSizeChange_.IsChanged()) return;
    const Engine::Rect screen = Display::area();
    // Shares of the screen. Without smart cover, a screen of 2000 by 1000 gives a drag area that
    // is 960 wide and 750 high and starts at 200.
    const Engine::Rect share =
        GlobalSettings::smartCover() ? Engine::Rect{0, 0.35f, 0.45f, 0.6f} : Engine::Rect{0, 0.2f, 0.48f, 0.75f};
    (*aimDrag_)->boundaryFrame = {0, share.y * screen.height, share.width * screen.width, share.height * screen.height};
    (*leanDrag_)->excludes = {*(*aimDrag_)->boundaryFrame}; // else looking up would end once it counts as a swipe
    (*leanDrag_)->FitToScreen();
    if (!IsAimingByHand()) (*aimDrag_)->FitToScreen(); // ignores the tremble of a tap; aiming by hand needs that, too
}

// Just stores the swipe. StepInCover carries it out, so one made while he still runs to a cover
// can wait for his arrival, but no longer than `bufferTime`.
void TPSPlayerCamera::OnSwipe(GestureDetector&, const SwipeGestureEventArgs& swipe) {
    if (Global::isGamePaused) return;
    const bool allowed = (leanEnable && Includes(swipe.direction, SwipeDirection::Vertical)) ||
                         (coverEnable && Includes(swipe.direction, SwipeDirection::Horizontal));
    // A swipe that isn't allowed also drops one that is still waiting.
    pendingSwipe_ = allowed ? swipe.direction : SwipeDirection::None;
    if (!allowed) return;
    swipeWatch_.Begin(bufferTime);
    DragIndicator::Show(swipe.direction);
}

void TPSPlayerCamera::OnDrag(GestureDetector&, const DragGestureEventArgs& drag) {
    if (!aimEnable || Global::isGamePaused || !player_) return;
    if (drag.deltaTranslation.x >= LongestStep(usualFrameTime_)) return;
    const bool isZoomed = input().zoomLevel() >= 1;
    // The picked enemy steers the zoomed view, so a drag would only fight against him.
    if (isZoomed && !IsAimingByHand() && Hud::Get().hasTarget()) return;

    float factor = isZoomed ? aimFactor : 1;
    // The factors replace each other and aren't multiplied: the scope's wins over that of the aim
    // assist, which wins over `aimFactor`.
    if (aimAsistEnable_) factor = GlobalSettings::aimAsist();
    if (isScoped_) factor = scopeFactor;
    const Engine::Vector2 sensitivity = Global::instance()->settings().mouseSensitivity() * factor;
    drag_ = {sensitivity.x * drag.deltaTranslation.x, sensitivity.y * drag.deltaTranslation.y};
}

// StepInCover also calls this with None when no swipe is waiting; no direction matches then, and
// nothing happens.
void TPSPlayerCamera::CarryOut(SwipeDirection swipe) {
    if (swipe == SwipeDirection::Up) return AimUp();
    if (swipe == SwipeDirection::Down) return AimDown();
    SmartCover* smartCover = Find<SmartCover>();
    if (!smartCover || !GlobalSettings::smartCover() || !coverEnable || Freeze::isPlayerFreezed()) return;
    if (swipe == SwipeDirection::Left) smartCover->ToLeft();
    if (swipe == SwipeDirection::Right) smartCover->ToRight();
}

void TPSPlayerCamera::AimUp() {
    if (weapon() && weapon()->isReloading()) return Hud::Get().HighlightReloading();
    if (NeedsTargetToAim()) return Hud::Get().HighlightNoTarget();
    player_->walker().AimInput();
    if (Actor* enemy = Hud::Get().selectedEnemy()) enemy->TargetOn(*player_, true);
    // The highest level is asked for with any weapon; CheckScope takes it back to 1 if the weapon
    // has no scope. If AimInput didn't make him aim, the zoom stays as it was.
    if (input().isAim() && input().zoomLevel() < ScopeLevel) input().setZoomLevel(ScopeLevel);
}

// Runs on a swipe down, and by itself when StepInCover finds that he has had no enemy to aim at
// for a moment.
void TPSPlayerCamera::AimDown() {
    if (!player_) return;
    input().setZoomLevel(0);
    if (input().isAim()) {
        input().setIsAim(false);
        input().setWeaponLaser(false);
    }
    if (Actor* enemy = Hud::Get().selectedEnemy()) enemy->TargetOn(*player_, false);
}

// ---- Each frame ----

void TPSPlayerCamera::PhysicsStep() {
    // The ray is cast here and OnDrag reads the result, so drags use the aim assist's factor while
    // something on its layer lies within 100 metres straight ahead.
    aimAsistEnable_ =
        IsAimingByHand() && Engine::Physics::CastRay({place().position(), place().forward()}, 100, Layers::AimAsist);
}

// True until the view is within a degree of its goal. With an `aimFieldOfView` of 40 the scope's
// goal is 20, so this holds above 21.
bool TPSPlayerCamera::IsNarrowing() const {
    const TPSMode* mode = selectedMode();
    return mode && object().Need<Engine::Camera>().fieldOfView > mode->aimFieldOfView - ScopeZoom + 1;
}

void TPSPlayerCamera::FrameStep() {
    // A single late frame changes it only a little.
    const float frameTime = std::min(Engine::Time::realFrameTime(), 2 * usualFrameTime_);
    // A running average that takes a tenth of the new value. From 0.02 s, a frame of 0.2 s is cut
    // to 0.04 and moves it to just 0.022.
    usualFrameTime_ = Engine::Math::Lerp(usualFrameTime_, frameTime, 0.1f);
    FindCommander();
    if (!Global::isGamePaused && player_ && !player_->isDead()) {
        FitGesturesToScreen();
        if (const Cover* cover = player_->walker().currentCover()) StepInCover(*cover);
        CheckScope();
    }
    SetNearPlane(isScoped_ ? ScopeNearPlane : NearPlane);
    if (isScoped_ && player_ && IsNarrowing()) {
        // Until the view has narrowed, the near plane lies behind the commander, so that he
        // doesn't fill the picture: from 2.5 metres away it is set to 3.5. Afterwards the fixed
        // distance is enough.
        SetNearPlane(MathHelper::HorizontalDistance(place().position(), player_->place().position()) + ReachOfRifle);
    }
    // Comes last, so that the base class works with this frame's view and scope.
    TPSCamera::FrameStep();
}

void TPSPlayerCamera::StepInCover(const Cover& cover) {
    SetPlayerTarget();
    // The exchange empties the store, so a swipe acts once. While he is on his way to a cover it
    // is left there until the watch below runs out.
    if (!player_->walker().isGoingToCover()) CarryOut(std::exchange(pendingSwipe_, SwipeDirection::None));
    if (swipeWatch_.isOver()) pendingSwipe_ = SwipeDirection::None;

    if (!NeedsTargetToAim()) {
        // Restarted in every frame in which he may aim, so it runs out 0.2 s after the last of
        // them. A short gap between two picked enemies thus doesn't lower the weapon.
        autoAimDownWatch_.Begin(0.2f);
    } else if (autoAimDownWatch_.isOver()) {
        AimDown();
    }

    bodyRotation_ = cover.actorAngle();
    const bool throws = weapon() && weapon()->entity && weapon()->entity->type == WeaponType::Grenade;
    // With a grenade `isAim` stays false, so ChooseMode goes on choosing the view in a low cover.
    isAim = player_->walker().bodyState().isAim && !throws;
    ChooseMode(cover);
}

void TPSPlayerCamera::SetPlayerTarget() {
    auto& view = object().Need<CameraTarget>();
    if (selectedMode()) view.minDistance = selectedMode()->offset + 0.2f;
    // When the player aims by hand, or while there is no HUD, the input gets the camera's own
    // target, without smoothing or sway.
    if (IsAimingByHand() || !Hud::current) return input().setTarget(view.target());

    const Hud& hud = *Hud::current;
    // Both kinds of target go through the same smoothing, so the aim glides when an enemy is
    // picked or lost instead of jumping.
    aimPoint_.target = hud.hasTarget() ? hud.target() : view.target();
    if (hud.hasTarget() && weapon()) {
        if (!isScoped_) {
            sway_.End();
        } else if (!sway_.isEnabled()) {
            // The sway starts in a random direction and dies down to zero within a second. It
            // stays enabled after that, which keeps it from starting again until he leaves the
            // scope.
            sway_.Begin(Engine::Random::Direction(), Vector3::Zero, 1);
        }
    }
    input().setTarget(aimPoint_.Update(AimPointSmoothing) + sway_.value());
}

void TPSPlayerCamera::ChooseMode(const Cover& cover) {
    using enum Mode;
    // Below zero is left, above zero is right, and zero is the middle of the cover.
    const int side = player_->walker().animatorManager().coverDir->value();
    const auto bySide = [side](Mode left, Mode middle, Mode right) {
        return side < 0 ? left : side > 0 ? right : middle;
    };
    if (cover.posture == Posture::Standing) {
        ChangeMode(bySide(Hi_CoverL, Standing, Hi_CoverR));
    } else if (!isAim) {
        // Reached only while he doesn't aim. Aiming in a low cover keeps the last view, so the
        // camera doesn't change sides under his aim.
        ChangeMode(cover.forceDirection ? bySide(Lo_ForceCoverL, Crouched, Lo_ForceCoverR)
                                        : bySide(Lo_CoverL, Crouched, Lo_CoverR));
    }
}

void TPSPlayerCamera::CheckScope() {
    const bool wantsScope = BattleManager::battleEnable && weapon() && input().zoomLevel() >= ScopeLevel;
    isScoped_ = wantsScope && weapon()->scope;
    // Without a scope the weapon still zooms, but one level lower. Outside of a battle the level
    // is left alone, though the scope is off.
    if (wantsScope && !isScoped_) input().setZoomLevel(1);
}

void TPSPlayerCamera::LateStep() {
    if (Global::isGamePaused) return;
    TPSCamera::LateStep();
    if (ActionCamera* action = Find<ActionCamera>(); action && action->enabled()) action->Apply();
    if (!player_) return;
    // The aim is measured from the cover's heading: a yaw of 350 over a heading of 10 gives 340,
    // which wraps to -20.
    input().setAimH(MathHelper::ClampAngle180(yaw() - bodyRotation_));
    // The sign changes because a positive pitch looks down, while the input counts upwards.
    input().setAimV(-pitch());
    // The input's target already contains the smoothing and the sway, so the scope's picture moves
    // with them.
    if (isScoped_ && followsPickedEnemy()) place().LookAt(input().target());
}

// ---- Yaw and pitch ----

Vector3 TPSPlayerCamera::ConvertToTargetSpace(const Vector3& direction) const {
    return selectedMode() ? Engine::Quaternion::Euler(0, aimRotation_ + bodyRotation_, 0) * direction : direction;
}

// Besides handing out the drag, this updates the pitch for a picked enemy. The drag is cleared as
// it is read, so it turns the view once even if no other follows.
float TPSPlayerCamera::GetDeltaX() {
    if (player_) PitchToPickedEnemy();
    return std::exchange(drag_.x, 0.0f);
}

// When he lowers his weapon the old pitch returns, or he would see only sky after a shot at a flyer.
void TPSPlayerCamera::PitchToPickedEnemy() {
    constexpr float Duration = 0.5f;
    if (!input().isAim()) {
        // `pitchInCover_` holds the pitch from before the aiming and is empty when there is
        // nothing to restore. Emptying it here makes the way back start only once.
        if (pitchInCover_) ResetPitch(Duration, *std::exchange(pitchInCover_, std::nullopt));
    } else if (followsPickedEnemy()) {
        const Vector3 way = Hud::Get().target() - player_->GetTargetPosition(HitBone::Head);
        const float towardsEnemy = -MathHelper::VerticalAngle(way);
        // The first frame with an enemy stores the old pitch and starts a turn of half a second;
        // once a pitch is stored, it is set directly as he moves.
        if (pitchInCover_) return setPitch(towardsEnemy);
        pitchInCover_ = pitch();
        ResetPitch(Duration, towardsEnemy);
    } else if (isScoped_ && !IsAimingByHand() && !pitchInCover_) {
        // Looking through the scope without a picked enemy also stores the pitch, so that it
        // returns when he lowers the weapon. A pitch of 12 becomes 0, and one of -5 stays.
        pitchInCover_ = pitch();
        ResetPitch(Duration, std::min(pitch(), 0.0f)); // else the scope would show the ground
    }
}

// IsNarrowing expects the same subtraction, so the two must change together.
float TPSPlayerCamera::FieldOfView() { return TPSCamera::FieldOfView() - (isScoped_ ? ScopeZoom : 0); }

void TPSPlayerCamera::LookBeside(const Vector3& point, float degrees) {
    if (!player_) return;
    const float heading = MathHelper::HorizontalAngle(point - player_->place().position());
    // RotateTarget takes a change, so the present turn is subtracted. With the point at 100, the
    // cover at 90, a turn of 4 and 3 `degrees`, the change is 10 - 3 - 4 = 3; the turn becomes 7,
    // which is 3 short of the point.
    RotateTarget(MathHelper::ClampAngle180(heading - bodyRotation_) - degrees - aimRotation_);
}

void TPSPlayerCamera::RotateTarget(float deltaRotation) {
    const TPSMode* mode = selectedMode();
    // The limits are those of the current view, and std::clamp needs `minYaw` to be no greater
    // than `maxYaw`.
    if (player_ && mode) aimRotation_ = std::clamp(aimRotation_ + deltaRotation, mode->minYaw, mode->maxYaw);
}

float TPSPlayerCamera::GetTargetRotation() {
    if (!player_) return MathHelper::HorizontalAngle(place().forward());
    if (!followsPickedEnemy()) return aimRotation_ + bodyRotation_;
    const float heading = MathHelper::HorizontalAngle(Hud::Get().target() - player_->place().position());
    // Keeps the turn up to date, so that the view goes on from here when the enemy is gone. An
    // enemy at 200 over a cover at 90 is 110 beside it: 70 is stored, but the full 200 is
    // returned.
    aimRotation_ = std::clamp(MathHelper::ClampAngle180(heading - bodyRotation_), -WidestLock, WidestLock);
    return heading;
}

} // namespace Olvex::Game
