// The enabled components of a class that has a stage of the frame to itself.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/objects/Object.h"

namespace Engine {

// In the order in which they were enabled. Components that are enabled during a visit have their turn in the next
// frame.
template <class T>
class RunningList {
public:
    void Add(T& component) { all_.push_back(&component); }
    void Remove(T& component) { *std::find(all_.begin(), all_.end(), &component) = nullptr; }

    template <class Visit>
    void ForEach(Visit&& visit) {
        const size_t count = all_.size();
        for (size_t i = 0; i < count; ++i) {
            if (all_[i] && !all_[i]->object().doomed()) visit(*all_[i]);
        }
        std::erase(all_, nullptr);
    }

private:
    std::vector<T*> all_;
};

} // namespace Engine
