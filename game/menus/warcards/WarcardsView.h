// The list of warcards that all their screens are built on.
#pragma once

#include <vector>

#include "game/menus/warcards/WarcardItem.h"
#include "game/state/WarcardNames.h"

namespace Engine {
class Toggle;
}
namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

// It lists the cards that the player has, and those that a derived list names as candidates.
class WarcardsView : public Engine::Component, public IWarcadsView {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // its rows have a WarcardItem
    Engine::Ref<Engine::Object> buddyCardPrefab;          // the row of a buddy; none: as the others
    Engine::Ref<Engine::Object> emptyNote;                // seen while no row is; may be none

    // All, buddy, gold, silver, bronze. A list that never has buddies lacks the second; one without any shows all.
    std::vector<Engine::Ref<Engine::Toggle>> toggles;
    std::vector<Engine::Ref<Engine::Label>> toggleLables;

    virtual void UpdateContent();

    std::vector<WarcardItem*> items() const; // the rows that have been made
    bool isInitialized() const { return isInitialized_; }

    bool IsSelected(const WarcardItem&) const override { return false; }
    void Select(WarcardItem&) override {}

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void CatChanged(bool on);
    virtual const std::string& GetAllWarcardsTitle() const; // "{0}" stands for their number
    virtual int CountCards(WarcardType tier) const;         // for the toggles
    virtual void InitializeItem(WarcardItem&) {}
    virtual int GetCandidate(const WarcardEntity& card) const; // below 0: it is not listed unless the player has it
    virtual bool IncludeBuddyCards() const { return true; }
    virtual bool IncludePlayerBuddyCard() const { return false; }

private:
    void OnRowMade(Engine::Object& row, int index, const Framework::RowData& data);
    void UpdateCats();
    bool IsIncluded(const WarcardEntity& card) const;
    bool PassesToggles(WarcardType tier) const;
    WarcardType TierOfToggle(size_t index) const;

    bool isInitialized_ = false;
    bool updateContent_ = false; // at the next frame
};

// The collection: only here can a card be dropped.
class MyWarcadsTab : public WarcardsView {};

} // namespace Olvex::Game
