/*
 * Tells whether a character is one of a letter's forms and which form fits between two neighbours.
 */
#include "framework/text/persian/PersianCharacter.h"

namespace Olvex::Framework {

using enum PersianCharacterForm;

bool PersianCharacter::Contains(char32_t character) const {
    return std::find(forms_.begin(), forms_.end(), character) != forms_.end();
}

PersianCharacterForm PersianCharacter::FormBetween(const PersianCharacter* previous,
                                                   const PersianCharacter* next) const {
    const bool joinsNext = canStickToNext && next && next->canStickToPrevious;
    // Before a letter that joins, Beh is Medial after Seen but Initial after Alef, which doesn't
    // join forward.
    if (previous && previous->canStickToNext) return joinsNext ? Medial : Final;
    return joinsNext ? Initial : Isolated;
}

} // namespace Olvex::Framework
