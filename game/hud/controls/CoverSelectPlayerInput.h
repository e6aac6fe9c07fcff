// How the player changes his cover without smart cover.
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

// A press on its button opens a wheel of the neighbouring covers, a drag lights one of them, and letting go sends the
// commander there. With smart cover it switches its object and the button off.
class CoverSelectPlayerInput : public Engine::Component {
public:
    float selectionStartOffset = 0.25f; // the shortest drag that lights a sector, of the screen's width
    Engine::Ref<Framework::IO::JoyButton> openButton;
    Engine::Ref<Engine::Object> panel;                // the wheel: its animations open it, and it turns with the view
    std::vector<Engine::Ref<CoverBlock>> coverBlocks; // one for each sector

    bool isOpen() const { return isOpen_; }
    void Open(bool force); // forced, it stays open without a finger
    void Close();          // and acts on the sector that is lit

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
    float rotation_ = 0; // of the wheel, in degrees to the left
};

} // namespace Olvex::Game
