// The units as the menus show them, on a turntable.
#pragma once

namespace Olvex::Content {

void RegisterMenuUnits(); // one template for each row of the catalogue

} // namespace Olvex::Content
