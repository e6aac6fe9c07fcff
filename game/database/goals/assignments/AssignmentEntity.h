// A goal that pays money and points, and is offered again with a higher target.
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

// `count` is the progress towards the target. Each kind listens to the game's events from its activation until it is
// claimed. The key of its text is "ASS_" and the object's name.
class AssignmentEntity : public Entity {
public:
    std::vector<int> conditions = {10, 20, 30, 40, 50, 60, 70, 80, 90, 100}; // the target of each level
    int assignPoints = 1;                                                    // always 1 for a starter
    Price reward;
    Icon icon;
    std::string extraDesc; // the key of a help text among the items' texts, or empty
    bool starter = false;  // belongs to the chain that a new player follows
    int order = 0;         // among the starters, or among the others

    // ---- Progress ----

    int level() const; // how often it was claimed, but at most the last target's index
    void setLevel(int level);
    int conditionCount() const; // the target of that level
    bool isCompleted() const { return count() >= conditionCount(); }
    virtual AssignmentState GetState() const { return {id, count()}; }

    int reward2() const { return reward2_; } // the reward's amount as it is shown and paid, fixed at creation
    void Claim();                            // pays, and makes room for the next assignment; check isCompleted first

    // ---- Listening ----

    bool isActive() const { return isActive_; }
    virtual void Activate(); // call it only if it is not active
    virtual void Deactivate();
    virtual void Recheck() {} // sets the progress by what the player has already

    // ---- Texts ----

    std::string description() const { return GetDescription(count()); }
    virtual std::string GetDescription(int passedCount) const;
    // The text's placeholders: {0} is a colour, {1} the progress, {2} the target, and {3} and later the kind's own
    // values.
    const std::string& GetDescriptionFormat() const;
    using DescParams = std::array<std::string, 3>;
    virtual DescParams GetDescParams() const { return {}; }

    void Created() override;

protected:
    // Each kind calls Hook here for each event that it counts. Hook subscribes to the event or unsubscribes.
    virtual void Listen(bool /*on*/) {}
    template <class Event, class Kind, class... Args>
    void Hook(bool on, Event& event, void (Kind::*handler)(Args...)) {
        Kind* self = static_cast<Kind*>(this);
        on ? event.Add(self, handler) : event.Remove(self, handler);
    }

    void KeepBest(int value) { setCount(std::max(count(), value)); }
    void Complete() { setCount(conditionCount() + 1); }
    bool IsActiveStarter() const;

    // For descriptions: the general text whose key is the name of this member of an enumeration.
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
