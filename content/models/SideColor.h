// Colours a figure or a machine for its side.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Olvex::Content {

// All that wears Palette::Side on or below its object is red while the nearest tag, its own or one above, is
// "Opponent", and blue otherwise. It follows a change of the tag by itself.
class SideColor : public Engine::Component {
public:
    void Refresh(); // after something was put on

    void Enabled() override { Refresh(); }
    void LateStep() override;

private:
    bool IsOpponent() const;

    Engine::Transient<bool> opponent_; // as it was coloured last
};

} // namespace Olvex::Content
