// What a player buys and is given, step by step through the screens, so that his game can be killed in the middle.
#pragma once

#include "tests/player/FirstHour.h"
#include "tests/soak/Book.h"

namespace Olvex::Soak {

class Deals {
public:
    Deals(Testing::TestGame& game, Testing::Player& player, Book& book)
        : player_(player), book_(book), hour_(game, player) {}

    // From the main page and back to it, one of them, by its number.
    void Make(uint32_t number, bool withService, const std::function<void()>& begins);
    void Finish(); // what the last run has shared with the service

private:
    struct Kind;

    void Begin(); // with all that he needs for it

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
