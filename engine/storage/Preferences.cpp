/*
 * Keeps settings as a map in memory and stores them in one file. The first access loads the file;
 * setters only change the map and mark it, and Flush writes the whole file again if it was marked.
 * Reader first checks a file strictly. If that fails, the damaged file is copied aside, and what
 * can still be read becomes the new content. Nothing here takes a lock, so callers on several
 * threads must take turns.
 */
#include "engine/storage/Preferences.h"

#include <charconv>
#include <variant>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace Engine::Preferences {

namespace {

using Value = std::variant<int, std::string>;
using Entries = std::map<std::string, Value, std::less<>>;

// `changed` means that memory holds something the file may lack. `refused` means that the last
// attempt to store failed, and keeps Flush from logging the same trouble again.
struct Store {
    Entries entries;
    bool changed = false;
    bool refused = false;
};

// The file has a heading; then, for each entry, a line with its type and the lengths of key and value, followed by key
// and value as they are. The last line shows that the file is complete.
constexpr std::string_view Heading = "preferences 1\n";
constexpr std::string_view Ending = "end\n";

// The key "lives" with the number 3 becomes "int 5 1", a line break, then "lives3". As the lengths
// come first, keys and values may hold spaces and line breaks. `size` is an estimate that only
// saves reallocations.
std::string Written(const Entries& entries) {
    size_t size = 64;
    for (const auto& [key, value] : entries) {
        const auto* text = std::get_if<std::string>(&value);
        size += key.size() + (text ? text->size() : 16) + 32;
    }
    std::string all;
    all.reserve(size);
    all += Heading;
    for (const auto& [key, value] : entries) {
        const auto* text = std::get_if<std::string>(&value);
        const std::string number = text ? "" : std::to_string(std::get<int>(value));
        const std::string& content = text ? *text : number;
        all += text ? "text " : "int ";
        all += std::to_string(key.size()) + " " + std::to_string(content.size()) + "\n";
        all += key;
        all += content;
        all += '\n';
    }
    all += Ending;
    return all;
}

class Reader {
public:
    explicit Reader(std::string_view left) : left_(left) {}

    Entries ReadAll() {
        Entries entries;
        if (!Skip(Heading)) throw FormatError("it has no heading");
        while (!Skip(Ending)) ReadEntry(entries);
        if (!left_.empty()) throw FormatError("more behind the end");
        return entries;
    }

    // Reads a damaged file: after an entry that can't be read it searches for the next one that can.
    Entries ReadWhatIsLeft() {
        Entries entries;
        while (!left_.empty()) {
            const std::string_view start = left_;
            try {
                ReadEntry(entries);
            } catch (const FormatError&) {
                // ReadEntry may have used up a part of the text, so this returns to one byte
                // behind the start. The heading and the ending are stepped over in the same way.
                left_ = start.substr(1);
            }
        }
        return entries;
    }

private:
    void ReadEntry(Entries& entries) {
        const bool isText = Skip("text ");
        if (!isText && !Skip("int ")) throw FormatError("an entry of no known kind");
        const auto keySize = Number<size_t>(Until(' '));
        const auto valueSize = Number<size_t>(Until('\n'));
        std::string key(Take(keySize));
        const std::string_view value = Take(valueSize);
        if (!Skip("\n")) throw FormatError("an entry without an end");
        // The right side is evaluated first, so a bad number throws before the key is added. A
        // repeated key takes the later value.
        entries[std::move(key)] = isText ? Value(std::string(value)) : Value(Number<int>(value));
    }
    bool Skip(std::string_view expected) {
        if (!left_.starts_with(expected)) return false;
        left_.remove_prefix(expected.size());
        return true;
    }
    std::string_view Take(size_t size) {
        if (size > left_.size()) throw FormatError("it was cut off");
        const std::string_view taken = left_.substr(0, size);
        left_.remove_prefix(size);
        return taken;
    }
    std::string_view Until(char end) {
        // Looks at 24 bytes at most, enough for the 20 digits of a 64-bit length. If `end` isn't
        // among them, find returns npos and Take throws.
        const std::string_view taken = Take(left_.substr(0, 24).find(end));
        left_.remove_prefix(1);
        return taken;
    }
    template <class Whole>
    static Whole Number(std::string_view text) {
        Whole number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        // Refuses an empty text, a number out of range, and leftovers as in "12x".
        if (error != std::errc() || end != text.data() + text.size()) throw FormatError("a number that is none");
        return number;
    }

    std::string_view left_;
};

std::string CopyAside(const std::string& file, std::string_view content) {
    std::string aside;
    // Tries "_Damaged1", then "_Damaged2" and so on, so that an earlier copy isn't overwritten.
    for (int number = 1; aside.empty() || Files::Exists(aside); ++number) {
        aside = file + "_Damaged" + std::to_string(number);
    }
    Files::Replace(aside, content);
    return aside;
}

// The damaged file may still hold the player's progress, so it is replaced only after it was copied.
void GoOnWithWhatIsLeft(Store& store, const std::string& content, const std::exception& damage) {
    const std::string aside = CopyAside(file(), content);
    Log::Error("the preferences are damaged (" + std::string(damage.what()) + "); they are kept as '" + aside + "'");
    store.entries = Reader(content).ReadWhatIsLeft();
    store.entries[DamagedFileKey] = aside;
    Files::Replace(file(), Written(store.entries));
}

Store Load() {
    Store store;
    std::string content;
    try {
        // Other errors go on to the caller: if an unreadable file were treated as empty, the next
        // Flush could overwrite it.
        content = Files::ReadText(file());
    } catch (const FileNotFound&) { // the first start
        return store;
    }
    try {
        store.entries = Reader(content).ReadAll();
    } catch (const FormatError& damage) {
        GoOnWithWhatIsLeft(store, content, damage);
    }
    return store;
}

// Never deleted: components may still use it at exit.
std::optional<Store>& loaded() {
    static auto* loaded = new std::optional<Store>;
    return *loaded;
}

Store& store() {
    if (!loaded()) Reload();
    return *loaded();
}

const Value* Find(std::string_view key) {
    const Entries& entries = store().entries;
    const auto found = entries.find(key);
    return found == entries.end() ? nullptr : &found->second;
}

template <class Kind, class Given>
void Set(std::string_view key, const Given& value) {
    Store& all = store();
    const auto found = all.entries.find(key);
    if (found == all.entries.end()) {
        all.entries.emplace(key, Kind(value));
    } else {
        const auto* old = std::get_if<Kind>(&found->second);
        // An equal value leaves `changed` alone, so Flush needn't write. A value of the other kind
        // is replaced.
        if (old && *old == value) return;
        found->second = Kind(value);
    }
    all.changed = true;
}

} // namespace

std::string file() { return Files::persistentFolder() + "/preferences"; }

bool Has(std::string_view key) { return Find(key) != nullptr; }

std::string GetText(std::string_view key, std::string_view otherwise) {
    // get_if accepts a null pointer, so a missing key and a value of the other kind both give
    // `otherwise`.
    const auto* text = std::get_if<std::string>(Find(key));
    return text ? *text : std::string(otherwise);
}

int GetInt(std::string_view key, int otherwise) {
    const auto* number = std::get_if<int>(Find(key));
    return number ? *number : otherwise;
}

void SetText(std::string_view key, std::string_view value) { Set<std::string>(key, value); }
void SetInt(std::string_view key, int value) { Set<int>(key, value); }

void Delete(std::string_view key) {
    Entries& entries = store().entries;
    const auto found = entries.find(key);
    if (found == entries.end()) return;
    entries.erase(found);
    store().changed = true;
}

bool Flush() {
    Store& all = store();
    if (!all.changed) return true;
    try {
        Files::Replace(file(), Written(all.entries));
    } catch (const InputOutputError& refusal) {
        if (!std::exchange(all.refused, true)) {
            Log::Error(std::string("the preferences were not stored: ") + refusal.what());
        }
        return false;
    }
    all.changed = all.refused = false;
    return true;
}

bool changed() { return store().changed; }
bool refused() { return store().refused; }

bool CanStore() {
    // Marks the store even without a change, so that Flush really writes.
    store().changed = true;
    return Flush();
}

void KeepAside() {
    // Copies the file, not the entries in memory, so changes that were not flushed are missing
    // from the copy.
    const std::string aside = CopyAside(file(), Files::ReadText(file()));
    Log::Error("the preferences as they were are kept as '" + aside + "'");
    SetText(DamagedFileKey, aside);
    Flush();
}

// Drops changes that were not flushed. If Load throws, the assignment doesn't happen and the
// earlier entries stay.
void Reload() { loaded() = Load(); }

} // namespace Engine::Preferences
