#include "engine/picture/painting/Studio.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/Painter.h"
#include "engine/picture/renderers/Renderer.h"

namespace Engine::Studio {

namespace {

constexpr int Samples = 4;

// Menus take dozens of pictures of one size, so the last target is used again. While a picture is taken this is empty,
// since the builder may take another picture.
std::unique_ptr<RenderTarget> lastTarget;

std::unique_ptr<RenderTarget> TargetOf(int width, int height) {
    std::unique_ptr<RenderTarget> target = std::move(lastTarget);
    if (target && target->width() == width && target->height() == height) return target;
    target = std::make_unique<RenderTarget>(width, height);
    target->samples = Samples;
    return target;
}

// All components of this type that would run if the scene did.
template <class T>
std::vector<const T*> AllIn(const Scene& scene) {
    std::vector<const T*> all;
    for (const Object* root : scene.roots()) {
        std::ranges::copy_if(root->FindAllBelow<T>(), std::back_inserter(all), &T::enabled);
    }
    return all;
}

} // namespace

Bitmap Photograph(int width, int height, const std::function<void(Camera&)>& builder) {
    Painter* painter = Painter::current();
    if (!painter) return {};
    std::unique_ptr<RenderTarget> target = TargetOf(width, height);

    Camera* camera = nullptr;
    const std::unique_ptr<Scene> scene = Scenes::BuildApart([&] {
        camera = &Object::Make("Camera").Add<Camera>();
        camera->target = target.get();
        camera->clearing = Camera::Clearing::Color;
        camera->background = Color::Clear;
        builder(*camera);
    });
    std::vector<const Renderer*> renderers = AllIn<Renderer>(*scene);
    std::erase_if(renderers, [](const Renderer* each) { return !each->bounds(); });
    const std::vector<const Environment*> environments = AllIn<Environment>(*scene);
    painter->DrawApart(*camera, renderers, AllIn<Light>(*scene), environments.empty() ? nullptr : environments.back());

    Bitmap picture(width, height);
    target->ReadInto(picture.pixels);
    lastTarget = std::move(target);
    picture.DivideByAlpha();
    return picture;
}

} // namespace Engine::Studio
