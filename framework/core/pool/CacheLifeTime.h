// Returns its object to the pool after a fixed time.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Framework {

class CacheLifeTime : public DynamicBehaviour {
public:
    float lifeTime = 5;          // seconds from when the object is enabled
    bool cacheInvisible = false; // wait until no camera sees the object

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Renderer> renderer_;
};

} // namespace Olvex::Framework
