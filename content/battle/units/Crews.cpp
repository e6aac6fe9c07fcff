/*
 * Builds three kinds of riders. The door gunner and the pickup's gunner are put together from
 * FigureParts, without the parts for walking, and share the small controller from GunnerStates.
 * The rope soldier is a complete SoldierUnit with a different locomotion. Two of them are
 * registered as units, while the pickup's gunner is a template that is fetched through
 * Crews::PickupGunner.
 */
#include "content/battle/units/Crews.h"

#include "content/Templates.h"
#include "content/battle/Audio.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/battle/weapons/UnitWeapons.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/BodyPoser.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Assets.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/walking/DirectWalkerLocomotion.h"
#include "game/battle/ai/crews/HelicopterGunner.h"
#include "game/battle/ai/crews/HelicopterRopeSoldier.h"
#include "game/battle/ai/crews/ToyotaGunner.h"
#include "game/presentation/bodies/DestroyBody.h"

using namespace Engine;

namespace Olvex::Content {

using Game::UnitNames;

namespace {

// A gunner always aims. While his weapon fires, he shakes with it.
Ref<AnimatorController> GunnerStates(Stance stance) {
    const auto controller = Assets::Create<AnimatorController>();
    controller->name = "Gunner " + std::string(NameOf(stance));
    controller->AddTrigger("Dead");
    controller->AddBoolean("Fire");

    AnimatorLayer& body = controller->AddLayer("Body");
    AnimatorState& aim = body.Add("Aim", ClipOf(Motion::Aim, stance));
    // No transition leads out of Dead. The other layer runs independently of it, so the kick ends
    // when Fire is cleared.
    aim.To(body.Add("Dead", ClipOf(Motion::Dead, stance))).When("Dead").Over(0.1f);

    AnimatorLayer& shots = controller->AddLayer("Kick");
    AnimatorState& still = shots.Add("Still");
    AnimatorState& kick = shots.Add("Kick", ClipOf(Motion::Kick, stance));
    // The kick must repeat for as long as Fire is set, even in a stance whose clip plays just
    // once. Setting this on the state leaves the shared clip as it is.
    kick.loops = true;
    still.To(kick).When("Fire");
    kick.To(still).Unless("Fire").Over(0.1f);
    return controller;
}

void BuildDoorGunner(Object& figure) {
    constexpr UnitNames Id = UnitNames::HelicopterGunner;
    const FigureModel& model = FigureModel::Of(Id);
    const auto parts = FigureParts::Make<Game::UnitHealth>(figure, model, GunnerStates(model.stance));
    figure.Add<Game::HelicopterGunnerAnimator>();
    parts.AddSlots(figure.Add<Game::WalkerInventory>());
    figure.Add<Game::GunnerInput>();
    SoldierUnit::AddBody(parts, Id);
    // Has to follow AddBody, which provides the DestroyBody that is changed here.
    figure.Need<Game::DestroyBody>().delay = 4.5f; // he falls from a height

    auto& gunner = figure.Add<Game::HelicopterGunner>();
    gunner.targets = parts.AimPoints();
    gunner.aimTarget = &parts.skeleton[Bone::AimTarget];
    gunner.weaponPrefab = &UnitWeapons::TemplateOf(model.weapon);
    // That leaves between 0.7 and 1.3 seconds of actual fire.
    gunner.fireTime = {1.2f, 1.8f}; // half a second is needed until the barrels turn
}

void HoldGrips(Object& figure) {
    for (const auto& [limb, x] : {std::pair(LimbName::LeftHand, -0.1f), {LimbName::RightHand, 0.1f}}) {
        BodyPoser::Limb& arm = figure.Need<BodyPoser>().limb(limb);
        // The grips are children of the figure, 0.2 apart, so the hands keep their place when the
        // seat moves or turns. The weights of 1 hold them there fully, whatever the clip does.
        arm.target.object = &ChildAt(figure, "Grip", {x, 1.28f, 0.32f});
        arm.positionWeight = arm.rotationWeight = 1;
    }
}

void BuildPickupGunner() {
    // He has no unit id of his own, so he borrows the looks of the rifle soldier and, below, the
    // sounds of the pickup. His stance is Pistol all the same, and not that of the borrowed model.
    constexpr UnitNames Looks = UnitNames::DefenderRifleSoldier;
    Object& figure = Object::Make("ToyotaGunner");
    const auto parts =
        FigureParts::Make<Game::UnitHealth>(figure, FigureModel::Of(Looks), GunnerStates(Stance::Pistol));
    HoldGrips(figure);
    AddBodySounds(figure, static_cast<int>(UnitNames::DefenderToyota), false);
    parts.AddRagdoll();
    parts.ShowHits();
    figure.Add<Game::RagdollKiller>();
    auto& remains = figure.Add<Game::DestroyBody>();
    remains.delay = 3;
    remains.moveToGround = true;
    figure.Add<Game::ToyotaGunner>();
}

} // namespace

void RegisterCrews() {
    RegisterUnit(UnitNames::HelicopterGunner, &BuildDoorGunner);
    RegisterUnit(UnitNames::HelicopterRopeSoldier, [](Object& figure) {
        SoldierUnit::Make<Game::HelicopterRopeSoldier, Game::DirectWalkerLocomotion>(figure,
                                                                                     UnitNames::HelicopterRopeSoldier);
    });
}

Object& Crews::PickupGunner() {
    static Ref<Object> made;
    if (!made) made = &Templates::Make(&BuildPickupGunner);
    return *made;
}

} // namespace Olvex::Content
