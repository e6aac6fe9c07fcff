/*
 * Shows a different material for each language on the object's renderer. Enabled registers
 * UpdateAll with Localization and updates this component at once. After a change of language,
 * UpdateAll does the same for all components it finds in the current world.
 */
#include "framework/text/LocalizedMaterial.h"

#include "engine/objects/World.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

void LocalizedMaterial::Enabled() {
    Localization::SetFollower(Localization::Follower::LocalizedMaterial, &UpdateAll);
    UpdateMaterial();
}

void LocalizedMaterial::UpdateAll() {
    for (LocalizedMaterial* each : Engine::World::Current().FindAll<LocalizedMaterial>()) each->UpdateMaterial();
}

void LocalizedMaterial::UpdateMaterial() {
    // Runs until a renderer is found. The default must be read here, before the first replacement,
    // or the original material would be lost.
    if (!renderer_) {
        renderer_ = object().Find<Engine::Renderer>();
        if (!renderer_) return;
        defaultMaterial_ = renderer_->material();
    }
    const Language selected = Localization::selectedLanguage();
    const auto own = std::find_if(materials.begin(), materials.end(),
                                  [&](const MaterialData& each) { return each.language == selected; });
    // A language without an entry gets the original material back.
    const Engine::Ref<Engine::Material>& shown = own == materials.end() ? defaultMaterial_ : own->material;
    if (renderer_->material() != shown) renderer_->setMaterial(shown);
}

} // namespace Olvex::Framework
