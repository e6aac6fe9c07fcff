// Counts how often an event without arguments is sent.
#pragma once

#include "engine/base/Event.h"
#include "engine/objects/Object.h"

class Counter : public Engine::Component {
public:
    static Counter& Of(Engine::Event<>& event) {
        auto& counter = Engine::Object::Make("Counter").Add<Counter>();
        event.Add(&counter, &Counter::Count);
        return counter;
    }

    int Take() { return std::exchange(count_, 0); } // since the last call

private:
    void Count() { ++count_; }

    int count_ = 0;
};
