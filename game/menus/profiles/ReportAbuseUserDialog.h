// A complaint about a player.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class UserData;

class ReportAbuseUserDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(std::shared_ptr<UserData> user);

private:
    std::shared_ptr<UserData> userData_;
};

} // namespace Olvex::Game
