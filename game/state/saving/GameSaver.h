// Saves the player now and then.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Whoever changes the player's state says so with SetDirty. It is then saved at the next interval at which the clock is
// synchronised and the web service can be reached; until then the change waits.
class GameSaver : public Engine::Component {
public:
    float interval = 3; // seconds

    static void SetDirty() { isDirty_ = true; }
    static bool isDirty() { return isDirty_; }

    // In the next frame, under the same conditions; or at once and to the web service, too, for players who have left
    // the boot camp, unless an upload is under way.
    static void SaveNow(bool saveToServer);

    void Created() override;
    void FrameStep() override;

private:
    friend class SaveGame; // an upload saves as well

    static inline bool isDirty_ = false;
    static inline Engine::Ref<GameSaver> instance_; // the latest one

    Framework::TimeWatch saveWatch_;
    Framework::TimeWatch cloudWatch_; // until a save counts as one for the cloud
};

} // namespace Olvex::Game
