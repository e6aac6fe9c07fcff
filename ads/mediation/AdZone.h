// A zone: a spot in the game where a video is offered, and the id that an advertising network has for it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Advertisement {

// In the settings a list of zones is written as "Golden_1|Lootbox_2". Names can't contain "_", but ids can.
struct AdZone {
    std::string name;
    std::string id;

    void Parse(std::string_view text); // a text without both parts is logged and changes nothing
    std::string ToString() const { return name + "_" + id; }

    static std::string Serialize(const std::vector<AdZone>& zones);
    static std::vector<AdZone> Deserialize(std::string_view text);
};

} // namespace Olvex::Advertisement
