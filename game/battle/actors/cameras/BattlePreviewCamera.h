// The flights of the camera before a battle.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class CRSpline3D;
}

namespace Olvex::Game {

// Stands on the main camera, and flies it.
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

// It lays its paths round the field when they are first flown, by where the player's commander stands.
class BattlePreviewCamera : public Engine::Component {
public:
    static constexpr int PathResolution = 32; // points of a whole round

    Engine::Ref<Framework::CRSpline3D> opponentPath;
    Engine::Ref<Framework::CRSpline3D> playerPath;
    Engine::Ref<Framework::CRSpline3D> playerSimplePath;

    // In so many seconds.
    void MoveToOpponent(float duration);     // from one side down to his end
    void MoveToPlayer(float duration);       // from there over the other side to the player's
    void MoveToPlayerSimple(float duration); // up to the player's back
    bool isMoving() const;

    // For who lays out a map: the paths as they would be from either end.
    void ResetPathNZ() { CreatePath({0.5f, 0, -9}); }
    void ResetPathZ() { CreatePath({0.5f, 0, 9}); }

    void Started() override;

private:
    void CreatePath(const Engine::Vector3& commander);
    void Fly(Framework::CRSpline3D& path, const Engine::Vector3& lookTarget, float duration);

    Engine::Ref<MoveOnPath> mover_;
    bool pathCreated_ = false;
};

} // namespace Olvex::Game
