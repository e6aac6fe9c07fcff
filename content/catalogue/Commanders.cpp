/*
 * Fills the catalogue with the player and the soldiers, from the tables CommanderHealth,
 * MissionHealth and Soldiers. Health columns are read as points by rank and joined with straight
 * lines into curves; the player's own curve is first rescaled to shares of a range. For a soldier,
 * the cell Source picks the entity class and the currency, while one shared template fills id,
 * type and icon.
 */
#include "content/battle/soldiers/WalkerStates.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/EntityCurves.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/offers/ValuePackItems.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Curve;
using Engine::CurveKey;
using Engine::Object;
using Zub::Service::InvadeType;

namespace {

constexpr std::pair<PlayerAnimationType, Stance> Stances[] = {{PlayerAnimationType::Rifle, Stance::Rifle},
                                                              {PlayerAnimationType::Pistol, Stance::Pistol},
                                                              {PlayerAnimationType::Launcher, Stance::Launcher},
                                                              {PlayerAnimationType::Grenade, Stance::Grenade}};

// SourceNames carries no values, so only the position links a name to its enumerator. A new source
// needs the same place in both lists.
enum class Source { Owned, LootBox, ValuePack, Invasion };
constexpr std::string_view SourceNames[] = {"Owned", "LootBox", "ValuePack", "Invasion"};

template <class Soldier>
Soldier& Add(Object& soldiers, const Table::Row& row) {
    const auto id = row.Get<uint8_t>("Id");
    // The own id 7 gives the database id 5007. Its icon is Icons/Soldier/7, or Icons/Soldier/7/{0}
    // if 7 lies below FirstInvaderId; the placeholder is stored unfilled.
    Soldier& soldier = AddItem<Soldier>(soldiers, row.Get<std::string>("Name"), DatabaseId(Kind::Soldier, id));
    soldier.localId = id;
    soldier.type = row.OneOf<MultipartType>("Type", MultipartTypeNames);
    soldier.icon = IconOf(Kind::Soldier, id);
    if (id < SoldierEntity::FirstInvaderId) soldier.icon.asset += "/{0}"; // one picture for each colour of hair
    return soldier;
}

void AddInvader(Object& soldiers, const Table::Row& row) {
    auto& invader = Add<InvaderEntity>(soldiers, row);
    // FirstInvaderId itself stands for invasion kind 0, the next id for kind 1, and so on up to
    // HandGunner. The check comes before the cast, so no number without an enumerator gets into
    // invadeType.
    const int type = invader.localId - SoldierEntity::FirstInvaderId;
    if (type < 0 || type > static_cast<int>(InvadeType::HandGunner))
        row.Refuse("Id", "no kind of invasion has this id");
    invader.invadeType = static_cast<InvadeType>(type);
    invader.onlyUseByAI = true;
}

void AddSoldier(Object& soldiers, const Table::Row& row) {
    switch (row.OneOf<Source>("Source", SourceNames)) {
        case Source::Owned: // loot boxes only contain soldiers without a currency
            Add<SoldierEntity>(soldiers, row).currency = CurrencyType::Cash;
            break;
        case Source::LootBox:
            Add<SoldierEntity>(soldiers, row);
            break;
        case Source::ValuePack: {
            auto& soldier = Add<ValuePackSoldierEntity>(soldiers, row);
            soldier.currency = CurrencyType::ValuePack;
            // Starts from a new IconOf, because the soldier's icon may already end in "/{0}".
            soldier.bust = IconOf(Kind::Soldier, soldier.localId);
            soldier.bust.asset += "/Bust/{0}";
            break;
        }
        case Source::Invasion:
            AddInvader(soldiers, row);
            break;
    }
}

// With a straight line from each point to the next.
Curve Connect(std::vector<CurveKey> points) {
    for (size_t i = 1; i < points.size(); ++i) {
        // The slope goes to both ends of the stretch, or the curve would bend between them: from
        // (1, 100) to (5, 180) it is 80 / 4 = 20. Equal times would divide by zero, which is why
        // ByRank refuses a rank that repeats or falls.
        CurveKey& from = points[i - 1];
        CurveKey& to = points[i];
        from.outTangent = to.inTangent = (to.value - from.value) / (to.time - from.time);
    }
    return Curve(std::move(points));
}

// A column's values, by the ranks of their rows.
std::vector<CurveKey> ByRank(const Table& table, std::string_view column) {
    std::vector<CurveKey> points;
    for (const Table::Row& row : table) {
        const auto rank = row.Get<float>("Rank");
        if (!points.empty() && rank <= points.back().time) row.Refuse("Rank", "ranks must ascend");
        points.push_back({.time = rank, .value = row.Get<float>(column)});
    }
    return points;
}

void SetHealth(PlayerEntity& player, std::vector<CurveKey> byRank) {
    // The first and last rows set the range, so the table needs at least one row. The curve then
    // holds shares of that range: with 100 in the first row and 300 in the last, a health of 150
    // becomes 0.25. Times change from ranks to rank factors, which must still ascend for Connect.
    player.health = {byRank.front().value, byRank.back().value};
    for (CurveKey& point : byRank) {
        point.time = GameDatabase::GetRankFactor(static_cast<int>(point.time));
        point.value = player.health.InverseLerp(point.value);
    }
    player.object().Add<EntityCurves>().defaultCurve = Connect(std::move(byRank));
}

} // namespace

void BuildCommanders(Object& database) {
    auto& player = AddItem<PlayerEntity>(database, "Player", DatabaseId(Single::Player));
    SetHealth(player, ByRank(Table("CommanderHealth"), "Health"));
    // In the order of DailyMissionBattleType.
    constexpr std::string_view Missions[] = {"EliminateUnits", "SurviveDuration", "SurviveWaves",
                                             "SurviveWavesAndBoss"};
    const Table missionHealth("MissionHealth");
    // These curves keep plain ranks and health values, unlike the player's own curve, so they need
    // no range to be read.
    for (size_t type = 0; type < std::size(Missions); ++type) {
        player.healthInMission[type] = Connect(ByRank(missionHealth, Missions[type]));
    }
    for (const auto& [type, stance] : Stances) {
        player.animations.push_back({std::string(NameOf(type)), type, WalkerStatesOf(stance)});
    }

    Object& soldiers = AddItem<Soldiers>(database, "Soldiers", DatabaseId(Single::Soldiers)).object();
    for (const Table::Row& row : Table("Soldiers")) AddSoldier(soldiers, row);
}

} // namespace Olvex::Content
