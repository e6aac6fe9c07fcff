// The templates of the skirmish's soldiers and bullets.
#pragma once

namespace Olvex::Content {

void BuildBlueSoldier();
void BuildRedSoldier();
void BuildBullet();

} // namespace Olvex::Content
