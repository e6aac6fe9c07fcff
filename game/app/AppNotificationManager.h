// Schedules the phone's reminders that the player sees while the game is closed.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::Framework::Managers {
class Database;
}

namespace Olvex::Game {

// All reminders are cancelled and scheduled anew whenever the main menu is loaded, the player comes back to it, or he
// chooses another language; those of full dogtags also whenever their number changes.
class AppNotificationManager : public Engine::Component, public Framework::Singleton<AppNotificationManager> {
public:
    static constexpr int DogtagsFilled_ID = 18881;
    static constexpr int RemindBackToGame1_ID = 18882; // after one day without a visit
    static constexpr int RemindBackToGame2_ID = 18883; // after two days
    static constexpr int InvasionDogtagsFilled_ID = 18884;
    static constexpr int InvasionStarted_ID = 19991; // the next invasion; later ones have the following ids

    static void UpdateNotifications();

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void UpdateInMenu();
    void UpdateNotes();
    void UpdateTags();
    void OnCountChanged(Framework::Managers::Database&, int entityId);
    Engine::Routine UpdateInvasion(std::string squadId);

    bool isUpdatingInvasions_ = false;
    bool haveTagsChanged_ = false;
};

} // namespace Olvex::Game
