// Where an object is.
#pragma once

#include "engine/math/Matrix4.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace Engine {

class Object;

// Told when an object changes its layer or moves; of moves once, and again after its place has been read.
class PlaceWatcher {
public:
    virtual void PlaceMoved() = 0;

protected:
    PlaceWatcher() = default;
    PlaceWatcher(const PlaceWatcher&) {} // a copy watches nothing yet
    ~PlaceWatcher() = default;

private:
    friend class Place;

    PlaceWatcher* next_ = nullptr; // of the same place
};

// Lays the place out instead of the place's own fields: a canvas rectangle derives the local position from its anchors.
class PlaceLayout {
public:
    virtual Vector3 localPosition() const = 0;
    virtual void SetLocalPosition(const Vector3& position) = 0;

    // What gets another parent and stays where it is keeps its size too.
    virtual Vector2 size() const = 0;
    virtual void setSize(const Vector2& size) = 0;

    virtual void PlaceWritten() = 0;      // the local place
    virtual void ComponentsChanged() = 0; // some have come or gone
    virtual void ContentChanged() = 0;    // components were switched; children were, or came, went or changed places

protected:
    ~PlaceLayout() = default;
};

// Position, rotation and scale of an object, relative to its parent ("local") and in the world.
class Place {
public:
    Object& object() const { return *object_; }

    Vector3 localPosition() const { return layout_ ? layout_->localPosition() : localPosition_; }
    const Quaternion& localRotation() const { return localRotation_; }
    const Vector3& localScale() const { return localScale_; }
    Vector3 localEulerAngles() const { return localRotation_.eulerAngles(); }
    void setLocalPosition(const Vector3& position);
    void setLocalRotation(const Quaternion& rotation);
    void setLocalScale(const Vector3& scale);
    void setLocalEulerAngles(const Vector3& degrees) { setLocalRotation(Quaternion::Euler(degrees)); }

    Vector3 position() const;
    const Quaternion& rotation() const;
    Vector3 scale() const; // approximate where a parent is scaled unevenly and the object turned
    Vector3 eulerAngles() const { return rotation().eulerAngles(); }
    void setPosition(const Vector3& position);
    void setRotation(const Quaternion& rotation);
    void setEulerAngles(const Vector3& degrees) { setRotation(Quaternion::Euler(degrees)); }
    void Set(const Vector3& position, const Quaternion& rotation);

    Vector3 forward() const { return rotation() * Vector3::Forward; }
    Vector3 up() const { return rotation() * Vector3::Up; }
    Vector3 right() const { return rotation() * Vector3::Right; }
    void setForward(const Vector3& direction);

    void Move(const Vector3& offset) { setPosition(position() + offset); }
    void MoveLocally(const Vector3& offset) { setPosition(position() + rotation() * offset); } // along the own axes
    void Turn(const Vector3& degrees);                                                         // about the own axes
    void LookAt(const Vector3& point, const Vector3& up = Vector3::Up);

    const Matrix4& toWorld() const; // from local to world
    Vector3 PointToWorld(const Vector3& point) const;
    Vector3 PointToLocal(const Vector3& point) const;
    Vector3 DirectionToWorld(const Vector3& direction) const { return rotation() * direction; } // length is kept
    Vector3 DirectionToLocal(const Vector3& direction) const { return rotation().Inverse() * direction; }
    Vector3 VectorToLocal(const Vector3& vector) const; // scaled too

    // Whether the place in the world has changed since the flag was last cleared.
    bool moved() const;
    void ClearMoved();

    // A number that changes with the place in the world.
    uint32_t version() const;

    void Watch(PlaceWatcher& watcher);
    void Unwatch(PlaceWatcher& watcher);
    void LayOut(PlaceLayout* layout);
    PlaceLayout* layout() const { return layout_; }
    void Touch(); // the layout has changed, or the parent

private:
    friend class Object;
    friend class TreeCopy;

    explicit Place(Object& object) : object_(&object) {}
    void CopyFrom(const Place& other); // the local place alone
    void SetScale(const Vector3& scale);
    const Place* parent() const;
    void GrowStale();
    void Refresh() const;
    void TellWatchers();

    Object* object_;
    PlaceWatcher* watchers_ = nullptr;
    PlaceLayout* layout_ = nullptr;
    Vector3 localPosition_ = Vector3::Zero;
    Quaternion localRotation_ = Quaternion::Identity;
    Vector3 localScale_ = Vector3::One;

    // Worked out when asked for. While a place is stale, so is everything below it.
    mutable bool stale_ = true;
    mutable uint32_t version_ = 0;
    uint32_t seenVersion_ = 0;
    mutable Quaternion worldRotation_ = Quaternion::Identity;
    mutable Matrix4 toWorld_;
};

} // namespace Engine
