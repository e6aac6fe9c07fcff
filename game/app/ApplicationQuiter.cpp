/*
 * Starts a fade, if there is a screen for it, and a timer, then quits the world once the timer is
 * over.
 */
#include "game/app/ApplicationQuiter.h"

#include "engine/objects/World.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Game {

using Framework::FadeScreen;

void ApplicationQuiter::Quit() {
    if (quit_.isEnabled()) return;
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToOne(false);
    quit_.Begin(FadeScreen::outTime());
}

void ApplicationQuiter::FrameStep() {
    if (quit_.isEnabledAndOver()) Engine::World::Current().Quit();
}

} // namespace Olvex::Game
