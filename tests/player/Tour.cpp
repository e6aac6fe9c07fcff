/*
 * Lists the languages, screens and hands that tours run with, and sets up a test for one of them.
 * Outing::All makes the list, and PrintTo prints an entry, with a prefix if IsEveryday turns it
 * down. A ScreenTest registers the content before it applies its outing, and ends the world when
 * it is destroyed.
 */
#include "tests/player/Tour.h"

#include "content/Content.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "framework/text/Localization.h"

namespace Olvex::Testing {

namespace {

// Whether ./test runs these tours. All others run with ./test --languages.
bool IsEveryday(const Outing& outing) {
    switch (outing.language) {
        case Framework::Language::English:
        case Framework::Language::Persian:
            return true;
        case Framework::Language::German:
        case Framework::Language::Japanese:
            return outing.width == 1280;
        default:
            return false;
    }
}

} // namespace

std::vector<Outing> Outing::All() {
    using enum Framework::Language;
    using enum Player::Hand;
#ifdef __SANITIZE_ADDRESS__
    return {{Persian, 1024, 768, Finger}};
#else
    // English and Persian get all three shapes here, so the loop below skips them.
    std::vector<Outing> all{{English, 1280, 720, Finger}, {English, 1600, 720, Finger}, {English, 1024, 768, Mouse},
                            {Persian, 1280, 720, Mouse},  {Persian, 1600, 720, Finger}, {Persian, 1024, 768, Finger}};
    for (size_t i = 0; i < std::size(Framework::LanguageNames); ++i) {
        // The index becomes the language, so LanguageNames must keep the order of the enum. With
        // 10 names the list has 6 + 8 * 2 + 2 = 24 outings.
        const auto language = static_cast<Framework::Language>(i);
        if (language == English || language == Persian) continue;
        all.push_back({language, 1280, 720, Finger});
        all.push_back({language, 1024, 768, Finger});
    }
    for (const Framework::Language language : {German, Arabic}) all.push_back({language, 1600, 720, Finger});
    return all;
#endif
}

void PrintTo(const Outing& outing, std::ostream* out) {
    // German at 1280 gives German_1280x720, but at 1024 OnDemand_German_1024x768.
    if (!IsEveryday(outing)) *out << "OnDemand_";
    *out << Framework::LanguageNames[static_cast<size_t>(outing.language)] << "_" << outing.width << "x"
         << outing.height;
}

ScreenTest::ScreenTest(const Outing& outing) {
    Content::Register();
    SetOut(outing);
}

void ScreenTest::SetOut(const Outing& outing) {
    player.hand = outing.hand;
    Engine::Display::SetSize(outing.width, outing.height);
    Framework::Localization::setSelectedLanguage(outing.language);
}

ScreenTest::~ScreenTest() { Engine::World::Current().End(); }

} // namespace Olvex::Testing
