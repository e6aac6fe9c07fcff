// The player's league after a battle: what is missing to the next one, its rules, and the welcome to a new one.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class LeagueIcon;

// The way to the next league. Like the rules below, it fills itself whenever it is switched on.
class BasicLeagueInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Object> requiredMedals; // holds all of it; hidden when no medal is missing
    Engine::Ref<Engine::Label> requiredMedalsMessage, medals;
    Engine::Ref<LeagueIcon> nextLeague;
    Engine::Ref<Engine::Image> position; // filled by the medals that he has

    void Enabled() override;
};

// The three rules of a league with seasons, and what it pays for a battle.
class NormalLeagueInfo : public Engine::Component {
public:
    Engine::Ref<LeagueIcon> nextLeague; // keeps up by itself
    std::vector<Engine::Ref<Engine::Label>> numbers, texts;
    Engine::Ref<Engine::Label> cash, squadPoint;

    void Enabled() override;
};

class EnterLeagueDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> basicInfo;  // for rookies
    Engine::Ref<Engine::Object> normalInfo; // for all others
    Engine::Ref<Engine::Label> title2;

    void Show(bool wasInStack) override;
};

// Opens it in its first frame, if the battle has moved the player up.
class CheckEnterLeagueDialog : public Engine::Component {
public:
    Engine::Ref<EnterLeagueDialog> dialog;

    void Started() override;
};

} // namespace Olvex::Game
