/*
 * Plays single deals through the game's screens and enters them in the book, so that a kill at any
 * moment can be judged at the next start. Make picks a kind by number and runs its method, which
 * prepares the player, lets Begin save that state and announce the start, then names the deal
 * before the decisive tap and confirms it once the screen shows the result. Gifts and lent cards
 * depend on the web service too, so they are shared deals, which Finish can complete after a
 * restart.
 */
#include "tests/soak/Deals.h"

#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/app/Features.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/achievements/AchievementEntity.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/missions/DailyMission.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/RewardType.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Soak {

using namespace Game;
using Framework::Managers::CurrencyType;

namespace {

constexpr int Wealth = 5'000;   // in gold and in cash; enough for each deal
constexpr double Patience = 30; // in seconds
constexpr int GiftOfGold = 40;

// Finish recognises an interrupted deal by these names, even when the book comes from a file, so
// Share must be given the same constants.
constexpr const char *Gift = "a gift", *LentCards = "lent cards";

const char* NameOf(CurrencyType currency) { return currency == CurrencyType::Cash ? "cash" : "gold"; }

WarcardEntity& AmmoBox() { return *Warcards::instance()->GetWarcard(WarcardNames::AmmoBox); }
MessageManager& Inbox() { return *MessageManager::instance(); }
// Sees only the messages loaded so far, hence the Reload before it is asked about new ones.
bool HasGift() { return std::ranges::count(Inbox().messages(), MessageType::SendCurrency, &GameMessage::type) > 0; }

// Leaves one mission to be claimed: of three, the first two become Finished and the last one
// Played. The missions' own rewards are set to zero. The list must not be empty.
void Win(const DailyMissionData::Missions& missions) {
    for (const auto& mission : missions) {
        mission->state = DailyMissionState::Finished;
        mission->cashReward = mission->goldReward = mission->xpReward = 0;
    }
    missions.back()->state = DailyMissionState::Played;
}

} // namespace

// Below leastRank the deal is skipped.
struct Deals::Kind {
    int leastRank;
    void (Deals::*make)();
};

void Deals::Make(uint32_t number, bool withService, const std::function<void()>& begins) {
    constexpr Kind Kinds[] = {
        {Warcards::UnlockAtRank, &Deals::BuyPack},
        {Warcards::UnlockAtRank, &Deals::Craft},
        {1, &Deals::BuyBoxes},
        {1, &Deals::BuyCash},
        {1, &Deals::ClaimMegaReward},
        {1, &Deals::ClaimAchievement},
        {DailyMission::UnlockRank, &Deals::FinishMissions},
        {DailyMission::UnlockRank, &Deals::FinishHeroicMissions},
        {1, &Deals::FightRanked},
        {1, &Deals::TakeGift},
        {SquadLeagueLoader::JoinUnlockRank, &Deals::LendCards},
    };
    constexpr size_t WithService = 2; // the last two kinds need the web service
    // Without the service, the remainder stops short of the last two entries. Number 20 gives 20 %
    // 11 = 9, TakeGift, with the service, but 20 % 9 = 2, BuyBoxes, without it. A new kind that
    // needs no service must therefore stand before TakeGift.
    const Kind& kind = Kinds[number % (std::size(Kinds) - (withService ? 0 : WithService))];
    // Returns without calling begins, as some of the methods do when their conditions aren't met.
    // A caller can't count on a deal having started.
    if (GameDatabase::instance()->rank() < kind.leastRank) return;
    // Sets the sums rather than adding to them, so a richer player becomes poorer. This has to
    // precede the save in Begin, or the next start could find the old sums.
    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Gold, Wealth);
    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Cash, Wealth);
    player_.patience = Patience;
    begins_ = begins;
    (this->*kind.make)();
    hour_.GoHome();
}

// First saves what the player was given for this deal, because the next start must find it.
void Deals::Begin() {
    GameSaver::SaveNow(false);
    player_.WaitUntil([] { return !GameSaver::isDirty(); }, "all is saved");
    begins_();
}

void Deals::Finish() {
    hour_.GoHome();
    // Make may not have run in this process, so the patience is set here as well.
    player_.patience = Patience;
    Inbox().Reload();
    player_.Wait(5); // the service needs time, as in AcceptGift
    hour_.GoHome();
    // Requires a shared deal in the book, since deal() reads the open one. The gift may have been
    // accepted before the kill; then none is waiting, and only the final comparison remains.
    if (book_.deal() == Gift && HasGift()) AcceptGift();
    if (book_.deal() == LentCards) TakeBackCards();
    book_.EndShared(Holdings::Now());
}

// ---- Cards ----

void Deals::EndPack(const char* deal) {
    player_.WaitUntil([&] { return player_.Sees("Opened pack"); }, std::string(deal) + " is open");
    book_.Confirm();
}

void Deals::BuyPack() {
    Begin();
    player_.Tap("Warcards");
    player_.Tap("Gold pack");
    const int64_t price = NumberIn(player_.Read("Pack on offer/Price"));
    const CardPack& pack = Warcards::instance()->goldPack;
    // Named before the tap, because the outcome is reckoned from the holdings at this moment. If
    // 100 gold had already gone from 5'000, the book would subtract the price again and expect
    // 4'800 instead of 4'900.
    book_.Name("a gold pack", {{NameOf(pack.price.currency), -price}, {"cards", pack.count}});
    player_.Tap("Pack on offer/Buy");
    EndPack("the pack");
}

void Deals::Craft() {
    // One card for each slot, taken one by one below.
    AmmoBox().setCount(Profile::CraftSlots);
    for (size_t slot = 0; slot < Profile::CraftSlots; ++slot) { // random taps may have put other cards there
        SaveGame::profile().SetWarcardCraftSlot(slot, 0);
    }
    SubscriptionCardEntity::instance()->Bought(true); // otherwise crafting takes hours
    Begin();
    player_.Tap("Warcards");
    player_.Tap("Crafting");
    for (size_t slot = 0; slot < Profile::CraftSlots; ++slot) player_.Tap("AmmoBox/Take");
    player_.Tap("Craft");
    player_.Wait(1.5);
    constexpr int64_t Put = Profile::CraftSlots;
    // The cards put in are lost and one comes back. With five slots, for example, the total of
    // cards would fall by 4 and the ammo boxes by 5.
    book_.Name("a craft", {{"cards", 1 - Put}, {Entity::GetPath(&AmmoBox()), -Put}});
    player_.Tap("Claim");
    player_.WaitUntil([&] { return player_.Sees("Crafted cards"); }, "the card is shown");
    book_.Confirm();
}

// ---- The store ----

void Deals::BuyBoxes() {
    Begin();
    player_.Tap("Store");
    player_.Tap("LootBoxes");
    const int64_t price = NumberIn(player_.Read("LootBoxes1/Buy")), boxes = NumberIn(player_.Read("LootBoxes1/Amount"));
    book_.Name("loot boxes", {{"gold", -price}, {"boxes", boxes}});
    // There is no Confirm here; the deal closes when Look finds the promised holdings. After that,
    // Bookkeeper::ReadBoxes can enter opened boxes as deals of their own.
    player_.Tap("LootBoxes1/Buy"); // this also opens the page with the boxes
}

void Deals::BuyCash() {
    Begin();
    player_.Tap("Store");
    player_.Tap("Cash_Currency");
    const int64_t price = NumberIn(player_.Read("Cash2/Buy")), cash = NumberIn(player_.Read("Cash2/Amount"));
    player_.Tap("Cash2/Buy");
    // The purchase still waits for the Yes, so this is early enough to name it.
    book_.Name("cash for gold", {{"gold", -price}, {"cash", cash}});
    player_.Tap("Yes");
    player_.WaitUntil([&] { return player_.Sees("Transaction"); }, "the cash is shown");
    book_.Confirm();
}

// ---- Rewards ----

void Deals::ClaimMegaReward() {
    SaveGame::profile().playerInfo()->starterClaimed = true;
    SaveGame::profile().assignmentPoints = 50;
    Begin();
    player_.Tap("Assignments");
    // Cash and gold are listed as unnamed because their amounts aren't known beforehand. The book
    // follows what is paid there, but insists on the number of cards.
    book_.Name("the mega reward", {{"cards", Warcards::instance()->goldPack.count}}, {"cash", "gold"});
    player_.Tap(Texts::Get());
    EndPack("the reward's pack");
}

void Deals::ClaimAchievement() {
    AchievementEntity& first = **Achievements::instance()->begin();
    // Without a further level there is nothing to claim, so no deal begins.
    if (!first.upgrade().canLevelUp()) return;
    const Price reward = first.reward();
    first.setCount(first.conditionCount());
    Begin();
    player_.Tap("Profile");
    player_.Tap("Achievements");
    book_.Name("an achievement", {{NameOf(reward.currency), reward.count}});
    player_.Tap(first.object().name + "/Claim");
    player_.WaitUntil([&] { return player_.Sees("Transaction"); }, "the reward is shown");
    book_.Confirm();
}

// The last mission of the day is won, and gives only the reward for the whole day.
void Deals::FinishMissions() {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    // Must come before Win, whose changes apply to the missions generated here.
    MissionGenerator::RegenerateMissions(day);
    Win(day.soloMissions());
    day.soloRewardType = RewardType::Warcard;
    Begin();
    constexpr int Cards = 3;
    // Named before the page is opened, because no further tap is needed to get the reward.
    book_.Name("the day's missions", {{"cards", Cards}});
    player_.Tap("Missions");
    EndPack("the reward");
}

void Deals::FinishHeroicMissions() {
    // Nothing here switches this off again, so it stays on for later deals.
    Features::heroicDailyMissions = true;
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    Win(day.heroicMissions());
    day.heroicPoint = DailyMissionData::MaxHeroicPoints;
    day.heroicWarcardReward = WarcardType::Gold;
    constexpr int Days = 2; // the heroic missions open after two days
    SaveGame::profile().playerInfo()->firstDailyGenTime =
        (Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(Days)).toBinary();
    Begin();
    player_.Tap("Missions");
    // The gold has two sources, the reward for the day and that of the last mission, and the book
    // needs their sum.
    book_.Name("the heroic missions", {{"gold", day.heroicGoldReward() + day.heroicMissions().back()->goldReward()},
                                       {"boxes", day.heroicLootboxReward()},
                                       {"cards", Warcards::instance()->goldPack.count}});
    player_.Tap("Heroic gate/Heroic");
    player_.WaitUntil([&] { return player_.Sees("Transaction"); }, "the reward is shown");
    book_.Confirm();
}

// The game may be killed only after the victory. All that the battle gives comes in a single frame, and the next start
// must not take any of it back.
void Deals::FightRanked() {
    Dogtags::instance()->setCount(1);
    SaveGame::profile().assignmentPoints = 0; // otherwise the assignments' reward may come before the battle
    hour_.isHasty = true;
    hour_.GoToBattle();
    hour_.Fight();
    // Called directly instead of through Begin, so that the start is announced only after the
    // fight, with just the results left to read.
    begins_();
    hour_.ReadResults();
}

// ---- Deals in which the web service has a part ----

// Claims the daily reward now, because otherwise the next start would offer it.
void Deals::ClaimDay() {
    // A reward claimed during a shared deal would also spoil its result, as EndShared compares
    // with the holdings counted when the deal began.
    if (DailyRewards::activeRewardToday() == 0) return;
    player_.Tap("Daily rewards");
    player_.Tap("Daily rewards page/Claim");
    hour_.GoHome();
}

void Deals::TakeGift() {
    ClaimDay();
    // With a gift already waiting, the wait for the new one would end at once, and the amount
    // accepted might not be the one promised to the book.
    if (HasGift()) return; // from a squad mate
    ZubClient::RequestNewId friendsId;
    player_.WaitUntil([&] { return friendsId.done(); }, "a friend has signed up");
    const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, GiftOfGold});
    ZubClient::SendMessage call(SaveGame::profile().userId(), gift.type(), gift.GetBinaryData());
    // Makes the newly registered friend the sender.
    call.request.senderId = friendsId.result();
    player_.WaitUntil([&] { return call.done(); }, "he has sent a gift");
    Inbox().Reload();
    player_.WaitUntil(HasGift, "it has arrived");
    Begin();
    // Shared, because the game's save and the service may be at different stages when the game is
    // killed. Until EndShared, the book ignores the frames in between. From 5'000 gold, the player
    // must then have exactly 5'040.
    book_.Share(Gift, {{"gold", GiftOfGold}});
    AcceptGift();
    book_.EndShared(Holdings::Now());
}

void Deals::AcceptGift() {
    player_.Tap("Inbox");
    player_.Tap("Gift/Accept");
    player_.Wait(5);
    hour_.GoHome();
}

void Deals::LendCards() {
    ClaimDay();
    if (SaveGame::profile().player()->squadId().empty()) {
        ZubClient::CreateNewSquad squad("Lenders", 1, 0, false, "");
        player_.WaitUntil([&] { return squad.done(); }, "he has founded a squad");
        // The profile needs the new squad's id before the squad is reloaded.
        SaveGame::profile().player()->squadId = squad.result().squadId;
        LeagueManager::squad()->Reload();
        player_.WaitUntil([] { return LeagueManager::squad()->isLoaded(); }, "it is loaded");
    }
    if (LeagueManager::squad()->members() > 1) return; // another member could take the cards
    AmmoBox().setCount(3);
    Begin();
    // The change is empty because the cards come back: the player has 3 ammo boxes, lends 2, keeps
    // 1, and must end with 3 again.
    book_.Share(LentCards, {});
    player_.Tap("Squad");
    player_.Tap("CardPool");
    player_.Tap(SaveGame::profile().player()->shownName());
    player_.Tap("AmmoBox/Take");
    player_.Tap("AmmoBox/Take");
    player_.Wait(4); // the game saves in this time
    player_.Tap("Donate panel/Close");
    player_.WaitUntil([&] { return !player_.Sees("Donate panel"); }, "they are lent");
    hour_.GoHome();
    TakeBackCards();
    book_.EndShared(Holdings::Now());
}

void Deals::TakeBackCards() {
    player_.Tap("Squad");
    player_.Tap("CardPool");
    player_.Tap(SaveGame::profile().player()->shownName());
    // Gives the panel time to fill. Looking too early could miss the button and leave the cards
    // lent.
    player_.Wait(1);
    // The button may be missing if the game was killed before the cards were lent. Then the panel
    // is just closed, and EndShared checks that nothing was lost.
    if (player_.Sees("Take back all")) {
        player_.Tap("Take back all");
        player_.Tap("Yes");
        player_.Wait(3);
    }
    player_.Tap("Donate panel/Close");
    player_.WaitUntil([&] { return !player_.Sees("Donate panel"); }, "the panel has gone");
    hour_.GoHome();
}

} // namespace Olvex::Soak
