/*
 * Reads and writes each end of a line either through a locked object or, without one, through a
 * stored free point. The markers and the distance use these getters, so they follow a locked
 * object when it moves.
 */
#include "framework/presentation/modules/Meter.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework::Modules {

using Engine::Markers;
using Engine::Vector3;

namespace {

// While an object is locked, the free point keeps its old value, and the end returns there once
// the lock is removed.
void Move(const Engine::Ref<Engine::Object>& lock, Vector3& freePoint, const Vector3& position) {
    if (lock) {
        lock->place().setPosition(position);
    } else {
        freePoint = position;
    }
}

} // namespace

Vector3 Meter::startPosition() const { return lockStartPoint ? lockStartPoint->place().position() : freeStartPoint; }
Vector3 Meter::endPosition() const { return lockEndPoint ? lockEndPoint->place().position() : freeEndPoint; }
void Meter::setStartPosition(const Vector3& position) { Move(lockStartPoint, freeStartPoint, position); }
void Meter::setEndPosition(const Vector3& position) { Move(lockEndPoint, freeEndPoint, position); }

void Meter::DrawMarkers() {
    Markers::setColor(color);
    Markers::DrawWireSphere(startPosition(), gizmoRadius);
    Markers::DrawWireSphere(endPosition(), gizmoRadius);
    Markers::DrawLine(startPosition(), endPosition());
}

} // namespace Olvex::Framework::Modules
