// A small menu that is made with nothing but the builders. It has pages, stacked dialogs, tabs, a long list, a tutorial
// and every widget.
#pragma once

#include "framework/ui/pages/MainMenu.h"

namespace Olvex::Testing {

class SampleMenu : public Framework::MainMenu {
public:
    static constexpr int PlayerCount = 1000;

    static SampleMenu& Load(); // loads the menu as a scene, for a player in the middle of his career

    int quits = 0; // counts the requests to quit, and stays open
    void QuitGame() override { ++quits; }
};

} // namespace Olvex::Testing
