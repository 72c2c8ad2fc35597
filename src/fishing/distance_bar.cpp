/*
 * Shows the odds of the fish at three distances and moves a marker across them. Init has to come
 * first: it measures the bar for SetMarkerPos and gives each zone its father and its distance.
 * UpdateBar hands the lists to the zones, which merge the qualities of a fish and turn weights
 * into per cent. SetMarkerPos converts a distance from the player into a place on the screen and
 * highlights the zone there.
 */
#include "fishing/distance_bar.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "environment/sound/sounds.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/widgets.h"

TYPE(FishingDistanceChoosingBarItemGUI, engine::Component);
TYPE(FishingDistanceChoosingBarSelectionGUI, engine::Component);
TYPE(FishingDistanceChoosingBarGUI, engine::Component);

namespace {

constexpr int BAR_ENDS = 30;  // pixels of the bar that the marker doesn't reach

// All qualities of one fish.
struct Kind {
    std::string name;
    std::string item_id;  // of the first
    float weight = 0;
};

// Merges by the name without quality suffix, in the order of first appearance. Two qualities of
// one fish with weights 2 and 3 become one kind with weight 5.
std::vector<Kind> KindsAmong(std::span<const FishWithWeight> fishes) {
    std::vector<Kind> kinds;
    for (const auto& [fish, weight] : fishes) {
        const std::string name = ItemDefinition::StaticGetNameWithoutQualitySuffix(fish->item_id);
        const auto known = std::ranges::find(kinds, name, &Kind::name);
        (known != kinds.end() ? *known : kinds.emplace_back(Kind{name, fish->item_id})).weight += weight;
    }
    return kinds;
}

// The distance counts from 1 here, as in the keys of the save. A fish without an item definition
// stays unknown even when it was caught.
std::string IconOf(const Kind& kind, const std::string& reservoir, int distance) {
    const auto item = GameBalance::me()->GetDataOrNull<ItemDefinition>(kind.item_id);
    const bool caught = std::ranges::count(MainGame::me->save->known_fishes,
                                           FishOdds::KnownFishKey(reservoir, distance, kind.item_id)) > 0;
    return caught && item ? item->GetIcon() : "i_unknown_fish";
}

}  // namespace

// For 0.5 this is ceil(1.5) - 1 = 1, the middle. A share of 0 would give -1, which the clamp lifts
// to 0.
int ThirdOf(float share) { return std::clamp(engine::ToInt(std::ceil(3 * share)) - 1, 0, 2); }

void FishingDistanceChoosingBarItemGUI::SetFishItem(const std::string& sprite_name, int chance) {
    icon->SetSprite(EasySpritesCollection::GetSprite(sprite_name));
    label->SetText(LocalNumbers(engine::Join(chance, "%")));
}

// ---- A zone ----

void FishingDistanceChoosingBarSelectionGUI::Init(FishingDistanceChoosingBarGUI& father, int dist) {
    _father = &father;
    _distance = dist;
    SetSelected(false);
}

void FishingDistanceChoosingBarSelectionGUI::SetSelected(bool selected) {
    selection_frame->SetActive(selected);
}

void FishingDistanceChoosingBarSelectionGUI::UpdateFishItems(const FishOdds::Lists& fishes) {
    const std::vector<FishWithWeight>& here = fishes.at(_distance);
    const std::vector<Kind> kinds = KindsAmong(here);
    const std::string& reservoir = _father->reservoir_id();
    // Too many kinds are only logged; the cells below then show the first MOST_FISHES of them.
    if (kinds.size() > MOST_FISHES) {
        LogError("Wrong fishes count at ", reservoir, ":", _distance + 1, " == ", kinds.size(), ":\n",
                 ExtentionTools::JoinToString(std::views::transform(kinds, &Kind::name), ", "));
    }
    // The total includes kinds that get no cell. Weights 3 and 1 show as 75% and 25%, and a total
    // of 0 shows 0% instead of dividing by it.
    const float total = FishOdds::TotalWeight(here);
    _fish_items.Resize(std::min(kinds.size(), MOST_FISHES), _father->fish_item_template, grid);
    for (std::size_t i = 0; i < _fish_items.size(); ++i) {
        _fish_items[i]->SetFishItem(IconOf(kinds[i], reservoir, _distance + 1),
                                    total > 0 ? RoundToInt(kinds[i].weight * 100 / total) : 0);
    }
    _fish_items.LayOut();
}

// ---- The bar ----

void FishingDistanceChoosingBarGUI::Init(const std::string& reservoir_id, bool is_to_right,
                                         const FishOdds::Lists& fishes) {
    _reservoir_id = reservoir_id;
    _is_to_right = is_to_right;
    _bar_length = static_cast<float>(object().GetComponent<engine::Widget>()->width() - BAR_ENDS);
    // No zone yet, so the first SetMarkerPos counts as a change and clicks.
    _prev_zone = -1;
    for (engine::SceneObject* back : backs_gfx->children()) back->SetActive(back->name() == reservoir_id);
    ExtentionTools::Deactivate(fish_item_template);
    // When the player faces left, the nearest water is at the right end, so the outer zones swap
    // their distances.
    selection_left->Init(*this, is_to_right ? 0 : 2);
    selection_center->Init(*this, 1);
    selection_right->Init(*this, is_to_right ? 2 : 0);
    // Needs the zones initialised, since they read their father and distance while filling their
    // cells.
    UpdateBar(fishes);
    SetMarkerActive(false);
}

void FishingDistanceChoosingBarGUI::UpdateBar(const FishOdds::Lists& fishes) {
    for (const auto& zone : zones()) zone->UpdateFishItems(fishes);
}

void FishingDistanceChoosingBarGUI::SetMarkerActive(bool set_active) { marker->SetActive(set_active); }

void FishingDistanceChoosingBarGUI::SetMarkerPos(float pos) {
    // Measured from the middle of the bar, positive to the right. For pos 0.8 and a length of 300,
    // facing right gives x = 90 and the rightmost zone; facing left gives x = -90 and the
    // leftmost.
    const float from_middle = _is_to_right ? pos - 0.5f : 0.5f - pos;
    marker->SetLocalPosition({from_middle * _bar_length, marker->local_position().y, 0});
    const int zone = ThirdOf(from_middle + 0.5f);
    // Here i counts zones from the left of the screen, not by distance.
    for (int i = 0; i < FishDefinition::DISTANCES; ++i) zones()[i]->SetSelected(i == zone);
    if (std::exchange(_prev_zone, zone) != zone) Sounds::OnGUITabClick();
}
