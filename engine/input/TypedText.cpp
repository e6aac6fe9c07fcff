/*
 * Edits a text at a caret, one key stroke at a time. Take settles the mark first, then inserts the
 * stroke's text, erases a character or moves the caret. Set and typed strokes both go through
 * Insert, so the same rules filter them. The caret is a byte index that moves by whole characters,
 * while the limit counts characters.
 */
#include "engine/input/TypedText.h"

#include "engine/input/Input.h"
#include "engine/text/Text.h"

namespace Engine {

size_t TypedText::before() const { return CharacterBefore(text, caret); }
size_t TypedText::after() const { return CharacterAfter(text, caret); }

void TypedText::Set(std::string_view text, const Rules& rules) {
    this->text.clear();
    caret = 0;
    marked = false;
    Insert(text, rules);
}

void TypedText::Insert(std::string_view typed, const Rules& rules) {
    auto count = static_cast<int>(CountCharacters(text));
    std::string added;
    // Rejected characters are skipped and don't count towards the limit. With digits only, a limit
    // of 4 and "12" present, typing "a345" adds "34" and drops the 5.
    while (!typed.empty() && (rules.limit <= 0 || count < rules.limit)) {
        const char32_t key = TakeCharacter(typed);
        const char32_t character = rules.onlyDigits ? WithLatinDigits(key) : key;
        const bool fits = rules.onlyDigits ? character >= '0' && character <= '9'
                                           : character >= ' ' || (character == '\n' && rules.lines);
        if (!fits) continue;
        AppendCharacter(added, character);
        ++count;
    }
    text.insert(caret, added);
    caret += added.size();
}

bool TypedText::Take(const KeyStroke& stroke, const Rules& rules) {
    const bool wasMarked = std::exchange(marked, false);
    const bool edits = stroke.key == KeyCode::None || stroke.key == KeyCode::Backspace || stroke.key == KeyCode::Delete;
    // Emptying the text first makes typing replace it, and leaves Backspace and Delete nothing
    // more to erase.
    if (wasMarked && edits) Set("", rules);
    switch (stroke.key) {
        case KeyCode::None:
            Insert(stroke.text, rules);
            return true;
        case KeyCode::Return:
        case KeyCode::KeypadEnter:
            if (rules.lines) Insert("\n", rules);
            return rules.lines;
        case KeyCode::Backspace: {
            const size_t from = before();
            text.erase(from, caret - from);
            caret = from;
            return true;
        }
        case KeyCode::Delete:
            text.erase(caret, after() - caret);
            return true;
        case KeyCode::Left:
            caret = before();
            return true;
        case KeyCode::Right:
            caret = after();
            return true;
        case KeyCode::Home:
            caret = 0;
            return true;
        case KeyCode::End:
            caret = text.size();
            return true;
        default: // may be a letter's key, whose text comes as another stroke
            // The mark must outlast a letter's key: with "abc" marked, key A changes nothing and
            // the text "a" that follows replaces "abc".
            marked = wasMarked;
            return false;
    }
}

} // namespace Engine
