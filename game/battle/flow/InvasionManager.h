// The battle of a squad against an invader.
#pragma once

namespace Olvex::Game {

class InvasionManager {
public:
    static inline bool invaderEnable = false; // he has joined the fight
};

} // namespace Olvex::Game
