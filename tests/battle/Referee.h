// Watches a battle for faults, that is for anything that must never happen.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vector3.h"

class Referee {
public:
    Referee(); // also reads the log from now on
    Referee(const Referee&) = delete;
    ~Referee();

    void Watch();    // call it after each frame
    void TurnPage(); // forgets the previous battles, but not their checksum

    const std::vector<std::string>& faults() const { return faults_; } // each kind of fault is listed once
    // Of the positions and health of all actors, computed many times a second.
    uint64_t checksum() const { return checksum_; }
    float battleSeconds() const { return battleSeconds_; } // since the end of the intro
    // How many hits of the player's assault rifle on the chest kill a rifleman, measured with the last one who was
    // killed in this way.
    std::optional<int> hitsToKill() const { return hitsToKill_; }
    bool sawOvertime() const { return sawOvertime_; }

private:
    // Where and when a fighter has last done something.
    struct Sign {
        Engine::Vector3 place;
        float time = 0;
    };

    void Note(const std::string& fault, const std::string& detail = {});
    void CountHits();
    void CountEnergy();
    void Inspect();
    void JudgeLastPicture();
    void Sum(float value);

    std::vector<std::string> faults_;
    std::map<const void*, Sign> signs_; // only fighters who were alive at the last inspection
    uint64_t checksum_ = 0xcbf29ce484222325;
    float battleSeconds_ = 0;
    float secondsOfDeath_ = 0; // since the death of a commander
    std::optional<int> hitsToKill_;
    bool sawOvertime_ = false;
};
