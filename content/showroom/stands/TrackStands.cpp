#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands TrackStands() { return {}; }

} // namespace Olvex::Content
