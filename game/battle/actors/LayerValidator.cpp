/*
 * Switches objects, weapons and blasts to one side. Objects are changed as whole trees through a
 * table of paired layers, while weapons and blasts get the masks and tags that decide whom they
 * hit.
 */
#include "game/battle/actors/LayerValidator.h"

#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"

namespace Olvex::Game {

using namespace Framework::Weapons;

namespace {

struct Twins {
    int player;
    int opponent;
};

constexpr Twins SidedLayers[] = {
    {Layer::Player, Layer::Opponent},
    {Layer::PlayerBody, Layer::OppBody},
    {Layer::PlayerBodyExplosion, Layer::OppBodyExplosion},
    {Layer::PlayerBullet, Layer::OppBullet},
};

} // namespace

void LayerValidator::Validate(Engine::Object& root, bool player) {
    // Ends the descent here, so the children are not visited either.
    if (root.Find<StopLayerValidation>()) return;
    for (const Twins& twins : SidedLayers) {
        // For the player's side, an object on OppBullet (19) moves to PlayerBullet (15). One on a
        // layer outside the table, such as Ground, keeps it but still gets the tag below.
        if (root.layer() == (player ? twins.opponent : twins.player)) {
            root.setLayer(player ? twins.player : twins.opponent);
        }
    }
    root.setTag(TagOfSide(player));
    for (Engine::Object* child : root.children()) Validate(*child, player);
}

void LayerValidator::Validate(Weapon& weapon) {
    WeaponProjectile& slot = weapon.selectedProjectile();
    const bool player = IsOfPlayerSide(weapon.source);
    const bool hasSide = player || IsOfOpponentSide(weapon.source);
    if (slot.type == ProjectileType::Flame) {
        slot.layerMask = Layers::GroundAndCollision;
        // The mask of a flame leaves out bodies, so its victims are chosen by the trigger through
        // the tag of the other side.
        if (hasSide && slot.flameTrigger) slot.flameTrigger->tags = {TagOfSide(!player)};
    } else if (hasSide) {
        slot.layerMask = player ? Layers::PlayerWeapon : Layers::EnemyWeapon;
    }
}

void LayerValidator::Validate(Framework::Dynamics::ExplosionParams& blast, bool player) {
    blast.affectedLayer = player ? Layers::PlayerExplosion : Layers::OpponontExplosion;
    blast.ignoreExplosion = {TagOfSide(player)};
}

} // namespace Olvex::Game
