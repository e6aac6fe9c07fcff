// Where the player lends his squad warcards, and his own figure.
#pragma once

#include <string>

#include "game/menus/cardpool/CardLoan.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

// The service learns of the cards in the slots when the panel is closed, and only then do they leave the collection.
// Before, each can be taken back; those that are saved come back together.
class DonateWarcads : public WarcardsView {
public:
    static constexpr size_t FigureSlot = 8; // behind the slots of the cards

    std::vector<Engine::Ref<WarcardSlot>> slots;
    Engine::Ref<Engine::Object> saving; // over all else
    Engine::Ref<Engine::Object> withdrawAllButton;

    void Show();
    void Select(WarcardItem& item) override;
    bool IsSelected(const WarcardItem& item) const override;
    int CountFree(const WarcardEntity& card) const override;
    void SlotSelect(int index);
    void WithdrawAll(); // after a question
    void Close();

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

    Donation data_;    // as the player has it on the screen
    Donation preData_; // as it was last saved
};

} // namespace Olvex::Game
