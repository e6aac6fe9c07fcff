// A book beside the game: what its next start may have, whenever it is killed.
//
// The player has what he had at the last save, or after any frame since. A deal counts as a whole: as long as a screen
// has only named its price and its goods, the next start has both or neither; once it has said that they are paid and
// given, the next save has both.
//
//     book.Name("Gold pack", {{"gold", -100}, {"cards", 5}});
//     player.Tap("Buy");
//     player.WaitUntil(isPackOpen, "the pack is open");
//     book.Confirm();
#pragma once

#include <optional>
#include <vector>

#include "tests/soak/Holdings.h"

namespace Olvex::Soak {

class Book {
public:
    void Open(const Holdings& found); // with what a start has
    bool isOpen() const { return !possible_.empty(); }
    std::string FaultIn(const Holdings& found) const; // empty when the next start may have that

    void Look(const Holdings& now, bool hasSaved); // after each frame

    // ---- Deals, one at a time ----

    // Or more of the one that is under way. A sum that no screen names beforehand is as the game pays it out.
    void Name(std::string deal, const Amounts& change, std::vector<std::string> unnamed = {});
    void Confirm();
    bool isDealing() const { return deal_.has_value(); } // until the game has all of it

    const Holdings& due() const { return deal_ ? deal_->after : possible_.back(); } // when it is over

    // The web service has a part in it, so that it may take the next start, too. It is over when that is said.
    void Share(std::string deal, const Amounts& change);
    bool isSharing() const { return deal_ && deal_->isShared; }
    const std::string& deal() const { return deal_->name; }
    void EndShared(const Holdings& now); // throws if he hasn't just what was named

    // ---- Between two runs ----

    void Write(const std::string& file) const;
    void Read(const std::string& file);

private:
    struct Deal {
        std::string name;
        Holdings after;
        std::vector<std::string> unnamed;
        bool isShared = false;
        bool isConfirmed = false;
        bool mustBeSaved = false; // by the next save: the screen has said so in an earlier frame
    };

    std::vector<Holdings> possible_; // oldest first. The last is what he has, but for the deal
    std::optional<Deal> deal_;
    std::string lastDeal_ = "his arrival";
};

} // namespace Olvex::Soak
