/*
 * One card hands a side cards from the other side's deck, and the other puts dummies at covers.
 * Copycat records both decks when a battle starts and later picks from copies of those records, so
 * what is played in between doesn't change the choice. Decoy gathers covers from the back to the
 * front with random numbers that both devices share, cuts the list to three and spawns a dummy at
 * each.
 */
#include "game/battle/flow/cards/DeceptionCards.h"

#include "engine/objects/Scene.h"
#include "framework/core/values/ArrayUtil.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/net/SharedChance.h"
#include "game/state/player/UserData.h"
#include "game/state/player/WarcardDeckData.h"

namespace Olvex::Game {

using Framework::ArrayUtil::TakeAny;

namespace {

constexpr int MostCopies = 2;
constexpr size_t MostDecoys = 3;
constexpr int CoverTries = 10;
constexpr float Aside = 1;         // metres from a cover that may be taken
constexpr int DrawsOfACover = 100; // random numbers for each cover, more than all searches need

std::vector<Cover*> OpenCovers(bool player, CoverPosition position) {
    // Against a computer the host may offer covers further off. Between two devices the visible
    // ones are filtered here by their ai and position.
    if (!BattleManager::isMultiplayer()) return CoverHost::GetVisiblesOrFurther(player, {position});
    std::vector<Cover*> all;
    for (const Engine::Ref<Cover>& cover : CoverHost::GetVisibles(player)) {
        if (cover->ai == AIType::Default && cover->CheckPosition(position)) all.push_back(cover.get());
    }
    return all;
}

// Towards the middle of the field, where no wall is.
Engine::Vector3 PlaceOfDecoy(const Cover& cover) {
    const Engine::Vector3 place = cover.place().position();
    // In multiplayer a cover at x = 3 gets its dummy at x = 2, and one at x = -3 at x = -2.
    return BattleManager::isMultiplayer() ? place + Engine::Vector3::Left * std::copysign(Aside, place.x) : place;
}

} // namespace

// ---- Copies ----

void Copycat::Created() {
    WarcardEntity::Created();
    GameEvents::battleStarted.Add(this, &Copycat::RecordDecks);
}

void Copycat::RecordDecks() {
    const std::shared_ptr<UserData>& opponent = GameBoard::opponent();
    if (!opponent) return;
    playerDeck_ = Warcards::instance()->GetDeckCopy();
    opponentDeck_ = opponent->warcardDeck() ? opponent->warcardDeck()->warcards() : std::vector<uint8_t>();
    // Zeros are no cards here. They go before the test for an empty deck, so a deck of nothing but
    // zeros falls back to the player's.
    std::erase(opponentDeck_, 0);
    if (opponentDeck_.empty()) opponentDeck_ = playerDeck_;
}

void Copycat::DoTheJob(bool player, float) {
    if (!GameBoard::opponent()) return;
    player ? CopyForPlayer() : CopyForOpponent();
}

void Copycat::CopyForPlayer() const {
    Warcards& cards = *Warcards::instance();
    // A copy, because TakeAny removes what it picks. The record stays whole for the next use of
    // the card.
    std::vector<uint8_t> left = opponentDeck_;
    int copied = 0;
    // Ends after two cards, or sooner when the record or the free slots run out.
    for (; copied < MostCopies && !left.empty() && cards.hasEmptyDeckSlot(); ++copied) {
        cards.SetDeckSlot(cards.GetEmptyDeckSlot(), TakeAny(left));
    }
    if (copied > 0) GameEvents::RaiseWarcardDeckChanged();
}

void Copycat::CopyForOpponent() const {
    const auto& deck = GameBoard::opponent()->warcardDeck();
    std::vector<uint8_t> left = playerDeck_;
    for (int copied = 0; deck && copied < MostCopies && !left.empty(); ++copied) deck->Add(TakeAny(left));
}

// ---- Decoys ----

// The searches are independent, so two decoys may get the same cover.
void Decoy::DoTheJob(bool player, float power) {
    const SharedChance chance = DrawFor(player);
    std::vector<Cover*> covers;
    for (const CoverPosition position : {CoverPosition::Back, CoverPosition::Middle, CoverPosition::Front}) {
        if (covers.size() >= MostDecoys) break;
        std::ranges::copy(FindCovers(player, position, chance), std::back_inserter(covers));
    }
    // Two covers at the back and three in the middle make five, of which the first three stay, so
    // those further back win.
    covers.resize(std::min(covers.size(), MostDecoys));
    for (const Cover* cover : covers) Spawn(*cover, TagOfSide(player), power);
}

std::vector<Cover*> Decoy::FindCovers(bool player, CoverPosition position, const SharedChance& chance) {
    std::vector<Cover*> found;
    const std::vector<Cover*> all = OpenCovers(player, position);
    for (int tried = 0; tried < CoverTries && found.size() < MostDecoys && !all.empty(); ++tried) {
        // A position of value 1 has the draws 10 to 19. In its try 4, the cover with id 7 uses
        // random number 7 * 100 + 14 = 714. The number hangs on the cover and not on its place in
        // the list, so it is the same on both devices even where their lists differ.
        const int draw = static_cast<int>(position) * CoverTries + tried;
        // Each try chooses from the full list and may hit a cover already found. That try is then
        // lost, so ten tries can yield fewer than three.
        std::vector<Cover*> left = all;
        Cover* cover = chance.TakeAny(left, [draw](const Cover* each) { return each->coverId * DrawsOfACover + draw; });
        if (std::ranges::count(found, cover) == 0) found.push_back(cover);
    }
    return found;
}

void Decoy::Spawn(const Cover& cover, const char* tag, float power) const {
    Engine::Object& figure = Engine::Templates::at(decoyPrefab).Copy(PlaceOfDecoy(cover), cover.actorRotation());
    figure.setTag(tag);
    auto& decoy = figure.Need<DecoyActor>();
    decoy.AutoDestroy(static_cast<float>(duration.Lerp(power)));
    ShowSign(&decoy);
}

} // namespace Olvex::Game
