// A named action of the player and the keys that it is bound to.
#pragma once

#include <string>

#include "engine/input/KeyCode.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Framework {

class KeyMap : public IO::SavedRecord<KeyMap> {
public:
    IO::Saved<Engine::KeyCode> primaryKey;
    IO::Saved<Engine::KeyCode> secondaryKey;
    IO::Saved<Engine::KeyCode> gamepadKey;
    IO::Saved<std::string> name;
    IO::Saved<int32_t> index; // in its table
    IO::Saved<bool> isValid;  // it stands in a table that has been validated

    // Any of its keys, in this frame.
    bool isHeld() const;
    bool wentDown() const;
    bool wentUp() const;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
