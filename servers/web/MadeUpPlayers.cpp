#include "servers/web/MadeUpPlayers.h"

#include <array>
#include <string>

#include "framework/io/SaveUtil.h"
#include "game/state/UnitNames.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/LeagueId.h"
#include "game/wire/service/Enumerations.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

using Framework::IO::SaveUtil;
using Zub::Service::LeagueId;
using Zub::Service::SquadDegree;

namespace {

constexpr int Count = 100;
constexpr std::array FirstNames = {"Arash", "Babak",  "Carlos", "Dara",  "Elena", "Farid", "Grace",
                                   "Hamid", "Ivan",   "Jamal",  "Kaveh", "Lena",  "Mina",  "Navid",
                                   "Omid",  "Parisa", "Reza",   "Sara",  "Tomas", "Yara"};
constexpr std::array Surnames = {"Falcon", "Stone", "Ranger", "Storm", "Wolf"};

// The units in the order in which armies of growing strength have them.
constexpr std::array Units = {
    Game::UnitNames::DefenderRifleSoldier,   Game::UnitNames::ExplosiveGrenadeSoldier,
    Game::UnitNames::RusherShotgun,          Game::UnitNames::ShooterLMGSoldier,
    Game::UnitNames::DefenderShotgunSoldier, Game::UnitNames::ShooterSniperSoldier,
    Game::UnitNames::ExplosiveRpgSoldier,    Game::UnitNames::RusherShield,
};

// Squads of six; the last players are in none.
constexpr std::array Squads = {"Iron Wolves",  "Night Hawks",  "Red Foxes",    "Stone Guard",
                               "Desert Storm", "Silent Boots", "Thunder Six",  "Arctic Bears",
                               "Steel Rain",   "Lost Patrol",  "Black Arrows", "Golden Lions",
                               "Wild Boars",   "River Ghosts", "Bold Eagles",  "Last Stand"};
constexpr size_t SquadSize = 6;

struct Strength {
    explicit Strength(int place) : place(place) {}

    int place; // from the weakest, 0

    int power() const { return 1'000 + 250 * place + 8 * place * place; }
    int64_t xp() const { return 3'000 + int64_t{400} * place * place; }
    int medals() const { return place * 7 % 50; }
    int allMedals() const { return 40 + 30 * place; }
    LeagueId league() const { return static_cast<LeagueId>(1 + place * 19 / Count); }
    uint8_t rank() const { return static_cast<uint8_t>(1 + place / 2); }
    uint8_t level() const { return static_cast<uint8_t>(1 + place / 10); }
    size_t units() const { return std::min<size_t>(Units.size(), 3 + static_cast<size_t>(place) / 10); }
};

std::shared_ptr<Game::UserInfo> MakeInfo(const Strength& strength) {
    auto info = std::make_shared<Game::UserInfo>();
    std::vector<Game::UnitState> states;
    for (size_t i = 0; i < strength.units(); ++i) {
        Game::UnitState& state = states.emplace_back();
        state.id = static_cast<uint8_t>(Units[i]);
        state.tier = 1;
        state.level = strength.level();
        state.power = strength.power() / static_cast<int>(strength.units());
    }
    info->units = states;
    info->Validate();
    return info;
}

std::shared_ptr<Game::UserData> MakeData(const std::string& id, const std::string& name, const Strength& strength) {
    auto data = std::make_shared<Game::UserData>();
    data->userId = id;
    data->playerName = name;
    data->xp = strength.xp();
    data->rank = strength.rank();
    data->allPower = strength.power();
    data->currentLeague = strength.league();
    data->medals = strength.medals();
    data->allTimeMedals = strength.allMedals();
    data->selectedCharacter = static_cast<uint8_t>(1 + strength.place % 3);
    data->primaryWeapon = 1; // the weapons that everybody has
    data->specialWeapon = 31;
    data->explosiveWeapon = 51;
    data->handGunWeapon = 91;
    std::vector<uint8_t> units(Game::UserData::UnitSlots);
    for (size_t i = 0; i < strength.units(); ++i) units[i] = static_cast<uint8_t>(Units[i]);
    data->selectedUnits = units;
    data->Validate();
    return data;
}

} // namespace

void MadeUpPlayers::Settle(Database& database) {
    if (database.AskOne("SELECT 1 FROM players WHERE made_up")) return;
    const auto squadId = [](size_t squad) { return std::to_string(1'001 + squad); };
    for (size_t squad = 0; squad < Squads.size(); ++squad) {
        database.Run("INSERT INTO squads (id, made_up, name, icon) VALUES (?, 1, ?, ?)",
                     {squadId(squad), std::string(Squads[squad]), squad});
    }
    for (int place = 0; place < Count; ++place) {
        const Strength strength(place);
        const auto index = static_cast<size_t>(place);
        const std::string id = std::to_string(1'000'001 + place);
        const std::string name =
            std::string(FirstNames[index % FirstNames.size()]) + " " + Surnames[index / FirstNames.size()];
        database.Run(
            "INSERT INTO players (id, made_up, name, data, info, power, xp, rank, league, medals, all_medals)"
            " VALUES (?, 1, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            {id, name, SaveUtil::SaveToBinaryContent(MakeData(id, name, strength)),
             SaveUtil::SaveToBinaryContent(MakeInfo(strength)), strength.power(), strength.xp(), strength.rank(),
             strength.league(), strength.medals(), strength.allMedals()});

        const size_t squad = index / SquadSize;
        if (squad >= Squads.size()) continue;
        const bool leads = index % SquadSize == SquadSize - 1; // the strongest
        database.Run("UPDATE players SET squad = ?, degree = ?, squad_points = ? WHERE id = ?",
                     {squadId(squad), leads ? SquadDegree::Leader : SquadDegree::Private, place * 13 % 40, id});
    }
}

} // namespace Olvex::Servers
