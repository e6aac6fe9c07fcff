// Tests the player's profile: its saved form, its repairs and its dates.
#include "game/state/player/Profile.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/time/ManualClock.h"
#include "game/state/BattleScene.h"
#include "game/state/BootcampState.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "tests/game/state/Bytes.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::DateTime;
using Olvex::Framework::IO::SaveUtil;

// Checks the profile's saved form and its rules over time. Records are saved as bytes or XML and
// loaded again; loading must restore the link between the player and the profile's player info,
// and replace what is missing or too short. The tests that depend on the time create a ManualClock
// before the profile, which takes its time from there, and move it by hand. The others follow
// single rules, such as craft slots, unlocked ids and the list of last battles.
TEST(PowerBand, HasFixedBytes) {
    // The switch is static and isn't turned back here, so it also holds for tests that run later
    // in the process.
    DateTime::binaryIO = true;
    PowerBand band;
    band.enable = true;
    band.duration = 3600.0f;
    band.startTime = DateTime(Engine::DateTime(4, 1, 1, Engine::DateKind::Utc));
    band.endTime = DateTime(Engine::DateTime(2024, 1, 1, Engine::DateKind::Utc));
    // A date is its number of 100 ns ticks since year 1, with the kind in the top bits: 1095 days
    // * 864,000,000,000 = 0x35C746A544000, to which Utc adds 0x4000000000000000. The percent was
    // not set and is written as 15 = 0F.
    EXPECT_EQ(BytesOf(band), "01" + Field(1, "01") + Field(2, "00006145") + Field(3, "01 0040546A745C0340 00 01") +
                                 Field(4, "01 00C000995C0ADC48 00 01") + Field(5, "0F000000") + "00");

    BlackMarketOffer item;
    item.id = 1;
    item.price = 2;
    item.tier = 3;
    item.level = 4;
    EXPECT_EQ(BytesOf(item),
              "01" + Field(1, "01000000") + Field(3, "02000000") + Field(4, "03000000") + Field(5, "04000000") + "00");

    DatedLeague league;
    league.id = Zub::Service::LeagueId{19};
    league.endTime = band.endTime();
    EXPECT_EQ(BytesOf(league), "01" + Field(1, "13000000") + Field(2, "01 00C000995C0ADC48 00 01") + "00");

    PowerBand loaded;
    // A record without fields: the percent keeps its starting value.
    LoadBytes(loaded, "01 00");
    EXPECT_EQ(loaded.percent(), 15);
}

TEST(Profile, ComesBackFromItsSave) {
    const auto profile = Profile::CreateProfile();
    profile->userId = "u1";
    // This text and the player's name hold the marks that end a CDATA section, and the name also
    // closes the element PUD. Written as they are, they could cut the XML short.
    profile->database = "<Db a='1'><![CDATA[x]]></Db>";
    profile->player()->playerName = "]]></PUD>";
    profile->playerInfo()->units = std::vector<UnitState>(2);
    profile->playerInfo()->stats.timePlayed = 12.5;
    profile->bootcamp = BootcampState::Camp3;
    profile->preferedBattleScene = BattleScene::Factory;
    profile->AddDamagePower(1, 20);
    profile->blackItems = std::vector<BlackMarketOffer>(2);
    profile->lastBattles = std::vector<std::string>{"a", "b"};
    profile->streakFailes = std::vector<int32_t>{0, 3, 5};
    profile->restoreBattles = false;
    const std::string xml = SaveUtil::SaveToXmlContent(*profile);

    Profile fromXml, fromBytes;
    SaveUtil::LoadFromXmlContent(fromXml, xml);
    SaveUtil::LoadFromBinaryContent(SaveUtil::SaveToBinaryContent(*profile), fromBytes);
    for (Profile* loaded : {&fromXml, &fromBytes}) {
        EXPECT_FALSE(loaded->isDirty());
        EXPECT_EQ(loaded->player()->info, loaded->playerInfo());
        EXPECT_EQ(loaded->totalPlayTime(), 12.5);
        EXPECT_TRUE(loaded->damagePW().enable());
        // Covers the fields not checked above: a value lost or altered on either way would change
        // the text.
        EXPECT_EQ(SaveUtil::SaveToXmlContent(*loaded), xml);
    }
}

// Saves on players' phones contain these names in this order.
TEST(Profile, HasFixedNames) {
    const auto profile = Profile::CreateProfile();
    const std::string xml = SaveUtil::SaveToXmlContent(*profile);
    const std::string_view names[] = {"Vr",   "UI",    "GI",   "LsGt",  "LsDt", "Uls",  "DT",    "PUD",   "PUI",  "CDR",
                                      "NDTL", "NIDTL", "NSTL", "JRSI",  "JRSN", "LRWL", "Rt",    "Ri",    "Pws",  "APs",
                                      "BCS",  "STn",   "MId",  "LUATL", "DMs",  "PBS",  "LRMTL", "LBGTL", "WSTL", "GIC",
                                      "ESF",  "BC",    "EM",   "LBs",   "LCWL", "BITs", "BMST",  "RBTs",  "MCNC", "AP",
                                      "FDTL", "EF",    "MWSB", "LCNL",  "LSQC", "LSD",  "LSQDC", "SFS",   "ASs"};
    size_t position = 0;
    for (const std::string_view name : names) {
        // Searching on from the last hit makes the order count. BC would also fit the beginning of
        // BCS, but that one has been passed by then. A miss must stop the test, since npos + 1 is
        // 0 and the search would start over.
        position = xml.find("<" + std::string(name), position + 1);
        ASSERT_NE(position, std::string::npos) << name;
    }
}

TEST(Profile, RepairsWhatItLoads) {
    Profile profile;
    SaveUtil::LoadFromXmlContent(profile,
                                 "<Root><UserId>u1</UserId><Powers Lenght='2'><I0><EN V='True'/></I0><I1/></Powers>"
                                 "<PlayerInfo><Stats><TotalBattles V='37'/></Stats></PlayerInfo></Root>");
    EXPECT_EQ(profile.userId(), "u1") << "the long names are read too";
    // Three bands are needed, so the list of two is dropped whole, with its enabled first band.
    ASSERT_EQ(profile.powers().size(), 3u);
    EXPECT_FALSE(profile.healthPW().enable()) << "too few bands begin anew";
    EXPECT_EQ(profile.healthPW().endTime(), DateTime::CreateDateTime());
    EXPECT_EQ(profile.player()->userId(), "user");
    EXPECT_EQ(profile.player()->info, profile.playerInfo());
    EXPECT_EQ(profile.battleCounter(), 37);
    EXPECT_GE(profile.exchangeFactor(), 98'457);
    EXPECT_LT(profile.exchangeFactor(), 129'093);

    // 5 lies outside the range of a new factor, yet Validate must keep it.
    profile.exchangeFactor = 5;
    profile.Validate();
    EXPECT_EQ(profile.exchangeFactor(), 5);

    const auto fresh = Profile::CreateProfile();
    EXPECT_EQ(fresh->playerInfo()->cash(), 2000u);
    EXPECT_EQ(fresh->playerInfo()->golds(), 30u);
}

// A change at any level must mark the profile as changed.
TEST(Profile, KnowsItsChanges) {
    // Giving bootcamp the value it has counts as a change. RemoveWeapon(0) comes after the step
    // that adds a weapon, so there is one to remove.
    const std::function<void(Profile&)> changes[] = {
        [](Profile& profile) { profile.rated = true; },
        [](Profile& profile) { profile.bootcamp = profile.bootcamp(); },
        [](Profile& profile) { profile.player()->xp = 5; },
        [](Profile& profile) { profile.playerInfo()->stats.kills = 5; },
        [](Profile& profile) { profile.playerInfo()->vip.Edit().enable = true; },
        [](Profile& profile) { profile.AddReloadPower(1, 20); },
        [](Profile& profile) { profile.playerInfo()->weapons.Edit().emplace_back(); },
        [](Profile& profile) { profile.playerInfo()->RemoveWeapon(0); },
        [](Profile& profile) { profile.dailyMissions.heroicPoint = 1; },
        [](Profile& profile) { profile.Unlock(7); },
        [](Profile& profile) { profile.RegisterBattle("u1"); },
    };
    const auto profile = Profile::CreateProfile();
    for (const auto& change : changes) {
        profile->ClearDirtyAll();
        // Setting the value that is already there must not count as a change. The reset at the end
        // of the loop sees to that: without it, rated would still be true after the first step and
        // the next check would fail.
        profile->rated = false;
        EXPECT_FALSE(profile->isDirty());
        change(*profile);
        EXPECT_TRUE(profile->isDirty());
        profile->rated = false;
    }
}

TEST(Profile, ADateThatWasNeverSetBeginsWhenItIsAskedFor) {
    Engine::ManualClock clock;
    const Engine::DateTime start = clock.utc;
    const auto profile = Profile::CreateProfile();
    profile->lastChangeNameL = Engine::DateTime(2, 1, 1).toBinary();
    // The last day of year 1 still counts as never set, the first day of year 2 as set.
    profile->nextSkirmishTimeL = Engine::DateTime(1, 12, 31).toBinary();
    EXPECT_EQ(profile->nextDogtagTime(), start);
    EXPECT_EQ(profile->nextSkirmishTime(), start);
    EXPECT_EQ(profile->drClaimedTime(), start);
    clock.Advance(60);
    // The first question fixed the date, so moving the clock no longer changes it.
    EXPECT_EQ(profile->nextDogtagTime(), start);
    EXPECT_EQ(profile->nextSkirmishTime(), start);
    EXPECT_EQ(profile->drClaimedTime(), start);
    EXPECT_EQ(profile->lastChangeName(), Engine::DateTime(2, 1, 1));
    // These two answer with a fixed date in year 1, not with the clock.
    EXPECT_EQ(profile->freeDogtagTime(), Engine::DateTime(1, 2, 1));
    EXPECT_EQ(profile->warcardCraftStartTime(), Engine::DateTime(1, 2, 1));
}

TEST(Profile, AStreakLastsTenMinutes) {
    Engine::ManualClock clock;
    const auto profile = Profile::CreateProfile();
    EXPECT_TRUE(profile->isWinstreakOver());
    EXPECT_EQ(profile->winstreakTimeLeft(), 0);
    profile->winstreakTimeL = clock.utc.toBinary();
    clock.Advance(590);
    EXPECT_EQ(profile->winstreakTimeLeft(), 10);
    clock.Advance(10);
    // After exactly 600 seconds nothing is left, but the streak is over only once that limit has
    // been passed.
    EXPECT_FALSE(profile->isWinstreakOver());
    EXPECT_EQ(profile->winstreakTimeLeft(), 0);
    clock.Advance(1);
    EXPECT_TRUE(profile->isWinstreakOver());
}

TEST(Profile, EachLossInARowCostsMoreOfTheStreak) {
    struct Loss {
        std::vector<int32_t> penalties;
        bool force;
        int lossesBefore, streakBefore;
        bool isLost;
        int losses, streak, absStreak;
    };
    // The new number of losses picks the penalty: 7 - 3 = 4 after the first, while 4 - 5 is held
    // at 0 after the second. Past the end of the list the last entry holds, 20 - 5 = 15, and -8
    // losses count as 0. Without an entry for the first loss the penalty is 10. Here the streak is
    // lost from the second loss on, or at once by force, and then absStreak falls to 0 instead of
    // following the streak.
    const std::vector<int32_t> penalties = {0, 3, 5};
    for (const Loss& loss : {
             Loss{penalties, false, 0, 7, false, 1, 4, 4},
             Loss{penalties, false, -8, 12, false, 1, 9, 9},
             Loss{penalties, false, 1, 4, true, 2, 0, 0},
             Loss{penalties, false, 6, 20, true, 7, 15, 0},
             Loss{penalties, true, 0, 7, true, 1, 4, 0},
             Loss{{}, false, 0, 12, false, 1, 2, 2},
             Loss{{4}, false, 0, 12, false, 1, 2, 2},
         }) {
        const auto profile = Profile::CreateProfile();
        profile->streakFailes = loss.penalties;
        profile->playerInfo()->winstreakBug = loss.lossesBefore;
        profile->player()->winstreak = loss.streakBefore;
        profile->player()->absWinstreak = 9;
        EXPECT_EQ(profile->WinStreakLost(loss.force), loss.isLost);
        EXPECT_EQ(profile->playerInfo()->winstreakBug(), loss.losses);
        EXPECT_EQ(profile->player()->winstreak(), loss.streak);
        EXPECT_EQ(profile->player()->absWinstreak(), loss.absStreak);
    }
}

TEST(Profile, CraftSlotsHoldCards) {
    const auto profile = Profile::CreateProfile();
    EXPECT_TRUE(profile->IsCraftSlotsEmpty());
    profile->SetWarcardCraftSlot(1, 7);
    EXPECT_EQ(profile->playerInfo()->warcardCraftSlots(), 7 * 256);
    // One byte for each slot, the lowest first: 4, 0, 9 and 255. The last one makes the number
    // negative, so a slot must be read as an unsigned byte, or 255 would come out as -1.
    profile->playerInfo()->warcardCraftSlots = static_cast<int32_t>(0xFF09'0004);
    EXPECT_EQ(profile->GetFirstEmptyWarcardSlot(), 1);
    EXPECT_EQ(profile->GetWarcardCraftSlot(2), 9);
    profile->SetWarcardCraftSlot(1, 9);
    EXPECT_EQ(static_cast<uint32_t>(profile->playerInfo()->warcardCraftSlots()), 0xFF09'0904);
    EXPECT_EQ(profile->GetWarcardCraftSlots(), (std::array<uint8_t, 4>{4, 9, 9, 255}));
    EXPECT_EQ(profile->GetCraftSlotCount(9), 2);
    EXPECT_EQ(profile->GetFirstEmptyWarcardSlot(), -1);
    EXPECT_FALSE(profile->HasEmptyCraftSlot());
    EXPECT_THROW(profile->SetWarcardCraftSlot(4, 1), Engine::OutOfRange);
}

TEST(Profile, KeepsIdsOfWhatWasSeenAndOfTheLastFriends) {
    const auto profile = Profile::CreateProfile();
    profile->Unlock(20'001);
    profile->Unlock(20'001);
    // Unlocks add up: after two of them, one Lock is not enough.
    profile->Lock(20'001);
    EXPECT_TRUE(profile->IsUnlocked(20'001));
    profile->Lock(20'001);
    profile->Lock(20'001);
    EXPECT_FALSE(profile->IsUnlocked(20'001));

    // Of eleven friends the ten newest are kept, newest first, so a drops out. Meeting c again
    // leaves it in its place, and removing d leaves nine.
    for (char friendId = 'a'; friendId <= 'k'; ++friendId) profile->RegisterBattle({friendId});
    profile->RegisterBattle("c");
    profile->UnregisterBattle("d");
    EXPECT_EQ(profile->lastBattles(), (std::vector<std::string>{"k", "j", "i", "h", "g", "f", "e", "c", "b"}));
}

TEST(PowerBand, ABoostOnARunningOneMakesItLonger) {
    Engine::ManualClock clock;
    const auto profile = Profile::CreateProfile();
    profile->AddDamagePower(2, 50);
    const PowerBand& band = profile->damagePW();
    EXPECT_TRUE(band.enable());
    EXPECT_EQ(band.startTime().toSystem(), clock.utc);
    clock.Advance(1800);
    profile->AddDamagePower(1, 20);
    // Of the first two hours 1.5 are left, and one is added. The duration is the sum of both
    // boosts, 2 + 1 hours, and the percent is that of the newer one, though 20 is less than 50.
    EXPECT_EQ((band.endTime().toSystem() - clock.utc).totalHours(), 2.5);
    EXPECT_EQ(band.duration(), 3 * 3600);
    EXPECT_EQ(band.percent(), 20);
}
