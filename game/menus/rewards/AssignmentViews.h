// Small views of the player's assignments, and the base of all such views.
#pragma once

#include <array>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class AssignmentEntity;

// Refreshed whenever its object is activated. While it is active, it is also refreshed when an assignment or a reward
// changes, and when the slots may have opened again.
class AssignmentView : public Engine::Component {
public:
    virtual void Refresh() = 0;

    void Created() override;
    void Enabled() override { Refresh(); }

protected:
    void RefreshIfShown();

private:
    virtual void LookAgain() { RefreshIfShown(); }
    void OnAssignmentChanged(AssignmentEntity&) { RefreshIfShown(); }
};

// Shows either the starter assignments of the first days, or the regular ones.
class AssignmentPanel : public AssignmentView {
public:
    Engine::Ref<Engine::Object> normal, starter;

    void Refresh() override;
};

// The mark for one starter assignment.
class AssignmentBarPart : public Engine::Component {
public:
    using Parts = std::vector<Engine::Ref<AssignmentBarPart>>;

    Engine::Ref<Engine::Object> deactive, active, completedSign, number;

    static void ValidateParts(const Parts& parts); // updates all marks, and hides those that aren't needed
    void SetState(bool isActive, bool isCompleted) const;
};

class StarterAssignmentsShortView : public AssignmentView {
public:
    AssignmentBarPart::Parts parts;

    void Refresh() override { AssignmentBarPart::ValidateParts(parts); }
};

class AssignmentShortItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> barFill;

    void SetData(int slot) const; // hides the object if the slot has no assignment
};

class NormalAssignmentsShortView : public AssignmentView {
public:
    std::array<Engine::Ref<AssignmentShortItem>, 3> items;
    Engine::Ref<Engine::Image> fill; // the progress towards the mega reward
    Engine::Ref<Engine::Label> state;

    void Refresh() override;
};

class CompletedAssignmentsIcon : public AssignmentView {
public:
    Engine::Ref<Engine::Object> sign; // shown while an assignment can be claimed

    void Refresh() override;
};

} // namespace Olvex::Game
