// Who and what takes part in a skirmish.
#pragma once

namespace Olvex::Content {

void BuildBlueSoldier();
void BuildRedSoldier();
void BuildBullet();

} // namespace Olvex::Content
