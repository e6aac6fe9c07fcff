#include "servers/Notice.h"

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"

namespace Olvex::Servers {

namespace Files = Engine::Files;

namespace {

// In the usual data folder, since it is the only one that all games know: each may have one of its own.
std::string Board() { return Files::usualFolder() + "/Servers"; }
std::string NoticeFile() { return Board() + "/Notice"; }

std::optional<Notice> Read() {
    const std::vector<std::string> lines = Engine::Split(Files::ReadText(NoticeFile()), "\n");
    const auto port = Engine::NumberText::TryParse<uint16_t>(lines.back());
    if (lines.size() != 3 || !port) return {};
    return Notice{lines[0], lines[1], *port};
}

} // namespace

Engine::SetUpLock Notice::AwaitTurn() {
    try {
        Files::CreateFolder(Board());
    } catch (const Engine::InputOutputError&) { // then no game can post a notice, either
    }
    return Engine::SetUpLock(Board());
}

std::optional<Notice> Notice::Find() {
    try {
        if (Engine::FolderLock(Board()).held()) return {};
        const std::optional<Notice> notice = Read();
        return notice && Files::Exists(notice->settingsFile()) ? notice : std::nullopt;
    } catch (const Engine::InputOutputError&) { // a game that can't be found is none
        return {};
    }
}

std::unique_ptr<Engine::FolderLock> Notice::Post() const {
    Files::CreateFolder(Board());
    Files::Replace(NoticeFile(), Engine::Join({folder, webAddress, std::to_string(relayPort)}, "\n"));
    return std::make_unique<Engine::FolderLock>(Board());
}

} // namespace Olvex::Servers
