#include "servers/Notice.h"

#include <optional>

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"

namespace Olvex::Servers {

namespace Files = Engine::Files;

namespace {

// In the usual data folder, since it is the only one that all games know: each may have one of its own. It has a folder
// for each notice, which the game that has posted it keeps locked.
std::string Board() { return Files::usualFolder() + "/Servers"; }
std::string PlaceOf(int number) { return Board() + "/" + std::to_string(number); }

std::string FileIn(const std::string& place) { return place + "/Notice"; }

std::optional<Notice> Read(const std::string& place) {
    if (Engine::FolderLock(place).held()) return {}; // that game has ended
    const std::vector<std::string> lines = Engine::Split(Files::ReadText(FileIn(place)), "\n");
    const auto port = Engine::NumberText::TryParse<uint16_t>(lines.back());
    if (lines.size() != 3 || !port) return {};
    const Notice notice{lines[0], lines[1], *port, place};
    return Files::Exists(notice.settingsFile()) ? std::optional(notice) : std::nullopt;
}

// The guests of a killed game stay in its place. Its next run serves them again, but any other game would wait for them
// at its end. If its folder was renamed, it is known by its port.
bool HasGuestsOfAnother(const std::string& place, const Notice& notice) {
    if (!Engine::Presence::IsAnyIn(place)) return false;
    const std::string last = Files::ReadText(FileIn(place));
    return !last.starts_with(notice.folder + "\n") && !last.ends_with("\n" + std::to_string(notice.relayPort));
}

} // namespace

Engine::SetUpLock Notice::AwaitTurn() {
    try {
        Files::CreateFolder(Board());
    } catch (const Engine::InputOutputError&) { // then no game can post a notice, either
    }
    return Engine::SetUpLock(Board());
}

std::vector<Notice> Notice::FindAll() {
    std::vector<Notice> notices;
    for (int number = 1; Files::FolderExists(PlaceOf(number)); ++number) {
        try {
            if (const std::optional<Notice> notice = Read(PlaceOf(number))) notices.push_back(*notice);
        } catch (const Engine::InputOutputError&) { // its disk is lost, for example
        }
    }
    return notices;
}

std::unique_ptr<Engine::FolderLock> Notice::Post() const {
    for (int number = 1;; ++number) {
        const std::string place = PlaceOf(number);
        Files::CreateFolder(place);
        auto lock = std::make_unique<Engine::FolderLock>(place);
        if (!lock->held() || HasGuestsOfAnother(place, *this)) continue;
        Files::Replace(FileIn(place), Engine::Join({folder, webAddress, std::to_string(relayPort)}, "\n"));
        return lock;
    }
}

} // namespace Olvex::Servers
