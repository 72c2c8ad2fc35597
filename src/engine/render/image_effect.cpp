#include "engine/render/image_effect.h"

#include <map>
#include <string>
#include <vector>

#include "engine/core/guard.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/render/batch.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// What a strip of so many squares makes of a colour.
const std::string LOOK = R"(
vec3 Look(sampler2D colors, float count, vec3 seen) {
    vec3 place = seen * (count - 1.0);
    float square = floor(place.b);
    vec2 at = (place.rg + vec2(square * count + 0.5, 0.5)) / vec2(count * count, count);
    return mix(textureLod(colors, at, 0.0).rgb, textureLod(colors, at + vec2(1.0 / count, 0.0), 0.0).rgb,
               place.b - square);
}
)";
constexpr int SQUARES = 32;  // of the strip that all gradings are gathered in

// One more grading on top of those in `picture`, which is a strip of colours itself.
const std::string ADD_GRADING = LOOK + R"(
uniform sampler2D table;
uniform sampler2D blend_table;
uniform float has_table;
uniform float has_blend_table;
uniform float blend;
void main() {
    vec3 seen = texture(picture, uv).rgb;
    vec3 first = has_table > 0.5 ? Look(table, float(textureSize(table, 0).y), seen) : seen;
    vec3 second = has_blend_table > 0.5 ? Look(blend_table, float(textureSize(blend_table, 0).y), seen) : seen;
    color = vec4(mix(first, second, blend), 1.0);
}
)";

const std::string GRADE =
    Join(LOOK, "uniform sampler2D table;\n", "void main() { color.rgb = Look(table, float(", SQUARES,
         "), min(color.rgb, 1.0)); }\n");

constexpr const char* RAIN = R"(
uniform float fade;
float Drops(vec2 at, float scale, float speed) {
    at = vec2(at.x + at.y * 0.12, at.y) * scale;
    float column = floor(at.x);
    float fall = at.y * 0.045 + time * speed + Chance(ivec2(column, scale * 10.0)) * 17.0;
    float drop = Chance(ivec2(column, floor(fall)));
    float tail = fract(fall);
    return step(0.82, drop) * smoothstep(0.55, 1.0, tail) * step(abs(fract(at.x) - 0.5), 0.3);
}
void main() {
    vec2 size = vec2(textureSize(picture, 0));
    vec2 at = vec2(uv.x, 1.0 - uv.y) * size / size.y * 240.0;
    float rain = 0.5 * Drops(at, 1.0, 2.6) + 0.3 * Drops(at + 31.0, 1.6, 3.3) + 0.2 * Drops(at + 77.0, 2.3, 4.1);
    vec3 wet = mix(color.rgb, color.rgb * vec3(0.72, 0.78, 0.9), fade * 0.8);
    color.rgb = wet + vec3(0.55, 0.62, 0.78) * rain * fade * 0.6;
}
)";

constexpr const char* GRAIN = R"(
uniform float strength;
void main() {
    float grain = Chance(ivec2(gl_FragCoord.xy) / 2 + int(time * 60.0) * ivec2(977, 1451));
    color.rgb *= 1.0 + (grain - 0.5) * 2.0 * strength;
}
)";

// A strip of colours in which nothing is changed yet.
const Texture& Neutral() {
    static const Shared<Texture> strip = [] {
        Image image(SQUARES * SQUARES, SQUARES);
        for (int y = 0; y < image.height; ++y) {
            for (int x = 0; x < image.width; ++x) {
                constexpr float MOST = SQUARES - 1;
                image.At(x, y) = Color{x % SQUARES / MOST, y / MOST, x / SQUARES / MOST, 1}.Packed();
            }
        }
        return Shared<Texture>::Make(std::move(image), Texture::Filter::Smooth);
    }();
    return *strip;
}

Shared<Material> WithShader(const std::string& name, const std::string& source) {
    auto material = Shared<Material>::Make();
    material->shader = Shared<Shader>::Make(name, source);
    return material;
}

// What one grading does, in steps as fine as can be seen.
struct Grading {
    Shared<Texture> table, blend_table;
    float blend;

    explicit Grading(const ColorGrading& effect)
        : table(effect.table), blend_table(effect.blend_table), blend(RoundEven(effect.blend * 255) / 255) {}
    bool operator==(const Grading&) const = default;
};

// One strip that does what these do one after the other.
Shared<Texture> DrawStrip(Batch& batch, const std::vector<Grading>& gradings) {
    static const Shared<Material> add = WithShader("gradings", ADD_GRADING);
    static const Shared<Texture> strips[] = {Texture::Canvas(Neutral().width(), Neutral().height()),
                                             Texture::Canvas(Neutral().width(), Neutral().height())};
    Shared<Texture> colors;
    for (const Grading& grading : gradings) {
        add->SetTexture("table", grading.table);
        add->SetTexture("blend_table", grading.blend_table);
        add->SetFloat("has_table", grading.table ? 1 : 0);
        add->SetFloat("has_blend_table", grading.blend_table ? 1 : 0);
        add->SetFloat("blend", grading.blend);
        const Shared<Texture>& next = strips[colors == strips[0]];
        Graphics::SetTarget(next.get());
        batch.Begin(glm::mat4(1));
        batch.Fill(colors ? *colors : Neutral(), *add, true);
        batch.End();
        colors = next;
    }
    return colors;
}

const Material& GradeBy(Batch& batch, const std::vector<Grading>& gradings) {
    static const Shared<Material> grade = WithShader("grading", GRADE);
    static std::vector<Grading> in_strip;
    static unsigned session = 0;
    if (gradings != in_strip || session != Graphics::session()) {
        in_strip = gradings;
        session = Graphics::session();
        grade->SetTexture("table", DrawStrip(batch, gradings));
    }
    return *grade;
}

// A material whose shader reads the picture and then calls theirs in turn.
const Material& InOneShader(const std::vector<const Material*>& steps) {
    std::string name, source, calls;
    for (std::size_t i = 0; i < steps.size(); ++i) {
        name += Join(i ? " + " : "", steps[i]->shader->name);
        source += Join("#define main Step", i, "\n", steps[i]->shader->source(), "\n#undef main\n");
        calls += Join("Step", i, "(); ");
    }
    source += Join("void main() { color = texture(picture, uv); ", calls, "}\n");

    static std::map<std::string, Shared<Material>> by_source;
    Shared<Material>& all = by_source[source];
    if (!all) all = WithShader(name, source);
    for (const Material* step : steps) all->TakeOver(*step);
    return *all;
}

}  // namespace

TYPE(ImageEffect, Component);
TYPE(MaterialEffect, ImageEffect);
TYPE(ColorGrading, ImageEffect);
TYPE(ScreenRain, ImageEffect);
TYPE(ScreenGrain, ImageEffect);

const Material* ImageEffect::Joined(const SceneObject& camera, Batch& batch) {
    std::vector<const Material*> steps;
    std::vector<Grading> gradings;
    for (ImageEffect* effect : camera.GetComponents<ImageEffect>()) {
        if (!effect->active()) continue;
        const auto* grading = effect->As<ColorGrading>();
        if (grading && grading->changes_anything()) gradings.emplace_back(*grading);
        Guarded("image effect", [&] {
            if (const Material* step = effect->Prepare(); step && step->shader) steps.push_back(step);
        });
    }
    if (!gradings.empty()) steps.push_back(&GradeBy(batch, gradings));
    return steps.empty() ? nullptr : &InOneShader(steps);
}

const Material* MaterialEffect::Prepare() {
    if (material) SetValues(*material);
    return material.get();
}

const Material* ScreenRain::Prepare() {
    static const Shared<Material> rain = WithShader("rain", RAIN);
    rain->SetFloat("fade", fade);
    return rain.get();
}

const Material* ScreenGrain::Prepare() {
    static const Shared<Material> grain = WithShader("grain", GRAIN);
    grain->SetFloat("strength", strength);
    return grain.get();
}

}  // namespace engine
