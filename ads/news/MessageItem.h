// Shows one note of the news, as a row of a list or a card.
#pragma once

#include "ads/ShownPicture.h"
#include "ads/news/NotificationManager.h"
#include "engine/base/Transient.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine

namespace Olvex::Advertisement {

class MessageItem : public Engine::Component {
public:
    using Notification = NotificationManager::Notification;

    Engine::Ref<Engine::Label> title, text;
    Engine::Ref<Engine::Image> icon;        // shows the note's picture
    Engine::Ref<Engine::Button> linkButton; // hidden for a note without a link
    Engine::Ref<Engine::Label> linkText;    // the text on that button

    const std::shared_ptr<Notification>& notification() const { return notification_; }
    void setNotification(const std::shared_ptr<Notification>& note); // may be none
    void UpdateText();
    void LoadTexture(); // loads the note's picture, once

    void OpenLink();

private:
    std::shared_ptr<Notification> notification_;
    Engine::Transient<ShownPicture> picture_;
};

// The picture of a note; none if it isn't downloaded yet.
Engine::Ref<Engine::Texture> LoadPictureOf(const MessageItem::Notification& note);

std::string InBold(const std::string& title);

} // namespace Olvex::Advertisement
