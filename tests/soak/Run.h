// One run of the game, in a process of its own, played by somebody who doesn't look.
#pragma once

#include <set>

#include "tests/player/TestGame.h"
#include "tests/player/Wanderer.h"
#include "tests/soak/Bookkeeper.h"
#include "tests/soak/Deals.h"

namespace Olvex::Soak {

// What a player is to go through.
struct Plan {
    int deeds = 2'000;   // taps, strokes, back keys
    int kills = 5;       // of his game, each followed by another start
    double hours = 0;    // of the game's time, for who isn't killed but has his memory measured
    bool tells = false;  // each deed
    std::string screens; // the file in which all players note what they have seen
};

// What is known of him from one run to the next. It is plain data, since most runs end without a word.
struct Life {
    uint32_t seed = 1;
    int runs = 0;
    int kills = 0;
    int deeds = 0;
    int battles = 0;
    double seconds = 0; // of the game's time, since his first start
    bool isInvaded = false;
    bool isOver = false;
    bool isWaiting = false; // for what the web service has yet to give him: he comes back at once

    int rank() const;
};

class Run {
public:
    Run(const Plan& plan, Life& life, Testing::Player& player, Testing::TestGame& game);

    void Play(); // until he is killed, the game ends or all is done. Each fault throws, also in the next
    void MeasureMemory();

private:
    // ---- Starts ----

    void Begin();  // as a prepared player
    void Return(); // after a run that has ended anyhow: he must get in, and have all that was saved

    // ---- What happens to him ----

    void Wander();
    void Win();
    void ChangeLine();
    void MendLine();
    void GoOn();        // home, and from there to something else
    void OpenABattle(); // or nothing

    // ---- His end ----

    void Die();
    void DieInADeal();
    void CloseFilm();
    void Kill();

    static std::string BookFile();
    void Watch(); // after each frame

    void Note();
    double MemoryAfter(double hours);
    void KeepOpen();

    const Plan& plan_;
    Life& life_;
    Testing::Player& player_;
    Testing::TestGame& game_;
    Testing::Wanderer wanderer_;
    std::mt19937 chance_;
    const double start_;    // as the life's seconds
    int deathAt_;           // by its deeds
    bool diesAgain_;        // while he starts
    double nextChange_ = 0; // of the line, by the player's clock
    bool isCut_ = false;
    bool isSlow_ = false;

    Bookkeeper keeper_;
    Book& book_ = keeper_.book;
    Deals deals_;
    int fuse_ = 0;      // frames until he is killed; 0: nothing burns
    bool aims_ = false; // at what a deal will have named
    std::set<std::string> seen_;
};

} // namespace Olvex::Soak
