/*
 * Checks how Global passes controllers on to its registered managers and how its component takes
 * hold of the pause state. Roster stands in for a manager and keeps the addresses it is told, so a
 * test can see who heard of a controller. Pause flag, time scale and instance are reached
 * statically here, so the second test spoils them first and then watches which component resets
 * them.
 */
#include "framework/core/Global.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/core/IControllerManager.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

class Roster : public IControllerManager {
public:
    std::vector<Controller*> controllers;

    void Register(Controller& controller) override { controllers.push_back(&controller); }
    bool UnRegister(Controller& controller) override { return std::erase(controllers, &controller) > 0; }
};

TEST(Global, TellsEveryManagerOfControllers) {
    const auto first = std::make_shared<Roster>();
    const auto second = std::make_shared<Roster>();
    int any = 0;
    auto& controller = reinterpret_cast<Controller&>(any); // only its identity counts
    Global::Register(controller);
    EXPECT_FALSE(Global::UnRegister(controller));

    // Registering the same manager twice has to count once, or its list would hold the controller
    // twice below.
    Global::Register(first);
    Global::Register(first);
    Global::Register(second);
    Global::Register(controller);
    EXPECT_EQ(first->controllers.size(), 1u);
    // The first manager now denies knowing the controller, so the true result has to come from
    // asking the second as well.
    first->controllers.clear();
    EXPECT_TRUE(Global::UnRegister(controller)) << "the second one knew it";
    EXPECT_TRUE(second->controllers.empty());

    EXPECT_TRUE(Global::UnRegister(*first));
    EXPECT_FALSE(Global::UnRegister(*first));
}

TEST(Global, BeginsUnpausedAndKnowsWhenTheApplicationCloses) {
    Global::isGamePaused = true;
    Engine::Time::setScale(0);
    Global& first = Object::Make("first").Add<Global>();
    EXPECT_FALSE(Global::isGamePaused);
    EXPECT_EQ(Engine::Time::scale(), 1);

    Global::isGamePaused = true;
    Object& second = Object::Make("second");
    second.Add<Global>();
    // The whole object goes, not just the surplus component, and the pause flag set before stays
    // untouched.
    EXPECT_TRUE(second.doomed());
    EXPECT_EQ(Global::instance(), &first);
    EXPECT_TRUE(Global::isGamePaused) << "it belongs to the first";

    EXPECT_FALSE(Global::appIsClosing());
    Engine::World::Current().End();
    EXPECT_TRUE(Global::appIsClosing());
}

} // namespace
