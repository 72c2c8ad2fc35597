/*
 * Builds a GL program from one shared vertex shader and a fragment source read from content, and
 * hands values to its uniforms. Use() comes first: it compiles once per graphics session and makes
 * the program current, which the Set overloads need, as glUniform writes to the program in use.
 * Each Set finds its uniform by name through Find, which remembers the answers until a new session
 * throws them away.
 */
#include "engine/render/shader.h"

#include <epoxy/gl.h>

#include <glm/gtc/type_ptr.hpp>

#include "engine/core/log.h"
#include "engine/render/graphics.h"
#include "engine/render/material.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

// Corner colours come with plain alpha and are premultiplied here, so red 1 at alpha 0.5 becomes
// 0.5. corner_kind.y sets how much ambient light reaches lit_tint: at 0 it equals tint, at 1 it is
// tint times ambient.
constexpr const char* CORNERS = R"(#version 300 es
uniform mat4 view;
uniform vec4 sizes[16];
uniform vec4 ambient;
layout(location = 0) in vec2 corner_position;
layout(location = 1) in vec2 corner_uv;
layout(location = 2) in vec4 corner_color;
layout(location = 3) in vec4 corner_add;
layout(location = 4) in vec4 corner_kind;
out vec2 uv;
out vec2 pixel;
out vec2 world;
out vec4 tint;
out vec4 lit_tint;
flat out vec4 add;
flat out vec2 pixel_size;
flat out int slot;
void main() {
    gl_Position = view * vec4(corner_position, 0.0, 1.0);
    slot = int(corner_kind.x);
    pixel_size = sizes[slot].zw;
    uv = corner_uv;
    pixel = corner_uv * sizes[slot].xy;
    world = corner_position;
    tint = vec4(corner_color.rgb * corner_color.a, corner_color.a);
    lit_tint = tint * vec4(mix(vec3(1.0), ambient.rgb, corner_kind.y), 1.0);
    add = vec4(corner_add.rgb, -corner_add.a);
}
)";

constexpr const char* OWN_SHADER_START = R"(#version 300 es
precision highp float;
precision highp int;
uniform mediump sampler2D picture;
uniform vec4 ambient;
uniform float time;
in vec2 uv;
in vec2 world;
in mediump vec4 tint;
out mediump vec4 color;
// A number from 0 to 1 for each place, the same on every card.
float Chance(ivec2 place) {
    uint mixed = uint(place.x) * 0x9E3779B1u ^ uint(place.y) * 0x85EBCA77u;
    mixed = (mixed ^ mixed >> 15u) * 0x2C1B3C6Du;
    return float((mixed ^ mixed >> 13u) & 0xFFFFu) / 65536.0;
}
#line 1
)";

GLuint Compile(GLenum kind, const std::string& source, const std::string& name) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (fine) return shader;
    char complaint[2000] = "";
    glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
    LogError("shader ", name, ": ", complaint);
    glDeleteShader(shader);
    return 0;
}

void Bind(const Texture& texture, int unit) {
    // Handle may bind the texture itself, to bring its pixels over.
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture.Handle());
}

Shared<Asset> ReadShader(const ContentFile& file, const RecordType*) {
    const std::vector<std::uint8_t> text = file.Read();
    return Shared<Shader>::Make(file.name, std::string(text.begin(), text.end()));
}

const AssetKind shaders(typeid(Shader), "shaders", ".glsl", ReadShader);

}  // namespace

Shader::~Shader() {
    // GL names count only in the session that made them; in a later one the same number may stand
    // for another program.
    if (program_ && session_ == Graphics::session()) glDeleteProgram(program_);
}

bool Shader::Use() const {
    // session_ is set before compiling, so a shader with a fault is tried and logged once per
    // session, and later calls only answer false.
    if (session_ != Graphics::session()) {
        session_ = Graphics::session();
        program_ = 0;
        uniforms_.clear();
        // A source that begins with #version is taken as a whole fragment shader and must declare
        // its own inputs and uniforms.
        const bool whole = source_.starts_with("#version");
        const GLuint corners = Compile(GL_VERTEX_SHADER, CORNERS, name);
        const GLuint colors = Compile(GL_FRAGMENT_SHADER, whole ? source_ : OWN_SHADER_START + source_, name);
        if (corners && colors) {
            program_ = glCreateProgram();
            glAttachShader(program_, corners);
            glAttachShader(program_, colors);
            glLinkProgram(program_);
            GLint fine = 0;
            glGetProgramiv(program_, GL_LINK_STATUS, &fine);
            if (!fine) {
                char complaint[2000] = "";
                glGetProgramInfoLog(program_, sizeof complaint, nullptr, complaint);
                LogError("shader ", name, ": ", complaint);
                glDeleteProgram(program_);
                program_ = 0;
            }
        }
        // An attached shader lives on until its program is deleted, and GL ignores the 0 of a
        // failed compile.
        glDeleteShader(corners);
        glDeleteShader(colors);
    }
    if (program_) glUseProgram(program_);
    return program_;
}

// Asking the driver takes longer than drawing a picture.
const Shader::Uniform& Shader::Find(const char* name) const {
    for (const Uniform& known : uniforms_) {
        if (known.name == name) return known;
    }
    // A missing name is kept too, with place -1, so the driver is asked once. The reference lasts
    // only until the next new name, since the vector may move its elements.
    Uniform& uniform = uniforms_.emplace_back(name, glGetUniformLocation(program_, name));
    if (uniform.place >= 0) {
        // Set(const Parameters&) needs the type to choose between the float and the vec4 call.
        GLuint index = 0;
        GLint size = 0;
        glGetUniformIndices(program_, 1, &name, &index);
        glGetActiveUniform(program_, index, 0, nullptr, &size, &uniform.type, nullptr);
    }
    return uniform;
}

void Shader::Set(const char* name, float value) const { glUniform1f(Place(name), value); }

void Shader::Set(const char* name, const glm::vec4& value) const {
    glUniform4f(Place(name), value.x, value.y, value.z, value.w);
}

void Shader::Set(const char* name, std::span<const glm::vec4> values) const {
    glUniform4fv(Place(name), values.size(), glm::value_ptr(values[0]));
}

void Shader::Set(const char* name, const glm::mat4& value) const {
    glUniformMatrix4fv(Place(name), 1, GL_FALSE, glm::value_ptr(value));
}

void Shader::Set(const char* name, std::span<const Texture* const> textures) const {
    // Texture i goes to unit i, from 0 on; there is room for 16.
    GLint units[16];
    for (std::size_t i = 0; i < textures.size(); ++i) {
        units[i] = i;
        Bind(*textures[i], i);
    }
    glUniform1iv(Place(name), textures.size(), units);
}

void Shader::Set(const Parameters& parameters) const {
    int unit = 1;
    for (const Parameters::Value& value : parameters.values()) {
        const Uniform& uniform = Find(value.name.c_str());
        // A texture without a uniform takes up no unit: if the first of three has none, the others
        // get units 1 and 2.
        if (uniform.place < 0) continue;
        if (value.texture) {
            Bind(*value.texture, unit);
            glUniform1i(uniform.place, unit++);
        } else if (uniform.type == GL_FLOAT) {
            glUniform1f(uniform.place, value.number.x);
        } else if (uniform.type == GL_FLOAT_VEC4) {
            glUniform4fv(uniform.place, 1, glm::value_ptr(value.number));
        }
    }
}

}  // namespace engine
