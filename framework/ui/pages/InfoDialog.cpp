/*
 * Queues messages for the whole program and shows them one at a time. Show only adds to the queue,
 * so it works while no InfoDialog exists; FrameStep takes out one message once the start-up delay
 * is over and nothing is showing. A message counts as finished when its dialog raises `closed` or
 * is no longer busy.
 */
#include "framework/ui/pages/InfoDialog.h"

#include "engine/base/Log.h"
#include "framework/core/SceneSingleton.h"
#include "framework/ui/pages/Dialog.h"

namespace Olvex::Framework {

namespace {

struct InfoDialogInfo {
    std::string title;
    std::string message;
    Engine::Ref<Engine::Sprite> icon;
    InfoDialog::DialogSize size;
    TimeWatch delay;
};

std::vector<InfoDialogInfo> queue;

} // namespace

InfoDialog* InfoDialog::instance() { return SceneSingleton<InfoDialog>::instance(); }

void InfoDialog::Show(std::string title, std::string message, DialogSize size, float delay) {
    Show(std::move(title), std::move(message), nullptr, size, delay);
}

void InfoDialog::Show(std::string title, std::string message, Engine::Ref<Engine::Sprite> icon, DialogSize size,
                      float delay) {
    queue.push_back({std::move(title), std::move(message), std::move(icon), size, {}});
    queue.back().delay.Begin(delay, true);
}

void InfoDialog::Created() {
    if (!SceneSingleton<InfoDialog>::Claim(*this)) {
        return Engine::Log::Warning("Multiple insance of InfoDialogManager found in scene", this);
    }
    for (Dialog* dialog : {smallDialog.get(), mediumDialog.get(), largeDialog.get()}) {
        if (!dialog) continue;
        dialog->closed.Remove(this, &InfoDialog::MessageClosed); // or a shared dialog would get two handlers
        dialog->closed.Add(this, &InfoDialog::MessageClosed);
    }
}

void InfoDialog::FrameStep() {
    // Closing with the back key doesn't raise `closed`, so this checks whether the dialog is still open.
    if (showing_ && !showing_->isBusy()) MessageClosed();
    if (showing_ || !startUp_.isOver()) return;
    // Takes the oldest message whose own delay is over, so a later one can overtake: with delays
    // of 5 s and 0 s, the second is shown first.
    const auto due = std::ranges::find_if(queue, [](const InfoDialogInfo& each) { return each.delay.isOver(); });
    if (due == queue.end()) return;
    // Moved out and erased before the dialog opens, because a handler that calls Show could
    // reallocate the queue and invalidate `due`.
    const InfoDialogInfo info = std::move(*due);
    queue.erase(due);

    showing_ = DialogFor(info.size);
    if (showing_) showing_->ShowDialog(info.title, info.message, info.icon, Dialog::Response());
}

Dialog* InfoDialog::DialogFor(DialogSize size) const {
    switch (size) {
        case DialogSize::Small:
            return smallDialog.get();
        case DialogSize::Medium:
            return mediumDialog.get();
        case DialogSize::Large:
            return largeDialog.get();
    }
    return nullptr;
}

} // namespace Olvex::Framework
