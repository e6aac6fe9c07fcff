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

    void Watch(); // after each frame

    const std::vector<std::string>& faults() const { return faults_; } // each kind once
    uint64_t checksum() const { return checksum_; }                    // of all places and healths in all frames
    float battleSeconds() const { return battleSeconds_; }             // from the end of the intro
    // How many hits of the player's assault rifle on the chest a rifleman takes, by the last one that fell to it.
    std::optional<int> hitsToKill() const { return hitsToKill_; }
    bool sawOvertime() const { return sawOvertime_; }

private:
    // What a figure did last.
    struct Sign {
        Engine::Vector3 place;
        int clip = 0;
        float time = 0;
    };

    void Note(const std::string& fault);
    void CountHits();
    void Sum(float value);

    std::vector<std::string> faults_;
    std::map<uint16_t, Sign> signs_; // by the ids of actors
    uint64_t checksum_ = 0xcbf29ce484222325;
    float battleSeconds_ = 0;
    std::optional<int> hitsToKill_;
    bool sawOvertime_ = false;
};
