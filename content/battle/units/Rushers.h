// The units that go for the commander.
#pragma once

namespace Olvex::Content {

void RegisterRushers(); // with their veterans and invaders

} // namespace Olvex::Content
