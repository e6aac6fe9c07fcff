/*
 * Assembles buttons and tabs from three layers: a control with its touch area, a plate, and the
 * contents on top. AddControl makes the first. Dress adds the plate and the face and connects them
 * to a ButtonLook, which redraws both for each state; tabs have a TabLook instead. Most functions
 * for buttons start with AddBareButton and then fill the face they get from FaceOf. The control's
 * own tinting is neutral, so that the looks alone decide the colors.
 */
#include "content/widgets/Buttons.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/sounds/Sounds.h"
#include "content/widgets/Surfaces.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/presentation/audio/SoundManagerClip.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

// Indexed by Tone, so the order must match the enum.
constexpr Color ToneColors[] = {Hue::Go, Hue::Buy, Hue::Plain, Hue::Quiet, Hue::Danger};

// Show uses plate and face without checking them, so Dress has to set both before a state is
// shown.
class ButtonLook : public Component, public ControlLook {
public:
    Color color;
    float cut = 0;
    Ref<Image> plate;
    Ref<CanvasGroup> face;

    void Show(State state) override {
        const bool pressed = state == State::Pressed;
        const bool off = LooksOff(object());
        plate->setSprite(pressed ? Plates::PressedButton(color, cut) : Plates::Button(off ? Hue::Off : color, cut));
        face->setAlpha(off ? 0.6f : 1);
        // The face leaves the height of the lip free at the bottom, so its centre rests half a lip
        // above that of the box. The position is set anew each time rather than shifted, so
        // repeated calls don't add up.
        face->rect().setAnchoredPosition({0, Plates::Lip / 2 - (pressed ? Plates::Sinking : 0)});
    }
};

// Exactly one of plate and well is visible: the plate on the chosen tab, the well on the others.
// The click sound is played here because tabs get no ButtonSound.
class TabLook : public Component, public PressTarget, public ControlLook {
public:
    Ref<Image> plate;
    Ref<Object> well;
    Ref<Label> label;

    void Clicked(const Pointer&) override { Framework::SoundManager::Play("Click"); }

    // The state itself doesn't matter, but whether the tab can be used may have changed, and the
    // color of the label depends on that.
    void Show(State) override { Tint(); }
    void Choose(bool chosen) {
        plate->object().setActive(chosen);
        well->setActive(!chosen);
        isChosen_ = chosen;
        Tint();
    }

private:
    void Tint() {
        const Color open = isChosen_ ? Hue::White : Hue::Muted;
        label->setColor(LooksOff(object()) ? Hue::Muted.withAlpha(0.35f) : open);
    }

    bool isChosen_ = false;
};

// Small buttons have smaller cut corners.
float CutOf(const Spot& spot) {
    // Only a fixed size can be judged. A span that stretches with its parent never counts as
    // short, whatever its offsets are.
    const auto isShort = [](const Span& span) {
        return span.beginShare == span.endShare && span.end - span.begin < SmallButton;
    };
    return isShort(spot.across) || isShort(spot.down) ? 9 : 14;
}

// Adds the button's plate at the given place within the control, and a face on it.
void Dress(Selectable& control, const Spot& spot, Tone tone, float cut) {
    Object& box = AddBox(control.object(), "Look", spot);
    const Color color = ToneColors[static_cast<size_t>(tone)];
    Image& plate = AddPlate(box, {}, Plates::Button(color, cut));
    auto& face = AddBox(box, "Face", {{}, Between(0, Plates::Lip)}).Add<CanvasGroup>();
    auto& look = control.object().Add<ButtonLook>();
    look.color = color;
    look.cut = cut;
    look.plate = &plate;
    look.face = &face;
    // With white for both states and no fading, the control leaves the plate's color alone.
    // Otherwise its tint would come on top of the sprites that ButtonLook chooses.
    control.colored = &plate;
    control.setColors({.pressed = Color::White, .disabled = Color::White, .fadeTime = 0});
}

// The sound depends on the button's name.
std::string_view SoundOf(std::string_view button) {
    if (button == "Back" || button == "Close") return "Back";
    return button == "Equip" ? "Equip" : "Click";
}

// The touch area is added first and so lies below everything that is added to the control later.
// This works because pictures and labels let touches through.
template <class Control>
Control& AddControl(Object& parent, std::string name, const Spot& spot) {
    Object& box = AddBox(parent, std::move(name), spot);
    CatchTouches(box);
    return box.Add<Control>();
}

Toggle& AddTab(Object& bar, const TabTitle& title, const Span& across, bool chosen) {
    auto& tab = AddControl<Toggle>(bar, title.name, {across});
    auto& look = tab.object().Add<TabLook>();
    look.well = &AddBox(tab.object(), "Well");
    AddPlate(*look.well, {}, Plates::Flat(14), Hue::Ink.withAlpha(0.6f));
    AddPlate(*look.well, {}, Plates::Frame(14, 1.5f), Hue::Line.withAlpha(0.7f));
    look.plate = &AddPlate(tab.object(), {}, Plates::Button(Hue::Plain));
    look.label =
        &AddLabel(tab.object(), {Inside(Gap), Between(0, 4)}, title.text, TextOn(Tone::Plain, TextStyle::Value));
    // The look is complete before it is wired, since Choose uses the plate, the well and the
    // label.
    tab.changed.Wire(&look, &TabLook::Choose);
    tab.setOn(chosen);
    // Called directly as well, so that the tab looks right even if setOn reports no change, for
    // example when the tab was off already.
    look.Choose(chosen);
    return tab;
}

} // namespace

Button& AddBareButton(Object& parent, std::string name, const Spot& spot, Tone tone) {
    auto& button = AddControl<Button>(parent, std::move(name), spot);
    // Reads the name from the object, because the parameter has been moved from by now.
    button.object().Add<Framework::ButtonSound>().soundIndex = Sounds::SignalIndex(SoundOf(button.object().name));
    // The plate fills the control, so its own spot is empty. The size of the corners has to come
    // from the button's spot, as an empty one would always count as large.
    Dress(button, {}, tone, CutOf(spot));
    return button;
}

// Works only for buttons that went through Dress, which adds the ButtonLook.
Object& FaceOf(Button& button) { return button.object().Need<ButtonLook>().face->object(); }

TextLook TextOn(Tone tone, TextStyle style) {
    return {.style = style, .color = tone == Tone::Go ? Hue::Ink : Hue::White, .outlined = tone != Tone::Go};
}

Button& AddButton(Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                  TextStyle style) {
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    AddLabel(FaceOf(button), {Inside(Gap)}, text, TextOn(tone, style));
    return button;
}

Button& AddIconButton(Object& parent, std::string name, const Spot& spot, Tone tone, const Picture& icon) {
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    // The icon gets the height from 14% to 88% of the face, so 37 units on a face of 50. Its width
    // follows from its proportions.
    AddPicture(FaceOf(button), {{}, {0.14f, 0.88f}}, icon);
    return button;
}

Button& AddArrowButton(Object& parent, std::string name, const Spot& spot, Side towards) {
    Button& button = AddBareButton(parent, std::move(name), spot, Tone::Quiet);
    AddArrow(FaceOf(button), {{}, {0.14f, 0.88f}}, towards);
    return button;
}

Button& AddTileButton(Object& parent, std::string name, const Spot& spot, Tone tone, const Picture& icon,
                      std::string_view text) {
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    // The picture leaves 30 units free at the bottom. One line in the Value style needs 1.3 times
    // 22, or 28.6 units.
    AddPicture(FaceOf(button), {{}, Between(6, 30)}, icon);
    AddLabel(FaceOf(button), {Inside(6), Bottom(2, 30)}, text, TextOn(tone, TextStyle::Value));
    return button;
}

PriceButton AddPriceButton(Object& parent, std::string name, const Spot& spot, Tone tone, std::string_view text,
                           const Picture& currency, int64_t amount) {
    constexpr float width = 152, inset = 14;
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    Object& face = FaceOf(button);
    const Spot place = text.empty() ? Inset(6) : Spot{End(inset, width), {0.2f, 0.8f}};
    // The text ends one Gap before the price, which takes 152 units plus an inset of 14, so 166
    // units and the Gap stay free.
    if (!text.empty()) AddLabel(face, {Between(Gap, width + inset + Gap)}, text, TextOn(tone, TextStyle::Title));
    // The price lies on a plate of its own, so its text has the look for Plain even on a Go
    // button, where the title is dark.
    return {button, AddPrice(AddPricePlate(face, place), {}, currency, amount, TextOn(Tone::Plain))};
}

// The whole strip is the button, but only the plus at its end is dressed. So only the plus sinks
// when pressed and turns grey when off, while icon and amount stay as they are. The strip is 42
// units high, and its touch area 56.
Purse AddPurse(Object& parent, std::string name, const Span& across, const Picture& icon, std::string_view amount) {
    constexpr float height = 42;
    auto& button = AddControl<Button>(parent, std::move(name), {across, Middle(height)});
    Object& box = button.object();
    box.Add<Framework::ButtonSound>();
    AddPlate(box, {}, Plates::Flat(9), Hue::Ink.withAlpha(0.7f));
    AddPlate(box, {}, Plates::Frame(9, 1.5f), Hue::Line);
    AddPicture(box, {Start(1, 44), Middle(44)}, icon);
    // The plus takes the units from 3 to 41 at the end, so leaving 42 free keeps the amount clear
    // of it. Long amounts may shrink to 15 instead of the usual 20.
    Label& label = AddLabel(box, {Between(44, 42)}, amount, {.style = TextStyle::Value});
    label.setMinFontSize(SmallestOwnSize);
    Dress(button, {End(3, 38), Inside(3)}, Tone::Buy, 7);
    AddPicture(FaceOf(button), {{}, Between(3, -1)}, Pictures::Icon("Sign/Plus"));
    return {button, label};
}

std::vector<Toggle*> AddTabs(Object& parent, const Spot& spot, const std::vector<TabTitle>& titles) {
    Object& bar = AddBox(parent, "Tabs", spot);
    bar.Add<ToggleGroup>();
    std::vector<Toggle*> tabs;
    for (const TabTitle& title : titles) {
        // The number of tabs made so far is the index of the next one: of three titles the second
        // gets Share(1, 3). The list is empty only for the first tab, which is therefore the
        // chosen one. Without titles the result is an empty bar and an empty list.
        const Span across = Share(static_cast<int>(tabs.size()), static_cast<int>(titles.size()));
        tabs.push_back(&AddTab(bar, title, across, tabs.empty()));
    }
    return tabs;
}

} // namespace Olvex::Content::Widgets
