// Gives the game typed access to an object's animator.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/AnimatorParameter.h"
#include "framework/core/battle/AnimatorStateGroup.h"

namespace Olvex::Framework {

// A subclass creates its parameters and state groups in CreateParameters and CreateStates, and keeps Refs to them:
//
//     void WalkerAnimator::CreateParameters() { aim_ = &CreateBooleanParameter("Aim"); }
//     ...
//     aim_->setValue(true);
class AnimatorManager : public DynamicBehaviour {
public:
    Engine::Animator& animator() const { return *animator_; }

    // These throw when the name is empty or taken.
    BooleanParameter& CreateBooleanParameter(const std::string& name);
    IntegerParameter& CreateIntegerParameter(const std::string& name);
    FloatParameter& CreateFloatParameter(const std::string& name);
    TriggerParameter& CreateTriggerParameter(const std::string& name);
    AnimatorStateGroup& CreateStateGroup(const std::string& name, int layerIndex);

    using Parameters = std::vector<std::unique_ptr<AnimatorParameter>>;
    const Parameters& parameters() const { return *parameters_; }
    AnimatorParameter* GetParameter(const std::string& name) const; // or none
    std::string GetActiveGroupNames(int layerIndex) const;          // such as "Fire, Aim"

    void Recommit(float delay); // after this many seconds, sets all parameters in the animator again

    void Created() override;
    void Enabled() override;
    void PhysicsStep() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    virtual void CreateParameters() {}
    virtual void CreateStates() {}

private:
    template <class T>
    T& Create(const std::string& name);

    Engine::Ref<Engine::Animator> animator_;
    Engine::Transient<Parameters> parameters_;
    Engine::Transient<std::vector<std::unique_ptr<AnimatorStateGroup>>> stateGroups_;
    TimeWatch recommitWatch_;
};

} // namespace Olvex::Framework
