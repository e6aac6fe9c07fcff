#include "game/menus/squad/SquadMemberItem.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/menus/boards/BestSquadUsers.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

void SquadMemberItem::SetData(ISquadMemberView*, const Zub::Service::SquadUserData& record, bool) {
    SetUser(record.userId, record.data, record.isOnline);
}

void SquadMemberItem::SetData(ISquadMemberView*, const Member& member) { SetUser(member.data); }

void SquadMemberItem::SetCrown(Engine::Object& crown, Engine::Label& points, const std::string& userId) {
    const SquadLeagueLoader* squad = LoadedSquad();
    const bool isBest = squad && squad->bestUser() == userId;
    const int count = isBest ? squad->bestUserPoints() : BestSquadUsers::GetPointsIfExist(userId);
    crown.setActive(count > 0);
    points.setText(Framework::Format::Convert(count));
}

} // namespace Olvex::Game
