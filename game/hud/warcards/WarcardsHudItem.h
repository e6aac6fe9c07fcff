// A warcard in a battle: a button in the player's bar, or the picture of a card that the opponent plays.
#pragma once

#include "game/widgets/items/WarcardInfo.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Game {

class WarcardsHud;

// Needs an animator on the same object, with the trigger "Execute". This plays a clip that calls the operation Execute.
class WarcardsHudItem : public WarcardInfo {
public:
    Engine::Ref<WarcardsHud> hud; // none for the opponent's cards
    bool executeWarcard = true;   // false: the card is only shown and has no effect

    void Click(); // no effect after the bar has accepted a click
    void ShowExecuteAnimation();
    void Execute(); // called by the clip; the object is destroyed a little later

private:
    Engine::Routine DestroySelf();

    bool isClicked_ = false;
};

// Shows each card that the opponent plays.
class OpponentWarcardsHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab;        // a template with a WarcardsHudItem
    Engine::Ref<Engine::CanvasRect> reference; // a child whose position and size the card takes

    void Created() override;

private:
    void OnWarcardExecuted(WarcardEntity& card, bool player);
};

} // namespace Olvex::Game
