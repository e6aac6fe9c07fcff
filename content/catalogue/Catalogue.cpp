/*
 * Creates the objects that last for the whole game, above all the database with its ranks, costs
 * and goods. BuildLastingObjects is the entry for the game, and BuildCatalogue is the part that
 * can also be built alone, as for the price table. The numbers come from the tables Settings and
 * Ranks. BuildDatabase makes the root object, which is then handed to one builder after the other.
 */
#include "content/catalogue/Catalogue.h"

#include "content/catalogue/App.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/ServiceAddress.h"
#include "content/catalogue/Table.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/levels/LinearCurve.h"
#include "framework/presentation/audio/PitchController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/Costs.h"
#include "game/database/GameDatabase.h"
#include "game/database/LogicChecker.h"
#include "game/presentation/sounds/MusicManager.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Framework::Modules::LinearCurve;

namespace {

void BuildClock() {
    auto& clock = Object::Make("Clock").Add<Framework::UniversalTime>();
    // The server's address depends on that of the service, so it is set in this callback. The list
    // is replaced and not extended, so an earlier address doesn't remain in it.
    FollowService(clock.object(), [clock = Engine::Ref(&clock)](const std::string& service) {
        clock->servers = {{.name = "Own", .url = service + "Time/GetTime2.aspx"}};
    });
}

void BuildSave() {
    Object& save = Object::Make("Save");
    save.Add<SaveGame>();
    save.Add<GameSaver>();
    save.Add<LogicChecker>();
}

// Several curves can be on the same object, as the two for the ranks are; the name tells them
// apart.
LinearCurve& AddCurve(Object& object, std::string name, std::vector<Framework::Modules::LevelRange> levels) {
    auto& curve = object.Add<LinearCurve>();
    curve.name = std::move(name);
    curve.levels = std::move(levels);
    return curve;
}

void BuildRanks(GameDatabase& database, const Table& settings) {
    std::vector<Framework::Modules::LevelRange> experience;
    for (const Table::Row& row : Table("Ranks")) {
        const int rank = row.Get<int>("UpToRank");
        // The rows must be in order: after a row up to rank 10, one up to rank 5 is refused. The
        // first row has nothing to be compared with.
        if (!experience.empty() && rank < experience.back().level) row.Refuse("UpToRank", "ranks must ascend");
        experience.push_back({rank, row.Get<float>("Step"), row.Get<float>("StepPlus")});
    }
    Object& ranks = database.object().MakeChild("Ranks");
    database.rankXP = &AddCurve(ranks, "RankXP", std::move(experience));
    // A single range up to the highest rank is enough here, as the power has one step from
    // Settings for all ranks, while the experience has a range for each row.
    database.rankPower = &AddCurve(ranks, "RankPower", {{GameDatabase::MaxRank, settings.Value<float>("RankPower")}});

    // A square curve: rewards must hardly grow up to rank 3, or the boot camp would skip a rank.
    database.dailyMissionScoreCurve = {{.time = 0, .value = 0}, {.time = 1, .value = 1, .inTangent = 2}};
    // Almost the same square curve, adjusted because early battles pay well for the time left, and late ones only for
    // damage.
    database.scoreCurve = {
        {.time = 0, .value = 0},
        {.time = GameDatabase::GetRankFactor(10), .value = 0.012f, .inTangent = 0.25f, .outTangent = 0.25f},
        {.time = GameDatabase::GetRankFactor(30), .value = 0.21f, .inTangent = 1.1f, .outTangent = 1.1f},
        {.time = 1, .value = 1, .inTangent = 1.4f}};
}

void BuildCosts(Object& object, const Table& settings) {
    object.Add<Costs>().changeName = settings.Value<Price>("ChangeName");
    auto& convertor = object.Add<TimeToGoldConvertor>();
    convertor.timeFactor = settings.Value<float>("TimeFactor");
    convertor.powerFactor = settings.Value<float>("PowerFactor");
}

// Fills the database's own values before the other builders see it. It returns the object and not
// the component, since that is what those builders take.
Object& BuildDatabase() {
    const Table settings("Settings");
    auto& database = Object::Make("Database").Add<GameDatabase>();
    database.id = DatabaseId(Single::Database);
    database.lootBoxBattleCount = settings.Value<int>("LootBoxBattleCount");
    database.battleDuration = settings.Value<int>("BattleDuration");
    database.inviteFrinedReward = settings.Value<int>("InviteFriendReward");
    database.randomWarcardInvertal = settings.Value<int>("RandomWarcardInterval");
    database.warcardCraftInvertal = settings.Value<int>("WarcardCraftInterval");
    database.warcardWithdrawInvertal = settings.Value<int>("WarcardWithdrawInterval");
    BuildRanks(database, settings);
    BuildCosts(database.object().MakeChild("Costs"), settings);
    return database.object();
}

} // namespace

void BuildLastingObjects() {
    // The database serves as the sign that everything has been built, so a second call changes
    // nothing.
    if (GameDatabase::instance()) return;
    BuildApp();
    BuildClock();
    BuildSave();
    BuildCatalogue();
    Object::Make("Board").Add<GameBoard>();
    Object::Make("Music").Add<MusicManager>();
    Object::Make("Pitch").Add<Framework::PitchController>();
}

// The database must come first, because each of the other builders receives its object.
// MakePriceTable runs this as well, outside BuildLastingObjects, so a builder that is added here
// must not count on the clock, the save or the board.
void BuildCatalogue() {
    Object& database = BuildDatabase();
    BuildWeapons(database);
    BuildUnits(database);
    BuildCommanders(database);
    BuildWarcards(database);
    BuildEquipment(database);
    BuildOffers(database);
    BuildLeagues(database);
    BuildGoals(database);
}

} // namespace Olvex::Content
