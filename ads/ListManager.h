// What the managers of advertisements have in common.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Advertisement {

// Each fetches a list that the maker keeps on a server, and keeps it in a file. One that can't be had or read is asked
// for again after 200 seconds.
class ListManager : public Engine::Component {
public:
    std::string mediaId; // by which the lists know this app; empty: its id in the AppSetting
    std::string url;     // of the list's file, unless the game fetches it in another way

    const std::string& marketMediaId() const { return marketMediaId_; } // of the app in this build's store

    // ---- Loading ----

    virtual void LoadServerData(); // whoever overrides it calls these two
    void BeginLoadServerData() { isServerLoading_ = true; }
    void EndLoadServerData(const std::string& text);       // the list, or empty
    void EndLoadServerData() { isServerLoading_ = false; } // nothing came, and nothing more is to be tried

    bool isServerLoading() const { return isServerLoading_; } // the list, or what belongs to it

    // While it is stopped no load begins.
    void StartDownload();
    void StopDownload() { stopDownload_ = true; }

    void Started() override;
    void FrameStep() override;

protected:
    virtual const char* listName() const = 0;          // in warnings
    virtual void Take(const std::string& text) = 0;    // throws when it can't be read
    virtual float firstLoadAfter() const { return 1; } // seconds of game time
    virtual bool isComplete() const { return false; }  // no load is needed any more

    static Engine::DateTime Now(); // the server's time, or else the device's, in UTC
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
