// A test that walks screens and looks at each: in English and Persian on screens of three shapes, and in each other
// language on one. Of those ./test runs German, which has the longest words, and Japanese, which has no spaces;
// ./test --languages runs the others.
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

    static std::vector<Outing> All(); // under the sanitizers only one
};
void PrintTo(const Outing& outing, std::ostream* out); // "Persian_1024x768"

// The game's content, a screen and a player: for a test that needs only one language and size.
class ScreenTest : public testing::Test {
protected:
    explicit ScreenTest(const Outing& outing = {});
    ~ScreenTest() override;
    void SetOut(const Outing& outing); // another one, before anything is opened

    Player player;
};

class Tour : public testing::WithParamInterface<Outing>, public ScreenTest {
protected:
    Tour() : ScreenTest(GetParam()) {}
};

} // namespace Olvex::Testing

#define TOUR(Suite) INSTANTIATE_TEST_SUITE_P(Tour, Suite, testing::ValuesIn(Olvex::Testing::Outing::All()))
