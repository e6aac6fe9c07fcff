/*
 * Fills a hall with small exhibits of components that act when an object appears, hold its
 * transform, or change its pace and transparency. Each Show function receives an empty exhibit
 * from the hall and builds one scene in it. The exhibits of the first group, and the falling
 * soldier, need an object that keeps coming back, which AddComing provides; the others run without
 * a break.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Spinner.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Lines.h"
#include "content/models/figures/Puppet.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/storage/Assets.h"
#include "engine/time/Random.h"
#include "game/battle/actors/walking/WalkerHabits.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/presentation/behaviours/Holding.h"
#include "game/presentation/materials/AlphaAnimations.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

Object& AddProp(Object& parent, BattleProp prop, float x = 0) {
    Object& object = parent.MakeChild(std::string(BattleProps::NameOf(prop)));
    object.place().setLocalPosition({x, 0, 0});
    BattleProps::Add(object, prop);
    return object;
}

// Adds an object that disappears for a moment every few seconds.
Object& AddComing(Object& exhibit) {
    Object& coming = exhibit.MakeChild("Coming");
    exhibit.Add<Blinking>().target = &coming;
    return coming;
}

// ---- What comes ----

void ShowChance(Object& exhibit) {
    Object& coming = AddComing(exhibit);
    auto& objects = coming.Add<RandomActive>().objects;
    // The three props are children of the object that blinks, so they vanish and return with it,
    // and RandomActive has a new choice to make.
    for (const auto prop : {BattleProp::Crate, BattleProp::AmmoBox, BattleProp::FuelBarrel}) {
        objects.push_back(&AddProp(coming, prop));
    }
}

void ShowLateness(Object& exhibit) {
    Object& coming = AddComing(exhibit);
    // This box has no delay, so it shows the moment from which the kit on the right is late.
    AddProp(coming, BattleProp::AmmoBox, -0.8f);
    coming.Add<RandomDelayEnable>().target = &AddProp(coming, BattleProp::MedicalKit, 0.8f);
}

void ShowRepeat(Object& exhibit) {
    Object& coming = AddComing(exhibit);
    AddProp(coming, BattleProp::FuelBarrel, -0.8f);
    // The burst is added to the exhibit and not to the blinking object, so it isn't hidden along
    // with the barrel.
    coming.Add<Reactive>().target = &Effects::Add(exhibit, Effect::CrateBurst, 0.6f);
}

void AddFloor(Object& exhibit) {
    auto& slab = exhibit.Add<BoxCollider>();
    // The centre is half the slab's thickness below zero, which puts its top exactly at the
    // exhibit's ground level.
    slab.setCenter({0, -0.25f, 0});
    slab.setSize({3.4f, 0.5f, 2.6f});
}

// Balls lie on the slab. The colliders below them are switched on one after the other, which throws the balls into the
// air.
void ShowKeyboard(Object& exhibit) {
    constexpr int Keys = 5;
    AddFloor(exhibit);
    Object& coming = AddComing(exhibit);
    coming.Add<ActivateColliderSequence>().interval = 0.25f;
    for (int key = 0; key < Keys; ++key) {
        // Keys / 2 is a whole-number division giving 2, so the five places are -1.2, -0.6, 0, 0.6
        // and 1.2. Boxes 0.5 wide leave a gap of 0.1 between them.
        const float x = 0.6f * static_cast<float>(key - Keys / 2);
        auto& box = coming.Add<BoxCollider>();
        // The box reaches from 0 to 0.2, the space in which the lower part of a resting ball lies.
        // Switching it on makes the two overlap, and the physics pushes the ball out.
        box.setCenter({x, 0.1f, 0});
        box.setSize({0.5f, 0.2f, 0.5f});
        // The balls belong to the exhibit, not to the blinking object, so they stay and fall back
        // while the boxes are off.
        Object& ball = exhibit.MakeChild("Ball");
        ball.place().setLocalPosition({x, 0.25f, 0});
        const auto shapes = [](Model& m) { m.Lump({}, Vector3::One * 0.44f, 0xf0a52e, 7, true); };
        Show(ball, Model::Shared("Showroom/Ball", shapes), Finish::Solid, Renderer::Shadow::Moving);
        ball.Add<SphereCollider>().setRadius(0.22f);
        // A ball that can't turn can't roll off the slab.
        ball.Add<Body>().setFrozen(Freeze::Turns);
    }
}

// ---- What holds its place ----

void ShowFall(Object& exhibit) {
    AddFloor(exhibit);
    Object& coming = AddComing(exhibit);
    Puppet::Make(coming, FigureModel::Of(UnitNames::RusherParatrooper)).Freeze(Motion::Stand);
    auto& body = coming.Add<CharacterBody>();
    body.setRadius(0.3f);
    body.setHeight(1.8f);
    // Half the height of 1.8, so the bottom of the body is at the object's origin, where the
    // figure's feet are.
    body.setCenter(Vector3::Up * 0.9f);
    coming.Add<WalkerGravity>();
    auto& lock = coming.Add<LockTransformStartUp>();
    // He starts 1.2 above the slab, whose top is at 0, so there is a drop for the gravity to show.
    lock.position = {0, 1.2f, 0};
    lock.rotation = {0, 160, 0};
    lock.scale = Vector3::One;
}

void ShowOverride(Object& exhibit) {
    for (const bool held : {false, true}) {
        // The left decoy only spins and serves as the comparison; the right one has the same
        // spinner and the override as well.
        Object& prop = AddProp(exhibit, BattleProp::Decoy, held ? 0.8f : -0.8f);
        prop.Add<Spinner>().speed = {0, 120, 0};
        if (held) prop.Add<OverrideRotation>().euler = {0, 180, 0};
    }
}

// Tips its object over at random and has ResetRotation bring it back, without end. It needs a
// ResetRotation on the object, because the result of Find is used without a test.
class Tumbling : public Component {
public:
    void Started() override { Start(Tumble()); }

private:
    Routine Tumble() {
        while (true) {
            place().setLocalEulerAngles({Random::Range(-40.0f, 40.0f), Random::Range(60.0f, 300.0f), 0});
            // The waits hand control back to the engine; without them the endless loop would never
            // let the frame finish. One round takes about 3.2 seconds.
            co_await Seconds(1.2);
            Find<ResetRotation>()->ResetNow(0.8f);
            co_await Seconds(2);
        }
    }
};

void ShowReset(Object& exhibit) {
    Object& prop = AddProp(exhibit, BattleProp::MedicalKit);
    prop.place().setLocalPosition({0, 0.5f, 0});
    prop.Add<ResetRotation>();
    prop.Add<Tumbling>();
}

// ---- What goes at a pace of its own, or fades ----

void ShowPace(Object& exhibit) {
    // Both walkers share this controller with its single clip, so the difference in their steps
    // comes from AnimatorSpeed alone.
    const auto controller = Assets::Create<AnimatorController>();
    controller->AddLayer("Body").Add("Walk", ClipOf(Motion::Walk, Stance::Rifle));
    for (const float speed : {1.0f, 0.4f}) {
        Object& figure = exhibit.MakeChild("Walker");
        figure.place().setLocalPosition({speed < 1 ? 0.8f : -0.8f, 0, 0});
        figure.place().setLocalEulerAngles({0, 150, 0});
        Puppet::Make(figure, FigureModel::Of(UnitNames::DefenderRifleSoldier)).Freeze(Motion::Stand);
        figure.Add<Animator>().setController(controller);
        figure.Add<AnimatorSpeed>().speed = speed;
    }
}

// Adds an alpha animation of the given type, which must have a curve. The curve climbs from 0 to 1
// in 1.5 and then runs backwards, so a full round takes 3; at 2.25 it is read as at 0.75 and gives
// one half.
template <class Animation>
Animation& AddFading(Object& object) {
    auto& fading = object.Add<Animation>();
    fading.curve = Curve::EaseInOut(0, 0, 1.5f, 1);
    fading.curve.after = WrapMode::PingPong;
    return fading;
}

void ShowFading(Object& exhibit) {
    LineRenderer& line = Effects::AddLine(exhibit.MakeChild("Line"), Effects::Line::Beam);
    line.setPoint(0, {-1.4f, 0.4f, 0});
    line.setPoint(1, {-0.2f, 1.4f, 0});
    AddFading<LineAlphaAnimation>(line.object());

    Object& ghost = exhibit.MakeChild("Ghost");
    ghost.place().setLocalPosition({0.8f, 0.2f, 0});
    const auto shapes = [](Model& m) { m.Lump({0, 0.6f, 0}, Vector3::One * 1.1f, 0xf0a52e, 4, true); };
    Show(ghost, Model::Shared("Showroom/Ghost", shapes), Finish::Veil);
    AddFading<MaterialAlphaAnimation>(ghost).parameter = "_Color";
}

} // namespace

void BuildAppearances() {
    // The 9 matches the nine calls of Next below; keep the two in step when an exhibit is added.
    Exhibition hall("What comes, holds still and fades by itself", "Nothing to do here but watch.", 9, 5);
    ShowChance(hall.Next("RandomActive", "one of three, by chance"));
    ShowLateness(hall.Next("RandomDelayEnable", "the right one comes later"));
    ShowRepeat(hall.Next("Reactive", "its burst begins anew"));
    ShowKeyboard(hall.Next("ActivateColliderSequence", "unseen boxes throw them up"));
    ShowFall(hall.Next("LockTransformStartUp", "then WalkerGravity takes him"));
    ShowOverride(hall.Next("OverrideRotation", "both are turned, one stays"));
    ShowReset(hall.Next("ResetRotation", "falls over and rises"));
    ShowPace(hall.Next("AnimatorSpeed", "the same walk, slower"));
    ShowFading(hall.Next("LineAlphaAnimation", "and MaterialAlphaAnimation"));
}

} // namespace Olvex::Content
