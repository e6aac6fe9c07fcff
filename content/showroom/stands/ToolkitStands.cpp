/*
 * Pairs the titles of the toolkit stands with their builders. Titles and function names need not
 * agree: "Splash" leads to BuildSplashPicture.
 */
#include "content/showroom/stands/Families.h"
#include "content/showroom/stands/toolkit/Stands.h"

namespace Olvex::Content {

Stands ToolkitStands() {
    return {{"Panels", &BuildPanels},        {"Windows", &BuildWindows}, {"Dialogs", &BuildDialogs},
            {"Pause", &BuildPause},          {"Form", &BuildForm},       {"Lists", &BuildLists},
            {"Choices", &BuildChoices},      {"Gauges", &BuildGauges},   {"Pictures", &BuildPictures},
            {"Splash", &BuildSplashPicture}, {"Music", &BuildMusic}};
}

} // namespace Olvex::Content
