// The tabs in which the player searches for a squad to join.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/wire/service/SquadRecords.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class DynamicScrollView;
class PersianText;
class RowData;
} // namespace Olvex::Framework
namespace ZubClient {
struct SearchSquad;
}

namespace Olvex::Game {

class SquadIcon;
class SquadInfoDialog;
class SquadSearchTab;

class SquadSearchItem : public Engine::Component {
public:
    using Squad = Zub::Service::DivisionSquadData;

    Engine::Ref<SquadIcon> icon;
    Engine::Ref<Engine::Label> rank, name, members, medals;
    Engine::Ref<Engine::Label> requiredMedals; // the all-time medals needed to join
    Engine::Ref<Engine::Button> join;          // grey while the squad is full or wants more medals

    void SetData(SquadSearchTab& owner, Squad squad);
    void Join();
    void ShowInfo();

private:
    Squad data_;
    Engine::Ref<SquadSearchTab> owner_;
};

class SquadSearchTab : public Engine::Component {
public:
    using Squad = SquadSearchItem::Squad;

    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Label> header;                    // tells what is listed
    Engine::Ref<Framework::DynamicScrollView> scrollView; // the rows need a SquadSearchItem
    Engine::Ref<SquadInfoDialog> infoDialog;

    // Joins at once, or sends a request if the squad demands it; tells the player if he can't join.
    void Join(const Squad& squad) const;
    void ShowInfo(const Squad& squad); // opens the squad's dialog, where he can join, too

    void Created() override;

protected:
    struct Headers {
        std::string found, none;
    };
    Engine::Routine List(std::shared_ptr<ZubClient::SearchSquad> call, Headers headers);

private:
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);
};

// Lists squads that the service suggests, whenever its object is activated.
class LGSquadSearchTab : public SquadSearchTab {
public:
    bool local = false; // true: squads near the player; false: all

    void Enabled() override;
};

class NameSquadSearchTab : public SquadSearchTab {
public:
    Engine::Ref<Framework::PersianText> squadName; // the name to search for, shaped like the stored names

    void Search();

    void Enabled() override;
};

} // namespace Olvex::Game
