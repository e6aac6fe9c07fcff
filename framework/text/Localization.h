// The languages of the game, and its texts in the one that is selected.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/storage/Asset.h"
#include "framework/text/Language.h"

namespace Engine {
class Font;
class SoundClip;
} // namespace Engine

namespace Olvex::Framework {

class Dictionary;
struct AudioClipSubtitle;

// The game's table is the asset "Localization". Main thread only.
class Localization : public Engine::Asset {
public:
    static Localization& Instance(); // an empty one when the game has none

    // ---- Texts ----

    // The dictionaries that every language has, in this order.
    static constexpr int GeneralTexts = 0;
    static constexpr int ItemTexts = 1;
    static constexpr int HintTexts = 2;

    // Empty when there is none. It stands until the language is switched.
    static const std::string& GetText(std::string_view key, int dictionaryIndex = GeneralTexts);
    // None for a clip without subtitles; without a dictionary, those of a clip that says nothing.
    static std::optional<AudioClipSubtitle> GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                                        int dictionaryIndex);
    // Places before the first and after the last give the first and the last.
    Dictionary* GetDictionary(int dictionaryIndex) const;

    // ---- Languages ----

    // Persian at first. To select another one loads its texts, refreshes the scene, and is remembered.
    static Language selectedLanguage();
    static void setSelectedLanguage(Language language);
    static bool isLanguageRemembered();
    static void RememberLanguage();            // the selected one, also when it is still the first
    static Engine::Event<>& languageChanged(); // all of that is done

    static bool isRightToLeft();
    static std::vector<Language> GetSupportedLanguages();

    // ---- What follows the language in a scene ----

    // Refreshed in this order.
    enum class Follower : uint8_t {
        LocalizedMaterial,
        LocalizedChildAlignmentLayoutGroup,
        LocalizedImage,
        LocalizedText,
        LocalizedTextAlignment,
        LocalizedTransform,
        RtlTransform,
        RtlRotationScale,
        InOutTransform,
        RtlImageFill,
        RtlImage,
        DynamicTextFontSize,
        DynamicLayoutGroupSpace,
        DynamicPreferredSize,
        DynamicLayoutGroupPadding,
        RtlSlider,
        Count
    };
    // Each class says how all of it in the scene is refreshed, at the latest when its first component comes alive.
    static void SetFollower(Follower follower, void (*updateAll)());
    static void UpdateScene(); // also when the screen has changed its size

    // ---- The table ----

    struct FontData {
        std::string name; // by name or id a text asks for it
        int id = 0;
        Engine::Ref<Engine::Font> font;
        float scale = 0.2f; // of texts that don't fit their box, against a tenth of the screen's width and height
        int maxFontSize = 160;
        float lineSpacing = 1;
    };
    struct LanguageData {
        Language language{};
        std::vector<std::string> dictionaries; // their assets
        std::vector<FontData> fonts;
        bool rightToLeft = false;
    };

    std::vector<LanguageData> languages; // the first one stands in for a remembered language that is not here

    // Of the selected language; none when there is no such font.
    static const FontData* GetFont(int id);
    static const FontData* GetFont(std::string_view name);

    const LanguageData* selectedLanguageData() const {
        return selected_ < languages.size() ? &languages[selected_] : nullptr;
    }

private:
    size_t Find(Language language) const;
    void SelectRemembered();
    void LoadDictionaries();

    size_t selected_ = SIZE_MAX; // place in `languages`
    std::vector<Engine::Ref<Dictionary>> dictionaries_;
};

} // namespace Olvex::Framework
