// Tests buttons and text fields with mouse and keys.
#include "engine/developer/DeveloperScreen.h"
#include "framework/text/ITextConverter.h"
#include "framework/ui/gui/DynamicFontSize.h"
#include "framework/ui/gui/Frame.h"
#include "framework/ui/gui/controls/Button.h"
#include "framework/ui/gui/controls/StrokeLable.h"
#include "framework/ui/gui/controls/TextFields.h"
#include "framework/ui/gui/controls/ToggleButton.h"
#include "framework/ui/gui/panels/Panels.h"
#include "tests/engine/developer/DeveloperTest.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;

namespace {

// Draws controls of a column in a frame, drives them with simulated clicks, typed text and key
// commands, and checks what they report. The handlers of the host append words to one string, so a
// test sees both the number and the order of the events; other results are read from the controls
// or from the shapes of the last drawn frame. A control needs a drawn frame before a click can
// find its place, so adding one runs a frame. The font size test needs no control and sets the
// display size itself.
class Host : public Component {
public:
    std::shared_ptr<Frame> frame = std::make_shared<Frame>("Frame");
    std::string heard;

    void DeveloperStep() override { frame->OnGUI(); }

    void Down(BaseControl& /*sender*/) { heard += "down "; }
    void Repeat(BaseControl& /*sender*/) { heard += "repeat "; }
    void Up(BaseControl& /*sender*/) { heard += "up "; }
    void Click(BaseControl& /*sender*/) { heard += "click "; }
    // Goes from the interface to the control and on to its panel, and removes the sender together
    // with its neighbours. A reference cast throws if the object is of another type.
    void Clear(IToggleButton& button) {
        dynamic_cast<Panel&>(*dynamic_cast<BaseControl&>(button).parent()).controls().Clear();
    }
};

// The controls are in a column, and each is 20 high.
class ButtonsTest : public DeveloperTest {
protected:
    ButtonsTest() { host.frame->setPosition({0, 0, 400, 300}); }

    template <class T>
    T& Add() {
        auto& made = column.controls().Add<T>();
        made.setHeight(20);
        // Counted after the control was added, so the first is "Control 1".
        made.name = "Control " + std::to_string(column.controls().count());
        // Gives the control its render area, from which Click takes the middle.
        RunFrame();
        return made;
    }
    // Hides the inherited Click, so the call inside has to name DeveloperTest.
    static void Click(const BaseControl& control, int frames = 1) {
        const Vector2 middle = control.renderArea().center();
        DeveloperTest::Click(middle.x, middle.y, frames);
    }
    static void Type(const std::string& text) {
        Input::Type(text);
        RunFrame();
    }

    // Must stay above the column, whose initialiser uses the frame of the host. Both exist before
    // the constructor sets the position.
    Host& host = Object::Make().Add<Host>();
    StackPanel& column = host.frame->controls().Add<StackPanel>();
};

TEST_F(ButtonsTest, AHeldButtonWorksOn) {
    auto& held = Add<RepeatButton>();
    held.down.Add(&host, &Host::Down);
    held.repeat.Add(&host, &Host::Repeat);
    held.up.Add(&host, &Host::Up);
    Click(held);
    EXPECT_EQ(host.heard, "down repeat repeat up "); // one repeat for the event of the press, and one for the drawing
    host.heard.clear();
    // Enter and two Left commands give one press, one repeat and one release together. The second
    // Left finds nothing left to end and is not used.
    EXPECT_TRUE(held.HandleCommand({KeyCommand::Enter}));
    EXPECT_TRUE(held.HandleCommand({KeyCommand::Left}));
    EXPECT_FALSE(held.HandleCommand({KeyCommand::Left}));
    EXPECT_EQ(host.heard, "down repeat up ");

    auto& button = Add<Button>();
    button.click.Add(&host, &Host::Click);
    host.heard.clear();
    Click(button);
    EXPECT_TRUE(button.HandleCommand({KeyCommand::Enter}));
    EXPECT_FALSE(button.HandleCommand({KeyCommand::Left}));
    EXPECT_EQ(host.heard, "click click ");
}

TEST_F(ButtonsTest, OfAGroupOneIsChecked) {
    const auto group = std::make_shared<ToggleButtonGroup>();
    ToggleButton* buttons[] = {&Add<ToggleButton>(), &Add<ToggleButton>(), &Add<ToggleButton>()};
    for (ToggleButton* each : buttons) each->setGroup(group);
    const auto checked = [&] {
        std::string all;
        for (const ToggleButton* each : buttons) all += each->isChecked() ? 'x' : '-';
        return all;
    };
    buttons[0]->setChecked(true);
    // Checking the second unchecks the first, and a further click on the checked one does not
    // uncheck it.
    Click(*buttons[1]);
    EXPECT_EQ(checked(), "-x-");
    Click(*buttons[1]);
    EXPECT_EQ(checked(), "-x-");
    // In a group of its own the first no longer affects the second, so both are checked.
    buttons[0]->setGroup(std::make_shared<ToggleButtonGroup>());
    Click(*buttons[0]);
    EXPECT_EQ(checked(), "xx-");
    // Without a group a button can be unchecked again, here by Enter.
    buttons[1]->setGroup(nullptr);
    EXPECT_TRUE(buttons[1]->HandleCommand({KeyCommand::Enter}));
    EXPECT_EQ(checked(), "x--");
}

TEST_F(ButtonsTest, AHandlerMayClearThePanelOfAGroup) {
    const auto group = std::make_shared<ToggleButtonGroup>();
    auto &first = Add<ToggleButton>(), &second = Add<ToggleButton>();
    for (ToggleButton* each : {&first, &second}) each->setGroup(group);
    // Checked before the handlers are attached, so this is not heard.
    first.setChecked(true);
    first.unchecked.Add(&host, &Host::Clear);
    first.changed.Add(&host, &Host::Click);
    // The group unchecks the first button, whose handler empties the panel in the middle of the
    // change. Afterwards the test reads just the column and the host, as the buttons may be gone.
    Click(second);
    EXPECT_EQ(column.controls().count(), 0u);
    EXPECT_EQ(host.heard, "click ");
}

class Shouting : public Olvex::Framework::ITextConverter {
    std::string Convert(std::string_view text) override {
        std::string loud(text);
        for (char& each : loud) each = static_cast<char>(std::toupper(each));
        return loud;
    }
};

TEST_F(ButtonsTest, TextsAreTyped) {
    auto& field = Add<TextField>();
    field.textChanged.Add(&host, &Host::Click);
    field.setText("");
    Click(field);
    Type("abcdef");
    EXPECT_EQ(field.text(), "abcdef");
    EXPECT_EQ(host.heard, "click click click click click click ");
    // The converter works on the whole text, so the old letters become capitals too. Six letters
    // are there and seven are allowed, so only the "g" of "ghi" fits.
    field.converter = std::make_shared<Shouting>();
    field.maxLength = 7;
    Type("ghi");
    EXPECT_EQ(field.text(), "ABCDEFG");

    auto& password = Add<PasswordField>();
    Click(password);
    Type("xyz");
    EXPECT_EQ(password.password(), "xyz");
    const auto& shapes = DeveloperScreen::shapes();
    // The drawn text has one dot for each letter, and the password itself must not appear.
    EXPECT_TRUE(std::ranges::count(shapes, "•••", &DeveloperShape::text));
    EXPECT_FALSE(std::ranges::count(shapes, "xyz", &DeveloperShape::text));
}

TEST_F(ButtonsTest, AnOutlineIsDrawnFirst) {
    auto& label = Add<StrokeLable>();
    label.setText("Olvex");
    label.setStyle(std::make_shared<DeveloperStyle>());
    label.strokeColor = Color::Red;
    label.setStrokeThickness({2, 1, 3, 4});
    // Add has already drawn the label without these settings, so a new frame is needed.
    RunFrame();
    std::vector<Vector2> places;
    for (const DeveloperShape& shape : DeveloperScreen::shapes()) places.push_back(shape.place.min());
    // Four copies are shifted left by 2, up by 1, right by 3 and down by 4, and the text itself
    // comes last to lie on top. The four numbers differ, so swapped sides would show.
    EXPECT_EQ(places, std::vector<Vector2>({{-2, 0}, {0, -1}, {3, 0}, {0, 4}, {0, 0}}));
    EXPECT_EQ(DeveloperScreen::shapes().front().color, Color::Red);
    EXPECT_EQ(DeveloperScreen::shapes().back().color, Color::White);
}

TEST_F(ButtonsTest, LettersGrowWithTheScreen) {
    Display::SetSize(1920, 1080);
    const auto style = std::make_shared<DeveloperStyle>();
    DynamicFontSize sizes;
    sizes.Add(style, 0.05f);
    sizes.Update();
    EXPECT_EQ(sizes.factor(), 300);
    EXPECT_EQ(style->fontSize, 15);
    // 0.06 of 300 would be 18, but Update keeps 15 while the screen has the same size.
    sizes.Change(style, 0.06f);
    sizes.Update();
    EXPECT_EQ(style->fontSize, 15);
    Display::SetSize(960, 1080);
    sizes.Update();
    // The results fit a factor of a tenth of width plus height: 2040 / 10 = 204, and 0.06 of it is
    // 12.24, which becomes 12.
    EXPECT_EQ(style->fontSize, 12);
}

} // namespace
