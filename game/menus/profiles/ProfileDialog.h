// What the dialogs about a player and about a squad have in common.
#pragma once

#include <string>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class ProfileDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> loading, root, failed; // one at a time: the wait, what there is, or that there is none

protected:
    void ShowOnly(const Engine::Ref<Engine::Object>& part) const;

    static std::string WinLossRatio(float ratio);
    static std::string BattleCount(int wins, int losses);
};

} // namespace Olvex::Game
