// Tests the orders of actors, and how they reach the other device.
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/OrderTable.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/flow/BattleManager.h"
#include "tests/framework/Rehearsal.h"
#include "tests/game/net/NotingRelay.h"
#include "tests/game/wire/Layout.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Zub::MPServer;
using Olvex::Framework::EventManager;
using Olvex::Framework::Health;
using Rehearsal::Pass;

namespace {

// Plays both devices in one process: an input from Make gives orders as the host, NotingRelay
// collects the messages, and Deliver hands them to a twin from MakeTwin, which plays the same
// actor on the other device. A test sets orders, lets time run through Sent, SentOne or Deliver,
// and compares the message or the twin. Those three empty the relay, so each sees what was sent
// since the last one. The mode, the player's number and the battle flag are static in
// BattleManager and decide whether an input sends.
struct Dummy : Actor {
    ActorType actorType() const override { return ActorType::None; }
};

// Writes events down as text, so that one string shows which came, how often and in what order.
// SentTo drops its point, because a flyer's destination event carries a Vector3 and a ground
// unit's does not.
struct Listener : Component {
    std::string heard;

    void Laser(bool on) { heard += on ? "laser on; " : "laser off; "; }
    void Weapon(WeaponClassType type) { heard += "weapon " + std::to_string(int(type)) + "; "; }
    void Pause(bool paused) { heard += paused ? "pause; " : "go on; "; }
    void Sent() { heard += "destination; "; }
    void SentTo(const Vector3&) { Sent(); }
};

// This device is the host of a battle of two.
class Inputs : public testing::Test {
protected:
    static constexpr uint16_t Id = 102;

    // Member initialisers run before this body, so cover already exists. A message names a cover
    // by its id, so 7 has to be registered before a twin reads one.
    Inputs() {
        BattleManager::gameMode = GameMode::FriendBattle;
        BattleManager::battleEnable = true;
        cover.coverId = 7;
        CoverHost::Register(cover);
    }
    ~Inputs() override {
        // Anything left in the log fails the test, whatever its own checks found.
        EXPECT_EQ(Rehearsal::Logged(), Rehearsal::Lines{});
        World::Current().End();
    }

    template <class Kind>
    static Kind& Make() {
        // The input comes last, when the actor with its id and the health are already on the
        // object.
        Object& object = Object::Make();
        object.Add<EventManager>();
        object.Add<Health>();
        object.Add<Dummy>().controllerId = Id;
        return object.Add<Kind>();
    }
    template <class Kind>
    static Kind& MakeTwin() {
        // It has the same id as its counterpart but is barred from sending. The relay then holds
        // the other input's messages alone, and ReadFrom() takes orders, which an input that sends
        // refuses.
        Kind& twin = Make<Kind>();
        twin.DoNotSendToServer();
        return twin;
    }

    std::vector<AnyInputMSG> Sent() {
        // Longer than the 0.05 seconds between two sendings, so whatever is due has gone out
        // before the list is taken.
        Pass(0.125);
        return std::exchange(relay.inputs, {});
    }
    template <class Message>
    Message SentOne() {
        const std::vector<AnyInputMSG> sent = Sent();
        EXPECT_EQ(sent.size(), 1u);
        return std::get<Message>(sent.at(0));
    }
    void Deliver(ActorInput& twin) {
        for (const AnyInputMSG& message : Sent()) twin.ReadFrom(message);
    }

    // Whether a message can carry this value under this number. If so, a twin that receives it must take the order, and
    // write the same value when it sends its own orders.
    template <class Message, class Value>
    static bool Carries(uint8_t number, const Value& value, ActorInput& twin) {
        const auto written = [&](const Message& message) {
            ServerEncoding::StreamObject node;
            Message::wireTable().Save(&message, node);
            return node.Read<Value>(number);
        };
        ServerEncoding::StreamObject node;
        node.Set(number, value);
        const auto received = Loaded<Message>(node);
        // A number without a fitting field loses the value on loading. None of the values tried is
        // zero or empty, so an unset field cannot pass for one of them.
        if (written(received) != value) return false;
        twin.ReadFrom(received);
        const auto sent = twin.GetMessage();
        EXPECT_TRUE(sent && written(std::get<Message>(*sent)) == value) << "number " << int(number);
        return true;
    }
    template <class Kind, class Message>
    static void CheckThatAllOrdersTravel() {
        struct Twin : Kind {
            using Kind::orderTable;
        };
        auto& twin = MakeTwin<Twin>();
        size_t orders = 0;
        for (uint8_t number = 2; number < 50; ++number) {
            // The fold stops at the first type that fits, so a number counts once at most. 7 is
            // the id of the fixture's registered cover, which lets a cover order survive the trip.
            // The height 9 differs from the 8 that a new flyer gives its own destinations.
            const auto carries = [&](const auto&... value) { return (Carries<Message>(number, value, twin) || ...); };
            orders += carries(true, uint8_t{2}, uint16_t{7}, 9.0f, std::vector<float>{1, 9, 2});
        }
        // An order without a place in the message leaves the count short of the table.
        EXPECT_EQ(orders, twin.orderTable().lines.size());
    }

    void ListenTo(WalkerInput& input) {
        input.wpLaser.Add(&listener, &Listener::Laser);
        input.weaponChanged.Add(&listener, &Listener::Weapon);
        input.pause.Add(&listener, &Listener::Pause);
    }
    std::string Heard() { return std::exchange(listener.heard, ""); }

    void GiveAllOrders(WalkerInput& input) {
        input.setReload(true);
        input.setIsAim(true);
        input.setIsFiring(true);
        input.setRunMode(true);
        input.setChangeCover(&cover);
        input.setAimDirection({0, 0, 1});
        input.setTarget({1, 2, 3});
        input.setAimH(30);
        input.setAimV(-10);
        input.setWeaponLaser(true);
        input.setSelectedWeapon(WeaponClassType::Handgun);
        input.setIsPaused(true);
        input.setForcePosture(Posture::Crouched);
        // Comes last, since a reload ordered after it would end the zoom.
        input.setZoomLevel(2);
    }
    // The orders that a dead actor ignores.
    static auto OrdersOf(const WalkerInput& it) {
        return std::tuple(it.reload(), it.isAim(), it.isFiring(), it.runMode(), it.changeCover(), it.aimDirection(),
                          it.target(), it.aimH(), it.aimV(), it.weaponLaser());
    }

    NotingRelay& relay = Object::Make().Add<NotingRelay>();
    Listener& listener = Object::Make().Add<Listener>();
    Cover& cover = Object::Make().Add<Cover>();
};

// ---- Sending ----

TEST_F(Inputs, EachChangeTravelsOnceAsItIsByThen) {
    auto& input = Make<WalkerInput>();
    EXPECT_TRUE(Sent().empty());

    // Several changes before a sending merge into the latest value, 20 here. isAim travels
    // although it is back where it began, and reload still travels as true after it was taken
    // back, so a short request is not lost.
    input.setAimH(10);
    input.setAimH(20);
    input.setIsAim(true);
    input.setIsAim(false);
    input.setReload(true);
    input.setReload(false);
    const auto first = SentOne<WalkerInputMSG>();
    EXPECT_EQ(first.controllerId, Id);
    EXPECT_EQ(first.aimH.value(), 20);
    EXPECT_TRUE(first.isAim.isChanged && !first.isAim.value());
    EXPECT_TRUE(first.reload.value());
    EXPECT_FALSE(first.target.isChanged);

    // None of this counts as news: the same angle, a target moved by a millionth, and the zoom,
    // which is not sent.
    input.setAimH(20);
    input.setTarget({0, 0.000001f, 0});
    input.setZoomLevel(2);
    EXPECT_TRUE(Sent().empty());

    input.setAimV(5);
    const auto second = SentOne<WalkerInputMSG>();
    EXPECT_FALSE(second.aimH.isChanged || second.isAim.isChanged || second.reload.isChanged);
}

TEST_F(Inputs, ARestlessAimIsSentNoMoreThanTwentyTimesASecond) {
    auto& input = Make<WalkerInput>();
    // 64 frames of 1/64 second make one second. 1/20 second is 3.2 frames, so a sender that waits
    // for whole frames sends at every fourth, about 16 times. The relay is read directly below,
    // because Sent() would let more time pass.
    for (int frame = 1; frame <= 64; ++frame) {
        input.setAimH(float(frame));
        Pass(1.0 / 64);
    }
    EXPECT_LE(relay.inputs.size(), 20u);
    EXPECT_GE(relay.inputs.size(), 14u);
}

TEST_F(Inputs, OnlyTheHostSendsUnaskedAndOnlyDuringABattleOfTwo) {
    const auto sends = [&](GameMode mode, uint16_t playerId, void (ActorInput::*mark)() = nullptr) {
        BattleManager::gameMode = mode;
        BattleManager::playerId = playerId;
        auto& input = Make<GunnerInput>();
        if (mark) (input.*mark)();
        input.object().setActive(false); // must still be set after the activation
        input.object().setActive(true);
        input.setIsFiring(true);
        return !Sent().empty();
    };
    EXPECT_TRUE(sends(GameMode::FriendBattle, 1));
    EXPECT_TRUE(sends(GameMode::CoopDaily, 1));
    EXPECT_FALSE(sends(GameMode::RankedBattle, 1));
    EXPECT_FALSE(sends(GameMode::FriendBattle, 2));
    EXPECT_TRUE(sends(GameMode::FriendBattle, 2, &ActorInput::SendToServer));
    // Inputs refused above still hold an order, and mode and player would suit them now, yet they
    // stay silent. Whether an input sends is settled early in its life and not asked again.
    EXPECT_FALSE(sends(GameMode::FriendBattle, 1, &ActorInput::DoNotSendToServer));

    BattleManager::battleEnable = false;
    EXPECT_FALSE(sends(GameMode::FriendBattle, 1));
    BattleManager::battleEnable = true;
    // The battle flag, by contrast, counts at the time of sending: the order given while it was
    // off was kept and goes out now.
    EXPECT_TRUE(SentOne<GunnerInputMSG>().isFiring.value());
}

TEST_F(Inputs, AnActorThatGetsItsIdLateIsFoundWhenItIsNeeded) {
    auto& input = Make<GunnerInput>();
    input.Find<Dummy>()->controllerId = 0;
    Pass(0.125);
    // Added after the input has already run, so an actor looked up once at the start would be the
    // wrong one, with id 0.
    input.object().Add<Dummy>().controllerId = 2;
    Pass(0.125);
    input.setIsFiring(true);
    EXPECT_EQ(SentOne<GunnerInputMSG>().controllerId, 2);
}

// Neither a missing id nor a missing relay uses up the mark of a change, so the order goes out as
// soon as both are there.
TEST_F(Inputs, AnOrderWaitsUntilItsActorHasAnIdAndThereIsARelay) {
    auto& input = Make<GunnerInput>();
    Actor& actor = *input.Find<Dummy>();
    actor.controllerId = 0; // as of a buddy, whom the other device doesn't know
    input.setIsFiring(true);
    EXPECT_TRUE(Sent().empty());
    actor.controllerId = Id;
    EXPECT_TRUE(SentOne<GunnerInputMSG>().isFiring.value());

    Relay::current = nullptr;
    input.setAimWeight(1);
    EXPECT_TRUE(Sent().empty());
    Relay::current = &relay;
    EXPECT_EQ(SentOne<GunnerInputMSG>().aimWeight.value(), 1);
}

TEST_F(Inputs, WhatANewLifeResetsTravelsOnlyWithTheNextOrder) {
    auto& input = Make<GunnerInput>();
    input.setIsFiring(true);
    Sent();
    // The new life sets isFiring back to false and marks it without causing a message. The next
    // order carries it along, which corrects a receiver that still holds true.
    input.object().setActive(false);
    input.object().setActive(true);
    EXPECT_TRUE(Sent().empty());

    input.setAimWeight(1);
    const auto message = SentOne<GunnerInputMSG>();
    EXPECT_TRUE(message.isFiring.isChanged && !message.isFiring.value());
}

TEST_F(Inputs, ADelayedValueShowsLateOnlyOnTheDeviceThatDecides) {
    struct Lagging : GunnerInput {
        DelayedPropertyChange<int> stance;
        void Set(int value) { Change(stance, value); }
    };
    auto& input = Make<Lagging>();
    input.Set(1);
    // The delay lies between 0.08 and 0.13 seconds, the sum of the two passes.
    Pass(0.08);
    EXPECT_EQ(input.stance.delayedValue(), 0);
    Pass(0.05);
    EXPECT_EQ(input.stance.delayedValue(), 1);

    // Player 2 does not decide, so the value shows at once, even for an input made while this
    // device was the host.
    BattleManager::playerId = 2;
    input.Set(2);
    EXPECT_EQ(input.stance.delayedValue(), 2);
}

// ---- Receiving ----

TEST_F(Inputs, APeerCannotSteerWhatThisDeviceDrivesNorOrderNonsense) {
    WalkerInputMSG message;
    message.isFiring = true;
    message.selectedWeapon = uint8_t{4};
    message.forcePosture = uint8_t{4};
    message.coverId = uint16_t{99};

    auto& own = Make<WalkerInput>();
    // own sends its orders and so takes none. The gunner below is a twin, but the message belongs
    // to another kind of input.
    own.ReadFrom(message);
    EXPECT_FALSE(own.isFiring());

    auto& gunner = MakeTwin<GunnerInput>();
    gunner.ReadFrom(message);
    EXPECT_FALSE(gunner.isFiring());

    auto& twin = MakeTwin<WalkerInput>();
    // Bad values are refused one by one, while isFiring from the same message is taken. The
    // unknown cover id clears this cover; it does not leave it in place.
    twin.setChangeCover(&cover);
    twin.ReadFrom(message);
    EXPECT_TRUE(twin.isFiring());
    EXPECT_EQ(twin.selectedWeapon(), WeaponClassType::Primary);
    EXPECT_EQ(twin.forcePosture(), Posture::Unknown);
    EXPECT_EQ(twin.changeCover(), nullptr);
}

TEST_F(Inputs, EveryOrderHasItsPlaceInTheMessageAndOnBothDevices) {
    CheckThatAllOrdersTravel<WalkerInput, WalkerInputMSG>();
    CheckThatAllOrdersTravel<FlyerInput, FlyerInputMSG>();
    CheckThatAllOrdersTravel<VehicleInput, VehicleInputMSG>();
    CheckThatAllOrdersTravel<GunnerInput, GunnerInputMSG>();
    CheckThatAllOrdersTravel<ShooterRobotInput, ShooterRobotInputMSG>();
}

TEST_F(Inputs, AWalkersTwinGetsAllHisOrdersAndDropsThemAtHisDeath) {
    auto& input = Make<WalkerInput>();
    auto& twin = MakeTwin<WalkerInput>();
    const auto none = OrdersOf(twin);
    ListenTo(twin);

    GiveAllOrders(input);
    Deliver(twin);
    EXPECT_EQ(OrdersOf(twin),
              std::tuple(true, true, true, true, &cover, Vector3(0, 0, 1), Vector3(1, 2, 3), 30.0f, -10.0f, true));
    EXPECT_EQ(twin.forcePosture(), Posture::Crouched);
    EXPECT_EQ(twin.zoomLevel(), 0);
    EXPECT_EQ(Heard(), "laser on; weapon 3; pause; ");

    // The end of a reload is not sent, so the twin ends it itself. The other orders are dropped by
    // message, since the twin's own Health is not killed.
    twin.setReload(false);
    input.Find<Health>()->Kill();
    Deliver(twin);
    EXPECT_EQ(OrdersOf(twin), none);
}

TEST_F(Inputs, TheDeadTakeOnlyWeaponPauseAndPosture) {
    auto& input = Make<WalkerInput>();
    const auto none = OrdersOf(input);
    GiveAllOrders(input);
    ListenTo(input);
    input.Find<Health>()->Kill();
    Pass(0.125);
    // The laser was on and death turned it off, but without an event.
    EXPECT_EQ(Heard(), "");

    GiveAllOrders(input);
    EXPECT_EQ(OrdersOf(input), none);
    EXPECT_EQ(input.zoomLevel(), 0);
    EXPECT_EQ(input.forcePosture(), Posture::Crouched);
    EXPECT_EQ(Heard(), "weapon 3; pause; ");
}

TEST_F(Inputs, FireIsTimedFromItsBeginningForTenSeconds) {
    auto& input = Make<WalkerInput>();
    input.setIsFiring(true);
    Pass(2);
    // Repeating the order does not restart the clock: 2 + 1 = 3 seconds. Past ten seconds the time
    // reads 0, just as it does without fire.
    input.setIsFiring(true);
    Pass(1);
    EXPECT_NEAR(input.fireElapsedTime(), 3, 0.01f);
    input.setIsFiring(false);
    EXPECT_EQ(input.fireElapsedTime(), 0);
    input.setIsFiring(true);
    Pass(10.5);
    EXPECT_EQ(input.fireElapsedTime(), 0);
}

TEST_F(Inputs, ReloadingAndTakingCoverEndTheZoom) {
    auto& input = Make<WalkerInput>();
    input.setZoomLevel(2);
    // Beginning to aim and a reload set to false leave the zoom alone; a reload begun or an aim
    // given up ends it.
    input.setIsAim(true);
    input.setReload(false);
    EXPECT_EQ(input.zoomLevel(), 2);
    input.setReload(true);
    EXPECT_EQ(input.zoomLevel(), 0);
    input.setZoomLevel(2);
    input.setIsAim(false);
    EXPECT_EQ(input.zoomLevel(), 0);
}

// ---- Machines ----

TEST_F(Inputs, AFlyersDestinationLiesAtItsFlyingHeight) {
    auto& input = Make<FlyerInput>();
    auto& twin = MakeTwin<FlyerInput>();
    // This height must not matter: the sender writes its own into the destination, and the twin
    // takes that as it comes.
    twin.setFlyHeight(1);
    twin.destinationChanged.Add(&listener, &Listener::SentTo);

    input.setDestination({3, 0, 4});
    Deliver(twin);
    EXPECT_EQ(twin.destination(), Vector3(3, 8, 4));
    // The 50 is replaced by 8, which gives the destination already held, so no second event
    // follows. The change of height after it does not move a destination already set.
    input.setDestination({3, 50, 4});
    input.setFlyHeight(5);
    Deliver(twin);
    EXPECT_EQ(twin.destination(), Vector3(3, 8, 4));
    EXPECT_EQ(Heard(), "destination; ");

    input.setFlyHeight(6);
    input.setDestination({3, 0, 4});
    Deliver(twin);
    EXPECT_EQ(twin.destination(), Vector3(3, 6, 4));
}

TEST_F(Inputs, AFlyersTwinAgreesWhetherThereIsAHeadingAndATarget) {
    auto& input = Make<FlyerInput>();
    auto& twin = MakeTwin<FlyerInput>();
    const auto lookAt = [&](const Vector3& point) {
        input.setHeading(point);
        input.setTarget(-point);
    };
    lookAt({1, 0, 0});
    input.setNoHeading(true);
    input.setNoTarget(true);
    lookAt({1, 0, 0}); // the same direction, so nothing is sent
    Deliver(twin);
    EXPECT_TRUE(twin.noHeading() && twin.noTarget());

    // A different point is enough to take back both flags; nothing here sets them to false. The
    // twin gets the point itself, with its length of 2.
    lookAt({2, 0, 0});
    input.setIsFiring(true);
    Deliver(twin);
    EXPECT_FALSE(twin.noHeading() || twin.noTarget());
    EXPECT_EQ(std::tuple(twin.heading(), twin.target(), twin.isFiring()),
              std::tuple(Vector3(2, 0, 0), Vector3(-2, 0, 0), true));
}

TEST_F(Inputs, AGunnersTwinTurnsAndFiresWithHim) {
    auto& input = Make<GunnerInput>();
    auto& twin = MakeTwin<GunnerInput>();
    input.setAimWeight(0.5f);
    input.setTarget({1, 2, 3});
    input.setIsFiring(true);
    Deliver(twin);
    EXPECT_EQ(std::tuple(twin.aimWeight(), twin.target(), twin.isFiring()), std::tuple(0.5f, Vector3(1, 2, 3), true));
}

TEST_F(Inputs, VehiclesAndRobotsShareTheirOrdersAndForgetThemInTheNextLife) {
    const auto check = [&](GroundInput& input, GroundInput& twin) {
        const auto orders = [&] {
            return std::tuple(twin.destination(), twin.target(), twin.isFiring(), twin.changeCover());
        };
        const auto none = orders();
        twin.destinationChanged.Add(&listener, &Listener::Sent);
        input.setDestination({4, 0, 5});
        input.setTarget({1, 2, 3});
        input.setIsFiring(true);
        input.setChangeCover(&cover);
        Deliver(twin);
        EXPECT_EQ(orders(), std::tuple(Vector3(4, 0, 5), Vector3(1, 2, 3), true, &cover));

        // The destination is the one already received, so it raises no event, and neither does the
        // reset in the new life. The one event heard comes from the delivery.
        twin.setDestination({4, 0, 5});
        twin.object().setActive(false);
        twin.object().setActive(true);
        EXPECT_EQ(orders(), none);
        EXPECT_EQ(Heard(), "destination; ");
    };
    check(Make<VehicleInput>(), MakeTwin<VehicleInput>());
    check(Make<ShooterRobotInput>(), MakeTwin<ShooterRobotInput>());
}

TEST_F(Inputs, ARobotsRocketIsAskedForOnceAndFiredOnEachDevice) {
    auto& input = Make<ShooterRobotInput>();
    auto& twin = MakeTwin<ShooterRobotInput>();
    input.setFireRocket(true);
    Deliver(twin);
    EXPECT_TRUE(twin.fireRocket());
    // The first request was sent and still stands, so asking again is no change, and taking it
    // back is not sent either.
    input.setFireRocket(true);
    input.setFireRocket(false);
    EXPECT_TRUE(Sent().empty());
}

} // namespace
