// The base of all lists of warcards.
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

// Lists the player's cards, and those that a derived class declares as candidates.
class WarcardsView : public Engine::Component, public IWarcadsView {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // the rows need a WarcardItem
    Engine::Ref<Engine::Object> buddyCardPrefab; // the row for squad mates' cards; none: the same as for others
    Engine::Ref<Engine::Object> emptyNote;       // shown while the list is empty; may be none

    // The filters: all, squad mates' cards, gold, silver, bronze. Lists without squad mates' cards omit the second one.
    // A list without any filters shows all cards.
    std::vector<Engine::Ref<Engine::Toggle>> toggles;
    std::vector<Engine::Ref<Engine::Label>> toggleLables;

    virtual void UpdateContent();

    std::vector<WarcardItem*> items() const; // only the rows that have been created
    bool isInitialized() const { return isInitialized_; }

    bool IsSelected(const WarcardItem&) const override { return false; }
    void Select(WarcardItem&) override {}

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void CatChanged(bool on);
    virtual const std::string& GetAllWarcardsTitle() const; // "{0}" is replaced by the number of cards
    virtual int CountCards(WarcardType tier) const;         // the numbers shown on the filters
    virtual void InitializeItem(WarcardItem&) {}
    virtual int GetCandidate(const WarcardEntity& card) const; // negative: the card is listed only if the player has it
    virtual bool IncludeBuddyCards() const { return true; }
    virtual bool IncludePlayerBuddyCard() const { return false; }

private:
    void OnSquadLoaded();
    void OnRowMade(Engine::Object& row, int index, const Framework::RowData& data);
    void UpdateCats();
    bool IsIncluded(const WarcardEntity& card) const;
    bool PassesToggles(WarcardType tier) const;
    WarcardType TierOfToggle(size_t index) const;

    bool isInitialized_ = false;
    bool updateContent_ = false; // update in the next frame
};

// The player's collection, the only list in which cards can be dropped.
class MyWarcadsTab : public WarcardsView {};

} // namespace Olvex::Game
