// The contents of the result page's tabs, except that with the assignments.
#include "content/menus/results/ResultParts.h"
#include "content/menus/soldier/Soldier.h"
#include "content/sounds/Sounds.h"
#include "game/battle/flow/GameBoard.h"
#include "game/menus/results/AccoladsTab.h"
#include "game/menus/results/Earnings.h"
#include "game/menus/results/EnemyTab.h"
#include "game/menus/results/GainedWarcards.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/state/player/UserData.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::ImageFillLinearValue;
using Olvex::Framework::LinearText;

namespace Olvex::Content::Menus::Results {

namespace {

using Pictures::Icon;

// The space a tab leaves at its lower end for the buttons of the page, which lie over the tabs and
// belong to none of them.
constexpr float AboveButtons = ButtonsHeight + Gap;
constexpr TextLook StartLook{.style = TextStyle::Value, .side = Side::Start};

// ---- Money ----

constexpr float AmountsWidth = 250;
// Both columns are measured from the right side: the VIP one takes the last 250, and the plain one
// the 250 before it and a gap. Head, rows and frame all use these spans in boxes of the same
// width, and that is what keeps them in line.
constexpr Span PlainColumn = End(AmountsWidth + Gap, AmountsWidth), VipColumn = End(0, AmountsWidth);

// References to texts that belong to the tree, so their addresses remain good after this has gone
// out of scope.
struct Amounts {
    LinearText& cash;
    LinearText& gold;
};

// Cash goes on the row itself and gold on a panel over it, so that the gold of both columns can be
// switched together without touching the cash. In a column of 250, cash has 146 near the start,
// and gold has the 88 that end 4 before the right edge.
Amounts AddAmounts(Object& row, Object& goldsPanel, const Span& column, const TextLook& look) {
    const auto add = [&](Object& parent, const Span& across, const char* currency) -> LinearText& {
        Object& cell = AddBox(AddBox(parent, currency, {column}), "Amount", {across});
        AddPicture(cell, {Start(0, 34), Middle(34)}, Icon(std::string("Currency/") + currency));
        return AddTextOf<LinearText>(cell, {Between(40, 0), Middle(40)}, look);
    };
    return {add(row, Start(Gap, 146), "Cash"), add(goldsPanel, End(4, 88), "Gold")};
}

// The index decides both the place among the four rows and the delay of the entrance: row 3, the
// sum, comes 0.08 * 3 = 0.24 seconds after row 0.
ResultRow& AddMoneyRow(Object& table, int index, const char* key, const char* icon, bool isSum = false) {
    const Spot spot{{}, Share(index, 4, 0, 6)};
    Object& box = isSum ? AddRow(table, key, spot, true) : AddWell(table, spot);
    // AddWell takes no name, so it is set here for either kind of box.
    box.name = key;
    Entrance::Add(box, Entrance::Kind::Grow, 0.08f * static_cast<float>(index));
    const TextLook look{.style = isSum ? TextStyle::Button : TextStyle::Value, .side = Side::Start};
    AddPicture(box, {Start(Gap, 40), Middle(40)}, Icon(icon));
    // Stops before both columns, at twice their width and the gap between them, so a long text
    // can't run into the amounts.
    AddText(box, {Between(62, 2 * AmountsWidth + Gap)}, Key{key}, look);

    auto& row = box.Add<ResultRow>();
    // Fills the whole row, so that the spans of the columns mean the same in it as in the row.
    row.goldsPanel = &AddBox(box, "Golds");
    const Amounts plain = AddAmounts(box, *row.goldsPanel, PlainColumn, look);
    const Amounts vip = AddAmounts(box, *row.goldsPanel, VipColumn, look);
    row.value = &plain.cash;
    row.golds = &plain.gold;
    row.vipValue = &vip.cash;
    row.vipGolds = &vip.gold;
    plain.cash.object().name = "Earned";
    // The rows would drown each other out, so just one text has the sound: the plain cash of the
    // total.
    if (isSum) plain.cash.sound = Sounds::Of("Menu/Count");
    return row;
}

// Fills in the ResultsInfoRows, which has pointers to all rows and to the parts that mark the VIP
// column, namely the icon in the head and the frame around the column.
void AddMoney(Object& tab, const Span& down) {
    constexpr float HeadHeight = 40;
    Object& inside = AddBox(AddPanel(tab, "Money", {{}, down}), "Inside", Inset(Gap));
    auto& rows = inside.Add<ResultsInfoRows>();
    Object& head = AddBox(inside, "Head", {{}, Top(0, HeadHeight)});
    AddText(AddBox(head, "Plain", {PlainColumn}), {Inside(Gap)}, Key{"YourRewards"}, CaptionLook);
    Object& vip = AddBox(head, "VIP", {VipColumn});
    rows.vipElements = {&AddPicture(vip, {Start(Gap, 32), Middle(32)}, Icon("VIP"))};
    AddText(vip, {Between(52, 0)}, Key{"EarningWVIP"}, CaptionLook);
    rows.vipElements.emplace_back(&AddPlate(inside, {VipColumn}, Plates::Frame(12, 1.5f)));

    Object& table = AddBox(inside, "Rows", {{}, Between(HeadHeight + 4, 0)});
    rows.battleRewards = &AddMoneyRow(table, 0, "BattleRewards", "Value/Kills");
    rows.leagueBounce = &AddMoneyRow(table, 1, "LeagueBounce", "Value/Medals");
    rows.winStreak = &AddMoneyRow(table, 2, "WinStreak", "Value/WinStreak");
    rows.totalEarnings = &AddMoneyRow(table, 3, "TotalEarnings", "Pack/Cash3", true);
    // Lies left of both columns, from 536 to 626 before the right side, at the end of the row's
    // text.
    rows.winstreaksCount = &AddLabel(rows.winStreak->object(), {End(2 * AmountsWidth + 36, 90)}, "",
                                     {.style = TextStyle::Value, .color = Hue::Go, .side = Side::End});
    // The frame was added before the table, so the rows would be drawn over it. It is the last
    // entry of vipElements, so anything added to that list after it would be moved in its place.
    rows.vipElements.back()->object().MoveLast();
}

// ---- Experience ----

class RanksOfBar : public Component {
public:
    Ref<RankIcon> from, to;
    Ref<Label> name;

    // Follows the rank of the ResultsXPBar on the same object. The exchange stores the new rank
    // and returns the old one, so icons and text are only set on a change: from 7 to 8, the icons
    // become 8 and 9. As shown_ starts at 0, any other rank is set on the first step.
    void LateStep() override {
        const int rank = object().Need<ResultsXPBar>().rank();
        if (std::exchange(shown_, rank) == rank) return;
        from->setRank(rank);
        to->setRank(rank + 1);
        name->setText(TextFormat::GetRank(rank));
    }

private:
    int shown_ = 0;
};

// The bar lies between two badges, the current rank on the left and the next on the right.
// RanksOfBar has to be on the panel together with ResultsXPBar, because it looks for it there.
ResultsXPBar& AddExperience(Object& tab, const Spot& spot) {
    constexpr float BadgeSize = 84, NameWidth = 124;
    Object& panel = AddPanel(tab, "Experience", spot);
    // On each side, a badge with a gap before and after it.
    Object& middle = AddBox(panel, "Middle", {Inside(BadgeSize + 2 * Gap), Inside(20)});
    Image& fill = *AddBar(middle, {{}, Bottom(4, 30)}, 0, {.color = Hue::Go}).fill;

    auto& bar = panel.Add<ResultsXPBar>();
    bar.fill = &fill.object().Add<ImageFillLinearValue>();
    bar.text = &AddValueOf<Framework::ImageFillText>(middle, {Between(NameWidth, 0), Top(0, 44)}, Icon("Value/XP"),
                                                     {.style = TextStyle::Title, .color = Hue::Go, .side = Side::End});
    bar.text->object().name = "XP gained";
    // The text gets the very picture that the bar fills, so number and bar run together.
    bar.text->image = &fill;
    bar.text->format = "+{0}";
    bar.text->interval = 0.05f;
    bar.text->allwaysPositive = true;

    auto& ranks = panel.Add<RanksOfBar>();
    ranks.name =
        &AddLabel(middle, {Start(0, NameWidth), Top(0, 44)}, "", {.style = TextStyle::Button, .side = Side::Start});
    ranks.from = &AddIconOf<RankIcon>(panel, {Start(Gap, BadgeSize), Middle(BadgeSize)});
    ranks.to = &AddIconOf<RankIcon>(panel, {End(Gap, BadgeSize), Middle(BadgeSize)});
    ranks.from->high = ranks.to->high = true;
    // Paler than the other badge, since this rank isn't reached yet.
    ranks.to->image().setColor(Hue::White.withAlpha(0.45f));
    return bar;
}

// ---- Accolades ----

class OpponentName : public Component {
public:
    // Reads the name once, when the text first becomes active, and not while the menu is being
    // built. There must be an opponent on the GameBoard by then.
    void Started() override { object().Need<Label>().setText(GameBoard::opponent()->shownName()); }
};

void AddOpponentName(Object& parent, const Spot& spot, Side side) {
    AddPlayerText(parent, "Opponent", spot, {.style = TextStyle::Button, .side = side}).object().Add<OpponentName>();
}

void AddRivals(AccoladsTab& tab, float height) {
    Object& head = AddPanel(tab.object(), "Rivals", {{}, Top(0, height)});
    head.Add<KeepsSides>(); // the player is on the left, as in the battle
    tab.characterInfo = &head;
    tab.playerIcon = &AddSoldierPortrait(head, {Start(Gap, 60), Middle(60)});
    tab.enemyIcon = &AddSoldierPortrait(head, {End(Gap, 60), Middle(60)}, IconPose::Default, Hue::Danger);
    AddText(head, {Start(84, 260)}, Key{"You"}, {.style = TextStyle::Button, .side = Side::Start});
    AddText(head, {Middle(140)}, Key{"Versus"}, {.style = TextStyle::Title, .color = Hue::Go, .outlined = true});
    AddOpponentName(head, {End(84, 270)}, Side::End);
}

// One commander's part of an accolade's row.
struct Score {
    Object& best;
    LinearText& points;
    LinearText& count;
};

// Takes Start or End as a function, so one set of distances serves both players, each measured
// from his own side: the star at Gap, the points from 52 to 138 and the count from 142 to 226.
Score AddScore(Object& row, Span (*at)(float, float), Side side) {
    LinearText& count = AddTextOf<LinearText>(row, {at(142, 84)}, {.color = Hue::Muted, .side = side});
    count.format = "×{0}";
    Object& best = AddPicture(row, {at(Gap, 30), Middle(30)}, Icon("Star")).object();
    Entrance::Add(best, Entrance::Kind::Pop);
    return {best, AddTextOf<LinearText>(row, {at(52, 86)}, {.style = TextStyle::Value, .side = side}), count};
}

// Dresses the pattern from which the rows of the tab are made. The texts and bars have no values
// yet; AccoladResultItem has the pointers to set them.
void DressAccolade(Object& row) {
    Entrance::Add(row, Entrance::Kind::Grow);
    AddRow(row, "Plate", {});
    auto& item = row.Add<AccoladResultItem>();
    Object& scores = AddBox(row, "Scores");
    scores.Add<KeepsSides>(); // the player is on the left, as in the battle
    const Score own = AddScore(scores, Start, Side::Start), his = AddScore(scores, End, Side::End);
    item.playerBest = &own.best;
    item.playerValue = &own.points;
    item.playerXValue = &own.count;
    item.opponentBest = &his.best;
    item.opponentValue = &his.points;
    item.opponentXValue = &his.count;

    // Starts at 232 from both sides, 6 past the end of the counts. One bar serves both players:
    // its loss part becomes the white bar and its fill the blue one, and each can move by itself.
    Bar& bar = AddBar(scores, {Inside(232), Bottom(8, ThinBar)}, 0, {.color = Hue::Plain});
    item.whiteBar = &bar.loss->object().Add<ImageFillLinearValue>();
    item.blueBar = &bar.fill->object().Add<ImageFillLinearValue>();

    // Icon and title share a line in the middle, over the bar and within the same margins. It is
    // outside the scores, and so outside what KeepsSides is put on.
    Object& line = AddLine(row, {Inside(232), Top(4, 32)});
    item.icon = &AddToLine(line, Icon("Transparent"), 28).object().Add<AccoladIcon>();
    item.title = &AddToLine(line, "");
}

// ---- The opponent ----

void AddProfile(Object& tab, float height) {
    // EnemyTab is on this panel, not on the tab's own box. AddResultScreens finds it by looking
    // below the tabs, and gives it the dialog that a report needs.
    Object& panel = AddPanel(tab, "Profile", {{}, Top(0, height)});
    auto& enemy = panel.Add<EnemyTab>();
    enemy.icon = &AddSoldierPortrait(panel, {Start(PanelPadding, 140), Middle(140)}, IconPose::Default, Hue::Danger);
    enemy.region = &AddIconOf<RegionIcon>(panel, {Start(24, 36), Top(24, 24)});
    enemy.league = &AddIconOf<LeagueIcon>(panel, {End(PanelPadding, 150), Inside()});
    enemy.league->high = true;

    Object& middle = AddBox(panel, "Middle", {Between(172, 182), Inside()});
    enemy.rank = &AddIconOf<RankIcon>(middle, {Start(0, 52), Top(0, 52)});
    enemy.rankNumber =
        &AddLabel(middle, {Start(54, 48), Top(0, 52)}, "", {.style = TextStyle::Button, .color = Hue::Go});
    // Starts after the rank's icon and number, which end at 102, and stops a gap before the report
    // button.
    AddOpponentName(middle, {Between(110, SmallButton + Gap), Top(0, 52)}, Side::Start);
    AddIconButton(middle, "Report", {End(0, SmallButton), Top(0, SmallButton)}, Tone::Quiet, Icon("Sign/Warning"))
        .clicked.Wire(&enemy, &EnemyTab::ReportAbuse);
    Object& figures = AddBox(middle, "Figures", {{}, Bottom(0, 76)});
    enemy.power = &AddCaptioned(figures, Share(0, 2), "Power", "Value/Power");
    enemy.allTimeMedals = &AddCaptioned(figures, Share(1, 2), "AllTimeMedals", "Value/Medals");
}

} // namespace

// Stacked from below: the space for the page's buttons, a strip of 128 with experience and loot
// box side by side, and the money in all that remains. The bar is returned for the caller to
// connect.
ResultsXPBar& FillEarningsTab(Object& tab) {
    constexpr float ExperienceHeight = 128, LootWidth = 264;
    AddMoney(tab, Between(0, AboveButtons + ExperienceHeight + Gap));
    constexpr Span progress = Bottom(AboveButtons, ExperienceHeight);
    AddLootBoxProgress(AddPanel(tab, "Loot", {End(0, LootWidth), progress}), Inset(PanelPadding));
    return AddExperience(tab, {Between(0, LootWidth + Gap), progress});
}

// The message for no cards is there from the start, and the box with the gained cards lies over it
// when active. So nothing has to switch the message off.
void FillWarcardsTab(Object& tab) {
    Object& panel = AddPanel(tab, "Cards", {{}, Between(0, AboveButtons)});
    auto& cards = panel.Add<WarcardsTab>();
    cards.sequence = &panel.Add<SequenceActive>();
    Object& none = AddBox(panel, "None");
    AddPicture(none, {Middle(150), Middle(150, -50)}, Icon("Page/Warcards")).setColor(Hue::White.withAlpha(0.4f));
    AddText(none, {Inside(), Middle(40, 70)}, Key{"YouGainedNoWarcards"}, {.color = Hue::Muted});

    // Covers the text "You gained no warcards".
    cards.gained = &AddBox(panel, "Gained", Inset(6));
    AddPlate(*cards.gained, {}, Plates::Flat(12), Hue::Panel).catchesTouches = true;
    AddText(*cards.gained, {{}, Top(6, 48)}, Key{"GainedWarcards"}, {.style = TextStyle::Title, .outlined = true});
    cards.content = &AddGrid(*cards.gained, "List", {{}, Between(60, 0)}, {276, 420});
    // The pattern is on the panel and not in the grid, where it would take up a cell.
    cards.prefab = &AddPattern(panel, "Card");
    Entrance::Add(*cards.prefab, Entrance::Kind::Pop);
    DressCardFace(cards.prefab->Add<WarcardInfo>(), CardKind::Large);
}

// Both components are on the tab itself, together, and the items appear 0.06 seconds apart. The
// list is a single column with rows 58 high, below the head and a space of 6.
void FillAccoladesTab(Object& tab) {
    constexpr float HeadHeight = 80;
    auto& accolades = tab.Add<AccoladsTab>();
    tab.Add<SequenceActive>().interval = 0.06f;
    AddRivals(accolades, HeadHeight);
    accolades.items = &AddColumns(tab, "Accolades", {{}, Between(HeadHeight + 6, 0)}, 1, 58);
    accolades.prefab = &AddPattern(tab, "Accolade");
    DressAccolade(*accolades.prefab);
}

// Down the tab come the profile of 172, the heading from 178 to 214, and from 216 on the units in
// two columns. EnemyUnits is on the list beside the sequence, and has the pattern from which the
// units are made.
void FillEnemyTab(Object& tab) {
    constexpr float ProfileHeight = 172;
    AddProfile(tab, ProfileHeight);
    AddText(tab, {Inside(Gap), Top(ProfileHeight + 6, 36)}, Key{"EnemyUnits"}, StartLook);
    Object& list = AddColumns(tab, "Units", {{}, Between(ProfileHeight + 44, 0)}, 2, 84);
    list.Add<SequenceActive>().interval = 0.06f;
    Object& item = AddPattern(tab, "Unit");
    Entrance::Add(item, Entrance::Kind::Grow);
    AddRow(item, "Plate", {});
    DressEnemyUnit(item);
    list.Add<EnemyUnits>().itemPrefab = &item;
}

} // namespace Olvex::Content::Menus::Results
