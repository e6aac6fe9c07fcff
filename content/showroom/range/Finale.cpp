/*
 * Stages a short film in which a helicopter delivers a box, a charge throws three crates about and
 * the box opens. Make builds the cast once and the Write functions fill one event track with keys,
 * timed by the constants below. The matinee reports each start and stop to HandlePlayback, which
 * calls SetStage before the action and ClearStage after it, whether the film ended or was skipped.
 * The film can play again because these two restore what the keys have changed.
 */
#include "content/showroom/range/Finale.h"

#include "content/arsenal/Beams.h"
#include "content/arsenal/Stock.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/Machines.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/physics/Body.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/CheckPoint.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"
#include "framework/presentation/tracks/MatineeBreak.h"
#include "framework/presentation/tracks/keys/AudioKeys.h"
#include "framework/presentation/tracks/keys/ObjectKeys.h"
#include "framework/presentation/tracks/keys/ParticleKeys.h"
#include "framework/presentation/tracks/keys/PhysicsKeys.h"
#include "framework/presentation/tracks/keys/SignalKeys.h"
#include "framework/ui/FadeScreen.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Sequence;

namespace Olvex::Content::Range {

namespace {

// Positions on the stage are relative to this point. The stage isn't rotated, so adding or
// subtracting it is enough to change between the stage and the world.
constexpr Vector3 StagePlace{-6, 0, 49};
constexpr float Hanging = 4.2f; // from the helicopter down to the box's floor, in metres

// Times in seconds from the beginning of the cut-scene.
constexpr float Begin = 0.01f; // not 0: after the seek to 0 at the start, only the last key at 0 would fire
// The flight clip and the track share this time: the helicopter must be at its lowest when the box
// is let go. Keep it between 2 and 4, the times of the clip's neighbouring keys.
constexpr float Touchdown = 3;
// The camera cuts to the crates 0.7 seconds earlier, at 4.3, when the helicopter is already
// climbing away.
constexpr float Blast = 5;
constexpr float Opening = 6.4f;
// Ends the matinee and is also the length and the last key of the flight clip.
constexpr float End = 9;

// The cut-scene's objects and components. All are on the stage or below it.
struct Cast {
    Object* helicopter;
    Object* hook;
    Object* box;
    Object* confetti;
    Object* charge;
    std::array<Body*, 3> crates;
    ParticleSystem* smoke;
    ParticleSystem* dust;
    ParticleSystem* flare;
    SoundSource* rotor;
};

Object& AddSpot(Object& stage, const char* name, const Vector3& position) {
    Object& spot = stage.MakeChild(name);
    spot.place().setLocalPosition(position);
    return spot;
}

Object& AddViewpoint(Object& stage, const Vector3& position, const Vector3& seen) {
    Object& spot = AddSpot(stage, "Viewpoint", position);
    // The point to look at is given on the stage, but LookAt needs it in the world. The stage must
    // therefore be in its place before a viewpoint is added.
    spot.place().LookAt(StagePlace + seen);
    return spot;
}

// Adds an effect that stays off until a key starts it. Returns its first particle system.
ParticleSystem& AddEmitter(Object& stage, Effect effect, float size, const Vector3& position) {
    Object& object = Effects::Add(stage, effect, size);
    object.place().setLocalPosition(position);
    // An effect can hold several systems, and one left on would show before its key.
    for (ParticleSystem* system : object.FindAll<ParticleSystem>()) {
        system->emitting = false;
        system->opening = 0;
    }
    return object.Need<ParticleSystem>();
}

Body& AddCrate(Object& stage, const Vector3& position) {
    Object& crate = AddSpot(stage, "Crate", position);
    BattleProps::Add(crate, BattleProp::Crate);
    // The collider takes its size from the model's bounds, so the crates rest on each other where
    // they appear to.
    const Box bounds = BattleProps::BoundsOf(BattleProp::Crate);
    auto& box = crate.Add<BoxCollider>();
    box.setCenter(bounds.center);
    box.setSize(bounds.size());
    return crate.Add<Body>();
}

// Each disc is a centimetre higher than the one before and smaller, so the hazard colour is left
// as a ring between the radii 2.7 and 3. The chalk blocks on top form an H.
void AddLandingPad(Model& m) {
    m.shade = 0;
    m.Lathe({{3.6f, 0}, {3.5f, 0.02f}}, 0x8e8b86, 16);
    m.Lathe({{3, 0.02f}, {3, 0.03f}}, Palette::Hazard, 16);
    m.Lathe({{2.7f, 0.03f}, {2.7f, 0.04f}}, 0x8e8b86, 16);
    m.Block({0, 0.04f, 0}, {1.6f, 0.02f, 0.4f}, Chalk);
    m.Mirror([&] { m.Block({0.9f, 0.04f, 0}, {0.4f, 0.02f, 2.6f}, Chalk); });
}

Cast AddCast(Object& stage) {
    Show(stage, Model::Shared("Range/LandingPad", AddLandingPad));
    Cast cast{};
    // Only a place to wait while hidden, since the flight clip sets the position from its first
    // key on.
    cast.helicopter = &AddSpot(stage, "Helicopter", {30, 14, 6});
    Machines::Add(*cast.helicopter, Game::UnitNames::DefenderHelicopter);
    cast.hook = &AddSpot(*cast.helicopter, "Hook", {0, -Hanging, 0});
    // At touchdown the helicopter is turned by -90 degrees, which together with this makes -180.
    // The landing spot has 180, the same direction, so the box doesn't spin when it changes its
    // parent.
    cast.hook->place().setLocalEulerAngles({0, -90, 0});
    // The hook is at the box's floor, so the rope ends 0.8 metres above it, at 3.4.
    Arsenal::AddRope(*cast.helicopter, Hanging - 0.8f).smoothing = 200;
    cast.rotor = &stage.Add<SoundSource>();

    cast.box = &stage.MakeChild("Prize");
    BattleProps::Add(*cast.box, BattleProp::LootBox);
    cast.confetti = &Effects::Add(*cast.box, Effect::CrateBurst, 1.2f);
    cast.confetti->place().setLocalPosition({0, 0.7f, 0});
    // The keys toggle these three, so they must be inactive whenever the film begins. The
    // checkpoint in Make deactivates the same three for the next time. The confetti needs its own
    // entry, or it would burst as soon as the box appears.
    for (Object* unseen : {cast.helicopter, cast.box, cast.confetti}) unseen->setActive(false);

    // On the ground between the two lower crates, with the third lying across them.
    cast.charge = &AddSpot(stage, "Charge", {4.7f, 0, 2});
    cast.crates = {&AddCrate(stage, {4.2f, 0, 2}), &AddCrate(stage, {5.2f, 0, 2.1f}),
                   &AddCrate(stage, {4.7f, 0.92f, 2})};
    cast.smoke = &AddEmitter(stage, Effect::Smoke, 0.45f, {-3.4f, 0, 2});
    cast.dust = &AddEmitter(stage, Effect::Dust, 1, {});
    cast.flare = &AddEmitter(stage, Effect::Fire, 1, {-3.4f, 0, 2});
    return cast;
}

// Built once and then shared. The names in a clip must match those of the objects below its
// player, here the one that AddCast gives to the helicopter.
Ref<Clip> FlightClip() {
    static Ref<Clip> clip;
    if (clip) return clip;
    clip = Assets::Create<Clip>(End);
    // At touchdown the height equals Hanging, so the hook is exactly at the stage's ground. One
    // second earlier it is 1.5 metres above it.
    clip->Move("Helicopter", {{0, {17, 9, 3}},
                              {2, {1, Hanging + 1.5f, 0}},
                              {Touchdown, {0, Hanging, 0}},
                              {4, {-2, 7, 1}},
                              {6, {-20, 11, 8}},
                              {End, {-60, 20, 20}}});
    clip->Turn("Helicopter", {{0, {10, -100, 0}}, {2, {-8, -90, 0}}, {Touchdown, {0, -90, 0}}, {5, {14, -70, 0}}});
    return clip;
}

Ref<Clip> OpeningClip() {
    static Ref<Clip> clip;
    if (clip) return clip;
    clip = Assets::Create<Clip>(0.6f);
    // The lid swings past its final angle, to -125 degrees, and settles at -105.
    clip->Turn("Model/Body/Lid", {{0, {}}, {0.3f, {-125, 0, 0}}, {0.6f, {-105, 0, 0}}});
    return clip;
}

PlayAnimationEvent Playing(Object& object, const Ref<Clip>& clip) {
    auto& player = object.Add<ClipPlayer>();
    player.Add("Film", clip);
    PlayAnimationEvent key(&player, "Film");
    // Without a fade the first pose applies at once, so the helicopter doesn't glide in from its
    // waiting place.
    key.fadeLength = 0;
    return key;
}

void WriteArrival(EventTrack& track, Object& stage, const Cast& cast, Object& camera) {
    track.At(Begin, LogMessage("The range's film begins"));
    track.At(Begin, WarpToObject(&camera, &AddViewpoint(stage, {-3, 1.2f, -12}, {1.5f, 3.6f, 0}), true));
    track.At(Begin, ToggleObject({cast.helicopter, cast.box}));
    // The box goes to the hook before it is attached, as an earlier showing left it on the pad.
    // From then on the flight carries it.
    track.At(Begin, WarpToObject(cast.box, cast.hook, true));
    track.At(Begin, AttachToParent(cast.box, cast.hook));
    track.At(Begin, Playing(stage, FlightClip()));
    track.At(Begin, PlayAudio(cast.rotor, Sounds::Of("Engine/Rotor"), true));
    track.At(0.2f, StartStopEmitter({cast.smoke}));
    track.At(0.2f, EmitSingle(cast.flare, &cast.flare->object(), 0.8f, 2, Color::White)).velocity = {1, 7, 0};

    // Slightly above the stage's origin, because the pad's discs reach up to 0.04.
    Object& landing = AddSpot(stage, "Landing", {0, 0.05f, 0});
    landing.place().setLocalEulerAngles({0, 180, 0});
    // Gives the box back to the stage, or the helicopter would take it along when it leaves.
    track.At(Touchdown, AttachToParent(cast.box, &stage));
    track.At(Touchdown, WarpToObject(cast.box, &landing, true));
    track.At(Touchdown, Emit(cast.dust, 20));
    track.At(Touchdown, Sequence::CameraShake(&landing, {.duration = 0.4f}));
    track.At(Touchdown, StartStopEmitter({cast.smoke}, false));
}

void WriteBlast(EventTrack& track, Object& stage, const Cast& cast, Object& camera) {
    track.At(Blast - 0.7f, WarpToObject(&camera, &AddViewpoint(stage, {-1.6f, 0.8f, -5}, {2, 1.7f, 1}), true));
    // The rotor is silent from the blast until 0.6 seconds after it, which leaves the sound to the
    // explosion.
    track.At(Blast, PauseOrResumeAudio(cast.rotor, true));
    track.At(Blast, SpawnPrefab(&Arsenal::TemplateOf(Arsenal::Stock::LargeBlast), cast.charge));
    // Each crate gets a different push, so they don't fly alike: one is thrown from the charge,
    // one straight up and slightly forward, and one is only spun.
    track.At(Blast, AddExplosionForce(cast.crates[0], cast.charge, 3, 0, ForceMode::Impulse)).upwardsModifier = 2;
    track.At(Blast, AddForce(cast.crates[1], {0, 5, -1}, ForceMode::Impulse));
    track.At(Blast, AddTorque(cast.crates[2], {1, 0.5f, 0.6f}, ForceMode::Impulse));
    track.At(Blast + 0.1f, CameraSlowMotion({.duration = 1.6f, .timeScale = 0.25f}));
    track.At(Blast + 0.6f, PauseOrResumeAudio(cast.rotor, false));
}

void WritePrize(EventTrack& track, Object& stage, const Cast& cast, Object& camera) {
    track.At(Opening - 0.3f, WarpToObject(&camera, &AddViewpoint(stage, {1.2f, 1.7f, -3.2f}, {0, 0.9f, 0}), true));
    track.At(Opening, Playing(*cast.box, OpeningClip()));
    // Comes while the lid is still on its way up, since its clip takes 0.3 seconds to the widest
    // angle.
    track.At(Opening + 0.1f, ToggleObject({cast.confetti}));
    track.At(Opening + 1, StopAudio(cast.rotor));
}

} // namespace

Finale& Finale::Make(Shooter& shooter, Cameras& cameras, Hud& hud) {
    Object& stage = Object::Make("Finale");
    // Must come before AddCast and the Write functions, as viewpoints are aimed in world
    // coordinates.
    stage.place().setPosition(StagePlace);
    const Cast cast = AddCast(stage);
    auto& finale = stage.Add<Finale>();
    finale.shooter_ = &shooter;
    finale.cameras_ = &cameras;
    Sounds::AddMusic(stage.MakeChild("Music"));
    finale.music_ = stage.FindBelow<AudioController>();
    // Notes only the objects that the film moves and nothing else puts back. Created adds their
    // places. The lid is one of them because its clip leaves it open.
    for (Body* crate : cast.crates) finale.props_.push_back({&crate->object()});
    finale.props_.push_back({cast.box->FindNamed("Lid")});

    auto& track = stage.Add<EventTrack>();
    WriteArrival(track, stage, cast, cameras.object());
    WriteBlast(track, stage, cast, cameras.object());
    WritePrize(track, stage, cast, cameras.object());
    track.At(Begin, AudioControllerTriggerEvent(finale.music_.get(), "Battle"));
    track.At(0.4f, SendMessage(&hud.object(), "Say", "Something is coming for you"));
    track.At(Opening, SendMessage(&hud.object(), "Say", "Well done, soldier. Now back to the targets"));
    stage.Add<Matinee>().endTime = End;

    auto& after = stage.Add<CheckPoint>();
    // Returns the soldier to where he stands now. If that is the world's origin, the spot is at
    // (6, 0, -49) on the stage.
    after.moves = {{&shooter.object(), &AddSpot(stage, "Start", shooter.place().position() - StagePlace), true}};
    after.deactivates = {cast.helicopter, cast.box, cast.confetti};
    auto& skip = stage.Add<MatineeBreak>();
    skip.startDelay = 0.3f;
    skip.delay = 0.4f;
    return finale;
}

void Finale::Created() {
    matinee().playbackChanged.Add(this, &Finale::HandlePlayback);
    // Places are kept relative to the parent, and SetStage writes them back in the same way.
    for (Prop& prop : props_) {
        prop.position = prop.object->place().localPosition();
        prop.rotation = prop.object->place().localRotation();
    }
}

void Finale::HandlePlayback(Matinee& matinee) { matinee.isPlaying() ? SetStage() : ClearStage(); }

void Finale::SetStage() {
    // Otherwise the following camera would pull against the viewpoints that the track warps it to.
    cameras_->Release();
    shooter_->picked = nullptr;
    object().Need<MatineeBreak>().setEnabled(true); // it switches itself off when the player skips
    // An earlier showing has scattered the crates and opened the lid.
    for (const Prop& prop : props_) {
        prop.object->place().setLocalPosition(prop.position);
        prop.object->place().setLocalRotation(prop.rotation);
    }
}

// Also stops the clips, the smoke and the rotor: if the player skips, the keys that do so never fire.
void Finale::ClearStage() {
    for (ClipPlayer* player : object().FindAllBelow<ClipPlayer>(true)) player->Stop();
    object().Child("Smoke")->Need<ParticleSystem>().emitting = false;
    object().Need<SoundSource>().Stop();
    music_->trigger("Menu")->Set();
    // Moves the soldier back before a view is chosen, so the camera follows him from his final
    // place.
    object().Need<CheckPoint>().Apply();

    // Puts the camera behind and above the start, so the shoulder view doesn't have to travel
    // there from the film's last viewpoint.
    cameras_->place().Set(StartPlace + Vector3(0.85f, 3.5f, -7), {});
    cameras_->Choose(View::Shoulder);
    FadeScreen::instance()->FadeToZero(true);
}

} // namespace Olvex::Content::Range
