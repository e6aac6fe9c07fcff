/*
 * Counts the pointers over a control and those pressing it, and shows the resulting state as a
 * tint and through a ControlLook if there is one. Changes end in ShowState, which sets the new
 * colour at once or starts a routine that fades to it.
 */
#include "engine/canvas/controls/Selectable.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"

namespace Engine {

void Selectable::setInteractable(bool on) {
    if (Replace(interactable_, on)) ShowState();
}

bool Selectable::usable() const { return interactable_ && running() && CanvasGroup::IsInteractable(object()); }

void Selectable::setColors(const ControlColors& colors) {
    if (Replace(colors_, colors)) ShowState(true);
}

void Selectable::Enabled() { ShowState(true); }

void Selectable::Disabled() {
    // The counts start again at zero. If a pointer leaves or is released afterwards, the max in
    // those methods keeps them from becoming negative.
    state_ = State();
    if (Graphic* graphic = colored ? colored.get() : Find<Graphic>()) graphic->setTint(Color::White);
}

void Selectable::PointerCame() {
    ++state_->over;
    ShowState();
}

void Selectable::PointerLeft() {
    state_->over = std::max(state_->over - 1, 0);
    ShowState();
}

void Selectable::Pressed(const Pointer&) {
    ++state_->pressed;
    ShowState();
}

void Selectable::Released(const Pointer&) {
    state_->pressed = std::max(state_->pressed - 1, 0);
    ShowState();
}

// ---- Appearance ----

const Color& Selectable::stateColor() const {
    // The first state that applies wins. A pressed control whose pointer has slid off isn't held
    // down, so it falls through to the later cases.
    if (!usable()) return colors_.disabled;
    if (heldDown()) return colors_.pressed;
    if (Selection::current() == &object() && colors_.selected.a > 0) return colors_.selected;
    return state_->over ? colors_.highlighted : colors_.normal;
}

void Selectable::ShowState(bool atOnce) {
    if (!running() || object().doomed()) return;
    ShowColor(atOnce);
    if (ControlLook* look = Find<ControlLook>()) {
        using enum ControlLook::State;
        look->Show(!usable() ? Disabled : heldDown() ? Pressed : Resting);
    }
}

void Selectable::ShowColor(bool atOnce) {
    Graphic* graphic = colored ? colored.get() : Find<Graphic>();
    if (!graphic) return;
    State& state = *state_;
    const Color color = stateColor() * colors_.multiplier;
    // shown is the colour aimed at, not the present tint, so repeated calls during a fade don't
    // restart it.
    if (!atOnce && state.shown == color) return;
    state.shown = color;
    Stop(state.fading);
    if (atOnce || colors_.fadeTime <= 0) {
        graphic->setTint(color);
    } else {
        state.fading = Start(Fade(graphic, color));
    }
}

Routine Selectable::Fade(Ref<Graphic> graphic, Color to) {
    // Begins at the present tint, so a fade that replaces an unfinished one goes on without a
    // jump.
    const Color from = graphic->tint();
    float part = 0;
    while (part < 1) {
        co_await NextFrame();
        // The graphic may have been destroyed while the routine waited.
        if (!graphic) co_return;
        part += Time::realFrameTime() / colors_.fadeTime;
        graphic->setTint(Color::Lerp(from, to, part));
    }
}

} // namespace Engine
