// Finds mistakes in the tables of goals in which each single cell is valid.
#include "content/catalogue/Goals.h"
#include "engine/base/Log.h"
#include "framework/core/scenes/LoadSceneData.h"
#include "framework/text/Localization.h"
#include "game/app/SceneLoader.h"
#include "game/database/goals/achievements/AchievementKinds.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/assignments/DeployAssignments.h"
#include "game/database/goals/assignments/ResultAssignments.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Olvex::Framework::Language;
using Olvex::Framework::Localization;

namespace {

class GoalTablesTest : public NewPlayer {
protected:
    // Gathers the items of one type from the whole database. An empty result fails the test, since
    // a loop over nothing would otherwise pass without having checked a single item.
    template <class Item>
    static std::vector<Item*> All() {
        const std::vector<Item*> all = database().object().FindAllBelow<Item>();
        EXPECT_FALSE(all.empty());
        return all;
    }

    static bool HasItemText(const std::string& key) {
        return !Localization::GetText(key, Localization::ItemTexts).empty();
    }
};

using MapsTest = NewPlayer;

} // namespace

TEST_F(GoalTablesTest, EveryGoalHasItsTextsInEnglishAndPersian) {
    // The order matters: the scenes are built first and the log is emptied afterwards, so that the
    // check of the log at the end sees just what the lookups below have reported.
    Olvex::Content::BuildSceneLoader();
    Engine::Log::Forget();
    for (const Language language : {Language::English, Language::Persian}) {
        Localization::setSelectedLanguage(language);
        for (const AssignmentEntity* assignment : All<AssignmentEntity>()) {
            SCOPED_TRACE(assignment->object().name);
            EXPECT_NE(assignment->description(), "");
            EXPECT_TRUE(assignment->extraDesc.empty() || HasItemText(assignment->extraDesc));
            const AssignmentEntity::DescParams values = assignment->GetDescParams();
            for (size_t i = 0; i < values.size(); ++i) {
                // The format's own placeholders for these values start at {3}: values[0] belongs
                // to {3}, values[1] to {4}. The text must hold a placeholder exactly when its
                // value is not empty, so both a forgotten placeholder and one without a value
                // fail.
                const std::string placeholder = "{" + std::to_string(3 + i) + "}";
                EXPECT_EQ(assignment->GetDescriptionFormat().find(placeholder) == std::string::npos, values[i].empty());
            }
        }
        for (const auto& achievement : *Achievements::instance()) {
            EXPECT_TRUE(HasItemText(achievement->descFormatKey())) << achievement->descFormatKey();
            for (const auto& level : achievement->levels) EXPECT_NE(achievement->GetDescName(level.count), "");
        }
        for (const auto& map : SceneLoader::myInstance()->scenes) EXPECT_NE(map.uiName(), "") << map.name;
    }
    // Catches lookups that log a problem but still return some text. The message is read only if
    // the check fails, so front() is not called on an empty log.
    EXPECT_TRUE(Engine::Log::recent().empty()) << Engine::Log::recent().front().message;
}

TEST_F(GoalTablesTest, EveryTargetCanBeReached) {
    for (const auto* once : All<Ass_DeployAtLeastOneUnitOnBattle>()) EXPECT_EQ(std::ranges::max(once->conditions), 1);
    for (const auto* quick : All<Ass_WinABattleUnderSeconds>()) {
        // Equal neighbours pass too: 300, 240, 240 is in order, while 240, 300 is not.
        EXPECT_TRUE(std::ranges::is_sorted(quick->conditions, std::greater())) << "fewer seconds are harder";
    }
    // Village is the map that is open from rank 0, as the test of the maps below shows.
    for (const auto* onMap : All<Ass_PlayMatchOnMap>()) EXPECT_EQ(onMap->map, BattleScene::Village);
    // The last level must stay below the number of daily rewards; an equal count fails as well.
    EXPECT_LT(All<Ach_ClaimDailyRewards>().front()->levels.back().count, DailyRewards::rewardCount());
    for (const auto* medals : All<ASS_GainWeeklyMedals>()) EXPECT_TRUE(medals->starter);
    for (const auto* squad : All<ASS_JoinOrCrearteSquad>()) EXPECT_TRUE(squad->starter);
}

TEST_F(GoalTablesTest, DrawnRewardsAreOfKindsThatTheirScreensCanShow) {
    const RewardGenerator& goldenCase =
        Olvex::Content::AddRewardGenerator(Engine::Object::Make("Case"), "GoldenCaseRewards");
    // The list needs a single pointer type, so as_const makes the second generator const like the
    // first.
    for (const RewardGenerator* generator : {&goldenCase, &std::as_const(*Skirmishes::instance()->generator())}) {
        for (int i = 0; i < 100; ++i) {
            const RewardGenerator::Reward reward = generator->Generate();
            EXPECT_GT(reward.value, 0);
            // The comparison relies on the order of RewardType: a new kind placed before VIP would
            // be accepted here without further notice.
            EXPECT_TRUE(reward.type <= RewardType::VIP && reward.type != RewardType::XP);
        }
    }
}

TEST_F(MapsTest, OpenAtTheirRanks) {
    Olvex::Content::BuildSceneLoader();
    EXPECT_EQ(SceneLoader::GetUnlockedByRank(12), SceneLoader::GetSceneData(BattleScene::SnowField));
    EXPECT_EQ(SceneLoader::GetUnlockedByRank(12)->unlockRank, 12);
    // The rank must match exactly. Rank 13 gives null and not the map of rank 12.
    EXPECT_EQ(SceneLoader::GetUnlockedByRank(13), nullptr);
    EXPECT_EQ(SceneLoader::GetSceneData(BattleScene::Max), nullptr);

    // Pairs of a rank and the number of maps open at it. The first pair is spelled out because the
    // type of the list is deduced from it. At rank 70 the draw gives one map fewer than there are
    // names.
    for (const auto& [rank, open] :
         {std::pair<int, size_t>(0, 1), {2, 1}, {8, 4}, {70, std::size(BattleSceneNames) - 1}}) {
        SetRank(rank);
        std::set<BattleScene> drawn;
        for (int i = 0; i < 100; ++i) {
            // Random is chosen anew for each draw. With four maps drawn evenly, the chance that
            // 100 draws miss one is far below one in a billion.
            SceneLoader::setBattleScene(BattleScene::Random);
            drawn.insert(SceneLoader::battleScene());
        }
        EXPECT_EQ(drawn.size(), open) << "rank " << rank;
        // The set is sorted by the enum's values, so this also fails if a value below Village is
        // ever drawn.
        EXPECT_EQ(*drawn.begin(), BattleScene::Village);
    }
}

TEST_F(MapsTest, TheChosenOneIsLoadedByItsName) {
    SceneLoader& loader = Olvex::Content::BuildSceneLoader();
    SceneLoader::setBattleScene(BattleScene::BrokenCity);
    loader.LoadBattleScene();
    EXPECT_EQ(SceneLoader::scenesToLoad().names(), std::vector<std::string>{"BrokenCity"});
}
