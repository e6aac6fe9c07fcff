// Tests developers' tools that need no running game.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/text/Text.h"
#include "framework/io/SaveUtil.h"
#include "game/app/tools/CheatActivator.h"
#include "game/app/tools/SceneAids.h"
#include "game/app/tools/TestUser.h"

using namespace Engine;
using Olvex::Framework::IO::SaveUtil;

namespace Olvex::Game {
namespace {

struct Counter : Component {
    void Count() { ++count; }
    // CheatActivator knows its command only as text, so Count must be entered here under that
    // name. The table starts from the one of Component, which keeps the inherited entries, and is
    // built once for all counters.
    const NameTable* names() const override {
        static const NameTable table = NameTable(Component::names()).Operation("Count", &Counter::Count);
        return &table;
    }
    int count = 0;
};

TEST(CheatActivator, OpensAfterTheWholePattern) {
    Object& panel = Object::Make();
    Object& empty = Object::Make();
    auto& counter = Object::Make().Add<Counter>();
    auto& lock = Object::Make().Add<CheatActivator>([&](CheatActivator& added) {
        added.patternt = {1, 2, 3};
        added.cheatObject = &panel;
        added.empty = &empty;
        added.commandObject = &counter.object();
        added.command = "Count";
    });
    // A wrong press sends the lock back to the start and is itself used up. In 1, 2, 1, 2, 3 the
    // third press fails, and then 2 and 3 fail too because a 1 is expected. One more 1 after the
    // failure makes the third case open.
    const struct {
        std::vector<int> presses;
        bool opens;
    } cases[] = {{{1, 2, 3}, true},
                 {{1, 2, 1, 2, 3}, false}, // the wrong value isn't the first one of a new try
                 {{1, 2, 1, 1, 2, 3}, true},
                 {{3, 2, 1}, false}};
    int opened = 0;
    for (const auto& each : cases) {
        // Switching the lock off and on closes the panel again, which a case that opened it would
        // otherwise leave open for the next one.
        lock.object().setActive(false);
        lock.object().setActive(true);
        ASSERT_FALSE(panel.active());
        for (const int value : each.presses) lock.Click(value);
        EXPECT_EQ(panel.active(), each.opens);
        EXPECT_EQ(empty.active(), !each.opens);
        // The counter runs on through all cases, so the expected total grows by one only when a
        // case opens: 1, 1, 2, 2. The command must therefore run once for each opening.
        EXPECT_EQ(counter.count, opened += each.opens);
        lock.Click(0); // resets the order
    }
}

TEST(AutoName, GivesTheLowestFreeNumbers) {
    const struct {
        std::vector<std::string> before, numbered, renamed;
    } cases[] = {
        {{"Cover_001", "Wall", "Cover_003"},
         {"Cover_001", "Cover_002", "Cover_003"},
         {"Cover_001", "Cover_002", "Cover_003"}},
        {{"Cover_1", "Cover_005", "Cover_abc"},
         {"Cover_001", "Cover_005", "Cover_002"},
         {"Cover_001", "Cover_002", "Cover_003"}},
    };
    // AutoNameChilds keeps names that already end in a proper three-digit number and gives the
    // others the lowest free ones. In the second case Cover_005 stays, Cover_1 becomes Cover_001
    // and Cover_abc becomes Cover_002. FullRenameChilds then ignores the old numbers and counts in
    // the order of the children.
    for (const auto& each : cases) {
        // The prefix of the new names is given nowhere but in the name of this parent object.
        auto& names = Object::Make("Cover").Add<AutoName>();
        names.ValuesEdited();
        for (const std::string& name : each.before) names.object().MakeChild(name);
        const auto expect = [&](const std::vector<std::string>& expected) {
            for (size_t i = 0; i < expected.size(); ++i) EXPECT_EQ(names.object().children()[i]->name, expected[i]);
        };
        names.AutoNameChilds();
        expect(each.numbered);
        names.FullRenameChilds();
        expect(each.renamed);
    }
}

// The check runs when the scene is created.
TEST(RigidbodyChecker, RemovesWhatHasLeftTheLevel) {
    Scenes::Register("Level", [] {
        // The checker is made before the crates, so it has to wait until the whole scene stands
        // before it looks for bodies.
        Object::Make("Checker").Add<RigidbodyChecker>();
        // The limit holds for each axis by itself: 10,000 is outside and 9,999 is inside. The
        // second crate is about 17,319 from the origin and still stays, so the distance does not
        // count.
        for (const Vector3& position : {Vector3(0, 10'000, 0), {9999, -9999, 9999}, {0, 0, -12'000}}) {
            Object& object = Object::Make("Crate");
            object.place().setPosition(position);
            // Gravity does not move a kinematic body, so the position can be compared exactly
            // after the frames.
            object.Add<Body>().setKinematic(true);
        }
    });
    Scenes::Load("Level");
    World::Current().RunFrame(0.02);
    World::Current().RunFrame(0.02);
    const auto left = World::Current().FindAll<Body>();
    ASSERT_EQ(left.size(), 1u);
    EXPECT_EQ(left.front()->place().position(), Vector3(9999, -9999, 9999));
    const auto log = Log::recent();
    EXPECT_EQ(std::ranges::count(log, LogKind::Warning, &LogEntry::kind), 2);
}

TEST(TestUser, IsReadBackFromItsFile) {
    TestUser user;
    user.battlePerDay = 7;
    user.profile = Profile::CreateProfile();
    user.profile()->userId = "1000042";
    user.ClearDirtyAll();
    EXPECT_FALSE(user.isDirty());
    // The change is made in the nested profile, yet the user that holds it must report it.
    user.profile()->battleCounter = 3;
    EXPECT_TRUE(user.isDirty());

    const std::string text = SaveUtil::SaveToXmlContent(user);
    // Imitates a file with the long element names. The second pattern has no opening bracket, so
    // it matches both the start and the end of the element. The check below makes sure that the
    // replacement really took place.
    const std::string older = ReplaceAll(ReplaceAll(text, "<BPD", "<BattlePerDay"), "Pf >", "Profile >");
    EXPECT_NE(older.find("<Profile >"), std::string::npos);
    for (const std::string& content : {text, older}) {
        TestUser read;
        SaveUtil::LoadFromXmlContent(read, content);
        EXPECT_EQ(read.battlePerDay(), 7);
        EXPECT_EQ(read.profile()->userId(), "1000042");
        EXPECT_EQ(read.profile()->battleCounter(), 3);
    }
}

} // namespace
} // namespace Olvex::Game
