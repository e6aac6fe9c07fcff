// Tests the frames of the developers' interface: mouse, keys, focus and menus.
#include "framework/ui/gui/Frame.h"

#include "engine/developer/DeveloperControls.h"
#include "framework/ui/gui/Window.h"
#include "framework/ui/gui/panels/GridSplitter.h"
#include "framework/ui/gui/panels/ScrollView.h"
#include "tests/engine/developer/DeveloperTest.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;

namespace {

// Records the clicks of the screen's own button, and its events.
class Key : public FocusableControl {
public:
    // Counted from the answer of the screen's button in Render, while the string below is filled
    // by the control's own events. Tests compare the two ways.
    int clicks = 0;
    std::string heard;
    // If true, the key press is marked as handled and does not go on to the frame.
    bool takesKeys = false;

    Key() {
        // Both kinds of events are asked for here, since the handlers below record them.
        wantsMouseEvents = wantsKeyEvents = true;
        mouseEnter.Add(this, &Key::Enter);
        mouseLeave.Add(this, &Key::Leave);
        mouseDown.Add(this, &Key::Down);
        keyDown.Add(this, &Key::KeyPressed);
    }

protected:
    void Render() override {
        // Must come before the button, which gets the control's name by this; the focus of the
        // screen is compared by that name.
        NameNext();
        if (DeveloperControls::Button(renderArea(), {name, {}, ""})) ++clicks;
    }

private:
    void Enter(BaseControl&, MouseEventArgs&) { heard += "enter "; }
    void Leave(BaseControl&, MouseEventArgs&) { heard += "leave "; }
    void Down(BaseControl&, MouseClickEventArgs&) { heard += "down "; }
    void KeyPressed(BaseControl&, KeyEventArgs& args) {
        heard += "key ";
        args.handled = takesKeys;
    }
};

class Host : public Component {
public:
    // The host shares ownership, so references from MakeFrame hold until this list is cleared.
    std::vector<std::shared_ptr<Frame>> frames;
    int keys = 0; // key presses that no control has used

    void FrameStep() override {
        for (const auto& frame : frames) frame->Update();
    }
    void DeveloperStep() override {
        for (const auto& frame : frames) frame->OnGUI();
    }
    void CountKey(Frame&, KeyEventArgs&) { ++keys; }
};

class FrameTest : public DeveloperTest {
protected:
    // The kind is a template parameter so that a Window can be made in the same way as a Frame.
    template <class Kind = Frame>
    Kind& MakeFrame(const Rect& place = {0, 0, 400, 300}) {
        const auto frame = std::make_shared<Kind>("Frame");
        frame->setPosition(place);
        host.frames.push_back(frame);
        return *frame;
    }
    static Key& AddKey(BaseControlCollection& controls, const Rect& place, const std::string& name = "Key") {
        Key& key = controls.Add<Key>();
        key.name = name;
        key.setPosition(place);
        return key;
    }
    // The key is down for one frame and up for the next, so another Press of the same key starts
    // anew.
    static void Press(KeyCode key) {
        Input::Press(key);
        RunFrame();
        Input::Release(key);
        RunFrame();
    }

    Host& host = Object::Make().Add<Host>();
};

TEST_F(FrameTest, AClickHitsWhatIsDrawnUnderIt) {
    auto& window = MakeFrame<Window>({100, 50, 200, 200});
    window.isDraggable = true;
    auto& canvas = window.controls().Add<CanvasPanel>();
    auto& group = canvas.controls().Add<Group>();
    // The group is 50 wide and the button in it reaches from 20 to 120, so the part from 20 to 50
    // can be seen.
    group.setPosition({10, 10, 50, 20});
    Key& cut = AddKey(group.controls(), {20, 0, 100, 20}, "Cut");
    auto& scroll = canvas.controls().Add<ScrollView>();
    scroll.setPosition({10, 40, 116, 60});
    Key& first = AddKey(scroll.controls(), {0, 0, 100, 60}, "First");
    Key& second = AddKey(scroll.controls(), {0, 60, 100, 60}, "Second");
    const auto clicks = [&] {
        // Compares a truth value with a number: a button that heard the mouse must have counted
        // exactly one click, and the others none.
        for (Key* each : {&cut, &first, &second})
            EXPECT_EQ(each->heard.find("down") != std::string::npos, each->clicks);
        for (Key* each : {&cut, &first, &second}) each->heard.clear();
        // Sets the counts back, so that the next click is judged alone.
        return std::tuple(std::exchange(cut.clicks, 0), std::exchange(first.clicks, 0),
                          std::exchange(second.clicks, 0));
    };
    RunFrame();
    // Across, this is 100 + 10 + 20, and 5 more to be inside the button.
    Click(135, 85); // the sum of the positions of the window, its title, the group and the button
    EXPECT_EQ(clicks(), std::tuple(1, 0, 0));
    // 165 - 110 = 55, which is past the group's width of 50.
    Click(165, 85); // this part of the button is cut off
    EXPECT_EQ(clicks(), std::tuple(0, 0, 0));
    Click(115, 115);
    EXPECT_EQ(clicks(), std::tuple(0, 1, 0));
    // Scrolls by the height of the first button, so the second one lies under the same point.
    scroll.scrollPosition.y = 60;
    RunFrame();
    Click(115, 115);
    EXPECT_EQ(clicks(), std::tuple(0, 0, 1));

    // Grips the title and moves it by -50 and -30, which takes the window from (100, 50) to (50,
    // 20). The points clicked below are shifted by the same amount.
    Drag({110, 55}, {60, 25});
    EXPECT_EQ(window.position(), Rect(50, 20, 200, 200));
    Click(85, 55);
    EXPECT_EQ(clicks(), std::tuple(1, 0, 0));
    for (const bool waits : {false, true}) { // true: the control handles its events when it is drawn
        scroll.isInScrollView = waits;
        Click(65, 85);
        EXPECT_EQ(clicks(), std::tuple(0, 0, 1));
    }
}

TEST_F(FrameTest, AControlHearsTheMouseComeAndGo) {
    Frame& frame = MakeFrame();
    auto& canvas = frame.controls().Add<CanvasPanel>();
    Key& below = AddKey(canvas.controls(), {10, 10, 100, 20});
    Key& above = AddKey(canvas.controls(), {60, 10, 100, 20});
    // Begins outside both buttons, so that the next move is an entry.
    MoveMouse(200, 200);
    MoveMouse(20, 20);
    // Moving on within the button must not raise a second entry.
    MoveMouse(30, 20);
    MoveMouse(20, 200);
    EXPECT_EQ(below.heard, "enter leave ");
    EXPECT_EQ(above.heard, "");
    // Disabling the panel also disables the buttons in it: they hear nothing, count nothing and
    // are drawn faintly.
    canvas.setEnabled(false);
    Click(20, 20);
    EXPECT_EQ(below.heard, "enter leave ");
    EXPECT_EQ(below.clicks, 0);
    EXPECT_LT(DeveloperScreen::shapes().front().color.a, 0.5f);
    EXPECT_FALSE(below.isEnabled());
}

TEST_F(FrameTest, KeysGoToTheFocusAndThenToTheFrame) {
    Frame& frame = MakeFrame();
    frame.keyDown.Add(&host, &Host::CountKey);
    auto& canvas = frame.controls().Add<CanvasPanel>();
    const int order[] = {9, 1, 5, 1};
    std::vector<Key*> keys;
    for (const int index : order) {
        keys.push_back(&AddKey(canvas.controls(), {0, 0, 10, 10}, "Key " + std::to_string(keys.size())));
        keys.back()->tabIndex = index;
    }
    // Needs a focused control, so the checks for no focus below read the pointer itself.
    const auto focused = [&] { return frame.focusedControl()->tabIndex; };
    frame.NextTab();
    EXPECT_TRUE(keys[1]->isFocused()); // the first of two with the same index
    // Goes back from the lowest index round to the highest, and the next step forward comes round
    // again.
    frame.PreviousTab();
    EXPECT_EQ(focused(), 9);
    frame.NextTab();
    EXPECT_EQ(focused(), 1);
    keys[2]->setEnabled(false);
    // Goes from 1 to 9: the key with 5 is disabled, and the second key with 1 is passed over as
    // well.
    EXPECT_TRUE(frame.HandleCommand({KeyCommand::Right}, true));
    EXPECT_EQ(focused(), 9);
    EXPECT_FALSE(frame.HandleCommand({KeyCommand::Tab}, false));

    // The screen takes over the focus of the frame when it is drawn.
    RunFrame();
    EXPECT_EQ(DeveloperControls::focused(), "Key 0");
    keys[0]->isInScrollView = true;
    // The focused key hears the press but does not mark it as handled, so the frame hears it too.
    Press(KeyCode::F1);
    EXPECT_EQ(keys[0]->heard, "key ");
    EXPECT_EQ(host.keys, 1);
    keys[0]->takesKeys = true;
    Press(KeyCode::F1);
    EXPECT_EQ(host.keys, 1);

    // A name that no control has takes the focus away.
    frame.FocusControl("Nobody");
    EXPECT_EQ(frame.focusedControl(), nullptr);
    frame.FocusControl("Key 3");
    // The pointers in the list of keys must not be used after this.
    canvas.controls().Clear();
    EXPECT_EQ(frame.focusedControl(), nullptr); // the focused control was removed
    // With no focus the press goes straight to the frame.
    Press(KeyCode::F1);
    EXPECT_EQ(host.keys, 2);
}

// Removes all controls from its panel at each event.
class Closer : public FocusableControl {
public:
    // The flag belongs to the test and outlives the control, so it can still be read after the
    // control is destroyed.
    explicit Closer(bool& isThere) : isThere_(isThere) { isThere_ = true; }
    ~Closer() override { isThere_ = false; }

    bool HandleCommand(const UICommand&) override { return Close(); }
    void HandleEvent(DeveloperEvent&) override { Close(); }

protected:
    void Render() override {}

private:
    bool Close() {
        // Taken before the panel is cleared, because the member could not be read if this object
        // were destroyed by it.
        bool& isThere = isThere_;
        dynamic_cast<Panel&>(*parent()).controls().Clear();
        // The frame has to keep the control alive until its handler returns, even though the panel
        // has let go of it.
        EXPECT_TRUE(isThere) << "it is gone while it is at work";
        return true;
    }

    bool& isThere_;
};

TEST_F(FrameTest, AHandlerMayRemoveTheFocusedControl) {
    Frame& frame = MakeFrame();
    bool isThere = false;
    frame.FocusControl(frame.controls().Add<Closer>(isThere));
    // The first control is removed in a command and the second in an event. Both times it must be
    // gone once the call is over.
    EXPECT_TRUE(frame.HandleCommand({KeyCommand::Enter}, false));
    EXPECT_FALSE(isThere);
    frame.FocusControl(frame.controls().Add<Closer>(isThere));
    MoveMouse(10, 10);
    EXPECT_FALSE(isThere);
}

class Notes : public Key, public IContextMenu {
public:
    Vector2 shownAt;

    // The control serves as its own menu and records the place where it is shown.
    IControl* owner() const override { return nullptr; }
    void Show(IControl& /*control*/, const Vector2& position) override { shownAt = position; }
};

TEST_F(FrameTest, AContextMenuOpensWhereTheControlIsSeen) {
    auto& canvas = MakeFrame().controls().Add<CanvasPanel>();
    auto& scroll = canvas.controls().Add<ScrollView>();
    scroll.setPosition({10, 10, 116, 60});
    auto& notes = scroll.controls().Add<Notes>();
    // In the view, which covers 10 to 70 on the screen, only the strip from 60 to 70 shows this
    // control at first.
    notes.setPosition({0, 50, 100, 50});
    // The menu has to open even for a control that does not want mouse events.
    notes.wantsMouseEvents = false;
    notes.contextMenu = &notes;
    const auto openAt = [&](float x, float y) {
        MoveMouse(x, y);
        Press(KeyCode::MouseRight);
        // Sets the place back to zero, which then means that no menu was opened.
        return std::exchange(notes.shownAt, Vector2::Zero);
    };
    EXPECT_EQ(openAt(20, 50), Vector2::Zero);
    EXPECT_EQ(openAt(20, 65), Vector2(20, 65));
    scroll.scrollPosition.y = 40;
    // The point is 40 below the top of the view, and with the scrolling 80 down in the content, so
    // it hits the control. The place shown is 50 + 40 = 90.
    EXPECT_EQ(openAt(20, 50), Vector2(20, 90)); // relative to the scrolled content
    EXPECT_EQ(notes.heard, "");
    notes.isInScrollView = true; // handles its events when it is drawn, with the same result
    EXPECT_EQ(openAt(20, 50), Vector2(20, 90));
}

TEST_F(FrameTest, CommandsComeFromKeys) {
    // Left goes before Escape when both are held. Shift alone counts as input though it gives no
    // command, while Alt alone does not count.
    const struct {
        std::vector<KeyCode> held;
        KeyCommand key;
        bool isSome;
    } cases[] = {
        {{KeyCode::Escape, KeyCode::Left}, KeyCommand::Left, true},
        {{KeyCode::Escape}, KeyCommand::Cancel, true},
        {{KeyCode::LeftAlt}, KeyCommand::None, false},
        {{KeyCode::RightShift}, KeyCommand::None, true},
        {{KeyCode::KeypadEnter, KeyCode::LeftControl}, KeyCommand::Enter, true},
    };
    MoveMouse(30, 40);
    for (const auto& each : cases) {
        for (const KeyCode key : each.held) Input::Press(key);
        RunFrame();
        UICommand command;
        // The difference of the pointers is the number of the case, for the message.
        EXPECT_EQ(command.GetDefaultInput(), each.isSome) << &each - cases;
        EXPECT_EQ(command.key, each.key) << &each - cases;
        EXPECT_EQ(command.mousePosition, Vector2(30, 40));
        // Released and followed by a frame, so that the next case does not see these keys.
        for (const KeyCode key : each.held) Input::Release(key);
        RunFrame();
    }
}

TEST_F(FrameTest, ASplitterSharesOutTheColumns) {
    const struct {
        float minimum; // the minimum width of the last column
        float to;
        std::vector<float> widths;
    } cases[] = {{0, 170, {120, 10, 80}}, {90, 170, {110, 10, 90}}, {0, 350, {100, 10, 100}}};
    for (const auto& each : cases) {
        Frame& frame = MakeFrame({50, 0, 210, 300});
        ColumnDefinitionCollection& columns = frame.grid().columnDefinitions();
        columns.Add(1, GridUnitType::Star);
        columns.Add(10);
        columns.Add(1, GridUnitType::Star);
        columns[2].setMinLength(each.minimum);
        auto& splitter = frame.controls().Add<GridSplitter>();
        splitter.orientation = Orientation::Vertical;
        splitter.setColumn(1);
        RunFrame();
        Drag({149, 100}, {each.to - 1, 100}); // begins beside the splitter's bar
        // Lays out the columns anew, as the widths are read from the layout.
        RunFrame();
        std::vector<float> widths;
        for (size_t i = 0; i < 3; ++i) widths.push_back(std::round(columns[i].renderLength));
        EXPECT_EQ(widths, each.widths) << each.minimum;
        EXPECT_FALSE(frame.IsPrecedenceEvent(splitter));
        // Removes this frame, so that it does not lie under the frame of the next case.
        host.frames.clear();
    }

    CanvasPanel canvas;
    EXPECT_THROW(canvas.controls().Add<GridSplitter>(), InvalidOperation);
    // The refused splitter must not stay behind in the collection.
    EXPECT_EQ(canvas.controls().count(), 0u);
}

TEST_F(FrameTest, ASplitterWithoutRoomChangesNothing) {
    Frame& frame = MakeFrame();
    RowDefinitionCollection& rows = frame.grid().rowDefinitions();
    // The fixed row takes the full height of 300, so nothing is left for the two that share the
    // rest.
    rows.Add(300);
    for (int i = 0; i < 2; ++i) rows.Add(1, GridUnitType::Star);
    auto& inner = frame.controls().Add<GridPanel>();
    // The rows have nothing in them but a splitter of height 0, so there is no length to share
    // out.
    for (int i = 0; i < 3; ++i) inner.rowDefinitions().Add(GridLength::Auto);
    auto& splitter = inner.controls().Add<GridSplitter>();
    splitter.SetCell(1, 0);
    splitter.setHeight(0);
    RunFrame();
    Drag({100, 1}, {100, 30});
    // The rows must stay automatic and not be turned into fixed lengths by the drag.
    for (size_t i = 0; i < 3; ++i) EXPECT_TRUE(inner.rowDefinitions()[i].length().isAuto());
}

} // namespace
