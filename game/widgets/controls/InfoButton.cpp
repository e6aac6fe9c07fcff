/*
 * Opens and closes help texts with a button that works as a toggle. Click of the concrete button
 * shows or closes the text and then sets the icon from the text's isVisible. Closing only starts a
 * fade and a timer, and the text's own FrameStep deactivates the object later. InfoButton copies
 * its template once and passes itself to the copy, which takes over content and position at each
 * opening.
 */
#include "game/widgets/controls/InfoButton.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/values/MathHelper.h"
#include "framework/ui/pages/BasePage.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Game {

namespace {

// The alignments are counted from the upper left, three to a row. Index 5 is column 2 of row 1, so
// x is 1 and y is 0.5; in a right-to-left language x becomes 0. Values beyond LowerRight give the
// middle.
Vector2 PivotOf(Alignment alignment) {
    if (alignment > Alignment::LowerRight) return {0.5f, 0.5f};
    const float x = static_cast<float>(static_cast<int>(alignment) % 3) / 2;
    const float y = 1 - static_cast<float>(static_cast<int>(alignment) / 3) / 2;
    return {Localization::isRightToLeft() ? 1 - x : x, y};
}

void Fill(LocalizedText& text, RtlMode mode, int dictionaryIndex, const std::string& key) {
    text.mode = mode;
    text.dictionaryIndex = dictionaryIndex;
    text.key = key;
    text.UpdateText();
}

} // namespace

// ---- Popups ----

void InfoPopupStatic::Show() {
    isVisible = true;
    // A text that is reopened while it fades out would otherwise be deactivated by the old timer.
    disabling_.End();
    object().setActive(true);
    object().Need<Fading>().FadeToOne(false);
}

void InfoPopupStatic::Close() {
    if (!std::exchange(isVisible, false)) return;
    auto& fading = object().Need<Fading>();
    fading.FadeToZero(false);
    disabling_.Begin(fading.fadeOutTime + 0.5f);
}

void InfoPopupStatic::FrameStep() {
    if (!disabling_.isEnabledAndOver()) return;
    disabling_.End();
    object().setActive(false);
}

void InfoPopup::Show(const InfoButton& button) {
    if (isVisible) return;
    InfoPopupStatic::Show();
    SetText(button);
    PlaceAt(button);
}

void InfoPopup::SetText(const InfoButton& button) {
    Fill(*title, button.titleMode, button.dictionaryIndex, button.titleKey);
    title->object().Need<Label>().setColor(button.titleColor);
    Fill(*description, button.descMode, button.dictionaryIndex, button.descKey);
}

void InfoPopup::PlaceAt(const InfoButton& button) {
    const auto* page = button.object().FindAbove<BasePage>();
    const Canvas* canvas = page ? Canvas::Of(*page) : nullptr;
    if (!canvas) return;
    object().SetParent(&page->object(), false);
    page->object().MoveLast();

    const Vector2 middle = MathHelper::GetScreenRect(button.object().Need<CanvasRect>(), *canvas).center();
    // A button centred at a quarter of the display's width and height gets the anchor (0.25,
    // 0.75). Both anchors are equal and the position is zero, so the pivot of the help text lies
    // on the middle of the button.
    const Vector2 anchor(middle.x / Display::area().width, 1 - middle.y / Display::area().height);
    auto& rect = object().Need<CanvasRect>();
    rect.setAnchorMin(anchor);
    rect.setAnchorMax(anchor);
    rect.setPivot(PivotOf(button.pivot));
    rect.setAnchoredPosition(Vector2::Zero);
}

// ---- Buttons ----

void InfoSwitch::Started() {
    if (auto* button = object().FindBelow<Button>()) button->clicked.Add(this, &InfoSwitch::Click);
    ShowIcon(false);
}

void InfoSwitch::Disabled() {
    if (isOpen_) Click();
}

void InfoSwitch::ShowIcon(bool open) {
    isOpen_ = open;
    object().Need<Image>().setSprite(open ? closeIcon : questionIcon);
}

void InfoButtonStatic::Click() {
    if (!info) return;
    if (info->isVisible) {
        info->Close();
    } else {
        info->Show();
    }
    ShowIcon(info->isVisible);
}

void InfoButton::Click() {
    if (!popup_) popup_ = &popupPrefab->Copy().Need<InfoPopup>();
    if (popup_->isVisible) {
        popup_->Close();
    } else {
        popup_->Show(*this);
    }
    ShowIcon(popup_->isVisible);
}

void RtlInfoButton::Enabled() {
    object().Need<InfoButton>().pivot = Localization::isRightToLeft() ? rtlPivot : ltrPivot;
}

} // namespace Olvex::Game
