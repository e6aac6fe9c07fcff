// The search for players to invite to the squad or to ask for friendship.
#pragma once

#include <string>

#include "game/widgets/player/PlayerRow.h"

namespace Engine {
class Button;
}
namespace Olvex::Framework {
class DynamicScrollView;
class PersianText;
class RowData;
} // namespace Olvex::Framework
namespace Zub::Service {
struct SearchUserData;
}

namespace Olvex::Game {

enum class InviteMode : int32_t { InviteToSquad, RequestFriendship };

// What a row needs of the list that contains it.
class IPlayerSearchView {
public:
    virtual void Invite(const std::string& userId) = 0;
    virtual InviteMode mode() const = 0;

protected:
    ~IPlayerSearchView() = default;
};

class PlayerSearchItem : public PlayerRow {
public:
    Engine::Ref<Engine::Label> id;
    Engine::Ref<Engine::Button> inviteButton; // disabled after the first use, until the next search

    void SetData(IPlayerSearchView& view, const Zub::Service::SearchUserData& found);
    void Invite();

private:
    Engine::Ref<IPlayerSearchView> view_;
};

class PlayerSearchTab : public Engine::Component, public IPlayerSearchView {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Framework::DynamicScrollView> scrollView; // the rows need a PlayerSearchItem

    void Invite(const std::string& userId) override; // the player receives the invitation in his inbox
    InviteMode mode() const override { return mode_; }
    void setMode(InviteMode mode) { mode_ = mode; }

    void Created() override;

private:
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);

    InviteMode mode_ = InviteMode::InviteToSquad;
};

class NamePlayerSearchTab : public PlayerSearchTab {
public:
    Engine::Ref<Framework::PersianText> playerName; // the name to search for, shaped like the stored names
    Engine::Ref<Engine::Object> info;               // shown while the list is empty
    Engine::Ref<Engine::Label> infoText;            // how to search, or that nobody has been found

    void Search();

    void Enabled() override;

private:
    Engine::Routine Find(std::string name);
    void ShowResult(bool isSearching);
};

} // namespace Olvex::Game
