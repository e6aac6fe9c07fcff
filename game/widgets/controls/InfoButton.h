// Question marks that open a few words of help, and close them again.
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

// Fades through the Fading on its object, which is switched off while it is closed.
class InfoPopupStatic : public Engine::Component {
public:
    bool isVisible = false;

    void Show();
    void Close();

    void FrameStep() override;

private:
    Framework::TimeWatch disabling_;
};

// Takes its texts from a button, and stands at that button on its page.
class InfoPopup : public InfoPopupStatic {
public:
    Engine::Ref<Framework::LocalizedText> title;
    Engine::Ref<Framework::LocalizedText> description;

    void Show(const InfoButton& button);
    virtual void SetText(const InfoButton& button);

private:
    void PlaceAt(const InfoButton& button);
};

// Its object has the image that shows the icons; the Button is there too, or below.
class InfoSwitch : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> questionIcon;
    Engine::Ref<Engine::Sprite> closeIcon;

    virtual void Click() = 0;

    void Started() override;
    void Disabled() override; // nobody could close its popup any more

protected:
    void ShowIcon(bool open);

private:
    bool isOpen_ = false;
};

// For a popup that stands in the scene.
class InfoButtonStatic : public InfoSwitch {
public:
    Engine::Ref<InfoPopupStatic> info; // may be none

    void Click() override;
};

// Makes its popup at the first click.
class InfoButton : public InfoSwitch {
public:
    Engine::Ref<Engine::Object> popupPrefab;                // a template with an InfoPopup
    Engine::Alignment pivot = Engine::Alignment::UpperLeft; // the popup's point on the button; mirrored with reading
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

// Chooses the pivot of the InfoButton beside it, whenever it is switched on.
class RtlInfoButton : public Engine::Component {
public:
    Engine::Alignment rtlPivot = Engine::Alignment::UpperLeft;
    Engine::Alignment ltrPivot = Engine::Alignment::UpperLeft;

    void Enabled() override;
};

} // namespace Olvex::Game
