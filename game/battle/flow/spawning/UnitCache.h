// The pools of units and their weapons, one group for each side.
#pragma once

#include "framework/core/pool/CacheGroup.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

class UnitCache : public Engine::Component {
public:
    static UnitCache* instnace() { return instance_.get(); } // of the loaded battle, or none

    // Each is on an object with its side's tag.
    Engine::Ref<Framework::CacheGroup> player;
    Engine::Ref<Framework::CacheGroup> opponent;

    // None outside a battle, and for actors without a side.
    static Framework::CacheGroup* GetGroup(bool player);
    static Framework::CacheGroup* GetGroup(ActorType type);

    void Created() override { instance_ = this; }

private:
    static inline Engine::Ref<UnitCache> instance_;
};

} // namespace Olvex::Game
