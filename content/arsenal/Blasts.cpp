/*
 * Fits out the objects of explosions and mortars with effects, sounds, shakes, damage and
 * warnings, and makes them poolable. A blast shares one lifetime with its burn mark, so the mark
 * has shrunk away when the object's time is over. A mortar carries its own damage and danger sign,
 * and refers to stock templates for its shell, its ring and its large blast. Two small components
 * do the work at run time: one lays and shrinks the burn mark, the other passes an indicator's
 * progress on to the ring.
 */
#include "content/arsenal/Blasts.h"

#include "content/arsenal/Layers.h"
#include "content/arsenal/Noise.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Markers.h"
#include "content/scenes/SceneParts.h"
#include "content/sounds/Sounds.h"
#include "engine/math/Ray.h"
#include "engine/physics/Physics.h"
#include "engine/picture/materials/Texture.h"
#include "framework/core/EventManager.h"
#include "framework/gameplay/explosions/ExplosionGUIIndicator.h"
#include "framework/gameplay/explosions/ExplosionSpread.h"
#include "framework/gameplay/weapons/effects/WeaponSpreadShake.h"
#include "framework/presentation/audio/SoundVolume.h"
#include "framework/presentation/effects/ExplosionIndicator.h"
#include "framework/presentation/effects/RadialBlur.h"
#include "framework/presentation/modules/Shakes.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Dynamics;

namespace Olvex::Content::Arsenal {

namespace {

constexpr float BlastSeconds = 4; // long enough for the smoke and the echo

// Puts a burn mark on the ground below its object, if the ground is near, and lets the mark shrink away.
class Scorch : public Component {
public:
    Ref<Object> mark;
    float radius = 1;

    // The ground is looked for on enabling and not on building, since a pooled blast can appear at
    // a different place each time it is used.
    void Enabled() override {
        // The ray starts half a metre above the blast, so that it also finds ground level with the
        // blast or slightly above it, and ends 1.5 below. The lift keeps the mark from lying in
        // the same plane as the floor, where the two would flicker.
        constexpr float Above = 0.5f, Below = 1.5f, Lift = 0.03f;
        const Ray down(place().position() + Vector3::Up * Above, Vector3::Down);
        const auto floor = Physics::CastRay(down, Above + Below, LayerMask::Of(Layer::Ground));
        mark->setActive(floor.has_value());
        if (floor) {
            mark->place().Set(floor->point + floor->normal * Lift, Quaternion::FromTo(Vector3::Forward, floor->normal));
        }
        watch_.Begin(BlastSeconds);
        // Sets the size at once, as the mark would otherwise still have the tiny scale from the
        // end of its last use.
        FrameStep();
    }

    void FrameStep() override {
        // Twice the time left is capped at 1, so the mark keeps its full radius until the last
        // half second and then shrinks: with 0.25 seconds left it has half the radius. The lower
        // bound keeps the scale above zero.
        mark->place().setLocalScale(Vector3::One * (radius * Math::Clamp(watch_.timeLeft() * 2, 0.01f, 1.0f)));
    }

private:
    TimeWatch watch_;
};

class RingIndicator : public Framework::Effects::ExplosionIndicator {
public:
    Ref<Effects::MortarRing> ring;

protected:
    void StartIndicator() override {
        ring->object().setActive(true);
        // Shows the present progress straight away, so that the ring does not appear with the
        // radius of an earlier use.
        UpdateIndicator();
    }
    void UpdateIndicator() override { ring->Show(radius, percent()); }
    void EndIndicator() override { ring->object().setActive(false); }
};

// Strength scales the size of the shakes and part of the camera's duration. A large blast, with 1,
// shakes the camera for 0.55 seconds, and a small one, with 0.5, for 0.4 seconds and half as far.
void AddShakes(Object& object, float strength) {
    CameraShakeParams& shake = object.Add<Modules::ShakeOnEnable>().shake;
    shake.priority = 1; // replaces the weaker shake of a shot
    shake.duration = 0.25f + 0.3f * strength;
    shake.frequency = 0.09f;
    shake.roll = 0.8f * strength;
    shake.range = 45;
    shake.directions = {Vector3(0.05f, 0.12f, 0) * strength, Vector3(-0.08f, 0.07f, 0) * strength};
    object.Add<Weapons::WeaponShakeOnEnable>().shake = {
        .intensity = Vector2::One * (2 * strength), .duration = 0.2f, .fadeOut = 0.5f, .range = 12, .byDistance = true};
}

// The shape of the warning sign at a point: an exclamation mark inside a ring. Positive values are inside.
float Warning(const Vector2& point) {
    constexpr float Sharpness = 24;
    const float ring = 0.1f - std::abs(point.length() - 0.85f);
    const float bar = 0.13f - Vector2::Distance(point, {0, Math::Clamp(point.y, -0.02f, 0.42f)});
    const float dot = 0.15f - Vector2::Distance(point, {0, -0.42f});
    return std::max({ring, bar, dot}) * Sharpness;
}

float ArrowDown(const Vector2& point) {
    return std::min(point.y + 0.9f - std::abs(point.x) * 1.8f, 0.7f - point.y) * 8;
}

} // namespace

void ShapeBlast(Explosion& blast, BlastSize size) {
    const bool large = size == BlastSize::Large;
    Object& object = blast.object();
    // Inactive from the start, so that the parts added below do not begin to burn, sound or shake
    // while the blast is still being put together.
    object.setActive(false);
    AddBlastParams(object, 100);
    Effects::Add(object, large ? Effect::LargeBlast : Effect::SmallBlast, large ? 0.8f : 1);
    auto& scorch = object.Add<Scorch>();
    scorch.radius = large ? 2.2f : 1.4f;
    scorch.mark = &Effects::AddScorch(object, scorch.radius);
    AddBang(object, large ? "Blast/Large" : "Blast/Small");
    AddShakes(object, large ? 1 : 0.5f);
    if (large) object.Add<Framework::Effects::RadialBlur>();
    // Must not be shorter than the time the burn mark counts down, or the mark would vanish at
    // full size.
    MakePoolable(object, BlastSeconds);
}

ExplosionParams& AddBlastParams(Object& object, float damage) {
    auto& params = object.Add<ExplosionParams>();
    params.damage = damage;
    params.force = 6;
    // The force is a change of speed, so light and heavy bodies are thrown equally fast.
    params.forceMode = ForceMode::VelocityChange;
    params.affectedLayer = LayerMask::Of(Layer::Default, Layer::Weapons) | Layer::Players | Layer::Opponents;
    params.raycast = true;
    params.blockLayer = LayerMask::Of(Layer::Collision);
    return params;
}

void AddDebris(Object& object) {
    auto& spread = object.Add<ExplosionSpread>();
    spread.explosive = &object.Need<EventManager>();
    spread.spreadObjects = {&TemplateOf(Stock::Debris)};
    spread.spreadCount = {3, 6};
    spread.spreadOffset = 0.6f;
    spread.explosionRadius = 0; // 0: the same force on each piece
    spread.explosionForce = 450;
    spread.upwardsModifier = 0.8f;
}

void AddDangerMarker(Object& object) {
    // The two pictures are computed when the first marker needs them, and later markers share
    // them.
    static Ref<Texture> warning, arrow;
    if (!warning) warning = MakeSpot(64, Warning);
    if (!arrow) arrow = MakeSpot(32, ArrowDown);
    auto& marker = object.Add<ExplosionGUIIndicator>();
    marker.explosion = warning;
    marker.arrow = arrow;
    marker.nearColor = {1, 0.2f, 0.1f};
    marker.farColor = {1, 0.85f, 0.3f, 0.6f};
    marker.maxDistance = 25;
    marker.sizeFactor = 0.17f;
}

void ShapeMortar(Weapons::Mortar& mortar) {
    Object& object = mortar.object();
    mortar.bulletPrefab = &TemplateOf(Stock::MortarShell);
    mortar.explosionPrefab = &TemplateOf(Stock::LargeBlast);
    mortar.indicatorPrefab = &TemplateOf(Stock::MortarRing);
    // These are the takes of the whistle. The source added below gives the mortar something to
    // play them with.
    mortar.incomingSounds = Sounds::TakesOf("Flight/Whistle");
    mortar.explosionRadius = Explosion::Reach;
    AddSource(object);
    object.Add<SoundVolume>();
    AddBlastParams(object, 150);
    AddDangerMarker(object);
    MakePoolable(object);
}

void ShapeMortarRing(Object& object) {
    auto& indicator = object.Add<RingIndicator>();
    // The indicator passes its progress to this ring, so the ring has to be set before the
    // indicator starts.
    indicator.ring = &Effects::MortarRing::Add(object);
    indicator.selfDestroy = true;
    MakePoolable(object);
}

} // namespace Olvex::Content::Arsenal
