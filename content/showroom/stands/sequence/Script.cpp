/*
 * Builds a looping sequence of a drone's delivery: track objects under one parent, then the player
 * on that parent. Next to each track a lane with copies of its key times is written for the
 * timeline to draw, so a later change to a track would not reach its lane. The named moments at
 * the top tie animation, sounds and events together, while the plain numbers in the keys stay put
 * when a moment is moved. Speech and subtitles meet through one shared clip.
 */
#include "content/showroom/stands/sequence/Script.h"

#include "content/sounds/Sounds.h"
#include "engine/animation/BodyPoser.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/audio/SubtitleRenderer.h"
#include "framework/presentation/tracks/AnimationTrack.h"
#include "framework/presentation/tracks/AnimatorTrack.h"
#include "framework/presentation/tracks/PropertyTracks.h"
#include "framework/presentation/tracks/SoundTrack.h"
#include "framework/presentation/tracks/keys/AudioKeys.h"
#include "framework/presentation/tracks/keys/ObjectKeys.h"
#include "framework/presentation/tracks/keys/SignalKeys.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Sequence;

namespace Olvex::Content::Delivery {

namespace {

// Times in seconds from the beginning of the sequence.
constexpr float Approach = 1.5f; // the drone can be heard
constexpr float Speech = 3.7f;   // after the last beep, since a later one would drop the subtitles still to come
constexpr float Touchdown = 6.5f;
constexpr float Cheer = 7.2f;

// ---- What is said ----

struct Line {
    float time; // seconds into the speech
    float duration;
    const char* title;
    const char* voice;
};
// Times must rise, since the recordings are appended in this order. The last line starts at 3.7 +
// 4.9 = 8.6 in the sequence and its title ends at 9.9, just before the sequence does.
constexpr Line Lines[] = {{0, 2.4f, "DeliveryLine1", "Unit2/WatchIt"},
                          {3.1f, 1.7f, "DeliveryLine2", "Unit2/Talk"},
                          {4.9f, 1.3f, "DeliveryLine3", "Unit2/Name"}};

// The whole speech in one clip, so that one key can play it.
const Ref<SoundClip>& SpeechClip() {
    // Made at the first call and then kept: the sound key and the subtitles both ask for it, and
    // must get the same clip for the titles to belong to the sound that plays.
    static Ref<SoundClip> clip;
    if (clip) return clip;
    Samples speech;
    for (const Line& line : Lines) {
        const Samples call = *Sounds::Of(line.voice)->samples();
        // The values are joined without conversion and the last recording's format describes the
        // whole clip, so the recordings must agree in channels and rate.
        speech.channels = call.channels;
        speech.rate = call.rate;
        const auto start = static_cast<size_t>(line.time * static_cast<float>(call.rate));
        // Growing the values up to the start puts silence between the lines. With two channels at
        // 1000 frames a second, the second line starts at value 3.1 * 1000 * 2 = 6200. A recording
        // longer than its gap is cut off here.
        speech.values.resize(start * static_cast<size_t>(call.channels));
        speech.values.insert(speech.values.end(), call.values.begin(), call.values.end());
    }
    return clip = Assets::Create<SoundClip>(std::move(speech));
}

// ---- Curves ----

// A curve through these points that is flat at each of them.
Curve Through(std::initializer_list<std::pair<float, float>> points) {
    Curve curve;
    for (const auto& [time, value] : points) curve.Add({time, value});
    return curve;
}

// The drone's flight to the pad.
const Curve FlightX = Through({{0, 9}, {4.6f, 0.8f}, {5.4f, PadPlace.x}, {End, PadPlace.x}});
// Height reaches the ground at 6.5, but X and Z are settled at 5.4, so the drone sinks straight
// down for the last 1.1 seconds. The officer's gaze samples the same three curves and follows any
// change to them.
const Curve FlightY = Through({{0, 19}, {4.6f, 3}, {Touchdown, 0.05f}, {End, 0.05f}});
const Curve FlightZ = Through({{0, 66}, {4.6f, 3.3f}, {5.4f, PadPlace.z}, {End, PadPlace.z}});

// ---- Writing ----

class Writer {
public:
    explicit Writer(const Cast& cast) : cast_(cast) {}

    void WriteProperties();
    void WriteGuard();
    void WriteOfficer();
    void WriteSounds();
    void WriteLanding();

    // Made together with the writer. It belongs to the scene and stays when the writer is gone.
    Object& stage = Object::Make("Sequence");
    // In the order of the calls in Write, which is also the order of the rows in the timeline.
    std::vector<Lane> lanes;

private:
    template <class T>
    static std::vector<Lane::Key> KeysOf(const DiscreteTrack<T>& track) {
        std::vector<Lane::Key> keys;
        for (const PropertyKey<T>& key : track.keys) keys.push_back({key.time, 0});
        return keys;
    }
    template <class T>
    static std::vector<Lane::Key> KeysOf(const ContinuousTrack<T>& track) {
        // Curves are read one after another, so a time shared by several of them appears more than
        // once. The drone's position has three curves with four keys each and gives twelve lane
        // keys, many of them at the same place.
        std::vector<Lane::Key> keys;
        for (int i = 0; i < track.curveCount(); ++i) {
            for (const CurveKey& key : track.GetCurve(i).keys()) keys.push_back({key.time, 0});
        }
        return keys;
    }
    static std::vector<Lane::Key> KeysOf(const EventOrientedTrack& track) {
        std::vector<Lane::Key> keys;
        for (int i = 0; i < track.keyCount(); ++i) keys.push_back({track.key(i).fireTime(), track.key(i).length()});
        return keys;
    }

    // Makes a child object for one track and binds the track to a property by its name, which must
    // be one the component offers. The lane is written after fill has run, because KeysOf reads
    // the keys that fill sets.
    template <class Track>
    void Drive(const char* kind, const char* what, Component* component, const char* property,
               const std::function<void(Track&)>& fill) {
        auto& track = stage.MakeChild(kind).Add<Track>();
        track.component = component;
        track.propertyName = property;
        fill(track);
        lanes.push_back({kind, what, KeysOf(track)});
    }

    SoundTrack& AddSounds(const char* what, SoundSource* source);
    void Note(const char* kind, const char* what, const EventOrientedTrack& track) {
        lanes.push_back({kind, what, KeysOf(track)});
    }

    // A reference only, so the cast must outlive the writer.
    const Cast& cast_;
};

void Writer::WriteProperties() {
    Drive<BooleanTrack>("Boolean", "smoke", cast_.smoke, "Emitting",
                        [](BooleanTrack& track) { track.keys = {{0, false}, {0.8f, true}, {Touchdown, false}}; });
    // One more lamp every half second from 1 to 3.5, at the same times as the beeps in
    // WriteSounds. They go out at 9.4, before the sequence starts again.
    Drive<IntegerTrack>("Integer", "lamps of the pad", cast_.lamps, "Lit", [](IntegerTrack& track) {
        track.keys = {{0, 0}, {1, 1}, {1.5f, 2}, {2, 3}, {2.5f, 4}, {3, 5}, {3.5f, 6}, {9.4f, 0}};
    });
    Drive<ColorTrack>("Colour", "the same lamps", cast_.lamps, "Color", [](ColorTrack& track) {
        constexpr Color Wait{1, 0.2f, 0.1f}, Land{0.4f, 1, 0.3f};
        // The middle key is halfway between the two colours, (0.7, 0.6, 0.2). Repeating a colour
        // at the end of its stretch keeps it unchanged until then.
        track.keys = {{0, Wait}, {3.6f, Wait}, {3.8f, Color::Lerp(Wait, Land, 0.5f)}, {4, Land}, {End, Land}};
    });
    Drive<FloatTrack>("Float", "camera's field of view", cast_.camera, "FieldOfView", [](FloatTrack& track) {
        // Begins and ends at 38, so the view does not jump when the sequence loops.
        track.curve = Through({{0, 38}, {2, 52}, {4.5f, 52}, {Touchdown, 44}, {9, 44}, {End, 38}});
    });
    Drive<Vector2Track>("Vector2", "title", cast_.title, "Place", [](Vector2Track& track) {
        // Two neighbouring keys with one value hold the title still. At -0.3 it starts left of the
        // screen, it rests at 0.03 from 0.8 to 3, then it slides out again.
        track.curveX = Through({{0, -0.3f}, {0.3f, -0.3f}, {0.8f, 0.03f}, {3, 0.03f}, {3.5f, -0.3f}, {End, -0.3f}});
        track.curveY = Through({{0, 0.07f}, {End, 0.07f}});
    });
    Drive<Vector3Track>("Vector3", "drone's place", cast_.drone, "Position", [](Vector3Track& track) {
        track.curveX = FlightX;
        track.curveY = FlightY;
        track.curveZ = FlightZ;
    });
    Drive<Vector4Track>("Vector4", "picture from the drone", cast_.inset, "Area", [](Vector4Track& track) {
        const auto open = [](float closed, float opened) {
            return Through({{0, closed}, {2.2f, closed}, {2.7f, opened}, {7, opened}, {7.5f, closed}, {End, closed}});
        };
        // Position and size move together so that the far corner stays put: 0.71 + 0.27 = 0.98
        // across and 0.66 + 0.3 = 0.96 down the other axis. The picture thus grows out of that
        // corner and shrinks back into it.
        track.curveX = open(0.98f, 0.71f);
        track.curveY = open(0.96f, 0.66f);
        track.curveZ = open(0, 0.27f);
        track.curveW = open(0, 0.3f);
    });
    Drive<QuaternionTrack>("Rotation", "drone", cast_.drone, "Rotation", [](QuaternionTrack& track) {
        // The curves hold angles about the axes. Tilt and roll are back at 0 by 5.6, while the
        // turn about Y goes on until touchdown.
        track.curveX = Through({{0, 18}, {3.6f, 14}, {4.8f, -8}, {5.6f, 0}, {End, 0}});
        track.curveY = Through({{0, 188}, {3, 188}, {4.4f, 214}, {Touchdown, 180}, {End, 180}});
        track.curveZ = Through({{0, 0}, {3, -12}, {4.8f, 6}, {5.6f, 0}, {End, 0}});
    });
}

void Writer::WriteGuard() {
    auto& track = stage.MakeChild("Animation").Add<AnimationTrack>();
    track.animation = cast_.guard;
    track.defaultAnimation = Standing;
    // At gives back the stored key, so fade and wrap mode can still be set on it. Poses loop until
    // the next key, while gestures play once and hold their last pose.
    const auto add = [&track](float time, const char* clip, float fade, WrapMode wrap) {
        auto& key = track.At(time, CrossFadeAnimationKey(clip));
        key.fadeLenght = fade;
        key.wrapMode = wrap;
    };
    // No fade here, so a new round starts in the standing pose at once instead of blending out of
    // the last gesture.
    add(0, Standing, 0, WrapMode::Loop);
    add(0.9f, Looking, 0.3f, WrapMode::ClampForever);
    add(4.2f, Kneeling, 0.4f, WrapMode::Loop);
    add(Touchdown, Standing, 0.5f, WrapMode::Loop);
    add(Cheer + 0.3f, Showing, 0.3f, WrapMode::ClampForever);
    Note("Animation", "guard's clips", track);
}

void Writer::WriteOfficer() {
    auto& track = stage.MakeChild("Animator").Add<AnimatorTrack>();
    track.animator = cast_.officer;
    // The keys below address these parameters by name, so both spellings must match.
    track.parameters = {{.name = "Talk", .parameterType = ParameterKind::Trigger},
                        {.name = "Kneels", .parameterType = ParameterKind::Boolean},
                        {.name = "Mood", .parameterType = ParameterKind::Integer},
                        {.name = "Haste", .defaultFloat = 1}};

    track.At(0.2f, IntengerAnimatorKey("Mood", 1));
    track.At(0.2f, FloatAnimatorKey("Haste", 1.4f, 1));
    track.At(1.8f, IntengerAnimatorKey("Mood", 0));
    // Kneeling lasts from 4.8 to 6.1, which has the officer told to rise before the drone is down
    // at 6.5.
    track.At(4.8f, BooleanAnimatorKey("Kneels", true));
    track.At(Touchdown - 0.4f, BooleanAnimatorKey("Kneels", false));
    track.At(Touchdown + 0.1f, TriggerAnimatorKey("Talk"));
    track.At(Cheer + 1.4f, CrossFadeAnimatorKey("Show"));

    // A seek backwards restores only the parameters and the first layer's state. So keys at 0 set the second layer's
    // weight and state.
    track.At(0, LayerWeightAnimatorKey(1, 0, 0));
    CrossFadeAnimatorKey wave("Wave");
    wave.layer = 1;
    wave.transitionDuration = 0;
    track.At(0, wave);
    // The wave set up at 0 shows only while its layer has weight, roughly from 2 to 4.
    track.At(2, LayerWeightAnimatorKey(1, 1, 0.4f));
    track.At(4, LayerWeightAnimatorKey(1, 0, 0.4f));

    // A key sets at once how much the head turns to a point, or how much a foot is drawn to its goal. Many keys in a
    // row make these weights grow and fade smoothly.
    const auto grow = [](float time, float from, float to) {
        return Math::SmoothStep(0, 1, (time - from) / (to - from));
    };
    constexpr float Beat = 0.05f;
    // The weight rises from 1.5 to 2.1 and falls from 6.2 to 6.9; at 1.8 it is 0.5 * (1 - 0) =
    // 0.5. Running on to 7 makes sure that the last keys have weight 0 and let go of the head.
    for (float time = 0; time < Touchdown + 0.5f; time += Beat) {
        const float weight =
            grow(time, Approach, Approach + 0.6f) * (1 - grow(time, Touchdown - 0.3f, Touchdown + 0.4f));
        const Vector3 drone(FlightX.at(time), FlightY.at(time) + 1, FlightZ.at(time));
        LookAtAnimatorKey look(drone, weight);
        look.headWeight = 1;
        look.bodyWeight = 0.3f;
        look.clampWeight = 0.6f;
        track.At(time, look);
    }
    // Read once while writing, so the foot's goal does not follow if the officer is turned later.
    const float heading = cast_.officer->place().eulerAngles().y;
    // Starts one beat early for a first key with weight 0 and runs past 7.7, where the weight
    // reaches 1. The foot then stays on the step until the sequence starts again.
    for (float time = Cheer - Beat; time < Cheer + 0.6f; time += Beat) {
        const float weight = grow(time, Cheer, Cheer + 0.5f);
        track.At(time, IkPositionAnimatorKey(LimbName::LeftFoot, cast_.stepPlace, weight));
        track.At(time, IkRotationAnimatorKey(LimbName::LeftFoot, {0, heading - 10, 0}, weight));
    }
    // Releases the foot at the start of a round. Without these keys the weight of 1 from the round
    // before would remain.
    track.At(0, IkPositionAnimatorKey(LimbName::LeftFoot, cast_.stepPlace, 0));
    track.At(0, IkRotationAnimatorKey(LimbName::LeftFoot, {}, 0));
    Note("Animator", "officer's states and goals", track);
}

// Writes no lane, because the track is still empty here. Callers add their keys first and then
// call Note.
SoundTrack& Writer::AddSounds(const char* what, SoundSource* source) {
    auto& track = stage.MakeChild(what).Add<SoundTrack>();
    track.source = source;
    return track;
}

void Writer::WriteSounds() {
    SoundTrack& speech = AddSounds("Speech", cast_.voice);
    speech.category = SoundCategory::Voice;
    speech.At(Speech, SoundKey(SpeechClip()));
    Note("Sound", "speech, with subtitles", speech);

    SoundTrack& rotor = AddSounds("Rotor", cast_.rotor);
    rotor.At(Approach, SoundKey(Sounds::Of("Engine/Drone"), 0.5f, true));
    // A key without a clip marks the end of the rotors at 7.1, shortly after touchdown.
    rotor.At(Touchdown + 0.6f, SoundKey(nullptr));
    Note("Sound", "rotors, until nothing follows", rotor);

    SoundTrack& effects = AddSounds("Effects", cast_.effects);
    // Lets a beep ring on when the next one starts.
    effects.playOneShot = true;
    // Gives six beeps, from 1 to 3.5. The step of 0.5 adds up without rounding, and the limit lies
    // well between 3.5 and 4.
    for (float time = 1; time < 3.6f; time += 0.5f) effects.At(time, SoundKey(Sounds::Of("Machine/Beep"), 0.5f));
    Note("Sound", "beeps, over one another", effects);
}

void Writer::WriteLanding() {
    auto& track = stage.MakeChild("Events").Add<EventTrack>();
    // The dust stays on after the landing, so each round has to switch it off again near its
    // start.
    track.At(0.05f, ToggleObject({cast_.dust}, false));
    track.At(Touchdown - 0.1f, ToggleObject({cast_.dust}));
    track.At(Touchdown - 0.1f, Sequence::CameraShake(cast_.dust, {.duration = 0.4f}));
    track.At(Touchdown - 0.1f, PlayAudio(cast_.effects, Sounds::Of("Machine/Landing")));
    Note("Event", "dust, shock and thud", track);
}

} // namespace

Script Write(const Cast& cast) {
    Writer writer(cast);
    writer.WriteProperties();
    writer.WriteGuard();
    writer.WriteOfficer();
    writer.WriteSounds();
    writer.WriteLanding();
    // The player sits on the parent of the track objects made above.
    auto& matinee = writer.stage.Add<Matinee>();
    matinee.endTime = End;
    matinee.loop = true;
    return {&matinee, std::move(writer.lanes)};
}

AudioSubtitle& MakeSubtitles() {
    const Ref<Dictionary> titles = Assets::Create<Dictionary>();
    // The titles are names of texts, not the texts themselves. Timeline::ShowSubtitles supplies
    // the translations.
    AudioClipSubtitle speech{SpeechClip(), {}};
    for (const Line& line : Lines) speech.titles.push_back({line.time, line.duration, line.title});
    titles->SetSubtitles({speech});
    Object& object = Object::Make("Subtitles");
    // The renderer has to be on the same object as the subtitles, since the timeline finds it
    // through them.
    object.Add<SubRendererOnGUI>().fontSizeFactor = 0.13f;
    auto& subtitles = object.Add<AudioSubtitle>();
    subtitles.dictionaries = {titles};
    return subtitles;
}

} // namespace Olvex::Content::Delivery
