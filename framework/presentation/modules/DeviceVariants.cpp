/*
 * Chooses materials or active objects by quality level or platform. The quality components apply
 * the present level in Started and then listen for changes, whereas the platform is looked at just
 * once, in Created.
 */
#include "framework/presentation/modules/DeviceVariants.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/app/Settings.h"

using namespace Engine;

namespace Olvex::Framework::Modules {

// ---- QualityMaterial ----

void QualityMaterial::Started() {
    renderer_ = Find<Renderer>();
    if (renderer_) {
        // The original materials must be read before the first Apply, which may replace them.
        defaultMaterials_ = renderer_->materials();
    } else {
        Log::Error("QualityMaterial needs a Renderer", this);
    }
    Apply();
    Settings::qualityChanged().Add(this, &QualityMaterial::HandleQualityChanged);
}

void QualityMaterial::Apply() {
    if (!renderer_) return;
    previousLevel_ = Display::level();
    const auto found = std::ranges::find(materials, QualityLevel(previousLevel_), &MaterialInfo::qualityLevel);
    // The first entry for the level wins. A level without an entry brings the original materials
    // back, even after another level had replaced them.
    renderer_->setMaterials(found == materials.end() ? defaultMaterials_ : found->materials);
}

void QualityMaterial::HandleQualityChanged() {
    // If the level is still the one last applied, the renderer's materials are left alone.
    if (Display::level() != previousLevel_) Apply();
}

void QualityMaterial::ValuesEdited() {
    for (MaterialInfo& each : materials) each.name = Display::LevelName(static_cast<int>(each.qualityLevel));
}

// ---- QualityObject ----

void QualityObject::Started() {
    if (!target) target = &object();
    Apply();
    Settings::qualityChanged().Add(this, &QualityObject::Apply);
}

void QualityObject::Apply() {
    if (!target) return;
    // An empty list of levels deactivates the target at every level.
    target->setActive(std::ranges::find(supportedLevels, QualityLevel(Display::level())) != supportedLevels.end());
}

// ---- PlatformObject ----

void PlatformObject::Active(const Ref<Object>& object, bool value) {
    if (object) object->setActive(value);
}

void PlatformObject::Created() {
    bool found = false;
    for (const PlatformData& each : platforms) {
        const bool fits = each.platform == Device::platform();
        Active(each.object, fits);
        // Collects matches over the whole list, as several entries may name the same platform and
        // each sets its own object. One match is enough to leave editorObject as it is.
        found |= fits;
    }
    if (!found) Active(editorObject);
}

void PlatformObject::ValuesEdited() {
    for (PlatformData& each : platforms) {
        each.name = each.platform == Device::Platform::Android ? "Android" : "Linux";
    }
}

} // namespace Olvex::Framework::Modules
