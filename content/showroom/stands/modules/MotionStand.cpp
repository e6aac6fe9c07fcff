/*
 * Builds a hall of eight exhibits in which framework modules move, steady or measure things.
 * BuildMotions takes an empty exhibit from the hall for each one and passes it to a function that
 * adds arrows or other shapes and sets up the module. Small components written here supply what
 * the modules need to be seen at work: a swaying leader, a text with the measured distance and a
 * camera shake on each click.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/Spinner.h"
#include "content/models/scenery/Scenery.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/math/Round.h"
#include "engine/picture/Light.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/presentation/FreezeTransform.h"
#include "framework/presentation/modules/Meter.h"
#include "framework/presentation/modules/Motions.h"
#include "framework/presentation/modules/ObjectWrapper2D.h"
#include "framework/presentation/modules/Rotator.h"
#include "framework/presentation/modules/Shakes.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;

namespace Olvex::Content {

namespace {

constexpr Paint Leader = 0xf0a52e, Follower = 0x4f9e8f;

void ShapeArrow(Model& m, Paint paint) {
    m.Block({0, 0.3f, -0.1f}, {0.5f, 0.6f, 0.7f}, paint, 0.05f);
    m.Slab({{0.25f, 0.1f}, {0.7f, 0.3f}, {0.25f, 0.5f}}, 0.3f, paint(1.2f));
}

Object& AddArrow(Object& parent, const Vector3& position, Paint paint) {
    Object& arrow = parent.MakeChild("Arrow");
    arrow.place().setLocalPosition(position);
    arrow.place().setLocalEulerAngles({0, 140, 0});
    // Each colour needs a mesh name of its own. Green tells them apart: 0xa5 of 255 is 0.65 for
    // Leader, and 0x9e is 0.62 for Follower. A third colour would fall under one of these two
    // names, so it would need another test.
    const std::string mesh = paint.g > 0.63f ? "Showroom/Leader" : "Showroom/Follower";
    Show(arrow, Model::Shared(mesh, [&](Model& m) { ShapeArrow(m, paint); }), Finish::Solid, Renderer::Shadow::Moving);
    return arrow;
}

// Moves its object to and fro along a vector.
class Swaying : public Component {
public:
    Vector3 way;

    // The sway is measured from the position the object has now, so that must be set beforehand.
    void Started() override { middle_ = place().localPosition(); }
    // Computed afresh from the middle, so no error adds up over time. One swing to and fro takes 2
    // * Pi / 1.6, about 3.9 seconds.
    void FrameStep() override { place().setLocalPosition(middle_ + way * std::sin(Time::now() * 1.6f)); }

private:
    Vector3 middle_;
};

void ShowFreeze(Object& exhibit) {
    for (const bool frozen : {false, true}) {
        Object& arrow = AddArrow(exhibit, {frozen ? 0.8f : -0.8f, 0, 0}, frozen ? Follower : Leader);
        // Both arrows get the same spin, so that FreezeTransform is the only difference between
        // them.
        arrow.Add<Spinner>().speed = {0, 120, 0};
        if (frozen) arrow.Add<FreezeTransform>();
    }
}

void ShowPositions(Object& exhibit) {
    Object& leader = AddArrow(exhibit, {-0.8f, 0.5f, 0}, Leader);
    // The leader sways in height and depth. With x and z switched off below, the follower shows
    // that it takes only the height.
    leader.Add<Swaying>().way = {0, 0.5f, 0.5f};
    auto& module = AddArrow(exhibit, {0.8f, 0.5f, 0}, Follower).Add<SyncPosition>();
    module.target = &leader;
    module.x = module.z = false;
}

void ShowRotations(Object& exhibit) {
    Object& leader = AddArrow(exhibit, {-0.8f, 0, 0}, Leader);
    leader.Add<Spinner>().speed = {0, 60, 0};
    auto& module = AddArrow(exhibit, {0.8f, 0, 0}, Follower).Add<SyncRotation>();
    module.target = &leader;
}

// At rest, nothing sets the two arrows apart but their colour; the difference shows once
// ClickShakes shakes the camera.
void ShowNeutral(Object& exhibit) {
    AddArrow(exhibit, {-0.8f, 0, 0}, Leader);
    Object& steady = AddArrow(exhibit, {0.8f, 0, 0}, Follower);
    steady.Add<FreezeTransform>();
    steady.Add<NeutralCameraShake>();
}

void ShowRotator(Object& exhibit) {
    for (const auto space : {Rotator::Space::Self, Rotator::Space::World}) {
        Object& arrow = AddArrow(exhibit, {space == Rotator::Space::Self ? -0.8f : 0.8f, 0.4f, 0}, Leader);
        // Replaces the turn that AddArrow gave. Without a tilt, the arrow's own y axis would match
        // the world's, and both spaces would look the same.
        arrow.place().setLocalEulerAngles({0, 0, 40});
        auto& module = arrow.Add<Rotator>();
        module.space = space;
        module.eulerAngles = {0, 90, 0};
    }
}

void ShowShadow(Object& exhibit) {
    Object& shadow = exhibit.MakeChild("Shadow");
    shadow.place().setLocalPosition({0, 0.02f, 0});
    const auto shapes = [](Model& m) {
        for (int i = 0; i < 5; ++i) {
            m.Lump({0.55f * Noise(i), 0, 0.45f * Noise(i + 9)}, {0.9f, 0.02f, 0.7f}, 0x857c78, i, true);
        }
    };
    Show(shadow, Model::Shared("Showroom/CloudShadow", shapes));
    auto& module = shadow.Add<ShadowMover>();
    // x and z run a quarter of the cycle apart, so the shadow goes round instead of along a line:
    // (-1, 0), (0, 1), (1, 0), (0, -1) at 0, 0.5, 1 and 1.5. Both curves end at the value they
    // began with, so that a repeat doesn't jump.
    module.movementX = {{0, -1}, {1, 1}, {2, -1}};
    module.movementZ = {{0, 0}, {0.5f, 1}, {1.5f, -1}, {2, 0}};
    module.scale = 0.6f;
    module.speed = 0.4f;
}

void ShowLight(Object& exhibit) {
    const auto shapes = [](Model& m) {
        for (const float x : Spread(10, 3)) { // of many small stones, since light is computed per vertex
            for (const float y : Spread(6, 1.7f)) m.Block({x, y + 0.85f, 0.6f}, {0.28f, 0.26f, 0.16f}, 0x8a8f9c, 0.03f);
        }
        m.Rod({0, 0, 0}, {0, 0.5f, 0}, 0.05f, 0.05f, Palette::Gunmetal);
        m.Lump({0, 0.6f, 0}, Vector3::One * 0.25f, Paint(0xffb45a).glowing(), 2, true);
    };
    Show(exhibit, Model::Shared("Showroom/Torch", shapes), Finish::Solid, Renderer::Shadow::Still);
    Object& flame = exhibit.MakeChild("Flame");
    flame.place().setLocalPosition({0, 0.8f, 0});
    flame.Add<Light>().color = Paint(0xff9a3c);
    auto& module = flame.Add<LightAnimator>();
    // Each curve ends at its first value. The peaks fall at different times, 0.4 here and 0.3 and
    // 0.8 below, so reach and brightness don't swell together.
    module.range = {{0, 1.6f}, {0.4f, 2.6f}, {0.7f, 1.9f}, {1, 1.6f}};
    module.intencity = {{0, 1}, {0.3f, 2.6f}, {0.5f, 1.4f}, {0.8f, 2.2f}, {1, 1}};
    module.speed = 1;
}

class Distance : public Component {
public:
    Ref<Label> note;

    void FrameStep() override {
        // Needs a Meter on the exhibit and a note before the first frame, since neither is
        // checked.
        note->setText(NumberText::Format("they are {0:F1} m apart", Find<Meter>()->distance()));
    }
};

void ShowMeter(Object& exhibit, Label& note) {
    auto& module = exhibit.Add<Meter>();
    module.lockStartPoint = &AddArrow(exhibit, {-0.6f, 0, 0}, Leader);
    module.lockEndPoint = &AddArrow(exhibit, {0.6f, 0, 0}, Follower);
    // The arrows start 1.2 m apart and this one sways by 0.5 m, so the distance runs between 0.7
    // and 1.7 m.
    module.lockStartPoint->Add<Swaying>().way = {0.5f, 0, 0};
    exhibit.Add<Distance>().note = &note;
}

// An endless row of rocks and plants that passes behind the exhibits.
void AddStrip() {
    constexpr float TileWidth = 12;
    constexpr std::string_view Props[] = {"Mesa", "Cactus", "WaterTower", "Boulders", "Needle", "Cactus", "Cliff"};
    Object& strip = Object::Make("Strip");
    strip.place().setPosition({0, 0, 26});
    // The tiles get no positions here; laying them out is left to ObjectWrapper2D, which is told
    // their width.
    for (const std::string_view prop : Props) {
        Scenery::Add(strip.MakeChild("Tile"), Game::BattleScene::Road, {prop, {}, 20, 0.5f});
    }
    auto& module = strip.Add<ObjectWrapper2D>();
    module.distance = 36;
    module.width = TileWidth;
    module.speed = -2;
}

class ClickShakes : public Component {
public:
    void FrameStep() override {
        if (!Input::WentDown(KeyCode::MouseLeft)) return;
        CameraShakeParams shake{.duration = 1.5f, .roll = 2, .byDistance = false};
        shake.directions = {{0.1f, 0.3f, 0}, {-0.1f, 0.2f, 0}};
        CameraShake::RaiseShakeAll(this, shake, place().position());
    }
};

} // namespace

void BuildMotions() {
    // The 8 has to match the calls of Next below, or the rows are centred wrongly.
    Exhibition hall(
        "What moves, follows and holds still",
        "Click: one arrow keeps its place on the screen. ObjectWrapper2D lets the land behind pass for ever.", 8, 4);
    hall.camera().object().Add<CameraShake>();
    hall.camera().object().Add<ClickShakes>();
    ShowFreeze(hall.Next("FreezeTransform", "both are turned, one stays"));
    ShowShadow(hall.Next("ShadowMover", "a cloud passes"));
    ShowRotations(hall.Next("SyncRotation", "turns the other way"));
    ShowNeutral(hall.Next("NeutralCameraShake", "one shakes with the camera"));
    ShowRotator(hall.Next("Rotator", "about its own axis, and the world's"));
    ShowPositions(hall.Next("SyncPosition", "takes the height alone"));
    ShowLight(hall.Next("LightAnimator", "a flame flickers"));
    // Kept apart from the next line because C++ doesn't fix the order in which arguments are
    // evaluated: in a single call, lastNote() could be read before Next has made the new note.
    Object& meter = hall.Next("Meter", "");
    ShowMeter(meter, hall.lastNote());
    AddStrip();
}

} // namespace Olvex::Content
