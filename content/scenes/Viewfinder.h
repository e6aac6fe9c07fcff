// Shows what the main camera looks at in a part of the screen, for example between the panels of a page.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Olvex::Content {

constexpr float WideScreen = 16.0f / 9;

// The camera's field of view goes from the bottom to the top of the object's rectangle. Around it, the camera shows
// more of the scene. Of several viewfinders the last enabled one counts.
class Viewfinder : public Engine::CanvasComponent {
public:
    float shape = 0; // width over height of what has to be seen; in a narrower rectangle it is shown smaller

    void Enabled() override;
    void LateStep() override;
    void Disabled() override;

private:
    static inline std::vector<Engine::Ref<Viewfinder>> enabled_;
};

} // namespace Olvex::Content
