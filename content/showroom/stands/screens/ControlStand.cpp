/*
 * Fills a board with small working examples of controls and of components that react to them.
 * BuildControls takes one cell after another from the board and hands it to a Show function, which
 * creates the objects and wires them together. Data flows from a control's changed or clicked
 * signal to a method of some component, which then alters a picture, a bar or another control.
 * Where a signal needs a method of its own, a small Component class supplies it and keeps a
 * reference to its target. Such references are set while the cell is built, before the user can
 * touch the control.
 */
#include "content/showroom/stands/screens/Board.h"
#include "content/showroom/stands/screens/Stands.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/BatchModifiers.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/colors/ColorBank.h"
#include "framework/ui/colors/StateLooks.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"
#include "framework/ui/motion/HoleFadeScreen.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/presentation/behaviours/ControlDelays.h"
#include "game/widgets/controls/Motions.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using Olvex::Content::Pictures::Icon;

namespace Olvex::Content {

namespace {

// ---- Values ----

void ShowSliders(Object& cell) {
    Slider& set = AddSlider(cell, "Slider", {Between(0, 90), Top(0, 56)}, 0.7f);
    Slider& follower = AddSlider(cell, "Follower", {Between(0, 90), Top(56, 56)}, 0);
    // It can't be dragged, so its value comes from the component below and not from the user.
    follower.setInteractable(false);
    auto& value = follower.object().Add<SliderLinearValue>();
    value.speed = 0.5f;
    // Each change of the upper slider becomes the new target of the follower.
    set.changed.Wire(&value, &LinearValue::setValue);
    // The signal reports only later changes, so the starting 0.7 is handed over once here. Without
    // this line the follower would stay at 0 until somebody moved the upper slider.
    value.setValue(set.value());
    for (Slider* slider : {&set, &follower}) {
        // The label's distance from the top repeats that of its slider, 0 or 56, so the two stay
        // in one row. Its text is empty because SliderText, which gets the slider below, is there
        // to fill it.
        Label& label = AddLabel(cell, {End(0, 80), Top(slider == &set ? 0 : 56, 56)}, "", {.style = TextStyle::Value});
        label.object().Add<SliderText>().slider = slider;
    }
}

// The bar follows the slider, and its colour depends on how full it is.
void ShowGradient(Object& cell) {
    Image& fill = *AddBar(cell, {{}, Top(10, ThickBar)}, 1).fill;
    // A fill between two keys gets a mixture of their colours: 0.25 lies halfway between Danger
    // and Gold, 0.5 is plain Gold.
    fill.object().Add<ImageFillGradiant>().gradient.colors = {{0, Hue::Danger}, {0.5f, Hue::Gold}, {1, Hue::Gain}};
    auto& value = fill.object().Add<ImageFillLinearValue>();
    // The bar was built full. This brings it to 0.5, the value the slider below starts with; the
    // two numbers have to stay equal, as the signal doesn't report the starting value.
    value.Reset(0.5f);
    AddSlider(cell, "Health", {{}, Top(50, 56)}, 0.5f).changed.Wire(&value, &LinearValue::setValue);
}

// ---- States ----

class Reopening : public Component {
public:
    // Must be set before Reopen runs, which uses it without a check.
    Ref<Object> target;

    // Switching the target off and on in one call makes components that begin their work on
    // activation begin it again. ShowDelay uses this to restart its delay.
    void Reopen() {
        target->setActive(false);
        target->setActive(true);
    }
};

// The delay works on a CanvasGroup, so it covers whatever is in the group and not just one button.
// The second button is put in the cell, outside the group, and so isn't locked with the first.
void ShowDelay(Object& cell) {
    Object& group = AddBox(cell, "Group", {{}, Top(0, 60)});
    auto& delay = group.Add<Game::InteractibleDelay>();
    delay.group = &group.Add<CanvasGroup>();
    // In seconds. The text of the button below repeats the number, so change both together.
    delay.delay = 2;
    AddButton(group, "Locked", {}, Tone::Buy, "Locked for 2 s");
    // This sits on the cell and not on the group, because the group is switched off in the middle
    // of Reopen.
    auto& again = cell.Add<Reopening>();
    again.target = &group;
    AddButton(cell, "Again", {{}, Bottom(0, 56)}, Tone::Quiet, "Again").clicked.Wire(&again, &Reopening::Reopen);
}

// Links a switch to a button: Turn takes the bool that the switch reports and passes it on. The
// button must be set before the first change.
class Lock : public Component {
public:
    Ref<Button> button;

    void Turn(bool on) { button->setInteractable(on); }
};

// The pictures follow the button: they change their look when it can't be used.
void ShowStates(Object& cell) {
    Button& button = AddButton(cell, "Equip", {Start(0, 120), Bottom(0, 56)}, Tone::Plain, "Equip");
    auto& lock = cell.Add<Lock>();
    lock.button = &button;
    // The switch starts as on, in step with a button that nothing has disabled yet, so Turn needs
    // no first call.
    AddSwitch(cell, "Usable", {End(0, SwitchWidth), Bottom(0, 56)}, true).changed.Wire(&lock, &Lock::Turn);
    // Both pictures refer to the same button, but through different components, so one cell shows
    // the two ways of reacting side by side.
    AddPicture(cell, {Share(0, 2), Top(0, 52)}, Icon("Value/Ammo")).object().Add<ButtonImage>().button = &button;
    AddPicture(cell, {Share(1, 2), Top(0, 52)}, Icon("Value/Reload")).object().Add<InteractiveColor>().link = &button;
}

void ShowToggle(Object& cell) {
    cell.Add<Mask>(); // hides the picture when it slides out of the cell
    Toggle& toggle = AddSwitch(cell, "Switch", {Start(0, SwitchWidth), Middle(56)}, false);
    Image& lamp = AddPicture(cell, {Start(100, 48), Middle(48)}, Icon("Value/Energy"));
    auto& color = toggle.object().Add<ToggleColor>();
    color.target = &lamp;
    // With the toggle off, the lamp remains visible as a faint white of 20 per cent opacity.
    color.off = Hue::White.withAlpha(0.2f);

    Image& crate = AddPicture(cell, {End(0, 56), Middle(56)}, Icon("Value/Crate"));
    crate.object().Add<Fading>();
    auto& slide = crate.object().Add<InOutTransform>();
    // The place for "in" is the rectangle the crate was given above, so it is copied before
    // anything moves the crate. The place for "out" starts as a copy and differs only in its
    // vertical offsets.
    slide.inData.CopyFrom(crate.rect());
    slide.outData = slide.inData;
    // Both offsets change by the same 120, which moves the rectangle and keeps its height of 56.
    // Changing only one of them would stretch or squash the crate.
    slide.outData.offsetMin.y -= 120;
    slide.outData.offsetMax.y -= 120;
    toggle.object().Add<ToggleInOut>().target = &slide;
}

// ---- Colours and looks for many ----

void ShowColors(Object& cell) {
    Image& first = AddPicture(cell, {Share(0, 2), Middle(64)}, Icon("Value/Medals"));
    auto& colors = first.object().Add<ColorGradientAnimation>();
    // The first and the last key have the same colour, so the loop starts over without a visible
    // jump.
    colors.color.colors = {{0, Hue::Gain}, {0.5f, Hue::Gold}, {1, Hue::Gain}};
    // The curve rises from 0 at time 0 to 1 at time 3 and then repeats. At 1.5 it gives 0.5, where
    // the gradient is Gold; at 4.5 it does so again.
    colors.curve = Curve::Linear(0, 0, 3, 1);
    colors.curve.after = WrapMode::Loop;
    Image& second = AddPicture(cell, {Share(1, 2), Middle(64)}, Icon("Value/Medals"));
    // The second picture has no animation of its own. It takes the first one as its source, which
    // keeps the two in step.
    second.object().Add<Game::ColorSync>().source = &first;
}

class Repainting : public Component {
public:
    void Repaint() {
        ColorBank& bank = ColorBank::instance();
        // The flag starts as true and is turned before it is used, so the first press gives Gold,
        // the second Chosen, and so on in turn.
        night_ = !night_;
        // This replaces the bank's whole list. The id must be the colorId that ShowBank gives to
        // its pictures.
        bank.colors = {{.id = 1, .name = "Brand", .color = {.normal = night_ ? Hue::Chosen : Hue::Gold}}};
        // Comes after the new list is in place, since the scene is to be updated from what the
        // bank holds now.
        ColorBank::UpdateScene();
    }

private:
    bool night_ = true;
};

void ShowBank(Object& cell) {
    auto& painter = cell.Add<Repainting>();
    for (int i = 0; const char* icon : {"Value/Attack", "Value/Health", "Value/Armour"}) {
        AddPicture(cell, {Share(i++, 3), Top(0, 52)}, Icon(icon)).object().Add<ColorKey>().colorId = 1;
    }
    AddButton(cell, "Repaint", {{}, Bottom(0, 56)}, Tone::Quiet, "Repaint")
        .clicked.Wire(&painter, &Repainting::Repaint);
}

// Must be added to the object that has the BatchSpriteModifier, because Find looks there. The
// BatchTransformModifier is looked for further down, as it sits on one of the pictures. Both have
// to exist before Hand is called, which uses the results without a check.
class Uniforming : public Component {
public:
    void Hand() {
        Find<BatchSpriteModifier>()->Validate();
        object().FindBelow<BatchTransformModifier>()->Validate();
    }
};

void ShowBatch(Object& cell) {
    auto& sprites = cell.Add<BatchSpriteModifier>();
    sprites.sprite = Icon("Value/Crown");
    Object& row = AddBox(cell, "Row", {{}, Top(0, 52)});
    for (int i = 0; const char* icon : {"Value/Kills", "Value/Leg", "Value/Boss"}) {
        // Each picture fills a box of its own, a third of the row wide. Within their boxes the
        // three therefore have equal places and can be treated alike without landing on top of
        // each other.
        sprites.images.push_back(&AddPicture(AddBox(row, "Place", {Share(i++, 3)}), {}, Icon(icon)));
    }
    auto& places = sprites.images.front()->object().Add<BatchTransformModifier>();
    // This turn of 20 degrees is what sets the first picture's place apart from the other two.
    places.place().setLocalEulerAngles({0, 0, 20});
    // The list includes the place of the first picture, which carries the modifier itself.
    for (const Ref<Image>& image : sprites.images) places.transforms.push_back(&image->rect());
    AddButton(cell, "Same for all", {{}, Bottom(0, 56)}, Tone::Quiet, "Same for all")
        .clicked.Wire(&cell.Add<Uniforming>(), &Uniforming::Hand);
}

// ---- Layout ----

// Blocks whose lengths are in proportion to their factors. Two of them form a group within the row.
void ShowSequence(Object& cell) {
    Object& line = AddBox(cell, "Line", {{}, Middle(48)});
    line.Add<SequentialLayoutGroup>().spacing = 6;
    const auto addBlock = [](Object& parent, float length, const Color& color) {
        Object& block = AddBox(parent, "Block");
        AddPlate(block, {}, Plates::Flat(8), color);
        block.Add<SequentialItem>().sizeFactor = length;
    };
    addBlock(line, 1, Hue::Gold);
    Object& group = AddBox(line, "Group");
    // The group is a child of the line like the gold blocks, so it needs an item too. Unlike them
    // it gets no factor here.
    group.Add<SequentialItem>();
    // Within the group the lengths are as 1.5 to 0.7: of the room for blocks this one gets about
    // 68 per cent and the next about 32.
    addBlock(group, 1.5f, Hue::Chosen);
    addBlock(group, 0.7f, Hue::Chosen);
    group.Add<SequentialItemGroup>();
    addBlock(line, 0.5f, Hue::Gold);
}

void ShowHand(Object& cell) {
    Image& hand = AddPicture(cell, {}, Icon("Sign/Hand"));
    hand.object().Add<Game::UIHandScale>([&](Game::UIHandScale& scale) {
        scale.hand = &hand.rect();
        scale.factor = 0.12f;
    });
}

// ---- Over the whole screen ----

class HoleShow : public Component {
public:
    // Started already uses it, so it has to be set right after the component is added.
    Ref<HoleFadeScreen> screen;

    void Started() override { screen->FadeIn(middle()); }
    void Close() { Start(CloseAndOpen()); }

private:
    // Corners 0 and 2 lie diagonally opposite, so their mean is the middle of the button wherever
    // its pivot is: (100, 40) and (300, 100) give (200, 70).
    Vector2 middle() const {
        const auto corners = object().Need<CanvasRect>().worldCorners();
        return ((corners[0] + corners[2]) / 2).xy();
    }

    Routine CloseAndOpen() {
        screen->FadeOut(middle());
        // The wait has to be longer than the fade-out, which ShowHole sets to 1 second. The screen
        // then stays closed for about half a second before it opens.
        co_await Seconds(1.5);
        // The middle is worked out anew, as the button may have moved during the wait, for example
        // with the window's size.
        screen->FadeIn(middle());
    }
};

void ShowHole(Object& cell, Object& canvas) {
    // The box belongs to the canvas and not to the cell, so that it can cover the whole screen.
    Object& screen = AddBox(canvas, "Hole");
    screen.Add<Fading>([](Fading& fading) {
        fading.startValue = 0;
        fading.fadeInTime = fading.fadeOutTime = 1;
    });
    screen.Add<RectMask>().maskColor = Hue::Ink;
    Button& button = AddButton(cell, "Close", {{}, Middle(MediumButton)}, Tone::Go, "Close and open");
    auto& show = button.object().Add<HoleShow>();
    // Added after Fading and RectMask, so both are already on the object when this component
    // arrives.
    show.screen = &screen.Add<HoleFadeScreen>();
    button.clicked.Wire(&show, &HoleShow::Close);
}

} // namespace

void BuildControls() {
    // Next moves on by one cell with each call, so the order of the lines below is the order on
    // the board.
    Board board("Controls, and what follows them", "Everything that looks like a control is one.", 4, 3);
    ShowSliders(board.Next("SliderText, SliderLinearValue"));
    ShowGradient(board.Next("ImageFillGradiant"));
    ShowStates(board.Next("ButtonImage, InteractiveColor"));
    ShowToggle(board.Next("ToggleColor, ToggleInOut"));
    ShowDelay(board.Next("InteractibleDelay"));
    ShowColors(board.Next("ColorGradientAnimation, ColorSync"));
    ShowBank(board.Next("ColorKey"));
    ShowBatch(board.Next("BatchSpriteModifier"));
    ShowSequence(board.Next("SequentialItemGroup"));
    ShowHand(board.Next("UIHandScale"));
    ShowHole(board.Next("HoleFadeScreen"), board.canvas);
}

} // namespace Olvex::Content
