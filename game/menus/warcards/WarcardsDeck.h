// The tab in which the player puts together his deck for battles.
#pragma once

#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

// Cards in the deck aren't included in their count: adding one lowers it, and removing one raises it again.
class WarcardsDeck : public WarcardsView {
public:
    std::vector<Engine::Ref<WarcardSlot>> slots; // by the index in the deck; the last one is for a squad mate's card
    Engine::Ref<Engine::Object> getVIP;          // this and the next are shown while their slot is locked
    Engine::Ref<Engine::Object> unlockSlot;

    void Select(WarcardItem& item) override; // puts the card into the first free slot that fits
    void SlotSelect(int index);              // removes the card from the deck

    void UpdateContent() override;

    void Created() override;
    void Enabled() override;

protected:
    void CatChanged(bool on) override;
    int GetCandidate(const WarcardEntity& card) const override;
    bool IncludeBuddyCards() const override;

private:
    void OnVIPStateChanged();
    void RefreshSlots();

    bool resetScroll_ = false;
};

} // namespace Olvex::Game
