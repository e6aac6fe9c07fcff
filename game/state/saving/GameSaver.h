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
    // Saves in the next frame, under the same conditions. With saveToServer it saves and uploads at once, once the
    // player has finished the boot camp: for all that he has paid for or gets only once, since another device would
    // otherwise go on without it. While another upload is running, or if this one fails, it tries again until the
    // service has everything: soon, and then less and less often, down to every 15 seconds. If the game ends before
    // that, its next start goes on with it.
    static void SaveNow(bool saveToServer);

    // The same for what he has bought for real money. A game that is about to end waits longer for that.
    static void SavePurchase();
    static bool isPurchaseOwed() { return purchase_ > 0; } // the service lacks one

    // For a game that is about to end. A running upload goes on, but one without the last purchase is replaced, since
    // there is no time for both.
    static void SaveAtLast();

    void Created() override;
    void FrameStep() override;
    void PauseChanged(bool paused) override;

private:
    void SaveChanges();

    friend class SaveGame; // tells how its uploads begin and end

    static void EndUpload(bool isSaved);

    static inline bool isAskedFor_ = false; // by SetDirty or SaveNow, until it is done
    static inline int uploadsAsked_ = 0;    // how often SaveNow was asked to upload
    static inline int uploading_ = 0;       // the same, when the current upload began
    static inline int purchase_ = 0;        // the same, at the last purchase that the service lacks; otherwise 0
    static inline Framework::TimeWatch retryWatch_; // runs until the next try, and only while there has to be one
    static inline Engine::Ref<GameSaver> instance_; // the one created last

    Framework::TimeWatch saveWatch_;
    Framework::TimeWatch cloudWatch_; // runs until the next save is marked as one for the cloud
};

} // namespace Olvex::Game
