// Separates tags and placeholders from a text, so that its characters can be reordered, and puts them back afterwards.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework {

// Tags are <b> and <color=...>, placeholders are {0} and so on. A placeholder may be inside a tag.
class MarkedText {
public:
    explicit MarkedText(std::string_view text); // the text must outlive this object

    // The text without tags. Each placeholder is one character that is read from left to right.
    const std::u32string& characters() const { return characters_; }
    // The width of a shown character; `at` is its index in characters(). A placeholder has the width of its text,
    // "{0}".
    template <class SizeOf>
    float Measure(char32_t shown, size_t at, const SizeOf& sizeOf) const {
        const Mark* mark = marks_.empty() ? nullptr : &marks_[markOf_[at]];
        if (!mark || !mark->replaces) return sizeOf(shown);
        float size = 0;
        for (const char character : mark->text) size += sizeOf(static_cast<unsigned char>(character));
        return size;
    }

    // Write adds a character with the tags that apply to it. WriteLineEnd closes all tags before the end of the line.
    void Write(char32_t shown, size_t at);
    void WriteLineEnd();
    std::string Take(); // returns the written text

private:
    using Tags = std::vector<std::string_view>; // the tags that are open, outermost first

    struct Mark { // tags and replacement of a character
        Tags tags;
        bool replaces = false; // `text` is written instead of the character
        std::string_view text = {};
    };

    bool TakeTag(std::string_view& text);
    bool TakePlaceholder(std::string_view& text);
    void Add(char32_t character, size_t mark);
    void EndNumber();
    void SwitchTags(const Tags& tags);

    std::u32string characters_;
    std::vector<Mark> marks_; // empty if the text has neither '<' nor '{'
    std::vector<size_t> markOf_;
    size_t mark_ = 0;             // index of the mark for the presently open tags
    size_t afterPlaceholder_ = 0; // where the last placeholder ends, as long as only signs have followed it; else 0
    Tags open_;
    std::string written_;
};

} // namespace Olvex::Framework
