// Chance in a battle of two devices: both draw alike, from what both know, and nothing of it travels.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Game {

// In all other battles it is the usual chance.
//
//     const SharedChance chance("Ability", controllerId, drawnBefore);
//     if (chance.value() < 0.3f) Dash();
class SharedChance {
public:
    // What it decides, for whom (by an id that both devices have), and how often it has decided that for him before.
    SharedChance(std::string_view what, uint16_t actorId, int count);

    // 0 up to, but not including, 1. Each candidate draws for himself, by an id that both devices have.
    float value(int candidate = 0) const;

    // So one more on one device changes no choice among the others. OutOfRange when the list is empty.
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

    std::string key_; // what both devices know; empty in any other battle
};

} // namespace Olvex::Game
