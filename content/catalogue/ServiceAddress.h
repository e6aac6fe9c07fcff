// Keeps addresses up to date that depend on the web service's.
#pragma once

#include <functional>
#include <string>

namespace Engine {
class Object;
}

namespace Olvex::Content {

// Calls `take` with the service's address: when `object` is created, and again whenever the address changes. `object`
// is the one that uses the address. The function may hold only Refs.
void FollowService(Engine::Object& object, std::function<void(const std::string& service)> take);

} // namespace Olvex::Content
