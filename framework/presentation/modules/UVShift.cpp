/*
 * Adds speed times the frame time to one offset and writes it to each named texture parameter.
 * Enabling rebuilds the list of parameters but keeps the offset, so scrolling continues where it
 * stopped.
 */
#include "framework/presentation/modules/UVShift.h"

#include "engine/picture/renderers/Renderer.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Modules {

using namespace Engine;

void UVShift::Enabled() {
    DynamicBehaviour::Enabled();
    Renderer* renderer = Find<Renderer>();
    if (!material && renderer && renderer->material()) material = &renderer->OwnMaterial();
    properties_.clear();
    for (const std::string& name : parameters) properties_.emplace_back(name);
}

void UVShift::FrameStep() {
    if (Global::isGamePaused || !material) return;
    offset_ += speed * Time::frameTime();
    for (const MaterialProperty property : properties_) material->setTextureOffset(property, offset_);
}

} // namespace Olvex::Framework::Modules
