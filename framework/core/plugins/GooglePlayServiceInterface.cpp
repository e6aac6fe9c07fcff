/*
 * Registers the component as the one that instance() returns, which happens when the component is
 * created.
 */
#include "framework/core/plugins/GooglePlayServiceInterface.h"

#include "framework/core/Singleton.h"

namespace Olvex::Plugins {

using Framework::Singleton;

GooglePlayServiceInterface* GooglePlayServiceInterface::instance() {
    return Singleton<GooglePlayServiceInterface>::instance();
}

void GooglePlayServiceInterface::Created() { Singleton<GooglePlayServiceInterface>::Claim(*this); }

} // namespace Olvex::Plugins
