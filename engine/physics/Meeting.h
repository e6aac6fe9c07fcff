// Who meets whom.
#pragma once

#include <cstddef>

#include "engine/objects/LayerMask.h"
#include "engine/physics/Parts.h"

struct btBroadphaseProxy;

namespace Engine {

// What an object of Bullet's stands for: a single collider, or all solid ones of a moving body.
class Members {
public:
    explicit Members(const btCollisionObject& object);
    explicit Members(const btBroadphaseProxy& proxy);
    Members(const Members&) = delete;

    ColliderPart* const* begin() const { return begin_; }
    ColliderPart* const* end() const { return begin_ + size_; }
    const ColliderPart& at(int index) const { // that of a contact, which knows it only where there are several
        return *begin_[size_ > 1 && index >= 0 ? index : 0];
    }

private:
    ColliderPart* one_ = nullptr;
    ColliderPart* const* begin_ = &one_;
    size_t size_ = 1;
};

// Whether the two are told of each other, and push each other away unless one is a trigger.
bool MayMeet(const ColliderPart& a, const ColliderPart& b);

// Whether a collider that is moved has to stop at the other.
bool Blocks(const ColliderPart& other, const ColliderPart& moved);

// What is asked for: some layers, with or without triggers; or what a collider of a moving body has to stop at.
struct Question {
    LayerMask layers;
    bool triggers = true;
    const ColliderPart* moving = nullptr;

    bool Means(const ColliderPart& part) const;
};

} // namespace Engine
