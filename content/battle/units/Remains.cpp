/*
 * Builds what stays behind when a machine is destroyed, with fire and smoke sized by the machine's
 * length. TemplateOf makes a blast, trail or wreck once for each machine and then hands out the
 * same template. LeaveWreck prepares the wreck in advance and ties it to the explosion, upon which
 * WreckLayer looks for the ground and puts a copy there. The copy then runs by its own timers: it
 * burns, and BurningWreck lowers the hulk while the fire fades.
 */
#include "content/battle/units/Remains.h"

#include "content/arsenal/Noise.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/Machines.h"
#include "content/sounds/Sounds.h"
#include "engine/math/Ray.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/presentation/effects/RadialBlur.h"
#include "game/battle/actors/Layers.h"
#include "game/presentation/bodies/Leftovers.h"
#include "game/presentation/bodies/Wrecks.h"
#include "game/presentation/sounds/MachineSounds.h"

using namespace Engine;

namespace Olvex::Content::Remains {

using Game::UnitNames;

namespace {

// Times in seconds.
constexpr float BlastTime = 4; // longer than the smoke and the echo
constexpr float BurningTime = 3.5f;
constexpr float SinkingTime = 2;

class BurningWreck : public Component {
public:
    Ref<Object> hulk;
    float height = 0;

    void Enabled() override { burning_.Begin(BurningTime); }

    void FrameStep() override {
        // The hulk sinks by its own height within SinkingTime, so one that is 3 m high goes down
        // 1.5 m a second. Only the hulk moves, and the fire stays where it is.
        if (burning_.isOver()) hulk->place().Move(Vector3::Down * (height / SinkingTime * Time::frameTime()));
    }

private:
    Framework::TimeWatch burning_;
};

class WreckLayer : public Component {
public:
    Ref<Object> wreck; // a template

    void Lay() {
        constexpr float Above = 1, Below = 6; // up to 6 m, for a helicopter that explodes high up
        // The ray starts 1 m higher, since one that begins at or below the surface could miss it.
        // It is 7 m long and so reaches 6 m below the machine. If it finds no ground, no wreck is
        // laid.
        const Ray down(place().position() + Vector3::Up * Above, Vector3::Down);
        if (const auto floor = Physics::CastRay(down, Above + Below, Game::Layers::Ground)) {
            // Only the heading is kept, so even a machine that tumbled leaves a level wreck.
            wreck->Copy(floor->point, Quaternion::Euler(0, place().eulerAngles().y, 0));
        }
    }
};

void AddFallingScrap(Object& blast) {
    auto& scrap = blast.Add<Game::DelaySound>();
    scrap.delay = 0.6f;
    scrap.audio = &Arsenal::AddSource(blast.MakeChild("Scrap"));
    scrap.clip = Sounds::Of("Hit/Debris");
}

void BuildBlast(Object& object, UnitNames id) {
    const float size = SizeOf(id);
    Effects::Add(object, Effect::LargeBlast, 0.8f * size);
    Effects::Add(object, Effect::Debris, size);
    object.Add<Framework::Effects::RadialBlur>();
    Arsenal::AddBang(object, size < 1 ? "Blast/Large" : "Blast/Huge");
    AddFallingScrap(object);
    object.Add<Game::AutoDestroy>().delay = BlastTime;
}

void BuildTrail(Object& object, UnitNames id) {
    Effects::Add(object, Effect::Fire, SizeOf(id));
    Effects::Add(object, Effect::RocketTrail, 2 * SizeOf(id));
    object.Add<Framework::CacheLifeTime>().lifeTime = Effects::Duration(Effect::RocketTrail);
}

void BuildWreck(Object& object, UnitNames id) {
    const Box bounds = Machines::BoundsOf(id);
    auto& wreck = object.Add<BurningWreck>();
    wreck.hulk = &Machines::AddWreck(object, id);
    wreck.height = bounds.size().y;

    // With this shape the camera of the last picture notices that the wreck hides the fallen commander.
    wreck.hulk->setLayer(Game::Layer::TransparentFX);
    auto& shape = wreck.hulk->Add<BoxCollider>();
    shape.setTrigger(true);
    shape.setCenter(bounds.center);
    shape.setSize(bounds.size());

    Effects::Add(object, Effect::Fire, SizeOf(id)).place().setLocalPosition(Vector3::Up * (0.3f * wreck.height));
    Arsenal::AddHum(object, "Fire/Burning", 0.4f);
    auto& fire = object.Add<Game::ParticleFadeout>(); // also destroys the wreck at the end
    fire.delay = BurningTime;
    // Half of the sinking time, so the flames are gone before the hulk is.
    fire.fadeDuration = SinkingTime / 2;
}

template <void (*build)(Object&, UnitNames)>
Object& TemplateOf(const char* name, UnitNames id) {
    // Each build function gets a map of its own, since the static belongs to one instance of this
    // function template. So the same id can have a blast, a trail and a wreck.
    static std::map<UnitNames, Ref<Object>> made;
    Ref<Object>& one = made[id];
    if (!one) one = &Templates::Make([&] { build(Object::Make(name), id); });
    return *one;
}

} // namespace

// A length of 4 m gives 1. A machine of 2 m would get 0.5 and is raised to 0.55, and one of 8 m is
// held at 1.3.
float SizeOf(UnitNames id) { return std::clamp(Machines::BoundsOf(id).size().z / 4, 0.55f, 1.3f); }

Object& BlastOf(UnitNames id) { return TemplateOf<BuildBlast>("MachineBlast", id); }

Object& TrailOf(UnitNames id) { return TemplateOf<BuildTrail>("MachineTrail", id); }

void LeaveWreck(Game::Wreck& end, UnitNames id) {
    auto& layer = end.object().Add<WreckLayer>();
    // The template is built now, so the explosion itself only has to copy it.
    layer.wreck = &TemplateOf<BuildWreck>("MachineWreck", id);
    end.exploded.Wire(&layer, &WreckLayer::Lay);
}

} // namespace Olvex::Content::Remains
