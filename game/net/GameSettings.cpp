#include "game/net/GameSettings.h"

#include "engine/base/Errors.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/Encoding.h"

namespace Olvex::Game {

void GameSettings::KeepServerAddress(std::string_view address) {
    serverAddress = address;
    stream().Keep("GGS_RSA", stream().GetString("GGS_RSA"));
}

void GameSettings::KeepServerKey(std::string_view key) {
    serverKey = key;
    stream().Keep("GGS_RSK", stream().GetString("GGS_RSK"));
}

std::vector<uint8_t> GameSettings::requestMarker() const {
    std::vector<uint8_t> marker = Framework::IO::FromHex(stream().GetString("GGS_MARKER"));
    if (marker.size() != 4) throw Engine::FormatError("the setting GGS_MARKER is not 8 hexadecimal digits");
    return marker;
}

} // namespace Olvex::Game
