/*
 * Puts a sign on the screen for grounded grenades that matter to the player. GrenadeHud decides
 * once, when the event arrives, whether a grenade is marked, and hands it to an inactive indicator
 * or to a new copy. From then on the indicator places itself in each frame. It deactivates itself
 * when the danger is over, and this also makes it free for the next grenade.
 */
#include "game/hud/weapons/GrenadeHud.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::HitSource;
namespace MathHelper = Framework::MathHelper;

namespace {

constexpr float Near = 8; // metres

// Height is ignored: a grenade one floor below the camera counts as near.
float DistanceOf(const GrenadeBullet& grenade, const Camera& camera) {
    return MathHelper::HorizontalDistance(camera.place().position(), grenade.place().position());
}

// Points behind the camera would be mirrored, so they are moved to just in front of it.
Vector2 OnScreen(Vector3 position, const Camera& camera) {
    const Vector3 forward = camera.place().forward();
    const float depth = Vector3::Dot(position - camera.place().position(), forward);
    // The new depth is always 1. With a depth of -3 the position moves forward by 4 metres.
    if (depth < 0) position += forward * (1 - depth);

    Vector2 point = camera.ToScreen(position).xy();
    if (const auto* quality = Framework::Modules::ScreenQualityCamera::instance())
        point = quality->ToCameraSpace(point);
    const Rect screen = Display::area();
    return screen.Contains(point) ? point : MathHelper::IntersectRectWithRayFromCenter(screen, point);
}

} // namespace

void GrenadeIndicator::Mark(GrenadeBullet& bullet) {
    bullet_ = &bullet;
    object().setActive(true);
    FrameStep(); // otherwise the sign would be seen for a frame at its last position
}

void GrenadeIndicator::FrameStep() {
    const Camera* camera = Camera::Main();
    const bool isDanger = BattleManager::battleEnable && bullet_ && !bullet_->isDead();
    // Once inactive, the sign comes back only through Mark.
    if (!camera || !isDanger) return object().setActive(false);

    // 1 at the smallest distance and 0 at the largest. With a range of 2 to 10 metres, a grenade
    // at 4 metres gives 1 - 0.25 = 0.75.
    const float nearness = 1 - distance.InverseLerp(DistanceOf(*bullet_, *camera));
    const Vector2 point = OnScreen(bullet_->place().position(), *camera);
    const Rect screen = Display::area();
    // From pixels to shares of the screen, with x counted from the right: 300 of 1200 pixels
    // become 0.75.
    const Vector2 middle(1 - point.x / screen.width, point.y / screen.height + offset.Lerp(nearness));
    const float half = size.Lerp(nearness);
    // Keeps the whole sign on the screen, not just its middle: with a half size of 0.05 the middle
    // stays between 0.05 and 0.95. The half size must not exceed 0.5, or the limits would cross.
    const auto inside = [half](float at) { return Math::Clamp(at, half, 1 - half); };
    const Vector2 shown(inside(middle.x), inside(middle.y));
    panel->Set(shown - Vector2::One * half, shown + Vector2::One * half);
}

void GrenadeHud::Created() { GameEvents::grenadeGrounded.Add(this, &GrenadeHud::OnGrenadeGrounded); }

void GrenadeHud::OnGrenadeGrounded(GrenadeBullet& grenade) {
    const bool isHostile = grenade.source == HitSource::Enemy || grenade.source == HitSource::EnemyFriend;
    // The distance counts only at this moment. A friendly grenade that is far away now stays
    // unmarked even if the player walks up to it.
    if (isHostile || (Camera::Main() && DistanceOf(grenade, *Camera::Main()) < Near)) FreeIndicator().Mark(grenade);
}

GrenadeIndicator& GrenadeHud::FreeIndicator() {
    for (const auto& indicator : indicators_) {
        if (!indicator->object().active()) return *indicator;
    }
    Object& copy = prefab->Copy(object());
    // The indicator sets its panel in shares of the screen, so the copy has to cover the whole
    // parent.
    copy.Need<CanvasRect>().FillParent();
    return *indicators_.emplace_back(&copy.Need<GrenadeIndicator>());
}

} // namespace Olvex::Game
