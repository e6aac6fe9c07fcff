/*
 * Builds the list of emblems for a squad, in which the selector holds the chosen id and a click
 * goes from an item to the selector, which then has each item compare its own emblem with that id.
 */
#include "game/widgets/leagues/SquadEmblems.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

int SquadEmblemItem::emblem() const { return icon->emblem(); }

void SquadEmblemItem::SetData(ISquadEmblemView& owner, int id) {
    owner_ = &owner;
    icon->setEmblem(id);
    isLocked_ = IconHost::IsSquadIconLocked(id);
    lock->setActive(isLocked_);
    if (isLocked_) unlockRank->setText(TextFormat::GetRank(IconHost::GetSquadIconUnLockRank(id)));
    // Must come last, as it reads both the owner and the emblem set above.
    RefreshSelected();
}

void SquadEmblemItem::RefreshSelected() { selected->setActive(emblem() == owner_->selectedEmblem()); }

void SquadEmblemItem::Select() {
    if (!isLocked_) owner_->Select(emblem());
}

void SquadEmblemSelector::Select(int id) {
    // The new id is in place before the items ask for it. Choosing the same one again changes
    // nothing.
    if (std::exchange(selectedEmblem_, id) == id) return;
    for (const auto& item : items_) item->RefreshSelected();
}

void SquadEmblemSelector::Started() {
    for (int id = 1; id <= IconHost::SquadIconCount; ++id) {
        if (IconHost::IsSquadIconLocked(id)) continue;
        items_.emplace_back(&prefab->Copy(*content).Need<SquadEmblemItem>())->SetData(*this, id);
    }
    // Until now the id was -1, so no item was marked.
    if (!items_.empty()) Select(items_.front()->emblem());
}

} // namespace Olvex::Game
