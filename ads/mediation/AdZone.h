// A place in the game where videos are offered, as a network knows it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Advertisement {

// Settings hold a list of them as "Golden_1|Lootbox_2": names without "_", which may stand in an id.
struct AdZone {
    std::string name;
    std::string id;

    void Parse(std::string_view text); // changes nothing, and logs it, when that has not both
    std::string ToString() const { return name + "_" + id; }

    static std::string Serialize(const std::vector<AdZone>& zones);
    static std::vector<AdZone> Deserialize(std::string_view text);
};

} // namespace Olvex::Advertisement
