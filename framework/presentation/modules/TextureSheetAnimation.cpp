/*
 * Shows one cell of a texture grid at a time by scaling the materials' texture to the size of a
 * cell and shifting its offset. Enabling resets to frame 0, which also sets the scale and collects
 * the materials if there are none yet. After that, each frame step outside a pause advances the
 * timer and only moves the offset.
 */
#include "framework/presentation/modules/TextureSheetAnimation.h"

#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Modules {

using namespace Engine;

// Rows and columns are divisors and must not be 0; a positive duration lets the loop in Simulate
// end.
void TextureSheetAnimation::ValuesEdited() {
    rows = std::max(rows, 1);
    columns = std::max(columns, 1);
    duration = std::max(duration, 0.1f);
}

void TextureSheetAnimation::setFrameIndex(int index) {
    if (index == index_) return;
    ValuesEdited(); // rows and columns may have been changed
    index_ = std::clamp(index, 0, count() - 1);
    if (materials_->empty()) FindMaterials();
    const Vector2 scale(1 / static_cast<float>(columns), 1 / static_cast<float>(rows));
    for (const Ref<Material>& material : *materials_) {
        if (material) SetTextureScale(*material, scale);
    }
    SetOffset();
}

void TextureSheetAnimation::FindMaterials() {
    for (const Ref<Renderer>& renderer : renderers) {
        if (!renderer) continue;
        for (const Ref<Material>& material : duplicateMaterials ? renderer->OwnMaterials() : renderer->materials()) {
            // Renderers may share a material, which is listed only once.
            if (material && std::ranges::find(*materials_, material) == materials_->end()) {
                materials_->push_back(material);
            }
        }
    }
}

void TextureSheetAnimation::SetOffset() {
    const int row = index_ / columns;
    // Offsets count rows from the bottom, frames from the top: in a grid of 4 by 4, frame 5 is in
    // row 1 and column 1, so its offset is (0.25, 0.5), or (0.25, 0.25) if inverse.
    const Vector2 offset(static_cast<float>(index_ % columns) / static_cast<float>(columns),
                         static_cast<float>(inverse ? row : rows - 1 - row) / static_cast<float>(rows));
    for (const Ref<Material>& material : *materials_) {
        if (material) SetTextureOffset(*material, offset);
    }
}

void TextureSheetAnimation::SetTextureScale(Material& material, const Vector2& scale) {
    material.setTextureScale(scale);
}
void TextureSheetAnimation::SetTextureOffset(Material& material, const Vector2& offset) {
    material.setTextureOffset(offset);
}

void TextureSheetAnimation::ResetSimulation() {
    timer_ = 0;
    // Differs from 0, so that setFrameIndex doesn't return early and sets the scale again.
    index_ = -1;
    setFrameIndex(0);
}

void TextureSheetAnimation::Simulate(float seconds) {
    ValuesEdited();
    const float stepTime = duration / static_cast<float>(count());
    timer_ += seconds;
    // A long step can skip cells: with 16 cells in 1 second each lasts 0.0625, so 0.15 seconds
    // advance by two.
    while (timer_ > stepTime) {
        timer_ -= stepTime;
        if (++index_ < count()) continue;
        if (loop) return ResetSimulation();
        index_ = count() - 1;
    }
    SetOffset();
}

void TextureSheetAnimation::Enabled() {
    DynamicBehaviour::Enabled();
    ResetSimulation();
}

void TextureSheetAnimation::FrameStep() {
    if (!Global::isGamePaused) Simulate(Time::frameTime());
}

} // namespace Olvex::Framework::Modules
