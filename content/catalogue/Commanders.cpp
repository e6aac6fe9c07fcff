#include "content/battle/soldiers/WalkerStates.h"
#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "game/database/EntityCurves.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/offers/ValuePackItems.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Zub::Service::InvadeType;

namespace {

constexpr std::pair<PlayerAnimationType, Stance> Stances[] = {{PlayerAnimationType::Rifle, Stance::Rifle},
                                                              {PlayerAnimationType::Pistol, Stance::Pistol},
                                                              {PlayerAnimationType::Launcher, Stance::Launcher},
                                                              {PlayerAnimationType::Grenade, Stance::Grenade}};

enum class Source { Owned, LootBox, ValuePack, Invasion };
constexpr std::string_view SourceNames[] = {"Owned", "LootBox", "ValuePack", "Invasion"};

template <class Soldier>
Soldier& Add(Object& soldiers, const Table::Row& row) {
    const auto id = row.Get<uint8_t>("Id");
    Soldier& soldier = AddItem<Soldier>(soldiers, row.Get<std::string>("Name"), DatabaseId(Kind::Soldier, id));
    soldier.localId = id;
    soldier.type = row.OneOf<MultipartType>("Type", MultipartTypeNames);
    soldier.icon = IconOf(Kind::Soldier, id);
    if (id < SoldierEntity::FirstInvaderId) soldier.icon.asset += "/{0}"; // one picture for each colour of hair
    return soldier;
}

void AddInvader(Object& soldiers, const Table::Row& row) {
    auto& invader = Add<InvaderEntity>(soldiers, row);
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
        case Source::ValuePack:
            Add<ValuePackSoldierEntity>(soldiers, row).currency = CurrencyType::ValuePack;
            break;
        case Source::Invasion:
            AddInvader(soldiers, row);
            break;
    }
}

} // namespace

void BuildCommanders(Object& database) {
    auto& player = AddItem<PlayerEntity>(database, "Player", DatabaseId(Single::Player));
    // Up to rank 10 opponents have the least health, and at rank 20 what the player had at rank 10: see opponentHealth.
    // So the curve rises at once, for beginners to win, is level at rank 5, and then rises early: otherwise opponents
    // around rank 20 would fall too soon.
    player.object().Add<EntityCurves>().defaultCurve = {
        {.time = 0, .value = 0, .outTangent = 1.2f},
        {.time = 0.07f, .value = 0.028f, .outTangent = 1.1f},
        {.time = 0.3f, .value = 0.215f, .inTangent = 0.85f, .outTangent = 0.85f},
        {.time = 1, .value = 1, .inTangent = 1.3f}};
    const Table settings("Settings");
    player.health = {settings.Value<float>("CommanderHealth"), settings.Value<float>("LastCommanderHealth")};
    // In the order of DailyMissionBattleType.
    constexpr std::string_view Missions[] = {"EliminateUnits", "SurviveDuration", "SurviveWaves",
                                             "SurviveWavesAndBoss"};
    for (const Table::Row& row : Table("MissionHealth")) {
        for (size_t type = 0; type < std::size(Missions); ++type) {
            player.healthInMission[type].Add({.time = row.Get<float>("Rank"), .value = row.Get<float>(Missions[type])});
        }
    }
    for (const auto& [type, stance] : Stances) {
        player.animations.push_back({std::string(NameOf(type)), type, WalkerStatesOf(stance)});
    }

    Object& soldiers = AddItem<Soldiers>(database, "Soldiers", DatabaseId(Single::Soldiers)).object();
    for (const Table::Row& row : Table("Soldiers")) AddSoldier(soldiers, row);
}

} // namespace Olvex::Content
