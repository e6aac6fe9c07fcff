/*
 * Keeps one list of controller managers and passes on to them the controllers that come and go.
 * The list belongs to the program, not to the component, so managers can register before an
 * instance exists. The created step resets the shared flags and the time scale.
 */
#include "framework/core/Global.h"

#include "engine/time/Time.h"
#include "framework/core/IControllerManager.h"
#include "framework/core/Singleton.h"

namespace Olvex::Framework {

namespace {

using Managers = std::vector<std::shared_ptr<IControllerManager>>;

Managers& managers() {
    static auto* managers = new Managers; // never destroyed: controllers may still leave while the program ends
    return *managers;
}

Managers::iterator PlaceOf(const IControllerManager* manager) {
    return std::ranges::find(managers(), manager, &std::shared_ptr<IControllerManager>::get);
}

} // namespace

Global* Global::instance() { return Singleton<Global>::instance(); }

void Global::Created() {
    // A later component stops here, so it can't end a pause that is in force.
    if (!Singleton<Global>::Claim(*this)) return;
    StaticBehaviour::Created();
    isGamePaused = false;
    cutSceneEnable = false;
    Engine::Time::setScale(1);
}

void Global::Register(std::shared_ptr<IControllerManager> manager) {
    if (manager && PlaceOf(manager.get()) == managers().end()) managers().push_back(std::move(manager));
}

bool Global::UnRegister(const IControllerManager& manager) {
    const auto found = PlaceOf(&manager);
    if (found == managers().end()) return false;
    managers().erase(found);
    return true;
}

void Global::Register(Controller& controller) {
    for (const auto& manager : managers()) manager->Register(controller);
}

bool Global::UnRegister(Controller& controller) {
    bool known = false;
    // `|=` has no short circuit, so the remaining managers are told even after one knew the
    // controller.
    for (const auto& manager : managers()) known |= manager->UnRegister(controller);
    return known;
}

} // namespace Olvex::Framework
