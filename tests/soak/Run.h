// One run of the game in a process of its own, with a player who taps at random.
#pragma once

#include <set>

#include "tests/player/TestGame.h"
#include "tests/player/Wanderer.h"
#include "tests/soak/Bookkeeper.h"
#include "tests/soak/Deals.h"

namespace Olvex::Soak {

// What happens to a player.
struct Plan {
    int deeds = 2'000; // the number of taps, swipes and back keys
    int kills = 5;     // how often the game is killed and started again
    // For measuring the memory: the length of the run by the game's clock; such a game is never killed.
    double hours = 0;
    bool tells = false;  // writes each deed to the standard output
    std::string screens; // all players write the names of the screens that they have seen to this file
};

// What is kept of a player from one run to the next. It is plain data in shared memory, because most runs are killed
// and can't return anything.
struct Life {
    uint32_t seed = 1;
    int runs = 0;
    int kills = 0;
    int deeds = 0;
    int battles = 0;
    double seconds = 0; // by the game's clock, since the first start
    bool isInvaded = false;
    bool isOver = false;
    bool isWaiting = false; // whether a deal with the web service is open; then the next run starts at once

    int rank() const;
};

class Run {
public:
    Run(const Plan& plan, Life& life, Testing::Player& player, Testing::TestGame& game);

    // Plays until the player is killed, the game ends or all deeds are done. Throws at each fault, also if the last run
    // has caused it.
    void Play();
    void MeasureMemory();

private:
    // ---- Starts ----

    void Begin();  // the first run, with a prepared player
    void Return(); // a later run: the player must get in and still have everything that was saved

    // ---- What happens to him ----

    void Wander();
    void Win();
    void ChangeLine();
    void MendLine();
    void GoOn();        // goes to the main page, and from there to something else
    void OpenABattle(); // sometimes opens none

    // ---- His end ----

    void Die();
    void DieInADeal();
    void CloseFilm();
    void Kill();

    static std::string BookFile();
    void Watch(); // called after each frame

    void Note();
    double MemoryAfter(double hours);
    void KeepOpen();

    const Plan& plan_;
    Life& life_;
    Testing::Player& player_;
    Testing::TestGame& game_;
    Testing::Wanderer wanderer_;
    std::mt19937 chance_;
    const double start_;    // the value of Life::seconds at the start
    int deathAt_;           // the number of deeds after which the game is killed
    bool diesAgain_;        // whether the game is also killed while it starts
    double nextChange_ = 0; // when the connection changes next, by the player's clock
    bool isCut_ = false;
    bool isSlow_ = false;

    Bookkeeper keeper_;
    Book& book_ = keeper_.book;
    Deals deals_;
    int fuse_ = 0;      // frames until the game is killed; 0: it isn't
    bool aims_ = false; // whether the game is killed soon after a screen has named the next deal
    std::set<std::string> seen_;
};

} // namespace Olvex::Soak
