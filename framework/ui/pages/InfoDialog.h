// Shows messages to the player one after another. Can be called from anywhere: InfoDialog::Show(title, message).
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

class Dialog;

// Each scene has one. Messages that are left when the scene ends are shown by the InfoDialog of the next scene.
class InfoDialog : public Engine::Component {
public:
    enum class DialogSize : int32_t { Small, Medium, Large };

    // Messages are shown in the order of the calls, but not before their delay has passed, in seconds of real time.
    static void Show(std::string title, std::string message, DialogSize size = DialogSize::Small, float delay = 0);
    static void Show(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon,
                     DialogSize size = DialogSize::Small, float delay = 0);

    static InfoDialog* instance(); // or none

    float startUpDelay = 1; // seconds of game time after the start of the scene without messages

    // Sizes may share a dialog. If the dialog or its menu is missing, the message is dropped.
    Engine::Ref<Dialog> smallDialog;
    Engine::Ref<Dialog> mediumDialog;
    Engine::Ref<Dialog> largeDialog;

    void Created() override;
    void Started() override { startUp_.Begin(startUpDelay); }
    void FrameStep() override;

private:
    Dialog* DialogFor(DialogSize size) const;
    void MessageClosed() { showing_ = nullptr; }

    TimeWatch startUp_;
    Engine::Ref<Dialog> showing_; // shows the present message until a button closes it
};

} // namespace Olvex::Framework
