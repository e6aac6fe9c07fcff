// The page of the player's league, and the widgets that show his place in it.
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
    void Show(bool wasInStack) override; // reloads missing or old standings
};

// A bar with a marker for the player. In the rookie leagues it fills up to the medals needed for the next league. In
// all others it is divided into the shares of players who move down, stay and move up, and the marker shows the
// player's place.
class LeagueMap : public LeagueContent {
public:
    Engine::Ref<Engine::Object> unlock, lock; // one of them is shown; `lock` while the league is unknown
    Engine::Ref<Engine::CanvasRect> playerPosition;
    Engine::Ref<Engine::LayoutElement> red, white, green;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Label> medals;
    Engine::Ref<Framework::RtlTransform> medalsInfo; // on that side of the marker where there is room; may be none

    void UpdateContent() override;

    void Enabled() override { UpdateContent(); }

private:
    void SetPosition(float position);
    void Divide(int down, int stay, int up) const;
};

// Shows a panel with the player's place for some seconds whenever its object is activated.
class LeaguePosition : public Engine::Component {
public:
    Engine::Ref<Framework::InOutTransform> panel; // needs a Fading
    Engine::Ref<Engine::Label> medals, name, pos;

    void Enabled() override;

private:
    Engine::Routine Pass();
};

} // namespace Olvex::Game
