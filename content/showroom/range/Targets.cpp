/*
 * Builds the things to shoot at and runs their life from hit to return. Damage raises a gauge
 * above the target, and death reaches two listeners through the object's EventManager: Target
 * passes the points to the Tally, and Comeback takes the target down and starts the clock for its
 * return. Target::Add has to come before Comeback is added, as it supplies the collider, health
 * and event manager that Comeback needs.
 */
#include "content/showroom/range/Targets.h"

#include "content/arsenal/Surface.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/math/Round.h"
#include "engine/physics/Body.h"
#include "engine/picture/Camera.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/core/SceneSingleton.h"
#include "framework/presentation/effects/motion/MoveAround.h"
#include "framework/presentation/effects/motion/ThrowUp.h"

using namespace Engine;
using namespace Olvex::Framework;
using Olvex::Content::Arsenal::Stock;

namespace Olvex::Content::Range {

namespace {

constexpr float GaugeSeconds = 1.6f;
constexpr float StreakSeconds = 3;
constexpr int LongestStreak = 9;

Target& MakeOnStand(BattleProp prop, const Box& plate, const Vector3& position) {
    Object& object = Object::Make("Target");
    object.setLayer(Layer::OppBody);
    // Turned round to face the start, which lies towards negative z.
    object.place().Set(position, Quaternion::Euler(0, 180, 0));
    object.Add<Body>().setKinematic(true);
    Target& target = Target::Add(object, plate, 100, Stock::HitWood);
    // Whole steps of 10 m raise the value, by integer division: z = 8 gives 10 points, z = 12
    // gives 20 and z = 38 gives 40.
    target.points = 10 * (1 + static_cast<int>(position.z) / 10);
    object.Add<Comeback>().plate = BattleProps::Add(object, prop).FindNamed("Plate");
    return target;
}

Target& MakeRoundTarget(const Vector3& position) {
    return MakeOnStand(BattleProp::RoundTarget, {{0, 1.3f, 0}, {1, 1, 0.2f}}, position);
}

void MakeMovingTarget(const Vector3& center, float radius, float period) {
    Target& target = MakeRoundTarget(center);
    // Doubles what the distance of the centre gave: 30 becomes 60 for the circle at z = 28. The
    // points don't change as the target moves round.
    target.points *= 2;
    auto& round = target.object().Add<Dynamics::MoveAround>();
    round.resolution = 32;
    round.radius = radius;
    round.period = period;
    round.isMoving = true;

    // The ring has a radius of about 1 and is scaled to the path afterwards, so that rails of
    // different sizes can share one model.
    const auto addRail = [](Model& m) {
        m.Open([&] { m.Lathe({{1.03f, 0}, {1, 0.02f}, {0.97f, 0}}, Palette::Steel, 32); });
    };
    Object& rail = Show(Object::Make("Rail"), Model::Shared("Range/Rail", addRail)).object();
    rail.place().setPosition(center);
    rail.place().setLocalScale(Vector3::One * radius);
}

// A decoy that is thrown into the air when it dies.
void MakeDecoy(const Vector3& position) {
    Object& object = Object::Make("Decoy");
    object.setTag("Opponent");
    object.setLayer(Layer::OppBody);
    object.place().Set(position, Quaternion::Euler(0, 180, 0));
    object.Add<Body>().setKinematic(true);
    Target::Add(object, {{0, 1.1f, 0}, {0.7f, 1.5f, 0.4f}}, 200, Stock::HitBody).points = 40;
    // The plate is the whole figure here, so all of it tips over on death.
    object.Add<Comeback>().plate = &BattleProps::Add(object, BattleProp::Decoy);
    auto& jump = object.Add<Dynamics::ThrowUp>();
    jump.simulateOnDie = true;
    jump.setEnabled(false);
}

void MakeWall(const Vector3& position) {
    constexpr Vector3 Size{4.4f, 2.3f, 0.2f};
    const auto addWall = [&](Model& m) {
        for (const float side : {-1.0f, 0.0f, 1.0f}) {
            // Three slabs, each 2 cm narrower than a third of the wall, which leaves thin joints
            // between them. The single collider below covers the slabs but not their wider feet.
            m.Block({side * Size.x / 3, Size.y / 2, 0}, {Size.x / 3 - 0.02f, Size.y, Size.z}, 0xc9c4ba, 0.03f);
            m.Block({side * Size.x / 3, 0.12f, 0}, {Size.x / 3 - 0.2f, 0.24f, 0.6f}, 0xb3aea4, 0.06f);
        }
    };
    Object& wall = Object::Make("Wall");
    wall.setLayer(Layer::Collision);
    wall.place().setPosition(position);
    Show(wall, Model::Shared("Range/Wall", addWall), Finish::Solid, Renderer::Shadow::Still);
    auto& box = wall.Add<BoxCollider>();
    box.setCenter({0, Size.y / 2, 0});
    box.setSize(Size);
    AddSurface(wall, Stock::HitStone);

    // The wall's face is at -0.1, so the board hangs 1 cm in front of it.
    Object& board = AddBoard(wall, "Writing", {0, 1.75f, -0.11f}, {Size.x, 0.9f});
    AddText(board, "THE WALL", 46, Ink).rect().Set({0, 0.4f}, {1, 1});
    AddText(board, "Somebody hides behind it", 24, Ink).rect().Set({0, 0}, {1, 0.4f});
    // Stands 2.5 m behind the wall. For the wall at z = 8 that is 10.5, which makes it worth 20
    // points.
    MakeFigureTarget(position + Vector3(0, 0, 2.5f)).object().name = "Hidden target";
}

} // namespace

// ---- Target ----

Target& Target::Add(Object& object, const Box& bounds, float health, Stock hit) {
    // Looks first, so that an object which already has an event manager doesn't get a second one.
    if (!object.Find<EventManager>()) object.Add<EventManager>();
    auto& target = object.Add<Target>();
    target.box_ = &object.Add<BoxCollider>();
    target.box_->setCenter(bounds.center);
    target.box_->setSize(bounds.size());
    target.health_ = &object.Add<Health>();
    target.health_->maxHealth = target.health_->initialHealth = health;
    target.health_->hitParticles = {&Arsenal::TemplateOf(hit)};

    target.gauge_ = &AddBoard(object, "Gauge", {0, bounds.max().y + 0.3f, 0}, {1, 0.14f});
    AddPanel(*target.gauge_, "Back", Ink.withAlpha(0.8f));
    target.bar_ = &AddBar(*target.gauge_, Palette::Foe);
    target.bar_->rect().Set({0, 0}, {1, 1}, {3, 3}, {-3, -3});
    target.number_ = &AddText(*target.gauge_, "", 40, Amber);
    Put(*target.number_, {0.5f, 1}, {0, 26}, {100, 44});
    target.number_->object().Add<OutlineEffect>().setColor(Ink);
    return target;
}

// Uses `health_`, so Add must have filled in the fields before this runs.
void Target::Created() {
    health_->damage.Add(this, &Target::HandleDamage);
    object().Need<EventManager>().die.Add(this, &Target::HandleDie);
}

// Ending the watch also makes the next hit start a new damage sum.
void Target::Enabled() {
    gaugeWatch_.End();
    gauge_->setActive(false);
}

void Target::HandleDamage(const Vector3&, float amount, HitEventArgs&) {
    // Sums hits that follow each other within 1.6 s: 30 and then 20 show 50, while a hit after the
    // gauge has gone shows its own amount. The watch must be read before it begins again below.
    taken_ = gaugeWatch_.isOver() ? amount : taken_ + amount;
    number_->setText(std::to_string(std::lround(taken_)));
    gaugeWatch_.Begin(GaugeSeconds);
}

void Target::HandleDie(Tracked*) {
    const HitEventArgs* hit = health_->lastHit();
    // The last hit decides, so a target that a turret finishes off brings the player nothing.
    if (hit && hit->source == HitSource::Player && Tally::instance()) Tally::instance()->Count(points);
}

// The gauge faces the camera, grows with the distance so that it stays readable, and swells at each hit.
void Target::LateStep() {
    const Camera* camera = Camera::Main();
    gauge_->setActive(camera && !gaugeWatch_.isOver());
    if (!gauge_->active()) return;
    bar_->setFillAmount(health_->currentHealth() / health_->maxHealth);
    const float distance = Vector3::Distance(camera->place().position(), place().position());
    // Starts at 1.3 with the hit and is back at 1 after 0.15 s.
    const float swell = 1 + std::max(0.3f - 2 * gaugeWatch_.elapsedTime(), 0.0f);
    gauge_->place().setRotation(camera->place().rotation());
    // At 10 m and a field of view of 60 the bracket is 0.5 + 0.6 = 1.1. A narrower view lowers the
    // factor, since zooming already enlarges the gauge on the screen.
    gauge_->place().setLocalScale(Vector3::One * (0.01f * swell * (0.5f + distance * camera->fieldOfView / 1000)));
}

// ---- Comeback ----

void Comeback::Created() {
    object().Need<EventManager>().die.Add(this, &Comeback::HandleDie);
    Show(true);
}

// The watch doubles as the state: while it is enabled, the target is down. The collider goes off
// with it, so shots pass through to what is behind.
void Comeback::Show(bool standing) {
    standing ? downWatch_.End() : downWatch_.Begin(delay);
    object().Need<Collider>().setEnabled(standing);
    if (whole) whole->setActive(standing);
    if (wreck) wreck->setActive(!standing);
}

void Comeback::FrameStep() {
    if (downWatch_.isEnabledAndOver()) {
        // Health comes back before the collider does, so that no hit can meet a standing target
        // that is still dead.
        object().Need<Health>().Reset(1);
        Show(true);
    }
    const bool down = downWatch_.isEnabled();
    // Falls in about 0.17 s (86 / 520) and rises more slowly, in about 0.29 s (86 / 300).
    const float tilt = Math::MoveTowards(tilt_, down ? -86 : 0, (down ? 520 : 300) * Time::frameTime());
    // The exchange stores the new angle and returns the old one, so the plate is touched only when
    // the angle has changed.
    if (plate && std::exchange(tilt_, tilt) != tilt) plate->place().setLocalEulerAngles({tilt, 0, 0});
}

// ---- Tally ----

Tally* Tally::instance() { return SceneSingleton<Tally>::instance(); }

void Tally::Created() { SceneSingleton<Tally>::Claim(*this); }

void Tally::Count(int points) {
    // streak() gives 0 once the time is up, so a late kill starts again at 1. It has to be read
    // before Begin restarts the time. Targets of 10, 20 and 20 points in one streak bring 10 + 40
    // + 60 = 110.
    streak_ = std::min(streak() + 1, LongestStreak);
    streakWatch_.Begin(StreakSeconds);
    score_ += points * streak_;
}

// ---- Building ----

Target& MakeFigureTarget(const Vector3& position) {
    return MakeOnStand(BattleProp::FigureTarget, {{0, 1.2f, 0}, {0.72f, 1.3f, 0.2f}}, position);
}

void MakeTargets() {
    // Without a tally in the scene, HandleDie drops the points.
    Object::Make("Tally").Add<Tally>();
    MakeRoundTarget({0.85f, 0, 8}).object().name = "Near target";
    for (const Vector3& at : {Vector3(-3.2f, 0, 12), {3.8f, 0, 11}, {-5, 0, 27}, {4, 0, 38}, {-1.5f, 0, 40}}) {
        MakeRoundTarget(at);
    }
    for (const Vector3& at : {Vector3(-1.6f, 0, 17), {5, 0, 22}, {-9, 0, 32}, {11, 0, 29}}) MakeFigureTarget(at);
    MakeMovingTarget({1, 0, 28}, 3, 8);
    MakeMovingTarget({-9, 0, 19}, 2, 5);
    MakeDecoy({-4.6f, 0, 8});
    MakeWall({-9, 0, 8});
}

} // namespace Olvex::Content::Range
