/*
 * Pairs the titles of the module stands with their builders. The list holds only function
 * pointers, so a stand costs nothing until it is chosen and its function called.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/modules/Stands.h"

namespace Olvex::Content {

Stands ModuleStands() {
    return {{"Crates", &BuildCrates},      {"Switches", &BuildSwitches}, {"Devices", &BuildDevices},
            {"Motions", &BuildMotions},    {"Textures", &BuildTextures}, {"Truck", &BuildTruck},
            {"Road", &BuildRoad},          {"Rhythms", &BuildRhythms},   {"Appearances", &BuildAppearances},
            {"Turntable", &BuildTurntable}};
}

} // namespace Olvex::Content
