// Where the game's web service is, and what it knows the game by.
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
    Plugins::SecretSetting serverKey{"GGS_RSK"};            // stands in every request
    Plugins::SecretSetting supportServerAddress{"GGS_SSA"}; // is asked for another address when the service is away

    // Where it is reported which advertised apps and videos were looked at; empty: to the web service.
    Plugins::SecretSetting viewReportAddress{"GGS_VRA"};
    Plugins::SecretSetting videoReportAddress{"GGS_WRA"};
    Plugins::SecretSetting viewReportSecret{"GGS_VRS"}; // what the first are signed with

    // From now on, also in later runs, the web service is there. Whoever has the address of something beside it goes
    // along.
    void MoveService(std::string_view address);
    static inline Engine::Event<> serviceMoved;

    bool HasServerKeyOf(const Plugins::SettingsManager& other) const;

    // The relay is on the machine of the web service.
    std::string relayHost();
    uint16_t relayPort() const;
    void setRelayPort(uint16_t port); // for this run

    // The four bytes that open every request, stored as hexadecimal digits. Throws FormatError when they are missing.
    std::vector<uint8_t> requestMarker() const;
};

} // namespace Olvex::Game
