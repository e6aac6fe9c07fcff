/*
 * Builds a meadow with flat trees under a painted sky, to show how backdrops follow the camera and
 * the light. The camera hangs on a walker in the middle and circles the trees as the walker turns.
 * The sun turns too, and each tree is linked to it so that its shading can follow. The sky and the
 * leaves are made once and kept, so every user of them gets the same material.
 */
#include "content/models/Daylight.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Spinner.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/effects/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/input/Input.h"
#include "engine/math/Round.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "game/presentation/surroundings/Backdrops.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Turns the camera around the trees.
class Stroll : public Component {
public:
    void FrameStep() override {
        // In degrees per second: a full circle takes 72 seconds, or 6 with an arrow held. If both
        // are held, the right one wins, since it is tested last.
        float speed = 5;
        if (Input::IsHeld(KeyCode::Left)) speed = 60;
        if (Input::IsHeld(KeyCode::Right)) speed = -60;
        place().Turn({0, speed * Time::frameTime(), 0});
    }
};

// A clear sky with clouds all around the horizon.
Ref<Material> CloudySky() {
    // The picture wraps around the whole view, so it is twice as wide as high, and its middle row
    // is the horizon.
    constexpr int Columns = 2048, Rows = Columns / 2, Clouds = 11, Puffs = 7;
    constexpr float Shaded = 16; // the height of a cloud's darker lower part, in pixels
    constexpr Paint Zenith = 0x3f8fd8, Haze = 0xd6e8ee, White = 0xfffcf6;
    static Ref<Material> sky;
    // BuildBackdrops asks for the sky twice, and the rotator must get the very material that the
    // surroundings show.
    if (sky) return sky;
    std::vector<ByteColor> pixels;
    for (int y = 0; y < Rows; ++y) {
        const float height = static_cast<float>(y) / Rows - 0.5f;
        // The color goes from haze at the horizon to the full zenith color at a fifth of the
        // picture's height above it.
        pixels.insert(pixels.end(), Columns, ByteColor(Color::Lerp(Haze, Zenith, height * 5)));
    }
    // Paints the upper half of a disc that stands on the row `foot`. Each row's half width follows
    // from Pythagoras: at the foot it is the whole radius.
    const auto addPuff = [&](float middle, int foot, float radius) {
        for (float y = 0; y < radius; ++y) {
            const float half = std::sqrt(radius * radius - y * y);
            const ByteColor color(White(y < Shaded ? 0.9f : 1));
            for (float x = -half; x <= half; ++x) {
                // Wraps around the picture's side edges, so a cloud across the seam stays whole:
                // column -5 becomes 2043. The columns are added first because the remainder of a
                // negative number would be negative.
                const int column = (Round::Down(middle + x) + Columns) % Columns;
                pixels[static_cast<size_t>((foot + static_cast<int>(y)) * Columns + column)] = color;
            }
        }
    };
    for (int cloud = 0; cloud < Clouds; ++cloud) {
        // The clouds stand about 186 pixels apart, each moved a little from its even place by the
        // noise.
        const float middle = (cloud + 0.5f + 0.25f * Noise(cloud)) * Columns / Clouds;
        const int foot = Rows / 2 + 40 + Round::Down(70 * Chance(cloud + 50));
        for (int puff = 0; puff < Puffs; ++puff) {
            const float across = static_cast<float>(puff) - (Puffs - 1) / 2.0f;
            // The middle puff is the largest. Before the noise, the radius falls from 42 there to
            // 15 at both ends, which gives the cloud a rounded outline.
            addPuff(middle + across * 19, foot, 42 - std::abs(across) * 9 + 7 * Noise(cloud * Puffs + puff));
        }
    }
    const Ref<Texture> picture = Assets::Create<Texture>(Columns, Rows);
    picture->SetPixels(pixels);
    sky = Assets::Create<Material>();
    sky->setTexture(picture);
    return sky;
}

// The material of a flat tree whose crown looks round: each of its lumps is shaded like a sphere in the sun's light.
Ref<Material> LeafyMaterial() {
    static Ref<Material> leafy;
    if (leafy) return leafy;
    leafy = MakePlainMaterial(Shader::Blend::Cutout);
    // Each lump is a circle in a square from -1 to 1, given by its middle and radius. Where lumps
    // overlap, the one whose sphere rises highest toward the viewer gives the direction of the
    // surface. Points outside all lumps and the trunk get an alpha of 0, which the cutout drops.
    // The light falls into four flat tones, from 0.5 to 1.04, rather than a smooth gradient.
    leafy->shader->program = R"(
        uniform vec4 _LightDir;
        const vec3 lumps[6] = vec3[6](vec3(0, 0.52, 0.42), vec3(-0.46, 0.2, 0.42), vec3(0.47, 0.24, 0.4),
                                      vec3(0.05, 0.12, 0.46), vec3(-0.22, -0.12, 0.3), vec3(0.28, -0.1, 0.32));
        vec4 Shade(vec2 uv, vec4 color) {
            vec2 point = uv * 2.0 - 1.0;
            vec3 bulge = vec3(0, 0, 1);
            float nearest = 0.0;
            for (int i = 0; i < 6; ++i) {
                vec2 way = (point - lumps[i].xy) / lumps[i].z;
                float height = sqrt(max(1.0 - dot(way, way), 0.0));
                if (height * lumps[i].z <= nearest) continue;
                nearest = height * lumps[i].z;
                bulge = vec3(way, height);
            }
            bool isTrunk = abs(point.x) < 0.07 - 0.03 * point.y && point.y < 0.0;
            if (nearest == 0.0 && !isTrunk) return vec4(0);
            vec3 front = normalize(normal);
            vec3 facing = cross(front, vec3(0, 1, 0)) * bulge.x + vec3(0, 1, 0) * bulge.y + front * bulge.z;
            float light = dot(facing, -_LightDir.xyz);
            float tone = 0.5 + 0.2 * step(-0.15, light) + 0.18 * step(0.3, light) + 0.16 * step(0.72, light);
            return vec4((nearest > 0.0 ? color.rgb : vec3(0.5, 0.34, 0.22)) * tone, 1);
        })";
    return leafy;
}

void AddTree(const Vector3& position, int seed, const Ref<Object>& sun) {
    // All trees share one square, made at the first call. It is raised by half its height so that
    // it stands on the ground and grows upward when scaled.
    static const Ref<Mesh> square = [] {
        const Ref<Mesh> mesh = Assets::Create<Mesh>();
        MeshBuilder shape;
        shape.position = {0, 0.5f, 0};
        shape.AddQuad(Vector2::One);
        shape.Build(*mesh);
        return mesh;
    }();
    Object& tree = Object::Make("Tree");
    tree.place().setPosition(position);
    tree.Add<Game::BillboardTree>().vertical = true;
    Object& picture = tree.MakeChild("Picture"); // turned, since its mesh faces -z, and the tree turns +z to the camera
    picture.place().setLocalRotation(Quaternion::Euler(0, 180, 0));
    picture.place().setLocalScale(Vector3::One * (4.4f + Noise(seed)));
    auto& renderer = picture.Add<MeshRenderer>();
    renderer.setMesh(square);
    renderer.setMaterial(LeafyMaterial());
    // The color goes to the renderer's own material, so that the shared one stays untinted. Seeds
    // that divide by three give a golden tree, the others a green one.
    renderer.OwnMaterial().setColor(Varied(seed % 3 ? 0x74ac48 : 0xd8a63c, seed, 0.12f));
    auto& light = picture.Add<Game::ShaderLightDir>();
    light.light = sun;
    light.renderer = &renderer;
}

} // namespace

void BuildBackdrops() {
    // Stands at the origin with the camera as its child, so turning it carries the camera around
    // in a circle of radius 16, always facing the trees.
    Object& walker = Object::Make("Walker");
    walker.Add<Stroll>();
    walker.Add<Game::SkyRotator>().material = CloudySky();
    Camera& camera = MakeMainCamera();
    camera.object().setParent(&walker);
    camera.fieldOfView = 46;
    camera.place().Set({0, 2.6f, -16}, Quaternion::Euler(-3, 0, 0));

    // The fog has the color of the sky's haze and is complete at 260, the radius of the meadow, so
    // the ground's edge melts into the horizon.
    Environment& surroundings = MakeDaylight({.fog = 0xd6e8ee, .fogStart = 30, .fogEnd = 260});
    surroundings.sky = CloudySky();
    // The light is below this object, so it turns along with it.
    surroundings.object().Add<Spinner>().speed = {0, 25, 0};
    const Ref<Object> sun = &surroundings.object().FindBelow<Light>()->object();
    // The ground falls by just 0.02 from the middle to its rim, then drops to -1 there.
    const auto addMeadow = [](Model& m) { m.Lathe({{260, -1}, {260, -0.02f}, {0, 0}}, 0x9ec060, 24); };
    Show(Object::Make("Meadow"), Model::Shared("Showroom/Meadow", addMeadow), Finish::Ground);
    for (int i = 0; i < 16; ++i) {
        // With turns of 137.5 degrees and distances that grow with the square root, the trees
        // spread evenly without forming rows. They stand from about 1.4 to 8.6 from the middle,
        // well inside the camera's circle.
        const float distance = 2.2f * std::sqrt(static_cast<float>(i) + 0.4f);
        AddTree(Quaternion::Euler(0, i * 137.5f, 0) * Vector3(0, 0, distance), i, sun);
    }
    MakeCaption("Backdrops",
                "Flat trees face you, lit by a sun that goes round. The left and right arrow walk faster.");
}

} // namespace Olvex::Content
