// The stands of the developers' toolkit.
#pragma once

namespace Olvex::Content {

void BuildPanels();        // every panel, between bars that can be dragged
void BuildWindows();       // over a battle: scrolled, cut off, dragged
void BuildDialogs();       // two over each other
void BuildPause();         // a battle that stands still
void BuildLists();         // with one or several chosen
void BuildChoices();       // by a toolbar, a grid of buttons, option boxes
void BuildMusic();         // the game's own, under a test panel
void BuildForm();          // all that is typed, clicked and held
void BuildGauges();        // sliders and bars
void BuildPictures();      // with their effects, and a cursor
void BuildSplashPicture(); // which grows

} // namespace Olvex::Content
