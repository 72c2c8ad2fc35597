#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/asset.h"

namespace engine {

class Parameters;
class Texture;

// A small program for the card that colours pixels, from a file in content/shaders. It is GLSL for phones and
// ends in `void main() { color = … }`. What it may read: `uv` (where in the picture), `tint` (the colour of
// the corners, premultiplied), `world` (where in the world), `picture`, `ambient` and `time`, and what it
// declares itself: a uniform takes the value of the same name from the material. `Chance` gives it a number
// for a place. In an effect, `color` holds the camera's pixel from the start.
class Shader : public Asset {
public:
    Shader(std::string name, std::string source) : source_(std::move(source)) {
        this->name = std::move(name);
    }
    ~Shader() override;

    const std::string& source() const { return source_; }

    // Makes it the one that draws. Answers false, after one line in the log, when it has a fault.
    bool Use() const;

    // For the shader in use; names that it does not have are ignored.
    void Set(const char* name, float value) const;
    void Set(const char* name, const glm::vec4& value) const;
    void Set(const char* name, std::span<const glm::vec4> values) const;
    void Set(const char* name, std::span<const Texture* const> textures) const;
    void Set(const char* name, const glm::mat4& value) const;
    // All values of a material; its textures take the places from 1 on.
    void Set(const Parameters& parameters) const;

private:
    struct Uniform {
        std::string name;
        int place;  // -1: the shader has none of this name
        unsigned type = 0;
    };
    const Uniform& Find(const char* name) const;
    int Place(const char* name) const { return Find(name).place; }

    std::string source_;
    mutable unsigned program_ = 0;
    mutable unsigned session_ = 0;
    mutable std::vector<Uniform> uniforms_;
};

}  // namespace engine
