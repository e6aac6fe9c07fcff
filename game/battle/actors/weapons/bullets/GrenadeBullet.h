// A thrown grenade.
#pragma once

#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

class GrenadeBullet : public Framework::Weapons::Bullet {};

} // namespace Olvex::Game
