// A warcard in a battle: a button of the player's bar, or the sight of one that the opponent plays.
#pragma once

#include "game/widgets/items/WarcardInfo.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Game {

class WarcardsHud;

// The animator on its object has the trigger "Execute", for a clip that calls Execute.
class WarcardsHudItem : public WarcardInfo {
public:
    Engine::Ref<WarcardsHud> hud; // or none
    bool executeWarcard = true;   // else it is only shown

    void Click(); // only the first that the bar accepts counts
    void ShowExecuteAnimation();
    void Execute(); // its object goes a little later

private:
    Engine::Routine DestroySelf();

    bool isClicked_ = false;
};

// Shows each card that the opponent plays.
class OpponentWarcardsHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab;        // with a WarcardsHudItem
    Engine::Ref<Engine::CanvasRect> reference; // a child, in whose place it is shown

    void Created() override;

private:
    void OnWarcardExecuted(WarcardEntity& card, bool player);
};

} // namespace Olvex::Game
