// Tests the list box of the developers' interface.
#include "framework/ui/gui/controls/ListBox.h"

#include <gtest/gtest.h>

#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/time/ManualClock.h"
#include "framework/ui/gui/Window.h"
#include "framework/ui/gui/panels/ScrollView.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;

namespace {

constexpr float ItemHeight = 20;

// Connects the window to the world's steps. The handlers write the list's events down as words, so
// one string shows a test both their number and their order.
class Host : public Component {
public:
    std::shared_ptr<Frame> frame;
    std::string heard;

    void FrameStep() override { frame->Update(); }
    void DeveloperStep() override { frame->OnGUI(); }

    void Change(BaseControl&) { heard += "change "; }
    void Click(BaseControl&) { heard += "click "; }
    void DoubleClick(BaseControl&) { heard += "double "; }
};

// A list with ten items, of which five are visible, in a group in a window. Points are relative to the list's corner.
class ListBoxTest : public testing::Test {
protected:
    ListBoxTest() {
        Display::SetSize(400, 300);
        const auto window = std::make_shared<Window>("Window");
        window->isDraggable = true;
        window->setPosition({100, 50, 200, 200});
        host.frame = window;
        auto& group = window->controls().Add<CanvasPanel>().controls().Add<Group>();
        group.setPosition({10, 10, 180, 120});
        auto& cell = group.controls().Add<GridPanel>();
        cell.setPosition({5, 5, 150, 5 * ItemHeight});
        list = &cell.controls().Add<ListBox>();
        for (int i = 0; i < 10; ++i) list->items().Add<Label>().setHeight(ItemHeight);
        list->selectionChanged.Add(&host, &Host::Change);
        list->selectedClick.Add(&host, &Host::Click);
        list->selectedDoubleClick.Add(&host, &Host::DoubleClick);
        RunFrame();
    }

    void RunFrame(double seconds = 0.02) {
        clock.Advance(seconds);
        World::Current().RunFrame(seconds);
    }
    // Input counts y upwards on the 300 high display, the interface downwards. At first the list's
    // corner is at (115, 85), so 50 becomes (145, 165). The window's position is read on every
    // call, so points still fit after a drag.
    Vector2 ToScreen(float y) const { // adds the positions of the window, its title, the group and the list
        const Vector2 corner = host.frame->position().min() + Vector2(15, 35);
        return {corner.x + 30, 300 - corner.y - y};
    }
    void MoveMouse(float y) {
        Input::MoveMouse(ToScreen(y));
        RunFrame();
    }
    void Press(float y) {
        MoveMouse(y);
        Input::Press(KeyCode::MouseLeft);
        RunFrame();
    }
    void Release() {
        Input::Release(KeyCode::MouseLeft);
        RunFrame();
    }
    void Click(float y) {
        Press(y);
        Release();
    }
    // Aims at the item's middle, less the scrolled distance: item 7 at scroll position 100 is
    // clicked at 150 - 100 = 50. The item must be in the visible part. The keys stay down past the
    // release, because that is when an item is selected.
    void ClickItem(int index, std::initializer_list<KeyCode> held = {}) {
        for (const KeyCode key : held) Input::Press(key);
        Click((static_cast<float>(index) + 0.5f) * ItemHeight - list->scrollPosition.y);
        for (const KeyCode key : held) Input::Release(key);
        RunFrame();
    }

    // Keeps the order of selectedItems, which the tests compare too. The indices are a copy, so a
    // caller may change the selection while walking through them. In the mode a list starts with,
    // selectedItems throws.
    std::vector<int> Selected() const {
        std::vector<int> indices;
        for (const auto& item : list->selectedItems()) indices.push_back(list->items().IndexOf(*item));
        return indices;
    }
    std::string Heard() { return std::exchange(host.heard, ""); }

    ManualClock clock;
    Host& host = Object::Make().Add<Host>();
    Ref<ListBox> list;
};

// When scrolled by 60, the point 50 is 110 in the content, in item 5. The point 110 would be 170,
// in item 8, but only 100 are visible.
TEST_F(ListBoxTest, AClickSelectsWhatIsSeenUnderIt) {
    Click(50);
    EXPECT_EQ(list->selectedIndex(), 2);
    EXPECT_TRUE(list->isFocused());
    list->scrollPosition.y = 60;
    RunFrame();
    Click(50);
    EXPECT_EQ(list->selectedIndex(), 5);
    Click(110); // the next item is cut off at this point
    EXPECT_EQ(list->selectedIndex(), 5);

    // This is the interface's point (110, 55), in the window's title. As Input's y grows upwards,
    // the drag takes the window 40 to the right and 30 up. The click that follows has to find the
    // list at its new place, where 10 + 60 = 70 is in item 3.
    const Vector2 title(110, 300 - 55);
    Input::MoveMouse(title);
    RunFrame();
    Input::Press(KeyCode::MouseLeft);
    RunFrame();
    Input::MoveMouse(title + Vector2(40, 30));
    RunFrame();
    Release();
    EXPECT_EQ(host.frame->position(), Rect(140, 20, 200, 200));
    Click(10);
    EXPECT_EQ(list->selectedIndex(), 3);

    list->setPadding(10);
    list->scrollPosition.y = 0;
    RunFrame();
    Click(9);
    EXPECT_EQ(list->selectedIndex(), 3);
    Click(11);
    EXPECT_EQ(list->selectedIndex(), 0);

    list->setEnabled(false);
    Click(50);
    EXPECT_EQ(list->selectedIndex(), 0);
}

// Pressing alone selects nothing. From 30 to 39 is less than half of an item's height and still a
// click; from 50 to 61 is too far, so letting go changes nothing.
TEST_F(ListBoxTest, OneIsSelectedWhenItIsLetGo) {
    Press(30);
    EXPECT_EQ(list->selectedIndex(), -1);
    MoveMouse(39);
    Release();
    EXPECT_EQ(list->selectedIndex(), 1);
    EXPECT_EQ(Heard(), "change ");

    Press(50);
    MoveMouse(61); // more than half of an item's height
    Release();
    EXPECT_EQ(list->selectedIndex(), 1);
    EXPECT_EQ(Heard(), "");
}

TEST_F(ListBoxTest, AFingerScrolls) {
    Input::PutFinger(0, ToScreen(50));
    RunFrame();
    Input::MoveFinger(0, ToScreen(20));
    RunFrame();
    EXPECT_EQ(list->scrollPosition.y, 30);
    Input::MoveFinger(0, ToScreen(50));
    RunFrame();
    Input::LiftFinger(0);
    RunFrame();
    EXPECT_EQ(list->scrollPosition.y, 0);
    EXPECT_EQ(list->selectedIndex(), -1); // although the list has returned to its start

    Input::PutFinger(0, ToScreen(50));
    RunFrame();
    // A movement of 3 still counts as a click, yet it scrolls too. This is why the position is 3
    // at the end.
    Input::MoveFinger(0, ToScreen(47));
    RunFrame();
    Input::LiftFinger(0);
    RunFrame();
    EXPECT_EQ(list->selectedIndex(), 2);

    Input::PutFinger(0, {390, 290}); // outside the list
    RunFrame();
    Input::MoveFinger(0, {390, 250});
    RunFrame();
    EXPECT_EQ(list->scrollPosition.y, 3);
}

// Clicking an unselected item raises only the change. A click takes three frames, 0.06 seconds, so
// the next one makes a double click unless 0.5 seconds pass between them. After a double click the
// counting starts again.
TEST_F(ListBoxTest, ClicksOnTheSelectedItem) {
    Click(10);
    Click(10);
    EXPECT_EQ(Heard(), "change double ");
    Click(10);
    Click(10);
    EXPECT_EQ(Heard(), "click double ");
    Click(10);
    RunFrame(0.5);
    Click(10);
    EXPECT_EQ(Heard(), "click click ");
}

// In Multiple a click adds or removes an item; in Extended a plain click selects it alone. Shift
// selects from the clicked item to the start, so a click on 4 with 1 selected gives 4, 3, 2, 1,
// and without a start it does nothing.
TEST_F(ListBoxTest, PressesOnSeveral) {
    using enum SelectionMode;
    constexpr KeyCode Shift = KeyCode::LeftShift, Control = KeyCode::LeftControl, Alt = KeyCode::LeftAlt;
    const struct {
        SelectionMode mode;
        std::vector<int> before; // the items clicked before
        int item;
        std::initializer_list<KeyCode> held;
        std::vector<int> after;
        const char* heard;
    } cases[] = {
        {Multiple, {1, 3}, 0, {}, {1, 3, 0}, "change "},         {Multiple, {1, 3}, 1, {}, {3}, "change "},
        {Extended, {1, 4}, 2, {Shift}, {2, 3, 4}, "change "}, // the item after it is used as the start
        {Extended, {1}, 4, {Shift}, {4, 3, 2, 1}, "change "},    {Extended, {}, 4, {Shift}, {}, ""},
        {Extended, {1, 4}, 1, {Control}, {4}, "change "},        {Extended, {1, 4}, 1, {}, {1}, "change "},
        {Extended, {1, 4}, 2, {Shift, Control}, {2}, "change "}, {Extended, {1}, 1, {Alt}, {1}, ""},
    };
    for (const auto& each : cases) {
        // In Multiple a second click removes an item, so clicking whatever is selected empties the
        // selection. Heard is called before the tested click to drop the events of this
        // preparation.
        list->selectionMode = Multiple;
        for (const int index : Selected()) ClickItem(index);
        for (const int index : each.before) ClickItem(index);
        list->selectionMode = each.mode;
        Heard();
        ClickItem(each.item, each.held);
        const size_t number = static_cast<size_t>(&each - cases);
        EXPECT_EQ(Selected(), each.after) << number;
        EXPECT_EQ(Heard(), each.heard) << number;
    }
}

// At either end the selection stays, but the key still counts as taken. With nothing selected, Up
// and Down choose the first item, End the last and Home none.
TEST_F(ListBoxTest, KeysMoveTheSelection) {
    using enum KeyCommand;
    const struct {
        int before;
        KeyCommand key;
        int after;
        bool isTaken = true;
    } cases[] = {{-1, Up, 0},  {-1, Down, 0}, {-1, Home, -1}, {-1, End, 9}, {4, Up, 3},          {4, Down, 5},
                 {9, Down, 9}, {0, Up, 0},    {4, Home, 0},   {4, End, 9},  {4, Left, 4, false}, {4, Enter, 4, false}};
    for (const auto& each : cases) {
        list->setSelectedIndex(each.before);
        EXPECT_EQ(list->HandleCommand({each.key}), each.isTaken);
        EXPECT_EQ(list->selectedIndex(), each.after);
    }
    EXPECT_TRUE(list->isFocused());

    // The scroll position carries over between calls, so their order matters. Item 5 ends at 120
    // and needs 120 - 100 = 20, item 9 ends at 200 and needs 100, and item 2 begins at 40.
    const auto scrolled = [&](int from, KeyCommand key) {
        list->setSelectedIndex(from);
        list->HandleCommand({key});
        RunFrame();
        return list->scrollPosition.y;
    };
    EXPECT_EQ(scrolled(0, Down), 0);
    EXPECT_EQ(scrolled(4, Down), 20); // scrolls until the item's end is visible
    EXPECT_EQ(scrolled(4, End), 100);
    EXPECT_EQ(scrolled(3, Up), 40); // scrolls until its beginning is visible
    list->autoScroll = false;
    EXPECT_EQ(scrolled(1, Home), 40);

    list->setOrientation(Orientation::Horizontal);
    EXPECT_FALSE(list->HandleCommand({Down}));
    EXPECT_TRUE(list->HandleCommand({Right}));
}

// From {1, 3}, Up goes on from 1 and Down from 3. Home and End are refused when two items or none
// are selected.
TEST_F(ListBoxTest, KeysWithShiftAddItems) {
    using enum KeyCommand;
    const struct {
        std::vector<int> before;
        KeyCommand key;
        std::vector<int> after;
        bool isTaken = true;
    } cases[] = {{{1, 3}, Down, {1, 3, 4}},
                 {{1, 3}, Up, {1, 3, 0}},
                 {{0}, Up, {0}},
                 {{}, Down, {}},
                 {{2}, Home, {2, 1, 0}},
                 {{0}, Home, {0}},
                 {{4}, End, {4, 5, 6, 7, 8, 9}},
                 {{1, 3}, End, {1, 3}, false},
                 {{}, Home, {}, false},
                 {{2}, Enter, {2}, false}};
    list->selectionMode = SelectionMode::Multiple;
    for (const auto& each : cases) {
        for (const int index : Selected()) {
            // Items from 5 on are out of sight at position 0. The case with End leaves such items
            // selected, and they must be clicked to remove them.
            list->scrollPosition.y = index > 4 ? 100 : 0;
            RunFrame();
            ClickItem(index);
        }
        list->scrollPosition.y = 0;
        RunFrame();
        for (const int index : each.before) ClickItem(index);
        Heard();
        EXPECT_EQ(list->HandleCommand({.key = each.key, .shift = true}), each.isTaken);
        EXPECT_EQ(Selected(), each.after);
        EXPECT_EQ(Heard(), each.after == each.before ? "" : "change ");
        EXPECT_FALSE(list->HandleCommand({each.key}));
    }

    // The last case left item 2 selected. The key arrives while the selection still refers to it,
    // and the next frame reports one change.
    list->items().Remove(list->items()[2]);
    list->HandleCommand({.key = Enter, .shift = true}); // before the list has noticed that the item was removed
    RunFrame();
    EXPECT_EQ(Heard(), "change ");
}

// An index past the end becomes the last one and a foreign item is ignored, so one change is
// heard. Removing item 0 shifts the selection from 9 to 8 without an event, because the same item
// stays selected.
TEST_F(ListBoxTest, TheSelectionFollowsTheItems) {
    EXPECT_THROW(list->selectedItems(), InvalidOperation);
    list->setSelectedIndex(99);
    EXPECT_EQ(list->selectedIndex(), 9);
    Label stranger;
    list->setSelectedItem(&stranger);
    EXPECT_EQ(Heard(), "change ");
    list->items().Remove(list->items()[0]);
    RunFrame();
    EXPECT_EQ(list->selectedIndex(), 8);
    EXPECT_EQ(Heard(), "");
    list->items().Clear();
    RunFrame();
    EXPECT_EQ(list->selectedItem(), nullptr);
    EXPECT_EQ(Heard(), "change ");
    list->setSelectedIndex(0);
    EXPECT_FALSE(list->HandleCommand({KeyCommand::Down}));
    EXPECT_EQ(Heard(), "");
}

} // namespace
