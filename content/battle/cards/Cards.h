// What warcards bring onto the field.
#pragma once

namespace Olvex::Content::Cards {

// The names of their templates. They are needed seldom, so none is pooled or made before it is played.
inline constexpr const char* Mortar = "Cards/Mortar";
inline constexpr const char* GrenadeThrower = "Cards/GrenadeThrower";
inline constexpr const char* ExplosiveRound = "Cards/ExplosiveRound";
inline constexpr const char* Decoy = "Cards/Decoy";

void Register(); // these, and the signs

} // namespace Olvex::Content::Cards
