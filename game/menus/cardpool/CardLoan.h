// Changes the warcards that a player lends to his squad: he adds cards or takes them back, or a squad mate takes one.
//
//     CardLoan loan(mate, [card](CardLoan::Donation& lent) { return TakeOut(lent, card); });
//     co_await loan.Run();
//     if (loan.outcome() == CardLoan::Outcome::Done) Show(card);
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/objects/Routine.h"
#include "game/net/OpenDeal.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Game {

class BuddyCardEntity;

// The service always replaces the whole donation, so the current one is read right before it is written. The player's
// own record changes only after the service has agreed, and then in a single save.
class CardLoan {
public:
    using Donation = Zub::Service::WarcardData;
    // Changes the current donation. Returns false if there is nothing left to change. Must capture values only.
    using Change = std::function<bool(Donation& lent)>;

    enum class Outcome {
        Failed, // nothing has changed
        // The change was sent, but not confirmed. It is settled before the next change, and when the menu opens.
        Unknown,
        Vain, // there was nothing to change
        Done
    };

    CardLoan(std::string lenderId, Change change);

    Engine::Routine Run(); // may be repeated until isOver()
    Outcome outcome() const { return outcome_; }
    bool isOver() const { return outcome_ == Outcome::Vain || outcome_ == Outcome::Done; }
    const Donation& donation() const { return terms_.after; } // as the service has it; valid once isOver()

    static Engine::Routine Settle(); // resolves the last change if its result is unknown
    static bool isAnyOpen();

    // Cards for the figures of squad mates. A card in the deck has a count of 0, but is still in use.
    static bool IsFree(const BuddyCardEntity& card);
    static BuddyCardEntity* FreeBuddyCard(); // none if the player already holds as many figures as he can

    static void ChangeHands(const OpenDeal::Terms& agreed); // gives and takes the cards in the player's own record

private:
    struct Terms {
        Donation before, after;
        int64_t time = 0;       // when the change was made, as DateTime's binary form
        bool isCertain = false; // false in notes of earlier versions; then nothing is taken from the player

        static const ServerEncoding::WireTable& wireTable();
    };

    std::string lenderId_;
    Change change_;
    Terms terms_;
    Outcome outcome_ = Outcome::Failed;
};

} // namespace Olvex::Game
