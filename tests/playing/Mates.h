// For tests in which the player is a member of a made-up squad.
#pragma once

#include "engine/storage/Files.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Database.h"

namespace Olvex::Testing {

struct Mate {
    std::string id, name;
};

inline Servers::Database Store() { return Servers::Database(Engine::Files::persistentFolder() + "/WebService.db"); }

inline Mate FindMate() {
    const Servers::Database::Row row = Store().AskOne(
        "SELECT id, name FROM players WHERE made_up AND squad = (SELECT squad FROM players WHERE id = ?)"
        " ORDER BY number LIMIT 1",
        {Game::SaveGame::profile().userId()});
    return {row["id"], row["name"]};
}

// The player must be prepared, and the menu not yet open. Returns one of his mates.
inline Mate JoinSquad() {
    Store().Run(
        "UPDATE players SET squad = (SELECT squad FROM players WHERE made_up AND squad <> '' GROUP BY squad"
        " ORDER BY count(*) DESC, number LIMIT 1) WHERE id = ?",
        {Game::SaveGame::profile().userId()});
    return FindMate();
}

} // namespace Olvex::Testing
