/*
 * Parses tags and placeholders out of a text and writes them back around characters that may
 * arrive in another order. The constructor fills characters_ and, in parallel, markOf_, whose
 * entries are indices in marks_, so each character leads to its full list of tags. Write compares
 * that list with the tags open in the output, and closes or opens just what differs. Take moves
 * the result out, so it comes last.
 */
#include "framework/text/persian/MarkedText.h"

#include "engine/text/Text.h"
#include "framework/text/persian/Characters.h"

namespace Olvex::Framework {

namespace {

constexpr char32_t Placeholder = U'\uFFFC';
// This is the Arabic comma, which PersianCharacterMap lists without leftToRight, so it parts two
// runs.
constexpr char32_t Turn = U'\u060C'; // separates two placeholders as if there were a right-to-left letter; never shown

std::string_view ClosingTag(std::string_view tag) { return tag == "<b>" ? "</b>" : "</color>"; }

} // namespace

MarkedText::MarkedText(std::string_view text) {
    written_.reserve(2 * text.size());
    if (text.find('<') == text.npos && text.find('{') == text.npos) {
        characters_ = ToCharacters(text);
        return;
    }
    marks_.emplace_back();
    while (!text.empty()) {
        // What is neither a known tag nor a placeholder, such as "<i>", stays in the text as plain
        // characters.
        if (!TakeTag(text) && !TakePlaceholder(text)) Add(Engine::TakeCharacter(text), mark_);
    }
    EndNumber();
}

bool MarkedText::TakeTag(std::string_view& text) {
    if (text.front() != '<') return false;
    const size_t end = text.find('>');
    if (end == text.npos) return false;
    const std::string_view tag = text.substr(0, end + 1);
    Tags tags = marks_[mark_].tags;
    if (tag == "<b>" || tag.starts_with("<color=")) {
        tags.push_back(tag);
    } else {
        const auto opened =
            std::find_if(tags.rbegin(), tags.rend(), [&](std::string_view open) { return ClosingTag(open) == tag; });
        if (opened == tags.rend()) return false;
        // The innermost match goes, even from under later tags: after "<b><color=red>", a "</b>"
        // leaves just the colour.
        tags.erase(std::next(opened).base());
    }
    mark_ = marks_.size();
    marks_.push_back({std::move(tags)});
    text.remove_prefix(tag.size());
    return true;
}

bool MarkedText::TakePlaceholder(std::string_view& text) {
    if (text.size() < 3 || text[0] != '{' || text[1] < '0' || text[1] > '9') return false;
    const size_t end = text.find('}');
    if (end == text.npos) return false;
    marks_.push_back({marks_[mark_].tags, true, text.substr(0, end + 1)});
    Add(Placeholder, marks_.size() - 1);
    // Set after Add, which clears it for any character that isn't a sign.
    afterPlaceholder_ = characters_.size();
    text.remove_prefix(end + 1);
    return true;
}

void MarkedText::Add(char32_t character, size_t mark) {
    constexpr std::u32string_view ends = U" \u00A0\r\n";
    constexpr std::u32string_view signs = U".:,;\"'";
    if (ends.find(character) != ends.npos) EndNumber();
    if (signs.find(character) == signs.npos) afterPlaceholder_ = 0;
    characters_ += character;
    markOf_.push_back(mark);
}

// "{0}/{1}" is read from left to right like a number. "{0}: {1}" may be two names, so the first must be on the right.
void MarkedText::EndNumber() {
    if (!afterPlaceholder_) return;
    // characters_ and markOf_ must stay parallel, so both get an element at the same index.
    characters_.insert(afterPlaceholder_, 1, Turn);
    markOf_.insert(markOf_.begin() + static_cast<ptrdiff_t>(afterPlaceholder_), marks_.size());
    marks_.push_back({{}, true});
    afterPlaceholder_ = 0;
}

void MarkedText::Write(char32_t shown, size_t at) {
    if (marks_.empty()) {
        Engine::AppendCharacter(written_, shown);
        return;
    }
    const Mark& mark = marks_[markOf_[at]];
    // A Turn is written as nothing, and returning before SwitchTags keeps it from closing the open
    // tags.
    if (mark.replaces && mark.text.empty()) return;
    SwitchTags(mark.tags);
    if (mark.replaces) {
        written_ += mark.text;
    } else {
        Engine::AppendCharacter(written_, shown);
    }
}

void MarkedText::WriteLineEnd() {
    SwitchTags({});
    written_ += '\n';
}

std::string MarkedText::Take() {
    SwitchTags({});
    return std::move(written_);
}

void MarkedText::SwitchTags(const Tags& tags) {
    // From "<b>" to "<color=red>" nothing is shared, so "</b>" is written first; from "<b>" to
    // "<b><color=red>" only the colour is added.
    const auto [kept, wanted] = std::mismatch(open_.begin(), open_.end(), tags.begin(), tags.end());
    const auto shared = kept - open_.begin();
    for (; open_.end() - open_.begin() > shared; open_.pop_back()) written_ += ClosingTag(open_.back());
    for (auto tag = wanted; tag != tags.end(); ++tag) {
        written_ += *tag;
        open_.push_back(*tag);
    }
}

} // namespace Olvex::Framework
