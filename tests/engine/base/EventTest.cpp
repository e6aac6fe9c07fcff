// Tests events: handlers that are added, removed and moved, also during a call.
#include "engine/base/Event.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"

using namespace Engine;

namespace {

// Takes one of its own registrations away while the event is still calling its handlers.
class Leaver : public Component {
public:
    Event<>* event = nullptr;
    int calls = 0;

    void Leave() {
        ++calls;
        event->Remove(this, &Leaver::Leave);
    }
};

TEST(Event, ARaiseKeepsTheListThatItBeganWith) {
    Event<> event;
    Object& object = Object::Make();
    Leaver& first = object.Add<Leaver>();
    Leaver& second = object.Add<Leaver>();
    first.event = second.event = &event;
    event.Add(&first, &Leaver::Leave);
    event.Add(&second, &Leaver::Leave);
    // The same handler may be added twice. Its first call removes one entry and its second the
    // other, so the raise must not skip the second call although the list has shrunk meanwhile.
    event.Add(&second, &Leaver::Leave);
    event();
    EXPECT_EQ(first.calls, 1);
    EXPECT_EQ(second.calls, 2);
    EXPECT_EQ(event.count(), 0u);
}

TEST(Event, KeepsItsHandlersWhereverItIsMoved) {
    Leaver& owner = Object::Make().Add<Leaver>();
    std::vector<Event<>> events(1);
    owner.event = &events.emplace_back();
    owner.event->Add(&owner, &Leaver::Leave);
    // Growth makes the vector move its events to new memory. From then on owner.event dangles, so
    // the check goes through the vector.
    for (int i = 0; i < 10; ++i) events.emplace_back();
    EXPECT_EQ(events[1].count(), 1u);
}

TEST(Event, SkipsOwnersThatAreGone) {
    Event<> event;
    Leaver& owner = Object::Make().Add<Leaver>();
    event.Add(&owner, &Leaver::Leave);
    owner.Destroy();
    // The frame lets the destruction take effect before the handlers are counted.
    World::Current().RunFrame(0.1);
    EXPECT_EQ(event.count(), 0u);
    event();
}

} // namespace
