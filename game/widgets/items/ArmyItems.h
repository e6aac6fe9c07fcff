// One unit or weapon of another player.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class StarContainer;
class UnitState;

// A row of the opponent's army.
class EnemyUnitItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> name, level;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;

    void SetData(const UnitState& state); // an unknown unit leaves name and icon alone
};

// The dialog about a player fills these two.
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
