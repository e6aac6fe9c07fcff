#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands EffectStands() { return {}; }

} // namespace Olvex::Content
