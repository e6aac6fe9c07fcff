/*
 * Offers static helpers that keep no state of their own, so they can be called in any order. The
 * first group works on the object tree, bodies and what a camera sees; the second draws at random,
 * by weight if wanted. The last handles texts, files and web answers, where packed data passes
 * through byte arrays. The mail check splits an address at its `@` and tests the two sides by
 * separate rules.
 */
#include "framework/core/Utility.h"

#include <array>
#include <istream>
#include <ostream>

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Scene.h"
#include "engine/outside/Device.h"
#include "engine/outside/Http.h"
#include "engine/outside/Java.h"
#include "engine/physics/Body.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"
#include "framework/core/StaticBehaviour.h"
#include "framework/io/Compression.h"
#include "framework/io/Encoding.h"

namespace Olvex::Framework {

using Engine::Object;

// ---- Objects ----

const std::vector<Object*>& Utility::ActiveRoots() { return Engine::Scenes::active().roots(); }

std::string Utility::GetPath(const Object& root, const Object& child) {
    std::string path;
    // Walks up from the child and puts each name in front: first "b", then "a/b". The root itself
    // gives "". If `root` is not above the child, the path begins at the topmost parent.
    for (const Object* each = &child; each && each != &root; each = each->parent()) {
        path = path.empty() ? each->name : each->name + "/" + path;
    }
    return path;
}

Object* Utility::FindChildRecursive(Object& root, std::string_view name) {
    return root.name == name ? &root : root.FindNamed(name);
}

void Utility::DestroyChildren(Object& object) {
    // A copy, because detaching children changes the object's own list. All are detached before
    // the first is destroyed, so the object is without children from then on.
    const std::vector<Object*> children = object.children();
    for (Object* child : children) child->setParent(nullptr);
    for (Object* child : children) child->Destroy();
}

void Utility::Destroy(std::span<const Engine::Ref<Object>> objects) {
    for (const Engine::Ref<Object>& object : objects) {
        if (!object) continue;
        const auto* behaviour = object->Find<StaticBehaviour>();
        // Skips an object whose behaviour already counts as destroyed; one without such a
        // behaviour is destroyed in any case.
        if (!behaviour || !behaviour->isDestroyed()) object->Destroy();
    }
}

// The scale stays as it is.
void Utility::ClearOffsetToParent(Object& object) {
    object.place().setLocalPosition(Engine::Vector3::Zero);
    object.place().setLocalRotation(Engine::Quaternion::Identity);
}

void Utility::FillToParent(Engine::CanvasRect& rect) {
    ClearOffsetToParent(rect.object());
    rect.FillParent();
}

void Utility::SetKinematic(Engine::Body* body, bool kinematic) {
    if (!body) return;
    using Engine::Detection;
    // The detection mode changes before the body becomes kinematic. Making the body non-kinematic
    // later doesn't bring the old mode back.
    if (kinematic &&
        (body->detection() == Detection::Continuous || body->detection() == Detection::ContinuousDynamic)) {
        body->setDetection(Detection::Speculative);
    }
    body->setKinematic(kinematic);
}

bool Utility::IsVisible(const Engine::Vector3& point) {
    const Engine::Camera* main = Engine::Camera::Main();
    return main && IsVisible(point, *main);
}

bool Utility::IsVisible(const Engine::Vector3& point, const Engine::Camera& camera) {
    const Engine::Vector3 seen = camera.ToViewport(point);
    // The picture spans 0 to 1 in x and y, edges included. Without the test of z, a point behind
    // the camera could pass, as projection can map it into the same range.
    return seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1 && seen.z >= 0;
}

bool Utility::IsVisible(const Engine::Renderer& renderer, const Engine::Camera& camera) {
    const std::optional<Engine::Box> bounds = renderer.bounds();
    // Only the bounds and the camera's frustum count, not whether something stands in front. A
    // renderer without bounds is not visible.
    return bounds && camera.frustum().Touches(*bounds);
}

Engine::Vector3 Utility::Modify(const Engine::Vector3& vector, std::optional<float> x, std::optional<float> y,
                                std::optional<float> z) {
    // An empty value keeps the component, while 0 replaces it: (1, 2, 3) with only y = 0 becomes
    // (1, 0, 3).
    return {x.value_or(vector.x), y.value_or(vector.y), z.value_or(vector.z)};
}

// ---- Choices ----

size_t Utility::RandomIndex(size_t count) {
    return static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(count)));
}

int Utility::RandomByChance(std::span<const float> chances) {
    float total = 0;
    for (size_t i = 0; i < chances.size(); ++i) {
        if (chances[i] < 0) {
            throw Engine::OutOfRange("chances[" + std::to_string(i) + "]: chance must be greater than zero");
        }
        // The weights needn't add up to 1, as the draw is scaled to their total.
        total += chances[i];
    }
    return RandomByChance(chances, total);
}

int Utility::RandomByChance(std::span<const float> chances, float total) {
    const float drawn = Engine::Random::Range(0.0f, total);
    float sum = 0;
    for (size_t i = 0; i < chances.size(); ++i) {
        sum += chances[i];
        // With weights 1, 0, 3 and a total of 4, a draw of 0.5 gives index 0. A draw of 1 gives
        // index 2, since the sums 1 and 1 are not greater but 4 is. The strict comparison passes
        // over the weight of 0.
        if (sum > drawn) return static_cast<int>(i);
    }
    // Reached if the draw is not below the sum, for example when all weights are 0 or `total` is
    // greater than their sum. The last index is then taken, or -1 if there are no weights.
    return static_cast<int>(chances.size()) - 1;
}

// ---- Texts and the web ----

std::string Utility::GenerateMD5(std::string_view text) { return IO::ToHex(IO::Md5(IO::BytesOf(text))); }

std::string Utility::GetDeviceID() {
    Engine::Java* java = Engine::Java::bridge();
    if (!java) return "";
    const Engine::JavaValue resolver = java->Activity()->Call("getContentResolver");
    const auto settings = java->Class("android.provider.Settings$Secure");
    const auto id = std::get<std::string>(settings->Call("getString", {resolver, std::string("android_id")}));
    // Callers get a hash of the system's id, not the id. `GenerateMD5` writes upper case, hence
    // the conversion.
    return Engine::ToLower(GenerateMD5(id));
}

// Compressed bytes are not valid text, so Base64 makes them fit into a string. `UnCompressString`
// undoes both steps in reverse order.
std::string Utility::CompressString(std::string_view text) { return IO::ToBase64(IO::Compress(IO::BytesOf(text))); }

std::string Utility::UnCompressString(std::string_view text) {
    return IO::TextOf(IO::Decompress(IO::FromBase64(text)));
}

void Utility::CopyTo(std::istream& source, std::ostream& destination) {
    std::array<char, 4096> block;
    // A short last block makes `read` fail although it delivered data, so `gcount` must be asked
    // as well. Of 5000 bytes, the first pass writes 4096 and the second 904; the third gets none
    // and ends the loop.
    while (source.read(block.data(), block.size()) || source.gcount() > 0)
        destination.write(block.data(), source.gcount());
}

void Utility::CreateFolder(const std::string& relativePath) {
    Engine::Files::CreateFolder(Engine::Files::persistentFolder() + "/" + relativePath);
}

std::string Utility::GetText(const Engine::Http::Request& request) {
    constexpr char GzipMark = '\x1F';
    const std::string& text = request.text();
    // Gzip data starts with this byte, a control character with which ordinary text doesn't begin.
    if (text.empty() || text.front() != GzipMark) return text;
    return IO::TextOf(IO::Decompress(request.bytes()));
}

namespace {

// Letters of all scripts are allowed, so every byte of a character outside ASCII counts as part of a word.
bool IsWordPart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-' || (c & 0x80); }
// The cast matters: `isalpha` and its kin are undefined for negative values, which bytes outside
// ASCII have where `char` is signed.
bool IsLetter(char c) { return std::isalpha(static_cast<unsigned char>(c)); }
bool IsLetterOrDigit(char c) { return std::isalnum(static_cast<unsigned char>(c)); }

bool IsMailBox(std::string_view name) {
    const std::vector<std::string> parts = Engine::Split(name, ".");
    for (const std::string& part : parts) {
        if (part.empty() || !std::all_of(part.begin(), part.end(), IsWordPart)) return false;
    }
    // A single character must be a letter: `a` passes, `7` and `_` don't.
    return parts.size() > 1 || name.size() > 1 || IsLetter(name[0]);
}

bool IsMailHost(std::string_view name) {
    std::vector<std::string> labels = Engine::Split(name, ".");
    const std::string country = labels.back();
    labels.pop_back();
    for (const std::string& label : labels) {
        // At least one label must precede the last one, and each needs two characters: `ab.cd`
        // passes, `a.cd` and `cd` don't.
        if (label.size() < 2 || !IsLetterOrDigit(label[0])) return false;
        if (!std::all_of(label.begin(), label.end(), IsWordPart)) return false;
    }
    const auto isCountryPart = [](char c) { return IsLetterOrDigit(c) || c == '-'; };
    return !labels.empty() && country.size() >= 2 && country.size() <= 24 && IsLetter(country[0]) &&
           std::all_of(country.begin(), country.end(), isCountryPart);
}

} // namespace

bool Utility::IsEmailValid(std::string_view text) {
    constexpr size_t LongestAddress = 254;
    // The first `@` divides the address. A second one lands in the host, where no rule admits it.
    const size_t at = text.find('@');
    if (at == std::string_view::npos || text.size() > LongestAddress) return false;
    return IsMailBox(text.substr(0, at)) && IsMailHost(text.substr(at + 1));
}

void Utility::EmailUs(const std::string& address, const std::string& subject, const std::string& body) {
    using Engine::Http::Escape;
    // Subject and body are escaped because a `&` or a space in them would break up the query. The
    // address goes in unchanged.
    Engine::Device::Open("mailto:" + address + "?subject=" + Escape(subject) + "&body=" + Escape(body));
}

std::string Utility::UntiCacheURL(const std::string& address) {
    const Engine::DateTime today = Engine::DeviceClock::localNow();
    const bool hasQuery = address.find('?') != std::string::npos;
    // Keeps the query well formed: `a` continues with `?`, `a?x=1` with `&`, and `a?` needs
    // nothing more. The result changes with the date only, so within one day a cache can still
    // answer.
    const std::string_view mark = address.ends_with('?') ? "" : hasQuery ? "&" : "?";
    return Engine::NumberText::Format("{0}{1}{2}{3}{4}", address, mark, today.year(), today.month(), today.day());
}

} // namespace Olvex::Framework
