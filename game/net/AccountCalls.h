// Calls about the connection, the account and its devices, and what the service keeps of players.
#pragma once

#include "engine/outside/Device.h"
#include "game/net/ServiceCall.h"
#include "game/wire/service/AccountRecords.h"

namespace ZubClient {

// ---- The service ----

// Whether there is a web service at the address.
class ConnectServer : public ServiceCall<Nothing, bool> {
public:
    ConnectServer() : ServiceCall("ConnectServer") {}
    explicit ConnectServer(std::string address) : ConnectServer() { serverAddress_ = std::move(address); }

protected:
    void ProcessResult(std::span<const uint8_t> content) override;
};

// A text that is set up on the service: 1 versions of the game, 2 prices, 3 another address of the service (the support
// server knows it), 4 news, 5 other games, 6 and 7 adverts.
class GetInfo : public ServiceCall<TextData, std::string> {
public:
    explicit GetInfo(int32_t id) : ServiceCall("GetInfo", {std::to_string(id)}) {}
    GetInfo(std::string address, int32_t id) : GetInfo(id) { serverAddress_ = std::move(address); }
};

struct GetServerBusyState : ServiceCall<Nothing, bool> {
    GetServerBusyState() : ServiceCall("GetServerBusyState") {}
};

// ---- The account ----

// A new user id.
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

// The name as the service accepts it.
struct ValidateName : ServiceCall<TextData, Service::ValidateNameData> {
    explicit ValidateName(std::string name) : ServiceCall("ValidateName", {std::move(name)}) {}
};

// ---- Its devices ----

struct ReportDeviceId : ServiceCall<Service::DeviceIdData, Nothing> {
    ReportDeviceId() : ServiceCall("ReportDeviceId", {OwnId(), Engine::Device::id()}) {}
};

// Asks for the right to play the account on this device, and renews it. A success with the answer false means that the
// device may not play it now.
class ActivateDevice : public ServiceCall<Service::DeviceIdData, bool> {
public:
    ActivateDevice() : ServiceCall("ActivateDevice", {OwnId(), Engine::Device::id(), counter_}) {}

    bool missMatch() const { return missMatch_; } // another device has taken the account over since the first time
    static void ForgetAccount() { counter_ = 0; } // the device goes over to another one

protected:
    void ProcessResult(std::span<const uint8_t> content) override;

private:
    static inline int32_t counter_ = 0; // the service's number for this run of the game; 0 before the first answer

    bool missMatch_ = false;
};

struct DeactivateDevice : ServiceCall<Service::DeviceIdData, bool> {
    DeactivateDevice() : ServiceCall("DeactivateDevice", {OwnId(), Engine::Device::id()}) {}
};

// ---- Players ----

// All that the service keeps of a player.
struct GetPlayerData : ServiceCall<Service::GetPlayerDataRequest, Service::PlayerLoadData> {
    explicit GetPlayerData(std::string userId = OwnId(), bool isOpponent = false); // of a ranked battle
};

struct GetPlayerInfo : ServiceCall<TextData, Service::PlayerInfoData> {
    explicit GetPlayerInfo(std::string userId = OwnId()) : ServiceCall("GetPlayerInfo", {std::move(userId)}) {}
};

struct GetPlayerCurrency : ServiceCall<TextData, Service::PlayerCurrencyData> {
    explicit GetPlayerCurrency(std::string userId = OwnId()) : ServiceCall("GetPlayerCurrency", {std::move(userId)}) {}
};

// ---- The save in the cloud ----

// Has a code sent to the address, for VerifyVCode.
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
