// The children of a panel, the one that is drawn first in front.
#pragma once

#include <memory>
#include <vector>

#include "framework/ui/gui/BaseControl.h"

namespace Olvex::Framework::GUI {

class Panel;

// It owns its controls; whoever else keeps one holds a Ref. A walk through it may add and remove controls, and meets
// none twice.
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
    void Add(std::shared_ptr<BaseControl> control); // once: a second time changes nothing
    void Insert(size_t index, std::shared_ptr<BaseControl> control);
    std::shared_ptr<BaseControl> Remove(const BaseControl& control); // none when it wasn't there
    void Clear();
    void BringToFront(const BaseControl& control); // drawn last
    void BringToBack(const BaseControl& control);

    size_t count() const { return controls_.size(); }
    BaseControl& operator[](size_t index) const { return *controls_[index]; }
    std::shared_ptr<BaseControl> Share(size_t index) const { return controls_[index]; }
    int IndexOf(const BaseControl& control) const; // -1 when it isn't there
    bool Contains(const BaseControl& control) const { return IndexOf(control) >= 0; }
    Panel& panel() const { return panel_; }
    Iterator begin() const;
    End end() const { return {}; }

    Engine::Event<> layoutChange; // other children, or one of them wishes to lie elsewhere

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
    std::shared_ptr<BaseControl> current_; // lives on while it is dealt with
    size_t next_ = 0;
    size_t count_;
};

inline BaseControlCollection::Iterator BaseControlCollection::begin() const { return Iterator(*this); }

} // namespace Olvex::Framework::GUI
