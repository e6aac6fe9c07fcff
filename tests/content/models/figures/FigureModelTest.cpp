// Tests the models of all figures and what they wear.
#include "content/models/figures/FigureModel.h"

#include <gtest/gtest.h>

#include "content/catalogue/Table.h"
#include "content/models/Materials.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/WornModel.h"
#include "content/models/machines/Machines.h"
#include "engine/animation/BodyPoser.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/DetailedMesh.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"
#include "tests/content/models/Outline.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

using Game::SoldierNames;
using Game::UnitNames;
using Kind = WornModel::Kind;

// The kinds of things worn, paired with the catalogue tables that list them; the first test walks
// these tables row by row.
constexpr std::pair<Kind, const char*> Wardrobe[] = {
    {Kind::Helmet, "Helmets"}, {Kind::Glasses, "Glasses"}, {Kind::Accessory, "Accessories"}};

class FigureModels : public testing::Test {
protected:
    static void Pass(float seconds) {
        // Runs whole frames of 0.02 until the time is used up, so the last one may overrun: 0.05
        // leaves 0.05, 0.03 and 0.01 at the checks and so takes three frames.
        for (float left = seconds; left > 0; left -= 0.02f) World::Current().RunFrame(0.02);
    }
    // Lets a test compare the outcome of a call as text: the message of an ArgumentError, or
    // "none" if nothing is thrown. Exceptions of other types pass through and fail the test.
    static std::string ErrorOf(const std::function<void()>& ask) {
        try {
            ask();
        } catch (const ArgumentError& error) {
            return error.what();
        }
        return "none";
    }
    static Ref<Material> SideOf(const Object& shown) {
        return shown.Need<MeshRenderer>().material(static_cast<size_t>(Paint::Coat::Side));
    }

    // The silhouette of the armed figure from the front, as players see it.
    static Outline OutlineOf(const FigureModel& model) {
        Object& figure = Object::Make();
        Puppet::Make(figure, model);
        Skeleton{figure}[Bone::Root].place().setLocalEulerAngles({0, 70, 0});
        return {figure, 0.04f};
    }
    static void ExpectWithinBudgetAndUnlike(const auto& ids, float difference) {
        std::vector<std::pair<std::string, Outline>> seen;
        for (const auto id : ids) {
            const FigureModel& model = FigureModel::Of(id);
            const Outline outline = OutlineOf(model);
            EXPECT_LE(outline.triangles, 2400) << model.name;
            // A new outline is held against those already kept and then joins them, so a pair of
            // models is compared once: four ids make six comparisons.
            for (const auto& [other, shape] : seen)
                EXPECT_GT(outline.Difference(shape), difference) << model.name << ", " << other;
            seen.emplace_back(model.name, outline);
        }
    }

    const FigureModel& guard = FigureModel::Of(UnitNames::DefenderRifleSoldier);
    const FigureModel& commander = FigureModel::Of(SoldierNames::Tolvaren);
};

TEST_F(FigureModels, AllThatTheCatalogueListsHasAModel) {
    for (const char* table : {"Units", "ExtraUnits"}) {
        for (const Table::Row& row : Table(table)) {
            const auto id = static_cast<UnitNames>(row.Get<int>("Id"));
            // Units that are machines have no figure, so for them the refusal itself, with the
            // unit's id in it, is the right outcome.
            const std::string expected = Machines::Has(id) ? "the kit has no figure for unit " + row.id() : "none";
            EXPECT_EQ(ErrorOf([&] { FigureModel::Of(id); }), expected);
        }
    }
    for (const Table::Row& row : Table("Soldiers")) {
        EXPECT_EQ(FigureModel::Of(static_cast<SoldierNames>(row.Get<int>("Id"))).name, row.Get<std::string>("Name"));
    }
    for (const auto& [kind, table] : Wardrobe) {
        for (const Table::Row& row : Table(table)) {
            if (row.id() == "0") continue;
            const WornModel& worn = WornModel::Of(kind, row.Get<int>("Id"));
            EXPECT_EQ(worn.name, row.Get<std::string>("Name"));
            // Lenses are expected just for glasses whose row says Transparent. The kind is tested
            // first, so this column is not read from the tables of helmets and accessories.
            EXPECT_EQ(static_cast<bool>(worn.lenses), kind == Kind::Glasses && row.Get<bool>("Transparent"))
                << worn.name;
        }
    }
}

TEST_F(FigureModels, WhatIsUnknownIsNamed) {
    EXPECT_EQ(ErrorOf([] { FigureModel::Of(static_cast<SoldierNames>(10)); }), "the kit has no soldier 10");
    EXPECT_EQ(ErrorOf([] { WornModel::Of(Kind::Glasses, 4); }), "the kit has no glasses 4");
    EXPECT_EQ(ErrorOf([] { Skeleton{Object::Make("Tank")}; }), "\"Tank\" has no bone \"Root\"");
}

TEST_F(FigureModels, AllAreWithinTheirBudgetAndHaveShapesOfTheirOwn) {
    // Units and soldiers are compared only within their own group, and two soldiers may be more
    // alike than two units: 0.02 has to be exceeded instead of 0.04.
    ExpectWithinBudgetAndUnlike(FigureModel::UnitIds(), 0.04f);
    ExpectWithinBudgetAndUnlike(FigureModel::SoldierIds(), 0.02f);
}

TEST_F(FigureModels, FromAfarAllKeepTheirShapeWithHalfTheTriangles) {
    for (const UnitNames id : FigureModel::UnitIds()) {
        Object& figure = Object::Make();
        const FigureModel& model = FigureModel::Of(id);
        model.Make(figure);
        auto& body = figure.Child("Body")->Need<MeshRenderer>();
        const Outline whole(figure, 0.04f);
        // The last of the lighter forms replaces the mesh on the same figure, so both outlines
        // come from one pose. The cast throws if the body is not a DetailedMesh, and back() needs
        // at least one lighter form.
        body.setMesh(Assets::Create<Mesh>(*dynamic_cast<const DetailedMesh&>(*model.body).lighterForms.back().mesh));
        const Outline light(figure, 0.04f);
        EXPECT_LT(light.triangles, whole.triangles / 2) << model.name;
        EXPECT_LT(light.Difference(whole), 0.2f) << model.name;
    }
}

TEST_F(FigureModels, ASoldierStandsOnTheGroundAndIsAsTallAsHisCollider) {
    Object& figure = Object::Make();
    commander.Make(figure);
    const Box bounds = Outline(figure, 0.1f).bounds;
    EXPECT_NEAR(bounds.min().y, 0, 0.005f);
    EXPECT_NEAR(bounds.max().y, 1.85f, 0.05f);
}

TEST_F(FigureModels, FiguresShareTheirMeshAndEachShowsItsSideAlsoOnWhatItPutsOn) {
    Object& ours = Object::Make();
    Object& theirs = Object::Make();
    // The tag is set before the figure is made; the figure and the helmet put on it are then
    // expected in the other side's material.
    theirs.setTag("Opponent");
    commander.Make(ours);
    const Object& helmet = WornModel::Of(Kind::Helmet, 4).PutOn(commander.Make(theirs));

    EXPECT_EQ(ours.Child("Body")->Need<MeshRenderer>().mesh(), theirs.Child("Body")->Need<MeshRenderer>().mesh());
    EXPECT_EQ(SideOf(*ours.Child("Body")), SideMaterial(false));
    EXPECT_EQ(SideOf(*theirs.Child("Body")), SideMaterial(true));
    EXPECT_EQ(SideOf(helmet), SideMaterial(true));
    EXPECT_TRUE(ours.FindNamed("Hair")->active());
    EXPECT_FALSE(theirs.FindNamed("Hair")->active());
}

TEST_F(FigureModels, SkinsDifferInColoursThatTheBodyReads) {
    Object& figure = Object::Make();
    guard.Make(figure);
    ASSERT_GE(guard.skins.size(), 2u);
    EXPECT_EQ(figure.Child("Body")->Need<MeshRenderer>().material()->texture(), guard.skins[0]);

    // Counts the vertices whose colour changes with the skin. A skin is read as a row of swatches,
    // and uv.x picks the column: 0.5 leads to the swatch at half of SwatchCount.
    const auto changed = std::ranges::count_if(guard.body->uvs(), [&](const Vector2& uv) {
        const auto x = static_cast<int>(uv.x * Paint::SwatchCount);
        return guard.skins[0]->pixel(x, 0) != guard.skins[1]->pixel(x, 0);
    });
    // More than a third has to change, written without a division: of 300 vertices 100 are too
    // few, as 100 * 3 is not above 300, and 101 are enough.
    EXPECT_GT(changed * 3, std::ssize(guard.body->uvs()));
    EXPECT_FALSE(guard.skins[0]->mipmaps()); // a lower quality would halve the texture and mix its colours
}

TEST_F(FigureModels, BelowHighQualityASpotLiesOnTheFloorUnderTheHips) {
    Object& floor = Object::Make();
    floor.setLayer(12);
    floor.Add<BoxCollider>().setSize({20, 1, 20});
    Object& figure = Object::Make();
    figure.place().setPosition({2, 6, 0});
    Puppet::Make(figure, guard).Freeze(Motion::AimRight);
    const auto& spot = figure.Child("Spot")->Need<MeshRenderer>();

    Display::quality().shadows = Quality::Shadows::Hard;
    Pass(0.05f);
    EXPECT_TRUE(spot.enabled());
    // The floor's box is 1 high around the origin, so its top is at 0.5, and the spot has to lie
    // there although the figure is placed at 6. Its x is expected near 2.8 and not at the figure's
    // own 2, so it goes by the pose.
    EXPECT_NEAR(spot.place().position().y, 0.5f, 0.03f);
    EXPECT_NEAR(spot.place().position().x, 2.8f, 0.1f);

    Display::quality().shadows = Quality::Shadows::All;
    Pass(0.02f);
    EXPECT_FALSE(spot.enabled());
}

TEST_F(FigureModels, APuppetAimsWithBothHandsOnItsWeaponKicksAndStaysDead) {
    Object& figure = Object::Make();
    const WeaponModel& weapon = WeaponModel::Of(UnitWeapon::Smg);
    Puppet& puppet = Puppet::Make(figure, commander, weapon);
    const Skeleton skeleton(figure);
    skeleton[Bone::AimTarget].place().setPosition({6, 4, 20});
    puppet.poser().aim.weight = 1;
    puppet.Play(Motion::Aim);
    Pass(0.5f);
    const Place& hold = skeleton[Bone::Hold].place();
    EXPECT_LT(Vector3::Angle(hold.forward(), Vector3(6, 4, 20) - hold.position()), 1);
    // The grip is given in the space of the hold bone, so it is turned into a world position
    // before the hand is measured against it.
    EXPECT_LT(Vector3::Distance(skeleton[Bone::LeftHand].place().position(), hold.PointToWorld(weapon.foreGrip)),
              0.005f);

    // The first shot may still allocate, the second must not. The count is taken before Fire, so
    // the frames of the recoil are covered too.
    for (int shot = 0; shot < 2; ++shot) {
        const size_t before = allocations();
        puppet.Fire();
        Pass(0.04f);
        EXPECT_LT(hold.localPosition().z, -0.02f);
        Pass(0.2f);
        EXPECT_EQ(hold.localPosition(), Vector3::Zero);
        EXPECT_TRUE(shot == 0 || allocations() == before);
    }

    puppet.Play(Motion::Dead);
    Pass(3);
    // The hips are looked at three seconds after the fall begins, so a figure that had got up
    // again by then would fail.
    EXPECT_LT(skeleton[Bone::Hips].place().position().y, 0.2f);
}

} // namespace
} // namespace Olvex::Content
