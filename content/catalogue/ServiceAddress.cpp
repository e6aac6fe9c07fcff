/*
 * Hands the web service's address to a callback through a component, which calls it once in
 * Created and then on each serviceMoved event.
 */
#include "content/catalogue/ServiceAddress.h"

#include "engine/objects/Object.h"
#include "game/net/GameSettings.h"

namespace Olvex::Content {

namespace {

class ServiceFollower : public Engine::Component {
public:
    std::function<void(const std::string&)> take;

    void Created() override {
        Game::GameSettings::serviceMoved.Add(this, &ServiceFollower::Follow);
        Follow();
    }

private:
    void Follow() { take(Game::GameSettings::instance().serverAddress()); }
};

} // namespace

void FollowService(Engine::Object& object, std::function<void(const std::string&)> take) {
    // The function must be set by the time Created runs, because calling an empty one throws.
    object.Add<ServiceFollower>([&](ServiceFollower& follower) { follower.take = std::move(take); });
}

} // namespace Olvex::Content
