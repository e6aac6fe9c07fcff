// Lets the player browse the device's folders and select files.
#pragma once

#include "framework/ui/browsers/Browser.h"

namespace Engine {
class CanvasRect;
class Label;
class Sprite;
} // namespace Engine

namespace Olvex::Framework {

class FileBrowser;

// A row for a file or folder. Folders have no checkmark.
class BrowserListItem : public BrowserItem {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Image> imageIcon;

    void setChecked(bool on); // only shows it; the selection stays as it is
    bool isDirectory() const { return isDirectory_; }
    void setDirectory(bool on);
    void Click(); // opens a folder

private:
    bool isDirectory_ = false;
};

// A button for one part of the path, which opens that folder.
class BrowserPathItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Image> background; // may be none
    Engine::Color evenBackColor = Engine::Color::White;
    Engine::Color oddBackColor = Engine::Color::White;

    void Show(FileBrowser& browser, int index, const std::string& part);
    void Click();

private:
    Engine::Ref<FileBrowser> browser_;
    int index_ = 0;
};

// The list is empty until a folder is set. Selected files stay selected when the folder changes.
class FileBrowser : public Browser {
public:
    struct IconInfo {
        std::string extension; // such as "jpg"
        Engine::Ref<Engine::Sprite> icon;
    };
    struct ItemData {
        bool isDirectory = false;
        std::string path;
    };

    Engine::Ref<Engine::Object> pathItemPrefab; // a template with a BrowserPathItem
    Engine::Ref<Engine::CanvasRect> pathContent;
    Engine::Ref<Engine::Sprite> directoryIcon;
    Engine::Ref<Engine::Sprite> defaultIcon;
    std::vector<IconInfo> icons;

    FileBrowser() { filter = "*.jpg;*.png"; }

    const std::string& currentDirectory() const { return currentDirectory_; }
    void setCurrentDirectory(const std::string& directory); // also lists its content
    void Up();
    void GoToPathPart(int index);

    const Engine::Ref<Engine::Sprite>& GetIcon(const std::string& fileName) const;

protected:
    virtual bool IsDirectoryAccepted(const std::string& directory) const; // rejects hidden folders
    void Initialize(Engine::Object& row, int index, const RowData& data) override;

private:
    std::vector<std::string> parts() const; // of the present folder
    void ReadDirectoryContents();
    void ReBuildDirectoryParts();

    std::string currentDirectory_;
};

} // namespace Olvex::Framework
