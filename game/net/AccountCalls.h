// Calls to the web service about the connection, the account and its devices, and the data of players.
#pragma once

#include "engine/outside/Device.h"
#include "engine/time/DeviceClock.h"
#include "game/net/ServiceCall.h"
#include "game/wire/service/AccountRecords.h"

namespace ZubClient {

// ---- The service ----

// Checks whether a web service answers at the address.
class ConnectServer : public ServiceCall<Nothing, bool> {
public:
    ConnectServer() : ServiceCall("ConnectServer") {}
    explicit ConnectServer(std::string address) : ConnectServer() { serverAddress_ = std::move(address); }

protected:
    void ProcessResult(std::span<const uint8_t> content) override;
};

// A text stored on the service. Ids: 1 versions of the game, 2 prices, 3 another address of the service (known to the
// support server), 4 news, 5 other games, 6 and 7 adverts.
class GetInfo : public ServiceCall<TextData, std::string> {
public:
    explicit GetInfo(int32_t id) : ServiceCall("GetInfo", {std::to_string(id)}) {}
    GetInfo(std::string address, int32_t id) : GetInfo(id) { serverAddress_ = std::move(address); }
};

struct GetServerBusyState : ServiceCall<Nothing, bool> {
    GetServerBusyState() : ServiceCall("GetServerBusyState") {}
};

// ---- The account ----

// Returns a new user id.
struct RequestNewId : ServiceCall<Service::RequestIdData, std::string> {
    explicit RequestNewId(Service::MarketType market = Caller::current().market())
        : ServiceCall("RequestNewId", {market, Engine::Device::id()}) {}
};

struct RestoreByMarketId : ServiceCall<Service::EnableSaveOnlineData, Service::RestoreIdData> {
    explicit RestoreByMarketId(std::string marketId)
        : ServiceCall("RestoreByMarketId",
                      {.userId = OwnId(), .marketId = std::move(marketId), .market = Caller::current().market()}) {}
};

struct ReportBazaarId : ServiceCall<Service::BazaarIdData, bool> {
    ReportBazaarId() : ServiceCall("ReportBazaarId", {OwnId(), Caller::current().marketId()}) {}
};

// Returns the name in the form that the service accepts.
struct ValidateName : ServiceCall<TextData, Service::ValidateNameData> {
    explicit ValidateName(std::string name) : ServiceCall("ValidateName", {std::move(name)}) {}
};

// ---- The account's devices ----

struct ReportDeviceId : ServiceCall<Service::DeviceIdData, Nothing> {
    ReportDeviceId() : ServiceCall("ReportDeviceId", {OwnId(), Engine::Device::id()}) {}
};

// Asks for the right to play the account on this device, and renews it. Success with the result false means that the
// device may not play it at the moment.
class ActivateDevice : public ServiceCall<Service::DeviceIdData, bool> {
public:
    ActivateDevice() : ServiceCall("ActivateDevice", {OwnId(), Engine::Device::id(), counter_}) {}

    bool missMatch() const { return missMatch_; } // another device has taken over the account since the first call
    static void ForgetAccount() { counter_ = 0; } // the next call counts as the first

    // False if another device may have taken over the account, because this one has slept or the service hasn't
    // answered for a while. Until that is known, nothing may be uploaded, nor anything sent by which the player pays or
    // gains something: this device's record may be dropped.
    static bool isOwnTurn();
    static Engine::Routine AskWhoseTurn(float patience = Engine::Http::UsualPatience); // only if it is in doubt
    // Records from before this device took over the account have at most this version, and its own have higher ones. So
    // the one that was uploaded last is the newest, however often another device has failed.
    static uint32_t lastVersionBefore() { return static_cast<uint32_t>(std::max(counter_ - 1, 0)) << 16; }

protected:
    void ProcessResult(std::span<const uint8_t> content) override;

private:
    static inline int32_t counter_ = 0;  // the service's number for this run of the game; 0 before the first answer
    static inline uint32_t renewed_ = 0; // when the last renewal that was granted had been asked for

    uint32_t asked_ = Engine::DeviceClock::ticks(); // goes on while the device sleeps
    bool missMatch_ = false;
};

struct DeactivateDevice : ServiceCall<Service::DeviceIdData, bool> {
    DeactivateDevice() : ServiceCall("DeactivateDevice", {OwnId(), Engine::Device::id()}) {}
};

// ---- Players ----

// Returns all data that the service has about a player.
struct GetPlayerData : ServiceCall<Service::GetPlayerDataRequest, Service::PlayerLoadData> {
    // `isOpponent`: the player is the opponent in a ranked battle.
    explicit GetPlayerData(std::string userId = OwnId(), bool isOpponent = false);
};

struct GetPlayerInfo : ServiceCall<TextData, Service::PlayerInfoData> {
    explicit GetPlayerInfo(std::string userId = OwnId()) : ServiceCall("GetPlayerInfo", {std::move(userId)}) {}
};

struct GetPlayerCurrency : ServiceCall<TextData, Service::PlayerCurrencyData> {
    explicit GetPlayerCurrency(std::string userId = OwnId()) : ServiceCall("GetPlayerCurrency", {std::move(userId)}) {}
};

// ---- The save in the cloud ----

// Sends a code to the e-mail address, to be used with VerifyVCode.
struct RequestVCode : ServiceCall<Service::EnableSaveOnlineData, bool> {
    explicit RequestVCode(std::string email)
        : ServiceCall("RequestVCode", {.userId = OwnId(), .email = std::move(email)}) {}
};

struct VerifyVCode : ServiceCall<Service::EnableSaveOnlineData, Service::SaveOnlineResultData> {
    VerifyVCode(std::string email, std::string code)
        : ServiceCall("VerifyVCode", {.userId = OwnId(), .saveToken = std::move(code), .email = std::move(email)}) {}
};

struct DeleteSaveOnline : ServiceCall<TextData, bool> {
    explicit DeleteSaveOnline(std::string userId) : ServiceCall("DeleteSaveOnline", {std::move(userId)}) {}
};

} // namespace ZubClient
