/*
 * Returns an empty list, so this family adds no stands.
 */
#include "content/showroom/stands/Families.h"

namespace Olvex::Content {

Stands BrowserStands() { return {}; }

} // namespace Olvex::Content
