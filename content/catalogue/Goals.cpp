/*
 * Builds the goals that keep a player busy: tickets, assignments, achievements and daily rewards,
 * all below the database's object. Where a row's Kind decides the class, a list of names and
 * function pointers turns the word into the function that makes the right object, and the common
 * fields are filled afterwards. Cells that refer to other items hold the item's own id and are
 * looked up among the objects built so far. The reward generator and the scene loader stand apart,
 * for other builders to call.
 */
#include "content/catalogue/Goals.h"

#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/achievements/AchievementKinds.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/ArsenalAssignments.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/assignments/CombatAssignments.h"
#include "game/database/goals/assignments/DeployAssignments.h"
#include "game/database/goals/assignments/ResultAssignments.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Row = Table::Row;

namespace {

// The catalogue's item with the id in this cell. Searches the objects, because the database itself would remember its
// present entities and miss those that are added later.
template <class Item>
Item* NamedItem(const Object& database, Kind kind, const Row& row, std::string_view column) {
    // The cell holds the item's own id within its kind: 51 with Kind::Weapon is searched as 4051.
    // The object must also be of the class Item to be found.
    const int id = DatabaseId(kind, row.Get<uint8_t>(column));
    for (Item* item : database.FindAllBelow<Item>()) {
        if (item->id == id) return item;
    }
    // No return follows, so this relies on Refuse not coming back.
    row.Refuse(column, "the catalogue has no such item");
}

std::vector<int> ReadTargets(const Row& row) {
    std::vector<int> targets = row.List<int>("Targets");
    // The test for an empty list must stand first, because the minimum of an empty range is
    // undefined.
    if (targets.empty() || std::ranges::min(targets) < 1) row.Refuse("Targets", "needs targets above 0");
    return targets;
}

// ---- Tickets ----

void BuildTickets(Object& database, const Table& settings) {
    auto& dogtags = AddItem<Dogtags>(database, "Dogtags", DatabaseId(Single::Dogtags));
    dogtags.defaultCount = settings.Value<int>("Dogtags");
    dogtags.vipCount = settings.Value<int>("VIPDogtags");
    dogtags.priceCount = settings.Value<int>("DogtagRefill");

    AddItem<InvasionDogtags>(database, "InvasionDogtags", DatabaseId(Single::InvasionDogtags)).refillPrice =
        settings.Value<Price>("InvasionDogtagRefill");

    auto& skirmishes = AddItem<Skirmishes>(database, "Skirmishes", DatabaseId(Single::Skirmishes));
    skirmishes.unlockRank = settings.Value<int>("SkirmishRank");
    skirmishes.duration = settings.Value<int>("SkirmishMinutes");
    skirmishes.refillPrice = settings.Value<Price>("SkirmishRefill");
    // The generator goes on the same object as Skirmishes, not on a child of it.
    AddRewardGenerator(skirmishes.object(), "SkirmishRewards");
}

// ---- Assignments ----

// Reads the column "Of", whose meaning depends on the kind of assignment.
void ReadOf(AssignmentEntity&, const Row& row) {
    // Overload resolution comes here for each kind without a ReadOf of its own. A filled cell is
    // refused, because its content would otherwise be ignored without notice.
    if (row.Has("Of")) row.Refuse("Of", "this kind has nothing to choose");
}
void ReadOf(ASS_BuyAndDeployUnit& kind, const Row& row) {
    // AddAssignment creates the object in the tree before it calls ReadOf, so the root is
    // reachable from the assignment itself and leads to the units built earlier.
    kind.unit = NamedItem<UnitEntity>(kind.object().root(), Kind::Unit, row, "Of");
}
void ReadOf(Ass_DeployUnitsFromCategory& kind, const Row& row) {
    kind.category = row.OneOf<UnitCategory>("Of", UnitCategoryNames);
}
void ReadOf(Ass_KillEnemyUnitsFromCategory& kind, const Row& row) {
    kind.category = row.OneOf<UnitCategory>("Of", UnitCategoryNames);
}
void ReadOf(Ass_KillEnemyUnitsByWeapon& kind, const Row& row) {
    kind.type = row.OneOf<WeaponClassType>("Of", WeaponClassNames);
}
void ReadOf(Ass_PlayMatchOnMap& kind, const Row& row) { kind.map = row.OneOf<BattleScene>("Of", BattleSceneNames); }
void ReadOf(Ass_KillEnemyUnits& kind, const Row& row) {
    kind.headshot = row.OneOf<bool>("Of", {{"-", false}, {"Headshot", true}});
}
void ReadOf(Ass_DestroyCrates& kind, const Row& row) {
    kind.onlyPlayer = row.OneOf<bool>("Of", {{"Any", false}, {"Own", true}});
}
void ReadOf(Ass_DeployAtLeastOneUnitOnBattle& kind, const Row& row) {
    // The entity has three separate fields, so the cell must list exactly three categories. Their
    // order is kept: the first goes to type1, the last to type3.
    const std::vector<UnitCategory> categories = row.ListOf<UnitCategory>("Of", UnitCategoryNames);
    if (categories.size() != 3) row.Refuse("Of", "needs three categories");
    kind.type1 = categories[0];
    kind.type2 = categories[1];
    kind.type3 = categories[2];
}

// Each class gets a function of the same signature, so that all fit into one list of pointers.
// ReadOf must be called here, where the exact class is still known; through AssignmentEntity& the
// overload for kinds without a choice would be taken. New overloads belong above this template,
// since one declared below it would not be found.
template <class Assignment>
AssignmentEntity& AddAssignment(Object& parent, int id, const Row& row) {
    auto& assignment = AddItem<Assignment>(parent, row.Get<std::string>("Name"), id);
    ReadOf(assignment, row);
    return assignment;
}

using AssignmentMaker = AssignmentEntity& (*)(Object&, int, const Row&);
// The words are those of the column Kind and need not equal the class names, as JoinOrCreateSquad
// shows. A new kind needs its line here and, if it uses the column Of, an overload of ReadOf.
constexpr std::pair<std::string_view, AssignmentMaker> AssignmentKinds[] = {
    {"BuyAndDeployUnit", AddAssignment<ASS_BuyAndDeployUnit>},
    {"CompleteDailyMission", AddAssignment<ASS_CompleteDailyMission>},
    {"CraftAGoldWarcard", AddAssignment<ASS_CraftAGoldWarcard>},
    {"DeployAtLeastOneUnitOnBattle", AddAssignment<Ass_DeployAtLeastOneUnitOnBattle>},
    {"DeployBuddyCard", AddAssignment<Ass_DeployBuddyCard>},
    {"DeployEveryUnitOnSingleBattle", AddAssignment<Ass_DeployEveryUnitOnSingleBattle>},
    {"DeployUnits", AddAssignment<Ass_DeployUnits>},
    {"DeployUnitsFromCategory", AddAssignment<Ass_DeployUnitsFromCategory>},
    {"DestroyCrates", AddAssignment<Ass_DestroyCrates>},
    {"DestroyCratesDuringOneBattle", AddAssignment<Ass_DestroyCratesDuringOneBattle>},
    {"GainWeeklyMedals", AddAssignment<ASS_GainWeeklyMedals>},
    {"GetFinalHit", AddAssignment<Ass_GetFinalHit>},
    {"JoinOrCreateSquad", AddAssignment<ASS_JoinOrCrearteSquad>},
    {"KillEnemyUnits", AddAssignment<Ass_KillEnemyUnits>},
    {"KillEnemyUnitsByWeapon", AddAssignment<Ass_KillEnemyUnitsByWeapon>},
    {"KillEnemyUnitsDuringOneBattle", AddAssignment<Ass_KillEnemyUnitsDuringOneBattle>},
    {"KillEnemyUnitsFromCategory", AddAssignment<Ass_KillEnemyUnitsFromCategory>},
    {"PlayMatchOnMap", AddAssignment<Ass_PlayMatchOnMap>},
    {"PlayRankedBattle", AddAssignment<ASS_PlayRankedBattle>},
    {"PlayWarcard", AddAssignment<ASS_PlayWarcard>},
    {"ReachPlayerRankLevel", AddAssignment<ASS_ReachPlayerRankLevel>},
    {"ReachWinStreak", AddAssignment<Ass_ReachWinStreak>},
    {"ScorePoints", AddAssignment<Ass_ScorePoints>},
    {"ScorePointsDuringOneBattle", AddAssignment<Ass_ScorePointsDuringOneBattle>},
    {"ShootExplosiveBarrels", AddAssignment<Ass_ShootExplosiveBarrels>},
    {"StealScorestreakCrates", AddAssignment<Ass_StealScorestreakCrates>},
    {"UpgradeSpecialWeapon", AddAssignment<ASS_UpgradeSpecialWeapon>},
    {"WinABattleUnderSeconds", AddAssignment<Ass_WinABattleUnderSeconds>},
    {"WinBattleDuringOvertime", AddAssignment<Ass_WinBattleDuringOvertime>},
    {"WinRankedBattle", AddAssignment<ASS_WinRankedBattle>},
};

// The assignments are offered in the order of the rows.
void AddAssignments(Object& parent, Kind kind, const Table& table) {
    // Counts anew for each table, so the first starter assignment and the first normal one both
    // have order 1.
    int order = 0;
    for (const Row& row : table) {
        const auto add = row.OneOf<AssignmentMaker>("Kind", AssignmentKinds);
        // The kind is part of the id, so both tables may use the same own ids: 7 becomes 10007 for
        // a normal assignment and 11007 for a starter one.
        AssignmentEntity& assignment = add(parent, DatabaseId(kind, row.Get<uint8_t>("Id")), row);
        assignment.starter = kind == Kind::StarterAssignment;
        assignment.order = ++order;
        assignment.conditions = ReadTargets(row);
        assignment.reward = row.Get<Price>("Reward");
        assignment.assignPoints = row.Get<int>("Points");
        assignment.icon = IconOf(row.Get<std::string>("Icon"));
        assignment.extraDesc = row.Find<std::string>("Help").value_or("");
    }
}

void BuildAssignments(Object& database, const Table& settings) {
    auto& all = AddItem<Assignments>(database, "Assignments", DatabaseId(Single::Assignments));
    all.megaRewardPoints = settings.Value<int>("MegaRewardPoints");
    // In this row of the settings, Value is not an amount but the own id of a weapon, and in the
    // next one that of a helmet.
    all.starterRewardWeapon = NamedItem<WeaponEntity>(database, Kind::Weapon, settings.at("StarterWeapon"), "Value");
    all.starterRewardHelmet = NamedItem<HelmetEntity>(database, Kind::Helmet, settings.at("StarterHelmet"), "Value");
    all.starterRewardMoney = settings.Value<int>("StarterCash");
    all.starterRewardPowerHealth = settings.Value<int>("StarterHealthDays");
    // Both tables add to the same parent object; afterwards only the flag starter and the range of
    // the ids tell their assignments apart.
    AddAssignments(all.object(), Kind::StarterAssignment, Table("StarterAssignments"));
    AddAssignments(all.object(), Kind::Assignment, Table("Assignments"));
}

// ---- Achievements ----

template <class Achievement>
AchievementEntity& AddAchievement(Object& parent, const std::string& name, int id) {
    return AddItem<Achievement>(parent, name, id);
}

using AchievementMaker = AchievementEntity& (*)(Object&, const std::string&, int);
constexpr std::pair<std::string_view, AchievementMaker> AchievementKinds[] = {
    {"ClaimDailyRewards", AddAchievement<Ach_ClaimDailyRewards>},
    {"CollectEquipmetPieces", AddAchievement<Ach_CollectEquipmetPieces>},
    {"CompleteAssignments", AddAchievement<Ach_CompleteAssignments>},
    {"DeploySoldiersNumber", AddAchievement<Ach_DeploySoldiersNumber>},
    {"DeployVehiclesNumber", AddAchievement<Ach_DeployVehiclesNumber>},
    {"PromotedToLeague", AddAchievement<Ach_PromotedToLeague>},
    {"TrainSoldierUnits", AddAchievement<Ach_TrainSoldierUnits>},
    {"UnlockUnits", AddAchievement<Ach_UnlockUnits>},
    {"UnlockWeapons", AddAchievement<Ach_UnlockWeapons>},
    {"UpgradeAVehicle", AddAchievement<Ach_UpgradeAVehicle>},
    {"UpgradeWeapons", AddAchievement<Ach_UpgradeWeapons>},
    {"WinRankedPvP", AddAchievement<Ach_WinRankedPvP>},
};

void BuildAchievements(Object& database) {
    auto& all = AddItem<Achievements>(database, "Achievements", DatabaseId(Single::Achievements));
    for (const Row& row : Table("Achievements")) {
        // The word has three uses: it chooses the class, names the object and becomes
        // achievementId. Renaming a kind therefore changes that id, too.
        const auto name = row.Get<std::string>("Kind");
        const int id = DatabaseId(Kind::Achievement, row.Get<uint8_t>("Id"));
        AchievementEntity& achievement = row.OneOf<AchievementMaker>("Kind", AchievementKinds)(all.object(), name, id);
        achievement.achievementId = name;

        const std::vector<int> targets = ReadTargets(row);
        const std::vector<Price> rewards = row.List<Price>("Rewards");
        if (rewards.size() != targets.size()) row.Refuse("Rewards", "needs one for each target");
        // Targets and rewards belong together by position: targets of 10 and 50 with two rewards
        // give two levels, the first with target 10 and the first reward.
        for (size_t i = 0; i < targets.size(); ++i) achievement.levels.push_back({targets[i], rewards[i]});
        // The upgrade needs as many levels as there are targets. They stay at their defaults,
        // since the numbers are kept in the achievement's own levels.
        AddItem<EntityUpgrade>(achievement.object(), "Upgrade", id).levels.resize(targets.size());
    }
}

// ---- Rewards ----

constexpr std::string_view DailyRewardTypeNames[] = {"Cash",        "Gold",        "VIP",         "Warcard",
                                                     "HealthPower", "DamagePower", "ReloadPower", "BronzePack",
                                                     "SilverPack",  "GoldPack"};
constexpr std::string_view DoubleTypeNames[] = {"None", "VIP", "GooglePlay"};
// Not interchangeable with DailyRewardTypeNames, although many words are alike: the position
// decides the value, and VIP stands third there but eighth here.
constexpr std::string_view RewardTypeNames[] = {"Cash",
                                                "Gold",
                                                "XP",
                                                "Warcard",
                                                "HealthPowerBand",
                                                "DamagePowerband",
                                                "ReloadPowerband",
                                                "VIP",
                                                "Lootbox",
                                                "BronzeWarcardPack",
                                                "SilverWarcardPack",
                                                "GoldWarcardPack"};

void BuildDailyRewards(Object& database) {
    auto& days = database.MakeChild("DailyRewards").Add<DailyRewards>().rewards;
    for (const Row& row : Table("DailyRewards")) {
        DailyRewards::DailyReward& day = days.emplace_back();
        // The new day is already in the list, so the size is the number the row must have: 1 for
        // the first row. A third row with day 4 is refused, as the list then holds 3.
        if (row.Get<int>("Day") != std::ssize(days)) row.Refuse("Day", "the days must follow each other from 1");
        day.type = row.OneOf<DailyRewards::DailyRewardType>("Type", DailyRewardTypeNames);
        day.doubleType = row.OneOf<DailyRewards::DoubleType>("Double", DoubleTypeNames);
        day.value1 = row.Find<int>("Value").value_or(0);
        day.value2 = row.Find<int>("Hours").value_or(0);
        // Rows of other types are not asked for a card, so only this type needs a valid id in the
        // column Warcard.
        if (day.type == DailyRewards::DailyRewardType::Warcard) {
            day.warcard = NamedItem<WarcardEntity>(database, Kind::Warcard, row, "Warcard");
        }
    }
}

} // namespace

void BuildGoals(Object& database) {
    const Table settings("Goals");
    BuildTickets(database, settings);
    BuildAssignments(database, settings);
    BuildAchievements(database);
    BuildDailyRewards(database);
}

RewardGenerator& AddRewardGenerator(Object& object, std::string_view table) {
    // All rows are read before the generator is added, so a refused row leaves no half-filled
    // generator on the object.
    std::vector<RewardGenerator::RewardDef> definitions;
    for (const Row& row : Table(table)) {
        const RewardGenerator::RewardDef& added = definitions.emplace_back(
            RewardGenerator::RewardDef{row.id(), row.OneOf<RewardType>("Type", RewardTypeNames),
                                       row.Get<float>("Weight"), row.Get<int>("Min"), row.Get<int>("Max")});
        // A weight of 0 passes.
        if (added.weight < 0) row.Refuse("Weight", "must not be below 0");
    }
    // The lambda refers to the local list, so it must run before Add returns.
    return object.Add<RewardGenerator>([&](RewardGenerator& generator) { generator.definitions = definitions; });
}

SceneLoader& BuildSceneLoader() {
    auto& loader = Object::Make("SceneLoader").Add<SceneLoader>();
    loader.extraDelay = 0.2f; // seconds for which the screen stays dark
    for (const Row& row : Table("Maps")) {
        const auto scene = row.OneOf<BattleScene>("Scene", BattleSceneNames);
        // The picture follows the number of the scene, not the row: a scene with the value 3 shows
        // Icons/Map/3. Moving rows changes only the order in the list, but renumbering BattleScene
        // would mix up the pictures.
        loader.scenes.push_back(
            {row.id(), scene, row.Get<int>("UnlockRank"), IconOf(Kind::Map, static_cast<int>(scene))});
    }
    return loader;
}

} // namespace Olvex::Content
