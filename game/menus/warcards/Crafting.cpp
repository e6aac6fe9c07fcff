/*
 * Turns the cards in the craft slots into a new one of a higher tier, or of gold again, after a
 * wait, and gives out a random card at intervals. The slots and the start time are in the profile,
 * and the tab derives its whole state from them. Select and SlotSelect change the slots,
 * ResultClick starts the craft and, once the time is over, claims the result. After each of these
 * steps CheckResult brings buttons, timer and texts in line. RandomWarcard works apart from this,
 * with its own time in the profile.
 */
#include "game/menus/warcards/Crafting.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/warcards/Reveals.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::UniversalTime;

namespace {

constexpr int LastYearOfNoCraft = 3; // "no craft" is stored as the earliest date
// Together with the first craft, one claim makes at most 65 cards.
constexpr int MostExtraCrafts = 64;
constexpr float RareAbundance = 10; // the highest abundance of the cards that can result from three gold ones
constexpr float FreeBronzeChance = 0.65f;

// Negative once the time has passed.
float SecondsUntil(const DateTime& time) { return static_cast<float>((time - UniversalTime::now()).totalSeconds()); }

DateTime EndOfCraft() { return CraftWarcadsTab::GetCraftEndTime(SaveGame::profile().warcardCraftStartTime()); }
void SetCraftStart(const DateTime& time) { SaveGame::profile().playerInfo()->warcardCraftStartTime = time.toBinary(); }

// The same card may lie in several slots, up to the number of copies the player has.
int InSlots(const WarcardEntity& card) { return SaveGame::profile().GetCraftSlotCount(card.cardNumber()); }

WarcardEntity* CardInSlot(size_t index) {
    return Warcards::instance()->GetWarcard(SaveGame::profile().GetWarcardCraftSlot(index));
}

// Leaves out empty slots and lists a card once for each slot it is in. Craft and PossibleCrafts
// depend on these repetitions.
Warcards::Cards CardsInSlots() {
    Warcards::Cards cards;
    for (size_t i = 0; i < Profile::CraftSlots; ++i) {
        if (WarcardEntity* card = CardInSlot(i)) cards.push_back(card);
    }
    return cards;
}

// The first card speaks for all, because Select lets in only cards of the tier that is already
// there. None means that all slots are empty.
std::optional<WarcardType> TierInSlots() {
    const Warcards::Cards cards = CardsInSlots();
    if (cards.empty()) return std::nullopt;
    return cards.front()->type;
}

// Gold has no tier above it and gives gold again.
WarcardType ResultOf(WarcardType tier) { return tier == WarcardType::Bronze ? WarcardType::Silver : WarcardType::Gold; }

// With empty slots the card is compared with its own tier, so any card can be the first.
bool FitsIntoSlots(const WarcardEntity& card) {
    return TierInSlots().value_or(card.type) == card.type && SaveGame::profile().HasEmptyCraftSlot();
}

// How often the craft can be done with the player's copies. At least once, because he has already waited for it.
int PossibleCrafts() {
    // With 7 copies of a card in two slots and 4 of another in one, the limits are 65, 7 / 2 = 3
    // and 4, which gives 3. The divisor is at least 1, as the cards come from the slots.
    int crafts = 1 + MostExtraCrafts;
    for (const Ref<WarcardEntity>& card : CardsInSlots()) crafts = std::min(crafts, card->count() / InSlots(*card));
    return std::max(crafts, 1);
}

// Uses up the cards in the slots `times` times, and gives the player one new card for each time. None of them is a card
// from the slots.
Warcards::Cards Craft(WarcardType tier, int times) {
    // A card in two slots comes up twice here: with 7 copies and 3 crafts it goes to 4 and then to
    // 1. The lower limit matters when the one guaranteed craft finds too few copies.
    for (const Ref<WarcardEntity>& card : CardsInSlots()) card->setCount(std::max(card->count() - times, 0));
    const auto ignores = SaveGame::profile().GetWarcardCraftSlots();
    // Three gold cards give a gold one again, so the result is limited to the rarer ones. The
    // other tiers have no such limit.
    const float ceiling = tier == WarcardType::Gold ? RareAbundance : Warcards::AnyAbundance;
    Warcards::Cards crafted;
    for (int i = 0; i < times; ++i) {
        const Ref<WarcardEntity> card = Warcards::instance()->GetRandomWarcard(ResultOf(tier), ceiling, false, ignores);
        card->Add(1);
        GameEvents::RaiseWarcardCrafted(*card);
        crafted.push_back(card);
    }
    return crafted;
}

Ref<Sprite> FrameOfResult(std::optional<WarcardType> tier) {
    if (!tier) return IconHost::instance()->transparent;
    const Warcards& cards = *Warcards::instance();
    return (ResultOf(*tier) == WarcardType::Silver ? cards.smallSilver : cards.smallGolden).Load();
}

} // namespace

// True from the start of a craft until it is claimed, so also after its time is over. The slots
// can't be changed during all of this.
bool CraftWarcadsTab::isCraftingEnable() {
    return SaveGame::profile().warcardCraftStartTime().year() > LastYearOfNoCraft;
}

// The end is not stored but computed from the start each time. If isWorkEnable changes during a
// craft, the end of that craft moves as well.
DateTime CraftWarcadsTab::GetCraftEndTime(const DateTime& start) {
    if (SubscriptionCardEntity::isWorkEnable()) return start + TimeSpan::FromSeconds(1);
    return start + TimeSpan::FromHours(GameDatabase::instance()->warcardCraftInvertal);
}

// ---- Component steps ----

void CraftWarcadsTab::Enabled() {
    WarcardsView::Enabled();
    // Before the tab is initialized this is left to Started, which takes the same two steps.
    if (!isInitialized()) return;
    RefreshSlots();
    CheckResult();
}

void CraftWarcadsTab::Started() {
    WarcardsView::Started();
    RefreshSlots();
    CheckResult();
}

void CraftWarcadsTab::FrameStep() {
    WarcardsView::FrameStep();
    // CheckResult hides the timer when the time is over, so this happens once and not in every
    // later frame.
    if (timerObject->active() && craftTimer->elapsedTime() <= 0) CheckResult();
}

// ---- The list ----

const std::string& CraftWarcadsTab::GetAllWarcardsTitle() const { return Texts::AllUsableWarcards(); }
int CraftWarcadsTab::GetCandidate(const WarcardEntity& card) const { return InSlots(card) > 0 ? 0 : -1; }
bool CraftWarcadsTab::IsSelected(const WarcardItem& item) const { return item.entity() && InSlots(*item.entity()) > 0; }

void CraftWarcadsTab::UpdateContent() {
    WarcardsView::UpdateContent();
    // Has to follow the base class, which brings the list up to date first.
    for (WarcardItem* item : items()) CheckDisable(*item);
}

// When all slots are full, this disables the whole list. The number of copies doesn't count here;
// Select tests it.
void CraftWarcadsTab::CheckDisable(WarcardItem& item) const { item.setIsDisable(!FitsIntoSlots(*item.entity())); }

// ---- The slots ----

void CraftWarcadsTab::RefreshSlots() {
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->SetData(CardInSlot(i));
}

void CraftWarcadsTab::Select(WarcardItem& item) {
    const WarcardEntity& card = *Ref(item.entity());
    // A card with 2 copies that is already in two slots can't go into a third. FitsIntoSlots also
    // ensures that there is an empty slot for the next line to find.
    if (card.count() <= InSlots(card) || !FitsIntoSlots(card)) return;
    SetSlot(SaveGame::profile().GetFirstEmptyWarcardSlot(), card.cardNumber());
}

// Card number 0 stands for an empty slot, so this takes the card out.
void CraftWarcadsTab::SlotSelect(int index) { SetSlot(index, 0); }

void CraftWarcadsTab::SetSlot(int index, uint8_t cardId) {
    if (isCraftingEnable()) return;
    SaveGame::profile().SetWarcardCraftSlot(static_cast<size_t>(index), cardId);
    // The slots are in the profile now, and all three views are derived from them: the slot icons,
    // the result and the list, where other cards may have become selectable.
    RefreshSlots();
    CheckResult();
    UpdateContent();
}

// ---- The craft ----

void CraftWarcadsTab::ResultClickAssPossible() {
    // Remembered through the wait, until Claim uses it. It belongs to this tab and is not part of
    // the profile.
    craftAsPoss_ = true;
    ResultClick();
}

// Serves both ends of the craft: the first click starts it if all slots are filled, a later one
// claims it.
void CraftWarcadsTab::ResultClick() {
    if (isCraftingEnable()) return Claim();
    if (SaveGame::profile().HasEmptyCraftSlot()) return;
    SetCraftStart(UniversalTime::now());
    CheckResult();
}

void CraftWarcadsTab::Claim() {
    const std::optional<WarcardType> tier = TierInSlots();
    // A click before the end changes nothing, and craftAsPoss_ also stays set for the next one.
    if (!tier || UniversalTime::now() <= EndOfCraft()) return;
    // PossibleCrafts is worked out before Craft takes any copies, and both need the slots still
    // filled. The exchange clears the wish, so the next craft begins with a single card again.
    const Warcards::Cards crafted = Craft(*tier, std::exchange(craftAsPoss_, false) ? PossibleCrafts() : 1);
    // Writes to the profile directly, since SetSlot refuses any change while the craft is under
    // way.
    for (size_t i = 0; i < Profile::CraftSlots; ++i) SaveGame::profile().SetWarcardCraftSlot(i, 0);
    SetCraftStart({});

    craftedWarcard->ShowCards(this, Texts::CraftedWarcard(), crafted);
    RefreshSlots();
    CheckResult();
    UpdateContent();
    // Comes last, so that the used copies, the new cards, the empty slots and the cleared start
    // are saved together.
    GameSaver::SaveNow(true);
}

// Derives everything visible from the profile, so it can be called at any time and as often as
// needed. Of the three buttons, claim needs a finished craft, while the other two need full slots
// and no craft.
void CraftWarcadsTab::CheckResult() {
    const std::optional<WarcardType> tier = TierInSlots();
    if (!tier && isCraftingEnable()) SetCraftStart({}); // without cards in the slots there is nothing to craft
    const bool isUnderWay = isCraftingEnable();
    const bool canStart = !isUnderWay && !SaveGame::profile().HasEmptyCraftSlot();
    // Without a craft this is 0, which hides the timer below.
    const float secondsLeft = isUnderWay ? SecondsUntil(EndOfCraft()) : 0;

    resultSlot->setSprite(FrameOfResult(tier));
    arrowAnimation->setEnabled(isUnderWay || canStart);
    craftingMask->setActive(isUnderWay);
    craftButton->setActive(canStart);
    craftAsPossible->setActive(canStart && SubscriptionCardEntity::isWorkEnable());
    claimButton->setActive(isUnderWay && secondsLeft <= 0);
    timerObject->setActive(secondsLeft > 0);
    craftTimer->setElapsedTime(secondsLeft);

    if (!isUnderWay) return description->setText(Texts::InsertThreeSilverOrBronzeCards());
    const std::string& text = secondsLeft > 0 ? Texts::RandomWarcardCraftingInProgress() : Texts::YourCraftedWCIseady();
    // A craft under way implies a tier here, because one without cards was cancelled at the top.
    description->setText(NumberText::Format(text, TextFormat::GetWarcardType(ResultOf(*tier))));
}

// ---- RandomWarcard ----

void RandomWarcard::Created() { GameEvents::lookAgain.Add(this, &RandomWarcard::CheckAvailability); }

// While the card is available there is nothing to wait for, so the profile isn't read in each
// frame.
void RandomWarcard::FrameStep() {
    if (!isAvailable_ && timer->elapsedTime() <= 0) CheckAvailability();
}

void RandomWarcard::CheckAvailability() {
    const TimeSpan wait = TimeSpan::FromHours(GameDatabase::instance()->randomWarcardInvertal);
    // With an interval of 4 hours and the last card taken at 10:00, this is 3600 at 13:00 and
    // negative after 14:00.
    const float secondsLeft = SecondsUntil(SaveGame::profile().lastRandomWarcard() + wait);
    isAvailable_ = secondsLeft < 0;
    timer->object().setActive(!isAvailable_);
    button->setActive(isAvailable_);
    timer->setElapsedTime(secondsLeft);
}

void RandomWarcard::GetRandomWarcard() {
    // The card is not given here: GetCard is handed over as the callback for the video.
    if (isAvailable_) InterstitialUI::Watch(VideoPlace::RandomWarcard, this, &RandomWarcard::GetCard);
}

void RandomWarcard::GetCard() {
    // Bronze in 65 of 100 cases and silver in the rest; gold can't come up.
    const WarcardType tier = Random::value() < FreeBronzeChance ? WarcardType::Bronze : WarcardType::Silver;
    const Ref<WarcardEntity> card = Warcards::instance()->GetRandomWarcard(tier);
    card->Add(1);
    // Starts the next wait. It must be set before CheckAvailability, which reads it to hide the
    // button and show the timer.
    SaveGame::profile().lastRandomWarcardL = UniversalTime::now().toBinary();
    craftedWarcard->ShowCards(warcads.get(), Texts::RandomWarcard(), {card});
    CheckAvailability();
}

} // namespace Olvex::Game
