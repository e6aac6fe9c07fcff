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
    // In a physics step: who touches now, in any order.
    void Begin();
    struct Side {
        Collider* collider; // none when the touch was dropped
        Vector3 point;      // on its surface
    };
    void Add(const Side& a, const Side& b, const Vector3& outOfB);
    // A trigger on a body has come by a way, and has met the other after a share of it.
    void AddPassed(Collider& trigger, Collider& other, const Vector3& way, float share);
    bool Had(const Collider& a, const Collider& b) const; // in the step before

    // Contacts that began; then triggers that were entered (on the way, then where they are), stayed in and left.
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
    struct Passage {
        float share; // of the way
        std::pair<int, int> ids;
        Collider* trigger;
        Vector3 bodyPosition; // when they met
    };

    void ReportPassages();
    static const Touch* Find(const List& list, std::pair<int, int> ids);
    template <class Tell>
    static void TellBoth(const Touch& touch, const Tell& tell);
    template <class Chosen, class Tell>
    static void Each(List& list, const Chosen& chosen, const Tell& tell);

    List now_;
    List before_;
    std::vector<Passage> passages_; // each has a touch in `now_`
};

} // namespace Engine
