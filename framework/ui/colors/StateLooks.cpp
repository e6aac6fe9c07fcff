/*
 * Keeps graphics, objects and animations in step with a control. ButtonColor and InteractiveColor
 * compare the control's flag with the last one shown in each frame and repaint only on a
 * difference. ToggleColor also polls, but blends, while ToggleInOut and ToggleObject wait for the
 * toggle's changed event.
 */
#include "framework/ui/colors/StateLooks.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "framework/ui/motion/InOutTransform.h"

namespace Olvex::Framework {

using Engine::Graphic;
using Engine::Toggle;

Graphic* ButtonColor::graphic() const { return Find<Graphic>(); }
Graphic* ButtonImage::graphic() const { return Find<Engine::Image>(); }

void ButtonColor::UpdateColor() {
    if (!button) return;
    // Stored even if there is no graphic, or FrameStep would call this again in each frame.
    interactable_ = button->interactable();
    if (Graphic* colored = graphic()) colored->setColor(interactable_ ? enable : disable);
}

void ButtonColor::FrameStep() {
    if (button && button->interactable() != interactable_) UpdateColor();
}

void InteractiveColor::UpdateColor() {
    if (link) interactable_ = link->interactable();
    if (auto* colored = Find<Graphic>()) colored->setColor(interactable_ ? active : deactive);
}

void InteractiveColor::FrameStep() {
    if (link && link->interactable() != interactable_) UpdateColor();
}

// ---- Toggles ----

void ToggleColor::SetState(ToggleState state) {
    // None is stored but starts no blend, so Checked, None, Checked blends to `on` twice.
    if (std::exchange(state_, state) == state || state == ToggleState::None) return;
    SetColor(state == ToggleState::Checked ? on : state == ToggleState::Unchecked ? off : disable);
}

void ToggleColor::FrameStep() {
    using enum ToggleState;
    if (!toggle_ || !target) return;
    // Disabled takes precedence over the toggle being on.
    SetState(!toggle_->interactable() ? Disabled : toggle_->on() ? Checked : Unchecked);
    target->setColor(color_.value());
}

void ToggleInOut::Created() {
    auto* toggle = Find<Toggle>();
    if (!toggle) return;
    toggle->changed.Add(this, &ToggleInOut::ToggleChanged);
    // The starting state is shown at once; only later changes are animated.
    if (target) toggle->on() ? target->InNow() : target->OutNow();
}

void ToggleInOut::ToggleChanged(bool isOn) {
    if (target) isOn ? target->In() : target->Out();
}

void ToggleObject::Created() {
    if (auto* toggle = Find<Toggle>()) toggle->changed.Add(this, &ToggleObject::ToggleChanged);
    // The event only reports later changes, so the starting state is set here.
    UpdateObject();
}

void ToggleObject::UpdateObject() {
    const auto* toggle = Find<Toggle>();
    if (!toggle) return;
    if (on) on->setActive(toggle->on());
    if (off) off->setActive(!toggle->on());
}

} // namespace Olvex::Framework
