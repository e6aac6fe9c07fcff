// The models of the soldier units, and of the soldiers that a commander can be.
#pragma once

#include <optional>
#include <vector>

#include "content/models/figures/Clips.h"
#include "content/models/weapons/WeaponModel.h"
#include "engine/picture/materials/Material.h"
#include "game/state/SoldierNames.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content {

// A model is made at the first call, and then shared.
struct FigureModel {
    // Throws for an unknown id, and for a machine.
    static const FigureModel& Of(Game::UnitNames id);
    static const FigureModel& Of(Game::SoldierNames id);
    static std::vector<Game::UnitNames> UnitIds();
    static std::vector<Game::SoldierNames> SoldierIds();

    // Turns an object into this figure, unarmed and at rest, with a skeleton, a SideColor, and the children "Body" and
    // "Spot". Hair that can be coloured is a separate child "Hair" of the head, since helmets replace it.
    Skeleton Make(Engine::Object& figure) const;

    std::string name;

    // The figure's weapons, unless the player chooses them.
    Stance stance = Stance::Rifle;
    UnitWeapon weapon = UnitWeapon::Rifle;
    std::optional<UnitWeapon> leftWeapon;

    // The textures from which the player can choose. The body's material has the first one. Empty if there is no
    // choice.
    std::vector<Engine::Ref<Engine::Texture>> skins;

    Engine::Ref<Engine::Mesh> body;
    Engine::Ref<Engine::Material> bodyMaterial;
    Engine::Ref<Engine::Mesh> hair; // may be missing
    Engine::Ref<Engine::Material> hairMaterial;
};

Stance StanceOf(const WeaponModel& weapon); // the stance of a figure with only this weapon

} // namespace Olvex::Content
