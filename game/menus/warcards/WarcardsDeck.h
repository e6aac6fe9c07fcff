// The editor of the deck that the player takes into battle.
#pragma once

#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

// A card in the deck is held outside its count: to put it in takes a copy, and to take it out gives that back.
class WarcardsDeck : public WarcardsView {
public:
    std::vector<Engine::Ref<WarcardSlot>> slots; // by the deck's index, up to the buddy's
    Engine::Ref<Engine::Object> getVIP;          // these two are seen while their slot is closed
    Engine::Ref<Engine::Object> unlockSlot;

    void Select(WarcardItem& item) override; // into the first slot that is free for it
    void SlotSelect(int index);              // back into the list

    void UpdateContent() override;
    void RefreshSlots();

    void Enabled() override;
    void Started() override;

protected:
    void CatChanged(bool on) override;
    int GetCandidate(const WarcardEntity& card) const override;
    bool IncludeBuddyCards() const override;

private:
    void ShowChange();

    bool resetScroll_ = false;
};

} // namespace Olvex::Game
