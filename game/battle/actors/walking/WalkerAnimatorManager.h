// The parameters of the animator of a figure on foot.
#pragma once

#include "framework/core/battle/AnimatorManager.h"

namespace Olvex::Game {

// The parameters exist once the component has been created:
//
//     walker.animatorManager().isFiring->setValue(true);
//     walker.animatorManager().shot->Set();
class WalkerAnimatorManager : public Framework::AnimatorManager {
public:
    using Trigger = Engine::Ref<Framework::TriggerParameter>;
    using Boolean = Engine::Ref<Framework::BooleanParameter>;
    using Integer = Engine::Ref<Framework::IntegerParameter>;
    using Float = Engine::Ref<Framework::FloatParameter>;

    // ---- Moving ----
    Boolean run;       // it is on its way
    Boolean runMode;   // else it walks
    Boolean startMode; // a rusher runs in any mode until he has found his target
    Boolean slip;      // it slides into its cover
    Float angle;       // degrees from where the figure faces to where its body should
    Trigger vault;
    Trigger stop;

    // ---- In a cover ----
    Integer posture;  // a Posture
    Integer coverDir; // a CoverDirection
    Float coverSpeed;

    // ---- The weapon ----
    Boolean aim;
    Float aimH;
    Float aimV;
    Float aimW;      // set by the states: how much the body turns to the target
    Boolean visible; // false while the player looks through a scope
    Boolean isFiring;
    Boolean singleShot;
    Float fireSpeed;
    Trigger shot;
    Trigger fastStopFire;
    Trigger reload;
    Boolean cancelReload;
    bool disableFireShake = false; // the start of fire leaves `isFiring` alone

    // ---- On a rope or under a parachute, while the type is not 0 ----
    Trigger special;
    Integer specialType;

    // ---- Before the battle ----
    Boolean introduced; // as soon as it doesn't run, it stands up and turns its back to the enemy

    // ---- Falling ----
    Trigger dead;
    Integer deadType; // a DeadType
    Integer deadVariation;

    using AnimatorManager::Recommit;
    void Recommit(); // sends all values again at once, except those of single events

protected:
    void CreateParameters() override;
};

} // namespace Olvex::Game
