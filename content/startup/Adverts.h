// Advertisements: rewarded videos with their panels, promoted apps, and news.
#pragma once

namespace Olvex::Content {

void BuildAdverts(); // they exist until the game ends

} // namespace Olvex::Content
