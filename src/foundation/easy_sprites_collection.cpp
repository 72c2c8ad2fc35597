/*
 * Looks up sprites by name and makes the texture pages ready over many frames. LoadAllAtlasesAsync
 * collects the pages once and lets a timer check take one off the list at a time; when the list is
 * empty, the callback left by EnsureAllAtlasesLoaded is called. Both share the state in `loading`.
 */
#include "foundation/easy_sprites_collection.h"

#include "engine/app/window.h"
#include "engine/core/per_game.h"
#include "engine/gui/sprite_widget.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"

namespace {

struct Loading {
    bool started = false;
    std::vector<Shared<engine::Texture>> pages;  // those that are still to come
    Callback<> on_all_loaded;
};
engine::PerGame<Loading> loading;

}  // namespace

Shared<engine::Sprite> EasySpritesCollection::GetSprite(const std::string& sprite_name,
                                                        bool not_found_is_valid,
                                                        const std::string& sprite_if_not_found) {
    const auto sprite = engine::Resources::Load<engine::Sprite>(sprite_name);
    if (sprite) return sprite;
    if (!not_found_is_valid) {
        LogError("Sprite '", sprite_name, "' is not found in collections!");
    } else if (!sprite_if_not_found.empty()) {
        return GetSprite(sprite_if_not_found);
    }
    return nullptr;
}

bool EasySpritesCollection::SetSpriteOrDisableGameObject(Ref<engine::SpriteWidget> widget,
                                                         const std::string& sprite_name) {
    ExtentionTools::SetActive(widget, !sprite_name.empty());
    if (sprite_name.empty()) return false;
    widget->SetSprite(GetSprite(sprite_name));
    return true;
}

void EasySpritesCollection::LoadAllAtlasesAsync() {
    if (loading->started) return;
    loading->started = true;
    // Without a window the list stays empty, and the first check already ends the loading.
    if (engine::Window::open()) loading->pages = engine::SpritePages();
    const auto load_next = [] {
        if (loading->pages.empty()) return true;
        loading->pages.back()->Handle();
        loading->pages.pop_back();
        return false;
    };
    // The callback is taken out before it is called, so it can't be called twice.
    KwTimer::AddConditionalChecker(load_next, nullptr,
                                   [] { std::exchange(loading->on_all_loaded, nullptr)(); });
}

void EasySpritesCollection::EnsureAllAtlasesLoaded(Callback<> on_loaded) {
    if (loading->pages.empty()) {
        on_loaded();
    } else {
        loading->on_all_loaded = std::move(on_loaded);
    }
}
