// The makers' other games: a banner on the main page, and a page of their own.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class MenuBanner;
}

namespace Olvex::Content::Menus {

void AddPromotion(Home& home);

// Puts it together on a box that fills its menu; which ads it has and over which pages it lies is left to the scene.
void DressBanner(Game::MenuBanner& banner);
void AddOwnAds(Game::MenuBanner& banner);

} // namespace Olvex::Content::Menus
