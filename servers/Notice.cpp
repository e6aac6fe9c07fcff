#include "servers/Notice.h"

#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"

namespace Olvex::Servers {

namespace Files = Engine::Files;

namespace {

// The usual folder, since it is the only one that all games know: each may have a data folder of its own.
std::string NoticeFile() { return Files::usualFolder() + "/RunningServers"; }

// A running game holds the lock of its data folder.
bool IsInUse(const std::string& folder) {
    return folder != Files::persistentFolder() && Files::FolderExists(folder) && !Engine::FolderLock(folder).held();
}

} // namespace

void Notice::Post() const {
    Files::CreateFolder(Files::usualFolder());
    Files::Replace(NoticeFile(), Engine::Join({folder, webAddress, std::to_string(relayPort)}, "\n"));
}

std::optional<Notice> Notice::Find() {
    if (!Files::Exists(NoticeFile())) return {};
    const std::vector<std::string> lines = Engine::Split(Files::ReadText(NoticeFile()), "\n");
    const auto port = Engine::NumberText::TryParse<uint16_t>(lines.back());
    if (lines.size() != 3 || !port || !IsInUse(lines[0])) return {};
    return Notice{lines[0], lines[1], *port};
}

} // namespace Olvex::Servers
