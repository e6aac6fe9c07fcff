// Shows the squad's best member in each of ten categories, among those who were online in the last five days.
#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class SoldierIconLoader;
class UserData;

enum class SquadBestMode : int32_t {
    MostBattlesPlayed = 1,
    MostWins,
    MostKills,
    BestAccuracy,
    BestWLRatio,
    MostUnitsDeployed,
    MostWarcardsPlayed,
    MostSquadPoints,
    MostAllTimeMedals,
    MostPowerfullArmy,
};

class SquadBestItem : public Engine::Component {
public:
    SquadBestMode mode{};
    Engine::Ref<SoldierIconLoader> icon;
    Engine::Ref<Engine::Label> title, userName, value;

    // without a user no name is shown
    void SetData(const std::string& caption, const std::shared_ptr<UserData>& user, int figure) const;
    // Shown with two decimals.
    void SetData(const std::string& caption, const std::shared_ptr<UserData>& user, float ratio) const;

private:
    void Show(const std::string& caption, const std::shared_ptr<UserData>& user, const std::string& text) const;
};

// Waits for the members' records whenever its object is activated or the squad was loaded again.
class SquadBests : public Engine::Component {
public:
    std::vector<Engine::Ref<SquadBestItem>> items;
    Engine::Ref<Engine::Object> itemRoot; // the parent of the items; hidden until the records are there
    Engine::Ref<Engine::Object> loading;

    void UpdateContent() const;

    void Created() override;
    void Enabled() override;

private:
    void OnLeagueLoaded();
    Engine::Routine ShowWhenLoaded();
};

} // namespace Olvex::Game
