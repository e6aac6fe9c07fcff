// Manages the selected language and its texts.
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

// The list of languages is the asset "Localization". Only for the main thread.
class Localization : public Engine::Asset {
public:
    static Localization& Instance(); // an empty one if the asset is missing

    // ---- Texts ----

    // Indices of the dictionaries that each language has.
    static constexpr int GeneralTexts = 0;
    static constexpr int ItemTexts = 1;
    static constexpr int HintTexts = 2;

    // Empty if there is no such text. The reference is valid until the language changes.
    static const std::string& GetText(std::string_view key, int dictionaryIndex = GeneralTexts);
    // None if the clip has no subtitles. Without a dictionary, returns an entry without lines.
    static std::optional<AudioClipSubtitle> GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip,
                                                        int dictionaryIndex);
    // An index that is too small or too large returns the first or the last dictionary.
    Dictionary* GetDictionary(int dictionaryIndex) const;

    // ---- Languages ----

    // Persian, until another one is selected. Selecting one loads its texts, updates the scene and stores the choice.
    static Language selectedLanguage();
    static void setSelectedLanguage(Language language);
    static bool isLanguageRemembered();
    static void RememberLanguage();            // stores the present language even if the player never chose one
    static Engine::Event<>& languageChanged(); // raised after texts and scene are updated

    static bool isRightToLeft();
    static std::vector<Language> GetSupportedLanguages();

    // ---- Components that depend on the language ----

    // After a change of language, the components are updated in this order.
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
    // Each class registers a function that updates all its components in the scene, before the first of them is used.
    static void SetFollower(Follower follower, void (*updateAll)());
    static void UpdateScene(); // also called when the screen's size has changed

    // ---- The table ----

    struct FontData {
        std::string name; // texts refer to the font by its name or id
        int id = 0;
        Engine::Ref<Engine::Font> font;
        float scale = 0.2f; // for labels without bestFit: size relative to a tenth of the screen's width plus height
        int maxFontSize = 160;
        float lineSpacing = 1;
    };
    struct LanguageData {
        Language language{};
        std::vector<std::string> dictionaries; // the names of their assets
        std::vector<FontData> fonts;
        bool rightToLeft = false;
    };

    std::vector<LanguageData> languages; // the first one is used if the stored language isn't supported

    // From the selected language; none if there is no such font.
    static const FontData* GetFont(int id);
    static const FontData* GetFont(std::string_view name);

    const LanguageData* selectedLanguageData() const {
        return selected_ < languages.size() ? &languages[selected_] : nullptr;
    }

private:
    size_t Find(Language language) const;
    void SelectRemembered();
    void LoadDictionaries();

    size_t selected_ = SIZE_MAX; // index in `languages`
    std::vector<Engine::Ref<Dictionary>> dictionaries_;
};

} // namespace Olvex::Framework
