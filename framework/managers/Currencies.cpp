/*
 * Provides one shared Currencies asset, which is loaded or created on first use and then kept.
 */
#include "framework/managers/Currencies.h"

#include "engine/storage/Assets.h"

namespace Olvex::Framework::Managers {

Currencies& Currencies::instance() {
    static Engine::Ref<Currencies> instance;
    if (!instance) instance = Engine::Assets::LoadOrCreate<Currencies>("Currencies");
    return *instance;
}

} // namespace Olvex::Framework::Managers
