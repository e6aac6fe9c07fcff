/*
 * Holds settings that count for a whole subtree: a new alpha has the canvas drawn again, while a
 * new interactable setting has the controls below show their state.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/canvas/controls/Selectable.h"
#include "engine/objects/Object.h"

namespace Engine {

void CanvasGroup::setAlpha(float alpha) {
    if (Replace(alpha_, alpha)) NoteChange();
}

void CanvasGroup::setInteractable(bool on) {
    if (!Replace(interactable_, on)) return;
    object().ForEachBelow([](Object& each) {
        if (Selectable* control = each.Find<Selectable>()) control->ShowState();
    });
}

bool CanvasGroup::IsInteractable(const Object& object) {
    for (const Object* each = &object; each; each = each->parent()) {
        const CanvasRect* rect = CanvasRect::Of(*each);
        const CanvasGroup* group = rect ? CanvasParts::IfRunning(rect->parts().group) : nullptr;
        if (!group) continue;
        // Checked before `ignoresParents`, so a group that ignores its parents can still switch
        // off its own controls.
        if (!group->interactable()) return false;
        if (group->ignoresParents) return true;
    }
    return true;
}

} // namespace Engine
