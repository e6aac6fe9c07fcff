// The rules for which colliders meet.
#pragma once

#include <cstddef>

#include "engine/objects/LayerMask.h"
#include "engine/physics/Parts.h"

struct btBroadphaseProxy;

namespace Engine {

// The colliders behind one of Bullet's objects: a single one, or all solid ones of a moving body.
class Members {
public:
    explicit Members(const btCollisionObject& object);
    explicit Members(const btBroadphaseProxy& proxy);
    Members(const Members&) = delete;

    ColliderPart* const* begin() const { return begin_; }
    ColliderPart* const* end() const { return begin_ + size_; }
    const ColliderPart& at(int index) const { // by a contact's index, which is only set for compound shapes
        return *begin_[size_ > 1 && index >= 0 ? index : 0];
    }

private:
    ColliderPart* one_ = nullptr;
    ColliderPart* const* begin_ = &one_;
    size_t size_ = 1;
};

// Whether a contact of the two is reported. They also push each other away, unless one is a trigger.
bool MayMeet(const ColliderPart& a, const ColliderPart& b);

// Whether a collider that is moved has to stop at the other.
bool Blocks(const ColliderPart& other, const ColliderPart& moved);

// Which colliders a query is about: those on some layers, with or without triggers; or, with `moving`, those that this
// collider of a moving body has to stop at.
struct Question {
    LayerMask layers;
    bool triggers = true;
    const ColliderPart* moving = nullptr;

    bool Means(const ColliderPart& part) const;
};

} // namespace Engine
