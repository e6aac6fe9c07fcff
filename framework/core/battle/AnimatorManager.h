// Stands between the game and the animator of an object.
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

// A subclass makes its parameters and state groups in the two steps for that and keeps Refs to them:
//
//     void WalkerAnimator::CreateParameters() { aim_ = &CreateBooleanParameter("Aim"); }
//     ...
//     aim_->setValue(true);
class AnimatorManager : public DynamicBehaviour {
public:
    Engine::Animator& animator() const { return *animator_; }

    // An error when the name is empty or taken.
    BooleanParameter& CreateBooleanParameter(const std::string& name);
    IntegerParameter& CreateIntegerParameter(const std::string& name);
    FloatParameter& CreateFloatParameter(const std::string& name);
    TriggerParameter& CreateTriggerParameter(const std::string& name);
    AnimatorStateGroup& CreateStateGroup(const std::string& name, int layerIndex);

    using Parameters = std::vector<std::unique_ptr<AnimatorParameter>>;
    const Parameters& parameters() const { return *parameters_; }
    AnimatorParameter* GetParameter(const std::string& name) const; // or none
    std::string GetActiveGroupNames(int layerIndex) const;          // "Fire, Aim"

    void Recommit(float delay); // in so many seconds the animator gets all values again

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
