// The two dialogs that only the player's arrival in the menu opens.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Toggle;
}

namespace Olvex::Game {

// A gift for one who was away for days. It is drawn when the dialog opens, and his when it has gone.
class WelcomBackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> vip, gold, cash;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    struct Gift {
        int vipDays = 0;
        int gold = 0;
        int cash = 0;
    };
    Gift gift_;
};

class RateGameDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Toggle> doNotAsk;

    void ShowRating(); // with the next of its four messages
    void Rate();       // in the store

    void Hide(bool pushToStack, bool byDialog) override;
};

} // namespace Olvex::Game
