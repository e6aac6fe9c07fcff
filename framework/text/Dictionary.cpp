/*
 * Looks up texts by key and subtitles by the id of their clip. The entries stay in vectors in
 * their given order, while two maps hold indices into them. The setters for whole lists replace a
 * vector and rebuild its map together, because an index is only right for the vector it was made
 * from.
 */
#include "framework/text/Dictionary.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundClip.h"

namespace Olvex::Framework {

namespace {

// Lives as long as the program, so the getters can return a reference to it when a key is missing.
const std::string NoText;

} // namespace

const TextKey* Dictionary::Find(std::string_view key) const {
    const auto found = textsMap_.find(key);
    return found == textsMap_.end() ? nullptr : &keys_[found->second];
}

const std::string& Dictionary::GetValue(std::string_view key) const {
    const TextKey* found = Find(key);
    return found ? found->value : NoText;
}

const std::string& Dictionary::GetComment(std::string_view key) const {
    const TextKey* found = Find(key);
    return found ? found->comment : NoText;
}

void Dictionary::SetValue(std::string_view key, std::string_view value) {
    const auto found = textsMap_.find(key);
    // Only the value changes, never the key, so the index in the map stays right.
    if (found != textsMap_.end()) keys_[found->second].value = value;
}

void Dictionary::SetComment(std::string_view key, std::string_view comment) {
    const auto found = textsMap_.find(key);
    if (found != textsMap_.end()) keys_[found->second].comment = comment;
}

void Dictionary::SetKeys(std::vector<TextKey> keys) {
    keys_ = std::move(keys);
    textsMap_.clear();
    textsMap_.reserve(keys_.size());
    for (size_t i = 0; i < keys_.size(); ++i) {
        // try_emplace leaves an existing entry alone. With the keys a, b, a the map gets a = 0 and
        // b = 1, and the third entry is logged but stays in keys_.
        const bool isNew = textsMap_.try_emplace(keys_[i].key, i).second;
        if (!isNew) Engine::Log::Error("the key '" + keys_[i].key + "' is there twice", this);
    }
}

void Dictionary::SetSubtitles(std::vector<AudioClipSubtitle> subtitles) {
    subtitles_ = std::move(subtitles);
    audioMap_.clear();
    for (size_t i = 0; i < subtitles_.size(); ++i) {
        const Engine::SoundClip* clip = subtitles_[i].clip.get();
        // Entries without a clip have no id to be found by. They stay in subtitles_ but not in the
        // map.
        if (!clip) continue;
        const bool isNew = audioMap_.try_emplace(clip->id(), i).second;
        if (!isNew) Engine::Log::Error("the clip '" + clip->name + "' has subtitles twice", this);
    }
}

const AudioClipSubtitle* Dictionary::GetSubtitle(const Engine::Ref<Engine::SoundClip>& clip) const {
    return clip ? GetSubtitle(clip->id()) : nullptr;
}

const AudioClipSubtitle* Dictionary::GetSubtitle(int clipId) const {
    const auto found = audioMap_.find(clipId);
    return found == audioMap_.end() ? nullptr : &subtitles_[found->second];
}

} // namespace Olvex::Framework
