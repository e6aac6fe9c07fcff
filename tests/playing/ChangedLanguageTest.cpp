// Goes through all pages in Persian, and then again in English.
#include <set>

#include "engine/canvas/controls/ScrollView.h"
#include "engine/outside/Notifications.h"
#include "framework/text/Localization.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/offers/BlackMarket.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "tests/player/Sight.h"
#include "tests/playing/WithSquad.h"

namespace Olvex::Testing {

using namespace Engine;
using Framework::Localization;
using Framework::MenuPage;
using Framework::TabPanel;

namespace {

// Persian letters and digits begin with these bytes. All texts are in the forms in which they are drawn.
bool IsPersian(const std::string& text) {
    // In UTF-8 the bytes D8 to DB begin the characters from U+0600 to U+06FF, for example DB B5
    // for the Persian digit five. They never occur inside another character, so one of them is
    // proof enough. The joined letter forms begin with EF, which other characters share, so there
    // the second byte is checked too.
    return text.find_first_of("\xD8\xD9\xDA\xDB") != std::string::npos || text.find("\xEF\xBA") != std::string::npos ||
           text.find("\xEF\xBB") != std::string::npos;
}

class ChangedLanguage : public WithSquad<GameTest> {
protected:
    // The place is part of the entry: the same text in two places counts twice, but a label that
    // is looked at again counts once.
    std::set<std::string> persian; // the texts seen since the last change, with their places

    void LookAround() {
        for (const Label* label : Shown<Label>()) {
            if (IsPersian(label->text())) persian.insert(PathOf(label->object()) + ": " + label->text());
        }
    }
    // Rows that are out of sight don't count as shown.
    void LookThroughLists(const Object& page) {
        // The start, the middle and the end of each list. Both axes are set, so it needn't be
        // known which way a list scrolls.
        for (const float position : {0.0f, 0.5f, 1.0f}) {
            for (ScrollView* list : page.FindAllBelow<ScrollView>()) {
                list->SetScrollPosition(Axis::Horizontal, position);
                list->SetScrollPosition(Axis::Vertical, position);
            }
            // Lets the lists show the rows of the new position before the labels are read.
            player.Wait(0.1);
            LookAround();
        }
    }
    void LookAt(MenuPage& page) {
        Menu().ShowPage(page);
        // The page has to accept the back key before it is looked through, because Back is what
        // leaves it at the end.
        player.WaitUntil([&] { return page.AllowBack(); }, "the page has come in");
        LookThroughLists(page.object());
        for (TabPanel* panel : page.object().FindAllBelow<TabPanel>()) {
            // The lists are looked through again for every tab, since another tab can show other
            // lists.
            for (int tab = 0; tab < std::ssize(panel->tabs); ++tab) {
                panel->setSelectedTab(tab);
                LookThroughLists(page.object());
            }
        }
        // The main page has to be back before the next page is opened.
        Menu().Back();
        WaitForMainPage();
    }
    void LookEverywhere() {
        // These pages are left out of the round, which opens pages one after another and leaves
        // them with Back.
        const std::set<const MenuPage*> pagesOfTheirOwn{Menu().startPage.get(), Menu().findOpponent.get(),
                                                        Menu().results.get(), Menu().lootBoxes.get()};
        LookAround();
        for (MenuPage* page : Menu().object().FindAllBelow<MenuPage>(true)) {
            if (!pagesOfTheirOwn.contains(page)) LookAt(*page);
        }
        // This is a dialog that the round over the pages doesn't open, so it is shown and closed
        // here.
        auto& units = Menu().object().FindNamed("Active units dialog")->Need<Framework::Dialog>();
        units.ShowDialog();
        player.Wait(1);
        LookAround();
        units.Close(Framework::DialogResult::OK);
        WaitForMainPage();
    }
};

} // namespace

TEST_F(ChangedLanguage, NothingIsLeftOfTheOldOne) {
    // Set before the game opens, so that the texts are first written in Persian.
    Localization::setSelectedLanguage(Framework::Language::Persian);
    Open({.rank = 30, .cash = 100'000, .gold = 5'000, .hasArmy = true});
    Found("Wolves");
    LeavePage();
    BlackMarket::instance()->Restock();
    LookEverywhere();
    // Shows that the first round really found Persian texts. Without it, a round that saw nothing
    // would let the second one pass as well.
    EXPECT_GT(persian.size(), 500u);

    // From here on, any entry is a text that kept the old language.
    persian.clear();
    player.Tap("Settings");
    player.Tap("Language");
    player.Tap("English");
    player.Wait(1.5); // countdowns are written once a second
    for (const char* sheet : {"General", "Controls", "Graphics", "Credits"}) {
        player.Tap(sheet);
        player.Wait(0.5);
        LookAround();
    }
    player.PressBack();
    WaitForMainPage();
    LookAt(*Menu().squad); // before anything loads the squad again, which would refresh this page
    LookEverywhere();
    // Reminders aren't labels on a page, so the round can't find them, and they are checked by
    // themselves. A Persian title is enough, though the entry shows the text.
    for (const auto& [id, reminder] : Notifications::all()) {
        if (IsPersian(reminder.title + reminder.text)) persian.insert("A reminder: " + reminder.text);
    }
    // Adds one failure per text, so a single run names all that is left.
    for (const std::string& text : persian) ADD_FAILURE() << text;
}

} // namespace Olvex::Testing
