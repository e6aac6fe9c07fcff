// Reads the screens of the running game, and keeps the book.
#pragma once

#include <set>

#include "tests/soak/Book.h"

namespace Olvex::Soak {

class Bookkeeper {
public:
    explicit Bookkeeper(bool tells) : tells_(tells) {}

    Book book; // what the last run has left in it, or nothing

    void Look(); // after each frame. Throws when the game has begun with something else than the book allows

    bool hasBegun() const { return hasBegun_; }
    const Holdings& found() const { return found_; } // with what the game has begun

private:
    void Compare(const Holdings& now);
    void ReadGifts();
    void ReadBoxes(const Holdings& now);

    const bool tells_; // each change on the standard output
    bool hasBegun_ = false;
    Holdings found_;
    Holdings last_;        // after the last frame
    double lastSave_ = -1; // as the time that he had played by then
    std::set<int> read_;   // dialogs that are still open
};

} // namespace Olvex::Soak
