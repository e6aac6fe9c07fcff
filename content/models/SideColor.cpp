/*
 * Swaps one side's material for the other's on an object's renderers, at once in Refresh and later
 * whenever LateStep finds that the side has changed.
 */
#include "content/models/SideColor.h"

#include "content/models/Materials.h"
#include "engine/objects/Object.h"

using namespace Engine;

namespace Olvex::Content {

void SideColor::Refresh() {
    constexpr auto slot = static_cast<size_t>(Paint::Coat::Side);
    *opponent_ = IsOpponent();
    const Ref<Material> wanted = SideMaterial(*opponent_);
    const Ref<Material> other = SideMaterial(!*opponent_);
    object().ForEachBelow([&](Object& each) {
        auto* renderer = each.Find<MeshRenderer>();
        // Only the opposite side's material is replaced, so a slot that holds anything else keeps
        // it.
        if (renderer && renderer->material(slot) == other) renderer->setMaterial(wanted, slot);
    });
}

void SideColor::LateStep() {
    if (IsOpponent() != *opponent_) Refresh();
}

bool SideColor::IsOpponent() const {
    // If even the topmost parent is "Untagged", the result is false, which means blue.
    const Object* tagged = &object();
    while (tagged->parent() && tagged->tag() == "Untagged") tagged = tagged->parent();
    return tagged->tag() == "Opponent";
}

} // namespace Olvex::Content
