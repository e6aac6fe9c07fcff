/*
 * Shows a tool that makes test accounts and lets them play, next to a list of these accounts. The
 * panel's sliders, bars and labels are handed to a TestUserManager, whose work runs in routines.
 * AccountScreen starts these routines from the buttons and, once one has ended, reads the account
 * files into the list again. The list therefore reflects what has been saved, and holds no results
 * of its own.
 */
#include "content/menus/common/Hosts.h"
#include "content/menus/common/PlayerRows.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/tools/Stands.h"
#include "content/startup/StartUp.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/io/SaveUtil.h"
#include "game/app/tools/TestUser.h"
#include "game/app/tools/TestUserManager.h"
#include "game/state/player/UserData.h"
#include "game/widgets/leagues/LeagueWidgets.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Content::Menus;
using namespace Olvex::Game;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::RowData;
using Olvex::Framework::IO::SaveUtil;

namespace Olvex::Content {

namespace {

constexpr float Head = 108; // space for the caption

// ---- The accounts, as their files have them ----

class AccountRow : public PlayerRow {
public:
    Ref<LeagueIcon> league;
    Ref<Label> medals, battles;

    // Needs an account with a profile, which Read makes sure of. SetUser has to come first, since
    // the lines after it read user().
    void Show(const TestUser& account) {
        SetUser(account.profile()->player());
        league->setShownId(user()->currentLeague());
        medals->setText(std::to_string(user()->medals()));
        battles->setText(NumberText::Format("{0} a day", account.battlePerDay()));
    }
    void Click() override {} // there is no menu here that could show the player's profile
};

// Shows the accounts, and calls the tool for the buttons, which can't pass arguments.
class AccountScreen : public Component {
public:
    Ref<TestUserManager> manager;
    Ref<DynamicScrollView> list;

    void AddFive() { Start(Follow(manager->Add(5))); }
    void Play() { Start(Follow(manager->UpdateAllUsers())); }
    // Does not go through Follow, so this order does not refresh the list when it is done; its
    // button says that it quits at the end.
    void PlayByItself() {
        object().Add<AutoUpdateTestUser>([this](AutoUpdateTestUser& day) {
            day.manager = manager;
            day.dailyAdd = 5;
        });
    }

    void Started() override {
        // Connected before the first Read, because the list calls it to fill the rows for the
        // accounts that Read adds.
        list->initialize.Add(this, &AccountScreen::FillRow);
        // With accounts at hand they are shown at once. Without any, five are made first, and
        // Follow reads them afterwards.
        if (manager->userCount() > 0) return Read();
        AddFive();
    }

private:
    // Waits until the manager's routine has ended. Reading right after the start would show the
    // files as they were before the work.
    Routine Follow(Routine order) {
        co_await order;
        Read();
    }
    void Read() {
        manager->to->setValue(manager->to->max()); // includes the new accounts in the next day's battles
        list->Clear();
        for (const std::string& file : manager->UserFiles()) {
            const auto account = TestUser::CreateTestUser();
            // Loading goes through Log::Contain, so that one file that can't be read is skipped
            // and the others are still listed. An account without a profile is skipped too, as
            // AccountRow::Show uses the profile without a check.
            const auto load = [&] { SaveUtil::LoadFromXmlFile(*account, file); };
            if (!Log::Contain("reading a test account", this, load) || !account->profile()) continue;
            list->Add(account);
        }
    }
    void FillRow(Object& row, int, const RowData& data) { row.Need<AccountRow>().Show(*data.As<TestUser>()); }
};

// The AccountRow is added to the row that AddList hands back, since FillRow expects to find one on
// each row it is given.
DynamicScrollView& AddAccountList(Object& parent) {
    auto [view, row] = AddList(parent, "Accounts", {Between(540, Margin), Between(Head, Margin)});
    auto& item = row.Add<AccountRow>();
    Object& values = DressPlayerRow(item, 330, false);
    item.league = &AddIconOf<LeagueIcon>(values, {Start(0, 48), Inside(6)});
    item.medals = &AddValue(values, {Start(64, 110)}, Pictures::Icon("Value/Medals"), "");
    item.battles = &AddLabel(values, {End(0, 120)}, "", {.color = Hue::Muted, .side = Side::End});
    return view;
}

// ---- The tool's screen ----

class SliderNumber : public Component {
public:
    Ref<Slider> slider;
    std::string name;

    void FrameStep() override {
        // The slider's value is a float, while the text names a whole account: 2.5 becomes 2, and
        // 3.5 becomes 4.
        const int account = Round::HalfToEven(slider->value());
        object().Need<Label>().setText(NumberText::Format("{0}: {1}", name, account));
    }
};

Slider& AddNumberSlider(Object& panel, const char* name, float top) {
    Slider& slider = AddSlider(panel, name, {Between(160, PanelPadding), Top(top, SmallButton)}, 0);
    slider.object().FindBelow<Bar>()->fill->object().setActive(false); // hidden: the knob marks one account
    // Starts empty, because SliderNumber writes the name and number in each frame. A value set by
    // code, as Read does with the slider "To", thus shows up just like one set by dragging.
    Label& text = AddLabel(panel, {Start(PanelPadding, 140), Top(top, SmallButton)}, "", {.side = Side::Start});
    text.object().Add<SliderNumber>([&](SliderNumber& number) {
        number.slider = &slider;
        number.name = name;
    });
    return slider;
}

// Hands the tool the controls it works with; its buttons follow in AddOrders, because they also
// need the screen. AccountScreen uses one of these controls as well, when it moves "To" to its
// maximum.
TestUserManager& AddTool(Object& panel) {
    auto& tool = panel.Add<TestUserManager>();
    constexpr TextLook Line{.side = Side::Start};
    tool.numUsers = &AddLabel(panel, {Inside(), Top(10, 44)}, "", {.style = TextStyle::Title, .side = Side::Start});
    tool.from = &AddNumberSlider(panel, "From", 62);
    tool.to = &AddNumberSlider(panel, "To", 118);
    // Ends short of the right edge by the switch's width and one padding on each side of the
    // switch.
    AddLabel(panel, {Between(PanelPadding, SwitchWidth + 2 * PanelPadding), Top(178, 48)}, "Save every battle", Line);
    tool.saveEveryBattles =
        &AddSwitch(panel, "Save every battle", {End(PanelPadding, SwitchWidth), Top(174, SmallButton)}, true);

    tool.fill1 = AddBar(panel, {Inside(), Top(246, ThickBar)}, 0).fill;
    Bar& second = AddBar(panel, {Inside(), Top(278, ThinBar)}, 0, {.color = Hue::Go});
    tool.fill2 = second.fill;
    tool.fill2Object = &second.object();
    tool.status = &AddLabel(panel, {Inside(), Top(300, 44)}, "", {.style = TextStyle::Small, .side = Side::Start});
    return tool;
}

void AddOrders(Object& panel, AccountScreen& screen) {
    TestUserManager& tool = *screen.manager;
    const auto add = [&](int index, Tone tone, const char* name) -> Button& {
        // Buttons 0 and 1 form the upper row, 2 and 3 the lower one, and the remainder chooses the
        // column. Button 1 is at the upper right, lifted by one button and a gap; button 2 is at
        // the lower left.
        const float rise = PanelPadding + (index < 2 ? MediumButton + Gap : 0);
        return AddButton(panel, name, {Share(index % 2, 2, PanelPadding), Bottom(rise, MediumButton)}, tone, name);
    };
    Button& five = add(0, Tone::Go, "Add five");
    Button& play = add(1, Tone::Go, "Play a day");
    Button& alone = add(2, Tone::Quiet, "Both, then quit");
    five.clicked.Wire(&screen, &AccountScreen::AddFive);
    play.clicked.Wire(&screen, &AccountScreen::Play);
    alone.clicked.Wire(&screen, &AccountScreen::PlayByItself);
    tool.buttons = {&five, &play, &alone};
    // Cancel is not in the tool's list of buttons. It goes straight to the tool and not through
    // the screen, so it starts no routine here and no reading of its own.
    add(3, Tone::Danger, "Cancel").clicked.Wire(&tool, &TestUserManager::Cancel);
}

} // namespace

void BuildAccounts() {
    BuildApplication();
    MakeIconHost();
    MakeIconMaker();
    MakeMainCamera();
    Object& canvas = MakeCanvas("Test accounts").object();
    AddBackdrop(canvas);
    MakeCaption("Accounts that keep the leagues busy", "Make some more, and let them play a day.");

    Object& panel = AddPanel(canvas, "Tool", {Start(Margin, 500), Between(Head, Margin)});
    TestUserManager& tool = AddTool(panel);
    DynamicScrollView& list = AddAccountList(canvas);
    auto& screen = list.object().Add<AccountScreen>(); // after the tool, which has to start first
    screen.manager = &tool;
    screen.list = &list;
    // Reads screen.manager, which therefore has to be set by now.
    AddOrders(panel, screen);
}

} // namespace Olvex::Content
