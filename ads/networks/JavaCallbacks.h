// Calls between the game and the Java libraries of advertising networks on the phone.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/outside/Java.h"

namespace Olvex::Advertisement {

// Implements a Java interface with a function for each method. Methods without a function are ignored.
class JavaCallbacks : public Engine::JavaListener {
public:
    using Arguments = std::vector<Engine::JavaValue>;
    using Methods = std::map<std::string, std::function<void(const Arguments&)>>;

    JavaCallbacks(std::string interfaceName, Methods methods)
        : interfaceName_(std::move(interfaceName)), methods_(std::move(methods)) {}

    std::string interfaceName() const override { return interfaceName_; }
    void Called(const std::string& method, const Arguments& arguments) override;

    // Read an argument. If it is missing or has another type, the result is empty, false or 0.
    static std::string TextAt(const Arguments& arguments, size_t index);
    static bool BoolAt(const Arguments& arguments, size_t index);
    static int32_t NumberAt(const Arguments& arguments, size_t index);

private:
    std::string interfaceName_;
    Methods methods_;
};

// Calls a static Java method and returns its result. None on other devices than phones, or after a Java exception,
// which is logged.
Engine::JavaValue CallJava(const std::string& className, const std::string& method,
                           const std::vector<Engine::JavaValue>& arguments = {});
bool AskJava(const std::string& className, const std::string& method,
             const std::vector<Engine::JavaValue>& arguments = {}); // false without an answer

} // namespace Olvex::Advertisement
