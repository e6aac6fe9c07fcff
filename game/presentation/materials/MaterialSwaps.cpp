/*
 * Swaps materials on renderers: one routine makes a single swap once a battle exists, while the
 * cloak component switches between a saved list of materials and its own.
 */
#include "game/presentation/materials/MaterialSwaps.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/renderers/Renderer.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Engine;

void LightingMaterialManager::Started() { Start(SwapInBattle()); }

Routine LightingMaterialManager::SwapInBattle() {
    while (!BattleManager::instance()) co_await EndOfFrame();
    auto* renderer = Find<Renderer>();
    if (!BattleManager::instance()->gunLight || !lightSupportMat || !renderer) co_return;
    // With one slot or none the target is slot 0, whatever `index` holds; with more, a negative
    // index becomes 0.
    renderer->setMaterial(lightSupportMat,
                          renderer->materials().size() > 1 ? static_cast<size_t>(std::max(index, 0)) : 0);
}

void CloakRenderer::Created() {
    renderer_ = &object().Need<Renderer>();
    origMaterials_ = renderer_->materials();
}

void CloakRenderer::Clock(bool cloaked) {
    if (!cloaked) return renderer_->setMaterials(origMaterials_);
    // Read again at each cloaking, so that materials changed since creation come back afterwards.
    origMaterials_ = renderer_->materials();
    renderer_->setMaterials(std::vector(std::max<size_t>(origMaterials_.size(), 1), cloakMaterial));
}

} // namespace Olvex::Game
