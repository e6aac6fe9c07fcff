/*
 * Builds the league page: a strip of all leagues with their rewards, a map of the player's place
 * in his league, and a column with the rules and a way to the leaderboards. AddLeagues first adds
 * the dialogs for the end of a season and a listener on the menu, then the page and its parts. The
 * builders hand their widgets to the game's components through fields, and the patterns that those
 * components need are made beside them. The menu's top bar must exist beforehand, because the
 * rules refer to it.
 */
#include "content/menus/leagues/Leagues.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Standing.h"
#include "content/menus/leagues/SeasonEnds.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/localized/Mirroring.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/menus/leagues/LeagueMap.h"
#include "game/menus/leagues/LeagueStrip.h"
#include "game/widgets/MenuChrome.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float RulesWidth = 372;
// AddLeagues uses this twice, as the height of the lower panel and as the space that the upper one
// leaves free.
constexpr float StandingHeight = 244;
constexpr float RewardsHeight = 76;

// ---- All leagues ----

Object& MakeStripIcon(Object& panel) {
    // At its largest the icon is 136 * 1.5 = 204 wide.
    constexpr float Size = 136; // enlarged by half in the middle of the strip
    Object& cell = AddPattern(panel, "League");
    auto& league = cell.Add<LeagueScaleIcon>();
    league.smoothing.smoothTime = 0.08f;
    league.icon = &AddIconOf<LeagueIcon>(cell, {Middle(Size), Middle(Size)});
    league.icon->high = true;
    // The icon takes the taps, not the whole cell, so the space around it does not select the
    // league.
    MakeTappable(league.icon->object()).clicked.Wire(&league, &LeagueScaleIcon::Click);
    return cell;
}

// Builds a masked window whose content is the Leagues box. The window scrolls and cuts off what
// lies outside, while the arranger on the content keeps the patterns for the icons and the arrows
// between them.
LeagueIconArrenger& AddStrip(Object& panel, const Spot& spot) {
    Object& box = AddBox(panel, "Strip", spot);
    box.Add<Mask>();
    CatchTouches(box);
    Object& leagues = AddBox(AddBox(box, "View"), "Leagues");
    auto& rect = leagues.Need<CanvasRect>();
    // The content is held at its start edge over the full height, with the pivot on that edge, so
    // a greater width extends it towards the end and leaves the first icon in place.
    rect.setPivot({0, 0.5f});
    rect.Set(Vector2::Zero, Vector2::Up);
    box.Add<ScrollView>().content = &rect;

    leagues.Add<LeagueListener>();
    auto& strip = leagues.Add<LeagueIconArrenger>();
    // Both patterns belong to the panel, so they are not part of the content that scrolls.
    strip.iconPrefab = &MakeStripIcon(panel);
    strip.arrowPrefab = &AddPattern(panel, "Arrow");
    AddArrow(*strip.arrowPrefab, {}, Side::End).setColor(Hue::Line);
    return strip;
}

void AddLeagueChoice(Object& panel) {
    // The name in the middle and the player's own league at the end share this line, which starts
    // 6 above the rewards.
    constexpr Span nameLine = Bottom(RewardsHeight + PanelPadding + 6, 44);
    AddGlow(panel, {Middle(440), Between(-20, RewardsHeight + PanelPadding + 24)}, Hue::Line.withAlpha(0.8f));
    // The name line ends at 6 + 44 = 50 above the rewards' top and the padding, and the strip
    // stops at 54, so 4 stay free.
    LeagueIconArrenger& strip = AddStrip(panel, {Inside(6), Between(6, RewardsHeight + PanelPadding + 54)});
    strip.name = &AddTextOf<LeagueName>(panel, {Middle(320), nameLine}, TitleLook);
    strip.score = &AddLeagueRewards(panel, {Inside(), Bottom(PanelPadding, RewardsHeight)});

    Object& own = AddBox(panel, "Own league", {End(PanelPadding, 220), nameLine});
    AddFading(own);
    // The strip gets the fading and not the box, so that it can fade the whole group of text and
    // icon.
    strip.myLeagueInfo = &own.Need<Framework::Fading>();
    AddText(own, {Between(0, 50)}, Key{"CurrentLeague"}, {.color = Hue::Muted, .side = Side::End});
    AddOwnLeagueIcon(own, {End(0, 42)}, Pictures::Size::Small);
}

// ---- The player's place ----

// A notice about the player's place that slides in beside the heading.
void AddPlaceNotice(Object& panel) {
    constexpr float Width = 480;
    Object& window = AddBox(panel, "Place notice", {End(PanelPadding, Width), Top(8, 44)});
    // The window stays where it is and cuts off the notice, which moves inside it. Without the
    // mask the notice would be seen beyond the panel's edge.
    window.Add<Mask>();
    auto& position = window.Add<LeaguePosition>();
    Object& notice = AddBox(window, "Notice");
    notice.setActive(false);
    auto& fading = notice.Add<Framework::Fading>();
    fading.fadeInTime = fading.fadeOutTime = 0.5f;
    position.panel = &notice.Add<Framework::InOutTransform>([&](Framework::InOutTransform& slide) {
        // Has to be copied while the notice is at its final place, since this becomes the shown
        // position.
        slide.inData.CopyFrom(notice.Need<CanvasRect>());
        slide.outData = slide.inData;
        // Adding 1 to both anchors moves the notice by one full width of the window, here 480, so
        // it is just outside the mask and keeps its size.
        slide.outData.anchorMin.x += 1;
        slide.outData.anchorMax.x += 1;
        slide.rtl = true;
    });
    AddPlate(notice, Inset(2), Plates::Flat(8), Hue::OwnRow);
    position.pos = &AddLabel(notice, {Start(6, 66)}, "", {.style = TextStyle::Value, .color = Hue::Gold});
    // The place before it ends at 6 + 66 = 72 and the medals after it take 6 + 112 = 118, so the
    // name has 4 and 6 free at its sides.
    position.name = &AddPlayerText(notice, "Player", {Between(76, 124)});
    position.medals = &AddValue(notice, {End(6, 112)}, Icon("Value/Medals"), "");
}

// Returns the layout element and not the zone, so that the map can set how much of the bar the
// zone takes.
LayoutElement& AddZone(Object& bar, const Color& color, const char* icon) {
    Object& zone = AddBox(bar, "Zone");
    AddPlate(zone, {}, Plates::Solid(), color);
    AddPicture(zone, {Middle(26), Middle(26)}, Icon(icon)).setColor(Hue::White.withAlpha(0.8f));
    return zone.Add<LayoutElement>();
}

void AddMarker(LeagueMap& map, Object& way) {
    constexpr float InfoWidth = 170;
    Object& marker = AddBox(way, "Marker", {{0.5f, 0.5f, -32, 32}});
    marker.Add<KeepsSides>(); // the map itself sets the marker's place
    map.playerPosition = &marker.Need<CanvasRect>();
    // The stem is 6 wide with a bright core of 3, which leaves a dark rim of 1.5 on each side. It
    // starts at 60, so its top 4 lie behind the portrait of 64, and no slit shows between them.
    AddPlate(marker, {Middle(6), Between(60, 0)}, Plates::Solid(), Hue::Ink);
    AddPlate(marker, {Middle(3), Between(60, 1)}, Plates::Solid(), Hue::Chosen);
    AddOwnPortrait(marker, {Middle(64), Top(0, 64)});

    Object& info = AddBox(marker, "Medals");
    AddValue(AddWell(info, {}), {}, Icon("Value/Medals"), "");
    map.medals = info.FindBelow<Label>(true);
    map.medalsInfo = &info.Add<Framework::RtlTransform>([](Framework::RtlTransform& side) {
        side.ignoreLocalization = true;
        // Places the medals 8 beside the marker's upper corner, 170 wide and 40 high. They reach
        // from 12 to 52 below the top, so their middle is at 32, level with that of the portrait
        // of 64.
        side.ltr = {{0.5f, 0.5f}, Vector2::One, Vector2::One, {8, -52}, {8 + InfoWidth, -12}};
        // The other side is calculated from this one, so a change of place is made in ltr alone.
        side.rtl = Framework::RtlTransform::CalcOtherSide(side.ltr);
    });
}

void AddMap(Object& panel) {
    constexpr float BarHeight = 44;
    AddText(panel, {Start(PanelPadding, 300), Top(8, 44)}, Key{"LeaguePosition"},
            {.style = TextStyle::Button, .side = Side::Start, .outlined = true});
    AddPlaceNotice(panel);

    Object& box = AddBox(panel, "Map", {Inside(44), Between(70, Margin)});
    box.Add<LeagueListener>();
    auto& map = box.Add<LeagueMap>();
    map.lock = &AddSpinner(box, {Middle(120), Middle(120)});
    map.unlock = &AddBox(box, "Way");
    // Until the way is activated, the spinner stands alone in the box.
    map.unlock->setActive(false);

    Object& bar = AddBox(*map.unlock, "Bar", {{}, Bottom(0, BarHeight)});
    // Without spacing the zones touch and read as one bar. They follow each other in the order in
    // which they are added: down, stay, up.
    Object& zones = AddLine(bar, {}, Side::Start, 0);
    map.red = &AddZone(zones, Hue::Danger, "Arrow/Down");
    map.white = &AddZone(zones, Hue::Neutral, "Sign/Minus");
    map.green = &AddZone(zones, Hue::Buy, "Arrow/Up");
    map.fill = &AddFill(bar, Hue::Chosen, Side::Start);
    // The frame comes after the zones and the fill, so it lies over their edges.
    AddPlate(bar, {}, Plates::BarFrame());
    // Belongs to the way and not to the bar, because it is higher than the bar's 44.
    AddMarker(map, *map.unlock);
}

// ---- The rules ----

// Opens the leaderboards with the league's board, since they would otherwise show the one that was shown last.
class WayToLeagueBoard : public Component {
public:
    // Must be set before Go can be called, which uses it without a check.
    Ref<TopBar> topBar;

    void Go() {
        // The tab is chosen before the leaderboards open, so the board shown last does not appear
        // first. This relies on the league's board being tab 0.
        Ref(topBar->leaderBoards->object().FindBelow<Framework::TabPanel>(true))->setSelectedTab(0);
        topBar->ShowLeaderBoards();
    }
};

void AddRules(Object& panel, TopBar& topBar) {
    // The rays are centred at -46 + 125 = 79, and so is the icon below at 14 + 65 = 79. Move both
    // together.
    AddRays(panel, {Middle(250), Top(-46, 250)}).setColor(Hue::Gold.withAlpha(0.25f));
    AddOwnLeagueIcon(panel, {Inside(), Top(14, 130)});
    AddOwnLeagueName(panel, {Inside(), Top(146, 46)});
    AddOwnLeagueTimer(panel, {Inside(), Top(192, 36)});

    // The height of everything up to the reward's lower edge: padding, button and gap. The
    // description ends above the reward by adding its height and another gap.
    const float foot = PanelPadding + MediumButton + Gap;
    AddTextOf<PlayerLeagueDesc>(AddWell(panel, {Inside(), Between(234, foot + RewardsHeight + Gap)}), Inset(8),
                                {.wraps = true});
    Object& reward = AddBox(panel, "First place", {Inside(), Bottom(foot, RewardsHeight)});
    OfOwnLeague(AddCaptioned(reward, {}, "ToBeFirstPlace", "Currency/Cash").object().Add<LeagueScoreText>()).suspend =
        true;
    auto& way = panel.Add<WayToLeagueBoard>();
    way.topBar = &topBar;
    AddTextButton(panel, "Leaderboards", {Inside(), Bottom(PanelPadding, MediumButton)}, Tone::Go, Key{"LEADERBOARDS"})
        .clicked.Wire(&way, &WayToLeagueBoard::Go);
}

} // namespace

void AddLeagues(Home& home) {
    AddSeasonEnds(home.menu);
    home.menu.object().Add<LeagueListener>(); // the player's medals, place and league are right on all pages
    auto [page, body] = AddMenuPage<LeaguePage>(home.menu, "League page");
    AddHead(page, Key{"PlayerLegue"});
    OpensInALeague(MakeButtonOf(home, Showing::League), page);

    // Leaves the rules their 372 and a gap at the end of the body.
    Object& main = AddBox(body, "Main", {Between(0, RulesWidth + Gap)});
    // Takes the height that the standing of 244 and a gap leave over.
    AddLeagueChoice(AddPanel(main, "Choice", {{}, Between(0, StandingHeight + Gap)}));
    AddMap(AddPanel(main, "Standing", {{}, Bottom(0, StandingHeight)}));
    AddRules(AddPanel(body, "Rules", {End(0, RulesWidth)}), *home.menu.topBar);
}

} // namespace Olvex::Content::Menus
