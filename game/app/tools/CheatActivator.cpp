/*
 * Compares each pressed value with the next expected one and, after the last, swaps the objects
 * and sends the command.
 */
#include "game/app/tools/CheatActivator.h"

#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"

namespace Olvex::Game {

void CheatActivator::Show(bool panel) const {
    if (cheatObject) cheatObject->setActive(panel);
    if (empty) empty->setActive(!panel);
}

void CheatActivator::Click(int value) {
    patternIndex_ = value == patternt.at(patternIndex_) ? patternIndex_ + 1 : 0;
    if (patternIndex_ < patternt.size()) return;
    // Keeps the index inside the list for the next press.
    patternIndex_ = 0;
    Show(true);
    if (commandObject) Engine::NameTable::Call(*commandObject, command);
}

} // namespace Olvex::Game
