#include "servers/web/Accounts.h"

#include <algorithm>
#include <random>

#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/TimeSpan.h"
#include "framework/core/Utility.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"
#include "game/state/player/Profile.h"
#include "game/state/player/Statistics.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using Engine::TimeSpan;
using Framework::IO::SaveUtil;

namespace {

constexpr int64_t FirstId = 1'000'000;                        // new players' ids are their numbers, counted from here
constexpr int64_t LostNumbers = 1'000;                        // left free after a loss, for players who may come back
constexpr int64_t DeviceTime = 90 * TimeSpan::TicksPerSecond; // how long a device counts as active after it has said so
constexpr int EndIsTold = 2; // the value of league_ended once the game was told of the end
constexpr int64_t CodeTime = 10 * TimeSpan::TicksPerMinute;
constexpr int MostAttempts = 5;                           // wrong codes for one address
constexpr int64_t MostExperience = 1'000'000'000'000'000; // a limit, so that the sum over a squad can't overflow

// The only fields of a player's two saved records that the service reads: the version and his rank, and his statistics.
struct Ranked {
    uint32_t version = 0;
    uint8_t rank = 0;

    static const Framework::IO::RecordTable& recordTable() {
        using namespace Framework::IO;
        static const RecordTableOf<Ranked, Framing::Exchanged> table(
            {{2, "ServerVersion", &Ranked::version}, {11, "Rank", &Ranked::rank}});
        return table;
    }
};
struct Experienced {
    Game::Statistics stats;

    static const Framework::IO::RecordTable& recordTable() {
        using namespace Framework::IO;
        static const RecordTableOf<Experienced, Framing::Exchanged> table({{11, "Stats", &Experienced::stats}});
        return table;
    }
};

template <class Record>
Record Read(const Bytes& saved) {
    Record record;
    try {
        SaveUtil::LoadFromBinaryContent(saved, record);
    } catch (const Engine::Error&) { // a damaged record is the game's own business, and counts as empty
    }
    return record;
}

// Medals of a season, or points for a squad: those of the running season and those of all time.
struct Won {
    int64_t now = 0;
    int64_t ever = 0;
};

// How many medals or points of ended seasons the game still includes in what it sends. It was told of the end, but may
// not have received that answer. `now` and `ever` grow together, so they only move apart when a season ends.
int64_t CountUnforgotten(int64_t old, const Won& stored, const Won& sent) {
    return std::clamp<int64_t>((stored.ever - stored.now) - (sent.ever - sent.now), 0, old);
}

std::string MakeCode() {
    std::random_device chance; // a code must not be guessable, so it doesn't come from the game's own random numbers
    return Engine::NumberText::ToText(std::uniform_int_distribution(0, 999'999)(chance), "D6");
}

} // namespace

Accounts::Accounts(Database& database, Players& players) : database_(database), players_(players) {
    const auto data = std::make_shared<Game::UserData>();
    data->playerName = Game::UserData::Fighter();
    data->Validate();
    newData_ = SaveUtil::SaveToBinaryContent(data);
    newInfo_ = SaveUtil::SaveToBinaryContent(Game::UserInfo::CreateUserInfo());
}

void Accounts::Offer(Methods& methods) {
    methods.Add("ConnectServer", *this, &Accounts::ConnectServer);
    methods.Add("GetInfo", *this, &Accounts::GetInfo);
    methods.Add("GetServerBusyState", *this, &Accounts::GetServerBusyState);
    methods.Add("RequestNewId", *this, &Accounts::RequestNewId);
    methods.Add("RestoreByMarketId", *this, &Accounts::RestoreByMarketId);
    methods.Add("ReportBazaarId", *this, &Accounts::ReportBazaarId);
    methods.Add("ValidateName", *this, &Accounts::ValidateName);
    methods.Add("ReportDeviceId", *this, &Accounts::ReportDeviceId);
    methods.Add("ActivateDevice", *this, &Accounts::ActivateDevice);
    methods.Add("DeactivateDevice", *this, &Accounts::DeactivateDevice);
    methods.Add("GetPlayerDataNew", *this, &Accounts::GetPlayerData);
    methods.Add("SavePlayerData", *this, &Accounts::SavePlayerData);
    methods.Add("GetPlayerInfo", *this, &Accounts::GetPlayerInfo);
    methods.Add("GetPlayerCurrency", *this, &Accounts::GetPlayerCurrency);
    methods.Add("RequestVCode", *this, &Accounts::RequestVCode);
    methods.Add("VerifyVCode", *this, &Accounts::VerifyVCode);
    methods.Add("DeleteSaveOnline", *this, &Accounts::DeleteSaveOnline);
}

// ---- The service ----

// The text that is stored under this id, such as the table of prices. Empty if there is none.
std::string Accounts::GetInfo(const std::string& id) {
    const Database::Row text = database_.AskOne("SELECT text FROM texts WHERE id = ?", {id});
    return text ? text["text"] : std::string();
}

// ---- Accounts and devices ----

std::string Accounts::RequestNewId(const RequestIdData& request) {
    return database_.AskOne(
        "INSERT INTO players (id, data, info, device, market, active_until, next_turn)"
        " SELECT ifnull(max(number), 0) + 1 + ?6, ?1, ?2, ?3, ?4, ?5, ?5 FROM players RETURNING id",
        {newData_, newInfo_, request.deviceId, request.market, Players::now(), FirstId})["id"];
}

void Accounts::TakeBack(const std::function<std::shared_ptr<Game::Profile>()>& findProfile) {
    if (database_.AskOne("SELECT 1 FROM players WHERE NOT made_up")) return;
    const std::shared_ptr<Game::Profile> profile = findProfile();
    const auto id = profile ? Engine::NumberText::TryParse<int64_t>(profile->userId()) : std::nullopt;
    if (!id || *id <= FirstId) return;
    const LeagueId league = std::clamp(profile->player()->currentLeague(), LeagueId::Rookie3, LeagueId::Champion);
    database_.Run(
        "INSERT OR IGNORE INTO players (number, id, data, info, league, next_turn, device_counter)"
        " VALUES (?, ?, ?, ?, ?, ?, ?)",
        {*id - FirstId + LostNumbers, profile->userId(), newData_, newInfo_, league, Players::now(),
         (profile->player()->serverVersion() >> 16) + LostNumbers}); // his other devices may have had later turns
}

RestoreIdData Accounts::RestoreByMarketId(const EnableSaveOnlineData& request) {
    if (request.marketId.empty()) return {};
    const Database::Row player = database_.AskOne("SELECT id FROM players WHERE market = ? AND market_id = ?",
                                                  {request.market, request.marketId});
    if (!player) return {};
    return {RestoreState::Found, player["id"]};
}

bool Accounts::ReportBazaarId(const BazaarIdData& request) {
    players_.Require(request.userId);
    database_.Run("UPDATE players SET market_id = ? WHERE id = ?", {request.bazaarId, request.userId});
    return true;
}

// Names may contain no control characters and no `<` or `>`, which begin and end the tags of formatted text.
ValidateNameData Accounts::ValidateName(const std::string& name) {
    ValidateNameData answer;
    for (const char c : name) {
        const bool valid = static_cast<unsigned char>(c) >= ' ' && c != '\x7F' && c != '<' && c != '>';
        (valid ? answer.validName : answer.invalidChars) += c;
    }
    if (answer.validName.find_first_not_of(' ') == std::string::npos) answer.validName.clear();
    return answer;
}

void Accounts::ReportDeviceId(const DeviceIdData& request) { players_.Require(request.userId); }

ActiveResult Accounts::ActivateDevice(const DeviceIdData& request) {
    const Database::Row player = database_.AskOne("SELECT * FROM players WHERE id = ?", {request.userId});
    // An unknown player may go on. GetPlayerData then tells his game that the account is gone, and it offers a new one.
    if (!player) return {request.userId, true, 1};

    const std::string device = player["device"];
    int32_t counter = player["device_counter"];
    if (device != request.deviceId && Players::IsOnline(player)) return {request.userId, false, 0};
    if (device != request.deviceId || counter == 0) ++counter;
    database_.Run("UPDATE players SET device = ?, device_counter = ?, active_until = ? WHERE id = ?",
                  {request.deviceId, counter, Players::now() + DeviceTime, request.userId});
    return {request.userId, true, counter};
}

bool Accounts::DeactivateDevice(const DeviceIdData& request) {
    players_.Require(request.userId);
    database_.Run("UPDATE players SET active_until = min(active_until, ?) WHERE id = ? AND device = ?",
                  {Players::now(), request.userId, request.deviceId});
    return true;
}

// ---- What is saved ----

PlayerLoadData Accounts::GetPlayerData(const GetPlayerDataRequest& request) {
    if (request.startUp && !request.marketId.empty()) {
        database_.Run("UPDATE players SET market = ?, market_id = ? WHERE id = ?",
                      {request.market, request.marketId, request.userId});
    }
    return request.startUp ? Tell(request.userId) : Load(request.userId, false);
}

// Subtracts the medals and points of ended seasons that the game still counts. Lost battles can't bring medals below 0.
PlayerLoadData Accounts::SavePlayerData(const PlayerSaveData& request) {
    const Database::Row before = database_.AskOne("SELECT * FROM players WHERE id = ?", {request.userId});
    if (!before) return {.state = PlayerState::NotFound};
    const Ranked sent = Read<Ranked>(request.data);
    // On a slow line it may come only after a newer one, even if it was the last (`force`) of another device.
    if (sent.version < Read<Ranked>(before["data"]).version) throw Refusal(409, "a newer record is stored");
    const auto pointsEver = [](const Bytes& info) { return Read<Experienced>(info).stats.allTimeSquadPoints(); };
    const int64_t storedPointsEver = pointsEver(before["info"]);
    const int64_t sentPointsEver = request.info.empty() ? storedPointsEver : pointsEver(request.info);
    const int64_t oldPoints = CountUnforgotten(before["old_squad_points"], {before["squad_points"], storedPointsEver},
                                               {request.squadPoints, sentPointsEver});
    const bool isCredible = request.medals <= request.allTimeMedals;
    const int64_t oldMedals = isCredible
                                  ? CountUnforgotten(before["old_medals"], {before["medals"], before["all_medals"]},
                                                     {request.medals, request.allTimeMedals})
                                  : 0;

    database_.Run(
        "UPDATE players SET name = ifnull(nullif(?, ''), name),"
        " data = ifnull(nullif(?, x''), data), info = ifnull(nullif(?, x''), info),"
        " rank = ?, power = ?, xp = ?, golds = ?, cash = ?, all_medals = max(?, 0),"
        " win_streak = iif(streaks_ended, 0, ?), absolute_win_streak = iif(streaks_ended, 0, ?) WHERE id = ?",
        {request.name, request.data, request.info, sent.rank, request.power,
         std::clamp<int64_t>(request.xp, 0, MostExperience), request.golds, request.cash, request.allTimeMedals,
         request.winStreak, request.absoluteWinStreak, request.userId});
    database_.Run(
        "UPDATE players SET best_win_streak = max(best_win_streak, win_streak),"
        " best_absolute_win_streak = max(best_absolute_win_streak, absolute_win_streak),"
        " top_win_streak = max(top_win_streak, win_streak),"
        " top_absolute_win_streak = max(top_absolute_win_streak, absolute_win_streak),"
        " medals = max(?1 - ?2, 0), old_medals = ?2, squad_points = max(?3 - ?4, 0), old_squad_points = ?4,"
        " league_ended = iif(league_ended = ?5 AND ?2 = 0, 0, league_ended) WHERE id = ?6",
        {request.medals, oldMedals, request.squadPoints, oldPoints, EndIsTold, request.userId});
    PromoteRookie(request.userId);
    return Tell(request.userId);
}

// Rookies move up as soon as they have enough medals, and keep those as long as they are rookies. The first league with
// seasons begins with none, or a newcomer would win it without a battle.
void Accounts::PromoteRookie(const std::string& userId) {
    const Database::Row player = database_.AskOne("SELECT league, medals FROM players WHERE id = ?", {userId});
    if (!player) return;
    const LeagueDesc* league = LeagueDesc::GetDesc(player["league"]);
    while (AreRookies(league->id) && player["medals"].As<int>() >= league->advanceValue) {
        league = LeagueDesc::GetDesc(static_cast<LeagueId>(static_cast<int>(league->id) + 1));
    }
    if (league->id == player["league"].As<LeagueId>()) return;
    database_.Run("UPDATE players SET league = ? WHERE id = ?", {league->id, userId});
    if (!AreRookies(league->id)) players_.ForgetMedals(userId);
}

// The answer to the player's own game. That the win streaks have ended is told once; that his league's season has ended
// is told in each answer until an upload shows that the game has dropped that season's medals (`old_medals`).
PlayerLoadData Accounts::Tell(const std::string& userId) {
    PlayerLoadData answer = Load(userId, true);
    database_.Run(
        "UPDATE players SET league_ended = iif(old_medals > 0, ?, 0), streaks_ended = 0"
        " WHERE id = ? AND (league_ended OR streaks_ended)",
        {EndIsTold, userId});
    return answer;
}

PlayerLoadData Accounts::Load(const std::string& userId, bool isOwn) {
    const Database::Row player = database_.AskOne("SELECT * FROM players WHERE id = ?", {userId});
    if (!player) return {.state = PlayerState::NotFound};
    return {
        .leagueId = player["league"],
        .medals = player["medals"],
        .totalMedals = player["all_medals"],
        .squadId = player["squad"],
        .squadPoints = player["squad_points"],
        .name = player["name"],
        .data = player["data"],
        .info = isOwn ? player["info"].As<Bytes>() : Players::InventoryOf(player),
        .maxChangeNameCounter = HighestChangePrice,
        .winStreak = player["win_streak"],
        .resetLeague = player["league_ended"],
        .resetWinstreak = player["streaks_ended"],
        .maxWinStreakBug = 100,
        .absoluteWinStreak = player["absolute_win_streak"],
        .sendG = true,
    };
}

PlayerInfoData Accounts::GetPlayerInfo(const std::string& userId) {
    const Database::Row player = database_.AskOne("SELECT info FROM players WHERE id = ?", {userId});
    if (!player) return {.state = PlayerState::NotFound};
    return {.info = Players::InventoryOf(player)};
}

PlayerCurrencyData Accounts::GetPlayerCurrency(const std::string& userId) {
    const Database::Row player = players_.Require(userId);
    return {userId, player["golds"], player["cash"]};
}

// ---- The cloud save ----

// Addresses are stored in lower case, since a phone's keyboard begins a text with a capital letter. Earlier versions
// took "Sara@" and "sara@" for two. If two players have them, the address opens the account that was played last.
Database::Row Accounts::OwnerOf(const std::string& email) {
    return database_.AskOne(
        "SELECT id FROM players WHERE email = ?1 OR id = (SELECT heir FROM heirs WHERE owner = ?1)"
        " ORDER BY email = ?1 DESC, active_until DESC",
        {Engine::ToLower(email)});
}

// Sends a code to an address. A player without an account may only ask for an address that belongs to one.
bool Accounts::RequestVCode(const EnableSaveOnlineData& request) {
    if (!Framework::Utility::IsEmailValid(request.email)) return false;
    if (!players_.Exists(request.userId) && !OwnerOf(request.email)) return false;
    database_.Run(
        "INSERT INTO mails (email, code, valid_until) VALUES (?, ?, ?)"
        " ON CONFLICT DO UPDATE SET code = excluded.code, valid_until = excluded.valid_until",
        {Engine::ToLower(request.email), MakeCode(), Players::now() + CodeTime});
    return true;
}

SaveOnlineResultData Accounts::VerifyVCode(const EnableSaveOnlineData& request) {
    const int64_t now = Players::now();
    const std::string email = Engine::ToLower(request.email);
    database_.Run("UPDATE mails SET attempts = 0 WHERE email = ? AND forgiven <= ?", {email, now});
    const int used = database_.Run(
        "UPDATE mails SET code = '' WHERE email = ? AND code = ? AND code <> '' AND valid_until > ? AND attempts < ?",
        {email, request.saveToken, now, MostAttempts});
    if (used == 0) {
        database_.Run(
            "UPDATE mails SET forgiven = iif(attempts = 0, ?, forgiven), attempts = attempts + 1 WHERE email = ?",
            {now + AttemptsTime, email});
        return {.error = SaveOnlineErrorType::InvalidCode};
    }

    if (const Database::Row owner = OwnerOf(email)) {
        const std::string id = owner["id"];
        // If he has two addresses, this is now the one that he may have to leave to the other player.
        database_.Run("UPDATE OR REPLACE heirs SET owner = (SELECT email FROM players WHERE id = heir) WHERE owner = ?",
                      {email});
        database_.Run("UPDATE players SET email = ? WHERE id = ?", {email, id});
        database_.Run("INSERT OR REPLACE INTO heirs SELECT ?, id FROM players WHERE id = ?", {id, request.userId});
        return {.userId = id};
    }
    if (!players_.Exists(request.userId)) return {.error = SaveOnlineErrorType::SaveGameNotFound};
    database_.Run("UPDATE players SET email = ? WHERE id = ?", {email, request.userId});
    return {.userId = request.userId};
}

// Separates the player's account from his e-mail address. If others have entered a code for it meanwhile, the last of
// them gets it. Whoever has another one keeps that, and gets this one beside it if he has only just entered the code.
bool Accounts::DeleteSaveOnline(const std::string& userId) {
    const std::string email = players_.Require(userId)["email"];
    if (email.empty()) return false;
    database_.Run(
        "UPDATE OR REPLACE heirs SET owner = ?1 WHERE owner = ?2"
        " AND heir IN (SELECT id FROM players WHERE email NOT IN ('', ?1))"
        " AND EXISTS (SELECT 1 FROM mails WHERE email = ?1 AND valid_until > ?3)",
        {email, userId, Players::now()});
    database_.Run("UPDATE players SET email = ? WHERE email = '' AND id = (SELECT heir FROM heirs WHERE owner = ?)",
                  {email, userId});
    database_.Run("UPDATE players SET email = '' WHERE id = ?", {userId});
    database_.Run("DELETE FROM heirs WHERE owner = ?", {userId});
    return true;
}

} // namespace Olvex::Servers
