// The web service's accounts: new ones, their devices, saved games, and the way to an account from another device.
#pragma once

#include <string>

#include "engine/time/TimeSpan.h"
#include "game/wire/service/AccountRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Game {
class Profile;
}

namespace Olvex::Servers {

class Methods;
class Players;

class Accounts {
public:
    static constexpr int64_t AttemptsTime = Engine::TimeSpan::TicksPerHour; // until wrong codes are forgiven

    Accounts(Database& database, Players& players);

    void Offer(Methods& methods);
    void TakeBack(const std::function<std::shared_ptr<Game::Profile>()>& findProfile); // see WebService

private:
    // ---- The service ----

    std::string ConnectServer() { return "success"; }
    std::string GetInfo(const std::string& id);
    bool GetServerBusyState() { return false; }

    // ---- Accounts and devices ----

    std::string RequestNewId(const Zub::Service::RequestIdData& request);
    Zub::Service::RestoreIdData RestoreByMarketId(const Zub::Service::EnableSaveOnlineData& request);
    bool ReportBazaarId(const Zub::Service::BazaarIdData& request);
    Zub::Service::ValidateNameData ValidateName(const std::string& name);
    void ReportDeviceId(const Zub::Service::DeviceIdData& request);
    Zub::Service::ActiveResult ActivateDevice(const Zub::Service::DeviceIdData& request);
    bool DeactivateDevice(const Zub::Service::DeviceIdData& request);

    // ---- What is saved ----

    Zub::Service::PlayerLoadData GetPlayerData(const Zub::Service::GetPlayerDataRequest& request);
    Zub::Service::PlayerLoadData SavePlayerData(const Zub::Service::PlayerSaveData& request);
    Zub::Service::PlayerInfoData GetPlayerInfo(const std::string& userId);
    Zub::Service::PlayerCurrencyData GetPlayerCurrency(const std::string& userId);
    Zub::Service::PlayerLoadData Tell(const std::string& userId);
    Zub::Service::PlayerLoadData Load(const std::string& userId, bool isOwn);
    void PromoteRookie(const std::string& userId);

    // ---- The cloud save ----

    Database::Row OwnerOf(const std::string& email); // the id of the player whose cloud save has this address
    bool RequestVCode(const Zub::Service::EnableSaveOnlineData& request);
    Zub::Service::SaveOnlineResultData VerifyVCode(const Zub::Service::EnableSaveOnlineData& request);
    bool DeleteSaveOnline(const std::string& userId);

    Database& database_;
    Players& players_;
    Database::Bytes newData_; // the saved record of a player who has saved nothing yet
    Database::Bytes newInfo_;
};

} // namespace Olvex::Servers
