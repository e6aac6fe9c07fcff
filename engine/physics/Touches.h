// Finds out which colliders have begun or ceased to touch, and reports it to their components.
#pragma once

#include <utility>
#include <vector>

#include "engine/math/Vector3.h"

namespace Engine {

class Collider;

// Reports go in the order of the colliders' ids, so that the same run gives the same reports.
class Touches {
public:
    // Called in each physics step: Begin, then Add for each pair that touches, in any order.
    void Begin();
    struct Side {
        Collider* collider; // none when the touch was dropped
        Vector3 point;      // on its surface
    };
    void Add(const Side& a, const Side& b, const Vector3& outOfB);
    // A trigger on a moving body met the other after this share, 0..1, of its way in this step.
    void AddPassed(Collider& trigger, Collider& other, const Vector3& way, float share);
    bool Had(const Collider& a, const Collider& b) const; // whether the two touched in the step before

    // Reports contacts that began, then triggers: entered on the way, entered at the end of it, stayed in, left.
    void Report();

    // Call this when a collider is disabled: what it touches gets no report that it left.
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
        float share; // of the way, 0..1
        std::pair<int, int> ids;
        Collider* trigger;
        Vector3 bodyPosition; // at the moment when they met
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
