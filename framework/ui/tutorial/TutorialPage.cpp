/*
 * Fills and shows the text panel for one step of a tutorial. OnShow activates the panel, gives it
 * the layout of this step and sends each localized text to the label with the same index; OnHide
 * switches it off. A page without a panel does nothing in either.
 */
#include "framework/ui/tutorial/TutorialPage.h"

#include "engine/base/Log.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Framework {

void TutorialInfoPanel::Show() { object().setActive(true); }
void TutorialInfoPanel::Hide() { object().setActive(false); }

void TutorialInfoPanel::SetText(std::span<const std::string> lines) {
    // Goes by the labels: with three labels and one line, the other two are emptied, while lines
    // beyond the last label are dropped.
    for (size_t i = 0; i < texts.size(); ++i) texts[i]->setText(i < lines.size() ? lines[i] : "");
}

void TutorialInfoPanel::SetText(int index, std::string_view text, bool wordWrap) {
    if (index < 0 || index >= std::ssize(texts)) return Engine::Log::Warning("Index out of range", this);
    const Engine::Ref<Engine::Label>& label = texts[index];
    const bool rightToLeft = Localization::isRightToLeft();
    // For right-to-left text the label's own wrapping is turned off, because Persian::WordWrap
    // handles the line breaks. Without wordWrap the label's setting isn't touched.
    if (wordWrap) label->setWraps(!rightToLeft);
    label->setText(wordWrap && rightToLeft ? Persian::WordWrap(text, label) : std::string(text));
}

// ---- TutorialPage ----

void TutorialPage::OnShow() {
    if (!info) return;
    info->Show();
    infoTD.ApplyTo(info->object().Need<Engine::CanvasRect>());
    for (int i = 0; i < std::ssize(texts); ++i) {
        info->SetText(i, Localization::GetText(texts[i].textKey, texts[i].dictionaryIndex), texts[i].wordWrap);
    }
}

void TutorialPage::OnHide() {
    if (info) info->Hide();
}

void TutorialPage::ValuesEdited() {
    constexpr float Shortest = 0.1f;
    minDuration = std::max(minDuration, Shortest);
    // Comes second so that it uses the raised minimum: 0 and 0 become 0.1 and 0.1.
    maxDuration = std::max(maxDuration, minDuration);
}

} // namespace Olvex::Framework
