/*
 * Picks the written form of a letter from whether it and its neighbours can join. All three
 * constructors end up filling the same four forms.
 */
#include "framework/text/PersianCharacter.h"

namespace Olvex::Framework {

using enum PersianCharacterForm;

PersianCharacter::PersianCharacter(char16_t initial, char16_t medial, char16_t final, char16_t isolated,
                                   bool canStickToPrevious, bool canStickToNext)
    : canStickToPrevious(canStickToPrevious),
      canStickToNext(canStickToNext),
      forms_{initial, medial, final, isolated} {}

// For letters with just two shapes: the isolated one also serves as the initial and medial form.
PersianCharacter::PersianCharacter(char16_t final, char16_t isolated, bool canStickToPrevious, bool canStickToNext)
    : PersianCharacter(isolated, isolated, final, isolated, canStickToPrevious, canStickToNext) {}

PersianCharacter::PersianCharacter(char16_t isolated) : PersianCharacter(isolated, isolated, false, false) {}

bool PersianCharacter::Contains(char32_t character) const {
    return std::find(forms_.begin(), forms_.end(), character) != forms_.end();
}

PersianCharacterForm PersianCharacter::FormBetween(const PersianCharacter* previous,
                                                   const PersianCharacter* next) const {
    // Joining takes both sides: this letter must reach forward and the next one back.
    const bool joinsNext = canStickToNext && next && next->canStickToPrevious;
    if (previous && previous->canStickToNext) return joinsNext ? Medial : Final;
    return joinsNext ? Initial : Isolated;
}

} // namespace Olvex::Framework
