// The units that run or drive towards the enemy's commander.
#pragma once

namespace Olvex::Content {

void RegisterRushers(); // includes their veterans and invaders

} // namespace Olvex::Content
