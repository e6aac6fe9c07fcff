/*
 * Builds the units page: the list, the model's stage in the middle and the side panel with the
 * values, the costs and the main button of the chosen unit. AddUnitScreens runs the steps in an
 * order that matters, since the army dialog refreshes the tab made with the list, and training
 * takes the train dialog. The panels share no variables; most of their parts are reached through
 * components that sit beside a MyUnitsPageListener. Buying and training share one
 * UpgradeInProgressDialog.
 */
#include "content/menus/units/UnitScreens.h"

#include "content/menus/common/Pieces.h"
#include "content/menus/common/Standing.h"
#include "content/menus/shell/Stage.h"
#include "content/menus/store/Store.h"
#include "content/menus/upgrades/TaskPanels.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Signals.h"
#include "game/database/army/Units.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/menus/units/ActiveUnitsDialog.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/units/MyUnitsTab.h"
#include "game/menus/units/TrainUnitDialog.h"
#include "game/menus/units/UnitConfig.h"
#include "game/menus/units/UnitMaterialSelector.h"
#include "game/menus/units/UnitPanels.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// Places in the side panel, from top to bottom.
constexpr float KindHeight = 64;
// Covers 86 to 146, between the category well and the first value row at 152.
constexpr Span PowerSpan = Top(86, 60);
constexpr float FirstBar = 152, BarHeight = 63;
// Stands Gap above ItemFootSpot, which begins at PanelPadding and is LargeButton high. The costs
// and the hint to buy the unit first both use this place.
constexpr Spot CostSpot{Inside(), Bottom(PanelPadding + LargeButton + Gap, 70)};

// Places within a row of that panel.
constexpr float Indent = 48, GainWidth = 66, MaxWidth = 124;
// The two lines of text overlap by 2, from 30 to 32. Thin bars begin at 38, within the lower line,
// so a text beside a bar must keep to its own part of the width.
constexpr Span Upper = Top(0, 32), Lower = Top(30, 28);

constexpr TextLook RowTitle{.side = Side::Start};
constexpr TextLook RowValue{.style = TextStyle::Value, .side = Side::End};
constexpr TextLook Gain{.style = TextStyle::Small, .color = Hue::Gain, .side = Side::End};
constexpr TextLook Remark{.color = Hue::Muted, .side = Side::End};

// Puts the page's listener and the panel on the same object. The panel is returned with its fields
// still unset, so the caller has to fill them in before the panel is used.
template <class Panel>
Panel& Listening(Object& box) {
    box.Add<MyUnitsPageListener>();
    return box.Add<Panel>();
}

// ---- Popups, beside the side panel ----

template <class Popup>
Popup& AddPopup(Object& body, std::string name, const Span& down) {
    // Stops 392 before the body's end, 12 clear of the side panel with its width of 380. The info
    // button in that panel thus stays uncovered and can close the popup again.
    Object& box = AddBox(body, std::move(name), {End(392, 408), down});
    box.setActive(false);
    AddFading(box);
    // This plate takes the touches, so a tap on the popup does not reach what lies behind it. The
    // framed plate comes second and is drawn over it.
    AddPlate(box, {}, Plates::Flat(16), Hue::Night).catchesTouches = true;
    AddPlate(box, {}, Plates::Panel(Hue::Panel, Hue::Chosen));
    return box.Add<Popup>();
}

// The popup must exist first, since the button keeps its address. The badge is a child of the
// parent, added before the box, so it lies behind the icon. The box has its own Image without a
// picture; the two icons for it are given to the button.
void AddPopupButton(Object& parent, std::string name, const Spot& spot, InfoPopupStatic& popup) {
    AddPlate(parent, spot, Plates::Badge(Hue::Quiet));
    Object& box = AddBox(parent, std::move(name), spot);
    box.Add<Image>().setKeepsAspect(true);
    MakeTappable(box);
    auto& button = box.Add<InfoButtonStatic>();
    button.questionIcon = Icon("Sign/Info");
    button.closeIcon = Icon("Sign/Close");
    button.info = &popup;
}

// This popup has a listener of its own, unlike the category's, whose text belongs to a component
// outside the popup. Icon, title and description start blank because they depend on the chosen
// unit.
AbilityInfoPopup& AddAbilityPopup(Object& body) {
    auto& popup = AddPopup<AbilityInfoPopup>(body, "About the ability", Top(300, 170));
    Object& box = popup.object();
    box.Add<MyUnitsPageListener>();
    popup.icon = &AddPicture(box, {Start(PanelPadding, 48), Top(Gap, 48)}, Icon("Transparent"));
    popup.title = &AddKey(AddLabel(box, {Between(76, Gap), Top(Gap, 48)}, "", NameLook), "");
    popup.description =
        &AddKey(AddLabel(box, {Inside(), Between(64, Gap)}, "", {.side = Side::Start, .wraps = true}), "");
    return popup;
}

// ---- Category and values of the unit ----

// Shows the unit's category. Returns the stars of its tier.
StarContainer& AddKind(Object& panel, Object& body) {
    Object& well = AddWell(panel, {Inside(), Top(PanelPadding, KindHeight)});
    well.name = "Category";
    auto& kind = Listening<MyUnitsTypeDescription>(well);
    constexpr Spot Badge{Start(8, 50), Middle(50)};
    AddPlate(well, Badge, Plates::Badge(Hue::Raised));
    kind.icon = &AddPicture(AddBox(well, "Icon", Badge), Inset(6), Icon("Transparent"));
    kind.title = &AddLabel(well, {Between(70, 60), Top(3, 32)}, "", NameLook);

    auto& popup = AddPopup<InfoPopupStatic>(body, "About the category", Top(60, 150));
    // The label lies in the popup, but the component that holds it sits on the well, which stays
    // on while the popup is closed.
    kind.desc = &AddLabel(popup.object(), Inset(PanelPadding), "", {.side = Side::Start, .wraps = true});
    AddPopupButton(well, "Category info", {End(10, 42), Middle(42)}, popup);
    // The stars are shown in this well but held by the level row: AddValues passes them on to
    // AddLevel as its tierStar.
    return AddStarRow(well, {Between(70, 60), Bottom(7, 22)}, Side::Start);
}

// A mark on a row's icon while the value is being upgraded.
Object& AddTrainingMark(Object& parent) {
    Image& mark = AddPicture(parent, {Start(20, 24), Bottom(4, 24)}, Icon("Value/Time"));
    mark.object().name = "Upgrading";
    mark.setColor(Hue::Gain);
    return mark.object();
}

// Counted from the end, the gain takes 0 to 52 and the large value 56 to 168, and the words stop
// at 66 + 104 = 170. A wider GainWidth moves the three together.
void AddPower(Object& panel) {
    Object& row = AddBox(panel, "Power", {Inside(), PowerSpan});
    auto& power = Listening<MyUnitPowerState>(row);
    constexpr Span Words = Between(Indent, GainWidth + 104);
    AddPicture(row, {Start(0, 42), Middle(42)}, Icon("Value/Power"));
    AddText(row, {Words, Upper}, Key{"UnitPW"}, NameLook);
    power.max = &AddLabel(row, {Words, Lower}, "", CaptionLook);
    power.value = &AddLabel(row, {End(GainWidth - 10, 112), Middle(52)}, "",
                            {.style = TextStyle::Title, .color = Hue::Power, .side = Side::End});
    power.plus = &AddLabel(row, {End(0, GainWidth - 14), Middle(32)}, "", Gain);
    power.upgrading = &AddTrainingMark(row);
}

// Index 0 begins at 152 and index 3 at 152 + 3 * 63 = 341, so four rows end at 404. The name only
// labels the object and has no effect on the place.
Object& AddValueRow(Object& parent, std::string name, int index) {
    return AddBox(parent, std::move(name),
                  {Inside(), Top(FirstBar + BarHeight * static_cast<float>(index), BarHeight)});
}

Image& AddRowIcon(Object& row, const char* icon) { return AddPicture(row, {Start(2, 36), Top(10, 36)}, Icon(icon)); }

UnitPowerLevelInfo& AddLevel(Object& row, StarContainer& stars) {
    auto& level = row.Add<UnitPowerLevelInfo>();
    AddRowIcon(row, "Value/Level");
    AddText(row, {Between(Indent, MaxWidth), Upper}, Key{"UnitLevel"}, RowTitle);
    level.level = &AddLabel(row, {End(0, MaxWidth), Upper}, "", RowValue);
    level.fill = AddBar(row, {Between(Indent, 0), Top(38, ThinBar)}, 0, {.color = Hue::Go}).fill;
    level.tierStar = &stars;
    return level;
}

// The icon and the title lie outside the boxes Values and Locked, so they stay visible whichever
// of the two is shown. The training mark is inside Values and disappears with it.
MyUnitStateBar& AddStateBar(Object& row, const char* icon, const Color& color) {
    auto& bar = row.Add<MyUnitStateBar>();
    bar.icon = &AddRowIcon(row, icon);
    // The title stands in a line, not directly in the row, so that another piece can follow it at
    // a distance of 10. The ability row uses this for its info button.
    bar.title = &AddToLine(AddLine(row, {Start(Indent, 160), Upper}, Side::Start, 10), "", RowTitle);

    Object& open = *(bar.unlock = &AddBox(row, "Values"));
    bar.value = &AddLabel(open, {End(GainWidth + 4, 88), Upper}, "", RowValue);
    bar.plus = &AddLabel(open, {End(0, GainWidth), Upper}, "", Gain);
    // The bar stops 128 before the end and the maximum takes the last 124, so the two share the
    // lower line with 4 between them.
    bar.fill = AddBar(open, {Between(Indent, MaxWidth + 4), Top(38, ThinBar)}, 0, {.color = color}).fill;
    bar.max = &AddLabel(open, {End(0, MaxWidth), Lower}, "", Remark);
    bar.upgrading = &AddTrainingMark(open);

    Object& locked = *(bar.lock = &AddBox(row, "Locked"));
    bar.lockTierStars = &AddStarRow(locked, {End(0, 160), Top(6, 20)}, Side::End);
    bar.lockText = &AddLabel(locked, {Between(Indent, 0), Lower}, "", CaptionLook);
    return bar;
}

// AddKind has to come first, because the level row needs its stars. One listener and one
// MyUnitState serve the four rows, so the rows get their components without listeners of their
// own.
void AddValues(Object& panel, Object& body) {
    StarContainer& stars = AddKind(panel, body);
    AddPower(panel);
    Object& box = AddBox(panel, "Values");
    auto& state = Listening<MyUnitState>(box);
    state.level = &AddLevel(AddValueRow(box, "Level", 0), stars);
    state.attack = &AddStateBar(AddValueRow(box, "Attack", 1), "Value/Attack", Hue::Chosen);
    state.health = &AddStateBar(AddValueRow(box, "Health", 2), "Value/Health", Hue::Chosen);
    state.ability = &AddStateBar(AddValueRow(box, "Ability", 3), "Value/Accuracy", Hue::Explosive);
    // The parent of the title is the line made in AddStateBar, so this adds a transparent piece of
    // 28 right behind the title and the info button then fills it. If the title were put directly
    // in the row, the button would land in the wrong place.
    Object& besideTitle = AddToLine(*state.ability->title->object().parent(), Icon("Transparent"), 28).object();
    AddPopupButton(besideTitle, "Ability info", {}, AddAbilityPopup(body));
}

// ---- Buying and training ----

Object& AddCaptioned(Object& parent, std::string name, int index, const Key& caption) {
    Object& well = AddWell(parent, {Share(index, 2)});
    well.name = std::move(name);
    AddText(well, {Inside(6), Top(4, 30)}, caption, {.color = Hue::Muted});
    return well;
}

void AddCosts(Object& box, MyUnitLockBuyCostState& state) {
    constexpr Spot Below{{}, Bottom(4, 34)};
    Object& marks = AddLine(AddCaptioned(box, "Energy", 0, Key{"EnergyCost"}), Below, Side::Middle, 0);
    // The signs are added only as far as a dearer unit needs them: costs of 2, 5 and 3 add 2, 3
    // and 0 signs, which makes five. This happens once, while the page is built, so the units must
    // be loaded by then.
    for (const Ref<UnitEntity>& unit : *Units::instance()) { // enough for the dearest
        while (std::ssize(state.energyCosts) < unit->energyCost)
            state.energyCosts.emplace_back(&AddToLine(marks, Icon("Value/Energy"), 28).object());
    }
    state.cooldown = &AddValue(AddCaptioned(box, "Cooldown", 1, Key{"Cooldown"}), Below, Icon("Value/Time"), "");
}

// The lock and the buy button both fill ItemFootSpot, the same place as the box for training. The
// state component holds them separately so that it can show the one that fits the unit; the costs
// lie above and have their own switch.
void AddBuying(Object& panel, UpgradeInProgressDialog& inProgress) {
    Object& box = AddBox(panel, "Buying");
    auto& state = Listening<MyUnitLockBuyCostState>(box);
    state.inProgressDialog = &inProgress;
    AddCosts(*(state.costState = &AddBox(box, "Costs", CostSpot)), state);

    Object& locked = *(state.lockState = &AddWell(box, ItemFootSpot));
    AddPicture(locked, {Start(PanelPadding, 48), Middle(48)}, Icon("Value/Locked"));
    state.unlockRank = &AddLabel(locked, {Between(72, Gap)}, "", ValueLook);

    const auto [buy, cost] = AddCostButton(box, "Buy", ItemFootSpot, Tone::Buy, Key{"Buy"});
    buy.clicked.Wire(&state, &MyUnitLockBuyCostState::Buy);
    state.buyState = &buy.object();
    state.priceIcon = &cost.currency;
    state.price = &cost.amount;
}

void AddTraining(Object& panel, UpgradeInProgressDialog& inProgress, TrainUnitDialog& dialog) {
    Object& box = AddBox(panel, "Training", ItemFootSpot);
    auto& state = Listening<MyUnitsTrainState>(box);
    state.inProgressDialog = &inProgress;
    state.trainDialog = &dialog;
    // Hangs on the panel, not on the box, because it stands above the foot in the place of the
    // costs. Switching the box off therefore does not hide it.
    state.buyToTrain = &AddText(panel, CostSpot, Key{"BuyToTrain"}, {.color = Hue::Muted, .wraps = true}).object();

    // The Train button fills the whole box, and so do the running and the due state from
    // AddTaskPanel. The component gets the three objects to show one at a time; the two task
    // states start switched off.
    Button& train = Keyed(AddButton(box, "Train", {}, Tone::Go, "", TextStyle::Title), Key{"Train"});
    train.clicked.Wire(&state, &MyUnitsTrainState::Train);
    state.trainButton = &train.object();

    const TaskPanelParts task = AddTaskPanel(box);
    task.deliver.clicked.Wire(&state, &MyUnitsTrainState::DeliverNow);
    task.activate.clicked.Wire(&state, &MyUnitsTrainState::ActivateTrain);
    state.training = &task.running;
    state.activate = &task.due;
}

// ---- Around the model ----

void AddSkinSelector(Object& stage) {
    constexpr float Dot = 14;
    Object& box = AddBox(stage, "Skins", {End(6, 66), Bottom(-8, 74)});
    auto& selector = box.Add<UnitMaterialSelector>();
    Button& button = AddBareButton(box, "Skin", {}, Tone::Quiet);
    button.clicked.Wire(&selector, &UnitMaterialSelector::Click);
    AddPicture(FaceOf(button), {{}, Top(6, 40)}, Icon("Page/Equipment"));
    selector.button = &button.object();
    // The button starts hidden, while the selector's own box stays on, so the selector can bring
    // the button back.
    selector.button->setActive(false);
    selector.content = &AddLine(FaceOf(button), {Inside(4), Bottom(6, Dot)}, Side::Middle, 2);

    // The pattern from which the selector makes its swatches. The inner disc of 10 on the disc of
    // 14 leaves a ring of 2 in ink, and the inner one is the item's fill. The line above has the
    // same height of 14.
    Image& dot = AddToLine(AddPattern(box, "Swatch"), Plates::Disc(), Dot);
    dot.setColor(Hue::Ink);
    dot.object().Add<MenuMaterialItem>().fill =
        &AddPlate(dot.object(), {Middle(10), Middle(10)}, Plates::Disc(), Hue::Chosen).object();
    selector.itemPrefab = &dot.object();
}

Button& AddArmyButton(Object& stage) {
    Button& button = AddBareButton(stage, "Active units", {Middle(272), Bottom(-8, MediumButton - 4)}, Tone::Quiet);
    AddIconOf<MyUnitIcon>(FaceOf(button), {Start(8, 72), Between(4, 0)});
    // The look for this tone is copied, because only this text needs to wrap.
    TextLook look = TextOn(Tone::Quiet, TextStyle::Value);
    look.wraps = true;
    AddText(FaceOf(button), {Between(90, Gap)}, Key{"ActiveUnits"}, look);
    return button;
}

} // namespace

// The page's tab and train dialog are stored as soon as they are made, and later steps read them
// from there. Moving AddTraining before AddTrainDialog would dereference an unset pointer.
void AddUnitScreens(Home& home) {
    auto [page, body] = AddMenuPage<MyUnitsPage>(home.menu, "Units page");
    AddHead(page, Key{"Units"});
    page.tab = &AddUnitList(AddPanel(body, "Catalogue", ItemListSpot));
    page.trainDialog = &AddTrainDialog(page.object());

    Object& stage = AddStage(body, ItemStage);
    Object& name = AddLabel(stage, ItemNameSpot, "", TitleLook).object();
    name.name = "Unit name";
    Listening<MyUnitName>(name);
    AddSkinSelector(stage);
    ActiveUnitsDialog& army = AddActiveUnitsDialog(home.menu);
    // The list refreshes when the army changes, so that its rows do not keep showing the old
    // choice.
    army.changed.Wire(page.tab.get(), &MyUnitsTab::Refresh);
    Opens(AddArmyButton(stage), army);

    Object& panel = AddPanel(body, "Unit", ItemPanelSpot);
    // Made once and given to both buying and training, so the two open the same dialog.
    UpgradeInProgressDialog& inProgress = AddUpgradeInProgressDialog(home.menu);
    AddValues(panel, body);
    AddBuying(panel, inProgress);
    AddTraining(panel, inProgress, *page.trainDialog);

    home.menu.units = &page;
    Counting<UnitsActionCount>(Opens(AddTile(home, Tile::Units), page));
}

} // namespace Olvex::Content::Menus
