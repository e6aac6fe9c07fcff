// The app stores that the game knows.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Advertisement {

enum class MarketType : int32_t { Global, Bazaar, Myket, IranApps, Cando, Jhoobin, GooglePlay, Amazon };

// The names in the order of MarketType. Lists from servers identify an app by its id and such a name.
inline constexpr std::string_view MarketTypeNames[] = {"Global", "Bazaar",  "Myket",      "IranApps",
                                                       "Cando",  "Jhoobin", "GooglePlay", "Amazon"};

} // namespace Olvex::Advertisement
