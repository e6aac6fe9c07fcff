// Finds what is wrong with the present screen, in all canvases.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

namespace Olvex::Testing {

struct Fault {
    enum class Kind : uint8_t {
        TextLeavesBox,
        TextCutByMask, // only outside lists, where this is normal
        WordBroken,
        TextTooSmall, // lower than 2 % of the screen's height
        KeyWithoutText,
        KeyShown,
        PlaceholderShown,
        TagShown,
        CharacterMissing,
        PersianUnshaped,
        PersianBrokenByLabel, // the label has wrapped the text, so its first words are on the last line
        ControlOffScreen,
        ControlsOverlap,
        TextsOverlap,
        BehindNotch,      // a text or control in the outer 3 % of a long phone's screen
        HintCoversTarget, // of a tutorial
        FigureCut         // by a panel in front of it, or by the screen's left or right edge
    };

    Kind kind;
    std::string path;   // of the object with the fault
    std::string detail; // its text, or the path of the object that it overlaps or that hides it

    std::string ToString() const;
};

// Collects the keys for which any code finds no text, as long as this object lives.
class MissingKeys {
public:
    MissingKeys();
    MissingKeys(const MissingKeys&) = delete;
    ~MissingKeys();

    void AddTo(std::vector<Fault>& faults); // adds a fault for each key that isn't among them, and forgets the keys

private:
    std::set<std::string> keys_;
};

// A label that shows tags as plain text is taken for a player's own words, so text like a key or a tag is no fault
// there. Two things don't count as overlapping if something between them catches the touches, as the shade behind a
// dialog does.
std::vector<Fault> CheckScreen();

} // namespace Olvex::Testing
