// A list of all objects in some trees.
#pragma once

#include <cstddef>
#include <span>
#include <vector>

namespace Engine {

class Object;

// Depth first, in the order at the time when the list is made: steps may move the objects while the list is walked.
class TreeList {
public:
    explicit TreeList(std::span<Object* const> roots);
    TreeList(const TreeList&) = delete;
    TreeList& operator=(const TreeList&) = delete;
    ~TreeList() { all().resize(begin_); }

    size_t size() const { return size_; }
    Object& operator[](size_t index) const { return *all()[begin_ + index]; }

private:
    // One vector shared by all existing lists, with inner ones behind outer ones, so that it seldom has to grow.
    static std::vector<Object*>& all();
    static void Add(Object& object);

    size_t begin_ = all().size();
    size_t size_;
};

} // namespace Engine
