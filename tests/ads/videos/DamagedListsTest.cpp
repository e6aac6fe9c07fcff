#include "tests/damage/DamagedLists.h"

#include <gtest/gtest.h>

// A sample of what olvex-damage does.
TEST(DamagedLists, AreTakenOrRefused) { Olvex::Testing::TakeDamagedLists(7, 1'000); }
