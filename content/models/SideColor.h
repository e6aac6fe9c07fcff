// Gives a figure or a machine the colour of its side.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Olvex::Content {

// Everything with Palette::Side on or below its object becomes red if the nearest tag, its own or that of a parent, is
// "Opponent"; otherwise blue. Changes of the tag are noticed automatically.
class SideColor : public Engine::Component {
public:
    void Refresh(); // to be called after something was added to the object

    void Enabled() override { Refresh(); }
    void LateStep() override;

private:
    bool IsOpponent() const;

    Engine::Transient<bool> opponent_; // the side of the current colours
};

} // namespace Olvex::Content
