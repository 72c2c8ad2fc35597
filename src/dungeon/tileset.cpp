/*
 * Chooses what a dungeon cell is laid with and puts a copy of it into the scene. GetTileTemplate
 * turns a wall type into one of the tileset's lists through the table KINDS, draws a template
 * there by weight, and gives it back with the mirror flag that PlaceAt then applies. In a WSOList
 * the templates and weights are two vectors matched by index, so adding and removing change both.
 */
#include "dungeon/tileset.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "dungeon/dungeon_random.h"

namespace {

// Its place in KINDS has to match its WallType less one, since GetTileTemplate finds it by number
// alone.
struct Kind {
    Shared<WSOList> Tileset::*list;
    bool Tileset::*mirrors_the_one_before = nullptr;
};

// By wall type, from Up on.
constexpr std::array<Kind, 13> KINDS{{
    {&Tileset::wall_up},
    {&Tileset::wall_down},
    {&Tileset::wall_left},
    {&Tileset::wall_right, &Tileset::wall_right_mirror},
    {&Tileset::wall_corner_out_up_left},
    {&Tileset::wall_corner_out_up_right, &Tileset::wall_corner_out_up_right_mirror},
    {&Tileset::wall_corner_out_down_left},
    {&Tileset::wall_corner_out_down_right, &Tileset::wall_corner_out_down_right_mirror},
    {&Tileset::wall_corner_in_up_left},
    {&Tileset::wall_corner_in_up_right, &Tileset::wall_corner_in_up_right_mirror},
    {&Tileset::wall_corner_in_down_left},
    {&Tileset::wall_corner_in_down_right, &Tileset::wall_corner_in_down_right_mirror},
    {&Tileset::floor},
}};

}  // namespace

TYPE(WSOList, engine::Asset);
TYPE(Tileset, engine::Asset);

Shared<engine::Template> WSOList::GetRandomWSO() const {
    if (!IsCorrectWSOList() || wso_list.empty()) return nullptr;
    if (wso_list.size() == 1) return wso_list.front();
    const float roll = DungeonRandom::RandomFloat(0, SumOfWeights());
    // A roll may round up to the whole sum.
    std::size_t chosen = 0;
    float total = 0;
    // With weights 1, 0 and 3, a roll of 0.5 stops at the first, and a roll of 1 passes over the
    // second, whose weight is 0, to the third.
    for (std::size_t i = 0; i < weights.size() && total <= roll; ++i) {
        total += weights[i];
        if (weights[i] > 0) chosen = i;
    }
    return wso_list[chosen];
}

void WSOList::AddWSO(const Shared<engine::Template>& wso, float weight) {
    if (!wso || weight < 0) return;
    wso_list.push_back(wso);
    weights.push_back(weight);
}

void WSOList::RemoveWSO(const Shared<engine::Template>& wso) {
    const auto found = std::ranges::find(wso_list, wso);
    if (!IsCorrectWSOList() || found == wso_list.end()) return;
    // The index comes from found, so the weight goes first: erasing from wso_list invalidates that
    // iterator.
    weights.erase(weights.begin() + (found - wso_list.begin()));
    wso_list.erase(found);
}

float WSOList::SumOfWeights() const { return std::accumulate(weights.begin(), weights.end(), 0.0f); }

engine::SceneObject* Tileset::Tile::PlaceAt(engine::SceneObject& parent, glm::vec2 place) const {
    if (!wso) return nullptr;
    engine::SceneObject& tile = wso->object().Clone(&parent);
    tile.SetLocalPosition({place, 0});
    // Multiplied in, so that the template's own scale is kept.
    if (need_mirror) tile.SetLocalScale(tile.local_scale() * glm::vec3(-1, 1, 1));
    return &tile;
}

Shared<Tileset> Tileset::LoadDefault() {
    return engine::Resources::Load<Tileset>(engine::Join(TILESET_PATH, DEFAULT_TILESET_NAME));
}

Tileset::Tile Tileset::GetTileTemplate(WallType type) const {
    if (type == WallType::Unknown) return {};
    const std::size_t index = static_cast<std::size_t>(type) - 1;
    const auto flag = KINDS.at(index).mirrors_the_one_before;
    // For Right the index is 3; with wall_right_mirror set it drops to 2, the left wall's list.
    const bool mirrored = flag && this->*flag;
    const Shared<WSOList>& list = this->*KINDS[index - mirrored].list;
    return {list ? list->GetRandomWSO() : nullptr, mirrored};
}
