// Buys and receives things step by step through the screens, so that the game can be killed in the middle.
#pragma once

#include "tests/player/FirstHour.h"
#include "tests/soak/Book.h"

namespace Olvex::Soak {

class Deals {
public:
    Deals(Testing::TestGame& game, Testing::Player& player, Book& book)
        : player_(player), book_(book), hour_(game, player) {}

    // Makes the deal with this number. Starts and ends on the main page.
    void Make(uint32_t number, bool withService, const std::function<void()>& begins);
    void Finish(); // for deals that change the service, too: ends the one that the last run has begun

private:
    struct Kind;

    void Begin(); // saves what the player needs for the deal; from then on the game may be killed

    void BuyPack();
    void BuyBoxes();
    void BuyCash();
    void ClaimMegaReward();
    void ClaimAchievement();
    void FinishMissions();
    void FinishHeroicMissions();
    void FightRanked();
    void Craft();
    void TakeGift();
    void LendCards();

    void EndPack(const char* deal);
    void ClaimDay();
    void AcceptGift();
    void TakeBackCards();

    Testing::Player& player_;
    Book& book_;
    Testing::FirstHour hour_;
    std::function<void()> begins_;
};

} // namespace Olvex::Soak
