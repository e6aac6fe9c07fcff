// The children of a panel, in the order in which they are drawn.
#pragma once

#include <memory>
#include <vector>

#include "framework/ui/gui/BaseControl.h"

namespace Olvex::Framework::GUI {

class Panel;

// Owns its controls; others should hold Refs. Controls may be added and removed during a loop, and each is still
// visited at most once.
class BaseControlCollection {
public:
    class Iterator;
    struct End {};

    explicit BaseControlCollection(Panel& panel) : panel_(panel) {}
    BaseControlCollection(const BaseControlCollection&) = delete;
    ~BaseControlCollection();

    template <class T, class... Args>
    T& Add(Args&&... args) {
        const auto made = std::make_shared<T>(std::forward<Args>(args)...);
        Add(made);
        return *made;
    }
    void Add(std::shared_ptr<BaseControl> control); // ignores one that is already there
    void Insert(size_t index, std::shared_ptr<BaseControl> control);
    std::shared_ptr<BaseControl> Remove(const BaseControl& control); // none if it wasn't there
    void Clear();
    void BringToFront(const BaseControl& control); // draws it last
    void BringToBack(const BaseControl& control);

    size_t count() const { return controls_.size(); }
    BaseControl& operator[](size_t index) const { return *controls_[index]; }
    std::shared_ptr<BaseControl> Share(size_t index) const { return controls_[index]; }
    int IndexOf(const BaseControl& control) const; // -1 if it isn't there
    bool Contains(const BaseControl& control) const { return IndexOf(control) >= 0; }
    Panel& panel() const { return panel_; }
    Iterator begin() const;
    End end() const { return {}; }

    Engine::Event<> layoutChange; // raised when children are added or removed, or want another layout

private:
    Panel& panel_;
    std::vector<std::shared_ptr<BaseControl>> controls_;
};

class BaseControlCollection::Iterator {
public:
    explicit Iterator(const BaseControlCollection& list) : list_(list), count_(list.count()) { ++*this; }

    BaseControl& operator*() const { return *current_; }
    Iterator& operator++();
    bool operator==(End) const { return !current_; }

private:
    const BaseControlCollection& list_;
    std::shared_ptr<BaseControl> current_; // shared, so that it isn't destroyed during its turn
    size_t next_ = 0;
    size_t count_;
};

inline BaseControlCollection::Iterator BaseControlCollection::begin() const { return Iterator(*this); }

} // namespace Olvex::Framework::GUI
