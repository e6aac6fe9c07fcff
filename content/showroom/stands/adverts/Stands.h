// The stands for news and advertisements.
#pragma once

namespace Olvex::Content {

void BuildNews();          // two kinds of news pages, each behind a button with the number of unread news
void BuildNetworkBanner(); // the menu's banner with an ad from a network
void BuildOldBanner();     // a banner that shows only the developers' own ads
void BuildSplashFilm();    // a film as a page of the splash screen

} // namespace Olvex::Content
