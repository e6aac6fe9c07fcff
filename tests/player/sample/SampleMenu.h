// A small menu made with the builders alone: pages, stacked dialogs, tabs, a long list, a tutorial, and every widget.
#pragma once

#include "framework/ui/pages/MainMenu.h"

namespace Olvex::Testing {

class SampleMenu : public Framework::MainMenu {
public:
    static constexpr int PlayerCount = 1000;

    static SampleMenu& Load(); // as a scene, for a player in mid-career

    int quits = 0; // it stays instead
    void QuitGame() override { ++quits; }
};

} // namespace Olvex::Testing
