/*
 * Builds the page on which the player chooses what the soldier wears: tabs with lists on one side,
 * the figure in the middle and the details of the selected item on the other side. The TabPanel
 * from AddLists connects these areas. AddListening hands it to the widgets that depend on the
 * selection, so the lists have to be built before the details and the stage. The functions here
 * only create objects and wire them into the game's components, which then handle the clicks.
 */
#include "content/menus/common/Displays.h"
#include "content/menus/common/Stirs.h"
#include "content/menus/shell/Stage.h"
#include "content/menus/soldier/Soldier.h"
#include "content/widgets/Sliding.h"
#include "framework/text/Localization.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/soldier/MultipartItemsTab.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::TabPanel;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// The first two widths also decide where the stage begins, so a wider list leaves less room for
// the figure.
constexpr float TabWidth = 160, ListWidth = 236, CardHeight = 132;
constexpr float PartsHeight = 190;
constexpr float PictureHeight = 316; // fixed, since many photographs end at their upper edge
constexpr float SwatchSize = 30;

// Shows the picture of the selected item, and the name of its kind above it.
class SelectedItem : public SoldierContent {
public:
    Ref<Label> kind;
    Ref<Image> picture;
    Ref<Object> lock;
    Ref<Object> offer; // tells where to get an item that isn't in any loot box

    // Without a selection the previous content stays as it is. An item that isn't locked hides
    // both marks, a locked one shows the lock, and a locked one from a value pack shows the offer
    // as well.
    void UpdateContent() override {
        const MultipartEntity* item = selection();
        if (!item) return;
        // The group's number is the index into MultipartGroupNames, so both must keep the same
        // order. The entry found there is a text key, not the text itself.
        kind->setText(Framework::Localization::GetText(MultipartGroupNames[static_cast<size_t>(item->group())]));
        picture->setSprite(item->icon.Load());
        lock->setActive(item->isLocked());
        offer->setActive(item->isLocked() && item->isValuePack());
    }
};

// Adds a widget that follows the tabs. An object gets one listener however many widgets it
// carries: the details panel calls this twice, for SelectedItem and MySoldierDetails, and the
// second call finds the listener in place.
template <class Widget>
Widget& AddListening(Object& object, TabPanel& tabs) {
    if (!object.Find<MySoldiersPageListener>()) object.Add<MySoldiersPageListener>();
    auto& widget = object.Add<Widget>();
    widget.tabs = &tabs;
    return widget;
}

// ---- The lists ----

void DressCard(Object& row) {
    // The row's own plate is hidden because the showcase brings its own background. Touches and
    // clicks belong to the row, while the visible parts go into the card inside it.
    row.Child("Plate")->setActive(false);
    CatchTouches(row);
    auto& item = row.Add<MultipartItem>();
    row.Add<Button>().clicked.Wire(&item, &MultipartItem::Click);

    Object& card = AddPounding(row);
    item.icon = &AddShowcase(card, {});
    item.nameObject = &AddPlate(card, {{}, Bottom(0, 34)}, Plates::Foot(12)).object();
    item.name = &AddLabel(*item.nameObject, {Inside(Gap)}, "", {.outlined = true});

    item.lock = &AddBox(card, "Lock");
    AddPlate(*item.lock, {}, Plates::Flat(12), Hue::Ink.withAlpha(0.45f));
    AddPicture(*item.lock, {End(8, 30), Top(8, 30)}, Icon("Value/Locked"));
    item.parts = &AddLabel(card, {End(8, 84), Bottom(4, 32)}, "", {TextStyle::Value, Hue::Muted, Side::End, true});

    item.equipped = &AddBox(card, "Worn", {End(10, 30), Top(10, 30)});
    AddPlate(*item.equipped, {}, Plates::Badge(Hue::Buy));
    AddPicture(*item.equipped, Inset(3), Icon("Sign/Check"));

    // Two frames form the mark of the chosen card: a broad, faint one that reaches 2 beyond the
    // edge, and a thin, strong one that lies 1 inside it.
    item.selected = &AddBox(card, "Chosen");
    AddPlate(*item.selected, Inset(-2), Plates::Frame(13, 8), Hue::Chosen.withAlpha(0.35f));
    AddPlate(*item.selected, Inset(1), Plates::Frame(11, 4), Hue::Chosen);
}

void AddTabButton(TabPanel& panel, const char* key, const Picture& icon) {
    // The number of buttons so far is the new button's index, so this must be read before the
    // button is appended below. The third tab gets index 2 and the third quarter of the column.
    // The 4 is the number of calls in AddLists and has to change with it.
    const int index = static_cast<int>(panel.buttons.size());
    Object& box = AddBox(panel.object(), key, {Start(0, TabWidth), Share(index, 4)});
    CatchTouches(box);
    box.Add<Button>();
    auto& button = box.Add<Framework::TabButton>();
    button.tabIndex = index;
    button.soundName = "Click";
    button.selectedState = &AddPlate(box, {}, Plates::Panel(Hue::Plain, Hue::Lighter(Hue::Plain, 0.4f))).object();
    button.deselectedState = &AddPlate(box, {}, Plates::Flat(16), Hue::Ink.withAlpha(0.6f)).object();
    AddPicture(box, {Inside(), Between(PanelPadding, 48)}, icon);
    AddText(box, {Inside(6), Bottom(10, 34)}, Key{key}, {.style = TextStyle::Small, .outlined = true});
    panel.buttons.emplace_back(&button);
}

template <class Tab>
void AddTab(TabPanel& panel, const char* key, const char* icon) {
    AddTabButton(panel, key, Icon(icon));
    Object& box = AddPanel(panel.object(), std::string(key) + " tab", {Start(TabWidth + Gap, ListWidth)});
    // The list starts hidden, so that the lists, which share one place, don't cover each other
    // before a tab is chosen.
    box.setActive(false);
    const List list = AddList(box, "Items", Inset(8), CardHeight);
    DressCard(list.row);
    AddListening<Tab>(box, panel).scrollView = &list.view;
    // Button and list are appended in the same call, so that both have the same index in their
    // vectors. TabButton carries that index too.
    panel.tabs.emplace_back(&box);
}

TabPanel& AddLists(Object& body) {
    // The order of the calls below fixes index and place: Characters is 0 and Accessories is 3.
    auto& panel = AddBox(body, "Wardrobe", {Start(0, TabWidth + Gap + ListWidth)}).Add<TabPanel>();
    AddTab<MySoldiersTab>(panel, "Characters", "Page/Soldiers");
    AddTab<MyHelmetsTab>(panel, "Helmets", "Page/Equipment");
    AddTab<MyGlassesTab>(panel, "Glasses", "Page/Glasses");
    AddTab<MyAccessoriesTab>(panel, "Accessories", "Page/Accessories");
    return panel;
}

// ---- The selected item ----

void AddPartState(Object& parent, TabPanel& tabs) {
    // The component sits on the parent and the panel is a child of it, so hiding the panel leaves
    // the component active.
    auto& state = AddListening<MySoldierPartState>(parent, tabs);
    state.panel = &AddBox(parent, "Parts");
    // The rows add up to PartsHeight: the well takes 0 to 64, the first text 70 to 132, and the
    // second one the remaining 58 of 190.
    Object& well = AddWell(*state.panel, {{}, Top(0, 64)});
    state.icon = &AddPicture(well, {Start(6, 52), Middle(52)}, Icon("Transparent"));
    state.text = &AddLabel(well, {Between(66, 8)}, "", {.side = Side::Start});
    AddText(*state.panel, {{}, Top(70, 62)}, Key{"PlayerPartsDesc1"}, {.wraps = true});
    AddText(*state.panel, {{}, Between(132, 0)}, Key{"PlayerPartsDesc2"}, {.color = Hue::Muted, .wraps = true});
}

void AddEquipState(Object& parent, TabPanel& tabs) {
    Object& foot = AddBox(parent, "Wearing", {{}, Bottom(0, LargeButton)});
    foot.Add<InOutSchedule>();
    auto& state = AddListening<MySoldierEquipState>(foot, tabs);

    // The button and the "Equipped" sign fill the same foot, so they are alternatives and not
    // neighbours.
    state.equipState = &MakeSlidingState(AddBox(foot, "Offered"));
    Button& button = AddButton(*state.equipState, "Equip", {}, Tone::Go, "", TextStyle::Title);
    button.clicked.Wire(&state, &MySoldierEquipState::Equip);
    // The button is created without a caption. Its label goes to the state component, where the
    // text can be set.
    state.text = button.object().FindBelow<Label>(true);

    state.equipedState = &MakeSlidingState(AddBox(foot, "Equipped"));
    Object& line = AddLine(AddWell(*state.equipedState, {}), {});
    AddToLine(line, Icon("Sign/Check"), 40).setColor(Hue::Gain);
    Keyed(AddToLine(line, "", {TextStyle::Button, Hue::Gain}), Key{"Equiped"});
}

void AddDetails(Object& body, TabPanel& tabs) {
    Object& panel = AddPanel(body, "Details", {End(0, SidePanelWidth)});
    auto& item = AddListening<SelectedItem>(panel, tabs);
    item.kind = &AddLabel(panel, {Inside(), Top(10, 48)}, "", {.style = TextStyle::Title, .outlined = true});
    item.picture = &AddShowcase(panel, {Inside(), Top(66, PictureHeight)});
    // AddShowcase returns the picture alone, so the card is reached as its parent. The mark is
    // thus placed in the card's corner.
    item.lock =
        &AddPicture(*item.picture->object().parent(), {End(10, 44), Top(10, 44)}, Icon("Value/Locked")).object();

    // The note about an item that doesn't fit and the choice box share this spot, so just one of
    // them may be visible at a time.
    const Spot lower{Inside(), Bottom(PanelPadding, PartsHeight)};
    auto& details = AddListening<MySoldierDetails>(panel, tabs);
    details.incompatible = &AddText(panel, lower, Key{"ItemDoesNotFit"}, {.color = Hue::Muted, .wraps = true}).object();
    details.selectOption = &AddBox(panel, "Choice", lower);
    AddPartState(*details.selectOption, tabs);
    AddEquipState(*details.selectOption, tabs);

    // Leaves the height of the button and a gap free at the bottom. As a child of the choice box
    // the offer disappears along with it, even when UpdateContent has switched it on.
    item.offer = &AddOfferPanel(*details.selectOption, "Offer", {{}, Between(0, LargeButton + Gap)});
    AddPicture(*item.offer, {Start(Gap, 64), Middle(64)}, Icon("Page/Offer"));
    AddText(*item.offer, {Between(88, Gap)}, Key{"ValuePack"}, {.style = TextStyle::Button, .side = Side::Start});
}

// ---- Around the figure ----

void AddHairSelector(Object& stage, TabPanel& tabs) {
    // The selector sits on the stage and has the button as its content, so the button can be
    // hidden without switching off the selector.
    auto& selector = AddListening<HairMaterialSelector>(stage, tabs);
    Button& button = AddBareButton(stage, "Hair", {Middle(380), Bottom(0, 92)}, Tone::Quiet);
    button.clicked.Wire(&selector, &HairMaterialSelector::Click);
    selector.content = &button.object();
    AddText(FaceOf(button), {Inside(), Top(4, 32)}, Key{"HairColor"}, TextOn(Tone::Quiet, TextStyle::Small));
    selector.swatches = &AddLine(FaceOf(button), {Inside(Gap), Bottom(Gap, SwatchSize)}, Side::Middle, 8);

    // One swatch is built as the pattern, apart from the line that is to hold the swatches.
    Object& pattern = AddLine(AddPattern(stage, "Swatches"), {});
    Object& swatch = AddToLine(pattern, Plates::Disc(), SwatchSize).object();
    swatch.name = "Swatch";
    // The ring reaches 5 beyond the disc, so it measures 40 around a swatch of 30. With 8 between
    // the swatches, 3 remain free beside a chosen one.
    swatch.Add<MenuMaterialItem>().fill = &AddPlate(swatch, Inset(-5), Plates::Ring(), Hue::Chosen).object();
    selector.itemPrefab = &swatch;
}

} // namespace

// The picture starts transparent, so the card looks empty until a sprite is set. Callers that need
// the card itself take the picture's parent, as AddDetails does.
Image& AddShowcase(Object& parent, const Spot& spot) {
    Object& card = AddBox(parent, "Showcase", spot);
    AddPlate(card, {}, Plates::Card(Hue::Neutral));
    AddGlow(card, Inset(2), Hue::White.withAlpha(0.35f));
    Image& picture = AddPicture(card, Inset(2), Icon("Transparent"));
    StandOnFoot(picture);
    AddPlate(card, Inset(1), Plates::Frame(11, 2), Hue::Lighter(Hue::Neutral, 0.3f));
    return picture;
}

void AddSoldiersPage(Home& home) {
    auto [page, body] = AddMenuPage<MySoldiersPage>(home.menu, "Soldiers page");
    AddHead(page, Key{"Soldiers"});
    TabPanel& tabs = AddLists(body);
    page.tabs = &tabs;
    AddDetails(body, tabs);

    // The start is the same sum as the width of the lists in AddLists. Both must change together,
    // or the stage overlaps the lists or leaves a hole.
    Object& stage = AddStage(body, Between(TabWidth + Gap + ListWidth, SidePanelWidth));
    Label& name = AddLabel(stage, {Inside(), Top(0, 48)}, "", {.style = TextStyle::Title, .outlined = true});
    AddListening<MySoldierName>(name.object(), tabs);
    AddHairSelector(stage, tabs);
    Opens(AddTile(home, Tile::Soldiers), page);
}

} // namespace Olvex::Content::Menus
