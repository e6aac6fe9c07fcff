// Tests how objects are copied, with their references and handlers.
#include <gtest/gtest.h>

#include <any>
#include <list>
#include <variant>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Transient.h"
#include "engine/objects/Scene.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// This is not a Component. A Ref<Speaker> points to the second base of a Parrot, whose address
// normally differs from that of the Parrot itself, so aiming it at the copy has to respect that
// offset.
class Speaker {
public:
    virtual ~Speaker() = default;
    virtual int Speak() const = 0;
};

class Health : public Component {
public:
    float points = 100;
};

class Parrot : public Component, public Speaker {
public:
    int Speak() const override { return 7; }
};

struct Record {
    Ref<Health> who;
};

// The class declares no copy constructor, so its members are copied one by one and nothing lists
// the references among them. Each has to find its new target by itself, also inside containers, a
// closure or an any.
class Holder : public Component {
public:
    Ref<Health> plain;
    Ref<Object> owner;
    Ref<Speaker> speaker;
    Ref<Holder> self;
    Ref<Health> outside;
    std::vector<Ref<Health>> list;
    std::map<std::string, Ref<Health>> map;
    std::optional<Ref<Health>> maybe;
    std::variant<int, Ref<Health>> either;
    std::deque<std::list<Record>> nested;
    std::function<float()> captured;
    std::any any;
    // A Transient does not take over the original's value but starts afresh: 1 in the original
    // becomes 5 in the copy. It also lets the class be copied although a unique_ptr cannot be.
    Transient<int, 5> shots;
    Transient<std::unique_ptr<int>> owned;
};

TEST(Copy, ReferencesIntoTheTreeAreAimedAtTheCopy) {
    // This object is made outside the template, so references to it must still point to it after
    // the copy.
    Health* far = &Object::Make("far").Add<Health>();
    Holder* original = nullptr;
    Object& tank = Templates::Make([&] {
        Object& top = Object::Make("tank");
        original = &top.Add<Holder>();
        Object& turret = top.MakeChild("turret");
        Parrot& parrot = turret.Add<Parrot>();
        Ref<Health> health = &turret.MakeChild("gun").Add<Health>();
        original->plain = health;
        original->owner = &turret;
        original->speaker = &parrot;
        original->self = original;
        original->outside = far;
        original->list = {health, far, health};
        original->map["a"] = health;
        original->maybe = health;
        original->either = health;
        original->nested.push_back({Record{health}});
        // The closure holds a Ref of its own. Only the copy's Health is set to 42 below, so the
        // call gives 42 only if this captured reference was aimed anew.
        original->captured = [health] { return health->points; };
        original->any = health;
        original->shots = 1;
        original->owned = std::make_unique<int>(3);
    });
    Holder& copy = tank.Copy().Need<Holder>();
    Health* mine = copy.object().FindBelow<Health>();
    mine->points = 42;
    // If both were the same component, all comparisons that follow would hold without proving
    // anything.
    ASSERT_NE(mine, original->plain.get());
    EXPECT_EQ(copy.plain, mine);
    // The Health sits on the gun, and the gun's parent is the turret that owner refers to.
    EXPECT_EQ(copy.owner, mine->object().parent());
    EXPECT_EQ(dynamic_cast<Parrot*>(copy.speaker.get()), copy.object().FindBelow<Parrot>());
    EXPECT_EQ(copy.self, &copy);
    EXPECT_EQ(copy.outside, far);
    EXPECT_EQ(copy.list[0], mine);
    EXPECT_EQ(copy.list[1], far);
    EXPECT_EQ(copy.map["a"], mine);
    EXPECT_EQ(*copy.maybe, mine);
    EXPECT_EQ(std::get<1>(copy.either), mine);
    EXPECT_EQ(copy.nested[0].front().who, mine);
    EXPECT_EQ(copy.captured(), 42);
    EXPECT_EQ(std::any_cast<Ref<Health>>(copy.any), mine);
    EXPECT_EQ(*copy.shots, 5);
    EXPECT_EQ(*copy.owned, nullptr);
}

class Button : public Component {
public:
    Event<> click;
};

class Row : public Component {
public:
    int clicks = 0;
    void Click() { ++clicks; }
};

TEST(Copy, WiredHandlersGoAlongAndOthersStay) {
    Object& row = Templates::Make([] {
        Object& top = Object::Make("row");
        Row& handler = top.Add<Row>();
        // Wire makes the handler a part of the tree: in a copy it calls the copy's Row. A handler
        // from Add stays with the original's event, so a click on the copy reaches neither the
        // original's Row nor the late one.
        top.MakeChild("button").Add<Button>().click.Wire(&handler, &Row::Click);
    });
    Row& late = Object::Make().Add<Row>();
    row.FindBelow<Button>()->click.Add(&late, &Row::Click);
    Object& copy = row.Copy();
    copy.FindBelow<Button>()->click();
    EXPECT_EQ(copy.Find<Row>()->clicks, 1);
    EXPECT_EQ(row.Find<Row>()->clicks, 0);
    EXPECT_EQ(late.clicks, 0);
}

TEST(Copy, AFailedCopyLeavesNothingBehind) {
    class Picky : public Component {
    public:
        std::string text = "a text that is long enough for the heap";
        bool bad = false;
        Picky() = default;
        // The flag bad is not copied. The copy of top's component succeeds before the child's
        // throws, so a half-finished tree exists at that moment and has to be taken down.
        Picky(const Picky& other) : Component(other), text(other.text) {
            if (other.bad) throw std::runtime_error("no copy");
        }
    };
    Object& top = Object::Make("top");
    top.Add<Picky>();
    top.MakeChild("child").Add<Picky>().bad = true;
    const size_t before = top.scene().roots().size();
    EXPECT_THROW(top.Copy(), std::runtime_error);
    // The number of root objects shows that no part of the failed copy stayed in the scene.
    EXPECT_EQ(top.scene().roots().size(), before);
    // The same tree must still be fit for copying after the failure, once the cause is gone.
    top.Child("child")->Find<Picky>()->bad = false;
    EXPECT_EQ(top.Copy().FindAllBelow<Picky>().size(), 2u);
}

#ifndef NDEBUG
// The report exists only in builds without NDEBUG, so this test does too.
TEST(Copy, PointersIntoTheOriginalAreReported) {
    class Careless : public Component {
    public:
        Careless* self = this;
        Careless() = default;
        // The plain pointer is copied as it is, so the copy's self points to the original. A Ref
        // in its place would be aimed anew.
        Careless(const Careless& other) : Component(other), self(other.self) {}
    };
    Log::setEcho(false);
    Object& object = Object::Make();
    object.Add<Careless>();
    object.Copy();
    ASSERT_EQ(Log::recent().size(), 1u);
    EXPECT_NE(Log::recent()[0].message.find("still points into the original"), std::string::npos);
}
#endif

TEST(Copy, AComponentCannotLiveWithoutAnObject) {
    Health& health = Object::Make().Add<Health>();
    // The copy constructor is public, but it works only as part of copying an object. A component
    // on the stack has no object and throws.
    EXPECT_THROW(Health stray = health, InvalidOperation);
}

} // namespace
