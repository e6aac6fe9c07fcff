/*
 * Sorts an object's components by their kind, so that layout, drawing and picking can use them
 * without searching. Find starts from an empty record and casts each component in turn; the other
 * methods only read the result.
 */
#include "engine/canvas/CanvasParts.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/objects/Object.h"

namespace Engine {

void CanvasParts::Find(const Object& object) {
    *this = {};
    known = true;
    for (Component* each : object.components()) {
        // A component can be a source, a controller and one of the kinds below at once, so these
        // tests aren't exclusive.
        if (auto* found = dynamic_cast<LayoutSource*>(each)) sources.push_back({each, found});
        if (auto* found = dynamic_cast<LayoutController*>(each)) {
            const bool isGroup = dynamic_cast<LayoutGroup*>(each);
            // Groups go to the end, others to the front: a group G followed by A and B gives B, A,
            // G.
            controllers.insert(isGroup ? controllers.end() : controllers.begin(), {each, found});
        }
        if (auto* found = dynamic_cast<Graphic*>(each)) {
            graphics.push_back(found);
        } else if (auto* found = dynamic_cast<ShadowEffect*>(each)) {
            effects.push_back(found);
        } else if (auto* found = dynamic_cast<LayoutElement*>(each)) {
            // Of several, the last one counts.
            element = found;
        } else if (auto* found = dynamic_cast<CanvasGroup*>(each)) {
            group = found;
        } else if (auto* found = dynamic_cast<Mask*>(each)) {
            mask = found;
        } else if (auto* found = dynamic_cast<Canvas*>(each)) {
            canvas = found;
        }
    }
}

bool CanvasParts::LaysOut() const {
    for (const auto& each : controllers) {
        if (each.component->running()) return true;
    }
    return false;
}

// An object without a canvas of its own is never hidden by this test.
bool CanvasParts::IsHidden() const { return canvas && !canvas->running(); }

} // namespace Engine
