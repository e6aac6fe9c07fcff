#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands ToolStands() { return {}; }

} // namespace Olvex::Content
