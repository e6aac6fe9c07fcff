/*
 * Draws one sector of the wheel, with the icon's enabled state itself recording whether there is a
 * cover.
 */
#include "game/hud/controls/CoverBlock.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"

namespace Olvex::Game {

// Has to run before the first call of setEmptyCover or setHasCover, since both read the colours
// through this reference.
void CoverBlock::Created() { properties_ = object().FindAbove<CoverBlockProperties>(); }

bool CoverBlock::hasCover() const { return icon->enabled(); }

void CoverBlock::setHasCover(bool has) {
    icon->setEnabled(has);
    setEmptyCover(emptyCover_);
}

void CoverBlock::setEmptyCover(bool empty) {
    emptyCover_ = empty;
    icon->setColor(empty ? properties_->iconEmptyCover : properties_->iconReservedCover);
}

void CoverBlock::setIsHighlighted(bool highlighted) {
    isHighlighted_ = highlighted;
    background->setEnabled(highlighted);
}

} // namespace Olvex::Game
