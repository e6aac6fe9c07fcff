// Tests the roads and the catalogue of their pieces.
#include "framework/presentation/roads/Road.h"

#include "framework/core/values/CRSpline3D.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Roads;
using namespace Rehearsal;

namespace {

// A field with one category, and in it a group of each type with one part.
class RoadTest : public testing::Test {
protected:
    RoadTest() {
        root.setActive(false); // until everything has been built
        field = &root.Add<RoadField>();
        Object& snow = root.MakeChild("Snow");
        cat = &snow.Add<RoadCat>();
        // This order decides the indices used below: parts[0] belongs to the check point and
        // parts[1] to the start.
        for (const RoadGroupType type : {RoadGroupType::CheckPoint, RoadGroupType::Start}) {
            auto& group = snow.MakeChild().Add<RoadGroup>();
            group.groupType = type;
            auto& part = group.object().MakeChild().Add<RoadPart>();
            // Each part gets an id of its own, one above the number of its type, so that the two
            // can't be mixed up unnoticed.
            part.id = static_cast<int>(type) + 1;
            parts.push_back(&part);
        }
        root.MakeChild().Add<DecorationGroup>().object().MakeChild().Add<RoadDecor>();
        field->setPrefabPath("P");
        root.setActive(true);
    }

    Object& root = Object::Make("Field");
    RoadField* field = nullptr;
    RoadCat* cat = nullptr;
    std::vector<RoadPart*> parts;
};

TEST_F(RoadTest, TheCatalogueKnowsItsTree) {
    ASSERT_EQ(field->cats().size(), 1u);
    ASSERT_EQ(cat->groups().size(), 2u);
    EXPECT_EQ(cat->groups()[0]->parts().front(), parts[0]);
    EXPECT_EQ(field->decorations().front()->decorations().size(), 1u);
    // The path is put together from the field's prefix, the name of the category's object and the
    // type of the group, whose own object was given no name.
    EXPECT_EQ(cat->groups()[0]->prefabPath(), "P/Snow/CheckPoint");
    EXPECT_EQ(parts[1]->group()->cat()->field(), field);

    // Without a field above it a category has no path, and neither has a group below it.
    auto& lost = Object::Make("Lost").Add<RoadCat>();
    EXPECT_EQ(lost.prefabPath(), "");
    EXPECT_EQ(lost.object().MakeChild().Add<RoadGroup>().prefabPath(), "");

    // The connection has one direction: listing a part as next allows nothing the other way.
    parts[1]->nexts = {parts[0]};
    EXPECT_TRUE(parts[1]->CanConnectTo(parts[0]));
    EXPECT_FALSE(parts[0]->CanConnectTo(parts[1]));
    EXPECT_FALSE(parts[0]->CanConnectTo(nullptr));
}

TEST_F(RoadTest, PlacedPiecesFindTheirPartOnceThereIsARoadWithACatalogue) {
    auto& checkPoint = MakeAt({100, 0, 0}, {0, 90, 0}).Add<RoadPartObject>();
    checkPoint.roadPartId = parts[0]->id;
    checkPoint.sizeFactor = {2, 1, 3};
    checkPoint.centerFactor = {0, 0.5f, 1};
    auto& start = Object::Make().Add<RoadPartObject>();
    start.roadPartId = parts[1]->id;
    // The id is already set, but there is no road yet whose catalogue could translate it. That
    // failure must not be remembered, since the same pieces are asked again after the road has its
    // field.
    EXPECT_EQ(start.part(), nullptr);

    auto& road = Object::Make().Add<Road>();
    EXPECT_EQ(road.roadStart(), nullptr);
    EXPECT_EQ(road.waypoint(), nullptr);
    road.field = field;
    // The start is recognised by the group its part belongs to, not by anything on the placed
    // piece.
    EXPECT_EQ(road.roadStart(), &start);
    EXPECT_EQ(checkPoint.part(), parts[0]);
    const auto& spline = road.object().Add<CRSpline3D>();
    // The spline was added after the road had already answered that it has none, so the road has
    // to look again.
    EXPECT_EQ(road.waypoint(), &spline);

    // Both factors are multiplied by 20: the size 2, 1, 3 becomes 40, 20, 60 and the centre 0,
    // 0.5, 1 becomes 0, 10, 20.
    EXPECT_EQ(checkPoint.bounding(), Box({0, 10, 20}, {40, 20, 60}));
    // Turned by 90 degrees, the piece's depth points along the world's x. Its centre, 20 ahead,
    // moves from x = 100 to 120, and width and depth change places in the size.
    EXPECT_TRUE(Near(checkPoint.occupiedSpace().center, {120, 10, 0}));
    EXPECT_TRUE(Near(checkPoint.occupiedSpace().size(), {60, 20, 40}));
}

} // namespace
