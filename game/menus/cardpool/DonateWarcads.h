// The panel in which the player lends warcards and his own figure to the squad.
#pragma once

#include <string>

#include "framework/ui/pages/StepsBack.h"
#include "game/menus/cardpool/CardLoan.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

// The cards are sent to the service when the panel closes, and only then leave the player's collection. Until then each
// can be taken back singly; cards already lent can only be taken back all together.
class DonateWarcads : public WarcardsView, public Framework::StepsBack {
public:
    static constexpr size_t FigureSlot = 8; // the slot after those of the cards

    std::vector<Engine::Ref<WarcardSlot>> slots;
    Engine::Ref<Engine::Object> saving; // covers the panel during a request
    Engine::Ref<Engine::Object> withdrawAllButton;

    void Show();
    void Select(WarcardItem& item) override;
    bool IsSelected(const WarcardItem& item) const override;
    int CountFree(const WarcardEntity& card) const override;
    void SlotSelect(int index);
    void WithdrawAll(); // asks the player first
    void Close();
    bool StepBack() override; // closes the panel, but not during a request

    void Enabled() override;

protected:
    int CountCards(WarcardType tier) const override;
    int GetCandidate(const WarcardEntity& card) const override;
    bool IncludeBuddyCards() const override { return false; }
    bool IncludePlayerBuddyCard() const override { return true; }

private:
    using Donation = CardLoan::Donation;

    bool isEdited() const;
    std::vector<uint8_t> unsavedCards() const;
    void LendFigure();
    void Reload();

    Engine::Routine SaveAndLeave();
    Engine::Routine Save(CardLoan::Change change);

    Donation data_;    // as shown in the slots
    Donation preData_; // as last saved
};

} // namespace Olvex::Game
