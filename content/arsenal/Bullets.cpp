#include "content/arsenal/Bullets.h"

#include "content/arsenal/Layers.h"
#include "content/arsenal/Noise.h"
#include "content/models/Materials.h"
#include "content/models/effects/Lines.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/bullets/BulletDirection.h"
#include "game/net/relay/MPBullet.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;

namespace Olvex::Content::Arsenal {

namespace {

constexpr float LineSeconds = 0.35f;

// Draws the line along its bullet's path: in the bullet's first frame, or when the bullet dies, if that comes first.
class LineLayer : public Component {
public:
    Ref<StraightLineBullet> bullet;

    void Enabled() override { start_ = place().position(); }
    void FrameStep() override { Lay(); }

    void Lay() {
        if (!start_) return;
        const Vector3 from = *std::exchange(start_, std::nullopt);
        const Vector3 ends[] = {from, bullet->raycastDestination.value_or(from + bullet->direction * bullet->range)};
        CacheManager::Spawn(&TemplateOf(Stock::ShotLine), from, {})->Need<LineRenderer>().setPoints(ends);
    }

private:
    std::optional<Vector3> start_; // empty once the line is drawn
};

class FadingLine : public Component {
public:
    Ref<LineRenderer> line;
    float width = 0; // at the far end when the line appears

    void Enabled() override {
        watch_.Begin(LineSeconds);
        FrameStep();
    }

    void FrameStep() override {
        line->endWidth = width * (1 - watch_.percent());
        line->startWidth = line->endWidth / 3;
    }

private:
    TimeWatch watch_;
};

// A bullet only switches the particle system on its trail's own object. This does the same with the systems below it.
class TrailSwitch : public Component {
public:
    Ref<CacheLifeTime> life; // runs once the bullet is dead
    std::vector<Ref<ParticleSystem>> systems;

    void Enabled() override { Emit(true); }
    void FrameStep() override { Emit(!life->enabled()); }

private:
    void Emit(bool on) const {
        for (const Ref<ParticleSystem>& system : systems) system->emitting = on;
    }
};

Object& Shape(Bullet& bullet) {
    Object& object = bullet.object();
    object.setLayer(Layer::PlayerBullet);
    MakePoolable(object);
    return object;
}

void ShapeExplosive(Bullet& bullet, const Ref<Mesh>& model, Stock blast, Stock trail) {
    Object& object = Shape(bullet);
    Show(object.MakeChild("Model"), model, Finish::Solid, Renderer::Shadow::Moving);
    bullet.explosions = {&TemplateOf(blast)};
    bullet.explosionPos = &object; // otherwise it would explode at its target even if something had stopped it before
    bullet.trail = &TemplateOf(trail);
    bullet.trailPosition = &object.MakeChild("Tail");
    bullet.trailPosition->place().setLocalPosition({0, 0, model->bounds().min().z});
    bullet.causeParticle = false;
    bullet.lifeTime = 6;
    object.Add<Game::MPBullet>();
}

} // namespace

void ShapeTracer(StraightLineBullet& bullet, bool opponent) { Effects::AddTracer(Shape(bullet), opponent); }

void ShapeLineShot(StraightLineBullet& bullet) {
    auto& layer = Shape(bullet).Add<LineLayer>();
    layer.bullet = &bullet;
    bullet.dead.Wire(&layer, &LineLayer::Lay);
}

void ShapeRocket(StraightLineBullet& bullet, Projectile model, Stock blast) {
    ShapeExplosive(bullet, MeshOf(model), blast, Stock::RocketTrail);
    auto& body = bullet.object().Add<Body>();
    body.setKinematic(true);
    body.setDetection(Detection::Continuous);
    auto& hull = bullet.object().Add<CapsuleCollider>();
    hull.setTrigger(true);
    hull.setAxis(2);
    hull.setRadius(0.1f);
    hull.setHeight(1.2f);
    AddHum(bullet.object(), "Flight/Rocket", 0.5f);
}

// The weapon throws the grenade with an impulse that equals its speed, so its mass must be 1 and its drag 0.
void ShapeGrenade(Bullet& bullet, const Ref<Mesh>& model, Stock blast) {
    ShapeExplosive(bullet, model, blast, Stock::GrenadeTrail);
    auto& body = bullet.object().Add<Body>();
    body.setDetection(Detection::Continuous);
    body.setAngularDrag(12); // otherwise the ball would roll on and on
    bullet.object().Add<SphereCollider>().setRadius(0.08f);
}

void FlyNoseFirst(Bullet& grenade) {
    auto& direction = grenade.object().Child("Model")->Add<BulletDirection>();
    direction.bullet = &grenade;
    direction.updateInterval = 0.03f;
}

void ShapeTrail(Object& object, Effect effect) {
    const std::vector<ParticleSystem*> systems = Effects::Add(object, effect).FindAll<ParticleSystem>();
    MakePoolable(object, Effects::Duration(effect));
    auto& trail = object.Add<TrailSwitch>();
    trail.life = &object.Need<CacheLifeTime>();
    trail.systems.assign(systems.begin(), systems.end());
}

void ShapeShotLine(Object& object) {
    auto& fading = object.Add<FadingLine>();
    fading.line = &Effects::AddLine(object, Effects::Line::Shot);
    fading.line->inWorld = true;
    fading.width = fading.line->endWidth * 1.5f;
    MakePoolable(object, LineSeconds);
}

} // namespace Olvex::Content::Arsenal
