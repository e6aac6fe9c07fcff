/*
 * Loads or creates the Layers asset on first use and keeps it for later calls.
 */
#include "framework/core/app/Layers.h"

#include "engine/storage/Assets.h"

namespace Olvex::Framework {

Layers& Layers::instance() {
    static Engine::Ref<Layers> instance;
    if (!instance) instance = Engine::Assets::LoadOrCreate<Layers>("Layers");
    return *instance;
}

} // namespace Olvex::Framework
