// Whether a unit wins by itself.
#pragma once

#include <cstdint>

// In the battles of Practice both sides get the player's army, and one of them has the unit for a sibling of its
// category. That is the player for an even seed, so that over many seeds it doesn't count who is the better commander.
// Answers whether it is the player.
bool PutOnTrial(uint8_t unitId, uint32_t seed);
