// The stands for advertising components that the game doesn't use.
#pragma once

namespace Olvex::Content {

void BuildNews();          // both pages of news, and the button with the number of unread ones
void BuildNetworkBanner(); // the menu's banner with an ad from a network
void BuildOldBanner();     // the menu's earlier banner, with the developers' own ads
void BuildSplashFilm();    // a film as a page of the splash screen

} // namespace Olvex::Content
