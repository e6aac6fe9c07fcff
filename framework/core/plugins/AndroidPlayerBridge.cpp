/*
 * Passes vibration requests through the Java bridge to Android's vibrator service; without a
 * bridge they are dropped.
 */
#include "framework/core/plugins/AndroidPlayerBridge.h"

#include "engine/outside/Java.h"

namespace Olvex::Plugins {

namespace {

using Engine::JavaValue;

void Tell(const std::string& method, const std::vector<JavaValue>& arguments) {
    Engine::Java* java = Engine::Java::bridge();
    if (!java) return;
    // Looked up by the first call that gets past the check above, then kept for later ones.
    static const JavaValue vibrator = java->Activity()->Call("getSystemService", {"vibrator"});
    std::get<std::shared_ptr<Engine::JavaObject>>(vibrator)->Call(method, arguments);
}

} // namespace

void AndroidPlayerBridge::Vibrate() { Tell("vibrate", {}); }
void AndroidPlayerBridge::Vibrate(int64_t milliseconds) { Tell("vibrate", {milliseconds}); }
void AndroidPlayerBridge::Vibrate(const std::vector<int64_t>& pattern, int32_t repeat) {
    Tell("vibrate", {pattern, repeat});
}
void AndroidPlayerBridge::CancelVibrate() { Tell("cancel", {}); }

} // namespace Olvex::Plugins
