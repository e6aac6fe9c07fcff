// Tests how the state of a tree of objects is stored and restored.
#include "framework/ui/Hierarchy.h"

#include <gtest/gtest.h>

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "framework/io/SaveUtil.h"

using namespace Olvex::Framework;
using Engine::Object;
using Engine::Quaternion;
using Engine::Vector3;

namespace {

TEST(Hierarchy, PutsAStoredTreeBack) {
    Object& load = Object::Make("load");
    load.place().Set({1, 2, 3}, Quaternion::Euler({0, 90, 0}));
    // Both barrels have the same name and differ only in their height, so a restore that went by
    // name alone would mix them up.
    for (const float height : {1.0f, 2.0f}) {
        Object& barrel = load.MakeChild("barrel");
        barrel.place().setLocalPosition({0, height, 0});
        barrel.MakeChild("lid").place().setLocalScale({2, 2, 2});
    }
    auto& sign = load.MakeChild("sign").Add<Engine::CanvasRect>();
    sign.setAnchorMin({0, 0.25f});

    Hierarchy built;
    built.Copy(load, true);
    // Both forms are stored before the loop spoils the tree, so each round has to bring back the
    // same first state.
    const std::string xml = IO::SaveUtil::SaveToXmlContent(built);
    const std::vector<uint8_t> binary = IO::SaveUtil::SaveToBinaryContent(built);

    for (const bool fromXml : {true, false}) {
        for (Object* child : load.children()) {
            child->place().setLocalPosition({9, 9, 9});
            // The sign has no children, only the barrels have a lid.
            if (!child->children().empty()) child->children()[0]->place().setLocalScale(Vector3::One);
        }
        sign.setAnchorMin({1, 1});
        Object& parent = Object::Make();
        // The far parent tells local values from those of the world: 1, 2, 3 has to come back as
        // the local position.
        parent.place().setPosition({100, 0, 0});
        load.setParent(&parent);

        Hierarchy stored;
        // The two loaders take their arguments in opposite order. Loading must not mark the record
        // as changed.
        if (fromXml) IO::SaveUtil::LoadFromXmlContent(stored, xml);
        if (!fromXml) IO::SaveUtil::LoadFromBinaryContent(binary, stored);
        EXPECT_FALSE(stored.isDirty());
        stored.Paste(load);
        EXPECT_EQ(load.place().localPosition(), Vector3(1, 2, 3)) << "now relative to its parent";
        EXPECT_EQ(load.place().localRotation(), Quaternion::Euler({0, 90, 0}));
        EXPECT_EQ(load.children()[0]->place().localPosition(), Vector3(0, 1, 0));
        EXPECT_EQ(load.children()[1]->place().localPosition(), Vector3(0, 2, 0));
        EXPECT_EQ(load.children()[1]->children()[0]->place().localScale(), Vector3(2, 2, 2));
        EXPECT_EQ(sign.anchorMin(), Engine::Vector2(0, 0.25f));
    }
}

TEST(Hierarchy, KnowsWhatHasChanged) {
    Object& object = Object::Make("box");
    object.MakeChild("lid");
    Hierarchy record;
    record.Copy(object, true);
    record.ClearDirtyAll();
    // A difference this small counts as none, so copying it leaves the record unchanged.
    object.place().setLocalPosition({0.000005f, 0, 0});
    record.Copy(object, false);
    EXPECT_FALSE(record.isDirty());
    // The copy was made with false and still keeps the child recorded earlier.
    EXPECT_EQ(record.children().size(), 1u);

    record.children.Edit()[0].localScale = Vector3(3, 3, 3);
    // ClearDirty clears the mark of the record alone. The changed child still makes the whole
    // dirty until ClearDirtyAll reaches it.
    record.ClearDirty();
    EXPECT_TRUE(record.isDirty());
    record.ClearDirtyAll();
    EXPECT_FALSE(record.isDirty());
}

} // namespace
