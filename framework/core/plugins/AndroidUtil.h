// Operations of the phone's system, called through the game's own Java class.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Olvex::Plugins {

// On other devices, questions about an app are answered for this program, no other app counts as installed, and
// requests do nothing.
class AndroidUtil {
public:
    // Opens the page where the player rates the game. With a package, that store's app opens it.
    static void OpenAndroidRatePage(const std::string& address, const std::string& package = "");
    static void OpenAndroidRatePageEdit(const std::string& address, const std::string& package = "");

    static std::string GetApplicationName();
    static std::string GetApplicationVersion();
    static std::string GetPackageName();

    // These add a file to the phone's gallery.
    static void AddImageToGallery(const std::string& path);
    static void AddVideoToGallery(const std::string& path, const std::string& mimeType);

    // About installed apps.
    static bool PackageExists(const std::string& package);
    static bool AnyPackageExists(const std::vector<std::string>& packages);
    static std::string GetAppVersionName(const std::string& package);
    static int32_t GetAppVersionCode(const std::string& package); // -99999999 on devices other than phones
};

} // namespace Olvex::Plugins
