// Creates and shows portraits of players, in the outfits that their records contain.
#pragma once

#include "framework/presentation/modules/RealtimeIconMaker.h"

namespace Engine {
class Image;
}

namespace Olvex::Game {

class UserData;

class IconMaker : public Framework::Modules::RealtimeIconMaker {
public:
    static Engine::Ref<IconMaker> instance() { return instance_; } // the one created last, or none

    void Created() override;

private:
    static inline Engine::Ref<IconMaker> instance_;
};

// BindPose looks like Default, but is a picture of its own: for images that are too large for the one that lists share.
enum class IconPose : int32_t { Default, Big, BindPose };

// Shows a player's portrait in the image of its object. Portraits are created once and kept in the player's record.
// After a change of his outfit, call DestroyIcons on the record.
class SoldierIconLoader : public Engine::Component, public Framework::Modules::RealtimeIconHandler {
public:
    IconPose pose = IconPose::Default;
    bool disableIcon = true; // hide the image while there is no portrait
    bool asEnemy = false;    // use the red portrait; invaders always have it
    int smallestSize = 0;    // pixels; for an image so large that a portrait of the IconMaker's default would be coarse

    void SetData(std::shared_ptr<UserData> data, int size = 0); // size: in pixels, at least the IconMaker's default
    void Reload();                                              // does nothing while the object is inactive

    const std::shared_ptr<UserData>& data() const { return data_; } // or none
    int size() const { return size_; }
    Engine::Image* icon() const; // or none
    bool isLoading() const { return isLoading_; }
    void setIsLoading(bool on); // true shows a waiting sign

    // ---- Called by the IconMaker ----

    Framework::Modules::RealtimeIconTarget* CreateObject(const Engine::Vector3& position) override;
    void SetPose() override;
    void SetIcon(const Engine::Ref<Engine::Texture>& texture) override;
    void NoIcon() override;
    void DestroyObject() override;
    bool accurateTransparency() const override { return accurateTransparency_; }

    void Created() override;
    void Enabled() override { Reload(); }
    void Disabled() override; // an invisible player doesn't need a portrait yet
    void Destroyed() override;

private:
    size_t poseIndex() const;
    void Hide() const;
    bool MakeFigure(const Engine::Vector3& position);
    void Dress();
    Framework::Modules::RealtimeIconTarget* Framing();

    std::shared_ptr<UserData> data_;
    // The player of the portrait that is being made, as `data_` may change in the meantime.
    std::shared_ptr<UserData> photographed_;
    int size_ = 0;
    bool isLoading_ = false;
    bool accurateTransparency_ = false;
    Engine::Ref<Engine::Object> loadingObject_;
    Engine::Ref<Engine::Object> figure_;
};

} // namespace Olvex::Game
