// Copies trees of objects.
#pragma once

#include <vector>

#include "engine/objects/Object.h"

namespace Engine {

// First all objects of the copy are made, with memory for their components; then the components copy themselves, and
// each Ref into the original is aimed at its twin on the way.
class TreeCopy {
public:
    // The copy is linked, but no step of it has run.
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
    std::vector<uint32_t> marked_; // slots of the original that name a twin
    size_t copied_ = 0;
};

} // namespace Engine
