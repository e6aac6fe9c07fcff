// A note of the news as a row or a card shows it.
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
    Engine::Ref<Engine::Image> icon;        // the note's picture
    Engine::Ref<Engine::Button> linkButton; // hidden for a note without a link
    Engine::Ref<Engine::Label> linkText;    // on it

    const std::shared_ptr<Notification>& notification() const { return notification_; }
    void setNotification(const std::shared_ptr<Notification>& note); // or none
    void UpdateText();
    void LoadTexture(); // once

    void OpenLink();

private:
    std::shared_ptr<Notification> notification_;
    Engine::Transient<ShownPicture> picture_;
};

// Of a note, from the files of advertisements; none while it is not here.
Engine::Ref<Engine::Texture> LoadPictureOf(const MessageItem::Notification& note);

std::string InBold(const std::string& title);

} // namespace Olvex::Advertisement
