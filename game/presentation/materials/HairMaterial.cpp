/*
 * Dyes the hair meshes below an object in one of a fixed set of colours. The index comes from the
 * wearer's record or straight from the caller, and both ways end in the same loop over the
 * renderers' own materials.
 */
#include "game/presentation/materials/HairMaterial.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/core/values/ColorUtil.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

using namespace Engine;

std::span<const Color> HairMaterial::colors() {
    using Framework::ColorUtil::HexToColor;
    static const Color table[] = {Color::Black,         HexToColor("7B1C1C"), HexToColor("D4B239"),
                                  HexToColor("E58444"), HexToColor("87412D"), HexToColor("A1A1A1"),
                                  HexToColor("2F5DBA"), HexToColor("B92EB6"), HexToColor("269846")};
    return table;
}

void HairMaterial::Enabled() {
    if (autoLoad) Refresh();
}

void HairMaterial::Refresh() { Refresh(RecordOfWearer(object()).hairColor()); }

void HairMaterial::Refresh(int index) {
    // Raised to 0 before the cast, since a negative number would turn into a huge size_t. With
    // nine colours, -3 gives the first and 12 the last.
    const Color dye = colors()[std::min(static_cast<size_t>(std::max(index, 0)), colors().size() - 1)];
    for (MeshRenderer* renderer : object().FindAllBelow<MeshRenderer>()) {
        for (const Ref<Material>& material : renderer->OwnMaterials()) {
            if (!material) continue;
            material->setColor(Color::White);
            material->setColor("_BlendColor", dye);
        }
    }
}

} // namespace Olvex::Game
