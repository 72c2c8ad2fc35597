#include "engine/render/image_effect.h"

#include <string>

#include "engine/render/batch.h"
#include "engine/render/graphics.h"

namespace engine {
namespace {

// What a strip of colours makes of a colour.
const std::string LOOK = R"(
vec3 Look(sampler2D colors, vec3 seen) {
    float count = float(textureSize(colors, 0).y);
    vec2 place = vec2(seen.r, seen.g) * (count - 1.0) + 0.5;
    float square = seen.b * (count - 1.0);
    float low = floor(square), high = min(low + 1.0, count - 1.0);
    vec2 size = vec2(count * count, count);
    return mix(texture(colors, (place + vec2(low * count, 0.0)) / size).rgb,
               texture(colors, (place + vec2(high * count, 0.0)) / size).rgb, square - low);
}
)";

// One more grading on top of those in `picture`, which is a strip of colours itself.
const std::string ADD_GRADING = LOOK + R"(
uniform sampler2D table;
uniform sampler2D blend_table;
uniform float has_table;
uniform float has_blend_table;
uniform float blend;
void main() {
    vec3 seen = texture(picture, uv).rgb;
    vec3 first = has_table > 0.5 ? Look(table, seen) : seen;
    vec3 second = has_blend_table > 0.5 ? Look(blend_table, seen) : seen;
    color = vec4(mix(first, second, blend), 1.0);
}
)";

const std::string GRADE = LOOK + R"(
uniform sampler2D table;
void main() { color = vec4(Look(table, texture(picture, uv).rgb), 1.0); }
)";

constexpr const char* RAIN = R"(
uniform float fade;
uniform vec4 size;
float Random(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }
float Drops(vec2 at, float scale, float speed) {
    at = vec2(at.x + at.y * 0.12, at.y) * scale;
    float column = floor(at.x);
    float fall = at.y * 0.045 + time * speed + Random(vec2(column, scale)) * 17.0;
    float drop = Random(vec2(column, floor(fall)));
    float tail = fract(fall);
    return step(0.82, drop) * smoothstep(0.55, 1.0, tail) * step(abs(fract(at.x) - 0.5), 0.3);
}
void main() {
    vec4 seen = texture(picture, uv);
    vec2 at = vec2(uv.x, 1.0 - uv.y) * size.xy / size.y * 240.0;
    float rain = 0.5 * Drops(at, 1.0, 2.6) + 0.3 * Drops(at + 31.0, 1.6, 3.3) + 0.2 * Drops(at + 77.0, 2.3, 4.1);
    vec3 wet = mix(seen.rgb, seen.rgb * vec3(0.72, 0.78, 0.9), fade * 0.8);
    color = vec4(wet + vec3(0.55, 0.62, 0.78) * rain * fade * 0.6, 1.0);
}
)";

constexpr const char* GRAIN = R"(
uniform float strength;
void main() {
    vec4 seen = texture(picture, uv);
    float grain = fract(sin(dot(floor(gl_FragCoord.xy / 2.0) + fract(time) * 61.0, vec2(12.9898, 78.233))) * 43758.5453);
    color = vec4(seen.rgb * (1.0 + (grain - 0.5) * 2.0 * strength), 1.0);
}
)";

// A strip of colours in which nothing is changed yet.
const Texture& Neutral() {
    constexpr int COUNT = 32;
    static const Shared<Texture> strip = [] {
        Image image(COUNT * COUNT, COUNT);
        for (int y = 0; y < image.height; ++y) {
            for (int x = 0; x < image.width; ++x) {
                constexpr float MOST = COUNT - 1;
                image.At(x, y) = Color{x % COUNT / MOST, y / MOST, x / COUNT / MOST, 1}.Packed();
            }
        }
        return Shared<Texture>::Make(std::move(image), Texture::Filter::Smooth);
    }();
    return *strip;
}

Shared<Material> WithShader(const char* name, const std::string& source) {
    auto material = Shared<Material>::Make();
    material->shader = Shared<Shader>::Make(name, source);
    return material;
}

}  // namespace

TYPE(ImageEffect, Component);
TYPE(MaterialEffect, ImageEffect);
TYPE(ColorGrading, ImageEffect);
TYPE(ScreenRain, ImageEffect);
TYPE(ScreenGrain, ImageEffect);

void ImageEffect::Fill(Batch& batch, const Texture& picture, const Material& material) {
    const Batch::Corner corners[] = {
        {{-1, -1}, {0, 1}}, {{1, -1}, {1, 1}}, {{1, 1}, {1, 0}}, {{-1, 1}, {0, 0}}};
    batch.Begin(glm::mat4(1));
    batch.Use(&material);
    batch.Draw(picture, corners);
    batch.End();
}

void MaterialEffect::Apply(Batch& batch, const Texture& picture) {
    if (material) SetValues(*material);
    Fill(batch, picture, material ? *material : *Material::Default());
}

void ColorGrading::Apply(Batch& batch, const Texture& picture) {
    ImageEffect* self = this;
    Apply(batch, picture, {&self, 1});
}

void ColorGrading::Apply(Batch& batch, const Texture& picture, std::span<ImageEffect* const> gradings) {
    static const Shared<Material> add = WithShader("gradings", ADD_GRADING);
    static const Shared<Material> grade = WithShader("grading", GRADE);
    static const Shared<Texture> strips[] = {Texture::Canvas(Neutral().width(), Neutral().height()),
                                             Texture::Canvas(Neutral().width(), Neutral().height())};
    const Texture* target = Graphics::target();
    Shared<Texture> colors;
    int next = 0;
    for (ImageEffect* effect : gradings) {
        const auto& grading = *effect->As<ColorGrading>();
        add->SetTexture("table", grading.table);
        add->SetTexture("blend_table", grading.blend_table);
        add->SetFloat("has_table", grading.table ? 1 : 0);
        add->SetFloat("has_blend_table", grading.blend_table ? 1 : 0);
        add->SetFloat("blend", grading.blend);
        Graphics::SetTarget(strips[next].get());
        Fill(batch, colors ? *colors : Neutral(), *add);
        colors = strips[next];
        next = 1 - next;
    }
    Graphics::SetTarget(target);
    grade->SetTexture("table", colors);
    Fill(batch, picture, *grade);
}

void ScreenRain::Apply(Batch& batch, const Texture& picture) {
    static const Shared<Material> rain = WithShader("rain", RAIN);
    rain->SetFloat("fade", fade);
    rain->SetColor("size", {float(picture.width()), float(picture.height()), 0, 0});
    Fill(batch, picture, *rain);
}

void ScreenGrain::Apply(Batch& batch, const Texture& picture) {
    static const Shared<Material> grain = WithShader("grain", GRAIN);
    grain->SetFloat("strength", strength);
    Fill(batch, picture, *grain);
}

}  // namespace engine
