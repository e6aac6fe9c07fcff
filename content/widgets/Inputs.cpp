/*
 * Builds switches, sliders and text fields on a shared base: a box that catches touches, turns
 * pale when unusable and holds the control. The control keeps the value, and the visible parts
 * follow it through wired events. Each builder also gives those parts their starting look, so that
 * they don't depend on a first event.
 */
#include "content/widgets/Inputs.h"

#include "content/pictures/Plates.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Values.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "framework/presentation/audio/SoundManager.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float KnobHeight = 42;

// Makes the control pale while it can't be used.
class InputLook : public Component, public ControlLook {
public:
    // The state passed in isn't used; LooksOff decides from the object itself. The CanvasGroup
    // fades the whole control at once and has to be on the same object.
    void Show(State) override { object().Need<CanvasGroup>().setAlpha(LooksOff(object()) ? 0.45f : 1); }
};

// While the switch is on, its knob is at the end, and the part before it is green.
class SwitchLook : public Component, public PressTarget {
public:
    Ref<Object> on;
    Ref<Object> off;

    void Show(bool isOn) {
        on->setActive(isOn);
        off->setActive(!isOn);
    }
    void Clicked(const Pointer&) override { Framework::SoundManager::Play("Click"); }
};

class FieldLook : public Component {
public:
    Ref<InputField> field;
    Ref<Image> edge;
    Ref<Label> hint;

    // Shows the hint only if the field is empty and not being edited, so it goes as soon as
    // editing begins, before anything is typed.
    void Show() {
        edge->setColor(field->editing() ? Hue::Chosen : Hue::Line);
        hint->setEnabled(field->text().empty() && !field->editing());
    }
    void TextChanged(const std::string&) { Show(); }
};

template <class Control>
Control& AddInput(Object& parent, std::string name, const Spot& spot) {
    Object& box = AddBox(parent, std::move(name), spot);
    CatchTouches(box);
    box.Add<CanvasGroup>();
    box.Add<InputLook>();
    return box.Add<Control>();
}

// In a switch, the knob of 42 units stands out 5 units above and below the track of 32.
void AddKnob(Object& parent, const Span& across) {
    AddPlate(parent, {across, Middle(KnobHeight)}, Plates::Button(Hue::Silver, 8));
}

} // namespace

Toggle& AddSwitch(Object& parent, std::string name, const Spot& spot, bool on) {
    auto& toggle = AddInput<Toggle>(parent, std::move(name), spot);
    Object& track = AddBox(toggle.object(), "Track", {{}, Middle(32)});
    auto& look = toggle.object().Add<SwitchLook>();
    look.off = &AddBox(track, "Off");
    look.on = &AddBox(track, "On");
    AddBar(*look.off, {}, 0);
    AddKnob(*look.off, Start(0, 40));
    AddBar(*look.on, {}, 1, {.color = Hue::Buy});
    AddKnob(*look.on, End(0, 40));
    toggle.changed.Wire(&look, &SwitchLook::Show);
    toggle.setOn(on);
    // Called directly, so that exactly one of the two halves is visible from the start, whether or
    // not setOn raises the event.
    look.Show(on);
    return toggle;
}

Slider& AddSlider(Object& parent, std::string name, const Spot& spot, float value) {
    constexpr float knob = 28;
    auto& slider = AddInput<Slider>(parent, std::move(name), spot);
    // Inset by half a knob, 14 units, so that the knob stays within the slider's spot when its
    // centre is at either end of the way.
    Object& way = AddBox(slider.object(), "Way", {Inside(knob / 2)});
    slider.changed.Wire(&AddBar(way, {{}, Middle(ThinBar)}, value), &Bar::Show);
    Object& handle = AddBox(way, "Handle");
    AddKnob(handle, Middle(knob));
    slider.handle = &handle.Need<CanvasRect>();
    slider.handle->Set(Vector2::Zero, Vector2::Up, {-knob / 2, 0}, {knob / 2, 0});
    slider.setValue(value);
    Mirror::Add(slider.object(), Mirror::Of::Slider);
    return slider;
}

InputField& AddField(Object& parent, std::string name, const Spot& spot, std::string_view hint) {
    auto& field = AddInput<InputField>(parent, std::move(name), spot);
    Object& box = field.object();
    AddPlate(box, {}, Plates::Flat(12), Hue::Ink.withAlpha(0.85f));
    auto& look = box.Add<FieldLook>();
    look.field = &field;
    look.edge = &AddPlate(box, {}, Plates::Frame(12, 2), Hue::Line);
    look.hint = &AddLabel(box, {Inside()}, hint, {.color = Hue::Muted.withAlpha(0.6f), .side = Side::Start});

    Object& window = AddBox(box, "Window", {Inside(Gap)});
    window.Add<Mask>();
    // The window's inset of 12 plus 4 here makes 16, the same as the hint's, so typed text begins
    // where the hint did.
    field.label = &AddLabel(window, {Inside(PanelPadding - Gap)}, "", {.side = Side::Start});
    field.label->setBestFit(false); // a long text scrolls instead
    field.label->setTags(false);
    field.caretColor = Hue::Chosen;
    field.changed.Wire(&look, &FieldLook::TextChanged);
    field.editingBegan.Wire(&look, &FieldLook::Show);
    field.editingEnded.Wire(&look, &FieldLook::Show);
    return field;
}

} // namespace Olvex::Content::Widgets
