// Helpers that are used all over the game.
#pragma once

#include <cstdint>
#include <iosfwd>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Object.h"

namespace Engine {
class Body;
class Camera;
class CanvasRect;
class Renderer;
} // namespace Engine
namespace Engine::Http {
class Request;
}

namespace Olvex::Framework {

class Utility {
public:
    // ---- Objects ----

    // Takes a list of Refs or pointers to objects or components. Null pointers and empty Refs are skipped.
    template <class List>
    static void Activate(const List& list, bool active) {
        for (const auto& item : list) {
            if (item) ObjectOf(*item).setActive(active);
        }
    }
    template <class T>
    static std::vector<T*> FindObjectsOfTypeAll(); // in the active scene, including inactive objects

    static bool IsInHierarchy(const Engine::Object& root, const Engine::Object& child) { return child.IsBelow(root); }
    static std::string GetPath(const Engine::Object& root, const Engine::Object& child);    // "a/b", without the root
    static Engine::Object* FindChildRecursive(Engine::Object& root, std::string_view name); // breadth first, with root
    static void DestroyChildren(Engine::Object& object);
    static void Destroy(std::span<const Engine::Ref<Engine::Object>> objects);
    static void ClearOffsetToParent(Engine::Object& object);
    static void FillToParent(Engine::CanvasRect& rect);
    static void SetKinematic(Engine::Body* body, bool kinematic); // a kinematic body loses continuous detection

    static bool IsVisible(const Engine::Vector3& point); // to the main camera
    static bool IsVisible(const Engine::Vector3& point, const Engine::Camera& camera);
    static bool IsVisible(const Engine::Renderer& renderer, const Engine::Camera& camera);

    static Engine::Vector3 Modify(const Engine::Vector3& vector, std::optional<float> x, std::optional<float> y = {},
                                  std::optional<float> z = {});

    // ---- Choices ----

    template <class T>
    static const T& Random(const std::vector<T>& list) {
        return list.at(RandomIndex(list.size()));
    }

    // Draws an index by weight; -1 from an empty list. Throws OutOfRange for a negative weight.
    static int RandomByChance(std::span<const float> chances);
    static int RandomByChance(std::span<const float> chances, float total);

    // ---- Texts and the web ----

    static std::string GenerateMD5(std::string_view text); // 32 hexadecimal digits in upper case
    static std::string GetDeviceID();                      // of an Android phone, 32 digits in lower case; "" elsewhere
    static std::string CompressString(std::string_view text);
    static std::string UnCompressString(std::string_view text);

    static void CopyTo(std::istream& source, std::ostream& destination); // up to the source's end
    static void CreateFolder(const std::string& relativePath);           // in the program's own folder

    static std::string GetText(const Engine::Http::Request& request); // the body of the answer, decompressed if need be
    static bool IsEmailValid(std::string_view text);
    static void EmailUs(const std::string& address, const std::string& subject, const std::string& body);
    static std::string UntiCacheURL(const std::string& address); // adds the date, against caches that keep old answers

private:
    static Engine::Object& ObjectOf(Engine::Object& object) { return object; }
    static Engine::Object& ObjectOf(Engine::Component& component) { return component.object(); }
    static size_t RandomIndex(size_t count);
    static const std::vector<Engine::Object*>& ActiveRoots();
};

template <class T>
std::vector<T*> Utility::FindObjectsOfTypeAll() {
    std::vector<T*> all;
    for (Engine::Object* root : ActiveRoots()) {
        const std::vector<T*> found = root->FindAllBelow<T>(true);
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

} // namespace Olvex::Framework
