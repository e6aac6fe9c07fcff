// Reads the screens of the running game, and keeps the book up to date.
#pragma once

#include <set>

#include "tests/soak/Book.h"

namespace Olvex::Soak {

class Bookkeeper {
public:
    explicit Bookkeeper(bool tells) : tells_(tells) {}

    Book book; // continues the book of the last run; empty in the first one

    void Look(); // call it after each frame; throws if the game has started with something that the book doesn't allow

    bool hasBegun() const { return hasBegun_; }
    const Holdings& found() const { return found_; } // what the game had at its start

private:
    void Compare(const Holdings& now);
    void ReadGifts();
    void ReadBoxes(const Holdings& now);

    const bool tells_; // whether each change is written to the standard output
    bool hasBegun_ = false;
    Holdings found_;
    Holdings last_;        // what the player had after the last frame
    double lastSave_ = -1; // his playing time at the last save; it changes only when the game saves
    std::set<int> read_;   // the ids of open dialogs whose gifts are in the book
};

} // namespace Olvex::Soak
