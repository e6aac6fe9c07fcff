// Base class of the adapters for networks that have an ad for each zone.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "ads/mediation/AdZone.h"
#include "ads/mediation/InterstitialService.h"

namespace Olvex::Advertisement {

// At first, and after SetZone with an unknown name, the first zone is active. Without any zones each load fails.
template <class Zone>
class ZonedService : public InterstitialService {
public:
    void SetZone(const std::string& zoneName) override {
        const auto found = std::ranges::find(zones_, zoneName, &Zone::name);
        active_ = found == zones_.end() ? 0 : static_cast<size_t>(found - zones_.begin());
    }

    void Load() override {
        if (!activeZone()) return OnLoadFailed(InterstitialError::InvalidZone, "invalid zone");
        if (isVideoAvailable()) return OnLoadSuccess();
        if (std::exchange(isRequesting_, true)) return;
        Request(*activeZone());
    }

protected:
    ZonedService(int priority, const std::vector<AdZone>& zones) : InterstitialService(priority) {
        for (const AdZone& zone : zones) zones_.push_back(Zone{zone.name, zone.id});
    }

    virtual void Request(const Zone& zone) = 0;

    Zone* activeZone() { return active_ < zones_.size() ? &zones_[active_] : nullptr; }
    const Zone* activeZone() const { return active_ < zones_.size() ? &zones_[active_] : nullptr; }

    std::vector<Zone> zones_;
    bool isRequesting_ = false;

private:
    size_t active_ = 0;
};

} // namespace Olvex::Advertisement
