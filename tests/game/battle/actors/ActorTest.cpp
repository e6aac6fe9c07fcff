#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"

using namespace Olvex::Framework;
using namespace Olvex::Game;
using Engine::Object;

namespace {

class Rifleman : public UnitActor {
public:
    UnitNames unitId() const override { return UnitNames::DefenderRifleSoldier; }
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier; }
    bool isAboutFiring() const override { return false; }
    void StopBattle() override {}
};

Rifleman& MakeRifleman(const char* tag) {
    Object& object = Object::Make(tag);
    object.setTag(tag);
    object.Add<EventManager>();
    object.Add<Health>();
    return object.Add<Rifleman>();
}

std::vector<Actor*> Alive(bool fightForPlayer) {
    std::vector<Actor*> alive;
    for (const Engine::Ref<Actor>& actor : ActorManager::FriendsAlive(fightForPlayer)) alive.push_back(actor.get());
    return alive;
}

} // namespace

TEST(ActorManager, KnowsTheLivingUnitsOfEachSide) {
    EXPECT_TRUE(Alive(true).empty());
    const auto manager = std::make_shared<ActorManager>();
    Global::Register(manager);
    Rifleman& mine = MakeRifleman("Player");
    Rifleman& fallen = MakeRifleman("Player");
    Rifleman& his = MakeRifleman("Opponent");
    Engine::World::Current().RunFrame(0.1);
    manager->Register(mine);
    fallen.health()->Kill();
    Engine::World::Current().RunFrame(0.1);
    EXPECT_EQ(Alive(true), std::vector<Actor*>{&mine});
    EXPECT_EQ(Alive(false), std::vector<Actor*>{&his});

    manager->UnRegister(his);
    EXPECT_TRUE(Alive(false).empty());
}

TEST(Actor, AnswersForTheHitsOfHisParts) {
    Rifleman& rifleman = MakeRifleman("Player");
    HitEventArgs hit;
    EXPECT_EQ(Actor::FindHitter(&hit), nullptr);
    hit.hitter = &Object::Make("Barrel");
    EXPECT_EQ(Actor::FindHitter(&hit), nullptr);
    hit.hitter = &rifleman.object().MakeChild("Fist");
    EXPECT_EQ(Actor::FindHitter(&hit), &rifleman);
}
