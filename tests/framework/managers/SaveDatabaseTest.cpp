// Tests how the database and its running tasks are saved.
#include "framework/managers/SaveDatabase.h"

#include "tests/framework/managers/Economy.h"

namespace {

TEST_F(Economy, AnUpgradeRunsOnWhileTheGameIsClosed) {
    // Long enough for the clock to be synchronised before a task begins.
    Pass(0.2);
    database->AddCurrency(Cash, 500, ChangeType::Application);
    Entity& rifle = *database->GetEntityInChildren(RifleId);
    // Buying takes 120 of the 500, and the task below takes 100 at its beginning, which leaves the
    // 280 checked later.
    ASSERT_TRUE(database->Buy(rifle, {120, Cash}));
    rifle.SetAttribute("R", true);
    database->CreateTask({.name = "Upgrade Weapon",
                          .itemId = RifleUpgradeId,
                          .autoComplete = true,
                          .interval = upgrade().duration(),
                          .actionValue = 1,
                          .action = UpgradeEntity,
                          .priceMode = BuyAtBegin,
                          .tag = "WPUpgrade",
                          .repeatPrice = upgrade().price()});
    // Counts the rifle every 50 seconds. One repeat falls due within the 52 seconds before the
    // game closes. With the 60 seconds of absence about 112 have gone by, so exactly the second
    // repeat is due after loading, not the third.
    database->CreateTask({.itemId = RifleId, .autoComplete = true, .interval = 50, .repeatCount = 5, .actionValue = 1});
    Pass(51);
    device.utc += Engine::TimeSpan::FromDays(30); // changing the device's clock must have no effect
    Pass(1);
    EXPECT_EQ(upgrade().currentLevel(), 0);
    const std::string saved = database->Save();
    // Saving clears the mark of change, and loading below must not set it.
    EXPECT_FALSE(database->isChanged());
    Close();

    serverTime += Engine::TimeSpan::FromSeconds(60);
    // The device's clock is now far in the past, having been far ahead before. The tasks must go
    // by the server's time in both cases.
    device.utc = Engine::DateTime(2001, 1, 1);
    // The entities and upgrades must exist before Load, which gives them their stored state.
    Open();
    ASSERT_TRUE(database->Load(saved));
    EXPECT_FALSE(database->isChanged());
    // A frame without any time: the new clock has not asked the server yet, so tasks show no
    // elapsed time and must not act on a wrong one.
    Pass(0);
    EXPECT_EQ(TakeTrace(), "") << "nothing happens until the server's time is known";
    EXPECT_EQ(cash(), 280u);
    EXPECT_TRUE(database->IsBought(RifleId));
    EXPECT_TRUE(database->GetEntityInChildren(RifleId)->GetAttributeAsBoolean("R", false));
    EXPECT_EQ(database->GetTaskById(RifleUpgradeId, "WPUpgrade")->elapsedTime(), 0);
    Pass(0.2);
    Pass(1);
    EXPECT_EQ(TakeTrace(), "upgraded; Upgrade Weapon removed; count 2; ");
    EXPECT_EQ(upgrade().currentLevel(), 1);
    // The upgrade was paid before saving and must not be charged again when it completes.
    EXPECT_EQ(cash(), 280u);
    EXPECT_TRUE(database->isChanged());
}

TEST_F(Economy, TheStateHasItsStoredForm) {
    // No entity has the ids 12 and 13; what is bought or unlocked is kept as plain ids.
    database->Buy(12);
    database->Unlock(13);
    database->AddCurrency(Gold, 250, ChangeType::Application);
    database->SetUpgradeLevel(RifleUpgradeId, 2);
    database->SetAttribute(RifleId, "R", true);
    database->CreateTask({.name = "a", .itemId = RifleId, .interval = 1.5f, .tag = "b", .reducible = true});
    const std::string text = database->Save();
    // Compared letter by letter, since stored games depend on every name and its spelling,
    // "Lenght" included. The clock is not synchronised here, so the start of the task is written
    // as 2024-1-1 and not as the server's 2030.
    EXPECT_EQ(text, R"(<?xml version="1.0" encoding="utf-8" standalone="yes"?><Root >)"
                    R"(<Bt Lenght="1" ><E0 V="12" /></Bt ><Uls Lenght="1" ><E0 V="13" /></Uls >)"
                    R"(<Ups Lenght="1" ><I0 ><Id V="3" /><LvL V="2" /></I0 ></Ups >)"
                    R"(<Cus Lenght="1" ><I0 ><Tp V="1" /><Ct V="250" /></I0 ></Cus >)"
                    R"(<Ens Lenght="1" ><I0 ><Ed V="7" /><Co V="0" />)"
                    R"(<At Lenght="1" ><I0 ><AN >R</AN ><AV >True</AV ></I0 ></At ></I0 ></Ens >)"
                    R"(<Ts Lenght="1" ><I0 ><Na >a</Na ><II V="7" /><ST ><Y V="2024" /><MT V="1" /><D V="1" />)"
                    R"(<H V="0" /><MN V="0" /><S V="0" /><MS V="0" /><P V="False" /><U V="True" /></ST >)"
                    R"(<AuC V="False" /><IV V="1.5" /><RC V="1" /><AV V="0" /><AC V="0" /><PM V="0" /><Tg >b</Tg >)"
                    R"(<RP ><Count V="0" /><Currency V="0" /></RP ><RD V="True" /><EC V="0" /></I0 ></Ts ></Root >)");

    // The binary form must carry the same state as the text: loading one gives back the other
    // exactly.
    const std::vector<uint8_t> bytes = database->SaveBinary();
    database->ClearAllData();
    EXPECT_TRUE(database->isChanged());
    EXPECT_TRUE(database->Load(bytes));
    EXPECT_EQ(database->Save(), text);
    EXPECT_TRUE(database->Load(""));
    EXPECT_FALSE(database->IsBought(12));
    EXPECT_TRUE(database->Load(text));
    EXPECT_EQ(database->SaveBinary(), bytes);

    // Longer element names, such as Upgrades for Ups and Level for LvL, are read as well, and so
    // are values in single quotes.
    EXPECT_TRUE(
        database->Load("<Root><Upgrades Lenght='1'><I0><Id V='3'/><Level V='1'/></I0></Upgrades><Currencies "
                       "Lenght='1'><I0><Type V='1'/><Count V='9'/></I0></Currencies></Root>"));
    EXPECT_EQ(upgrade().currentLevel(), 1);
    EXPECT_EQ(database->GetCurrencyCount(Gold), 9u);
}

TEST_F(Economy, DataThatCantBeReadLeavesItEmpty) {
    // A wrong root, a root that isn't closed and text that isn't XML. Buying 12 first shows that
    // the old state is dropped, and 5 must not be left over from a list that was read before the
    // error.
    for (const std::string text : {"<Other></Other>", "<Root><Bt Lenght='1'><E0 V='5'/></Bt>", "x"}) {
        database->Buy(12);
        EXPECT_FALSE(database->Load(text));
        EXPECT_FALSE(database->IsBought(12));
        EXPECT_FALSE(database->IsBought(5));
        EXPECT_FALSE(database->isChanged());
    }
    EXPECT_EQ(Engine::Log::recent().front().message, "Invalid Xml content");
    EXPECT_FALSE(database->Load(std::vector<uint8_t>{1}));
}

// Unlike unreadable data, such data throws and leaves the present state untouched. The lists
// repeat an id, or hold two entries without one, which are then equal; the last has a month 13,
// which no date can have.
TEST_F(Economy, DataThatContradictsItselfIsRefused) {
    database->Buy(12);
    const TaskPtr task = database->CreateTask({.itemId = RifleId, .actionValue = 1});
    const std::string before = database->Save();
    for (const std::string list :
         {"Bt Lenght='2'><E0 V='5'/><E1 V='5'/></Bt", "Uls Lenght='2'><E0/><E1/></Uls",
          "Ups Lenght='2'><I0/><I1/></Ups", "Cus Lenght='2'><I0/><I1/></Cus", "Ens Lenght='2'><I0/><I1/></Ens",
          "Ts Lenght='1'><I0><ST><Y V='2000'/><MT V='13'/></ST></I0></Ts"}) {
        EXPECT_THROW(database->Load("<Root><" + list + "></Root>"), Engine::ArgumentError) << list;
        EXPECT_EQ(database->Save(), before);
    }
    // The task was created before the failed loads, so it also shows that they did not swap the
    // running tasks for new ones.
    task->FinishNow();
    EXPECT_EQ(database->GetEntityCount(RifleId), 1) << "the task still counts";

    Engine::World::Current().Find<Olvex::Framework::UniversalTime>()->object().Destroy();
    // The frame lets the destroyed clock go. Without a clock, loading throws before it clears
    // anything, so 12 is still bought.
    Pass(0);
    EXPECT_THROW(database->Load(""), Engine::InvalidOperation);
    EXPECT_TRUE(database->IsBought(12));
}

// A repeat lasts at least 0.1 seconds, also when the interval is negative or not a number. Three
// repeats make 0.3.
TEST_F(Economy, AnIntervalOfNothingIsMended) {
    ASSERT_TRUE(database->Load("<Root><Ts Lenght='1'><I0><AuC V='True'/><RC V='3'/><IV V='NaN'/></I0></Ts></Root>"));
    EXPECT_FLOAT_EQ(database->GetAllActiveTasks().at(0)->duration(), 0.3f);
    EXPECT_FLOAT_EQ(database->CreateTask({.interval = -1})->duration(), 0.1f);
}

} // namespace
