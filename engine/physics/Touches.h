// Which colliders touch, and what their components hear of it.
#pragma once

#include <utility>
#include <vector>

#include "engine/math/Vector3.h"

namespace Engine {

class Collider;

// Reports go in the order of the colliders' ids, so that the same run gives the same reports.
class Touches {
public:
    // After a physics step: who touches now, in any order.
    void Begin();
    struct Side {
        Collider* collider; // none when the touch was dropped
        Vector3 point;      // on its surface
    };
    void Add(const Side& a, const Side& b, const Vector3& outOfB);
    bool Had(const Collider& a, const Collider& b) const; // in the step before

    // Contacts that began; then triggers that were entered, stayed in and left.
    void Report();

    // The collider is switched off: what touched it parts without a report.
    void Drop(const Collider& collider);

private:
    struct Touch {
        std::pair<int, int> ids; // the older one first
        Side a;
        Side b;
        Vector3 outOfB;
        bool trigger;
        bool began = false;
    };
    using List = std::vector<Touch>;

    static const Touch* Find(const List& list, std::pair<int, int> ids);
    template <class Chosen, class Tell>
    static void Each(List& list, const Chosen& chosen, const Tell& tell);

    List now_;
    List before_;
};

} // namespace Engine
