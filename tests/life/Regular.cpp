/*
 * Acts out a regular player's sittings with taps, waits and battles on the game's screens.
 * Run::Sit makes a new object for each sitting and calls one of its plays, which arrives, does the
 * day's tasks and leaves. Between tasks he returns to the home page, where the next one begins. A
 * hook after each frame lets the purse watch his money. What later sittings and the printed tables
 * need goes into the Diary, whose totals Leave brings up to date after its checks have passed.
 */
#include "tests/life/Regular.h"

#include "engine/objects/World.h"
#include "engine/picture/MovieScreen.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/missions/DailyMissionsPage.h"
#include "game/menus/profiles/SquadSearch.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadPage.h"
#include "game/menus/warcards/Crafting.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/life/Standing.h"
#include "tests/player/Fighter.h"
#include "tests/player/Sight.h"

namespace Olvex::Life {

using namespace Game;
using Engine::Ref;
using Engine::World;

namespace {

// Counted from the first start and looked at between battles, so the last one may end later.
constexpr double FirstDayMinutes = 75;
constexpr double CampMinutes = 15;
constexpr int BattlesASitting = 5;
constexpr int AssignmentsADay = 4;
constexpr int MostMissionTries = 5;  // a day
constexpr int DaysBetweenFilms = 5;  // for the golden case
constexpr int DaysBetweenCrafts = 5; // with fewer days he would play his cards before he has enough for a craft
constexpr int CardsToCraft = 3;

// Seconds.
constexpr double Rest = 1; // after a tap, while panels move
constexpr double Reading = 2;
constexpr double LongestFilm = 90;
constexpr double LongestAnswer = 60;
constexpr double LongestMission = 1'000;

// Seconds between two decisions in a battle. A beginner needs more time.
double ThinkingAfter(int battles) { return 0.5 + 8.0 / (battles + 16); }

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
int Rank() { return GameDatabase::instance()->rank(); }
Warcards& Cards() { return *Warcards::instance(); }

// 5 copies with 2 in the deck and 1 in a craft slot leave 2.
int FreeCopies(const WarcardEntity& card) {
    return card.count() - Cards().GetDeckCount(card) - SaveGame::profile().GetCraftSlotCount(card.cardNumber());
}

// An invasion may be known before it begins; it counts from its start time on.
bool IsInvaded() {
    const auto invasion = LeagueManager::squad()->invasion();
    return !invasion.invasionId.empty() &&
           Engine::DateTime::FromBinary(invasion.startTime) <= Framework::UniversalTime::now();
}

} // namespace

Regular::Regular(Testing::TestGame& game, Testing::Player& player, Diary& diary)
    : game_(game), player_(player), diary_(diary), hour_(game, player), purse_(diary.cash, diary.gold) {
    // The hook holds this object, so whoever made it has to clear the hook before the object is
    // destroyed, as Run::Sit does.
    player.afterFrame = [this] {
        purse_.Watch();
        if (!diary_.isCompared) return;
        // Seeding in each frame makes chance independent of how many random numbers a life has
        // used. The cast gives whole hours: minute 130 gives seed 2.
        Engine::Random::Seed(static_cast<uint64_t>(minutes() / 60));
        if (!diary_.getsGifts) StartUpDialogs::firstTime = false; // only a start of the game brings the day's gifts
    };
    hour_.isHasty = diary.isCompared;
}

// Counted from the first start of the game: the diary covers the earlier runs, the clock this one.
double Regular::minutes() const { return (diary_.seconds + player_.clock.runningSeconds) / 60; }

// ---- The runs ----

void Regular::PlayFirstDay() {
    hour_.StartUp();
    hour_.BootCamp();
    hour_.GoHome();
    // If the camp took 9 minutes, he sleeps for 6 * 60 = 360 seconds; if it took more than 15, not
    // at all.
    game_.Sleep(std::max(CampMinutes - minutes(), 0.0) * 60); // a real player needs more time for reading
    hour_.GoHome();
    NoteRanks();
    VisitMenus();
    while (minutes() < FirstDayMinutes) FightRanked();
    WatchGoldenCase();
    Leave();
}

void Regular::PlayMorning() {
    Arrive();
    JoinSquad();
    PlaySkirmish();
    PlayMissions();
    PlayRankedBattles(BattlesASitting);
    // Comes after the battles, which may still have brought progress.
    SkipAssignments();
    Leave();
}

void Regular::PlayEvening() {
    Arrive();
    // Who begins at a later rank has to wait for his first case.
    if (diary_.day % DaysBetweenFilms == 0 && player_.CanTap("Golden case")) WatchGoldenCase();
    FightInvader();
    PlaySkirmish();
    PlayRankedBattles(BattlesASitting);
    Leave();
}

void Regular::Arrive() {
    // The menu is there only if the game was left open; otherwise it has to be started.
    if (!GameMainMenu::instance()) {
        hour_.StartUp();
    } else if (diary_.isCompared) {
        Menu().startUpDialogs->ShowStartUpDialogs(); // takes as long as after a start, while his trainings go on
    }
    hour_.GoHome();
    VisitMenus();
}

void Regular::CloseGame() {
    // Expects the home page, where going back asks whether to quit. What is stored is compared
    // after the end, when the game doesn't change it anymore.
    player_.PressBack();
    player_.Tap("Quit/Yes");
    player_.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    CompareStored();
}

// The order matters: screens and goods are looked at before the game is closed, the save
// afterwards. Settle throws if money is unexplained, so a faulty sitting doesn't renew the diary's
// totals.
void Regular::Leave() {
    hour_.GoHome();
    CompareScreens(player_);
    hour_.GoHome();
    const std::string when = Engine::NumberText::Format("day {0}, sitting {1}: ", diary_.day, diary_.sittings + 1);
    if (diary_.isCompared && !diary_.getsGifts) NoteGoods(when);
    if (!diary_.staysOpen) CloseGame();
    if (diary_.getsGifts) NoteSave(when);
    purse_.Settle();
    if (diary_.tellsBattles) TellIncome();
    CloseDiary();
}

void Regular::TellIncome() const {
    std::printf("  cash of this run:");
    for (const auto& [place, cash] : purse_.cashEarned()) std::printf(" %ld %s;", cash, place.c_str());
    std::printf("\n");
}

void Regular::CloseDiary() {
    // All four dialogs count as the same deed.
    for (const char* season : {"League finished", "First place", "Division finished", "Streaks finished"}) {
        diary_.Count(Deed::Season, hour_.CountOf(season));
    }
    diary_.Count(Deed::LootBox, hour_.CountOf("Loot box"));
    diary_.Count(Deed::Upgrade, shopping_.upgrades());
    // Set and not added, because the profile already counts over the whole career.
    diary_.deeds[static_cast<size_t>(Deed::Warcard)] = SaveGame::profile().playerInfo()->stats.warcardsPlayed();
    const Standing standing = Standing::InGame();
    diary_.rank = standing.rank;
    // The purse of the next sitting starts from these two amounts.
    diary_.cash = standing.cash;
    diary_.gold = standing.gold;
    diary_.medals = standing.medals;
    diary_.mainWeapon = App::Spending::StandsFor(Weapons::instance()->primary());
    diary_.unitLevel = App::Spending::MedianUnitLevel();
}

// ---- Battles ----

// Where lives are compared, luck in battle must not make the difference.
void Regular::Fight(Testing::Fighter& fighter) {
    if (!diary_.isCompared) return fighter.Fight();
    fighter.WaitForBattle();
    // Each mode is ended in its own way: a mission by End(true), a ranked battle by the death of
    // the main enemy, an invasion with a fixed damage that is set before End.
    if (DailyMissionManager* mission = DailyMissionManager::instance()) return mission->End(true);
    if (!InvasionManager::instance()) return ActorManager::mainEnemy()->health()->Kill();
    InvasionManager::deltDamage = 1'000;
    InvasionManager::instance()->End();
}

void Regular::PlayRankedBattles(int count) {
    for (int battle = 0; battle < count; ++battle) FightRanked();
}

// A ranked battle needs a dogtag; if he has none, he watches films until he gets one.
void Regular::FightRanked() {
    while (Dogtags::instance()->count() == 0) GetADogtag();
    hour_.GoToBattle();
    hour_.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
    // Taken once the battle has begun, so loading isn't part of its length.
    const double start = player_.clock.runningSeconds;
    // The first battle gives 0.5 + 8 / 16 = 1 second between decisions. After 16 battles it is
    // 0.75, and it stays above 0.5.
    hour_.thinking = ThinkingAfter(diary_.battles);
    Testing::Fighter fighter(player_);
    if (diary_.isCompared) {
        Fight(fighter);
    } else {
        hour_.Fight();
    }
    const double seconds = player_.clock.runningSeconds - start;
    hour_.ReadResults();

    NoteBattle(seconds);
    hour_.GoHome();
    VisitMenus();
}

void Regular::NoteBattle(double seconds) {
    const GameBoard& board = *GameBoard::instance();
    const bool isWon = board.results.isLocalPlayerWon;
    // XP is a total in both states, so the battle's share is their difference.
    const int64_t xp = board.currentState.xp - board.preState.xp, cash = board.results.totalCashReward();
    Diary::Page& today = diary_.today;
    ++diary_.battles;
    ++today.battles;
    today.wins += isWon;
    today.battleSeconds += seconds;
    today.battleXp += xp;
    today.battleCash += cash;
    if (!diary_.tellsBattles) return;
    const UserData &own = *SaveGame::profile().player(), &other = *GameBoard::opponent();
    std::printf("  battle %d: rank %d, power %d against %d, %s in %.0f s, %ld XP, %ld cash\n", diary_.battles, Rank(),
                own.allPower(), other.allPower(), isWon ? "won" : "lost", seconds, xp, cash);
    TellAssignments();
}

void Regular::TellAssignments() {
    Assignments& all = *Assignments::instance();
    // Starter assignments come one at a time, the others fill the slots. Where there is none, the
    // null pointer is dropped before printing.
    std::vector<const AssignmentEntity*> active;
    if (all.isStarter()) {
        active.push_back(all.ActiveStarter());
    } else {
        for (int slot = 0; slot < Assignments::SlotCount; ++slot) active.push_back(all.GetActive(slot));
    }
    std::erase(active, nullptr);
    std::printf("   ");
    for (const AssignmentEntity* each : active) {
        std::printf(" %s %d/%d", each->object().name.c_str(), each->count(), each->conditionCount());
    }
    std::printf("\n");
    std::fflush(stdout);
}

void Regular::PlayMissions() {
    if (Rank() < DailyMission::UnlockRank) return;
    // Ends after five tries or when no mission can be played. After each mission he visits the
    // menus, so its rewards can be spent before the next.
    for (int tries = 0; tries < MostMissionTries && FightNextMission(); ++tries) VisitMenus();
    hour_.GoHome();
}

bool Regular::FightNextMission() {
    Open("Missions");
    // Takes the first of three missions whose button can be tapped. If there is none, he stays on
    // the page, and PlayMissions takes him home.
    int next = 1;
    while (next <= 3 && !player_.CanTap("Solo/Mission " + std::to_string(next) + "/Play")) ++next;
    if (next > 3) return false;
    Tap("Solo/Mission " + std::to_string(next) + "/Play");
    player_.Tap("Mission dialog/Start");
    Testing::Fighter fighter(player_);
    fighter.longestBattle = LongestMission;
    fighter.WaitForBattle();
    const auto kind = static_cast<size_t>(BattleManager::dailyMission->battleType()); // the menu forgets the mission
    const double start = player_.clock.runningSeconds;
    Fight(fighter);
    const double seconds = player_.clock.runningSeconds - start;
    hour_.WaitUntil([this] { return player_.Sees("Daily next") && player_.CanTap("Continue"); }, "the result is told");
    Tap("Continue");
    // The page may exist before it lets him go, so it must be at rest and allow going back.
    const auto mayLeave = [] {
        const Ref<DailyMissionsPage> page = DailyMissionsPage::instance();
        return page && Menu().isAtRestOn(page.get()) && page->AllowBack();
    };
    hour_.WaitUntil(mayLeave, "the mission is paid");
    ++diary_.today.missions;
    const bool isWon = GameBoard::instance()->results.isLocalPlayerWon;
    diary_.today.missionWins += isWon;
    if (diary_.tellsBattles) {
        // Indexed by the battle type, so the order has to follow that enum.
        constexpr const char* Kinds[] = {"elimination", "survival", "waves"};
        std::printf("  mission of %s %s in %.0f s\n", Kinds[kind], isWon ? "won" : "lost", seconds);
        TellAssignments();
    }
    NoteRanks();
    hour_.GoHome();
    return true;
}

void Regular::PlaySkirmish() {
    const Skirmishes& slots = *Skirmishes::instance();
    if (Rank() < slots.unlockRank || slots.count() == 0) return;
    Open("Skirmish");
    // He only opens the page and waits: the skirmish is over when none is left and the page lets
    // him go back.
    const auto isOver = [&] { return slots.count() == 0 && Menu().skirmish->AllowBack(); };
    hour_.WaitUntil(isOver, "the skirmish is over");
    // Gives the purse time to read the rewards, as it looks only at every fifth frame.
    player_.Wait(Reading);
    hour_.GoHome();
    diary_.Count(Deed::Skirmish);
}

void Regular::FightInvader() {
    if (SaveGame::profile().player()->squadId().empty()) return;
    Open("Main page/Squad");
    // Until the squad is loaded, IsInvaded could miss an invasion.
    hour_.WaitUntil([] { return LeagueManager::squad()->isLoaded(); }, "the squad is loaded");
    if (!IsInvaded() || InvasionDogtags::instance()->count() == 0) return hour_.GoHome();
    Tap("Own squad/Invasion");
    if (!player_.CanTap("Attack")) return hour_.GoHome(); // he is a hostage, or has joined the squad too late
    Tap("Attack");
    Testing::Fighter fighter(player_);
    fighter.longestBattle = LongestMission;
    Fight(fighter);
    const auto isBack = [] { return GameMainMenu::instance() && Menu().topPage() == Menu().squad.get(); };
    hour_.WaitUntil(isBack, "the menu is back");
    hour_.GoHome();
    diary_.Count(Deed::Invader);
}

// ---- The menus ----

void Regular::VisitMenus() {
    // The order counts: assignments are claimed before the shopping, and the deck takes its cards
    // before the craft gets what is left. On days 5, 10 and so on, if no craft is running, the
    // deck isn't filled, so that three spare cards can gather.
    NoteRanks();
    TakeAssignments();
    shopping_.Spend();
    const bool savesCards = diary_.day % DaysBetweenCrafts == 0 && !CraftWarcadsTab::isCraftingEnable();
    if (!savesCards) FillDeck();
    Craft();
}

void Regular::TakeAssignments() {
    Assignments& all = *Assignments::instance();
    const auto isDue = [&] {
        if (diary_.today.assignments >= AssignmentsADay) return false;
        if (all.isStarter()) return all.ActiveStarter() && all.ActiveStarter()->isCompleted();
        return all.IsAnyAssignmentReadyToClaim();
    };
    if (!isDue()) return;
    Open("Main page/Assignments");
    while (isDue()) {
        // A claim may change what the slots hold, so the search begins again after each one. The
        // pause below also gives a button time to appear if none can be tapped yet.
        for (const char* claim : {"Starter/Claim", "Assignment 1/Claim", "Assignment 2/Claim", "Assignment 3/Claim"}) {
            if (!player_.CanTap(claim)) continue;
            Tap(claim);
            Tap("Transaction/Ok");
            ++diary_.today.assignments;
            break;
        }
        player_.Wait(Rest);
    }
    Tap("Assignments dialog/Ok");
    hour_.GoHome();
}

// Skips assignments on which he has made no progress.
void Regular::SkipAssignments() {
    Assignments& all = *Assignments::instance();
    if (all.isStarter()) return;
    for (int slot = 0; slot < Assignments::SlotCount; ++slot) {
        const AssignmentEntity* active = all.GetActive(slot);
        if (!active || active->count() > 0 || !all.SkipAvailable(slot)) continue;
        Open("Main page/Assignments");
        // Slots count from 0, the names on the screen from 1.
        Tap("Assignment " + std::to_string(slot + 1) + "/Skip");
        Tap("Yes");
        Tap("Assignments dialog/Ok");
        hour_.GoHome();
    }
}

void Regular::FillDeck() {
    if (Rank() < Warcards::UnlockAtRank || !Cards().hasEmptyDeckSlot()) return;
    // Searched anew for each card, since taking one changes the free copies. Types from Buddy on
    // are left out.
    const auto next = [] {
        return std::ranges::find_if(Cards().allCards(), [](const Ref<WarcardEntity>& card) {
            return card->type < WarcardType::Buddy && FreeCopies(*card) > 0;
        });
    };
    if (next() == Cards().allCards().end()) return;
    Open("Main page/Warcards");
    Tap("Deck");
    while (Cards().hasEmptyDeckSlot() && next() != Cards().allCards().end()) {
        Tap((*next())->object().name + "/Take");
    }
    hour_.GoHome();
}

// Crafts with bronze cards that don't fit into his deck.
void Regular::Craft() {
    if (Rank() < Warcards::UnlockAtRank) return;
    const Engine::DateTime start = SaveGame::profile().warcardCraftStartTime();
    const bool isDue = CraftWarcadsTab::isCraftingEnable() &&
                       CraftWarcadsTab::GetCraftEndTime(start) <= Framework::UniversalTime::now();
    std::vector<std::string> spare;
    for (const Ref<WarcardEntity>& card : Cards().GetCards(WarcardType::Bronze)) {
        // A card with two free copies is listed twice, because each tap takes one copy.
        for (int i = 0; i < FreeCopies(*card); ++i) spare.push_back(card->object().name);
    }
    // Claiming needs a running craft and beginning needs none, so one visit does either; the next
    // craft waits for a later visit.
    const bool canBegin = !CraftWarcadsTab::isCraftingEnable() && std::ssize(spare) >= CardsToCraft;
    if (!isDue && !canBegin) return;
    Open("Main page/Warcards");
    Tap("Crafting");
    if (isDue) {
        Tap("Claim");
        hour_.WaitUntil([this] { return player_.CanTap("Continue"); }, "the card is turned");
        Tap("Continue");
        diary_.Count(Deed::Craft);
    } else {
        for (int i = 0; i < CardsToCraft; ++i) Tap(spare[static_cast<size_t>(i)] + "/Take");
        Tap("Craft");
    }
    hour_.GoHome();
}

// Joins the first squad that accepts him. If he has to ask, he waits for the answer.
void Regular::JoinSquad() {
    const auto isMember = [] { return !SaveGame::profile().player()->squadId().empty(); };
    const auto hasAsked = [] { return !SaveGame::profile().joinRequestedSquadId().empty(); };
    if (Rank() < SquadLeagueLoader::JoinUnlockRank || isMember()) return;
    Open("Main page/Squad");
    Tap("JoinSquad");
    Tap("Worldwide");
    hour_.WaitUntil([this] { return player_.Sees("Squads/Join"); }, "squads are listed");
    for (const Ref<const SquadSearchItem> squad : Testing::Shown<SquadSearchItem>()) {
        if (isMember() || hasAsked()) break;
        // Each listed squad has a button of this name, so it is tapped by its place and not by its
        // name.
        player_.TapAt(Testing::AreaOf(*squad->object().FindNamed("Join")).center());
        player_.Wait(1);
        // Some squads want a request first. In either case the step ends when no dialog is left,
        // and the loop then looks whether he has joined or asked.
        if (player_.CanTap(Texts::SendRequest())) Tap(Texts::SendRequest());
        hour_.WaitUntil([] { return !Menu().topDialog(); }, "the squad has answered");
    }
    // He leaves the page for a minute and opens it again; after that he waits until he is a
    // member.
    if (hasAsked()) {
        hour_.GoHome();
        player_.Wait(LongestAnswer);
        Open("Main page/Squad");
    }
    hour_.WaitUntil(isMember, "a squad takes him");
    hour_.GoHome();
    diary_.Count(Deed::Squad);
}

void Regular::WatchGoldenCase() {
    Tap("Golden case");
    WatchFilm();
    hour_.GoHome();
}

void Regular::GetADogtag() {
    Open("Top bar/Dogtags");
    hour_.WaitUntil([this] { return player_.CanTap("Free dogtag"); }, "a film is offered");
    Tap("Free dogtag");
    WatchFilm();
    Tap("Dogtags dialog/Close");
}

void Regular::WatchFilm() {
    // Films may outlast the usual patience, so it is raised for these two waits and put back
    // before the tap.
    const double patience = std::exchange(player_.patience, LongestFilm);
    player_.WaitUntil(&Engine::MovieScreen::showing, "a film is shown");
    player_.WaitUntil([this] { return player_.CanTap("End card/Close"); }, "the film is over");
    player_.patience = patience;
    Tap("End card/Close");
    diary_.Count(Deed::Film);
}

void Regular::Open(const std::string& page) {
    // The names given to Open are those of controls that can be reached from the home page.
    hour_.GoHome();
    Tap(page);
}

void Regular::Tap(const std::string& control) {
    player_.Tap(control);
    player_.Wait(Rest);
}

void Regular::NoteRanks() {
    // Several ranks may come at once. With rank 5 reached and 3 already noted, 5 and 4 get the
    // same entry, and 3 ends the loop.
    for (int rank = Rank(); rank > 0 && diary_.ranks[static_cast<size_t>(rank)].day == 0; --rank) {
        diary_.ranks[static_cast<size_t>(rank)] = {diary_.day, static_cast<int>(minutes()), diary_.battles,
                                                   App::Spending::StandsFor(Weapons::instance()->primary()),
                                                   App::Spending::MedianUnitLevel()};
    }
}

} // namespace Olvex::Life
