// Lets the player change his cover by hand, when smart cover is off.
#pragma once

#include <vector>

#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class ComponentAnimation;
}
namespace Olvex::Framework::IO {
class JoyButton;
}

namespace Olvex::Game {

class CoverBlock;

// Pressing the button opens a wheel of the neighbouring covers, dragging highlights one of them, and releasing the
// button sends the commander there. With smart cover the object and the button are deactivated.
class CoverSelectPlayerInput : public Engine::Component {
public:
    float selectionStartOffset = 0.25f; // the shortest drag that highlights a sector, as a share of the screen's width
    Engine::Ref<Framework::IO::JoyButton> openButton;
    Engine::Ref<Engine::Object> panel;                // the wheel; opened by its animations and turned with the camera
    std::vector<Engine::Ref<CoverBlock>> coverBlocks; // one for each sector

    bool isOpen() const { return isOpen_; }
    bool isUsable() const; // whether the button does something now: not through the scope, in a freeze or on the way
    void Open(bool force); // a forced wheel stays open without a finger on the button
    void Close();          // also changes to the highlighted cover, if any

    void Created() override;
    void FrameStep() override;

private:
    void OnPressed(Framework::IO::JoyButton&);
    void OnReleased(Framework::IO::JoyButton&) { Close(); }
    void RefreshBlocks();
    void ClearHighlights();
    void FollowDrag(const Engine::Vector2& finger);
    void FollowView();

    std::vector<Engine::Ref<Framework::ComponentAnimation>> animations_;
    Engine::Vector2 startDragPosition_;
    Framework::TimeWatch refreshWatch_;
    bool isOpen_ = false;
    bool isForced_ = false;
    float rotation_ = 0; // the wheel's, in degrees anticlockwise
};

} // namespace Olvex::Game
