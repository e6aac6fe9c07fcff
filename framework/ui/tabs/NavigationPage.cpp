#include "framework/ui/tabs/NavigationPage.h"

#include "engine/base/Log.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Framework {

using Engine::Object;
using Engine::Selection;

namespace {

constexpr float CheckInterval = 0.5f; // seconds

} // namespace

void NavigationPage::Created() {
    page_ = Find<BasePage>();
    if (!page_) return Engine::Log::Warning("NavigationPage needs a BasePage component", this);
    if (auto* animated = dynamic_cast<InOutDelays*>(page_.get())) {
        animated->in.Add(this, &NavigationPage::Focus);
        animated->out.Add(this, &NavigationPage::Unfocus);
    } else {
        page_->onShow.Add(this, &NavigationPage::Shown);
        page_->onHide.Add(this, &NavigationPage::Hidden);
    }
}

void NavigationPage::FrameStep() {
    if (!page_ || !defaultSelectedGameObject || !isOnTop()) return;
    if (check_.isOver()) {
        check_.Begin(CheckInterval);
        const Object* selected = selectedInside();
        if (!selected || !selected->activeInTree()) SelectOwn();
    }
    if (Selection::current() && Engine::Input::WentDown(Engine::KeyCode::Tab)) SelectNext();
}

bool NavigationPage::isOnTop() const {
    if (!page_->menu) return false;
    const Dialog* dialog = page_->menu->topDialog();
    return dialog ? dialog == page_.get() : page_->menu->topPage() == page_.get();
}

Object* NavigationPage::selectedInside() const {
    Object* selected = Selection::current();
    return selected && selected->IsBelow(object()) ? selected : nullptr;
}

void NavigationPage::SelectOwn() const {
    Selection::Set(lastSelected_ ? lastSelected_.get() : defaultSelectedGameObject.get());
}

void NavigationPage::Focus() {
    if (defaultSelectedGameObject && !selectedInside()) SelectOwn();
}

void NavigationPage::Unfocus() { lastSelected_ = selectedInside(); }

void NavigationPage::SelectNext() {
    if (selectables_.empty()) {
        const auto found = object().FindAllBelow<Engine::Selectable>(true);
        selectables_.assign(found.begin(), found.end());
    }
    const auto current = std::ranges::find_if(
        selectables_, [](const auto& control) { return control && &control->object() == Selection::current(); });
    const size_t first = current == selectables_.end() ? 0 : current - selectables_.begin() + 1;
    for (size_t step = 0; step < selectables_.size(); ++step) {
        const Engine::Ref<Engine::Selectable> next = selectables_[(first + step) % selectables_.size()];
        if (!next || !next->object().activeInTree() || &next->object() == Selection::current()) continue;
        Selection::Set(&next->object());
        if (auto* field = next->Find<Engine::InputField>(); field && field->usable()) field->Edit();
        return;
    }
}

// ---- NavigationItem ----

void NavigationItem::ColorGroup::Blend(const Engine::Color& from, const Engine::Color& to, bool ignoreTimeScale) {
    color_.Begin(color_.isEnabled() ? from : color_.value(), to, duration, ignoreTimeScale);
}

void NavigationItem::ColorGroup::Update() {
    if (!color_.isEnabled()) return;
    for (const auto& graphic : graphics) {
        if (graphic) graphic->setColor(color_.value());
    }
    if (color_.isOver()) color_.End();
}

void NavigationItem::ValuesEdited() {
    if (!source) source = &object();
    for (ColorGroup& group : groups) {
        if (group.duration == 0) group.duration = ColorGroup().duration;
    }
}

} // namespace Olvex::Framework
