// Tests the settings, the player's own page, his name and his e-mail address.
#include "content/widgets/Basics.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/localized/OptionBox.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/app/GlobalSettings.h"
#include "game/database/Costs.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/account/BannedText.h"
#include "game/menus/account/ChangeNameDialog.h"
#include "game/menus/account/SettingsPage.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/AccountRecords.h"
#include "servers/web/Database.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using Framework::Language;
using Framework::Localization;

namespace {

// ProveAddress types this address and OwnerOfAddress looks for it in the service's table, so both
// have to use the same text.
const std::string Address = "kaveh@example.org";

// The instance is dereferenced without a check, so this and settings() may be used only while the
// main menu exists, for example after Open().
GameMainMenu& menu() { return *GameMainMenu::instance(); }
SettingsPage& settings() { return *menu().object().FindBelow<SettingsPage>(true); }
uint32_t gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
uint32_t cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }
std::string name() { return SaveGame::profile().player()->playerName(); }

// Opens the web service's own database file at each call. The tests read there what the service
// has really stored, and change rows to set up what a player couldn't do by himself.
Servers::Database Service() { return Servers::Database(Engine::Files::persistentFolder() + "/WebService.db"); }
std::string OwnerOfAddress() { return Service().AskOne("SELECT id FROM players WHERE email = ?", {Address})["id"]; }

// Writes the number with Persian digits, as a Persian keyboard does.
std::string InPersianDigits(const std::string& number) {
    // The distance from '0' is added to the Persian zero without a check, so '7' becomes U+06F7.
    // The text must therefore consist of digits alone; a letter or a blank would turn into some
    // other character.
    std::string typed;
    for (const char digit : number) Engine::AppendCharacter(typed, U'۰' + static_cast<char32_t>(digit - '0'));
    return typed;
}

// Deleting the file alone would leave the loaded values in memory, hence the reload. The service's
// database isn't touched, so the former account goes on existing there.
void TakeANewDevice() {
    Engine::Files::Delete(Engine::Preferences::file());
    Engine::Preferences::Reload();
}

// The same steps serve the plain tests and the tours, which differ only in their base. The base
// depends on the template parameter, so its members need the using declaration to be found by
// their bare names.
template <class Base>
class WithAccount : public Base {
protected:
    using Base::game, Base::player;

    // The name is set before the save, and the menu opens only when the save is through. A test
    // can then rely on the service knowing this player and his name from the start.
    void Open(const Veteran& veteran = {}) {
        game.Prepare(veteran);
        SaveGame::profile().player()->playerName = UserData::GetRandomName();
        SaveGame::myInstance()->SaveToServer();
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "the service has the name");
        game.OpenMenu();
    }
    void WaitFor(const std::string& text) {
        player.WaitUntil([&] { return player.Sees(text); }, text);
    }
    void WaitForNoDialog() {
        player.WaitUntil([] { return !menu().isDialogOpen(); }, "the dialogs are closed");
    }
    // Only a field that is being edited is emptied, so the tap has to come first. Without the
    // emptying, the new text would be joined to what the field already held, such as the old name.
    void Enter(const std::string& field, const std::string& text) {
        player.Tap(field);
        for (auto* each : Engine::World::Current().FindAll<Engine::InputField>()) {
            if (each->editing()) each->setText("");
        }
        player.Type(text);
    }
    // Taps twice on the same spot, as impatient players do.
    void TapTwice(const std::string& button) {
        // The first tap may already have closed the dialog. The second one is therefore made only
        // if the button can still be found, and its absence is no failure.
        player.Tap(button);
        if (const auto spot = player.Find(button)) player.TapAt(*spot);
    }

    // Needs the player's own page with no dialog over it. It returns right after the taps, without
    // waiting for the service, so callers can act while the answer is on its way or wait with
    // WaitForNoDialog.
    void Rename(const std::string& to) {
        player.Tap("Rename");
        Enter("New name", to);
        TapTwice("Confirm");
    }

    // Begins where "By e-mail" can be tapped: in the cloud save dialog, or at the start on a new
    // device. The code is taken from the service's table of mails, and it is typed in Persian
    // digits, which the game has to accept like the usual ones.
    void ProveAddress() {
        player.Tap("By e-mail");
        Enter("EmailAddress", Address + " "); // some keyboards add a blank
        player.Tap("Send");
        player.Tap("EnterCode");
        Enter("EnterCode", InPersianDigits(Service().AskOne("SELECT code FROM mails")["code"]));
        player.Tap("Send");
    }
    // Gives the address to another player, who is richer, and returns his id.
    std::string ClaimAnotherPlayersAddress() {
        // The first player is made in a run of his own, so that he exists only at the service when
        // the second one begins. His rank 12 and cash 4'321 differ from the second player's 4 and
        // 50, which lets a test tell whose record is loaded.
        game.InAnEarlierRun([&] {
            game.Prepare({.rank = 12, .cash = 4'321});
            PrefsData::originalPlayerName = "Sara";
            SaveGame::myInstance()->SaveToServer();
            player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "the service has his name");
        });
        // This must run before Open saves the second player. The condition takes in each player
        // who isn't made up, so later it would give the address to both.
        Service().Run("UPDATE players SET email = ?, device_counter = 7 WHERE made_up = 0", {Address});
        TakeANewDevice();
        Open({.rank = 4, .cash = 50});
        player.Tap("Profile");
        player.Tap("Cloud save");
        ProveAddress();
        // Proving the address doesn't move it yet: the game first asks which record shall stay.
        // The id returned is therefore still the other player's, and the question is left for the
        // test to answer.
        return OwnerOfAddress();
    }
};

using AccountTest = WithAccount<GameTest>;
using AccountTour = WithAccount<GameTour>;
TOUR(AccountTour);

} // namespace

TEST_P(AccountTour, Settings) {
    Open({.rank = 40});
    player.Look("Main");
    player.Tap("Settings");
    for (const char* tab : {"General", "Controls", "Graphics", "Credits"}) {
        player.Tap(tab);
        player.Look(tab);
    }
    player.Tap("General");
    player.Tap("Language");
    player.Look("Languages");
}

TEST_P(AccountTour, TheOwnPageAndItsDialogs) {
    ClaimAnotherPlayersAddress();
    player.Look("Other save");
    player.PressBack();
    player.Wait(6);
    player.Look("Cloud save");
    player.PressBack();
    player.Look("Page");
    // Three drags of 400 units each move the page by up to 1'200, far enough to bring the
    // statistics into view.
    for (int part = 0; part < 3; ++part) player.Drag({600, 150}, {600, 550});
    player.Look("Statistics");
    player.Tap("Achievements");
    player.Look("Achievements");
    // The angle brackets aren't allowed in a name, so the dialog stays open with its warning, and
    // that is what the next look shows.
    Rename("<Kaveh>");
    player.Wait(1);
    player.Look("Rename");
    player.PressBack();
    player.Tap("Invite friends");
    player.Look("Invite");
    player.PressBack();
    player.Tap("Use a code");
    player.Tap("Register");
    player.Look("Code");
}

// ---- Settings ----

// Opens each page with all its tabs in Persian and then again in English. No Persian text may be left then.
TEST_F(AccountTest, EachPageFollowsTheLanguage) {
    Localization::setSelectedLanguage(Language::Persian);
    Open({.rank = 45, .cash = 9'000'000, .gold = 9'000, .hasArmy = true, .name = "Kaveh"});
    std::set<std::string> left;
    // In the Persian round this only waits, so that the pages get to fill their labels with
    // Persian. The search begins after the change to English. The set keeps each pair of path and
    // text once, however many tabs show it.
    const auto note = [&] {
        player.Wait(1);
        if (Localization::selectedLanguage() == Language::Persian) return;
        for (const Engine::Label* label : Shown<Engine::Label>()) {
            if (!label->tags() || !Framework::Persian::IsPersian(TextOf(*label))) continue;
            left.insert(PathOf(label->object()) + ": " + TextOf(*label));
        }
    };
    // Goes through the tabs of the page as well, because a label on a tab that isn't selected
    // would not be among those shown. It goes back at the end, so that each visit begins from the
    // same place.
    const auto visit = [&](FadePage& page) {
        menu().ShowPage(page);
        note();
        for (auto* tabs : page.object().FindAllBelow<Framework::TabPanel>()) {
            for (int tab = 0; tab < std::ssize(tabs->tabs); ++tab) {
                tabs->setSelectedTab(tab);
                note();
            }
        }
        menu().Back();
        player.Wait(1);
    };
    std::vector<FadePage*> pages = menu().object().FindAllBelow<FadePage>(true);
    std::erase_if(pages, [](const FadePage* page) { // without the pages that begin a battle or open a box
        return page == menu().startPage.get() || dynamic_cast<const FindOpponentPage*>(page);
    });
    for (FadePage* page : pages) visit(*page);
    // The language changes between the two rounds, when each page has been open once. The first
    // note() checks what stands on the screen at that moment, before a page is opened anew and
    // could fill its texts again.
    Localization::setSelectedLanguage(Language::English);
    note();
    for (FadePage* page : pages) visit(*page);
    EXPECT_TRUE(left.empty()) << Engine::Join({left.begin(), left.end()}, "\n");
}

TEST_F(AccountTest, TheLanguageAndTheOptionsOutlastARestart) {
    game.InAnEarlierRun([&] {
        Open();
        player.Tap("Settings");
        player.Tap("Language");
        player.Tap("Persian");
        EXPECT_TRUE(player.Sees(Framework::Persian::Convert("فارسی")));
        player.Tap("StoreSignIn");
        player.Tap("Graphics");
        player.Tap("Blood");
        player.PressBack();
        WaitForNoDialog();
    });
    // The fixture had loaded the texts before the earlier run chose Persian.
    Engine::Assets::Unload(Engine::Ref(&Localization::Instance()));
    game.OpenMenu();
    EXPECT_EQ(Localization::selectedLanguage(), Language::Persian);
    // One tap in the earlier run has turned this off, so the value can come only from what was
    // stored. Below, the controls are checked too, since a page could show something else than the
    // option it stands for.
    EXPECT_FALSE(GlobalSettings::blood());
    player.Tap("Settings");
    player.Wait(1);
    EXPECT_EQ(settings().language->selectedOption(), "Persian");
    EXPECT_TRUE(settings().googleAutoLogin->on());
}

TEST_F(AccountTest, EachControlWritesItsOptionAndTheDefaultsComeBack) {
    Open({.rank = 39});
    Framework::Settings& options = GlobalSettings::instance()->settings();
    // Set before the page opens, so that the check on the Graphics tab can tell whether merely
    // showing the option has overwritten it.
    options.screenQuality = 0.8f;
    // Smart cover is kept in two places, the global settings and the player's info. Both start as
    // true here, and the test then follows both through the change and the info through the return
    // to the defaults.
    GlobalSettings::setSmartCover(true);
    SaveGame::profile().playerInfo()->smartCover = true;
    player.Tap("Settings");
    player.Tap("Sound");
    EXPECT_NEAR(options.voiceVolume(), 0.5f, 0.02f);
    EXPECT_EQ(options.musicVolume(), 1);
    EXPECT_FALSE(player.Sees("Settings dialog/LootBoxes"));
    // Two taps switch the option over and back again. Only one of the two changes may make the
    // device vibrate, so the count is 1 and not 2.
    player.Tap("Vibration");
    player.Tap("Vibration");
    EXPECT_EQ(Engine::Device::requests().vibrations, 1);

    player.Tap("Controls");
    EXPECT_EQ(settings().aimAsist->value(), 1);
    // The slider is locked in the first aiming mode and shows 1. The mode has to be changed before
    // the tap on it can have an effect.
    EXPECT_FALSE(settings().aimAsist->interactable());
    player.Tap("AimingMode/Next");
    player.Tap("AimAsist");
    // The same kind of tap gave the voice volume 0.5. Here it gives 0.575, so this option doesn't
    // simply run from 0 to 1.
    EXPECT_NEAR(GlobalSettings::aimAsist(), 0.575f, 0.01f);
    player.Tap("CoverMode/Next");
    EXPECT_FALSE(GlobalSettings::smartCover());
    EXPECT_FALSE(SaveGame::profile().playerInfo()->smartCover());

    player.Tap("Graphics");
    EXPECT_EQ(options.screenQuality(), 0.8f) << "to show an option does not change it";
    player.Tap("ScreenQuality/Previous");
    player.Tap("GameQuality/Previous");
    player.Tap("MyUnitsHealthbar");
    EXPECT_EQ(options.screenQuality(), 0.5f);
    EXPECT_EQ(options.shaderMaximumLOD(), 300);
    EXPECT_TRUE(GlobalSettings::myUnitsHB());

    player.Tap("Defaults");
    EXPECT_EQ(options.voiceVolume(), 1);
    EXPECT_FALSE(settings().playerHealthbar->on());
    EXPECT_FALSE(GlobalSettings::myUnitsHB());
    EXPECT_TRUE(SaveGame::profile().playerInfo()->smartCover());
    EXPECT_EQ(Localization::selectedLanguage(), Language::English);
}

// ---- The own page ----

TEST_F(AccountTest, ThePortraitCountsTheAchievementsThatWait) {
    Open({.rank = 12, .hasArmy = true}); // he has already unlocked some achievements
    const std::string onTheMainPage = player.Read("Profile/Waiting");
    player.Tap("Profile");
    // Without this check the test would also pass if neither page showed a number.
    EXPECT_NE(onTheMainPage, "");
    EXPECT_EQ(player.Read("Achievements"), Texts::Achievements() + "\n" + onTheMainPage);
}

// ---- The name ----

TEST_F(AccountTest, TheFactorOnARenameFallsWithinAWeek) {
    game.Prepare();
    // The factor shrinks evenly over seven days. After 3.5 days half of max is left: 2.5 becomes 2
    // and 3.5 becomes 4, so a half goes to the even neighbour. A last change that lies in the
    // future counts as just now, and the result doesn't fall below 1, even for a max of 0.
    const struct {
        double daysAgo;
        uint8_t max, factor;
    } cases[] = {{0, 250, 250}, {-3, 250, 250}, {3.5, 5, 2}, {3.5, 7, 4}, {7, 250, 1}, {400, 250, 1}, {0, 0, 1}};
    for (const auto& [daysAgo, max, factor] : cases) {
        const auto lastChange = Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(daysAgo);
        // A stream writes a uint8_t as a character, so max is turned into an int to be readable in
        // the message.
        EXPECT_EQ(Costs::GetCostCounter(lastChange, max), factor) << daysAgo << " days, " << int{max};
    }
}

TEST_F(AccountTest, TheCaretStandsWhereANameGoesOn) {
    Localization::setSelectedLanguage(Language::Arabic);
    Open();
    player.Tap("Profile");
    player.Tap("Rename");
    Enter("New name", "سلام AK");
    player.Tap("New name");
    // A frame has to pass between pressing and releasing, or the game would never see the key held
    // down. The caret's place is read afterwards, as its horizontal position on the screen.
    const auto caretAfter = [&](Engine::KeyCode key) {
        Engine::Input::Press(key);
        player.Frame();
        Engine::Input::Release(key);
        player.Wait(0.1);
        return player.Find("Caret").value().x;
    };
    const float end = caretAfter(Engine::KeyCode::End);
    const float begin = caretAfter(Engine::KeyCode::Home);
    // The comma operator presses Left twice and keeps only the second position. In this
    // right-to-left text the caret begins at the right, so Left leads forward and x gets smaller:
    // end is less than afterTwo, and afterTwo is less than begin.
    const float afterTwo = (caretAfter(Engine::KeyCode::Left), caretAfter(Engine::KeyCode::Left));
    player.Look("Caret");
    EXPECT_LT(end, begin - 40);
    EXPECT_LT(afterTwo, begin - 10);
    EXPECT_GT(afterTwo, end + 10);
    // A tap one unit inside the right edge must put the caret back at the beginning. KeyCode::None
    // then reads its place without moving it.
    player.TapAt({begin - 1, player.Find("Caret").value().y});
    EXPECT_NEAR(caretAfter(Engine::KeyCode::None), begin, 1);
}

TEST_F(AccountTest, OnlyTheFirstNameIsFree) {
    Open({.gold = 90});
    const std::string defaultName = name();
    // The stored default name is cut at its first blank, and the player sees that part behind the
    // word "Fighter". The stored and the shown name thus differ, which matters when he confirms
    // without a change.
    const std::string shown = "Fighter " + defaultName.substr(0, defaultName.find(' '));
    player.Tap("Profile");
    EXPECT_TRUE(player.Sees(shown));
    player.Tap("Rename");
    EXPECT_EQ(player.Read("New name"), shown);
    // Confirming the name as it is shown must neither store the shown form nor use up the free
    // change, which the next rename still needs.
    player.Tap("Confirm");
    WaitForNoDialog();
    EXPECT_EQ(name(), defaultName);

    Rename("1234");
    WaitForNoDialog();
    EXPECT_EQ(name(), "1234");
    EXPECT_EQ(gold(), 90);

    Rename("Too soon");
    // The second change comes right after the first, when the price is at its highest, and 90 gold
    // don't suffice. The game offers the store instead, and after "No" the name stays.
    EXPECT_EQ(player.Read("Small question/Message"), Texts::NoResGoToStore());
    player.Tap("No");
    EXPECT_EQ(name(), "1234");

    // 7 * 86'400 seconds are a full week, after which the factor is down to 1. He therefore pays
    // changeName.count just once.
    game.Sleep(7 * 86'400);
    Rename("کاوه");
    WaitForNoDialog();
    player.Wait(1);
    EXPECT_EQ(name(), Framework::Persian::Convert("کاوه"));
    EXPECT_EQ(gold(), 90 - Costs::instance()->changeName.count);
    EXPECT_TRUE(Service().AskOne("SELECT 1 FROM players WHERE name = ? AND made_up = 0", {name()}));
}

// Vowel marks parted the letters of names.
TEST_F(AccountTest, ANameFromAnEarlierVersionIsDrawnAnewForNothing) {
    Open({.gold = 10'000});
    player.Tap("Profile");
    // The stored names hold shaped letters in display order, from the last to the first. In the
    // first one the yeh has its final form U+FBFD although another letter follows it, because the
    // mark broke the joining. Typing the same name again has to replace these forms without a
    // charge.
    const struct {
        std::string stored, typed;
    } cases[] = {
        {"\uFEA9\u0651\uFBFD\uFEB3", "س\u064Aّد"},
        {"\uFEA9\u0651\uFBFD\uFEB3", "س\u06CCّد"}, // from another keyboard
        {"\uFDF2\u064F\uFEA1\uFEED\uFEAD", "روحُالله"},
    };
    for (const auto& [stored, typed] : cases) {
        // Written straight into the profile, since the game would shape a typed name in today's
        // way and not produce these forms.
        SaveGame::profile().player()->playerName = stored;
        Rename(typed);
        WaitForNoDialog();
        EXPECT_EQ(name(), Framework::Persian::Convert(typed));
        EXPECT_EQ(gold(), 10'000);
    }
    // The counterexample: the stored name has a zero-width non-joiner between its two parts and
    // the typed one has not. That is a real difference and not just another way of drawing, so
    // this change costs the single price.
    SaveGame::profile().player()->playerName = Framework::Persian::Convert("علی\u200Cمحمّد");
    Rename("علیمحمّد");
    WaitForNoDialog();
    EXPECT_EQ(gold(), 10'000 - Costs::instance()->changeName.count);
}

TEST_F(AccountTest, AnArabicPlayerFindsHisNameAsHeReadsIt) {
    Localization::setSelectedLanguage(Language::Arabic);
    Open();
    const std::string defaultName = name();
    player.Tap("Profile");
    player.Tap("Rename");
    // The text is in display order, so the word that an Arabic reader meets first, at the right,
    // stands at the end of the string.
    EXPECT_TRUE(player.Read("New name").ends_with(Framework::Persian::Convert("مقاتل"))) << player.Read("New name");
    player.Tap("Confirm");
    WaitForNoDialog();
    EXPECT_EQ(name(), defaultName);
}

TEST_F(AccountTest, ThePriceOfANameFallsWhileHeThinksAboutIt) {
    Open({.gold = 10'000});
    SaveGame::profile().player()->playerName = "Kaveh";
    // A change made just now puts the price at its highest, 100. After three of the seven days 4/7
    // of it would be left, about 57, but the price moves in whole steps and so reads 60.
    SaveGame::profile().lastChangeNameL = Framework::UniversalTime::now().toBinary();
    player.Tap("Profile");
    player.Tap("Rename");
    Enter("New name", "Rostam");
    EXPECT_EQ(player.Read("Change name/Price"), "100");
    game.Sleep(3 * 86'400);
    player.Wait(1);
    EXPECT_EQ(player.Read("Change name/Price"), "60");
    EXPECT_EQ(player.Read("New name"), "Rostam");

    game.Delay("ValidateName", 1);
    player.Tap("Confirm");
    // Two more days pass while the service still checks the name. The price would have fallen
    // again by then, so the gold shows whether the price at the moment of the tap was taken.
    game.Sleep(2 * 86'400);
    WaitForNoDialog();
    EXPECT_EQ(name(), "Rostam");
    EXPECT_EQ(gold(), 10'000 - 60) << "he pays what he saw";
}

TEST_F(AccountTest, TheFirstLetterReplacesTheOldName) {
    Open();
    player.Tap("Profile");
    player.Tap("Rename");
    player.WaitUntil(&Engine::Input::typing, "the name is marked");
    player.Look("Marked name");
    player.Tap("New name");
    // Typed directly and not through Enter, which empties the field itself and would hide it if
    // the old name were still there.
    player.Type("Kaveh");
    EXPECT_EQ(player.Read("New name"), "Kaveh");
}

TEST_F(AccountTest, ANameNeedsTheWordOfTheService) {
    Open();
    const std::string defaultName = name();
    player.Tap("Profile");
    Rename("<b>");
    // The brackets name the refused characters only: "<" and ">" are listed, the harmless "b" is
    // not. The dialog stays open, so the next name can be entered at once.
    EXPECT_EQ(player.Read("Warning"), Texts::InvalidUserNameMSG() + " (<>)");

    game.Fail("ValidateName");
    Enter("New name", "Kaveh");
    player.Tap("Confirm");
    player.Wait(1);
    // The answer takes 0.2 seconds, and he leaves the dialog before it comes. A late approval must
    // not rename him any more.
    game.Delay("ValidateName", 0.2);
    player.Tap("Confirm");
    player.PressBack();
    player.Wait(1);
    EXPECT_EQ(name(), defaultName);

    // The answer comes after 2 seconds, while the news covers the dialog, and the test waits for
    // 3. The rename dialog then has to close although it isn't on top, so that a single "Ok"
    // leaves no dialog behind.
    game.Delay("ValidateName", 2);
    Rename("Kaveh");
    menu().ShowInfo("News", "Something");
    player.Wait(3);
    player.Tap("Ok");
    WaitForNoDialog();
    EXPECT_TRUE(player.Sees("Kaveh"));
}

// ---- The cloud save ----

TEST_F(AccountTest, AnAddressIsBoundWithOneNoticeAndFindsTheAccountOnANewDevice) {
    game.InAnEarlierRun([&] {
        Open({.rank = 12, .cash = 4'321});
        player.Tap("Settings");
        player.Tap("Settings dialog/Cloud save");
        player.Tap("By e-mail");
        // 53 letters and the 12 characters of "@example.org" make 65, which is too long. The game
        // must notice this by itself, so the service gets no request for a code.
        Enter("EmailAddress", std::string(53, 'a') + "@example.org");
        player.Tap("Send");
        WaitFor(Texts::EnterValidEmailMaxChar());
        EXPECT_EQ(game.CountOf("RequestVCode"), 0);
        player.Tap("Ok");
        player.Tap("Cancel");

        ProveAddress();
        WaitFor(Texts::CloudSaveEnabled());
        player.Tap("Ok");
        // The pause gives a second notice time to appear. The settings must be on top again by
        // then, and they no longer offer the cloud save.
        player.Wait(3);
        EXPECT_EQ(menu().topDialog(), &settings());
        EXPECT_FALSE(player.Sees("Settings dialog/Cloud save"));
        player.Tap("Done");
        player.Tap("Profile");
        player.Tap("Cloud save");
        EXPECT_TRUE(player.Sees("Cloud save/Enabled"));
        EXPECT_FALSE(menu().isDialogOpen());
    });
    Service().Run("UPDATE players SET active_until = 0");
    // Only the address leads back to the account from here, as the new device has no preferences.
    // The 4'321 cash at the end prove that the old record was found and no new player was made.
    TakeANewDevice();
    player.patience = 30;
    game.Open();
    player.Tap("Accept");
    ProveAddress();
    game.WaitForScene("MainMenu");
    EXPECT_EQ(cash(), 4'321);
    EXPECT_TRUE(DailyRewards::isOpen()) << "he isn't new, only his device is";
}

TEST_F(AccountTest, TheBackKeyLeadsFromTheAddressToCloudSaveAndThenOut) {
    Open();
    player.Tap("Profile");
    player.Tap("Cloud save");
    player.Tap("By e-mail");
    // The field must be on the screen before the back key is pressed. Otherwise the key could
    // reach the cloud save dialog itself and close one level too many.
    player.WaitUntil([&] { return player.Sees("EmailAddress"); }, "he is asked for it");
    player.PressBack();
    player.Wait(1);
    EXPECT_FALSE(player.Sees("EmailAddress"));
    EXPECT_TRUE(player.CanTap("By e-mail"));
    player.PressBack();
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Cloud save dialog"));
}

TEST_F(AccountTest, OnlyTheButtonNoTakesTheAddressFromAnotherRecord) {
    const std::string other = ClaimAnotherPlayersAddress();
    WaitFor(Texts::LoadCloudSaveWarn());
    player.Wait(1);
    player.PressBack();
    // The wait leaves time for a deletion that the back key might have started. To close the
    // question is no answer, so the count has to stay 0.
    player.Wait(6);
    EXPECT_EQ(game.CountOf("DeleteSaveOnline"), 0);

    // If the deletion fails, nothing may be half done: the address stays with the other player,
    // and this profile doesn't count as bound. The question can then be brought up again by
    // proving the address once more.
    game.Fail("DeleteSaveOnline");
    ProveAddress();
    player.Tap("No");
    WaitFor(Texts::CloudSaveError());
    player.Tap("Ok");
    player.Wait(6);
    EXPECT_EQ(OwnerOfAddress(), other);
    EXPECT_FALSE(SaveGame::profile().isCloudSaveEnable());

    game.Delay("DeleteSaveOnline", 1);
    ProveAddress();
    player.Tap("No");
    player.PressBack(); // the page must not close while the question fades, or the deletion would be cut off
    WaitFor(Texts::CloudSaveEnabled());
    EXPECT_EQ(OwnerOfAddress(), SaveGame::profile().userId());
    // 50 is the cash he began with, not the other player's 4'321: with "No" he takes the address
    // but keeps his own record.
    EXPECT_EQ(cash(), 50);
}

TEST_F(AccountTest, YesGoesOverToTheOtherRecordThoughItWasSavedLessOften) {
    const std::string other = ClaimAnotherPlayersAddress();
    // Makes his own record look like the one saved more often. If the game chose by this number,
    // it would keep his record in spite of the "Yes".
    SaveGame::profile().player()->serverVersion = 500;
    // The rifle, the health power and the visit are traces of the former player. Each of them
    // lives in a different place, and the change of records has to clear or replace them all.
    WeaponEntity& rifle = *Weapons::instance()->GetWeapon(WeaponNames::Scarh);
    rifle.Add(1);
    SaveGame::profile().AddHealthPower(24, 15);
    DailyRewards::BeginVisit();
    // The renewal for the former account is held back for 2.5 seconds, and "Yes" is tapped only
    // once a new one has been counted. Its answer thus arrives during the change to the other
    // account and must not disturb it.
    game.Delay("ActivateDevice", 2.5);
    const int renewals = game.CountOf("ActivateDevice");
    player.patience = 40;
    player.WaitUntil([&] { return game.CountOf("ActivateDevice") > renewals; }, "the former account is renewed");
    player.Tap("Yes");
    game.WaitForScene("InitGame");
    game.WaitForScene("MainMenu");
    player.Wait(1);
    EXPECT_TRUE(DailyRewards::isOpen()) << "only a new player has to wait for them";
    EXPECT_FALSE(rifle.isBought()) << "the other player never had it";
    EXPECT_FALSE(SaveGame::profile().healthPW().enable());
    EXPECT_EQ(SaveGame::profile().player()->userId(), other);
    EXPECT_LT(SaveGame::profile().player()->serverVersion(), 500u) << "it would count as newer than on his tablet";
    EXPECT_EQ(GameDatabase::instance()->rank(), 12);
    EXPECT_EQ(cash(), 4'321);
    EXPECT_EQ(PrefsData::originalPlayerName(), "Sara") << "he would have to change a name that was shaped for display";

    // A fresh call under the new account has to find that device and account belong together, in
    // spite of the late answer to the former one.
    ZubClient::ActivateDevice renewal;
    player.WaitUntil([&] { return renewal.done(); }, "the service answers");
    EXPECT_FALSE(renewal.missMatch());
}

TEST_F(AccountTest, TheOtherRecordGetsNothingOfTheFormerPlayer) {
    const std::string other = ClaimAnotherPlayersAddress();
    WaitFor(Texts::LoadCloudSaveWarn());
    MessageManager& inbox = *MessageManager::instance();
    // Two gifts are sent, because one will be accepted and the other left in the inbox. Neither
    // the gold of the first nor the message of the second may reach the other player.
    for (int gift = 0; gift < 2; ++gift) {
        const SendCurrencyMessage gold({"Sara", CurrencyType::Gold, 40});
        ZubClient::SendMessage call(SaveGame::profile().userId(), gold.type(), gold.GetBinaryData());
        player.WaitUntil([&] { return call.done(); }, "the gift is sent");
    }
    inbox.Reload();
    player.WaitUntil([&] { return inbox.count() == 2; }, "the gifts have come");

    // What he has asked for is answered when the other player is there.
    for (const char* call : {"ReadMessages", "LoadPlayerLeague"}) game.Delay(call, 9);
    inbox.AcceptGift(std::dynamic_pointer_cast<SendCurrencyMessage>(inbox.messages().front()));
    // Waits until the call has really gone out. Only then is there an answer on its way when the
    // records are changed.
    player.WaitUntil([&] { return game.CountOf("ReadMessages") == 1; }, "the service hears of the gift");
    LeagueManager::player()->Reload();
    const int reports = game.CountOf("ReportDeviceId");
    player.Tap("Yes");
    game.WaitForScene("InitGame");
    game.WaitForScene("MainMenu");
    EXPECT_EQ(MessageManager::instance()->count(), 0);
    EXPECT_EQ(game.CountOf("ReportDeviceId"), reports + 1);
    EXPECT_TRUE(StartUpDialogs::firstTime) << "the day's gifts are his own";
    const auto& league = LeagueManager::player()->users();
    // The league was being loaded for the former player too. The list must hold the present player
    // exactly once, not twice and not without him.
    EXPECT_EQ(std::ranges::count(league, SaveGame::profile().player()), 1);
    // 20 seconds outlast the 9 by which the answers are delayed, so they have all come when the
    // gold is counted.
    player.Wait(20);
    EXPECT_EQ(gold(), 0u);
}

TEST_F(AccountTest, WhoBeginsAnewWithoutARestartGetsNothingOfTheFormerPlayer) {
    using Zub::Service::PlayerLoadData;
    Open({.rank = 12});
    const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, 40});
    ZubClient::SendMessage sending(SaveGame::profile().userId(), gift.type(), gift.GetBinaryData());
    player.WaitUntil([&] { return sending.done(); }, "the gift is sent");
    MessageManager& inbox = *MessageManager::instance();
    inbox.Reload();
    player.WaitUntil([&] { return inbox.count() == 1; }, "the gift has come");
    game.Delay("ReadMessages", 30);
    inbox.AcceptGift(std::dynamic_pointer_cast<SendCurrencyMessage>(inbox.messages().front()));
    player.WaitUntil([&] { return game.CountOf("ReadMessages") == 1; }, "the service hears of the gift");

    // The service claims not to know the player. Both the saving and the loading call get this
    // answer once, so whichever the game turns to, it has to begin anew.
    const PlayerLoadData gone{.state = Zub::Service::PlayerState::NotFound, .maxChangeNameCounter = 1};
    for (const char* call : {"SavePlayerData", "GetPlayerDataNew"}) {
        game.AnswerOnce(call, ServerEncoding::Encoder::Encode(gone));
    }
    SaveGame::myInstance()->SaveToServer();
    game.WaitForScene("InitGame");
    player.patience = 30;
    player.Tap(Texts::Ready());
    game.WaitForScene("Village");
    // A new player may have gold of his own, so the amount is compared with itself and not with 0.
    // The 30 seconds cover the rest of the delayed answer, which was asked for before the restart.
    const uint32_t before = gold();
    player.Wait(30);
    EXPECT_EQ(gold(), before);
    EXPECT_TRUE(StartUpDialogs::firstTime) << "nobody has greeted this player";
}

// ---- Invitations ----

TEST_F(AccountTest, AFriendsCodePaysOnce) {
    Open();
    const std::string friendsCode = Service().AskOne("SELECT id FROM players WHERE made_up = 1")["id"];
    // Returns the error that the dialog shows. It needs the dialog to stay open after a refusal,
    // which lets the next code be entered in the same place.
    const auto refusal = [&](const std::string& code) {
        Enter("Invitation code/Code", code);
        player.Tap("Register");
        player.Wait(0.5);
        return player.Read("Invitation code/Error");
    };
    player.Tap("Profile");
    player.Tap("Use a code");
    EXPECT_EQ(refusal(""), Texts::InvalidInvitationCode());
    // An empty code is refused on the device, without asking the service.
    EXPECT_EQ(game.CountOf("ValidateInvitationId"), 0);
    EXPECT_EQ(refusal("nobody"), Texts::InvalidInvitationCode());
    EXPECT_EQ(refusal(SaveGame::profile().userId()), "This is your own invitation code.");
    // A failed call gives a message about the connection and not about the code, so the same code
    // can be tried again. The answer false, in contrast, means that the service has refused the
    // invitation.
    game.Fail("ReportInvite");
    EXPECT_EQ(refusal(" " + friendsCode + " "), Texts::FailedCServerShort()) << "pasted with blanks";
    game.AnswerOnce("ReportInvite", ServerEncoding::Encoder::Encode(ServerEncoding::BooleanData{false}));
    EXPECT_EQ(refusal(friendsCode), Texts::InvitationCodeUsed());
    EXPECT_EQ(gold(), 0u) << "what the service refuses isn't paid";

    game.Delay("ReportInvite", 2);
    // Two taps, a press of the back key and a covering dialog all fall within the 2 seconds of the
    // delay. The reward must still come exactly once, and its notice has to be closed before the
    // news beneath it.
    TapTwice("Register");
    player.PressBack(); // must not close the dialog, or the gold would be lost
    menu().ShowInfo("News", "Something");
    player.Wait(3);
    player.Tap("Thanks!");
    player.Tap("Ok");
    WaitForNoDialog();
    EXPECT_EQ(gold(), GameDatabase::instance()->inviteFrinedReward);

    player.Tap("Use a code");
    // The message says that the code is used up, not that it is invalid. So the Persian digits
    // were understood as the friend's code, and the gold stays at one reward.
    EXPECT_EQ(refusal(InPersianDigits(friendsCode)), Texts::InvitationCodeUsed());
    EXPECT_EQ(gold(), GameDatabase::instance()->inviteFrinedReward);
}

TEST_F(AccountTest, WhoTriesAnotherFriendsCodeAfterALostAnswerIsPaidOnce) {
    Open();
    player.patience = 30;
    player.Tap("Profile");
    player.Tap("Use a code");
    // 1'000 seconds are far more than the patience of 30, so the game has to give up waiting by
    // itself and show the error.
    game.Delay("ReportInvite", 1'000);
    game.Fail("SettleDeal");
    const auto enter = [&](int friendsNumber) {
        Enter("Invitation code/Code",
              Service().AskOne("SELECT id FROM players WHERE made_up LIMIT 1 OFFSET ?", {friendsNumber})["id"]);
        player.Tap("Register");
    };
    enter(0);
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServerShort()); }, "the answer is lost");
    // The code of a second friend, picked by the offset, must not open a second reward. He is
    // thanked once, then told that no code counts any more, and the gold is one reward and not
    // two.
    enter(1);
    player.Tap("Thanks!");
    player.WaitUntil([&] { return player.Sees(Texts::InvitationCodeUsed()); }, "no code counts any more");
    EXPECT_EQ(gold(), GameDatabase::instance()->inviteFrinedReward);
}

TEST_F(AccountTest, TheOwnCodeIsAskedForUntilItIsKnownAndOnlyThenShared) {
    Open();
    game.Fail("GetInvitationId");
    player.Tap("Profile");
    for (int show = 0; show < 3; ++show) {
        player.Tap("Invite friends");
        player.Tap("Share");
        player.PressBack();
    }
    // The first request fails, so the first show has nothing to share. The second asks again and
    // shares, and the third already knows the code: two requests and two shared texts for three
    // shows.
    EXPECT_EQ(game.CountOf("GetInvitationId"), 2);
    const auto& shared = Engine::Device::requests().shared;
    // An ASSERT and not an EXPECT, because the next line reads the first element, which must
    // exist.
    ASSERT_EQ(shared.size(), 2);
    EXPECT_NE(shared[0].find(SaveGame::profile().userId()), std::string::npos);
}

// ---- The chat ----

TEST_F(AccountTest, TheChatIsSaidToBeClosedWhileTheRelayIsAway) {
    Open();
    Engine::Label& label = Content::Widgets::AddLabel(menu().object(), {}, "");
    // The text is looked at only after the label was switched off and on, so that BannedText can
    // choose it anew for the present state of the connection.
    const auto look = [&] {
        label.object().setActive(false);
        label.object().setActive(true);
        return label.text();
    };
    label.object().Add<BannedText>();
    ClientManager::instance()->Connect();
    player.WaitUntil([] { return ClientManager::instance()->isConnected(); }, "the relay answers");
    EXPECT_EQ(look(), "");
    ClientManager::instance()->Disconnect();
    player.Wait(1);
    EXPECT_EQ(look(), Texts::FailedCServerShort());
}

} // namespace Olvex::Testing
