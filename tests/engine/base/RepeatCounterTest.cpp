// Tests how repeated lines in the log are counted instead of written.
#include "engine/base/RepeatCounter.h"

#include <gtest/gtest.h>

TEST(RepeatCounter, FloodsOfLinesLeaveAFewWhateverTheySay) {
    Engine::RepeatCounter counter;
    std::vector<std::string> written;
    const auto write = [&](const std::string& line) {
        // An empty text means that the line is only counted, not written.
        if (const std::string text = counter.Count(line); !text.empty()) written.push_back(text);
    };
    // The line is written at its 1st, 10th, 100th and 1000th time; 5000 repeats do not reach the
    // next power of ten.
    for (int i = 0; i < 5'000; ++i) write("bad");
    write("worse");
    EXPECT_EQ(written,
              (std::vector<std::string>{"bad", "bad (10 times)", "bad (100 times)", "bad (1000 times)", "worse"}));

    // These lines differ only in their number, yet they must be held back as well. The limit
    // includes the five lines written above.
    for (int i = 0; i < 100'000; ++i) write("bad number " + std::to_string(i));
    EXPECT_LT(written.size(), 120u);
}
