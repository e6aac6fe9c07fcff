/*
 * Builds a small outdoor scene that shows many features of the engine together: terrain, solid
 * shapes, lights, a line, a trail, particles, and text on the screen and in the world.
 * BuildGallery places the camera and then calls one function for each group. The groups are tied
 * together by fixed coordinates alone: the aim starts at the gun, smoke and fire rise from the
 * cylinder, and the name hangs above the soldier. If one of these is moved, its partner must
 * follow.
 */
#include "content/scenes/SceneParts.h"
#include "content/scenes/Scenes.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/picture/renderers/TrailRenderer.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Fog and sky share this colour, so that the distant ground fades into the sky without a visible
// edge.
constexpr Color Haze{0.72f, 0.78f, 0.84f};

// Flies round in a circle.
class Circling : public Component {
public:
    Vector3 middle;
    float radius = 1;
    float speed = 90; // degrees a second

    void FrameStep() override {
        // The position follows from the time alone, so uneven frames cause no drift. At 90 degrees
        // a second a round takes 4 seconds.
        const float angle = Time::now() * speed * Math::RadiansPerDegree;
        // The height swings twice in each round, by 0.2 of the radius: 0.4 units for the drone.
        place().setPosition(middle + Vector3(std::sin(angle), std::sin(angle * 2) * 0.2f, std::cos(angle)) * radius);
    }
};

void BuildSurroundings() {
    auto& environment = Object::Make("Surroundings").Add<Environment>();
    environment.ambient = {0.35f, 0.38f, 0.42f};
    environment.fogColor = Haze;
    environment.fogStart = 15;
    environment.fogEnd = 70;
    environment.sky = MakeSky(Haze, {0.25f, 0.45f, 0.75f}, 45);

    auto& sun = Object::Make("Sun").Add<Light>();
    sun.kind = Light::Kind::Sun;
    sun.color = {1, 0.95f, 0.85f};
    sun.intensity = 0.75f;
    sun.place().setEulerAngles({40, 35, 0}); // over the camera's left shoulder
}

void BuildGround() {
    constexpr int side = 41;
    std::vector<float> heights;
    for (int i = 0; i < side * side; ++i) {
        // x and z count grid steps from -20 to 20, with x running fastest. The 40 steps span 120
        // units, so each is 3 units long.
        const float x = static_cast<float>(i % side - side / 2);
        const float z = static_cast<float>(i / side - side / 2);
        // This is 0 up to 4 steps from the middle, 0.5 at 8 and 1 from 12 on. The camera and all
        // things stand within the flat 12 units.
        const float away = Math::Clamp01((std::sqrt(x * x + z * z) - 4) / 8); // flat in the middle
        heights.push_back(away * (std::sin(x * 0.7f) + std::cos(z * 0.6f)) * 1.5f);
    }
    MeshBuilder ground;
    ground.color = {0.45f, 0.5f, 0.3f};
    ground.AddTerrain({120, 120}, side, heights);
    Show(Object::Make("Ground"), ground);
}

void BuildThings() {
    // The builder keeps its colour and position for the next shape, so both are set before each
    // one. Positions are centres: a wall 1.2 high needs a y of 0.6 to stand on the ground.
    MeshBuilder things;
    things.color = {0.6f, 0.55f, 0.5f};
    things.position = {-3, 0.6f, 1};
    things.AddBox({3, 1.2f, 0.4f}); // a wall to hide behind
    things.color = {0.75f, 0.25f, 0.2f};
    things.position = {2.5f, 0.6f, 1};
    things.AddCylinder(0.45f, 1.2f);
    things.color = {0.3f, 0.4f, 0.65f};
    things.position = {0, 0.9f, 0};
    things.AddCapsule(0.35f, 1.8f); // a soldier
    things.color = {0.2f, 0.2f, 0.2f};
    things.position = {0.35f, 1.2f, 0.4f};
    things.AddBox({0.1f, 0.12f, 1}); // his gun
    Show(Object::Make("Things"), things);

    auto& lamp = Object::Make("Lamp").Add<Light>();
    lamp.color = {1, 0.6f, 0.2f};
    lamp.intensity = 2;
    lamp.range = 4;
    lamp.place().setPosition({2.5f, 2, 0});
}

void BuildEffects() {
    auto& aim = Object::Make("Aim").Add<LineRenderer>();
    aim.inWorld = true;
    // The gun is 1 unit long around a z of 0.4, so its muzzle, where the line starts, is at 0.9.
    aim.setPoints(std::vector<Vector3>{{0.35f, 1.2f, 0.9f}, {3, 1.6f, 12}});
    aim.startWidth = aim.endWidth = 0.04f;
    aim.startColor = Color::Red;
    aim.endColor = Color::Red.withAlpha(0);

    Object& drone = Object::Make("Drone");
    auto& circling = drone.Add<Circling>();
    circling.middle = {0, 3.2f, 2};
    circling.radius = 2;
    auto& trail = drone.Add<TrailRenderer>();
    trail.lifeTime = 2;
    trail.startWidth = 0.15f;
    trail.endWidth = 0;
    trail.endColor = Color::White.withAlpha(0);

    auto& smoke = Object::Make("Smoke").Add<ParticleSystem>();
    // This is the top of the cylinder. The turn by -90 degrees points the forward axis upwards, so
    // that the particles rise.
    smoke.place().Set({2.5f, 1.2f, 1}, Quaternion::Euler(-90, 0, 0));
    smoke.setMaterial(MakePlainMaterial(Shader::Blend::Transparent));
    smoke.material()->setTexture(MakeSpot(64, &Soft));
    smoke.angle = 12;
    smoke.lifeTime = {2, 3};
    smoke.speed = {0.8f, 1.2f};
    smoke.size = {0.6f, 1};
    smoke.color = {0.3f, 0.3f, 0.3f, 0.6f};

    auto& fire = Object::Make("Fire").Add<ParticleSystem>();
    fire.place().Set({2.5f, 1.2f, 1}, Quaternion::Euler(-90, 0, 0));
    fire.setMaterial(MakePlainMaterial(Shader::Blend::Additive));
    // Takes the texture from the smoke's material, so the smoke must be set up before the fire.
    fire.material()->setTexture(smoke.material()->texture());
    fire.area = {0.5f, 0.5f, 0};
    fire.rate = 40;
    fire.lifeTime = {0.3f, 0.7f};
    fire.speed = 1;
    fire.size = 0.5f;
    fire.color = {1, 0.45f, 0.1f, 0.8f};
}

Label& AddText(Object& parent, const char* text, const Rect& place, int size) {
    auto& label = parent.MakeChild(text).Add<Label>();
    // Both anchors are the lower left corner of the parent, so `place` is measured from there,
    // with y upwards.
    label.rect().Set({0, 0}, {0, 0}, place.min(), place.max());
    label.setFontSize(size);
    label.setText(text);
    return label;
}

void BuildDisplay() {
    auto& canvas = MakeCanvas("Display");
    const Ref<Sprite> rounded = Assets::Create<Sprite>(MakeSpot(32, [](const Vector2& point) {
        // Measures how far the point lies outside a core that reaches to 0.3. The shape ends 0.7
        // beyond it, at 1, which also rounds the corners. At 16 pixels a unit the factor turns the
        // distance to the edge into pixels, so the edge is only about one pixel soft.
        const Vector2 corner = Vector2::Max({std::abs(point.x) - 0.3f, std::abs(point.y) - 0.3f}, Vector2::Zero);
        return (0.7f - corner.length()) * 16;
    }));
    // The corners have a radius of 0.7 * 16 = 11.2 pixels, so a border of 12 keeps them out of the
    // stretched part.
    rounded->border = {12, 12, 12, 12};

    auto& panel = canvas.object().MakeChild("Panel").Add<Image>();
    panel.rect().Set({0, 0}, {0, 0}, {30, 30}, {430, 150});
    panel.setSprite(rounded);
    panel.setKind(Image::Kind::Sliced);
    panel.setColor({0.05f, 0.1f, 0.15f, 0.75f});
    AddText(panel.object(), "Ready, soldier", {20, 65, 370, 45}, 34);
    AddText(panel.object(), "ﺯﺎﺑﺮﺳ ﻡﻼﺳ", {20, 15, 370, 45}, 34); // in the form in which it is displayed

    auto& window = canvas.object().MakeChild("Window").Add<Mask>();
    window.rect().Set({1, 0}, {1, 0}, {-230, 30}, {-30, 80});
    auto& health = window.object().MakeChild("Health").Add<Image>();
    // The window is 200 wide, so the bar runs from -40 to 140, and the mask hides the first 40
    // with the rounded end.
    health.rect().Set({0, 0}, {1, 1}, {-40, 0}, {-60, 0}); // its left end lies outside the window
    health.setSprite(rounded);
    health.setKind(Image::Kind::Sliced);
    health.setColor({0.3f, 0.8f, 0.3f});

    auto& name = Object::Make("Name").Add<Canvas>();
    name.mode = Canvas::Mode::World;
    name.rect().setSize({200, 50});
    name.scale = 4;
    name.place().setPosition({0, 2.2f, 0});
    // Makes the canvas of 200 by 50 only 2 by 0.5 units large in the world.
    name.place().setLocalScale(Vector3::One * 0.01f);
    AddText(name.object(), "Corporal", {0, 0, 200, 50}, 30).setAlignment(Alignment::MiddleCenter);
}

} // namespace

void BuildGallery() {
    Place& eye = MakeMainCamera().place();
    eye.setPosition({0, 2.5f, -6});
    eye.LookAt({0, 1.4f, 1});

    BuildSurroundings();
    BuildGround();
    BuildThings();
    BuildEffects();
    BuildDisplay();
}

} // namespace Olvex::Content
