// Tests the models of all weapons: size, shape and grips.
#include "content/models/weapons/WeaponModel.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "tests/content/models/Outline.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

using Game::WeaponNames;

// Checks the models of weapons by their outlines and by the points that figures rely on, the
// muzzle and the fore grip. OutlineOf builds a weapon below a new object and measures it in
// squares of 0.015, much finer than for machines because weapons are small. The test of the grips
// turns these squares back into lengths and so depends on the same number.
class WeaponModels : public testing::Test {
protected:
    static Outline OutlineOf(const WeaponModel& weapon) { return {weapon.Make(Object::Make()), 0.015f}; }
};

TEST_F(WeaponModels, AllAreWithinTheirBudgetAndHaveShapesOfTheirOwn) {
    std::vector<std::pair<int, Outline>> seen;
    for (const WeaponNames id : WeaponModel::Ids()) {
        const int number = static_cast<int>(id);
        const Outline outline = OutlineOf(WeaponModel::Of(id));
        EXPECT_LE(outline.triangles, 350) << number;
        for (const auto& [other, shape] : seen) EXPECT_GT(outline.Difference(shape), 0.1f) << number << " " << other;
        seen.emplace_back(number, outline);
    }
    // The weapons of units are only held to the budget, and their ids must run from 0 to Count
    // without gaps.
    for (int id = 0; id < static_cast<int>(UnitWeapon::Count); ++id) {
        EXPECT_LE(OutlineOf(WeaponModel::Of(static_cast<UnitWeapon>(id))).triangles, 350) << "unit weapon " << id;
    }
}

TEST_F(WeaponModels, MuzzleAndForeGripLieOnTheWeapon) {
    for (const WeaponNames id : WeaponModel::Ids()) {
        const WeaponModel& weapon = WeaponModel::Of(id);
        const Outline outline = OutlineOf(weapon);
        for (const Vector3& point : {weapon.muzzle, weapon.foreGrip}) {
            const bool near = std::ranges::any_of(outline.squares, [&](const auto& square) {
                // A square holds z first and y second, as Outline stores them: the square (20, 4)
                // lies at z = 0.3 and y = 0.06. The sideways position of the point is not tested.
                return (Vector2(square.first, square.second) * 0.015f - Vector2(point.z, point.y)).length() < 0.05f;
            });
            EXPECT_TRUE(near) << static_cast<int>(id) << " at " << point.z;
        }
    }
}

TEST_F(WeaponModels, AnUnknownIdIsNamed) {
    try {
        WeaponModel::Of(static_cast<WeaponNames>(255));
        // This is reached only if no error was thrown.
        FAIL();
    } catch (const ArgumentError& error) {
        EXPECT_STREQ(error.what(), "the kit has no weapon 255");
    }
}

TEST_F(WeaponModels, TheStringOfACopiedBowFollowsItsOwnNock) {
    Object& bow = WeaponModel::Of(UnitWeapon::Bow).Make(Object::Make()).Copy();
    // Only the child of the copy is moved, so a line still tied to the original would not follow.
    bow.Child("L1")->place().setLocalPosition({0, 0.07f, -0.5f});
    // The line is read after a frame has run, since it has to take up the new position first.
    World::Current().RunFrame(0.02);
    EXPECT_EQ(bow.FindBelow<LineRenderer>()->points()[1].z, -0.5f);
}

} // namespace
} // namespace Olvex::Content
