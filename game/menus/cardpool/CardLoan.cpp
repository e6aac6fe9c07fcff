#include "game/menus/cardpool/CardLoan.h"

#include "engine/base/Log.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/net/AccountCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/OpenDeal.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/WireTable.h"

namespace Olvex::Game {

using Engine::Routine;
using ServerEncoding::Encoder;

namespace {

constexpr OpenDeal Deal("LOAN");

int CountOf(const CardLoan::Donation& lent, uint8_t card) {
    return static_cast<int>(std::ranges::count(lent.donatedCards, card));
}

// Whether `rest` can result from `whole` by only taking cards out.
bool IsRestOf(const CardLoan::Donation& rest, const CardLoan::Donation& whole) {
    for (size_t i = 0; i < rest.donatedCards.size(); ++i) {
        if (rest.donatedCards[i] != 0 && rest.donatedCards[i] != whole.donatedCards[i]) return false;
    }
    return whole.donatedBuddy || !rest.donatedBuddy;
}

} // namespace

// ---- Terms ----

const ServerEncoding::WireTable& CardLoan::Terms::wireTable() {
    static const ServerEncoding::WireTableOf<Terms> table({
        {1, &Terms::time},
        {"BEFORE", &Terms::before},
        {"AFTER", &Terms::after},
    });
    return table;
}

bool CardLoan::Terms::isOwn() const { return before.userId == SaveGame::profile().userId(); }

// Whether the change has reached the service. In the meantime mates may have taken cards, and the lender may have
// changed his donation. In case of doubt the card belongs to the player.
bool CardLoan::Terms::HaveArrived(const Donation& now) const {
    if (!IsRestOf(after, before)) return !IsRestOf(now, before); // the change was to add cards
    for (const uint8_t card : before.donatedCards) {
        const bool isTaken = CountOf(after, card) < CountOf(before, card);
        if (isTaken && CountOf(now, card) > CountOf(after, card)) return false;
    }
    return after.donatedBuddy == before.donatedBuddy || !now.donatedBuddy;
}

// ---- Sending a change ----

CardLoan::CardLoan(std::string lenderId, Change change) : lenderId_(std::move(lenderId)), change_(std::move(change)) {}

Routine CardLoan::Run() {
    if (outcome_ == Outcome::Unknown) {
        co_await FindOut();
    } else {
        co_await Settle();
    }
    if (outcome_ == Outcome::Done || isAnyOpen()) co_return;
    ZubClient::GetWarcardData current(lenderId_);
    co_await Answered(current);
    co_await ZubClient::ActivateDevice::AskWhoseTurn(); // otherwise the card would be lost with this record
    if (!current.success() || !ZubClient::ActivateDevice::isOwnTurn()) co_return;
    const Donation& lent = current.result();
    terms_ = {lent, lent, Framework::UniversalTime::now().toBinary()};
    if (change_(terms_.after)) {
        co_await Send();
    } else {
        outcome_ = Outcome::Vain;
    }
}

Routine CardLoan::Send() {
    Deal.Note(Encoder::Encode(terms_));
    ZubClient::SaveWarcards call(terms_.after);
    co_await Answered(call);
    if (!call.success()) {
        outcome_ = Outcome::Unknown;
        co_await FindOut();
    } else if (call.result()) {
        Complete();
    } else {
        Drop();
    }
}

// ---- The result of a change ----

bool CardLoan::isAnyOpen() { return !Deal.Find().empty(); }
bool CardLoan::isOpen() const { return Deal.Find() == Encoder::Encode(terms_); }

Routine CardLoan::Settle() {
    const std::vector<uint8_t> note = Deal.Find();
    if (note.empty()) co_return;
    CardLoan last(Terms{});
    if (Engine::Log::Contain("reading an open loan", nullptr, [&] { last.terms_ = Encoder::Decode<Terms>(note); })) {
        co_await last.FindOut();
    } else {
        Deal.Close();
    }
}

Routine CardLoan::FindOut() {
    ZubClient::GetWarcardData current(terms_.before.userId);
    co_await Answered(current);
    if (!current.success() || !isOpen()) co_return; // another CardLoan may have resolved it meanwhile
    if (terms_.HaveArrived(current.result())) {
        Complete();
        terms_.after = current.result();
    } else {
        Drop();
    }
}

void CardLoan::Drop() {
    Deal.Close();
    outcome_ = Outcome::Failed;
}

void CardLoan::Complete() {
    ChangeHands();
    Deal.Complete();
    outcome_ = Outcome::Done;
}

void CardLoan::ChangeHands() const {
    for (const Engine::Ref<WarcardEntity>& card : Warcards::instance()->allCards()) {
        const int gained = CountOf(terms_.before, card->cardNumber()) - CountOf(terms_.after, card->cardNumber());
        if (gained != 0) card->setCount(std::max(card->count() + gained, 0));
    }
    const bool isFigureMoved = terms_.before.donatedBuddy != terms_.after.donatedBuddy;
    Profile& profile = SaveGame::profile();
    if (!terms_.isOwn()) {
        profile.lastCardWithdrawTimeL = terms_.time;
        BuddyCardEntity* card = isFigureMoved ? FreeBuddyCard() : nullptr;
        if (!card) return;
        card->setUserId(terms_.before.userId);
        card->setCount(1);
    } else if (isFigureMoved) {
        profile.playerInfo()->buddyCardDonateTime = terms_.time;
    }
}

// ---- Cards for squad mates' figures ----

bool CardLoan::IsFree(const BuddyCardEntity& card) { return card.count() < 1 && !Warcards::instance()->IsInDeck(card); }

BuddyCardEntity* CardLoan::FreeBuddyCard() {
    for (const Engine::Ref<BuddyCardEntity>& card : Warcards::instance()->buddyCards()) {
        if (IsFree(*card)) return card.get();
    }
    return nullptr;
}

} // namespace Olvex::Game
