/*
 * Changes the cards a lender has donated and moves the player's own cards to match. Run reads the
 * current donation, lets change_ edit a copy and strikes a deal with both states as its terms.
 * ChangeHands, which was given to that deal, works out from the difference what the player gains
 * or gives. The deal is shared by all loans, so Run first settles one that is still open.
 */
#include "game/menus/cardpool/CardLoan.h"

#include "framework/core/UniversalTime.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/WireTable.h"

namespace Olvex::Game {

using Engine::Routine;
using ServerEncoding::Encoder;

namespace {

// The list holds a number once per copy: in {3, 3, 5} card 3 counts 2.
int CountOf(const CardLoan::Donation& lent, uint8_t card) {
    return static_cast<int>(std::ranges::count(lent.donatedCards, card));
}

const OpenDeal Deal("LOAN", CardLoan::ChangeHands);

} // namespace

// ---- Terms ----

const ServerEncoding::WireTable& CardLoan::Terms::wireTable() {
    // Run encodes and ChangeHands decodes by these keys, so terms written under a changed key
    // would no longer match.
    static const ServerEncoding::WireTableOf<Terms> table({
        {1, &Terms::time},
        {2, &Terms::isCertain},
        {"BEFORE", &Terms::before},
        {"AFTER", &Terms::after},
    });
    return table;
}

// ---- Changing the donation ----

CardLoan::CardLoan(std::string lenderId, Change change) : lenderId_(std::move(lenderId)), change_(std::move(change)) {}

Routine CardLoan::Run() {
    co_await Settle();
    if (isAnyOpen()) co_return;
    // An earlier Run may have ended without a clear answer. If settling shows that it went
    // through, the change must not be made a second time.
    if (outcome_ == Outcome::Unknown && Deal.wasDone()) outcome_ = Outcome::Done;
    if (isOver()) co_return;
    ZubClient::GetWarcardData current(lenderId_);
    co_await Answered(current);
    if (!current.success()) co_return;
    const Donation& lent = current.result();
    // Both states start equal; change_ then edits only the second.
    terms_ = {lent, lent, Framework::UniversalTime::now().toBinary(), true};
    // Nothing to change, so nothing is sent.
    if (!change_(terms_.after)) {
        outcome_ = Outcome::Vain;
        co_return;
    }
    const auto call = std::make_shared<ZubClient::SaveWarcards>(terms_.after);
    co_await Deal.Strike(call, Encoder::Encode(terms_));
    // An open deal comes first, because the call's result says nothing final until then.
    outcome_ = isAnyOpen() ? Outcome::Unknown : call->result() ? Outcome::Done : Outcome::Failed;
}

bool CardLoan::isAnyOpen() { return Deal.isOpen(); }
Routine CardLoan::Settle() { return Deal.Settle(); }

void CardLoan::ChangeHands(const OpenDeal::Terms& agreed) {
    const auto terms = Encoder::Decode<Terms>(agreed);
    for (const Engine::Ref<WarcardEntity>& card : Warcards::instance()->allCards()) {
        // If the donation goes from two copies of a card to one, the player gains 1; from one to
        // two gives -1, which is taken from him only when the terms are certain.
        const int gained = CountOf(terms.before, card->cardNumber()) - CountOf(terms.after, card->cardNumber());
        if (gained > 0 || (gained < 0 && terms.isCertain)) card->setCount(std::max(card->count() + gained, 0));
    }
    const bool isFigureMoved = terms.before.donatedBuddy != terms.after.donatedBuddy;
    Profile& profile = SaveGame::profile();
    // Someone else's donation: the player has withdrawn cards, and a figure that moved takes a
    // free card under the lender's id.
    if (terms.before.userId != profile.userId()) {
        profile.lastCardWithdrawTimeL = terms.time;
        BuddyCardEntity* card = isFigureMoved ? FreeBuddyCard() : nullptr;
        if (!card) return;
        card->setUserId(terms.before.userId);
        card->setCount(1);
    } else if (isFigureMoved) {
        profile.playerInfo()->buddyCardDonateTime = terms.time;
    }
}

// ---- Cards for squad mates' figures ----

bool CardLoan::IsFree(const BuddyCardEntity& card) { return card.count() < 1 && !Warcards::instance()->IsInDeck(card); }

// Null if each card is in use or in the deck.
BuddyCardEntity* CardLoan::FreeBuddyCard() {
    for (const Engine::Ref<BuddyCardEntity>& card : Warcards::instance()->buddyCards()) {
        if (IsFree(*card)) return card.get();
    }
    return nullptr;
}

} // namespace Olvex::Game
