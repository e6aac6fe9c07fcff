// Tests toolbars, selection grids and option boxes.
#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Frame.h"
#include "framework/ui/gui/controls/OptionBox.h"
#include "framework/ui/gui/controls/SelectionGrid.h"
#include "tests/engine/developer/DeveloperTest.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;

namespace {

// Checks which choice is selected after clicks, key commands and direct calls, and which events
// this raises. The host draws the frame, and its handlers write to one string: a plus for a
// selected item, a minus for an unselected one, and a word for the change of the whole control.
// This makes the order of events part of the expected result. Reading that string through the
// fixture also empties it, so a check sees what happened since the last reading. Where drawing
// plays no part, the controls are used without a frame.
class Host : public Component {
public:
    std::shared_ptr<Frame> frame = std::make_shared<Frame>("Frame");
    std::string heard;

    void DeveloperStep() override { frame->OnGUI(); }

    void Change(BaseControl&) { heard += "change "; }
    void Select(Choice& choice) { heard += "+" + choice.content.text + " "; }
    void Unselect(Choice& choice) { heard += "-" + choice.content.text + " "; }
};

class ChoicesTest : public DeveloperTest {
protected:
    // The click positions in the tests depend on this size of 400 by 300.
    ChoicesTest() { host.frame->setPosition({0, 0, 400, 300}); }

    // The arguments go to three constructors in turn, so they are passed as constant references
    // and not forwarded.
    template <class Item, class... Args>
    void AddItems(Chooser& chooser, const Args&... args) {
        for (const char* text : {"A", "B", "C"}) {
            auto& item = chooser.items.Add<Item>(args...);
            item.content.text = text;
            item.selected.Add(&host, &Host::Select);
            item.unselected.Add(&host, &Host::Unselect);
        }
    }
    std::string Heard() { return std::exchange(host.heard, ""); }

    Host& host = Object::Make().Add<Host>();
};

TEST_F(ChoicesTest, AClickSelectsItsCell) {
    auto& grid = host.frame->controls().Add<SelectionGrid>();
    AddItems<SelectionGridItem>(grid, "");
    grid.selectedChanged.Add(&host, &Host::Change);
    grid.setSelectedOption(nullptr);
    // For a null option the grid selects its first item. The change of the grid is heard before
    // the item's own event.
    EXPECT_EQ(Heard(), "change +A ");
    // With two columns a cell is 200 by 150, so this point is in the first cell of the second row,
    // which holds item 2. The cell beside it would hold item 3.
    Click(100, 200); // in the second row
    EXPECT_EQ(Heard(), "-A change +C ");
    Click(300, 200); // there is no item here
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(grid.selectedOption(), &grid.items[2]);
    // Leaves the whole frame to the toolbar. The grid must not be used after this.
    host.frame->controls().Clear();

    auto& toolbar = host.frame->controls().Add<Toolbar>();
    AddItems<ToolbarButton>(toolbar);
    Click(390, 10);
    EXPECT_EQ(toolbar.selectedIndex(), 2);
    // An index past the end leaves nothing selected, and the old item hears that it is unselected.
    toolbar.setSelectedIndex(7);
    EXPECT_EQ(toolbar.selectedOption(), nullptr);
    EXPECT_EQ(Heard(), "+C -C ");
}

TEST_F(ChoicesTest, AnItemLiesInOneCollection) {
    SelectionGrid grid, other;
    AddItems<SelectionGridItem>(grid, "");
    const auto item = std::make_shared<SelectionGridItem>("D");
    // Selected before it has a collection; adding it takes the selection away.
    item->setSelected(true);
    grid.items.Add(item);
    EXPECT_EQ(item->index(), 3);
    EXPECT_FALSE(item->isSelected());
    EXPECT_THROW(other.items.Add(item), InvalidOperation);
    EXPECT_THROW(other.items.Add(nullptr), MissingArgument);

    grid.setSelectedIndex(1);
    Heard();
    EXPECT_TRUE(grid.items.Remove(grid.items[1]));
    EXPECT_EQ(Heard(), "-B ");
    // The index stays at 1, where "C" has moved up, but "C" does not become selected by this.
    EXPECT_EQ(grid.selectedIndex(), 1);
    EXPECT_FALSE(grid.items[1].isSelected());
    EXPECT_EQ(item->index(), 2);
    // Removing an item of another collection returns false and does not throw.
    EXPECT_FALSE(other.items.Remove(*item));
    // Frees the item, so the other grid may take it now.
    grid.items.Clear();
    other.items.Add(item);
    EXPECT_EQ(item->index(), 0);
}

TEST_F(ChoicesTest, ItsButtonsAndKeysStepThroughTheOptions) {
    auto& box = host.frame->controls().Add<OptionBox>(Orientation::Horizontal,
                                                      std::initializer_list<std::string>{"A", "B", "C"});
    box.selectionChanged.Add(&host, &Host::Change);
    Click(390, 10);
    EXPECT_EQ(box.optionLabel->text(), "B");
    Click(200, 10); // on the label
    Click(10, 10);
    // Without loop the box stops at the first option: the clicks go from B to A and then nowhere,
    // so two changes are heard in all.
    Click(10, 10);
    EXPECT_EQ(box.optionLabel->text(), "A");
    EXPECT_EQ(Heard(), "change change ");
    box.loop = true;
    // With loop, Left goes from 0 round to 2 and Right back to 0.
    EXPECT_TRUE(box.HandleCommand({KeyCommand::Left}));
    EXPECT_EQ(box.selectedIndex(), 2);
    EXPECT_TRUE(box.HandleCommand({KeyCommand::Right}));
    EXPECT_EQ(box.selectedIndex(), 0);
    EXPECT_FALSE(box.HandleCommand({KeyCommand::Down}));

    box.setSelectedOption(&box.options()[1]);
    EXPECT_EQ(box.selectedOption()->text, "B");
    // Has the same text as an option of the box, but the pointer must lead to one of the box's own
    // options.
    const DeveloperContent stranger{"B", {}, {}};
    EXPECT_THROW(box.setSelectedOption(&stranger), ArgumentError);
    EXPECT_THROW(box.setSelectedOption(nullptr), ArgumentError);
    // An index out of range is moved to the nearest valid one, unlike in the toolbar.
    box.setSelectedIndex(99);
    EXPECT_EQ(box.selectedIndex(), 2);
    box.setSelectedIndex(-3);
    EXPECT_EQ(box.selectedIndex(), 0);

    box.Focus();
    EXPECT_EQ(box.focusedBackground->visibility(), Visibility::Visible);
    host.frame->UnFocusControls();
    EXPECT_EQ(box.focusedBackground->visibility(), Visibility::Hidden);
}

TEST_F(ChoicesTest, PartsOfAnOptionBox) {
    const std::vector<DeveloperContent> options(2);
    for (const Orientation orientation : {Orientation::Horizontal, Orientation::Vertical}) {
        // The orientation serves as the index into a size, so the same checks measure widths and
        // heights.
        const int axis = static_cast<int>(orientation);
        auto& box = host.frame->controls().Add<OptionBox>(orientation, options);
        World::Current().RunFrame(0.02);
        const float whole = box.renderArea().size()[axis];
        const auto part = [&](const BaseControl& control) {
            return std::round(control.renderArea().size()[axis] / whole * 100);
        };
        EXPECT_EQ(part(*box.downButton), 30);
        box.setButtonPercent(10);
        box.setFillBackground(false);
        World::Current().RunFrame(0.02);
        EXPECT_EQ(part(*box.upButton), 10);
        // Without a filled background, two buttons of 10 percent leave 80 for it.
        EXPECT_EQ(part(*box.background), 80);
        EXPECT_FALSE(box.fillBackground());
        box.setFillBackground(true);
        EXPECT_TRUE(box.fillBackground());
        // Two buttons share the box, so neither may have more than half.
        box.setButtonPercent(70);
        EXPECT_EQ(box.buttonPercent(), 50);
    }
    EXPECT_THROW(OptionBox(Orientation::Vertical, std::vector<DeveloperContent>(1)), ArgumentError);
    // A list of one option is refused, but a box with no options is allowed, and its index stays
    // 0.
    OptionBox none(Orientation::Vertical);
    none.SelectRightOption();
    none.setSelectedIndex(3);
    EXPECT_EQ(none.selectedIndex(), 0);
}

} // namespace
