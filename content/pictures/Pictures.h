// The pictures of all screens. Each is a sprite with a name, and is painted when it is first drawn.
//
//     Icons/<Name>                        a row of Icons.tsv: Icons/Currency/Cash, Icons/Ability/2, Icons/VIP
//     Icons/<Kind>/<id>                   photographs: Unit, Weapon, Soldier, Helmet, Glasses, Accessory, Map
//     Icons/Soldier/<id>/<n>              one that a player can be, in his hair colour n, from 0
//     Icons/Warcard/<id>                  a card's face; it lies on Icons/BigBronze ... Icons/SmallGolden
//     Icons/Rank/<n>, Ranks/<n>           small and large
//     Icons/League/<id>, LeagueIcons/<id> small and large
//     Icons/Division/<id>, Icons/Place/<1 to 3>, Squads/menu-squad-<n>
//     Icons/Star, Icons/BigVIP, Icons/Transparent, Icons/BronzePack, Icons/SilverPack, Icons/GoldPack
#pragma once

#include <string>
#include <vector>

#include "engine/picture/materials/Sprite.h"
#include "game/state/SoldierNames.h"
#include "game/state/UnitNames.h"
#include "game/state/WarcardNames.h"
#include "game/state/WeaponNames.h"
#include "game/wire/LeagueId.h"

namespace Olvex::Content::Pictures {

constexpr int RankCount = 70;
constexpr int EmblemCount = 147;

void Register(); // registers them as assets

// These throw ArgumentError for an unknown name, id or number.
Engine::Ref<Engine::Sprite> Named(const std::string& name);
Engine::Ref<Engine::Sprite> Icon(const std::string& name); // the name without "Icons/"

Engine::Ref<Engine::Sprite> Of(Game::UnitNames id);
Engine::Ref<Engine::Sprite> Of(Game::WeaponNames id);
Engine::Ref<Engine::Sprite> Of(Game::SoldierNames id);
Engine::Ref<Engine::Sprite> Of(Game::WarcardNames id);
Engine::Ref<Engine::Sprite> Of(Game::WarcardType tier); // the frame of its cards
Engine::Ref<Engine::Sprite> Of(Zub::Service::DivisionId id);

enum class Size : uint8_t { Small, Large }; // for rows, or for the middle of a page
Engine::Ref<Engine::Sprite> Of(Zub::Service::LeagueId id, Size size = Size::Small);
Engine::Ref<Engine::Sprite> Rank(int rank, Size size = Size::Small); // from 1
Engine::Ref<Engine::Sprite> Emblem(int number);                      // from 1

std::vector<std::string> Names(std::string_view beginning = ""); // sorted by families

} // namespace Olvex::Content::Pictures
