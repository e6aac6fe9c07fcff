/*
 * Manages the copies of one template. One list holds every copy the pool has made, the other only
 * those waiting for use. Next takes a copy from the waiting list and Free puts it back, while the
 * full list serves for reuse and for the final destruction. Initialize must run before anything
 * else, as it sets the group and the id.
 */
#include "framework/core/pool/CacheObject.h"

#include "engine/objects/Object.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Framework {

using Engine::Object;

namespace {
// A doomed copy still exists but must not be handed out any more.
bool IsGone(const Engine::Ref<Object>& copy) { return !copy || copy->doomed(); }
} // namespace

void CacheObject::Initialize(CacheGroup& group) {
    // Shared by all groups, so ids are unique in the program. They start at 1, which leaves 0 for
    // pools that aren't initialized yet.
    static int lastCacheId = 0;
    group_ = &group;
    cacheId_ = ++lastCacheId;
    // The template comes first: if it lacks the marker, this throws before any copy is made.
    SetCacheIdAndGroup(*templateObject);
    // A size of 0 or less becomes 1.
    cacheSize = std::max(cacheSize, 1);
    idle_->Reserve(static_cast<size_t>(cacheSize));
    objects_->reserve(static_cast<size_t>(cacheSize));
    for (int i = 0; i < cacheSize; ++i) idle_->Push(&MakeCopy(group.object().tag()));
}

// Sets the tag before raising `cached`: units then add a pool for their weapon to their side's pools, and only the tag
// tells them their side.
Object& CacheObject::MakeCopy(const std::string& tag) {
    Object& copy = templateObject->CopyAsleep();
    copy.setTag(tag);
    if ((*group_)->makeAsChild) copy.setParent(&(*group_)->object());
    // Needed for each copy, because the template's records aren't inherited.
    SetCacheIdAndGroup(copy);
    if (auto* events = copy.Find<EventManager>()) events->RaiseCached(nullptr, {cacheId()});
    objects_->push_back(&copy);
    return copy;
}

void CacheObject::SetCacheIdAndGroup(Object& object) const {
    auto* marker = object.Find<CacheBehavior>();
    if (!marker) {
        throw Engine::MissingComponent("the template set for the pool lacks the CacheBehavior component: " +
                                       object.name);
    }
    marker->AddGroup(**group_, cacheId());
    marker->isCached = true;
}

// Tries an idle copy first. A pool that may not grow then reuses one of its copies, and makes a
// new one only if none are left. A new copy goes straight to the caller and joins the idle ones
// when it is freed.
Object& CacheObject::Next() {
    if (Object* idle = TakeIdle()) return *idle;
    if (!growable) {
        if (Object* reused = GetFirstInactive()) return *reused;
    }
    return MakeCopy(templateObject->tag());
}

Object* CacheObject::TakeIdle() {
    // Copies that were destroyed while they waited are dropped on the way.
    while (!idle_->empty()) {
        const Engine::Ref<Object> idle = idle_->Pop();
        if (!IsGone(idle)) return idle.get();
    }
    return nullptr;
}

Object* CacheObject::GetFirstInactive() {
    std::erase_if(*objects_, &IsGone);
    if (objects_->empty()) return nullptr;
    for (const Engine::Ref<Object>& copy : *objects_) {
        if (!copy->active()) return copy.get();
    }
    // All copies are in use, so they are taken away in turn. With 3 copies and index 2, the third
    // is taken and the index returns to 0. The remainder is needed here too, as the list may have
    // shrunk: index 2 with 2 copies left gives the first.
    Object* taken = (*objects_)[*reuseIndex_ % objects_->size()].get();
    reuseIndex_ = (*reuseIndex_ + 1) % objects_->size();
    // Switched off so that Spawn's activation counts as a fresh start for the copy.
    taken->setActive(false);
    return taken;
}

// Doesn't check whether the copy is already idle; DestroyCache does that before the call.
void CacheObject::Free(Object& copy) {
    copy.setActive(false);
    idle_->Push(&copy);
    if ((*group_)->makeAsChild) copy.setParent(&(*group_)->object());
}

void CacheObject::Clean() {
    // With a size of 5 and 8 idle copies, 3 are destroyed. Copies in use don't count.
    while (idle_->size() > static_cast<size_t>(cacheSize)) {
        const Engine::Ref<Object> oldest = idle_->Pop();
        if (oldest) oldest->Destroy();
    }
    std::erase_if(*objects_, &IsGone);
}

void CacheObject::Destroy() {
    // The template may be gone before its group.
    if (templateObject) {
        if (auto* marker = templateObject->Find<CacheBehavior>()) {
            marker->RemoveGroup(**group_);
            marker->isCached = false;
        }
    }
    // This list also contains the copies in use, so they disappear together with the pool.
    for (const Engine::Ref<Object>& copy : *objects_) {
        if (copy) copy->Destroy();
    }
    objects_->clear();
    idle_->Clear();
}

} // namespace Olvex::Framework
