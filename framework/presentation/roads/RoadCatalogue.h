// The catalogue of road pieces and decorations.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"
#include "framework/core/values/MinMax.h"
#include "framework/managers/Database.h"

// The catalogue is a tree of objects:
//
//     RoadField
//         RoadCat (a kind of landscape)
//             RoadGroup (pieces that can replace each other)
//                 RoadPart
//         DecorationGroup
//             RoadDecor
namespace Olvex::Framework::Roads {

class RoadCat;
class RoadField;
class RoadGroup;

enum class RoadGroupType { Start, Stright, Turn, Slope, Obstacle, Transition, Turbo, CheckPoint, Finish };
inline constexpr std::string_view RoadGroupTypeNames[] = {"Start",      "Stright", "Turn",       "Slope", "Obstacle",
                                                          "Transition", "Turbo",   "CheckPoint", "Finish"};

// All components of one class below an object. Searched again until there are any, then kept.
template <class Item>
class ItemsBelow {
public:
    const std::vector<Engine::Ref<Item>>& Of(const Engine::Object& object) const {
        if (items_.empty()) {
            for (Item* each : object.FindAllBelow<Item>()) items_.push_back(each);
        }
        return items_;
    }

private:
    mutable std::vector<Engine::Ref<Item>> items_;
};

class RoadPart : public Managers::Entity {
public:
    Engine::Ref<Engine::Object> prefab;
    Engine::Ref<Engine::Sprite> icon;
    std::vector<Engine::Ref<RoadPart>> nexts; // pieces that may follow this one

    RoadGroup* group() const; // may be none
    bool CanConnectTo(const RoadPart* part) const;

private:
    mutable Engine::Ref<RoadGroup> group_;
};

class RoadGroup : public Managers::Entity {
public:
    RoadGroupType groupType = RoadGroupType::Start;

    const std::vector<Engine::Ref<RoadPart>>& parts() const { return parts_.Of(object()); }
    RoadCat* cat() const;           // may be none
    std::string prefabPath() const; // empty without a RoadCat

    void Created() override;

private:
    ItemsBelow<RoadPart> parts_;
    mutable Engine::Ref<RoadCat> cat_;
};

class RoadCat : public Managers::Entity {
public:
    const std::vector<Engine::Ref<RoadGroup>>& groups() const { return groups_.Of(object()); }
    RoadField* field() const;       // may be none
    std::string prefabPath() const; // empty without a RoadField

    void Created() override;

private:
    ItemsBelow<RoadGroup> groups_;
    mutable Engine::Ref<RoadField> field_;
};

class RoadDecor : public Managers::Entity {
public:
    Engine::Ref<Engine::Object> prefab;
    int distanceLevel = 1; // distance from the road, in rows
    int chance = 1;        // its probability, relative to the others' values
    bool grounded = true;
    MinMax heightToRoad;
};

class DecorationGroup : public Managers::Entity {
public:
    const std::vector<Engine::Ref<RoadDecor>>& decorations() const { return decorations_.Of(object()); }

    void Created() override;

private:
    ItemsBelow<RoadDecor> decorations_;
};

class RoadField : public Managers::Database {
public:
    const std::vector<Engine::Ref<RoadCat>>& cats() const { return cats_.Of(object()); }
    const std::vector<Engine::Ref<DecorationGroup>>& decorations() const { return decorations_.Of(object()); }
    const std::string& prefabPath() const { return prefabPath_; } // the folder where tools store the templates
    void setPrefabPath(const std::string& path) { prefabPath_ = path; }

    void Created() override;

private:
    std::string prefabPath_ = "Roads";
    ItemsBelow<RoadCat> cats_;
    ItemsBelow<DecorationGroup> decorations_;
};

} // namespace Olvex::Framework::Roads
