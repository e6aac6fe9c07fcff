// A game that calls the web service through a real connection.
#pragma once

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Log.h"
#include "engine/outside/Http.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/net/InvasionCalls.h"
#include "game/state/player/UserData.h"
#include "game/wire/service/AccountRecords.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

using namespace ZubClient;
using namespace Zub::Service;
using Olvex::Game::GameSettings;
using Olvex::Servers::HttpServer;

inline constexpr double Hour = 3600; // in seconds

struct SavePlayer : ServiceCall<PlayerSaveData, PlayerLoadData> {
    explicit SavePlayer(PlayerSaveData data) : ServiceCall("SavePlayerData", std::move(data)) {}
};

// The fixture is its own Caller: the constructor registers it, and the overrides below tell the
// calls who is asking. A test changes the caller by setting id or squad.
class WebServiceTest : public testing::Test, protected Caller {
protected:
    WebServiceTest() {
        Engine::Log::setEcho(false);
        GameSettings::instance().serverKey = "key";
        GameSettings::instance().serverAddress = server.address();
        Caller::Use(this);
        record->xp = 5'000;
    }
    // Withdraws the pointer before the members that the overrides read are destroyed.
    ~WebServiceTest() override { Caller::Use(nullptr); }

    template <class Call>
    static bool Ask(Call& call) {
        // Polls once per millisecond and gives up after 5'001 sleeps, so a silent server costs a
        // test a little over five seconds instead of hanging it. A call that was answered but
        // failed returns false; only Result turns that into an exception.
        for (int i = 0; !call.done(); ++i) {
            if (i > 5'000) throw std::runtime_error("no answer");
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return call.success();
    }
    template <class Call>
    static auto Result(Call call) {
        if (!Ask(call)) throw std::runtime_error("the call has failed");
        return call.result();
    }
    // Makes a player. The following calls are made by him.
    std::string NewPlayer() {
        // The id must be set before Save, which writes it into the data.
        id = Result(RequestNewId());
        Save({.name = "Player " + id, .power = 3'000});
        return id;
    }
    PlayerLoadData Save(PlayerSaveData data) {
        // Overwrites any userId given by the test, so a save goes to the current player.
        data.userId = id;
        return Result(SavePlayer(std::move(data)));
    }

    // Moves a new player to the first league with seasons, where he begins without medals.
    void LeaveTheRookies() { Save({.medals = 150, .allTimeMedals = 150}); }

    InvasionData NextInvasion(const std::string& target) {
        // Asks before advancing, so an invasion that is already planned costs no time. Otherwise
        // the clock stays moved on for the rest of the test, by up to 100 hours.
        for (int hours = 0; hours < 100; ++hours) {
            const InvasionCollection planned = Result(GetAllInvasions(target));
            if (!planned.invasions.empty()) return planned.invasions.front();
            clock.Advance(Hour);
        }
        throw std::runtime_error("no invasion");
    }

    std::string userId() const override { return id; }
    std::string squadId() const override { return squad; }
    LeagueId leagueId() const override { return LeagueId::Rookie3; }
    int32_t power() const override { return 3'000; }
    std::shared_ptr<Olvex::Game::UserData> player() const override { return record; }
    MarketType market() const override { return MarketType::Global; }
    std::string marketId() const override { return ""; }
    int32_t version() const override { return 1; }

    std::string id;
    std::string squad;
    std::shared_ptr<Olvex::Game::UserData> record = Olvex::Game::UserData::CreateUserData();
    Engine::ManualClock clock;
    Olvex::Servers::WebService service{Engine::Files::persistentFolder() + "/Service.db",
                                       {GameSettings::instance().requestMarker(), "key"}};
    // Declared last, so it is destroyed first, while the service its handler refers to still
    // exists. The constructor body can already ask for its address.
    HttpServer server{[this](const Engine::Http::Question& question) { return service.Answer(question); }};
};
