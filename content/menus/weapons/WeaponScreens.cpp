/*
 * Builds the weapons page: a list for each weapon class, a stage with the weapon's name and the
 * buttons to buy or equip it, and a panel with its values and its upgrade. The parts don't call
 * each other. Each component that follows the page sits on an object together with a
 * MyWeaponsPageListener, which AddListening puts there. The functions lay out the objects and
 * store pointers to them in those components. States that exclude each other are laid in the same
 * place. AddWeaponScreens makes the stage before the values, as the name goes on it, and gives one
 * dialog for running upgrades to both button panels.
 */
#include "content/menus/weapons/WeaponScreens.h"

#include "content/menus/common/Standing.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/shell/Stage.h"
#include "content/menus/store/Store.h"
#include "content/menus/upgrades/TaskPanels.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Sliding.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/menus/weapons/WeaponActions.h"
#include "game/menus/weapons/WeaponLists.h"
#include "game/menus/weapons/WeaponValues.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// The photograph's width also fixes where the words of a row begin and how far its lock, its mark
// and its badge reach.
constexpr float RowLength = 108, PhotographWidth = 184;
constexpr float ValueHeight = 84;

constexpr TextLook GainLook{.color = Hue::Gain, .side = Side::End};
constexpr TextLook LimitLook{.style = TextStyle::Small, .color = Hue::Muted, .side = Side::End};

// The listener goes on first, so it is already on the object when the panel is added. Only the
// panel is returned, since callers have no fields to set on the listener.
template <class Panel>
Panel& AddListening(Object& object) {
    object.Add<MyWeaponsPageListener>();
    return object.Add<Panel>();
}

// ---- The lists ----

Object& AddHeaderPattern(Object& list) {
    // A pattern rather than a visible row; AddTab hands it to its list as headerPrefab.
    Object& row = AddPattern(list, "Header");
    row.Add<MyWeaponHeader>().header =
        &AddLabel(row, {Inside(4), Middle(30, 2)}, "", {TextStyle::Value, Hue::Muted, Side::Start});
    return row;
}

void DressRow(Object& row) {
    // The two lines share the row's height of 108: the title lies between 6 from the top and 44
    // from the bottom, which gives it 58, and the second line takes 30 at the bottom.
    constexpr Span words = Between(PhotographWidth + Gap, 8), secondLine = Bottom(Gap, 30);
    CatchTouches(row);
    row.Add<ActionCountNotifier>();
    auto& item = row.Add<MyWeaponItem>();
    row.Add<Button>().clicked.Wire(&item, &MyWeaponItem::Click);

    Object& field = AddBox(row, "Field", {Start(4, PhotographWidth), Inside(4)});
    AddPlate(field, {}, Plates::Card(Hue::Rusher));
    AddGlow(field, {}, Hue::White.withAlpha(0.6f));
    // The order of adding is the order of the layers: the field, the weapon, then the shade with
    // the lock, which has to come after the weapon to darken it.
    item.icon = &AddPicture(AddPounding(row), {Start(8, PhotographWidth - 8), Inside(6)}, Icon("Transparent"));
    item.lock = &AddBox(row, "Lock", {Start(4, PhotographWidth), Inside(4)});
    AddPlate(*item.lock, {}, Plates::Flat(12), Hue::Night.withAlpha(0.6f));
    AddPicture(*item.lock, {Start(6, 30), Top(6, 30)}, Icon("Value/Locked"));

    item.title = &AddLabel(row, {words, Between(6, 44)}, "", {.side = Side::Start, .wraps = true});
    Object& offer = AddLine(row, {words, secondLine}, Side::Start);
    offer.name = "Offer";
    // Starts transparent; the CurrencyIcon is added to this picture's own object, so the row's
    // item sets the currency and not the picture.
    Image& purse = AddToLine(offer, Icon("Transparent"), 30);
    item.currency = &AddIconOf<CurrencyIcon>(purse.object(), {});
    item.name = &AddToLine(offer, "", {.color = Hue::Gold});

    item.equipped = &AddBox(row, "Equipped", {Start(4, PhotographWidth), Bottom(4, 28)});
    AddPlate(*item.equipped, {}, Plates::Foot(12), Hue::Ink.withAlpha(0.8f));
    Object& mark = AddLine(*item.equipped, {});
    AddToLine(mark, Icon("Sign/Check"), 22).setColor(Hue::Gain);
    Keyed(AddToLine(mark, "", {TextStyle::Small, Hue::Gain}), Key{"Equiped"});

    item.selectedBorder = &AddPlate(row, {}, Plates::Frame(11, 4), Hue::Chosen).object();
    item.selectedBorder->name = "Selected";
    // The badge gets a box of its own that ends with the photograph, since otherwise it would go
    // to the corner of the whole row.
    item.notificationText = &AddCountBadge(AddBox(row, "Corner", {Start(0, PhotographWidth - 8), Inside(16)}), "");
    // The parent of the text is the badge, so hiding it removes the plate along with the number.
    item.notification = item.notificationText->object().parent();
}

// The tab of a weapon class. While it isn't selected, it shows the weapon of this class that the player carries.
MyWeaponTabButton& AddTabButton(Object& panel, WeaponClassType classType) {
    // The number of the class is at once the index of its name, its place in the row of tabs and
    // its tabIndex, so WeaponClassNames has to follow the order of WeaponClassType.
    const int index = static_cast<int>(classType);
    const std::string name(WeaponClassNames[index]);
    Object& box = AddBox(panel, name, {Share(index, std::ssize(WeaponClassNames), 6, 8), Top(0, SmallButton)});
    CatchTouches(box);
    box.Add<Button>();
    box.Add<ActionCountNotifier>();
    auto& button = box.Add<MyWeaponTabButton>();
    button.classType = classType;
    button.tabIndex = index;
    button.soundName = "Click";

    button.deselectedState = &AddBox(box, "Well");
    AddPlate(*button.deselectedState, {}, Plates::Flat(14), Hue::Line.withAlpha(0.7f));
    AddGlow(*button.deselectedState, {}, Hue::White.withAlpha(0.5f));
    AddIconOf<MyWeaponIcon>(*button.deselectedState, Inset(3)).classType = classType;
    // Fills the same box as the well before it; the two fields let the button show one or the
    // other.
    button.selectedState = &AddBox(box, "Plate");
    AddPlate(*button.selectedState, {}, Plates::Button(Hue::Plain));
    AddPicture(*button.selectedState, {{}, Between(4, 8)}, Icon("WeaponClass/" + name));
    button.notificationText = &AddCountBadge(box, "");
    button.notification = button.notificationText->object().parent();
    // Added after both states, so it lies over either of them, and hidden until there is something
    // to count.
    button.notification->setActive(false);
    return button;
}

Object& AddTab(Object& panel, WeaponClassType classType) {
    const std::string name(WeaponClassNames[static_cast<int>(classType)]);
    // The list leaves a SmallButton and a Gap free at the top, where the tab buttons of the same
    // box lie.
    auto [view, row] = AddList(panel, name + " tab", {{}, Between(SmallButton + Gap, 0)}, RowLength);
    DressRow(row);
    auto& tab = AddListening<MyWeaponsTab>(view.object());
    tab.classType = classType;
    tab.scrollView = &view;
    tab.headerPrefab = &AddHeaderPattern(view.object());
    // The tabs cover each other, so each starts hidden and the tab panel has to show the one that
    // is selected.
    view.object().setActive(false);
    return view.object();
}

Framework::TabPanel& AddLists(Object& body) {
    Object& box = AddBox(AddPanel(body, "Lists", ItemListSpot), "Tab panel", {Inside(8), Between(14, 6)});
    auto& panel = box.Add<Framework::TabPanel>();
    for (int index = 0; index < std::ssize(WeaponClassNames); ++index) {
        // A button and its tab are added in the same round, so both have the same index in their
        // lists, which is also the button's tabIndex.
        panel.buttons.emplace_back(&AddTabButton(box, static_cast<WeaponClassType>(index)));
        panel.tabs.emplace_back(&AddTab(box, static_cast<WeaponClassType>(index)));
    }
    return panel;
}

// ---- The values ----

Object& AddUpgradingMark(Object& parent, const Span& down) {
    // Spans 24 to 46: over the lower corner of the icon, yet clear of the texts, which begin at
    // 48.
    Image& arrow = AddPicture(parent, {Start(24, 22), down}, Icon("Arrow/Up"));
    arrow.setColor(Hue::Gain);
    arrow.object().name = "Upgrading";
    return arrow.object();
}

// Returns the label it was given, so that it can be named within the expression that stores it.
Label& Named(Label& label, const char* name) {
    label.object().name = name;
    return label;
}

// The common start of what stands beside an icon. Only the inset at the end differs, depending on
// the figures that follow.
constexpr Span AfterIcon(float lastInset) { return Between(48, lastInset); }

// The figures are placed from the end: the plus takes 0 to 56, the value 60 to 138, and the title
// stops at 140, so a long title can't run into them. Downwards, the texts take 0 to 32, the gauge
// starts at 35 and the limit spans 50 to 78, within the height of 84.
MyWeaponStateBar& AddValueBar(Object& parent, const char* name, float top, const char* icon) {
    Object& box = AddBox(parent, name, {{}, Top(top, ValueHeight)});
    constexpr Span line = Top(0, 32);
    auto& bar = box.Add<MyWeaponStateBar>();
    AddPicture(box, {Start(0, 36), Top(10, 36)}, Icon(icon));
    bar.upgrading = &AddUpgradingMark(box, Top(34, 22));
    bar.title = &AddLabel(box, {AfterIcon(140), line}, "", {.side = Side::Start});
    bar.value = &Named(AddLabel(box, {End(60, 78), line}, "", {.style = TextStyle::Value, .side = Side::End}), "Value");
    bar.plus = &Named(AddLabel(box, {End(0, 56), line}, "", GainLook), "Plus");
    bar.max = &Named(AddLabel(box, {AfterIcon(0), Top(50, 28)}, "", LimitLook), "Max");

    // Starts at 0. The component gets the fill and, apart from it, the mark on the scale, so that
    // it can move each to a value of its own.
    Bar& gauge = AddBar(box, {AfterIcon(0), Top(35, ThinBar)}, 0, {.color = Hue::White});
    bar.fill = gauge.fill;
    Object& scale = AddBox(gauge.object(), "Scale");
    Mirror::Add(scale, Mirror::Of::Arrow);
    // The mark is 4 wide and stands out 5 above and below the thin gauge, so it can be seen
    // against the fill.
    bar.position = &AddPlate(scale, {Middle(4), Inside(-5)}, Plates::Solid()).rect();
    return bar;
}

// Laid out like a value bar but without a gauge, and with a larger figure: the value spans 60 to
// 168 from the end, so the caption stops at 170.
void AddPower(Object& parent, const Span& down) {
    Object& box = AddBox(parent, "Power", {{}, down});
    constexpr Span line = Top(0, 46);
    auto& power = AddListening<MyWeaponPowerState>(box);
    AddPicture(box, {Start(0, 40), Top(3, 40)}, Icon("Value/Power"));
    power.upgrading = &AddUpgradingMark(box, Top(28, 22));
    AddText(box, {AfterIcon(170), line}, Key{"Power"}, {TextStyle::Value, Hue::Muted, Side::Start});
    power.value = &Named(AddLabel(box, {End(60, 108), line}, "", {TextStyle::Title, Hue::White, Side::End}), "Value");
    power.plus = &Named(AddLabel(box, {End(0, 56), line}, "", GainLook), "Plus");
    power.max = &Named(AddLabel(box, {AfterIcon(0), Top(46, 28)}, "", LimitLook), "Max");
}

void AddValues(Object& inside, Object& stage) {
    // A step is 84 + 14 = 98, so the bars begin at 164, 262 and 360. The power ends at 70 + 76 =
    // 146, which leaves 18 before the first bar.
    constexpr float PowerTop = 70, FirstBar = 164, Step = ValueHeight + 14;
    auto& state = AddListening<MyWeaponState>(inside);
    // The name lies on the stage although the component that fills it sits in the panel, so the
    // stage has to be there first.
    state.name = &Named(AddLabel(stage, ItemNameSpot, "", TitleLook), "Weapon name");

    const Statistic level = AddStatistic(inside, {{}, Top(0, SmallButton)}, Icon("Value/Level"));
    Keyed(level.title, Key{"WeaponLevel"});
    state.level = &Named(level.value, "Level");
    AddPower(inside, Top(PowerTop, 76));
    state.attack = &AddValueBar(inside, "Attack", FirstBar, "Value/Attack");
    state.magazine = &AddValueBar(inside, "Magazine", FirstBar + Step, "Value/Ammo");
    state.reload = &AddValueBar(inside, "Reload", FirstBar + 2 * Step, "Value/Reload");

    // Has the same top as the magazine bar, 262, and takes its place for weapons without a
    // magazine. It starts hidden, since the two would otherwise overlap.
    state.empty = &AddBox(inside, "No magazine", {{}, Top(FirstBar + Step, SmallButton)});
    state.empty->setActive(false);
    AddPicture(*state.empty, {Start(0, 36), Middle(36)}, Icon("WeaponClass/Handgun"));
    AddText(*state.empty, {AfterIcon(0)}, Key{"HandgunNote"},
            {.color = Hue::Muted, .side = Side::Start, .wraps = true});
}

// ---- Buttons to buy, equip and upgrade ----

Object& AddState(Object& panel, const char* name) { return MakeSlidingState(AddBox(panel, name)); }

MyWeaponEquipState& AddEquipPanel(Object& stage) {
    Object& box = AddBox(stage, "Equip panel", {Middle(348), ItemFootSpot.down});
    box.Add<InOutSchedule>();
    auto& panel = AddListening<MyWeaponEquipState>(box);

    // The three sliding states each fill the whole box, so the component must not leave more than
    // one of them in view.
    panel.buyState = &AddState(box, "For sale");
    const auto [buy, cost] = AddCostButton(*panel.buyState, "Buy", {}, Tone::Buy, Key{"Buy"});
    buy.clicked.Wire(&panel, &MyWeaponEquipState::Buy);
    panel.priceIcon = &cost.currency;
    panel.price = &Named(cost.amount, "Price");

    panel.equipState = &AddState(box, "Owned");
    Keyed(AddButton(*panel.equipState, "Equip", {}, Tone::Plain, "", TextStyle::Title), Key{"Equip"})
        .clicked.Wire(&panel, &MyWeaponEquipState::Equip);

    panel.equipedState = &AddState(box, "Carried");
    Keyed(AddValue(AddWell(*panel.equipedState, {{}, Middle(MediumButton)}), {}, Icon("Sign/Check"), "",
                   {.style = TextStyle::Button, .color = Hue::Gain}),
          Key{"Equiped"});

    panel.lockState = &AddWell(box, {{}, Middle(MediumButton)});
    panel.lockState->name = "Locked";
    // This one is a plain well and not a sliding state, so it is hidden here by switching it off.
    panel.lockState->setActive(false);
    AddPicture(*panel.lockState, {Start(Gap, 36), Middle(36)}, Icon("Value/Locked"));
    panel.unlockRank = &AddLabel(*panel.lockState, {Between(56, Gap)}, "");

    // Starts 60 above the box and is 48 high, so it ends 12 above the buttons and can be shown
    // together with any of them.
    panel.valuePackBuy = &AddOfferPanel(box, "In a pack", {Middle(260), Top(-60, 48)});
    panel.valuePackBuy->setActive(false);
    Keyed(AddValue(*panel.valuePackBuy, {}, Icon("Currency/ValuePack"), ""), Key{"ValuePack"});
    return panel;
}

MyWeaponUpgradeState& AddUpgradePanel(Object& inside) {
    Object& box = AddBox(inside, "Upgrade panel", {{}, Bottom(0, LargeButton)});
    box.Add<InOutSchedule>();
    auto& panel = AddListening<MyWeaponUpgradeState>(box);

    // For a weapon that the player doesn't own yet; it fills the same box as the upgrade button
    // and the two states of a running task.
    panel.buyToUpgrade = &AddWell(box, {});
    panel.buyToUpgrade->name = "Buy to upgrade";
    AddText(*panel.buyToUpgrade, {Inside(Gap)}, Key{"BuyToUpgrade"}, {.color = Hue::Muted, .wraps = true});

    panel.upgradeButton = &AddState(box, "Upgradable");
    const auto [upgrade, cost] = AddCostButton(*panel.upgradeButton, "Upgrade", {}, Tone::Go, Key{"Upgrade"});
    upgrade.clicked.Wire(&panel, &MyWeaponUpgradeState::BuyUpgrade);
    panel.upgradePrice = &cost.amount;
    // Starts 16 above the button's edge and is 28 high, so it sits across the edge with 12 on the
    // button.
    Object& tag = AddBox(upgrade.object(), "Tag", {Start(24, 124), Top(-16, 28)});
    AddPlate(tag, {}, Plates::Badge(Hue::Raised));
    Object& level = AddLine(tag, {});
    Keyed(AddToLine(level, "", {.style = TextStyle::Small}), Key{"Level"});
    panel.upgradeLevel = {&Named(AddToLine(level, "", {.style = TextStyle::Small}), "Next level")};

    // The shared task panel brings its own buttons. Its running part becomes the training state
    // and its due part the one to activate, and the clicks are wired to this panel below.
    const TaskPanelParts task = AddTaskPanel(box);
    panel.training = &MakeSlidingState(task.running);
    panel.activate = &MakeSlidingState(task.due);
    for (Button* price : {&upgrade, &task.deliver}) price->object().Add<Costly>(); // they lie in the same place
    task.deliver.clicked.Wire(&panel, &MyWeaponUpgradeState::DeployNow);
    task.activate.clicked.Wire(&panel, &MyWeaponUpgradeState::ActivateUpgrade);
    return panel;
}

} // namespace

void AddWeaponScreens(Home& home) {
    auto [page, body] = AddMenuPage<MyWeaponsPage>(home.menu, "Weapons page");
    AddHead(page, Key{"Weapons"});
    Opens(Counting<WeaponsActionCount>(AddTile(home, Tile::Weapons)), page);
    // Lets the rest of the menu reach this page.
    home.menu.weapons = &page;

    page.tabs = &AddLists(body);
    Object& stage = AddStage(body, ItemStage);
    Object& inside = AddBox(AddPanel(body, "Values", ItemPanelSpot), "Inside", Inset(PanelPadding));
    AddValues(inside, stage);
    UpgradeInProgressDialog& inProgress = AddUpgradeInProgressDialog(home.menu);
    // Both panels get the same dialog, so it is made once, before either of them.
    AddEquipPanel(stage).inProgressDialog = &inProgress;
    AddUpgradePanel(inside).inProgressDialog = &inProgress;
}

} // namespace Olvex::Content::Menus
