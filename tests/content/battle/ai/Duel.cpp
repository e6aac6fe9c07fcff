/*
 * Builds the field on which the battle tests run and steps the game through time. The constructor
 * lays the ground, places and links the covers of both halves, and prepares pools, weapons and
 * player ids, but adds no commander. Open then adds the player and the opponent and hands over to
 * Start, which lets them walk to their covers before it switches the battle on. OpenForHandlers
 * goes the same way and takes the opponent's tree away at the end. Afterwards a test changes
 * inputs, adds dummies or raises events, and sees the effect only once Play or Within has advanced
 * the frames.
 */
#include "tests/content/battle/ai/Duel.h"

#include "content/arsenal/Layers.h"
#include "content/battle/weapons/BattlePools.h"
#include "engine/navigation/NavigationSurface.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Weapons.h"
#include "tests/framework/gameplay/Armoury.h"

namespace Duelling {

using namespace Olvex::Framework;

namespace {

// Within steps by this span, and Play passes its inverse on as the frame rate, so both run at 60
// frames a second.
constexpr float FrameTime = 1 / 60.0f;

void AddBlock(Object& ground, const Vector3& center, const Vector3& size, int layer) {
    Object& block = ground.MakeChild();
    block.setLayer(layer);
    block.place().setPosition(center);
    block.Add<Engine::BoxCollider>().setSize(size);
}

// `depth`: the distance from the middle of the field towards the end of this side.
Cover* AddCover(Object& ground, bool player, float x, float depth, CoverPosition row, bool walled) {
    // Mirrors one layout onto both halves: a depth of 11 becomes z = -11 for the player and z = 11
    // for the opponent. The cover's forward direction points to its own end of the field.
    const float rear = player ? -1 : 1;
    Object& object = Object::Make("cover");
    object.place().Set({x, 0, depth * rear}, Engine::Quaternion::LookRotation(Vector3::Forward * rear));
    object.Add<CoverLink>();
    // The wall stands 0.9 m from the cover towards the middle of the field: for the player's cover
    // at z = -11 its centre is at z = -10.1. Being 1.1 m high and centred at 0.55 m, it rests on
    // the ground.
    if (walled) AddBlock(ground, {x, 0.55f, (depth - 0.9f) * rear}, {2.1f, 1.1f, 0.6f}, Layer::Collision);
    Cover& cover = object.Add<Cover>([&](Cover& added) {
        added.playerSide = player;
        added.position = row;
        added.playerCover = walled;
        added.direction = walled ? CoverDirection::Right : CoverDirection::Center;
        added.posture = walled ? Posture::Crouched : Posture::Standing;
    });
    CoverHost::Register(cover);
    return &cover;
}

// The neighbours fill the sectors from 0 upwards in the order of the list, whatever their real
// direction is. Whether a link goes in as visible or covered depends on the neighbour, not on the
// cover it starts from. Links run one way, so a way back needs a call of its own.
void Link(Cover& from, std::initializer_list<Ref<Cover>> neighbours) {
    size_t sector = 0;
    for (const Ref<Cover>& to : neighbours) {
        CoverLink::LinkAngle& link = from.link()->links.at(sector++);
        (to->isVisible() ? link.visible : link.covered) = to;
    }
}

} // namespace

// Tells both sides: the dummy takes its target and aims, and the prey learns that it is being
// targeted. It needs the WalkerInput that AddDummy puts on the object.
void Dummy::Hunt(Actor& prey) {
    setTargetActor(&prey);
    Find<WalkerInput>()->setIsAim(true);
    prey.TargetOn(*this, true);
}

Duel::Duel() {
    Olvex::Content::Layer::Arrange();
    Object& ground = Object::Make("ground");
    // With its centre at -0.5 and a height of 1, the top lies at y = 0, where the covers stand.
    // The field reaches from -20 to 20 in x and from -30 to 30 in z.
    AddBlock(ground, {0, -0.5f, 0}, {40, 1, 60}, Layer::Ground);
    for (const bool player : {true, false}) {
        using enum CoverPosition;
        Half& half = player ? near : far;
        half = {.left = AddCover(ground, player, -5, 11, Back, true),
                .start = AddCover(ground, player, 0, 11, Back, true),
                .right = AddCover(ground, player, 5, 11, Back, true),
                .ahead = AddCover(ground, player, 3, 5, Middle, true),
                .entry = AddCover(ground, player, -3, 15, Back, false),
                .openMiddle = AddCover(ground, player, -8, 3, Middle, false),
                .openBack = AddCover(ground, player, 9, 14, Back, false)};
        // Takes the entry out of the general choice of covers. It can still be used as a start for
        // invaders, and its one link leads to the left wall, which has no link back.
        CoverHost::Unregister(*half.entry);
        Link(*half.start, {half.ahead, half.left, half.right});
        Link(*half.left, {half.ahead, half.start});
        Link(*half.right, {half.ahead, half.start});
        Link(*half.ahead, {half.left, half.start, half.right});
        Link(*half.entry, {half.left});
        Link(*half.openMiddle, {half.openBack});
        Link(*half.openBack, {half.openMiddle});
    }
    // Added after the walls of both halves have been placed as children of the ground.
    ground.Add<Engine::NavigationSurface>();

    auto& starts = ground.Add<PlayerStart>();
    starts.player = near.start;
    starts.playerFriend = near.right;
    starts.playerInvader = near.entry;
    starts.opponent = far.start;
    starts.opponentInvader = far.entry;

    Olvex::Content::MakeBattlePools();
    picker = &ground.Add<Picker>();
    Hud::current = picker.get();
    commanderTemplate_ = &Engine::Templates::at(Soldiers::instance()->GetItem(1)->gamePath());

    opponentRecord->info = UserInfo::CreateUserInfo();
    opponentRecord->rank = 30;
    Arm(*opponentRecord, WeaponType::SniperRifle, WeaponType::Grenade);
    Arm(player(), WeaponType::SniperRifle, WeaponType::RocketLauncher);
    GameBoard::setOpponent(opponentRecord);
    // These ids must match the controllerId values that AddPlayer and Open give to their
    // commanders.
    ActorManager::setMainPlayerId(1);
    ActorManager::setMainEnemyId(2);
}

// ---- Commanders ----

void Duel::Arm(UserData& record, WeaponType special, WeaponType explosive) {
    const auto idOf = [](WeaponType type) { return Olvex::Game::Weapons::instance()->GetFirstWeapon(type)->weaponId; };
    record.primaryWeapon = idOf(WeaponType::AssaultRifle);
    record.specialWeapon = idOf(special);
    record.explosiveWeapon = idOf(explosive);
    record.handGunWeapon = idOf(WeaponType::Handgun);
}

// Equal bounds leave nothing to chance: the avoidances are 0, and both waiting times are fixed at
// 1'000.
void Duel::KeepCalm(OpponentController& commander) {
    commander.rpgAvoidance = commander.grenadeAvoidance = commander.hitAvoidance = {0, 0};
    commander.coverInterval = commander.waitInCover = {1'000, 1'000};
}

void Duel::AddPlayer() {
    hero = &AddCommander<PlayerController>([](PlayerController& added) { added.controllerId = 1; });
}

// The 2 s give the commanders time to reach their covers. The battle is enabled before the event
// is raised, so whoever handles the event finds it running, and one more frame lets the effects
// show.
void Duel::Start() {
    Play(2);
    BattleManager::battleEnable = true;
    GameEvents::RaiseBattleStarted();
    Play(FrameTime);
}

void Duel::Open(const Extras& extras) {
    AddPlayer();
    // The extras run after the id has been set and while the component is being added, so a test
    // can still change either. An empty function is skipped.
    opponent = &AddCommander<OpponentController>([&](OpponentController& added) {
        added.controllerId = 2;
        if (extras) extras(added);
    });
    Start();
}

// The extras come after KeepCalm and can therefore override single values of it. The tree goes
// only after Open, because the opponent has yet to walk to his cover during Start.
void Duel::OpenForHandlers(const Extras& extras) {
    Open([&](OpponentController& commander) {
        KeepCalm(commander);
        if (extras) extras(commander);
    });
    opponent->setBehavior(nullptr);
}

// The aim passes over the middle of the field at chest height, 1.3 m, to a point behind the
// opponent's start. A failed assertion here leaves only this helper, and the calling test goes on.
void Duel::PlayerAimsWith(WeaponClassType type) {
    hero->inventory()->Equip(hero->inventory()->GetWeaponItem(type));
    hero->walker().input().setTarget({0, 1.3f, 20});
    hero->walker().input().setIsAim(true);
    ASSERT_TRUE(Within(2, [&] { return Glance::IsAiming(hero.get()); }));
}

WeaponClassType Duel::ChosenWeapon(OpponentController& commander) {
    commander.SelectWeapon(true);
    return commander.walker().input().selectedWeapon();
}

// ---- Others ----

Dummy& Duel::AddDummy(UnitNames kind, const Vector3& position, bool player) {
    Object& object = Object::Make("dummy");
    object.setTag(TagOfSide(player));
    object.place().setPosition(position);
    object.Add<EventManager>();
    object.Add<Health>();
    object.Add<WalkerInput>();
    Dummy& dummy = object.Add<Dummy>([&](Dummy& added) {
        added.kind = kind;
        for (const auto& [bone, height] : {std::pair(HitBone::Chest, 1.3f), {HitBone::Head, 1.7f}}) {
            Object& point = object.MakeChild();
            point.place().setLocalPosition(Vector3::Up * height);
            added.targets.push_back({&point, bone});
        }
    });
    Play(FrameTime);
    return dummy;
}

// Skips the throw by raising the grounded event by hand. The long lifeTime keeps the grenade from
// going off while a test watches the reactions to it.
GrenadeBullet& Duel::DropGrenade(const Vector3& position) {
    Object& object = Object::Make("grenade");
    object.place().setPosition(position);
    auto& grenade = object.Add<GrenadeBullet>([](GrenadeBullet& added) { added.lifeTime = 1'000; });
    GameEvents::RaiseGrenadeGrounded(grenade);
    return grenade;
}

// Raises the event directly on the victim, without a bullet. The source is given as PlayerFriend
// whoever the hitter is, and the hitter may be null.
void Duel::Hit(Actor& victim, Actor* hitter, HitBone bone, GameWeapon* with) {
    HitEventArgs hit(hitter ? &hitter->object() : nullptr, with, HitType::Raycast, HitSource::PlayerFriend, nullptr);
    hit.bone = bone;
    hit.setDamage(0.1f);
    victim.events()->RaiseHit(nullptr, hit);
}

// ---- Time and chance ----

void Duel::Play(float seconds) { Armoury::Play(seconds, 1 / FrameTime); }

// The condition is checked before each frame: one that already holds costs no time, and one that
// comes true only in the last frame is missed. It is called once a frame, so it may also count
// things.
bool Duel::Within(float seconds, const std::function<bool()>& done) {
    for (float time = 0; time < seconds; time += FrameTime) {
        if (done()) return true;
        Play(FrameTime);
    }
    return false;
}

// The number of tries must be above 0, since it is the divisor. With 48 successes in 100 the
// result is 0.48.
float Duel::ShareOf(int tries, const std::function<bool()>& happens) {
    int count = 0;
    for (int i = 0; i < tries; ++i) count += happens();
    return static_cast<float>(count) / static_cast<float>(tries);
}

// Needs an actor that has a tree. After setBehavior(nullptr) there is no state to ask for.
std::string Duel::StateOf(const Actor& actor) { return actor.behavior()->currentState()->name(); }

} // namespace Duelling
