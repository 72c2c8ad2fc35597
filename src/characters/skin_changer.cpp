/*
 * Swaps the pictures that the animator has set for those of the worn skin. CustomLateUpdate looks
 * at each renderer, and SwapOf remembers the answer for each picture, so FindReplacement has to
 * build a name once per picture and skin. It must run after the animator, whose next picture would
 * otherwise cover the swap. The found sprites are shared by all skin changers.
 */
#include "characters/skin_changer.h"

#include <algorithm>
#include <unordered_map>

#include "engine/core/per_run.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene_object.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "world/world_game_object.h"

TYPE(SkinPreset, engine::Asset);

namespace {

using engine::Sprite;

// A name like "005_hed_down".
constexpr std::size_t SET_DIGITS = 3, CODE_START = 4, CODE_LENGTH = 3, SHORTEST_NAME = 8;
constexpr int UNCHANGED = -1, HIDDEN = 0;

// Also those that are missing, so that each is named in the log only once.
engine::PerRun<std::unordered_map<std::string, Shared<Sprite>>> replacements;

}  // namespace

Shared<SkinPreset> SkinPreset::Load(const std::string& id) {
    if (id.empty()) return nullptr;
    Shared<SkinPreset> preset = engine::Resources::Load<SkinPreset>(id);
    if (!preset) LogError("Couldn't load skin preset = ", id);
    return preset;
}

int SkinPreset::SetOf(std::string_view code) const {
    if (code == "bdy") return body;
    if (code == "hed") return head;
    if (code == "bot") return bot;
    if (code == "mid") return mid;
    return code == "bkp" ? backpack : UNCHANGED;
}

SkinChanger::SkinChanger(Ref<WorldGameObject> wgo) : SkinChanger(Ref<engine::SceneObject>(&wgo->object())) {}

SkinChanger::SkinChanger(Ref<engine::SceneObject> root) : _root(root) { OnWGOChanged(); }

void SkinChanger::OnWGOChanged() {
    _sprites.clear();
    for (auto* renderer : _root->GetComponentsInChildren<engine::SpriteRenderer>(engine::Among::All))
        _sprites.push_back({renderer});
}

void SkinChanger::ApplySkin(Shared<SkinPreset> skin) {
    _skin = std::move(skin);
    // The remembered swaps belong to the old skin. Clearing shown makes the next update look at
    // every part again, even where the animator sets nothing new.
    _swaps.clear();
    for (Part& part : _sprites) part.shown = nullptr;
}

bool SkinChanger::IsValidSprite(const Sprite& sprite) {
    const std::string& name = sprite.name;
    // Eight characters at least also guarantee that the part's code, at places 4 to 6, can be cut
    // out of the name.
    return name.size() >= SHORTEST_NAME &&
           std::all_of(name.begin(), name.begin() + SET_DIGITS, [](char c) { return c >= '0' && c <= '9'; });
}

void SkinChanger::CustomLateUpdate() {
    if (!_skin) return;
    for (Part& part : _sprites) {
        engine::SpriteRenderer* renderer = part.renderer.get();
        // A renderer that still has the picture it was left with needs no work.
        if (!renderer || !renderer->sprite || renderer->sprite.get() == part.shown) continue;
        if (const Swap& swap = SwapOf(renderer->sprite); swap.skinnable) {
            renderer->sprite = swap.shown;
            const bool visible = static_cast<bool>(swap.shown);
            // A hidden part is switched off, and comes back on when a later picture has a
            // replacement.
            if (renderer->enabled() != visible) renderer->SetEnabled(visible);
        }
        part.shown = renderer->sprite.get();
    }
}

const SkinChanger::Swap& SkinChanger::SwapOf(const Shared<Sprite>& sprite) {
    const int id = sprite->instance_id();
    const auto known = std::ranges::lower_bound(_swaps, id, {}, &Swap::sprite_id);
    if (known != _swaps.end() && known->sprite_id == id) return *known;
    const bool skinnable = IsValidSprite(*sprite);
    // Inserting at the place that the search found keeps the ids rising. The reference returned
    // holds until the next insertion, so it should be used at once.
    return *_swaps.insert(known, {id, skinnable, skinnable ? FindReplacement(sprite) : nullptr});
}

Shared<Sprite> SkinChanger::FindReplacement(const Shared<Sprite>& sprite) const {
    int set = _skin->SetOf(std::string_view(sprite->name).substr(CODE_START, CODE_LENGTH));
    if (set == UNCHANGED) return sprite;
    if (set == HIDDEN) return nullptr;
    std::string name = sprite->name;
    // The digits are written from the last to the first: set 12 turns "005_hed_down" into
    // "012_hed_down".
    for (std::size_t digit = SET_DIGITS; digit-- > 0; set /= 10)
        name[digit] = static_cast<char>('0' + std::abs(set % 10));
    const auto [found, is_new] = replacements->try_emplace(name);
    if (is_new) found->second = EasySpritesCollection::GetSprite(name);
    // A picture that does not exist gives null, which hides the part just as set 0 does.
    return found->second;
}
