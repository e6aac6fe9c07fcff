/*
 * Puts the picture that belongs to a currency, unit type, rank, accolad or squad into the image on
 * the same object. A setter stores its value and, unless a rank or emblem is unchanged, fetches
 * the sprite in the same call. Most go through ShowOrHide, which accepts an object without an
 * image; unit types and ranks set the sprite directly and leave the image's enabled state alone.
 */
#include "game/widgets/icons/Icons.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "game/widgets/icons/IconHost.h"

using namespace Engine;

namespace Olvex::Game {

Image& HostedIcon::image() const { return object().Need<Image>(); }

void HostedIcon::ShowOrHide(const Ref<Sprite>& picture) const {
    auto* shown = Find<Image>();
    if (!shown) return;
    shown->setSprite(picture);
    shown->setEnabled(picture != nullptr);
}

void CurrencyIcon::setCurrency(CurrencyType currency) {
    currency_ = currency;
    ShowOrHide(IconHost::GetCurrencyIcon(currency));
}

void UnitTypeIcon::setUnitType(UnitCategory unitType) {
    unitType_ = unitType;
    image().setSprite(IconHost::GetUnitTypeIcon(unitType));
}

void RankIcon::setRank(int rank) {
    // With a maxRank of 50, for example, 0 becomes 1 and 80 becomes 50. Clamping comes before the
    // comparison, so 80 after 50 changes nothing. A new value of `high` has no effect either until
    // the rank differs.
    rank = std::max(1, std::min(rank, IconHost::maxRank()));
    if (std::exchange(rank_, rank) == rank) return;
    image().setSprite(high ? Assets::Load<Sprite>("Ranks/" + std::to_string(rank)) : IconHost::GetRankIcon(rank));
}

void AccoladIcon::setParameter(AccoladParameter parameter) {
    parameter_ = parameter;
    ShowOrHide(IconHost::GetAccoladIcon(static_cast<int>(parameter)));
}

bool AccoladIcon::isLoaded() const {
    const auto* shown = Find<Image>();
    return shown && shown->sprite();
}

void SquadIcon::setEmblem(int emblem) {
    if (std::exchange(emblem_, emblem) == emblem) return;
    ShowOrHide(emblem == Unknown ? IconHost::instance()->unknown : IconHost::GetSquadIcon(emblem));
}

void SquadIcon::Created() { image().setEnabled(image().sprite() != nullptr); }

void RegionIcon::Created() { image().setEnabled(false); }

} // namespace Olvex::Game
