/*
 * Fills the labels and the link button of one news entry from its note. Setting another note
 * refreshes the texts, while the picture is loaded by a separate call.
 */
#include "ads/news/MessageItem.h"

#include "ads/Utility.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"

namespace Olvex::Advertisement {

void MessageItem::setNotification(const std::shared_ptr<Notification>& note) {
    if (note == notification_) return;
    notification_ = note;
    UpdateText();
}

void MessageItem::UpdateText() {
    // An empty note stands in for a missing one, which blanks the texts and hides the button
    // without a check on each line.
    const Notification note = notification_ ? *notification_ : Notification();
    // InBold would put its tags even around an empty title, so a missing note gets plain empty
    // text.
    title->setText(notification_ ? InBold(note.title()) : "");
    text->setText(note.text());
    linkButton->object().setActive(!note.link().empty());
    linkText->setText(note.button());
}

void MessageItem::LoadTexture() {
    // As long as there is no sprite, for example before the picture is downloaded, a later call
    // tries again.
    if (!notification_ || picture_->sprite()) return;
    picture_->Take(LoadPictureOf(*notification_));
    if (picture_->sprite()) icon->setSprite(picture_->sprite());
}

void MessageItem::OpenLink() { NotificationManager::OpenLink(notification_); }

Engine::Ref<Engine::Texture> LoadPictureOf(const MessageItem::Notification& note) {
    if (note.imageName().empty()) return {};
    return Utility::LoadTexture(Utility::GetNoteImageFile(note.imageName()));
}

std::string InBold(const std::string& title) { return "<b>" + title + "</b>"; }

} // namespace Olvex::Advertisement
