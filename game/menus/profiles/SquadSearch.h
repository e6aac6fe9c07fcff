// The search for a squad to join.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/wire/service/SquadRecords.h"

namespace Engine {
class Label;
}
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
    Engine::Ref<Engine::Label> requiredMedals; // of all time, to be let in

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
    Engine::Ref<Engine::Label> header;                    // says what the list is
    Engine::Ref<Framework::DynamicScrollView> scrollView; // its rows have a SquadSearchItem
    Engine::Ref<SquadInfoDialog> infoDialog;

    void Join(const Squad& squad) const; // unless the player can't; some squads have to be asked
    void ShowInfo(const Squad& squad);   // from where he can join too

    void Created() override;

protected:
    struct Headers {
        std::string found, none;
    };
    Engine::Routine List(std::shared_ptr<ZubClient::SearchSquad> call, Headers headers);

private:
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);
};

// Squads that are suggested each time that it is switched on.
class LGSquadSearchTab : public SquadSearchTab {
public:
    bool local = false; // near the device, else anywhere

    void Enabled() override;
};

class NameSquadSearchTab : public SquadSearchTab {
public:
    Engine::Ref<Framework::PersianText> squadName; // what is looked for, as names are stored: shaped

    void Search();

    void Enabled() override;
};

} // namespace Olvex::Game
