#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands ToolkitStands() { return {}; }

} // namespace Olvex::Content
