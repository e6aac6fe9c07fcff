// Tests the small components that switch, move and fade the objects of a scene.
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "game/battle/actors/looks/RopePositionGizmo.h"
#include "game/battle/actors/machines/ObjectLocomotion.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/presentation/behaviours/ControlDelays.h"
#include "game/presentation/behaviours/DesignerNotes.h"
#include "game/presentation/behaviours/Holding.h"
#include "game/presentation/behaviours/SceneFlyBounds.h"
#include "game/presentation/materials/AlphaAnimations.h"
#include "game/presentation/materials/MaterialSwaps.h"
#include "game/presentation/sounds/FootStepSound.h"
#include "game/presentation/sounds/MachineSounds.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Rehearsal;

namespace {

// Builds small scenes in code, lets time pass with Frame and Pass, and compares the state of the
// components before and after. Where a component acts as soon as it is added, its fields are set
// in the function given to Add, since setting them afterwards would be too late. Expected values
// often follow from the length of a frame or of a sound clip, so changing one means working out
// the other again.
int CountActive(const Object& parent) {
    return static_cast<int>(std::ranges::count_if(parent.children(), &Object::active));
}

Ref<SoundClip> ClipOf(double seconds) { return Assets::Create<SoundClip>(seconds); }

// Reports motion by a flag, so the sound of an engine can be tested without anything that really
// drives.
class Wheels : public ObjectLocomotion {
public:
    bool turning = false;
    bool isMoving() const override { return turning; }
};

} // namespace

TEST(Activation, ASequenceShowsItsFirstItemAtOnceAndWaitsAtAGap) {
    Object& list = Object::Make();
    auto& sequence = list.Add<SequenceActive>();
    // The third entry is null. It shows nothing but takes its share of time, so four entries of
    // 0.1 seconds give a duration of 0.4.
    for (const bool gap : {false, false, true, false}) sequence.Add(gap ? nullptr : &list.MakeChild());
    EXPECT_FLOAT_EQ(sequence.duration(), 0.4f);
    std::vector<int> shown;
    for (int i = 0; i < 8; ++i) {
        // A wait of 0.1 seconds ends only with the second frame of 0.0625, so each step lasts two
        // frames. This gives 1 1, 2 2, again 2 2 for the gap, and 3 3.
        Frame(0.0625);
        shown.push_back(CountActive(list));
    }
    EXPECT_EQ(shown, (std::vector{1, 1, 2, 2, 2, 2, 3, 3}));
}

TEST(Activation, CollidersComeOnInTurnAndStayOffOnceItIs) {
    Object& flame = Object::Make();
    const auto& first = flame.Add<BoxCollider>();
    const auto& second = flame.Add<BoxCollider>();
    auto& sequence = flame.Add<ActivateColliderSequence>();
    EXPECT_TRUE(first.enabled() && !second.enabled());
    // Switching the sequence off takes its colliders along, even the one that was on already.
    sequence.setEnabled(false);
    Pass(1);
    EXPECT_FALSE(first.enabled() || second.enabled());
    sequence.setEnabled(true);
    // The sequence starts anew when it is switched on, and 0.15 seconds are enough for the second
    // collider's turn.
    Pass(0.15);
    EXPECT_TRUE(first.enabled() && second.enabled());
}

TEST(Activation, TargetsComeOnAfterAFrameAfterADelayOrByChance) {
    Object& host = Object::Make();
    Object& soon = host.MakeChild();
    Object& later = host.MakeChild();
    host.Add<Reactive>([&](Reactive& added) { added.target = &soon; });
    host.Add<RandomDelayEnable>([&](RandomDelayEnable& added) { added.target = &later; });
    EXPECT_EQ(CountActive(host), 0);
    // The delay depends on chance, so the checks lie on both sides of it: after 0.9 seconds it
    // can't be over, and after 0.9 + 1.2 = 2.1 it must be.
    Pass(0.9);
    EXPECT_TRUE(soon.active() && !later.active());
    Pass(1.2);
    EXPECT_EQ(CountActive(host), 2);
    // Which of the two is chosen doesn't matter; one stays on and the other is switched off, so
    // the count falls from 2 to 1.
    host.Add<RandomActive>([&](RandomActive& added) { added.objects = {&soon, &later}; });
    EXPECT_EQ(CountActive(host), 1);
}

TEST(Holding, APlaceIsHeldForAWhileForGoodOrTurnedBack) {
    auto& lock = Object::Make().Add<LockTransformStartUp>();
    lock.position = {1, 2, 3};
    // Takes the 30 degrees it has at its start as the rotation to hold.
    const auto& hold = MakeAt({}, {0, 30, 0}).Add<OverrideRotation>();
    auto& reset = MakeAt({}, {0, 80, 0}).Add<ResetRotation>();
    reset.ResetNow(1);
    Pass(0.5);
    EXPECT_TRUE(Near(lock.place().position(), {1, 2, 3}));
    // Half a second into a turn of one second, 80 degrees have become 40.
    EXPECT_NEAR(reset.place().eulerAngles().y, 40, 0.5);
    reset.ResetNow(10);
    Pass(0.6);
    EXPECT_EQ(reset.place().rotation(), Quaternion::Identity);

    // The lock has ended after these 1.1 seconds, so the new position stays. The rotation is held
    // for good and returns from 90 to 30 degrees within a frame.
    lock.place().setPosition({});
    hold.place().setEulerAngles({0, 90, 0});
    Frame();
    EXPECT_TRUE(Near(lock.place().position(), {}));
    EXPECT_NEAR(hold.place().eulerAngles().y, 30, 0.01);
}

TEST(ControlDelays, AButtonCountsDownAtFirstAndAfterEachClick) {
    auto& button = Object::Make().Add<Button>();
    auto& label = Object::Make().Add<Label>();
    auto& lock = button.object().Add<ButtonRepeatDelay>();
    lock.button = &button;
    lock.text = &label;
    lock.icon = &button.object().MakeChild();
    // The first round is the delay at the start, the second the one after the click at the end of
    // the loop body.
    for (int round = 0; round < 2; ++round) {
        std::string seen;
        // Moves the samples to the middle of each second, away from the moments when the digit
        // changes.
        Pass(0.5);
        EXPECT_FALSE(lock.icon->active());
        // The limit of nine characters ends the loop if the button never comes back.
        for (; !button.interactable() && seen.size() < 9; Pass(1)) seen += label.text();
        // The text after the loop is added, so a digit left standing behind the 1 would show.
        EXPECT_EQ(seen + label.text(), "54321");
        EXPECT_TRUE(lock.icon->active());
        button.clicked();
    }
}

TEST(ControlDelays, AGroupCanBeLockedTheFirstTimeOnly) {
    auto& group = Object::Make().Add<CanvasGroup>();
    auto& lock = group.object().Add<InteractibleDelay>([&](InteractibleDelay& added) {
        added.group = &group;
        // Only the first lock is wanted, so switching the component off and on after it has run
        // out must not lock the group again.
        added.everyTime = false;
    });
    EXPECT_FALSE(group.interactable());
    Pass(1.1);
    lock.setEnabled(false);
    lock.setEnabled(true);
    EXPECT_TRUE(group.interactable());
}

TEST(SceneFlyBounds, TheFirstOnesOfASceneHoldFlyers) {
    // Without bounds in the scene a place is returned unchanged.
    EXPECT_TRUE(Near(SceneFlyBounds::MakeInside({30, 8, 5}), {30, 8, 5}));
    Object& area = Object::Make();
    // The children are the corners of a square from -10 to 10, so x = 30 is later brought back to
    // 10.
    for (const Vector3 corner : {Vector3{-10, 0, -10}, {-10, 0, 10}, {10, 0, 10}, {10, 0, -10}}) {
        area.MakeChild().place().setLocalPosition(corner);
    }
    area.Add<SceneFlyBounds>();
    // A Ref turns null when its target is destroyed, which shows that the second bounds have been
    // removed.
    const Ref<SceneFlyBounds> second = &Object::Make().Add<SceneFlyBounds>();
    Frame();
    EXPECT_FALSE(second);
    EXPECT_NEAR(SceneFlyBounds::MakeInside({30, 8, 5}).x, 10, 0.01);
}

TEST(RopePositionGizmo, ItsTwoMarksLieOpposite) {
    MakeAt({10, 0, 0}).Add<RopePositionGizmo>();
    const std::vector<Marker>& marks = Markers::Collect();
    ASSERT_EQ(marks.size(), 2u);
    // Both marks use the same offset with opposite signs: 10 + 3.029 = 13.029 and 10 - 3.029 =
    // 6.971, and likewise -1.211 and 1.211 for z.
    EXPECT_TRUE(Near(marks[0].position, {13.029f, 0, -1.211f}));
    EXPECT_TRUE(Near(marks[1].position, {6.971f, 0, 1.211f}));
}

TEST(BodyColliderAssign, ItFindsWhatItsBuilderLeftOpen) {
    // The builder sets neither root nor health. The first is filled with the component's own
    // object, the second from the figure above it.
    Object& figure = Templates::Make(
        [] { Object::Make().Add<Olvex::Framework::EventManager>().object().MakeChild().Add<BodyColliderAssign>(); });
    const auto& note = *figure.FindBelow<BodyColliderAssign>();
    EXPECT_EQ(note.root, &note.object());
    EXPECT_EQ(&note.health->object(), &figure);
}

TEST(MaterialSwaps, ACloakComesAndGoesAndTheLitMaterialWaitsForABattle) {
    const Ref<Material> own = Assets::Create<Material>();
    auto& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(own);
    // No battle runs in this test, so this material must not appear, not even in the time that
    // passes after the cloak has gone.
    line.object().Add<LightingMaterialManager>().lightSupportMat = Assets::Create<Material>();
    auto& cloak = line.object().Add<CloakRenderer>();
    cloak.cloakMaterial = Assets::Create<Material>();
    cloak.Clock(true);
    EXPECT_EQ(line.material(), cloak.cloakMaterial);
    cloak.Clock(false);
    Pass(0.1);
    EXPECT_EQ(line.material(), own);
}

TEST(AlphaAnimations, TheyFadeALineAndItsOwnMaterialAlone) {
    const Ref<Material> shared = Assets::Create<Material>();
    shared->setColor("_TintColor", Color::Red);
    auto& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(shared);
    // The curve falls from 1 to 0 within a second, so the time 0.75 gives an alpha of 0.25.
    const auto fade = [](auto& animation) { animation.curve = Curve::Linear(0, 1, 1, 0); };
    line.object().Add<LineAlphaAnimation>(fade).SetTime(0.75f);
    line.object().Add<MaterialAlphaAnimation>(fade).SetTime(0.75f);
    Frame();
    EXPECT_EQ(line.endColor, Color::White.withAlpha(0.25f));
    EXPECT_EQ(line.material()->color("_TintColor"), Color::Red.withAlpha(0.25f));
    // The material animation works on the line's own copy. Other users of the shared material
    // would fade along if it were changed itself.
    EXPECT_EQ(shared->color("_TintColor"), Color::Red);
}

TEST(FootStepSound, StepsWaitForTheSceneAndNeverComeTwiceAtOnce) {
    // The clips last five seconds, so every step that was started still sounds and can be counted
    // as a voice.
    Open([] { Object::Make().Add<FootStepSoundManager>().steps = {ClipOf(5), ClipOf(5)}; });
    const auto& source = Object::Make().Add<SoundSource>();
    auto& feet = source.object().Add<FootStepSound>();
    // The scene isn't ready yet, so this step is silent and isn't made up for later.
    feet.FSSound();
    EXPECT_FALSE(source.playing());
    Pass(0.3);
    EXPECT_FALSE(DrawsByChance([&] { feet.FSSound(); }));
    // Follows a step at the same moment and adds no voice. After another 0.125 seconds a step is
    // heard again.
    feet.FSSound();
    EXPECT_EQ(source.voices().size(), 1u);
    Pass(0.125);
    feet.FSSound();
    EXPECT_EQ(source.voices().size(), 2u);
}

TEST(MachineSounds, AnEngineStartsRisesWithMotionAndDies) {
    Object& car = Object::Make();
    auto& events = car.Add<Olvex::Framework::EventManager>();
    const auto& source = car.Add<SoundSource>();
    auto& wheels = car.Add<Wheels>();
    const auto& sound = car.Add<VehicleSound>([](VehicleSound& added) {
        // The three clips differ, so the one being played tells the phase of the engine.
        added.engineStart = ClipOf(1);
        added.engineLoop = ClipOf(2);
        added.deathLoop = ClipOf(3);
    });
    wheels.turning = true;
    // Within the first second the start clip still plays, and the pitch stays at 1 although the
    // wheels turn already.
    Pass(0.9);
    EXPECT_EQ(source.voices().at(0).clip, sound.engineStart);
    EXPECT_EQ(source.pitch(), 1);
    Pass(8);
    EXPECT_EQ(source.voices().at(0).clip, sound.engineLoop);
    EXPECT_NEAR(source.pitch(), 2.2f, 0.01f);
    events.RaiseDie(nullptr);
    // By now the death sound has taken over and the pitch is back at 1, even though the wheels
    // still report motion.
    Pass(4);
    EXPECT_EQ(source.voices().at(0).clip, sound.deathLoop);
    EXPECT_EQ(source.pitch(), 1);
}

TEST(MachineSounds, AListPlaysByNumberAndWarnsOfOthers) {
    ManualClock device{DateTime(2030, 5, 6, 12, 0, 0)};
    auto& list = Object::Make().Add<SoundList>();
    list.source = &list.object().Add<SoundSource>();
    list.sounds = {ClipOf(1)};
    list.PlayLoop(0);
    // Three times the length of the clip, so a sound that still plays must be repeating.
    device.Advance(3);
    EXPECT_TRUE(list.source->playing());
    list.Play(0);
    device.Advance(1.1);
    // The list has only the number 0, so 1 is logged and nothing is played. The single run of
    // sound 0 ended during the 1.1 seconds before.
    list.PlayOnShot(1);
    EXPECT_FALSE(list.source->playing());
    EXPECT_TRUE(LoggedOnce("invalid sound index: 1"));
}
