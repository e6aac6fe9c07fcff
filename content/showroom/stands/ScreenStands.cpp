/*
 * Pairs the titles of the screen stands with the functions that build them, and builds nothing
 * itself.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/screens/Stands.h"

namespace Olvex::Content {

Stands ScreenStands() {
    return {{"Languages", &BuildLanguages},
            {"Controls", &BuildControls},
            {"Layouts", &BuildLayouts},
            {"Browsers", &BuildBrowsers}};
}

} // namespace Olvex::Content
