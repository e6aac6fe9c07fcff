// olvex-soak keeps this book beside the game. It knows what the player may have after the next start, whenever the game
// is killed.
//
//     book.Name("Gold pack", {{"gold", -100}, {"cards", 5}});
//     player.Tap("Buy");
//     player.WaitUntil(isPackOpen, "the pack is open");
//     book.Confirm();
//
// The next start may find what the player had at the last save or after any frame since then. A deal changes the book
// as a whole. While a screen has only named the price and the goods, the next start must find both or neither. After
// the screen has confirmed the deal, the next save must contain both.
#pragma once

#include <optional>
#include <vector>

#include "tests/soak/Holdings.h"

namespace Olvex::Soak {

class Book {
public:
    void Open(const Holdings& found); // begins with what the game has found at its start
    bool isOpen() const { return !possible_.empty(); }
    std::string FaultIn(const Holdings& found) const; // empty if the next start may find this

    void Look(const Holdings& now, bool hasSaved); // call it after each frame

    // ---- Deals, one at a time ----

    // Begins a deal, or adds to the present one. `unnamed` are the sums that no screen names beforehand; there the book
    // accepts what the game pays.
    void Name(std::string deal, const Amounts& change, std::vector<std::string> unnamed = {});
    void Confirm();
    bool isDealing() const { return deal_.has_value(); } // until the game has carried out the whole deal

    // What the player has after the deal.
    const Holdings& due() const { return deal_ ? deal_->after : possible_.back(); }

    // Begins a deal in which the web service takes part, so it may be finished only after the next start. It lasts
    // until EndShared.
    void Share(std::string deal, const Amounts& change);
    bool isSharing() const { return deal_ && deal_->isShared; }
    const std::string& deal() const { return deal_->name; }
    void EndShared(const Holdings& now); // throws if the player hasn't exactly what the deal promised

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
        bool mustBeSaved = false; // the screen confirmed the deal in an earlier frame, so the next save must contain it
    };

    std::vector<Holdings> possible_; // from the oldest to the present one, without the open deal
    std::optional<Deal> deal_;
    std::string lastDeal_ = "his arrival";
};

} // namespace Olvex::Soak
