/*
 * Builds four exhibits that run with time alone: a dart on a closed path, an orb that changes
 * colour, drums played by a sequence of events, and balls drawn by chance. Each is set up by one
 * function, which fills a framework component with data. Two components written here turn that
 * data into movement: one asks the path for a place in each frame, the other is called by the
 * sequence and lets the drums fall again.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/battle/Spawner.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/sequences/EventSequence.h"
#include "framework/core/sequences/ShaderColorAnimation.h"
#include "framework/core/values/Curve3D.h"
#include "framework/ui/colors/ColorAnimations.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

constexpr Paint Amber = 0xf0a52e, Teal = 0x4f9e8f;

// The name picks the shared mesh, so two different shapes must not have the same one.
void ShowPart(Object& object, const std::string& name, const std::function<void(Model&)>& shapes) {
    Show(object, Model::Shared("Showroom/" + name, shapes), Finish::Solid, Renderer::Shadow::Moving);
}

// ---- A path ----

class Rider : public Component {
public:
    Ref<Path3D> path;

    void FrameStep() override {
        // Wraps the clock round: on a path of 4 seconds, 9.5 becomes 1.5. The length must be above
        // zero, or the result isn't a number.
        const float time = std::fmod(Time::now(), path->timeLength());
        place().Set(path->Evaluate(time), Quaternion::LookRotation(path->GetDirection(time)));
    }
};

void ShowPath(Object& exhibit) {
    auto& path = exhibit.Add<Curve3D>([](Curve3D& loop) {
        const Vector3 up{0, 2, 0}, right{2.4f, 0, 0};
        loop.useWorldSpace = false;
        // A loop in the exhibit's own space, clockwise as the camera sees it. The last key repeats
        // the value and tangents of the first, so the dart passes the join without a jump or a
        // kink.
        loop.keys = {{.time = 0, .value = {-1.2f, 0.9f, 0}, .inTangent = up, .outTangent = up},
                     {.time = 1, .value = {0, 1.6f, 0}, .inTangent = right, .outTangent = right},
                     {.time = 2, .value = {1.2f, 0.9f, 0}, .inTangent = -up, .outTangent = -up},
                     {.time = 3, .value = {0, 0.3f, 0}, .inTangent = -right, .outTangent = -right},
                     {.time = 4, .value = {-1.2f, 0.9f, 0}, .inTangent = up, .outTangent = up}};
    });
    Object& dart = exhibit.MakeChild("Dart");
    ShowPart(dart, "Dart", [](Model& m) { m.Rod({0, 0, -0.25f}, {0, 0, 0.35f}, 0.18f, 0.02f, Amber); });
    dart.Add<Rider>().path = &path;
}

// ---- A colour ----

void ShowColor(Object& exhibit) {
    ShowPart(exhibit, "Orb", [](Model& m) { m.Lump({0, 0.7f, 0}, Vector3::One * 1.2f, 0xffffff, 4, true); });
    auto& color = exhibit.Add<ColorBlendAnimation>();
    color.curve = Curve::EaseInOut(0, 0, 2, 1);
    // Plays the 2 seconds forwards, then backwards: at 3 s the curve reads as it does at 1 s,
    // halfway between the colours.
    color.curve.after = WrapMode::PingPong;
    color.colorStart = Amber;
    color.colorEnd = Teal;
    // Gets no settings; its colour comes from the ColorBlendAnimation on the same object.
    exhibit.Add<ShaderColorAnimation>();
}

// ---- A rhythm ----

// Its children are drums. Each jumps when the event with its name comes.
class Drums : public Component {
public:
    void Beat(EventSequence& rhythm, int index) {
        const std::string& name = rhythm.timeEvents[static_cast<size_t>(index)].name;
        // Sets the height instead of adding to it, so a drum struck in mid-air doesn't climb. From
        // 0.5 m at 2 m a second it lands after 0.25 s, while the two High beats at 0.8 and 1 are
        // only 0.2 s apart. If no child is found for the name, nothing jumps.
        if (Object* drum = object().Child(name)) drum->place().setLocalPosition(At(*drum, 0.5f));
    }
    void FrameStep() override {
        constexpr float Fall = 2; // metres a second
        // Takes every child for a drum, so anything else added under this object would be pulled
        // down to height 0 too.
        for (Object* drum : object().children()) {
            const float height = drum->place().localPosition().y - Fall * Time::frameTime();
            drum->place().setLocalPosition(At(*drum, std::max(height, 0.0f)));
        }
    }

private:
    static Vector3 At(const Object& drum, float height) {
        const Vector3 position = drum.place().localPosition();
        return {position.x, height, position.z};
    }
};

void ShowRhythm(Object& exhibit) {
    auto& drums = exhibit.Add<Drums>();
    for (const auto& [name, x] : {std::pair{"Deep", -0.9f}, {"Middle", 0.0f}, {"High", 0.9f}}) {
        Object& drum = exhibit.MakeChild(name);
        drum.place().setLocalPosition({x, 0, 0});
        ShowPart(drum, "Drum", [](Model& m) { m.Rod({0, 0, 0}, {0, 0.6f, 0}, 0.35f, 0.4f, Teal, 10); });
    }
    auto& rhythm = exhibit.Add<EventSequence>();
    rhythm.loop = true;
    // The names must be those of the children made above, since Beat looks the drums up by them.
    rhythm.timeEvents = {{"Deep", 0.4f}, {"High", 0.8f}, {"High", 1}, {"Deep", 1.2f}, {"Middle", 1.6f}, {"", 2}};
    rhythm.event.Wire(&drums, &Drums::Beat);
}

// ---- Objects drawn by chance ----

Ref<Object> BallOf(const std::string& name, Paint paint) {
    static std::map<std::string, Ref<Object>> made;
    Ref<Object>& ball = made[name];
    // The name alone is the key: a second call with another paint returns the ball made first.
    if (ball) return ball;
    ball = &Templates::Make([&] {
        Object& object = Object::Make(name);
        ShowPart(object, name, [&](Model& m) { m.Lump({0, 0.3f, 0}, Vector3::One * 0.55f, paint, 7, true); });
        object.Add<Controller>(); // tells the spawner when the ball is gone
        object.Add<CacheLifeTime>().lifeTime = 2.2f;
    });
    return ball;
}

void ShowDraw(Object& exhibit) {
    auto& feed = exhibit.Add<RandomSpawnerFeed>();
    feed.objects = {{"Common", BallOf("Teal ball", Teal), 4}, {"Rare", BallOf("Amber ball", Amber), 1}};
    feed.cycleLocations = true;
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        Object& location = exhibit.MakeChild("Location");
        location.place().setLocalPosition({x, 0, 0});
        feed.locations.push_back(&location);
    }
    auto& spawner = exhibit.Add<Spawner>();
    spawner.feed = &feed;
    spawner.interval = 0.8f;
    // Balls live 2.2 s and come 0.8 s apart: the first is gone before the fourth is due at 2.4 s,
    // so three are enough.
    spawner.maxAlive = 3;
    // At 0.8 s each, this lasts for more than nine days, so in practice the balls don't run out.
    spawner.spawnCount = 1'000'000;
}

} // namespace

void BuildRhythms() {
    Exhibition hall("What runs by itself", "Nothing to do here but watch.", 4, 4);
    ShowPath(hall.Next("Curve3D", "a dart flies through its keys"));
    ShowColor(hall.Next("ShaderColorAnimation", "takes the colour of an animation"));
    ShowRhythm(hall.Next("EventSequence", "each event calls a drum by name"));
    ShowDraw(hall.Next("RandomSpawnerFeed", "one ball in five is amber"));
}

} // namespace Olvex::Content
