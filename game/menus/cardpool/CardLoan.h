// One change of what a player lends his squad: he puts cards in or takes them back, or a mate takes one.
//
//     CardLoan loan(mate, [card](CardLoan::Donation& lent) { return TakeOut(lent, card); });
//     co_await loan.Run();
//     if (loan.outcome() == CardLoan::Outcome::Done) Show(card);
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/objects/Routine.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Game {

class BuddyCardEntity;

// The service replaces the whole donation, so it is read right before it is written. Until the service has agreed, the
// player's record has the cards as before; then they change hands in one save.
class CardLoan {
public:
    using Donation = Zub::Service::WarcardData;
    // Is given the donation as it is by now, and says whether there is still something to change. It holds values.
    using Change = std::function<bool(Donation& lent)>;

    enum class Outcome {
        Failed,  // all is as before
        Unknown, // it was sent, and no answer came. It is settled before the next one, and when the menu opens
        Vain,    // there was nothing to change
        Done
    };

    CardLoan(std::string lenderId, Change change);

    Engine::Routine Run(); // may be repeated until it is done
    Outcome outcome() const { return outcome_; }
    bool isOver() const { return outcome_ == Outcome::Vain || outcome_ == Outcome::Done; }
    const Donation& donation() const { return terms_.after; } // as the service has it, once it is done or was in vain

    static Engine::Routine Settle(); // the last one, if its end is unknown
    static bool isAnyOpen();

    // The cards for mates' figures. One in the deck is not counted, but held all the same.
    static bool IsFree(const BuddyCardEntity& card);
    static BuddyCardEntity* FreeBuddyCard(); // none: the player holds as many figures as he can

private:
    struct Terms {
        Donation before, after;
        int64_t time = 0; // a date's binary form

        bool isOwn() const;
        bool HaveArrived(const Donation& now) const;

        static const ServerEncoding::WireTable& wireTable();
    };

    explicit CardLoan(Terms terms) : terms_(std::move(terms)), outcome_(Outcome::Unknown) {}

    Engine::Routine Send();
    Engine::Routine FindOut();
    void Complete();
    void Drop();
    void ChangeHands() const;
    bool isOpen() const;

    std::string lenderId_;
    Change change_;
    Terms terms_;
    Outcome outcome_ = Outcome::Failed;
};

} // namespace Olvex::Game
