/*
 * Forwards requests to a single Java object, addressing its methods by name. Calls without an
 * answer go through Tell, which drops them when there is no Java bridge. Questions go through Ask,
 * which then returns a fallback chosen by the caller.
 */
#include "framework/core/plugins/AndroidUtil.h"

#include "engine/base/Log.h"
#include "engine/outside/Device.h"
#include "engine/outside/Java.h"

namespace Olvex::Plugins {

using Engine::JavaValue;
using Engine::Device::app;

namespace {

// The instance of the Java class; none on devices other than phones.
Engine::JavaObject* helper() {
    // Created on the first call that finds a bridge and then kept for the rest of the run. While
    // creation yields nothing, each later call tries again.
    static std::shared_ptr<Engine::JavaObject> helper;
    Engine::Java* java = Engine::Java::bridge();
    if (!java) return nullptr;
    if (!helper) helper = java->Create("com.olvex.androidutility.AndroidUtil");
    return helper.get();
}

void Tell(const std::string& method, const std::vector<JavaValue>& arguments) {
    if (Engine::JavaObject* java = helper()) java->Call(method, arguments);
}

// T is deduced from the fallback, so the fallback's type also decides which kind of answer is
// accepted. An answer of another type, such as an empty one, gives the fallback too, even on a
// phone.
template <class T>
T Ask(const std::string& method, const std::vector<JavaValue>& arguments, T otherwise) {
    Engine::JavaObject* java = helper();
    if (!java) return otherwise;
    const JavaValue answer = java->Call(method, arguments);
    const T* value = std::get_if<T>(&answer);
    return value ? *value : otherwise;
}

void OpenRatePage(const std::string& method, const std::string& address, const std::string& package) {
    if (!helper()) Engine::Log::Plain("The review page can only be opened on a real Android device.");
    // An empty package is sent as an empty Java value, so the Java method gets two arguments
    // either way.
    Tell(method, {address, package.empty() ? JavaValue() : package});
}

} // namespace

void AndroidUtil::OpenAndroidRatePage(const std::string& address, const std::string& package) {
    OpenRatePage("OpenRatePage", address, package);
}
void AndroidUtil::OpenAndroidRatePageEdit(const std::string& address, const std::string& package) {
    OpenRatePage("OpenRatePageEdit", address, package);
}

std::string AndroidUtil::GetApplicationName() { return Ask("GetAppName", {}, app().name); }
std::string AndroidUtil::GetApplicationVersion() { return Ask("GetAppVersion", {}, app().version); }
std::string AndroidUtil::GetPackageName() { return Ask("GetPackageName", {}, app().identifier); }

void AndroidUtil::AddImageToGallery(const std::string& path) { Tell("AddImageToGallery", {path}); }
void AndroidUtil::AddVideoToGallery(const std::string& path, const std::string& mimeType) {
    Tell("AddVideoToGallery", {path, mimeType});
}

bool AndroidUtil::PackageExists(const std::string& package) { return Ask("PackageExists", {package}, false); }
bool AndroidUtil::AnyPackageExists(const std::vector<std::string>& packages) {
    // Stops at the first package found; an empty list gives false.
    return std::ranges::any_of(packages, &AndroidUtil::PackageExists);
}

std::string AndroidUtil::GetAppVersionName(const std::string& package) {
    return Ask("GetAppVersionName", {package}, app().version);
}
int32_t AndroidUtil::GetAppVersionCode(const std::string& package) {
    return Ask("GetAppVersionCode", {package}, int32_t{-99'999'999});
}

} // namespace Olvex::Plugins
