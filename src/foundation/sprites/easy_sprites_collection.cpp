/*
 * Finds sprites by name and readies the texture pages ahead of their use. Load merges the tables
 * of each collection into shared maps; GetSprite searches these, first for sprites held directly
 * and then for those in sub-collections, and at last tries the name as a content path. Apart from
 * that, LoadAllAtlasesAsync works through the pages with a KwTimer checker, and
 * EnsureAllAtlasesLoaded lets a caller wait for its end.
 */
#include "foundation/sprites/easy_sprites_collection.h"

#include <algorithm>
#include <set>

#include "engine/app/window.h"
#include "engine/core/per_run.h"
#include "engine/gui/sprite_widget.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"

TYPE(EasySpritesCollection, engine::Asset);
TYPE(EasySpriteCollectionSub, engine::Asset);

namespace {

// The list of pages shrinks as the work goes on, so it is empty both before the start and after
// the end.
struct Loading {
    bool started = false;
    std::vector<Shared<engine::Texture>> pages;  // those that are still to come
    Callback<> on_all_loaded;
};
engine::PerRun<Loading> loading;

// All collections as one, by names in lower case.
struct Collections {
    std::set<std::string> files;
    std::unordered_map<std::string, Shared<engine::Sprite>> hash;
    // Leads from the name of a sprite to the id of the sub-collection that holds it.
    std::unordered_map<std::string, int> hash_sub;
    std::unordered_map<int, Shared<EasySpriteCollectionSub>> subs;
};
engine::PerRun<Collections> collections;

// Enters the names that are new.
template <class T>
void Enter(const engine::Asset& table, const std::vector<std::string>& names, const std::vector<T>& values,
           std::unordered_map<std::string, T>& into) {
    if (names.size() != values.size())
        LogError(table.name, ": a sprite collection needs one name for each entry");
    // With 3 names and 2 values only the first 2 pairs are entered. `emplace` leaves a known name
    // alone, so the collection loaded first wins.
    for (std::size_t i = 0; i < std::min(names.size(), values.size()); ++i)
        into.emplace(engine::ToLower(names[i]), values[i]);
}

Shared<engine::Sprite> FromSubCollection(int id, const std::string& name) {
    // A reference into the map, so the load below fills the entry itself. After a failed load it
    // stays empty, and the next request tries again.
    Shared<EasySpriteCollectionSub>& sub = collections->subs[id];
    if (!sub) {
        LogInfo("Loading sprite sub-collection id = ", id);
        sub = engine::Resources::Load<EasySpriteCollectionSub>(
            engine::Join("SpriteSubCollections/esc_subc_", id));
    }
    if (sub) return sub->GetSprite(name);
    LogError("Couldn't load sprite sub-collection, id = ", id);
    return nullptr;
}

// Those of the collections and those of the pictures themselves.
std::size_t CountNames() {
    const auto is_picture = [](const engine::ContentFile& file) { return file.path.ends_with(".png"); };
    return collections->hash.size() + std::ranges::count_if(engine::Resources::Files("sprites"), is_picture);
}

}  // namespace

Shared<engine::Sprite> EasySpriteCollectionSub::GetSprite(const std::string& spr_name) {
    // The table is built at the first request. Its names are in lower case, so `spr_name` must be
    // too; GetSprite lowers it before it comes here.
    if (hash.empty()) Enter(*this, sprite_names, sprites, hash);
    if (const auto found = hash.find(spr_name); found != hash.end()) return found->second;
    LogError("Sprite '", spr_name, "' is not found in sub-collection!");
    return nullptr;
}

void EasySpritesCollection::Load(const std::string& filename) {
    const auto collection = engine::Resources::Load<EasySpritesCollection>(filename);
    if (!collection) return LogError("Error loading sprite collection: ", filename);
    // Noted only after the file was read, so a failed load can be tried again, while a second load
    // of the same file enters nothing.
    if (!collections->files.insert(filename).second) return;
    Enter(*collection, collection->sprite_names, collection->sprites, collections->hash);
    Enter(*collection, collection->sub_sprite_names, collection->sub_group_ids, collections->hash_sub);
}

int EasySpritesCollection::total_collections() { return static_cast<int>(collections->files.size()); }

Shared<engine::Sprite> EasySpritesCollection::GetSprite(const std::string& sprite_name,
                                                        bool not_found_is_valid,
                                                        const std::string& sprite_if_not_found) {
    if (const Collections& all = *collections; !all.hash.empty() || !all.hash_sub.empty()) {
        const std::string name = engine::ToLower(sprite_name);
        if (const auto found = all.hash.find(name); found != all.hash.end()) return found->second;
        // A name listed here ends the search: if its sub-collection fails, neither the content
        // path nor the substitute is tried.
        if (const auto sub = all.hash_sub.find(name); sub != all.hash_sub.end())
            return FromSubCollection(sub->second, name);
    }
    // The name is passed as it was given, not in lower case.
    const auto sprite = engine::Resources::Load<engine::Sprite>(sprite_name);
    if (sprite) return sprite;
    if (!not_found_is_valid) {
        LogError("Sprite '", engine::ToLower(sprite_name), "(", sprite_name,
                 ")' is not found in collections! (collections: ", total_collections(),
                 ", total size: ", CountNames(), ")");
    } else if (!sprite_if_not_found.empty()) {
        return GetSprite(sprite_if_not_found);
    }
    return nullptr;
}

bool EasySpritesCollection::SetSpriteOrDisableGameObject(Ref<engine::SpriteWidget> widget,
                                                         const std::string& sprite_name) {
    // An empty name means no picture and hides the widget. The result tells only whether there was
    // a name, so it is true even if the sprite was not found.
    ExtentionTools::SetActive(widget, !sprite_name.empty());
    if (sprite_name.empty()) return false;
    widget->SetSprite(GetSprite(sprite_name));
    return true;
}

void EasySpritesCollection::LoadAllAtlasesAsync() {
    if (loading->started) return;
    loading->started = true;
    // Without a window there are no pages to ready, and the checker ends at its first visit.
    if (engine::Window::open()) loading->pages = engine::SpritePages();
    const auto load_next = [] {
        if (loading->pages.empty()) return true;
        // One page for each visit spreads the work over the frames. The visit that takes the last
        // page still returns false, so 3 pages are done at the fourth.
        loading->pages.back()->Handle();
        loading->pages.pop_back();
        return false;
    };
    // The stored callback is taken out before it runs, so it runs once and may itself store a new
    // one.
    KwTimer::AddConditionalChecker(load_next, nullptr,
                                   [] { std::exchange(loading->on_all_loaded, nullptr)(); });
}

void EasySpritesCollection::EnsureAllAtlasesLoaded(Callback<> on_loaded) {
    // LoadAllAtlasesAsync has to come first; before it the list is empty and the call is made at
    // once.
    if (loading->pages.empty()) {
        on_loaded();
    } else {
        // There is room for one callback, so a later caller replaces one that still waits.
        loading->on_all_loaded = std::move(on_loaded);
    }
}
