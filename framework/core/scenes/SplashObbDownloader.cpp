/*
 * Looks for the expansion file in the potential directories and, if it is missing, downloads it
 * into the first directory that exists. Started makes the check and the first attempt; FrameStep
 * waits for the request to end and checks again. The page is done only when the file is found,
 * whatever the request reported.
 */
#include "framework/core/scenes/SplashObbDownloader.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "framework/core/app/AppInfo.h"

namespace Olvex::Framework {

using Engine::Log::Contain;
using Engine::NumberText::Format;
namespace Files = Engine::Files;
namespace Http = Engine::Http;

std::string SplashObbDownloader::GetFileName(const std::string& package, const std::string&, int versionCode) const {
    // Version code 12 and package a.b give main.12.a.b.obb; the version text isn't used here, but
    // an override receives it.
    return Format("main.{0}.{1}.obb", versionCode, package);
}

std::string SplashObbDownloader::fileName() const {
    const AppInfo* info = AppInfo::instance();
    if (!info) return "";
    return GetFileName(info->applicationIdentifier, info->bundleVersion, info->androidBundleVersionCode);
}

std::string SplashObbDownloader::FolderIn(const std::string& directory) const {
    return directory + "/Android/obb/" + AppInfo::instance()->applicationIdentifier;
}

bool SplashObbDownloader::skip() const {
    const std::string name = fileName();
    // The name is tested first because FolderIn needs the AppInfo, without which the name is
    // empty.
    return !name.empty() && std::ranges::any_of(potentialDirectories, [&](const std::string& directory) {
        return Files::IsAvailable(FolderIn(directory) + "/" + name);
    });
}

void SplashObbDownloader::Started() {
    if (!AppInfo::instance()) Engine::Log::Error("The first scene needs an AppInfo", this);
    done_ = skip();
    if (!done_) TryDownload();
}

void SplashObbDownloader::TryDownload() {
    const std::string name = fileName();
    if (isDownloading() || name.empty() || addressFormat.empty()) return;
    const auto directory = std::ranges::find_if(potentialDirectories, Files::FolderExists);
    const std::string folder = FolderIn(directory == potentialDirectories.end() ? "/sdcard" : *directory);
    if (!Contain("expansion file", this, [&] { Files::CreateFolder(folder); })) return;
    request_ = Http::Download(Format(addressFormat, name), folder + "/" + name);
}

void SplashObbDownloader::FrameStep() {
    if (!isDownloading() || !request_->done()) return;
    // Emptying request_ makes isDownloading false again, so TryDownload can be called after a
    // failure.
    const Http::Request ended = std::exchange(*request_, {});
    if (!ended.error().empty()) Engine::Log::Error("expansion file: " + ended.error(), this);
    done_ = skip();
}

} // namespace Olvex::Framework
