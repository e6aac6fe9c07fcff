/*
 * Gives a renderer private copies of shared materials on demand and unloads them with the slots.
 */
#include "engine/picture/renderers/MaterialSlots.h"

#include "engine/storage/Assets.h"

namespace Engine {

MaterialSlots::MaterialSlots(const MaterialSlots& other) : shown(other.shown) {
    // Two slots that show the same owned material each get a copy of their own here.
    for (Ref<Material>& each : shown) {
        if (other.IsOwn(each)) MakeOwn(each);
    }
}

MaterialSlots::~MaterialSlots() {
    for (const Ref<Material>& each : own_) Assets::Unload(each);
}

Material& MaterialSlots::Own(size_t slot) {
    if (slot >= shown.size() || !shown[slot]) {
        throw InvalidOperation("the renderer has no material in slot " + std::to_string(slot));
    }
    // A slot that already shows an owned copy keeps it, so repeated calls copy once.
    if (!IsOwn(shown[slot])) MakeOwn(shown[slot]);
    return *shown[slot];
}

bool MaterialSlots::IsOwn(const Ref<Material>& material) const {
    return material && std::find(own_.begin(), own_.end(), material) != own_.end();
}

void MaterialSlots::MakeOwn(Ref<Material>& shown) {
    shown = Assets::Create<Material>(*shown);
    own_.push_back(shown);
}

} // namespace Engine
