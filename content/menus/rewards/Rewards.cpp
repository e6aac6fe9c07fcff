/*
 * Builds the places where rewards are collected: the list of achievements, the calendar of daily
 * rewards and the daily gold offer in the store with its dialog. A row or a day's tile is built
 * once as a pattern and handed to its tab or page as a prefab, together with the container for the
 * entries. Small components then ask the game's state each frame and switch badges and decorations
 * to match. The store page must exist before the daily rewards are added, as the gold offer is
 * placed inside it.
 */
#include "content/menus/rewards/Rewards.h"

#include "content/menus/common/Displays.h"
#include "content/menus/common/Scrolling.h"
#include "content/menus/store/Offers.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/menus/rewards/AchievementsTab.h"
#include "game/menus/rewards/DailyRewardPage.h"
#include "game/menus/store/StorePage.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// ---- Achievements ----

Object& MakeAchievement(Object& box) {
    constexpr int Levels = 5;
    // Shared by the progress bar and the Claim button, so one of the two has to be hidden at a
    // time. The item holds both for that purpose.
    constexpr Spot Foot{End(Gap, 200), Bottom(10, SmallButton - 4)};
    Object& row = AddPattern(box, "Achievement");
    auto& item = row.Add<AchievementItem>();
    AddRow(row, "Plate", {});
    item.description = &AddLabel(row, {Inside(), Top(4, 60)}, "", {.side = Side::Start, .wraps = true});
    for (int i = 0; i < Levels; ++i) {
        // A star is 30 wide in steps of 34. The fifth begins at PanelPadding + 136 and ends at
        // PanelPadding + 166, ahead of the reward, which begins at 196.
        const Spot spot{Start(PanelPadding + 34 * static_cast<float>(i), 30), Bottom(21, 30)};
        auto& star = AddPicture(row, spot, Icon("Star")).object().Add<AchievementStar>();
        star.disableColor = Hue::Raised;
        // Stars are appended from the start of the row onwards, so the index in the list is also
        // the position.
        item.stars.emplace_back(&star);
    }
    item.rewardSection = &AddBox(row, "Reward", {Between(196, 224), Bottom(19, 34)});
    const Cost reward = AddCost(*item.rewardSection, {});
    item.rewardCount = &reward.amount;
    item.rewardIcon = &reward.currency;

    item.progressSection = &AddBox(row, "Progress", Foot);
    const Gauge progress = AddGauge(*item.progressSection, {{}, Middle(ThickBar)});
    item.progressFill = &progress.fill;
    item.progressText = &progress.text;
    Button& claim = AddTextButton(row, "Claim", Foot, Tone::Buy, Key{"Claim"});
    claim.clicked.Wire(&item, &AchievementItem::GetReward);
    item.getRewardButton = &claim.object();
    return row;
}

// ---- Daily rewards ----

class WayToDailyRewards : public Component {
public:
    // The component is added to home.body and not to the button, so hiding the button does not
    // disable the check that has to bring it back.
    Ref<Object> button, sign;

    void FrameStep() override {
        button->setActive(DailyRewards::isOpen());
        sign->setActive(DailyRewards::activeRewardToday() > 0);
    }
};

// Arranges the days in two rows. The last day, which has the best reward, is as high as both and stands beside them.
class Calendar : public LayoutGroup {
public:
    // A call for the vertical axis places the tiles horizontally as well, so after it both
    // directions are up to date.
    void Arrange(Axis axis) override {
        Place(Axis::Horizontal);
        if (axis == Axis::Vertical) Place(Axis::Vertical);
    }

private:
    void Place(Axis axis) {
        constexpr float LastWidth = 316;
        const auto inset = static_cast<float>(ListMargin);
        const float room = rect().size()[static_cast<int>(axis)] - 2 * inset;
        // Integer division leaves the last day out: 7 children give 3 columns and 6 small tiles.
        // The number of days should be odd; with 8, the last child would be moved from its cell to
        // the end and leave a hole.
        const size_t columns = children().size() / 2;
        const bool across = axis == Axis::Horizontal;
        // Across, a gap belongs to each column, so one also separates the small tiles from the
        // last day. With a room of 1216 and 3 columns, the step is (1216 - 316) / 3 = 300, a tile
        // is 300 - Gap wide and the last day begins at 900. Down, there is a single gap between
        // two rows.
        const float cell = across ? (room - LastWidth) / static_cast<float>(columns) - Gap : (room - Gap) / 2;
        for (size_t i = 0; i < 2 * columns; ++i) {
            // Fills the upper row first: with 3 columns, index 4 lands in column 1 of row 1.
            const auto at = static_cast<float>(across ? i % columns : i / columns);
            children()[i]->PlaceFromEdge(axis, inset + at * (cell + Gap), cell);
        }
        // The last day keeps its fixed width at the far end and takes the full height.
        children().back()->PlaceFromEdge(axis, across ? inset + room - LastWidth : inset, across ? LastWidth : room);
    }
};

// The decoration of the last day's tile, hidden on all others.
class GrandPrize : public Component {
public:
    Ref<Object> splendour;

    // Checked each frame, because a tile is copied from the pattern and learns its day later.
    void FrameStep() override {
        const auto& item = object().Need<DailyRewardItem>();
        // Days count from 1, so the last one equals the number of rewards.
        const bool isLast = item.day() == DailyRewards::rewardCount();
        splendour->setActive(isLast);
        // The scale is also set back to 1 on the other days, so a tile that is given another day
        // does not stay enlarged.
        item.icon->place().setLocalScale(Vector3::One * (isLast ? 1.6f : 1));
    }
};

// One box around panel and rays, so that GrandPrize can switch both with a single call.
Object& AddSplendour(Object& tile) {
    Object& splendour = AddBox(tile, "Grand prize");
    AddOfferPanel(splendour, "Panel", {});
    AddRays(splendour, {{}, {0.1f, 0.9f}});
    return splendour;
}

Object& MakeDayTile(Object& body) {
    // The day, the word "Claim", the check and the lock all use this strip, so the item has to
    // show the one that fits the day's state.
    constexpr Spot Head{Inside(8), Top(6, 40)};
    Object& tile = AddPattern(body, "Day");
    auto& item = tile.Add<DailyRewardItem>();
    AddPanel(tile, "Panel", {});
    Object& splendour = AddSplendour(tile);
    tile.Add<GrandPrize>().splendour = &splendour;
    AddPlate(tile, {Inside(4), Top(4, 44)}, Plates::Flat(12), Hue::Ink.withAlpha(0.45f));
    Object& edge = AddBox(tile, "Edge");
    // The fade lies on a group around the frame, so it still applies when the item gives the
    // background another colour.
    edge.Add<CanvasGroup>().setAlpha(0.55f);
    item.background = &AddPlate(edge, {}, Plates::Frame(16, 2));

    // Both anchors are at the centre and the edges 84 to either side, which makes the picture 168
    // wide on a small tile and on the wide last one.
    const Spot picture{{0.5f, 0.5f, -84, 84}, Between(58, 58)};
    AddGlow(tile, {{0.1f, 0.9f}, Between(40, 30)}, Hue::Line.withAlpha(0.5f));
    // Rays, golden frame and word hang on this box, so they appear and vanish together.
    item.activeToClaim = &AddBox(tile, "Today");
    AddRays(*item.activeToClaim, {Middle(300), Middle(300)});
    AddPlate(*item.activeToClaim, {}, Plates::Frame(16, 4), Hue::Gold);
    AddText(*item.activeToClaim, Head, Key{"Claim"}, {TextStyle::Button, Hue::Gold});
    item.dayText = &AddLabel(tile, Head, "", ValueLook);

    item.backIcon = &AddPicture(tile, picture, Icon("Transparent"));
    item.icon = &AddPicture(tile, picture, Icon("Transparent"));
    item.value1 = &AddLabel(tile, {Inside(8), Bottom(10, 42)}, "", {.style = TextStyle::Button, .outlined = true});
    item.value2 = &AddLabel(tile, {End(Gap, 70), Middle(36)}, "", {TextStyle::Button, Hue::Gain, Side::End, true});
    item.doubleObject = &AddBox(tile, "Double", {Start(Gap, 76), Top(56, 34)});
    AddPlate(*item.doubleObject, {}, Plates::Badge(Hue::Offer));
    item.doubleIcon = &AddPicture(*item.doubleObject, {Start(6, 28), Middle(28)}, Icon("VIP"));
    AddLabel(*item.doubleObject, {Between(34, 4)}, "×2", {TextStyle::Small, Hue::Gold});

    Image& check = AddPicture(tile, Head, Icon("Sign/Check"));
    check.setColor(Hue::Gain);
    item.claimedSign = &check.object();
    item.disableClaim = &AddPicture(tile, Head, Icon("Value/Locked")).object();
    return tile;
}

Object& AddCalendar(Object& parent, const Spot& spot) {
    Object& days = MakeScroll(AddBox(parent, "Days", spot), Axis::Vertical);
    // Calendar derives the tile sizes from its own rect, so that rect must come from the parent
    // and not from the tiles.
    days.Need<CanvasRect>().FillParent();
    days.Add<TwoWay<Calendar>>();
    Mirror::Add(days, Mirror::Of::Group);
    return days;
}

DailyRewardPage& AddDailyRewardPage(GameMainMenu& menu) {
    auto [page, body] = AddMenuPage<DailyRewardPage>(menu, "Daily rewards page");
    AddHead(page, Key{"MayLoginRewards"});
    page.content = &AddCalendar(body, {{}, Between(0, LargeButton + Gap)});
    // Searches upwards from the list, so the content has to be set first.
    page.scrollRect = page.content->FindAbove<ScrollView>();
    // The pattern hangs on the body, not on the list, where Calendar would count it as one more
    // day and shift the columns.
    page.itemPrefab = &MakeDayTile(body);

    const Span foot = Bottom(0, LargeButton);
    constexpr Span beside = Start(PanelPadding, 340);
    page.infoText = &AddLabel(body, {beside, Bottom(54, 34)}, "", {.side = Side::Start});
    AddText(body, {beside, Bottom(0, 54)}, Key{"RewardsAreLostAfter"},
            {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start, .wraps = true});
    Button& claim = AddTextButton(body, "Claim", {Middle(440), foot}, Tone::Go, Key{"ClaimToday"});
    claim.clicked.Wire(&page, &DailyRewardPage::Claim);
    page.claimButton = &claim.object();
    // Lies exactly over the Claim button; the page holds both, to swap them once today's reward is
    // taken.
    page.claimed = &AddText(body, {Middle(440), foot}, Key{"Claimed"}, {TextStyle::Title, Hue::Gain}).object();
    Entrance::Add(*page.claimed, Entrance::Kind::Pop);
    page.timer =
        &AddTextOf<TimerText>(body, {End(PanelPadding, 300), foot}, {TextStyle::Button, Hue::White, Side::End});
    page.timer->realtime = true;
    return page;
}

// ---- Daily gold ----

DailyGoldPackDialog& AddDailyGoldDialog(GameMainMenu& menu) {
    auto [dialog, body] = AddMenuDialog<DailyGoldPackDialog>(menu, "Daily gold dialog",
                                                             {.title = {"DailyGoldBooster"}, .bodyHeight = 400});
    Offers::AddShowpiece(body, {Middle(150), Top(0, 130)}, "Pack/DailyGold");
    dialog.percent = &AddWordBadge(body, {End(0, 92), Top(0, 36)}, "");
    dialog.hint1 = &AddLabel(body, {{}, Top(136, 64)}, "", {.wraps = true});
    dialog.hint2 = &AddLabel(body, {{}, Top(204, 40)}, "", {TextStyle::Value, Hue::Gain});
    AddText(body, {{}, Top(250, 64)}, Key{"DailyGoldBossterHint2"}, {.color = Hue::Muted, .wraps = true});
    const auto [button, price] = Offers::AddBuying(body, {Middle(300), Bottom(0, MediumButton)});
    // Answers the dialog with Yes instead of calling a method, so the purchase depends on the
    // dialog's result.
    button.object().Add<Framework::DialogButton>().result = Framework::DialogResult::Yes;
    dialog.price = &price;
    return dialog;
}

void AddDailyGold(GameMainMenu& menu) {
    // Relies on the store page having an object with exactly this name; renaming it there breaks
    // the lookup here.
    Object& panel = AddOfferPanel(*menu.store->object().FindNamed("Daily gold"), "Daily gold offer", {});
    auto& item = panel.Add<DailyGoldItem>();
    MakeTappable(panel).clicked.Wire(&item, &DailyGoldItem::Buy);
    AddPicture(panel, {Start(Gap, 84), Middle(84)}, Icon("Pack/DailyGold"));
    constexpr Span beside = Between(104, Gap);
    item.title = &AddLabel(panel, {beside, Top(8, 66)}, "", {.style = TextStyle::Value, .wraps = true});
    item.offPercent = &AddWordBadge(panel, {Start(104, 80), Bottom(16, 34)}, "");
    // Starts at 104 near the bottom, where the discount badge lies too, so the item should show
    // one or the other.
    item.active = &AddBox(panel, "Active", {beside, Bottom(22, ThickBar)});
    const Gauge days = AddGauge(*item.active, {}, Hue::Gold);
    item.fill = &days.fill;
    item.textFill = &days.text;
    item.dialog = &AddDailyGoldDialog(menu);
}

} // namespace

void AddAchievements(Object& box) {
    auto& tab = box.Add<AchievementsTab>();
    tab.contents = &AddColumns(box, "List", {}, 1, 128);
    tab.prefab = &MakeAchievement(box);
}

void AddAchievementCount(Object& button) {
    auto& count = button.Add<AchievementPassCount>();
    count.text = &AddCountBadge(button, "");
    // The label's parent is the whole badge, so hiding it leaves no empty plate behind.
    count.badge = count.text->object().parent();
}

// The page is created before the button, because Opens() needs the page that a tap leads to.
void AddDailyRewards(Home& home) {
    home.menu.dailyRewardsPage = &AddDailyRewardPage(home.menu);
    Object& button =
        Opens(AddExtra(home, "Daily rewards", Icon("Page/DailyRewards")), *home.menu.dailyRewardsPage).object();
    auto& way = home.body.Add<WayToDailyRewards>();
    way.button = &button;
    way.sign = AddCountBadge(button, "!").object().parent();
    AddDailyGold(home.menu);
}

} // namespace Olvex::Content::Menus
