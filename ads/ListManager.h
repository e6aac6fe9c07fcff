// The base class of the managers that fetch lists of advertisements from a server.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Advertisement {

// Each manager downloads its list and stores it in a file. If the download fails or the list can't be read, the
// manager tries again after 200 seconds.
class ListManager : public Engine::Component {
public:
    std::string mediaId; // the id of this app in the lists; empty: that of AppSetting
    std::string url;     // where the list is downloaded from, unless LoadServerData is overridden

    const std::string& marketMediaId() const { return marketMediaId_; } // this app in this build's store

    // ---- Loading ----

    virtual void LoadServerData(); // an override must call the functions below
    void BeginLoadServerData() { isServerLoading_ = true; }
    void EndLoadServerData(const std::string& text);       // the list's text; empty: try again later
    void EndLoadServerData() { isServerLoading_ = false; } // ends the load without another try

    bool isServerLoading() const { return isServerLoading_; } // also while files of the list are loading

    // After StopDownload no new load begins.
    void StartDownload();
    void StopDownload() { stopDownload_ = true; }

    void Started() override;
    void FrameStep() override;

protected:
    virtual const char* listName() const = 0;          // for warnings in the log
    virtual void Take(const std::string& text) = 0;    // reads the list; throws if it can't be read
    virtual float firstLoadAfter() const { return 1; } // in seconds of game time; below 0: not before StartDownload
    virtual bool isComplete() const { return false; }  // true: no further load is needed

    static Engine::DateTime Now(); // in UTC: the server's time if it is known, else the device's
    bool IsForThisApp(const std::string& appId) const {
        return !appId.empty() && (appId == mediaId || appId == marketMediaId_);
    }
    void LoadAgainLater();
    bool waitsToLoad() const { return retry_.isEnabledButNotOver(); }

    bool isServerLoading_ = false;

private:
    Engine::Routine TryLoadServer();

    std::string marketMediaId_;
    bool stopDownload_ = false;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Advertisement
