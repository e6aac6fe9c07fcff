// The dialog about the player's league after a battle: the way to the next one, its rules, and the welcome to a new
// league.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class LeagueIcon;

// Shows how many medals are missing to the next league. Refreshed whenever its object is activated.
class BasicLeagueInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Object> requiredMedals; // the parent of all parts; hidden when no medal is missing
    Engine::Ref<Engine::Label> requiredMedalsMessage, medals;
    Engine::Ref<LeagueIcon> nextLeague;
    Engine::Ref<Engine::Image> position; // filled by the share of the medals that the player already has

    void Enabled() override;
};

// Shows the rules of a league with seasons, and what it pays for a battle. Also refreshed whenever its object is
// activated.
class NormalLeagueInfo : public Engine::Component {
public:
    Engine::Ref<LeagueIcon> nextLeague; // updates itself
    std::vector<Engine::Ref<Engine::Label>> numbers, texts;
    Engine::Ref<Engine::Label> cash, squadPoint;

    void Enabled() override;
};

class EnterLeagueDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> basicInfo;  // shown in the rookie leagues
    Engine::Ref<Engine::Object> normalInfo; // shown in all other leagues
    Engine::Ref<Engine::Label> title2;

    void Show(bool wasInStack) override;
};

// Opens the dialog in its first frame if the battle has moved the player to a higher league.
class CheckEnterLeagueDialog : public Engine::Component {
public:
    Engine::Ref<EnterLeagueDialog> dialog;

    void Started() override;
};

} // namespace Olvex::Game
