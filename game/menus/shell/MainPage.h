// The first page of the menu.
#pragma once

#include <array>
#include <optional>

#include "engine/objects/RoutineId.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class AssignmentsDialog;
class RankUpDialog;
class SoldierIconLoader;

// Starts ranked battles, and congratulates the player on each rank gained since his last visit.
class MainPage : public FadePage {
public:
    Engine::Ref<SoldierIconLoader> playerIcon;
    Engine::Ref<Engine::Object> loading;  // covers the page until it is first shown, and during the start-up dialogs
    Engine::Ref<Engine::Button> settings; // visible on all pages, but enabled only on this one; may be none

    Engine::Ref<RankUpDialog> rankUp;

    Engine::Ref<Engine::Button> battleButton;
    Engine::Ref<Engine::Label> battleButtonText;
    Engine::Ref<Framework::MenuPage> battlePage; // the page that searches for an opponent
    Engine::Ref<Framework::Dialog> dogtagsDialog;
    Engine::Ref<AssignmentsDialog> assignments;

    void StartBattle();
    void ShowAssignments();

    void ReloadIcon();
    void CheckPlayerIcon(); // reloads the icon if the soldier's outfit has changed

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Started() override;
    void FrameStep() override;

private:
    using Outfit = std::array<uint8_t, 6>; // soldier, helmet, three accessories, weapon
    static Outfit OwnOutfit();
    Engine::Routine ShowRankUps();
    Engine::Routine WaitUntilUncovered();

    std::optional<Outfit> shownOutfit_; // the outfit shown in the icon; none before the first frame
    bool serverWasBusy_ = false;
    bool isShowingDialogs_ = false;
    Engine::RoutineId rankUps_;
};

} // namespace Olvex::Game
