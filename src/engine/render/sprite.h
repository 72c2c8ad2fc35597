#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/texture.h"
#include "engine/resources/asset.h"

namespace engine {

// A picture of the game: a part of a texture with its size and the point by which it is placed. Sprites are
// made from the PNG files below content/sprites and found by name alone, whatever their folder, in capitals
// or not: Resources::Load<Sprite>("bench").
class Sprite : public Asset {
public:
    // Pixels of a picture in one unit of space, which is one cell of the world.
    static constexpr float PIXELS_PER_UNIT = 32;

    Sprite(std::string name, Shared<Texture> texture, glm::ivec2 corner, glm::ivec2 size);

    // Stable as long as the game runs.
    int instance_id() const { return id_; }

    const Texture& texture() const { return *texture_; }
    const Shared<Texture>& shared_texture() const { return texture_; }

    // Width and height in pixels, as drawn.
    glm::ivec2 size() const { return size_; }

    // Left, top, right and bottom in the texture, 0 to 1.
    const glm::vec4& uv() const { return uv_; }

    // The point that lies on the object's position, from the bottom left of the picture, in pixels.
    glm::vec2 pivot;

    // Widths of the left, bottom, right and top borders that keep their size when the picture is stretched.
    glm::ivec4 border{0};

private:
    Shared<Texture> texture_;
    glm::ivec2 size_;
    glm::vec4 uv_;
    int id_;
};

// What a folder of pictures says about them, in a JSON file of its name beside it. The pivot lies at a share
// of the width and height.
struct SpriteSettings {
    std::string name;  // of the picture; with a * at the end, of all that begin so
    glm::vec2 pivot{0.5f, 0};
    std::vector<std::int32_t> border;  // left, bottom, right, top
    FIELDS(SpriteSettings, name, pivot, border)
};

// The pictures of one folder.
class SpriteAtlas : public Asset {
public:
    std::vector<Shared<Sprite>> sprites;
    glm::vec2 pivot{0.5f, 0};  // of all without settings of their own
    std::vector<SpriteSettings> settings;
    FIELDS(SpriteAtlas, pivot, settings)
};

// The pages that the pictures lie on. Each is read when something on it is drawn for the first time, or ahead
// of that by its Handle().
std::vector<Shared<Texture>> SpritePages();

// Packs the pictures if one has changed, as the build does ahead of the first start.
void PackSprites();

}  // namespace engine
