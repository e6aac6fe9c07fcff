#include "game/net/DealCall.h"

#include <random>

namespace ZubClient {

// Doesn't come from the game's own random numbers, which may be the same in another run.
int64_t MakeDealNumber() {
    std::random_device chance;
    return std::uniform_int_distribution<int64_t>(1)(chance);
}

} // namespace ZubClient
