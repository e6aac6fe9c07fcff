// The main function of all test programs. Each test runs in a process of its own, because the game's world is global.
// If several tests were chosen, they are forked from here: starting a program with sanitizers anew would take longer
// than most tests.
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>

#include <gtest/gtest.h>

namespace {

constexpr unsigned Longest = 900; // seconds; a test that takes longer is treated as hanging

// The tests that remain after the filter and the shard. GoogleTest is asked to list them.
std::vector<std::string> ChosenTests() {
    std::fflush(stdout);
    const int screen = dup(STDOUT_FILENO);
    if (!std::freopen("/dev/null", "w", stdout)) std::abort();
    GTEST_FLAG_SET(list_tests, true);
    [[maybe_unused]] const int nothingRan = RUN_ALL_TESTS();
    GTEST_FLAG_SET(list_tests, false);
    std::fflush(stdout);
    dup2(screen, STDOUT_FILENO);
    close(screen);

    std::vector<std::string> names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j) {
            const testing::TestInfo& test = *suite.GetTestInfo(j);
            if (test.should_run()) names.push_back(std::string(suite.name()) + "." + test.name());
        }
    }
    return names;
}

int RunOne(const std::string& test) {
    for (const char* shard : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(shard);
    GTEST_FLAG_SET(filter, test);
    return RUN_ALL_TESTS();
}

void Print(std::FILE* output) {
    std::rewind(output);
    for (int letter; (letter = std::fgetc(output)) != EOF;) std::putchar(letter);
}

} // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    if (GTEST_FLAG_GET(list_tests)) return RUN_ALL_TESTS();
    const std::vector<std::string> tests = ChosenTests();
    if (tests.size() == 1) return RunOne(tests.front());

    int failed = 0;
    for (const std::string& test : tests) {
        std::FILE* output = std::tmpfile();
        std::fflush(stdout);
        const pid_t process = fork();
        if (process == 0) {
            dup2(fileno(output), STDOUT_FILENO);
            dup2(fileno(output), STDERR_FILENO);
            alarm(Longest);
            return RunOne(test);
        }
        if (process < 0) {
            std::perror(("no process for " + test).c_str());
            return 1;
        }
        int status = 0;
        waitpid(process, &status, 0);
        if (status != 0) {
            ++failed;
            Print(output);
            if (WIFSIGNALED(status)) std::printf("%s: %s\n", test.c_str(), strsignal(WTERMSIG(status)));
        }
        std::fclose(output);
    }
    std::printf("%zu tests, %d failed\n", tests.size(), failed);
    return failed > 0;
}
