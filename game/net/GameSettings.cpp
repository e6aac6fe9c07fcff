/*
 * Changes and reads the settings by which the game reaches its web service. The relay's host is
 * derived from the service's address at each call, so it follows when the service moves.
 */
#include "game/net/GameSettings.h"

#include "engine/base/Errors.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/Encoding.h"
#include "game/wire/relay/RelayPort.h"

namespace Olvex::Game {

bool GameSettings::HasServerKeyOf(const Plugins::SettingsManager& other) const {
    return stream().GetString("GGS_RSK") == other.GetString("GGS_RSK");
}

void GameSettings::MoveService(std::string_view address) {
    // Kept before the event is sent, so that a handler which asks for relayHost() gets the new
    // one.
    serverAddress.Keep(address);
    serviceMoved();
}

std::string GameSettings::relayHost() {
    std::string_view host = serverAddress();
    if (const size_t scheme = host.find("://"); scheme != host.npos) host.remove_prefix(scheme + 3);
    // Cuts off port and path: "name:80/path" leaves "name". If there is neither, npos makes substr
    // keep everything.
    host = host.substr(0, host.find_first_of(":/"));
    return host.empty() ? "localhost" : std::string(host);
}

uint16_t GameSettings::relayPort() const {
    return static_cast<uint16_t>(stream().GetInt("GGS_RELAY_PORT", Zub::MPServer::UsualPort));
}

void GameSettings::setRelayPort(uint16_t port) { stream().Set("GGS_RELAY_PORT", int32_t{port}); }

std::vector<uint8_t> GameSettings::requestMarker() const {
    std::vector<uint8_t> marker = Framework::IO::FromHex(stream().GetString("GGS_MARKER"));
    if (marker.size() != 4) throw Engine::FormatError("the setting GGS_MARKER is not 8 hexadecimal digits");
    return marker;
}

} // namespace Olvex::Game
