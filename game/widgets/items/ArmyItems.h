// Widgets that show one unit or weapon of another player.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class StarContainer;
class UnitState;

// A unit of the opponent.
class EnemyUnitItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> name, level;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;

    void SetData(const UnitState& state); // for an unknown unit, name and icon don't change
};

// This and the next are filled by the dialog about a player.
class ArmyInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;
};

class WeaponInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> level, name;
};

} // namespace Olvex::Game
