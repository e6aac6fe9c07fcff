// Tests painted materials, the sun's shadows and anti-aliasing.
#include "engine/picture/DetailedMesh.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

// Every call makes a fresh shader and a fresh material, so a test that changes a property of one
// painted object can't affect another.
Ref<Material> Painted(bool lit) {
    const auto shader = Assets::Create<Shader>();
    shader->painted = true;
    shader->lit = lit;
    return Assets::Create<Material>(shader);
}

using PaintedSurface = Screen;

TEST_F(PaintedSurface, TakesItsColourFromEachPropertyOfItsMaterial) {
    const auto skin = Assets::Create<Texture>(1, 1);
    skin->setPixel(0, 0, Color::Red);
    // Each entry reddens the material through one property only, so a failure names the property
    // that has no effect.
    const std::pair<const char*, std::function<void(Material&)>> ways[] = {
        {"_MainTex", [&](Material& material) { material.setTexture(skin); }},
        {"_Color", [](Material& material) { material.setColor(Color::Red); }},
        {"_TintColor", [](Material& material) { material.setColor("_TintColor", Color::Red); }},
        {"_BlendColor", [](Material& material) { material.setColor("_BlendColor", Color::Red); }},
    };
    MeshRenderer& box = ShowBox(Vector3::One, nullptr, {0, 0, 4});
    for (const auto& [name, redden] : ways) {
        // A new material in each pass removes the red of the pass before. The check for white
        // proves it, so the red that follows can only come from the property under test.
        box.setMaterial(Painted(false));
        Draw();
        EXPECT_EQ(At({0, 0, 4}), Color::White) << name;
        redden(*box.material());
        Draw();
        EXPECT_EQ(At({0, 0, 4}), Color::Red) << name;
    }
}

TEST_F(PaintedSurface, ShinesWhenItIsWet) {
    Object::Make().Add<Light>().kind = Light::Kind::Sun;
    const Ref<Material> material = Painted(true);
    // A black surface reflects no diffuse light. Whatever brightness appears after _SpecColor is
    // set must therefore be the highlight.
    material->setColor(Color::Black);
    ShowBox({0.5f, 0.5f, 0.5f}, material, {0, 0, 4});
    Draw();
    EXPECT_EQ(At({0, 0, 4}), Color::Black);
    material->setColor("_SpecColor", Color::Grey);
    Draw();
    EXPECT_GT(At({0, 0, 4}).r, 0.3f);
}

TEST_F(PaintedSurface, IsLitByAllLightsThatReachIt) {
    auto& sun = Object::Make().Add<Light>();
    sun.kind = Light::Kind::Sun;
    // The sun is kept weak so that the surface is far from full brightness and the lamp added
    // later can still raise it by more than 0.1.
    sun.intensity = 0.2f;
    const Vector3 places[] = {{-1, 0, 4}, {1, 0, 4}};
    const Ref<Mesh> shared = ShowBox({0.5f, 0.5f, 0.5f}, Painted(true), places[0]).mesh();
    Object& second = Object::Make();
    second.place().setPosition(places[1]);
    second.Add<MeshRenderer>().setMesh(shared);
    // Both boxes share one mesh and one material, so they differ only in their place. The first
    // renderer in the list has to be the older box, because the second has been given no material
    // yet.
    second.Need<MeshRenderer>().setMaterial(World::Current().FindAll<MeshRenderer>().front()->material());
    Draw();
    const Color inTheSun = At(places[0]);
    EXPECT_EQ(At(places[1]), inTheSun);

    auto& flash = Object::Make().Add<Light>();
    // The flash is 1 m from the centre of the first box. The centre of the second is sqrt(2 * 2 +
    // 1 * 1), about 2.24 m, away and so beyond the range of 2. Its colour has to stay exactly the
    // same although it shares the material.
    flash.range = 2;
    flash.place().setPosition({-1, 0, 3});
    Draw();
    EXPECT_GT(At(places[0]).r, inTheSun.r + 0.1f);
    EXPECT_EQ(At(places[1]), inTheSun);
}

// The camera looks at a wall. The sun shines from the left, so an object in front of the wall casts its shadow 2 m to
// its right.
class SunShadows : public Screen {
protected:
    // The members still and moving are initialised before this body runs, so both boxes exist
    // already when their kind of shadow is set here.
    SunShadows() {
        auto& sun = Object::Make().Add<Light>();
        sun.kind = Light::Kind::Sun;
        sun.place().setForward({1, 0, 1});
        // The area has to hold the casters at z = 8 as well as the wall at z = 10 that receives
        // their shadows.
        Object::Make().Add<Environment>().shadowArea = Box::FromCorners({-8, -5, 5}, {8, 5, 11});
        ShowBox({16, 10, 0.1f}, Painted(true), {0, 0, 10});
        still.shadow = Renderer::Shadow::Still;
        moving.shadow = Renderer::Shadow::Moving;
        Display::quality().shadows = Quality::Shadows::All;
    }
    // The sun moves as far to the right as it moves ahead, so the 2 m between caster and wall
    // become 2 m sideways: the box at (0, 2, 8) darkens the wall at (2, 2, 10).
    bool Shades(const MeshRenderer& caster) { return IsShaded(caster.place().position() + Vector3(2, 0, 2)); }
    // Draws a frame before it looks, so each call also counts as a frame for tests that measure
    // effort. The point is compared with a spot on the far left of the wall, which no caster in
    // these tests may shade.
    bool IsShaded(const Vector3& point) {
        Draw();
        return At(point).r < At({-6, 0, 10}).r - 0.2f;
    }

    MeshRenderer& still = ShowBox(Vector3::One, Painted(true), {0, 2, 8});
    MeshRenderer& moving = ShowBox(Vector3::One, Painted(true), {0, -2, 8});
};

TEST_F(SunShadows, FollowTheQualityLevel) {
    const struct {
        int level;
        bool still;
        bool moving;
    } levels[] = {{1, true, false}, {2, true, true}, {0, false, false}};
    for (const auto& each : levels) {
        Display::SetLevel(each.level);
        EXPECT_EQ(Shades(still), each.still) << each.level;
        EXPECT_EQ(Shades(moving), each.moving) << each.level;
    }
}

TEST_F(SunShadows, OfStillThingsAreDrawnAgainOnlyAfterAChange) {
    // The first frame has to draw the shadow of the still box. The second keeps it and saves
    // exactly that one call, while the moving box is drawn into the shadows again.
    Draw();
    const size_t first = device.painter().effort().drawCalls;
    Draw();
    EXPECT_EQ(device.painter().effort().drawCalls, first - 1);

    still.place().setPosition({2, 2, 8});
    EXPECT_TRUE(Shades(still));
    EXPECT_FALSE(IsShaded({2, 2, 10}));

    // The mesh is rebuilt in place, without touching the renderer, so the change has to be noticed
    // through the mesh itself. The tiny box would still shade a speck near (4, 2, 10), so the
    // check is made 0.25 m above it, where only the old shadow reached.
    MeshBuilder elsewhere;
    elsewhere.AddBox({0.01f, 0.01f, 0.01f});
    elsewhere.Build(*still.mesh());
    EXPECT_FALSE(IsShaded({4, 2.25f, 10}));
}

TEST_F(SunShadows, AreNeitherCastByWhatCanBeSeenThroughNorDrawnForIt) {
    // This frame draws the shadow of the still box. Without it, that work would fall into the
    // frame counted below and the number of shadow triangles couldn't be 0.
    Draw();
    moving.setMaterial(Paint(Color::White, Shader::Blend::Transparent));
    EXPECT_FALSE(Shades(moving));
    EXPECT_EQ(device.painter().effort().shadowTriangles, 0u);
}

TEST_F(SunShadows, LeaveNothingBehindWhereSomethingHasMoved) {
    // The first step is only 1 m. That is about half the width of the shadow, so the old centre
    // lies right beside the new shadow. In the last step the box stands at the height of the still
    // one, whose shadow has to survive.
    const Vector3 places[] = {{-1, -2, 8}, {2, -1, 8}, {3, 2, 8}};
    for (const Vector3& each : places) {
        const Vector3 before = moving.place().position();
        moving.place().setPosition(each);
        EXPECT_TRUE(Shades(moving)) << each.x;
        EXPECT_FALSE(IsShaded(before + Vector3(2, 0, 2))) << each.x;
        EXPECT_TRUE(Shades(still)) << each.x;
    }
}

// The camera looks closely at one edge of the shadow, from which the object then moves away.
TEST_F(SunShadows, LeaveNoEdgeBehindWhereASimplerFormIsLarger) {
    constexpr float Error = 0.013f; // nearly two texels
    const auto mesh = Assets::Create<DetailedMesh>();
    const auto larger = std::make_shared<Mesh>();
    MeshBuilder box, largerBox;
    box.AddBox(Vector3::One);
    box.Build(*mesh);
    // Adding the error on both sides makes the box 1.026 m wide, so each face lies 0.013 m further
    // out than in the exact mesh.
    largerBox.AddBox(Vector3::One * (1 + 2 * Error));
    largerBox.Build(*larger);
    mesh->outline = {Error, larger};
    moving.setMesh(mesh);
    // The near right edge of the box, at x = 0.5 and z = 7.5, casts its shadow on the wall's front
    // at z = 9.95, so at x = 0.5 + 2.45 = 2.95. Half a degree shows only about 0.14 m of the wall
    // there, which makes even a strip of a texel or two visible.
    camera.place().setPosition({2.97f, -2, 0});
    camera.fieldOfView = 0.5f;
    const auto isEven = [this] {
        Draw();
        return std::ranges::all_of(pixels, [this](ByteColor each) { return each == pixels.front(); });
    };
    EXPECT_FALSE(isEven());
    // The new shadow lies around x = -2, far outside the narrow view. Any difference between
    // pixels would be a remnant of the old edge.
    moving.place().setPosition({-4, -2, 8});
    EXPECT_TRUE(isEven());
}

TEST_F(SunShadows, AreNotCastByWhatTheCameraDoesNotSee) {
    moving.object().setLayer(5);
    camera.layers = LayerMask(1);
    EXPECT_FALSE(Shades(moving));
    EXPECT_TRUE(Shades(still));
}

TEST_F(SunShadows, AreLeftOutOfPortraits) {
    Draw();
    auto& portrait = Object::Make().Add<Camera>();
    // The target is as large as the screen, so its picture fits into pixels and At finds the same
    // points in it.
    portrait.target = Assets::Create<RenderTarget>(160, 100);
    Draw();
    portrait.target->ReadInto(pixels);
    EXPECT_EQ(At({2, 2, 10}), At({-6, 0, 10}));
    // Draws once more, which replaces the portrait in pixels with the screen and shows that the
    // shadow is still there.
    EXPECT_TRUE(Shades(still));
}

using SampledTarget = Screen;

TEST_F(SampledTarget, HasSmoothEdges) {
    // The turn makes the edges cross pixels at a slant. Upright edges could coincide with the
    // borders of pixels and show no grey even with several samples.
    ShowBox(Vector3::One, Paint(Color::White), {0, 0, 4}).place().Turn({0, 0, 20});
    for (const int samples : {0, 4}) {
        camera.target = Assets::Create<RenderTarget>(160, 100);
        camera.target->samples = samples;
        Draw();
        camera.target->ReadInto(pixels);
        // With one sample a pixel is either box or background, so 0 or 255. Values in between
        // arise only where several samples of a pixel disagree.
        const bool hasGrey = std::ranges::any_of(pixels, [](ByteColor each) { return each.r > 0 && each.r < 255; });
        EXPECT_EQ(hasGrey, samples > 1);
        EXPECT_EQ(At({0, 0, 4}), Color::White);
    }
}

} // namespace
