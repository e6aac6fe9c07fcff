// Tests the scripted player and the game's widgets on the sample menu.
#include "tests/player/sample/SampleMenu.h"

#include <random>
#include <set>

#include "content/menus/common/Standing.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"
#include "framework/core/Utility.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "game/battle/flow/cards/Warcards.h"
#include "tests/player/ScreenCheck.h"
#include "tests/player/Sight.h"
#include "tests/player/Tour.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using Olvex::Content::TextStyle;
using Olvex::Content::Widgets::Number;

namespace {

float XOf(const Component& widget) { return AreaOf(widget.object()).center().x; }

class SampleTour : public Tour {
protected:
    SampleMenu& menu = SampleMenu::Load();
};
TOUR(SampleTour);

TEST_P(SampleTour, WalksEveryScreen) {
    player.WaitUntil([&] { return player.Sees("Start page"); }, "the menu opens");
    player.Look("Start");

    player.Tap("Army");
    player.Look("Army");
    player.Tap("Explain");
    player.Look("Help");
    player.Tap("Explain");
    player.Tap("Upgrade");
    player.WaitUntil([&] { return player.Sees("Small notice"); }, "the notice comes");
    player.Look("Notice");
    // Puts the notice away first, because a control that is covered can't be tapped.
    player.PressBack();
    player.Tap("Cards");
    player.Look("Card");
    player.Tap("Drop");
    player.Look("Question");
    player.Tap("Question/Close");
    player.Tap("Drop");
    player.Tap(Localization::GetText("Yes"));
    player.Tap("Ok");
    // Both presses of Drop asked the question, but only one was answered with Yes: 3 - 1 is 2. Had
    // closing counted as Yes too, the card would show 1.
    EXPECT_EQ(player.Read("Card/Count"), Number::TextOf(2)) << "to close the question is to say no";
    player.Tap("Back");

    player.Tap("Help");
    player.Look("Tutorial");
    player.Tap("Medalists");
    player.Tap("Friends");
    // The two taps were the guide's two steps, so it must have ended by now.
    EXPECT_FALSE(Tutorial::isShowing);
    player.Look("Friends");
    player.Tap("Global");
    player.Look("Ranking");
    player.Tap("Row 23/Invite");
    player.Look("Scrolled");
    // To reach row 23 he had to scroll, which moved row 1 out of view.
    EXPECT_FALSE(player.Sees("Row 1"));
    player.PressBack();

    player.Tap("Settings");
    player.Tap("Name");
    player.Type("Desert Fox");
    // In Persian the slider fills from right to left, so he swipes the other way. The way is
    // longer than what is left to the end, and the value must stop at 1.
    player.Swipe("Music", {Localization::isRightToLeft() ? -300.0f : 300.0f, 0});
    player.Look("Settings");
    EXPECT_EQ(player.Read("Name"), "Desert Fox");
    EXPECT_EQ(Shown<Slider>().at(0)->value(), 1);
    player.Tap("Quality/Next");
    EXPECT_EQ(player.Read("Quality"), Localization::GetText("Medium"));
    player.Tap("Connect");
    player.Look("ServerError");
    player.Tap("Server error/Ok");
    player.WaitUntil([&] { return !menu.topDialog(); }, "the dialog has gone");
}

TEST_P(SampleTour, ShowsTheGamesWidgets) {
    for (const char* page : {"Statistics", "League", "Enemy", "Results"}) {
        player.Tap(std::string("Start page/") + page);
        player.Look(page);
        player.Tap("Back");
    }

    player.Tap("Squad");
    player.Look("Squad");
    player.Tap("Tabs/Emblem");
    player.Tap("Squad name");
    player.Type("Foxes");
    player.Look("Emblems");
    const auto emblems = Shown<SquadEmblemItem>();
    // Compares two truths: the first emblem is right of the second exactly when reading goes from
    // right to left.
    EXPECT_EQ(XOf(*emblems[0]) > XOf(*emblems[1]), Localization::isRightToLeft());
    player.TapAt(AreaOf(emblems[8]->object()).center());
    // The item at index 8 is the ninth, and emblems count from 1.
    EXPECT_EQ(Shown<SquadEmblemSelector>().at(0)->selectedEmblem(), 9);
    player.Tap("TopDamagers");
    player.Look("Damagers");
    player.Tap("Find me");
    player.WaitUntil([&] { return player.Sees("Indicator"); }, "his row is pointed out");
    player.PressBack();

    player.Tap("WarCards");
    player.Look("Warcards");
    const float first = XOf(menu.object().FindNamed("Card 1")->Need<CanvasRect>());
    EXPECT_EQ(first > Display::area().center().x, Localization::isRightToLeft()) << "where reading begins";
    player.Tap("Card 9");
    player.Look("WarcardsScrolled");
    EXPECT_FALSE(player.Sees("Card 1"));
}

class TheSampleMenu : public ScreenTest {
protected:
    // Taps through up to two steps of a tutorial, then goes back until one page and no dialog is
    // left. Both loops are bounded, so a menu that can't find its way back fails the caller's
    // assertion and doesn't hang the test.
    void ReturnToStart() {
        player.Wait(0.4);
        for (int steps = 0; steps < 2 && Tutorial::isShowing; ++steps) {
            // If no mask is shown at this moment, the tap goes to the default point.
            player.TapAt(Shown<RectMask>().empty() ? Vector2() : Shown<RectMask>()[0]->maskedRect().center());
            player.Wait(0.4);
        }
        for (int steps = 0; steps < 20 && (menu.pageStackCount() > 1 || menu.topDialog()); ++steps) {
            player.PressBack();
            player.Wait(0.4);
        }
    }

    SampleMenu& menu = SampleMenu::Load();
};

TEST_F(TheSampleMenu, FollowsTheLanguageAndTheScreenWhileItIsOpen) {
    player.Tap("Medalists");
    player.Tap("Row 12/Invite");
    Localization::setSelectedLanguage(Language::Persian);
    Display::SetSize(1024, 768);
    player.Look("Turned");
    player.Tap("Row 2/Invite"); // the row was scrolled out of view in between
    player.Look("TurnedRows");

    const std::string persian = Localization::GetText("TopWinStreaksDesc");
    player.Tap("Friends");
    const std::vector<std::string> lines = Split(player.Read("Nobody"), "\n");
    // With a single line the next check would prove nothing, since a text always ends with itself.
    ASSERT_GT(lines.size(), 1u);
    // Persian comes ready for display, from left to right, so the sentence begins at the end of
    // the string. After wrapping, the first line must hold that end.
    EXPECT_TRUE(persian.ends_with(lines.front())) << "the first words stand at the right end, and in the first line";

    Localization::setSelectedLanguage(Language::English);
    Display::SetSize(1600, 720);
    player.Look("TurnedBack");
    EXPECT_EQ(player.Read("Nobody"), Localization::GetText("TopWinStreaksDesc"));
}

TEST_F(TheSampleMenu, TheStandingAndTheStarsTurnWithTheLanguageWhileTheyAreShown) {
    EXPECT_EQ(player.Read("Own rank") + " " + player.Read("Own league"), "18 Gold\u00A0II");
    Localization::setSelectedLanguage(Language::Persian);
    player.Look("StartTurned");
    EXPECT_EQ(player.Read("Own rank"), "١٨");
    for (const Label* label : Shown<Label>()) {
        // Digits and small vowels betray text that was left in English: "Gold" is found by its o.
        // Players' names and powers are exempt.
        const bool isLatin = label->text().find_first_of("0123456789aeiou") != std::string::npos;
        const bool staysSo = label->Find<PlayerName>() || label->Find<PowerText>();
        EXPECT_TRUE(!isLatin || staysSo) << PathOf(label->object()) << ": " << label->text();
    }

    player.Tap("Army");
    for (const Language language : {Language::Persian, Language::English}) {
        Localization::setSelectedLanguage(language);
        player.Look("ArmyTurned");
        const auto stars = Shown<OnOffStar>();
        // The first star in the list is taken as unlit and the last one as lit. Lit stars must lie
        // where reading begins: right in Persian, left in English.
        const Component &off = *stars.front(), &lit = *stars.back();
        EXPECT_EQ(XOf(lit) > XOf(off), language == Language::Persian);
    }
}

TEST_F(TheSampleMenu, EveryWarcardAndEveryStatisticFitsItsWidget) {
    using namespace Olvex::Content;
    Object& shelf = Widgets::AddBox(menu.object(), "Shelf", {Widgets::Middle(416), Widgets::Middle(56)});
    auto& face = Templates::at("Menus/Large card face").Copy(menu.object()).Need<WarcardInfo>();
    face.object().Need<CanvasRect>().setAnchoredPosition({400, 0});
    player.Tap("Gold");
    // Hides the start page's widgets, which would otherwise lie among those under test and could
    // add faults of their own.
    menu.startPage->object().setActive(false);
    for (const Language language : {Language::English, Language::Persian}) {
        Localization::setSelectedLanguage(language);
        for (int i = 0; const auto& card : Warcards::instance()->GetCards(WarcardType::Player)) {
            // Removes the statistic of the card before, which would overlap the new one.
            Utility::DestroyChildren(shelf);
            // Goes round from 1 to End - 1 and skips both 0 and End. If End were 5, the modes
            // would run 1, 2, 3, 4, 1.
            Menus::AddOwnStatistic(shelf, {}, static_cast<StatsMode>(1 + i++ % (static_cast<int>(StatsMode::End) - 1)));
            face.SetData(card.get());
            player.Frame();
            for (const Fault& fault : CheckScreen()) ADD_FAILURE() << fault.ToString();
        }
    }
    player.Look("LastCard");
}

TEST_F(TheSampleMenu, PersianIsWrappedAnewForAnotherTextOrWidthAndShrinksToFit) {
    using namespace Olvex::Content::Widgets;
    Localization::setSelectedLanguage(Language::Persian);
    Label& label = AddLabel(menu.object(), {Middle(300), Middle(400)}, "", {.style = TextStyle::Title, .wraps = true});
    const auto linesIn = [&](const Vector2& box) {
        label.rect().setSize(box);
        // The new size takes effect in a frame, so the lines are counted only after one has
        // passed.
        player.Frame();
        for (const Fault& fault : CheckScreen()) ADD_FAILURE() << fault.ToString();
        return label.block().lines().size();
    };
    EXPECT_EQ(linesIn({300, 400}), 1u);
    label.setText(Localization::GetText("AYSDropWarcardMSG"));
    const size_t narrow = linesIn({300, 400});
    EXPECT_LT(linesIn({800, 400}), narrow);
    EXPECT_EQ(label.shownSize(), label.maxFontSize());
    // At the same width but a third of the height, the text must shrink; smaller letters fit more
    // words on a line, so there are fewer lines.
    EXPECT_LT(linesIn({300, 130}), narrow);
    EXPECT_LT(label.shownSize(), label.maxFontSize());
}

TEST_F(TheSampleMenu, AlwaysLeadsBackToItsStartAfterRandomTapsDragsAndBackKeys) {
    const int rounds = Outing::All().size() > 1 ? 100 : 10; // fewer with the sanitizers, which are slow
    // A fixed seed gives the same numbers on each run, so a failure can be followed up.
    std::mt19937 chance(1);
    // The braces make sure that x is drawn before y.
    const auto anywhere = [&] { return Vector2{float(chance() % 1280), float(chance() % 720)}; };
    std::set<std::string> seen;
    player.Tap("Gold");
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
        player.hand = round % 2 ? Player::Hand::Mouse : Player::Hand::Finger;
        for (int action = 0; action < 100; ++action) {
            // Of ten draws, on average one presses back, one swipes, four tap a control and four
            // tap anywhere. If no control is shown, the four for controls go anywhere too.
            const auto kind = chance() % 10;
            if (kind == 0) {
                player.PressBack();
            } else if (kind == 1) {
                player.Swipe(anywhere(), anywhere());
            } else if (const auto controls = Shown<Selectable>(); kind > 5 && !controls.empty()) {
                player.TapAt(AreaOf(controls[chance() % controls.size()]->object()).center()); // usable or not
            } else {
                player.TapAt(anywhere());
            }
            seen.insert(menu.topDialog() ? menu.topDialog()->object().name : menu.topPage()->object().name);
        }
        ReturnToStart();
        ASSERT_EQ(menu.topPage(), menu.startPage.get()) << "round " << round;
        // Unlike TapAt, this gets him stuck if anything still covers the start page.
        player.Tap("Gold");
        ASSERT_EQ(Shown<BasePage>().size(), 1u) << "round " << round;
    }
    // Guards against a run that passes because the taps led nowhere.
    EXPECT_GE(seen.size(), rounds > 10 ? 12u : 5u) << "chance must lead to the pages and dialogs";
}

} // namespace
