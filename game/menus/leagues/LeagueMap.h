// The page of the player's league, and where he stands in it.
#pragma once

#include "game/widgets/FadePage.h"
#include "game/widgets/leagues/PlayerLeague.h"

namespace Engine {
class CanvasRect;
class LayoutElement;
} // namespace Engine
namespace Olvex::Framework {
class InOutTransform;
class RtlTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class LeaguePage : public FadePage {
public:
    void Show(bool wasInStack) override; // asks for standings that are missing or old
};

// A bar with the player's marker. It fills towards the medals that a rookie needs; from then on it is divided by who
// moves down, stays and moves up, and the marker stands at his place.
class LeagueMap : public LeagueContent {
public:
    Engine::Ref<Engine::Object> unlock, lock; // one of them is shown: the second while the league is not known
    Engine::Ref<Engine::CanvasRect> playerPosition;
    Engine::Ref<Engine::LayoutElement> red, white, green;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Label> medals;
    Engine::Ref<Framework::RtlTransform> medalsInfo; // beside the marker, where there is room for it; may be none

    void UpdateContent() override;

    void Enabled() override { UpdateContent(); }

private:
    void SetPosition(float position);
    void Divide(int down, int stay, int up) const;
};

// When it is switched on, a panel with the player's place slides in, and out again.
class LeaguePosition : public Engine::Component {
public:
    Engine::Ref<Framework::InOutTransform> panel; // with its Fading
    Engine::Ref<Engine::Label> medals, name, pos;

    void Enabled() override;

private:
    Engine::Routine Pass();
};

} // namespace Olvex::Game
