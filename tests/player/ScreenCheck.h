// Finds what is wrong with the screen as it stands, in all canvases.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

namespace Olvex::Testing {

struct Fault {
    enum class Kind : uint8_t {
        TextLeavesBox,
        TextCutByMask, // outside a list
        WordBroken,
        TextTooSmall, // below 2 % of the screen's height
        KeyWithoutText,
        KeyShown,
        PlaceholderShown,
        TagShown,
        CharacterMissing,
        PersianUnshaped,
        PersianBrokenByLabel, // its first words then land on the last line
        ControlOffScreen,
        ControlsOverlap,
        TextsOverlap
    };

    Kind kind;
    std::string path;   // of the offender
    std::string detail; // its text, or the path of what it overlaps

    std::string ToString() const;
};

// While it lives, it notes the keys whose texts were asked for in vain, by whatever code.
class MissingKeys {
public:
    MissingKeys();
    MissingKeys(const MissingKeys&) = delete;
    ~MissingKeys();

    void AddTo(std::vector<Fault>& faults); // those that are not among them yet; then it begins anew

private:
    std::set<std::string> keys_;
};

// A label without tags is taken to show what a player typed, which may look like a key or a tag. Two things don't
// overlap when something between them keeps touches from the one behind, as the shade of a dialog does.
std::vector<Fault> CheckScreen();

} // namespace Olvex::Testing
