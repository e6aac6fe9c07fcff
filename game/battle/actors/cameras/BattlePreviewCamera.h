// The flights of the camera before a battle.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class CRSpline3D;
}

namespace Olvex::Game {

class Actor;
class WalkerAnimatorManager;

// Belongs on the main camera, which it moves along a path.
class MoveOnPath : public Engine::Component {
public:
    void Move(Framework::CRSpline3D& curve, const Engine::Vector3& lookTarget, float duration);
    bool isMoving() const { return watch_.isEnabled(); }

    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
    Engine::Ref<Framework::CRSpline3D> curve_;
    Engine::Vector3 lookTarget_;
};

// Builds its paths round the field at the first flight, from the end at which the player's commander stands.
class BattlePreviewCamera : public Engine::Component {
public:
    static constexpr int PathResolution = 32; // points of a whole round

    Engine::Ref<Framework::CRSpline3D> opponentPath;
    Engine::Ref<Framework::CRSpline3D> playerPath;
    Engine::Ref<Framework::CRSpline3D> playerSimplePath;

    // Each flight takes `duration` seconds. The first two end behind a commander, who turns round to the camera until
    // the next flight, or until this is disabled.
    void MoveToOpponent(float duration);     // past one side of the field to the opponent's end
    void MoveToPlayer(float duration);       // from there past the other side to the player's end
    void MoveToPlayerSimple(float duration); // up to the player's back
    bool isMoving() const;

    // For map designers: the paths for a commander at either end.
    void ResetPathNZ() { CreatePath({0.5f, 0, -9}); }
    void ResetPathZ() { CreatePath({0.5f, 0, 9}); }

    void Started() override;
    void Disabled() override { Introduce(nullptr); }

private:
    void CreatePath(const Engine::Vector3& commander);
    void Fly(Framework::CRSpline3D& path, const Engine::Vector3& lookTarget, float duration);
    void Introduce(const Actor* commander);

    Engine::Ref<MoveOnPath> mover_;
    Engine::Ref<WalkerAnimatorManager> introduced_;
    bool pathCreated_ = false;
};

} // namespace Olvex::Game
