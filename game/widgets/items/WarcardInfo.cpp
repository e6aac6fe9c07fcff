/*
 * Shows a warcard's picture, texts and frame, or a portrait if the card calls a player. SetData
 * stores the card first, because ShowIcon and ShowBackground read entity_, and then looks up the
 * figure that helps to decide between portrait and plain picture. The SoldierIconLoader and the
 * plain picture share one image, so the loader is disabled whenever the card's own sprite is used.
 */
#include "game/widgets/items/WarcardInfo.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;

namespace Olvex::Game {

namespace {

// The player whose figure the card shows. None for most ordinary cards and for unknown squad mates.
std::shared_ptr<UserData> FigureOn(const WarcardEntity* card, const std::shared_ptr<UserData>& holder) {
    if (dynamic_cast<const Buddy*>(card)) return holder ? holder : SaveGame::profile().player();
    const auto* buddy = dynamic_cast<const BuddyCardEntity*>(card);
    if (!buddy) return nullptr;
    if (holder) return buddy->FigureFor(false); // of other players' cards only the opponent's are shown
    if (buddy->userId() == SaveGame::profile().userId()) return SaveGame::profile().player();
    return LoadedSquad() ? LoadedSquad()->GetUser(buddy->userId()) : nullptr;
}

const Icon& FrameOf(WarcardType tier, bool large) {
    const Ref<Warcards> cards = Warcards::instance();
    if (tier == WarcardType::Bronze) return large ? cards->bigBronze : cards->smallBronze;
    if (tier == WarcardType::Gold) return large ? cards->bigGolden : cards->smallGolden;
    return large ? cards->bigSilver : cards->smallSilver;
}

} // namespace

WarcardEntity* WarcardInfo::entity() const { return entity_.get(); }

void WarcardInfo::SetData(WarcardEntity* card) {
    entity_ = card;
    const std::shared_ptr<UserData> figure = FigureOn(card, holder);
    ShowIcon(figure);
    if (name) name->setText(card ? card->uiName() : "???");
    // On another player's card that isn't ordinary, the title is the name of the player it calls,
    // and it is empty if he is unknown.
    if (name && holder && card && !card->isOrdinary()) name->setText(figure ? figure->shownName() : "");
    if (description) description->setText(card ? card->uiDesc() : "");
    if (card) ShowBackground();
}

// The loader is updated for ordinary cards, too. Otherwise it would show the portrait of the previous card again.
void WarcardInfo::ShowIcon(const std::shared_ptr<UserData>& figure) {
    auto* portrait = icon->Find<SoldierIconLoader>();
    const bool isPortrait = figure || (entity_ && !entity_->isOrdinary());
    if (portrait) {
        portrait->SetData(figure);
        portrait->setEnabled(isPortrait);
    }
    // A card that isn't ordinary stops here even without a known figure and doesn't fall back to
    // its own picture.
    if (isPortrait) return;
    icon->setSprite(entity_ ? entity_->GetIcon() : IconHost::instance()->unknown);
    // Without a figure, the loader's SetData may have hidden the image, so it has to be enabled
    // again here.
    icon->setEnabled(icon->sprite() != nullptr);
}

void WarcardInfo::ShowBackground() {
    const WarcardType tier = entity_->type;
    background->setColor(tier == WarcardType::Buddy ? Colors::Warcard.normal : Color::White);
    // Player cards keep the sprite that is already there. The tiers other than Bronze and Gold,
    // including Buddy, get the silver frame.
    if (tier != WarcardType::Player) background->setSprite(FrameOf(tier, description != nullptr).Load());
}

} // namespace Olvex::Game
