// Dyes a commander's hair.
#pragma once

#include <span>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Olvex::Game {

// It colours all meshes on and below its object.
class HairMaterial : public Engine::Component {
public:
    bool autoLoad = true; // whenever it is switched on

    static std::span<const Engine::Color> colors(); // a record names one by its index

    void Refresh();          // as the record of the commander above it says, else the player's
    void Refresh(int index); // held to the table

    void Enabled() override;
    void Started() override { Enabled(); } // a commander gets his controller after he was switched on
};

} // namespace Olvex::Game
