#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/fields.h"
#include "engine/core/shared.h"
#include "engine/render/shader.h"
#include "engine/resources/asset.h"

namespace engine {

class Texture;

// Values for a shader by name. On its own it is the property block of one renderer. These names shape and
// colour any sprite, without a shader of its own:
//   "_AdditionalColour", "_Color2"   light added to the picture; black adds none
//   "_Multiply"                      how much of the picture shows, 0 to 1
//   "_Skew", "_HSkew"                how far the top leans to the right, in heights of the picture
//   "_WindK", "_WindPhase"           how much it sways in the wind, and when
//   "_Rotation"                      turns it about its pivot, in half turns
//   "_MainTex"                       a texture in place of the picture's own
class Parameters {
public:
    void SetFloat(std::string_view name, float value) { Set(name, glm::vec4(value)); }
    void SetColor(std::string_view name, const Color& value) {
        Set(name, {value.r, value.g, value.b, value.a});
    }
    void SetTexture(std::string_view name, Shared<Texture> texture);

    // What was set, or 0, white and none.
    float GetFloat(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    Shared<Texture> GetTexture(std::string_view name) const;

    // Sets all values that the other has.
    void TakeOver(const Parameters& other);
    void Clear();

    // What the names above say, ready for drawing.
    struct Shape {
        glm::vec3 add{0};
        float multiply = 1;
        float skew = 0;
        float wind = 0;
        float wind_phase = 0;
        float rotation = 0;
        const Texture* texture = nullptr;  // in place of the picture's own
        bool plain = true;                 // nothing of the above is set
    };
    const Shape& shape() const;

    struct Value {
        std::string name;
        glm::vec4 number{0};
        Shared<Texture> texture;
    };
    const std::vector<Value>& values() const { return values_; }

private:
    void Set(std::string_view name, const glm::vec4& value);
    const Value* Find(std::string_view name) const;
    Value& Make(std::string_view name);

    std::vector<Value> values_;
    mutable Shape shape_;
    mutable bool shape_known_ = true;
};

// How a picture joins what is behind it.
enum class Blend {
    Cover,    // hides it
    Replace,  // the same for pictures that let nothing through, which costs less
    Glow,     // adds its own light
    Light     // lights it up, as a lamp does: what is black stays black
};
ENUM(Blend, Cover, Replace, Glow, Light);

// How a sprite or mesh is drawn. One is shared by all that use it, so a change shows on all of them; a
// renderer can ask for its own copy. Content keeps them in content/materials, with the values for the shader
// among the fields: "_Multiply": 0.5.
class Material : public Asset, public Parameters {
public:
    Shared<Shader> shader;  // none: the ordinary one
    bool lit = true;        // takes on the ambient colour
    Blend blend = Blend::Cover;
    // For large veils without any detail, such as fog: they are drawn with a sixteenth of the pixels and
    // stretched. Not for what lights up.
    bool coarse = false;

    // The one of every sprite that has no other.
    static const Shared<Material>& Default();

    FIELDS(Material, shader, lit, blend, coarse)
};

}  // namespace engine
