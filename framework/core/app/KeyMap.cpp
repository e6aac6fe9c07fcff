/*
 * Answers whether an action's keys are held, pressed or released by asking the input about each
 * bound key, and names the fields for saving.
 */
#include "framework/core/app/KeyMap.h"

#include "engine/input/Input.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

namespace {

bool IsAny(const KeyMap& map, bool (*is)(Engine::KeyCode)) {
    // An unbound key is None and is skipped, so with only the primary key set, the other two don't
    // count.
    return std::ranges::any_of(std::array{map.primaryKey(), map.secondaryKey(), map.gamepadKey()},
                               [&](Engine::KeyCode key) { return key != Engine::KeyCode::None && is(key); });
}

} // namespace

bool KeyMap::isHeld() const { return IsAny(*this, &Engine::Input::IsHeld); }
bool KeyMap::wentDown() const { return IsAny(*this, &Engine::Input::WentDown); }
bool KeyMap::wentUp() const { return IsAny(*this, &Engine::Input::WentUp); }

const IO::RecordTable& KeyMap::recordTable() {
    static const IO::RecordTableOf<KeyMap> table({
        {"PrimaryKey", &KeyMap::primaryKey},
        {"SecondaryKey", &KeyMap::secondaryKey},
        {"GamepadKey", &KeyMap::gamepadKey},
        {"Name", &KeyMap::name},
        {"Index", &KeyMap::index},
        {"IsValid", &KeyMap::isValid},
    });
    return table;
}

} // namespace Olvex::Framework
