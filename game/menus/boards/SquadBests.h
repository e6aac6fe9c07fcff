// Who leads the squad in each of ten things, among the members of the last days.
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

    // Without a user nobody is named.
    void SetData(const std::string& caption, const std::shared_ptr<UserData>& user, int figure) const;
    void SetData(const std::string& caption, const std::shared_ptr<UserData>& user, float ratio) const; // 1.50

private:
    void Show(const std::string& caption, const std::shared_ptr<UserData>& user, const std::string& text) const;
};

// Whenever it is switched on it waits for the members' records.
class SquadBests : public Engine::Component {
public:
    std::vector<Engine::Ref<SquadBestItem>> items;
    Engine::Ref<Engine::Object> itemRoot; // holds them; seen when they are filled
    Engine::Ref<Engine::Object> loading;

    void UpdateContent() const;

    void Enabled() override;

private:
    Engine::Routine ShowWhenLoaded();
};

} // namespace Olvex::Game
