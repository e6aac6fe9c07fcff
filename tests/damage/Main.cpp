// olvex-damage [CASES] [SEED]: many damaged lists of advertisements, best under the sanitizers.
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>

#include "engine/storage/Files.h"
#include "tests/damage/DamagedLists.h"

int main(int count, char** words) {
    // Text that is not a number gives 0, and then no case is run.
    const int cases = count > 1 ? std::atoi(words[1]) : 100'000;
    const int seed = count > 2 ? std::atoi(words[2]) : 1;
    std::string folder = std::filesystem::temp_directory_path() / "damage-XXXXXX";
    // mkdtemp writes the chosen name over the X's, so the string must be writable and holds the
    // real folder afterwards.
    if (!mkdtemp(folder.data())) return 1;
    Engine::Files::setPersistentFolder(folder);
    int result = 0;
    try {
        Olvex::Testing::TakeDamagedLists(static_cast<uint32_t>(seed), cases);
        std::printf("%d damaged lists were taken or refused\n", cases);
    } catch (const std::exception& fault) {
        // The seed is printed because the same seed and number of cases repeat the damage. The
        // folder is removed after a failure, too.
        std::printf("seed %d: %s\n", seed, fault.what());
        result = 1;
    }
    std::filesystem::remove_all(folder);
    return result;
}
