// Forty soldiers cross a field with walls and fight. The scene uses the whole engine and serves as its benchmark.
#include "engine/objects/Scene.h"
#include "content/scenes/SceneParts.h"
#include "engine/animation/AnimatorController.h"
#include "engine/navigation/NavigationLink.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/objects/Object.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/storage/Assets.h"
#include "tests/content/skirmish/Skirmish.h"
#include "tests/content/skirmish/Soldier.h"
#include "tests/content/skirmish/SoldierStates.h"
#include "tests/content/skirmish/Templates.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Half the size of the field: the ground doubles it, and the soldiers' homes start at its x on
// either side.
constexpr Vector3 HalfField{24, 0, 13};
constexpr int Soldiers = 40;
constexpr Color Haze{0.78f, 0.82f, 0.85f};
constexpr Color Grass{0.47f, 0.55f, 0.32f};
constexpr Color Sand{0.74f, 0.67f, 0.5f};
constexpr Color Stone{0.62f, 0.6f, 0.57f};

void BuildSurroundings() {
    auto& eye = MakeMainCamera();
    eye.fieldOfView = 36;
    eye.place().setPosition({-6, 15, -29});
    eye.place().LookAt({-1.2f, 0, -0.8f});

    auto& sun = Object::Make("Sun").Add<Light>();
    sun.kind = Light::Kind::Sun;
    sun.color = {1, 0.94f, 0.82f};
    sun.intensity = 0.75f;
    sun.place().setEulerAngles({42, 50, 0});

    auto& environment = Object::Make("Surroundings").Add<Environment>();
    environment.ambient = {0.38f, 0.41f, 0.47f};
    environment.fogColor = Haze;
    environment.fogStart = 35;
    environment.fogEnd = 100;
    // The sky takes the same haze as the fog, so that the distant ground blends into it.
    environment.sky = MakeSky(Haze, {0.3f, 0.5f, 0.75f}, 34);
}

// Builds the ground and the walls. What is visible also stops bullets and soldiers.
struct FieldBuilder {
    Object& object = Object::Make("Field");
    MeshBuilder picture;

    // Picture and collider get the same centre and size, which keeps what is seen and what stops
    // bullets in step. Add obstacles through here.
    void AddBox(const Vector3& center, const Vector3& size, const Color& color) {
        picture.position = center;
        picture.color = color;
        picture.AddBox(size);
        auto& collider = object.Add<BoxCollider>();
        collider.setCenter(center);
        collider.setSize(size);
    }
    // A wall across the field, over which soldiers can vault.
    void AddLowWall(float x, float from, float to) {
        AddBox({x, 0.5f, (from + to) / 2}, {0.4f, 1, to - from}, Stone);
        // Places to vault lie 3 metres apart, starting 1.5 from the end of the wall. From -11 to
        // 11 they are at -9.5, -6.5 and so on to 8.5: seven links.
        for (float z = from + 1.5f; z < to - 1; z += 3) {
            auto& link = object.Add<NavigationLink>();
            // The wall is 0.4 thick, so both ends of the link lie 0.7 metres clear of its faces.
            link.start = {x - 0.9f, 0, z};
            link.end = {x + 0.9f, 0, z};
        }
    }
};

void BuildField() {
    FieldBuilder field;
    // The grass lies slightly below the sand's top at height 0, so that the two surfaces do not
    // flicker through each other. It goes into the picture only and has no collider.
    field.picture.position = {0, -0.05f, 0};
    field.picture.color = Grass;
    field.picture.AddPlane({400, 400});
    field.AddBox({0, -0.5f, 0}, {2 * HalfField.x + 4, 1, 2 * HalfField.z + 4}, Sand);
    field.AddLowWall(-8, -11, 11);
    field.AddLowWall(8, -11, 11);
    // The side multiplies both x and z, so each obstacle has a twin turned by 180 degrees around
    // the centre and both teams meet the same field.
    for (const float side : {-1.0f, 1.0f}) {
        field.AddBox({side * 2, 1.1f, side * 7}, {5, 2.2f, 0.6f}, Stone);
        field.AddBox({side * 15, 1.1f, side * 4}, {0.6f, 2.2f, 5}, Stone);
        field.AddBox({side * 14, 0.75f, side * -6}, {1.5f, 1.5f, 1.5f}, Stone);
    }
    field.AddBox({0, 0.9f, 0}, {1.8f, 1.8f, 1.8f}, Stone);
    Show(field.object, field.picture);
    // Added last, when the colliders and links are already on the object.
    field.object.Add<NavigationSurface>();
}

void BuildSkirmish() {
    BuildSurroundings();
    BuildField();
    auto& skirmish = Object::Make("Skirmish").Add<Skirmish>();
    skirmish.field = HalfField;
    skirmish.bullet = &Templates::at("Skirmish/Bullet");
    for (int i = 0; i < Soldiers; ++i) {
        const bool blue = i % 2 == 0;
        // Integer division makes two ranks: the first 20 soldiers stand at x = 24, the others at
        // 22.5, nearer the middle.
        const float x = HalfField.x - static_cast<float>(i / 20) * 1.5f;
        auto& soldier = Templates::at(blue ? "Skirmish/Blue soldier" : "Skirmish/Red soldier").Copy().Need<Soldier>();
        // Each blue soldier shares his z with the next red one. Soldier 23 is red: 23 / 2 % 10 is
        // 1, so he stands at x = 22.5 and z = -7.8.
        soldier.home = {blue ? -x : x, 0, static_cast<float>(i / 2 % 10) * 2.2f - 10};
        soldier.skirmish = &skirmish;
        skirmish.soldiers.push_back(&soldier);
    }
}

} // namespace

// Hands over the builders without running them here. Call it before loading the scene; the
// template names must match those in BuildSkirmish.
void RegisterSkirmish() {
    Scenes::Register("Skirmish", &BuildSkirmish);
    Templates::Register("Skirmish/Blue soldier", &BuildBlueSoldier);
    Templates::Register("Skirmish/Red soldier", &BuildRedSoldier);
    Templates::Register("Skirmish/Bullet", &BuildBullet);
    Assets::Register<AnimatorController>("Skirmish/Soldier", &BuildSoldierStates);
}

} // namespace Olvex::Content
