// How a network's library on the phone answers.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/outside/Java.h"

namespace Olvex::Advertisement {

// A Java interface by its methods. Those that it doesn't name are ignored.
class JavaCallbacks : public Engine::JavaListener {
public:
    using Arguments = std::vector<Engine::JavaValue>;
    using Methods = std::map<std::string, std::function<void(const Arguments&)>>;

    JavaCallbacks(std::string interfaceName, Methods methods)
        : interfaceName_(std::move(interfaceName)), methods_(std::move(methods)) {}

    std::string interfaceName() const override { return interfaceName_; }
    void Called(const std::string& method, const Arguments& arguments) override;

    // What is missing or of another kind is empty.
    static std::string TextAt(const Arguments& arguments, size_t index);
    static bool BoolAt(const Arguments& arguments, size_t index);
    static int32_t NumberAt(const Arguments& arguments, size_t index);

private:
    std::string interfaceName_;
    Methods methods_;
};

// A call to a static method, and what it gives: none off the phone and when Java refuses it, which is logged.
Engine::JavaValue CallJava(const std::string& className, const std::string& method,
                           const std::vector<Engine::JavaValue>& arguments = {});
bool AskJava(const std::string& className, const std::string& method,
             const std::vector<Engine::JavaValue>& arguments = {}); // false where there is no answer

} // namespace Olvex::Advertisement
