// Devices, accounts and the cloud save. Byte arrays named `data` are a player's UserData, those named `info` the
// UserInfo, as SaveUtil::SaveToBinaryContent writes them; none is empty.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/wire/LeagueId.h"
#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct RequestIdData {
    MarketType market = MarketType::Global;
    std::string deviceId;

    static const ServerEncoding::WireTable& wireTable();
};

struct DeviceIdData {
    std::string userId;
    std::string deviceId;
    int32_t counter = 0; // of an earlier ActiveResult, when activating again; else 0

    static const ServerEncoding::WireTable& wireTable();
};

struct ActiveResult {
    std::string userId;
    bool ok = false;     // the device is activated for this user
    int32_t counter = 0; // stays the same while the device is the active one

    static const ServerEncoding::WireTable& wireTable();
};

struct GetPlayerDataRequest {
    std::string userId;
    bool startUp = false; // it is the player's own record
    std::string deviceId;
    int32_t version = 0;                    // of the build
    bool ib = false;                        // it is the opponent of a ranked battle
    MarketType market = MarketType::Global; // only with the player's own record, like the next
    std::string marketId;                   // the account in the store's games service

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerLoadData {
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // of this season
    int32_t totalMedals = 0;
    PlayerState state = PlayerState::Normal;
    int64_t stateEndTime = 0; // of a ban: a date's binary form
    std::string squadId;
    int32_t squadPoints = 0;
    std::string name; // replaces the player's when not empty
    std::vector<uint8_t> data;
    std::vector<uint8_t> info;
    uint8_t maxChangeNameCounter = 0; // how often the name may be changed
    int32_t winStreak = 0;
    bool resetLeague = false;    // the league's statistics start again
    bool resetWinstreak = false; // and so do the streaks
    int32_t maxWinStreakBug = 0; // losses in a row; kept in the profile, like streakFailes
    bool quit = false;           // for the service only
    int32_t absoluteWinStreak = 0;
    bool sendG = false;                // the player may send gold to others
    std::vector<int32_t> streakFailes; // what a loss takes from the streak, by losses in a row

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerSaveData {
    std::string userId;
    std::string name;
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // of this season
    int32_t allTimeMedals = 0;
    int32_t squadPoints = 0;
    int32_t power = 0;
    int64_t xp = 0;
    int32_t golds = 0;
    int32_t cash = 0;
    std::string email; // of the cloud save
    std::vector<uint8_t> data;
    std::vector<uint8_t> info;
    bool force = false; // the service has to take it: the player quits
    int32_t winStreak = 0;
    int32_t version = 0; // of the build
    int32_t absoluteWinStreak = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct RestoreIdData {
    RestoreState state = RestoreState::Notfound;
    std::string userId;
    int32_t delay = 0; // seconds until restoring is allowed

    static const ServerEncoding::WireTable& wireTable();
};

struct EnableSaveOnlineData {
    std::string userId;
    std::string saveToken; // the code that the player typed
    std::string email;
    std::string marketId; // the account in the store's games service
    MarketType market = MarketType::Global;

    static const ServerEncoding::WireTable& wireTable();
};

struct SaveOnlineResultData {
    std::string userId;
    SaveOnlineErrorType error = SaveOnlineErrorType::None;
    int32_t delay = 0; // seconds until restoring is allowed

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerCurrencyData {
    std::string userId;
    int32_t golds = 0;
    int32_t cash = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerInfoData {
    PlayerState state = PlayerState::Normal;
    std::vector<uint8_t> info;

    static const ServerEncoding::WireTable& wireTable();
};

struct ValidateNameData {
    std::string validName;    // as the service accepts it
    std::string invalidChars; // what it did not accept

    static const ServerEncoding::WireTable& wireTable();
};

struct BazaarIdData {
    std::string userId;
    std::string bazaarId; // the account in the store's games service

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
