/*
 * Holds all warcards, draws random ones, and keeps the player's deck. Created collects the cards,
 * and SortCards divides them into the tiers from which the draws choose; FrameStep sorts again
 * when the rank changes. The deck has no copy in memory: its methods load it from two stored
 * integers, and those that change it write the whole deck back. SaveDeck and UpdateDeck carry the
 * cards, their counts and the buddies' owners to the player's record and back.
 */
#include "game/battle/flow/cards/Warcards.h"

#include <bit>

#include "engine/base/Log.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Ref;

namespace {

static_assert(std::endian::native == std::endian::little, "the first slot is the lowest byte of the deck's code");

constexpr std::string_view DeckKeys[] = {"DP1", "DP2"}; // four slots each
using DeckHalves = std::array<int32_t, std::size(DeckKeys)>;

constexpr size_t FewestToDrawFrom = 3;
// Raises the ceiling in Draw, and also keeps the commonest card's weight above 0 in a reversed
// draw.
constexpr float AbundanceStep = 5;

bool IsIgnored(const WarcardEntity& card, std::span<const uint8_t> ignores) {
    return std::ranges::count(ignores, card.cardNumber()) > 0;
}

// Throws before the deck is touched, so a wrong slot leaves the stored deck unchanged.
size_t IndexOfSlot(int slot) {
    if (slot < 0 || slot >= Warcards::DeckSlots) throw Engine::OutOfRange("the deck has no such slot");
    return static_cast<size_t>(slot);
}

} // namespace

void Warcards::Created() {
    Entity::Created();
    Claim(*this);
    for (WarcardEntity* card : object().FindAllBelow<WarcardEntity>()) allCards_.push_back(card);
    SortCards(); // not only in Started: the player's record may be loaded before that
}

void Warcards::FrameStep() {
    if (!SaveGame::myInstance() || !SaveGame::myInstance()->activeProfile()) return;
    const int64_t xp = SaveGame::profile().player()->xp();
    // The rank is looked up only when the experience has changed, which spares most frames the
    // work.
    if (std::exchange(preXp_, xp) == xp) return;
    const int rank = GameDatabase::instance()->rank();
    if (std::exchange(preRank_, rank) != rank) RefreshCards();
}

// ---- The cards ----

void Warcards::RefreshCards() {
    // Must come first, since it rebuilds the list of buddies that the next step goes through.
    SortCards();
    ClearRepeatedBuddies();
}

void Warcards::SortCards() {
    // Everything is built anew, because this runs at creation, at the start and after each change
    // of rank; otherwise cards would be listed twice.
    maxAbundance_ = 0;
    tiers_ = {};
    buddyCards_.clear();
    for (const Ref<WarcardEntity>& card : allCards_) {
        // Taken over all cards, buddies and the player's card included, so the draws of every tier
        // measure against the same maximum.
        maxAbundance_ = std::max(maxAbundance_, static_cast<float>(card->abundance));
        if (card->type == WarcardType::Player) {
            playerCard_ = dynamic_cast<PlayerBuddyCardEntity*>(card.get());
            // The player's card has no tier, and `at` would throw for its type.
            continue;
        }
        tiers_.at(static_cast<size_t>(card->type)).push_back(card);
        if (card->type == WarcardType::Buddy) buddyCards_.push_back(&dynamic_cast<BuddyCardEntity&>(*card));
    }
}

void Warcards::ClearRepeatedBuddies() {
    std::vector<std::string> owners; // of the cards that the player has
    for (const Ref<BuddyCardEntity>& card : buddyCards_) {
        // A card loses its owner if an earlier card that the player has belongs to the same one.
        // Cards with a count of 0 don't enter the list, so they take no owner away from a later
        // card.
        if (std::ranges::count(owners, card->userId()) > 0) card->setUserId("");
        if (card->count() > 0) owners.push_back(card->userId());
    }
}

const Warcards::Cards& Warcards::GetCards(WarcardType tier) const {
    const auto index = static_cast<size_t>(tier);
    return index < tiers_.size() ? tiers_[index] : allCards_;
}

WarcardEntity* Warcards::GetWarcard(uint8_t cardId) const {
    // 0 marks an empty slot of the deck, so it must never find a card.
    if (cardId == 0) return nullptr;
    const auto found = std::ranges::find(allCards_, cardId, &WarcardEntity::cardNumber);
    return found == allCards_.end() ? nullptr : found->get();
}

int Warcards::GetWarcardCount(WarcardType tier) const {
    // Without this, GetCards would return all cards for such a type, and the sum would cover every
    // tier.
    if (static_cast<size_t>(tier) >= tiers_.size()) return 0;
    int sum = 0;
    for (const Ref<WarcardEntity>& card : GetCards(tier)) sum += card->count();
    return sum;
}

uint8_t Warcards::GetFavoriteId() const {
    uint8_t favorite = 0;
    int most = 0;
    for (const Ref<WarcardEntity>& card : allCards_) {
        const int played = card->isOrdinary() ? card->executeCount() : 0;
        // In a tie the earlier card wins: of the counts 4, 9 and 9, the second card is the
        // favorite.
        if (played <= most) continue;
        most = played;
        favorite = card->cardNumber();
    }
    return favorite;
}

// ---- Draws ----

WarcardEntity* Warcards::GetRandomWarcard(float ceiling, bool reverseAbundance,
                                          std::span<const uint8_t> ignores) const {
    const float chance = Engine::Random::value();
    const WarcardType tier = chance < 0.5f   ? WarcardType::Bronze
                             : chance < 0.8f ? WarcardType::Silver
                                             : WarcardType::Gold;
    return GetRandomWarcard(tier, ceiling, reverseAbundance, ignores);
}

WarcardEntity* Warcards::GetRandomWarcard(WarcardType tier, float ceiling, bool reverseAbundance,
                                          std::span<const uint8_t> ignores) const {
    if (tier == WarcardType::Buddy) Engine::Log::Error("Invalid WarcardType, can not generate random buddy warcard!");
    // All other types, buddies included, fall back to bronze.
    const bool isAboveBronze = tier == WarcardType::Silver || tier == WarcardType::Gold;
    return Draw(GetCards(isAboveBronze ? tier : WarcardType::Bronze), ceiling, reverseAbundance, ignores);
}

WarcardEntity* Warcards::Draw(const Cards& cards, float ceiling, bool reverseAbundance,
                              std::span<const uint8_t> ignores) const {
    // For abundances 10, 20, 25 and 40 and a ceiling of 12, the ceiling rises over 17 and 22 to
    // 27, where three cards lie under it. AnyAbundance is above the maximum, so the loop is
    // skipped and the whole tier takes part.
    for (ceiling = std::max(ceiling, 0.0f); ceiling <= maxAbundance_; ceiling += AbundanceStep) {
        Cards rare;
        for (const Ref<WarcardEntity>& card : cards) {
            if (static_cast<float>(card->abundance) <= ceiling && !IsIgnored(*card, ignores)) rare.push_back(card);
        }
        if (rare.size() >= FewestToDrawFrom) return DrawByWeight(rare, reverseAbundance, ignores);
    }
    return DrawByWeight(cards, reverseAbundance, ignores);
}

WarcardEntity* Warcards::DrawByWeight(const Cards& cards, bool reverseAbundance,
                                      std::span<const uint8_t> ignores) const {
    if (cards.empty()) return nullptr;
    std::vector<float> weights;
    for (const Ref<WarcardEntity>& card : cards) {
        const auto abundance = static_cast<float>(card->abundance);
        // With a maximum of 100, a card of abundance 90 weighs 15 in reverse, and one of 10 weighs
        // 95.
        const float weight = reverseAbundance ? maxAbundance_ + AbundanceStep - abundance : abundance;
        // Ignored cards get weight 0 instead of being left out, since the index drawn from the
        // weights must fit `cards`.
        weights.push_back(IsIgnored(*card, ignores) ? 0 : weight);
    }
    return cards[static_cast<size_t>(Framework::Utility::RandomByChance(weights))].get();
}

const CardPack& Warcards::GetPack(WarcardType tier) const {
    if (tier == WarcardType::Gold) return goldPack;
    return tier == WarcardType::Silver ? silverPack : bronzePack;
}

Warcards::Cards Warcards::OpenPack(const CardPack& pack) {
    Cards cards;
    for (int i = 0; i < pack.count; ++i) {
        WarcardType tier = pack.primaryType;
        // In a pack of five with a `primaryCount` of 2, the first two cards are of the primary
        // tier, and each of the other three is decided by its own toss.
        if (i >= pack.primaryCount) tier = Engine::Random::value() < 0.5f ? pack.secondType : pack.thirdType;
        if (WarcardEntity* card = GetRandomWarcard(tier, AnyAbundance, true)) cards.push_back(card);
    }
    // A card drawn twice is added twice. One that is already at its maximum count stays in the
    // result, though its count doesn't grow.
    for (const Ref<WarcardEntity>& card : cards) card->Add(1);
    return cards;
}

std::string Warcards::CardPack::uiName() const {
    const std::string& tier = primaryType == WarcardType::Gold     ? Texts::GoldenWC()
                              : primaryType == WarcardType::Silver ? Texts::Silver()
                                                                   : Texts::Bronze();
    return Engine::NumberText::Format(Texts::CardPackName(), tier);
}

// ---- The deck ----

// The deck is stored only in the database's attributes, so it changes when another economy is loaded.
Warcards::Deck Warcards::LoadDeck() const {
    // The lowest byte of the first integer is slot 0: a value of 519, which is 2 * 256 + 7, puts
    // card 7 in slot 0 and card 2 in slot 1.
    auto deck = std::bit_cast<Deck>(DeckHalves{GetAttributeAsInt(DeckKeys[0], 0), GetAttributeAsInt(DeckKeys[1], 0)});
    for (uint8_t& cardId : deck) {
        // An id without a card reads as an empty slot, and the next method that stores the loaded
        // deck drops it for good.
        if (!GetWarcard(cardId)) cardId = 0;
    }
    return deck;
}

void Warcards::StoreDeck(const Deck& deck) {
    const auto halves = std::bit_cast<DeckHalves>(deck);
    for (size_t i = 0; i < halves.size(); ++i) SetAttribute(DeckKeys[i], halves[i]);
}

WarcardEntity* Warcards::GetDeckSlot(int slot) const { return GetWarcard(LoadDeck()[IndexOfSlot(slot)]); }

void Warcards::SetDeckSlot(int slot, uint8_t cardId) {
    Deck deck = LoadDeck();
    deck[IndexOfSlot(slot)] = cardId;
    StoreDeck(deck);
}

bool Warcards::IsSlotOpen(int slot) {
    if (slot == VIPCardIndex) return SaveGame::profile().playerInfo()->vip().enable();
    if (slot == ValuePackCardIndex) return ValuePackEntity::instance() && ValuePackEntity::instance()->isBought();
    // Slots 0 to 2 are open. The buddy's slot and those after it count as closed here, which keeps
    // them out of deckCount and GetEmptyDeckSlot.
    return slot < VIPCardIndex;
}

int Warcards::GetEmptyDeckSlot() const {
    const Deck deck = LoadDeck();
    for (int slot = 0; slot < DeckSlots; ++slot) {
        if (deck[IndexOfSlot(slot)] == 0 && IsSlotOpen(slot)) return slot;
    }
    return -1;
}

int Warcards::deckCount() const {
    const Deck deck = LoadDeck();
    int count = 0;
    // A card in a slot that has closed, such as the VIP's, stays stored but isn't counted.
    for (int slot = 0; slot < DeckSlots; ++slot) count += deck[IndexOfSlot(slot)] != 0 && IsSlotOpen(slot);
    return count;
}

// For 0 this gives the number of empty slots.
int Warcards::GetDeckCount(uint8_t cardId) const { return static_cast<int>(std::ranges::count(LoadDeck(), cardId)); }

void Warcards::RemoveFromDeck(uint8_t cardId) {
    Deck deck = LoadDeck();
    // Only the first copy goes; another slot with the same card keeps it.
    if (const auto found = std::ranges::find(deck, cardId); found != deck.end()) *found = 0;
    StoreDeck(deck);
}

std::vector<uint8_t> Warcards::GetDeckCopy() const {
    std::vector<uint8_t> cardIds;
    std::ranges::remove_copy(LoadDeck(), std::back_inserter(cardIds), 0);
    return cardIds;
}

// ---- The player's record ----

int64_t Warcards::GetDeckCode() const { return std::bit_cast<int64_t>(LoadDeck()); }

void Warcards::UpdateDeck(int64_t deckCode) { StoreDeck(std::bit_cast<Deck>(deckCode)); }

void Warcards::SaveDeck(WarcardDeckData& owned) const {
    std::vector<uint8_t> cardIds;
    std::vector<uint8_t> counts;
    for (const Ref<WarcardEntity>& card : allCards_) {
        // `warcards` and `cardsCount` run in parallel, so both lists skip the same cards.
        if (!card->isOrdinary() || card->count() == 0) continue;
        cardIds.push_back(card->cardNumber());
        counts.push_back(CappedByte(card->count()));
    }
    std::vector<std::string> owners;
    for (const Ref<BuddyCardEntity>& card : buddyCards_) {
        // Each buddy card gets an entry, even an empty one, because UpdateDeck finds the owners by
        // position. A buddy in the deck has a count of 0, so the deck is asked too, or his owner
        // would be lost.
        owners.push_back(card->count() > 0 || IsInDeck(*card) ? card->userId() : "");
    }

    owned.warcards = std::move(cardIds);
    owned.cardsCount = std::move(counts);
    owned.buddyCards = std::move(owners);
    owned.SetDirty();
}

void Warcards::UpdateDeck(const WarcardDeckData& owned) {
    // If the two lists differ in length, the counts stay as they are, but the buddies are still
    // read.
    if (owned.warcards().size() == owned.cardsCount().size()) {
        for (const Ref<WarcardEntity>& card : allCards_) {
            if (card->isOrdinary()) card->setCount(owned.GetCount(card->cardNumber()));
        }
    }
    // A buddy card with an owner counts as one card, unless it lies in the deck.
    for (size_t i = 0; i < buddyCards_.size(); ++i) {
        const std::string owner = i < owned.buddyCards().size() ? owned.buddyCards()[i] : "";
        buddyCards_[i]->setUserId(owner);
        // Depends on the deck as it is stored now, so a new deck code must be set before this
        // method is called.
        buddyCards_[i]->setCount(owner.empty() || IsInDeck(*buddyCards_[i]) ? 0 : 1);
    }
}

} // namespace Olvex::Game
