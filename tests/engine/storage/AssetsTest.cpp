// Tests how assets are built, shared, loaded and unloaded.
#include "engine/storage/Assets.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/AssetLoad.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"

namespace Assets = Engine::Assets;
namespace Files = Engine::Files;
using Engine::Ref;
using Engine::TextTable;

namespace {

// The default of 3 differs from what both builders set, 5 and 1, so the value of lives tells
// whether a builder ran.
class Rules : public Engine::Asset {
public:
    int lives = 3;
    Ref<Rules> stricter;
};

void BuildRules(Rules& rules) {
    rules.lives = 5;
    // Loading inside a builder closes a circle: "Rules" loads "Hard", whose builder loads "Rules"
    // again while that is still being built. The inner load has to return the unfinished asset,
    // otherwise the two builders would call each other without end.
    rules.stricter = Assets::Load<Rules>("Hard");
}
void BuildHardRules(Rules& rules) {
    rules.lives = 1;
    rules.stricter = Assets::Load<Rules>("Rules");
}

} // namespace

TEST(Assets, AreBuiltOnceAndSharedByName) {
    Assets::Register<Rules>("Rules", BuildRules);
    Assets::Register<Rules>("Hard", BuildHardRules);
    // The same name may be registered once for each class, so this table and the Rules asset of
    // that name don't collide.
    Assets::Register<TextTable>("Rules", [](TextTable& table) { table.rows = {{"key", {"text"}}}; });
    const Ref<Rules> rules = Assets::Load<Rules>("Rules");
    ASSERT_TRUE(rules);
    EXPECT_EQ(rules->lives, 5);
    EXPECT_EQ(rules->name, "Rules");
    EXPECT_EQ(rules->stricter->stricter, rules);
    EXPECT_EQ(Assets::Load<Rules>("Rules"), rules);
    EXPECT_EQ(Assets::Load<TextTable>("Rules")->rows.size(), 1u);

    EXPECT_FALSE(Assets::Load<TextTable>("Hard")) << "that name belongs to another class";
    EXPECT_FALSE(Assets::Load<Rules>("None"));
    // LoadOrCreate falls back to a plain object where Load gives none, hence the default of 3
    // lives.
    EXPECT_EQ(Assets::LoadOrCreate<Rules>("None")->lives, 3);
    EXPECT_THROW(Assets::Register<Rules>("Hard", BuildRules), Engine::ArgumentError);
}

TEST(Assets, ReadAsNoneOnceUnloaded) {
    // Other tests register this name for this class too, and a second registration throws, so none
    // may carry over from one test to the next.
    Assets::Register<Rules>("Hard", BuildHardRules);
    const Ref<Rules> hard = Assets::Load<Rules>("Hard");
    hard->lives = 7;
    // The copy is made after lives became 7 and is an asset of its own, so unloading the original
    // doesn't touch it.
    const Ref<Rules> own = Assets::Create<Rules>(*hard);
    const Ref<Rules> empty = Assets::Create<Rules>();
    Assets::Unload(hard);
    // Unloading what already reads as none must do nothing. The asset unloaded next came from
    // Create without a name and has to work as well.
    Assets::Unload(hard);
    Assets::Unload(empty);
    EXPECT_FALSE(hard);
    EXPECT_FALSE(empty);
    EXPECT_EQ(own->lives, 7);
    EXPECT_EQ(Assets::Load<Rules>("Hard")->lives, 1) << "built afresh";
}

TEST(Assets, ABuilderThatFailsIsLoggedAndLeavesWhatItFilled) {
    Assets::Register<Rules>("Half", [](Rules& rules) {
        rules.lives = 9;
        throw Engine::FormatError("no more");
    });
    // The exception doesn't reach the caller: Load returns the object with the 9 set before the
    // throw. The second load has to share it, since running the builder again would add a second
    // log entry.
    EXPECT_EQ(Assets::Load<Rules>("Half")->lives, 9);
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_EQ(Assets::Load<Rules>("Half")->lives, 9);
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
}

TEST(Assets, AreReadFromFiles) {
    Assets::setFolder(Files::persistentFolder());
    Files::CreateFolder(Assets::folder() + "/Texts");
    Files::Write(Assets::folder() + "/Texts/Menu.tsv",
                 "\xEF\xBB\xBFOk\tGo on\tWeiter\r\n\nquote\tC:\\dir\\\\new\\nline\\t.\\\nempty\t\t\n");
    Files::Write(Assets::folder() + "/Texts/Broken.tsv", "Ok\tGo on\nno text\n");

    const std::vector<TextTable::Row> expected{
        {"Ok", {"Go on", "Weiter"}}, {"quote", {"C:\\dir\\new\nline\t.\\"}}, {"empty", {"", ""}}};
    EXPECT_EQ(Assets::Load<TextTable>("Texts/Menu")->rows, expected);
    // Writing has to escape line breaks, tabs and backslashes again, or the copy would read back
    // with other rows.
    Files::Write(Assets::folder() + "/Texts/Copy.tsv", Assets::Load<TextTable>("Texts/Menu")->Write());
    EXPECT_EQ(Assets::Load<TextTable>("Texts/Copy")->rows, expected);
    EXPECT_FALSE(Assets::Load<Rules>("Texts/Menu"));
    EXPECT_FALSE(Assets::Load<TextTable>("Texts"));

    const Ref<TextTable> broken = Assets::Load<TextTable>("Texts/Broken");
    ASSERT_TRUE(broken);
    // The good first line is dropped too: a table with an error stays empty, unlike an asset whose
    // builder fails halfway.
    EXPECT_TRUE(broken->rows.empty());
    ASSERT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_NE(Engine::Log::recent()[0].message.find("line 2"), std::string::npos);
}

TEST(Assets, CanBeLoadedInALaterFrame) {
    Assets::Register<Rules>("Hard", BuildHardRules);
    Engine::AssetLoad<Rules> load("Hard");
    EXPECT_FALSE(load.done());
    // Asking for the asset doesn't force the load. It stays none until done() has answered true,
    // which here happens at the second call.
    EXPECT_FALSE(load.asset());
    EXPECT_TRUE(load.done());
    EXPECT_EQ(load.asset()->lives, 1);
    Engine::AssetLoad<Rules> missing("None");
    missing.done();
    EXPECT_TRUE(missing.done());
    EXPECT_FALSE(missing.asset());
}
