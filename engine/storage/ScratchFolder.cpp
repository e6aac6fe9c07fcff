/*
 * Makes a uniquely named temporary folder, hands its paths to Files and deletes it when destroyed.
 */
#include "engine/storage/ScratchFolder.h"

#include <cstdlib>
#include <filesystem>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"

namespace Engine {

ScratchFolder::ScratchFolder(const std::string& name)
    : path_((std::filesystem::temp_directory_path() / (name + "-XXXXXX")).string()) {
    // mkdtemp replaces the X's in place, so path_ holds the real name afterwards.
    if (!mkdtemp(path_.data())) throw InputOutputError("no folder can be made for " + name);
}

ScratchFolder::~ScratchFolder() {
    std::error_code ignored;
    // With an error code, a failed deletion doesn't throw out of the destructor.
    std::filesystem::remove_all(path_, ignored);
}

void ScratchFolder::Use() const {
    Files::setPersistentFolder(path_);
    Files::setDocumentsFolder(path_ + "/Documents");
}

} // namespace Engine
