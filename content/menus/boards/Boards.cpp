/*
 * Builds the leaderboards page with its five tabs, the squad war button on the main page, and the
 * list of a squad's bests. Each board function adds a board component to its tab, creates a scroll
 * list with a pattern row, and gives the row's item component pointers to its empty labels and
 * icons. The board in turn receives the list, any header patterns and a spinner, so filling in
 * data is left to those components. LeagueListener components tie objects to one league table.
 * AddLeaderboards wires all of it into the menu, and expects the squad page and the top bar to be
 * there already.
 */
#include "content/menus/boards/Boards.h"

#include "content/menus/common/PlayerRows.h"
#include "content/menus/common/Standing.h"
#include "content/widgets/Signals.h"
#include "framework/ui/layout/MultiTransform.h"
#include "game/menus/boards/BestSquadUsers.h"
#include "game/menus/boards/BestWinnerUsers.h"
#include "game/menus/boards/LeaderboardFindMeButton.h"
#include "game/menus/boards/ScoreBoards.h"
#include "game/menus/boards/SquadBests.h"
#include "game/menus/boards/SquadWar.h"
#include "game/menus/squad/SquadPage.h"
#include "game/widgets/MenuChrome.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::MultiTransform;
using Olvex::Framework::RectTransformData;
using Olvex::Framework::TabPanel;

namespace Olvex::Content::Menus {

namespace {

// Index into the titles in AddLeaderboards. The tab after it must stay the one for the best squad
// members, because the gates there use this index plus one.
constexpr int SquadWarTab = 1;

// Below each list are a text about it and the button "Find me", which all boards share.
constexpr float FootHeight = MediumButton, FindMeWidth = 220;
// Ends one Gap above the foot, so a list never runs under the text or the shared button.
constexpr Spot ListSpot{{}, Between(0, FootHeight + Gap)};
// Leaves FindMeWidth + Gap free at the end, which is exactly where AddLeaderboards puts the
// button.
constexpr Spot FootSpot{Between(0, FindMeWidth + Gap), Bottom(0, FootHeight)};

constexpr TextLook FigureLook{.style = TextStyle::Value, .side = Side::Start};

// ---- Parts of all boards ----

Object& AddFoot(Object& tab) { return AddBox(AddPanel(tab, "Foot", FootSpot), "Inside", Inset(6)); }

// Usually added after the list, so that it is drawn in front of the rows.
Object& AddLoading(Object& tab) { return AddSpinner(tab, {Middle(160), Middle(160)}); }

// Marks the object with the table it depends on. An object outside a board, such as a timer or a
// gate, needs its own listener.
void ListenTo(LeagueType table, Object& object) { object.Add<LeagueListener>().leagueType = table; }

// A header between the rows of a list. Returns its label.
Label& DressHeader(Object& header, const Span& words) {
    // The plate goes first to lie behind the words.
    AddPlate(header, {}, Plates::Flat(8), Hue::Raised.withAlpha(0.7f));
    return AddLabel(header, {words}, "", {.style = TextStyle::Value, .color = Hue::Gold, .side = Side::Start});
}

// Takes 130 at the end of a header. The callers stop their words 150 before the end to keep clear
// of it.
Label& AddHeaderGold(Object& header) {
    return AddValue(header, {End(Gap, 130)}, Pictures::Icon("Currency/Gold"), "", FigureLook);
}

Label& AddFigure(Object& parent, const Span& across, const char* icon) {
    return AddValue(parent, {across}, Pictures::Icon(icon), "", FigureLook);
}

// A row for a player that also has the number of his rank, between the rank's icon and his name.
Object& DressBoardRow(PlayerRow& row, float valuesWidth) {
    constexpr float Width = 32;
    // This has to come first, because the name it creates is measured and moved below.
    Object& values = DressPlayerRow(row, valuesWidth);
    auto& name = row.name->object().Need<CanvasRect>();
    // Read before the name moves, since the rank takes the place where the name used to start.
    // With a start of 100, the rank covers 96 to 128 and the name begins at 132 + Gap.
    const float start = name.offsetMin().x;
    name.setOffsetMin(name.offsetMin() + Vector2(Width + Gap, 0));
    row.rank = &AddLabel(row.object(), {Start(start - 4, Width)}, "", {.style = TextStyle::Small, .color = Hue::Muted});
    return values;
}

// Gold, silver and bronze medals for the first three places, behind the number.
void AddPlaceMedals(RankedRow& row) {
    constexpr float Size = 50;
    Object& box = row.object();
    // All three medals lie in the same spot and start hidden. Place 1 ends up at index 0 of
    // placeMedals, place 3 at index 2.
    for (int place = 1; place <= 3; ++place) {
        Object& medal =
            AddPicture(box, {Start(5, Size), Middle(Size)}, Pictures::Icon("Place/" + std::to_string(place))).object();
        medal.setActive(false);
        row.placeMedals.emplace_back(&medal);
    }
    // The medals were added after the number and would cover it, so the number moves to the front.
    // The row must therefore have been dressed before, or there is no position label yet.
    row.position->object().MoveLast();
}

// ---- The league of the week ----

void AddTips(PlayerLeagueScoreboard& board, Object& tab) {
    constexpr float TipHeight = 48;
    // Both tips fill this one box, so they would overlap if shown together.
    board.headerTip = &AddBox(tab, "Tip", {{}, Top(0, TipHeight)});
    board.getMedalTip = &AddAdvanceTip(*board.headerTip, {});
    board.firstPlaceTip = &AddAdvanceTip(*board.headerTip, {});
    board.firstPlaceTip->icon->setSprite(Pictures::Icon("Currency/Cash"));
    Keyed(*board.firstPlaceTip->text, Key{"ToBeFirstPlace"});

    // The list has to be stored in the board before this function is called.
    Object& list = board.scrollView->object();
    RectTransformData whole;
    whole.CopyFrom(list.Need<CanvasRect>());
    RectTransformData belowTheTip = whole;
    // Only the upper edge moves, down by 48 + Gap, and the lower edge stays above the foot.
    belowTheTip.offsetMax.y -= TipHeight + Gap;
    board.layouts = &list.Add<MultiTransform>();
    // "Default" is the layout that leaves room for the tip, and "NoTip" gives the list its full
    // height back. The names are how a layout is told apart, so they have to agree with the code
    // that selects one.
    board.layouts->transforms = {{"Default", belowTheTip}, {"NoTip", whole}};
}

void AddWeeklyLeague(Object& tab) {
    auto& board = tab.Add<PlayerLeagueScoreboard>();
    ListenTo(LeagueType::Player, tab);
    auto [list, row] = AddList(tab, "Weekly league", ListSpot);
    board.scrollView = &list;
    auto& item = row.Add<ScoreBoardPlayerLeagueItem>();
    Object& values = DressBoardRow(item, 300);
    item.power = &AddFigure(values, Share(0, 2), "Value/Power");
    item.medals = &AddFigure(values, Share(1, 2), "Value/Medals");

    // A header is a pattern of its own beside the row, because it shows a league and a message
    // instead of a player.
    Object& header = AddPattern(tab, "League header");
    auto& section = header.Add<ScoreBoardPlayerHeaderItem>();
    section.message = &DressHeader(header, Between(76, Gap));
    section.league = &AddIconOf<LeagueIcon>(header, {Start(Gap, 52), Inside(4)});
    board.headerPrefab = &header;
    // Follows the assignment of scrollView, which the tips need for the two layouts.
    AddTips(board, tab);
    board.loading = &AddLoading(tab);

    Object& foot = AddFoot(tab);
    AddOwnLeagueIcon(foot, {Start(0, 56)}, Pictures::Size::Small);
    AddOwnLeagueName(foot, {Start(68, 360)}, {.style = TextStyle::Title, .side = Side::Start});
    AddOwnLeagueTimer(foot, {End(Gap, 360)});
}

// ---- The best of all time ----

void AddAllTime(Object& tab) {
    auto& board = tab.Add<AllTimeLeagueScoreboard>();
    ListenTo(LeagueType::AllTime, tab);
    auto [list, row] = AddList(tab, "All-time", ListSpot);
    board.scrollView = &list;
    auto& item = row.Add<ScoreBoardAllTimeItem>();
    // The league takes 60 + 210 = 270 from the start, and the two figures take 150 + Gap + 130
    // from the end. What is left of the 570 separates them.
    Object& values = DressBoardRow(item, 570);
    item.leagueIcon = &AddIconOf<LeagueIcon>(values, {Start(0, 48), Middle(48)});
    item.leagueName = &AddTextOf<LeagueName>(values, {Start(60, 210)}, NameLook);
    item.power = &AddFigure(values, End(150 + Gap, 130), "Value/Power");
    item.medals = &AddFigure(values, End(0, 150), "Value/Medals");
    board.loading = &AddLoading(tab);

    Object& foot = AddFoot(tab);
    AddOwnStatistic(foot, {Share(0, 2)}, StatsMode::AllTimeMedals);
    AddOwnStatistic(foot, {Share(1, 2)}, StatsMode::BestLeague);
}

// ---- The squad war ----

constexpr Span WarHeadings = Top(0, 32);
// Used for both the headings and the values in the rows, so the columns stay aligned. They take
// 118 + 160 = 278 of the 280, so widening one means raising SquadValuesWidth too.
constexpr Span SquadMembersSpan = Start(0, 118), SquadPointsSpan = End(0, 160);
constexpr float SquadValuesWidth = 280;

void AddSquads(SquadWarScoreboard& board, Object& half, const Spot& spot) {
    AddHeadings(half, WarHeadings, SquadValuesWidth,
                {{SquadMembersSpan, "Members", Side::Start}, {SquadPointsSpan, "SquadPoints", Side::Start}});
    auto [list, row] = AddList(half, "Squads", spot);
    board.scrollView = &list;
    auto& item = row.Add<SquadWarSquadItem>();
    // The whole row is the button here, unlike in the list of the best members, where just the
    // squad's part reacts.
    MakeTappable(row).clicked.Wire(&item, &SquadWarSquadItem::Click);
    // Covers the whole row, and is added before the texts and the icon so that it lies behind
    // them.
    item.playerBorder = &AddRow(row, "Own", {}, true);
    item.position = &AddLabel(row, {Start(6, 48)}, "", {.style = TextStyle::Button});
    item.icon = &AddIconOf<SquadIcon>(row, {Start(60, 52), Middle(52)});
    // Starts at 124, which is 12 behind the icon's end at 60 + 52 = 112.
    item.name = &AddPlayerText(row, "Squad", {Between(124, SquadValuesWidth + Gap)});
    Object& values = AddBox(row, "Values", {End(Gap, SquadValuesWidth)});
    item.members = &AddFigure(values, SquadMembersSpan, "Page/Friends");
    item.squadPoints = &AddFigure(values, SquadPointsSpan, "Value/SquadPoints");

    Object& header = AddPattern(half, "Squads header");
    auto& group = header.Add<SquadWarSquadHeaderItem>();
    group.message = &DressHeader(header, Between(Gap, 150));
    group.goldCount = &AddHeaderGold(header);
    board.squadHeaderPrefab = &header;
}

// The rows here are players and the headers are groups with a place and their gold, while the
// other half lists squads. Both halves belong to one board, which holds two lists and two header
// patterns.
void AddSquadRewards(SquadWarScoreboard& board, Object& half, const Spot& spot) {
    constexpr float PointsWidth = 160;
    AddHeadings(half, WarHeadings, PointsWidth, {{{}, "SquadPoints", Side::Start}});
    auto [list, row] = AddList(half, "Rewards", spot);
    board.rewardScrollView = &list;
    auto& item = row.Add<SquadWarRewardUserItem>();
    // The single figure fills the whole values box, just as its heading spans the full width.
    item.squadPoints = &AddFigure(DressBoardRow(item, PointsWidth), {}, "Value/SquadPoints");

    Object& header = AddPattern(half, "Rewards header");
    auto& group = header.Add<SquadWarRewardHeaderItem>();
    group.position = &DressHeader(header, Between(56, 150));
    AddPicture(header, {Start(Gap, 32), Middle(32)}, Pictures::Icon("Value/Place"));
    group.goldCount = &AddHeaderGold(header);
    board.rewardHeaderPrefab = &header;
}

void AddSquadWar(Object& tab) {
    constexpr float RulesHeight = 60;
    // Keeps both halves between the rules above and the foot below.
    constexpr Span halves = Between(RulesHeight, FootHeight + Gap);
    // Taken from the headings' own end, so changing their height moves both lists along.
    constexpr Spot belowHeadings{{}, Between(WarHeadings.end, 0)};
    auto& board = tab.Add<SquadWarScoreboard>();
    ListenTo(LeagueType::Squad, tab);
    AddTextOf<SquadWarDivisionDesc>(tab, {{}, Top(0, RulesHeight)}, {.wraps = true});
    AddSquads(board, AddBox(tab, "Squads", {Share(0, 2), halves}), belowHeadings);
    AddSquadRewards(board, AddBox(tab, "Rewards", {Share(1, 2), halves}), belowHeadings);
    board.loading = &AddLoading(tab);

    Object& foot = AddFoot(tab);
    board.icon = &AddDivision(foot, {Start(0, 200)});
    Object& timer = AddTimer(foot, {Between(212, 340)}, {.color = Hue::Muted}).object();
    // The countdown sits on the timer's object and not on the tab, so it gets a listener of its
    // own in the next line.
    timer.Add<SquadLeagueTimer>();
    ListenTo(LeagueType::Squad, timer);
    // The gold takes 150 from Gap onwards, so the points start at 170 from the end to stay clear
    // of it.
    board.playerSquadPoints = &AddFigure(foot, End(170, 150), "Value/SquadPoints");
    board.playerGoldReward = &AddFigure(foot, End(Gap, 150), "Currency/Gold");
}

// ---- The best members of all squads in the division ----

void AddBestSquadUsers(Object& tab) {
    constexpr float ValuesWidth = 700;
    // In the 700 of the values, the description covers 0 to 140, the squad 152 to 412, the power
    // 428 to 558 and the points 570 to 700. The headings use the same spans and the same width, so
    // a change here moves title and value together.
    constexpr Span squadSpan = Start(152, 260), powerSpan = End(142, 130), pointsSpan = End(0, 130);
    auto& board = tab.Add<BestSquadUsers>();
    AddHeadings(tab, Top(0, HeadingsHeight), ValuesWidth,
                {{squadSpan, "Squad", Side::Start},
                 {powerSpan, "Power", Side::Start},
                 {pointsSpan, "SquadPoints", Side::Start}});
    auto [list, row] = AddList(tab, "Best squad members", {{}, Between(HeadingsHeight, FootHeight + Gap)});
    board.memberScrollView = &list;
    auto& item = row.Add<BestSquadUserItem>();
    Object& values = DressBoardRow(item, ValuesWidth);
    // Has to follow DressBoardRow, because it brings the existing number in front of the medals.
    AddPlaceMedals(item);
    item.desc = &AddLabel(values, {Start(0, 140)}, "", {.style = TextStyle::Small, .color = Hue::Muted});
    Object& squad = AddBox(values, "Squad", {squadSpan});
    MakeTappable(squad).clicked.Wire(&item, &BestSquadUserItem::SquadClick);
    item.squadIcon = &AddIconOf<SquadIcon>(squad, {Start(0, 48), Middle(48)});
    item.squadName = &AddPlayerText(squad, "Squad name", {Between(56, 0)});
    item.power = &AddFigure(values, powerSpan, "Value/Power");
    item.squadPoints = &AddFigure(values, pointsSpan, "Value/SquadPoints");
    board.loading = &AddLoading(tab);

    Object& foot = AddFoot(tab);
    AddOwnSquadIcon(foot, {Start(0, 56)});
    AddOwnSquadName(foot, {Start(68, 400)}, {.style = TextStyle::Title, .side = Side::Start});
    AddOwnStatistic(foot, {End(0, 480)}, StatsMode::AllTimeSquadPoints);
}

// ---- The longest win streaks ----

DynamicScrollView& AddWinners(Object& tab, const char* name) {
    // The empty spot lets the list fill its tab, since the inner tab panel already keeps clear of
    // the foot.
    auto [list, row] = AddList(tab, name, {});
    auto& item = row.Add<BestWinnerUserItem>();
    Object& values = DressBoardRow(item, 300);
    AddPlaceMedals(item);
    item.power = &AddFigure(values, Share(0, 2), "Value/Power");
    item.winStreaks = &AddFigure(values, Share(1, 2), "Value/WinStreak");
    return list;
}

DynamicScrollView& AddAllTimeWinners(Object& tab) {
    auto [list, row] = AddList(tab, "All-time winners", {});
    auto& item = row.Add<AllTimeWinnerUserItem>();
    // Three equal shares of 450 give each figure about 150, the same as the two shares of 300 in
    // the other lists.
    Object& values = DressBoardRow(item, 450);
    AddPlaceMedals(item);
    item.medals = &AddFigure(values, Share(0, 3), "Value/Medals");
    item.absStreaks = &AddFigure(values, Share(1, 3), "Achievement/WinRankedPvP");
    item.winStreaks = &AddFigure(values, Share(2, 3), "Value/WinStreak");
    return list;
}

void AddBestWinners(Object& tab) {
    auto& board = tab.Add<BestWinnerUsers>();
    // A second tab panel inside the page's tab. The board keeps the panel itself as well as the
    // three lists, whose order must follow these titles.
    board.tab = &AddTabPanel(tab, ListSpot, {{"ContinuousDieHard"}, {"AbsoluteDieHard"}, {"AllTime"}});
    board.memberScrollView = &AddWinners(*board.tab->tabs[0], "Unbroken");
    board.absoluteScrollView = &AddWinners(*board.tab->tabs[1], "Absolute");
    board.allTimeScrollView = &AddAllTimeWinners(*board.tab->tabs[2]);
    // Lies on the outer tab, so one spinner serves all three lists, whichever of them is selected.
    board.loading = &AddLoading(tab);

    Object& foot = AddFoot(tab);
    AddText(foot, {Between(Gap, 320)}, Key{"TopWinStreaksDesc"}, {.side = Side::Start, .wraps = true});
    board.timer = &AddTimer(foot, {End(Gap, 290)}, {.color = Hue::Muted});
}

// ---- The button of the squad war on the main page, beside the league ----

// Opens the squad war's board. A player without a squad gets to the page where he can find one.
class WayToSquadWar : public Component {
public:
    // All of these references have to be set before the first frame, because FrameStep and Go use
    // them without a check.
    Ref<SquadWarButton> button;
    Ref<Framework::MenuPage> boards, squads;
    Ref<TabPanel> tabs;     // of the leaderboards
    Ref<Object> invitation; // the text "Join squad", unless the player's rank is too low

    // The lock's text and the invitation occupy the same strip at the foot of the button, so the
    // invitation gives way while the lock is active. Checking in each frame follows the lock
    // whenever something else switches it.
    void FrameStep() override { invitation->setActive(!button->lock->active()); }

    void Go() {
        // The tab is selected before the page opens, so the player arrives directly at the squad
        // war and not at the tab used last.
        if (LoadedSquad()) tabs->setSelectedTab(SquadWarTab);
        // Decided anew at every click, since the player may have joined or left a squad in the
        // meantime. It must be set before Click, which works with the button's current page.
        button->page = LoadedSquad() ? boards : squads;
        button->Click();
    }
};

void AddSquadWarButton(Home& home, Framework::MenuPage& boards, TabPanel& tabs) {
    constexpr float Width = 176, Height = 158, EmblemSize = 58;
    // The emblem ends at 38 + 58 = 96. The foot, 56 high and 4 above the lower edge, begins at 158
    // - 60 = 98, so there are just 2 between them.
    constexpr Span middle = Top(38, EmblemSize);
    constexpr Spot foot{Inside(6), Bottom(4, 56)};
    const TextLook small{.style = TextStyle::Small, .wraps = true};
    // The negative start places the button outside the column, in front of it, with one Gap in
    // between.
    Button& button = AddBareButton(home.column, "Squad war", {Start(-Width - Gap, Width), Top(8, Height)}, Tone::Quiet);
    Object& face = FaceOf(button);
    auto& standing = button.object().Add<SquadWarButton>();
    ListenTo(LeagueType::Squad, button.object());
    AddText(face, {Inside(8), Top(5, 32)}, Key{"SquadWar"}, TextOn(Tone::Quiet, TextStyle::Value));

    // The title, the lock, the info and the spinner share one face and partly cover each other.
    // SquadWarButton gets a handle to each, so that it can switch between them.
    standing.title = &AddBox(face, "Title");
    AddPicture(*standing.title, {Middle(50), Top(38, 50)}, Pictures::Icon("Page/Squad")); // over two lines of text
    Label& invitation = AddText(*standing.title, foot, Key{"JoinSquad"}, small);
    standing.lock = &AddBox(face, "Lock", {Inside(12), foot.down}); // so wide that the rank's number isn't wrapped
    standing.unlock =
        &AddLabel(*standing.lock, {}, "", {.style = TextStyle::Small, .color = Hue::Muted, .wraps = true});

    standing.info = &AddBox(face, "Info");
    standing.icon = &AddIconOf<SquadIcon>(*standing.info, {Start(10, EmblemSize), middle});
    // Begins 4 behind the emblem, which ends at 10 + 58 = 68, and splits its height between the
    // place and the points.
    Object& figures = AddBox(*standing.info, "Figures", {Between(EmblemSize + 14, 6), middle});
    standing.order = &AddValue(figures, {{}, Share(0, 2, 0, 0)}, Pictures::Icon("Value/Place"), "");
    standing.points = &AddValue(figures, {{}, Share(1, 2, 0, 0)}, Pictures::Icon("Value/SquadPoints"), "");
    standing.squadName = &AddPlayerText(*standing.info, "Squad", foot, small);
    standing.loading = &AddSpinner(face, {{}, middle});

    auto& way = button.object().Add<WayToSquadWar>();
    way.button = &standing;
    way.boards = &boards;
    // Read once, here, so the squad page has to be in the menu before the leaderboards are added.
    way.squads = home.menu.squad;
    way.tabs = &tabs;
    way.invitation = &invitation.object();
    // The click goes to the way and not to SquadWarButton, because the page has to be chosen
    // first. Go then passes the click on.
    button.clicked.Wire(&way, &WayToSquadWar::Go);
}

} // namespace

void AddLeaderboards(Home& home) {
    auto [page, body] = AddMenuPage(home.menu, "Leaderboards page");
    AddHead(page, Key{"LEADERBOARDS"});
    // The order of the titles fixes the indices below, and SquadWarTab has to match the second
    // one.
    TabPanel& tabs =
        AddTabPanel(body, {}, {{"League"}, {"SquadWar"}, {"TopSquadUsers"}, {"TopWinStreaks"}, {"AllTime"}});
    AddWeeklyLeague(*tabs.tabs[0]);
    AddSquadWar(*tabs.tabs[SquadWarTab]);
    AddBestSquadUsers(*tabs.tabs[2]);
    AddBestWinners(*tabs.tabs[3]);
    AddAllTime(*tabs.tabs[4]);
    // Covers the tabs 1 and 2, which both concern squads. Each gets a separate object in the body
    // that holds the tab's button and listens to the squad league.
    for (const int ofSquads : {SquadWarTab, SquadWarTab + 1}) {
        Object& gate = AddBox(body, "Squad gate");
        gate.Add<SquadWarTabButton>().button = tabs.buttons[static_cast<size_t>(ofSquads)];
        ListenTo(LeagueType::Squad, gate);
    }

    Button& findMe =
        AddTextButton(body, "Find me", {End(0, FindMeWidth), Bottom(0, FootHeight)}, Tone::Plain, Key{"FindMe"});
    auto& finder = findMe.object().Add<LeaderboardFindMeButton>();
    // The one button serves every board, so it gets the tab panel and not a certain list.
    finder.tabs = &tabs;
    findMe.clicked.Wire(&finder, &LeaderboardFindMeButton::FindMe);

    // The top bar needs the page before its ShowLeaderBoards can be used, and the shortcut in the
    // next line calls that very method.
    home.menu.topBar->leaderBoards = &page;
    AddShortcut(home, Shortcut::Leaderboards).clicked.Wire(home.menu.topBar.get(), &TopBar::ShowLeaderBoards);
    AddSquadWarButton(home, page, tabs);
}

// ---- On the squad's page ----

void AddSquadBests(Object& tab) {
    // The order is significant: the icon at index n belongs to the SquadBestMode with the value n
    // + 1. Inserting an icon shifts the modes of all that follow.
    constexpr const char* icons[] = {"Page/Skirmish",  "Achievement/WinRankedPvP", "Value/Kills",
                                     "Value/Accuracy", "Accolade/RevengeKill",     "Page/Units",
                                     "Page/Warcards",  "Value/SquadPoints",        "Value/Medals",
                                     "Value/Power"};
    // Ten icons in two columns make 5 rows. The division rounds down, so an odd number of icons
    // would need one row more.
    constexpr int rows = std::size(icons) / 2;
    auto& bests = tab.Add<SquadBests>();
    bests.loading = &AddLoading(tab);
    bests.itemRoot = &AddBox(tab, "Bests");
    for (int i = 0; const char* icon : icons) {
        Object& panel = AddPanel(*bests.itemRoot, "Best", {Share(i % 2, 2), Share(i / 2, rows)});
        auto& item = panel.Add<SquadBestItem>();
        // Counts up only after the panel has been placed, so position and mode differ by one. The
        // fourth icon is placed with i = 3, in column 1 of row 1, and gets mode 4.
        item.mode = static_cast<SquadBestMode>(++i);
        item.icon = &AddSoldierPortrait(panel, {Start(PanelPadding, 68), Middle(68)});
        item.title = &AddLabel(panel, {Between(100, 190), {0, 0.5f, 6, 0}}, "", CaptionLook);
        // The title and the player's name split the panel's height at one half, and each is moved
        // 6 towards the middle to form a pair.
        item.userName = &AddPlayerText(panel, "Player", {Between(100, 190), {0.5f, 1, 0, -6}}, NameLook);
        item.value = &AddFigure(panel, End(PanelPadding, 160), icon);
        bests.items.emplace_back(&item);
    }
}

} // namespace Olvex::Content::Menus
