// A goal that pays money and points, and comes back with a higher target.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/text/Localization.h"
#include "game/database/Economy.h"
#include "game/database/Icon.h"
#include "game/database/goals/assignments/AssignmentState.h"

namespace Olvex::Game {

// The count is the progress towards the target. What counts is up to the kind, which listens to the game's events from
// its activation until it is claimed. The object's name tells the text: "ASS_" and that name.
class AssignmentEntity : public Entity {
public:
    std::vector<int> conditions = {10, 20, 30, 40, 50, 60, 70, 80, 90, 100}; // the target of each level
    int assignPoints = 1;                                                    // always 1 of a starter
    Price reward;
    Icon icon;
    std::string extraDesc; // the key of a help among the items' texts, or empty
    bool starter = false;  // one of the chain that a new player follows
    int order = 0;         // among the starters, or among the others

    // ---- Progress ----

    int level() const; // how often it was claimed, up to the last target
    void setLevel(int level);
    int conditionCount() const; // the target of that level
    bool isCompleted() const { return count() >= conditionCount(); }
    virtual AssignmentState GetState() const { return {id, count()}; }

    int reward2() const { return reward2_; } // the amount that is shown and paid, fixed at creation
    void Claim();                            // pays, and makes room for the next one. Ask isCompleted first

    // ---- Listening ----

    bool isActive() const { return isActive_; }
    virtual void Activate(); // only one that is not active
    virtual void Deactivate();
    virtual void Recheck() {} // takes the progress from what the player has now

    // ---- Texts ----

    std::string description() const { return GetDescription(count()); }
    virtual std::string GetDescription(int passedCount) const;
    // With {0} for a colour, {1} for the progress, {2} for the target, and from {3} on the kind's own values.
    const std::string& GetDescriptionFormat() const;
    using DescParams = std::array<std::string, 3>;
    virtual DescParams GetDescParams() const { return {}; }

    void Created() override;

protected:
    // A kind names its events once, each with Hook: that subscribes or unsubscribes.
    virtual void Listen(bool /*on*/) {}
    template <class Event, class Kind, class... Args>
    void Hook(bool on, Event& event, void (Kind::*handler)(Args...)) {
        Kind* self = static_cast<Kind*>(this);
        on ? event.Add(self, handler) : event.Remove(self, handler);
    }

    void KeepBest(int value) { setCount(std::max(count(), value)); }
    void Complete() { setCount(conditionCount() + 1); }
    bool IsActiveStarter() const;

    // For the description: the general text that has the name of this member of an enumeration.
    template <class Enum, size_t Count>
    static const std::string& TextOf(const std::string_view (&names)[Count], Enum member) {
        return Framework::Localization::GetText(std::to_array(names).at(static_cast<size_t>(member)));
    }

private:
    int lastLevel() const;

    int reward2_ = 0;
    bool isActive_ = false;
};

// Sorts pointers or Refs to assignments.
struct AssignmentEntityOrderComparer {
    template <class Assignment>
    bool operator()(const Assignment& a, const Assignment& b) const {
        return a->order < b->order;
    }
};

} // namespace Olvex::Game
