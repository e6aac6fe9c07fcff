// The neighbours of a cover, by direction.
#pragma once

#include <array>

#include "game/battle/actors/covers/Cover.h"

namespace Olvex::Game {

// Belongs beside its cover. Filled when a map is designed.
class CoverLink : public Engine::Component {
public:
    static constexpr int Sectors = 8;
    static constexpr float Radius = 10; // metres within which neighbours are looked for

    // Either may be none.
    struct LinkAngle {
        Engine::Ref<Cover> covered;
        Engine::Ref<Cover> visible;

        Cover* GetCover(bool isVisible) const { return (isVisible ? visible : covered).get(); }
    };

    std::array<LinkAngle, Sectors> links; // 0 lies towards the enemy, 2 to the right

    // Settings for tools that fill the links. A battle doesn't read them.
    bool onlySameAI = false;
    float maxDeltaY = 1.5f; // metres by which a neighbour may lie higher or lower
    bool lock = false;      // the links were set by hand, and tools must keep them

    static int GetIndex(float heading); // of the sector; 0 degrees is the middle of the first
    const LinkAngle& GetLink(int index) const { return links.at(static_cast<size_t>(index)); }
    const LinkAngle& GetLink(float heading) const { return GetLink(GetIndex(heading)); }

    // A free neighbour of the same kind as its own cover: behind a wall or in the open, as far forward, and also fit
    // for commanders if that one is. Or none.
    Cover* GetFreeNeighbour() const;

    void ClearLinks() { links = {}; }
    void SwitchSide(); // replaces each neighbour by its mirror
};

} // namespace Olvex::Game
