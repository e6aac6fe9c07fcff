/*
 * Registers a battle template and a menu template for each soldier, both built from the same
 * FigureModel. In battle the walker's parts come first, since targets, pennant, floating bar and
 * wardrobe hang on its skeleton. Invaders differ from the others in their inventory and sounds,
 * and get no wardrobe in either template.
 */
#include "content/battle/soldiers/Soldiers.h"

#include "content/Templates.h"
#include "content/battle/Audio.h"
#include "content/battle/soldiers/MenuSoldier.h"
#include "content/battle/soldiers/Pennant.h"
#include "content/battle/soldiers/Walker.h"
#include "content/battle/soldiers/Wardrobe.h"
#include "content/hud/FloatingBar.h"
#include "content/models/figures/dress/Cast.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/cameras/PlayerCameraTarget.h"
#include "game/battle/actors/commanders/HumanTargets.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/database/army/SoldierEntity.h"
#include "game/presentation/sounds/HumanSoundManager.h"

using namespace Engine;

namespace Olvex::Content {

using Game::SoldierNames;

namespace {

// Hands out bones instead of fixed positions, so that aim and camera follow the figure's
// movements.
void AddTargets(const Skeleton& skeleton) {
    auto& aim = skeleton.figure().Add<Game::HumanTargets>();
    aim.head = &skeleton[Bone::HeadPoint];
    aim.chest = &skeleton[Bone::ChestPoint];
    aim.neck = &skeleton[Bone::Neck];
    aim.leftFoot = &skeleton[Bone::LeftFoot];
    aim.rightFoot = &skeleton[Bone::RightFoot];

    auto& view = skeleton.figure().Add<Game::PlayerCameraTarget>();
    view.character = &skeleton[Bone::Character];
    view.hi = &skeleton[Bone::Hi];
    view.lo = &skeleton[Bone::Lo];
    view.dead = &skeleton[Bone::Hips];
    using enum Bone;
    // A bone begins at its upper joint, so the lower arms and legs stand for the elbows and knees.
    for (const Bone bone : {Hips, Chest, HeadPoint, LeftLowerArm, LeftHand, RightLowerArm, RightHand, LeftLowerLeg,
                            LeftFoot, RightLowerLeg, RightFoot}) {
        view.body.push_back(&skeleton[bone]);
    }
}

void BuildForBattle(Object& figure, SoldierNames id) {
    const FigureModel& model = FigureModel::Of(id);
    const bool invader = IsInvader(id);
    const WalkerParts walker = invader
                                   ? WalkerParts::Make<Game::HumanHealth, Game::InvaderInventory>(figure, model)
                                   : WalkerParts::Make<Game::HumanHealth, Game::PlayerInventoryBackPack>(figure, model);
    // Asks for the type that both kinds of inventory share, so one line serves invaders and
    // others.
    figure.Need<Game::PlayerInventory>().leftProp = &walker.skeleton[Bone::LeftProp];
    AddBodySounds(figure, static_cast<int>(id), invader);
    walker.ShowHits();
    AddTargets(walker.skeleton);
    AddPennant(walker.skeleton);
    Huds::AddFloatingBar(figure, walker.skeleton[Bone::HeadPoint]); // only shown when he comes as a buddy
    figure.Add<Game::OpponentSensor>();
    // Invaders leave here. Whatever all soldiers need must be added above this branch.
    if (invader) {
        figure.Add<Game::InvaderSoundManager>();
        return;
    }
    figure.Add<Game::HumanSoundManager>();
    AddWardrobe(walker.skeleton, true);
}

void BuildForMenus(Object& figure, SoldierNames id) {
    MakeMenuSoldier(figure, id, IsInvader(id));
    // Comes second, because it looks up the bones that MakeMenuSoldier has just made.
    if (!IsInvader(id)) AddWardrobe(Skeleton(figure), false);
}

} // namespace

void RegisterSoldiers() {
    for (const SoldierNames id : FigureModel::SoldierIds()) {
        const std::string name = RoleOf(id).name;
        // The id is captured by value, as the builder may run long after this loop has ended.
        RegisterTemplate("Soldiers/Game/" + name, [id](Object& figure) { BuildForBattle(figure, id); });
        RegisterTemplate("Soldiers/Menu/" + name, [id](Object& figure) { BuildForMenus(figure, id); });
    }
    // Once for all soldiers, so it stays outside the loop.
    RegisterWornItems();
}

} // namespace Olvex::Content
