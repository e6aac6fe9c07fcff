// The dialogs that are only opened when the player arrives in the menu.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Toggle;
}

namespace Olvex::Game {

// Gives a present to a player who was away for days.
class WelcomBackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> vip, gold, cash;

    void Give(); // draws the present, gives it to the player and opens the dialog
};

class RateGameDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Toggle> doNotAsk;

    void ShowRating(); // shows the next of four messages
    void Rate();       // opens the store's page

    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
