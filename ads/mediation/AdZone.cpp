/*
 * Converts zones to the settings text and back, cutting the list at its bars and each entry at its
 * first underscore.
 */
#include "ads/mediation/AdZone.h"

#include "engine/base/Log.h"
#include "engine/text/Text.h"

namespace Olvex::Advertisement {

void AdZone::Parse(std::string_view text) {
    const size_t mark = text.find('_');
    // Both parts must be non-empty: "_1" and "Golden_" are refused, while "Golden_a_1" gives the
    // id "a_1".
    if (mark == 0 || mark == std::string_view::npos || mark + 1 == text.size()) {
        return Engine::Log::Plain("Invalid AdZone format");
    }
    name = text.substr(0, mark);
    id = text.substr(mark + 1);
}

std::string AdZone::Serialize(const std::vector<AdZone>& zones) {
    std::vector<std::string> texts;
    for (const AdZone& zone : zones) texts.push_back(zone.ToString());
    return Engine::Join(texts, "|");
}

std::vector<AdZone> AdZone::Deserialize(std::string_view text) {
    std::vector<AdZone> zones;
    if (text.empty()) return zones;
    for (const std::string& part : Engine::Split(text, "|")) {
        // Added before parsing, so an entry that is refused still leaves a zone with empty fields.
        AdZone& zone = zones.emplace_back();
        if (!part.empty()) zone.Parse(part);
    }
    return zones;
}

} // namespace Olvex::Advertisement
