// Tests whether a unit is so strong that its side wins.
#pragma once

#include <cstdint>

// Both sides of a Practice battle get the player's army, but on one side the unit replaces another one of its category.
// For even seeds this is the player's side, so that differences between the commanders cancel out. Returns whether it
// is the player's side.
bool PutOnTrial(uint8_t unitId, uint32_t seed);
