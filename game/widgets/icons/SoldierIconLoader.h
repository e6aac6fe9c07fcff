// The portraits of players: their soldiers, dressed as their records say.
#pragma once

#include "framework/presentation/modules/RealtimeIconMaker.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

class UserData;

class IconMaker : public Framework::Modules::RealtimeIconMaker {
public:
    static Engine::Ref<IconMaker> instance() { return instance_; } // the newest, or none

    void Created() override;

private:
    static inline Engine::Ref<IconMaker> instance_;
};

enum class IconPose : int32_t { Default, Big, BindPose };

// Shows a portrait in the image of its object. It is made once and kept on the player's record, so who changes what
// a player wears calls DestroyIcons on that.
class SoldierIconLoader : public Engine::Component, public Framework::Modules::RealtimeIconHandler {
public:
    IconPose pose = IconPose::Default;
    bool disableIcon = true; // the image is hidden while there is nothing to show
    bool asEnemy = false;    // in red; invaders are so everywhere

    void SetData(std::shared_ptr<UserData> data, int size = 0); // pixels; at least the maker's default
    void Reload();                                              // nothing while its object is inactive

    const std::shared_ptr<UserData>& data() const { return data_; } // or none
    int size() const { return size_; }
    Engine::Image* icon() const; // or none
    bool isLoading() const { return isLoading_; }
    void setIsLoading(bool on); // shows a spinner

    // ---- For the maker ----

    Framework::Modules::RealtimeIconTarget* CreateObject(const Engine::Vector3& position) override;
    void SetPose() override;
    void SetIcon(const Engine::Ref<Engine::Texture>& texture) override;
    void NoIcon() override;
    void DestroyObject() override;
    bool accurateTransparency() const override { return accurateTransparency_; }

    void Created() override;
    void Enabled() override { Reload(); }
    void Disabled() override; // whom nobody sees needs no portrait yet
    void Destroyed() override;

private:
    size_t poseIndex() const;
    void Hide() const;
    bool MakeFigure(const Engine::Vector3& position);
    void Dress();
    Framework::Modules::RealtimeIconTarget* Framing();

    std::shared_ptr<UserData> data_;
    std::shared_ptr<UserData> photographed_; // `data_` may change before the portrait is there
    int size_ = 0;
    bool isLoading_ = false;
    bool accurateTransparency_ = false;
    Engine::Ref<Engine::Object> loadingObject_;
    Engine::Ref<Engine::Object> figure_;
};

} // namespace Olvex::Game
