// The objects of some trees.
#pragma once

#include <cstddef>
#include <span>
#include <vector>

namespace Engine {

class Object;

// Depth first, as they stand when it is made: steps that run on the way may move them about.
class TreeList {
public:
    explicit TreeList(std::span<Object* const> roots);
    TreeList(const TreeList&) = delete;
    TreeList& operator=(const TreeList&) = delete;
    ~TreeList() { all().resize(begin_); }

    size_t size() const { return size_; }
    Object& operator[](size_t index) const { return *all()[begin_ + index]; }

private:
    // One list for all that are under way, the inner ones behind the outer ones: it stops growing soon.
    static std::vector<Object*>& all();
    static void Add(Object& object);

    size_t begin_ = all().size();
    size_t size_;
};

} // namespace Engine
