/*
 * Builds the offers of the store and the VIP page, from packages of gold, cash and loot boxes to
 * the black market, and the piggy bank's note. An offer is mostly made in the same way: a panel
 * gets a component, the widgets are created with empty texts and stored in that component, and the
 * buy button is wired to its Buy method. The black market is different, as it makes two patterns
 * and hands them to BlackMarketTab with the shelf for the rows. AddLootBoxPackages needs the store
 * and its tabs to exist already.
 */
#include "content/menus/store/Offers.h"

#include "content/hud/HudParts.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/store/Store.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Signals.h"
#include "content/widgets/Sliding.h"
#include "engine/canvas/controls/Pointers.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/menus/store/BlackMarketTab.h"
#include "game/menus/store/Memberships.h"
#include "game/menus/store/Packages.h"
#include "game/menus/store/PiggyBank.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/ValuePacks.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

using Pictures::Icon;

namespace Offers {

namespace {

constexpr int PackagesOfAKind = 6;
constexpr Spot Foot{Inside(Gap), Bottom(Gap, MediumButton - 4)};
constexpr Spot Corner{End(8, 92), Top(8, 34)};
constexpr TextLook Heading{.style = TextStyle::Button, .outlined = true};
constexpr TextLook Note{.color = Hue::Muted};

// A badge's word stands inside its sign, so hiding the word alone would leave an empty sign
// behind. The parent is dereferenced at once, so the label must have one.
Object& SignOf(Label& word) { return *word.object().parent(); }

// A panel with a picture and an amount. There is space for a button below them.
struct Package {
    Object& panel;
    Label& amount;
};
// The name also chooses the picture: "Gold3" shows "Pack/Gold3", so each name needs a picture to
// match. The amount starts empty, for the item component to fill in.
Package AddPackage(Object& parent, const Spot& spot, const std::string& name) {
    Object& panel = AddPanel(parent, name, spot);
    AddShowpiece(panel, {Inside(), Between(Gap, 124)}, "Pack/" + name);
    Label& amount = AddLabel(panel, {Inside(), Bottom(78, 46)}, "", Amount);
    amount.object().name = "Amount";
    return {panel, amount};
}

// Six places, counted row by row: index 4 is column 4 % 3 = 1 and row 4 / 3 = 1, so the middle of
// the second row. An index of 6 would fall outside the two rows.
Spot PlaceOfPackage(int index) { return {Share(index % 3, 3), Share(index / 3, 2)}; }

void AddExtraSign(ExchangePackageItem& item, Object& panel) {
    item.extraPercent = &AddWordBadge(panel, Corner, "");
    item.offSign = &SignOf(*item.extraPercent);
}

// The line is a child of the label, so both are hidden together. It is 104 long whatever the text
// is, and doesn't follow the length of the price.
Label& AddStruckLabel(Object& parent, const Spot& spot) {
    Label& label = AddLabel(parent, spot, "", {TextStyle::Value, Hue::Muted});
    // The line is slanted, so that it covers little of each digit.
    AddPlate(label.object(), {Middle(104), Middle(2)}, Plates::Solid(), Hue::TooDear)
        .place()
        .setLocalEulerAngles({0, 0, 10});
    return label;
}

PackItem& DressPackItem(Object& box, const Picture& picture) {
    auto& item = box.Add<PackItem>();
    Object& well = AddWell(box, {});
    item.icon = &AddPicture(well, {Inside(8), Between(8, 44)}, picture);
    item.name = &AddLabel(well, {Inside(6), Bottom(6, 34)}, "");
    return item;
}

} // namespace

// Returns the button with the label for its price, so that callers can wire the one and store the
// other. With a currency, such as "Gold", the price stands on a plate beside the picture
// "Currency/Gold".
Buying AddBuying(Object& parent, const Spot& spot, const char* currency) {
    Button& button = AddBareButton(parent, "Buy", spot, Tone::Buy);
    button.object().Add<Costly>();
    // The case without a currency has to leave here, since adding a null pointer to the
    // std::string below is undefined behaviour.
    if (!currency) return {button, AddLabel(FaceOf(button), Inset(4), "", TextOn(Tone::Buy))};
    Object& plate = AddPricePlate(FaceOf(button), {Middle(178), Middle(40)});
    return {button, AddValue(plate, {Inside(6)}, Icon(std::string("Currency/") + currency), "", TextOn(Tone::Buy))};
}

void AddShowpiece(Object& parent, const Spot& spot, const std::string& icon, const Color& glow) {
    Object& box = AddBox(parent, "Showpiece", spot);
    // The glow reaches a tenth of the box beyond each edge: in a box 200 wide it goes from -20 to
    // 220. It is added before the picture, so that it lies behind it.
    AddGlow(box, {{-0.1f, 1.1f}, {-0.1f, 1.1f}}, glow.withAlpha(0.45f));
    AddPicture(box, {}, Icon(icon));
}

// ---- Packages ----

void AddGoldPackages(Object& parent) {
    for (int i = 0; i < PackagesOfAKind; ++i) {
        const auto [panel, amount] = AddPackage(parent, PlaceOfPackage(i), "Gold" + std::to_string(i + 1));
        const auto [button, price] = AddBuying(panel, Foot);
        auto& item = panel.Add<CurrencyPackageItem>();
        item.packageIndex = static_cast<size_t>(i);
        item.count = &amount;
        item.price = &price;
        item.extra = &AddLabel(panel, {End(Gap, 90), Bottom(78, 46)}, "", {TextStyle::Value, Hue::Gain, Side::End});
        item.offPercent = &AddWordBadge(panel, Corner, "");
        item.offSign = &SignOf(*item.offPercent);
        item.prePrice = &AddStruckLabel(panel, {Start(8, 120), Top(8, 34)});
        // The label's own object is enough here, since the line through the price is its child;
        // the badge above needs SignOf.
        item.prePriceSign = &item.prePrice->object();
        button.clicked.Wire(&item, &CurrencyPackageItem::Buy);
    }
}

void AddCashPackages(Object& parent) {
    for (int i = 0; i < PackagesOfAKind; ++i) {
        const auto [panel, amount] = AddPackage(parent, PlaceOfPackage(i), "Cash" + std::to_string(i + 1));
        const auto [button, price] = AddBuying(panel, Foot, "Gold");
        auto& item = panel.Add<ChangeCurrencyPackageItem>();
        item.packageIndex = static_cast<size_t>(i);
        item.coins = &amount;
        item.golds = &price;
        AddExtraSign(item, panel);
        button.clicked.Wire(&item, &ChangeCurrencyPackageItem::Buy);
    }
}

// ---- The piggy bank ----

Object& AddPiggyBank(Object& parent, const Spot& spot) {
    Object& panel = AddOfferPanel(parent, "Piggy bank", spot);
    auto& item = panel.Add<PiggyBankItem>();
    AddText(panel, {Inside(), Top(8, 42)}, Key{"PiggyBank"}, Heading);
    AddHelp(panel, "How it fills", {End(8, 36), Top(11, 36)}, Key{"PiggyBank"}, Key{"PiggyBankResetHint"}, Side::End);
    Object& picture = AddBox(panel, "Picture", {Inside(), Between(52, 156)});
    AddGlow(picture, {}, Hue::Gold.withAlpha(0.45f));
    item.icon = &AddPicture(picture, {{0, 0.52f}}, Icon("Pack/PiggyBank"));
    item.goldsCount = &AddValue(picture, {{0.52f, 1}, Middle(44, -20)}, Icon("Currency/Gold"), "", Heading);
    item.timer = &AddTextOf<TimerText>(picture, {{0.52f, 1}, Middle(34, 48)});
    item.timer->shortTime = false;
    item.timer->realtime = true;
    // This box covers the whole panel and holds the badge and the text, so one switch shows or
    // hides both.
    item.full = &AddBox(panel, "Full");
    Keyed(AddWordBadge(*item.full, {Start(PanelPadding, 92), Top(52, 34)}, ""), Key{"Full"});
    AddText(*item.full, {{0.52f, 1, 0, -4}, Top(138, 30)}, Key{"EmptiedIn"}, Note);

    const Gauge gauge = AddGauge(panel, {Inside(), Bottom(122, ThickBar)}, Hue::Gold);
    item.fill = &gauge.fill;
    item.fillText = &gauge.text;
    item.perWin = &AddLabel(panel, {Inside(), Bottom(82, 34)}, "");
    const auto [button, price] = AddBuying(panel, Foot);
    item.price = &price;
    button.clicked.Wire(&item, &PiggyBankItem::Buy);
    item.buyButton = &button.object();
    // The lock has the same place as the buy button, so the two are meant to take turns. The item
    // gets both objects to switch between them.
    item.locked = &AddWell(panel, Foot);
    item.unlockAt = &AddValue(*item.locked, Inset(Gap), Icon("Value/Locked"), "", {});
    return panel;
}

// ---- The value pack and the subscription ----

Object& AddValuePack(Object& parent, const Spot& spot) {
    constexpr int Items = 3;
    Object& panel = AddOfferPanel(parent, "Value pack", spot);
    // Three components share this panel: CollectionPackItem has the price and the purchase,
    // EntityPackItem the slots for its contents, and ValuePackItemView the gifts of VIP days and
    // gold.
    auto& offer = panel.Add<CollectionPackItem>();
    offer.productId = "ValuePack";
    AddText(panel, {Between(120, 120), Top(10, 52)}, Key{"ValuePack"}, Amount);
    offer.offPercent = &AddWordBadge(panel, {End(PanelPadding, 92), Top(18, 36)}, "");

    Object& contents = AddBox(panel, "Contents", {Inside(), Between(72, 96)});
    auto& tiles = panel.Add<EntityPackItem>();
    tiles.itemPrefab = &DressPackItem(AddPattern(panel, "Item"), Icon("Transparent")).object();
    for (int i = 0; i < Items; ++i) {
        // The slots take the first 60 percent of the height, less a Gap, and the two gifts the
        // rest from 0.6 on.
        tiles.contents.emplace_back(&AddBox(contents, "Slot", {Share(i, Items), {0, 0.6f, 0, -Gap}}));
    }
    auto& gifts = panel.Add<ValuePackItemView>();
    gifts.vip = &DressPackItem(AddBox(contents, "Days", {Share(0, 2), {0.6f, 1}}), Icon("VIP"));
    gifts.golds = &DressPackItem(AddBox(contents, "Coins", {Share(1, 2), {0.6f, 1}}), Icon("Pack/Gold3"));

    // The button, the needed rank and the words for a bought pack all use this spot, so just one
    // of them should be active at a time.
    const Spot foot{Middle(380), Bottom(PanelPadding, MediumButton)};
    const auto [button, price] = AddBuying(panel, foot);
    button.clicked.Wire(&offer, &CollectionPackItem::Buy);
    offer.buyButton = &button.object();
    offer.price = &price;
    offer.prePrice = &AddStruckLabel(panel, {Start(PanelPadding, 140), Bottom(32, 36)});
    offer.rankInfo = &AddWell(panel, foot);
    offer.unlockRank = &AddValue(*offer.rankInfo, Inset(PanelPadding), Icon("Value/Locked"), "", {});
    offer.bought = &AddWell(panel, foot);
    AddText(*offer.bought, Inset(4), Key{"YouBoughtThisPackage"}, {.color = Hue::Gain, .wraps = true});
    return panel;
}

Object& AddSubscription(Object& parent, const Spot& spot) {
    Object& panel = AddPanel(parent, "Subscription", spot);
    auto& item = panel.Add<SubscriptionItem>();
    item.title = &AddLabel(panel, {Inside(), Top(14, 44)}, "", Heading);
    AddShowpiece(panel, {Inside(), Between(62, 342)}, "Pack/SubscriptionCard", Hue::Chosen);
    float bottom = 336;
    // Counts bottom down by 50 before it places a well, so the calls go from top to bottom: 286,
    // 236, 186 and 136. Wells are 44 high and thus 6 apart. The highest one ends at 330, below the
    // picture, which stops 342 above the panel's lower edge.
    const auto addHint = [&](const char* icon) {
        bottom -= 50;
        Object& well = AddWell(panel, {Inside(), Bottom(bottom, 44)});
        AddPicture(well, {Start(8, 34), Middle(34)}, Icon(icon));
        return &AddLabel(well, {Between(52, 8)}, "", {.side = Side::Start});
    };
    item.upgradeDesc = addHint("Value/Time");
    item.winstreaksDesc = addHint("Value/WinStreak");
    item.dogtagDesc = addHint("Value/Dogtag");
    item.warcardDesc = addHint("Page/Warcards");
    item.priceDesc = &AddLabel(panel, {Inside(), Bottom(92, 36)}, "", {TextStyle::Value, Hue::Gold});
    item.timer = &AddTextOf<TimerText>(panel, {End(PanelPadding, 130), Top(62, 36)});
    item.timer->realtime = item.timer->emptyOnZero = true;

    const auto [button, words] = AddBuying(panel, {Inside(), Bottom(PanelPadding, MediumButton)});
    button.object().Add<ButtonClickInterval>();
    button.clicked.Wire(&item, &SubscriptionItem::Buy);
    item.buyDesc = &words;
    return panel;
}

// ---- The black market ----

namespace {

Object& MakeMarketRow(Object& tab) {
    Object& row = AddPattern(tab, "Market offer");
    auto& item = row.Add<BlackMarketItem>();
    Object& panel = AddPanel(row, "Panel", {});
    Object& show = AddBox(panel, "Show", {Inside(Gap), Between(Gap, 216)});
    item.backColor = &AddPlate(show, {}, Plates::Flat(10));
    item.glow = &AddGlow(show, {}, Hue::White);
    item.icon = &AddPicture(show, {Inside(8), Between(40, 0)}, Icon("Transparent"));
    item.typeIcon = &AddPicture(show, {Start(8, 34), Top(6, 34)}, Icon("Transparent"));
    item.typeText = &AddLabel(show, {Between(50, 130), Top(6, 34)}, "", {.side = Side::Start});

    const Spot name{Inside(), Bottom(168, 42)};
    // Names of units and of weapons use the same spot, so only one of the two boxes may be active
    // in a row. Each box holds what belongs to its kind alone, such as the stars of a unit.
    item.unitDetail = &AddBox(panel, "Unit");
    item.unitName = &AddLabel(*item.unitDetail, name, "", Heading);
    item.unitStars = &AddStarRow(*item.unitDetail, {End(20, 132), Top(24, 22)}, Side::End);
    item.weaponDetail = &AddBox(panel, "Weapon");
    item.weaponName = &AddLabel(*item.weaponDetail, name, "", Heading);

    const Statistic level = AddStatistic(panel, {Inside(Gap), Bottom(126, 38)}, Icon("Value/Level"));
    const Statistic power = AddStatistic(panel, {Inside(Gap), Bottom(84, 38)}, Icon("Value/Power"));
    // The item gets the title of the level as well, so it can change it, while the title of the
    // power is fixed by its key.
    item.levelTitle = &level.title;
    item.level = &level.value;
    item.power = &power.value;
    Keyed(power.title, Key{"Power"});

    const auto [button, price] = AddBuying(panel, Foot, "Gold");
    button.clicked.Wire(&item, &BlackMarketItem::Buy);
    item.buyButton = &button;
    item.price = &price;
    return row;
}

Object& MakeExchangeRow(Object& tab) {
    Object& row = AddPattern(tab, "Exchange offer");
    auto& item = row.Add<BlackMarketExchangeItem>();
    Object& panel = AddOfferPanel(row, "Panel", {});
    AddText(panel, {Inside(), Top(Gap, 42)}, Key{"Exchange"}, Heading);
    AddShowpiece(panel, {Inside(), Between(64, 150)}, "Pack/Gold6");
    item.golds = &AddValue(panel, {Inside(), Bottom(90, 50)}, Icon("Currency/Gold"), "", Amount);
    const auto [button, price] = AddBuying(panel, Foot, "Cash");
    button.clicked.Wire(&item, &BlackMarketExchangeItem::Buy);
    // Here gold is bought with cash, so the label on the button is the amount of cash. In the rows
    // for units and weapons, gold is the price.
    item.cach = &price;
    return row;
}

} // namespace

void AddBlackMarket(Object& tab) {
    auto& market = tab.Add<BlackMarketTab>();
    Object& line = AddLine(tab, {{}, Top(0, 40)}, Side::Middle, Gap);
    AddToLine(line, Icon("Value/Time"), 34);
    market.restockTimer = &AddToLine(line, "", ValueLook).object().Add<TimerText>();
    market.restockTimer->realtime = true;
    market.content = &AddShelf(tab, "Offers", {{}, Between(48, 0)}, 3); // a unit, a weapon and the exchange
    // Both patterns belong to the tab and not to the shelf, so they take none of its three places.
    market.prefab = &MakeMarketRow(tab);
    market.exchangePrefab = &MakeExchangeRow(tab);
}

// ---- VIP ----

namespace {

void AddBenefits(Object& parent) {
    constexpr const char* Icons[] = {"Cash", "Experience", "Dogtags", "LootBoxes", "WarcardSlot", "DailyWarcards"};
    int index = 0;
    for (const char* icon : Icons) {
        Object& well = AddWell(parent, {{}, Share(index, std::ssize(Icons), 0, 8)});
        auto& item = well.Add<VIPBenefitItem>();
        // The increase comes after the well has used index for its row: "Dogtags" has row 2 and
        // item.index 2. The item knows its benefit only by this number, so the order of Icons must
        // agree with the order VIPBenefitItem uses.
        item.index = static_cast<size_t>(index++);
        AddPicture(well, {Start(Gap, 56), Middle(56)}, Icon(std::string("Benefit/") + icon));
        item.description = &AddLabel(well, {Between(80, 150)}, "", {.side = Side::Start, .wraps = true});
        item.lock = &AddBox(well, "Lock", {End(8, 138), Middle(32)});
        item.rank = &AddValue(*item.lock, {}, Icon("Value/Locked"), "", Note);
    }
}

void AddVIPPackages(Object& parent) {
    constexpr int Packages = 3;
    for (int i = 0; i < Packages; ++i) {
        Object& panel = AddPanel(parent, "VIP" + std::to_string(i + 1), {{}, Share(i, Packages)});
        auto& item = panel.Add<VIPPackageItem>();
        item.index = static_cast<size_t>(i);
        item.duration = &AddLabel(panel, {Start(PanelPadding, 176), Middle(50)}, "",
                                  {.style = TextStyle::Title, .side = Side::Start, .outlined = true});
        item.savePercent = &AddWordBadge(panel, {Between(196, 222), Middle(36)}, "");
        // The first package shows no saving. Its whole sign is switched off, because an empty word
        // would still leave the sign around it.
        SignOf(*item.savePercent).setActive(i > 0);
        const auto [button, price] = AddBuying(panel, {End(PanelPadding, 190), Middle(MediumButton)}, "Gold");
        button.clicked.Wire(&item, &VIPPackageItem::Buy);
        item.goldsPrice = &price;
    }
}

// Shows the advantages of VIP in the place of the remaining time while the player isn't one.
class ShownWithoutVIP : public Component {
public:
    Ref<Object> timeLeft, gains;

    // Follows the box of the remaining time in each step, so VIPExpireTimer, which has the same
    // box as its ui, needs to know nothing of the gains.
    void FrameStep() override { gains->setActive(!timeLeft->active()); }
};

class VIPGain : public Framework::FollowsLanguage {
public:
    // A function and not a finished text, because the text is made again whenever Follow runs and
    // may differ by language. It must be set before the first Follow, as calling a null pointer is
    // undefined.
    std::string (*gain)() = nullptr;

private:
    void Follow() override { object().Need<Label>().setText(gain()); }
};

// A short form of the longer list beside the panel.
Object& AddVIPGains(Object& panel, const Spot& spot) {
    constexpr std::pair<const char*, std::string (*)()> Gains[] = {
        {"Cash", [] { return "+" + TextFormat::GetPercent(50); }}, // some languages put a space before the sign
        {"Dogtags", [] { return std::string("+2"); }},
        {"LootBoxes", [] { return std::string("×2"); }},
    };
    Object& gains = AddBox(panel, "Gains", spot);
    for (int i = 0; const auto& [icon, gain] : Gains) {
        Object& well = AddWell(gains, {Share(i++, std::ssize(Gains), 0, 8)});
        AddPicture(well, {Inside(4), Top(5, 48)}, Icon(std::string("Benefit/") + icon));
        AddTextOf<VIPGain>(well, {Inside(2), Bottom(3, 34)}, {TextStyle::Value, Hue::Gold},
                           [&](VIPGain& text) { text.gain = gain; });
    }
    return gains;
}

void AddVIPState(Object& panel) {
    // This box, the glow and the picture have different sizes but one centre, 100 from the start:
    // -20 + 240 / 2, -10 + 220 / 2 and 20 + 160 / 2. Whoever moves one has to move the others.
    Object& cheer = AddBox(panel, "Cheer", {Start(-20, 240), Middle(240)});
    cheer.Add<VIPUpgradeAnimation>();
    Object& rays = AddBox(cheer, "Rays");
    AddRays(rays, {});
    Huds::ShowsFor(rays, 3);
    AddGlow(panel, {Start(-10, 220), Middle(220)}, Hue::Gold.withAlpha(0.4f));
    AddPicture(panel, {Start(20, 160), Inside()}, Icon("BigVIP"));
    AddTextOf<VIPHeader>(panel, {Between(200, PanelPadding), Top(20, 60)}, Amount);

    auto& timer = panel.Add<VIPExpireTimer>();
    timer.ui = &AddBox(panel, "Time left", {Between(200, 2 * PanelPadding), Bottom(PanelPadding, 84)});
    timer.timer = &AddValue(*timer.ui, {{}, Top(0, 40)}, Icon("Value/Time"), "");
    timer.fill = &AddGauge(*timer.ui, {{}, Bottom(Gap, ThickBar)}, Hue::Gold).fill;
    // It is on the panel and not on one of the boxes, so hiding a box doesn't stop it.
    auto& without = panel.Add<ShownWithoutVIP>();
    without.timeLeft = timer.ui;
    without.gains = &AddVIPGains(panel, {Between(200, PanelPadding), Bottom(PanelPadding, 92)});
}

} // namespace

void AddVIPPage(Home& home) {
    auto [page, body] = AddMenuPage(home.menu, "VIP page");
    AddHead(page, Key{"GetVIP"});
    Object& benefits = AddPanel(body, "Benefits", {Share(0, 2)});
    AddText(benefits, {Inside(), Top(Gap, 44)}, Key{"Benefits"}, Heading);
    AddBenefits(AddBox(benefits, "Rows", {Inside(), Between(64, PanelPadding)}));
    AddVIPState(AddOfferPanel(body, "State", {Share(1, 2), Top(0, 200)}));
    AddText(body, {Share(1, 2), Top(208, 40)}, Key{"ChooseVIP"}, Note);
    AddVIPPackages(AddBox(body, "Packages", {Share(1, 2), Between(256, 0)}));
    home.menu.vipPage = &page;

    Button& way = AddExtra(home, "VIP", Icon("VIP"));
    auto& button = way.object().Add<VIPButton>();
    button.page = &page;
    // Negative offsets let the sign stick out by 8 over the corner of the button.
    button.activeSign = &AddPicture(way.object(), {End(-8, 30), Top(-8, 30)}, Icon("Sign/Check")).object();
    way.clicked.Wire(&button, &VIPButton::Click);
}

} // namespace Offers

void AddLootBoxPackages(Home& home) {
    using namespace Offers;
    constexpr int Packages = 3;
    // The tab is looked up in the finished store page, so that page has to be built before this is
    // called.
    Object& tab = *home.menu.store->tabs->tabs[StorePage::LootBoxTab];
    for (int i = 0; i < Packages; ++i) {
        const auto [panel, amount] = AddPackage(tab, {Share(i, Packages), {}}, "LootBoxes" + std::to_string(i + 1));
        const auto [button, price] = AddBuying(panel, Foot, "Gold");
        auto& item = panel.Add<LootBoxPackageItem>();
        // Loot boxes follow the packs of coins in one numbering: the first has index CoinPacks,
        // the third CoinPacks + 2.
        item.packageIndex = MyIAPMarketDefinition::CoinPacks + static_cast<size_t>(i);
        item.count = &amount;
        item.price = &price;
        AddExtraSign(item, panel);
        button.clicked.Wire(&item, &LootBoxPackageItem::Buy);
    }
}

// The note is below the word "Victory" on the result page, where it hides only the praise.
PiggyBankNote& AddPiggyBankNote(Object& parent) {
    using namespace Offers;
    Object& holder = AddBox(parent, "Piggy note", {Start(0, 360), Top(304, 74)});
    // The component is on the outer holder, which stays in place, and only the Slide box within it
    // moves in and out.
    auto& note = holder.Add<PiggyBankNote>();
    Object& slide = MakeSlidingState(AddBox(holder, "Slide"));
    note.io = &slide.Need<Framework::InOutTransform>();
    CatchTouches(slide);
    Object& panel = AddOfferPanel(slide, "Note", {});
    MakeTappable(panel).clicked.Wire(&note, &PiggyBankNote::Click);

    AddPicture(panel, {Start(Gap, 66), Middle(66)}, Icon("Pack/PiggyBank"));
    note.goldsCount =
        &AddValueOf<Framework::LinearText>(panel, {Between(90, 120), Top(1, 44)}, Icon("Currency/Gold"), Amount);
    // The {0} stands for the number, so 25 is shown as "+25".
    note.goldsCount->format = "+{0}";
    note.goldsCount->speed = 400;
    note.full = &SignOf(Keyed(AddWordBadge(panel, {End(PanelPadding, 92), Top(6, 32)}, ""), Key{"Full"}));
    const Gauge gauge = AddGauge(panel, {Between(90, PanelPadding), Bottom(7, ThickBar)}, Hue::Gold);
    note.fill = &gauge.fill.object().Add<Framework::ImageFillLinearValue>();
    note.fillText = &gauge.text.object().Add<Framework::ImageFillText>();
    // The text gets the same image that the component above fills, so the numbers can follow the
    // bar as it moves.
    note.fillText->image = &gauge.fill;
    return note;
}

} // namespace Olvex::Content::Menus
