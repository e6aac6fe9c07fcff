/*
 * Builds the templates of small crates that sink on a parachute and burst when they are shot.
 * Build puts a crate together from its looks, parachute, hit box and drop box, and the two public
 * functions choose the kind of drop box and the model. Each template is made at the first request
 * for its side and kept, while a single burst serves them all.
 */
#include "content/battle/units/Medkit.h"

#include "content/arsenal/Noise.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthCollider.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/presentation/bodies/Leftovers.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Drag = 9;         // makes it sink at about a metre a second
constexpr float LifeTime = 12;    // seconds
constexpr float BurstTime = 2.5f; // seconds
constexpr float Generous = 1.5f;  // scale of its hit box, since the kit is small and far away

class FoldOnLanding : public Component {
public:
    Ref<Object> parachute;

    // Only floor layers fold the parachute, so a bump against something else in the air leaves it
    // open. The contact may come without another collider, hence the null check.
    void ContactBegan(const Contact& contact) override {
        const bool isFloor = contact.other && Game::Layers::GroundAndCollision.Has(contact.other->object().layer());
        if (isFloor) parachute->setActive(false);
    }
};

Object& Burst() {
    static Ref<Object> made;
    const auto build = [] {
        Object& object = Object::Make("MedkitBurst");
        Effects::Add(object, Effect::CrateBurst, 0.7f);
        Arsenal::AddNoise(object, "Hit/Splinter");
        object.Add<Game::AutoDestroy>().delay = BurstTime;
    };
    if (!made) made = &Templates::Make(build);
    return *made;
}

// Adds a separate part for hits, without a tag. Shots ignore everything with the tag of their own side, but the
// commander has to shoot at the kit of his own side to get it.
Object& AddHitBox(Object& kit, const Box& bounds) {
    Object& zone = kit.MakeChild("HitBox");
    // The centre is scaled along with the size, so the box grows upwards and not into the floor. A
    // kit from 0 to 1 m has its centre at 0.5, which gives a box of 1.5 m around 0.75, again
    // starting at 0.
    zone.place().setLocalPosition(Vector3::Up * (bounds.center.y * Generous));
    zone.Add<BoxCollider>().setSize(bounds.size() * Generous);
    zone.Add<Framework::EventManager>();
    // Connects hits on the zone with the kit's own event manager, so Build must have added that
    // manager before.
    zone.Add<Framework::HealthCollider>().health = &kit.Need<Framework::EventManager>();
    return zone;
}

void AddParachute(Object& kit, const Box& bounds) {
    Object& parachute = BattleProps::Add(kit, BattleProp::Parachute);
    parachute.place().setLocalPosition(Vector3::Up * bounds.max().y);
    parachute.place().setLocalScale(Vector3::One * 0.45f);
    kit.Add<FoldOnLanding>().parachute = &parachute;

    auto& body = kit.Add<Body>();
    body.setDrag(Drag);
    // Without this a push could tip the kit over, and the parachute would hang beside it.
    body.setFrozen(Freeze::Turns);
}

template <class Content>
void Build(bool player, BattleProp looks) {
    Object& kit = Object::Make(std::string(BattleProps::NameOf(looks)));
    kit.setTag(Game::TagOfSide(player));
    kit.Add<Framework::EventManager>();
    auto& health = kit.Add<Framework::Health>();
    health.maxHealth = health.initialHealth = 1;

    const Box bounds = BattleProps::BoundsOf(looks);
    BattleProps::Add(kit, looks);
    AddParachute(kit, bounds);

    auto& box = kit.Add<Content>();
    box.targets = {{&AddHitBox(kit, bounds), Framework::HitBone::Chest}};
    box.explosion = &Burst();
    box.lifeTime = LifeTime;
}

} // namespace

Object& Medkit::TemplateOf(bool player) {
    static Ref<Object> made[2];
    const auto build = [player] { Build<Game::HealthDropBox>(player, BattleProp::MedicalKit); };
    // The flag serves as index 0 or 1, so each side keeps a template with its own tag.
    if (!made[player]) made[player] = &Templates::Make(build);
    return *made[player];
}

Object& Medkit::AmmunitionOf(bool player) {
    static Ref<Object> made[2];
    const auto build = [player] { Build<Game::AmmoDropBox>(player, BattleProp::AmmoBox); };
    if (!made[player]) made[player] = &Templates::Make(build);
    return *made[player];
}

} // namespace Olvex::Content
