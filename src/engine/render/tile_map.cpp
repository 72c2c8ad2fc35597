/*
 * Turns a map saved by Tiled into scene objects: square pieces that draw its tile layers, and
 * objects for the things placed on its object layers. TileMap starts a MapReader, which loads the
 * tile sets first, since tile numbers mean nothing without them, and then walks the layers. Tile
 * layers are built at once, while things go through SceneReader::Later, with Connect as the last
 * step. The tiles of a cell are merged into a pile, and a texture paints the different piles when
 * its rows are asked for. TileRenderer keeps corners in its object's space and moves them into the
 * world at each draw.
 */
#include "engine/render/tile_map.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <numbers>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/polygon_collider.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

using Json = JsonReader::Json;

// Tiled keeps the flips of a tile in the top bits of its number: 0x80000005 is tile 5, mirrored
// from left to right.
constexpr std::uint32_t MIRRORED_X = 0x80000000, MIRRORED_Y = 0x40000000, TURNED = 0x20000000;
// One bit wider than the three flags above. It has to come off too, or the number left would lie
// far beyond any set.
constexpr std::uint32_t FLAGS = 0xf0000000;
constexpr int PIECE = 16;  // tiles a side that are seen or left out together
// Keeps width times height of a layer at 16,777,216 or less, which fits an int.
constexpr int WIDEST = 4096;
// Bounds what ReadTileSet allocates, whatever count or id a file gives.
constexpr std::uint32_t MOST_TILES = 100000;

// What stands a cell further back lies so much deeper, and what stands further right a little.
constexpr float DEPTH_OF_ROW = 20, DEPTH_OF_COLUMN = 0.02f;

// What is seen of a pixel through one that lies on it.
std::uint32_t Over(std::uint32_t top, std::uint32_t below) {
    // Works on premultiplied colours with the opacity in the top byte. Under a top opacity of 128,
    // 127 parts of 255 come through, so a channel of 200 below adds 99. As a premultiplied channel
    // is no greater than its opacity, the sum stays within 255 and doesn't spill into the next
    // channel.
    const std::uint32_t let_through = 255 - (top >> 24);
    std::uint32_t seen = top;
    for (int channel = 0; channel < 32; channel += 8)
        seen += (below >> channel & 0xff) * let_through / 255 << channel;
    return seen;
}

// Takes each tile as solid until one pixel of it isn't fully opaque. With tiles of 16 in 8
// columns, pixel (20, 35) belongs to tile 35 / 16 * 8 + 20 / 16 = 17. A strip at the right or
// lower edge that is too narrow for a tile isn't read.
std::vector<bool> SolidTiles(const Image& picture, int size, int columns, int rows) {
    std::vector<bool> solid(std::size_t(columns) * rows, true);
    for (int y = 0; y < rows * size; ++y) {
        for (int x = 0; x < columns * size; ++x) {
            if (picture.At(x, y) >> 24 != 0xff) solid[y / size * columns + x / size] = false;
        }
    }
    return solid;
}

// A tile of a set, which may be mirrored or turned.
struct Tile {
    // Null in what TileOf returns for an empty cell or an unknown number.
    Shared<TileSet> set;
    // Counted from 0 within the set, row by row, unlike the numbers in a map.
    int number;
    // Still in their top bits, to be tested with the masks above.
    std::uint32_t flags;
};
// Those that lie on each other in one cell.
using Pile = std::vector<Tile>;

// A layer is drawn from a picture of its own, which holds each of its different piles once.
constexpr int COLUMNS = 32;

// Around each pile lies a border that repeats its own, so that neighbours never show.
glm::ivec2 CornerOf(int pile, int size) {
    // With tiles of 16 a step is 18: pile 33 stands in column 1 of row 1, so its corner is (19,
    // 19), just inside the border.
    return glm::ivec2(pile % COLUMNS, pile / COLUMNS) * (size + 2) + 1;
}

// Blends one row of a tile over what `pixels` holds, size + 2 pixels long with the border at both
// ends. The caller has to keep `row` within 0 and size - 1; x is clamped here.
void Lay(const Tile& tile, int size, int row, std::uint32_t* pixels) {
    const TileSet& set = *tile.set;
    const glm::ivec2 corner =
        glm::ivec2(tile.number % set.columns, tile.number / set.columns) * set.tile_size;
    for (int x = -1; x <= size; ++x, ++pixels) {
        // Takes the nearest pixel when the set's tiles differ in size from the map's: from 32 down
        // to 16, x = 5 reads 10.
        glm::ivec2 from = glm::ivec2(std::clamp(x, 0, size - 1), row) * set.tile_size / size;
        // This goes from the painted pixel back to the one in the set, so the flips are undone in
        // reverse: Tiled turns first and mirrors after. Swapping before mirroring would spoil
        // tiles that are turned and mirrored on one side.
        if (tile.flags & MIRRORED_X) from.x = set.tile_size - 1 - from.x;
        if (tile.flags & MIRRORED_Y) from.y = set.tile_size - 1 - from.y;
        if (tile.flags & TURNED) std::swap(from.x, from.y);
        *pixels = Over(set.picture.At(corner.x + from.x, corner.y + from.y), *pixels);
    }
}

// Rows are counted in the whole picture, and a request may begin or end in the middle of a pile.
Image PaintRows(const std::vector<Pile>& piles, int size, int first, int count) {
    const int step = size + 2;
    Image picture(COLUMNS * step, count);
    for (int y = 0; y < count; ++y) {
        // With tiles of 16, rows 0 and 1 of a step both give 0, and rows 16 and 17 both give 15,
        // which makes the upper and lower border.
        const int row = std::clamp((first + y) % step - 1, 0, size - 1);
        for (int column = 0; column < COLUMNS; ++column) {
            const std::size_t pile = std::size_t((first + y) / step) * COLUMNS + column;
            // The last line of piles need not be full.
            if (pile >= piles.size()) break;
            // From the lowest tile up, as each is blended over those before it.
            for (const Tile& tile : piles[pile]) Lay(tile, size, row, &picture.At(column * step, y));
        }
    }
    return picture;
}

// The result points into `files`, so the caller has to keep that list for as long as it uses the
// file. Null when no path matches.
const ContentFile* FindFile(const std::vector<ContentFile>& files, const std::string& path) {
    const auto file = std::ranges::find(files, path, &ContentFile::path);
    return file == files.end() ? nullptr : &*file;
}

// A whole number from 0 on, whatever number stands there.
std::uint32_t Whole(const Json& from, const char* name, std::uint32_t otherwise = 0) {
    // A double holds any 32-bit number exactly, flags included, and lets -5 become 0 and 2.7
    // become 2 instead of wrapping. A value that is no number throws a Json exception.
    return static_cast<std::uint32_t>(std::clamp<double>(from.value<double>(name, otherwise), 0, UINT32_MAX));
}

// Reads a part of a file; one with a value of the wrong kind is left out, and the rest goes on.
template <class F>
void ReadPart(SceneReader& reader, const std::string& place, F&& read) {
    // Catches JSON errors alone; others go on to the caller. What `read` did before the error
    // stays done.
    try {
        read();
    } catch (const Json::exception& error) {
        // The library's messages begin with a tag such as [json.exception.type_error.302], which
        // is cut off here.
        const std::string_view reason = error.what();
        reader.Report(place, reason.substr(reason.find("] ") + 2));
    }
}

// Null when the file can't be parsed or names a picture that can't be cut into tiles. A set that
// names none comes back with an empty `solid`, by which TileOf knows that it has nothing to paint.
Shared<Asset> ReadTileSet(const ContentFile& file, const RecordType*) {
    SceneReader reader(file);
    Json json;
    if (!reader.Parse(json)) return nullptr;
    auto set = Shared<TileSet>::Make();
    set->tile_size = static_cast<int>(Whole(json, "tilewidth"));
    set->things.resize(std::min(Whole(json, "tilecount"), MOST_TILES));
    const Json tiles = json.value("tiles", Json::array());
    for (std::size_t i = 0; i < tiles.size(); ++i) {
        ReadPart(reader, Join("tiles/", i), [&] {
            const Json& tile = tiles[i];
            const std::size_t id = std::min(Whole(tile, "id"), MOST_TILES);
            // Ids may have gaps and run past the count, so the list grows to fit; the entries
            // between stay empty Things.
            if (id >= set->things.size()) set->things.resize(id + 1);
            // A sprite goes by its bare file name: "../trees/oak.png" becomes "oak".
            set->things[id] = {tile.value("type", tile.value("class", "")),
                               std::filesystem::path(tile.value("image", "")).stem().string(),
                               {tile.value("imagewidth", 0.0f), tile.value("imageheight", 0.0f)}};
        });
    }
    const std::string alignment = json.value("objectalignment", "bottomleft");
    set->stands_on_foot = alignment == "bottom";
    // A set with another alignment is reported but still used, and its things are placed as if
    // held by "bottomleft".
    if (!alignment.starts_with("bottom") || alignment == "bottomright") {
        reader.Report("objectalignment", "things are held by \"bottom\" or \"bottomleft\"");
    }
    // A set without a picture of its own only holds things to place.
    if (!json.contains("image")) return set;
    const std::string picture = "maps/" + json.value("image", "");
    const std::vector<ContentFile> files = Resources::Files("maps");
    const ContentFile* picture_file = FindFile(files, picture);
    Image image = picture_file ? DecodeImage(picture_file->Read()) : Image();
    const int size = set->tile_size;
    // At least one whole tile has to fit, and the size must be above 0 before it divides below.
    if (!image || size <= 0 || image.width < size || image.height < size) {
        reader.Report("image", Join("content/", picture, " is no picture of tiles"));
        return nullptr;
    }
    // Over counts on premultiplied colours when piles are painted.
    image.Premultiply();
    set->columns = image.width / size;
    // Has to come before the picture is moved away.
    set->solid = SolidTiles(image, size, set->columns, image.height / size);
    set->picture = std::move(image);
    return set;
}

const AssetKind tile_sets(typeid(TileSet), "maps", ".tsj", ReadTileSet);

// Reads one map into objects, thing by thing.
class MapReader : public std::enable_shared_from_this<MapReader> {
public:
    // Has to be made with make_shared, because Later calls shared_from_this. The reader is built
    // from the member, not from the caller's file, which may be gone when the later steps run.
    MapReader(const ContentFile& file, SceneObject& holder) : file_(file), reader_(file_), holder_(holder) {}

    void Read() {
        if (reader_.Parse(map_)) ReadPart(reader_, "", [&] { ReadMap(map_); });
        // Put off as well, so that it comes after the things that ReadMap has put off, whether
        // steps are collected or run at once.
        Later("", [this] { reader_.Connect(); });
    }

private:
    struct Set {
        // The map's number for tile 0 of this set.
        std::uint32_t first;
        // Null when it couldn't be loaded; SetOf passes over it.
        Shared<TileSet> set;
    };

    void ReadMap(const Json& map) {
        for (const Json& set : map.value("tilesets", Json::array())) {
            std::string name = set.value("source", "");
            name = name.substr(0, name.rfind('.'));
            sets_.push_back({Whole(set, "firstgid", 1), Resources::Load<TileSet>(name)});
            if (!sets_.back().set) reader_.Report("tilesets", Join("there is no tile set \"", name, "\""));
        }
        // At least 1, because Cells divides by it.
        tile_size_ = std::max(1, static_cast<int>(Whole(map, "tilewidth", 32)));
        ReadLayers(map, holder_, "layers");
    }

    template <class F>
    void Later(const std::string& place, F read) {
        // The step holds the reader, and with it the JSON and the sets, until it has run. ReadPart
        // is inside the step, since an error there comes long after ReadMap has returned.
        SceneReader::Later(
            [self = shared_from_this(), place, read] { ReadPart(self->reader_, place, read); });
    }

    // Returns a reference into `owner` rather than a copy, so that steps put off can point at its
    // elements. A missing field, or one that is no list, gives the shared empty list.
    static const Json& List(const Json& owner, const char* name) {
        static const Json none = Json::array();
        const auto found = owner.find(name);
        return found != owner.end() && found->is_array() ? *found : none;
    }

    // A place of the editor, whose y goes down, in cells.
    glm::vec2 Cells(const Json& from, const char* x, const char* y) const {
        // With tiles of 32, (64, 48) becomes (2, -1.5). A height read this way comes out negative
        // too.
        return glm::vec2(from.value(x, 0.0f), -from.value(y, 0.0f)) / static_cast<float>(tile_size_);
    }

    void ReadLayers(const Json& owner, SceneObject& parent, const std::string& place) {
        const Json& layers = List(owner, "layers");
        for (std::size_t i = 0; i < layers.size(); ++i) {
            const std::string here = Join(place, "/", i);
            ReadPart(reader_, here, [&] {
                // A layer that lies on the last was already painted by the first of its run, in
                // ReadTiles. Each layer has its own ReadPart, so a bad one doesn't stop those
                // after it.
                if (!LiesOnTheLast(layers, i)) ReadLayer(layers, i, parent, here);
            });
        }
    }

    // Whether it is one more tile layer of the same name.
    static bool LiesOnTheLast(const Json& layers, std::size_t i) {
        // Compares with the layer directly before, so another layer between them breaks the run:
        // Ground, Ground, Walls, Ground gives three groups. Two layers without names count as
        // alike.
        const auto is_like = [&](const char* field, const Json& value) {
            return i > 0 && layers[i - 1].is_object() && layers[i - 1].value(field, Json()) == value;
        };
        return layers[i].value("type", "") == "tilelayer" && is_like("type", "tilelayer") &&
               is_like("name", layers[i].value("name", Json()));
    }

    void ReadLayer(const Json& layers, std::size_t i, SceneObject& parent, const std::string& place) {
        const Json& layer = layers[i];
        const std::string type = layer.value("type", "");
        SceneObject& group = SceneObject::Create(layer.value("name", ""), &parent);
        group.SetLocalPosition({Cells(layer, "offsetx", "offsety"), 0});
        group.SetActive(layer.value("visible", true));
        for (const char* name : {"opacity", "parallaxx", "parallaxy", "tintcolor"}) {
            // A missing field counts as 1. A tint is text and never equals 1, so it is reported
            // wherever it stands.
            if (layer.value(name, Json(1)) != 1)
                reader_.Report(place, Join("the game ignores \"", name, "\""));
        }
        if (type == "tilelayer") {
            ReadTiles(layers, i, group, place);
        } else if (type == "group") {
            ReadLayers(layer, group, place + "/layers");
        } else if (type == "objectgroup") {
            const Json& things = List(layer, "objects");
            for (std::size_t i = 0; i < things.size(); ++i) {
                const std::string here = Join(place, "/objects/", i);
                // `thing` refers into map_, which the step keeps alive. Each thing is a step of
                // its own, so a large map can be spread over many frames.
                Later(here, [this, &thing = things[i], &group, here] { ReadThing(thing, group, here); });
            }
        } else {
            reader_.Report(place, Join("the game ignores a layer of the type \"", type, "\""));
        }
    }

    // Counts on the sets standing in rising order of `first`, and takes the last that starts at or
    // before the number. With sets from 1 and 101, number 100 falls to the first and 101 to the
    // second.
    const Set* SetOf(std::uint32_t number) const {
        const Set* found = nullptr;
        for (const Set& set : sets_) {
            if (set.set && set.first <= number) found = &set;
        }
        return found;
    }

    // Without a set when there is no such tile.
    Tile TileOf(std::uint32_t entry) const {
        // With a set that starts at 101, 0x80000069 is number 105 of the map, so tile 4, mirrored.
        // An entry of 0 finds no set as long as the first one starts at 1.
        const Set* set = SetOf(entry & ~FLAGS);
        const std::uint32_t number = set ? (entry & ~FLAGS) - set->first : 0;
        if (!set || number >= set->set->solid.size()) return {};
        return {set->set, static_cast<int>(number), entry & FLAGS};
    }

    void ReadTiles(const Json& layers, std::size_t first, SceneObject& group, const std::string& place) {
        const Json& layer = layers[first];
        const int width = static_cast<int>(Whole(layer, "width"));
        const int height = static_cast<int>(Whole(layer, "height"));
        // A map without a fixed size keeps its tiles in chunks, which aren't read.
        if (width < 1 || width > WIDEST || height < 1 || height > WIDEST) return ReportTiles(place);
        // What lies on each other in each cell, as the file numbers it.
        std::vector<std::vector<std::uint32_t>> piles(std::size_t(width) * height);
        for (std::size_t i = first; i == first || (i < layers.size() && LiesOnTheLast(layers, i)); ++i) {
            const Json& data = List(layers[i], "data");
            // Layers of one run must have the same number of cells. Compressed data is text, for
            // which List gives an empty list, so it ends here too.
            if (data.size() != piles.size()) return ReportTiles(place);
            // The first layer's own visibility is set on its group, so its tiles go in regardless;
            // a hidden one further up adds nothing.
            for (std::size_t cell = 0;
                 cell < piles.size() && (i == first || layers[i].value("visible", true)); ++cell) {
                const auto entry = data[cell].is_number_unsigned() ? data[cell].get<std::uint32_t>() : 0;
                // Unknown tiles are dropped here, so the code below can use `set` without a check.
                if (TileOf(entry).set) piles[cell].push_back(entry);
            }
        }
        // The key is the whole pile from the bottom up, flags included, so the same tile mirrored
        // is a pile of its own. The value is its index in `different`.
        std::map<std::vector<std::uint32_t>, int> numbers;
        std::vector<Pile> different;
        for (const auto& pile : piles) {
            // The number is taken before the pile is appended, so it matches the place the pile
            // gets.
            if (pile.empty() || !numbers.try_emplace(pile, static_cast<int>(different.size())).second)
                continue;
            Pile& tiles = different.emplace_back();
            for (const std::uint32_t entry : pile) tiles.push_back(TileOf(entry));
        }
        // Rounded up: 33 piles need 2 rows.
        const int rows = (static_cast<int>(different.size()) + COLUMNS - 1) / COLUMNS;
        const glm::ivec2 whole = glm::ivec2(COLUMNS, rows) * (tile_size_ + 2);
        // Holds a copy of the piles, because the texture may ask for rows again long after this
        // method has returned.
        const auto paint = [different, size = tile_size_](int first, int count) {
            return PaintRows(different, size, first, count);
        };
        const auto picture = Shared<Texture>::Make(whole.x, whole.y, paint, Texture::Filter::Smooth);

        const std::string name = layer.value("name", "");
        const SortingLayer sorting_layer = SortingLayer::Named(name);
        // A layer of 40 by 20 tiles makes 3 by 2 pieces; those at the right and lower edge are
        // smaller.
        for (int top = 0; top < height; top += PIECE) {
            for (int left = 0; left < width; left += PIECE) {
                SceneObject& object = SceneObject::Create(Join(name, " ", left, ",", top), &group);
                auto& tiles = object.AddComponent<TileRenderer>();
                tiles.sorting_layer = sorting_layer;
                // Has to be set before Add, which divides by the texture's size.
                tiles.texture = picture;
                for (int y = top; y < std::min(top + PIECE, height); ++y) {
                    for (int x = left; x < std::min(left + PIECE, width); ++x) {
                        const auto& pile = piles[std::size_t(y) * width + x];
                        if (pile.empty()) continue;
                        const int number = numbers.at(pile);
                        // One opaque tile fills the whole cell, so the pile is solid whatever lies
                        // under or over it.
                        const bool solid = std::ranges::any_of(
                            different[number], [](const Tile& tile) { return tile.set->solid[tile.number]; });
                        tiles.Add(CornerOf(number, tile_size_), tile_size_, solid, {x, y});
                    }
                }
            }
        }
    }

    void ReportTiles(const std::string& place) {
        reader_.Report(place, "tiles have to be saved as CSV, in a map of fixed size");
    }

    // The thing as a scene would write it. A property whose text begins with [ or { is a list or a record.
    static Json Describe(const Json& thing, const std::string& path) {
        Json object = Json::object();
        if (!path.empty()) object["template"] = path;
        if (!thing.value("visible", true)) object["active"] = false;
        for (const Json& property : List(thing, "properties")) {
            Json value = property.value("value", Json());
            // Text that begins like this but isn't valid JSON throws, and the thing is left out.
            if (value.is_string() && value.get<std::string>().find_first_of("[{") == 0) {
                value = Json::parse(value.get<std::string>());
            }
            const std::string name = property.value("name", "");
            // "Sign.text" sets the field text in the record Sign. The first dot alone divides, so
            // "A.b.c" sets "b.c" in A.
            const std::size_t dot = name.find('.');
            (dot == std::string::npos ? object[name] : object[name.substr(0, dot)][name.substr(dot + 1)]) =
                value;
        }
        return object;
    }

    void ReadThing(const Json& thing, SceneObject& group, const std::string& place) {
        for (const char* name : {"polyline", "text", "template"}) {
            if (thing.contains(name)) return reader_.Report(place, Join("the game ignores a ", name));
        }
        // 0 for a thing that is a drawn shape instead of a tile.
        const auto tile = Whole(thing, "gid");
        glm::vec2 at = Cells(thing, "x", "y");
        const Set* set = SetOf(tile & ~FLAGS);
        const std::size_t number = set ? (tile & ~FLAGS) - set->first : 0;
        const TileSet::Thing shown =
            set && number < set->set->things.size() ? set->set->things[number] : TileSet::Thing();
        // The thing's own class goes before that of its tile.
        std::string path = thing.value("type", thing.value("class", ""));
        if (path.empty()) path = shown.template_path;
        SceneObject* made = reader_.ReadObject(Describe(thing, path), thing.value("name", ""), group, place);
        if (!made) return;

        // The editor turns a thing around the point by which it holds it.
        const float angle = -thing.value("rotation", 0.0f);
        if (angle != 0) made->SetLocalAngles({0, 0, angle});
        const glm::vec2 size = Cells(thing, "width", "height");
        // `size` has a negative height, so half of it leads from a shape's top left corner to its
        // middle. A tile thing is moved to the middle of its lower edge: with tiles of 32, one 64
        // wide and held at the left moves 1 cell right.
        const glm::vec2 to_middle =
            !tile ? size / 2.0f : glm::vec2(set && !set->set->stands_on_foot ? size.x / 2 : 0, 0);
        // The step to the middle turns with the thing, so the angle has to be set before: after a
        // quarter turn clockwise, 1 right becomes 1 down.
        at += glm::vec2(made->local_rotation() * glm::vec3(to_middle, 0));
        if (tile) {
            // No template has given it anything to show, so it gets a renderer for Show to fill.
            if (path.empty()) made->GetOrAddComponent<SpriteRenderer>();
            Show(*made, shown, glm::abs(size) * static_cast<float>(tile_size_), tile);
        } else {
            GiveShape(*made, thing, glm::abs(size));
        }
        made->SetLocalPosition({at, made->local_position().z});
        const glm::vec3 position = made->position();
        const float unit = std::max(holder_.scale().y, 1.0f);
        // Uses the world position, so that things from groups with different offsets sort
        // together. At unit 1, a thing at (3, -5) gets -100 + 0.06 and one a row further up -80 +
        // 0.06, which is deeper.
        made->SetPosition(
            {position.x, position.y,
             position.z + position.y / unit * DEPTH_OF_ROW + position.x / unit * DEPTH_OF_COLUMN});
    }

    static void Show(SceneObject& object, const TileSet::Thing& shown, glm::vec2 size, std::uint32_t flags) {
        auto* picture = object.GetComponent<SpriteRenderer>();
        if (picture && !picture->sprite) picture->sprite = Resources::Load<Sprite>(shown.sprite);
        // A thing of 64 by 96 with a picture of 32 by 48 is scaled by 2. If either has no area the
        // scale stays 1, which avoids dividing by 0.
        glm::vec2 scale =
            size.x * size.y * shown.size.x * shown.size.y > 0 ? size / shown.size : glm::vec2(1);
        if (flags & MIRRORED_X) scale.x = -scale.x;
        if (flags & MIRRORED_Y) scale.y = -scale.y;
        // Multiplied, so a scale of the template's own is kept.
        object.SetLocalScale(object.local_scale() * glm::vec3(scale, 1));
    }

    // A polygon's points count from the thing's place, an ellipse is drawn around its middle. A
    // thing with no outline and no area, such as a point, keeps the colliders its template gave
    // it.
    void GiveShape(SceneObject& object, const Json& thing, glm::vec2 size) const {
        std::vector<glm::vec2> outline;
        for (const Json& point : List(thing, "polygon")) outline.push_back(Cells(point, "x", "y"));
        constexpr int CORNERS = 16;
        for (int i = 0; i < CORNERS && thing.value("ellipse", false); ++i) {
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / CORNERS;
            outline.push_back(size / 2.0f * glm::vec2(std::cos(angle), std::sin(angle)));
        }
        if (!outline.empty()) {
            Shaped<PolygonCollider>(object).SetPoints(std::move(outline));
        } else if (size.x > 0 && size.y > 0) {
            Shaped<BoxCollider>(object).SetSize(size);
        }
    }

    // The object's collider of this kind. One of another kind gives way to it, and tells whether it is a
    // trigger.
    template <class Kind>
    static Kind& Shaped(SceneObject& object) {
        if (Kind* own = object.GetComponent<Kind>()) return *own;
        // Looked up before the new one is added, or it could be the new one that is found.
        Collider* other = object.GetComponent<Collider>();
        Kind& collider = object.AddComponent<Kind>();
        if (other) {
            collider.SetTrigger(other->trigger());
            DestroyNow(*other);
        }
        return collider;
    }

    // Declared before reader_, which is built from it.
    ContentFile file_;
    SceneReader reader_;
    // Must not change after Read, as the steps put off refer to its elements.
    Json map_;
    SceneObject& holder_;
    std::vector<Set> sets_;
    int tile_size_ = 32;
};

}  // namespace

TYPE(TileMap, Component);
TYPE(TileRenderer, Renderer);

void TileMap::OnAfterDeserialize() {
    const std::string path = "maps/" + file + ".tmj";
    const std::vector<ContentFile> files = Resources::Files("maps");
    if (const ContentFile* map = FindFile(files, path)) {
        // The reader isn't kept here; the steps it has put off hold it until they are done.
        Guarded("content/" + path, [&] { std::make_shared<MapReader>(*map, object())->Read(); });
    } else {
        LogError("there is no map content/", path);
    }
}

// `corner` is in pixels of the texture, inside the border. Place (3, 2) reaches from (3, -2) to
// (4, -3) in the object's space, as y goes up there. Each tile adds four corners, in order around
// the square.
void TileRenderer::Add(glm::ivec2 corner, int size, bool solid, glm::ivec2 place) {
    const glm::vec2 whole(texture->width(), texture->height());
    constexpr glm::ivec2 CORNERS[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (const glm::ivec2 side : CORNERS) {
        const glm::vec2 at = glm::vec2(place + side) * glm::vec2(1, -1);
        (solid ? solid_ : clear_).push_back({at, glm::vec2(corner + side * size) / whole});
        area_.Add(at);
    }
}

Rect TileRenderer::bounds() const {
    Rect bounds;
    // A piece of empty cells gives an empty Rect.
    if (area_.empty()) return bounds;
    for (const glm::vec2 corner : {area_.min, area_.max}) {
        bounds.Add(glm::vec2(object().ToWorld(glm::vec3(corner, 0))));
    }
    return bounds;
}

void TileRenderer::Draw(Batch& batch) const {
    // Kept between calls to save allocations and shared by all pieces, so two Draws must not run
    // at the same time.
    static std::vector<Batch::Corner> corners;
    const glm::vec2 position(object().position());
    const glm::vec2 across(object().axes()[0]), up(object().axes()[1]);
    batch.Use(&shown_material());
    for (const auto* tiles : {&solid_, &clear_}) {
        // A copy, since the stored corners have to stay in the object's space for the next draw.
        corners = *tiles;
        for (Batch::Corner& corner : corners) {
            corner.position = position + across * corner.position.x + up * corner.position.y;
        }
        batch.Draw(*texture, corners, {0, shown_material().lit, tiles == &solid_});
    }
}

}  // namespace engine
