/*
 * Keeps an object's transform as local values and works out the world transform from them when it
 * is read. The setters end in Touch, which marks the place and everything below it as stale, and a
 * later read makes Refresh rebuild the cached matrix and rotation, parents first. Writes in world
 * terms are converted into the parent's space and then take the same local path. A layout, if
 * there is one, stands in for the stored local position.
 */
#include "engine/objects/Place.h"

#include "engine/objects/Object.h"

namespace Engine {

namespace {

// A scale of 0 can't be undone, so the value stays as it is.
float Over(float value, float divisor) { return divisor == 0 ? value : value / divisor; }

} // namespace

const Place* Place::parent() const {
    const Object* parent = object_->parent();
    return parent ? &parent->place() : nullptr;
}

// Writes the fields directly, so neither the layout nor the watchers are told and nothing is
// marked stale.
void Place::CopyFrom(const Place& other) {
    localPosition_ = other.localPosition_;
    localRotation_ = other.localRotation_;
    localScale_ = other.localScale_;
}

void Place::setLocalPosition(const Vector3& position) {
    if (layout_) {
        layout_->SetLocalPosition(position);
    } else {
        localPosition_ = position;
    }
    Touch();
}

void Place::setLocalRotation(const Quaternion& rotation) {
    const float squared = Quaternion::Dot(rotation, rotation);
    const bool isSound = std::abs(squared - 1) < 1e-5f; // rounding errors add up over hours of small rotations
    localRotation_ = isSound ? rotation : rotation.normalized();
    Touch();
}

void Place::setLocalScale(const Vector3& scale) {
    localScale_ = scale;
    Touch();
}

Vector3 Place::position() const {
    const Matrix4& matrix = toWorld();
    return {matrix(0, 3), matrix(1, 3), matrix(2, 3)};
}

const Quaternion& Place::rotation() const {
    if (stale_) Refresh();
    return worldRotation_;
}

Vector3 Place::scale() const {
    const Place* above = parent();
    if (!above) return localScale_;
    const Vector3 outer = above->scale();
    return {outer.x * localScale_.x, outer.y * localScale_.y, outer.z * localScale_.z};
}

// Divides by the parent's world scale: for a world scale of 6 under a parent of 2 it stores 3.
void Place::SetScale(const Vector3& scale) {
    const Place* above = parent();
    const Vector3 outer = above ? above->scale() : Vector3::One;
    setLocalScale({Over(scale.x, outer.x), Over(scale.y, outer.y), Over(scale.z, outer.z)});
}

void Place::setPosition(const Vector3& position) {
    const Place* above = parent();
    setLocalPosition(above ? above->PointToLocal(position) : position);
}

void Place::setRotation(const Quaternion& rotation) {
    const Place* above = parent();
    setLocalRotation(above ? above->rotation().Inverse() * rotation : rotation);
}

void Place::Set(const Vector3& position, const Quaternion& rotation) {
    setPosition(position);
    setRotation(rotation);
}

void Place::setForward(const Vector3& direction) { setRotation(Quaternion::LookRotation(direction)); }

void Place::Turn(const Vector3& degrees) { setLocalRotation(localRotation_ * Quaternion::Euler(degrees)); }

void Place::LookAt(const Vector3& point, const Vector3& up) {
    setRotation(Quaternion::LookRotation(point - position(), up));
}

const Matrix4& Place::toWorld() const {
    if (stale_) Refresh();
    return toWorld_;
}

Vector3 Place::PointToWorld(const Vector3& point) const { return toWorld().TransformPoint(point); }

Vector3 Place::PointToLocal(const Vector3& point) const { return VectorToLocal(point - position()); }

// Works from the outermost object inwards, undoing each rotation and then each scale. With no
// parent and no rotation, a local scale of 2 turns 6 into 3. As no matrix is inverted, a scale of
// 0 on one axis leaves the other axes usable.
Vector3 Place::VectorToLocal(const Vector3& vector) const {
    const Place* above = parent();
    const Vector3 outer = above ? above->VectorToLocal(vector) : vector;
    const Vector3 own = localRotation_.Inverse() * outer;
    return {Over(own.x, localScale_.x), Over(own.y, localScale_.y), Over(own.z, localScale_.z)};
}

// version() refreshes a stale place first, so a write that nobody has read yet counts too.
bool Place::moved() const { return version() != seenVersion_; }
void Place::ClearMoved() { seenVersion_ = version(); }

uint32_t Place::version() const {
    if (stale_) Refresh();
    return version_;
}

void Place::LayOut(PlaceLayout* layout) {
    layout_ = layout;
    Touch();
}

void Place::Touch() {
    if (layout_) layout_->PlaceWritten();
    GrowStale();
}

void Place::GrowStale() {
    // Stopping here relies on everything below being stale already. That holds because Refresh
    // brings the parents up to date first, so refreshing a place leaves none above it stale.
    if (stale_) return;
    stale_ = true;
    TellWatchers();
    for (Object* child : object_->children()) child->place().GrowStale();
}

void Place::Watch(PlaceWatcher& watcher) { watcher.next_ = std::exchange(watchers_, &watcher); }

void Place::Unwatch(PlaceWatcher& watcher) {
    // The link is the pointer that leads to the watcher, so removing the first one needs no
    // special case.
    for (PlaceWatcher** link = &watchers_; *link; link = &(*link)->next_) {
        if (*link != &watcher) continue;
        *link = watcher.next_;
        return;
    }
}

void Place::TellWatchers() {
    for (PlaceWatcher* each = watchers_; each; each = each->next_) each->PlaceMoved();
}

void Place::Refresh() const {
    const Place* above = parent();
    const Matrix4 own = Matrix4::Placement(localPosition(), localRotation_, localScale_);
    toWorld_ = above ? above->toWorld() * own : own;
    worldRotation_ = above ? above->rotation() * localRotation_ : localRotation_;
    stale_ = false;
    ++version_;
}

} // namespace Engine
