// Compares the units and weapons of both sides before a battle. All components fill themselves in their first frame.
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
    Engine::Ref<Engine::Object> card, vacancy; // one of them is shown: the unit's card, or the sign of an empty slot

    void SetData(const UnitState& state, bool isEnemy);
    const UnitState& state() const { return state_; }
    UnitEntity* unit() const; // none for an empty slot

private:
    UnitState state_;
    Engine::Ref<UnitEntity> unit_;
};

class LoadingUnitBar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> fill1, fill2; // fill1 is the player's share of the pair's total power, fill2 the rest

    void SetData(float share, const Engine::Color& color);
};

// Compares the units of one category; each side has two slots for it.
class LoadingCompareUnits : public Engine::Component {
public:
    struct Row {
        Engine::Ref<LoadingUnitItem> myUnit, opUnit;
        Engine::Ref<LoadingUnitBar> bar;

        std::array<Engine::Object*, 3> objects() const; // the three are in different columns
    };

    UnitCategory type = UnitCategory::Defender;
    std::array<Row, 2> rows; // a row is hidden if neither side has a unit in it

    Engine::Event<> finished;

    void Started() override;

private:
    void Compare(const UserData& player, const UserData& opponent) const;
    static void SetColor(const Row& row);
};

// Moves the visible rows to the top when all comparisons on its object have finished.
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

    // If the catalogue lacks the weapon, the default weapon of the class is shown.
    void SetData(const WeaponState& state, WeaponClassType classType);
    const WeaponState& state() const { return state_; }    // as it was given to SetData
    int32_t countedPower() const { return countedPower_; } // the power to compare, even if the label doesn't show it

    void Created() override;

private:
    WeaponState state_;
    int32_t countedPower_ = 0;
};

class LoadingCompareWeapons : public Engine::Component {
public:
    using Items = std::array<Engine::Ref<LoadingWeaponItem>, std::size(WeaponClassNames)>; // by WeaponClassType

    Items myWeapons, opWeapons;

    void Started() override;

private:
    static void Fill(const Items& items, UserData& record);
    static void SetColor(const LoadingWeaponItem& mine, const LoadingWeaponItem& his);
};

} // namespace Olvex::Game
