// The small views of the player's assignments, and what all views share.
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

// It fills itself when it is switched on, and while it is, whenever an assignment or their reward has changed.
class AssignmentView : public Engine::Component {
public:
    virtual void Refresh() = 0;

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnAssignmentChanged(AssignmentEntity&) { RefreshIfShown(); }
    void RefreshIfShown();
};

// Shows one of the two: the chain of the first days, or the regular ones.
class AssignmentPanel : public AssignmentView {
public:
    Engine::Ref<Engine::Object> normal, starter;

    void Refresh() override;
};

// The mark of one starter in their chain.
class AssignmentBarPart : public Engine::Component {
public:
    using Parts = std::vector<Engine::Ref<AssignmentBarPart>>;

    Engine::Ref<Engine::Object> deactive, active, completedSign, number;

    static void ValidateParts(const Parts& parts); // those beyond the chain are hidden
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

    void SetData(int slot) const; // hidden while that is closed
};

class NormalAssignmentsShortView : public AssignmentView {
public:
    std::array<Engine::Ref<AssignmentShortItem>, 3> items;
    Engine::Ref<Engine::Image> fill; // of the way to the mega reward
    Engine::Ref<Engine::Label> state;

    void Refresh() override;
};

class CompletedAssignmentsIcon : public AssignmentView {
public:
    Engine::Ref<Engine::Object> sign; // seen while one can be claimed

    void Refresh() override;
};

} // namespace Olvex::Game
