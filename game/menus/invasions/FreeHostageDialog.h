// Buys a captive free.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class UserData;

class FreeHostageDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(std::shared_ptr<UserData> hostage);

private:
    std::shared_ptr<UserData> user_;
};

} // namespace Olvex::Game
