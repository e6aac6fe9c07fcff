/*
 * Lists the folders and matching files of one folder and lets the player move through the folder
 * tree. Folder rows, path buttons and Up all end in setCurrentDirectory, which stores the path,
 * refills the scroll list and rebuilds the path buttons. The list receives only ItemData;
 * Initialize turns an entry into a visible row later, when the scroll view asks for it.
 */
#include "framework/ui/browsers/FileBrowser.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/Utility.h"
#include "framework/ui/lists/DynamicScrollView.h"

namespace Olvex::Framework {

namespace Files = Engine::Files;
using std::filesystem::path;

// ---- Rows and path buttons ----

void BrowserListItem::setChecked(bool on) {
    // While ignoresChange_ is set, CheckedChange leaves the selection alone. The method isn't
    // virtual: Fill and setSelectedFiles work with a BrowserItem and so call the base version.
    const BusyFlag showing(ignoresChange_);
    BrowserItem::setChecked(on);
}

void BrowserListItem::setDirectory(bool on) {
    isDirectory_ = on;
    // Set in both directions, because a row that showed a folder may show a file next and then
    // needs its checkmark back.
    if (checkmark) checkmark->object().setActive(!on);
}

void BrowserListItem::Click() {
    auto* owner = dynamic_cast<FileBrowser*>(browser());
    if (isDirectory_ && owner) owner->setCurrentDirectory(path());
}

void BrowserPathItem::Show(FileBrowser& browser, int index, const std::string& part) {
    browser_ = &browser;
    index_ = index;
    Browser::Write(text, part.empty() ? "/" : part); // the root's name is empty
    if (background) background->setColor(index % 2 ? oddBackColor : evenBackColor);
}

void BrowserPathItem::Click() {
    if (browser_) browser_->GoToPathPart(index_);
}

// ---- Changing the folder ----

void FileBrowser::setCurrentDirectory(const std::string& directory) {
    // The argument may be the path inside a row, as Click passes it, so it is copied before the
    // list is cleared and its rows change.
    currentDirectory_ = directory;
    ReadDirectoryContents();
}

std::vector<std::string> FileBrowser::parts() const {
    // The root alone is a single part with an empty name, so that it counts like the first part of
    // a longer path: "/mnt/music" has the parts "", "mnt" and "music".
    return currentDirectory_ == "/" ? std::vector<std::string>{""} : Engine::Split(currentDirectory_, "/");
}

void FileBrowser::Up() {
    const int count = static_cast<int>(parts().size());
    if (count > 1) GoToPathPart(count - 2);
}

void FileBrowser::GoToPathPart(int index) {
    path target = currentDirectory_;
    // Takes one parent for each part behind the wanted one. From "/mnt/music", index 0 gives
    // "/mnt" and then "/". The index of the last part takes no step and just lists the present
    // folder again.
    for (int last = static_cast<int>(parts().size()) - 1; last > index; --last) {
        if (target == target.parent_path()) return; // already at the root
        target = target.parent_path();
    }
    setCurrentDirectory(target);
}

// ---- Listing a folder ----

bool FileBrowser::IsDirectoryAccepted(const std::string& directory) const { return !Files::IsHidden(directory); }

void FileBrowser::ReadDirectoryContents() {
    // Done before the check for an empty path, so that setting an empty folder empties the list.
    // scrollView must be set here.
    scrollView->Clear();
    if (currentDirectory_.empty()) return;
    if (filter.empty()) filter = "*.*";
    const auto list = [&] {
        for (const std::string& each : Files::ListFolders(currentDirectory_)) {
            if (IsDirectoryAccepted(each)) scrollView->Add(std::make_shared<ItemData>(true, each));
        }
        // Files are grouped by pattern: with "*.jpg;*.png", the jpg files come before the png
        // files.
        for (const std::string& pattern : Engine::Split(filter, ";")) {
            for (const std::string& each : Files::List(currentDirectory_, pattern)) {
                if (IsFileAccepted(each)) scrollView->Add(std::make_shared<ItemData>(false, each));
            }
        }
    };
    Engine::Log::Contain("listing a folder", this, list); // entries that were found before an error stay
    // Runs even if the listing failed, so the player can still leave a folder that can't be read.
    ReBuildDirectoryParts();
}

void FileBrowser::ReBuildDirectoryParts() {
    if (!pathContent || !pathItemPrefab) return;
    Utility::DestroyChildren(pathContent->object());
    int index = 0;
    for (const std::string& part : parts()) {
        pathItemPrefab->Copy(pathContent->object()).Need<BrowserPathItem>().Show(*this, index++, part);
    }
}

void FileBrowser::Initialize(Engine::Object& row, int index, const RowData& data) {
    const auto entry = data.As<ItemData>();
    auto* item = row.Find<BrowserListItem>();
    if (!item) return;
    item->setDirectory(entry->isDirectory);
    Write(item->text, path(entry->path).stem());
    if (item->imageIcon) item->imageIcon->setSprite(entry->isDirectory ? directoryIcon : GetIcon(entry->path));
    Fill(*item, index, entry->path);
}

const Engine::Ref<Engine::Sprite>& FileBrowser::GetIcon(const std::string& fileName) const {
    const std::string extension = Engine::ToLower(path(fileName).extension().native());
    // The first match wins. "Photo.JPG" yields ".jpg", which equals "." plus "jpg"; entries in
    // `icons` therefore need lower case and no dot.
    for (const IconInfo& info : icons) {
        if (extension == "." + info.extension) return info.icon;
    }
    return defaultIcon;
}

} // namespace Olvex::Framework
