// What warcards bring onto the battlefield.
#pragma once

namespace Olvex::Framework {
class CacheGroup;
}

namespace Olvex::Content::Cards {

// The names of the templates.
inline constexpr const char* Mortar = "Cards/Mortar";
inline constexpr const char* GrenadeThrower = "Cards/GrenadeThrower";
inline constexpr const char* ExplosiveRound = "Cards/ExplosiveRound";
inline constexpr const char* Decoy = "Cards/Decoy";

void Register();                             // the templates of cards and of their signs
void AddPools(Framework::CacheGroup& group); // only for the templates that fly

} // namespace Olvex::Content::Cards
