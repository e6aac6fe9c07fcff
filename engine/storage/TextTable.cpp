/*
 * Turns the bytes of a tab-separated file into rows and back. Read cuts off one line at a time,
 * splits it at its tabs and only then resolves the escapes, so an escaped tab or line feed
 * separates nothing. Write escapes each text before it adds its own tabs and line feeds.
 */
#include "engine/storage/TextTable.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

// Removes the text up to the separator, or all of it if there is none, and returns it.
std::string_view TakeUntil(char separator, std::string_view& left) {
    const size_t end = std::min(left.find(separator), left.size());
    const std::string_view taken = left.substr(0, end);
    // Without a separator, end + 1 would lie beyond the text.
    left.remove_prefix(std::min(end + 1, left.size()));
    return taken;
}

std::string Plain(std::string_view escaped) {
    std::string plain;
    plain.reserve(escaped.size());
    for (size_t i = 0; i < escaped.size(); ++i) {
        // A backslash at the end or before another letter stays as it is.
        const char next = escaped[i] == '\\' && i + 1 < escaped.size() ? escaped[i + 1] : '\0';
        const bool isEscape = next == 'n' || next == 't' || next == '\\';
        plain += !isEscape ? escaped[i] : next == 'n' ? '\n' : next == 't' ? '\t' : '\\';
        if (isEscape) ++i;
    }
    return plain;
}

std::string Escaped(std::string_view plain) {
    // Backslashes come first; otherwise those added for tabs and line feeds would be doubled, and
    // a tab would be read back as a backslash and a t.
    return ReplaceAll(ReplaceAll(ReplaceAll(plain, "\\", "\\\\"), "\t", "\\t"), "\n", "\\n");
}

} // namespace

void TextTable::Read(std::span<const uint8_t> bytes) {
    std::string_view left(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    if (left.starts_with("\xEF\xBB\xBF")) left.remove_prefix(3);
    std::vector<Row> read;
    std::vector<int> numbers;
    for (int number = 1; !left.empty(); ++number) {
        std::string_view line = TakeUntil('\n', left);
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) continue;
        if (line.find('\t') == std::string_view::npos) throw ParseError("a key without a text", number, 1);
        numbers.push_back(number);
        Row& row = read.emplace_back();
        row.key = Plain(TakeUntil('\t', line));
        // A key with nothing after its tab gets one empty text, since Split returns at least one
        // part.
        for (const std::string& text : Split(line, "\t")) row.texts.push_back(Plain(text));
    }
    // Replaced only after the whole file was read, so a ParseError leaves the old rows and line
    // numbers in place.
    rows = std::move(read);
    lines = std::move(numbers);
}

std::string TextTable::Write() const {
    std::string file;
    for (const Row& row : rows) {
        file += Escaped(row.key);
        for (const std::string& text : row.texts) file += "\t" + Escaped(text);
        file += "\n";
    }
    return file;
}

} // namespace Engine
