/*
 * Builds rain or snow for a scene. Each is an object with a child "View" for the particles and a
 * controller that gets references to what it has to change. For rain, Overcast moves the view
 * along with the main camera. It also reads from a Fading how dry it is, and blends sun, fog, sky
 * and clouds between their fair look and a dull one. For snow, a SnowCameraStick sits on the view,
 * and the controller itself gets the sun, the sky, a mist image and a wind zone.
 */
#include "content/arsenal/Weather.h"

#include "content/arsenal/Noise.h"
#include "content/models/Paint.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Glows.h"
#include "content/scenes/SceneParts.h"
#include "content/sounds/Sounds.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/WindZone.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/presentation/effects/rain/RainLight.h"
#include "framework/presentation/effects/rain/RainScreen.h"
#include "framework/presentation/effects/rain/SpecularController.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Effects;

namespace Olvex::Content::Arsenal {

namespace {

// Adapts the light while the rain fades in and out, and keeps the drops and the lightning in front of the main camera.
class Overcast : public Component {
public:
    Ref<Fading> dryness;
    Ref<Light> sun;
    Ref<Environment> surroundings;
    Ref<Material> sky;       // shared with later scenes, so its colour is restored at the end
    Ref<Material> clouds;    // may be missing
    Ref<Object> view;        // on the ground below the camera, facing as it does
    Ref<RainScreen> streaks; // may be missing

    // Remembers the fair look, from which each later blend starts. Sun, surroundings and sky must
    // be set by then, and nothing may have dimmed them yet.
    void Created() override {
        fair_ = {sun->intensity, surroundings->fogColor, surroundings->fogEnd, surroundings->sky->color("_Tint")};
    }

    // Runs late in the frame, when the camera has moved. Only its heading is taken over, so that
    // the rain stays upright when the camera looks down. Without a main camera the view stays
    // where it was.
    void LateStep() override {
        if (const Camera* camera = Camera::Main()) {
            const Vector3 eye = camera->place().position();
            view->place().Set({eye.x, 0, eye.z}, Quaternion::Euler(0, camera->place().eulerAngles().y, 0));
        }
        // Only after a change: at other times the lightning controls the sun.
        const float share = 1 - dryness->alpha();
        // The exchange stores the new share and returns the old one. An alpha of 1 means dry and
        // gives a share of 0, which is also the initial value, so nothing is touched before the
        // first rain.
        if (std::exchange(share_, share) != share) Dull(share);
    }

    void Destroyed() override { sky->setColor("_Tint", fair_.skyTint); }

private:
    struct Look {
        float sunIntensity = 0;
        Color fog;
        float fogEnd = 0;
        Color skyTint;
    };

    // Blends from the remembered fair look and not from the current values, so repeated calls
    // don't add up and a share of 0 restores the fair look exactly. At a share of 0.5, a sun of 1
    // becomes 0.6 and a fogEnd of 100 becomes 65. The tint is a quotient, since it multiplies the
    // sky's colour: fog of 0.8 and murk of 0.4 give 0.5. So no channel of the fair fog may be
    // zero.
    void Dull(float share) {
        constexpr Paint Murk = 0x78828f;
        // The sky must have the fog's colour at the horizon. Otherwise houses in the fog would stand out against it.
        const Color tint{Murk.r / fair_.fog.r, Murk.g / fair_.fog.g, Murk.b / fair_.fog.b};
        const Look wet{fair_.sunIntensity * 0.2f, Murk, fair_.fogEnd * 0.3f, tint};
        sun->intensity = Math::Lerp(fair_.sunIntensity, wet.sunIntensity, share);
        surroundings->fogColor = Color::Lerp(fair_.fog, wet.fog, share);
        surroundings->fogEnd = Math::Lerp(fair_.fogEnd, wet.fogEnd, share);
        sky->setColor("_Tint", Color::Lerp(fair_.skyTint, wet.skyTint, share));
        if (clouds) clouds->setColor(Color::Lerp(Color::White, wet.skyTint, share));
        // The streaks are either on or off, so they appear only when more than half of the change
        // is done.
        if (streaks) streaks->setEnabled(share > 0.5f);
    }

    Look fair_;
    float share_ = 0;
};

// The distance counts along the view's z axis, which points where the camera looks.
ParticleSystem& AddAhead(Object& view, Effect effect, float distance) {
    Object& object = Content::Effects::Add(view, effect);
    object.place().setLocalPosition({0, 0, distance});
    return object.Need<ParticleSystem>();
}

RainLight& AddLightning(Object& rain, Object& view, const Ref<Material>& sky) {
    Object& object = rain.MakeChild("Lightning");
    object.Add<SoundSource>();
    auto& lightning = object.Add<RainLight>();
    lightning.lightColor = Paint(0xd8e4ff);
    lightning.panoramicSky = sky;
    // Pairs of time and strength. The first curve flickers: it rises to 1, drops to 0.2 and rises
    // again to 0.8. The second is a single flash. Both end at 0, so that no extra light remains.
    lightning.curves = {{{0, 0}, {0.03f, 1}, {0.1f, 0.2f}, {0.16f, 0.8f}, {0.45f, 0}}, {{0, 0}, {0.04f, 1}, {0.3f, 0}}};
    lightning.sounds = Sounds::TakesOf("Weather/Thunder");
    lightning.lightingParticle = &AddAhead(view, Effect::Lightning, 110);
    lightning.extraIntensity = 1;
    lightning.interval = 9;
    return lightning;
}

RainScreen& AddStreaks(Object& rain) {
    auto& streaks = rain.Add<RainScreen>();
    // Overcast switches them on once the rain is strong enough.
    streaks.setEnabled(false);
    streaks.rainTexture = RainStreaks();
    streaks.direction = {-0.3f, -1};
    streaks.speed = 900;
    streaks.partSize = 0.35f;
    return streaks;
}

// White mist over the picture, thinner in the middle, where the fighting is. It is so faint that its pixels can't be
// seen, so it needs neither smoothing nor mipmaps, which would make this layer over the whole screen twice as slow.
Ref<Sprite> Mist() {
    // Made at the first call and shared by later ones. The value is 0.6 in the middle and grows
    // with the squared distance from it, to 0.9 at a distance of 1.
    static const Ref<Sprite> mist = [] {
        constexpr int Size = 128;
        const Ref<Texture> spot =
            MakeSpot(Size, [](const Vector2& point) { return 0.6f + 0.3f * point.squaredLength(); });
        // The spot only supplies the pixels. They are copied into a texture with the settings
        // needed here, and the spot is unloaded, so the sprite must refer to the copy.
        const Ref<Texture> plain = Assets::Create<Texture>(Size, Size, PixelFormat::Rgba8888, false);
        plain->SetPixels(spot->pixels());
        Assets::Unload(spot);
        plain->repeats = plain->smooth = false;
        return Assets::Create<Sprite>(plain);
    }();
    return mist;
}

Image& AddFog(Object& snow) {
    constexpr int BehindAll = -100;
    auto& canvas = snow.MakeChild("Fog").Add<Canvas>();
    // Canvases with a higher order, such as 0, lie over the mist and stay clear.
    canvas.order = BehindAll;
    auto& fog = canvas.object().MakeChild("Mist").Add<Image>();
    fog.rect().FillParent();
    fog.setSprite(Mist());
    fog.setColor(Paint(0xe6ecf8));
    // The image fills the screen and would otherwise take the touches meant for what lies behind
    // it.
    fog.catchesTouches = false;
    return fog;
}

void AddHowl(Object& object) {
    auto& wind = object.Add<SoundSource>();
    wind.setClip(Sounds::Of("Weather/Wind"));
    wind.setLoop(true);
    wind.playWhenEnabled = true;
    object.Add<DynamicSoundVolume>().volumeFactor = 0.3f;
}

} // namespace

RainController& MakeRain(Environment& surroundings, bool onLens) {
    // The surroundings need a light somewhere below their object; it is taken as the sun.
    Light& sun = *Ref(surroundings.object().FindBelow<Light>());
    Object& object = Object::Make("Rain");
    Object& view = object.MakeChild("View");
    // Unlike the wind of the snow, this source doesn't get playWhenEnabled, so that the patter
    // isn't heard before it rains.
    auto& patter = object.Add<SoundSource>();
    patter.setClip(Sounds::Of("Weather/Rain"));
    patter.setLoop(true);

    auto& rain = object.Add<RainController>();
    rain.sceneLight = &sun;
    rain.rainLight = &AddLightning(object, view, surroundings.sky);
    rain.particle = &AddAhead(view, Effect::Rain, 13);
    // The effect's own rate becomes the upper limit, so it must be read before anything lowers it.
    rain.maxEmission = rain.particle->rate;
    rain.specular = &object.Add<SpecularController>();
    rain.specular->defaultColor = Color::Black;
    rain.rainSpecular = Paint(0x8a96a8);

    auto& overcast = object.Add<Overcast>();
    overcast.dryness = &object.Add<Fading>();
    overcast.sun = &sun;
    overcast.surroundings = &surroundings;
    overcast.sky = surroundings.sky;
    // Looks through the whole scene tree from the root. Without such an object, clouds stays empty
    // and Dull leaves it out.
    if (const Object* cloud = surroundings.object().root().FindNamed("Cloud"))
        overcast.clouds = cloud->Need<MeshRenderer>().material();
    overcast.view = &view;
    if (onLens) overcast.streaks = &AddStreaks(object);
    return rain;
}

Game::SnowController& MakeSnow(Environment& surroundings) {
    Object& object = Object::Make("Snow");
    Object& view = object.MakeChild("View");
    view.Add<Game::SnowCameraStick>().cameraffset = {0, 6, 19};

    auto& snow = object.Add<Game::SnowController>();
    snow.particle = &Content::Effects::Add(view, Effect::Snow).Need<ParticleSystem>();
    snow.minLifeTime = 3;
    snow.maxEmmision = 90;
    snow.maxSpeed = 3.5f;
    snow.sunLight = surroundings.object().FindBelow<Light>();
    snow.skyMaterial = surroundings.sky;
    snow.endSkyColor = Paint(0xb4bccc);
    snow.fogImage = &AddFog(object);
    // The wind has its own child, which also carries the howl.
    snow.wind = &object.MakeChild("Wind").Add<WindZone>();
    AddHowl(snow.wind->object());
    return snow;
}

} // namespace Olvex::Content::Arsenal
