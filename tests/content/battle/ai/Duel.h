// A small field with real commanders and weapons, and units that do only what the test tells them.
#pragma once

#include "framework/core/battle/Health.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "tests/content/catalogue/leagues/InALeague.h"

namespace Duelling {

using namespace Olvex::Game;
using Engine::Object;
using Engine::Ref;
using Engine::Vector3;
using Olvex::Framework::HitBone;

// A unit without a collider, so that no bullet can hit it.
class Dummy : public UnitActor {
public:
    UnitNames kind{};
    UnitFightMode mode = UnitFightMode::Soldier;
    bool isAboutToFire = false;
    std::optional<float> rocketIn;
    Vector3 speed;

    UnitNames unitId() const override { return kind; }
    UnitFightMode fightMode() const override { return mode; }
    bool isAboutFiring() const override { return isAboutToFire; }
    bool isSniper() const override { return kind == UnitNames::ShooterSniperSoldier; }
    std::optional<float> timeToFireRocket() const override { return rocketIn; }
    Vector3 velocity() const override { return speed; }
    void StopBattle() override {}

    void Hunt(Actor& prey); // makes it aim at him
};

class Picker : public Engine::Component, public Hud {
public:
    Ref<Actor> picked;
    float lock = 0;

    Actor* selectedEnemy() const override { return picked.get(); }
    float lockPercent() const override { return lock; }
};

// The player is at z = -11 and the opponent at z = 11, each at the middle one of three low walls, 5 m apart. Each side
// has another wall 6 m in front of its start, and two places without a wall.
class Duel : public InALeague {
protected:
    struct Half {
        Ref<Cover> left, start, right; // ordered by x
        Ref<Cover> ahead;
        Ref<Cover> entry; // where invaders and squad mates enter
        Ref<Cover> openMiddle, openBack;
    };

    using Extras = std::function<void(OpponentController&)>;

    Duel();

    // ---- Commanders ----

    static void Arm(UserData& record, WeaponType special, WeaponType explosive);
    // The commander reacts to nothing, and doesn't rise or move on his own.
    static void KeepCalm(OpponentController& commander);
    void Open(const Extras& extras = nullptr); // afterwards both stand in their covers, and the battle has begun
    // The same, but calm and without a behaviour tree: the test calls its handlers directly.
    void OpenForHandlers(const Extras& extras = nullptr);

    template <class Controller>
    Controller& AddCommander(const std::function<void(Controller&)>& configure = nullptr,
                             const char* tag = "Untagged") {
        Object& figure = commanderTemplate_->Copy();
        figure.setTag(tag);
        return figure.Add<Controller>(configure);
    }
    void AddPlayer();
    void Start(); // starts the battle when all commanders have reached their covers

    void PlayerAimsWith(WeaponClassType type);
    static WeaponClassType ChosenWeapon(OpponentController& commander);

    // ---- Others ----

    Dummy& AddDummy(UnitNames kind, const Vector3& position, bool player = true);
    static GrenadeBullet& DropGrenade(const Vector3& position);
    static void Hit(Actor& victim, Actor* hitter = nullptr, HitBone bone = HitBone::Chest, GameWeapon* with = nullptr);

    // ---- Time and chance ----

    static void Play(float seconds);
    // Whether the condition became true in this time.
    static bool Within(float seconds, const std::function<bool()>& done);
    static float ShareOf(int tries, const std::function<bool()>& happens);
    static std::string StateOf(const Actor& actor);

    Half near; // the player's side
    Half far;
    std::shared_ptr<UserData> opponentRecord = UserData::CreateUserData();
    Ref<PlayerController> hero;
    Ref<OpponentController> opponent;
    Ref<Picker> picker;

private:
    Ref<Object> commanderTemplate_;
};

} // namespace Duelling
