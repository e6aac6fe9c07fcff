/*
 * Shows a player's portrait and, if his record has none for this pose and side, has the IconMaker
 * photograph a dressed figure. SetData and Enabled lead to Reload, which either shows the stored
 * portrait or adds the loader to the maker. The maker then calls back: CreateObject builds the
 * figure, SetPose poses it, and SetIcon or NoIcon ends the request. isLoading_ covers the time
 * from the request to its end, photographed_ only the part from CreateObject on, so data_ may be
 * replaced meanwhile.
 */
#include "game/widgets/icons/SoldierIconLoader.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "game/battle/actors/looks/MenuUnitInventory.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/database/army/SoldierEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/presentation/materials/HairMaterial.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/state/player/UserData.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;
using Olvex::Framework::Modules::RealtimeIconTarget;

namespace Olvex::Game {

namespace {

constexpr int SmallestBigSize = 256;

// Returns whether any part of the outfit is transparent.
bool PutOn(SoldierSlotLoader* loader, const MultipartEntityContainer* catalogue, std::initializer_list<uint8_t> ids) {
    if (!loader) return false;
    loader->autoLoad = false;
    // The position in the list is the slot: {4, 0, 7} loads 4 into slot 0, 0 into slot 1 and 7
    // into slot 2. An id of 0 is loaded as well; only the transparency check skips it.
    for (int slot = 0; const uint8_t id : ids) loader->LoadSlot(id, slot++);
    return std::ranges::any_of(loader->LoadedObjectsIds(), [&](uint8_t id) {
        const MultipartEntity* item = id != 0 && catalogue ? catalogue->GetItem(id) : nullptr;
        return item && item->hasTransparency;
    });
}

} // namespace

void IconMaker::Created() {
    instance_ = this;
    RealtimeIconMaker::Created();
}

// ---- Showing a portrait ----

void SoldierIconLoader::SetData(std::shared_ptr<UserData> data, int size) {
    data_ = std::move(data);
    size_ = size;
    Reload();
}

void SoldierIconLoader::Reload() {
    if (!object().activeInTree()) return;
    const Ref<Sprite> portrait = data_ ? data_->GetIcon(poseIndex()) : nullptr;
    if (portrait) {
        if (!icon()) return;
        icon()->setSprite(portrait);
        icon()->setEnabled(true);
        return;
    }
    Hide();
    // A request that is already running isn't repeated. SetIcon or NoIcon reloads at its end and
    // so picks up a data_ that has changed since.
    if (!data_ || isLoading_) return;
    IconMaker& maker = *IconMaker::instance();
    setIsLoading(true);
    // The largest wish wins: a size_ of 0, a smallestSize of 300 and a default of 128 request 300
    // pixels.
    maker.Add(std::max({size_, smallestSize, maker.defaultSize}), *this);
}

Image* SoldierIconLoader::icon() const { return Find<Image>(); }

size_t SoldierIconLoader::poseIndex() const { return static_cast<size_t>(pose) + (asEnemy ? UserData::AsEnemy : 0); }

void SoldierIconLoader::Hide() const {
    if (disableIcon && icon()) icon()->setEnabled(false);
}

void SoldierIconLoader::setIsLoading(bool on) {
    if (on && !loadingObject_) {
        loadingObject_ = &IconHost::instance()->loading->Copy(object());
        loadingObject_->Need<CanvasRect>().FillParent();
    }
    isLoading_ = on;
    if (loadingObject_) loadingObject_->setActive(on);
}

// While disabled, this component doesn't touch the image, so that others can use it.
void SoldierIconLoader::Created() {
    if (enabled()) Hide();
}

void SoldierIconLoader::Disabled() {
    // Once CreateObject has taken the record, the request goes on, so that SetIcon can still store
    // the portrait there. One that is still waiting is withdrawn.
    if (!isLoading_ || photographed_ || !IconMaker::instance()) return;
    IconMaker::instance()->Remove(*this);
    setIsLoading(false);
}

void SoldierIconLoader::Destroyed() {
    if (isLoading_ && IconMaker::instance()) IconMaker::instance()->Remove(*this);
    DestroyObject();
}

// ---- Creating a portrait ----

RealtimeIconTarget* SoldierIconLoader::CreateObject(const Vector3& position) {
    // Dress only adds to this flag with |=, so a transparent item of an earlier figure would
    // otherwise still count.
    accurateTransparency_ = false;
    photographed_ = data_;
    if (!data_ || data_->GetIcon(poseIndex())) return nullptr; // another loader may have created it already
    return MakeFigure(position) ? Framing() : nullptr;
}

bool SoldierIconLoader::MakeFigure(const Vector3& position) {
    const int character = data_->selectedCharacter();
    const MultipartEntity* soldier = Soldiers::instance() ? Soldiers::instance()->GetItem(character) : nullptr;
    if (!soldier) {
        Log::Warning("invalid selected character id: " + std::to_string(character), this);
        return false;
    }
    const Object* model = Templates::Find(soldier->menuPath());
    if (!model) return false;
    figure_ = &model->Copy(position, model->place().rotation());
    if (asEnemy || character >= SoldierEntity::FirstInvaderId) figure_->setTag("Opponent");
    Dress();
    // Comes after Dress, so that the parts added by then get the layer of the IconMaker's object,
    // too.
    figure_->ForEachBelow([layer = IconMaker::instance()->object().layer()](Object& part) { part.setLayer(layer); });
    return true;
}

void SoldierIconLoader::Dress() {
    const UserData& wearer = *data_;
    // PutOn stands on the right of |=, so it runs even if the flag is already true. With a
    // short-circuiting || the later items would stay unloaded.
    accurateTransparency_ |=
        PutOn(figure_->FindBelow<AccessoryLoader>(), Accessories::instance(),
              {wearer.selectedAccessory(), wearer.selectedAccessory2(), wearer.selectedAccessory3()});
    accurateTransparency_ |= PutOn(figure_->FindBelow<HelmetLoader>(), Helmets::instance(), {wearer.selectedHelmet()});
    accurateTransparency_ |=
        PutOn(figure_->FindBelow<GlassesLoader>(), Glasses::instance(), {wearer.selectedGlasses()});
    for (HairMaterial* hair : figure_->FindAllBelow<HairMaterial>(true)) {
        hair->autoLoad = false;
        hair->Refresh(wearer.hairColor());
    }
    if (pose != IconPose::Big) return; // the others end above the hands
    if (auto* hands = figure_->Find<MenuUnitInventory>()) hands->Load(wearer);
}

RealtimeIconTarget* SoldierIconLoader::Framing() {
    if (pose == IconPose::Big) {
        size_ = std::max(size_, SmallestBigSize);
        if (const auto* preview = figure_->Find<PreviewParams>()) return preview->bigIcon.get();
    }
    return figure_->Find<RealtimeIconTarget>();
}

void SoldierIconLoader::SetPose() {
    auto* poser = figure_ ? figure_->Find<MenuIdleAnimatorManager>() : nullptr;
    if (!poser) return;
    if (pose == IconPose::Big) {
        poser->GoToBigIconPose();
    } else {
        poser->GoToIconPose();
    }
}

// If the record has got a portrait in the meantime, that one is kept, because other images may show it.
void SoldierIconLoader::SetIcon(const Ref<Texture>& texture) {
    // The texture belongs to the player who was photographed, even if data_ holds another one by
    // now.
    const std::shared_ptr<UserData> record = std::exchange(photographed_, nullptr);
    if (icon() && record && !record->GetIcon(poseIndex())) {
        record->SetIcon(poseIndex(), texture);
    } else {
        Assets::Unload(texture);
    }
    // Has to come before Reload, which returns early while isLoading_ is set and would request
    // nothing for a changed data_.
    setIsLoading(false);
    if (icon() && enabled()) Reload();
}

// Tries again only if `data_` has changed, not for the player whose portrait has failed.
void SoldierIconLoader::NoIcon() {
    // CreateObject also returns null if the portrait exists already. Then this is false, and
    // Reload shows the stored one.
    const bool hasFailed = std::exchange(photographed_, nullptr) == data_ && data_ && !data_->GetIcon(poseIndex());
    setIsLoading(false);
    if (!hasFailed && enabled()) Reload();
}

void SoldierIconLoader::DestroyObject() {
    if (figure_) figure_->Destroy();
    figure_ = nullptr;
}

} // namespace Olvex::Game
