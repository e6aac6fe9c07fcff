#include "game/battle/actors/cameras/BattlePreviewCamera.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "framework/core/values/CRSpline3D.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/flow/spawning/PlayerStart.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::CRSpline3D;

namespace {

constexpr float IntroFieldOfView = 30;

Vector3 CommandersPlace() { return Ref(ActorManager::mainPlayer())->place().position(); }

void Lay(CRSpline3D& path, std::span<const Vector3> keys) {
    path.keys.assign(keys.begin(), keys.end());
    path.times.clear();
    for (size_t i = 0; i < keys.size(); ++i) path.times.push_back(float(i) / float(keys.size() - 1));
    path.Rebuild();
}

} // namespace

void MoveOnPath::Move(CRSpline3D& curve, const Vector3& lookTarget, float duration) {
    curve_ = &curve;
    lookTarget_ = lookTarget;
    watch_.Begin(duration);
}

void MoveOnPath::FrameStep() {
    if (!isMoving()) return;
    place().setPosition(curve_->Evaluate(watch_.percent()));
    place().LookAt(lookTarget_);
    if (watch_.isOver()) watch_.End();
}

void BattlePreviewCamera::Started() { Ref(Camera::Main())->fieldOfView = IntroFieldOfView; }

void BattlePreviewCamera::MoveToOpponent(float duration) {
    Introduce(ActorManager::mainEnemy());
    Fly(*opponentPath, PlayerStart::instance()->center(), duration);
}

void BattlePreviewCamera::MoveToPlayer(float duration) {
    Introduce(ActorManager::mainPlayer());
    Fly(*playerPath, PlayerStart::instance()->center(), duration);
}

void BattlePreviewCamera::MoveToPlayerSimple(float duration) {
    Introduce(nullptr);
    Fly(*playerSimplePath, CommandersPlace() + Vector3::Up * 1.5f, duration);
}

bool BattlePreviewCamera::isMoving() const { return mover_ && mover_->isMoving(); }

void BattlePreviewCamera::Introduce(const Actor* commander) {
    if (introduced_) introduced_->introduced->setValue(false);
    introduced_ = commander ? commander->Find<WalkerAnimatorManager>() : nullptr;
    if (introduced_) introduced_->introduced->setValue(true);
}

void BattlePreviewCamera::Fly(CRSpline3D& path, const Vector3& lookTarget, float duration) {
    if (!std::exchange(pathCreated_, true)) CreatePath(CommandersPlace());
    Object& camera = Ref(Camera::Main())->object();
    mover_ = camera.Find<MoveOnPath>();
    if (!mover_) mover_ = &camera.Add<MoveOnPath>();
    mover_->Move(path, lookTarget, duration);
}

// The paths to the opponent and to the player are parts of one ellipse, which begins at +z and is high at its sides and
// low at its ends. Like the field it looks the same from both ends, so that it also leads to an opponent who starts far
// from the middle. The simple path is a straight line.
void BattlePreviewCamera::CreatePath(const Vector3& commander) {
    constexpr int Half = PathResolution / 2;
    constexpr int Side = Half / 2;
    const bool isNear = commander.z < 0; // whether the player's commander stands at the end with negative z
    const float rear = isNear ? -1 : 1;
    std::vector<Vector3> round = Framework::MathHelper::GetCirclePath(PathResolution, true);
    for (int k = 0; k <= PathResolution; ++k) {
        const int fromSide = std::abs(k % Half - Side);
        Vector3& point = round.at(size_t(k));
        point = {(commander.x - 0.5f) * point.z * rear + point.x * 8,
                 7 - 5 * Math::SmoothStep(0, 1, std::min(float(fromSide) / (Side - 1), 1.0f)),
                 point.z * (std::abs(commander.z) + 3)};
    }

    const std::span<const Vector3> all(round);
    Lay(*opponentPath, all.subspan(isNear ? Half + Side - 1 : Side - 1, Side + 2));
    Lay(*playerPath, all.subspan(isNear ? 0 : Half, Half + 1));

    const Vector3 approach[] = {{commander.x - 0.2f, 2, commander.z + 10 * rear},
                                {commander.x - 0.2f, 2, commander.z + 4 * rear}};
    Lay(*playerSimplePath, approach);
}

} // namespace Olvex::Game
