// The voice of a soldier.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Game {

enum class HumanSoundType : int32_t {
    Reload,
    StartFire,
    ThrowGrenade,
    IncomingGrenade,
    Name,
    Laugh,
    TakingFire,
    WatchIt
};

class HumanSoundManager : public Framework::DynamicBehaviour {
public:
    void Play(HumanSoundType type);
};

} // namespace Olvex::Game
