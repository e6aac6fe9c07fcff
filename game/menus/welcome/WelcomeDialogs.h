// The two dialogs that only the player's arrival in the menu opens.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Toggle;
}

namespace Olvex::Game {

// A gift for one who was away for days.
class WelcomBackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> vip, gold, cash;

    void Give(); // draws it for the player, and opens
};

class RateGameDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Toggle> doNotAsk;

    void ShowRating(); // with the next of its four messages
    void Rate();       // in the store

    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
