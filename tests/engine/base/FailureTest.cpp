/*
 * Checks that the compiler was given paths relative to the project's root.
 */
#include <gtest/gtest.h>

namespace {

TEST(Failure, NamesItsFileAsSeenFromTheRoot) { EXPECT_STREQ(__FILE__, "tests/engine/base/FailureTest.cpp"); }

} // namespace
