// The dialog in which the player gives gold to another player.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Olvex::Game {

class SoldierIconLoader;
class UserData;

// Only gold that was bought can be given, as far as it has not been spent.
class SendCurrencyDialog : public FadeDialog {
public:
    Engine::Ref<SoldierIconLoader> playerIcon;
    Engine::Ref<Engine::Label> playerName;
    Engine::Ref<Engine::Label> transferCount; // the largest possible amount
    Engine::Ref<Engine::Label> count;
    Engine::Ref<Engine::Button> btnSend, btnAdd, btnMinus;

    void ShowDialog(std::shared_ptr<UserData> user); // does nothing if the dialog is already open
    void Add();
    void Minus();
    void Send();

private:
    void SetCount(int gold);

    std::shared_ptr<UserData> data_;
    int count_ = 0;
    int max_ = 0;
};

} // namespace Olvex::Game
