/*
 * Registers a builder for each soldier who fights from cover. SoldierUnit::Make assembles the
 * figure with the given class, and its result goes to Equip, where the compiler picks the overload
 * that fits this class best. A class without an overload takes that of its closest base, down to
 * the empty one for FootSoldier. So a unit needs its own only if it has something special.
 */
#include "content/battle/units/CoverSoldiers.h"

#include "content/arsenal/Noise.h"
#include "content/battle/soldiers/WalkerStates.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/battle/weapons/Rounds.h"
#include "content/models/Materials.h"
#include "content/models/effects/Glows.h"
#include "content/models/weapons/Projectiles.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "framework/presentation/effects/CharacterTrail.h"
#include "game/battle/actors/machines/FastLocomotion.h"
#include "game/battle/actors/walking/WalkerHabits.h"
#include "game/battle/ai/soldiers/DefenderArcher.h"
#include "game/battle/ai/soldiers/DefenderRifleSoldier.h"
#include "game/battle/ai/soldiers/DefenderShotgunSoldier.h"
#include "game/battle/ai/soldiers/ExplosiveGrenadeSoldier.h"
#include "game/battle/ai/soldiers/ExplosiveRocketSoldier.h"
#include "game/battle/ai/soldiers/ShooterCyborg.h"
#include "game/battle/ai/soldiers/ShooterLMGSoldier.h"
#include "game/battle/ai/soldiers/ShooterSniperSoldier.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

// ---- Additions for certain units ----

void Equip(FootSoldier&) {}

// Lets the gunner kneel now and then while he has no cover.
void Equip(ShooterLMGSoldier& gunner) { gunner.object().Add<WalkerPosture>(); }

void Equip(RaTaTaTa& veteran) { veteran.fireTime = {2, 3}; } // includes the time until his barrels turn

void Equip(ShooterCyborg& cyborg) {
    Object& figure = cyborg.object();
    figure.Add<WalkerAcceleration>();

    auto& ghosts = figure.Add<Framework::Effects::CharacterTrail>();
    ghosts.material = GhostMaterial();
    // At the dash's speed of 22, ghosts that last 0.5 seconds trail about 11 units behind.
    ghosts.lifeTime = 0.5f;
    ghosts.distanceRate = 0.9f;

    auto& dash = figure.Add<FastLocomotion>();
    dash.speed = 22;
    dash.delay = 0.6f; // seconds until he has stood up
    dash.source = &Arsenal::AddSource(figure.MakeChild("Dash"));
    dash.clip = Sounds::Of("Flight/Dash");
    // Off in the template, so that a new cyborg doesn't begin with a dash.
    dash.setEnabled(false);
}

// The Repertoire offers every clip, but the arrow is handled in the kick. There these calls join
// LooseArrow, which is already set for a bow.
void CallArcher(Motion motion, Clip& clip) {
    if (motion != Motion::Kick) return;
    clip.Call(Moments::PickArrow, &DefenderArcher::PickArrow);
    clip.Call(Moments::PlaceArrow, &DefenderArcher::ArrowPlaced);
}

// Needs a controller of its own. With the shared one for bows, other figures with that stance
// would also get the calls to DefenderArcher.
void Equip(DefenderArcher& archer) {
    const Skeleton skeleton(archer.object());
    archer.object().Need<Animator>().setController(MakeWalkerStates(Stance::Bow, CallArcher));
    archer.placePreview = &skeleton[Bone::LeftProp];
    archer.arrowPreview = &skeleton[Bone::LeftProp].MakeChild("Arrow");
    Show(*archer.arrowPreview, MeshOf(Projectile::Arrow));
    archer.arrowPreview->setActive(false);
}

void Equip(ExplosiveRpgSoldier& soldier) { soldier.initialRocketSpeed = 18; }

void Equip(ExplosiveRocketSoldier& soldier) { soldier.targetPrefab = &Rounds::RocketMarker(); }

// Must stay below all overloads of Equip. One that is declared later, in this namespace, wouldn't
// be found for the classes from Game, and the unit would silently get the version of a base.
template <class Kind>
void Register(UnitNames id) {
    RegisterUnit(id, [id](Object& figure) { Equip(SoldierUnit::Make<Kind>(figure, id)); });
}

} // namespace

// The class gives the behaviour and the id selects the unit, and nothing checks that they belong
// together. A wrong pair would compile and give a unit the behaviour of another.
void RegisterCoverSoldiers() {
    Register<ShooterLMGSoldier>(UnitNames::ShooterLMGSoldier);
    Register<ShooterSniperSoldier>(UnitNames::ShooterSniperSoldier);
    Register<ShooterCyborg>(UnitNames::ShooterCyborg);
    Register<DefenderRifleSoldier>(UnitNames::DefenderRifleSoldier);
    Register<DefenderShotgunSoldier>(UnitNames::DefenderShotgunSoldier);
    Register<DefenderArcher>(UnitNames::DefenderArcher);
    Register<ExplosiveGrenadeSoldier>(UnitNames::ExplosiveGrenadeSoldier);
    Register<ExplosiveRpgSoldier>(UnitNames::ExplosiveRpgSoldier);
    Register<ExplosiveRocketSoldier>(UnitNames::ExplosiveRocketSoldier);

    Register<GreateGrenader>(UnitNames::GreateGrenader);
    Register<RaTaTaTa>(UnitNames::RaTaTaTa);
    Register<VeteranSniper>(UnitNames::VeteranSniper);

    Register<InvaderRifleSoldier>(UnitNames::ISISDefenderRifleSoldier);
    Register<InvaderGrenadeSoldier>(UnitNames::ISISExplosiveGrenadeSoldier);
    Register<InvaderRpgSoldier>(UnitNames::ISISExplosiveRpgSoldier);
    Register<InvaderLMGSoldier>(UnitNames::ISISShooterLMGSoldier);
    Register<InvaderSniperSoldier>(UnitNames::ISISShooterSniperSoldier);
}

} // namespace Olvex::Content
