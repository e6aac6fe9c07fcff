/*
 * Runs the panel and the pointing hand that accompany a lesson. The panel fades before it is
 * really hidden: Hide starts disableWatch_, and FrameStep finishes the work when it is over. Place
 * chooses an enemy, and PointAt turns his position into a place on the screen, a direction and a
 * Sight, which the lesson script polls to learn whether he has come into view.
 */
#include "game/hud/bootcamp/LessonAids.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/Layers.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"

namespace Olvex::Game {

using Engine::Vector2;
using Engine::Vector3;

namespace {

// In shares of the screen: where an enemy is seen, and where a tap picks him.
constexpr Engine::Rect View{0.02f, 0.1f, 0.96f, 0.8f};
// A tap reaches from 0.05 to 0.88 across, so an enemy at 0.92 is in view but out of reach.
constexpr Engine::Rect InReach{0.05f, 0.1f, 0.83f, 0.8f};
constexpr float OwnWall = 8; // metres from the camera; what hides an enemy there is beside the player's commander

} // namespace

// ---- The panel ----

void InfoPanel::Created() {
    if (!fading) fading = Find<Framework::Fading>();
}

void InfoPanel::Show() {
    TutorialInfoPanel::Show();
    // Stops a fade-out that is still being timed; otherwise FrameStep would hide the panel just
    // shown.
    disableWatch_.End();
    fading->FullyVisible();
}

void InfoPanel::Hide() {
    // An inactive panel has nothing to fade, so it is hidden at once.
    if (!object().activeInTree()) return TutorialInfoPanel::Hide();
    fading->FadeToZero(false);
    disableWatch_.Begin(fading->fadeInTime + 0.1f, fading->realtime);
}

void InfoPanel::FrameStep() {
    if (!disableWatch_.isEnabledAndOver()) return;
    disableWatch_.End();
    TutorialInfoPanel::Hide();
}

// ---- The hands ----

void PlaceHandOnTarget::Place() {
    // Keeps to one enemy until he dies, so that the hand does not jump between several.
    if (!enemy_ || enemy_->isDead()) enemy_ = ActorManager::GetRandomAliveEnemyFriend();
    if (!enemy_) return;
    PointAt(enemy_->place().position() + Vector3::Up);
    // A wall may cover the body and leave the head free, so the head gets a second try, which
    // replaces the first result.
    if (sight_ == Sight::Hidden) PointAt(enemy_->GetTargetPosition(Framework::HitBone::Head));
}

void PlaceHandOnTarget::PointAt(const Vector3& point) {
    const Engine::Camera& camera = *Engine::Camera::Main();
    const Vector3 seen = camera.ToScreen(point);
    Vector2 tip =
        Framework::MathHelper::Divide(qualityCamera->ToCameraSpace({seen.x, seen.y}), Engine::Display::area().size());
    // Behind the camera left and right are swapped, so the hand is moved off the screen at the opposite side.
    if (seen.z <= 0) tip = {tip.x < 0.5f ? 2.0f : -1.0f, 0.5f};
    targetUI->Set(tip + Vector2(0, -0.12f), tip + Vector2(0.12f, 0.08f));

    const Vector2 off = tip - Vector2(0.5f, 0.5f);
    const bool isBeside = std::abs(off.x) >= std::abs(off.y);
    // A tip at (0.1, 0.3) lies 0.4 to the left and 0.2 below the centre, so the way is Left.
    way_ = isBeside ? off.x < 0 ? Way::Left : Way::Right : off.y < 0 ? Way::Down : Way::Up;

    const Vector3 eye = camera.place().position();
    const auto wall = Engine::Physics::CastLine(eye, point, Layers::Solid, Engine::Triggers::Ignored);
    // A wall 5 metres away makes the enemy OutOfView, while one at 12 metres leaves him Hidden if
    // he is within reach.
    const bool isBehindOwnWall = wall && wall->distance < OwnWall;
    const bool isInView = View.Contains(tip) && !isBehindOwnWall;
    sight_ = !isInView                ? Sight::OutOfView
             : !InReach.Contains(tip) ? Sight::OutOfReach
             : wall                   ? Sight::Hidden
                                      : Sight::Seen;
}

void ChangeCoverTutorial::OpenCovers() {
    if (!GlobalSettings::smartCover()) coverSelect->Open(true);
}

void ChangeCoverTutorial::CloseCovers() {
    if (!GlobalSettings::smartCover()) coverSelect->Close();
}

} // namespace Olvex::Game
