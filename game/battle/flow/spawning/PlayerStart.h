// The covers at which the commanders of a map begin.
#pragma once

#include "engine/developer/Markers.h"
#include "game/battle/actors/covers/Cover.h"

namespace Olvex::Game {

class PlayerStart : public Engine::Component, public Engine::IMarked {
public:
    static PlayerStart* instance() { return instance_.get(); } // of the loaded battle, or none

    Engine::Ref<Cover> player;
    Engine::Ref<Cover> opponent;
    Engine::Ref<Cover> playerFriend; // in a mission for two
    Engine::Ref<Cover> opponentFriend;
    Engine::Ref<Cover> playerInvader; // also of a buddy
    Engine::Ref<Cover> opponentInvader;

    Engine::Vector3 center() const; // half way between `player` and `opponent`
    void SwitchSide();

    void Created() override { instance_ = this; }
    void DrawMarkers() override;

private:
    static inline Engine::Ref<PlayerStart> instance_;
};

} // namespace Olvex::Game
