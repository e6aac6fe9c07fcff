// Tests how the money on the device is corrected by the service, which may only lower it.
#include "game/database/offers/SyncCurrency.h"

#include "framework/io/Encoding.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/AccountRecords.h"
#include "tests/content/catalogue/NewPlayer.h"
#include "tests/game/net/KnownCaller.h"

using namespace Olvex::Game;
using Zub::Service::PlayerCurrencyData;

namespace {

// Answers the game's requests with prepared records and checks what money is left on the device.
// Answer encodes a record into the reply that Serve gives to each request, Upload makes a cloud
// save succeed, and WhatIsLeftOf sets the money, syncs and reads it back. An upload has to come
// first for a sync to change something, as the last test shows by leaving it out.
class SyncCurrencyTest : public NewPlayer {
protected:
    using Money = std::pair<uint32_t, uint32_t>;

    SyncCurrencyTest() { player().userId = "me"; }

    template <class Record>
    void Answer(const Record& record) {
        answer = {200, Olvex::Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(record))};
    }
    void Upload() {
        Answer(Zub::Service::PlayerLoadData());
        SaveGame::myInstance()->SaveToServer();
        Play(2);
        ASSERT_TRUE(SaveGame::cloudSaveSuccess());
    }
    Money WhatIsLeftOf(const Money& money) {
        SetMoney(money.first, money.second);
        SyncCurrency::Sync();
        Play(2);
        return {cash(), gold()};
    }

    Engine::Http::Answer Serve(const Engine::Http::Question&) override { return answer; }

    KnownCaller caller;
    Engine::Http::Answer answer;
};

} // namespace

TEST_F(SyncCurrencyTest, OnlyEverLowersThePlayersOwnMoney) {
    Upload();
    // Money is cash first, then gold. Each currency is lowered by itself: 900 cash and 20 gold
    // leave 500 and 20 of 500 and 50. A negative balance or another user's record changes nothing.
    const std::pair<PlayerCurrencyData, Money> cases[] = {
        {{.userId = "me", .golds = 20, .cash = 900}, {500, 20}},
        {{.userId = "me", .golds = 90, .cash = 0}, {0, 50}},
        {{.userId = "me", .golds = -1, .cash = 400}, {400, 50}},
        {{.userId = "you", .golds = 1, .cash = 1}, {500, 50}},
    };
    for (const auto& [balances, left] : cases) {
        Answer(balances);
        EXPECT_EQ(WhatIsLeftOf({500, 50}), left);
    }
    answer = {503};
    EXPECT_EQ(WhatIsLeftOf({500, 50}), Money(500, 50));
}

TEST_F(SyncCurrencyTest, DoesNotAskAServiceThatLacksTheLastSave) {
    Answer(PlayerCurrencyData{.userId = "me"});
    EXPECT_EQ(WhatIsLeftOf({500, 50}), Money(500, 50));
}
