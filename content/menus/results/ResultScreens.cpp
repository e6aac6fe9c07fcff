/*
 * Assembles the page that follows a battle: a verdict on the left, tabs on the right, and the
 * dialogs and overlays that come over them. AddResultScreens builds the parts and then ties them
 * together by pointers, so its order counts: the tabs come before whatever looks them up. The
 * experience bar is the hub of the flow. At the end of its animation it activates one of two
 * ending boxes, and the components on that box make the page usable and bring up what comes next.
 */
#include "content/menus/results/ResultScreens.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/results/ResultParts.h"
#include "content/menus/rewards/Rewards.h"
#include "content/menus/store/Store.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/menus/profiles/UserInfoDialog.h"
#include "game/menus/results/Earnings.h"
#include "game/menus/results/EnemyTab.h"
#include "game/menus/results/EnterLeagueDialog.h"
#include "game/menus/results/GainedWarcards.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/store/PiggyBank.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

using namespace Results;

namespace {

using Pictures::Icon;

constexpr float VerdictWidth = 360;
// The width kept free at the right of the tab bar. AddResultTabs leaves it out of the bar, and
// AddEnding puts its close button there.
constexpr float BackWidth = 76;
constexpr float TabsHeight = 62;

// ---- Tabs ----

// Moves a tab a little down while it isn't selected.
Framework::InOutTransform& AddLift(Object& face) {
    // The way in and the way out take 0.12 seconds each, in real time.
    face.Add<Framework::Fading>([](Framework::Fading& way) {
        way.fadeInTime = way.fadeOutTime = 0.12f;
        way.realtime = true;
    });
    return face.Add<Framework::InOutTransform>([](Framework::InOutTransform& lift) {
        lift.inData = lift.outData = {.pivot = {0.5f, 0.5f}, .anchorMax = Vector2::One};
        // Only the upper edge differs between the two states. It comes down by TabsHeight -
        // SmallButton while the lower edge stays, so a tab that isn't selected is as high as a
        // small button and still stands on the line of the others.
        lift.outData.offsetMax.y = SmallButton - TabsHeight;
    });
}

// The pieces of a new tab that callers add to. The objects belong to the tree of the page; this
// only refers to them, so it can be dropped after use. What is put on the face moves with it, what
// is put on the button doesn't.
struct Tab {
    Object& button;
    Object& face;
    Object& content;
};

// A tab with an icon is narrow and has no text.
Tab AddTab(Framework::TabPanel& panel, Object& bar, const char* key, const char* icon = nullptr) {
    Object& box = AddBox(bar, key);
    auto& width = box.Add<LayoutElement>();
    width.setPreferredWidth(icon ? 0 : 100); // the others share the remaining width equally
    // The box takes the touches and not the face, so the area to tap stays the same while the face
    // moves.
    CatchTouches(box);
    box.Add<Button>();
    Object& face = AddBox(box, "Face");
    auto& tab = box.Add<ResultsTabButton>();
    // The index that the content gets at the end of this function: 0 for the first tab, 1 for the
    // second. It has to be read before the content is added to panel.tabs.
    tab.tabIndex = static_cast<int>(panel.tabs.size());
    tab.soundName = "Click";
    tab.selectedOffset = &AddLift(face);
    tab.selectedState = &AddPlate(face, {}, Plates::Button(Hue::Plain)).object();
    // Both looks fill the face and lie over each other, and the tab button has a pointer to each
    // to switch between them. Icon and text are added after them, so they are in front of either.
    tab.deselectedState = &AddBox(face, "Well");
    AddPlate(*tab.deselectedState, {}, Plates::Flat(14), Hue::Ink.withAlpha(0.6f));
    AddPlate(*tab.deselectedState, {}, Plates::Frame(14, 1.5f), Hue::Line.withAlpha(0.7f));
    if (icon) {
        AddPicture(face, {{}, Between(8, Gap)}, Icon(icon));
    } else {
        AddText(face, {Inside(Gap), Between(0, 4)}, Key{key}, TextOn(Tone::Plain, TextStyle::Value));
    }

    // Hidden from the start, so the page doesn't show all contents on top of each other before a
    // tab is selected.
    Object& content = AddBox(panel.object(), std::string(key) + " tab", {{}, Between(TabsHeight + Gap, 0)});
    content.setActive(false);
    Entrance::Add(content, Entrance::Kind::Fade);
    panel.buttons.emplace_back(&tab);
    panel.tabs.emplace_back(&content);
    return {box, face, content};
}

// Returns the experience bar from the first tab, since the caller still has to connect it to the
// dialogs. The order of the AddTab calls gives the order in the bar and the indices: 0 for the
// results up to 4 for the assignments.
ResultsXPBar& AddResultTabs(ResultScreenPage& page, Object& side) {
    Object& bar = AddLine(side, {Between(0, BackWidth + Gap), Top(0, TabsHeight)}, Side::Start, Gap);
    bar.Need<Line>().fillsWidth = true;
    auto& panel = side.Add<Framework::TabPanel>();
    // Not the index of any tab, since those count from 0. The card presentation has a pointer to
    // this panel as the one that is next.
    panel.startTab = -1;
    page.tabs = &panel;

    ResultsXPBar& experience = FillEarningsTab(AddTab(panel, bar, "Results").content);
    const Tab cards = AddTab(panel, bar, "WarCards");
    FillWarcardsTab(cards.content);
    // The count sits on the face and so moves up and down with the tab. The counter gets the label
    // to write in and also its parent, which is the whole badge.
    Label& gained = AddCountBadge(cards.face, "");
    auto& counter = cards.button.Add<GainedWarcardsIcon>();
    counter.text = &gained;
    counter.badge = gained.object().parent();
    const Tab accolades = AddTab(panel, bar, "Accolads");
    FillAccoladesTab(accolades.content);
    // The page gets the whole button of this tab, and of the enemy's below, and not just the face
    // or the content.
    page.btnAccloads = &accolades.button;
    const Tab enemy = AddTab(panel, bar, "Enemy");
    FillEnemyTab(enemy.content);
    page.btnEnemy = &enemy.button;
    AddAssignmentProgress(AddPanel(AddTab(panel, bar, "Assignments", "Page/Assignments").content, "Panel", {}));
    return experience;
}

// ---- The buttons ----

void AddAnotherBattle(ResultScreenPage& page, Object& buttons, const Span& across) {
    Button& button = AddBareButton(buttons, "Another battle", {across}, Tone::Plain);
    // Also the mark by which HandsOver finds this button below the page's buttons. A second Costly
    // there could be found in its place.
    button.object().Add<Costly>();
    button.clicked.Wire(&page, &ResultScreenPage::StartBattle);
    Object& face = FaceOf(button);
    AddPicture(face, {Start(PanelPadding, 56), Middle(56)}, Icon("Value/WinStreak"));
    // The 130 at the end keeps the text clear of the timer, which is 110 wide and lies on the same
    // line.
    AddText(face, {Between(84, 130), Top(4, 42)}, Key{"StartBattel"},
            {.style = TextStyle::Title, .side = Side::Start, .outlined = true});

    constexpr TextLook remark{.side = Side::Start, .outlined = true};
    auto& offer = button.object().Add<RankedBattleButton>();
    // Two remarks share the line below the text and change every 3 seconds, one about the loot box
    // and one about the winning streak.
    offer.turns = &AddTurns(face, {Between(84, PanelPadding), Bottom(4, 32)});
    offer.turns->interval = 3;
    offer.lootbox = &AddLabel(*offer.turns->targets[0], {}, "", remark);
    offer.winstreak = &AddLabel(*offer.turns->targets[1], {}, "", remark);
    offer.timer = &AddTextOf<TimerText>(face, {End(PanelPadding, 110), Top(8, 36)},
                                        {.style = TextStyle::Value, .side = Side::End, .outlined = true});
    offer.timer->shortTime = false;
    offer.timer->underHour = offer.timer->realtime = offer.timer->emptyOnZero = true;
}

Object& AddButtons(ResultScreenPage& page, Object& side) {
    constexpr float ContinueWidth = 320;
    Object& buttons = AddBox(side, "Buttons", {{}, Bottom(0, ButtonsHeight)});
    Entrance::Add(buttons, Entrance::Kind::Grow);
    AddAnotherBattle(page, buttons, Between(0, ContinueWidth + Gap));
    // Leaves the page by the same method as the close button in the corner.
    Keyed(AddButton(buttons, "Continue", {End(0, ContinueWidth)}, Tone::Go, "", TextStyle::Title), Key{"Continue"})
        .clicked.Wire(&page, &ResultScreenPage::Back);
    return buttons;
}

// Gives control to the player once the counting is over. It is on the ending boxes, which start
// inactive, so Started can't run before the experience bar has activated one of them. The buttons
// are activated before the costly one among them is introduced.
class HandsOver : public Component {
public:
    Ref<ResultScreenPage> page;

    void Started() override {
        page->group().setInteractable(true);
        page->buttons->setActive(true);
        // "Another battle" comes by itself, and he may only be tapping to hurry the counting on.
        Pointers::Introduce(Ref(page->buttons->FindBelow<Costly>(true))->object());
    }
};

// A box that the experience bar activates at the end of its animation.
Object& AddEnding(ResultScreenPage& page, Object& side, const char* name) {
    // The lower edge is at TabsHeight, where that of the tabs is, and the height is that of a tab
    // that isn't selected, so the button seems to continue the bar.
    Object& ending = AddBox(side, name, {End(0, BackWidth), Top(TabsHeight - SmallButton, SmallButton)});
    ending.setActive(false);
    Entrance::Add(ending, Entrance::Kind::Fade);
    ending.Add<AllowPlayerBack>().page = &page;
    ending.Add<HandsOver>().page = &page;
    AddIconButton(ending, "Back", {}, Tone::Quiet, Icon("Sign/Close")).clicked.Wire(&page, &ResultScreenPage::Back);
    return ending;
}

// ---- The warcards that the player has won ----

void AddCurtain(Object& box) {
    // Catches the touches, so nothing behind the cards can be tapped.
    AddBackdrop(box).Need<Graphic>().catchesTouches = true;
    AddGlow(box, {Middle(1100), Middle(900)}, Hue::Offer.withAlpha(0.7f));
}

// Needs page.tabs, so it must come after AddResultTabs. The overlay stays hidden until it is
// wanted. Its animation works with the pattern below, in which the card is still blank and gets
// its data through GainedWarcardAnimItem.
Object& AddCardPresentation(ResultScreenPage& page) {
    Object& overlay = AddBox(page.object(), "Gained warcards");
    overlay.setActive(false);
    AddFading(overlay);
    // This line and the next adjust the Fading that AddFading has just put on the overlay, so they
    // can't come before it.
    overlay.Need<Framework::Fading>().startValue = 1;
    overlay.Need<Framework::Fading>().fadeInTime = 0.6f;
    AddCurtain(overlay);

    Object& item = AddPattern(overlay, "Gained card");
    AddCurtain(item); // covers the previous card
    AddRays(item, {Middle(1000), Middle(1000, -40)}, Hue::Lighter(Hue::Offer, 0.4f));
    AddText(item, {{}, Middle(76, -290)}, Key{"GainedWarcards"}, {.style = TextStyle::Hero, .outlined = true});
    WarcardInfo& face = AddCardFace(item, {Middle(420), Middle(560, 50)}, CardKind::Large);
    // Only the card itself pops up. The curtain and the rays of the item don't, so the card before
    // it is covered at once.
    Entrance::Add(face.object(), Entrance::Kind::Pop);
    AddSignal(item, "Reward");
    item.Add<GainedWarcardAnimItem>().info = &face;

    auto& animation = overlay.Add<GainedWarcardAnimation>();
    animation.nextTab = page.tabs;
    animation.prefab = &item;
    return overlay;
}

} // namespace

void AddResultScreens(Home& home) {
    auto& page = AddBareScreen<ResultScreenPage>(home.menu, "Result page");
    page.visibleOnTop = true;
    // Taken from the main page as it is now, so the pointers there must be set before this
    // function is called. A later change there wouldn't reach this page.
    page.battlePage = home.page.battlePage;
    page.dogtagsDialog = home.page.dogtagsDialog;
    AddMood(AddBackdrop(page.object()));

    Object& body = AddWithinMargins(page.object(), "Body", Inside(20));
    Object& side = AddBox(body, "Tabs", {Between(VerdictWidth + Gap, 0)});
    ResultsXPBar& experience = AddResultTabs(page, side);
    page.buttons = &AddButtons(page, side);
    AddVerdict(body, {Start(0, VerdictWidth)});
    // The tab is deep within the contents that AddResultTabs has built, so it is looked up from
    // the side box. home.menu.userInfo must exist by now.
    side.FindBelow<EnemyTab>(true)->abuseDialog = home.menu.userInfo->abuseDialog;
    page.gainedWarcard = &AddCardPresentation(page);

    RankUpDialog& rankUp = AddRankUpDialog(home.menu);
    rankUp.resultScreen = &page;
    experience.rankUp = &rankUp;
    // The two endings look the same and lie on the same place, and the bar has a pointer to each.
    // This one also checks for a new league and has the note about the piggy bank; the daily one
    // has neither.
    experience.next = &AddEnding(page, side, "Next");
    experience.next->Add<CheckEnterLeagueDialog>().dialog = &AddEnterLeagueDialog(home.menu);
    experience.next->Add<ShowPiggyNote>().note = &AddPiggyBankNote(body);
    experience.dailyNext = &AddEnding(page, side, "Daily next");

    // Makes the finished page and the dialog known to the menu and the main page, which can open
    // them from now on.
    home.menu.results = &page;
    home.page.rankUp = &rankUp;
}

} // namespace Olvex::Content::Menus
