/*
 * Keeps the album of named pictures and finds sprites in it. Entering a picture lists its name and
 * registers a loader that only hands the sprite a paint job for later. Lookups by id or number
 * build a name, and Named fills the album if need be before it asks the assets for the sprite.
 */
#include "content/pictures/Pictures.h"

#include "content/pictures/Album.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

std::vector<std::string> entered;

template <class Id>
Ref<Sprite> Numbered(const char* family, Id id) {
    // The family "Icons/Unit/" and an id of 3 give "Icons/Unit/3".
    return Named(family + std::to_string(static_cast<int>(id)));
}

} // namespace

// ---- The album ----

void Enter(const std::string& name, const Vector2& size, std::function<Bitmap()> make) {
    entered.push_back(name);
    AddVersion(name, size, std::move(make));
}

// Registers a picture without listing it, so Named can find it but Names leaves it out.
void AddVersion(const std::string& name, const Vector2& size, std::function<Bitmap()> make) {
    Assets::Register<Sprite>(
        name, [size, make = std::move(make)](Sprite& sprite) { sprite.PaintLater(size, Density, make); });
}

void EnterPainted(const std::string& name, const Vector2& size, PaintJob job) {
    Enter(name, size, [size, job = std::move(job)] { return Painted(size, job); });
}

Bitmap Painted(const Vector2& size, const PaintJob& job, float density) {
    Painting painting(size, density);
    job(painting);
    return painting.ToBitmap();
}

void Register() {
    // The list doubles as the sign that the album is filled. The first Enter sets it, so lookups
    // made while the rest is being entered do not start over. An Enter before the first Register
    // would make it skip the whole album.
    if (!entered.empty()) return;
    EnterIcons();
    EnterBadges();
    EnterCards();
    EnterPhotographs();
}

std::vector<std::string> Names(std::string_view beginning) {
    Register();
    std::vector<std::string> names = entered;
    std::erase_if(names, [&](const std::string& name) { return !name.starts_with(beginning); });
    return names;
}

// ---- Finding one ----

Ref<Sprite> Named(const std::string& name) {
    Register();
    const Ref<Sprite> sprite = Assets::Load<Sprite>(name);
    if (!sprite) throw ArgumentError("the kit has no picture " + name);
    return sprite;
}

Ref<Sprite> Icon(const std::string& name) { return Named("Icons/" + name); }

Ref<Sprite> Of(Game::UnitNames id) { return Numbered("Icons/Unit/", id); }
Ref<Sprite> Of(Game::WeaponNames id) { return Numbered("Icons/Weapon/", id); }
Ref<Sprite> Of(Game::SoldierNames id) { return Numbered("Icons/Soldier/", id); }
Ref<Sprite> Of(Game::WarcardNames id) { return Numbered("Icons/Warcard/", id); }
Ref<Sprite> Of(Zub::Service::DivisionId id) { return Numbered("Icons/Division/", id); }
Ref<Sprite> Emblem(int number) { return Numbered("Squads/menu-squad-", number); }

Ref<Sprite> Of(Game::WarcardType tier) {
    using enum Game::WarcardType;
    // Any tier other than Bronze and Gold gets the silver frame.
    return Icon(tier == Bronze ? "BigBronze" : tier == Gold ? "BigGolden" : "BigSilver");
}

Ref<Sprite> Of(Zub::Service::LeagueId id, Size size) {
    return Numbered(size == Size::Large ? "LeagueIcons/" : "Icons/League/", id);
}

Ref<Sprite> Rank(int rank, Size size) { return Numbered(size == Size::Large ? "Ranks/" : "Icons/Rank/", rank); }

} // namespace Olvex::Content::Pictures
