/*
 * Listens for language changes only while enabled, so Enabled also calls Follow to catch up on a
 * change missed before.
 */
#include "framework/ui/localized/FollowsLanguage.h"

#include "framework/text/Localization.h"

namespace Olvex::Framework {

void FollowsLanguage::Enabled() {
    Localization::languageChanged().Add(this, &FollowsLanguage::Follow);
    Follow();
}

void FollowsLanguage::Disabled() { Localization::languageChanged().Remove(this, &FollowsLanguage::Follow); }

} // namespace Olvex::Framework
