#include "servers/web/WebService.h"

#include <gtest/gtest.h>

#include <thread>

#include "content/Content.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "framework/io/SaveUtil.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/net/LeagueCalls.h"
#include "game/state/UserData.h"
#include "game/wire/service/AccountRecords.h"
#include "servers/web/HttpServer.h"

using namespace ZubClient;
using namespace Zub::Service;
using Olvex::Framework::IO::SaveUtil;
using Olvex::Game::GameSettings;
using Olvex::Servers::HttpServer;

namespace {

struct SavePlayer : ServiceCall<PlayerSaveData, PlayerLoadData> {
    explicit SavePlayer(PlayerSaveData data) : ServiceCall("SavePlayerData", std::move(data)) {}
};

// A game that calls the service over the wire.
class WebServiceTest : public testing::Test, protected Caller {
protected:
    WebServiceTest() {
        Engine::Log::setEcho(false);
        GameSettings::instance().serverKey = "key";
        GameSettings::instance().serverAddress = server.address();
        Caller::Use(this);
        record->xp = 5'000;
    }
    ~WebServiceTest() override { Caller::Use(nullptr); }

    template <class Call>
    static bool Ask(Call& call) {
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
    std::string NewPlayer() {
        id = Result(RequestNewId());
        return id;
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
    HttpServer server{[this](const Engine::Http::Question& question) { return service.Answer(question); }};
};

} // namespace

TEST_F(WebServiceTest, AFirstStartGetsThrough) {
    EXPECT_TRUE(Result(ConnectServer()));
    EXPECT_EQ(Result(GetInfo(1)), "<Root><Apps Lenght=\"0\"/></Root>");
    NewPlayer();
    EXPECT_EQ(id.find_first_not_of("0123456789"), std::string::npos);
    EXPECT_TRUE(Result(ActivateDevice()));

    const PlayerLoadData fresh = Result(GetPlayerData());
    EXPECT_EQ(fresh.state, PlayerState::Normal);
    EXPECT_EQ(fresh.leagueId, LeagueId::Rookie3);
    EXPECT_EQ(fresh.maxChangeNameCounter, 250);
    Olvex::Game::UserData data;
    SaveUtil::LoadFromBinaryContent(fresh.data, data);
    EXPECT_EQ(data.selectedUnits().size(), Olvex::Game::UserData::UnitSlots);

    const PlayerSaveData saved{.userId = id,
                               .name = "Sara",
                               .medals = 12,
                               .allTimeMedals = 30,
                               .power = 3'000,
                               .data = {1, 2},
                               .info = {3},
                               .winStreak = 4,
                               .absoluteWinStreak = 5};
    const PlayerLoadData answer = Result(SavePlayer(saved));
    EXPECT_EQ(std::tie(answer.name, answer.medals, answer.totalMedals, answer.winStreak, answer.absoluteWinStreak),
              std::tie(saved.name, saved.medals, saved.allTimeMedals, saved.winStreak, saved.absoluteWinStreak));
    EXPECT_EQ(Result(GetPlayerData()).data, saved.data);
    EXPECT_EQ(Result(GetPlayerInfo()).info, saved.info);

    EXPECT_FALSE(Result(IsBattleStarted()));
    const LeagueData league = Result(LoadPlayerLeague());
    EXPECT_TRUE(league.isEnable);
    EXPECT_GT(Engine::DateTime::FromBinary(league.endTime), clock.utc);
    const auto own =
        std::find_if(league.users.begin(), league.users.end(), [&](const auto& u) { return u.userId == id; });
    ASSERT_NE(own, league.users.end());
    EXPECT_EQ(own->data, saved.data);
    const RewardData rewards = Result(GetRewards());
    EXPECT_TRUE(rewards.league.taked && rewards.division.taked && rewards.invite.taked && rewards.invasion.taked &&
                rewards.dieHard.taked);
    EXPECT_EQ(Result(GetLeagueTimes()).times.size(), 19u);
    EXPECT_EQ(Result(GetDivisionTimes()).times.size(), 8u);
    EXPECT_FALSE(Result(GetServerBusyState()));
}
