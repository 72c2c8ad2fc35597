#include "engine/render/tile_map.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

using Json = JsonReader::Json;

constexpr std::uint32_t MIRRORED_X = 0x80000000, MIRRORED_Y = 0x40000000, TURNED = 0x20000000;
constexpr std::uint32_t FLAGS = 0xf0000000;
constexpr int PIECE = 16;  // tiles a side that are seen or left out together
constexpr int WIDEST = 4096;
constexpr std::uint32_t MOST_TILES = 100000;

// What stands a cell further back lies so much deeper, and what stands further right a little.
constexpr float DEPTH_OF_ROW = 20, DEPTH_OF_COLUMN = 0.02f;

// A copy of the picture in which each tile has a border that repeats its own, so that neighbours never show.
Image Spread(const Image& picture, int size, int columns, int rows) {
    Image spread(columns * (size + 2), rows * (size + 2));
    for (int y = 0; y < spread.height; ++y) {
        for (int x = 0; x < spread.width; ++x) {
            const int in_x = std::clamp(x % (size + 2) - 1, 0, size - 1);
            const int in_y = std::clamp(y % (size + 2) - 1, 0, size - 1);
            spread.At(x, y) = picture.At(x / (size + 2) * size + in_x, y / (size + 2) * size + in_y);
        }
    }
    return spread;
}

const ContentFile* FindFile(const std::vector<ContentFile>& files, const std::string& path) {
    const auto file = std::ranges::find(files, path, &ContentFile::path);
    return file == files.end() ? nullptr : &*file;
}

// A whole number from 0 on, whatever number stands there.
std::uint32_t Whole(const Json& from, const char* name, std::uint32_t otherwise = 0) {
    return static_cast<std::uint32_t>(std::clamp<double>(from.value<double>(name, otherwise), 0, UINT32_MAX));
}

// Reads a part of a file; one with a value of the wrong kind is left out, and the rest goes on.
template <class F>
void ReadPart(SceneReader& reader, const std::string& place, F&& read) {
    try {
        read();
    } catch (const Json::exception& error) {
        const std::string_view reason = error.what();
        reader.Report(place, reason.substr(reason.find("] ") + 2));
    }
}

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
            if (id >= set->things.size()) set->things.resize(id + 1);
            set->things[id] = {tile.value("type", tile.value("class", "")),
                               std::filesystem::path(tile.value("image", "")).stem().string()};
        });
    }
    // A set without a picture of its own only holds things to place.
    if (!json.contains("image")) return set;
    const std::string picture = "maps/" + json.value("image", "");
    const std::vector<ContentFile> files = Resources::Files("maps");
    const ContentFile* picture_file = FindFile(files, picture);
    Image image = picture_file ? DecodeImage(picture_file->Read()) : Image();
    const int size = set->tile_size;
    if (!image || size <= 0 || image.width < size || image.height < size) {
        reader.Report("image", Join("content/", picture, " is no picture of tiles"));
        return nullptr;
    }
    image.Premultiply();
    set->columns = image.width / size;
    set->tiles = set->columns * (image.height / size);
    set->texture = Shared<Texture>::Make(Spread(image, size, set->columns, image.height / size),
                                         Texture::Filter::Smooth);
    return set;
}

const AssetKind tile_sets(typeid(TileSet), "maps", ".tsj", ReadTileSet);

// Reads one map into objects.
class MapReader {
public:
    MapReader(const ContentFile& file, SceneObject& holder) : reader_(file), holder_(holder) {}

    void Read() {
        Json map;
        if (reader_.Parse(map)) ReadPart(reader_, "", [&] { ReadMap(map); });
        reader_.Connect();
    }

private:
    struct Set {
        std::uint32_t first;
        Shared<TileSet> set;
    };

    void ReadMap(const Json& map) {
        for (const Json& set : map.value("tilesets", Json::array())) {
            std::string name = set.value("source", "");
            name = name.substr(0, name.rfind('.'));
            sets_.push_back({Whole(set, "firstgid", 1), Resources::Load<TileSet>(name)});
            if (!sets_.back().set) reader_.Report("tilesets", Join("there is no tile set \"", name, "\""));
        }
        tile_size_ = std::max(1, static_cast<int>(Whole(map, "tilewidth", 32)));
        const Json layers = map.value("layers", Json::array());
        for (std::size_t i = 0; i < layers.size(); ++i) {
            const std::string place = Join("layers/", i);
            ReadPart(reader_, place, [&] {
                const std::string type = layers[i].value("type", "");
                if (type == "tilelayer") ReadTiles(layers[i], place);
                if (type == "objectgroup") ReadThings(layers[i], place);
            });
        }
    }

    const Set* SetOf(std::uint32_t number) const {
        const Set* found = nullptr;
        for (const Set& set : sets_) {
            if (set.set && set.first <= number) found = &set;
        }
        return found;
    }

    void ReadTiles(const Json& layer, const std::string& place) {
        const int width = static_cast<int>(Whole(layer, "width"));
        const int height = static_cast<int>(Whole(layer, "height"));
        const auto data = layer.find("data");
        if (data == layer.end() || !data->is_array() || width < 1 || width > WIDEST || height < 1 ||
            height > WIDEST || data->size() != std::size_t(width) * height) {
            return reader_.Report(place, "tiles have to be saved as CSV, in a map of fixed size");
        }
        const std::string name = layer.value("name", "");
        const SortingLayer sorting_layer = SortingLayer::Named(name);
        for (int top = 0; top < height; top += PIECE) {
            for (int left = 0; left < width; left += PIECE) {
                SceneObject& object = SceneObject::Create(Join(name, " ", left, ",", top), &holder_);
                auto& tiles = object.AddComponent<TileRenderer>();
                tiles.sorting_layer = sorting_layer;
                for (int y = top; y < std::min(top + PIECE, height); ++y) {
                    for (int x = left; x < std::min(left + PIECE, width); ++x) {
                        const Json& entry = (*data)[std::size_t(y) * width + x];
                        const auto tile = entry.is_number_unsigned() ? entry.get<std::uint32_t>() : 0;
                        const Set* set = SetOf(tile & ~FLAGS);
                        const std::uint32_t number = set ? (tile & ~FLAGS) - set->first : 0;
                        if (!set || number >= static_cast<std::uint32_t>(set->set->tiles)) continue;
                        tiles.Add(set->set, static_cast<int>(number), tile & FLAGS, {x, y});
                    }
                }
            }
        }
    }

    void ReadThings(const Json& layer, const std::string& place) {
        SceneObject& group = SceneObject::Create(layer.value("name", ""), &holder_);
        const Json things = layer.value("objects", Json::array());
        for (std::size_t i = 0; i < things.size(); ++i) {
            const std::string here = Join(place, "/objects/", i);
            ReadPart(reader_, here, [&] { ReadThing(things[i], group, here); });
        }
    }

    void ReadThing(const Json& thing, SceneObject& group, const std::string& place) {
        const auto tile = Whole(thing, "gid");
        const float x = thing.value("x", 0.0f) / tile_size_, y = -thing.value("y", 0.0f) / tile_size_;
        TileSet::Thing shown;
        if (const Set* set = SetOf(tile & ~FLAGS)) {
            const std::size_t number = (tile & ~FLAGS) - set->first;
            if (number < set->set->things.size()) shown = set->set->things[number];
        }
        std::string path = thing.value("type", thing.value("class", ""));
        if (path.empty()) path = shown.template_path;
        Json object = Json::object();
        if (!path.empty()) object["template"] = path;
        for (const Json& property : thing.value("properties", Json::array())) {
            const std::string name = property.value("name", "");
            const std::size_t dot = name.find('.');
            (dot == std::string::npos ? object[name] : object[name.substr(0, dot)][name.substr(dot + 1)]) =
                property.value("value", Json());
        }
        SceneObject* made = reader_.ReadObject(object, thing.value("name", ""), group, place);
        if (!made) return;
        auto* picture = made->GetComponent<SpriteRenderer>();
        if (!picture && path.empty()) picture = &made->AddComponent<SpriteRenderer>();
        if (picture && !picture->sprite) picture->sprite = Resources::Load<Sprite>(shown.sprite);
        made->SetLocalPosition({x, y, made->local_position().z});
        const glm::vec3 position = made->position();
        const float unit = std::max(holder_.scale().y, 1.0f);
        made->SetPosition(
            {position.x, position.y,
             position.z + position.y / unit * DEPTH_OF_ROW + position.x / unit * DEPTH_OF_COLUMN});
        if (tile & MIRRORED_X) made->SetLocalScale(made->local_scale() * glm::vec3(-1, 1, 1));
    }

    SceneReader reader_;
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
        Guarded("content/" + path, [&] { MapReader(*map, object()).Read(); });
    } else {
        LogError("there is no map content/", path);
    }
}

void TileRenderer::Add(const Shared<TileSet>& set, int tile, std::uint32_t flags, glm::ivec2 place) {
    if (tiles_.empty() || tiles_.back().texture != set->texture) tiles_.push_back({set->texture, {}});
    const int spacing = set->tile_size + 2;
    const glm::vec2 whole(set->texture->width(), set->texture->height());
    const glm::vec2 low = glm::vec2(tile % set->columns * spacing + 1, tile / set->columns * spacing + 1);
    const glm::vec2 high = low + glm::vec2(static_cast<float>(set->tile_size));
    // From the top left, clockwise.
    glm::vec2 uv[4] = {low, {high.x, low.y}, high, {low.x, high.y}};
    if (flags & TURNED) std::swap(uv[1], uv[3]);
    if (flags & MIRRORED_X) {
        std::swap(uv[0], uv[1]);
        std::swap(uv[2], uv[3]);
    }
    if (flags & MIRRORED_Y) {
        std::swap(uv[0], uv[3]);
        std::swap(uv[1], uv[2]);
    }
    constexpr glm::ivec2 CORNERS[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (int i = 0; i < 4; ++i) {
        const glm::vec2 corner = glm::vec2(place + CORNERS[i]) * glm::vec2(1, -1);
        tiles_.back().corners.push_back({corner, uv[i] / whole});
        area_.Add(corner);
    }
}

Rect TileRenderer::bounds() const {
    Rect bounds;
    if (area_.empty()) return bounds;
    for (const glm::vec2 corner : {area_.min, area_.max}) {
        bounds.Add(glm::vec2(object().ToWorld(glm::vec3(corner, 0))));
    }
    return bounds;
}

void TileRenderer::Draw(Batch& batch) const {
    static std::vector<Batch::Corner> corners;
    const glm::vec2 position(object().position());
    const glm::vec2 across(object().axes()[0]), up(object().axes()[1]);
    for (const Tiles& tiles : tiles_) {
        corners = tiles.corners;
        for (Batch::Corner& corner : corners) {
            corner.position = position + across * corner.position.x + up * corner.position.y;
        }
        batch.Draw(*tiles.texture, corners, {0, shown_material().lit});
    }
}

}  // namespace engine
