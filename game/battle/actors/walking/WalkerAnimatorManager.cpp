/*
 * Creates the animator's parameters and keeps a reference to each, through which other code sets
 * them. CreateParameters has to run before any of them is used, and Recommit goes through the same
 * set to send the values again.
 */
#include "game/battle/actors/walking/WalkerAnimatorManager.h"

namespace Olvex::Game {

void WalkerAnimatorManager::CreateParameters() {
    // The names are the link to the animator and to code that reads it directly: RunHeading, for
    // example, asks for "Angle" by its name, so a change here has to be made there too.
    vault = &CreateTriggerParameter("Vault");
    reload = &CreateTriggerParameter("Reload");
    stop = &CreateTriggerParameter("Stop");
    dead = &CreateTriggerParameter("Dead");
    run = &CreateBooleanParameter("Run");
    runMode = &CreateBooleanParameter("RunMode");
    startMode = &CreateBooleanParameter("StartMode");
    aim = &CreateBooleanParameter("Aim");
    isFiring = &CreateBooleanParameter("IsFiring");
    slip = &CreateBooleanParameter("Slip");
    visible = &CreateBooleanParameter("Visible");
    cancelReload = &CreateBooleanParameter("CancelReload");
    specialType = &CreateIntegerParameter("SpecialType");
    special = &CreateTriggerParameter("Special");
    coverDir = &CreateIntegerParameter("CoverDir");
    posture = &CreateIntegerParameter("Posture");
    angle = &CreateFloatParameter("Angle");
    coverSpeed = &CreateFloatParameter("CoverSpeed");
    aimH = &CreateFloatParameter("AimH");
    aimV = &CreateFloatParameter("AimV");
    deadType = &CreateIntegerParameter("DeadType");
    deadVariation = &CreateIntegerParameter("DeadVariation");
    introduced = &CreateBooleanParameter("Introduced");
    singleShot = &CreateBooleanParameter("SingleShot");
    shot = &CreateTriggerParameter("Shot");
    fastStopFire = &CreateTriggerParameter("FastStopFire");
    aimW = &CreateFloatParameter("AimW");
    fireSpeed = &CreateFloatParameter("FireSpeed");
}

void WalkerAnimatorManager::Recommit() {
    // A new parameter is sent again unless it is listed here. aimW is left out because the
    // animator's states set it.
    const Framework::AnimatorParameter* const leftOut[] = {specialType.get(), deadType.get(), deadVariation.get(),
                                                           shot.get(), aimW.get()};
    for (const auto& parameter : parameters()) {
        if (std::ranges::count(leftOut, parameter.get()) == 0) parameter->Recommit();
    }
}

} // namespace Olvex::Game
