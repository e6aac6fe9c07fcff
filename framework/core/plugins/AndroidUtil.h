// What the phone's system does for the game, by way of our own Java class there.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Olvex::Plugins {

// Off the phone, questions about an app are answered for this program, nothing else is installed, and requests do
// nothing.
class AndroidUtil {
public:
    // The page of a store where the player rates the game; in the store app with this package, if one is named.
    static void OpenAndroidRatePage(const std::string& address, const std::string& package = "");
    static void OpenAndroidRatePageEdit(const std::string& address, const std::string& package = "");

    static std::string GetApplicationName();
    static std::string GetApplicationVersion();
    static std::string GetPackageName();

    // Shows a file in the phone's gallery.
    static void AddImageToGallery(const std::string& path);
    static void AddVideoToGallery(const std::string& path, const std::string& mimeType);

    // Installed apps.
    static bool PackageExists(const std::string& package);
    static bool AnyPackageExists(const std::vector<std::string>& packages);
    static std::string GetAppVersionName(const std::string& package);
    static int32_t GetAppVersionCode(const std::string& package); // -99999999 off the phone
};

} // namespace Olvex::Plugins
