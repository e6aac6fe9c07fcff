/*
 * Keeps a renderer registered with the drawing stage while it is enabled, and gives access to its
 * material slots.
 */
#include "engine/picture/renderers/Renderer.h"

#include "engine/picture/DrawingStage.h"

namespace Engine {

Ref<Material> Renderer::material(size_t slot) const { return slot < materials().size() ? materials()[slot] : nullptr; }

void Renderer::setMaterial(const Ref<Material>& material, size_t slot) {
    // Slots added on the way stay empty, and `material` returns none for them.
    if (slot >= materials_.shown.size()) materials_.shown.resize(slot + 1);
    materials_.shown[slot] = material;
}

const std::vector<Ref<Material>>& Renderer::OwnMaterials() {
    for (size_t slot = 0; slot < materials().size(); ++slot) {
        // OwnMaterial throws on an empty slot, so those are skipped.
        if (materials()[slot]) OwnMaterial(slot);
    }
    return materials();
}

void Renderer::Enabled() { DrawingStage::Current().Add(*this); }
void Renderer::Disabled() { DrawingStage::Current().Remove(*this); }
void Renderer::TouchBounds() { DrawingStage::Current().TouchBounds(*this); }

} // namespace Engine
