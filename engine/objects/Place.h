// Where an object is: its transform.
#pragma once

#include "engine/math/Matrix4.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"

namespace Engine {

class Object;

// Is told when an object moves or changes its layer. After a move the watcher isn't told again until the transform
// has been read.
class PlaceWatcher {
public:
    virtual void PlaceMoved() = 0;

protected:
    PlaceWatcher() = default;
    PlaceWatcher(const PlaceWatcher&) {} // a copy watches nothing at first
    ~PlaceWatcher() = default;

private:
    friend class Place;

    PlaceWatcher* next_ = nullptr; // the next watcher of the same object
};

// Replaces a transform's own local position: CanvasRect computes it from its anchors.
class PlaceLayout {
public:
    virtual Vector3 localPosition() const = 0;
    virtual void SetLocalPosition(const Vector3& position) = 0;

    // The size is kept if the object gets another parent and stays where it is in the world.
    virtual Vector2 size() const = 0;
    virtual void setSize(const Vector2& size) = 0;

    virtual void PlaceWritten() = 0;      // the local transform was written
    virtual void ComponentsChanged() = 0; // components were added or removed
    virtual void ContentChanged() = 0;    // components were enabled or disabled, or the children have changed

protected:
    ~PlaceLayout() = default;
};

// An object's position, rotation and scale, relative to its parent ("local") and in the world.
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
    Vector3 scale() const; // only approximate if a parent is scaled unevenly and the object is rotated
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
    void MoveLocally(const Vector3& offset) { setPosition(position() + rotation() * offset); } // along its own axes
    void Turn(const Vector3& degrees);                                                         // about its own axes
    void LookAt(const Vector3& point, const Vector3& up = Vector3::Up);

    const Matrix4& toWorld() const; // from local to world
    Vector3 PointToWorld(const Vector3& point) const;
    Vector3 PointToLocal(const Vector3& point) const;
    Vector3 DirectionToWorld(const Vector3& direction) const { return rotation() * direction; } // keeps the length
    Vector3 DirectionToLocal(const Vector3& direction) const { return rotation().Inverse() * direction; }
    Vector3 VectorToLocal(const Vector3& vector) const; // applies the scale too

    // Whether the transform in the world has changed since ClearMoved.
    bool moved() const;
    void ClearMoved();

    // A number that changes with the transform in the world.
    uint32_t version() const;

    void Watch(PlaceWatcher& watcher);
    void Unwatch(PlaceWatcher& watcher);
    void LayOut(PlaceLayout* layout);
    PlaceLayout* layout() const { return layout_; }
    void Touch(); // call this when the layout or the parent has changed

private:
    friend class Object;
    friend class TreeCopy;

    explicit Place(Object& object) : object_(&object) {}
    void CopyFrom(const Place& other); // only the local transform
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

    // Computed when they are needed. While a transform is stale, so are those of all objects below.
    mutable bool stale_ = true;
    mutable uint32_t version_ = 0;
    uint32_t seenVersion_ = 0;
    mutable Quaternion worldRotation_ = Quaternion::Identity;
    mutable Matrix4 toWorld_;
};

} // namespace Engine
