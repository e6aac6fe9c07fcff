// Tests the controls: buttons, toggles, sliders, text fields, drop-downs and scrolled lists.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/DropDown.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/Display.h"
#include "tests/Allocations.h"
#include "tests/engine/canvas/Finger.h"

using namespace Engine;

namespace {

// Records what controls and pointers report.
class Listener : public Component, public PressTarget {
public:
    // Reports from different sources share this one list in the order in which they arrive, so a
    // test can check the order of events as well as the events themselves.
    std::vector<std::string> heard;

    void Hear() { heard.push_back("click"); }
    void HearToggle(bool on) { heard.push_back(on ? "on" : "off"); }
    // std::to_string gives six decimals, so 3 becomes "3.000000" and is heard as "3.00". The rest
    // is cut off, not rounded.
    void HearValue(float value) { heard.push_back(std::to_string(value).substr(0, 4)); }
    void HearText(const std::string& text) { heard.push_back(text); }
    void HearBegin() { heard.push_back("begins"); }
    void HearEnd() { heard.push_back("ends"); }
    void HearChoice(int index) { heard.push_back("chosen " + std::to_string(index)); }
    void HearDragEnd() { heard.push_back("drag ended"); }
    void Pressed(const Pointer& pointer) override { heard.push_back("pressed by " + std::to_string(pointer.number)); }
    void Released(const Pointer&) override { heard.push_back("released"); }

    // Leaves the list empty, so the next check sees only what has been heard since this one.
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
};

using Heard = std::vector<std::string>;

// A canvas of 1000 by 500.
class ControlsTest : public testing::Test {
protected:
    // Sets the display's size before the canvas is made. It is static and needs no member of the
    // fixture, so it can initialise the first of them.
    static Canvas& MakeCanvas() {
        Display::SetSize(1000, 500);
        return Object::Make("Canvas").Add<Canvas>();
    }
    // Makes a child with an image and the control. Both anchors are the parent's lower left
    // corner, so the place is x, y, width and height from there: {100, 100, 100, 50} reaches from
    // 100 to 200 and from 100 to 150. What is added later lies in front of its older siblings.
    template <class Control>
    static Control& Add(Object& parent, const Rect& place) {
        Object& object = parent.MakeChild();
        object.Add<Image>();
        auto& control = object.Add<Control>();
        control.rect().Set({0, 0}, {0, 0}, place.min(), place.max());
        return control;
    }

    // Members are initialised in this order, and root is taken from canvas, so canvas must stay in
    // front of it.
    Canvas& canvas = MakeCanvas();
    Object& root = canvas.object();
    Listener& listener = Object::Make().Add<Listener>();
};

// A click needs both the press and the release on the button. What the finger does between them
// doesn't matter, unless it is cancelled.
TEST_F(ControlsTest, AButtonIsClickedWhereItWasPressed) {
    auto& button = Add<Button>(root, {100, 100, 100, 50});
    button.clicked.Add(&listener, &Listener::Hear);
    Finger::Tap({110, 110});
    EXPECT_EQ(listener.Take(), Heard{"click"});
    // First the finger is pressed on the button and lifted beside it, then the other way round.
    // Neither is a click.
    Finger::Drag({110, 110}, {300, 110});
    Finger::Drag({300, 110}, {110, 110});
    EXPECT_EQ(listener.Take(), Heard());

    // One finger leaves the button and returns, while another one taps beside it.
    Input::PutFinger(0, {110, 110});
    // The second finger is lifted while the first one is away from the button. That must not end
    // the first one's press, which still becomes a click when the finger is back.
    Input::PutFinger(1, {500, 110});
    Finger::RunFrame();
    Input::MoveFinger(0, {500, 110});
    Input::LiftFinger(1);
    Finger::RunFrame();
    Input::MoveFinger(0, {110, 110});
    Input::LiftFinger(0);
    Finger::RunFrame();
    Finger::RunFrame();
    EXPECT_EQ(listener.Take(), Heard{"click"});

    // A cancelled finger is gone without a release, so there is no click although it was on the
    // button to the end.
    Input::PutFinger(0, {110, 110});
    Input::CancelFinger(0);
    Finger::RunFrame();
    Finger::RunFrame();
    Input::PutFinger(0, {110, 110});
    Finger::RunFrame();
    Add<Image>(root, {0, 0, 500, 500}); // something opens above the button
    // The finger hasn't moved, but the new image now lies under it, so the release doesn't reach
    // the button.
    Input::LiftFinger(0);
    Finger::RunFrame();
    EXPECT_EQ(listener.Take(), Heard());
}

class Dialog : public Component {
public:
    Ref<CanvasGroup> rest;

    // Runs inside the click of a button that belongs to the destroyed object. The group it then
    // switches on is on another object, which stays.
    void Close() {
        object().Destroy();
        rest->setInteractable(true); // must be possible even for a destroyed control
    }
};

// The root's group switches off what is below it, but the panel has a group that ignores its
// parents, so the button in it can still be tapped. Its click destroys the panel with the button
// itself, and the rest of the click must cope with that silently.
TEST_F(ControlsTest, ADialogMayGoWithTheButtonThatClosesIt) {
    auto& group = root.Add<CanvasGroup>();
    group.setInteractable(false);
    Object& panel = Add<Button>(root, {0, 0, 500, 500}).object();
    panel.Add<CanvasGroup>().ignoresParents = true;
    auto& dialog = panel.Add<Dialog>();
    dialog.rest = &group;
    auto& button = Add<Button>(panel, {100, 100, 100, 50});
    button.clicked.Add(&dialog, &Dialog::Close);
    // A Ref turns false once its object is destroyed, which makes it fit for this check; a plain
    // reference could not be asked.
    const Ref<Object> gone = &panel;
    // Drops older entries, so that the count at the end covers only the tap.
    Log::Forget();
    Finger::Tap(button);
    EXPECT_FALSE(gone);
    EXPECT_EQ(Log::recent().size(), 0u);
}

class MakesRoom : public Component {
public:
    Ref<Object> next;

    // Switches its own object off before the next one on, so the two buttons at one place are not
    // active together.
    void Go() {
        object().setActive(false);
        next->setActive(true);
    }
};

// Taps the same spot again and again: first "Continue", and then what has come there. Returns which tap counts for
// that, or 0.
class OneTapTooMany : public ControlsTest {
protected:
    // The first tap clicks the first button, whose listener only swaps the buttons, so it is not
    // heard and can't be the result. A result of 2 therefore means that the new button reacted to
    // the first tap it got, and 5 that it ignored taps 2, 3 and 4.
    int TapsUntilHeard(double pause, bool isCostly) {
        auto& first = Add<Button>(root, {100, 100, 100, 50});
        auto& next = Add<Button>(root, {100, 100, 300, 50});
        auto& leaving = first.object().Add<MakesRoom>();
        leaving.next = &next.object();
        first.clicked.Add(&leaving, &MakesRoom::Go);
        next.clicked.Add(&listener, &Listener::Hear);
        if (isCostly) next.object().Add<Costly>();
        next.object().setActive(false);
        for (int tap = 1; tap < 20; ++tap) {
            // Only the position of the first button is used, which still works when it is
            // inactive. Its middle is at 150, 125, and the wider next button covers that point
            // too.
            Finger::Tap(first);
            if (!listener.Take().empty()) return tap;
            for (double waited = 0; waited < pause; waited += 0.05) World::Current().RunFrame(0.05);
        }
        return 0;
    }
};

// After a pause of 0.4 a costly button ignores three taps, while one that costs nothing reacts at
// once. After 0.7 the costly one reacts at once as well.
TEST_F(OneTapTooMany, CountsOnlyForWhoHasHadTimeToLook) {
    EXPECT_EQ(TapsUntilHeard(0.4, true), 5);
    EXPECT_EQ(TapsUntilHeard(0.7, true), 2);
    EXPECT_EQ(TapsUntilHeard(0.4, false), 2);
}

// Each makes room for the other one. Only what costs something and was bought in the same beat is heard at once.
TEST_F(ControlsTest, WhoBuysByTurnsIsHeldUpOnlyOnceUnlessHeTapsSomethingElseBetween) {
    // If both cost something, only taps 2, 3 and 4 are lost: 1 + 16 = 17 clicks. If only the first
    // does, 8 fits three lost taps each time it returns, with clicks at taps 1, 2, 6, 7, 11, 12,
    // 16 and 17.
    for (const auto& [isOtherCostly, clicks] : {std::pair(true, 17u), std::pair(false, 8u)}) {
        Button* const buttons[] = {&Add<Button>(root, {100, 100, 100, 50}), &Add<Button>(root, {100, 100, 100, 50})};
        for (const int each : {0, 1}) {
            auto& leaving = buttons[each]->object().Add<MakesRoom>();
            leaving.next = &buttons[1 - each]->object();
            buttons[each]->clicked.Add(&leaving, &MakesRoom::Go);
            // Added after Go, so it is called when the button has already been switched off by the
            // same click. The counts rely on this call still being made.
            buttons[each]->clicked.Add(&listener, &Listener::Hear);
            if (each == 0 || isOtherCostly) buttons[each]->object().Add<Costly>();
        }
        buttons[1]->object().setActive(false);
        // A long wait before the first tap, so that the new buttons are no longer new to whoever
        // taps.
        World::Current().RunFrame(2);
        for (int tap = 0; tap < 20; ++tap) {
            Finger::Tap(*buttons[0]);
            for (int frame = 0; frame < 8; ++frame) World::Current().RunFrame(0.05);
        }
        EXPECT_EQ(listener.Take().size(), clicks);
    }
}

// The price appears 0.6 after the tap on the button below it. A tap 0.22 later is too early and is
// ignored, but the next one, after another 0.42, counts. One early tap doesn't lead to the longer
// hold-up of somebody who taps on and on.
TEST_F(ControlsTest, WhoLooksAndThenTapsAMomentTooEarlyNeedsOnlyOneMoreTap) {
    auto& first = Add<Button>(root, {100, 100, 100, 50});
    auto& price = Add<Button>(root, {100, 100, 100, 50});
    price.object().Add<Costly>();
    price.clicked.Add(&listener, &Listener::Hear);
    price.object().setActive(false);
    Finger::Tap(first);
    World::Current().RunFrame(0.6);
    price.object().setActive(true);
    for (const auto& [pause, heard] : {std::pair(0.2, Heard()), std::pair(0.4, Heard{"click"})}) {
        // Takes up the frame in which the price first appears, so that the pause itself is time in
        // which it can be seen.
        World::Current().RunFrame(0.02);
        World::Current().RunFrame(pause);
        Finger::Tap(price);
        EXPECT_EQ(listener.Take(), heard) << pause;
    }
}

// "Back" with one thumb, and with the other one a price that the leaving page still covers.
TEST_F(ControlsTest, WhoTapsALeavingPageMeansWhatComesThereUnlessHeHasTappedSomethingElseInItsPlace) {
    // The page is added later and is larger, so it covers the price until it is destroyed.
    auto& price = Add<Button>(root, {100, 100, 100, 50});
    price.object().Add<Costly>();
    price.clicked.Add(&listener, &Listener::Hear);
    for (const bool isSamePlace : {false, true}) {
        Object& page = Add<CanvasGroup>(root, {0, 0, 500, 500}).object();
        auto& back = Add<Button>(page, {isSamePlace ? 100.0f : 300.0f, 100, 100, 50});
        World::Current().RunFrame(2);
        Finger::Tap(back);
        // The page stays in front and still takes taps, but does nothing with them. So the next
        // tap, at the price's place, ends at the page.
        page.Need<CanvasGroup>().setInteractable(false);
        World::Current().RunFrame(0.2);
        Finger::Tap(price);
        page.Destroy();
        World::Current().RunFrame(0.02);
        World::Current().RunFrame(0.4);
        Finger::Tap(price);
        // The bool becomes the expected number of clicks. With "Back" at x = 300 the tap on the
        // leaving page was the first one at the price's place, so the later tap buys: 1. With
        // "Back" at x = 100 the same spot had been tapped before, and the later tap is ignored: 0.
        EXPECT_EQ(listener.Take().size(), !isSamePlace) << isSamePlace;
    }
}

TEST_F(ControlsTest, NobodyCanMeanWhatHasOnlyJustAppeared) {
    auto& button = Add<Button>(root, {100, 100, 100, 50});
    button.clicked.Add(&listener, &Listener::Hear);
    // Introducing the root is enough for the button below it.
    Pointers::Introduce(root);
    World::Current().RunFrame(1); // its first picture took long, and he taps before he sees it
    Finger::Tap(button);
    EXPECT_EQ(listener.Take(), Heard());
    World::Current().RunFrame(0.3);
    Finger::Tap(button);
    EXPECT_EQ(listener.Take(), Heard{"click"});
}

TEST_F(ControlsTest, TheMouseDoesWhatAFingerDoes) {
    auto& button = Add<Button>(root, {100, 100, 100, 50});
    // Without a fade the tint is final after one frame. Otherwise the checks below would meet a
    // mixed colour.
    button.setColors({.highlighted = Color::Blue, .pressed = Color::Red, .fadeTime = 0});
    button.clicked.Add(&listener, &Listener::Hear);
    const Image& image = *button.Find<Image>();
    Input::MoveMouse({110, 110});
    Finger::RunFrame();
    EXPECT_EQ(image.tint(), Color::Blue);
    Input::Press(KeyCode::MouseLeft);
    Finger::RunFrame();
    EXPECT_EQ(image.tint(), Color::Red);
    Input::Release(KeyCode::MouseLeft);
    // The mouse is released and moved away within one frame. The release still counts where the
    // mouse was before, so the button is clicked.
    Input::MoveMouse({500, 110});
    Finger::RunFrame();
    EXPECT_EQ(listener.Take(), Heard{"click"});
    Finger::RunFrame();
    EXPECT_EQ(image.tint(), Color::White);
}

TEST_F(ControlsTest, WhatIsNotInteractableTakesTapsButDoesNothing) {
    Object& panel = Add<CanvasGroup>(root, {0, 0, 500, 500}).object();
    auto& group = *panel.Find<CanvasGroup>();
    // Lies exactly under the other button. If a tap fell through the one that is switched off,
    // this one would be heard.
    auto& behind = Add<Button>(panel, {100, 100, 100, 50});
    auto& button = Add<Button>(panel, {100, 100, 100, 50});
    auto& slider = Add<Slider>(panel, {100, 200, 100, 50});
    for (Button* each : {&behind, &button}) each->clicked.Add(&listener, &Listener::Hear);
    const Image& image = *button.Find<Image>();
    // Does the same round each time and returns what was heard. The slider is tapped last, so the
    // selection ends there and not at the button.
    const auto use = [&] {
        Finger::Tap(button);
        Finger::Tap(slider);
        slider.setValue(0);
        for (int i = 0; i < 10; ++i) Finger::RunFrame(); // until the colours have faded
        return listener.Take();
    };
    EXPECT_EQ(use(), Heard{"click"});
    EXPECT_EQ(image.tint(), Color::White);
    EXPECT_EQ(Selection::current(), &slider.object());
    // The button's own switch and that of the group above it must have the same effect. Each is
    // turned on again before the next one is tried.
    const std::pair<const char*, std::function<void(bool)>> switches[] = {
        {"button", [&](bool on) { button.setInteractable(on); }},
        {"group", [&](bool on) { group.setInteractable(on); }},
    };
    for (const auto& [what, set] : switches) {
        set(false);
        EXPECT_EQ(use(), Heard()) << what;
        EXPECT_EQ(image.tint(), button.colors().disabled) << what;
        set(true);
        EXPECT_EQ(use(), Heard{"click"}) << what;
        EXPECT_EQ(image.tint(), Color::White) << what;
    }
}

// The tap turns the toggle on, so setOn(true) changes nothing and is not reported. That leaves one
// "on" and one "off".
TEST_F(ControlsTest, AToggleTellsOnlyChanges) {
    auto& toggle = Add<Toggle>(root, {100, 100, 100, 50});
    toggle.changed.Add(&listener, &Listener::HearToggle);
    toggle.mark = &Add<Image>(toggle.object(), {0, 0, 10, 10});
    Finger::Tap(toggle);
    EXPECT_TRUE(toggle.mark->enabled());
    toggle.setOn(true);
    toggle.setOn(false);
    EXPECT_EQ(listener.Take(), (Heard{"on", "off"}));
    EXPECT_FALSE(toggle.mark->enabled());
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    Object& panel = Add<Image>(root, {0, 0, 500, 500}).object();
    panel.Add<ToggleGroup>();
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) toggles[i] = &Add<Toggle>(panel, {100.0f * static_cast<float>(i), 0, 50, 50});
    const auto states = [&] { return std::tuple(toggles[0]->on(), toggles[1]->on(), toggles[2]->on()); };
    toggles[0]->setOn(true);
    // Added only after the first toggle was turned on, so that this is not heard.
    toggles[0]->changed.Add(&listener, &Listener::HearToggle);
    Finger::Tap(*toggles[1]);
    EXPECT_EQ(states(), std::tuple(false, true, false));
    // A second tap on the toggle that is on doesn't turn it off, as the group would then have
    // none.
    Finger::Tap(*toggles[1]);
    EXPECT_EQ(states(), std::tuple(false, true, false));
    EXPECT_EQ(listener.Take(), Heard{"off"});
}

// The slider reaches from x = 100 to 300 for values from 1 to 5, so 50 in x are 1 in value. A tap
// at 200 is halfway and gives 1 + 0.5 * 4 = 3.
TEST_F(ControlsTest, ASliderFollowsTheFinger) {
    auto& slider = Add<Slider>(root, {100, 100, 200, 50});
    auto& handle = Add<Image>(slider.object(), {-10, 0, 20, 0}); // as high as the slider
    slider.handle = &handle.rect();
    slider.fill = &Add<Image>(slider.object(), {}).rect();
    slider.SetLimits(1, 5);
    slider.changed.Add(&listener, &Listener::HearValue);
    EXPECT_EQ(slider.value(), 1);

    Finger::Tap({200, 125});
    EXPECT_EQ(Finger::MiddleOf(handle).x, 200);
    Finger::Tap({205, 125}); // on the handle, so the value doesn't change
    EXPECT_EQ(listener.Take(), Heard{"3.00"});
    // The finger takes the handle 5 to the right of its middle and keeps that distance: at 255 the
    // middle is at 250, which is 0.75 of the way, so 4. That it leaves the slider upwards makes no
    // difference. The next drag goes far beyond the end and stops at 5.
    Finger::Drag({205, 125}, {255, 300}, 1);
    Finger::Drag({250, 125}, {900, 125}, 1);
    EXPECT_EQ(listener.Take(), (Heard{"4.00", "5.00"}));
    EXPECT_EQ(slider.fill->anchorMax(), Vector2(1, 1));

    slider.setDirection(Slider::Direction::Left);
    EXPECT_EQ(Finger::MiddleOf(handle).x, 100);
    // Now the values grow from right to left. 250 is a quarter of the way from the right end, so 1
    // + 0.25 * 4 = 2. Upwards, the same value puts the handle at a quarter of the height.
    Finger::Tap({250, 125});
    EXPECT_EQ(slider.value(), 2);
    slider.setDirection(Slider::Direction::Up);
    EXPECT_EQ(handle.rect().anchorMax(), Vector2(1, 0.25f));
}

TEST_F(ControlsTest, AFieldTakesWhatIsTyped) {
    auto& field = Add<InputField>(root, {100, 100, 200, 30});
    auto& label = field.object().MakeChild().Add<Label>();
    label.rect().FillParent();
    label.setWraps(false);
    field.label = &label;
    field.limit = 5;
    field.changed.Add(&listener, &Listener::HearText);
    field.editingBegan.Add(&listener, &Listener::HearBegin);
    field.editingEnded.Add(&listener, &Listener::HearEnd);
    // Text and keys arrive in the same frame, and the text is handled first. The result also holds
    // what was heard since the last call, such as the "begins" of a tap before it.
    const auto type = [&](const std::string& text, std::initializer_list<KeyCode> keys = {}) {
        Input::Type(text);
        for (const KeyCode key : keys) Input::Press(key);
        Finger::RunFrame();
        for (const KeyCode key : keys) Input::Release(key);
        Finger::RunFrame();
        return listener.Take();
    };
    // Nobody edits the field yet, so these letters are dropped and don't turn up later either.
    EXPECT_EQ(type("no"), Heard());
    Finger::Tap(field);
    EXPECT_EQ(type("<ش"), (Heard{"begins", "<ش"}));
    EXPECT_EQ(type("b>cde"), Heard{"<شb>c"}); // only as many characters as the limit allows
    EXPECT_EQ(label.text(), "<شb>c");
    // Home and Right put the caret behind "<". Delete then removes the letter after it, and
    // Backspace the "<" before it, with a report for each.
    EXPECT_EQ(type("", {KeyCode::Home, KeyCode::Right, KeyCode::Delete, KeyCode::Backspace}), (Heard{"<b>c", "b>c"}));
    EXPECT_EQ(label.block().characters().size(), 3u); // typed tags are shown as text
    Finger::Tap({290, 115});
    EXPECT_EQ(type("!", {KeyCode::Return}), (Heard{"b>c!", "ends"}));
    EXPECT_EQ(type("no"), Heard());

    field.onlyDigits = true;
    // The letter is dropped, so the text is "12". Then "-" and "x" are dropped too, and the
    // Persian three is stored as a plain 3.
    field.setText("1a2");
    field.Edit();
    EXPECT_EQ(Selection::current(), &field.object());
    EXPECT_EQ(type("-x۳"), (Heard{"12", "begins", "123"}));
    // The first tap after MarkAll leaves everything marked, so "45" replaces "123". Further down a
    // second tap clears the mark, and "6" is added instead.
    field.MarkAll();
    Finger::Tap(field);
    EXPECT_EQ(type("45"), Heard{"45"});
    field.MarkAll();
    Finger::Tap(field);
    Finger::Tap({290, 115}); // puts the caret behind the last digit
    EXPECT_EQ(type("6"), Heard{"456"});
    Finger::Tap({500, 400}); // outside the field
    EXPECT_EQ(listener.Take(), Heard{"ends"});
}

// The field holds plain digits, and the font says which ones are shown. With the zero U'۰' a "1"
// is drawn as the code one above it, U'۱'.
TEST_F(ControlsTest, AFieldForNumbersShowsTheDigitsOfItsLanguage) {
    auto& label = root.MakeChild().Add<Label>();
    label.setFont(Font::FromFile("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", {}, {.zero = U'۰'}));
    root.Add<InputField>([&](InputField& field) {
            field.label = &label;
            field.onlyDigits = true;
        })
        .setText("12");
    EXPECT_EQ(label.block().characters().front().code, U'۱');
}

TEST_F(ControlsTest, ATapDoesNotOvertakeTheLettersBeforeIt) {
    auto& field = Add<InputField>(root, {100, 100, 200, 30});
    field.Edit();
    Input::Type("all");
    Finger::Tap({10, 10}); // reaches the game in the same frame
    EXPECT_EQ(field.text(), "all");
    EXPECT_FALSE(field.editing());
}

// Fifty letters are much wider than the field, which reaches from x = 100 to 200. The label is
// moved so that the caret stays inside: at the right edge after typing and at the left one after
// Home.
TEST_F(ControlsTest, ALongTextMovesWithItsCaret) {
    auto& field = Add<InputField>(root, {100, 100, 100, 30});
    auto& label = field.object().MakeChild().Add<Label>();
    label.rect().FillParent();
    label.setWraps(false);
    field.label = &label;
    field.Edit();
    Input::Type(std::string(50, 'm'));
    Finger::RunFrame();
    const auto caret = [&] { return Finger::MiddleOf(*label.object().Child("Caret")->Find<Image>()).x; };
    EXPECT_NEAR(caret(), 200, 2);
    Input::Press(KeyCode::Home);
    Finger::RunFrame();
    EXPECT_NEAR(caret(), 100, 2);
    // Moves the label away from its place again, so that the last check shows that the end of
    // editing has put it back.
    Input::Press(KeyCode::End);
    Finger::RunFrame();
    field.EndEditing();
    EXPECT_EQ(label.rect().anchoredPosition(), Vector2::Zero);
}

TEST_F(ControlsTest, ADropDownOpensItsChoices) {
    auto& dropDown = Add<DropDown>(root, {100, 300, 200, 50});
    auto& label = dropDown.object().MakeChild().Add<Label>();
    dropDown.label = &label;
    auto& list = Add<ColumnGroup>(dropDown.object(), {0, -200, 200, 200});
    // This one button with its label is the pattern for the entries that the drop-down shows.
    Add<Button>(list.object(), {}).object().MakeChild().Add<Label>();
    list.object().setActive(false);
    dropDown.list = &list.object();
    dropDown.changed.Add(&listener, &Listener::HearChoice);
    dropDown.setChoices({"One", "Two", "Three", "Four"});
    EXPECT_EQ(label.text(), "One");

    // Added after the drop-down, and still the open list gets the tap, because only the choice is
    // heard.
    Add<Button>(root, {0, 0, 1000, 290}).clicked.Add(&listener, &Listener::Hear); // a button behind the open list
    Finger::Tap(dropDown);
    Finger::RunFrame();
    Finger::Tap({150, 175}); // the third of four entries between 100 and 300
    EXPECT_EQ(listener.Take(), Heard{"chosen 2"});
    EXPECT_EQ(label.text(), "Three");
    EXPECT_FALSE(dropDown.opened());

    Finger::Tap(dropDown);
    // A tap beside the open list only closes it. The button behind is not clicked, as the next
    // check shows; it gets the same tap once the list is closed.
    Finger::Tap({900, 100});
    EXPECT_FALSE(dropDown.opened());
    // The chosen index 2 no longer exists, so the choice falls back to 0 and this is reported.
    dropDown.setChoices({"One"});
    EXPECT_EQ(listener.Take(), Heard{"chosen 0"});
    Finger::Tap({900, 100});
    EXPECT_EQ(listener.Take(), Heard{"click"});
}

// 20 rows of 50 in a view of 200, so 800 are hidden.
class ListTest : public ControlsTest {
protected:
    ListTest() {
        view.object().Add<Mask>();
        auto& content = Add<Image>(view.object(), {}).rect();
        // The content hangs from the view's upper edge, is as wide as the view and 1000 high. With
        // the pivot at the top, a new height moves only the lower edge.
        content.Set({0, 1}, {1, 1}, {0, -1000}, {0, 0});
        content.setPivot({0.5f, 1});
        view.content = &content;
        for (int i = 0; i < 20; ++i) {
            // Rows are placed from the content's lower edge: row 0 from 950 to 1000 at the top,
            // row 19 from 0 to 50.
            rows.push_back(&Add<Button>(content.object(), {0, 950 - 50.0f * static_cast<float>(i), 300, 50}));
        }
        view.dragEnded.Add(&listener, &Listener::HearDragEnd);
    }

    // Made before the constructor's body runs, although it is declared below it, so the body can
    // use it.
    ScrollView& view = Add<ScrollView>(root, {100, 100, 300, 200});
    std::vector<Button*> rows;
};

TEST_F(ListTest, IsScrolledToItsEndByAFlick) {
    EXPECT_EQ(view.scrollPosition(), Vector2(0, 1));
    rows[10]->clicked.Add(&listener, &Listener::Hear);
    rows[10]->object().Add<Listener>();

    // The finger moves 100 up, which is 100 of the 800 hidden, so the position falls from 1, the
    // top, to about 0.875. The sideways part does nothing, as the content is no wider than the
    // view.
    Finger::Drag({200, 110}, {250, 210});
    EXPECT_EQ(listener.Take(), Heard{"drag ended"});
    EXPECT_NEAR(view.scrollPosition().y, 1 - 100.0f / 800, 0.03f); // the list has begun to glide
    EXPECT_EQ(view.scrollPosition().x, 0);
    const float before = view.scrollPosition().y;
    for (int i = 0; i < 10; ++i) Finger::RunFrame();
    const float after = view.scrollPosition().y;
    EXPECT_LT(after, before - 0.05f);
    Input::PutFinger(0, {200, 110}); // a touch stops it
    Finger::RunFrame();
    Finger::RunFrame();
    EXPECT_NEAR(view.scrollPosition().y, after, 0.02f);
    Input::LiftFinger(0);
    Finger::RunFrame();

    for (int i = 0; i < 3; ++i) Finger::Drag({200, 110}, {200, 290}, 2);
    // Six seconds are enough for the glide to end. The list then rests exactly at its end, with
    // the last row from 100 to 150 on the screen.
    for (int i = 0; i < 300; ++i) Finger::RunFrame();
    EXPECT_EQ(view.scrollPosition().y, 0);
    EXPECT_EQ(Finger::MiddleOf(*rows[19]).y, 125);
}

// For example a page that shrinks to nothing while the finger is down.
TEST_F(ListTest, ComesBackAfterItWasFlat) {
    Input::PutFinger(0, {200, 110});
    Finger::RunFrame();
    // A drag in a view without any size must move nothing and leave no useless number behind. The
    // normal drag afterwards gives the same 0.875 as in a fresh list.
    view.place().setLocalScale({0, 0, 1});
    Input::MoveFinger(0, {200, 210});
    Input::LiftFinger(0);
    Finger::RunFrame();
    view.place().setLocalScale({1, 1, 1});
    Finger::Drag({200, 110}, {200, 210});
    EXPECT_NEAR(view.scrollPosition().y, 1 - 100.0f / 800, 0.03f);
}

TEST_F(ListTest, ARowIsTappedNotDragged) {
    auto& row = *rows[12];
    row.clicked.Add(&listener, &Listener::Hear);
    auto& rowListener = row.object().Add<Listener>();
    // Rows 10 to 13 fill the view from 300 down to 100, so row 12 has its middle at 300 - 2 * 50 -
    // 25 = 175.
    view.SetScrollPosition(Axis::Vertical, 1 - 500.0f / 800); // shows rows 10 to 13
    EXPECT_EQ(Finger::MiddleOf(row).y, 175);
    const Vector2 middle = Finger::MiddleOf(row);
    Finger::Drag(middle, middle + Vector2(3, 3)); // too short for a drag
    EXPECT_EQ(listener.Take(), Heard{"click"});
    EXPECT_EQ(Finger::MiddleOf(row), middle);
    EXPECT_EQ(rowListener.Take(), (Heard{"pressed by 0", "released"}));

    // Once a finger drags the list, the button is released. A second finger makes no difference.
    Input::PutFinger(0, middle);
    Input::PutFinger(1, middle);
    Finger::RunFrame();
    Input::MoveFinger(0, middle + Vector2(0, 40));
    Input::MoveFinger(1, middle - Vector2(0, 40));
    Finger::RunFrame();
    // Both presses end when the drag begins, while the fingers are still down. The list follows
    // the first finger by 40, and lifting them brings no click.
    EXPECT_EQ(rowListener.Take(), (Heard{"pressed by 0", "pressed by 1", "released", "released"}));
    EXPECT_EQ(Finger::MiddleOf(row).y, middle.y + 40);
    Input::LiftFinger(0);
    Input::LiftFinger(1);
    Finger::RunFrame();
    EXPECT_EQ(listener.Take(), Heard{"drag ended"});
}

// The list is at its end when it becomes shorter than the view. It goes back to the top, where 150
// of content reach from 150 to 300, with the middle at 225. As nothing is hidden, a drag doesn't
// move it.
TEST_F(ListTest, StaysInViewWhenItBecomesShorter) {
    view.setScrollPosition({0, 0});
    view.content->setAnchoredSize({0, 150});
    Finger::RunFrame();
    EXPECT_EQ(view.scrollPosition(), Vector2(0, 1));
    EXPECT_EQ(Finger::MiddleOf(*view.content->object().Find<Image>()).y, 225);
    Finger::Drag({200, 210}, {200, 290});
    EXPECT_EQ(Finger::MiddleOf(*view.content->object().Find<Image>()).y, 225);

    view.content->setAnchoredSize({0, 1000});
    Input::MoveMouse({200, 200});
    Input::Scroll({0, -2}); // a fifth of the view's height
    Finger::RunFrame();
    EXPECT_FLOAT_EQ(view.scrollPosition().y, 1 - 40.0f / 800);
}

TEST_F(ListTest, AllocatesNothingWhileNobodyTouchesIt) {
    // Lets the list settle first. Only the frame after that is measured.
    for (int i = 0; i < 3; ++i) Finger::RunFrame();
    const size_t before = allocations();
    Finger::RunFrame();
    EXPECT_EQ(allocations(), before);
}

} // namespace
