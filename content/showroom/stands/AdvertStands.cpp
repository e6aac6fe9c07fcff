#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands AdvertStands() { return {}; }

} // namespace Olvex::Content
