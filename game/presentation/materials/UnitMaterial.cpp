/*
 * Puts the texture chosen in a unit's record on the meshes below its object. A routine waits,
 * works out the index for the unit's side and passes the texture to the static Manage. That either
 * goes through the scene's manager, which keeps one changed copy for each pair of source material
 * and texture, or changes the matching slots of each renderer by itself.
 */
#include "game/presentation/materials/UnitMaterial.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "engine/picture/materials/Texture.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "game/battle/actors/Sides.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

using namespace Engine;

void UnitMaterial::Refresh() { Start(ShowSkin()); }

Routine UnitMaterial::ShowSkin() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    // Checked after the wait, so `textures` and the database may still be filled in until then.
    // With fewer than two textures, no database or no such unit, the model stays as it is.
    const UnitEntity* entity = textures.size() >= 2 && Units::instance() ? Units::instance()->GetUnit(unit) : nullptr;
    if (!entity) co_return;

    int index = entity->materialIndex();
    if (index < 0 || index >= std::ssize(textures)) {
        Log::Warning("Invalid Material index for " + entity->object().name, this);
        index = 0;
    }
    // The opponent gets 1 for 0, and 0 for anything else, so the same record never gives both
    // sides the same index. Index 1 exists, because fewer than two textures ended the routine
    // above.
    if (object().tag() == OpponentTag) index = index == 0 ? 1 : 0;
    UnitMaterialManager::Manage(object(), textures, textures[static_cast<size_t>(index)]);
}

void UnitMaterialManager::Manage(Object& model, const Skins& sources, const TextureRef& destination) {
    if (sources.empty()) return;
    for (MeshRenderer* renderer : model.FindAllBelow<MeshRenderer>()) {
        if (instance_) {
            instance_->Manage(*renderer, sources[0], destination);
            continue;
        }
        for (size_t slot = 0; slot < renderer->materials().size(); ++slot) {
            const Ref<Material> material = renderer->material(slot);
            // Compared by texture, so slots that show something else, such as a weapon's, stay
            // untouched.
            const bool isSkin = material && std::ranges::count(sources, material->texture()) > 0;
            if (isSkin) renderer->OwnMaterial(slot).setTexture(destination);
        }
    }
}

void UnitMaterialManager::Manage(Renderer& renderer, const TextureRef& source, const TextureRef& destination) {
    for (size_t slot = 0; slot < renderer.materials().size(); ++slot) {
        const Ref<Material> material = renderer.material(slot);
        if (material && material->texture() == source) renderer.setMaterial(GetMaterial(material, destination), slot);
    }
}

// Looks for an earlier copy first: ten models with the same material and destination cause one
// copy and share it. A different source material gets its own copy, even for the same texture.
Ref<Material> UnitMaterialManager::GetMaterial(const Ref<Material>& source, const TextureRef& destination) {
    for (const MaterialTag& made : materials_) {
        if (made.sourceMaterial == source && made.texture == destination) return made.material;
    }
    const Ref<Material> copy = Assets::Create<Material>(*source);
    copy->setTexture(destination);
    materials_.push_back({source, destination, copy});
    return copy;
}

// The copies were made by GetMaterial and belong to the manager; the source materials are left
// alone.
void UnitMaterialManager::Destroyed() {
    for (const MaterialTag& made : materials_) Assets::Unload(made.material);
}

} // namespace Olvex::Game
