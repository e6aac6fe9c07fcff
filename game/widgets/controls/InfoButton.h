// Question-mark buttons that open and close a short help text.
#pragma once

#include "engine/canvas/layout/Layout.h"
#include "engine/math/Color.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/localized/LocalizedText.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Game {

class InfoButton;

// A help text that is part of the scene. Needs a Fading on the same object, which is inactive while the text is closed.
class InfoPopupStatic : public Engine::Component {
public:
    bool isVisible = false;

    void Show();
    void Close();

    void FrameStep() override;

private:
    Framework::TimeWatch disabling_;
};

// A help text that gets its content from an InfoButton and appears next to it.
class InfoPopup : public InfoPopupStatic {
public:
    Engine::Ref<Framework::LocalizedText> title;
    Engine::Ref<Framework::LocalizedText> description;

    void Show(const InfoButton& button);
    virtual void SetText(const InfoButton& button);

private:
    void PlaceAt(const InfoButton& button);
};

// The base of the buttons. The icons are shown in the image of its object. The Button is on the same object or below.
class InfoSwitch : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> questionIcon;
    Engine::Ref<Engine::Sprite> closeIcon;

    virtual void Click() = 0;

    void Started() override;
    void Disabled() override; // closes the text, since nobody else could

protected:
    void ShowIcon(bool open);

private:
    bool isOpen_ = false;
};

// Opens a help text that is part of the scene.
class InfoButtonStatic : public InfoSwitch {
public:
    Engine::Ref<InfoPopupStatic> info; // may be none

    void Click() override;
};

// Creates its help text at the first click.
class InfoButton : public InfoSwitch {
public:
    Engine::Ref<Engine::Object> popupPrefab; // a template with an InfoPopup
    // The corner of the help text that touches the button; mirrored in right-to-left languages.
    Engine::Alignment pivot = Engine::Alignment::UpperLeft;
    Engine::Color titleColor = Engine::Color::White;
    Framework::RtlMode titleMode = Framework::RtlMode::None;
    Framework::RtlMode descMode = Framework::RtlMode::None;
    int dictionaryIndex = Framework::Localization::GeneralTexts;
    std::string titleKey;
    std::string descKey;

    InfoPopup* popup() const { return popup_.get(); } // none before the first click

    void Click() override;

private:
    Engine::Ref<InfoPopup> popup_;
};

// Sets the pivot of the InfoButton on the same object by the direction of reading, whenever the object is activated.
class RtlInfoButton : public Engine::Component {
public:
    Engine::Alignment rtlPivot = Engine::Alignment::UpperLeft;
    Engine::Alignment ltrPivot = Engine::Alignment::UpperLeft;

    void Enabled() override;
};

} // namespace Olvex::Game
