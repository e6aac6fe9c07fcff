// A text whose tags and placeholders are set aside while its characters are put into another order.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework {

// Tags are <b> and <color=...>, placeholders {0} and the like; a placeholder may stand in a tag.
class MarkedText {
public:
    explicit MarkedText(std::string_view text); // which must outlast it

    // Without tags; a placeholder is one character that reads from left to right.
    const std::u32string& characters() const { return characters_; }
    // As they are shown, `at` the place of the one above. Measures a placeholder as it is written.
    template <class SizeOf>
    float Measure(char32_t shown, size_t at, const SizeOf& sizeOf) const {
        const Mark* mark = marks_.empty() ? nullptr : &marks_[markOf_[at]];
        if (!mark || !mark->replaces) return sizeOf(shown);
        float size = 0;
        for (const char character : mark->text) size += sizeOf(static_cast<unsigned char>(character));
        return size;
    }

    // Writes the text anew: each character with the tags that hold for it. No tag goes on over the end of a line.
    void Write(char32_t shown, size_t at);
    void WriteLineEnd();
    std::string Take(); // what was written

private:
    using Tags = std::vector<std::string_view>; // those that are open

    struct Mark { // what characters have besides themselves
        Tags tags;
        bool replaces = false; // the text stands in place of the character
        std::string_view text = {};
    };

    bool TakeTag(std::string_view& text);
    bool TakePlaceholder(std::string_view& text);
    void Add(char32_t character, size_t mark);
    void EndNumber();
    void SwitchTags(const Tags& tags);

    std::u32string characters_;
    std::vector<Mark> marks_; // none for a plain text
    std::vector<size_t> markOf_;
    size_t mark_ = 0;             // that of the tags now open
    size_t afterPlaceholder_ = 0; // where the last one ends, while only signs follow it
    Tags open_;
    std::string written_;
};

} // namespace Olvex::Framework
