/*
 * Creates a population of made-up players and squads once, then moves their records forward
 * whenever it is asked to. Settle stores squads first, then players with their starting totals,
 * and finally gives degrees, which needs both to be there. CatchUp picks the players whose next
 * battle is due and hands each row to Live, which asks Career for the battles of several time
 * spans and writes the results back. No battle is stored singly: the column lived_until marks how
 * far a life has been counted, and season results are worked out afresh from the player's number.
 * Squad points leave out the time a player spent as a hostage.
 */
#include "servers/web/madeup/MadeUpPlayers.h"

#include <algorithm>
#include <array>
#include <string>

#include "content/catalogue/MadeUpArmies.h"
#include "framework/io/SaveUtil.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/wire/LeagueDesc.h"
#include "game/wire/service/SquadRecords.h"
#include "servers/web/Players.h"
#include "servers/web/Seasons.h"
#include "servers/web/madeup/Chance.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

using Framework::IO::SaveUtil;
using Game::UserData;
using Game::UserInfo;
using Zub::Service::LeagueDesc;
using Zub::Service::LeagueId;
using Zub::Service::SquadDegree;
using Bytes = Database::Bytes;

namespace {

// Tied to the numbers further down: 22 in the first squad, 18 without a squad and 15 squads of 4
// make 100. The names also just suffice, since 20 first names times 5 surnames give 100 pairs.
// Whoever changes one of these must check the others.
constexpr int Count = 100;
// Male names, since most soldiers that they can be wear a beard.
constexpr std::array FirstNames = {"Arash", "Babak",  "Carlos", "Dara",  "Emil",  "Farid", "Goran",
                                   "Hamid", "Ivan",   "Jamal",  "Kaveh", "Leon",  "Milan", "Navid",
                                   "Omid",  "Parviz", "Reza",   "Samir", "Tomas", "Yusuf"};
constexpr std::array Surnames = {"Falcon", "Stone", "Ranger", "Storm", "Wolf"};

// ---- Squads: two in each division, from the weakest to the strongest ----

struct Squad {
    const char* name;
    int minMedals;  // to join
    bool asksFirst; // players who ask to join must be accepted
    // In degrees, longitude first; negative values lie west and south.
    double longitude, latitude;
    const char* message;
};
// The index is the squad's number, from which its id, icon and division follow, and which SquadOf
// returns. Moving an entry therefore gives it other members and another division, and a new entry
// needs players to fill it.
constexpr std::array<Squad, 16> Squads = {{
    {"Iron Wolves", 0, false, 51.4, 35.7, "The first squad of many. There is hardly a bunk left!"},
    {"Night Hawks", 0, false, 59.6, 36.3, "New here? So are we. Play every day and ask whatever you like."},
    {"Red Foxes", 0, true, 46.3, 38.1, "کوچک اما زیرک. سلام کن تا در را باز کنیم."},
    {"Stone Guard", 150, false, 52.5, 29.6,
     "سنگر را رها نمی‌کنیم. روزی یک برد از هر نفر کافی است."},
    {"Desert Storm", 0, false, 55.3, 25.2, "From the Gulf to the dunes: relaxed, but never last."},
    {"Silent Boots", 300, true, 13.4, 52.5, "No noise, many medals. Evenings, Central European time."},
    {"Thunder Six", 0, false, 29.0, 41.0, "Six friends who needed more friends. Cards for everybody!"},
    {"Arctic Bears", 400, false, 24.9, 60.2, "Cold heads win. Donate a card before you take two."},
    {"Steel Rain", 0, true, -46.6, -23.5, "Machines first. Tell us your best unit when you ask."},
    {"Lost Patrol", 600, false, 77.2, 28.6, "We never found the way home, so we conquered this place."},
    {"Black Arrows", 0, false, -3.7, 40.4, "Straight to the next division. Everybody may come along."},
    {"Golden Lions", 900, true, 51.7, 32.7, "نصف جهان مال ماست! اول جوخه، بعد خودت."},
    {"Wild Boars", 0, false, 139.7, 35.7, "Head down and forward! No rules but one: no idle weeks."},
    {"River Ghosts", 1'200, false, 48.7, 31.3,
     "ما را نمی‌بینی تا دیر شود. برای روز آخر فصل آماده‌ای؟"},
    {"Bold Eagles", 1'500, true, -0.1, 51.5, "Top ten or nothing. We train together before a squad war."},
    {"Last Stand", 2'000, true, 49.6, 37.3, "The best of the best. Show us your medals, then we talk."},
}};
constexpr int SquadsInDivision = 2;
// FoundSquads steps through the emblems by 37, which shares no factor with 147, so all sixteen
// squads get different icons. Squad 4, for example, has 148 % 147 = 1 and thus icon 2.
constexpr int Emblems = 147;

// The weakest players fill the first squad up, so that one squad is full. All others have four members. Between them
// some players stay without a squad.
constexpr int Crowd = 22;
constexpr int SquadSize = 4;
constexpr int Free = 18;
// Not 0, because that is the number of the first squad.
constexpr int Nowhere = -1;

// Behind the crowd every fourth place stays free until 18 are given out; the rest are packed in
// fours. To find the squad, the free places passed so far are subtracted. Places 23, 24, 25 and 27
// become 0 to 3 and form squad 1, while 22 and 26 stay free. The last place, 99, gives (77 - 18) /
// 4 = 14 and so squad 15. Without the limit in std::min, the places behind the last free one would
// be moved too far.
int SquadOf(int place) {
    if (place < Crowd) return 0;
    const int after = place - Crowd;
    if (after % 4 == 0 && after / 4 < Free) return Nowhere;
    return 1 + (after - std::min(after / 4 + 1, Free)) / SquadSize;
}

// The degrees of a squad's members, from the strongest to the weakest.
constexpr std::array Degrees = {SquadDegree::Leader,  SquadDegree::CoLeader, SquadDegree::Captain,
                                SquadDegree::Private, SquadDegree::Sergeant, SquadDegree::Corporal};

// Squad 0 has the id 1001 and squad 15 has 1016. Players and squads are linked by this text, so
// both sides must take it from here.
std::string IdOf(int squad) { return std::to_string(1'001 + squad); }

// A squad whose id is already there keeps its row, since the insertion is ignored then. Divisions
// count from 1: squads 0 and 1 are in division 1, squads 14 and 15 in division 8.
void FoundSquads(Database& database) {
    for (int number = 0; number < static_cast<int>(Squads.size()); ++number) {
        const Squad& squad = Squads[static_cast<size_t>(number)];
        database.Insert("INSERT OR IGNORE INTO squads", {{"id", IdOf(number)},
                                                         {"made_up", true},
                                                         {"name", std::string(squad.name)},
                                                         {"icon", 1 + number * 37 % Emblems},
                                                         {"message", std::string(squad.message)},
                                                         {"longitude", squad.longitude},
                                                         {"latitude", squad.latitude},
                                                         {"min_medals", squad.minMedals},
                                                         {"asks_first", squad.asksFirst},
                                                         {"division", 1 + number / SquadsInDivision},
                                                         {"won_seasons", number * 5 % 7}});
    }
}

// Needs the players to be stored with their squad and power, because the order by power decides
// who gets which degree. Only made-up members are counted and changed.
void FillSquads(Database& database) {
    for (int squad = 0; squad < static_cast<int>(Squads.size()); ++squad) {
        size_t place = 0;
        for (const Database::Row& player :
             database.Ask("SELECT id FROM players WHERE squad = ? AND made_up ORDER BY power DESC", {IdOf(squad)})) {
            // A squad of four uses the first four degrees, so its weakest member is a private. In
            // the crowd of 22 the first six get one degree each and the other 16 become privates.
            const SquadDegree degree = place < Degrees.size() ? Degrees[place] : SquadDegree::Private;
            database.Run("UPDATE players SET degree = ? WHERE id = ?", {degree, player["id"].As<std::string>()});
            ++place;
        }
    }
}

// ---- Players, numbered by strength from 0, the weakest ----

// Half of the players are below rank 20, since real players pass the first ranks quickly and need opponents there.
int RankAt(int place) {
    // Each half has a scale of its own. Place 0 gets rank 1 and place 49 gets 1 + 49 * 19 / 50 =
    // 19. Place 50 starts at 20, and the divisor Half - 1 lets place 99 reach MaxRank exactly.
    constexpr int Half = Count / 2;
    constexpr int MiddleRank = 20;
    if (place < Half) return 1 + place * (MiddleRank - 1) / Half;
    return MiddleRank + (place - Half) * (Game::GameDatabase::MaxRank - MiddleRank) / (Half - 1);
}

// Everything here follows from the place, which also goes to the armies as the last argument. The
// caller adds the squad and the columns of the table.
std::shared_ptr<UserData> MakePlayer(const Content::MadeUpArmies& armies, int place) {
    const auto index = static_cast<size_t>(place);
    // As 20 is a multiple of 5, the plain index would give places 0 and 20 the same surname.
    // Adding index / 20 shifts it with each round of first names: place 0 is Arash Falcon, place
    // 20 is Arash Stone.
    const std::string name =
        std::string(FirstNames[index % FirstNames.size()]) + " " +
        Surnames[(index + index / FirstNames.size()) % Surnames.size()]; // so that neighbours differ in both names
    const std::shared_ptr<UserData> player = armies.Make(name, RankAt(place), static_cast<uint32_t>(place));
    player->userId = std::to_string(1'000'001 + place);
    // The leagues are spread evenly from 1 upwards. Since the place stays below Count, the
    // quotient stays below Champion and the sum never exceeds it.
    player->currentLeague = static_cast<LeagueId>(1 + place * static_cast<int>(LeagueId::Champion) / Count);
    player->allTimeMedals = 40 + 30 * place;
    return player;
}

// ---- Their records ----

template <class Record>
Record Read(const Database::Row& player, const char* column) {
    Record record;
    SaveUtil::LoadFromBinaryContent(player[column].As<Bytes>(), record);
    return record;
}

// The totals are set from the whole life, not added to, so counting twice changes nothing. Each is
// the number of battles times an average that belongs to the player: 100 battles with 12 kills
// each give 1200 kills.
void CountBattles(Game::Statistics& stats, int64_t number, const Campaign& life) {
    // Both limits can be drawn, hence the + 1. The keys of the draw are the player's number and a
    // negative constant for each quantity; being negative, they can't coincide with the days by
    // which donations are drawn.
    const auto between = [number](int64_t what, int least, int most) {
        return least + DrawOf({number, what}, static_cast<size_t>(most - least + 1));
    };
    using namespace Habits;
    const int battles = life.wins + life.losses;
    stats.totalBattles = battles;
    stats.totalLoses = life.losses;
    stats.kills = battles * between(-1, FewestKills, MostKills);
    stats.accuracy = between(-2, LeastAccuracy, BestAccuracy);
    stats.unitDeployed = battles * between(-3, FewestUnits, MostUnits);
    // A player without a favourite card keeps the count he has.
    if (stats.favoriteWarcard() != 0) stats.warcardsPlayed = battles * between(-4, FewestCards, MostCards);
    stats.timePlayed = battles * BattleSeconds;
    // A record, so it may only rise.
    stats.bestMedals = std::max(stats.bestMedals(), life.medals);
}

// What a player lends his squad on a day: some of his cards, and on every third day his own commander.
Zub::Service::WarcardData DonationOf(const UserData& player, int64_t number, int64_t day) {
    Zub::Service::WarcardData donation;
    const std::vector<uint8_t>& cards = player.warcardDeck()->warcards();
    if (cards.empty()) return donation;
    // The number shifts the cycle, so that players don't all lend their commanders on the same
    // day. Player 7 lends his on day 20000, as 20007 divides by 3, but not on the next two days.
    donation.donatedBuddy = (day + number) % Habits::FigureDays == 0;
    // From none to three cards. The same card can be drawn more than once, as each draw is made
    // from the whole deck.
    const int count = DrawOf({number, day}, Habits::MostDonations + 1);
    for (int i = 0; i < count; ++i) {
        donation.donatedCards[static_cast<size_t>(i)] =
            cards[static_cast<size_t>(DrawOf({number, day, i}, cards.size()))];
    }
    return donation;
}

// Replaces what was lent before, even if nothing is lent today.
void Donate(Database& database, const UserData& player, int64_t number, int64_t day) {
    const Zub::Service::WarcardData donation = DonationOf(player, number, day);
    database.Run("UPDATE players SET donated_buddy = ?, donated_cards = ? WHERE number = ?",
                 {donation.donatedBuddy, Bytes(donation.donatedCards.begin(), donation.donatedCards.end()), number});
}

// Expects a row as CatchUp selects it, with the limits of the seasons beside the player's own
// columns.
void Live(Database& database, const Database::Row& player, int64_t now) {
    const int64_t number = player["number"];
    const Career career(number);
    // Cuts a season off at the present, so that battles still to come aren't counted yet.
    const auto season = [&](const char* start, const char* end) {
        return Span{player[start], std::min<int64_t>(player[end], now)};
    };
    const int64_t livedUntil = player["lived_until"];
    // The life goes on from the stored totals and streaks and adds only the battles since
    // lived_until. The seasons below are instead counted from their beginning each time, so they
    // need no stored score and start anew with a new season.
    const Campaign life =
        career.In({livedUntil, now}, {player["wins"],
                                      player["losses"],
                                      player["all_medals"],
                                      {player["win_streak"], player["top_win_streak"]},
                                      {player["absolute_win_streak"], player["top_absolute_win_streak"]}});
    const Campaign league = career.In(season("league_start", "league_end"));
    const Campaign streaks = career.In(season("streaks_start", "streaks_end"));
    const std::string squad = player["squad"];
    // Without a squad the joined division columns are empty, so they must not be read.
    const int points =
        squad.empty() ? 0 : MadeUpPlayers::SquadPointsIn(database, player, season("division_start", "division_end"));

    // The records are read, changed and written back whole, which keeps everything in them that
    // isn't set here. Some values are stored both in the record and in a column of their own, and
    // the two must be written together to agree.
    auto data = Read<UserData>(player, "data");
    data.medals = league.medals;
    data.allTimeMedals = life.medals;
    data.winstreak = life.streak.now;
    data.absWinstreak = life.absolute.now;
    data.squadId = squad;
    data.squadName = player["squad_name"];
    data.squadPoints = points;

    auto info = Read<UserInfo>(player, "info");
    CountBattles(info.stats, number, life);
    info.stats.leagueBattles = league.wins + league.losses;
    info.stats.leagueLoses = league.losses;

    // The new lived_until must be saved together with the totals: if it stayed behind, the same
    // battles would be added again next time. Reputation never falls; 23 victories give at least
    // 23 / 5 = 4. The new next_turn keeps CatchUp away from this player until his next battle.
    database.Update("UPDATE players",
                    {{"data", SaveUtil::SaveToBinaryContent(data)},
                     {"info", SaveUtil::SaveToBinaryContent(info)},
                     {"wins", life.wins},
                     {"losses", life.losses},
                     {"all_medals", life.medals},
                     {"medals", league.medals},
                     {"squad_points", points},
                     {"win_streak", life.streak.now},
                     {"top_win_streak", life.streak.best},
                     {"absolute_win_streak", life.absolute.now},
                     {"top_absolute_win_streak", life.absolute.best},
                     {"best_win_streak", streaks.streak.best},
                     {"best_absolute_win_streak", streaks.absolute.best},
                     {"reputation", std::max<int>(player["reputation"], life.wins / Habits::WinsForReputation)},
                     {"active_until", career.LastBattle(now)},
                     {"lived_until", now},
                     {"next_turn", career.NextBattle(now)}},
                    "number", number);

    const int64_t today = now / Habits::TimeSpan::TicksPerDay;
    // Once a day at most, with the first battles counted on that day. Days that were skipped get
    // no donations of their own.
    if (today != livedUntil / Habits::TimeSpan::TicksPerDay) Donate(database, data, number, today);
}

} // namespace

// One made-up player in the table is enough to end this at once, so it can be called whenever the
// service starts.
void MadeUpPlayers::Settle(Database& database) {
    if (database.AskOne("SELECT 1 FROM players WHERE made_up = 1 LIMIT 1")) return;
    FoundSquads(database);
    const Content::MadeUpArmies armies;
    for (int place = 0; place < Count; ++place) {
        const std::shared_ptr<UserData> player = MakePlayer(armies, place);
        const Game::Statistics& stats = player->info->stats;
        const int squad = SquadOf(place);
        // Victories and defeats begin with what the generated statistics claim, so that later
        // totals build on them. Setting lived_until into the past gives each player eight days of
        // battles when he is first caught up.
        database.Insert("INSERT INTO players", {{"id", player->userId()},
                                                {"made_up", true},
                                                {"name", player->playerName()},
                                                {"data", SaveUtil::SaveToBinaryContent(player)},
                                                {"info", SaveUtil::SaveToBinaryContent(player->info)},
                                                {"power", player->allPower()},
                                                {"xp", player->xp()},
                                                {"rank", player->rank()},
                                                {"league", player->currentLeague()},
                                                {"all_medals", player->allTimeMedals()},
                                                {"wins", std::max(stats.totalBattles() - stats.totalLoses(), 0)},
                                                {"losses", stats.totalLoses()},
                                                {"squad", squad == Nowhere ? std::string() : IdOf(squad)},
                                                {"lived_until", Players::now() - Habits::Past}});
    }
    // Only now, since degrees depend on the power of all members of a squad.
    FillSquads(database);
}

void MadeUpPlayers::CatchUp(Database& database) {
    const int64_t now = Players::now();
    // The squad and its division are joined loosely, because players without a squad must be
    // caught up too. A league season is required: without one the player is left out. The streak
    // season is joined by its kind alone, so there must be just one such row, or a player would
    // come up several times.
    for (const Database::Row& player : database.Ask(
             "SELECT players.*, squads.name AS squad_name, leagues.start_time AS league_start,"
             " leagues.end_time AS league_end, streaks.start_time AS streaks_start, streaks.end_time AS streaks_end,"
             " divisions.start_time AS division_start, divisions.end_time AS division_end"
             " FROM players JOIN seasons AS leagues ON leagues.kind = ?1 AND leagues.id = league"
             " JOIN seasons AS streaks ON streaks.kind = ?2 LEFT JOIN squads ON squads.id = squad"
             " LEFT JOIN seasons AS divisions ON divisions.kind = ?3 AND divisions.id = division"
             " WHERE players.made_up = 1 AND next_turn <= ?4",
             {SeasonKind::League, SeasonKind::Streaks, SeasonKind::Division, now})) {
        Live(database, player, now);
    }
}

// Counts the span as given, without stopping at the present, and takes nothing but the number from
// the row. The result therefore doesn't depend on when the player was last caught up.
int MadeUpPlayers::MedalsIn(const Database::Row& player, Span season) {
    return Career(player["number"]).In(season).medals;
}

// Adds up the victories of the stretches in which he was free. For a season from day 0 to 10, a
// player who joined on day 2 and was a hostage from day 4 to 6 is credited with days 2 to 4 and 6
// to 10.
int MadeUpPlayers::SquadPointsIn(Database& database, const Database::Row& player, Span season) {
    const Career career(player["number"]);
    // Victories from before he joined this squad don't count for it.
    int64_t freeSince = std::max<int64_t>(season.from, player["squad_since"]);
    int wins = 0;
    for (const Database::Row& captivity : database.Ask(
             "SELECT since, until FROM captivities WHERE player = ? AND until > ? AND since < ? ORDER BY since",
             {player["id"].As<std::string>(), freeSince, season.to})) {
        // The captivities must come in order of time, as each one closes the free stretch that the
        // previous one opened. One that began before the first stretch gives a span that ends
        // before it starts, and this relies on Career finding no victories there.
        wins += career.In({freeSince, captivity["since"]}).wins;
        freeSince = captivity["until"];
    }
    // The stretch after the last captivity, or the whole span if there was none.
    wins += career.In({freeSince, season.to}).wins;
    // All victories are paid at the rate of the league in the row, whenever they were won.
    return wins * LeagueDesc::GetDesc(player["league"])->squadPointReward;
}

} // namespace Olvex::Servers
