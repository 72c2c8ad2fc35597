#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/batch.h"
#include "engine/render/image.h"
#include "engine/render/renderer.h"
#include "engine/render/texture.h"

namespace engine {

// Puts a map of the editor Tiled below its object: content/maps/NAME.tmj. One tile is one unit of the
// object's space, and the map's top left corner lies on its place.
//
// A tile layer is drawn on the sorting layer of its name. Those of one name that lie on each other are
// painted into one, so that what is flat on the ground costs nothing to draw. Each thing on an
// object layer becomes a copy of the template that its class (or the class of its tile) names, and shows the
// tile's picture unless the template has one of its own; its properties set fields, such as "Sign.text". A
// rectangle, ellipse or polygon gives it a collider of that shape.
class TileMap : public Component {
public:
    std::string file;

    // Makes the objects as soon as the map is named, so that they wake up with the scene.
    void OnAfterDeserialize();

    FIELDS(TileMap, file)
};

// The pictures of the tiles that maps are laid of.
class TileSet : public Asset {
public:
    Image picture;  // of all tiles side by side, with premultiplied colours
    int columns = 0;
    int tile_size = 0;
    std::vector<bool> solid;  // of each tile, whether it hides all that is behind it

    // Of sets whose tiles are pictures of their own, things to place on a map.
    struct Thing {
        std::string template_path;
        std::string sprite;
        glm::vec2 size{0};  // of the picture, in pixels
    };
    std::vector<Thing> things;
    bool stands_on_foot = false;  // the editor holds its things by the middle of their lower edge
};

// A square piece of a tile layer.
class TileRenderer : public Renderer {
public:
    Rect bounds() const override;

    // Shows a square of the texture at a whole place, counted to the right and down. A solid one hides all
    // that is behind it.
    void Add(glm::ivec2 corner, int size, bool solid, glm::ivec2 place);

    Shared<Texture> texture;

protected:
    void Draw(Batch& batch) const override;

private:
    std::vector<Batch::Corner> solid_, clear_;
    Rect area_;

    FIELDS(TileRenderer)
};

}  // namespace engine
