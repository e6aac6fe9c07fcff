/*
 * Makes the AppInfo that claims the place when created reachable through instance().
 */
#include "framework/core/app/AppInfo.h"

#include "framework/core/Singleton.h"

namespace Olvex::Framework {

AppInfo* AppInfo::instance() { return Singleton<AppInfo>::instance(); }

void AppInfo::Created() { Singleton<AppInfo>::Claim(*this); }

} // namespace Olvex::Framework
