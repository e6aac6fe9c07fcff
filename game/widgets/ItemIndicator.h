// Highlights a row of a list for a moment, such as the player's own in a leaderboard.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Game {

class ItemIndicator : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasRect> indicator; // the highlight; must be an inactive child

    void Show(Engine::CanvasRect* item); // does nothing for none, or while a row is highlighted
    bool isShowing() const { return isShowing_; }

    void Enabled() override;

private:
    Engine::Routine Highlight(Engine::Ref<Engine::CanvasRect> item);
    void LayOver(const Engine::CanvasRect& item);
    void Finish();

    bool isShowing_ = false;
};

} // namespace Olvex::Game
