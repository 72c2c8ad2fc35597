/*
 * Makes the sprites of the game from PNG files and finds them by name or by folder. Open() does
 * the work once per run: it opens the atlas of packed pictures, makes a texture for each page,
 * then a sprite for each place, shaped by the settings of its folder. The lookups and
 * SpritePages() go through Open(), so whichever comes first pays for it.
 */
#include "engine/render/sprite.h"

#include <map>
#include <memory>
#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "engine/render/atlas_file.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"

namespace engine {
namespace {

struct Pictures {
    bool opened = false;
    std::vector<Shared<Texture>> pages;
    std::map<std::string, Shared<Sprite>, std::less<>> by_name;  // in small letters
    std::map<std::string, Shared<SpriteAtlas>> by_folder;
};
PerRun<Pictures> pictures;

std::vector<ContentFile> PictureFiles() {
    std::vector<ContentFile> files = Resources::Files("sprites");
    std::erase_if(files, [](const ContentFile& file) { return !file.path.ends_with(".png"); });
    return files;
}

Shared<SpriteAtlas> ReadSettings(const std::string& folder) {
    auto atlas = Shared<SpriteAtlas>::Make();
    atlas->name = std::filesystem::path(folder).filename().string();
    // The settings lie beside the folder: for sprites/trees this looks in sprites for
    // sprites/trees.json. Without that file, or when it does not parse, the atlas keeps its
    // defaults.
    for (const ContentFile& file : Resources::Files(std::filesystem::path(folder).parent_path().string())) {
        if (file.path != folder + ".json") continue;
        SceneReader reader(file);
        JsonReader::Json json;
        if (reader.Parse(json)) reader.ReadRecord(json, atlas.get(), SpriteAtlas::Type(), "");
    }
    return atlas;
}

void Settle(Sprite& sprite, const SpriteAtlas& atlas) {
    sprite.pivot = atlas.pivot * glm::vec2(sprite.size());
    // All settings are tried in order and a later match overrides an earlier one, so general names
    // with * belong ahead of exact ones. "tree*" fits both "tree" and "tree_old". A pivot of (0.5,
    // 0) on a picture of 64 by 32 becomes (32, 0) pixels.
    for (const SpriteSettings& settings : atlas.settings) {
        std::string_view name = settings.name;
        const bool start = name.ends_with('*');
        if (start) name.remove_suffix(1);
        if (start ? !sprite.name.starts_with(name) : sprite.name != name) continue;
        sprite.pivot = settings.pivot * glm::vec2(sprite.size());
        if (settings.border.size() == 4) {
            sprite.border = {settings.border[0], settings.border[1], settings.border[2], settings.border[3]};
        }
    }
}

Pictures& Open() {
    if (pictures->opened) return *pictures;
    pictures->opened = true;
    // The reader of each page holds a share of the file, since rows are read long after this
    // function has returned.
    const auto file = std::make_shared<AtlasFile>(AtlasFile::Open(PictureFiles()));
    std::vector<Shared<Texture>>& pages = pictures->pages;
    for (const glm::ivec2& size : file->pages()) {
        const int page = static_cast<int>(pages.size());
        pages.push_back(Shared<Texture>::Make(
            size.x, size.y, [file, page](int first, int count) { return file->ReadRows(page, first, count); },
            Texture::Filter::Smooth));
    }
    for (const AtlasFile::Place& place : file->places()) {
        if (place.size.x == 0) continue;
        const std::filesystem::path path(place.path);
        const std::string folder = path.parent_path().string();
        Shared<SpriteAtlas>& atlas = pictures->by_folder[folder];
        if (!atlas) atlas = ReadSettings(folder);
        auto sprite = Shared<Sprite>::Make(path.stem().string(), pages[place.page], place.corner, place.size);
        Settle(*sprite, *atlas);
        atlas->sprites.push_back(sprite);
        // The first picture of a name wins; a later one stays in its atlas but cannot be found by
        // name. Bench.png and bench.png clash, as the keys are in small letters.
        if (!pictures->by_name.emplace(ToLower(sprite->name), sprite).second) {
            LogWarning("content/", place.path, ": there is another picture of this name");
        }
    }
    return *pictures;
}

Shared<Asset> ReadAtlas(const ContentFile& file, const RecordType*) {
    // Without its ending, the path of the JSON file is the folder's key. A folder without pictures
    // has no entry and gives null.
    const auto atlas = Open().by_folder.find(file.path.substr(0, file.path.rfind('.')));
    return atlas == pictures->by_folder.end() ? nullptr : atlas->second;
}

Shared<Asset> FindSprite(std::string_view name) {
    const Pictures& all = Open();
    const auto found = all.by_name.find(ToLower(name));
    return found == all.by_name.end() ? nullptr : found->second;
}

const AssetKind sprites(typeid(Sprite), FindSprite);
const AssetKind atlases(typeid(SpriteAtlas), "sprites", ".json", ReadAtlas);

}  // namespace

TYPE(SpriteSettings);
TYPE(SpriteAtlas, Asset);

Sprite::Sprite(std::string name, Shared<Texture> texture, glm::ivec2 corner, glm::ivec2 size)
    : pivot(glm::vec2(size) * 0.5f), texture_(std::move(texture)), size_(size) {
    static int made = 0;
    id_ = ++made;
    this->name = std::move(name);
    const glm::vec2 whole(texture_->width(), texture_->height());
    // A picture of 32 by 32 at corner (64, 0) of a page of 128 by 128 gets (0.5, 0, 0.75, 0.25).
    uv_ = glm::vec4(glm::vec2(corner) / whole, glm::vec2(corner + size) / whole);
}

std::vector<Shared<Texture>> SpritePages() { return Open().pages; }

// Goes past Open(), so no texture or sprite is made.
void PackSprites() { AtlasFile::Open(PictureFiles()); }

}  // namespace engine
