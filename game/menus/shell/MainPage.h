// The start page of the menu.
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

// It starts ranked battles, and congratulates the player on each rank that he has gained since he was last here.
class MainPage : public FadePage {
public:
    Engine::Ref<SoldierIconLoader> playerIcon;
    Engine::Ref<Engine::Object> loading;  // a veil, until the page is first shown and while the player is greeted
    Engine::Ref<Engine::Button> settings; // stands over all pages, and works only on this one; may be none

    Engine::Ref<RankUpDialog> rankUp;

    Engine::Ref<Engine::Button> battleButton;
    Engine::Ref<Engine::Label> battleButtonText;
    Engine::Ref<Framework::MenuPage> battlePage; // the search for an opponent
    Engine::Ref<Framework::Dialog> dogtagsDialog;
    Engine::Ref<AssignmentsDialog> assignments;

    void StartBattle();
    void ShowAssignments();

    void ReloadIcon();
    void CheckPlayerIcon(); // reloads it when the soldier has changed

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

    void Started() override;
    void FrameStep() override;

private:
    using Outfit = std::array<uint8_t, 6>; // soldier, helmet, three accessories, weapon
    static Outfit OwnOutfit();
    Engine::Routine ShowRankUps();
    Engine::Routine WaitUntilUncovered();

    std::optional<Outfit> shownOutfit_; // none before its first frame
    bool serverWasBusy_ = false;
    bool isShowingDialogs_ = false;
    Engine::RoutineId rankUps_;
};

} // namespace Olvex::Game
