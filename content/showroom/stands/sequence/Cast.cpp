/*
 * Builds the scene of a short sequence and returns pointers to the parts that the sequence moves,
 * plays or shows. MakeCast first builds the scenery, then the camera, the two soldiers, the pad
 * with its lamps, the smoke, the drone with its own camera, and at last the sounds and the dust.
 * What belongs to later moments starts hidden or still: the lamps are off, the dust is inactive,
 * the drone waits far below the ground and its camera is disabled. The officer is driven by a
 * state machine with parameters, the guard by clips played by name.
 */
#include "content/showroom/stands/sequence/Cast.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Effects.h"
#include "content/models/figures/Puppet.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/scenery/Scenery.h"
#include "content/scenes/SceneParts.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/BodyPoser.h"
#include "engine/storage/Assets.h"
#include "framework/gameplay/cameras/CameraShake.h"

using namespace Engine;
using Olvex::Game::BattleScene;
using Olvex::Game::UnitNames;

namespace Olvex::Content::Delivery {

namespace {

constexpr int LampCount = 6;
constexpr float PadRadius = 1.3f;

// The heading is in degrees about the vertical axis.
Object& MakeAt(const char* name, const Vector3& position, float heading = 0) {
    Object& object = Object::Make(name);
    object.place().Set(position, Quaternion::Euler(0, heading, 0));
    return object;
}

// ---- The pad ----

void AddPad(Model& m) {
    m.shade = 0;
    // A profile is a list of radius and height. The three pieces get narrower and each begins at
    // the height where the one before ended, so of the hazard colour only a ring between the radii
    // 1.06 and 1.18 stays visible. The small steps in height keep the surfaces from lying in one
    // plane and flickering.
    m.Lathe({{PadRadius + 0.12f, 0}, {PadRadius, 0.03f}}, Palette::Gunmetal, 24);
    m.Lathe({{PadRadius - 0.12f, 0.03f}, {PadRadius - 0.12f, 0.036f}}, Palette::Hazard, 24);
    m.Lathe({{PadRadius - 0.24f, 0.036f}, {PadRadius - 0.24f, 0.042f}}, Palette::Gunmetal, 24);
}

void AddBulb(Model& m) { m.Lump({0, 0.09f, 0}, Vector3::One * 0.2f, 0xffffff, 1, true); }
void AddSocket(Model& m) { m.Lathe({{0.11f, 0}, {0.08f, 0.07f}}, Palette::Steel, 8); }

Lamps& MakePad() {
    Object& pad = MakeAt("Pad", PadPlace);
    Show(pad, Model::Shared("Delivery/Pad", AddPad));
    auto& lamps = pad.Add<Lamps>();
    for (int i = 0; i < LampCount; ++i) {
        Object& socket = pad.MakeChild("Lamp");
        // Six lamps stand 60 degrees apart, at 30, 90 and so on up to 330. Their distance of 1.6
        // from the middle lies just outside the pad's edge at 1.42. The float 360.0f keeps the
        // division exact for lamp counts that don't divide 360.
        socket.place().setLocalPosition(Quaternion::Euler(0, 30 + i * 360.0f / LampCount, 0) *
                                        Vector3(0, 0.01f, PadRadius + 0.3f));
        Show(socket, Model::Shared("Delivery/Socket", AddSocket));
        // The bulb is a separate child, so it can be switched off while its socket stays visible.
        Object& bulb = socket.MakeChild("Bulb");
        Show(bulb, Model::Shared("Delivery/Bulb", AddBulb), Finish::Glowing);
        // The order in this list is the order in which setLit lights the bulbs.
        lamps.bulbs.push_back(&bulb);
    }
    // The bulbs are active when made, so this has to follow the loop that fills the list.
    lamps.setLit(0);
    return lamps;
}

// ---- The officer ----

Ref<Clip> WavingClip() {
    const Ref<Clip> clip = Assets::Create<Clip>(0.8f, true);
    // Two equal keys hold the upper arm raised for the whole clip. Only the forearm moves, from
    // -10 to -60 degrees and back, and since its first and last key agree, the loop has no jump.
    clip->Turn(Skeleton::PathOf(Bone::LeftUpperArm), {{0, {0, 0, -125}}, {0.8f, {0, 0, -125}}});
    clip->Turn(Skeleton::PathOf(Bone::LeftLowerArm), {{0, {0, 0, -10}}, {0.4f, {0, 0, -60}}, {0.8f, {0, 0, -10}}});
    return clip;
}

// Standing is the hub: talking, wiping and kneeling begin there and end there. A change from one
// to another therefore passes through Idle, and Kneels set during Talk takes effect only once the
// talk is over.
Ref<AnimatorController> MakeStates() {
    constexpr Stance Armed = Stance::Pistol;
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddTrigger("Talk");
    controller->AddBoolean("Kneels");
    controller->AddInteger("Mood"); // 1 while he is impatient
    // Scales the speed of Talk and Wipe; the starting value of 1 plays them at their normal pace.
    controller->AddNumber("Haste", 1);
    AnimatorLayer& body = controller->AddLayer("Body");
    AnimatorState& stand = body.Add("Idle", ClipOf(Motion::Stand, Armed));
    AnimatorState& talk = body.Add("Talk", ClipOf(Motion::Talk, Armed)).SpeedBy("Haste");
    AnimatorState& wipe = body.Add("Wipe", ClipOf(Motion::WipeBrow, Armed)).SpeedBy("Haste");
    AnimatorState& kneel = body.Add("Kneel", ClipOf(Motion::AimKneel, Armed));
    // No transition leads here, so this state has to be played by name. After one full run it
    // blends back to standing.
    body.Add("Show", ClipOf(Motion::Show, Armed)).To(stand).After(1).Over(0.3f);
    stand.To(talk).When("Talk").Over(0.2f);
    stand.To(wipe).When("Mood", Comparison::Is, 1).Over(0.2f);
    stand.To(kneel).When("Kneels").Over(0.3f);
    talk.To(stand).After(1).Over(0.3f);
    // Wiping goes on for as long as Mood is not 0, whereas talking ends by itself after one run.
    wipe.To(stand).Unless("Mood").Over(0.3f);
    kneel.To(stand).Unless("Kneels").Over(0.3f);
    // The layer starts with a weight of 0, so waving doesn't show until the weight is raised. The
    // clip turns only the bones of the left arm and leaves the rest to the body layer.
    controller->AddLayer("Arm", 0).Add("Wave", WavingClip());
    return controller;
}

Animator& MakeOfficer() {
    Object& officer = MakeAt("Officer", OfficerPlace, 118);
    const Skeleton skeleton = FigureModel::Of(UnitNames::RusherShotgun).Make(officer);
    WeaponModel::Of(UnitWeapon::Revolver).Make(skeleton[Bone::Hold]);
    auto& animator = officer.Add<Animator>();
    animator.setController(MakeStates());
    skeleton.AddPoser();
    return animator;
}

// ---- The others ----

ClipPlayer& MakeGuard() {
    Object& guard = MakeAt("Guard", {2.1f, 0, 2.2f}, 236);
    Puppet::Make(guard, FigureModel::Of(UnitNames::DefenderRifleSoldier));
    // Puppet::Make has to come first, as the clip player is expected to be on the guard already.
    auto& player = guard.Need<ClipPlayer>();
    // Only the first entry spells out its type; the others are bare lists that take theirs from
    // it, so one full pair must stay.
    for (const auto& [name, motion] : {std::pair(Standing, Motion::Stand),
                                       {Looking, Motion::LookAround},
                                       {Kneeling, Motion::AimKneel},
                                       {Showing, Motion::Show}}) {
        player.Add(name, ClipOf(motion, Stance::Rifle));
    }
    return player;
}

Camera& MakeCamera() {
    Camera& camera = MakeMainCamera();
    camera.place().setPosition({0, 1.9f, -4.6f});
    // Follows setPosition, because the direction is worked out from where the camera stands.
    camera.place().LookAt({0, 0.4f, 2.5f});
    camera.far = 300;
    camera.object().Add<Framework::CameraShake>();
    return camera;
}

Inset& MakeInset(Object& drone) {
    // As a child of the drone, the eye flies and turns with it.
    Object& eye = drone.MakeChild("Eye");
    eye.place().setLocalPosition({0, 1.6f, 0.6f});
    eye.place().setLocalEulerAngles({38, 0, 0});
    auto& camera = eye.Add<Camera>();
    camera.depth = 1;
    camera.far = 300;
    // Stays off until Inset::setArea gets an area with a width and a height.
    camera.setEnabled(false);
    return eye.Add<Inset>();
}

} // namespace

Cast MakeCast() {
    Scenery::Build(BattleScene::Port);
    Cast cast{};
    cast.camera = &MakeCamera();
    cast.officer = &MakeOfficer();
    cast.guard = &MakeGuard();
    cast.lamps = &MakePad();

    Object& smoke = Effects::Add(MakeAt("Smoke", {-4.4f, 0, 6}), Effect::Smoke, 0.8f);
    cast.smoke = &smoke.Need<ParticleSystem>();

    // Twenty units below the ground, so the drone is out of sight until the sequence moves it.
    Object& drone = MakeAt("Drone", {0, -20, 0});
    Object& model = BattleProps::Add(drone, BattleProp::OwnCrateDrone);
    Object& slot = *model.FindNamed("Slot");
    // The crate is a child of the slot and goes along when the model is shifted below. If the slot
    // were 0.8 above the drone's origin, the difference would be -0.8, and the model would sink
    // until the slot is level with the origin.
    BattleProps::Add(slot, BattleProp::Crate);
    // The drone's origin is at the foot of its crate.
    model.place().Move({0, drone.place().position().y - slot.place().position().y, 0});
    // Sits on the outer object and not on the shifted model, so setting the position leaves that
    // shift alone.
    cast.drone = &drone.Add<Flyer>();
    cast.inset = &MakeInset(drone);
    cast.title = &Object::Make("Title").Add<TitleCard>();

    const Box box = BattleProps::BoundsOf(BattleProp::AmmoBox);
    // The offset is turned by the officer's own heading, so the box stays in front of him and
    // slightly to one side. The 118 must be the same as in MakeOfficer.
    const Vector3 step = OfficerPlace + Quaternion::Euler(0, 118, 0) * Vector3(-0.2f, 0, 0.42f);
    BattleProps::Add(MakeAt("Step", step, 118), BattleProp::AmmoBox);
    // The top of the box, found by adding the highest point of its bounds to the place where it
    // stands.
    cast.stepPlace = step + Vector3(0, box.max().y, 0);

    // The voice comes from the officer and the rotor from the drone, so each sound stays with its
    // source.
    cast.voice = &cast.officer->object().Add<SoundSource>();
    cast.rotor = &drone.Add<SoundSource>();
    cast.dust = &Effects::Add(MakeAt("Dust", PadPlace), Effect::Dust, 0.7f);
    cast.dust->setActive(false);
    cast.effects = &Object::Make("Effects").Add<SoundSource>();
    return cast;
}

} // namespace Olvex::Content::Delivery
