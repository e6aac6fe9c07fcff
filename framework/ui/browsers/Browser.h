// What the pickers of files have in common: a list in which the player ticks files.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/math/Color.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/ui/lists/RowData.h"

namespace Engine {
class Image;
class Label;
class Toggle;
} // namespace Engine

namespace Olvex::Framework {

class Browser;
class DynamicScrollView;

// Stands on the template of its rows.
class BrowserItem : public Engine::Component {
public:
    Engine::Ref<Engine::Toggle> checkmark;
    Engine::Ref<Engine::Image> background; // or none

    Browser* browser() const { return browser_.get(); }
    const std::string& path() const { return path_; }
    bool isChecked() const;
    void setChecked(bool on);

    void Created() override;

private:
    friend class Browser;

    void CheckedChange(bool on);

    Engine::Ref<Browser> browser_;
    std::string path_;
};

class Browser : public DynamicBehaviour {
public:
    Engine::Ref<DynamicScrollView> scrollView;
    std::string filter; // patterns as in "*.jpg;*.png"
    Engine::Color evenBackColor = Engine::Color::White;
    Engine::Color oddBackColor = Engine::Color::White;

    Engine::Event<> select, cancel; // one of its buttons was clicked: whoever shows the browser closes it

    // In the order in which they were ticked.
    const std::vector<std::string>& selectedFiles() const { return selectedFiles_; }
    void setSelectedFiles(std::vector<std::string> files);
    bool IsSelected(const std::string& file) const;

    void SelectClick() { OnSelect(); }
    void CancelClick() { OnCancel(); }

    // What a file says of itself may be in any language. Without a label nothing happens.
    static void Write(const Engine::Ref<Engine::Label>& label, const std::string& text);

    void Created() override;

protected:
    virtual void OnSelect() { select(); }
    virtual void OnCancel() { cancel(); }
    virtual bool IsFileAccepted(const std::string& file) const; // not a hidden one; on any thread

    // Fills a row that has come into view.
    virtual void Initialize(Engine::Object& row, int index, const RowData& data) = 0;
    void Fill(BrowserItem& row, int number, const std::string& path);

private:
    friend class BrowserItem;

    void SetSelected(const std::string& file, bool selected);

    std::vector<std::string> selectedFiles_;
};

} // namespace Olvex::Framework
