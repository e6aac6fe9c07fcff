// A test that goes through some screens and checks each of them. It runs in English, Persian, German and Arabic on
// screens of three shapes, and in every other language on a phone and a tablet. Besides English and Persian, ./test
// runs only German, which has the longest words, and Japanese, which has no spaces, on a phone; ./test --languages runs
// the others.
//
//     class ShopTour : public Tour {};
//     TOUR(ShopTour);
//
//     TEST_P(ShopTour, Offers) {
//         Engine::Scenes::Load("Menu");
//         player.Tap("Shop");
//         player.Look("Offers");
//     }
#pragma once

#include <gtest/gtest.h>

#include "framework/text/Language.h"
#include "tests/player/Player.h"

namespace Olvex::Testing {

struct Outing {
    Framework::Language language = Framework::Language::English;
    int width = 1280;
    int height = 720;
    Player::Hand hand = Player::Hand::Finger;

    static std::vector<Outing> All(); // only one with the sanitizers
};
void PrintTo(const Outing& outing, std::ostream* out); // for example "Persian_1024x768"

// Loads the game's content and has a screen and a player. For tests that need only one language and size.
class ScreenTest : public testing::Test {
protected:
    explicit ScreenTest(const Outing& outing = {});
    ~ScreenTest() override;
    void SetOut(const Outing& outing); // changes to another language and screen; only before anything is opened

    Player player;
};

class Tour : public testing::WithParamInterface<Outing>, public ScreenTest {
protected:
    Tour() : ScreenTest(GetParam()) {}
};

} // namespace Olvex::Testing

#define TOUR(Suite) INSTANTIATE_TEST_SUITE_P(Tour, Suite, testing::ValuesIn(Olvex::Testing::Outing::All()))
