#include "engine/canvas/CanvasGroup.h"

#include "engine/canvas/controls/Selectable.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

// From the object up, as far as the groups count.
template <class Visit>
void ForEachGroup(const Object& object, Visit visit) {
    for (const Object* each = &object; each; each = each->parent()) {
        const CanvasRect* rect = CanvasRect::Of(*each);
        const CanvasGroup* group = rect ? CanvasParts::IfRunning(rect->parts().group) : nullptr;
        if (!group) continue;
        visit(*group);
        if (group->ignoresParents) return;
    }
}

} // namespace

void CanvasGroup::setAlpha(float alpha) {
    if (Replace(alpha_, alpha)) NoteChange();
}

void CanvasGroup::setInteractable(bool on) {
    if (!Replace(interactable_, on)) return;
    object().ForEachBelow([](Object& each) {
        if (Selectable* control = each.Find<Selectable>()) control->ShowState();
    });
}

float CanvasGroup::AlphaOf(const Object& object) {
    float alpha = 1;
    ForEachGroup(object, [&](const CanvasGroup& group) { alpha *= group.alpha(); });
    return alpha;
}

bool CanvasGroup::IsInteractable(const Object& object) {
    bool interactable = true;
    ForEachGroup(object, [&](const CanvasGroup& group) { interactable = interactable && group.interactable(); });
    return interactable;
}

} // namespace Engine
