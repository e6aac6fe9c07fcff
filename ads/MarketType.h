// The app stores.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Advertisement {

enum class MarketType : int32_t { Global, Bazaar, Myket, IranApps, Cando, Jhoobin, GooglePlay, Amazon };

// By number; remote lists know an app by its id and one of these.
inline constexpr std::string_view MarketTypeNames[] = {"Global", "Bazaar",  "Myket",      "IranApps",
                                                       "Cando",  "Jhoobin", "GooglePlay", "Amazon"};

} // namespace Olvex::Advertisement
