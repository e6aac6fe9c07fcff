// Level ground with the pools of a battle, and figures who hold the catalogue's weapons.
#pragma once

#include "content/arsenal/Layers.h"
#include "content/battle/weapons/BattlePools.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/BootcampState.h"
#include "game/state/WeaponNames.h"
#include "tests/content/catalogue/NewPlayer.h"
#include "tests/framework/Rehearsal.h"

// Tests put figures at the origin with Hold or MakeHolder and targets at some distance along the z
// axis, so shots go down one line. Time passes only when a test asks for it.
class FiringLine : public NewPlayer {
protected:
    using Object = Engine::Object;
    using Vector3 = Engine::Vector3;
    using HitSource = Olvex::Framework::HitSource;

    // The layers and pools are prepared before any figure exists, because weapons and bullets use
    // both. The log is cleared last, so that tests see only their own messages.
    FiringLine() {
        profile().bootcamp = Olvex::Game::BootcampState::Completed;
        Olvex::Content::Layer::Arrange();
        Olvex::Content::MakeBattlePools();
        // The box is 1 m thick with its middle at -0.5, so its upper face is at height 0.
        MakeBox({0, -0.5f, 0}, {200, 1, 200}, Olvex::Game::Layer::Ground);
        Engine::Log::Forget();
    }

    static Object& MakeBox(const Vector3& middle, const Vector3& size, int layer) {
        Object& box = Rehearsal::MakeAt(middle);
        box.setLayer(layer);
        box.Add<Engine::BoxCollider>().setSize(size);
        return box;
    }

    // A target on the ground that can't be killed.
    static Olvex::Framework::Health& MakeDummy(float distance, bool ofPlayer) {
        using namespace Olvex;
        // The middle at height 1 and a height of 2 put the feet on the ground. The layer and the
        // tag must name the same side, as they are set separately.
        Object& dummy =
            MakeBox({0, 1, distance}, {1.5f, 2, 0.4f}, ofPlayer ? Game::Layer::PlayerBody : Game::Layer::OppBody);
        dummy.setTag(Game::TagOfSide(ofPlayer));
        dummy.Add<Framework::EventManager>();
        // Both values are set while the component is being added, so it starts with full health.
        // DamageOf counts from that initial value.
        return dummy.Add<Framework::Health>([](auto& health) { health.maxHealth = health.initialHealth = 100'000; });
    }
    // This is the sum of all damage so far, so a test with several shots has to compare before and
    // after.
    static float DamageOf(const Olvex::Framework::Health& dummy) { return dummy.initialHealth - dummy.currentHealth(); }

    // A figure at the origin, looking along the z axis. A commander's inventory loads no weapons before it is enabled.
    template <class Kind = Olvex::Game::PlayerInventory>
    static Kind& MakeHolder(bool ofPlayer = true, int disarmSlots = 4) {
        Object& holder = Object::Make("Holder");
        holder.setTag(Olvex::Game::TagOfSide(ofPlayer));
        // Everything is set up while the component is being added and still disabled. A test can
        // therefore change the inventory before it calls setEnabled or loads weapons itself.
        return holder.Add<Kind>([&](Kind& inventory) {
            inventory.setEnabled(false);
            inventory.equipSlots = {&holder.MakeChild("Hand")};
            inventory.equipSlots[0]->place().setLocalPosition({0, 1.4f, 0});
            auto& group = inventory.groups.emplace_back();
            group.autoEquip = true;
            group.disarmMode = Olvex::Framework::Managers::InventoryItemDisarmMode::AttachToSlot;
            // The default of four gives each weapon class a slot of its own, in the order of the
            // classes.
            for (int i = 0; i < disarmSlots; ++i) {
                group.disarmSlots.push_back(&holder.MakeChild("Back"));
                group.disarmSlots.back()->place().setLocalPosition({0, 1.2f, -0.2f});
            }
        });
    }

    static Olvex::Game::WeaponEntity& EntityOf(Olvex::Game::WeaponNames id) {
        return *Olvex::Game::Weapons::instance()->GetWeapon(id);
    }

    // A weapon at its first level, in the hand of a new figure.
    static Olvex::Game::GameWeapon& Hold(Olvex::Game::WeaponNames id, bool ofPlayer = true) {
        // Each call makes another figure, so two weapons held in one test don't share an
        // inventory. All of them stand at the origin.
        auto& holder = MakeHolder(ofPlayer);
        holder.LoadWeapon(EntityOf(id), ofPlayer ? HitSource::Player : HitSource::Enemy, nullptr);
        // The weapon is in the hand only after these frames. Before them the equipped weapon may
        // still be missing.
        Rehearsal::Frames(2, 0.02);
        return *Engine::Ref(holder.equippedWeapon());
    }

    template <class T>
    static std::vector<T*> Active() {
        return Engine::World::Current().FindAll<T>();
    }
};
