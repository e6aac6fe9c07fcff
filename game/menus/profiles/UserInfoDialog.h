// All about another player.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class UserData;

class UserInfoDialog : public FadeDialog {
public:
    void ShowDialog(std::shared_ptr<UserData> user);

private:
    std::shared_ptr<UserData> data_;
};

} // namespace Olvex::Game
