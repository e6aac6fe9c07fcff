/*
 * Sets up a hall where each exhibit puts one module to work that switches, delays or remembers
 * whether objects are active. BuildSwitches asks the hall for an exhibit at a time and hands it to
 * a function that builds its parts. Several exhibits share one pattern: Blinking on the exhibit
 * targets a child named Owner, and the module shown sits on that child or below it. The rest do
 * without blinking, and the head that the arrow keys turn lets the wheel leave the view.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/time/Time.h"
#include "framework/presentation/modules/Activation.h"
#include "framework/presentation/modules/Delays.h"
#include "framework/presentation/modules/ObjectActiveState.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;

namespace Olvex::Content {

namespace {

constexpr Paint Lit = 0xffd35a, Calm = 0x4f9e8f;

// The name serves twice, for the child and for the key of the shared model. Keep to one shape
// function for each name, as "Lamp" goes with ShapeLamp each time here.
Object& AddPart(Object& parent, const char* name, const Vector3& position, const std::function<void(Model&)>& shapes) {
    Object& part = parent.MakeChild(name);
    part.place().setLocalPosition(position);
    Show(part, Model::Shared(std::string("Showroom/") + name, shapes), Finish::Solid, Renderer::Shadow::Moving);
    return part;
}

void ShapeLamp(Model& m) {
    m.Rod({0, 0, 0}, {0, 0.9f, 0}, 0.06f, 0.05f, Palette::Gunmetal);
    m.Lump({0, 1.05f, 0}, Vector3::One * 0.42f, Lit.glowing(), 3, true);
}
void ShapeBall(Model& m) { m.Lump({}, Vector3::One * 0.5f, Palette::Hazard, 5, true); }
void ShapeShelf(Model& m) { m.Block({}, {0.9f, 0.1f, 0.9f}, Calm, 0.02f); }
void ShapeFlag(Model& m) { m.Sheet({{0, 0, 0}, {0, 0.5f, 0}, {0.9f, 0.4f, 0.1f}, {0.9f, -0.05f, 0.1f}}, Calm); }
void ShapePole(Model& m) { m.Rod({}, {0, 2.1f, 0}, 0.05f, 0.04f, Palette::Steel); }
void ShapeWheel(Model& m) {
    m.Rod({0, 0, -0.08f}, {0, 0, 0.08f}, 0.6f, 0.6f, Calm, 12);
    m.Block({0, 0.33f, -0.1f}, {0.12f, 0.4f, 0.06f}, Lit);
}

// ---- Exhibits that are switched off and on ----

Object& AddBlinking(Object& exhibit) {
    // Blinking stays on the exhibit, outside its target, so switching the owner off doesn't stop
    // the component that must switch it on again.
    Object& owner = exhibit.MakeChild("Owner");
    exhibit.Add<Blinking>().target = &owner;
    return owner;
}

void ShowActiveDelay(Object& exhibit) {
    Object& lamp = AddPart(exhibit, "Lamp", {}, ShapeLamp);
    auto& module = AddBlinking(exhibit).Add<ActiveDelay>();
    module.objects = {&lamp};
    module.delay = 1.2f;
}

void ShowDelayRender(Object& exhibit) {
    Object& owner = AddBlinking(exhibit);
    for (const float delay : {0.0f, 0.5f, 1.0f}) {
        AddPart(owner, "Ball", {delay * 2 - 1, 0.5f, 0}, ShapeBall).Add<DelayRender>().delay = delay;
    }
}

void ShowLinks(Object& exhibit) {
    Object& owner = AddBlinking(exhibit);
    for (const bool inverse : {false, true}) {
        auto& links = owner.Add<LinkActivation>();
        // The lamps are siblings of the owner and not its children, since the inverse link must be
        // able to light its lamp while the owner is off.
        links.links = {&AddPart(exhibit, "Lamp", {inverse ? 0.7f : -0.7f, 0, 0}, ShapeLamp)};
        links.inverse = inverse;
    }
}

// Falls again from its start whenever it is switched on.
class FallingBall : public Component {
public:
    Vector3 start;

    void Enabled() override {
        place().setLocalPosition(start);
        // Without this the ball would start with the speed of its last fall. It needs a Body on
        // the same object.
        Find<Body>()->setVelocity(Vector3::Zero);
    }
};

void ShowDelayCollider(Object& exhibit) {
    Object& owner = AddBlinking(exhibit);
    for (const bool late : {false, true}) {
        const float x = late ? 0.7f : -0.7f;
        Object& shelf = AddPart(owner, "Shelf", {x, 0.7f, 0}, ShapeShelf);
        shelf.Add<BoxCollider>().setSize({0.9f, 0.1f, 0.9f});
        // The lower side of the ball falls from 1.76 to the top of the shelf at 0.75. At a gravity
        // of 9.8 that takes about 0.45 seconds, so the shelf with a delay of 0.1 catches it and
        // the one with 1 comes too late.
        shelf.Add<DelayCollider>().delay = late ? 1 : 0.1f;
        Object& ball = AddPart(owner, "Ball", {}, ShapeBall);
        ball.Add<SphereCollider>().setRadius(0.24f);
        ball.Add<Body>();
        ball.Add<FallingBall>().start = {x, 2, 0};
    }
}

// ---- Others ----

class Flag : public Component {
public:
    void Rise() { Start(Climb()); }

private:
    // Climbs at 1.5 units a second whatever the frame rate, so the way from 0.1 to 1.5 takes a
    // little under a second. The height is checked before each step, so the last one may end
    // slightly above 1.5.
    Routine Climb() {
        for (Place& flag = place(); flag.localPosition().y < 1.5f;) {
            flag.setLocalPosition(flag.localPosition() + Vector3(0, Time::frameTime() * 1.5f, 0));
            co_await NextFrame();
        }
    }
};

void ShowStartupDelay(Object& exhibit) {
    AddPart(exhibit, "Pole", {}, ShapePole);
    Flag& flag = AddPart(exhibit, "Flag", {0, 0.1f, 0}, ShapeFlag).Add<Flag>();
    auto& module = exhibit.Add<StartupDelay>();
    module.delay = 2;
    module.events.Add(&flag, &Flag::Rise);
}

class CountingWheel : public DynamicBehaviour {
public:
    Ref<Label> note;

    void FrameStep() override {
        seconds_ += Time::frameTime();
        place().Turn({0, 0, -90 * Time::frameTime()});
        note->setText("has been seen for " + std::to_string(Round::Down(seconds_)) + " s");
    }

private:
    float seconds_ = 0;
};

void ShowActiveOnVisible(Object& exhibit, Label& note) {
    auto& wheel = AddPart(exhibit, "Wheel", {0, 0.8f, 0}, ShapeWheel).Add<CountingWheel>();
    wheel.note = &note;
    wheel.object().Add<ActiveOnVisible>().root = &wheel;
}

class ChangingLooks : public Component {
public:
    std::vector<std::vector<bool>> looks; // for each look, which of the children are switched on

    void Started() override {
        // Puts the children into each look in turn and saves it in a state of its own, which
        // Change brings back later. A look must not have more entries than there are children, and
        // looks must be filled before the start.
        for (const std::vector<bool>& look : looks) {
            for (size_t i = 0; i < look.size(); ++i) object().children()[i]->setActive(look[i]);
            states_.push_back(&object().Add<ObjectActiveState>());
            states_.back()->Save();
        }
        Start(Change());
    }

private:
    Routine Change() {
        for (size_t next = 0;; ++next) {
            states_[next % states_.size()]->Restore();
            co_await Seconds(1.2);
        }
    }

    std::vector<Ref<ObjectActiveState>> states_;
};

void ShowStates(Object& exhibit) {
    Object& row = exhibit.MakeChild("Row");
    for (const float x : {-1.0f, 0.0f, 1.0f}) AddPart(row, "Lamp", {x, 0, 0}, ShapeLamp).name += std::to_string(x);
    row.Add<ChangingLooks>().looks = {
        {true, false, false}, {false, true, false}, {false, false, true}, {true, true, true}};
}

void ShowEditorObject(Object& exhibit) {
    AddPart(exhibit, "Pole", {}, ShapePole);
    AddPart(exhibit, "Flag", {0, 1.5f, 0}, ShapeFlag).Add<EditorObject>();
}

class TurningHead : public Component {
public:
    void FrameStep() override {
        const float way =
            static_cast<float>(Input::IsHeld(KeyCode::Right)) - static_cast<float>(Input::IsHeld(KeyCode::Left));
        heading_ = std::clamp(heading_ + way * 90 * Time::frameTime(), -80.0f, 80.0f);
        // The heading comes from the field and not from the place, so the clamp works on a signed
        // angle. The camera's tilt is read back and kept.
        place().setEulerAngles({place().eulerAngles().x, heading_, 0});
    }

private:
    float heading_ = 0;
};

} // namespace

void BuildSwitches() {
    Exhibition hall("What comes, goes and waits",
                    "The arrow keys turn your head: look away from the wheel for a while.", 8, 4);
    hall.camera().object().Add<TurningHead>();
    ShowActiveDelay(hall.Next("ActiveDelay", "lights up a second later"));
    ShowDelayRender(hall.Next("DelayRender", "each is seen a little later"));
    ShowDelayCollider(hall.Next("DelayCollider", "one shelf is solid in time"));
    ShowLinks(hall.Next("LinkActivation", "one follows, one opposes"));
    ShowStartupDelay(hall.Next("StartupDelay", "rises after two seconds"));
    // Next has a statement of its own because C++ doesn't fix the order in which arguments are
    // evaluated, and lastNote must be asked for after this exhibit is made.
    Object& wheel = hall.Next("ActiveOnVisible", "");
    ShowActiveOnVisible(wheel, hall.lastNote());
    ShowStates(hall.Next("ObjectActiveState", "four looks, by turns"));
    ShowEditorObject(hall.Next("EditorObject", "its flag is for editors only"));
}

} // namespace Olvex::Content
