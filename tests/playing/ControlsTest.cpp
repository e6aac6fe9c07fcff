// Tests the controls in battle: picking targets, swipes, drags and the scope.
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/AutoUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/hud/controls/CoverBlock.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"
#include "game/hud/controls/HumanTarget.h"
#include "game/hud/controls/MainPlayerInput.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/hud/controls/TargetUILocker.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/Fighter.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using Framework::Health;
using Framework::HitBone;
using enum WeaponClassType;

namespace {

PlayerController& Me() { return *Ref(GameActorManager::player()); }
WalkerInput& Orders() { return Me().walker().input(); }
MainPlayerInput& Controls() { return *Ref(MainPlayerInput::instance()); }
TargetPicker& Picker() { return *Ref(TargetPicker::instance()); }
// Compares what is in his hands. Controls().selectedWeapon() is what was chosen, and the two
// differ while a change of weapon is pending.
bool Holds(WeaponClassType type) { return Me().inventory()->equippedWeapon() == Me().inventory()->GetWeapon(type); }
// Counts only the clip. Grenades are counted by their total ammunition instead.
int RoundsIn(WeaponClassType type) { return Me().inventory()->GetWeapon(type)->selectedProjectile().clipAmmo(); }

// A target that does nothing. Its head, chest and leg are far enough apart for a tap to hit just one.
class Dummy : public Actor {
public:
    ActorType side = ActorType::EnemyFriend;

    ActorType actorType() const override { return side; }

    // `inView` is the position relative to the camera: to the right, upwards and ahead.
    static Dummy& Put(const Vector3& inView, ActorType side = ActorType::EnemyFriend) {
        // The place is worked out once from the present view, so the dummy doesn't follow when the
        // camera turns later.
        const Place& view = Camera::Main()->place();
        Object& object = Object::Make("Dummy");
        object.place().setPosition(view.position() + view.rotation() * inView);
        object.Add<Framework::EventManager>();
        object.Add<Health>();
        return object.Add<Dummy>([&](Dummy& dummy) {
            dummy.side = side;
            // Heights in metres from the object's own position. The chest is at zero, so placing
            // the object places its chest.
            for (const auto& [bone, height] :
                 {std::pair{HitBone::Chest, 0.0f}, {HitBone::Head, 0.6f}, {HitBone::LeftLowerLeg, -0.8f}}) {
                Object& point = object.MakeChild();
                point.place().setLocalPosition({0, height, 0});
                dummy.targets.push_back({&point, bone});
            }
        });
    }
};

// A battle in which only the player acts.
class ControlsTest : public GameTest {
protected:
    // The weapons are written into the profile before any battle opens. A test that needs another
    // one changes the profile before it calls Begin.
    ControlsTest() {
        game.Prepare({.rank = 12});
        UserData& record = *SaveGame::profile().player();
        record.specialWeapon = static_cast<uint8_t>(WeaponNames::Springfield);
        record.explosiveWeapon = static_cast<uint8_t>(WeaponNames::RPG);
    }

    // Opens the battle and silences everybody else: the enemy's commander is disabled and the
    // spawners stop. With offersUnits the player's own unit cards keep running, which tests of the
    // Deploy button need.
    void Begin(bool offersUnits = false) {
        game.OpenBattle();
        fighter.WaitForBattle();
        GameActorManager::opponent()->setEnabled(false);
        for (auto* army : World::Current().FindAll<AutoUnitSpawner>()) {
            if (!offersUnits || !dynamic_cast<UnitSpawnerHud*>(army)) army->StopRoutines();
        }
        Me().health()->invincible = true;
    }

    // The dummy is high above the battlefield, so nothing hides it.
    Dummy& PutDummy(ActorType side = ActorType::EnemyFriend, float distance = 20) {
        // Sideways and upwards grow with the distance, so the dummy appears at the same point of
        // the screen however far away it is. At 20 metres it is 2 to the right and 4 up.
        Dummy& dummy = Dummy::Put({0.1f * distance, 0.2f * distance, distance}, side);
        player.Frame();
        return dummy;
    }

    // The dummy appears behind this point of the screen, wherever the player is looking.
    Dummy& PutDummyBehind(const Vector2& point) {
        Dummy& dummy = PutDummy();
        // Moves the chest onto the ray through the point, 20 metres along it, so that a tap there
        // would hit it if nothing were in between.
        dummy.place().setPosition(Camera::Main()->ScreenRay(point).at(20));
        return dummy;
    }

    // The offset is measured in metres at the target's own depth, along the camera's right, and
    // only then turned into a point of the screen. Negative values go to the left.
    void TapBeside(const Actor& actor, HitBone bone = HitBone::Chest, float metres = 0) {
        const Camera& view = *Camera::Main();
        const Vector3 seen = view.ToScreen(actor.GetTargetPosition(bone) + view.place().right() * metres);
        player.TapAt({seen.x, seen.y});
        player.Wait(0.1);
    }

    // Works only while he is behind his cover, because he doesn't change weapons while he aims.
    void Take(WeaponClassType type) {
        fighter.PressWeapon(type);
        player.WaitUntil([&] { return Holds(type); }, "he holds the weapon");
        player.Wait(1);
    }

    // Waits until his body has really reached the aiming pose, not just until the order was given.
    void Rise() {
        fighter.Rise();
        player.WaitUntil([] { return Me().walker().bodyState().isAim; }, "he aims");
    }

    Fighter fighter{player};
};

// ---- Picking ----

TEST_F(ControlsTest, ATapPicksWhatIsAllowedAndNearEnough) {
    Begin();
    using enum ActorType;
    struct Case {
        const char* what;
        ActorType side;
        bool isPicked;
        float beside = 0, distance = 20;
        bool allowsOthers = true;
    };
    // At 20 metres the limit for a near miss lies between 0.9 and 1.1 metres beside the chest. The
    // dummy is also to the side and above, so 48 and 53 metres ahead mean about 49.2 and 54.3 from
    // the camera, with the limit between them.
    for (const Case& tap : {Case{"a near miss", EnemyFriend, true, 0.9f},
                            {"a miss", EnemyFriend, false, 1.1f},
                            {"far", EnemyFriend, true, 0, 48},
                            {"too far", EnemyFriend, false, 0, 53},
                            {"a commander", Enemy, true},
                            {"a crate", None, true},
                            {"a friend", PlayerFriend, false},
                            {"a forbidden commander", Enemy, false, 0, 20, false},
                            {"a forbidden crate", None, false, 0, 20, false}}) {
        // One switch is for commanders and one for crates. Units are picked even when both are
        // off.
        Picker().opponentEnable = Picker().explosiveEnable = tap.allowsOthers;
        Dummy& dummy = PutDummy(tap.side, tap.distance);
        TapBeside(dummy, HitBone::Chest, tap.beside);
        EXPECT_EQ(TargetPicker::selectedEnemy(), tap.isPicked ? &dummy : nullptr) << tap.what;
        EXPECT_EQ(player.Sees("Target marker"), tap.isPicked) << tap.what;
        // A tap that misses leaves the earlier pick as it is, so each dummy has to be gone before
        // the next case, or a miss would still find it selected.
        dummy.object().Destroy();
        player.Frame();
    }
}

// A tank is more than five metres long.
TEST_F(ControlsTest, ATapAnywhereOnATankPicksItUnlessItWasMeantForTheSoldierInFrontOfIt) {
    Begin();
    const auto kind = static_cast<uint8_t>(UnitNames::ExplosiveTank);
    BattleManager::CacheUnits({&kind, 1}, false);
    SceneSpawners::instance()->GetSpawner(kind, false)->SpawnUnit(kind, 1);
    player.WaitUntil([] { return ActorManager::enemyFriendAliveCount() > 0; }, "the tank is there");
    player.Wait(0.5);
    Actor& tank = *Ref(ActorManager::EnemyFriends().front());
    // With both switched off it stays wherever put places it.
    tank.setEnabled(false);
    tank.object().Need<TankController>().setEnabled(false); // it stands still

    Dummy& soldier = PutDummy();
    const Place& view = Camera::Main()->place();
    // Twelve metres to the left, out of reach of the taps around the soldier and the tank.
    const Dummy& other = Dummy::Put({-12, 4, 19});
    // Turns the tank so that its side faces the camera and puts it two metres further away than
    // the soldier. It ends by picking the soldier, so each check that follows starts from a known
    // pick.
    const auto put = [&](float beside) { // how far its middle is to the right of the soldier, who is nearer
        soldier.place().setPosition(view.position() + view.rotation() * Vector3(0, 4, 19));
        tank.place().setRotation(view.rotation() * Quaternion::Euler(0, 90, 0));
        const Vector3 middle = view.position() + view.rotation() * Vector3(beside, 4, 21);
        // Shifts the tank by the way from its present chest to the wanted middle. The turn has to
        // come first, because it moves the chest.
        tank.place().setPosition(tank.place().position() + middle - tank.GetTargetPosition(HitBone::Chest));
        player.Frame();
        TapBeside(soldier);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &soldier) << beside;
    };
    for (const float side : {-1.0f, 1.0f}) {
        for (const float end : {1.2f, 2.4f}) {
            // At 7 metres to the right, all taps are at least 4.6 metres to the right of the
            // soldier. 2.4 metres from the middle would be a miss for a soldier, but it is still
            // on the tank.
            put(7);
            TapBeside(tank, HitBone::Chest, side * end);
            EXPECT_EQ(TargetPicker::selectedEnemy(), &tank) << side * end;
        }
        put(side * 2.6f);
        // This point is on the tank, yet too close beside the soldier to be meant for it, so the
        // pick must not change.
        TapBeside(soldier, HitBone::Chest, side * 1.3f);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &soldier) << "he has only just missed the soldier";
        // The same tap again with another pick. If the soldier had simply been picked anew before,
        // it would show here.
        TapBeside(other);
        TapBeside(soldier, HitBone::Chest, side * 1.3f);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &other) << "he has only just missed another soldier";
        // Now the soldier is 30 metres ahead and the tank 21. The tap is only 0.2 metres from the
        // soldier's line of sight, but he no longer keeps the tank from being picked.
        soldier.place().setPosition(view.position() + view.rotation() * Vector3(0, 4, 30));
        TapBeside(tank, HitBone::Chest, side * -2.4f);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &tank) << "the soldier is far behind it";
    }
    put(3);
    // The tank reaches less than 4.5 metres from its middle, so this hits nothing and the soldier
    // stays picked.
    TapBeside(tank, HitBone::Chest, 4.5f);
    EXPECT_EQ(TargetPicker::selectedEnemy(), &soldier) << "a tap beside the tank";
}

TEST_F(ControlsTest, ATapOnHisPennantPicksTheEnemysCommanderWhoHidesBehindABarrel) {
    Begin();
    OpponentController& enemy = *Ref(GameActorManager::opponent());
    const std::vector<Cover*> covers = World::Current().FindAll<Cover>();
    constexpr int BehindABarrel = 8;
    Cover& cover = **std::ranges::find(covers, BehindABarrel, &Cover::coverId);
    // Begin has switched off the commander's own decisions, so he goes to this cover and stays
    // there.
    enemy.walker().input().setChangeCover(&cover);
    player.WaitUntil([&] { return enemy.walker().currentCover() == &cover && !enemy.walker().isGoingToCover(); },
                     "he is there");
    player.Wait(1);
    fighter.LookAt(enemy);

    const Object& pennant = *enemy.object().FindNamed("Pennant");
    // The bounds are in the pennant's own space, so a point on the cloth has to be turned into a
    // place in the world before it is projected.
    const Box shape = pennant.Find<MeshRenderer>()->mesh()->bounds();
    for (const float share : {0.1f, 0.5f, 0.9f}) { // from one end of the cloth to the other
        // Another target is picked before each tap, so the commander has to be newly picked every
        // time and can't be left over from the round before.
        Dummy& other = PutDummy();
        TapBeside(other);
        ASSERT_EQ(TargetPicker::selectedEnemy(), &other);
        // From the left to the right end of the cloth by share, and 0.33 below its upper edge.
        const Vector3 cloth(Math::Lerp(shape.min().x, shape.max().x, share), shape.max().y - 0.33f, shape.min().z);
        const Vector3 seen = Camera::Main()->ToScreen(pennant.place().PointToWorld(cloth));
        player.TapAt({seen.x, seen.y});
        player.Wait(0.1);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &enemy) << share;
        other.object().Destroy();
        player.Frame();
    }
}

TEST_F(ControlsTest, TheMarkerShowsThePartThatWasTappedUntilThePickEnds) {
    Begin();
    PutDummy(ActorType::Enemy); // a commander at the same place: the tap must pick the unit
    Dummy& dummy = PutDummy();
    // The head comes last on purpose, since the checks after the loop expect it to be the selected
    // part.
    for (const auto& [bone, symbol] : {std::pair{HitBone::Chest, Picker().chest},
                                       {HitBone::LeftLowerLeg, Picker().leg},
                                       {HitBone::Head, Picker().head}}) {
        TapBeside(dummy, bone);
        ASSERT_EQ(TargetPicker::selectedEnemy(), &dummy);
        for (const Ref<Image>& each : {Picker().head, Picker().chest, Picker().leg})
            EXPECT_EQ(each->enabled(), each == symbol);
        const Vector3 seen = Camera::Main()->ToScreen(dummy.GetTargetPosition(bone));
        EXPECT_LT(Vector2::Distance(*player.Find("Target marker"), {seen.x, seen.y}), 2);
    }
    player.afterFrame = [&] { // the marker must follow while the view turns
        const Vector3 seen = Camera::Main()->ToScreen(TargetPicker::selectedTarget().position());
        EXPECT_LT(Vector2::Distance(*player.Find("Target marker"), {seen.x, seen.y}), 2);
    };
    // There and back again, so that the view ends about where it began and the later taps find the
    // dummy.
    player.Drag({200, 400}, {260, 400});
    player.Drag({260, 400}, {200, 400});
    player.afterFrame = nullptr;
    TapBeside(dummy, HitBone::Chest, 3);
    EXPECT_EQ(TargetPicker::selectedTarget().bone, HitBone::Head) << "a miss changes nothing";
    // Changing the weapon also changes the part that is aimed at: the pick stays, but moves from
    // the head to the chest.
    Take(Explosive);
    EXPECT_EQ(TargetPicker::selectedTarget().bone, HitBone::Chest) << "a rocket is not for heads";
    Take(Primary);
    // While this card works, a tap on the leg selects the head.
    HeadshotInsurance::Cast(true, 5);
    TapBeside(dummy, HitBone::LeftLowerLeg);
    EXPECT_EQ(TargetPicker::selectedTarget().bone, HitBone::Head);

    const Vector3 before = dummy.place().position(), ahead = Me().walker().currentCover()->actorDirection();
    // The angle is measured at the player, from the direction that his cover faces. At 90 degrees
    // the target is still kept, at 100 it is dropped.
    for (const auto& [angle, stays] : {std::pair{90.0f, true}, {100.0f, false}}) {
        dummy.place().setPosition(Me().place().position() + Quaternion::Euler(0, angle, 0) * ahead * 10);
        player.Wait(0.34);
        EXPECT_EQ(TargetPicker::hasTarget(), stays) << angle;
    }
    // Back in front of the camera, because a target at 100 degrees couldn't be tapped.
    dummy.place().setPosition(before);
    TapBeside(dummy);
    ASSERT_TRUE(TargetPicker::hasTarget());
    dummy.health()->Kill();
    // A few frames at most: a dead target must be dropped almost at once.
    player.Wait(0.04);
    EXPECT_FALSE(TargetPicker::hasTarget());
}

TEST_F(ControlsTest, AStrokeWithinOneSlowFrameIsASwipeAndNoTap) {
    Begin();
    const Vector3 seen = Camera::Main()->ToScreen(PutDummy().place().position());
    // The stroke goes up by 200 pixels and ends on the dummy, so if its end were taken for a tap,
    // the dummy would be picked.
    const Vector2 end(seen.x, seen.y), start = end - Vector2(0, 200);
    for (const auto hand : {Player::Hand::Mouse, Player::Hand::Finger}) {
        if (hand == Player::Hand::Mouse) {
            // No frame runs between these calls, so the game learns of the press, the way and the
            // release all at once.
            Input::MoveMouse(start);
            Input::Press(KeyCode::MouseLeft);
            Input::MoveMouse(end);
            Input::Release(KeyCode::MouseLeft);
        } else {
            Input::PutFinger(0, start);
            Input::MoveFinger(0, end);
            Input::LiftFinger(0);
        }
        player.Wait(0.2);
        EXPECT_TRUE(Orders().isAim());
        EXPECT_FALSE(TargetPicker::hasTarget());
        // He has to be behind his cover again, or the second stroke would prove nothing.
        fighter.Duck();
    }
}

// ---- Fingers on controls ----

class FingerTest : public ControlsTest {
protected:
    // The deck is filled before the battle begins, and the units stay on offer. The tests start
    // only when both kinds of card are on the screen and the warcard can be used.
    FingerTest() {
        Warcards::instance()->UpdateDeck(0);
        Warcards::instance()->SetDeckSlot(0, static_cast<uint8_t>(WarcardNames::KevlarUp));
        Begin(true);
        player.WaitUntil([&] { return player.Find("Deploy") && player.CanTap("Warcard 1"); }, "all cards are there");
    }
};

TEST_F(FingerTest, ATapOnAControlPicksNobodyBehindIt) {
    Dummy& picked = PutDummy();
    TapBeside(picked);
    // The order matters: Continue can only be found after Pause was tapped, and it ends the pause
    // again.
    for (const char* control : {"Deploy", "Warcard 1", "Weapons/Handgun", "Pause", "Continue"}) {
        player.WaitUntil([&] { return player.Find(control).has_value(); }, control);
        const Vector2 point = *player.Find(control);
        // Without the control in front, a tap here would pick this dummy instead of the one that
        // is picked already.
        Dummy& behind = PutDummyBehind(point);
        player.TapAt(point);
        player.TapAt(point); // players often tap twice
        player.Wait(0.5);
        EXPECT_EQ(TargetPicker::selectedEnemy(), &picked) << control;
        behind.object().Destroy();
        player.Frame();
    }
}

TEST_F(FingerTest, ATapOnAControlDoesNotFireThroughTheScope) {
    TapBeside(PutDummy());
    Take(Special);
    Rise();
    // Time to raise the scope and to finish the lock, after which a tap on the field fires.
    player.Wait(1.2);
    const int rounds = RoundsIn(Special);
    for (const char* control : {"Deploy", "Warcard 1", "Pause", "Continue"}) {
        player.TapAt(player.Find(control).value());
        player.Wait(0.4);
        EXPECT_EQ(RoundsIn(Special), rounds) << control;
    }
    // The counterpart: a tap beside all controls does fire, so the shots above were missing
    // because of the controls and not because he wasn't ready.
    player.TapAt({900, 500});
    player.Wait(1);
    EXPECT_EQ(RoundsIn(Special), rounds - 1);
}

TEST_F(FingerTest, AThumbThatSlipsOffAControlGivesNoOrder) {
    for (const char* control : {"Deploy", "Warcard 1", "Weapons/Handgun", "Weapons/Special"}) {
        for (const float length : {200.0f, 45.0f}) { // the shorter one ends on the same card and counts as a tap
            const Vector2 point = player.Find(control).value();
            // On the open field, a stroke upwards of 200 or 45 pixels would make him rise. Here it
            // began on a control and must not.
            player.Swipe(point, point + Vector2(0, length));
            player.Wait(0.1);
            EXPECT_FALSE(Orders().isAim()) << control << " " << length;
        }
    }
}

TEST_F(FingerTest, AStrokeThatPassesOverAWeaponDoesNotTakeIt) {
    Rise();
    const Vector2 weapon = player.Find("Weapons/Handgun").value();
    // From 70 pixels above the weapon to 40 below it. The stroke begins on the field, so it counts
    // as a swipe downwards and he ducks, while the weapon under it stays untouched.
    player.Swipe(weapon + Vector2(0, 70), weapon - Vector2(0, 40));
    player.Wait(0.1);
    EXPECT_FALSE(Orders().isAim());
    EXPECT_EQ(Controls().selectedWeapon(), Primary);
}

TEST_F(FingerTest, WhatBeganOnTheFieldIsNotHeardWhileTheGameIsPaused) {
    Dummy& dummy = PutDummyBehind({640, 400});
    // The finger goes down before the pause and is lifted during it. Without the pause this would
    // be a tap on the dummy.
    Input::PutFinger(0, {640, 400});
    player.Frame();
    player.PressBack();
    ASSERT_TRUE(Framework::Global::isGamePaused);
    Input::LiftFinger(0);
    player.Wait(0.1);
    EXPECT_NE(TargetPicker::selectedEnemy(), &dummy);
}

// The distances that tell a stroke from a tap must grow with the number of pixels, because a finger moves as far on a
// sharp screen.
TEST_F(FingerTest, StrokesAndTapsFollowTheScreensSize) {
    for (const int height : {720, 1440}) {
        Display::SetSize(height * 16 / 9, height);
        player.Wait(0.1);
        // Both numbers are shares of the screen's height, so 0.1 is 72 pixels on the small screen
        // and 144 on the sharp one.
        const auto at = [&](float across, float up) { return Vector2(across, up) * static_cast<float>(height); };
        // On the part where he can look around, and elsewhere.
        for (const Vector2& place : {at(0.4f, 0.6f), at(1.1f, 0.6f)}) {
            Dummy& dummy = PutDummyBehind(place);
            Input::PutFinger(0, place);
            for (int frame = 1; frame <= 4; ++frame) {
                player.Frame();
                // The finger drifts by about 0.0144 of the height in four frames, which is 10
                // pixels on the small screen and 21 on the sharp one. Both must still count as a
                // tap.
                Input::MoveFinger(0, place + at(0.003f, -0.002f) * static_cast<float>(frame));
            }
            player.Frame();
            Input::LiftFinger(0);
            player.Wait(0.1);
            EXPECT_EQ(TargetPicker::selectedEnemy(), &dummy) << height << " " << place.x;
            dummy.object().Destroy();
            player.Frame();
        }
        // The shorter stroke has 32 pixels on the small screen and 65 on the sharp one, the longer
        // one 58 and 115. A fixed number of pixels can't separate them, since 65 must be too short
        // on one screen while 58 is enough on the other. The shorter comes first, because he stays
        // up after the longer.
        for (const float length : {0.045f, 0.08f}) {
            player.Swipe(at(1.1f, 0.5f), at(1.1f, 0.5f + length));
            player.Wait(0.1);
            EXPECT_EQ(Orders().isAim(), length > 0.05f) << height << " " << length;
        }
        fighter.Duck();
    }
}

// ---- Firing ----

TEST_F(ControlsTest, ARifleFiresAtOnceAndARocketAfterItsLock) {
    Begin();
    Rise();
    player.Wait(0.5);
    EXPECT_FALSE(Orders().isFiring()) << "at nobody";
    TapBeside(PutDummy());
    EXPECT_TRUE(Orders().isFiring());
    EXPECT_EQ(Controls().lockPercent(), 1);

    // The choice is noted while he aims, but carried out only when he ducks.
    fighter.PressWeapon(Explosive);
    player.Wait(0.5);
    EXPECT_TRUE(Holds(Primary) && Controls().switchingWeapon()) << "not while he aims";
    fighter.Duck();
    EXPECT_FALSE(Orders().isFiring());
    player.WaitUntil([] { return Holds(Explosive); }, "he takes it behind his cover");
    player.Wait(1);

    Rise();
    player.Wait(0.5);
    const auto& frame = *World::Current().Find<TargetUILocker>();
    // Half a second after he rose, the lock is about half done, so it takes around one second. The
    // corner of the frame is on its way inwards at this time.
    EXPECT_NEAR(Controls().lockPercent(), 0.5f, 0.05f);
    EXPECT_FALSE(Orders().isFiring() || frame.full->enabled());
    EXPECT_NEAR(frame.tl->offsetMin().x, -72, 10);
    // Now 1.1 seconds have passed, enough for the lock to be complete and the rocket to go.
    player.Wait(0.6);
    EXPECT_TRUE(Orders().isFiring() && frame.full->enabled());
}

TEST_F(ControlsTest, ASniperWaitsForATapAndDucksAfterHisShot) {
    Begin();
    Dummy& dummy = PutDummy();
    TapBeside(dummy);
    Take(Special);
    const int rounds = RoundsIn(Special);
    Rise();
    // Far longer than a lock takes, so it isn't a missing lock that keeps him from firing.
    player.Wait(3);
    EXPECT_EQ(RoundsIn(Special), rounds);
    EXPECT_EQ(Controls().lockPercent(), 1);
    EXPECT_TRUE(player.Sees("Scope hint"));

    // Through the scope, a tap on the open field is the trigger and doesn't pick, which is why the
    // dummy is still the target at the end.
    player.TapAt({900, 500});
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Scope hint"));
    EXPECT_EQ(RoundsIn(Special), rounds - 1);
    EXPECT_FALSE(Orders().isAim());
    EXPECT_EQ(Orders().zoomLevel(), 0) << "he has put the scope down";
    EXPECT_EQ(TargetPicker::selectedEnemy(), &dummy);
}

TEST_F(ControlsTest, ASniperLooksRoundThroughHisScopeUntilHePicksAnEnemyAndAfterHisFall) {
    Begin();
    GlobalSettings::setAutoAimDown(false); // as it is after the boot camp
    Take(Special);
    Rise();
    player.Wait(1);
    const auto heading = [] { return Framework::MathHelper::HorizontalAngle(Camera::Main()->place().forward()); };
    // Returns by how many degrees the view turned, positive to the right. DeltaAngle takes the
    // shorter way round, so passing from 359 to 1 gives 2 and not -358.
    const auto turn = [&] {
        const float before = heading();
        player.Drag({200, 400}, {350, 400});
        player.Wait(1);
        return Math::DeltaAngle(before, heading());
    };
    // He rose without a target, so instead of firing, the game tells him how to pick one.
    EXPECT_FALSE(TargetPicker::hasTarget());
    EXPECT_TRUE(player.Sees(Texts::Tut_HotToPickTarget()));
    EXPECT_GT(Framework::MathHelper::VerticalAngle(Camera::Main()->place().forward()), -1) << "he sees the ground";
    EXPECT_GT(turn(), 2);

    Dummy& dummy = PutDummyBehind({640, 400});
    TapBeside(dummy);
    ASSERT_EQ(TargetPicker::selectedEnemy(), &dummy);
    player.Wait(1);
    EXPECT_FALSE(player.Sees(Texts::Tut_HotToPickTarget()));
    // The same drag that turned the view before has no effect while a target is picked.
    EXPECT_NEAR(turn(), 0, 0.5f) << "the view stays on him";
    dummy.health()->Kill();
    player.Wait(1);
    // The target's death doesn't make him duck or put the scope down. He is back in the state
    // without a target, so he can look round and is told how to pick.
    EXPECT_TRUE(Orders().isAim() && player.Sees("Sniper scope/Scope"));
    EXPECT_TRUE(player.Sees(Texts::Tut_HotToPickTarget())) << "a tap would not fire";
    EXPECT_GT(turn(), 2);
}

TEST_F(ControlsTest, AGrenadeNeedsNoTarget) {
    // Has to be set before Begin, which opens the battle with the weapons of the profile.
    SaveGame::profile().player()->explosiveWeapon = static_cast<uint8_t>(WeaponNames::Grenade);
    Begin();
    Take(Explosive);
    // The total is compared, not the clip. No dummy was put up, so there is nothing that he could
    // have picked.
    const int grenades = Me().inventory()->GetWeapon(Explosive)->selectedProjectile().totalAmmo();
    Rise();
    player.Wait(1.5);
    EXPECT_LT(Me().inventory()->GetWeapon(Explosive)->selectedProjectile().totalAmmo(), grenades);
}

TEST_F(ControlsTest, ASecondPressReloadsAndADisarmedCommanderKeepsHisHandgun) {
    Begin();
    TapBeside(PutDummy());
    const int full = RoundsIn(Primary);
    // He fires for a moment so that the clip is no longer full and a reload can be seen.
    Rise();
    player.Wait(0.6);
    fighter.Duck();
    Take(Handgun);

    // He holds the handgun, so the first press takes the rifle. If the second counted as a press
    // on the weapon in his hands, the clip would be full again after the five seconds.
    fighter.PressWeapon(Primary);
    fighter.PressWeapon(Primary);
    player.Wait(5);
    ASSERT_LT(RoundsIn(Primary), full) << "a double press only takes it";
    // Now the rifle really is in his hands, so the press reloads it.
    fighter.PressWeapon(Primary);
    player.WaitUntil([&] { return RoundsIn(Primary) == full; }, "it is reloaded");
    player.Wait(1);

    // With false it isn't the player who is disarmed, and his choice stays as it was.
    GameEvents::RaiseDisarm(false);
    EXPECT_EQ(Controls().selectedWeapon(), Primary);
    Disarmed::Cast(true, 5);
    GameEvents::RaiseDisarm(true);
    player.Wait(1);
    fighter.PressWeapon(Special);
    player.Wait(1);
    EXPECT_TRUE(Holds(Handgun));
}

TEST_F(ControlsTest, TheWeaponThatHeChoseWhileDisarmedIsHisOnceTheCardIsOver) {
    Begin();
    // The card is played against the player here, and the wait ends when it has forced him to his
    // handgun.
    const auto disarm = [&] {
        Warcards::instance()->Get<Disarmed>()->Execute(false);
        player.WaitUntil([] { return Holds(Handgun); }, "he has only his handgun");
        player.Wait(1);
    };
    const auto awaitEnd = [&] {
        player.WaitUntil([] { return !Disarmed::isPlayerDisarmed(); }, "the card is over");
        player.Wait(1);
    };
    player.patience = 20;
    disarm();
    // Chosen while he can't have it. After the card is over, he must be able to hold the rifle,
    // and the controls must agree with what is in his hands.
    fighter.PressWeapon(Primary);
    awaitEnd();
    fighter.PressWeapon(Primary);
    player.Wait(1);
    EXPECT_TRUE(Holds(Primary));
    EXPECT_EQ(Controls().selectedWeapon(), Primary);

    // The second time nothing is pressed during the card, so he isn't given back the rifle by
    // itself.
    disarm();
    awaitEnd();
    EXPECT_TRUE(Holds(Handgun)) << "he has chosen nothing else";
}

TEST_F(ControlsTest, InAdvancedAimingHeFiresWhileTheButtonIsHeld) {
    // In this mode targets aren't picked by tapping, which the first check confirms.
    GlobalSettings::setAiming(1);
    Begin();
    TapBeside(PutDummy());
    EXPECT_FALSE(TargetPicker::hasTarget());

    const int full = RoundsIn(Primary);
    player.HoldAt(*player.Find("Fire"), 1);
    player.Wait(0.2);
    // Read shortly after the button was let go. The same number a second later proves that he has
    // stopped firing, while he goes on aiming.
    const int left = RoundsIn(Primary);
    EXPECT_LT(left, full);
    player.Wait(1);
    EXPECT_EQ(RoundsIn(Primary), left);
    EXPECT_TRUE(Orders().isAim());
}

// ---- The cover wheel ----

TEST_F(ControlsTest, TheWheelSendsHimWhereItWasDragged) {
    GlobalSettings::setSmartCover(false);
    Begin();
    // Swipes from the cover button and returns the cover where he ends up, which is the old one if
    // the order was refused.
    const auto drag = [&](const Vector2& way) {
        const Vector2 button = *player.Find("Cover button");
        player.Swipe(button, button + way);
        // Gives him time to set off. Without it the next wait could end at once, before he has
        // started.
        player.Wait(0.2);
        player.WaitUntil([] { return !Me().walker().isGoingToCover(); }, "he has arrived");
        player.Wait(0.5);
        return Me().walker().currentCover();
    };
    Cover* start = Me().walker().currentCover();
    Cover* left = start->link()->GetLink(6).covered.get();
    EXPECT_EQ(drag({-25, 0}), start) << "too short";
    EXPECT_EQ(drag({0, -90}), start) << "no cover lies behind him";
    // Makes the cover look occupied. It has to be freed again below, as the last drag to the left
    // goes there.
    left->actor = GameActorManager::opponent();
    EXPECT_EQ(drag({-90, 0}), start) << "taken";
    left->actor = nullptr;
    EXPECT_FALSE(player.Sees("Cover button/Idle"));
    Freeze::Cast(true, 0.5f);
    player.Frame();
    EXPECT_TRUE(player.Sees("Cover button/Idle")) << "the button shows that it does nothing";
    EXPECT_EQ(drag({-90, 0}), start) << "frozen";
    // There is no greatest length: a drag far beyond the wheel still counts by its direction.
    EXPECT_EQ(drag({-500, 0}), left);

    // He turns 60 degrees to the right, so the cover that was there is now nearly ahead.
    player.Drag({100, 450}, {580, 450});
    // The way back was 90 degrees to the right of ahead and is now 30. The drag of 45 across and
    // 78 up points 30 degrees to the right of straight up and is 90 pixels long.
    EXPECT_EQ(drag({45, 78}), start);
}

TEST_F(ControlsTest, AWheelThatIsOpenAlreadyLetsNobodyEscapeWhoMayNotOpenIt) {
    GlobalSettings::setSmartCover(false);
    Begin();
    // The scope belongs to this weapon, and one of the hindrances uses it.
    Take(Special);
    // Each hindrance starts and ends through its own pair of functions. "free" does nothing and
    // shows that the same drag normally works. It has to come last, because it takes him away from
    // the cover that all cases are compared with.
    const struct {
        const char* what;
        void (*begin)();
        void (*end)();
    } hindrances[] = {
        {"frozen", [] { Warcards::instance()->Get<Freeze>()->Execute(false); }, [] { Freeze::Cast(true, 0); }},
        {"looks through his scope", [] { Orders().setZoomLevel(2); }, [] { Orders().setZoomLevel(0); }},
        {"free", [] {}, [] {}},
    };
    const Cover* start = Me().walker().currentCover();
    const auto& wheel = *World::Current().Find<CoverSelectPlayerInput>();
    for (const auto& hindrance : hindrances) {
        bool isChoosing = false;
        // Looks at the wheel after each frame of the drag. When the first block lights up, the
        // wheel is open and a cover is chosen; the hindrance begins at that moment, and exchange
        // makes sure that it begins only once.
        player.afterFrame = [&] {
            if (std::ranges::none_of(wheel.coverBlocks, [](const auto& each) { return each->isHighlighted(); })) return;
            if (!std::exchange(isChoosing, true)) hindrance.begin();
        };
        const Vector2 button = *player.Find("Cover button");
        player.Drag(button, button - Vector2(300, 0));
        player.afterFrame = nullptr;
        // Without this, a wheel that had not opened would make the hindered cases pass for the
        // wrong reason.
        EXPECT_TRUE(isChoosing) << hindrance.what;
        EXPECT_FALSE(wheel.isOpen()) << hindrance.what;
        player.Wait(0.5);
        // The hindrance is lifted before the cover is compared, so an order that was merely put
        // off would show as well.
        hindrance.end();
        player.Wait(0.5);
        EXPECT_EQ(Me().walker().currentCover() != start, hindrance.what == std::string_view("free")) << hindrance.what;
    }
}

TEST_F(ControlsTest, ALookUpwardsIsNotCutShortAsASwipe) {
    GlobalSettings::setSmartCover(false);
    Begin();
    const auto pitch = [] { return Framework::MathHelper::VerticalAngle(Camera::Main()->place().forward()); };
    const float before = pitch();
    // 120 pixels upwards would be long enough for a swipe elsewhere on the screen. Here all of it
    // has to turn the view: 120 / 8 = 15 degrees.
    player.Drag({300, 400}, {300, 520});
    EXPECT_NEAR(pitch() - before, 15, 1);
}

// He looks as far to the right as to the left. In a single frame the finger goes further on a slow phone, but on a fast
// one that is a slip.
TEST_F(ControlsTest, AQuickLookToTheRightIsNoSlipOnASlowPhone) {
    Begin();
    const auto heading = [] { return Framework::MathHelper::HorizontalAngle(Camera::Main()->place().forward()); };
    // Moves a finger along a half wave of the cosine and returns by how many degrees the view
    // turned.
    const auto look = [&](float way, double seconds) { // in pixels; the finger is fastest in the middle
        const float before = heading();
        // The middle of the way is always at 300, so a look of 450 pixels runs between 75 and 525
        // in either direction.
        const Vector2 start(300 - way / 2, 400);
        Input::PutFinger(0, start);
        player.Frame();
        for (double time = 0; time < seconds;) {
            // The last step is cut to the end of the time, so the finger covers the whole way at
            // any frame rate.
            time = std::min(time + player.frameSeconds, seconds);
            // Grows from 0 to 1. With 20 pictures a second, a look of 0.2 seconds has four steps
            // at 0.15, 0.5, 0.85 and 1, so up to 159 of the 450 pixels pass in one frame. With 60
            // pictures it is at most about 58.
            const auto share = static_cast<float>((1 - std::cos(Math::Pi * time / seconds)) / 2);
            Input::MoveFinger(0, start + Vector2(way * share, 0));
            player.Frame();
        }
        Input::LiftFinger(0);
        player.Wait(0.5);
        return Math::DeltaAngle(before, heading());
    };
    for (const int pictures : {60, 30, 24, 20}) {
        player.frameSeconds = 1.0 / pictures;
        // Lets the game run at the new rate for a while before the looks are judged.
        player.Wait(2);
        const float left = look(-450, 0.2);
        EXPECT_LT(left, -40);
        // A right look that is cut short as a slip would turn him less than the left one did.
        EXPECT_NEAR(look(450, 0.2), -left, 1) << pictures;
    }
    player.frameSeconds = 1.0 / 60;
    player.Wait(2);
    // Just one late frame between fast ones. It must not make the game treat the phone as a slow
    // one.
    player.frameSeconds = 0.2;
    player.Frame();
    player.frameSeconds = 1.0 / 60;
    // The time is shorter than a frame, so the finger jumps all 120 pixels at once. At 60 pictures
    // a second that is a slip and the view stays.
    EXPECT_NEAR(look(120, 0.001), 0, 1) << "a fast phone's single late frame";
}

// ---- Whole battles ----

class FightTest : public GameTest {
protected:
    // Fights until he has deployed a unit, changed his cover and hit an enemy. Until then he can't lose; after that
    // either side may win.
    void FightOnce() {
        game.OpenBattle();
        Fighter fighter(player);
        fighter.slip = 15;
        fighter.WaitForBattle();
        Me().health()->invincible = true;
        const Cover* start = Me().walker().currentCover();
        bool hasDeployed = false, hasMoved = false, hasHit = false;
        // The flags only ever go from false to true, so it still counts when his unit has fallen
        // or he has returned to his first cover.
        fighter.FightUntil([&] {
            hasDeployed |= ActorManager::playerFriendAliveCount() > 0;
            hasMoved |= Me().walker().currentCover() != start;
            // Asks each enemy unit who hit it last and compares that with the player, so hits by
            // his own units don't count.
            hasHit |= std::ranges::any_of(ActorManager::EnemyFriends(), [](const Ref<Actor>& unit) {
                return Actor::FindHitter(unit->health()->lastHit()) == &Me();
            });
            return hasDeployed && hasMoved && hasHit;
        });
        // Checked one by one, so a fight that ended too early shows which of the three was
        // missing.
        EXPECT_TRUE(hasDeployed);
        EXPECT_TRUE(hasMoved);
        EXPECT_TRUE(hasHit);

        // He can be hurt from here on, but only if the battle is still going. If it is already
        // over, he stays invincible.
        Me().health()->invincible = !BattleManager::battleEnable;
        fighter.Fight();
    }
};

TEST_F(FightTest, ByFinger) {
    game.Prepare({.rank = 12, .hasArmy = true});
    FightOnce();
}

TEST_F(FightTest, ByMouseWithAdvancedAimingAndTheCoverButton) {
    game.Prepare({.rank = 12, .hasArmy = true});
    player.hand = Player::Hand::Mouse;
    // Both settings are made before FightOnce opens the battle.
    GlobalSettings::setAiming(1);
    GlobalSettings::setSmartCover(false);
    FightOnce();
}

// ---- The shooting range ----

class HumanTargetTest : public ScreenTest {};

TEST_F(HumanTargetTest, RisesWithFullHealthAndFoldsWhenItDies) {
    Object& object = Object::Make("Target");
    Object& board = object.MakeChild("Board");
    object.Add<Framework::EventManager>();
    auto& health = object.Add<Health>();
    auto& target = object.Add<HumanTarget>([&](HumanTarget& made) { made.rotator = &board; });
    // The comma first lets the time pass and then returns the board's angle, so the angle is read
    // after the wait.
    const auto angleAfter = [&](double seconds) { return player.Wait(seconds), board.place().localEulerAngles().z; };

    // The target starts folded, at 90 degrees.
    EXPECT_NEAR(angleAfter(0.1), 90, 0.1f);
    // The second round shows that a target that has died can rise again with full health.
    for (int round = 0; round < 2; ++round) {
        target.Open();
        EXPECT_EQ(health.currentHealth(), health.initialHealth);
        // After 0.1 seconds it has turned 30 of its 90 degrees, so it needs about 0.3 in all. The
        // next check comes at 0.4, when it must stand upright.
        EXPECT_NEAR(angleAfter(0.1), 60, 1);
        EXPECT_NEAR(angleAfter(0.3), 0, 0.1f);
        health.Kill();
        EXPECT_NEAR(angleAfter(0.4), 90, 0.1f);
    }
}

} // namespace
