// What the soldiers among the units look like, and the soldiers that a commander can be.
#pragma once

#include <optional>
#include <vector>

#include "content/models/figures/Clips.h"
#include "content/models/weapons/WeaponModel.h"
#include "engine/picture/materials/Material.h"
#include "game/state/SoldierNames.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content {

// A model is made when it is first asked for, and shared.
struct FigureModel {
    // An unknown id is an error, and so is a machine's.
    static const FigureModel& Of(Game::UnitNames id);
    static const FigureModel& Of(Game::SoldierNames id);
    static std::vector<Game::UnitNames> UnitIds();
    static std::vector<Game::SoldierNames> SoldierIds();

    // Makes an object into this figure, unarmed and at rest: it gets the skeleton, a SideColor, and the children "Body"
    // and "Spot". Hair that can be dyed is the child "Hair" of the head; a helmet takes its place.
    Skeleton Make(Engine::Object& figure) const;

    std::string name;

    // What he carries, unless a player chooses that.
    Stance stance = Stance::Rifle;
    UnitWeapon weapon = UnitWeapon::Rifle;
    std::optional<UnitWeapon> leftWeapon;

    // The main textures that the body's material can have, of which it has the first; none when there is no choice.
    std::vector<Engine::Ref<Engine::Texture>> skins;

    Engine::Ref<Engine::Mesh> body;
    Engine::Ref<Engine::Material> bodyMaterial;
    Engine::Ref<Engine::Mesh> hair; // or none
    Engine::Ref<Engine::Material> hairMaterial;
};

Stance StanceOf(const WeaponModel& weapon); // of one who holds it and nothing else

} // namespace Olvex::Content
