/*
 * Copies a CanvasRect's layout into named slots and back again; both directions look up the slot
 * by name first and then act on the CanvasRect of the component's own object.
 */
#include "framework/ui/layout/MultiTransform.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

// The result points into transforms, so adding or removing slots can make it invalid.
MultiTransform::TransformData* MultiTransform::Find(std::string_view slotName) {
    const auto slot = std::ranges::find(transforms, slotName, &TransformData::name);
    return slot == transforms.end() ? nullptr : &*slot;
}

MultiTransform::TransformData* MultiTransform::FindOrWarn(std::string_view slotName, const char* purpose) {
    TransformData* slot = Find(slotName);
    if (!slot) {
        Engine::Log::Warning("can not find slot '" + std::string(slotName) + "' to " + purpose + " transform", this);
    }
    // Null after the warning, which lets the callers skip the copy.
    return slot;
}

void MultiTransform::SaveTo(std::string_view slotName) {
    if (TransformData* slot = FindOrWarn(slotName, "save")) slot->data.CopyFrom(object().Need<Engine::CanvasRect>());
}

void MultiTransform::Restore(std::string_view slotName) {
    if (TransformData* slot = FindOrWarn(slotName, "restore")) slot->data.ApplyTo(object().Need<Engine::CanvasRect>());
}

} // namespace Olvex::Framework
