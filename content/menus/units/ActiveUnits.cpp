/*
 * Builds the dialog for choosing the active units: a table with a row for each army category, a
 * slot for a covert unit beside it, and two rules below. The builders hand pointers to their parts
 * to the game's components, which receive the taps through Wire. Places and rules each carry a
 * highlight that stays inactive until something activates it, then blinks and switches itself off.
 */
#include <numbers>
#include <ranges>

#include "content/menus/common/Standing.h"
#include "content/menus/units/UnitScreens.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/time/Time.h"
#include "game/database/army/Units.h"
#include "game/menus/units/ActiveUnitsDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float LineHeight = 104, LineGap = 8;
// Four rows and three gaps: 4 * 104 + 3 * 8 = 440. The rows are placed as shares of this height,
// so a change of the number of rows belongs here and in AddCategory.
constexpr float TableHeight = 4 * LineHeight + 3 * LineGap;
constexpr float HeadWidth = 124, CovertWidth = 176, RuleHeight = 60;

// Makes its object blink a few times, and then deactivates it.
class Blink : public Component {
public:
    // Starts the time anew at each activation, so the same highlight can blink again later. Real
    // time keeps it independent of the game's speed.
    void Enabled() override { begin_ = Time::realNow(); }
    void FrameStep() override {
        constexpr float Length = 0.9f, Blinks = 3;
        const float part = (Time::realNow() - begin_) / Length;
        // The absolute value turns each half wave of the sine into one blink. Over 0.9 seconds the
        // peaks are at 0.15, 0.45 and 0.75, and the object is invisible at 0, 0.3, 0.6 and 0.9, so
        // it fades out before it is deactivated.
        object().Need<CanvasGroup>().setAlpha(std::abs(std::sin(part * Blinks * std::numbers::pi_v<float>)));
        if (part >= 1) object().setActive(false);
    }

private:
    float begin_ = 0;
};

Object& AddHighlight(Object& parent) {
    Object& box = AddBox(parent, "Highlight");
    // Deactivated before Blink is added, so that it doesn't blink while the dialog is being built.
    // Blink also needs the CanvasGroup on the same object.
    box.setActive(false);
    box.Add<CanvasGroup>();
    box.Add<Blink>();
    AddPlate(box, {}, Plates::Flat(11), Hue::Danger.withAlpha(0.3f));
    AddPlate(box, {}, Plates::Frame(11, 4), Hue::Danger);
    return box;
}

// The number of units in the largest category.
int CountPlaces() {
    // Counts only categories that occur. Units must hold at least one unit, because the maximum of
    // an empty range is undefined. Sizes of 5, 3, 6 and 4 give 6.
    std::map<UnitCategory, int> sizes;
    for (const Ref<UnitEntity>& unit : *Units::instance()) ++sizes[unit->category];
    return std::ranges::max(std::views::values(sizes));
}

ActiveUnitItem& AddItem(Object& line, const Span& across, const Color& color) {
    // The check and the lock share this corner, so they would cover each other if shown together.
    constexpr Spot Corner{End(4, 26), Top(4, 26)};
    Object& box = AddBox(line, "Empty place", {across});
    auto& item = box.Add<ActiveUnitItem>();
    MakeTappable(box).clicked.Wire(&item, &ActiveUnitItem::Click);
    AddPlate(box, {}, Plates::Flat(11), Hue::Ink.withAlpha(0.55f));

    item.selected = &AddBox(box, "Chosen");
    AddPlate(*item.selected, {}, Plates::Card(color));
    // Ends 22 above the bottom, exactly on top of the foot that a chosen unit gets. The stars lie
    // within that foot, from 6 to 18.
    item.icon = &AddPicture(box, {Inside(3), Between(4, 22)}, Icon("Transparent"));
    StandOnFoot(*item.icon);
    item.stars = &AddStarRow(box, {{}, Bottom(6, 12)});
    AddPlate(*item.selected, {{}, Bottom(0, 22)}, Plates::Foot(12), Hue::Ink.withAlpha(0.9f));
    AddPlate(*item.selected, Inset(1), Plates::Frame(11, 3), Hue::Chosen);
    AddPicture(*item.selected, Corner, Icon("Sign/Check")).setColor(Hue::Gain);

    item.lock = &AddBox(box, "Lock");
    AddPlate(*item.lock, {}, Plates::Flat(11), Hue::Night.withAlpha(0.72f));
    AddPicture(*item.lock, Corner, Icon("Value/Locked"));
    item.hightlight = &AddHighlight(box);
    return item;
}

void AddCategory(Object& table, ActiveUnitsDialog& dialog, UnitCategory category) {
    const std::string name(NameOf(category));
    // Only the colour and the sign of the category are used, so the look needs no picture or
    // title.
    const ItemLook look = UnitLook(category, nullptr, "");
    // The row's place comes from the value of the enum, which must be 0 to 3, and not from the
    // order of the calls. That order decides only the order of `dialog.counters`.
    Object& line = AddBox(table, name, {{}, Share(static_cast<int>(category), 4, 0, LineGap)});
    Object& head = AddBox(line, "Head", {Start(0, HeadWidth)});
    AddPlate(head, {}, Plates::Badge(Hue::Darker(look.color, 0.45f)));
    AddPicture(head, {{}, Top(6, 34)}, look.kind);
    AddText(head, {Inside(4), Top(40, 28)}, Key{"Unit_" + name, Framework::Localization::ItemTexts});
    auto& counter = AddTextOf<ActiveUnitCounText>(head, {{}, Bottom(4, 32)});
    counter.category = category;
    counter.object().name = "Count";
    dialog.counters.emplace_back(&counter);

    Object& places = AddBox(line, "Places", {Between(HeadWidth + LineGap, 0)});
    // Every row gets as many places as the largest category needs, so the columns line up. Smaller
    // categories keep spare places.
    for (int i = 0, count = CountPlaces(); i < count; ++i)
        dialog.ItemsOf(category).emplace_back(&AddItem(places, Share(i, count, 0, LineGap), look.color));
}

void AddCovertSlot(Object& well) {
    // Shared by the button and the locked well, which stand for the two states of the slot. It
    // ends at 52 + 130 = 182, just above the description at 190.
    constexpr Spot Place{Inside(Gap), Top(52, 130)};
    auto& slot = well.Add<CovertSlot>();
    AddText(well, {Inside(6), Top(10, 34)}, Key{"CovertSlot"}, ValueLook);
    Button& next = AddBareButton(well, "Covert slot", Place, Tone::Quiet);
    next.clicked.Wire(&slot, &CovertSlot::Next);
    // The whole button is the unlocked state, so hiding it also takes away the tap that calls
    // Next.
    slot.unlocked = &next.object();
    slot.icon = &AddPicture(FaceOf(next), Inset(6), Icon("Transparent"));
    slot.locked = &AddWell(well, Place);
    AddPicture(*slot.locked, {{}, Top(Gap, 48)}, Icon("Value/Locked"));
    slot.unlockInfo = &AddLabel(*slot.locked, {Inside(6), Bottom(4, 64)}, "", {.color = Hue::Go, .wraps = true});
    AddText(well, {Inside(10), Between(190, Gap)}, Key{"CovertSlotDesc"}, {.color = Hue::Muted, .wraps = true});
}

ActiveUnitRulUI& AddRule(Object& body, std::string name, int index) {
    // Both signs stand here, one for a rule that is kept and one for a rule that is broken.
    constexpr Spot Sign{Start(Gap, 32), Middle(32)};
    Object& well = AddWell(body, {Share(index, 2), Bottom(0, RuleHeight)});
    well.name = std::move(name);
    auto& rule = well.Add<ActiveUnitRulUI>();
    rule.highlight = &AddHighlight(well);
    rule.checkSign = &AddPicture(well, Sign, Icon("Sign/Check"));
    rule.checkSign->setColor(Hue::Gain);
    rule.uncheckSign = &AddPicture(well, Sign, Icon("Sign/Close"));
    rule.uncheckSign->setColor(Hue::TooDear);
    rule.text = &AddLabel(well, {Between(56, 8)}, "", {.side = Side::Start, .wraps = true});
    return rule;
}

} // namespace

ActiveUnitsDialog& AddActiveUnitsDialog(Framework::MenuManager& menu) {
    // The height is the sum of table, Gap and rules. The table hangs from the top and the rules
    // stand on the bottom, so exactly one Gap remains between them.
    auto [dialog, body] = AddMenuDialog<ActiveUnitsDialog>(menu, "Active units dialog",
                                                           {.title = {"ActiveUnits"},
                                                            .bodyHeight = TableHeight + Gap + RuleHeight,
                                                            .width = DialogWidth{1200},
                                                            .leaving = Framework::DialogResult::OK});
    Object& table = AddBox(body, "Categories", {Between(0, CovertWidth + Gap), Top(0, TableHeight)});
    for (const UnitCategory category : ArmyCategories) AddCategory(table, dialog, category);
    AddCovertSlot(AddWell(body, {End(0, CovertWidth), Top(0, TableHeight)}));
    dialog.rul1 = &AddRule(body, "Slots rule", 0);
    // Only the first rule gets a fixed text here. The label of the second starts empty.
    Keyed(*dialog.rul1->text, Key{"AllUMbSelected"});
    dialog.rul2 = &AddRule(body, "Machines rule", 1);
    return dialog;
}

} // namespace Olvex::Content::Menus
