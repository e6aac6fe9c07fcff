/*
 * Reads and writes the networks' settings through SettingsManager, where each value is stored as
 * text under its key. Lists are packed into one text, and ZonesSetting also keeps its unpacked
 * list so that later reads don't parse again.
 */
#include "ads/networks/NetworkSettings.h"

#include <algorithm>

#include "engine/text/Text.h"
#include "framework/core/plugins/SettingsManager.h"

namespace Olvex::Advertisement {

using Plugins::SettingsManager;

namespace {

constexpr std::string_view BannerTokensKey = "BNADADTOKEN";

}

std::string TextSetting::operator()() const { return SettingsManager::instance().GetString(key_, otherwise_); }
TextSetting& TextSetting::operator=(std::string_view text) {
    SettingsManager::instance().Set(key_, text);
    return *this;
}

bool BoolSetting::operator()() const { return SettingsManager::instance().GetBool(key_, otherwise_); }
BoolSetting& BoolSetting::operator=(bool on) {
    SettingsManager::instance().Set(key_, on ? "True" : "False"); // stored even if it equals the default
    return *this;
}

const std::vector<AdZone>& ZonesSetting::operator()() {
    // Parsed at the first read and then kept, so a change made to the stored text by other means
    // isn't noticed afterwards.
    if (!zones_) zones_ = AdZone::Deserialize(text_());
    return *zones_;
}

ZonesSetting& ZonesSetting::operator=(std::vector<AdZone> zones) {
    // The text is written before the list is moved away, and both are replaced so that they agree.
    text_ = AdZone::Serialize(zones);
    zones_ = std::move(zones);
    return *this;
}

std::optional<std::string> ZonesSetting::IdOf(std::string_view zoneName) {
    const std::vector<AdZone>& zones = (*this)();
    const auto found = std::ranges::find(zones, zoneName, &AdZone::name);
    if (found == zones.end()) return std::nullopt;
    return found->id;
}

std::vector<std::string> AdadSettings::bannerTokens() const {
    const std::string tokens = stream().GetString(BannerTokensKey);
    // An empty text means no banners at all, so it isn't split. "a|b" gives the two tokens a and
    // b.
    return tokens.empty() ? std::vector<std::string>() : Engine::Split(tokens, "|");
}
void AdadSettings::setBannerTokens(const std::vector<std::string>& tokens) {
    // A token must not contain "|", or it would be read back as two.
    stream().Set(BannerTokensKey, Engine::Join(tokens, "|"));
}

} // namespace Olvex::Advertisement
