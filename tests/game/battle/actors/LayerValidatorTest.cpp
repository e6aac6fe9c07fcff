// Tests the physics layers of the two sides.
#include "game/battle/actors/LayerValidator.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "game/battle/actors/Layers.h"

using namespace Olvex::Game;
using namespace Olvex::Framework::Weapons;
using Engine::LayerMask;
using Engine::Object;
using Olvex::Framework::HitSource;

namespace {

// Returning the child lets calls nest: the inner call's child becomes the parent of the outer
// one's.
Object& Below(Object& parent, int layer) {
    Object& child = parent.MakeChild();
    child.setLayer(layer);
    return child;
}

// The layers and the first letters of the tags, beginning with the parent.
std::string Describe(const Object& object) {
    // Goes depth first, so a parent comes before its children. "18O" is layer 18 with a tag that
    // begins with O.
    std::string text = std::to_string(object.layer()) + object.tag().front() + " ";
    for (const Object* child : object.children()) text += Describe(*child);
    return text;
}

} // namespace

TEST(LayerValidator, MovesATreeToASideButForWhatIsExempt) {
    Object& root = Object::Make("unit");
    root.setLayer(Layer::Player);
    Below(Below(root, Layer::PlayerBody), Layer::PlayerBodyExplosion);
    Object& exempt = Below(root, Layer::PlayerBody);
    // The exemption covers the whole branch: both this object and its child keep 14U in every
    // result below.
    exempt.Add<StopLayerValidation>();
    Below(exempt, Layer::PlayerBody);
    // The ground belongs to neither side, so it keeps layer 12 and gets just the tag, yet the
    // bullet below it still moves from 15 to 19.
    Below(Below(root, Layer::Ground), Layer::PlayerBullet);

    // The second round starts from a tree that has already been moved and must leave it as it is.
    for (int time = 0; time < 2; ++time) {
        LayerValidator::Validate(root, false);
        EXPECT_EQ(Describe(root), "10O 18O 17O 14U 14U 12O 19O ");
    }
    LayerValidator::Validate(root, true);
    EXPECT_EQ(Describe(root), "9P 14P 13P 14U 14U 12P 15P ");
}

TEST(LayerValidator, AWeaponHitsTheOtherSideOnly) {
    Object& object = Object::Make("weapon");
    object.setActive(false);
    auto& weapon = object.Add<Weapon>();
    WeaponProjectile& slot = weapon.projectiles.emplace_back();
    slot.flameTrigger = &object.Add<WeaponDamageTrigger>();

    const std::tuple<HitSource, LayerMask, const char*> cases[] = {
        {HitSource::Player, LayerMask::Of(0, 11, 12, 17, 18), "Opponent"},
        {HitSource::EnemyFriend, LayerMask::Of(0, 11, 12, 13, 14), "Player"},
        {HitSource::Environment, LayerMask::Of(11, 12), "Player"}, // the tag of the previous case isn't changed
    };
    // The order of the cases matters, because the last one expects the tag that the second has
    // left in the trigger.
    for (const auto& [source, mask, burnt] : cases) {
        weapon.source = source;
        slot.type = ProjectileType::Raycast;
        LayerValidator::Validate(weapon);
        EXPECT_EQ(slot.layerMask, mask);

        // A flame's mask is the same for every source here. The side that it burns is chosen by
        // the trigger's tags instead.
        slot.type = ProjectileType::Flame;
        LayerValidator::Validate(weapon);
        EXPECT_EQ(slot.layerMask, LayerMask::Of(11, 12));
        EXPECT_EQ(slot.flameTrigger->tags, std::vector<std::string>{burnt});
    }
}
