// Keeps its object from being seen for a moment, whenever it is switched on.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Framework::Modules {

class DelayRender : public DynamicBehaviour {
public:
    float delay = 0.05f; // seconds of real time

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    TimeWatch startWatch_;
    Engine::Ref<Engine::Renderer> renderer_;
};

} // namespace Olvex::Framework::Modules
