// Advertises the developers' other games, with a banner on the main page and a page of their own.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class MenuBanner;
}

namespace Olvex::Content::Menus {

void AddPromotion(Home& home);

// Builds a banner on a box that fills its menu. The scene chooses the adverts, and the pages on which the banner is
// shown.
void DressBanner(Game::MenuBanner& banner);
void AddOwnAds(Game::MenuBanner& banner);

} // namespace Olvex::Content::Menus
