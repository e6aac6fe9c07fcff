// The web service's records for devices, accounts and the cloud save. Byte arrays named `data` contain a player's
// UserData, those named `info` his UserInfo, in the form of SaveUtil::SaveToBinaryContent. Empty arrays mean none.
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
    int32_t counter = 0; // the counter of the last ActiveResult; 0 at the first activation

    static const ServerEncoding::WireTable& wireTable();
};

struct ActiveResult {
    std::string userId;
    bool ok = false;     // whether the device is now active for this user
    int32_t counter = 0; // doesn't change as long as this device is the active one

    static const ServerEncoding::WireTable& wireTable();
};

struct GetPlayerDataRequest {
    std::string userId;
    bool startUp = false; // true if the player asks for his own record
    std::string deviceId;
    int32_t version = 0;                    // the version of the build
    bool ib = false;                        // true if the record is for the opponent of a ranked battle
    MarketType market = MarketType::Global; // this and marketId are sent only with startUp
    std::string marketId;                   // the account in the store's games service

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerLoadData {
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // in this season
    int32_t totalMedals = 0;
    PlayerState state = PlayerState::Normal;
    int64_t stateEndTime = 0; // the end of a ban, in a date's binary form
    std::string squadId;
    int32_t squadPoints = 0;
    std::string name; // if not empty, replaces the player's name
    std::vector<uint8_t> data;
    std::vector<uint8_t> info;
    uint8_t maxChangeNameCounter = 0; // the highest factor for the price of a new name
    int32_t winStreak = 0;
    bool resetLeague = false;    // the statistics of the league have to be reset
    bool resetWinstreak = false; // the winning streaks have to be reset
    int32_t maxWinStreakBug = 0; // stored in the profile, but not used
    bool quit = false;           // not used by the game
    int32_t absoluteWinStreak = 0;
    bool sendG = false;                // whether the player may send gold to others
    std::vector<int32_t> streakFailes; // what losses take from the streak: see Profile

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerSaveData {
    std::string userId;
    std::string name;
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // in this season
    int32_t allTimeMedals = 0;
    int32_t squadPoints = 0;
    int32_t power = 0;
    int64_t xp = 0;
    int32_t golds = 0;
    int32_t cash = 0;
    std::string email; // the address of the cloud save
    std::vector<uint8_t> data;
    std::vector<uint8_t> info;
    bool force = false; // the service must accept the record because the player quits
    int32_t winStreak = 0;
    int32_t version = 0; // the version of the build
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
    std::string saveToken; // the code that the player has typed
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
    std::string validName;    // the name in the form that the service accepts
    std::string invalidChars; // the characters that the service doesn't accept

    static const ServerEncoding::WireTable& wireTable();
};

struct BazaarIdData {
    std::string userId;
    std::string bazaarId; // the account in the store's games service

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
