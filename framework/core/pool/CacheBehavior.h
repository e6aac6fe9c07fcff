// Marks what can be pooled.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

class CacheGroup;

// Every pooled template carries one, and so does each copy: it records in which group the object is pooled under which
// tag. A copy inherits nothing of this from its template.
class CacheBehavior : public Engine::Component {
public:
    struct GroupTag {
        std::string tag;
        Engine::Ref<CacheGroup> group;
        int cacheId = 0;
    };

    Engine::Transient<bool> isCached;           // idle in a pool; on a template: pooled at all
    Engine::Transient<std::string> instanceTag; // with which this copy was last spawned

    void AddGroup(CacheGroup& group, int cacheId); // under the tag of the group's object
    void RemoveGroup(const CacheGroup& group);

    // Where there is no record for the tag, the first record's group serves.
    CacheGroup* GetGroup(const std::string& tag) const;
    int GetCacheId(const std::string& tag) const; // -1 when there is none
    const GroupTag* GetGroupTag(const std::string& tag) const;

private:
    Engine::Transient<std::vector<GroupTag>> groups_;
};

} // namespace Olvex::Framework
