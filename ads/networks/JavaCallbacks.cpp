/*
 * Carries calls in both directions: CallJava and AskJava call static Java methods, while
 * JavaCallbacks passes calls from Java to functions found by method name. Both sides exchange
 * JavaValue variants, which are read without conversion between types.
 */
#include "ads/networks/JavaCallbacks.h"

#include "engine/base/Log.h"

namespace Olvex::Advertisement {

using Engine::JavaValue;

namespace {

template <class T>
T ValueAt(const JavaCallbacks::Arguments& arguments, size_t index) {
    // Checks the index before the type, so short argument lists are allowed. The type must match
    // exactly: a number read as text gives an empty text.
    const T* value = index < arguments.size() ? std::get_if<T>(&arguments[index]) : nullptr;
    return value ? *value : T();
}

} // namespace

void JavaCallbacks::Called(const std::string& method, const Arguments& arguments) {
    const auto found = methods_.find(method);
    if (found != methods_.end()) found->second(arguments);
}

std::string JavaCallbacks::TextAt(const Arguments& arguments, size_t index) {
    return ValueAt<std::string>(arguments, index);
}
bool JavaCallbacks::BoolAt(const Arguments& arguments, size_t index) { return ValueAt<bool>(arguments, index); }
int32_t JavaCallbacks::NumberAt(const Arguments& arguments, size_t index) { return ValueAt<int32_t>(arguments, index); }

JavaValue CallJava(const std::string& className, const std::string& method, const std::vector<JavaValue>& arguments) {
    JavaValue answer;
    if (Engine::Java* java = Engine::Java::bridge()) {
        // The answer is assigned inside the contained call, so it stays empty if an exception cuts
        // the call short.
        Engine::Log::Contain("calling a network of advertisements", nullptr,
                             [&] { answer = java->Class(className)->Call(method, arguments); });
    }
    return answer;
}

bool AskJava(const std::string& className, const std::string& method, const std::vector<JavaValue>& arguments) {
    const JavaValue answer = CallJava(className, method, arguments);
    // An empty answer or one of another type counts as false.
    const bool* value = std::get_if<bool>(&answer);
    return value && *value;
}

} // namespace Olvex::Advertisement
