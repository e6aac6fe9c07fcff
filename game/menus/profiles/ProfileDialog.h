// The base of the dialogs about a player and about a squad.
#pragma once

#include <string>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class ProfileDialog : public FadeDialog {
public:
    // One of them is shown: while the data is being loaded, with the data, or if there is none.
    Engine::Ref<Engine::Object> loading, root, failed;

protected:
    void ShowOnly(const Engine::Ref<Engine::Object>& part) const;

    static std::string WinLossRatio(float ratio);
    static std::string BattleCount(int wins, int losses);
};

} // namespace Olvex::Game
