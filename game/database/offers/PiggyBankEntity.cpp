/*
 * Collects gold from won ranked battles up to the capacity of the current level's store package,
 * and empties itself if it stays full too long. No timer watches the deadline: CheckReset applies
 * it, and AddGold, IsFull and TimeLeftToReset call that first, so even these queries can change
 * the stored gold. Bought pays the gold out, empties the bank and raises the count.
 */
#include "game/database/offers/PiggyBankEntity.h"

#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/state/StoredDate.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::DateTime;
using Engine::TimeSpan;
using Framework::UniversalTime;

namespace {

constexpr std::string_view GoldsKey = "GS";
constexpr std::string_view FullSinceKey = "ST";

TimeSpan TimeLeft(const DateTime& fullSince) {
    return TimeSpan::FromHours(PiggyBankEntity::PurchaseTimeHours) - (UniversalTime::now() - fullSince);
}

const MyIAPMarketDefinition::CurrencyOffer& PackageOf(int level) {
    return MyIAPMarketDefinition::GetPackage(MyIAPMarketDefinition::PiggyBankId(level));
}

void Show(int gold) { MainMenu::current->ShowTransaction(CurrencyType::Gold, gold, Texts::BreakPiggyBank()); }

} // namespace

void PiggyBankEntity::Created() {
    Entity::Created();
    // Only an instance whose Claim succeeds listens, so a second one does not add gold for the
    // same battle.
    if (Claim(*this)) GameEvents::battleResult.Add(this, &PiggyBankEntity::OnBattleResult);
}

int PiggyBankEntity::capcacity() const { return PackageOf(level()).credits; }
int PiggyBankEntity::price() const { return PackageOf(level()).price; }

// ---- Filling ----

int PiggyBankEntity::golds() const { return GetAttributeAsInt(GoldsKey, 0); }
void PiggyBankEntity::setGolds(int golds) { SetAttribute(GoldsKey, golds); }

float PiggyBankEntity::fillPercent() const {
    // The capacity is 0 when the store has no package for this level.
    return capcacity() > 0 ? static_cast<float>(golds()) / static_cast<float>(capcacity()) : 0;
}

bool PiggyBankEntity::WasRankedBattleWon() {
    const GameBoard* board = GameBoard::instance();
    return board && board->battleStatus == BattleStatus::Normal && board->results.isLocalPlayerWon &&
           BattleManager::gameMode == GameMode::RankedBattle;
}

void PiggyBankEntity::OnBattleResult() {
    // Below the unlock rank every result, won or lost, sets the same amount: 60 of a capacity of
    // 100.
    if (GameDatabase::instance()->rank() < UnlockAtRank) return setGolds(capcacity() * 3 / 5);
    if (WasRankedBattleWon()) AddGold(step());
}

void PiggyBankEntity::AddGold(int gold) {
    CheckReset();
    const int room = capcacity() - golds();
    // A bank that is already full returns here, before MarkFull, so further wins do not postpone
    // its deadline.
    if (room <= 0) return;
    setGolds(golds() + std::min(gold, room));
    // With room for 5, a gift of 8 adds 5 and starts the deadline.
    if (gold >= room) MarkFull();
}

// ---- The day after which a full one is emptied ----

int64_t PiggyBankEntity::fullSince() const { return GetAttributeAsLong(FullSinceKey, 0); }

void PiggyBankEntity::MarkFull() { SetAttribute(FullSinceKey, UniversalTime::now().toBinary()); }

void PiggyBankEntity::CheckReset() {
    if (const std::optional<DateTime> since = ReadDate(fullSince()); since && !IsAheadOfClock(*since)) {
        if (TimeLeft(*since) < TimeSpan()) Empty();
    } else if (golds() >= capcacity()) {
        // A full bank without a usable date, or with one ahead of the clock, gets its whole time
        // again from now; otherwise it would have no deadline to meet.
        MarkFull();
    }
}

void PiggyBankEntity::Empty() {
    setGolds(0);
    SetAttribute(FullSinceKey, 0);
}

bool PiggyBankEntity::IsFull() {
    CheckReset();
    return golds() >= capcacity();
}

int PiggyBankEntity::TimeLeftToReset() {
    CheckReset();
    const std::optional<DateTime> since = ReadDate(fullSince());
    // The value -1 means that no deadline is running.
    return since ? Engine::Round::TowardsZero(TimeLeft(*since).totalSeconds()) : -1;
}

// ---- Breaking ----

int PiggyBankEntity::Bought(bool forMe) {
    // Read before Empty sets it to 0.
    const int gold = golds();
    if (forMe) database()->AddCurrency(CurrencyType::Gold, gold, GameDatabase::CurrencyChangeType::Purchase);
    Empty();
    // The count stops at MaxLevel - 1, so the last level can be bought repeatedly.
    setCount(std::min(count() + 1, MaxLevel - 1));
    if (forMe) ShowTransaction(gold);
    return gold;
}

void PiggyBankEntity::ShowTransaction(int gold) {
    if (MainMenu::current) return Show(gold);
    Start(ShowInMenu(gold));
}

// Looks every five seconds until the menu exists and shows no dialog. The gold is passed along
// because the bank is already empty by then.
Engine::Routine PiggyBankEntity::ShowInMenu(int gold) {
    while (!MainMenu::current || MainMenu::current->isDialogOpen()) co_await Engine::Seconds(5);
    Show(gold);
}

// ---- The player's record ----

PiggyBankState PiggyBankEntity::GetState() const {
    PiggyBankState state;
    state.level = CappedByte(level());
    state.golds = golds();
    return state;
}

void PiggyBankEntity::SetState(const PiggyBankState& state, int64_t fullSince) {
    setGolds(std::max(state.golds(), 0));
    // Levels in the record start at 1, the count at 0.
    setCount(state.level() - 1);
    SetAttribute(FullSinceKey, fullSince);
}

} // namespace Olvex::Game
