#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands ModuleStands() { return {}; }

} // namespace Olvex::Content
