/*
 * Gives soldiers the parts they share, whatever their controller is. AddBody fits the figure with
 * sounds, skins, ragdoll, health bar and the removal of its body, and Arm hands the controller its
 * weapon and the points to aim at. What differs between units is looked up by id in FigureModel.
 */
#include "content/battle/units/SoldierUnit.h"

#include "content/battle/Audio.h"
#include "content/battle/weapons/UnitWeapons.h"
#include "content/hud/FloatingBar.h"
#include "content/models/figures/dress/Cast.h"
#include "framework/core/pool/CacheBehavior.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/presentation/bodies/DestroyBody.h"
#include "game/presentation/materials/UnitMaterial.h"
#include "game/presentation/sounds/HumanSoundManager.h"

using namespace Engine;

namespace Olvex::Content {

using Game::UnitNames;

void SoldierUnit::AddBody(const FigureParts& parts, UnitNames id) {
    Object& figure = parts.skeleton.figure();
    const bool invader = IsInvader(id);
    AddBodySounds(figure, static_cast<int>(id), invader);
    figure.Add<Game::HumanSoundManager>().isis = invader;

    AddSkins(figure, id);

    figure.Add<Framework::CacheBehavior>();
    parts.AddRagdoll();
    parts.ShowHits();
    Huds::AddFloatingBar(figure, parts.skeleton[Bone::HeadPoint]);
    figure.Add<Game::RagdollKiller>();
    auto& remains = figure.Add<Game::DestroyBody>();
    remains.delay = 3;
    remains.moveToGround = true;
}

// Kept apart from AddBody because the menu's figures need the skins without the equipment for
// battle. The id is stored in one byte, so its value must stay below 256.
void SoldierUnit::AddSkins(Object& figure, UnitNames id) {
    auto& skin = figure.Add<Game::UnitMaterial>();
    skin.unit = static_cast<uint8_t>(id);
    skin.textures = FigureModel::Of(id).skins;
}

void SoldierUnit::Arm(Game::WalkerUnit& controller, const WalkerParts& walker, UnitNames id) {
    controller.weaponPrefab = &UnitWeapons::TemplateOf(FigureModel::Of(id).weapon);
    controller.targets = walker.AimPoints();
}

} // namespace Olvex::Content
