// All warcards: by tier, by chance, and in the deck that the player takes into battle.
#pragma once

#include <array>
#include <limits>
#include <span>
#include <vector>

#include "engine/objects/Object.h"
#include "framework/core/Singleton.h"
#include "game/battle/flow/cards/BuddyCards.h"

namespace Olvex::Game {

class WarcardDeckData;

struct CardPack {
    int count = 0;
    WarcardType primaryType = WarcardType::Bronze;
    WarcardType secondType = WarcardType::Bronze; // each other card is of this or the third tier, by equal chance
    WarcardType thirdType = WarcardType::Bronze;
    int primaryCount = 0; // cards that are sure to be of the primary tier
    Price price;
    Icon icon;

    std::string uiName() const;
};

class Warcards : public Entity, public Framework::Singleton<Warcards> {
public:
    using Cards = std::vector<Engine::Ref<WarcardEntity>>;
    using CardPack = Game::CardPack;

    static constexpr int ExecuteInterval = 8; // seconds between two cards of the player
    static constexpr int UnlockAtRank = 6;
    static constexpr int BuddyCardRefillTime = 24; // hours

    CardPack goldPack, silverPack, bronzePack;
    Icon bigBronze, bigSilver, bigGolden, smallBronze, smallSilver, smallGolden; // of the tiers

    // ---- The cards, in the order of their objects ----

    const Cards& allCards() const { return allCards_; }
    const Cards& GetCards(WarcardType tier) const; // all for the type Player
    const std::vector<Engine::Ref<BuddyCardEntity>>& buddyCards() const { return buddyCards_; }
    PlayerBuddyCardEntity* playerCard() const { return playerCard_.get(); }
    float maxAbundance() const { return maxAbundance_; }

    WarcardEntity* GetWarcard(uint8_t cardId) const; // none for 0 or an unknown id
    WarcardEntity* GetWarcard(WarcardNames cardId) const { return GetWarcard(static_cast<uint8_t>(cardId)); }
    template <class Card>
    Card* Get() const { // the first of a class, or none
        return object().FindBelow<Card>();
    }
    int GetWarcardCount(WarcardType tier) const; // how many the player has
    uint8_t GetFavoriteId() const; // the ordinary card that the player has played most; 0 before any is played

    void RefreshCards(); // sorts them again, and removes a second card of the same squad mate

    // ---- Draws ----

    static constexpr float AnyAbundance = std::numeric_limits<float>::max();

    // Draws a card, the common ones more often, or with `reverseAbundance` the rare ones. Cards above the ceiling are
    // left out, but it rises until three cards lie under it. Ignored cards are drawn only if there is no other. None
    // for a tier without cards.
    WarcardEntity* GetRandomWarcard(WarcardType tier, float ceiling = AnyAbundance, bool reverseAbundance = false,
                                    std::span<const uint8_t> ignores = {}) const;
    // Also draws the tier: five in ten cards are bronze, three silver.
    WarcardEntity* GetRandomWarcard(float ceiling = AnyAbundance, bool reverseAbundance = false,
                                    std::span<const uint8_t> ignores = {}) const;

    const CardPack& GetPack(WarcardType tier) const; // the bronze one if the tier is neither gold nor silver
    Cards OpenPack(const CardPack& pack);            // draws cards, rare ones more often, and gives them to the player

    // ---- The deck ----

    // The first three slots are always open. The last two are stored, but not used.
    static constexpr int DeckSlots = 8;
    static constexpr int VIPCardIndex = 3;       // open to a VIP
    static constexpr int ValuePackCardIndex = 4; // open with the value pack
    static constexpr int BuddyCardIndex = 5;

    WarcardEntity* GetDeckSlot(int slot) const; // throws OutOfRange for an unknown slot
    void SetDeckSlot(int slot, uint8_t cardId); // 0 empties it
    bool isDeckBuddycardEmpty() const { return !GetDeckSlot(BuddyCardIndex); }
    void SetDeckBuddycard(uint8_t cardId) { SetDeckSlot(BuddyCardIndex, cardId); }

    // These look only at the open slots, without the buddy's.
    static bool IsSlotOpen(int slot);
    int GetEmptyDeckSlot() const; // the first, or -1
    bool hasEmptyDeckSlot() const { return GetEmptyDeckSlot() >= 0; }
    int deckCount() const;
    bool hasAnyCardInDeck() const { return deckCount() > 0; }

    // These look at all slots.
    int GetDeckCount(uint8_t cardId) const;
    int GetDeckCount(const WarcardEntity& card) const { return GetDeckCount(card.cardNumber()); }
    bool IsInDeck(uint8_t cardId) const { return GetDeckCount(cardId) > 0; }
    bool IsInDeck(const WarcardEntity& card) const { return IsInDeck(card.cardNumber()); }
    void RemoveFromDeck(uint8_t cardId); // from the first slot that holds it
    void RemoveFromDeck(const WarcardEntity& card) { RemoveFromDeck(card.cardNumber()); }
    std::vector<uint8_t> GetDeckCopy() const; // without the empty slots

    // ---- The player's record ----

    int64_t GetDeckCode() const; // a byte for each slot, beginning with the lowest
    void UpdateDeck(int64_t deckCode);
    void SaveDeck(WarcardDeckData& owned) const; // the cards that the player has, in the deck or not
    void UpdateDeck(const WarcardDeckData& owned);

    void Created() override;
    void Started() override { RefreshCards(); }
    void FrameStep() override;

private:
    using Deck = std::array<uint8_t, DeckSlots>;

    void SortCards();
    void ClearRepeatedBuddies();
    WarcardEntity* Draw(const Cards& cards, float ceiling, bool reverseAbundance,
                        std::span<const uint8_t> ignores) const;
    WarcardEntity* DrawByWeight(const Cards& cards, bool reverseAbundance, std::span<const uint8_t> ignores) const;

    Deck LoadDeck() const;
    void StoreDeck(const Deck& deck);

    Cards allCards_;
    std::array<Cards, 4> tiers_; // by type, from bronze to the buddies
    std::vector<Engine::Ref<BuddyCardEntity>> buddyCards_;
    Engine::Ref<PlayerBuddyCardEntity> playerCard_;
    float maxAbundance_ = 100;

    int64_t preXp_ = 0;
    int preRank_ = 0;
};

} // namespace Olvex::Game
