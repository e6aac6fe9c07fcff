/*
 * Builds one GLSL program from pieces of text and then feeds it its uniforms. The constructor
 * turns the kind of drawing, the shader and the flags into #define lines, puts them before the
 * shared text, compiles both stages and looks up the uniforms. Matrices come from a texture,
 * indexed by instance and bone, or from three uniform rows in a `single` program. The setters
 * write into whichever program is current, so Begin has to come before them.
 */
#include "engine/drawing/GlProgram.h"

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/drawing/GlTextures.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

namespace {

// The View block must match GlProgram::View byte for byte, so a field added to one has to be added
// to the other. A light with a range fades by the square of its nearness: range 10 and distance 5
// give 0.5 * 0.5 = 0.25. Its cone softens over the first fifth between edge and axis, so an edge
// cosine of 0.5 gives full strength from 0.6. Fog that begins at 20 with a factor of 0.1 hides
// half at a distance of 25.
constexpr const char* Common = R"(
precision highp float;
precision highp int;
precision highp sampler2D;
precision highp sampler2DShadow;

struct Light {
    vec4 position;
    vec4 direction;
    vec4 color;
};
layout(std140, row_major) uniform View {
    mat4 toScreen;
    mat4 toShadow;
    vec4 eye;
    vec4 ambient;
    vec4 groundLight;
    vec4 fogColor;
    vec4 fog;
    int lightCount;
    int pixelLightCount;
    Light lights[8];
};

vec3 LightFrom(Light light, vec3 position, vec3 normal, out vec3 towards) {
    float strength = 1.0;
    towards = -light.direction.xyz;
    if (light.position.w > 0.0) {
        vec3 way = light.position.xyz - position;
        float distance = length(way);
        towards = way / max(distance, 0.0001);
        float nearness = max(1.0 - distance / light.position.w, 0.0);
        float edge = light.direction.w;
        strength = nearness * nearness * smoothstep(edge, mix(edge, 1.0, 0.2), -dot(towards, light.direction.xyz));
    }
    return light.color.rgb * strength * max(dot(normal, towards), 0.0);
}

vec3 LightFromAround(vec3 normal) { return mix(groundLight.rgb, ambient.rgb, normal.y * 0.5 + 0.5); }
float Fog(vec3 position) { return clamp((distance(position, eye.xyz) - fog.x) * fog.y, 0.0, 1.0); }
)";

constexpr const char* VertexCode = R"(
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in uvec4 vertexBones;
layout(location = 5) in vec4 vertexWeights;

uniform sampler2D places;
uniform ivec2 place; // x: index of the first matrix, y: matrices for each copy
uniform vec4 onlyPlace[3]; // the rows of the matrix
uniform vec4 mainPart;
uniform vec4 _Color;
uniform vec4 _TintColor;
uniform vec4 _BlendColor;
#ifdef PAINTED
uniform sampler2D _MainTex;
uniform vec4 _DarkestBlend;
uniform vec4 _SpecColor;
#endif

out vec3 spot; // the position in the mesh's own units
out vec3 position;
out vec3 normal;
out vec3 glow;
out vec2 uv;
out vec4 color;
out vec3 sunlight; // light of the sun, which shadows take away
out vec3 inShadow;

mat3x4 PlaceAt(int index) {
    ivec2 at = ivec2(index % 256 * 4, index / 256);
    return mat3x4(texelFetch(places, at, 0), texelFetch(places, at + ivec2(1, 0), 0),
                  texelFetch(places, at + ivec2(2, 0), 0));
}

void main() {
    int first = place.x + gl_InstanceID * place.y;
#if defined(SINGLE)
    mat3x4 toWorld = mat3x4(onlyPlace[0], onlyPlace[1], onlyPlace[2]);
#elif defined(PAINTED)
    mat3x4 toWorld = PlaceAt(first + (place.y > 1 ? int(vertexBones.x) : 0));
#else
    mat3x4 toWorld = PlaceAt(first);
    if (place.y > 1) {
        toWorld = PlaceAt(first + int(vertexBones.x)) * vertexWeights.x;
        for (int i = 1; i < 4; ++i) {
            if (vertexWeights[i] > 0.0) toWorld += PlaceAt(first + int(vertexBones[i])) * vertexWeights[i];
        }
    }
#endif
    spot = vertexPosition;
    position = vec4(vertexPosition, 1) * toWorld;
    vec3 across = cross(toWorld[1].xyz, toWorld[2].xyz);
    normal = normalize(vec3(dot(across, vertexNormal),
                            dot(cross(toWorld[2].xyz, toWorld[0].xyz), vertexNormal),
                            dot(cross(toWorld[0].xyz, toWorld[1].xyz), vertexNormal))) *
             (dot(toWorld[0].xyz, across) < 0.0 ? -1.0 : 1.0);
    uv = vertexUv * mainPart.xy + mainPart.zw;
    color = vertexColor * _Color;
#ifdef PAINTED
    color *= _TintColor;
#ifndef SINGLE
    color *= textureLod(_MainTex, uv, 0.0);
#endif
    color.rgb *= mix(vec3(1), max(_BlendColor.rgb, _DarkestBlend.rgb), _BlendColor.a);
#elif defined(TINTED)
    color *= _TintColor;
    color.rgb *= mix(vec3(1), _BlendColor.rgb, _BlendColor.a);
#endif
    glow = vec3(0);
    sunlight = vec3(0);
    inShadow = (toShadow * vec4(position + normal * 0.035, 1)).xyz; // lifted, so that no surface shades itself
#if defined(LIT) && defined(PAINTED)
    vec3 towards;
    vec3 light = LightFromAround(normal);
#ifndef PLAIN
    // Unused lights are black. The loop has a fixed length since that is much faster in a software renderer.
    for (int i = 1; i < lights.length(); ++i) light += LightFrom(lights[i], position, normal, towards);
#endif
    vec3 sun = LightFrom(lights[0], position, normal, towards);
#ifdef PLAIN
    sunlight = sun * color.rgb;
    color.rgb *= light;
#else
    // A wet surface reflects the sun, and also the sky where it is seen at a slant.
    vec3 sight = normalize(eye.xyz - position);
    float glint = pow(max(dot(normal, normalize(towards + sight)), 0.0), 16.0);
    float slant = 1.0 - abs(dot(normal, sight));
    sunlight = sun * (color.rgb + _SpecColor.rgb * glint);
    color.rgb = color.rgb * light + _SpecColor.rgb * ambient.rgb * (0.4 * slant * slant * slant);
#endif
#elif defined(LIT)
    vec3 towards;
    glow = LightFromAround(normal);
    for (int i = pixelLightCount; i < lightCount; ++i) glow += LightFrom(lights[i], position, normal, towards);
#endif
#if defined(FOGGED) && defined(PAINTED)
    float hidden = Fog(position);
    sunlight *= 1.0 - hidden;
    color.rgb *= 1.0 - hidden;
#ifndef ADDITIVE
    color.rgb += fogColor.rgb * hidden;
#endif
#endif
    gl_Position = toScreen * vec4(position, 1);
#ifdef SKY
    gl_Position.z = gl_Position.w * 0.999999;
#endif
}
)";

// Positions outside the shadow map count as sunlit, or else they would be compared with the depths
// at its border. There is no division by w, so toShadow has to be an affine matrix.
constexpr const char* SunCode = R"(
uniform sampler2DShadow shadows;
in vec3 inShadow;

float Sun() {
#ifdef SHADOWED
    return any(greaterThan(abs(inShadow - 0.5), vec3(0.5))) ? 1.0 : texture(shadows, inShadow);
#else
    return 1.0;
#endif
}
)";

constexpr const char* DepthCode = "void main() {}\n";

constexpr const char* PaintedCode = R"(
in vec4 color;
in vec3 sunlight;
out vec4 shown;

void main() {
    shown = color;
#ifdef LIT
    shown.rgb += sunlight * Sun();
#endif
}
)";

// Shade is only declared here: the code that Compile appends must define it with this signature.
// For the sky a direction becomes longitude and latitude: along z, atan(0, 1) = 0 gives 0.5, the
// middle, and straight up gives 0.5 + 0.5 = 1, the upper edge. The shadow dims the first light
// alone, so the sun has to come first. Shine is added after the multiplication by the surface's
// colour, so dark surfaces can gleam too.
constexpr const char* FragmentCode = R"(
uniform sampler2D _MainTex;
uniform vec4 _SpecColor;
uniform vec4 clip; // left, bottom, right, top

in vec3 spot;
in vec3 position;
in vec3 normal;
in vec3 glow;
in vec2 uv;
in vec4 color;

out vec4 shown;

vec4 Shade(vec2 uv, vec4 color);

void main() {
    vec2 place = uv;
#ifdef SKY
    vec3 sight = normalize(position - eye.xyz);
    place = vec2(atan(sight.x, sight.z) / 6.2831853, asin(clamp(sight.y, -1.0, 1.0)) / 3.1415927) + 0.5;
#endif
    shown = Shade(place, color);
#ifdef CUTOUT
    if (shown.a < 0.5) discard;
#endif
#if defined(CANVAS) && !defined(PLAIN)
    if (any(lessThan(spot.xy, clip.xy)) || any(greaterThan(spot.xy, clip.zw))) discard;
#endif
    vec3 shine = vec3(0);
#ifdef LIT
    vec3 sight = normalize(eye.xyz - position);
    vec3 facing = normalize(normal);
#ifdef TWO_SIDED
    if (dot(facing, sight) < 0.0) facing = -facing;
#endif
    vec3 light = glow;
    float sun = Sun();
    for (int i = 0; i < pixelLightCount; ++i) {
        vec3 towards;
        vec3 added = LightFrom(lights[i], position, facing, towards) * (i == 0 ? sun : 1.0);
        light += added;
        shine += added * pow(max(dot(facing, normalize(towards + sight)), 0.0), 32.0);
    }
    shown.rgb = shown.rgb * light + shine * _SpecColor.rgb;
#endif
#ifdef FOGGED
    float hidden = Fog(position);
#ifdef ADDITIVE
    shown.rgb *= 1.0 - hidden;
#else
    shown.rgb = mix(shown.rgb, fogColor.rgb, hidden);
#endif
#endif
#ifdef SOLID
    shown.a = 1.0;
#endif
}
)";

// The vertex shader has tinted the colour.
constexpr const char* SurfaceCode = R"(
vec4 Shade(vec2 uv, vec4 color) {
#ifdef CANVAS
    const float sharper = -0.6; // shifts the mipmap level so that icons look sharper
#else
    const float sharper = 0.0;
#endif
    return texture(_MainTex, uv, sharper) * color;
}
)";

// The sky's texture shows all directions: its middle lies along z, and its left and right edges meet behind.
constexpr const char* SkyCode = R"(
uniform vec4 _Tint;
uniform float _Exposure;
uniform float _Rotation;

vec4 Shade(vec2 uv, vec4 color) {
    return textureLod(_MainTex, uv + vec2(_Rotation / 360.0, 0), 0.0) * color * _Tint * _Exposure;
}
)";

// Returns the error; empty if it worked.
std::string CompileInto(GLuint program, GLenum stage, const std::string& code) {
    const GLuint shader = glCreateShader(stage);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    // Attached before the result is looked at, so that a shader that failed also belongs to the
    // program and goes with it.
    glAttachShader(program, shader);
    glDeleteShader(shader); // marks it only; it is deleted with the program
    if (compiled) return "";
    char report[2000] = "unknown error";
    glGetShaderInfoLog(shader, sizeof(report), nullptr, report);
    return report;
}

} // namespace

GlProgram::GlProgram(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain, bool single)
    : kind_(kind),
      blend_(shader.blend),
      lit_(shader.lit),
      twoSided_(shader.twoSided),
      painted_(shader.painted),
      fogged_(shader.fogged),
      shadowed_(shadowed),
      plain_(plain),
      single_(single),
      code_(shader.program) {
    const std::string common = kind == DrawList::Kind::Sky ? SkyCode : SurfaceCode;
    // The result of the second attempt is not kept: compiled_ tells whether the first choice of
    // code worked, and stays false when the common code replaces it. code_ keeps the failed text,
    // so IsFor still matches that shader.
    compiled_ = Compile(code_.empty() ? common : code_);
    if (!compiled_ && !code_.empty()) Compile(common);
    FindValues();
}

// Compares everything that the source text depends on. The long text comes last and is reached
// only if all the flags agree.
bool GlProgram::IsFor(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain, bool single) const {
    return kind_ == kind && blend_ == shader.blend && lit_ == shader.lit && twoSided_ == shader.twoSided &&
           painted_ == shader.painted && fogged_ == shader.fogged && shadowed_ == shadowed && plain_ == plain &&
           single_ == single && code_ == shader.program;
}

std::string GlProgram::Switches() const {
    using Kind = DrawList::Kind;
    // Light and fog belong to surfaces, so a canvas whose shader is lit and fogged is still drawn
    // without either. SOLID relies on the order of Shader::Blend: the kinds whose alpha is forced
    // to 1 have to stand before Transparent.
    const bool isSurface = kind_ == Kind::Surface;
    const std::pair<const char*, bool> switches[] = {
        {"SKY", kind_ == Kind::Sky},
        {"CANVAS", kind_ == Kind::Canvas},
        {"FOGGED", isSurface && fogged_},
        {"PAINTED", (isSurface || kind_ == Kind::Shadow) && painted_},
        {"SHADOWED", shadowed_},
        {"PLAIN", plain_},
        {"SINGLE", single_},
        {"LIT", isSurface && lit_},
        {"TWO_SIDED", twoSided_},
        {"CUTOUT", blend_ == Shader::Blend::Cutout},
        {"ADDITIVE", blend_ == Shader::Blend::Additive},
        {"SOLID", (isSurface && blend_ < Shader::Blend::Transparent) || kind_ == Kind::Sky},
    };
    // GLSL wants the version before all other code, so this text has to stay first in both stages.
    std::string code = "#version 300 es\n";
    for (const auto& [name, on] : switches) {
        if (on) code += "#define " + std::string(name) + "\n";
    }
    return code;
}

bool GlProgram::Compile(const std::string& code) {
    // GL ignores a zero, which is what the first attempt passes. The second attempt frees the
    // failed program here, together with its shaders.
    glDeleteProgram(program_);
    program_ = glCreateProgram();
    // With the common surface code the vertex shader also applies _TintColor and _BlendColor;
    // other code receives the colour without them, unless the shader is painted.
    const std::string beginning = Switches() + (code == SurfaceCode ? "#define TINTED\n" : "") + Common;
    std::string error = CompileInto(program_, GL_VERTEX_SHADER, beginning + VertexCode);
    // The numbering restarts so that lines in an error message count from the beginning of the
    // shader's own text.
    std::string rest = FragmentCode + ("#line 1\n" + code);
    // A painted surface gets its colour from the vertex shader, so `code` is left out. The test
    // for shadows comes last and wins: a painted caster writes depths alone.
    if (kind_ == DrawList::Kind::Surface && painted_) rest = PaintedCode;
    if (kind_ == DrawList::Kind::Shadow) rest = DepthCode;
    if (error.empty()) error = CompileInto(program_, GL_FRAGMENT_SHADER, beginning + SunCode + rest);
    if (error.empty()) {
        glLinkProgram(program_);
        GLint linked = 0;
        glGetProgramiv(program_, GL_LINK_STATUS, &linked);
        if (linked) return true;
        char report[2000] = "unknown error";
        glGetProgramInfoLog(program_, sizeof(report), nullptr, report);
        error = report;
    }
    Log::Error("a shader can't be used: " + error);
    return false;
}

void GlProgram::FindValues() {
    glUseProgram(program_);
    glUniformBlockBinding(program_, glGetUniformBlockIndex(program_, "View"), ViewBlock);
    glUniform1i(glGetUniformLocation(program_, "places"), PlacesUnit);
    glUniform1i(glGetUniformLocation(program_, "shadows"), ShadowUnit);
    // A uniform that the compiler left out has the location -1, and GL ignores writes to that.
    // Thus the setters need not ask which switches were on.
    mainPart_ = glGetUniformLocation(program_, "mainPart");
    clip_ = glGetUniformLocation(program_, "clip");
    places_ = glGetUniformLocation(program_, "place");
    onlyPlace_ = glGetUniformLocation(program_, "onlyPlace");
    GLint count = 0;
    glGetProgramiv(program_, GL_ACTIVE_UNIFORMS, &count);
    // Counting begins at the last fixed unit and goes up before each use: the first texture of a
    // material gets unit 2, the next one 3.
    uint32_t unit = ShadowUnit;
    for (GLint i = 0; i < count; ++i) {
        char name[100];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program_, static_cast<GLuint>(i), sizeof(name), nullptr, &size, &type, name);
        if (name[0] != '_') continue;
        const GLint location = glGetUniformLocation(program_, name);
        if (type == GL_SAMPLER_2D) glUniform1i(location, static_cast<GLint>(++unit));
        values_.push_back({name, location, type, unit});
    }
}

void GlProgram::Begin() const { glUseProgram(program_); }

void GlProgram::SetMaterial(const Material& material, const Texture* texture, GlTextures& textures) const {
    // These properties are 1 if the material doesn't set them; all others are 0.
    static const MaterialProperty whole[] = {"_Color", "_TintColor", "_Tint", "_Exposure"};
    for (const Value& each : values_) {
        if (each.type == GL_SAMPLER_2D) {
            const bool replaced = texture && each.property == MaterialProperty::MainTexture;
            textures.Bind(replaced ? texture : material.texture(each.property).get(), each.unit,
                          kind_ == DrawList::Kind::Surface);
            continue;
        }
        Vector4 value = material.vector(each.property);
        // These are factors, so a zero would turn the picture black or transparent. A value that
        // the material sets itself is kept, even a zero.
        if (!material.Has(each.property) && std::ranges::count(whole, each.property)) value = Vector4::One;
        switch (each.type) {
            case GL_FLOAT:
                glUniform1f(each.location, value.x);
                break;
            case GL_FLOAT_VEC2:
                glUniform2f(each.location, value.x, value.y);
                break;
            case GL_FLOAT_VEC3:
                glUniform3f(each.location, value.x, value.y, value.z);
                break;
            default:
                glUniform4f(each.location, value.x, value.y, value.z, value.w);
                break;
        }
    }
    const Vector2 scale = material.textureScale();
    const Vector2 offset = material.textureOffset();
    // The vertex shader multiplies by the first two and adds the last two: with scale 2 and offset
    // 0.5 a coordinate of 0.25 becomes 1.
    glUniform4f(mainPart_, scale.x, scale.y, offset.x, offset.y);
}

void GlProgram::SetClip(const std::optional<Rect>& clip) const {
    constexpr float everywhere = 1e9f;
    // Without a clip the bounds lie so far out that the shader's test passes. They are in the
    // mesh's own units, as they are compared with the position before any matrix.
    const Rect shown = clip.value_or(Rect(-everywhere, -everywhere, 2 * everywhere, 2 * everywhere));
    glUniform4f(clip_, shown.x, shown.y, shown.xMax(), shown.yMax());
}

void GlProgram::SetPlaces(size_t first, size_t countForEach) const {
    // With first = 100 and 20 matrices for each copy, the third copy starts at 100 + 2 * 20 = 140.
    // A count of 1 also makes the vertex shader ignore the bones.
    glUniform2i(places_, static_cast<GLint>(first), static_cast<GLint>(countForEach));
}

void GlProgram::SetOnlyPlace(const Matrix4& place) const {
    // Sends the first twelve floats, so Matrix4 has to store its rows one after the other. The
    // fourth row is left out; the shader's product treats it as 0, 0, 0, 1.
    glUniform4fv(onlyPlace_, 3, reinterpret_cast<const GLfloat*>(&place));
}

} // namespace Engine
