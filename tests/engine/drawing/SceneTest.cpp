// Checks how objects in the scene are drawn.
#include "engine/base/Log.h"
#include "engine/picture/DetailedMesh.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/SpriteRenderer.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

// Adds a search for the one bright thing in an otherwise black picture, to compare where it was
// drawn with where the camera says it should be.
class DrawnScene : public Screen {
protected:
    // The centre of all pixels that aren't black.
    Vector2 FindSpot() const {
        Vector2 sum;
        float count = 0;
        for (size_t i = 0; i < pixels.size(); ++i) {
            if (Color(pixels[i]) == Color::Black) continue;
            // Pixels are stored row by row, 160 to a row: index 165 is column 5 of row 1. The
            // added 0.5 gives the middle of the pixel, so its spot is (5.5, 1.5).
            sum += {static_cast<float>(i % 160) + 0.5f, static_cast<float>(i / 160) + 0.5f};
            ++count;
        }
        // If everything is black, a point outside the screen is returned instead of dividing by
        // zero, so a comparison with a place on the screen fails clearly.
        return count ? sum / count : Vector2(-1, -1);
    }
};

TEST_F(DrawnScene, ThingsAreWhereTheCameraSaysTheyAre) {
    ShowBox({0.1f, 0.1f, 0.1f}, Paint(Color::White), {1, 0.5f, 4});
    const std::pair<const char*, std::function<void()>> views[] = {
        {"ahead", [] {}},
        {"turned", [&] { camera.place().Set({-2, 1, 1}, Quaternion::Euler(10, 60, 20)); }},
        {"half of the screen", [&] { camera.area = {0.5f, 0, 0.5f, 1}; }},
        {"orthographic", [&] { camera.orthographic = true; }},
    };
    // The changes add up, as nothing is reset between the passes: the orthographic view is also
    // turned and limited to half of the screen.
    for (const auto& [view, change] : views) {
        change();
        Draw();
        const Vector2 expected = camera.ToScreen({1, 0.5f, 4}).xy();
        EXPECT_LT((FindSpot() - expected).length(), 0.7f) << view;
    }
}

TEST_F(DrawnScene, FromAfarThingsHaveFewerTriangles) {
    MeshBuilder fine, coarse;
    fine.AddSphere(1, 16);
    coarse.AddBox({1, 1, 1});
    const auto mesh = Assets::Create<DetailedMesh>();
    fine.Build(*mesh);
    const size_t all = mesh->triangles().size() / 3;
    const auto lighter = std::make_shared<Mesh>();
    coarse.Build(*lighter);
    constexpr size_t Few = 12;
    constexpr float Error = 0.1f; // metres
    // States that the box may differ from the sphere by up to 0.1 m. The painter can weigh this
    // against the distance.
    mesh->lighterForms = {{Error, lighter}};
    auto& thing = Object::Make().Add<MeshRenderer>();
    thing.setMesh(mesh);
    thing.setMaterial(Paint(Color::White));

    auto& field = Object::Make().Add<Environment>();
    // An area that isn't empty is needed for lighter forms to be used at all. The end of the test
    // empties it to show the opposite.
    field.shadowArea = Box({0, 0, 5}, {10, 10, 10});

    // The distance at which the error is two pixels long.
    const float border = Error / 2 * 50 / std::tan(camera.fieldOfView / 2 * Math::RadiansPerDegree);
    const auto trianglesAt = [&](float distance) {
        thing.place().setPosition({0, 0, distance});
        Draw();
        return device.painter().effort().triangles;
    };
    // The order of these calls matters, because the form chosen depends on the one shown before.
    // At 0.97 of the border the fine mesh stays when coming from nearby, but the light one stays
    // when coming from afar. Only at 0.8 does the fine one return.
    EXPECT_EQ(trianglesAt(border * 0.97f), all);
    EXPECT_EQ(trianglesAt(border * 1.03f), Few);
    EXPECT_EQ(trianglesAt(border * 0.97f), Few) << "nothing flickers between the two";
    EXPECT_EQ(trianglesAt(border * 0.8f), all);

    field.shadowArea = {};
    EXPECT_EQ(trianglesAt(border * 2), all) << "menus show everything";
    field.shadowArea = Box({0, 0, 5}, {10, 10, 10});
    camera.target = Assets::Create<RenderTarget>(160, 100);
    EXPECT_EQ(trianglesAt(border * 2), all) << "so do portraits";
}

TEST_F(DrawnScene, SurfacesAreBrightWhereTheLightFalls) {
    // Without ambient light, a side that no light reaches is exactly black and can be compared for
    // equality.
    Object::Make().Add<Environment>().ambient = Color::Black;
    auto& light = Object::Make().Add<Light>();
    light.kind = Light::Kind::Sun;
    MeshBuilder shape;
    shape.AddSphere(1, 32);
    MeshRenderer& ball = Show(shape, nullptr, {0, 0, 4});
    // The three points lie on the surface of the ball with radius 1 around (0, 0, 4), since 0.6 *
    // 0.6 + 0.8 * 0.8 = 1.
    const Vector3 left{-0.6f, 0, 3.2f};
    const Vector3 right{0.6f, 0, 3.2f};
    const Vector3 top{0, 0.6f, 3.2f};

    // The normal at the left point is (-0.6, 0, -0.8), which gives a brightness of about (0.6 +
    // 0.08) / 1.005 = 0.68. At the right point the sum is -0.6 + 0.08, so that side faces away
    // from the sun.
    light.place().setForward({1, 0, 0.1f}); // from the left
    Draw();
    EXPECT_GT(At(left).r, 0.5f);
    EXPECT_EQ(At(right), Color::Black);

    ball.place().Turn({0, 90, 0});
    // Mirroring reverses the order of a triangle's corners as seen from the camera, and the turn
    // moves the normals. Wrong handling of either would show up as a change in the picture.
    ball.place().setLocalScale({1, 1, -1}); // neither the turn nor the mirroring changes a sphere
    Draw();
    EXPECT_GT(At(left).r, 0.5f);
    EXPECT_EQ(At(right), Color::Black);

    light.kind = Light::Kind::Lamp;
    light.color = Color::Red;
    // The lamp is above the ball. The left point faces away from it, with a negative product of
    // normal and direction, so only the top gets its light.
    light.place().setPosition({0, 5, 4});
    Draw();
    EXPECT_GT(At(top).r, At(left).r + 0.05f);
    EXPECT_EQ(At(top).g, 0);
    Display::quality().pixelLights = 0; // lights the vertices instead
    Draw();
    EXPECT_GT(At(top).r, At(left).r + 0.05f);
    // The lamp is about 4.5 m from the top point, so a range of 3 doesn't reach it and the later
    // range of 10 does.
    light.range = 3;
    Draw();
    EXPECT_EQ(At(top), Color::Black);
    light.range = 10;
    light.kind = Light::Kind::Spot;
    // Seen from the light, the top point is only about 10 degrees off straight down and so within
    // the cone. Turned upwards, the same light must leave it black.
    light.place().setForward(Vector3::Down);
    Draw();
    EXPECT_GT(At(top).r, 0.1f);
    light.place().setForward(Vector3::Up);
    Draw();
    EXPECT_EQ(At(top), Color::Black);
}

TEST_F(DrawnScene, MaterialsColorTheirSurfaces) {
    // This point floats in front of the box on the camera's axis. It falls on the same pixel as
    // the middle of the box, and also serves for boxes further away.
    const Vector3 middle{0, 0, 2};
    MeshRenderer& box = ShowBox({1, 1, 0.1f}, nullptr, {0, 0, 3});
    for (const char* property : {"_Color", "_TintColor", "_BlendColor"}) {
        // A fresh white material in each pass keeps the red of one property from hiding that
        // another has no effect.
        box.setMaterial(Paint(Color::White));
        box.material()->setColor(property, Color::Red);
        Draw();
        EXPECT_EQ(At(middle), Color::Red) << property;
    }

    Object::Make().Add<Environment>().ambient = Color::Black;
    Object::Make().Add<Light>().kind = Light::Kind::Sun; // shines in the direction of the camera
    box.setMaterial(Assets::Create<Material>());
    // With a black colour and no ambient light, the highlight is all that can be seen.
    box.material()->setColor(Color::Black);
    box.material()->setColor("_SpecColor", Color::Green); // a glossy surface
    Draw();
    EXPECT_GT(At(middle).g, 0.9f);
    // In the middle the surface faces both sun and camera, so the reflection goes straight back.
    // Towards the corner the view is oblique and the highlight weaker.
    EXPECT_LT(At({0.45f, 0.45f, 2.95f}).g, At(middle).g);
    // Turning the surface by 30 degrees turns the reflection by 60, which takes the highlight out
    // of the camera's view.
    box.place().Turn({0, 30, 0});
    Draw();
    EXPECT_LT(At({0, 0, 3}).g, 0.1f);
}

TEST_F(DrawnScene, NearThingsHideFarOnesUnlessTheyCanBeSeenThrough) {
    const Vector3 middle{0, 0, 2};
    MeshRenderer& near = ShowBox({1, 1, 0.1f}, Paint(Color::Red), {0, 0, 3});
    ShowBox({1, 1, 0.1f}, Paint(Color::Green), {0, 0, 6});
    Draw();
    EXPECT_EQ(At(middle), Color::Red);
    // Half of the red and half of the green behind it remain. Adding instead keeps both in full,
    // which gives yellow, and the cutout drops a surface with an alpha of 0.4 altogether.
    near.setMaterial(Paint(Color::Red.withAlpha(0.5f), Shader::Blend::Transparent));
    Draw();
    EXPECT_NEAR(At(middle).r, 0.5f, 0.01f);
    EXPECT_NEAR(At(middle).g, 0.5f, 0.01f);
    near.setMaterial(Paint(Color::Red, Shader::Blend::Additive));
    Draw();
    EXPECT_EQ(At(middle), Color::Yellow);
    near.setMaterial(Paint(Color::Red.withAlpha(0.4f), Shader::Blend::Cutout));
    Draw();
    EXPECT_EQ(At(middle), Color::Green);

    // Two transparent boxes: the further one is drawn first, unless its material has another order.
    near.setMaterial(Paint(Color::Red.withAlpha(0.9f), Shader::Blend::Transparent));
    const Ref<Material> blue = Paint(Color::Blue.withAlpha(0.9f), Shader::Blend::Transparent);
    ShowBox({1, 1, 0.1f}, blue, {0, 0, 4});
    Draw();
    // Blue is drawn first and red covers nine tenths of it: red 0.9 and blue 0.9 * 0.1 = 0.09.
    EXPECT_GT(At(middle).r, At(middle).b);
    // The higher order draws blue last although it is further away, which swaps these shares. For
    // that, the nearer transparent box must not block what is drawn after it.
    blue->order = 1;
    Draw();
    EXPECT_LT(At(middle).r, At(middle).b);
}

TEST_F(DrawnScene, SkyAndFogLieBehind) {
    auto& environment = Object::Make().Add<Environment>();
    environment.sky = Assets::Create<Material>();
    const Ref<Texture> around = Assets::Create<Texture>(4, 2); // its left edge is behind the camera
    // The two middle columns lie ahead, so the screen shows red and blue in its lower half and
    // yellow and white above. The black columns would appear if the sky were turned the wrong way.
    around->SetPixels(std::vector<Color>{Color::Black, Color::Red, Color::Blue, Color::Black, //
                                         Color::Black, Color::Yellow, Color::White, Color::Black});
    // Smoothing would blend the few large texels into each other, and the exact comparisons below
    // would fail.
    around->smooth = false;
    environment.sky->setTexture(around);
    ShowBox({0.5f, 0.5f, 0.1f}, Paint(Color::Green), {0, 0, 3});
    Draw();
    EXPECT_EQ(At(5, 5), Color::Red);
    EXPECT_EQ(At(155, 5), Color::Blue);
    EXPECT_EQ(At(5, 95), Color::Yellow);
    EXPECT_EQ(At(155, 95), Color::White);
    EXPECT_EQ(At(80, 50), Color::Green);

    environment.fogColor = Color::Red;
    environment.fogStart = 1;
    // Fog grows evenly from start to end: (3 - 1) / (5 - 1) = 0.5. The front of the box is at 2.95
    // m, which gives 0.49 and is covered by the tolerance. The sky keeps its colour.
    environment.fogEnd = 5;
    Draw();
    EXPECT_NEAR(At(80, 50).r, 0.5f, 0.02f); // at a distance of 3 metres
    EXPECT_NEAR(At(80, 50).g, 0.5f, 0.02f);
    EXPECT_EQ(At(155, 5), Color::Blue);
}

TEST_F(DrawnScene, BonesCarryTheirPartOfAMesh) {
    MeshBuilder shape;
    shape.AddBox({0.2f, 0.2f, 0.2f});
    shape.position = {1, 0, 0};
    shape.AddBox({0.2f, 0.2f, 0.2f});
    const Ref<Mesh> mesh = Assets::Create<Mesh>();
    shape.Build(*mesh);
    std::vector<Mesh::Carriers> carriers(mesh->vertices().size());
    // Both boxes have equally many vertices and the second was added last, so the second half of
    // the vertices goes to bone 1.
    for (size_t i = carriers.size() / 2; i < carriers.size(); ++i) carriers[i].bones[0] = 1;
    // The second matrix moves its box from (1, 0, 0) to the origin of its bone. The bone's own
    // place then carries it to (-1, 0.5, 4).
    mesh->setSkin(carriers, std::vector{Matrix4::Identity, Matrix4::Translation({-1, 0, 0})});
    auto& renderer = Object::Make().Add<SkinnedRenderer>();
    renderer.setMesh(mesh);
    renderer.setMaterial(Paint(Color::White));
    renderer.bones = {&Object::Make(), &Object::Make()};
    renderer.bones[0]->place().setPosition({0, 0, 4});
    renderer.bones[1]->place().setPosition({-1, 0.5f, 4});
    Draw();
    EXPECT_EQ(At({0, 0, 4}), Color::White);
    EXPECT_EQ(At({-1, 0.5f, 4}), Color::White);
    // The second box would be here if it followed bone 0 like the first.
    EXPECT_EQ(At({1, 0, 4}), Color::Black);
}

TEST_F(DrawnScene, LinesSpritesAndParticlesFaceTheCamera) {
    auto& line = Object::Make().Add<LineRenderer>();
    line.inWorld = true;
    line.startWidth = line.endWidth = 0.2f;
    line.startColor = line.endColor = Color::Red;
    line.setPoints(std::vector<Vector3>{{-1, 1, 4}, {1, 1, 4}});

    const Ref<Texture> texture = Assets::Create<Texture>(2, 2, PixelFormat::Rgb888, false);
    texture->SetPixels(std::vector<Color>{Color::Red, Color::Green, Color::Blue, Color::White});
    texture->smooth = false;
    auto& sprite = Object::Make().Add<SpriteRenderer>();
    sprite.setSprite(Assets::Create<Sprite>(texture));
    sprite.sprite()->pixelsPerUnit = 2; // one metre wide
    sprite.place().setPosition({0, 0, 4});

    auto& particles = Object::Make().Add<ParticleSystem>();
    // Nothing may be emitted by itself, so the one particle emitted below is the only one in the
    // picture.
    particles.emitting = false;
    particles.inWorld = true;
    Particle spark;
    spark.position = {0, -1, 4};
    spark.size = 0.4f;
    spark.rotation = 45;
    particles.Emit(spark);

    for (const float angle : {0.0f, 40.0f}) {
        // Sets the camera on the middle of the scene, turns it and moves it back 4 m. It thus
        // circles the things and keeps looking at them.
        camera.place().Set({0, 0, 4}, Quaternion::Euler(0, angle, 0));
        camera.place().MoveLocally({0, 0, -4});
        Draw();
        // The line is 0.2 m wide around y = 1, so it ends at 1.1: red at 1.05 and black at 1.15.
        EXPECT_EQ(At({0, 1.05f, 4}), Color::Red) << angle;
        EXPECT_EQ(At({0, 1.15f, 4}), Color::Black) << angle;
        EXPECT_EQ(At({-0.2f, -0.2f, 4}), Color::Red) << angle;
        EXPECT_EQ(At({0.2f, -0.2f, 4}), Color::Green) << angle;
        EXPECT_EQ(At({-0.2f, 0.2f, 4}), Color::Blue) << angle;
        EXPECT_EQ(At({0, -0.75f, 4}), Color::White) << angle; // a corner of the sprite
        // Turned by 45 degrees, a square of 0.4 m reaches 0.28 m to the side, so 0.24 is inside.
        // The point 0.15 m right and 0.15 m up is outside the slanted edge, though it would be
        // inside an upright square. Measuring along the camera's right checks that the particle
        // faces it.
        EXPECT_EQ(At(Vector3(0, -1, 4) + camera.place().right() * 0.24f), Color::White) << angle;
        EXPECT_EQ(At(Vector3(0, -0.85f, 4) + camera.place().right() * 0.15f), Color::Black) << angle;
    }
}

TEST_F(DrawnScene, ShapedParticlesFaceTheCameraAndChangeWithAge) {
    auto& particles = Object::Make().Add<ParticleSystem>();
    particles.emitting = false;
    const Ref<Shader> unlit = Assets::Create<Shader>();
    unlit->lit = false;
    particles.setMaterial(Assets::Create<Material>(unlit));
    for (const Color& color : {Color::Red, Color::Green}) {
        const Ref<Mesh>& shape = particles.shapes.emplace_back(Assets::Create<Mesh>());
        shape->setVertices(std::vector<Vector3>{{-0.5f, -0.5f, 0}, {0, 0.5f, 0}, {0.5f, -0.5f, 0}});
        shape->setColors(std::vector(3, ByteColor(color)));
        shape->setTriangles(std::vector<uint32_t>{0, 1, 2});
    }
    particles.Emit({.position = {0, 1, 4}, .velocity = {}, .lifeTime = 100});
    // With an age of 60 out of 100 this particle is in the second half of its life and shows the
    // second of the two shapes. The other one is new and shows the first.
    particles.Emit({.position = {0, -1, 4}, .velocity = {}, .lifeTime = 100, .age = 60});

    // At 170 degrees the camera looks from almost behind, where flat shapes that didn't turn with
    // it would show their backs.
    for (const float angle : {0.0f, 170.0f}) {
        camera.place().Set({0, 0, 4}, Quaternion::Euler(0, angle, 0));
        camera.place().MoveLocally({0, 0, -4});
        Draw();
        EXPECT_EQ(At({0, 1, 4}), Color::Red) << angle;
        EXPECT_EQ(At({0, -1, 4}), Color::Green) << angle;
        EXPECT_EQ(At({0, 0, 4}), Color::Black) << angle;
    }

    // A point near the lower left corner of the upper triangle. Limiting the share of the screen
    // shrinks the particle around its centre, which stays red while this point becomes free.
    const Vector3 corner(-0.35f, 0.6f, 4);
    EXPECT_EQ(At(corner), Color::Red);
    particles.largestShare = 0.1f;
    Draw();
    EXPECT_EQ(At({0, 1, 4}), Color::Red);
    EXPECT_EQ(At(corner), Color::Black) << "it would hide too much";
}

TEST_F(DrawnScene, WhatIsShownMayBeUnloaded) {
    ShowBox({0.5f, 0.5f, 0.5f}, Paint(Color::Red), {1, 0, 4});
    MeshRenderer& box = ShowBox({0.5f, 0.5f, 0.5f}, Paint(Color::Green), {-1, 0, 4});
    box.material()->setTexture(Assets::Create<Texture>(1, 1));
    auto& sprite = Object::Make().Add<SpriteRenderer>();
    sprite.setSprite(Assets::Create<Sprite>(Assets::Create<Texture>(1, 1)));
    sprite.place().setPosition({0, 0, 4});
    Draw();
    // The assets are collected before the first is unloaded, so no lookup goes through an owner
    // that is already gone. The references also keep the objects themselves alive through the
    // loop.
    const Ref<Asset> shown[] = {box.material()->texture(), box.material()->shader, box.material(), box.mesh(),
                                sprite.sprite()->texture,  sprite.sprite()};
    Log::Forget();
    for (const Ref<Asset>& each : shown) {
        // A frame follows each step, so every stage of partly missing assets is drawn. The red box
        // shares the frame and has to appear unharmed, and nothing may be logged.
        Assets::Unload(each);
        Draw();
        EXPECT_EQ(At({1, 0, 4}), Color::Red);
    }
    EXPECT_EQ(Log::recent().size(), 0u);
    EXPECT_FALSE(box.visible());
    EXPECT_FALSE(sprite.visible());
}

TEST_F(DrawnScene, AlikeThingsAreDrawnTogether) {
    const Ref<Material> materials[] = {Paint(Color::Red), Paint(Color::Green)};
    const Ref<Mesh> mesh = ShowBox(Vector3::One, materials[0], {}).mesh();
    std::vector<const Renderer*> seen;
    for (int i = 0; i < 300; ++i) {
        auto& renderer = Object::Make().Add<MeshRenderer>();
        renderer.setMesh(mesh);
        // The materials alternate, so drawing in the given order would change the material 300
        // times. Arranging has to bring equal ones together into two runs of 150 copies.
        renderer.setMaterial(materials[i % 2]);
        seen.push_back(&renderer);
    }
    SceneReader reader;
    DrawList list;
    // Only the 300 new renderers are passed on. The first box merely lent its mesh and isn't
    // counted.
    reader.Read(camera, seen, {}, nullptr, list);
    list.Arrange();
    ASSERT_EQ(list.runs().size(), 2u);
    EXPECT_EQ(list.runs()[0].copies, 150u);
}

} // namespace
