/*
 * Gives access to the single FadeScreen; Fading::Created runs only for an instance whose claim
 * succeeds.
 */
#include "framework/ui/FadeScreen.h"

#include "framework/core/Singleton.h"

namespace Olvex::Framework {

FadeScreen* FadeScreen::instance() { return Singleton<FadeScreen>::instance(); }

void FadeScreen::Created() {
    if (Singleton<FadeScreen>::Claim(*this)) Fading::Created();
}

} // namespace Olvex::Framework
