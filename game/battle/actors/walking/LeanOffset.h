// Moves a figure sideways out of its cover, for leans whose clips stay on the spot.
#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Game {

class WalkerLocomotion;

enum class LeanType : int32_t { Hi_Right, Hi_Left, Lo_Right, Lo_Left, Lo_RightUp, Lo_LeftUp };

class LeanOffset : public Engine::Component {
public:
    struct LeanData {
        LeanType type = LeanType::Hi_Right;
        float duration = 0; // seconds
        float offset = 0;   // metres to the cover's right
    };

    std::vector<LeanData> leans;

    void Enter(LeanType type); // nothing happens when it has no such lean
    void Exit();

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<WalkerLocomotion> walker_;
    Framework::Lerp offset_;
    std::optional<LeanData> currentLean_;
};

} // namespace Olvex::Game
