// The units and weapons of both sides, face to face. All of it fills itself in its first frame.
#pragma once

#include <array>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "game/database/army/UnitCategory.h"
#include "game/database/equipment/WeaponType.h"
#include "game/state/player/InventoryStates.h"

namespace Engine {
class Image;
class Label;
struct Color;
} // namespace Engine

namespace Olvex::Game {

class StarContainer;
class UnitEntity;
class UserData;

// ---- Units ----

class LoadingUnitItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon, abilityIcon;
    Engine::Ref<Engine::Label> power, abilityPower;
    Engine::Ref<StarContainer> tier;

    void SetData(const UnitState& state, bool isEnemy);
    const UnitState& state() const { return state_; }
    UnitEntity* unit() const; // none for an empty slot

private:
    UnitState state_;
    Engine::Ref<UnitEntity> unit_;
};

class LoadingUnitBar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> fill1, fill2; // the player's share of a pair's power, and the rest

    void SetData(float share, const Engine::Color& color);
};

// The two slots of one category.
class LoadingCompareUnits : public Engine::Component {
public:
    struct Row {
        Engine::Ref<LoadingUnitItem> myUnit, opUnit;
        Engine::Ref<LoadingUnitBar> bar;

        std::array<Engine::Object*, 3> objects() const; // each stands in a column of its own
    };

    UnitCategory type = UnitCategory::Defender;
    std::array<Row, 2> rows; // one is hidden where neither side has a unit

    Engine::Event<> finished;

    void Started() override;

private:
    void Compare(const UserData& player, const UserData& opponent) const;
    static void SetColor(const Row& row);
};

// Moves the rows that are shown to the top, once the four comparisons on its object have finished.
class LoadingUnitsArranger : public Engine::Component {
public:
    void Created() override;

private:
    void OnFinished();

    std::vector<Engine::Ref<LoadingCompareUnits>> categories_;
    size_t finished_ = 0;
};

// ---- Weapons ----

class LoadingWeaponItem : public Engine::Component {
public:
    WeaponClassType weaponClass = WeaponClassType::Primary;
    Engine::Ref<Engine::Label> type, level, power;
    Engine::Ref<Engine::Image> icon, powerBg;

    // For a weapon that the catalogue lacks it shows the class's default one.
    void SetData(const WeaponState& state, WeaponClassType classType);
    const WeaponState& state() const { return state_; }    // as given
    int32_t countedPower() const { return countedPower_; } // in the comparison, also if it isn't shown

    void Created() override;

private:
    WeaponState state_;
    int32_t countedPower_ = 0;
};

class LoadingCompareWeapons : public Engine::Component {
public:
    using Items = std::array<Engine::Ref<LoadingWeaponItem>, std::size(WeaponClassNames)>; // by class

    Items myWeapons, opWeapons;

    void Started() override;

private:
    static void Fill(const Items& items, UserData& record);
    static void SetColor(const LoadingWeaponItem& mine, const LoadingWeaponItem& his);
};

} // namespace Olvex::Game
