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
    IO::Saved<int32_t> index; // position in the settings' list of keys
    IO::Saved<bool> isValid;  // set once the settings have checked their list of keys

    // Whether any of the three keys is down, was pressed or was released in this frame.
    bool isHeld() const;
    bool wentDown() const;
    bool wentUp() const;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
