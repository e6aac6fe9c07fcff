/*
 * Starts a watch on entry, polls it in FrameStep and, when the delay is over, calls Switch, which
 * each kind of trigger defines.
 */
#include "framework/gameplay/triggers/DelayedTriggers.h"

#include "framework/core/Utility.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Framework {

bool DelayedTrigger::OnEnter(Engine::Collider&) {
    delayWatch_.Begin(delay);
    return true;
}

void DelayedTrigger::FrameStep() {
    if (!delayWatch_.isEnabledAndOver()) return;
    // Ended first, so that Switch runs once for a delay and not again in later frames.
    delayWatch_.End();
    Switch();
}

void ActivateTrigger::Switch() { Utility::Activate(objects, active); }

void EnableTrigger::Switch() {
    for (const Engine::Ref<Engine::Component>& behaviour : behaviours) {
        if (behaviour) behaviour->setEnabled(enable);
    }
}

void PlayMatineeTrigger::Switch() {
    if (!matinee) return;
    if (seek) matinee->Seek(seekTime);
    matinee->Play();
}

} // namespace Olvex::Framework
