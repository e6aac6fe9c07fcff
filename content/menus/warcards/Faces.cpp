/*
 * Dresses warcards for the places where they appear: rows in lists, offered cards, small strips,
 * slots and new cards that turn over. DressWholeCard gives the card with its name and text,
 * AddRowParts lays the border, the count and the shade over it, and the public functions combine
 * these. The lists fill a WarcardsView with its scroll view, patterns and toggles. A new card adds
 * an Animator whose clips call Sides to swap back and front.
 */
#include "content/menus/warcards/Faces.h"

#include "content/menus/common/Displays.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Signals.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/audio/SoundManager.h"
#include "game/widgets/icons/SoldierIconLoader.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float RowWidth = 220, StripRowWidth = 88;
constexpr float NameHeight = 54, TextHeight = 162;
constexpr Color FaintSign = Hue::White.withAlpha(0.4f);

// Hides the look of an empty slot as soon as a card comes, which would be transparent at first.
class EmptyLook : public Component {
public:
    Ref<Object> look;
    Ref<Object> card;

    // The component sits on the slot's box and not on the look, so it does not switch off its own
    // object. It reads the card's state anew each time and needs no signal when a card comes or
    // goes.
    void LateStep() override { look->setActive(!card->active()); }
};

// A card on a panel, with its name and description below it.
void DressWholeCard(WarcardInfo& face, Object& panel) {
    // From the bottom, the text takes 8 to 170, the name 170 to 224, and the picture begins at 54
    // + 162 + 8 = 224. The three heights depend on one another and have to change together.
    constexpr Spot above{Inside(), Between(Gap, NameHeight + TextHeight + 8)};
    AddPlate(panel, {}, Plates::Panel());
    AddGlow(panel, {{}, Between(0, TextHeight + 20)}, Hue::Line.withAlpha(0.8f));
    // DressCardFace makes the part named Room and sets the icon, and the next two steps
    // dereference both, so it has to run first. Room is then moved from the face's own object into
    // the panel, so that it shows and hides with the panel.
    DressCardFace(face, CardKind::Small);
    face.object().FindNamed("Room")->SetParent(&AddBox(panel, "Picture", above), false);
    SharpenPortrait(face.icon->object().Need<SoldierIconLoader>());
    face.name = &AddLabel(panel, {Inside(8), Bottom(TextHeight + 8, NameHeight)}, "",
                          {.style = TextStyle::Value, .wraps = true});
    // Wide enough for the 20 letters after which a Persian description begins a new line.
    Object& well = AddWell(panel, {Inside(6), Bottom(8, TextHeight)});
    face.description = &AddLabel(well, {Inside(3)}, "", {.color = Hue::Muted, .wraps = true});
}

// ---- Lists ----

// The parts of a row that are in front of the card.
void AddRowParts(WarcardItem& item, const Spot& countSpot) {
    Object& row = item.object();
    item.canvas = &row.Add<CanvasGroup>();
    item.border = &AddPlate(row, Inset(1), Plates::Frame(15, 4), Hue::Chosen).object();
    item.count = &AddWordBadge(row, countSpot, "");
    item.countBg = item.count->object().parent();
    item.countBg->name = "Copies";
    // Added after the face, the border and the count, so the shade darkens them too. The buttons
    // that callers add later lie in front of it.
    item.disable = &AddPlate(row, {}, Plates::Flat(16), Hue::Ink.withAlpha(0.55f)).object();
    item.disable->setActive(false);
}

void AddTakeButton(WarcardItem& item) {
    item.button = &AddBox(item.object(), "Take");
    MakeTappable(*item.button).clicked.Wire(&item, &WarcardItem::Select);
}

// The type of the view decides the buttons. In a MyWarcadsTab the row gets a drop button and
// item.button is not set here; in another view the whole row can be tapped to select the card, and
// dropButton is not set here.
WarcardItem& DressRow(Object& row, const WarcardsView& view) {
    auto& item = row.Add<WarcardItem>();
    DressWholeCard(item, AddBox(row, "Panel"));
    AddRowParts(item, {Start(10, 48), Top(10, 28)});
    if (!dynamic_cast<const MyWarcadsTab*>(&view)) {
        AddTakeButton(item);
        return item;
    }
    Button& drop = AddIconButton(row, "Drop", {End(8, 44), Top(8, 44)}, Tone::Quiet, Icon("Sign/Delete"));
    drop.clicked.Wire(&item, &WarcardItem::Drop);
    item.dropButton = &drop.object();
    return item;
}

// The sign with the rank covers the badge with the count: it takes 10 to 86 across and 6 to 38
// down, the badge 10 to 58 and 10 to 38.
Object& DressBuddyRow(Object& row, const WarcardsView& view) {
    WarcardItem& item = DressRow(row, view);
    Object& sign = AddPlate(row, {Start(10, 76), Top(6, 32)}, Plates::Badge(Hue::Night)).object();
    item.rankIcon = &AddIconOf<RankIcon>(sign, {Start(5, 28), Middle(28)});
    item.rank = &AddLabel(sign, {Between(34, 5)}, "", {.style = TextStyle::Value, .outlined = true});
    return row;
}

// Toggles and labels are stored in the same order, so one index fits both lists. With buddies
// their toggle comes second, which moves the gold cards from index 1 to 2; code that picks toggles
// by index has to allow for this.
void AddToggles(WarcardsView& view, Object& parent, bool withBuddies) {
    std::vector<TabTitle> titles{{"All", ""}, {"Gold cards", ""}, {"Silver cards", ""}, {"Bronze cards", ""}};
    if (withBuddies) titles.insert(titles.begin() + 1, {"Buddy cards", ""});
    for (Toggle* toggle : AddTabs(parent, {Inside(Plates::Overhang), Bottom(0, SmallButton)}, titles)) {
        view.toggles.emplace_back(toggle);
        view.toggleLables.emplace_back(toggle->object().FindBelow<Label>(true));
    }
}

// ---- Face down ----

// The functions that the clips of a new card call.
class Sides : public Component {
public:
    Ref<Object> back;
    Ref<Object> front;

    // A card lies face down again whenever it is enabled, whatever side it showed before. Cover
    // uses both references, so they must be set by then.
    void Enabled() override { Cover(); }
    void Cover() { Show(false); }
    void Uncover() { Show(true); }
    void Sound() { Framework::SoundManager::Play(Sounds::Of("Menu/CardFlip")); }

private:
    void Show(bool faceUp) {
        back->setActive(!faceUp);
        front->setActive(faceUp);
    }
};

// The controller is built at the first call and shared by the cards after that, so a change to it
// affects them all. The clips scale the child named Sides, a name that DressNewCard must keep.
Ref<AnimatorController> TurningStates() {
    static Ref<AnimatorController> controller;
    if (controller) return controller;
    constexpr float OnEdge = 0.14f, Open = 0.3f, AtRest = 0.42f; // seconds
    const Ref<Clip> turn = Assets::Create<Clip>(AtRest);
    // The width shrinks to 0 at 0.14 seconds, grows slightly too wide, to 1.04, at 0.3 and settles
    // at 0.42. The front replaces the back at 0.14, when the card is seen from its edge, so the
    // swap itself is not visible.
    turn->Scale("Sides", {{0, {1, 1, 1}}, {OnEdge, {0, 1.02f, 1}}, {Open, {1.04f, 1.02f, 1}}, {AtRest, {1, 1, 1}}});
    turn->Call(0, &Sides::Sound);
    turn->Call(OnEdge, &Sides::Uncover);

    const Ref<Clip> lie = Assets::Create<Clip>(OnEdge);
    // Holds the card at full size and covers it at the start, so Reset turns it face down at once,
    // without a motion or a sound.
    lie->Scale("Sides", {{0, {1, 1, 1}}, {OnEdge, {1, 1, 1}}});
    lie->Call(0, &Sides::Cover);

    controller = Assets::Create<AnimatorController>();
    controller->AddTrigger("Show");
    controller->AddTrigger("Reset");
    AnimatorLayer& layer = controller->AddLayer("Base");
    AnimatorState& down = layer.Add("Face down", lie);
    AnimatorState& up = layer.Add("Face up", turn);
    down.To(up).When("Show");
    up.To(down).When("Reset");
    return controller;
}

// The parts are added from back to front: glow, rays, frame, then the picture and a row of three
// stars at the top and at the bottom.
Object& AddBack(Object& parent) {
    Object& back = AddOfferPanel(parent, "Back of the card", {});
    AddGlow(back, {{}, Middle(300)}, Hue::Lighter(Hue::Offer, 0.5f));
    AddRays(back, {Middle(210), Middle(210)});
    AddPlate(back, Inset(Gap), Plates::Frame(12, 2), Hue::Gold.withAlpha(0.7f));
    AddPicture(back, {Middle(124), Middle(124)}, Icon("Page/Warcards"));
    for (const Span& down : {Top(32, 30), Bottom(32, 30)}) AddStars(back, {{}, down}, 3, 3);
    return back;
}

} // namespace

// The list leaves the height of the toggles free at the bottom. The note for an empty list takes
// the same place as the list. Without buddies, buddyCardPrefab stays as it was, so the view must
// not rely on this function to set it.
void AddCardList(WarcardsView& view, const Spot& spot, bool withBuddies) {
    Object& box = AddBox(view.object(), "Cards", spot);
    constexpr Spot above{{}, Between(0, SmallButton + Plates::Overhang)};
    auto [list, row] = AddList(box, "List", above, RowWidth, Axis::Horizontal);
    view.scrollView = &list;
    DressRow(row, view);
    if (withBuddies) view.buddyCardPrefab = &DressBuddyRow(AddPattern(box, "Buddy row"), view);
    AddToggles(view, box, withBuddies);

    view.emptyNote = &AddBox(box, "No cards", above);
    // Around the middle the picture covers -135 to 15 and the text 25 to 115, which keeps them 10
    // apart.
    AddPicture(*view.emptyNote, {Middle(150), Middle(150, -60)}, Icon("Page/Warcards")).setColor(FaintSign);
    AddText(*view.emptyNote, {Middle(520), Middle(90, 70)}, Key{"NoWarcardsHere"},
            {.color = Hue::Muted, .wraps = true});
}

WarcardItem& DressOfferedCard(Object& row) {
    auto& item = row.Add<WarcardItem>();
    DressWholeCard(item, AddBox(row, "Panel"));
    AddRowParts(item, {});
    // Hides the count's badge and clears the pointer in one step, so the item can no longer reach
    // the badge through countBg and show it again. The count label itself stays, and can be
    // written to without being seen.
    std::exchange(item.countBg, nullptr)->setActive(false);
    AddTakeButton(item);
    return item;
}

void AddFigureRow(WarcardsView& view) {
    Object& row = AddPattern(view.object(), "Figure row");
    view.buddyCardPrefab = &DressBuddyRow(row, view);
    // The timer covers 276 to 320 from the bottom. The picture begins at 224, so the timer stands
    // 52 above its lower edge.
    const Spot overPicture{Inside(8), Bottom(TextHeight + NameHeight + 60, 44)};
    const TextLook look{.style = TextStyle::Title, .color = Hue::Gold, .outlined = true};
    auto& timer = AddTextOf<TimerText>(row, overPicture, look);
    timer.realtime = timer.deactiveOnZero = true;
    // The item comes from DressBuddyRow, so this only works after the row has been dressed.
    row.Need<WarcardItem>().timer = &timer;
}

// The strip shows bare faces 88 wide, so the name and the description are not set here. The note
// lies in the same place as the list.
void AddCardStrip(WarcardsView& view, Object& parent, const Spot& spot) {
    auto [list, row] = AddList(parent, "List", spot, StripRowWidth, Axis::Horizontal);
    view.scrollView = &list;
    list.spacing = 4;
    auto& item = row.Add<WarcardItem>();
    DressCardFace(item, CardKind::Small);
    AddRowParts(item, {End(0, 44), Top(0, 28)});
    AddTakeButton(item);
    view.emptyNote = &AddText(parent, spot, Key{"NoWarcardsHere"}, {.color = Hue::Muted, .wraps = true}).object();
}

WarcardSlot& AddBareSlot(Object& parent, std::string name, const Spot& spot, const char* icon) {
    Object& box = AddBox(parent, std::move(name), spot);
    MakeTappable(box);
    Object& look = AddBox(box, "Empty");
    AddPlate(look, Inset(3), Plates::Flat(12), Hue::Ink.withAlpha(0.7f));
    AddPlate(look, Inset(3), Plates::Frame(12, 2), Hue::Line);
    AddPicture(look, {{0.2f, 0.8f}, {}}, Icon(icon)).setColor(FaintSign);

    auto& slot = box.Add<WarcardSlot>();
    DressCardFace(slot, CardKind::Small);
    // DressCardFace has to run before this, since it makes Room. The same object is then watched
    // by EmptyLook, so the sign for an empty slot gives way when the face is switched on.
    slot.face = box.FindNamed("Room");
    auto& empty = box.Add<EmptyLook>();
    empty.look = &look;
    empty.card = slot.face;
    Entrance::Add(*slot.face, Entrance::Kind::Grow);
    return slot;
}

NewWarcard& DressNewCard(Object& cell) {
    cell.Add<Animator>().setController(TurningStates());
    Object& both = AddBox(cell, "Sides");
    Object& back = AddBack(both);
    Object& front = AddBox(both, "Front");
    // The two sides are set in the initialiser, because Enabled calls Cover, which uses both.
    // Setting them after Add could come too late.
    cell.Add<Sides>([&](Sides& sides) {
        sides.back = &back;
        sides.front = &front;
    });
    auto& card = cell.Add<NewWarcard>();
    DressWholeCard(card, front);
    return card;
}

} // namespace Olvex::Content::Menus
