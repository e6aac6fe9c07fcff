// Random numbers that are the same on both devices of a battle, without any message. They are computed from values that
// both devices know.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Game {

// In battles that don't run on two devices these are ordinary random numbers.
//
//     const SharedChance chance("Ability", controllerId, drawnBefore);
//     if (chance.value() < 0.3f) Dash();
class SharedChance {
public:
    // `what`: the name of the decision. `actorId`: an id that both devices have. `count`: how often this decision was
    // made before for this actor.
    SharedChance(std::string_view what, uint16_t actorId, int count);

    // From 0 up to, but not including, 1. To choose among candidates, pass an id of each that both devices have.
    float value(int candidate = 0) const;

    // Each candidate gets a number from its own id, and the highest is taken. So an additional candidate on one device
    // doesn't change the order of the others. Throws OutOfRange if the list is empty.
    template <class T, class IdOf>
    T TakeAny(std::vector<T>& list, const IdOf& idOf) const {
        if (!isShared() || list.empty()) return Framework::ArrayUtil::TakeAny(list);
        const auto highest =
            std::ranges::max_element(list, {}, [&](const T& each) { return value(std::invoke(idOf, each)); });
        T taken = std::move(*highest);
        list.erase(highest);
        return taken;
    }

private:
    bool isShared() const { return !key_.empty(); }

    std::string key_; // the values that both devices know; empty in other battles
};

} // namespace Olvex::Game
