/*
 * Builds a basin of water on which a buoy and a crate float, and into which splashes fall. One
 * Water2D holds the waves, and the parts of the stand share it: its renderer draws it, Floating
 * reads heights from it, and Splashing disturbs it and releases drops at the same spot. The water
 * is therefore made before the things that refer to it. Width and Depth tie the basin, the drawn
 * water and the floating height together.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Bits.h"
#include "content/models/effects/Glows.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Plants.h"
#include "content/models/scenery/shapes/Supplies.h"
#include "content/showroom/stands/effects/Stands.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "engine/input/Input.h"
#include "engine/math/Plane.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Time.h"
#include "framework/presentation/effects/water/Water2D.h"
#include "framework/presentation/effects/water/Water2DRenderer.h"

using namespace Engine;
using Olvex::Framework::Effects::Water2D;
using Olvex::Framework::Effects::Water2DRenderer;

namespace Olvex::Content {

namespace {

constexpr float Width = 18, Depth = 4;
// This gives 18 / 2 - 0.6 = 8.4, so splashes keep clear of the side walls, which begin at 9.
constexpr float Reach = Width / 2 - 0.6f; // how far from the middle splashes can be

// Keeps its object on the water's surface, tilted like the waves.
class Floating : public Component {
public:
    Ref<Water2D> water;
    float draught = 0.3f; // how deep the object lies in the water, in metres

    void FrameStep() override {
        const Vector3 here = place().position();
        const auto level = [&](float x) { return water->GetHeight(here.x + x); };
        // The heights are taken half a metre to the left and right, so the run is 1. A rise of 0.1
        // between them gives a tilt of about 5.7 degrees.
        const float slope = std::atan2(level(0.5f) - level(-0.5f), 1.0f) * Math::DegreesPerRadian;
        const Quaternion heading = Quaternion::Euler(0, 20, 0);
        // Only the height and the turn follow the water; x and z stay as they were set. With a
        // draught of 0.35 and a wave of 0.1 the object stands at 4 - 0.35 + 0.1 = 3.75.
        place().Set({here.x, Depth - draught + level(0), here.z}, Quaternion::Euler(0, 0, slope) * heading);
    }
};

// Makes a splash where the player clicks, and by itself after 6 seconds without one.
class Splashing : public Component {
public:
    Ref<Water2D> water;
    Ref<ParticleSystem> drops;

    void FrameStep() override {
        const std::optional<float> clicked = ClickedAt();
        if (!clicked && Time::now() < next_) return;
        next_ = Time::now() + 6;
        // Splashes without a click fall at -4, 0 and 4 in turn. The argument of value_or is worked
        // out even when there is a click, so a click moves this sequence on as well.
        const float x = clicked.value_or(-4.0f + 4 * static_cast<float>(count_++ % 3));
        water->MakeSplash(x, -12);
        drops->place().setPosition({x, Depth, 0});
        drops->Emit(44);
    }

private:
    static std::optional<float> ClickedAt() {
        if (!Input::WentDown(KeyCode::MouseLeft)) return {};
        const Ray sight = Camera::Main()->ScreenRay(Input::mousePosition());
        // The plane z = 0 stands upright and faces the camera. Just x is used of the point hit, so
        // a click above or below the surface counts too.
        const std::optional<float> distance = Plane(Vector3::Back, Vector3::Zero).Hit(sight);
        if (!distance) return {};
        return Math::Clamp(sight.at(*distance).x, -Reach, Reach);
    }

    float next_ = Time::now() + 1;
    int count_ = 0;
};

void AddBasin(Model& m) {
    constexpr float Thick = 3, Back = 3.4f;
    m.Block({0, -0.5f, 1}, {Width, 1, 6}, 0xd8c08c);
    // The wall is 1 thick and centred half a unit behind Back, so its front lies at Back; the
    // tiles below are centred there and stand out by 0.1.
    m.Block({0, Depth / 2, Back + 0.5f}, {Width + 2 * Thick, Depth + 1, 1}, 0x9fb0b4);
    for (int row = 0; row < 5; ++row) {
        for (const float x : Spread(9, Width)) {
            // Rows 1 and 3 move sideways by about half a tile, so that the upright joints of
            // neighbouring rows don't line up.
            const float shift = row % 2 ? 0.9f : 0;
            m.Block({x + shift, 0.5f + row, Back}, {1.85f, 0.9f, 0.2f}, Varied(0xb4c0bc, row * 9 + static_cast<int>(x)),
                    0.05f);
        }
    }
    m.Mirror([&] {
        // The centre is at (18 + 3) / 2 = 10.5 and the thickness is 3, so the side wall starts at
        // 9, just where the floor ends.
        m.Block({(Width + Thick) / 2, Depth / 2 - 0.2f, 1.4f}, {Thick, Depth + 1.6f, 5}, 0xc9c2b2, 0.08f);
        m.Block({(Width + Thick) / 2 - 0.1f, Depth + 0.72f, 1.4f}, {Thick + 0.3f, 0.3f, 5.2f}, 0xe4dccb, 0.05f);
    });
    m.At({-5.6f, 0, 1.6f}, {0, 30, 0}, [&] { AddBoulders(m, 1.5f, 0x8c8a84, 3); });
    m.At({6.4f, 0, 2}, {0, 80, 0}, [&] { AddBoulders(m, 1.1f, 0x8c8a84, 8); });
    m.At({1.8f, 0.1f, 1.8f}, {80, 30, 0}, [&] { AddBarrel(m, Rust); });
    for (int i = 0; i < 12; ++i) m.At({Noise(i) * 8, 0, 1 + Chance(i + 40)}, {}, [&] { AddTuft(m, 0x3f9a6a, i); });
}

void AddBuoy(Model& m) {
    m.Lathe({{0.2f, 0}, {0.62f, 0.25f}, {0.62f, 0.6f}, {0.25f, 0.8f}}, Palette::Hazard, 10);
    m.Rod({0, 0.8f, 0}, {0, 1.7f, 0}, 0.07f, 0.05f, Palette::Gunmetal);
    m.Lump({0, 1.8f, 0}, Vector3::One * 0.3f, Paint(0xfff0a0).glowing(), 2);
}

// The name also goes into the name of the shared model, so things of different shape need
// different names. The shapes come as a plain function pointer, which means a lambda given here
// can't capture anything. The height is left at 0 because Floating sets it in its first step.
void AddFloating(const Ref<Water2D>& water, const char* name, void (*shapes)(Model&), float x, float draught) {
    Object& thing = Object::Make(name);
    thing.place().setPosition({x, 0, 0.9f});
    auto& floating = thing.Add<Floating>();
    floating.water = water;
    floating.draught = draught;
    Show(thing, Model::Shared(std::string("Showroom/") + name, shapes), Finish::Solid, Renderer::Shadow::Moving);
}

Water2D& MakeWater() {
    Object& surface = Object::Make("Water");
    auto& water = surface.Add<Water2D>();
    water.amplitude = 0.16f;
    water.waveLength = 4.5f;
    water.speed = 0.9f;
    auto& renderer = surface.Add<Water2DRenderer>();
    renderer.water = &water;
    // These are the same constants the basin is built from, so the water fills it when they
    // change.
    renderer.width = Width;
    renderer.height = Depth;
    renderer.h1 = Depth - 0.22f;
    renderer.noise = 0.004f;
    renderer.v0 = 0;
    renderer.uSpeed = 0.015f;
    surface.Add<MeshRenderer>().setMaterial(WaterMaterial());
    return water;
}

ParticleSystem& MakeDrops() {
    auto& drops = Object::Make("Drops").Add<ParticleSystem>();
    drops.object().place().setEulerAngles({-90, 0, 0});
    Dress(drops, Bit::Steam);
    // No drops stream out by themselves; Splashing releases 44 at a time with Emit.
    drops.emitting = false;
    drops.inWorld = true;
    drops.area = {0.7f, 0.3f, 0};
    drops.angle = 24;
    drops.speed = {2.5f, 7};
    drops.size = {0.06f, 0.2f};
    drops.lifeTime = {0.7f, 1.2f};
    drops.gravity = 1;
    return drops;
}

} // namespace

void BuildWater() {
    MakeStage({0, 4.75f, -15}, {0, 4.75f, 0}, 38);
    Show(Object::Make("Basin"), Model::Shared("Showroom/Basin", AddBasin), Finish::Solid, Renderer::Shadow::Still);
    const Ref<Water2D> water = &MakeWater();
    AddFloating(water, "Buoy", AddBuoy, 5.2f, 0.35f);
    AddFloating(water, "Case", [](Model& m) { AddCrate(m, Deal); }, -6.4f, 0.55f);
    auto& splashing = Object::Make("Splashes").Add<Splashing>();
    splashing.water = water;
    splashing.drops = &MakeDrops();
    MakeCaption("Water", "Click on it: something falls in, and the waves spread.");
}

} // namespace Olvex::Content
