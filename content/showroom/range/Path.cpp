/*
 * Lays out the stations of the path, one after another along z at PathX. A gate is a sign with an
 * invisible zone, and the framework's triggers on that zone do the work when the soldier passes:
 * they switch on prepared objects, send messages by name, move or shake the camera, slow the time
 * or start the final film. MakePath builds everything once and nothing here runs per frame. Beams
 * and carrier are made switched off and wait for their gates.
 */
#include "content/showroom/range/Path.h"

#include "content/arsenal/Beams.h"
#include "content/arsenal/Noise.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "engine/physics/Body.h"
#include "framework/gameplay/triggers/CameraTriggers.h"
#include "framework/gameplay/triggers/DamageTrigger.h"
#include "framework/gameplay/triggers/DelayedTriggers.h"
#include "framework/gameplay/triggers/SignalTriggers.h"
#include "framework/presentation/effects/motion/MoveAround.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Content::Palette;

namespace Olvex::Content::Range {

namespace {

// As wide as the paving, which reaches 2.3 m to each side of PathX, so nobody on the slabs can
// pass beside a zone.
constexpr float Width = 4.6f;

Object& MakeZone(const std::string& name, float z, float length = 0.6f) {
    Object& zone = Object::Make(name);
    zone.setLayer(ZoneLayer);
    // The middle is 1 m up and the box 2 m high, so it reaches from the ground to y = 2. Children
    // meant to lie on the ground need a local y of -1.
    zone.place().setPosition({PathX, 1, z});
    auto& box = zone.Add<BoxCollider>();
    box.setTrigger(true);
    box.setSize({Width, 2, length});
    return zone;
}

// Returns the zone and not the sign, as the caller hangs its triggers on it.
Object& MakeGate(const char* title, const char* note, float z) {
    MakeSign({title, note, {PathX, 0, z}, 0, Width, 3.1f});
    return MakeZone(std::string("Gate ") + title, z);
}

// Adds a trigger that works every time the soldier passes, not only once.
template <class Kind>
Kind& Add(Object& zone) {
    auto& trigger = zone.Add<Kind>();
    // Needed because the path is walked again: after the final film the soldier is back at the
    // start.
    trigger.unlimite = true;
    return trigger;
}

// ---- Beams ----

void AddPylon(Model& m) {
    m.Lathe({{0.45f, 0}, {0.4f, 0.25f}, {0.2f, 0.4f}, {0.14f, 2.5f}}, Gunmetal(1.3f));
    // The glowing rings sit at the heights where MakeBeams sets its beams. Change both lists
    // together.
    for (const float y : {0.8f, 1.5f, 2.2f}) {
        m.Lathe({{0.16f, y - 0.1f}, {0.3f, y}, {0.16f, y + 0.1f}}, Paint(0x4ff0dc).glowing());
    }
    m.Lump({0, 2.65f, 0}, Vector3::One * 0.5f, Steel, 1);
}

Object& MakePylon(const Vector3& position) {
    Object& pylon = Object::Make("Pylon");
    pylon.setLayer(Layer::Collision);
    pylon.place().setPosition(position);
    Show(pylon, Model::Shared("Range/Pylon", AddPylon), Finish::Solid, Renderer::Shadow::Still);
    auto& box = pylon.Add<BoxCollider>();
    box.setCenter({0, 1.4f, 0});
    box.setSize({0.4f, 2.8f, 0.4f});
    return pylon;
}

// Laser beams across the path. They end at whoever walks through them.
Object& MakeBeams(float z) {
    MakePylon({PathX + 3, 0, z});
    // The beams belong to the left pylon and run from there to the right one, 6 m away. They stay
    // inactive until the gate's trigger, and the hum is on the same object, so it waits with them.
    Object& beams = MakePylon({PathX - 3, 0, z}).MakeChild("Beams");
    beams.setActive(false);
    Arsenal::AddHum(beams, "Fire/Beam", 0.15f);
    for (const float y : {0.8f, 1.5f, 2.2f}) {
        Place& beam = Arsenal::AddBeam(beams, 6, LayerMask::Of(Layer::Collision, Layer::Player)).place();
        // The pylon's collider reaches 0.2 m from its middle. Starting at 0.25 m keeps the beam
        // from ending at once on its own pylon, which is on a layer that the beam hits.
        beam.setLocalPosition({0.25f, y, 0});
        // Turns the beam from the z axis to the x axis, across the path.
        beam.setLocalEulerAngles({0, 90, 0});
    }
    return beams;
}

// ---- The rope ----

// A drone with a crate on a rope. It flies in circles as soon as the returned component is enabled.
Dynamics::MoveAround& MakeCarrier(const Vector3& position) {
    Object& drone = Object::Make("Carrier");
    drone.place().setPosition(position);
    BattleProps::Add(drone, BattleProp::OwnCrateDrone);
    auto& round = drone.Add<Dynamics::MoveAround>();
    round.resolution = 24;
    round.radius = 1.6f;
    round.period = 3.5f;
    round.isMoving = true;
    // The circling is fully set up but off; the ROPE gate enables the component that is returned.
    round.setEnabled(false);

    // The hook isn't a child of the drone. The rope, which gets it as its hanging spot, links the
    // two.
    Object& hook = Object::Make("Hook");
    Object& crate = hook.MakeChild("Swinging crate");
    crate.setLayer(Layer::OppBody);
    crate.place().setLocalEulerAngles({90, 0, 0}); // undoes the hook's rotation: its z axis points up the rope
    // With the hook's z axis pointing up the rope, a negative z puts the crate below the hook.
    crate.place().setLocalPosition({0, 0, -0.9f});
    // Kinematic, so that the crate follows the hook and isn't moved by forces or gravity.
    crate.Add<Body>().setKinematic(true);
    Target::Add(crate, BattleProps::BoundsOf(BattleProp::Crate), 100, Arsenal::Stock::HitWood).points = 50;
    auto& comeback = crate.Add<Comeback>();
    comeback.whole = &BattleProps::Add(crate, BattleProp::Crate);
    comeback.wreck = &Effects::Add(crate, Effect::CrateBurst);

    Dynamics::SwingRope& rope = Arsenal::AddRope(drone, 3);
    rope.hangingSpot = &hook;
    rope.smoothing = 14;
    rope.waves.emplace_back().SetDefault();
    rope.waveWeight = 0.3f;
    return round;
}

// ---- Embers ----

void AddEmberBed(Model& m) {
    m.Block({}, {Width - 0.4f, 0.08f, 2}, 0x2a2220, 0.03f);
    for (int i = 0; i < 60; ++i) {
        // Two coals of three glow, each in a slightly different brightness, and the third is burnt
        // out: 40 and 20 of the 60.
        const Paint coal = i % 3 ? Paint(0xff6a1c)(1 + 0.25f * Noise(i)).glowing() : Paint(0x3a2c28);
        // The shift by 99 takes other noise for z than for x; with the same value the coals would
        // lie in one slanting row.
        m.Lump({Noise(i) * (Width / 2 - 0.4f), 0.05f, Noise(i + 99) * 0.85f}, {0.3f, 0.14f, 0.3f}, coal, i);
    }
}

void MakeEmbers(float z) {
    Object& zone = MakeZone("Embers", z, 2);
    auto& burn = Add<DamageTrigger>(zone);
    burn.damage = 8;
    // 8 points every quarter of a second come to 32 a second for a soldier who stays in the zone.
    burn.interval = 0.25f;
    burn.hitSource = HitSource::Environment;

    Object& bed = zone.MakeChild("Bed");
    // Undoes the zone's height of 1 m, so that the bed lies on the ground. It is 2 m long, like
    // the zone, so the damage ends where the embers end.
    bed.place().setLocalPosition({0, -1, 0});
    Show(bed, Model::Shared("Range/Embers", AddEmberBed));
    for (const float x : {-1.6f, 1.6f}) Effects::Add(bed, Effect::Fire, 0.7f).place().setLocalPosition({x, 0, 0});
    Arsenal::AddHum(bed, "Fire/Burning", 0.2f);
}

// ---- The view from above ----

void AddSwing(Object& zone, float aroundAngle, float zoom) {
    auto& motion = Add<IsometricCameraMotionTrigger>(zone);
    motion.aroundAngle = aroundAngle;
    motion.lookAngle = 50;
    motion.fov = 42;
    motion.preview = 1;
    motion.zoomIn = zoom;
    // The far zoom follows from the near one: 14 gives 18.2, and 22 gives 28.6.
    motion.zoomOut = zoom * 1.3f;
    motion.customOffset = {0, 0, 3};
    motion.motionTime = 1.2f;
}

void AddViewFromAbove(Object& gate, Cameras& cameras) {
    // The cameras are told by name, so the string must match an operation that their object
    // offers.
    Add<SendMessageTrigger>(gate).message = {&cameras.object(), "LookFromAbove"};
    AddSwing(gate, 0, 14);
    // Both kinds of camera get their settings here, with the same greatest offset.
    auto& isometric = Add<IsometricCameraTrigger>(gate);
    isometric.damping = 4;
    isometric.fastTarget = true;
    auto& iso = Add<IsoCameraTrigger>(gate);
    iso.damping = 5;
    iso.fov = 42;
    iso.lookAngle = 28;
    iso.zoomIn = 15;
    iso.zoomOut = 20;
    iso.maxOffset = isometric.maxOffset = 3;
    iso.customOffset = {0, 0, 2.5f};
    // Two planes bound the camera: the floor, and one 3 m outside the yard's left edge that faces
    // right, into the yard.
    Add<CameraLimitPlaneTrigger>(gate).limits = {&MakeFloorLimit(),
                                                 &MakeLimit({Yard.min().x - 3, 0, 0}, Vector3::Right)};
}

} // namespace

void MakePath(Shooter& shooter, Cameras& cameras, Sequence::Matinee& finale) {
    Object& beams = MakeBeams(2);
    // The gate stands 5 m before the beams, so the soldier sees them come on before reaching them.
    Add<ActivateTrigger>(MakeGate("BEAMS", "The path begins here", -3)).objects = {&beams};
    Add<EnableTrigger>(MakeGate("ROPE", "Shoot the swinging crate", 6)).behaviours = {
        &MakeCarrier({PathX + 3, 5.6f, 12})};

    // A sign without a gate, since the embers have a zone of their own. It reaches from z = 14.5
    // to 16.5 and so begins half a metre behind the sign.
    MakeSign({"EMBERS", "Don't stand about", {PathX, 0, 14}, 0, Width, 3.1f});
    MakeEmbers(15.5f);

    // A reference into the trigger itself: the values below change the component and not a copy.
    CameraShakeParams& quake = Add<CameraShakeTrigger>(MakeGate("QUAKE", "The ground shakes", 20)).shake;
    quake.duration = 1.2f;
    quake.roll = 1.5f;

    Add<SlowMotionTrigger>(MakeGate("SLOW MOTION", "Fire now, and watch it fly", 26)).motion = {.duration = 3,
                                                                                                .timeScale = 0.25f};
    Add<SendMessageTrigger>(MakeGate("DASH", "Anywhere else: press D twice", 32)).message = {&shooter.object(), "Dash"};
    AddViewFromAbove(MakeGate("FROM ABOVE", "The camera takes off", 42), cameras);
    // A zone without a sign, 3 m after the gate. It turns the view from above by 35 degrees and
    // moves it further out.
    AddSwing(MakeZone("Swing", 45), 35, 22);

    auto& play = Add<PlayMatineeTrigger>(MakeGate("THE END", "A short film", 52));
    play.matinee = &finale;
    play.seek = true;
}

} // namespace Olvex::Content::Range
