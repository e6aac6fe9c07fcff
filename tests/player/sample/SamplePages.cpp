/*
 * Builds the statistics, league, squad, warcards, opponent and results pages of the sample menu.
 * Each public function makes a page in the given menu, furnishes it with shared builders, wires
 * its lists and clicks, and returns it. What a page changes later is kept in references of its
 * class: pages derived from FilledPage write their sample values at each show, while list rows are
 * written by a FillRow method from the entry they stand for. The squad and the catalogue have to
 * be loaded beforehand, since several lists are filled during the build.
 */
#include "tests/player/sample/SamplePages.h"

#include "content/menus/common/Chrome.h"
#include "content/menus/common/Standing.h"
#include "content/menus/common/Stirs.h"
#include "engine/text/NumberText.h"
#include "framework/text/Format.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/InventoryStates.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"
#include "tests/player/sample/SampleCareer.h"
#include "tests/player/sample/SampleWidgets.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Testing {

namespace {

using Pictures::Icon;

constexpr float Column = 400; // the width of the panel at the start of a page
// Runs from one gap after the column to the far edge, so a panel with this span takes whatever
// width the column leaves.
constexpr Span BesideColumn = Between(Column + Gap, 0);

// Fills its widgets each time it is shown, as the real pages do with the game's state.
class FilledPage : public FadePage {
public:
    // Derived pages override Fill and leave Show alone, which keeps the order fixed: first the
    // base class shows the page, then the values are written. The references that Fill uses must
    // be set before the first show, so the function that builds the page sets them.
    void Show(bool wasInStack) override {
        FadePage::Show(wasInStack);
        Fill();
    }

private:
    virtual void Fill() = 0;
};

class LeaguePage : public FilledPage {
public:
    Ref<GetMedalToAdvanceLeagueHeader> tip;

private:
    void Fill() override {
        tip->getText->setText(NumberText::Format(Texts::GetFormat(), Format::Convert(120)));
        tip->text->setText(NumberText::Format(Texts::ToAdvanceLeagueFormat(), Texts::Gold1()));
    }
};

class SquadPage : public FadePage {
public:
    Ref<DynamicScrollView> damagers;
    Ref<ItemIndicator> pointer;

    // The type asked for here has to match what AddDamagers puts into the list, which are the
    // users of the loaded squad. The index starts at zero and the place at one.
    void FillRow(Object& row, int index, const RowData& data) {
        row.Need<TopDamageMemberItem>().SetData(data.As<SquadLeagueLoader::SquadUser>(), index + 1);
    }
    void FindMe() {
        // Looks up the list position of the player's own entry, then the object that shows it.
        // There may be no such object, or an inactive one; the pointer is then left as it is.
        Object* row = damagers->GetObject(damagers->IndexOf(LoadedSquad()->player()));
        if (row && row->activeInTree()) pointer->Show(&row->Need<CanvasRect>());
    }
};

class CardCell : public Component {
public:
    // Needs a PoundSmallController on the very object that was clicked. AddWarcards prepares each
    // cell with AddPounding before it adds this component.
    void Click() { object().Need<PoundSmallController>().pound->Set(); }
};

class WarcardsPage : public FilledPage {
public:
    std::vector<Ref<WarcardInfo>> deck;

    void FillRow(Object& row, int index, const RowData& data) {
        row.name = "Card " + std::to_string(index + 1);
        row.FindBelow<WarcardInfo>()->SetData(data.As<WarcardEntity>());
    }

private:
    // Fills the five slots that AddWarcards makes, so the two have to agree on their number. The
    // first three get the last card of each tier, which requires that no tier is empty.
    void Fill() override {
        const Warcards& cards = *Warcards::instance();
        for (size_t i = 0; const auto tier : {WarcardType::Bronze, WarcardType::Silver, WarcardType::Gold}) {
            deck[i++]->SetData(cards.GetCards(tier).back().get());
        }
        // The user is a squad mate from the sample career, so the id belongs to a member that is
        // in the loaded squad. This changes the card in the shared Warcards instance, not a copy.
        cards.buddyCards().front()->setUserId("mate 1");
        deck[3]->SetData(cards.buddyCards().front().get());
        // The fifth slot is given no card, so the deck also shows how a slot looks when it is
        // empty.
        deck[4]->SetData(nullptr);
    }
};

class OpponentPage : public FilledPage {
public:
    Ref<SoldierIconLoader> portrait;
    std::vector<Ref<ArmyInfo>> army;
    std::vector<Ref<WeaponInfo>> weapons;

    void FillRow(Object& row, int index, const RowData& data) {
        UnitState state;
        state.id = data.As<UnitEntity>()->unitId;
        // The level grows by 3 for each row: 4, 7, 10 and so on. It fits into a byte up to index
        // 83, which gives 253; index 84 would wrap round to 0.
        state.level = static_cast<uint8_t>(4 + 3 * index);
        // The tier goes round from 1 to MaxTier, so it stays in range however long the list is.
        state.tier = static_cast<uint8_t>(1 + index % Units::MaxTier);
        row.Need<EnemyUnitItem>().SetData(state);
        row.FindBelow<UnitTypeIcon>()->setUnitType(data.As<UnitEntity>()->category);
    }

private:
    void Fill() override {
        // The portrait is set at the first show only. Later shows find its data in place and keep
        // it, while the icons and texts below are written anew.
        if (!portrait->data()) portrait->SetData(MakeSamplePlayer(4));
        for (size_t i = 0; const Ref<ArmyInfo>& slot : army) {
            // The index is raised inside the brackets, and the next line already uses the new
            // value. The three slots thus get units 5, 10 and 15 with 2, 4 and 6 stars, so there
            // must be at least 16 normal units.
            slot->icon->setSprite(Units::instance()->normalUnits()[5 * ++i]->icon.Load());
            slot->stars->SetCount(static_cast<int>(2 * i));
        }
        for (int i = 0; const Ref<WeaponInfo>& slot : weapons) {
            // The two slots take the weapon classes with the values 0 and 1. Each class must have
            // a first weapon, because the result is dereferenced at once.
            const WeaponEntity& weapon = *Weapons::instance()->GetFirstWeapon(static_cast<WeaponClassType>(i++));
            slot->icon->setSprite(weapon.icon.Load());
            slot->name->setText(weapon.uiName());
            slot->level->setText(TextFormat::GetShortLevel(12));
        }
    }
};

class ResultsPage : public FilledPage {
public:
    Ref<FlashScreen> flash;
    Ref<LinearText> experience;
    Ref<ImageFillLinearValue> accuracy;
    Ref<ImageFillTimer> delivery;
    Ref<TimerText> offerEnds;
    Ref<CurrencyIcon> currency;
    Ref<Label> price;
    std::vector<Ref<AccoladIcon>> accolades;

    void Claim() { flash->Flash(); }

private:
    void Fill() override {
        // Reset sets where the value starts and setValue where it goes, so the order matters.
        // Without the reset, a second show would start from the value that the last one had
        // reached, and nothing would move.
        experience->Reset(0);
        experience->setValue(640);
        accuracy->Reset(0.5f);
        accuracy->setValue(0.72f);
        delivery->Fill(1.5f);
        offerEnds->setElapsedTime(18'760);
        currency->setCurrency(CurrencyType::Gold);
        price->setText(Format::Convert(90));
        // The icons take the parameters from 0 upwards in the order in which AddGains made them,
        // which is 0 to 6 for its seven icons.
        for (int i = 0; const auto& icon : accolades) icon->setParameter(static_cast<AccoladParameter>(i++));
    }
};

void AddSquadInfo(Object& tab) {
    Object& panel = AddPanel(tab, "Crest", {Start(0, Column)});
    Object& middle = AddBox(panel, "Middle", {Inside(), Middle(500)});
    AddRays(middle, {Middle(280), Top(-30, 280)}, Hue::Line);
    AddOwnSquadIcon(middle, {{}, Top(20, 180)});
    AddOwnSquadName(middle, {{}, Top(210, 46)});
    AddOwnSquadMembers(AddWell(middle, {Share(0, 2), Top(266, 48)}), {});
    AddValueOf<SquadRankText>(AddWell(middle, {Share(1, 2), Top(266, 48)}), {}, Icon("Value/Level"));
    AddOwnSquadRankBar(middle, {{}, Top(330, 28)});
    Object& well = AddWell(middle, {{}, Bottom(8, 116)});
    // This is the same division that the sample career gives the squad. The number on the badge
    // and the reward below get it too, so the three widgets agree.
    AddDivision(well, {Between(0, 130), Middle(64)}).initialId = DivisionId::Division4;
    Object& badge = AddPicture(well, {End(35, 60), Top(8, 60)}, Icon("Place/1")).object();
    AddTextOf<DivisionNumberText>(badge, {}, TitleLook).initialId = DivisionId::Division4;
    auto& reward = AddValueOf<DivisionRewardText>(well, {End(0, 130), Bottom(8, 36)}, Icon("Currency/Gold"));
    reward.initialId = DivisionId::Division4;
    reward.withSign = true;

    Object& figures = AddPanel(tab, "Figures", {BesideColumn});
    // Eight figures in two columns and four rows. The modes start at 1, so the enumerator with the
    // value 0 is left out: i = 5 stands in column 1, row 2 and shows mode 6.
    for (int i = 0; i < 8; ++i) {
        const Spot spot{Share(i % 2, 2, PanelPadding), Share(i / 2, 4, PanelPadding)};
        AddOwnSquadStatistic(figures, spot, static_cast<SquadStatsMode>(i + 1));
    }
}

void AddSquadFounding(Object& tab) {
    Object& panel = AddPanel(tab, "Founding", {Start(0, Column)});
    AddText(panel, {Inside(), Top(PanelPadding, 34)}, Key{"SquadName"}, NameLook);
    InputField& name = Keyed(AddField(panel, "Squad name", {Inside(), Top(56, FieldHeight)}, ""), Key{"TypeHere"});
    // The limit is set before the title and the counter are attached to the field, so both get a
    // field that already has it.
    name.limit = 20;
    AddMaxCharTitle(panel, {Inside(), Top(118, 28)}, name);
    AddTextCounter(panel, {End(PanelPadding, 100), Top(20, 28)}, name);
    AddPicture(panel, {Inside(100), Between(170, 160)}, Icon("Page/Squad"));
    AddTextOf<SquadUnlockRankText>(panel, {Inside(), Bottom(112, 30)}, {}).create = true;
    AddTextButton(panel, "Found", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Go, Key{"CreateSquad"});
    AddEmblemPicker(AddPanel(tab, "Choice", {BesideColumn}), "Emblems", Inset(10));
}

// Puts the list and the pointer into the page, because FindMe needs both after the build is over.
// The list gets its row design and its FillRow handler before the first entry is added.
void AddDamagers(Object& tab, SquadPage& page) {
    Object& panel = AddPanel(tab, "Invader", {Start(0, Column)});
    AddRays(panel, {Middle(360), Middle(360, -40)}, Hue::Danger);
    AddPicture(panel, {Middle(220), Middle(220, -40)}, Icon("Value/Boss"));
    AddTextButton(panel, "Find me", {Inside(), Bottom(PanelPadding, MediumButton)}, Tone::Plain, Key{"FindMe"})
        .clicked.Wire(&page, &SquadPage::FindMe);
    auto [list, row] = AddList(tab, "Damagers", {BesideColumn});
    DressTopDamageMember(row);
    list.initialize.Wire(&page, &SquadPage::FillRow);
    // The members are taken from the squad as it is at this moment. It has to be loaded already,
    // and the list does not follow later changes of the squad.
    for (const auto& member : LoadedSquad()->users()) list.Add(member);
    page.damagers = &list;
    page.pointer = &AddItemIndicator(tab);
}

void AddOffer(Object& panel, ResultsPage& page) {
    AddText(panel, {Inside(), Top(PanelPadding, 46)}, Key{"BecomeAVIP"}, TitleLook);
    AddPicture(panel, {Inside(), Between(70, 230)}, Icon("BigVIP"));
    AddShine(panel, {Middle(110, -50), Top(80, 110)});
    Keyed(AddWordBadge(panel, {End(Gap, 110), Top(70, 32)}, ""), Key{"Sale"});
    AddHighlightedText(panel, {Inside(), Bottom(156, 66)}, "BVIPGet2DT");
    // The two lines share one place and take turns there: the text goes into the first target and
    // the timer into the second.
    const ScheduledSwitch& turns = AddTurns(panel, {Inside(), Bottom(114, 36)});
    AddText(*turns.targets[0], {}, Key{"OneTimeOffer"}, {.style = TextStyle::Value, .color = Hue::Gold});
    page.offerEnds = &AddTimer(*turns.targets[1], {});
    // The button is made without a label, so its face is free for the cost. Icon and amount stay
    // unset until ResultsPage::Fill writes them, and the text look is chosen to suit the tone of
    // the button.
    Button& buy = AddBareButton(panel, "Buy", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Buy);
    const Cost cost = AddCost(FaceOf(buy), {}, TextOn(Tone::Buy));
    page.currency = &cost.currency;
    page.price = &cost.amount;
}

void AddGains(Object& panel, ResultsPage& page) {
    // Makes one of four equal rows with the caption in the first 40% of the width, and returns the
    // box over the rest for the widget that shows the value. The index must be from 0 to 3.
    const auto line = [&](int index, const char* key) -> Object& {
        Object& well = AddWell(panel, {Inside(), Share(index, 4, PanelPadding, 8)});
        AddText(well, {{0, 0.4f, Gap, 0}}, Key{key}, CaptionLook);
        return AddBox(well, key, {{0.4f, 1, 0, -Gap}});
    };
    constexpr TextLook atEnd{.style = TextStyle::Value, .side = Side::End};
    page.experience = &AddValueOf<LinearText>(line(0, "XP"), {}, Icon("Value/XP"), atEnd);
    page.experience->speed = 1600;
    page.accuracy = &AddPercentGauge(line(1, "Accuracy"), {{}, Middle(28)});
    Object& waiting = line(2, "NextLootBox");
    AddSpinner(waiting, {Start(-16, 64), Middle(64)});
    // The gradient and the timer are added to the object of the gauge's own fill, so they act on
    // the bar itself and not on the frame around it.
    Object& fill = AddGauge(waiting, {Between(48, 0), Middle(ThinBar)}, Hue::White).fill.object();
    fill.Add<ImageFillGradiant>().gradient.colors = {{0, Hue::Go}, {1, Hue::Gain}};
    page.delivery = &fill.Add<ImageFillTimer>();
    Object& earned = line(3, "Accolads");
    for (int i = 0; i < 7; ++i) page.accolades.emplace_back(&AddIconOf<AccoladIcon>(earned, {Share(i, 7), Inside(4)}));
}

} // namespace

MenuPage& AddStatistics(MenuManager& menu) {
    auto [page, body] = AddMenuPage(menu, "Statistics page");
    AddTextOf<UserIdText>(AddHead(page, Key{"YOURSTATS"}), {End(0, 400)}, {.color = Hue::Muted, .side = Side::End});
    Object& own = AddBox(AddPanel(body, "Own", {Start(0, 340)}), "Middle", {Inside(), Middle(400)});
    AddRays(own, {Middle(340), Top(-40, 340)}, Hue::Line);
    AddOwnRankIcon(own, {{}, Top(10, 240)}, Pictures::Size::Large);
    AddOwnName(own, {{}, Top(270, 48)}, TitleLook);
    AddOwnRankBar(own, {{}, Top(330, 28)});
    AddOwnPower(own, {{}, Bottom(-12, 40)});
    Object& grid = AddGrid(AddPanel(body, "Figures", {Between(340 + Gap, 0)}), "Grid", Inset(8), {416, 56});
    // Goes through the enumerators by value from 1 up to, but not including, End. A mode added
    // before End gets its cell without a change here, as long as the values have no gaps.
    for (int mode = 1; mode < static_cast<int>(StatsMode::End); ++mode) {
        AddOwnStatistic(grid, {}, static_cast<StatsMode>(mode));
    }
    return page;
}

MenuPage& AddLeague(MenuManager& menu) {
    auto [page, body] = AddMenuPage<LeaguePage>(menu, "League page");
    AddHead(page, Key{"PlayerLeagues"});
    Object& own = AddBox(AddPanel(body, "Own", {Start(0, 450)}), "Middle", {Inside(), Middle(560)});
    AddRays(own, {Middle(400), Top(-50, 400)});
    AddOwnLeagueIcon(own, {{}, Top(20, 260)});
    AddOwnLeagueName(own, {{}, Top(296, 48)}, {.style = TextStyle::Title, .color = Hue::Gold, .outlined = true});
    AddOwnLeagueTimer(own, {{}, Top(350, 36)});
    OfOwnLeague(AddLeagueRewards(own, {{}, Bottom(60, 84)}));
    AddMedalStakes(own, {{}, Bottom(0, 48)});

    Object& rules = AddPanel(body, "Rules", {Between(450 + Gap, 0)});
    // The tip is made without its final words; LeaguePage::Fill writes both of its texts when the
    // page is shown.
    page.tip = &AddAdvanceTip(rules, {Inside(), Top(PanelPadding, 48)});
    AddPicture(rules, {Inside(), Between(90, 350)}, Icon("Page/Leaderboards"));
    AddTextOf<PlayerLeagueDesc>(rules, {Inside(48), Bottom(210, 120)}, {.wraps = true});
    AddLeagueLadder(rules, {Inside(), Bottom(PanelPadding, 170)});
    return page;
}

MenuPage& AddSquad(MenuManager& menu) {
    auto [page, body] = AddMenuPage<SquadPage>(menu, "Squad page");
    AddHead(page, Key{"Squad"});
    // The order of the names fixes the numbers of the tabs, and the three calls below rely on it.
    // A tab put in front would shift each content by one.
    TabPanel& panel = AddTabPanel(body, {}, {{"Info"}, {"Emblem"}, {"TopDamagers"}});
    AddSquadInfo(*panel.tabs[0]);
    AddSquadFounding(*panel.tabs[1]);
    AddDamagers(*panel.tabs[2], page);
    return page;
}

MenuPage& AddWarcards(MenuManager& menu) {
    constexpr float DeckHeight = 176;
    auto [page, body] = AddMenuPage<WarcardsPage>(menu, "Warcards page");
    AddSwipeArrows(AddHead(page, Key{"WarCards"}), {End(0, 108), Middle(40)});

    // The lower end of the list leaves room for the deck and a gap, so a change of DeckHeight
    // moves both parts together.
    auto [list, cell] = AddList(body, "Collection", {{}, Between(0, DeckHeight + Gap)}, 300, Axis::Horizontal);
    AddCardFace(AddPanel(AddPounding(cell), "Panel", {}), Inset(Gap), CardKind::Large);
    CatchTouches(cell);
    // The click goes to a component on the same cell, not to the page, so the card that was
    // touched is the one that reacts.
    cell.Add<Button>().clicked.Wire(&cell.Add<CardCell>(), &CardCell::Click);
    list.initialize.Wire(&page, &WarcardsPage::FillRow);
    for (const auto tier : {WarcardType::Gold, WarcardType::Silver, WarcardType::Bronze}) {
        // Takes three cards of each tier, gold first, which makes nine in all. A tier with fewer
        // than three would break the precondition of first.
        for (const auto& card : std::span(Warcards::instance()->GetCards(tier)).first(3)) list.Add(card);
    }

    Object& deck = AddBox(AddPanel(body, "Deck", {{}, Bottom(0, DeckHeight)}), "Slots", {Middle(720), Inside(Gap)});
    for (int i = 0; i < 5; ++i) page.deck.emplace_back(&AddCardFace(deck, {Share(i, 5)}));
    return page;
}

MenuPage& AddOpponent(MenuManager& menu) {
    constexpr float Width = 520;
    auto [page, body] = AddMenuPage<OpponentPage>(menu, "Opponent page");
    AddHead(page, Key{"Enemy"});
    Object& panel = AddBox(AddPanel(body, "Commander", {Start(0, Width)}), "Middle", {Inside(), Middle(570)});
    page.portrait = &AddSoldierPortrait(panel, {Middle(250), Top(0, 250)}, IconPose::Big, Hue::Danger);
    // Fill goes through whatever slots are added here, but its unit numbers grow by 5 with each
    // slot. A fourth one would need a normal unit with index 20.
    for (int i = 0; i < 3; ++i) page.army.emplace_back(&AddArmyInfo(panel, {Share(i, 3), Top(266, 150)}));
    for (int i = 0; i < 2; ++i) page.weapons.emplace_back(&AddWeaponInfo(panel, {Share(i, 2), Bottom(0, 142)}));

    auto [list, row] = AddList(body, "Enemy units", {Between(Width + Gap, 0)}, 84);
    // The row is furnished before the list is filled, and the type icon is added apart from it,
    // because FillRow looks for both the item and the icon.
    DressEnemyUnit(row);
    AddIconOf<UnitTypeIcon>(row, {End(Gap, 30), Top(10, 30)});
    list.initialize.Wire(&page, &OpponentPage::FillRow);
    for (const auto& unit : *Units::instance()) list.Add(unit);
    return page;
}

MenuPage& AddResults(MenuManager& menu) {
    constexpr float OfferWidth = 340;
    auto [page, body] = AddMenuPage<ResultsPage>(menu, "Results page");
    page.background = MenuBackground::BackgroundType::RollingSunRay;
    // The flash is attached to the menu and not to the page, so its area is not bound to the
    // page's layout.
    page.flash = &AddFlashScreen(menu.object());
    AddHead(page, Key{"Results"});
    AddOffer(AddOfferPanel(body, "Offer", {End(0, OfferWidth), Middle(520)}), page);

    // The far side is kept free for the offer and a margin. Both boxes are centred in height, so
    // they stay level with each other when the page grows.
    Object& gains = AddBox(body, "Gains", {Between(0, OfferWidth + Margin), Middle(590)});
    Object& rewards = AddBox(gains, "Rewards", {Middle(640), Top(20, 170)});
    for (int i = 0;
         const auto& [icon, amount] : {std::pair("Currency/Cash", 900), {"Currency/Gold", 15}, {"Value/Medals", 24}}) {
        // The index gives the place in the row and is also passed on to the reward itself. It is
        // raised in a statement of its own, because two arguments of this call use it. The 24
        // medals equal the reward for a won battle in the sample career.
        AddReward(rewards, {Share(i, 3, 0, 110)}, Icon(icon), Format::Convert(amount), i);
        ++i;
    }
    AddGains(AddPanel(gains, "Figures", {{}, Top(226, 264)}), page);
    AddTextButton(gains, "Claim", {Middle(320), Bottom(0, LargeButton)}, Tone::Go, Key{"Claim"})
        .clicked.Wire(&page, &ResultsPage::Claim);
    return page;
}

} // namespace Olvex::Testing
