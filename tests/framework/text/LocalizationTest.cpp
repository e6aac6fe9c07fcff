// Tests the texts in the selected language.
#include "framework/text/Localization.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/sound/SoundClip.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Preferences.h"
#include "framework/core/sequences/Subtitle.h"
#include "framework/text/Dictionary.h"
#include "framework/text/LocalizedMaterial.h"
#include "tests/Allocations.h"

using namespace Olvex::Framework;
namespace Assets = Engine::Assets;
namespace Preferences = Engine::Preferences;
using Engine::Ref;

namespace {

// The keys are captured by value, so the function that fills the dictionary doesn't depend on the
// parameter's lifetime.
void RegisterDictionary(const std::string& name, std::vector<TextKey> keys) {
    Assets::Register<Dictionary>(name, [keys](Dictionary& dictionary) { dictionary.SetKeys(keys); });
}

// French, Persian and Arabic. The second dictionary of Arabic is missing.
void RegisterLanguages() {
    // "Empty" has an entry without text. A lookup gives the same result for it as for an unknown
    // key.
    RegisterDictionary("fr", {{"Yes", "Oui"}, {"Empty", ""}});
    // The same key has another text here, so a result tells which dictionary it came from.
    RegisterDictionary("fr items", {{"Yes", "item"}});
    RegisterDictionary("fa", {{"Yes", "بله"}});
    RegisterDictionary("ar", {{"Yes", "نعم"}});
    // French is listed twice to show that the supported languages name it once. Its first entry
    // alone gets fonts, and "Plain" has no id, so that it keeps the default.
    Assets::Register<Localization>("Localization", [](Localization& table) {
        table.languages = {{.language = Language::French, .dictionaries = {"fr", "fr items"}},
                           {.language = Language::Persian, .dictionaries = {"fa"}, .rightToLeft = true},
                           {.language = Language::Arabic, .dictionaries = {"ar", "missing"}, .rightToLeft = true},
                           {.language = Language::French}};
        table.languages[0].fonts = {{.name = "Title", .id = 3}, {.name = "Plain"}};
    });
}

// Records what a lookup returns at the very moment of the notification, and whether the follower
// had run by then. Both show the order of steps inside the language change.
class Listener : public Engine::Component {
public:
    std::string heard;
    void Hear() { heard = Localization::GetText("Yes") + (refreshed ? " refreshed" : ""); }
    // Static, because the follower is a lambda without captures and has no listener to write to.
    static inline bool refreshed = false;
};

} // namespace

TEST(Localization, FindsTextsInTheSelectedLanguage) {
    RegisterLanguages();
    // Nothing is saved yet, and Persian is selected although French stands first in the table. A
    // saved language that the table lacks leads to the first entry instead.
    EXPECT_EQ(Localization::selectedLanguage(), Language::Persian) << "at first";
    EXPECT_TRUE(Localization::isRightToLeft());
    EXPECT_EQ(Localization::GetText("Yes"), "بله");

    Localization::setSelectedLanguage(Language::French);
    EXPECT_FALSE(Localization::isRightToLeft());
    EXPECT_EQ(Localization::GetText("Yes"), "Oui");
    // Keys are matched by case, so "YES" isn't "Yes" and gives an empty text.
    EXPECT_EQ(Localization::GetText("YES"), "");
    EXPECT_EQ(Localization::GetText("Empty"), "");
    // The index of the dictionary is clamped to those the language has. With two of them, -3
    // becomes 0 and gives "Oui", while 7 becomes 1 and gives "item".
    EXPECT_EQ(Localization::GetText("Yes", -3), "Oui");
    EXPECT_EQ(Localization::GetText("Yes", 7), "item");
    EXPECT_EQ(Localization::GetFont(3)->name, "Title");
    // Fonts are found by id or by name. Names are matched by case too, so "plain" below finds
    // nothing.
    EXPECT_EQ(Localization::GetFont("Plain")->id, 0);
    EXPECT_FALSE(Localization::GetFont("plain"));
    EXPECT_EQ(Localization::GetSupportedLanguages(),
              (std::vector{Language::French, Language::Persian, Language::Arabic}));

    // Lookups must not allocate, since texts may be asked for often. The count is taken after
    // earlier lookups, so work done once at first use isn't included.
    const size_t before = allocations();
    for (int i = 0; i < 100; ++i) Localization::GetText("Yes");
    EXPECT_EQ(allocations(), before);

    Localization::setSelectedLanguage(Language::Arabic);
    // A missing dictionary keeps its place in the list. Index 1 gives an empty text and doesn't
    // fall back to the "ar" dictionary at index 0.
    EXPECT_EQ(Localization::GetText("Yes", 1), "") << "that dictionary is missing";
    // Arabic has no fonts, and those of French don't stand in for them.
    EXPECT_FALSE(Localization::GetFont(3));
}

TEST(Localization, RemembersTheLanguage) {
    RegisterLanguages();
    // The preference holds the number of the enum value and must be set before the language is
    // first read.
    Preferences::SetInt("SAVEDLNG", static_cast<int>(Language::Arabic));
    EXPECT_EQ(Localization::selectedLanguage(), Language::Arabic);
    Localization::setSelectedLanguage(Language::French);
    EXPECT_EQ(Preferences::GetInt("SAVEDLNG"), static_cast<int>(Language::French));

    // Korean isn't in the table. Such a request is logged and changes neither the selection nor
    // the saved preference.
    Localization::setSelectedLanguage(Language::Korean);
    EXPECT_EQ(Localization::selectedLanguage(), Language::French);
    EXPECT_EQ(Preferences::GetInt("SAVEDLNG"), static_cast<int>(Language::French));
    EXPECT_EQ(Engine::Log::recent().back().message, "Language 'Korean' not found");
}

TEST(Localization, TheFirstLanguageStandsInForOneThatIsNotThere) {
    RegisterLanguages();
    // No language in the table has this number. The first entry is used, and its number replaces
    // the saved one as soon as a text is looked up.
    Preferences::SetInt("SAVEDLNG", 42);
    EXPECT_EQ(Localization::GetText("Yes"), "Oui");
    EXPECT_EQ(Preferences::GetInt("SAVEDLNG"), static_cast<int>(Language::French));
}

TEST(Localization, TellsOfANewLanguageWhenAllFollowsIt) {
    RegisterLanguages();
    auto& listener = Engine::Object::Make("listener").Add<Listener>();
    Localization::languageChanged().Add(&listener, &Listener::Hear);
    Localization::SetFollower(Localization::Follower::RtlSlider, [] { Listener::refreshed = true; });
    // Selecting the current language again notifies no one, so the listener has heard nothing.
    Localization::setSelectedLanguage(Language::Persian);
    EXPECT_EQ(listener.heard, "") << "it was selected already";
    Localization::setSelectedLanguage(Language::French);
    // "Oui" shows that the new language is in place before listeners are called, and "refreshed"
    // that the follower ran before them. Listeners may rely on both.
    EXPECT_EQ(listener.heard, "Oui refreshed");
}

TEST(Localization, WithoutATableAllTextsAreEmpty) {
    EXPECT_EQ(Localization::GetText("Yes"), "");
    EXPECT_FALSE(Localization::isRightToLeft());
    EXPECT_FALSE(Localization::GetFont(0));
    EXPECT_TRUE(Localization::GetSupportedLanguages().empty());
    const Ref<Engine::SoundClip> clip = Assets::Create<Engine::SoundClip>();
    // Without a table the result still holds a value: the clip that was asked for, with no titles.
    const std::optional<AudioClipSubtitle> silent = Localization::GetSubtitle(clip, 0);
    ASSERT_TRUE(silent);
    EXPECT_EQ(silent->clip, clip);
    EXPECT_TRUE(silent->titles.empty());
    Localization::setSelectedLanguage(Language::English);
    EXPECT_EQ(Engine::Log::recent().back().message, "Language 'English' not found");
}

TEST(Dictionary, KeepsTheFirstOfEqualKeysAndAllOthers) {
    const Ref<Dictionary> dictionary = Assets::Create<Dictionary>();
    const Ref<Engine::SoundClip> clip = Assets::Create<Engine::SoundClip>();
    // The second "A" is dropped and its text ignored, but reading goes on, so "C" behind it is
    // still stored.
    dictionary->SetKeys({{"A", "first", "a letter"}, {"B", "b"}, {"A", "second"}, {"C", "c"}});
    dictionary->SetSubtitles({{nullptr, {}}, {clip, {{.titleKey = "A"}}}, {clip, {}}});
    EXPECT_EQ(Engine::Log::recent().size(), 2u);
    EXPECT_EQ(dictionary->GetValue("A"), "first");
    EXPECT_EQ(dictionary->GetComment("A"), "a letter");
    EXPECT_EQ(dictionary->GetValue("C"), "c");
    ASSERT_TRUE(dictionary->GetSubtitle(clip));
    // The clip was given twice, first with one title and then with none. One title means that the
    // first entry was kept.
    EXPECT_EQ(dictionary->GetSubtitle(clip)->titles.size(), 1u);

    dictionary->SetValue("B", "new");
    // SetValue changes keys that exist and adds none, so "D" stays unknown.
    dictionary->SetValue("D", "new");
    EXPECT_EQ(dictionary->GetValue("B"), "new");
    EXPECT_FALSE(dictionary->HasKey("D"));
    // SetKeys replaces the whole set, so an empty list clears the dictionary.
    dictionary->SetKeys({});
    EXPECT_FALSE(dictionary->HasKey("A"));
}

TEST(LocalizedMaterial, FollowsTheLanguage) {
    RegisterLanguages();
    const Ref<Engine::Material> own = Assets::Create<Engine::Material>();
    const Ref<Engine::Material> french = Assets::Create<Engine::Material>();
    Engine::Object& sign = Engine::Object::Make("sign");
    auto& renderer = sign.Add<Engine::MeshRenderer>();
    renderer.setMaterial(own);
    sign.Add<LocalizedMaterial>().materials = {{Language::French, french}};
    // Persian is selected and has no entry in the materials, so the renderer keeps its own one
    // after this frame. The later changes take effect without another frame.
    Engine::World::Current().RunFrame(0.1);
    EXPECT_EQ(renderer.material(), own);
    Localization::setSelectedLanguage(Language::French);
    EXPECT_EQ(renderer.material(), french);
    Localization::setSelectedLanguage(Language::Arabic);
    // Arabic has no entry either. The material that the renderer had at first comes back, so the
    // component must remember it while the French one is shown.
    EXPECT_EQ(renderer.material(), own);
}
