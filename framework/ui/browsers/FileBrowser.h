// Lets the player walk through the folders of the device and pick files.
#pragma once

#include "framework/ui/browsers/Browser.h"

namespace Engine {
class CanvasRect;
class Label;
class Sprite;
} // namespace Engine

namespace Olvex::Framework {

class FileBrowser;

// Only files have a checkmark.
class BrowserListItem : public BrowserItem {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Image> imageIcon;

    bool isDirectory() const { return isDirectory_; }
    void setDirectory(bool on);
    void Click(); // enters a folder

private:
    bool isDirectory_ = false;
};

// One part of the path, which leads there.
class BrowserPathItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Image> background; // or none
    Engine::Color evenBackColor = Engine::Color::White;
    Engine::Color oddBackColor = Engine::Color::White;

    void Show(FileBrowser& browser, int index, const std::string& part);
    void Click();

private:
    Engine::Ref<FileBrowser> browser_;
    int index_ = 0;
};

// Nothing is listed until it gets a folder. Files that were ticked stay so in the next one.
class FileBrowser : public Browser {
public:
    struct IconInfo {
        std::string extension; // as in "jpg"
        Engine::Ref<Engine::Sprite> icon;
    };
    struct ItemData {
        bool isDirectory = false;
        std::string path;
    };

    Engine::Ref<Engine::Object> pathItemPrefab; // has a BrowserPathItem
    Engine::Ref<Engine::CanvasRect> pathContent;
    Engine::Ref<Engine::Sprite> directoryIcon;
    Engine::Ref<Engine::Sprite> defaultIcon;
    std::vector<IconInfo> icons;

    FileBrowser() { filter = "*.jpg;*.png"; }

    const std::string& currentDirectory() const { return currentDirectory_; }
    void setCurrentDirectory(const std::string& directory); // lists it
    void Up();
    void GoToPathPart(int index);

    const Engine::Ref<Engine::Sprite>& GetIcon(const std::string& fileName) const;

protected:
    virtual bool IsDirectoryAccepted(const std::string& directory) const; // those that are not hidden
    void Initialize(Engine::Object& row, int index, const RowData& data) override;

private:
    std::vector<std::string> parts() const; // of the current directory
    void ReadDirectoryContents();
    void ReBuildDirectoryParts();

    std::string currentDirectory_;
};

} // namespace Olvex::Framework
