// What the library of advertisements has ready and the game doesn't use.
#pragma once

namespace Olvex::Content {

void BuildNews();          // both pages of news, and the button with the unread ones
void BuildNetworkBanner(); // the menu's banner with a network's ad
void BuildOldBanner();     // its earlier version, with the makers' own
void BuildSplashFilm();    // a film as a page of the splash screen

} // namespace Olvex::Content
