// The covers of the running battle, by side and kind.
#pragma once

#include "game/battle/actors/covers/Cover.h"

// Functions that return a single cover choose a free one other than `ignore`, or none:
//
//     CoverHost::GetRandomCovered(playerSide, current, {.position = CoverPosition::Middle, .maxY = 0.5f});
namespace Olvex::Game::CoverHost {

using Covers = std::vector<Engine::Ref<Cover>>;

void Register(Cover& cover); // unless it is not registrable
void Unregister(const Cover& cover);

Cover* GetCover(uint16_t coverId); // free or not

// ---- All of a side, in the order in which they were registered; or those that suit ----
const Covers& GetVisibles(bool playerSide);
const Covers& GetCovereds(bool playerSide);
std::vector<Cover*> GetVisibles(bool playerSide, const CoverFilter& filter);
std::vector<Cover*> GetCovereds(bool playerSide, const CoverFilter& filter);

// ---- If Back is asked for and there is none, these try Middle and then Front ----
std::vector<Cover*> GetVisiblesOrFurther(bool playerSide, const CoverFilter& filter);
Cover* GetRandomVisible(bool playerSide, const Cover* ignore, const CoverFilter& filter);
Cover* GetRandomCovered(bool playerSide, const Cover* ignore, const CoverFilter& filter);
// By horizontal distance.
Cover* GetNearestVisibleToTarget(bool playerSide, const Cover* ignore, const Engine::Vector3& target,
                                 const CoverFilter& filter);
Cover* GetNearestCoveredToTarget(bool playerSide, const Cover* ignore, const Engine::Vector3& target,
                                 const CoverFilter& filter);

// ---- Of those in front of a plane, the nearest to the plane or to a target ----
Cover* GetNearestVisible(bool playerSide, const Cover* ignore, const Engine::Plane& beyond, const CoverFilter& filter);
Cover* GetNearestCovered(bool playerSide, const Cover* ignore, const Engine::Plane& beyond, const CoverFilter& filter);
Cover* GetNearestVisibleToTarget(bool playerSide, const Cover* ignore, const Engine::Plane& beyond,
                                 const Engine::Vector3& target, const CoverFilter& filter);
Cover* GetNearestCoveredToTarget(bool playerSide, const Cover* ignore, const Engine::Plane& beyond,
                                 const Engine::Vector3& target, const CoverFilter& filter);

} // namespace Olvex::Game::CoverHost
