// How an invasion has ended for the player.
#pragma once

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class InvasionFinish;

class InvasionFinishedDialog : public FadeDialog {
public:
    using FadeDialog::Show;
    void Show(const InvasionFinish& result);
};

} // namespace Olvex::Game
