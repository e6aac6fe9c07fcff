/*
 * Sets up a second camera that sees nothing but a plane on a layer of its own, and hands the plane
 * and the scene's camera to a ScreenQualityCamera, which is returned.
 */
#include "content/arsenal/QualityCamera.h"

#include "content/arsenal/Layers.h"
#include "engine/objects/Object.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;
using Olvex::Framework::Modules::ScreenQualityCamera;

namespace Olvex::Content::Arsenal {

namespace {

Renderer& AddPlane(Object& camera) {
    // Made at the first call and used again by later planes. Light and fog are off because the
    // picture on the plane already contains the scene's own, and would be tinted twice.
    static Ref<Mesh> square;
    static Ref<Material> plain;
    if (!square) {
        MeshBuilder shape;
        shape.AddQuad(Vector2::One);
        shape.Build(*(square = Assets::Create<Mesh>()));
        plain = Assets::Create<Material>(Assets::Create<Shader>());
        plain->shader->lit = plain->shader->fogged = false;
    }
    auto& plane = camera.MakeChild("Plane").Add<MeshRenderer>();
    plane.object().setLayer(Layer::ScreenPlane);
    plane.setMesh(square);
    plane.setMaterial(plain);
    return plane;
}

} // namespace

ScreenQualityCamera& MakeQualityCamera(Camera& sceneCamera) {
    Object& object = Object::Make("Quality camera");
    auto& camera = object.Add<Camera>();
    camera.layers = LayerMask::Of(Layer::ScreenPlane);
    camera.clearing = Camera::Clearing::Color;
    camera.depth = sceneCamera.depth + 1;
    // Clears just the plane's layer and leaves the others that the scene's camera sees.
    sceneCamera.layers = sceneCamera.layers & ~camera.layers;

    auto& quality = object.Add<ScreenQualityCamera>();
    quality.plane = &AddPlane(object);
    quality.sceneCamera = &sceneCamera;
    return quality;
}

} // namespace Olvex::Content::Arsenal
