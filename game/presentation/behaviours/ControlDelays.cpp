/*
 * Blocks controls with a watch that FrameStep checks until the delay is over. ButtonRepeatDelay
 * also enables itself for the countdown and disables itself afterwards, so it costs no frame steps
 * while the button is free.
 */
#include "game/presentation/behaviours/ControlDelays.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"

namespace Olvex::Game {

void ButtonRepeatDelay::Started() {
    Click();
    button->clicked.Add(this, &ButtonRepeatDelay::Click);
}

void ButtonRepeatDelay::Click() {
    watch_.Begin(delay);
    setEnabled(true);
    button->setInteractable(false);
    icon->setActive(false);
}

void ButtonRepeatDelay::FrameStep() {
    // Rounded up, so 4.2 seconds are shown as 5 and the text doesn't reach 0 while the button is
    // blocked.
    if (!watch_.isOver()) return text->setText(Framework::Format::Convert(Engine::Round::Up(watch_.timeLeft())));
    watch_.End();
    setEnabled(false);
    button->setInteractable(true);
    icon->setActive(true);
    text->setText("");
}

void InteractibleDelay::Enabled() {
    if (played_ && !everyTime) return;
    played_ = true;
    group->setInteractable(!active);
    watch_.Begin(delay);
}

void InteractibleDelay::FrameStep() {
    if (!watch_.isEnabledAndOver()) return;
    // Ending the watch makes the change happen once, so later changes to the group by other code
    // aren't overwritten.
    watch_.End();
    group->setInteractable(active);
}

} // namespace Olvex::Game
