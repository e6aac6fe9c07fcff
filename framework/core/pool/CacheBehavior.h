// Marks objects that can be pooled.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

class CacheGroup;

// Every pooled template needs one. It records for each tag which group and pool the object belongs to. Copies don't
// inherit this from their template.
class CacheBehavior : public Engine::Component {
public:
    struct GroupTag {
        std::string tag;
        Engine::Ref<CacheGroup> group;
        int cacheId = 0;
    };

    Engine::Transient<bool> isCached;           // the object waits in a pool; on a template: it has a pool
    Engine::Transient<std::string> instanceTag; // the tag with which this copy was last spawned

    void AddGroup(CacheGroup& group, int cacheId); // under the tag of the group's own object
    void RemoveGroup(const CacheGroup& group);

    // If there is no record for the tag, GetGroup returns the group of the first record.
    CacheGroup* GetGroup(const std::string& tag) const;
    int GetCacheId(const std::string& tag) const; // -1 if there is no record for the tag
    const GroupTag* GetGroupTag(const std::string& tag) const;

private:
    Engine::Transient<std::vector<GroupTag>> groups_;
};

} // namespace Olvex::Framework
