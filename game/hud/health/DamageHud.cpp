/*
 * Turns a hit into effects on the screen. The static calls go to the instance created last,
 * convert world points into screen points and pass the way from the victim to the source on to
 * ShowHit. This sets an arrow, shakes the camera and reddens the screen. The arrows are made once
 * in Created and used in turn, so a new hit may take over one that is still visible.
 */
#include "game/hud/health/DamageHud.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/time/Random.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "game/battle/actors/ActorManager.h"

namespace Olvex::Game::UI {

using namespace Engine;
using Framework::Fading;
using Framework::HitType;

namespace {

// If a hit has several types, the first match counts.
constexpr std::pair<HitType, float> RedDensities[] = {
    {HitType::Explosion, 0.6f}, {HitType::Collision, 0.45f}, {HitType::Raycast, 0.5f}, {HitType::Bullet, 0.3f}};
// For types that the table doesn't list: a plain Flame hit reddens the screen by 0.1.
constexpr float OtherRedDensity = 0.1f;

// A hit type is a set of flags, so a plain comparison would miss a hit that has several.
bool IsOf(HitType type, HitType kind) { return (type & kind) != HitType::None; }

// Uses the main camera unchecked, so callers must first make sure that there is one.
Vector2 OnScreen(const Vector3& point) {
    const Vector3 seen = Camera::Main()->ToScreen(point);
    return {seen.x, seen.y};
}

} // namespace

// ---- The arrow ----

void DamageDirection::SetDirection(float angle) {
    constexpr float Lingering = 0.2f; // seconds that the arrow stays after its fade
    object().setActive(true);
    auto& fading = object().Need<Fading>();
    fading.FadeToZero(true);
    // The watch has to outlast the fade, or FrameStep would switch off an arrow that can still be
    // seen. A fade of 0.5 seconds gives 0.7.
    shownWatch_.Begin(fading.fadeOutTime + Lingering);
    place().setLocalRotation(Quaternion::Euler(0, 0, angle));
}

void DamageDirection::FrameStep() {
    if (!shownWatch_.isEnabledAndOver()) return;
    shownWatch_.End();
    object().setActive(false);
}

// ---- The whole ----

void DamageHud::Created() {
    StaticBehaviour::Created();
    instance_ = this;
    // There are no arrows yet, so this only resets the red screen and the blood. The arrows are
    // deactivated one by one below.
    Clear();
    for (int i = 0; i < maxVisibleDirection; ++i) {
        Object& arrow = directionPrefab->Copy(object());
        auto& rect = arrow.Need<CanvasRect>();
        // The pivot lies in the middle of a rectangle as large as the parent, so the rotation in
        // SetDirection carries the arrow around that middle.
        rect.setPivot({0.5f, 0.5f});
        rect.FillParent();
        arrow.setActive(false);
        damages_.emplace_back(&arrow.Need<DamageDirection>());
    }
}

void DamageHud::Clear() {
    if (redScreen) redScreen->FullyTransparent();
    if (blood) blood->FullyTransparent();
    for (const auto& arrow : damages_) arrow->object().setActive(false);
}

// Fades the red screen out even if something has interrupted its fade.
void DamageHud::FrameStep() {
    // Without the check of isFadeIn, a flash would be turned back while it is still rising.
    if (redScreen && redScreen->alpha() > 0.001f && !redScreen->isFadeIn()) redScreen->FadeToZero(false);
}

void DamageHud::OnDamage(const Vector3& source, HitType type) {
    if (instance_ && Camera::Main()) instance_->ShowHit(OnScreen(source) - Display::area().center(), source, type);
}

void DamageHud::OnDamage(const Vector3& victim, const Vector3& source, HitType type) {
    if (instance_ && Camera::Main()) instance_->ShowHit(OnScreen(source) - OnScreen(victim), source, type);
}

void DamageHud::ShowBlood() {
    if (instance_ && instance_->blood) instance_->blood->Fade();
}

void DamageHud::ShowHit(const Vector2& way, const Vector3& source, HitType type) {
    const float angle = Vector2::Angle(Vector2::Up, way);
    // The angle carries no side, and positive rotation is anticlockwise, so hits from the right
    // need the minus. A source straight to the right gives 90 and turns the arrow by -90; one
    // straight to the left turns it by 90.
    damages_.at(index_)->SetDirection(way.x >= 0 ? -angle : angle);
    // With three arrows the index runs 0, 1, 2, 0, so the fourth hit reuses the arrow of the
    // first.
    index_ = (index_ + 1) % damages_.size();
    // One Flame flag is enough to suppress the shake, even if the hit has other types too.
    if (!IsOf(type, HitType::Flame)) Shake(way, source);
    Redden(type);
}

void DamageHud::Shake(const Vector2& way, const Vector3& source) {
    if (!shake) return;
    const Vector2 push = way.normalized() * shakeIntensity();
    // Only the direction counts, not the distance on the screen: a way of (300, 400) at an
    // intensity of 0.5 gives (0.3, 0.4, 0). The list of directions must already have an entry.
    shake->directions.at(0) = {push.x, push.y, 0};
    const Random::ForShow chance;
    if (Random::value() < 0.5f) shake->roll = -shake->roll;
    const Actor* player = ActorManager::mainPlayer();
    if (player && !player->isDead()) Framework::CameraShake::RaiseShakeAll(this, *shake, source);
}

void DamageHud::Redden(HitType type) const {
    const float density = GetRedDensity(type);
    // A derived class can suppress the flash by returning 0 from GetRedDensity.
    if (redScreen && density > 0) redScreen->FadeToZero(redScreen->fadeInTime, density, true);
}

float DamageHud::GetRedDensity(HitType type) const {
    // The order of the table decides: an explosion that also counts as a bullet gives 0.6, not
    // 0.3.
    for (const auto& [kind, density] : RedDensities) {
        if (IsOf(type, kind)) return density;
    }
    return OtherRedDensity;
}

} // namespace Olvex::Game::UI
