// The stands for the developers' toolkit.
#pragma once

namespace Olvex::Content {

void BuildPanels();        // every kind of panel, with bars between them that can be dragged
void BuildWindows();       // windows over a battle that can be dragged; one scrolls, one clips its content
void BuildDialogs();       // two dialogs, one above the other
void BuildPause();         // a pause menu that stops a battle
void BuildLists();         // lists for choosing one or several items
void BuildChoices();       // a toolbar, a grid of buttons and option boxes
void BuildMusic();         // the game's music with its test panel
void BuildForm();          // text fields, toggle buttons, and buttons that repeat while they are held
void BuildGauges();        // sliders and progress bars
void BuildPictures();      // pictures with their effects, and a cursor
void BuildSplashPicture(); // a splash picture that grows

} // namespace Olvex::Content
