// Addresses of what stands beside the web service, or reports to it.
#pragma once

#include <functional>
#include <string>

namespace Engine {
class Object;
}

namespace Olvex::Content {

// Hands the service's address over: at once, and again whenever the start has found the service elsewhere. The function
// holds Refs; the object is that of what has the address.
void FollowService(Engine::Object& object, std::function<void(const std::string& service)> take);

} // namespace Olvex::Content
