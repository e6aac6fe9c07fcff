/*
 * Encodes a numeric user id by adding an offset, writing the sum in hexadecimal and exchanging
 * digits by the table in UserIdResources.
 */
#include "game/app/cloud/UserId.h"

#include <algorithm>

#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"

namespace Olvex::ServerControl {

namespace {

constexpr uint32_t Offset = 0x1A0000; // makes the codes of the first ids six characters long, too

std::string InUpperCase(std::string text) {
    for (char& c : text) {
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
    }
    return text;
}

} // namespace

UserIdResources& UserIdResources::instance() {
    static Engine::Ref<UserIdResources> table;
    if (!table) table = Engine::Assets::LoadOrCreate<UserIdResources>(AssetName);
    return *table;
}

std::string UserId::Encode(std::string_view userId) {
    const std::optional<int32_t> number = Engine::NumberText::TryParse<int32_t>(userId);
    if (!number) return InUpperCase(std::string(userId));

    // Unsigned arithmetic wraps for negative ids instead of overflowing. Id 10 gives "1a000a".
    std::string code = Engine::NumberText::ToText(static_cast<uint32_t>(*number) + Offset, "x");
    const UserIdResources& table = UserIdResources::instance();
    // The pairs are applied in turn to the lower-case digits, so a later pair can also change a
    // letter put in by an earlier one. A nums shorter than letters makes at() throw.
    for (size_t i = 0; i < table.letters.size(); ++i) std::ranges::replace(code, table.nums.at(i), table.letters[i]);
    return InUpperCase(std::move(code));
}

} // namespace Olvex::ServerControl
