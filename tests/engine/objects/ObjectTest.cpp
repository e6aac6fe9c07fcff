// Tests objects: parents, children, positions and properties.
#include "engine/objects/Object.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/NameTable.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

void ExpectNear(const Vector3& actual, const Vector3& expected) {
    EXPECT_LT(Vector3::Distance(actual, expected), 1e-4f)
        << actual.x << " " << actual.y << " " << actual.z << " instead of " << expected.x << " " << expected.y << " "
        << expected.z;
}

TEST(Place, FollowsItsParent) {
    Object& car = Object::Make("car");
    Object& wheel = car.MakeChild("wheel");
    wheel.place().setLocalPosition({1, 0, 2});
    car.place().Set({10, 0, 0}, Quaternion::Euler(0, 90, 0));
    car.place().setLocalScale({2, 2, 2});
    // The local {1, 0, 2} is doubled to {2, 0, 4}, turned by 90 degrees to {4, 0, -2} and moved by
    // 10 to {14, 0, -2}.
    ExpectNear(wheel.place().position(), {14, 0, -2});
    ExpectNear(wheel.place().forward(), {1, 0, 0});
    ExpectNear(wheel.place().PointToLocal(wheel.place().PointToWorld({1, 2, 3})), {1, 2, 3});

    // Leaving the parent keeps the place in the world, so the wheel takes over the car's scale of
    // 2 as its own.
    wheel.setParent(nullptr);
    ExpectNear(wheel.place().position(), {14, 0, -2});
    ExpectNear(wheel.place().localScale(), {2, 2, 2});
    // With false the local values are kept instead: what was the place in the world is now read
    // relative to the car, and the wheel jumps.
    wheel.SetParent(&car, false);
    ExpectNear(wheel.place().localPosition(), {14, 0, -2});
}

TEST(Place, KeepsItsSizeThroughHoursOfTurning) {
    Place& radar = Object::Make().place();
    // Each turn adds a small rounding error to the rotation. If these piled up, the forward
    // direction would no longer have length 1.
    for (int turn = 0; turn < 200'000; ++turn) radar.Turn({0.3f, 1.7f, 0.9f});
    EXPECT_NEAR(radar.forward().length(), 1, 1e-4);
}

TEST(Place, TellsWhetherItHasMoved) {
    Object& car = Object::Make();
    // The wheel is two levels below the car, so the move has to be passed on through the object
    // between them.
    Place& wheel = car.MakeChild().MakeChild().place();
    wheel.ClearMoved();
    EXPECT_FALSE(wheel.moved());
    car.place().setPosition({1, 0, 0});
    EXPECT_TRUE(wheel.moved());
    wheel.ClearMoved();
    // The second round shows that a move is noticed again after the mark has been cleared, not
    // just the first time.
    car.place().setPosition({2, 0, 0});
    EXPECT_TRUE(wheel.moved());
}

TEST(Object, FindsWhatIsBelow) {
    Object& top = Object::Make("top");
    Object& deep = top.MakeChild("a").MakeChild("x").MakeChild("deep");
    Object& shallow = top.MakeChild("b").MakeChild("deep");
    // FindNamed searches level by level, so the one at b/deep wins over a/x/deep, although a comes
    // before b. FindBelow goes down each branch first and finds the far one.
    EXPECT_EQ(top.FindNamed("deep"), &shallow);
    EXPECT_EQ(top.FindPath("a/x/deep"), &deep);
    EXPECT_EQ(top.FindPath("a/y/deep"), nullptr);
    Tracing& far = deep.Add<Tracing>();
    Tracing& near = shallow.Add<Tracing>();
    EXPECT_EQ(top.FindBelow<Tracing>(), &far);
    // An inactive branch is passed over unless true is given.
    top.Child("a")->setActive(false);
    EXPECT_EQ(top.FindBelow<Tracing>(), &near);
    EXPECT_EQ(top.FindBelow<Tracing>(true), &far);
    // Only direct children count here, and both components are deeper. FindAbove begins with the
    // object itself, and Need throws where a search finds nothing.
    EXPECT_EQ(top.FindInChildren<Tracing>(), nullptr);
    EXPECT_EQ(deep.FindAbove<Tracing>(), &far);
    EXPECT_THROW(top.Need<Tracing>(), MissingComponent);
}

TEST(Object, KeepsItsChildrenInOrder) {
    Object& top = Object::Make();
    for (const char* name : {"a", "b", "c"}) top.MakeChild(name);
    const auto order = [&] {
        std::string names;
        for (const Object* child : top.children()) names += child->name;
        return names;
    };
    top.Child("c")->MoveFirst();
    EXPECT_EQ(order(), "cab");
    // The index is the place after the move: c is taken out of "cab" and put at place 1 of "ab",
    // which gives "acb".
    top.Child("c")->setIndex(1);
    EXPECT_EQ(order(), "acb");
    top.Child("a")->MoveLast();
    EXPECT_EQ(order(), "cba");
    EXPECT_EQ(top.Child("a")->index(), 2u);
}

class Lamp : public Component {
public:
    float brightness = 1;
    int flashes = 0;

    bool lit() const { return brightness > 0; }
    // There is no field for lit. It is derived from the brightness, so writing "Lit" by name
    // changes what "Brightness" reads.
    void setLit(bool lit) { brightness = lit ? 1 : 0; }
    void Flash() { ++flashes; }
    void FlashTimes(int times) { flashes += times; }
    const NameTable* names() const override {
        // The table is built at the first call and shared by all lamps, so it holds pointers to
        // members and nothing that belongs to one lamp.
        static const NameTable table = NameTable(nullptr)
                                           .Property("Brightness", &Lamp::brightness)
                                           .Property("Lit", &Lamp::lit, &Lamp::setLit)
                                           .Operation("Flash", &Lamp::Flash)
                                           .Operation("FlashTimes", &Lamp::FlashTimes);
        return &table;
    }
};

// It has no table of its own and is reached through the inherited one.
class BigLamp : public Lamp {};

TEST(NameTable, ReachesPropertiesAndOperationsByName) {
    Object& object = Object::Make("lamp");
    Lamp& lamp = object.Add<BigLamp>();
    object.Add<Tracing>();
    EXPECT_TRUE(NameTable::Write(lamp, "Lit", false));
    EXPECT_EQ(std::get<float>(NameTable::Read(lamp, "Brightness")), 0);
    // The type has to match exactly: an int is not converted for a float property. An unknown name
    // fails in the same way, with false and no exception.
    EXPECT_FALSE(NameTable::Write(lamp, "Brightness", 1));
    EXPECT_FALSE(NameTable::Write(lamp, "Colour", 1));

    Log::setEcho(false);
    // A call on the object finds the component that knows the operation. One flash and then three
    // make 4.
    EXPECT_TRUE(NameTable::Call(object, "Flash"));
    EXPECT_TRUE(NameTable::Call(object, "FlashTimes", 3));
    EXPECT_EQ(lamp.flashes, 4);
    // The last argument keeps a failed call from being logged. Without it the same call adds one
    // message.
    EXPECT_FALSE(NameTable::Call(object, "Explode", {}, false));
    EXPECT_EQ(Log::recent().size(), 0u);
    EXPECT_FALSE(NameTable::Call(object, "Explode"));
    EXPECT_EQ(Log::recent().size(), 1u);
}

} // namespace
