/*
 * Keeps a scrolling list of warcards in step with the player's collection. UpdateContent decides
 * for each card whether it is listed, adds or removes its entry, applies the filters and refreshes
 * the created rows; OnRowMade binds a row when the scroll view makes it. Derived classes steer
 * this through the virtual methods for candidates, squad mates' cards and counts. Filters and
 * squad loading only set a flag, which FrameStep turns into one update, however many requests came
 * before.
 */
#include "game/menus/warcards/WarcardsView.h"

#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// By WarcardType, up to Buddy.
constexpr const std::string& (*TierTitles[])() = {Texts::BronzeWarcards, Texts::SilverWarcards, Texts::GoldWarcards,
                                                  Texts::BuddyWarcards};

std::string Counted(const std::string& title, int count) {
    return NumberText::Format(title, Framework::Format::Convert(count));
}

} // namespace

// ---- Component steps ----

void WarcardsView::Created() {
    scrollView->initialize.Add(this, &WarcardsView::OnRowMade);
    if (LeagueManager::squad()) LeagueManager::squad()->leagueLoaded.Add(this, &WarcardsView::OnSquadLoaded);
}

void WarcardsView::Enabled() {
    // The first Enabled comes before Started, when the filters aren't set up yet; Started then
    // makes the first update.
    if (isInitialized_) UpdateContent();
}

void WarcardsView::Started() {
    isInitialized_ = true;
    // Set before the handlers are added in the next loop, so that this doesn't count as a change
    // by the player.
    for (const Ref<Toggle>& toggle : toggles) toggle->setOn(toggle == toggles.front());
    for (const Ref<Toggle>& toggle : toggles) toggle->changed.Add(this, &WarcardsView::CatChanged);
    UpdateContent();
}

void WarcardsView::FrameStep() {
    // The flag is cleared before the update, so a request made during it is kept for the next
    // frame.
    if (std::exchange(updateContent_, false)) UpdateContent();
}

// The squad knows the names and portraits on its members' cards, and takes back the cards of those who have left it.
void WarcardsView::OnSquadLoaded() {
    for (WarcardItem* item : items()) {
        // Bound again, not just refreshed, so that name and portrait are read anew.
        if (item->entity() && !item->entity()->isOrdinary()) item->SetData(item->entity(), this);
    }
    updateContent_ = true;
}

// ---- The rows ----

void WarcardsView::UpdateContent() {
    UpdateCats();
    bool showsAny = false;
    for (const Ref<WarcardEntity>& card : Warcards::instance()->allCards()) {
        if (IsIncluded(*card)) card->candidate = GetCandidate(*card);
        // A card with count 0 stays if its candidate value is 0 and goes if it is -1. The
        // candidate is computed just above because this test needs it.
        if (!IsIncluded(*card) || (card->count() < 1 && card->candidate < 0)) {
            scrollView->Remove(card);
            continue;
        }
        const bool hasOwnRow = !card->isOrdinary() && buddyCardPrefab;
        // Only missing cards are added, so an update leaves the existing entries in place.
        if (scrollView->IndexOf(card) < 0) scrollView->Add(card, hasOwnRow ? buddyCardPrefab : scrollView->itemPrefab);
        // A card that the filters reject stays in the list but inactive, and changing the filter
        // only switches it.
        scrollView->SetActive(card, PassesToggles(card->type));
        showsAny |= PassesToggles(card->type);
    }
    // Existing rows aren't bound again by the loop above, so their numbers and selection are
    // brought up to date here.
    for (WarcardItem* item : items()) item->RefreshUI();
    if (emptyNote) emptyNote->setActive(!showsAny);
}

bool WarcardsView::IsIncluded(const WarcardEntity& card) const {
    if (card.type == WarcardType::Buddy) return IncludeBuddyCards();
    return card.type != WarcardType::Player || IncludePlayerBuddyCard();
}

int WarcardsView::GetCandidate(const WarcardEntity& card) const { return card.count() >= 1 ? 0 : -1; }

void WarcardsView::OnRowMade(Object& row, int, const Framework::RowData& data) {
    auto& item = row.Need<WarcardItem>();
    item.SetData(data.As<WarcardEntity>(), this);
    InitializeItem(item);
}

std::vector<WarcardItem*> WarcardsView::items() const {
    std::vector<WarcardItem*> made;
    for (Object* row : scrollView->Items()) {
        // Entries whose row hasn't been created yet are null.
        if (row) made.push_back(&row->Need<WarcardItem>());
    }
    return made;
}

// ---- The filters ----

// The filters are in reverse order of WarcardType.
WarcardType WarcardsView::TierOfToggle(size_t index) const {
    // With five filters, index 1 gives 3 (squad mates), 2 gives gold, 3 silver and 4 bronze (0).
    // With four, index 1 gives 2, which is gold. Index 0 stands for all cards and must not be
    // passed.
    return static_cast<WarcardType>(toggles.size() - 1 - index);
}

bool WarcardsView::PassesToggles(WarcardType tier) const {
    if (toggles.empty() || toggles.front()->on()) return true;
    for (size_t i = 1; i < toggles.size(); ++i) {
        if (TierOfToggle(i) == tier) return toggles[i]->on();
    }
    // A type without a filter of its own is visible only under the first one.
    return false;
}

// The filter that goes off requests nothing, as the one that goes on does.
void WarcardsView::CatChanged(bool on) { updateContent_ |= on; }

const std::string& WarcardsView::GetAllWarcardsTitle() const { return Texts::AllWarcards(); }

int WarcardsView::CountCards(WarcardType tier) const { return Warcards::instance()->GetWarcardCount(tier); }

void WarcardsView::UpdateCats() {
    if (toggles.empty()) return;
    int sum = 0;
    for (size_t i = 1; i < toggles.size(); ++i) {
        const WarcardType tier = TierOfToggle(i);
        // Squad mates' cards that this list leaves out count as zero, so the sum matches what it
        // can show: 5 bronze, 3 silver and 1 gold give 9. The labels must be in the same order as
        // the filters.
        const bool counts = tier != WarcardType::Buddy || IncludeBuddyCards();
        const int count = counts ? CountCards(tier) : 0;
        toggleLables[i]->setText(Counted(TierTitles[static_cast<size_t>(tier)](), count));
        sum += count;
    }
    toggleLables.front()->setText(Counted(GetAllWarcardsTitle(), sum));
}

} // namespace Olvex::Game
