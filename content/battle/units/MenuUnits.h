// The units as they stand on the menus' turntable.
#pragma once

namespace Olvex::Content {

void RegisterMenuUnits(); // one for each row of the catalogue

} // namespace Olvex::Content
