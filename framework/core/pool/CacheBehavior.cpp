/*
 * Keeps a short list of records that lead from a tag to a group and a pool id. Pools add their
 * record when they are initialized, and the group's records are removed when its pools are
 * destroyed.
 */
#include "framework/core/pool/CacheBehavior.h"

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Framework {

// Keeps at most one record per tag: a later pool with the same tag takes over the existing record.
void CacheBehavior::AddGroup(CacheGroup& group, int cacheId) {
    const std::string& tag = group.object().tag();
    for (GroupTag& record : *groups_) {
        if (record.tag != tag) continue;
        record.group = &group;
        record.cacheId = cacheId;
        return;
    }
    groups_->push_back({tag, &group, cacheId});
}

void CacheBehavior::RemoveGroup(const CacheGroup& group) {
    std::erase_if(*groups_, [&](const GroupTag& record) { return record.group == &group; });
}

CacheGroup* CacheBehavior::GetGroup(const std::string& tag) const {
    if (groups_->empty()) return nullptr;
    const GroupTag* record = GetGroupTag(tag);
    // For an unknown tag this gives the first group while GetCacheId gives -1. No pool has that
    // id, so the search ends without a pool.
    return (record ? record : &groups_->front())->group.get();
}

int CacheBehavior::GetCacheId(const std::string& tag) const {
    const GroupTag* record = GetGroupTag(tag);
    return record ? record->cacheId : -1;
}

const CacheBehavior::GroupTag* CacheBehavior::GetGroupTag(const std::string& tag) const {
    const std::string_view sought = tag.empty() ? std::string_view("Untagged") : tag;
    for (const GroupTag& record : *groups_) {
        if (record.tag == sought) return &record;
    }
    return nullptr;
}

} // namespace Olvex::Framework
