/*
 * Gathers the materials in Started, and afterwards writes one colour to the whole list at each
 * change; materials that come into use later are not in it.
 */
#include "framework/presentation/effects/rain/SpecularController.h"

#include "engine/objects/World.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework::Effects {

using Engine::Material;
using Engine::Ref;

namespace {

Engine::MaterialProperty SpecColor() {
    static const Engine::MaterialProperty specColor = "_SpecColor";
    return specColor;
}

} // namespace

SpecularController* SpecularController::instance() { return SceneSingleton<SpecularController>::instance(); }

void SpecularController::Created() { SceneSingleton<SpecularController>::Claim(*this); }

void SpecularController::Started() {
    for (const Engine::Renderer* renderer : Engine::World::Current().FindAll<Engine::Renderer>()) {
        for (const Ref<Material>& material : renderer->materials()) {
            const bool shines = material && material->Has(SpecColor());
            // Several renderers may share a material; it is listed once so that it isn't set
            // repeatedly.
            if (shines && !ArrayUtil::Contains(materials_, material)) materials_.push_back(material);
        }
    }
    // Comes after the search, because it reaches just the listed materials. It replaces a colour
    // that was set earlier.
    setSpecularColor(defaultColor);
}

void SpecularController::setSpecularColor(const Engine::Color& color) {
    specularColor_ = color;
    SetColor(color);
}

void SpecularController::SetColor(const Engine::Color& color) {
    for (const Ref<Material>& material : materials_) {
        if (material) material->setColor(SpecColor(), color);
    }
}

} // namespace Olvex::Framework::Effects
