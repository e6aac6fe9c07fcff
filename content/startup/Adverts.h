// Advertisements: rewarded videos and what is seen around them, promoted apps, and news.
#pragma once

namespace Olvex::Content {

void BuildAdverts(); // for the whole run

} // namespace Olvex::Content
