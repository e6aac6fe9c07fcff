// The dialogs for a new rank and a new league.
#include "content/menus/common/Cheers.h"
#include "content/menus/common/Standing.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/results/ResultParts.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "game/menus/results/EnterLeagueDialog.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/presentation/behaviours/Activation.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogResult;

namespace Olvex::Content::Menus::Results {

namespace {

using Pictures::Icon;

// ---- The rewards of a rank ----

constexpr float ItemFoot = 62;
// Ends 64 above the lower edge, which leaves 2 free over the foot of 62. The title's place is 58
// high and starts at 2, so it has 2 free on both sides within the foot.
constexpr Spot ItemPicture{Inside(6), Between(6, ItemFoot + 2)};
constexpr Spot ItemIcon{Middle(84), Top(24, 84)};
constexpr Spot ItemTitle{Inside(6), Bottom(2, ItemFoot - 4)};
constexpr TextLook ItemLook{.wraps = true};
constexpr TextLook GainLook{.style = TextStyle::Value, .color = Hue::Gain};

// The common base of the reward cards. Later children are drawn over earlier ones, so the foot
// covers the card's lower part, the frame covers the edges of both, and what the callers add comes
// on top.
Object& AddItemPattern(Object& dialog, const char* name, const Color& color) {
    Object& item = AddPattern(dialog, name);
    auto& size = item.Add<LayoutElement>();
    // A card asks for 190 and can shrink to 140, so that a rank with many rewards still fits in
    // one line.
    size.setMinWidth(140);
    size.setPreferredWidth(190);
    Entrance::Add(item, Entrance::Kind::Pop);
    AddPlate(item, {}, Plates::Card(color));
    AddPlate(item, {{}, Bottom(0, ItemFoot)}, Plates::Foot(12), Hue::Ink.withAlpha(0.9f));
    AddPlate(item, Inset(1), Plates::Frame(11, 2), Hue::Lighter(color, 0.3f));
    return item;
}

// Adds the lower line of an item's caption, and returns the place of the upper one.
Spot AddStatus(Object& item, const char* key) {
    // The status reaches from 2 to 32 above the edge and the returned place from 30 to 60, so both
    // lines stay within the foot of 62.
    AddText(item, {Inside(6), Bottom(2, 30)}, Key{key}, GainLook);
    return {Inside(6), Bottom(30, 30)};
}

// For rewards whose picture and texts are fixed when the menu is built, so no component has to
// fill them in. The key serves both as the object's name and as the text.
Object& AddNoticePattern(Object& dialog, const char* key, const char* icon, const char* status, const Color& color) {
    Object& item = AddItemPattern(dialog, key, color);
    AddPicture(item, ItemIcon, Icon(icon));
    AddText(item, AddStatus(item, status), Key{key});
    return item;
}

Object& AddUnlockPattern(Object& dialog) {
    Object& box = AddItemPattern(dialog, "Unlock", Hue::Plain);
    auto& item = box.Add<RankupRewardItem>();
    item.icon = &AddPicture(box, {Inside(6), Between(6, ItemFoot)}, Icon("Transparent"));
    StandOnFoot(*item.icon);
    item.extraIcon = &AddPicture(box, {Start(8, 30), Top(8, 30)}, Icon("Transparent"));
    item.turns = &AddTurns(box, ItemTitle);
    item.turns->interval = 2.5f;
    // The first name goes into the second box, since a ScheduledSwitch shows that one first.
    item.name1 = &AddLabel(*item.turns->targets[1], {}, "", ItemLook);
    item.name2 = &AddLabel(*item.turns->targets[0], {}, "", GainLook);

    // The sign has a box of its own, which the item can reach through its pointer. A tap goes back
    // to the same item, which knows what it shows.
    item.details = &AddBox(box, "Details");
    AddPicture(*item.details, {End(8, 30), Top(8, 30)}, Icon("Sign/Info"));
    MakeTappable(*item.details).clicked.Wire(&item, &RankupRewardItem::ShowDetails);
    return box;
}

// The location's picture fills the card down to the foot, unlike the small icon of a notice.
// Picture and name are empty here; the status "Unlocked" is fixed.
Object& AddLocationPattern(Object& dialog) {
    Object& box = AddItemPattern(dialog, "Location", Hue::Defender);
    auto& item = box.Add<RankupLocationItem>();
    item.icon = &AddPicture(box, ItemPicture, Icon("Transparent"));
    item.name = &AddLabel(box, AddStatus(box, "Unlocked"), "");
    return box;
}

Object& AddGoldPattern(Object& dialog) {
    Object& box = AddItemPattern(dialog, "Rank gold", Hue::Shooter);
    AddPicture(box, ItemIcon, Icon("Pack/Gold2"));
    box.Add<RankupRewardDiamondItem>().count = &AddValue(box, AddStatus(box, "Received"), Icon("Currency/Gold"), "");
    return box;
}

// Needs dialog.panel, and sets dialog.sequence, which AddRankUpDialog reads afterwards.
void AddItems(RankUpDialog& dialog, const Spot& spot) {
    Object& list = AddBox(*dialog.panel, "Items", spot);
    dialog.mask = &list.Add<Mask>();
    dialog.sequence = &list.Add<SequenceActive>();
    dialog.sequence->interval = 0.15f;
    dialog.content = &AddLine(list, Inset(6), Side::Middle, Gap);

    // The patterns hang below the dialog's root, not below the content line or the panel. So they
    // take no place among the items, and Unveiling, which goes through the panel's children,
    // doesn't meet them.
    Object& root = dialog.object();
    dialog.rewardLocationItemPrefab = &AddLocationPattern(root);
    dialog.warcardsUnlockItemPrefab = &AddNoticePattern(root, "WarCards", "Page/Warcards", "Unlocked", Hue::Offer);
    dialog.rewardItemPrefab = &AddUnlockPattern(root);
    dialog.rewardDiamondItemPrefab = &AddGoldPattern(root);
    dialog.rewardDogtagsRefilledPrefab = &AddNoticePattern(root, "DogTags", "Value/Dogtag", "Refilled", Hue::Neutral);
}

// ---- The new rank ----

// Shows the parts of the dialog one after the other. The last part has the button, and is only shown when the player
// has had time to read all items.
class Unveiling : public Component {
public:
    Ref<SequenceActive> items;

    void Begin(Framework::BasePage&, bool) { Start(Unveil()); }

private:
    // Goes by the order of the panel's children, so that order is the order of appearance. The
    // panel now has seven: badge, title, new rank, two growths, items and foot. The first six come
    // 0.18 seconds apart, 1.08 in all, then the wait for the items follows, and then the foot. At
    // least one child is required, because the size is unsigned and 0 - 1 would wrap around.
    Routine Unveil() {
        const size_t last = object().children().size() - 1;
        for (size_t i = 0; i < last; ++i) {
            object().children()[i]->setActive(true);
            co_await RealSeconds(0.18);
        }
        // The items box was activated as the last of the loop, so this waits for as long as its
        // own sequence takes to show the rewards.
        co_await RealSeconds(items->duration());
        object().children()[last]->setActive(true);
    }
};

Object& AddPopping(Object& panel, const char* name, const Spot& spot) {
    Object& box = AddBox(panel, name, spot);
    Entrance::Add(box, Entrance::Kind::Pop);
    return box;
}

// Builds one bar for something that grows with the rank, and returns the part that moves, for the
// dialog to set. The shift places it left (negative) or right of the centre. The key is the
// object's name and the text.
Framework::ImageFillLinearValue& AddGrowth(Object& panel, float shift, const char* key, const char* icon,
                                           const Color& color) {
    Object& row = AddRow(AddPopping(panel, key, {Middle(330, shift), Middle(92, -120)}), "Plate", {});
    AddPicture(row, {Start(Gap, 52), Middle(52)}, Icon(icon));
    AddText(row, {Between(76, Gap), Top(10, 36)}, Key{key}, NameLook);
    constexpr float AtFirstRank = 0.25f; // part of the bar for what he had at rank 1; the value only counts later gains
    Bar& bar = AddBar(row, {Between(76, PanelPadding), Bottom(18, ThickBar)}, AtFirstRank, {.color = color});
    // Covers the bar from a quarter to its end, so the gained value is a share of the other three
    // quarters: 0.5 fills the bar up to 0.25 + 0.75 * 0.5 = 0.625.
    Object& gained = AddBox(bar.object(), "Gained", {{AtFirstRank, 1}});
    // The new box was added last. With four children it moves from index 3 to 2, and the frame,
    // which was at 2, becomes the last and is drawn over it.
    gained.setIndex(bar.object().children().size() - 2); // behind the frame
    return AddFill(gained, Hue::Lighter(color, 0.5f), Side::Start).object().Add<Framework::ImageFillLinearValue>();
}

// Adds the first three children of the panel, so they are also the first to be unveiled. Rays and
// glow are far larger than the badge's 210 and reach out behind the other parts; they come before
// the icon to stay behind it.
void AddBadge(RankUpDialog& dialog) {
    Object& badge = AddPopping(*dialog.panel, "Badge", {Middle(210), Middle(210, -140)});
    AddRays(badge, {Middle(1100), Middle(1100)}, Hue::Lighter(Hue::Plain, 0.3f));
    AddGlow(badge, {Middle(480), Middle(480)}, Hue::Lighter(Hue::Gold, 0.3f));
    auto& icon = AddIconOf<RankIcon>(badge, {});
    icon.high = true;
    dialog.rankIcons = {&icon};

    AddText(AddPopping(*dialog.panel, "Title", {Middle(700), Middle(80, -298)}), {}, Key{"RankUp"},
            {.style = TextStyle::Hero, .color = Hue::Gold, .outlined = true});
    dialog.rankText =
        &AddLabel(AddPopping(*dialog.panel, "New rank", {Middle(340), Middle(50, -4)}), {}, "", TitleLook);
}

// ---- Leagues ----

NormalLeagueInfo& AddRules(Object& parent, const Spot& spot) {
    // Leaves nextLeague unset, since it has no icon of its own; the caller must supply one. The
    // list ends 84 above the lower edge, for the rewards of 76 and a space of 8.
    auto& info = AddBox(parent, "Rules", spot).Add<NormalLeagueInfo>();
    Object& rules = AddBox(info.object(), "List", {{}, Between(0, 76 + 8)});
    // Number and text of a rule are added together, so the same index in both lists means the same
    // row.
    for (int i = 0; i < 3; ++i) {
        Object& well = AddWell(rules, {{}, Share(i, 3, 0, 6)});
        info.numbers.emplace_back(&AddLabel(well, {Start(4, 64)}, "", {.style = TextStyle::Value, .color = Hue::Go}));
        info.texts.emplace_back(&AddLabel(well, {Between(72, 8)}, "", {.side = Side::Start, .wraps = true}));
    }
    Object& rewards = AddBox(info.object(), "Rewards", {{}, Bottom(0, 76)});
    info.cash = &AddCaptioned(rewards, Share(0, 2), "BattleWB", "Currency/Cash");
    info.squadPoint = &AddCaptioned(rewards, Share(1, 2), "SquadPoints", "Value/SquadPoints");
    return info;
}

} // namespace

// The order of the calls matters here. The panel must exist before its parts, AddItems must run
// before its sequence is handed to Unveiling, and the foot with the button must be the last child
// of the panel, since Unveiling holds back whichever comes last.
RankUpDialog& AddRankUpDialog(Framework::MenuManager& menu) {
    auto& dialog = AddBareScreen<RankUpDialog>(menu, "Rank up");
    Object& root = dialog.object();
    // Going back gives the same result as the button "Awesome", so whoever opened the dialog
    // needn't tell them apart.
    dialog.backResult = DialogResult::OK;
    Entrance::Add(root, Entrance::Kind::Fade);
    AddSignal(root, "RankUp");
    // Catches touches over the whole screen, so none reaches the page behind the dialog.
    AddPlate(root, {}, Plates::Solid(), Hue::Night.withAlpha(0.985f)).catchesTouches = true;
    dialog.background = &AddBackdrop(root);
    AddGlow(root, {Middle(1700), Middle(1200, -120)}, Hue::Plain.withAlpha(0.55f));

    dialog.panel = &AddBox(root, "Panel");
    auto& unveiling = dialog.panel->Add<Unveiling>();
    dialog.onShow.Wire(&unveiling, &Unveiling::Begin);
    AddBadge(dialog);
    dialog.health = &AddGrowth(*dialog.panel, -380, "HealthIncreased", "Value/Health", Hue::Gain);
    dialog.warcards = &AddGrowth(*dialog.panel, 380, "WarCards", "Page/Warcards", Hue::Chosen);
    AddItems(dialog, {Inside(Margin), Middle(206, 138)});
    unveiling.items = dialog.sequence;
    Object& foot = AddPopping(*dialog.panel, "Foot", {Middle(340), Middle(LargeButton, 296)});
    AddTextButton(foot, "Awesome", {}, Tone::Go, Key{"Awesome"}).object().Add<Framework::DialogButton>().result =
        DialogResult::OK;
    // Added to the root after the panel, so it falls in front of everything and doesn't count as a
    // part to unveil.
    AddConfetti(root);
    return dialog;
}

// Builds both versions of the content, one with a hint and the way to the next league, the other
// with the rules and rewards of a normal league. Both take the same place beside the badge, so
// they can't be shown together; the dialog has a pointer to each to switch them.
EnterLeagueDialog& AddEnterLeagueDialog(Framework::MenuManager& menu) {
    constexpr float BadgeWidth = 240;
    auto [dialog, body] = AddMenuDialog<EnterLeagueDialog>(
        menu, "New league", {Key{"YEnterLeag"}, 440, DialogWidth::Wide, DialogResult::OK});
    AddSignal(dialog.object(), "Promoted");
    dialog.title2 = &AddLabel(body, {{}, Top(0, 48)}, "", {.style = TextStyle::Title});
    // Starts below the second title, which is 48 high, and leaves the height of a button and the
    // padding free for the answers.
    Object& middle = AddBox(body, "Middle", {{}, Between(60, MediumButton + PanelPadding)});
    Object& badge = AddBox(middle, "Badge", {Start(0, BadgeWidth)});
    AddRays(badge, {Middle(330), Middle(330)});
    auto& icon = OfOwnLeague(AddIconOf<LeagueIcon>(badge, {Inside(6), Middle(200)}));
    icon.high = true;

    const Span beside = Between(BadgeWidth + Gap, 0);
    dialog.basicInfo = &AddBox(middle, "For rookies", {beside});
    AddText(*dialog.basicInfo, {{}, Top(20, 100)}, Key{"ToNormalLeagueHint1"}, {.wraps = true});
    AddWayToNextLeague(*dialog.basicInfo, {{}, Top(136, 124)});
    NormalLeagueInfo& rules = AddRules(middle, {beside});
    // The large badge on the left doubles as the league icon of the rules, which have none
    // themselves.
    rules.nextLeague = &icon;
    dialog.normalInfo = &rules.object();
    AddAnswers(body, {{DialogResult::OK, "Awesome", Tone::Go}});
    AddConfetti(dialog.object());
    return dialog;
}

// Unlike AddRules, this brings its own league icon, so it can be used wherever there is space for
// it.
Object& AddWayToNextLeague(Object& parent, const Spot& spot) {
    auto& info = AddBox(parent, "Next league", spot).Add<BasicLeagueInfo>();
    Object& well = AddWell(info.object(), {});
    info.requiredMedals = &well;
    info.nextLeague = &AddIconOf<LeagueIcon>(well, {End(8, 84), Inside(8)});
    // 98 at the end is the icon's 84, its distance of 8 from the edge, and 6 between text and
    // icon.
    constexpr Span beside = Between(Gap, 98);
    info.requiredMedalsMessage = &AddLabel(well, {beside, Top(8, 68)}, "", {.wraps = true});
    const Gauge gauge = AddGauge(well, {beside, Bottom(PanelPadding, ThickBar)});
    info.position = &gauge.fill;
    info.medals = &gauge.text;
    return info.object();
}

} // namespace Olvex::Content::Menus::Results
