// The texts and subtitles of one language.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/canvas/layout/Layout.h"
#include "engine/canvas/text/Font.h"
#include "engine/math/Color.h"
#include "engine/storage/Asset.h"
#include "framework/core/sequences/Subtitle.h"
#include "framework/text/Language.h"

namespace Olvex::Framework {

struct TextKey {
    std::string key;
    std::string value;   // what is shown
    std::string comment; // for translators
};

// Upper and lower case matter in keys. Missing texts read as empty.
class Dictionary : public Engine::Asset {
public:
    const std::string& GetValue(std::string_view key) const;
    const std::string& GetComment(std::string_view key) const;
    bool HasKey(std::string_view key) const { return Find(key); }
    // Changes an existing entry; doesn't add a new one.
    void SetValue(std::string_view key, std::string_view value);
    void SetComment(std::string_view key, std::string_view comment);

    // None if the clip has no subtitles.
    const AudioClipSubtitle* GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip) const;
    const AudioClipSubtitle* GetSubtitle(int clipId) const;

    // All entries in the order in which they were set. Of several with the same key or clip, the first one is used and
    // the others are logged.
    const std::vector<TextKey>& keys() const { return keys_; }
    const std::vector<AudioClipSubtitle>& subtitles() const { return subtitles_; }
    void SetKeys(std::vector<TextKey> keys);
    void SetSubtitles(std::vector<AudioClipSubtitle> subtitles);

    Language language{};

    // The style for texts in this language.
    Engine::Ref<Engine::Font> font;
    int fontSize = 10;
    Engine::Color fontColor = Engine::Color::White;
    Engine::FontStyle fontStyle = Engine::FontStyle::Normal;
    Engine::Alignment alignment = Engine::Alignment::MiddleCenter;
    int layoutType = 0;

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    const TextKey* Find(std::string_view key) const;

    std::vector<TextKey> keys_;
    std::vector<AudioClipSubtitle> subtitles_;
    std::unordered_map<std::string, size_t, Hash, std::equal_to<>> textsMap_; // index in keys_ by key
    std::unordered_map<int, size_t> audioMap_;                                // index in subtitles_ by clip id
};

} // namespace Olvex::Framework
