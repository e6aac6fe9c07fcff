/*
 * Builds a leader of rank 45 with a squad, friends and many running deadlines, half in the local
 * save and half in the tables of the test's service. Arrange prepares the player first, and its
 * helpers then work on that one profile and database. Times are reckoned from now, in ticks for
 * the service and in binary dates for the save. Once the menu is open, AnswerDialogs clears what
 * comes up by itself and Go taps its way to a page.
 */
#include "tests/playing/EveryPage.h"

#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/managers/Task.h"
#include "framework/ui/pages/Dialog.h"
#include "game/app/remote/PriceManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/BlackMarket.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/SquadCalls.h"
#include "game/state/BootcampState.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/Encoder.h"
#include "game/wire/LeagueId.h"
#include "game/wire/service/RewardRecords.h"

namespace Olvex::Testing {

using Engine::TimeSpan;
using Framework::UniversalTime;
using Framework::IO::SaveUtil;
using ServerControl::PriceManager;
using ServerEncoding::Encoder;

namespace {

constexpr double Hour = 3'600; // in seconds

// Gives the form that the service's tables hold, a count of ticks. A negative number lies in the
// past, so In(-19 * Hour) is nineteen hours ago.
int64_t In(double seconds) { return Servers::Players::now() + TimeSpan::FromSeconds(seconds).ticks(); }
// The same reckoning for fields of the save, which hold a date in binary form. The two forms must
// not be mixed.
int64_t DateIn(double seconds) { return (UniversalTime::now() + TimeSpan::FromSeconds(seconds)).toBinary(); }

// Rewards would be paid only to the player who opens the menu afresh, and then his money would differ.
Zub::Service::RewardData NoRewards() {
    return {.league = {.taked = true},
            .division = {.taked = true},
            .invite = {.taked = true},
            .invasion = {.taked = true},
            .dieHard = {.taked = true}};
}

} // namespace

// The order matters: the profile must exist before the helpers fill it, and the squad must be
// founded before rows can name it.
void EveryPage::Arrange() {
    game.beforeCall = [this](const std::string& call) {
        // Returns at once, so a test's own beforeCall never hears of GetRewards. The answer is
        // given anew at each such call, as AnswerOnce is asked again each time.
        if (call == "GetRewards") return game.AnswerOnce(call, Encoder::Encode(NoRewards()));
        // Looked up when the call comes, so a test can still set or change it after Arrange.
        if (beforeCall) beforeCall(call);
    };
    // Comes before the deadlines are set. Later, these ten hours would outlast the six of the VIP.
    player.clock.Advance(10 * Hour); // to ten o'clock in the evening
    game.Prepare({.rank = 45, .cash = 80'000'000, .gold = 9'000, .hasArmy = true, .name = "Ranger"});
    GiveThingsThatEnd();
    LeadASquad();
    MakeFriends();
    EndSeasons();
    StartADiscount();
}

void EveryPage::GiveThingsThatEnd() {
    Profile& profile = SaveGame::profile();
    UserInfo& info = *profile.playerInfo();
    GameDatabase::instance()->BuyVIP(static_cast<float>(6 * Hour));
    SubscriptionCardEntity::instance()->setEndTime(UniversalTime::now() + TimeSpan::FromHours(4));
    profile.AddHealthPower(2, 10);
    BlackMarket::instance()->Restock();
    profile.exchangeFactor = 100'000;
    profile.blackMarketStartTime = DateIn(0);
    PiggyBankEntity::instance()->AddGold(1'000'000);
    DailyGoldEntity::instance()->Bought();
    DailyGoldEntity::instance()->Claim();

    profile.bootcamp = BootcampState::None;
    DailyRewards::instance()->Started(); // he has played before
    info.claimedDayR = 3;
    // Twenty hours before ten in the evening is about two in the morning of the same day.
    info.drClaimedTime = DateIn(-20 * Hour);
    info.firstDailyGenTime = DateIn(-240 * Hour);
    info.changeNameCounter = 10;
    MissionGenerator::RegenerateMissions(profile.dailyMissions);
    // Needs the missions generated just above, at least two of them, so that a finished and an
    // open one stand side by side.
    profile.dailyMissions.soloMissions()[0]->state = DailyMissionState::Finished;
    profile.dailyMissions.soloMissions()[1]->state = DailyMissionState::Open;
    profile.lastChangeNameL = profile.lastSquadChangeNameL = profile.lastSquadChangeDescL = DateIn(0);
    profile.player()->winstreak = 4;
    profile.winstreakTimeL = DateIn(0);

    while (Dogtags::instance()->count() > 0) Dogtags::instance()->Use();
    Skirmishes::instance()->Clear();
    // Index 1 is the second selected unit, so the prepared army must have at least two.
    UnitEntity& unit = *Units::instance()->GetUnit(profile.player()->selectedUnits()[1]);
    unit.CreateUpgradeTask();
    unit.GetUpgradeTask()->AddRepeatCount(99); // or it would be over in two minutes
    Weapons::instance()->primary().CreateUpgradeTask();
    for (WarcardEntity* card : GameDatabase::instance()->object().FindAllBelow<WarcardEntity>()) card->Add(3);
}

void EveryPage::LeadASquad() {
    ZubClient::CreateNewSquad founding("Night Guards", 12, 0, true, "We fight every evening at eight.");
    // The squad's id comes with the service's answer, so the result can't be read sooner. The
    // lambda holds founding by reference, which is fine as the wait ends before this method does.
    player.WaitUntil([&] { return founding.done(); }, "the squad is founded");
    SaveGame::profile().player()->squadId = founding.result().squadId;
    for (const Degree degree : {CoLeader, General, Captain, Corporal, Private, Private, Private, Private}) {
        // The number falls by 100 with each step of the degree, so the four privates all get the
        // same one and tie.
        Join(degree, 900 - 100 * int(degree));
    }
    AskToJoin();
    // Join runs while the arguments are built, so the member's row is there when the update looks
    // for its id.
    Service().Run("UPDATE players SET hostage_until = ? WHERE id = ?", {In(5 * Hour), Join(Sergeant, 1'250)});
    Service().Run("UPDATE squads SET change_counter = 10 WHERE id = ?", {OwnSquad()});
    // All have fought, so that the invader takes no hostages.
    Service().Run("INSERT INTO invasion_damage SELECT 1, id, 100 FROM players WHERE squad = ?", {OwnSquad()});
    // The invasion lasts 24 hours, of which 19 are over and 5 are left.
    Service().Run(
        "INSERT INTO invasions (number, sender, target, type, start_time, end_time, health, reward)"
        " VALUES (1, '1001', ?, 1, ?, ?, 1000000, 70)",
        {OwnSquad(), In(-19 * Hour), In(5 * Hour)});
}

void EveryPage::MakeFriends() {
    // Friendship takes a row in each direction. ?1 stands in both, so one bound id fills them.
    Service().Run("INSERT INTO friends VALUES (?1, '1000060'), ('1000060', ?1)", {OwnId()});
    SaveGame::profile().RegisterBattle("1000070");
    Write(SendCurrencyMessage({"Sara", CurrencyType::Gold, 40}));
    // Nobody else comes by himself. His question would greet the player on a page that is opened.
    Service().Run("UPDATE players SET next_turn = ? WHERE id = ?", {In(1'000 * Hour), OwnId()});
}

void EveryPage::Write(const GameMessage& letter) {
    // The sender is fixed and the receiver is the player himself. The type is stored beside the
    // binary data.
    Service().Run("INSERT INTO messages (sender, receiver, type, data) VALUES ('1000050', ?, ?, ?)",
                  {OwnId(), letter.type(), letter.GetBinaryData()});
}

void EveryPage::EndSeasons() {
    Service().Run("UPDATE players SET league = ?, medals = 300 WHERE id = ?", {Zub::Service::LeagueId::Gold2, OwnId()});
    // Without a WHERE, this moves the end of all seasons in the table to the same moment.
    Service().Run("UPDATE seasons SET end_time = ?", {In(5 * Hour)});
}

void EveryPage::StartADiscount() {
    ServerControl::PriceCollection prices;
    const std::string id = std::to_string(ServerControl::MyPriceManager::InfoId);
    SaveUtil::LoadFromXmlContent(
        prices, Service().AskOne("SELECT text FROM texts WHERE id = ?", {id})["text"].As<std::string>());
    // A reference into prices, not a copy, so that the discount added below is in the text saved
    // from it. There must be at least one game.
    auto& table = *prices.games()[0];
    auto off = std::make_shared<ServerControl::OffPrice>();
    // Began an hour ago and ends in five, so it is already running when the menu opens.
    off->start = Framework::IO::DateTime(UniversalTime::now() - TimeSpan::FromHours(1));
    off->end = Framework::IO::DateTime(UniversalTime::now() + TimeSpan::FromHours(5));
    for (const auto& each : table.packages()) {
        auto package = std::make_shared<ServerControl::OffPackage>();
        package->name = each->id();
        package->price = each->price() / 2;
        package->percent = 50;
        // Price and percent are set apart from each other, so whoever changes the half above must
        // change the 50 too.
        off->packages.Edit().push_back(package);
    }
    table.offs.Edit().push_back(off);
    const std::string text = SaveUtil::SaveToXmlContent(prices);
    Service().Run("UPDATE texts SET text = ? WHERE id = ?", {text, id});
    // The service and the price manager get the same text, so neither shows the old prices.
    PriceManager::instance()->Load(text);
}

// Each check closes at most one dialog and then looks again, since closing one may bring up the
// next. Having none on top is not enough: the start-up dialogs must also have ended.
void EveryPage::AnswerDialogs() {
    const auto isQuiet = [&] {
        if (Menu().topDialog()) Menu().topDialog()->Close(Framework::DialogResult::OK);
        return !Menu().topDialog() && !Menu().startUpDialogs->isShowingDialogs();
    };
    player.WaitUntil(isQuiet, "all dialogs are answered");
}

void EveryPage::Go(const std::string& way) {
    // "Squad > Own squad/Settings > ChangeName" makes three taps. The slash stays within its name
    // and is left to Tap. The empty way makes none and stays on the main page.
    for (const std::string& tap : Engine::SplitNonEmpty(way, " > ")) player.Tap(tap);
    // Waits once, after the last tap, and not between the taps.
    player.Wait(5);
}

} // namespace Olvex::Testing
