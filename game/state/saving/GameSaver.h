// Saves the player's data at regular intervals.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// At each interval it asks whether anything has changed, so nobody has to tell it. It saves if the clock is
// synchronised and the web service can be reached. Otherwise the change waits.
class GameSaver : public Engine::Component {
public:
    float interval = 3; // seconds

    static bool isDirty(); // whether there is anything to save

    // For changes that can't be noticed, such as those in a profile that isn't played: the next interval saves.
    static void SetDirty() { isAskedFor_ = true; }
    // Saves in the next frame, under the same conditions. With saveToServer it saves and uploads at once, if the player
    // has finished the boot camp and no upload is running.
    static void SaveNow(bool saveToServer);

    // For goods that were paid for with real money, or that the service gives only once. They must reach the service
    // before the player goes on with another device, which would otherwise replace his record by one without them.
    // Uploads in the next frame, or when a running upload has ended. As long as that fails, it tries again: after three
    // seconds, and then less and less often, down to every 15 seconds. New goods are tried at once.
    static void UploadSoon();

    void Created() override;
    void FrameStep() override;
    void PauseChanged(bool paused) override;

private:
    void SaveChanges();

    friend class SaveGame; // resets these two, because an upload saves as well

    static inline bool isAskedFor_ = false;         // by SetDirty or SaveNow, until it is done
    static inline bool mustUpload_ = false;         // by UploadSoon, until the service has the goods
    static inline Framework::TimeWatch retryWatch_; // runs until those are tried again
    static inline Engine::Ref<GameSaver> instance_; // the one created last

    Framework::TimeWatch saveWatch_;
    Framework::TimeWatch cloudWatch_; // runs until the next save is marked as one for the cloud
};

} // namespace Olvex::Game
