/*
 * Carries out the steps that Make in the header puts in order: the body with its mover and
 * navigation agent, the animator manager, the input, and last the links between the parts. Finish
 * writes to the locomotion and the inventory, so both must have been added by then.
 */
#include "content/battle/soldiers/Walker.h"

#include "content/battle/soldiers/WalkerStates.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/CharacterBody.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/RunHeading.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"

using namespace Engine;

namespace Olvex::Content {

Skeleton WalkerParts::MakeBody(Object& figure, const FigureModel& model) {
    const Skeleton skeleton = FigureParts::MakeBody(figure, model, WalkerStatesOf(model.stance));
    auto& mover = figure.Add<CharacterBody>();
    mover.setRadius(0.3f);
    mover.setHeight(1.8f);
    // Half the height, so the body's lower end is at 0.9 - 1.8 / 2 = 0, the figure's origin.
    mover.setCenter(Vector3::Up * 0.9f);
    auto& agent = figure.Add<NavigationAgent>();
    agent.speed = 4;
    agent.acceleration = 12;
    agent.turnSpeed = 360;
    agent.crossesLinks = false;
    return skeleton;
}

void WalkerParts::AddAnimatorManager(Object& figure) { figure.Add<Game::WalkerAnimatorManager>(); }

void WalkerParts::AddInput(const Skeleton& skeleton) {
    skeleton.figure().Add<Game::WalkerInput>().aimTarget = &skeleton[Bone::AimTarget];
}

void WalkerParts::Finish() const {
    CountHeadShots();
    AddSlots(inventory);
    // Rises from 0 to 1 over the length of the rifle's vault clip, whatever stance the figure has.
    locomotion.vaultDuration = Curve::Linear(0, 0, ClipOf(Motion::Vault, Stance::Rifle)->length(), 1);
    locomotion.rotationSmoothing = 12; // fast enough that he has turned when he begins to run
    auto& heading = skeleton.figure().Add<Game::RunHeading>();
    heading.root = &skeleton[Bone::Root];
    heading.hips = &skeleton[Bone::Hips];
    heading.chest = &skeleton[Bone::Chest];
}

} // namespace Olvex::Content
