// A splash page that downloads the expansion file if the store hasn't delivered it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/outside/Http.h"
#include "framework/core/scenes/SplashPage.h"

namespace Olvex::Framework {

// The page is skipped if the file exists; otherwise it stays until the file is there.
class SplashObbDownloader : public SplashPage {
public:
    std::string addressFormat = "http://localhost/obb/{0}"; // {0} is the file's name; if empty, there is no download
    std::vector<std::string> potentialDirectories{
        "/sdcard", "/storage", "/storage/emulated/0", "/mnt/sdcard", "/storage/sdcard0", "/storage/sdcard1",
    };

    void TryDownload(); // call it again after a failure; ignored during a download
    bool isDownloading() const { return static_cast<bool>(*request_); }

    bool isDone() const override { return done_; }
    bool skip() const override;

    void Started() override;
    void FrameStep() override;

protected:
    virtual std::string GetFileName(const std::string& package, const std::string& version, int versionCode) const;

private:
    std::string fileName() const; // empty without an AppInfo
    std::string FolderIn(const std::string& directory) const;

    bool done_ = false;
    Engine::Transient<Engine::Http::Request> request_;
};

} // namespace Olvex::Framework
