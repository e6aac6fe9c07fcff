/*
 * Puts a commander's decisions in order, in three states. In GetCover he sees to his weapon and
 * his safety before he thinks and rises. ChangeCover moves him and leads back there. FireTarget
 * goes from choosing a weapon to shooting and ducking, and NeedGetCover can send him back to
 * cover.
 */
#include "game/battle/ai/commanders/OpponentBTree.h"

namespace Olvex::Game {

// The order of the nodes is their priority. GoTo and Again find states and actions by name, so a
// renamed one must be changed there too.
OpponentBTree::States OpponentBTree::CreateTree() {
    updateTimeInterval = 0.01f; // he reacts within a frame
    // Lets running actions be called between passes as well, which UnitBTree turns off.
    continuousUpdate = true;
    // clang-format off
    return {
        State("GetCover").Of({
            If("NoAmmo", &My::NoAmmo).Then(Do("SelectWeapon", &My::SelectWeapon)),
            If("NeedReload", &My::NeedReload).Then(Do("ReloadWeapon", &My::ReloadWeapon).AtLeast(5)),
            If("NeedChangeCover", &My::NeedChangeCover).Then(GoTo("ChangeCover")),
            Do("ThinkStrategy", &My::ThinkStrategy),
            If("NeedFireTarget", &My::NeedFireTarget).Then(GoTo("FireTarget")),
            Do("StayInCover", &My::StayInCover),
        }),
        State("ChangeCover").Of({
            Sequence("ChangeCoverSq").Of({
                Do("SelectCover", &My::SelectCover),
                Do("WaitUntileCoverChanged", &My::WaitUntileCoverChanged).AtLeast(2),
                GoTo("GetCover"),
            }),
        }),
        State("FireTarget").Of({
            If("NeedGetCover", &My::NeedGetCover).Then(Sequence("GetCoverSequence").Of({
                Do("AimDown", &My::AimDown).AtLeast(1),
                GoTo("GetCover"),
            })),
            Sequence("FireTargetSq").Of({
                Again("SelectWeapon"),
                Do("SelectTarget", &My::SelectTarget),
                Do("LookTargetInCover", &My::LookTargetInCover),
                Do("AimUp", &My::AimUp),
                Do("Fire", &My::Fire),
                Again("AimDown"),
            }),
        }),
    };
    // clang-format on
}

} // namespace Olvex::Game
