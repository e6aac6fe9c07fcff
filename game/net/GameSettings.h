// The address of the game's web service, and the keys for it.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/plugins/SecretSetting.h"
#include "framework/core/plugins/Settings.h"

namespace Olvex::Game {

class GameSettings : public Plugins::SettingsEntry<GameSettings> {
public:
    std::string name() const override { return "Game Settings"; }

    Plugins::SecretSetting serverAddress{"GGS_RSA"};
    Plugins::SecretSetting serverKey{"GGS_RSK"}; // sent with every request
    // A server that is asked for another address if the web service can't be reached.
    Plugins::SecretSetting supportServerAddress{"GGS_SSA"};

    // Where views of advertised apps and videos are reported; empty: to the web service.
    Plugins::SecretSetting viewReportAddress{"GGS_VRA"};
    Plugins::SecretSetting videoReportAddress{"GGS_WRA"};
    Plugins::SecretSetting viewReportSecret{"GGS_VRS"}; // signs the reports of viewed apps

    // Changes the address of the web service, also for later runs, and sends serviceMoved. Everything that derives
    // another address from it has to react to that event.
    void MoveService(std::string_view address);
    static inline Engine::Event<> serviceMoved;

    bool HasServerKeyOf(const Plugins::SettingsManager& other) const;

    // The relay runs on the same machine as the web service.
    std::string relayHost();
    uint16_t relayPort() const;
    void setRelayPort(uint16_t port); // only for this run

    // The four bytes at the beginning of every request, stored as hexadecimal digits. Throws FormatError if they are
    // missing.
    std::vector<uint8_t> requestMarker() const;
};

} // namespace Olvex::Game
