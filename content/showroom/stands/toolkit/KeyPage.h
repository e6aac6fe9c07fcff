// What the stands of lists and choices have in common.
#pragma once

#include "content/showroom/ToolPage.h"

namespace Olvex::Content {

// Its controls take commands by keys.
class KeyPage : public ToolPage {
public:
    void FrameStep() override;
};

constexpr int FigureCount = 21;
Engine::Ref<Engine::Texture> Figure(int number); // of a squad's badge, from 0

} // namespace Olvex::Content
