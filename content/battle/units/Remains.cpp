#include "content/battle/units/Remains.h"

#include "content/arsenal/Noise.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/Machines.h"
#include "engine/math/Ray.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "game/battle/actors/Layers.h"
#include "game/presentation/bodies/Leftovers.h"

using namespace Engine;

namespace Olvex::Content::Remains {

using Framework::EventManager;
using Game::UnitNames;

namespace {

// Seconds.
constexpr float BlastTime = 4; // outlasts smoke and echo
constexpr float BurningTime = 3.5f;
constexpr float SinkingTime = 2;

class BurningWreck : public Component {
public:
    Ref<Object> hulk;
    float height = 0;

    void Enabled() override { burning_.Begin(BurningTime); }

    void FrameStep() override {
        if (!burning_.isOver()) return;
        for (ParticleSystem* flames : object().FindAllBelow<ParticleSystem>()) flames->emitting = false;
        hulk->place().Move(Vector3::Down * (height / SinkingTime * Time::frameTime()));
    }

private:
    Framework::TimeWatch burning_;
};

// It follows its dead machine, which is no longer where it ended by the time that its pool says so.
class WreckLayer : public Component {
public:
    Ref<Object> wreck; // a template

    void Created() override {
        auto& events = object().Need<EventManager>();
        events.die.Add(this, &WreckLayer::HandleDie);
        events.cached.Add(this, &WreckLayer::HandleCached);
        setEnabled(false);
    }

    void LateStep() override {
        position_ = place().position();
        heading_ = place().eulerAngles().y;
    }

private:
    void HandleDie(EventManager::Sender) {
        setEnabled(true);
        LateStep();
    }

    void HandleCached(EventManager::Sender, const Framework::CacheEventArgs&) {
        constexpr float Above = 1, Below = 3;
        if (!enabled()) return;
        setEnabled(false);
        const Ray down(position_ + Vector3::Up * Above, Vector3::Down);
        if (const auto floor = Physics::CastRay(down, Above + Below, Game::Layers::Ground)) {
            wreck->Copy(floor->point, Quaternion::Euler(0, heading_, 0));
        }
    }

    Vector3 position_;
    float heading_ = 0;
};

void BuildBlast(Object& object, UnitNames id) {
    const float size = SizeOf(id);
    Effects::Add(object, Effect::LargeBlast, 0.8f * size);
    Effects::Add(object, Effect::Debris, size);
    Arsenal::AddNoise(object, size < 1 ? "Blast/Large" : "Blast/Huge");
    object.Add<Game::AutoDestroy>().delay = BlastTime;
}

void BuildTrail(Object& object, UnitNames id) {
    Effects::Add(object, Effect::Fire, SizeOf(id));
    Effects::Add(object, Effect::RocketTrail, 2 * SizeOf(id));
    object.Add<Framework::CacheLifeTime>().lifeTime = Effects::Duration(Effect::RocketTrail);
}

void BuildWreck(Object& object, UnitNames id) {
    auto& wreck = object.Add<BurningWreck>();
    wreck.hulk = &Machines::AddWreck(object, id);
    wreck.height = Machines::BoundsOf(id).size().y;
    Effects::Add(object, Effect::Fire, SizeOf(id)).place().setLocalPosition(Vector3::Up * (0.3f * wreck.height));
    Arsenal::AddHum(object, "Fire/Burning", 0.4f);
    object.Add<Game::AutoDestroy>().delay = BurningTime + SinkingTime;
}

template <void (*build)(Object&, UnitNames)>
Object& TemplateOf(const char* name, UnitNames id) {
    static std::map<UnitNames, Ref<Object>> made;
    Ref<Object>& one = made[id];
    if (!one) one = &Templates::Make([&] { build(Object::Make(name), id); });
    return *one;
}

} // namespace

float SizeOf(UnitNames id) { return std::clamp(Machines::BoundsOf(id).size().z / 4, 0.55f, 1.3f); }

Object& BlastOf(UnitNames id) { return TemplateOf<BuildBlast>("MachineBlast", id); }

Object& TrailOf(UnitNames id) { return TemplateOf<BuildTrail>("MachineTrail", id); }

void LeaveWreck(Object& machine, UnitNames id) {
    machine.Add<WreckLayer>().wreck = &TemplateOf<BuildWreck>("MachineWreck", id);
}

} // namespace Olvex::Content::Remains
