/*
 * Plays the game from its start through the boot camp to one further battle and its results. Each
 * stage ends on the screen where the next one begins, so their order matters. Nearly all waiting
 * goes through FirstHour::WaitUntil, which calls AnswerDialog between two looks at its condition;
 * tutorials, cards and dialogs may therefore turn up while any stage waits. What he has met is
 * recorded in tutorials_ and answered_, and Look numbers the pictures across all stages.
 */
#include "tests/player/FirstHour.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "framework/core/battle/Health.h"
#include "framework/ui/pages/Dialog.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/Fighter.h"
#include "tests/player/Pupil.h"
#include "tests/player/Sight.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

// All in seconds.
constexpr double LongestWait = 90;
constexpr double Glance = 0.3; // between two looks for a dialog
constexpr double Reading = 1.5;
constexpr double FirstExchange = 20; // how long a ranked battle lasts until its picture is taken, with the intro

constexpr int MostCampBattles = 6; // he repeats the battles that he loses

bool IsOpen(std::string_view scene) { return Scenes::active().name() == scene; }
// Relies on the order of BootcampState: all values after Camp3 count as finished.
bool IsInBootCamp() { return SaveGame::profile().bootcamp() <= BootcampState::Camp3; }

bool IsHome() {
    // There is no menu outside its scene, so a missing one means that he isn't home. While a page
    // is still moving, he isn't home either.
    const GameMainMenu* menu = GameMainMenu::instance();
    return menu && menu->isAtRestOn(menu->startPage.get());
}

} // namespace

void FirstHour::Play() {
    StartUp();
    BootCamp();
    GoToBattle();
    Fight();
    ReadResults();
}

// ---- Its stages ----

void FirstHour::StartUp() {
    game_.Open();
    player_.Wait(1);
    Look("Splash");
    // Either will do, since the game may open in a battle or on the main page.
    WaitUntil([] { return BattleManager::instance() || IsHome(); }, "the game has started");
}

void FirstHour::BootCamp() {
    for (int battles = 1; battles <= MostCampBattles; ++battles) {
        Fight();
        ReadResults();
        // Asked only after the results have been read, so that he is back on the main page when
        // Play goes on to the next battle.
        if (!IsInBootCamp()) return;
        GoToBattle();
    }
    throw Stuck("The boot camp doesn't end");
}

void FirstHour::GoToBattle() {
    player_.Wait(Reading); // a tutorial may begin
    WaitUntil([&] { return !AreTutorialsUnderWay() && player_.CanTap("Main page/Battle"); }, "he is free to go");
    player_.Tap("Main page/Battle");
    // Battles of the boot camp start without a search for an opponent, so waiting for its screens
    // would fail there.
    if (!IsInBootCamp()) {
        WaitUntil([&] { return player_.Sees("Candidate"); }, "the search is on");
        Look("Search");
        WaitUntil([&] { return player_.Sees("Start"); }, "an opponent is found");
        Look("Opponent");
    }
    WaitUntil([] { return !IsOpen("MainMenu"); }, "the menu has closed");
    player_.Wait(1);
    Look("Loading");
    WaitUntil(&BattleManager::instance, "the battlefield is there");
}

void FirstHour::Fight() {
    Fighter fighter(player_);
    fighter.looksAtLessons = looks;
    fighter.thinking = thinking;
    const auto fightFor = [&](double seconds) {
        // The end is set before FightUntil waits for the intro, so the intro uses up part of the
        // time: if it takes 8 of the 20 seconds, 12 are left for fighting.
        const double end = player_.clock.runningSeconds + seconds;
        fighter.FightUntil([&] { return player_.clock.runningSeconds > end; });
    };
    if (IsInBootCamp()) {
        WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
    } else {
        player_.Wait(Reading);
        Look("Intro");
        fightFor(FirstExchange);
        Look("Battle");
    }
    // The battle may already be over after the first exchange. Fighter::Fight would then wait for
    // a beginning that doesn't come, and fail.
    if (!BattleManager::battleEnable) return;
    if (!isHasty) return fighter.Fight();
    // A hasty player doesn't fight to the end: the main enemy is killed directly, with his
    // invincibility taken away first. In the boot camp this skips the lessons too.
    ActorManager::mainEnemy()->health()->invincible = false;
    ActorManager::mainEnemy()->health()->Kill();
}

void FirstHour::ReadResults() {
    WaitUntil([&] { return player_.Sees("Outcome"); }, "the banner is shown");
    player_.Wait(Reading);
    Look("Banner");
    WaitUntil([] { return IsOpen("BackToMainMenu"); }, "the battlefield is left");
    player_.Wait(0.6);
    Look("WayBack");
    // A tutorial followed on the way back may lead him to the main page by itself, and then the
    // button of the result page never comes. The count is taken here, so that only tutorials from
    // now on matter: 3 before and 4 later, with the main page at rest, means that he was led home.
    const auto wasLedHome = [&, before = tutorials_.size()] { return tutorials_.size() > before && IsHome(); };
    WaitUntil([&] { return player_.CanTap("Result page/Continue") || wasLedHome(); }, "the result has been told");
    if (wasLedHome()) return;
    player_.Wait(Reading);
    Look("Result");
    player_.Tap("Result page/Continue");
    WaitUntil(IsHome, "the main page is there");
    player_.Wait(Reading);
    Look("Main");
}

// ---- Waiting ----

void FirstHour::WaitUntil(const std::function<bool()>& holds, const std::string& what) {
    const double start = player_.clock.runningSeconds;
    // An answered dialog extends the wait. If it starts at 100 and he answers at 150, he gives up
    // at 240 instead of 190. Only the answers listed in AnswerDialog do this, not tutorials,
    // cards, loot box swipes or the back key.
    while (player_.clock.runningSeconds < std::max(start, lastAnswer_) + LongestWait) {
        // Tested before any dialog is answered, so that he touches nothing more once the condition
        // holds.
        if (holds()) return;
        AnswerDialog();
        player_.Wait(Glance);
    }
    player_.WaitUntil(holds, what); // fails with a list of what is on the screen
}

// The dialogs that welcome the player come one by one, with pauses between them.
void FirstHour::GoHome() {
    const auto isFree = [] {
        const GameMainMenu* menu = GameMainMenu::instance();
        // IsHome has to come first: it is false without a menu, which keeps the next test from
        // using a null pointer.
        return IsHome() && !menu->startUpDialogs->isShowingDialogs() && !AreTutorialsUnderWay();
    };
    // This condition also acts: at each look it may press the back key once. Open dialogs are left
    // to AnswerDialog, which WaitUntil calls after each look that fails.
    const auto isHome = [&] {
        const GameMainMenu* menu = GameMainMenu::instance();
        // The next welcome dialog may still be on its way during a pause, so he waits and then
        // asks isFree again at the end.
        if (isFree()) player_.Wait(Reading);
        if (player_.Sees("Daily rewards page/Claim")) return false; // he claims it instead of going back
        if (menu && !menu->topDialog() && !IsHome() && !AreTutorialsUnderWay()) player_.PressBack();
        return isFree();
    };
    WaitUntil(isHome, "he is home, and nothing wants an answer");
}

// If there is no answer in the list for a dialog of the menu, he closes it with the back key.
void FirstHour::AnswerDialog() {
    // In a battle the lessons are followed by Fighter, and there is no menu to answer.
    if (BattleManager::instance()) return;
    const auto read = [&](const std::string& tutorial) {
        // A tutorial that reports itself several times in a row is recorded once, though a picture
        // is taken each time.
        if (tutorials_.empty() || tutorials_.back() != tutorial) tutorials_.push_back(tutorial);
        Look(tutorial);
    };
    // Each call deals with one thing at most; whatever remains is met at the next look.
    if (FollowTutorial(player_, read) || TurnACard() || OpenALootBox()) return;
    // The first text names the dialog for the count and the picture, the second is what he taps.
    // The first row that can be tapped wins, and rows with the same name share one count.
    const std::pair<const char*, std::string> answers[] = {
        {"Privacy", "Accept"},
        {"Restore", "New game"},
        {"Failure", Texts::TryAgain()},
        {"Failure", Texts::Retry()},
        {"RankUp", "Rank up/Awesome"},
        {"League", "New league/Awesome"},
        {"Assignments", "Assignments dialog/Ok"},
        {"Welcome back", "Welcome back/Claim"},
        {"Daily rewards", "Daily rewards page/Claim"},
        {"Transaction", "Transaction/Ok"},
        {"Pack", "Opened pack/Continue"},
        {"Loot box", "Loot box page/Next"},
        {"Loot box", "Loot box page/Continue"},
        {"League finished", "League finished/Continue"},
        {"First place", "First place/Take"},
        {"Division finished", "Division finished/Take"},
        {"Streaks finished", "Streaks finished/Take"},
        {"Invasion finished", "Invasion finished/Take"},
    };
    for (const auto& [dialog, answer] : answers) {
        if (!player_.CanTap(answer)) continue;
        ++answered_[dialog];
        lastAnswer_ = player_.clock.runningSeconds;
        Look(dialog);
        return player_.Tap(answer);
    }
    const GameMainMenu* menu = GameMainMenu::instance();
    // Held in a Ref because the dialog may be destroyed during the wait below; a bare pointer
    // couldn't show that.
    const Ref<const Framework::Dialog> dialog = menu ? menu->topDialog() : nullptr;
    // These dialogs have an answer, but its button may not be usable yet.
    const auto hasAnswer = [this] { return player_.Sees("Rank up") || player_.Sees("New league"); };
    if (!dialog || hasAnswer()) return;
    player_.Wait(Reading);
    // The dialog may have closed by itself or with its scene.
    if (!dialog || menu->topDialog() != dialog.get() || hasAnswer()) return;
    // The picture comes before the back key, while the dialog and its name still exist.
    Look(dialog->object().name);
    player_.PressBack();
}

int FirstHour::CountOf(const std::string& dialog) const {
    // Dialogs that he closed with the back key aren't in the map, so they count as 0 here.
    const auto found = answered_.find(dialog);
    return found == answered_.end() ? 0 : found->second;
}

// Turns the first card that lies face down.
bool FirstHour::TurnACard() {
    for (const NewWarcard* card : Shown<NewWarcard>()) {
        // Skips cards that are already turned or can't be reached yet; a later look comes back for
        // those.
        if (card->isShowed() || !player_.CanTap(PathOf(card->object()))) continue;
        player_.Tap(PathOf(card->object()));
        return true;
    }
    return false;
}

bool FirstHour::OpenALootBox() {
    if (!player_.Sees("Swipe prompt")) return false;
    player_.Wait(Reading);
    Look("Loot box");
    const Vector2 screen = Display::area().size();
    // A level stroke to the right at a quarter of the height: on a screen of 1000 by 800, from
    // (400, 200) to (600, 200).
    player_.Swipe(Vector2::Scale(screen, {0.4f, 0.25f}), Vector2::Scale(screen, {0.6f, 0.25f}));
    return true;
}

// The pictures are numbered, so that they are in the order of the story. Many of the screens never rest, so he waits
// only a short time for that.
void FirstHour::Look(const std::string& name) {
    // Returns before counting, so without pictures the number stays as it is.
    if (!looks) return;
    const double patience = std::exchange(player_.patience, 0.6);
    ++looksSoFar_;
    // The leading zero keeps the names in order when sorted as text: 7 gives "07-" and 12 gives
    // "12-".
    player_.Look((looksSoFar_ < 10 ? "0" : "") + std::to_string(looksSoFar_) + "-" + name);
    player_.patience = patience;
}

} // namespace Olvex::Testing
