// A page that can be used with the keyboard, and the badge symbols that several pages show.
#pragma once

#include "content/showroom/ToolPage.h"

namespace Olvex::Content {

// A page whose controls obey the arrow keys and other commands from the keyboard.
class KeyPage : public ToolPage {
public:
    void FrameStep() override;
};

constexpr int FigureCount = 21;
Engine::Ref<Engine::Texture> Figure(int number); // a white symbol for a squad's badge; numbers begin at 0

} // namespace Olvex::Content
