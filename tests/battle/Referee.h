// Watches a battle for what must never happen in one.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vector3.h"

class Referee {
public:
    Referee(); // from now on he reads the log
    Referee(const Referee&) = delete;
    ~Referee();

    void Watch();    // after each frame
    void TurnPage(); // he forgets the battles so far, but for the checksum

    const std::vector<std::string>& faults() const { return faults_; } // each kind once
    uint64_t checksum() const { return checksum_; }                    // of all places and healths, many times a second
    float battleSeconds() const { return battleSeconds_; }             // from the end of the intro
    // How many hits of the player's assault rifle on the chest a rifleman takes, by the last one that fell to it.
    std::optional<int> hitsToKill() const { return hitsToKill_; }
    bool sawOvertime() const { return sawOvertime_; }

private:
    // Where and when a fighter last did something.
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
    std::map<const void*, Sign> signs_; // of those who lived at the last inspection
    uint64_t checksum_ = 0xcbf29ce484222325;
    float battleSeconds_ = 0;
    float secondsOfDeath_ = 0; // since a commander fell
    std::optional<int> hitsToKill_;
    bool sawOvertime_ = false;
};
