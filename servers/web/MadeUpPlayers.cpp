/*
 * Fills a database with made-up squads and players, unless it already has such players. A player's
 * place, from 0 for the weakest to 99, determines everything about him: name, rank, league, medals
 * and squad. MakePlayer builds the record from it, and Settle stores that record together with
 * columns that repeat its main values. Squads are inserted before the players who are put into
 * them.
 */
#include "servers/web/MadeUpPlayers.h"

#include <array>
#include <string>

#include "content/catalogue/MadeUpArmies.h"
#include "framework/io/SaveUtil.h"
#include "game/database/GameDatabase.h"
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

// Squads of six; the last players are in none.
constexpr std::array Squads = {"Iron Wolves",  "Night Hawks",  "Red Foxes",    "Stone Guard",
                               "Desert Storm", "Silent Boots", "Thunder Six",  "Arctic Bears",
                               "Steel Rain",   "Lost Patrol",  "Black Arrows", "Golden Lions",
                               "Wild Boars",   "River Ghosts", "Bold Eagles",  "Last Stand"};
// 16 squads of six take places 0 to 95, so the four strongest players, 96 to 99, stay without one.
constexpr size_t SquadSize = 6;

// Places count from the weakest, 0. Half of them lie in the first ranks, which players pass through quickly.
int RankAt(int place) {
    constexpr int Half = Count / 2;
    constexpr int MiddleRank = 20;
    // Multiplies before dividing, as the integer division would otherwise give 0. Places 0 to 49
    // cover ranks 1 to 19: place 49 gets 1 + 49 * 19 / 50 = 19.
    if (place < Half) return 1 + place * (MiddleRank - 1) / Half;
    // Dividing by Half - 1 lets the last place reach exactly MaxRank, while place 50 starts at 20.
    return MiddleRank + (place - Half) * (Game::GameDatabase::MaxRank - MiddleRank) / (Half - 1);
}

std::shared_ptr<Game::UserData> MakePlayer(const Content::MadeUpArmies& armies, int place) {
    const auto index = static_cast<size_t>(place);
    // The shift by index / 20 also makes all 100 names different: place 0 is Arash Falcon and
    // place 20 Arash Stone. Without it both would be Arash Falcon, since 20 is a multiple of 5.
    const std::string name =
        std::string(FirstNames[index % FirstNames.size()]) + " " +
        Surnames[(index + index / FirstNames.size()) % Surnames.size()]; // neighbours differ in both
    const std::shared_ptr<Game::UserData> player = armies.Make(name, RankAt(place), static_cast<uint32_t>(place));
    player->userId = std::to_string(1'000'001 + place);
    // Leagues rise with the place, from 1 up to Champion.
    player->currentLeague = static_cast<LeagueId>(1 + place * static_cast<int>(LeagueId::Champion) / Count);
    // Scatters the medals over 0 to 49 regardless of strength: place 7 has 49, place 8 has 6.
    player->medals = place * 7 % 50;
    player->allTimeMedals = 40 + 30 * place;
    return player;
}

} // namespace

void MadeUpPlayers::Settle(Database& database) {
    // A single made-up player is enough to stop here, so changes to the tables above don't reach a
    // database that is already filled.
    if (database.AskOne("SELECT 1 FROM players WHERE made_up")) return;
    const auto squadId = [](size_t squad) { return std::to_string(1'001 + squad); };
    for (size_t squad = 0; squad < Squads.size(); ++squad) {
        database.Run("INSERT INTO squads (id, made_up, name, icon) VALUES (?, 1, ?, ?)",
                     {squadId(squad), std::string(Squads[squad]), squad + 1});
    }
    // Created after the check, so the catalogue is loaded only when players are really to be made.
    const Content::MadeUpArmies armies;
    for (int place = 0; place < Count; ++place) {
        const std::shared_ptr<Game::UserData> player = MakePlayer(armies, place);
        const std::string& id = player->userId();
        database.Run(
            "INSERT INTO players (id, made_up, name, data, info, power, xp, rank, league, medals, all_medals)"
            " VALUES (?, 1, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
            {id, player->playerName(), SaveUtil::SaveToBinaryContent(player),
             SaveUtil::SaveToBinaryContent(player->info), player->allPower(), player->xp(), player->rank(),
             player->currentLeague(), player->medals(), player->allTimeMedals()});

        const auto index = static_cast<size_t>(place);
        const size_t squad = index / SquadSize;
        if (squad >= Squads.size()) continue;
        // Places rise with strength, so the last of each six leads: 5, 11, 17 and so on.
        const bool leads = index % SquadSize == SquadSize - 1; // the strongest
        database.Run("UPDATE players SET squad = ?, degree = ?, squad_points = ? WHERE id = ?",
                     {squadId(squad), leads ? SquadDegree::Leader : SquadDegree::Private, place * 13 % 40, id});
    }
}

} // namespace Olvex::Servers
