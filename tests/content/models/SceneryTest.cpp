// Tests the scenery of the maps: covers, free ways, colours and the sun.
#include "content/models/scenery/Scenery.h"

#include <gtest/gtest.h>

#include "content/showroom/MockBattle.h"
#include "engine/objects/World.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/time/Random.h"

using namespace Engine;
using Olvex::Game::BattleScene;

namespace Olvex::Content {
namespace {

// Checks the scenery of every map that Scenery lists, since the map is the parameter of the
// fixture. Some tests compare the boxes that stand for the props with their meshes or with areas
// that must stay free, others build whole maps and look at their colours, sun and meshes. BoxOf,
// MeshOf and Tell all serve the map or prop under test, and Tell names a prop in the messages of
// failures. The destructor ends the shared world after each test.
class MapScenery : public testing::TestWithParam<BattleScene> {
protected:
    ~MapScenery() override { World::Current().End(); }

    static Box BoxOf(const PlacedProp& prop) { return Scenery::FootprintOf(GetParam(), prop); }

    static const Mesh& MeshOf(std::string_view prop) {
        return *Scenery::Add(Object::Make(), GetParam(), {prop}).Find<MeshRenderer>()->mesh();
    }

    static std::string Tell(const PlacedProp& prop) {
        return std::string(prop.name) + " at " + testing::PrintToString(std::pair(prop.position.x, prop.position.z));
    }
};

INSTANTIATE_TEST_SUITE_P(All, MapScenery, testing::ValuesIn(Scenery::Maps()), [](const auto& info) {
    // GoogleTest makes these names part of the test names, so they must be unique and consist of
    // letters, digits and underscores.
    return std::string(Game::BattleSceneNames[static_cast<size_t>(info.param)]);
});

// Otherwise shots would stop in the air beside a cover, or pass through it.
TEST_P(MapScenery, WhatIsFoughtBehindFillsItsBox) {
    const std::pair<std::string_view, Vector3> measures[] = {
        {Props::LowCover, {2.1f, 1.1f, 0.6f}},  {Props::OtherLowCover, {2.1f, 1.1f, 0.6f}},
        {Props::LongCover, {3.6f, 1.1f, 0.6f}}, {Props::HighCover, {2.1f, 2.2f, 0.6f}},
        {Props::Terrace, {3, 1.4f, 3}},         {Props::Ramp, {2.4f, 1.4f, 3.6f}},
        {Props::Barrel, {0.64f, 0.92f, 0.64f}}, {Props::Crate, {1, 1, 1}},
    };
    for (const auto& [name, size] : measures) {
        const Box box = Scenery::BoxOf(GetParam(), name);
        const Box seen = MeshOf(name).bounds();
        EXPECT_EQ(box.size(), size) << name;
        // Both ends are compared on every axis, since a mesh of the right size may still be
        // shifted against its box.
        for (int axis = 0; axis < 3; ++axis) {
            EXPECT_NEAR(seen.min()[axis], box.min()[axis], 0.06f) << name << ", axis " << axis;
            EXPECT_NEAR(seen.max()[axis], box.max()[axis], 0.06f) << name << ", axis " << axis;
        }
    }
}

TEST_P(MapScenery, LeavesTheFieldAndAllWaysIntoItFree) {
    const std::pair<const char*, Box> ways[] = {
        {"the field", Box::FromCorners({-12, 0, -19}, {12, 12, 0})},
        {"the left vehicles' path", Box::FromCorners({-5.3f, 0, -32}, {-1.7f, 4, -19})},
        {"the right vehicles' path", Box::FromCorners({7.2f, 0, -32}, {10.8f, 4, -19})},
        {"the way to the terrace", Box::FromCorners({2.5f, 0, -26}, {5.5f, 3, -19})},
        {"the intro's way", Box::FromCorners({-1, 0, -24}, {2, 8, -11})},
        {"the alleys", Box::FromCorners({-19, 0, -13.99f}, {19, 3, -10.01f})},
        {"the flyers' way", Box::FromCorners({-9, 7, -32}, {9, 11, -19})},
    };
    for (const PlacedProp& prop : Scenery::SolidsOf(GetParam())) {
        for (const float heading : {0.0f, 180.0f}) {
            // The listed ways all lie at negative z. Turning each prop by half a turn about the
            // origin checks the other end of the map too: a prop at (14, 25) in x and z is then
            // tested at (-14, -25).
            const Box box = BoxOf(prop).Transformed(PlacedProp{.name = "", .heading = heading}.placement());
            for (const auto& [name, way] : ways) EXPECT_FALSE(box.Intersects(way)) << Tell(prop) << " is in " << name;
        }
    }
}

// Walkers get stuck in narrower gaps.
TEST_P(MapScenery, LeavesAWideGapRoundEveryCover) {
    for (const PlacedProp& cover : Scenery::CoversForShow()) {
        // The box of the cover grows by 2.09 on each side in x and z, but not in height. A cover
        // of 2.1 by 0.6 thus needs an area of 6.28 by 4.78 without any solid prop.
        const Box room(BoxOf(cover).center, BoxOf(cover).size() + Vector3(4.18f, 0, 4.18f));
        for (const PlacedProp& prop : Scenery::SolidsOf(GetParam()))
            EXPECT_FALSE(BoxOf(prop).Intersects(room)) << Tell(prop) << " crowds " << Tell(cover);
    }
}

TEST_P(MapScenery, WearsNeitherSidesColour) {
    // Red means a strong red that clearly outweighs the rest: with a red of 200, green and blue
    // must both be below 90.
    const auto isRed = [](const ByteColor& c) { return c.r > 120 && c.g < c.r * 0.45f && c.b < c.r * 0.45f; };
    // Blue allows more green: with a blue of 200, red must be below 100 and green below 160.
    const auto isBlue = [](const ByteColor& c) { return c.b > 120 && c.r < c.b * 0.5f && c.g < c.b * 0.8f; };
    for (const MeshRenderer* each : MockBattle::BuildField(GetParam()).FindAllBelow<MeshRenderer>()) {
        EXPECT_TRUE(std::ranges::none_of(each->mesh()->colors(), isRed)) << each->object().name;
        EXPECT_TRUE(std::ranges::none_of(each->mesh()->colors(), isBlue)) << each->object().name;
    }
}

TEST_P(MapScenery, HasItsSunBehindThePlayerAtEitherEnd) {
    Object& scenery = Scenery::Build(GetParam());
    const Place& sun = scenery.FindBelow<Light>()->place();
    // The direction is copied here, while the sun itself is a reference and shows each later turn.
    const Vector3 rays = sun.forward();
    EXPECT_GT(rays.z, 0.3f);
    Scenery::TurnSun(scenery, true);
    // Changing the sign of x and z is half a turn about the vertical axis, so the sun keeps its
    // height.
    EXPECT_EQ(sun.forward(), Vector3::Scale(rays, {-1, 1, -1}));
    Scenery::TurnSun(scenery, false);
    // Turning back must restore the direction itself, so repeated turns add up no error.
    EXPECT_EQ(sun.forward(), rays);
}

TEST_P(MapScenery, IsBuiltWithoutTheGamesChanceAndSharesItsMeshes) {
    int draws = 0;
    Random::Use([&] { return ++draws; });
    const auto first = Scenery::Build(GetParam()).FindAllBelow<MeshRenderer>();
    const auto second = Scenery::Build(GetParam()).FindAllBelow<MeshRenderer>();
    // The source refers to the local counter, so it is taken out before the test ends.
    Random::Use(nullptr);
    EXPECT_EQ(draws, 0);
    // The meshes themselves are compared, not their contents, so the second scenery must use the
    // same ones in the same order.
    EXPECT_TRUE(std::ranges::equal(first, second, {}, &MeshRenderer::mesh, &MeshRenderer::mesh));
}

TEST(Scenery, AnUnknownMapOrPropIsAnErrorThatNamesIt) {
    const auto complaint = [](BattleScene map, std::string_view prop) -> std::string {
        try {
            // The box is not needed, only the error. Without one the function returns an empty
            // text, which matches neither message below.
            Scenery::BoxOf(map, prop);
        } catch (const ArgumentError& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(complaint(BattleScene::Port, "Palm"), "Port has no prop Palm");
    // The prop is a known one here, so only the map can be the cause.
    EXPECT_EQ(complaint(BattleScene::Random, Props::Crate), "the kit has no map 0");
}

} // namespace
} // namespace Olvex::Content
