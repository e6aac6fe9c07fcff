// Whom the sample menu shows: a player in mid-career, with his league and his squad.
#pragma once

#include <memory>
#include <vector>

namespace Olvex::Game {
class UserData;
}

namespace Olvex::Testing {

void BeginSampleCareer(); // with the real catalogue; the web service then knows only the time

std::shared_ptr<Game::UserData> MakeSamplePlayer(int number); // each has his own name and dress

} // namespace Olvex::Testing
