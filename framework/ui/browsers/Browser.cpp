/*
 * Keeps the list of selected paths and ties it to the checkmarks of the rows. Fill connects a row
 * with a path; from then on a changed checkmark travels through CheckedChange to SetSelected,
 * while setSelectedFiles goes the other way and updates the rows. The list alone holds the
 * selection, so a path stays selected while no row shows it.
 */
#include "framework/ui/browsers/Browser.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/storage/Files.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/lists/DynamicScrollView.h"

namespace Olvex::Framework {

// ---- A row ----

bool BrowserItem::isChecked() const { return checkmark && checkmark->on(); }

void BrowserItem::setChecked(bool on) {
    if (checkmark) checkmark->setOn(on);
}

void BrowserItem::Created() {
    if (checkmark) checkmark->changed.Add(this, &BrowserItem::CheckedChange);
}

void BrowserItem::CheckedChange(bool on) {
    if (browser_ && !ignoresChange_) browser_->SetSelected(path_, on);
}

// ---- The browser ----

void Browser::Created() {
    DynamicBehaviour::Created();
    if (scrollView) scrollView->initialize.Add(this, &Browser::Initialize);
}

bool Browser::IsFileAccepted(const std::string& file) const { return !Engine::Files::IsHidden(file); }

bool Browser::IsSelected(const std::string& file) const {
    return std::ranges::find(selectedFiles_, file) != selectedFiles_.end();
}

void Browser::setSelectedFiles(std::vector<std::string> files) {
    selectedFiles_ = std::move(files);
    if (!scrollView) return;
    for (Engine::Object* row : scrollView->Items()) {
        auto* item = row ? row->Find<BrowserItem>() : nullptr;
        // If this raises the checkmark's event, SetSelected finds the list already in that state
        // and changes nothing.
        if (item) item->setChecked(IsSelected(item->path()));
    }
}

void Browser::SetSelected(const std::string& file, bool selected) {
    if (!selected) {
        // Removes repeated entries too, which setSelectedFiles can bring in because it stores its
        // list as given.
        std::erase(selectedFiles_, file);
    } else if (!IsSelected(file)) {
        selectedFiles_.push_back(file);
    }
}

void Browser::Write(const Engine::Ref<Engine::Label>& label, const std::string& text) {
    if (label) label->setText(Persian::ConvertTyped(text));
}

void Browser::Fill(BrowserItem& row, int number, const std::string& path) {
    row.browser_ = this;
    // Must come before setChecked: the checkmark's event selects or deselects path_, which would
    // otherwise still be the file that the row showed before.
    row.path_ = path;
    if (row.background) row.background->setColor(number % 2 ? oddBackColor : evenBackColor);
    row.setChecked(IsSelected(path));
}

} // namespace Olvex::Framework
