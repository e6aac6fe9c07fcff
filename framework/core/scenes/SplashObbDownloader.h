// A page that fetches the expansion file, which a store may have left out.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/outside/Http.h"
#include "framework/core/scenes/SplashPage.h"

namespace Olvex::Framework {

// It doesn't appear when the file is there, and stays until it is.
class SplashObbDownloader : public SplashPage {
public:
    std::string addressFormat = "http://localhost/obb/{0}"; // {0}: the file's name; empty: it can't be fetched
    std::vector<std::string> potentialDirectories{
        "/sdcard", "/storage", "/storage/emulated/0", "/mnt/sdcard", "/storage/sdcard0", "/storage/sdcard1",
    };

    void TryDownload(); // again after a failure; ignored while one is under way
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
