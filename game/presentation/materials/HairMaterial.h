// Changes the colour of a commander's hair.
#pragma once

#include <span>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Olvex::Game {

// Colours the hair on all meshes of its object and of those below.
class HairMaterial : public Engine::Component {
public:
    bool autoLoad = true; // call Refresh whenever the object is activated

    static std::span<const Engine::Color> colors(); // player records store the index of a colour

    void Refresh();          // takes the colour from the record of the commander above it, or from the player's
    void Refresh(int index); // an index outside the table is clamped

    void Enabled() override;
    void Started() override { Enabled(); } // again, because a commander gets his controller only after he was activated
};

} // namespace Olvex::Game
