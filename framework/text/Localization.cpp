/*
 * Keeps one table of languages, loads the dictionaries of the selected one and answers requests
 * for texts, subtitles and fonts from them. The first call of Instance loads the table, picks the
 * stored language and then its dictionaries. A change of language swaps the dictionaries, stores
 * the choice, updates the registered components and raises the event last. The table, the
 * followers and the event are shared by the whole program and have no locks.
 */
#include "framework/text/Localization.h"

#include "engine/base/Log.h"
#include "engine/canvas/text/Font.h"
#include "engine/sound/SoundClip.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Preferences.h"
#include "engine/text/NumberText.h"
#include "framework/core/sequences/Subtitle.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/text/Dictionary.h"
#include "framework/text/MissingTexts.h"

namespace Olvex::Framework {

namespace {

constexpr std::string_view SavedLanguageKey = "SAVEDLNG";

Engine::Ref<Localization> tableInUse;
// One place for each Follower, in the order of the enum. Places that nobody has registered stay
// null.
void (*followers[static_cast<size_t>(Localization::Follower::Count)])() = {};

Language SavedLanguage() {
    // Persian is the answer when nothing is stored yet.
    constexpr int first = static_cast<int>(Language::Persian);
    return static_cast<Language>(Engine::Preferences::GetInt(SavedLanguageKey, first));
}

void SaveLanguage(Language language) {
    // Nothing is written if Persian is chosen while nothing is stored, as SavedLanguage already
    // returns it. isLanguageRemembered then stays false until RememberLanguage is called, which
    // writes without this test.
    if (SavedLanguage() == language) return;
    Engine::Preferences::SetInt(SavedLanguageKey, static_cast<int>(language));
}

std::string NameOf(Language language) {
    const auto number = static_cast<size_t>(language);
    // The stored number may lie outside the enum. Then the number itself is the name, and a
    // negative one turns into a huge size_t and fails the test too.
    return number < std::size(LanguageNames) ? std::string(LanguageNames[number])
                                             : Engine::NumberText::ToText(static_cast<int>(language));
}

template <class Matches>
const Localization::FontData* FindFont(const Matches& matches) {
    const Localization::LanguageData* selected = Localization::Instance().selectedLanguageData();
    if (!selected) return nullptr;
    const auto found = std::find_if(selected->fonts.begin(), selected->fonts.end(), matches);
    // Points into the table's own list, so it holds only while that list isn't changed.
    return found == selected->fonts.end() ? nullptr : &*found;
}

} // namespace

Localization& Localization::Instance() {
    if (!tableInUse) [[unlikely]] {
        tableInUse = Engine::Assets::LoadOrCreate<Localization>("Localization");
        // Must run before LoadDictionaries, which reads the selected language. tableInUse is
        // already set, so a call of Instance from within these steps doesn't load the table again.
        tableInUse->SelectRemembered();
        tableInUse->LoadDictionaries();
    }
    return *tableInUse;
}

// ---- Texts ----

const std::string& Localization::GetText(std::string_view key, int dictionaryIndex) {
    static const std::string noText;
    const Dictionary* dictionary = Instance().GetDictionary(dictionaryIndex);
    const std::string& text = dictionary ? dictionary->GetValue(key) : noText;
    // An entry that exists with an empty value is reported like a missing one. An empty key is
    // not, so labels without a key stay quiet.
    if (text.empty() && !key.empty() && missingTextListener) missingTextListener(key);
    return text;
}

std::optional<AudioClipSubtitle> Localization::GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                                           int dictionaryIndex) {
    const Dictionary* dictionary = Instance().GetDictionary(dictionaryIndex);
    // The result tells two cases apart: without a dictionary the caller gets an entry that has
    // only the clip, but with a dictionary that lacks the clip it gets nothing.
    if (!dictionary) return AudioClipSubtitle{clip, {}};
    const AudioClipSubtitle* subtitle = dictionary->GetSubtitle(clip);
    return subtitle ? std::optional(*subtitle) : std::nullopt;
}

Dictionary* Localization::GetDictionary(int dictionaryIndex) const {
    if (dictionaries_.empty()) return nullptr;
    const int last = static_cast<int>(dictionaries_.size()) - 1;
    // With two dictionaries, index 5 returns the second and -1 the first. The empty list is
    // handled above, since clamp needs a lower limit that isn't above the upper one.
    return dictionaries_[static_cast<size_t>(std::clamp(dictionaryIndex, 0, last))].get();
}

void Localization::LoadDictionaries() {
    dictionaries_.clear();
    const LanguageData* selected = selectedLanguageData();
    if (!selected) return;
    for (const std::string& each : selected->dictionaries) {
        // The order of the names decides the indices, such as GeneralTexts = 0, so each result is
        // added without skipping one.
        dictionaries_.push_back(Engine::Assets::Load<Dictionary>(each));
    }
}

// ---- Languages ----

Engine::Event<>& Localization::languageChanged() {
    // Made at the first call, so it can be used whatever the order in which globals are set up.
    static Engine::Event<> event;
    return event;
}

size_t Localization::Find(Language language) const {
    const auto found = std::find_if(languages.begin(), languages.end(),
                                    [&](const LanguageData& each) { return each.language == language; });
    // Returns languages.size() if the language isn't in the table. selectedLanguageData reads such
    // an index as no selection.
    return static_cast<size_t>(found - languages.begin());
}

void Localization::SelectRemembered() {
    if (languages.empty()) return;
    selected_ = Find(SavedLanguage());
    if (selectedLanguageData()) return;
    // The stored language isn't in the table, so the first one takes its place and is stored as
    // well. With an empty table, selected_ keeps its starting value and nothing is stored.
    selected_ = 0;
    SaveLanguage(languages[0].language);
}

Language Localization::selectedLanguage() {
    const LanguageData* selected = Instance().selectedLanguageData();
    return selected ? selected->language : Language::English;
}

bool Localization::isLanguageRemembered() { return Engine::Preferences::Has(SavedLanguageKey); }

void Localization::RememberLanguage() {
    Engine::Preferences::SetInt(SavedLanguageKey, static_cast<int>(selectedLanguage()));
}

// A language that isn't in the table is logged and changes nothing, and selecting the present one
// ends early without a reload or an event.
void Localization::setSelectedLanguage(Language language) {
    Localization& table = Instance();
    const size_t found = table.Find(language);
    if (found == table.languages.size()) {
        Engine::Log::Warning("Language '" + NameOf(language) + "' not found");
        return;
    }
    if (language == selectedLanguage()) return;
    // Runs while dictionaries_ still lists the old language, because LoadDictionaries clears it.
    // References from GetText must not be used after this.
    for (const Engine::Ref<Dictionary>& each : table.dictionaries_) Engine::Assets::Unload(each);
    // Has to be set before LoadDictionaries, which loads whatever is selected.
    table.selected_ = found;
    SaveLanguage(language);
    table.LoadDictionaries();
    UpdateScene();
    languageChanged()();
}

bool Localization::isRightToLeft() {
    const LanguageData* selected = Instance().selectedLanguageData();
    return selected && selected->rightToLeft;
}

std::vector<Language> Localization::GetSupportedLanguages() {
    std::vector<Language> supported;
    for (const LanguageData& each : Instance().languages) {
        // A language that is listed twice in the table appears once, at its first place.
        if (!ArrayUtil::Contains(supported, each.language)) supported.push_back(each.language);
    }
    return supported;
}

const Localization::FontData* Localization::GetFont(int id) {
    return FindFont([&](const FontData& font) { return font.id == id; });
}

const Localization::FontData* Localization::GetFont(std::string_view name) {
    return FindFont([&](const FontData& font) { return font.name == name; });
}

// ---- Components that depend on the language ----

void Localization::SetFollower(Follower follower, void (*updateAll)()) {
    // Registering again just replaces the pointer, so components can do it each time they are
    // enabled.
    followers[static_cast<size_t>(follower)] = updateAll;
}

void Localization::UpdateScene() {
    for (void (*const updateAll)() : followers) {
        if (updateAll) updateAll();
    }
}

} // namespace Olvex::Framework
