// The base class of file pickers: a list in which the player selects files.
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

// One row of the list. Belongs on the rows' template.
class BrowserItem : public Engine::Component {
public:
    Engine::Ref<Engine::Toggle> checkmark;
    Engine::Ref<Engine::Image> background; // may be none

    Browser* browser() const { return browser_.get(); }
    const std::string& path() const { return path_; }
    bool isChecked() const;
    void setChecked(bool on);

    void Created() override;

protected:
    bool ignoresChange_ = false; // while true, a change of the checkmark selects nothing

private:
    friend class Browser;

    void CheckedChange(bool on);

    Engine::Ref<Browser> browser_;
    std::string path_;
};

class Browser : public DynamicBehaviour {
public:
    Engine::Ref<DynamicScrollView> scrollView;
    std::string filter; // separated by semicolons, such as "*.jpg;*.png"
    Engine::Color evenBackColor = Engine::Color::White;
    Engine::Color oddBackColor = Engine::Color::White;

    Engine::Event<> select, cancel; // raised by its two buttons; handlers must close the browser

    // In the order of selection.
    const std::vector<std::string>& selectedFiles() const { return selectedFiles_; }
    void setSelectedFiles(std::vector<std::string> files);
    bool IsSelected(const std::string& file) const;

    void SelectClick() { OnSelect(); }
    void CancelClick() { OnCancel(); }

    // Sets a label's text, which may be in any language. Does nothing without a label.
    static void Write(const Engine::Ref<Engine::Label>& label, const std::string& text);

    void Created() override;

protected:
    virtual void OnSelect() { select(); }
    virtual void OnCancel() { cancel(); }
    virtual bool IsFileAccepted(const std::string& file) const; // rejects hidden files; may be called on any thread

    // Sets up a row that has become visible.
    virtual void Initialize(Engine::Object& row, int index, const RowData& data) = 0;
    void Fill(BrowserItem& row, int number, const std::string& path);

private:
    friend class BrowserItem;

    void SetSelected(const std::string& file, bool selected);

    std::vector<std::string> selectedFiles_;
};

} // namespace Olvex::Framework
