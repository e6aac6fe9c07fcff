// Hands its object back after a fixed time.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Framework {

class CacheLifeTime : public DynamicBehaviour {
public:
    float lifeTime = 5;          // seconds since it was switched on
    bool cacheInvisible = false; // stays on while a camera sees it

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Renderer> renderer_;
};

} // namespace Olvex::Framework
