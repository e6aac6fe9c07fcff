// The player that the sample menu shows: in the middle of his career, with a league and a squad.
#pragma once

#include <memory>
#include <vector>

namespace Olvex::Game {
class UserData;
}

namespace Olvex::Testing {

void BeginSampleCareer(); // loads the real catalogue; from then on the web service answers only requests for the time

std::shared_ptr<Game::UserData> MakeSamplePlayer(int number); // each with his own name and clothes

} // namespace Olvex::Testing
