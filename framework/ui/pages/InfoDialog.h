// Tells the player things, one at a time, from anywhere: InfoDialog::Show(title, message).
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Sprite;
}

namespace Olvex::Framework {

class Dialog;

// A scene has one. What it has not shown when the scene ends is shown by the next scene's.
class InfoDialog : public Engine::Component {
public:
    enum class DialogSize : int32_t { Small, Medium, Large };

    // Messages come in the order of these calls, but none before its delay, in seconds of real time, is over.
    static void Show(std::string title, std::string message, DialogSize size = DialogSize::Small, float delay = 0);
    static void Show(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon,
                     DialogSize size = DialogSize::Small, float delay = 0);

    static InfoDialog* instance(); // or none

    float startUpDelay = 1; // seconds of game time at the scene's beginning without messages

    // Sizes may share a dialog. A message is dropped when its size has none, or one without a menu.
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
    Engine::Ref<Dialog> showing_; // has the last message, until a button closes it
};

} // namespace Olvex::Framework
