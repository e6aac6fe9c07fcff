// Copies trees of objects.
#pragma once

#include <vector>

#include "engine/objects/Object.h"

namespace Engine {

// First makes all objects of the copy, with memory for their components. Then the components copy themselves; each Ref
// to something in the original thereby gets the matching target in the copy.
class TreeCopy {
public:
    // The copy is part of a scene or parent, but no step of it has run.
    static Object& Make(const Object& original, Object* parent);

private:
    struct Pair {
        const Component* original;
        Object* owner;
        void* memory;
        uint32_t slot;
    };

    ~TreeCopy();
    Object* MakeObjects(const Object& original, Object* parent);
    void CopyComponents();
    void Discard(Object& copy);
    void CheckPointers() const;

    std::vector<Pair> pairs_;
    std::vector<uint32_t> marked_; // slots of the original for which a twin is set
    size_t copied_ = 0;
};

} // namespace Engine
