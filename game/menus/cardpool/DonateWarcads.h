// Where the player lends his squad warcards, and his own figure.
#pragma once

#include <string>

#include "game/menus/warcards/WarcardsView.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Game {

// A card leaves the collection when it is put into a slot, and the service learns of it when the panel is closed. Until
// then it can be taken back, and comes back by itself when the panel goes without that. Saved ones come back together.
class DonateWarcads : public WarcardsView {
public:
    static constexpr size_t FigureSlot = 8; // behind the slots of the cards

    std::vector<Engine::Ref<WarcardSlot>> slots;
    Engine::Ref<Engine::Object> saving; // over all else
    Engine::Ref<Engine::Object> withdrawAllButton;

    void Show();
    void Select(WarcardItem& item) override;
    bool IsSelected(const WarcardItem& item) const override;
    void SlotSelect(int index);
    void WithdrawAll(); // after a question
    void Close();

    void Created() override;
    void Enabled() override;
    void Disabled() override { DropEdits(); }

protected:
    int GetCandidate(const WarcardEntity& card) const override;
    bool IncludeBuddyCards() const override { return false; }
    bool IncludePlayerBuddyCard() const override { return true; }

private:
    using Donation = Zub::Service::WarcardData;

    void OnSquadLoaded();
    bool isEdited() const;
    bool hasArrived() const; // after all: that save
    std::vector<uint8_t> unsavedCards() const;
    void LendFigure();
    void DropEdits();
    void Rebase();
    void Reload();

    Engine::Routine SaveCompacted();
    Engine::Routine SaveAndLeave();
    Engine::Routine TakeAllBack();
    Engine::Routine Send();
    void End(bool success);

    Donation data_;          // as the player has it on the screen
    Donation preData_;       // as it was last saved
    bool isUnheard_ = false; // a save was sent, and no answer came
};

} // namespace Olvex::Game
