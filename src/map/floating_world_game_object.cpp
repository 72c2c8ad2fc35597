#include "map/floating_world_game_object.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "data/definitions/object_definition.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/render/sprite_renderer.h"
#include "environment/shadows.h"
#include "foundation/extention_tools.h"
#include "foundation/prefabs.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "game/vorn_engine.h"
#include "gui/bubbles/interaction_bubble.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/room_to_work.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "world/dock_point.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

using engine::Among;
using engine::Color;
using engine::SceneObject;

TYPE(FlowGridCell, engine::Component);
TYPE(FloatingWorldGameObject, engine::Component);

namespace {

constexpr Color WHITE{1, 1, 1, 1}, RED{1, 0, 0, 1}, BLUE{0, 0, 1, 1};

std::vector<engine::Collider*> FindAround(const FlowGridCell& cell, std::uint32_t layers) {
    const glm::vec2 size = VornConsts::GRID_SIZE_VECTOR2 * FlowGridCell::COLLIDER_RADIUS;
    return engine::Physics::Find(engine::Shape::Box(glm::vec2(cell.object().position()), size), layers);
}

bool IsZero(glm::vec2 v) { return ExtentionTools::EqualsTo(glm::length(v), 0); }

}  // namespace

// ---- The cells ----

Ref<FlowGridCell> FlowGridCell::Create(Ref<SceneObject> parent_tr, glm::vec2 pos, int grid_scale_divider,
                                       CellType cell_type) {
    const Ref<SceneObject> object = ExtentionTools::Copy(MainGame::me->build_grid_cell, parent_tr);
    object->SetLocalPosition({pos, 1});
    object->SetLocalScale(glm::vec3(1.0f / static_cast<float>(grid_scale_divider)));
    auto& cell = object->GetOrAddComponent<FlowGridCell>();
    cell._cell_type = cell_type;
    cell.SetRedColorState(false);
    return &cell;
}

void FlowGridCell::SetRedColorState(bool is_red_color) {
    for (engine::SpriteRenderer* picture :
         object().GetComponentsInChildren<engine::SpriteRenderer>(Among::All)) {
        picture->color = _cell_type == CellType::TotemArea ? BLUE : is_red_color ? RED : WHITE;
    }
}

bool FlowGridCell::IsInsideWorldZone(const std::string& zone_id, const std::string& sub_zone_id) const {
    return BuildGrid::IsCellInZone(object().position(), zone_id, sub_zone_id);
}

bool FlowGridCell::IsPlaceAvailable(const std::string& build_zone_id) const {
    if (!FindAround(*this, VornConsts::WALLS_MASK).empty()) return false;
    return build_zone_id.empty() || std::ranges::any_of(FindAround(*this, VornConsts::ZONES_MASK),
                                                        [&](const engine::Collider* collider) {
                                                            const auto* zone =
                                                                collider->object().GetComponent<WorldZone>();
                                                            return zone && zone->id == build_zone_id;
                                                        });
}

bool GridUnderMovingObj::DoesObjectStandsOnPoint(std::span<engine::Collider* const> obj_colliders,
                                                 glm::vec2 pos, int x, int y) {
    const auto cell = engine::Shape::Box(pos + glm::vec2(x, y) * BuildGrid::BUILD_GRID_VECTOR2,
                                         BuildGrid::GRID_CHECK_BOX_SIZE);
    const std::vector<engine::Collider*> there = engine::Physics::Find(cell, VornConsts::WALLS_MASK);
    return std::ranges::find_first_of(there, obj_colliders) != there.end();
}

// ---- Beginning and end ----

glm::vec3 FloatingWorldGameObject::cur_floating_pos() {
    return _cur_floating ? _cur_floating->object().position() : glm::vec3(0);
}

Ref<FloatingWorldGameObject> FloatingWorldGameObject::CreateFloatingObject(Ref<WorldGameObject> prefab) {
    StopCurrentFloating();
    const Ref<WorldGameObject> wo = ExtentionTools::Copy(prefab, MainGame::me->world_root);
    wo->round_and_sort().grid_divider = BuildGrid::BUILD_GRID_DIVIDER;
    _cur_floating = &wo->object().AddComponent<FloatingWorldGameObject>();
    _cur_floating->_wo = wo;
    wo->SetBuildingColor(WHITE.WithAlpha(0.7f));
    _cur_floating->OnPlaceChanged();
    WorldMap::ActivateGameObject(&wo->object());
    return _cur_floating;
}

Ref<FloatingWorldGameObject> FloatingWorldGameObject::CreateFloatingWorldObjectById(
    const std::string& obj_id) {
    const Ref<FloatingWorldGameObject> floating = CreateFloatingObject(Prefabs::wgo_prefab());
    if (!obj_id.empty()) floating->_wo->SetObject(obj_id);
    floating->_wo->ForceInitOptimizedColliders();
    MoveCurrentFloatingObject(MainGame::me->player->object().local_position(), false);
    for (ObjectDynamicShadow* shadow : floating->object().GetComponentsInChildren<ObjectDynamicShadow>()) {
        shadow->EnsureStarted();
    }
    floating->RecalculateObjectMask();
    return floating;
}

void FloatingWorldGameObject::StopCurrentFloating(bool leave_on_scene) {
    const Ref<FloatingWorldGameObject> floating = std::exchange(_cur_floating, nullptr);
    if (!floating) return;
    InteractionBubbleGUI::RemoveBubble(floating->_wo->unique_id, false);
    LogInfo("StopCurrentFloating, leave_on_scene = ", leave_on_scene);
    if (leave_on_scene) {
        floating->Settle();
    } else {
        // It must not count anywhere for the rest of the frame.
        WorldMap::OnDestroyWGO(floating->_wo);
        floating->_wo->life().Leave();
        floating->object().SetActive(false);
        engine::Destroy(Ref<SceneObject>(&floating->object()));
    }
    VornEngine::CancelCurrentItem();
}

void FloatingWorldGameObject::Settle() {
    const Ref<WorldGameObject> wo = _wo;
    wo->round_and_sort().SetZ();
    for (RoundAndSortComponent* sorting :
         object().GetComponentsInChildren<RoundAndSortComponent>(Among::All)) {
        sorting->DoUpdateStuff(true);
    }
    DestroyFlowGridCells();
    EnableAllColliders();
    can_be_built = true;
    UpdateGridColor();
    engine::DestroyNow(*this);

    wo->RefreshPositionCache();
    wo->UpdatePathCell();
    wo->RecalculateZoneBelonging();
    if (const Ref<WorldZone> zone = wo->GetMyWorldZone()) zone->Recalculate();
}

void FloatingWorldGameObject::EnableAllColliders(bool enable) {
    for (engine::Collider* collider : object().GetComponentsInChildren<engine::Collider>(Among::All)) {
        collider->SetEnabled(enable);
    }
}

// ---- Moving and turning ----

void FloatingWorldGameObject::MoveCurrentFloatingObject(glm::vec2 pos, bool is_global_pos,
                                                        std::optional<glm::vec2> direction_shift) {
    if (!_cur_floating) return;
    _cur_floating->Show();
    if (direction_shift) {
        const glm::vec2 step = glm::sign(*direction_shift);
        pos += glm::vec2(step.x, step.y > 0 ? GridUnderMovingObj::obj_size.y : step.y);
    }
    if (is_global_pos) {
        _cur_floating->_wo->MoveWhenPlacingGlobalPos(pos);
    } else {
        _cur_floating->_wo->MoveWhenPlacingLocalPos(pos - _cur_floating->center_offsest);
    }
    _cur_floating->OnPlaceChanged();
}

void FloatingWorldGameObject::HideUntilMoved() {
    if (!_cur_floating) return;
    _cur_floating->_is_hidden = true;
    _cur_floating->object().SetActive(false);
}

void FloatingWorldGameObject::Show() {
    _is_hidden = false;
    object().SetActive(true);
}

void FloatingWorldGameObject::MoveCurrentByDir(glm::vec2 dir) {
    if (!_cur_floating || IsZero(dir)) return;
    const glm::vec2 target =
        glm::vec2(cur_floating_pos()) + glm::normalize(dir) * BuildGrid::BUILD_GRID_VECTOR2;
    const engine::Rect screen{{0, 0}, glm::vec2(engine::Screen::width(), engine::Screen::height())};
    if (screen.Contains(MainGame::me->world_cam->WorldToScreen({target, 0})))
        MoveCurrentFloatingObject(target);
}

bool FloatingWorldGameObject::IsObjectRotatable() {
    return _cur_floating && _cur_floating->_wo->CanBeRotatedWhilePlacing();
}

void FloatingWorldGameObject::RotateCurrentFloatingObject(bool rotate_right) {
    if (!_cur_floating) return;
    _cur_floating->Show();
    if (rotate_right) {
        _cur_floating->_wo->NextVariationRadiobutton();
    } else {
        _cur_floating->_wo->PrevVariationRadiobutton();
    }
    _cur_floating->RecalculateObjectMask();
}

Ref<WorldGameObject> FloatingWorldGameObject::GetWGOUnderFloatingCursor() {
    if (!_cur_floating || _cur_floating->_cells.empty()) return nullptr;
    const FlowGridCell& cell = *_cur_floating->_cells.front();
    const std::vector<engine::Collider*> near = FindAround(cell, VornConsts::WALLS_MASK);
    if (near.empty()) return nullptr;
    // Among close neighbours, what is right under the cursor comes first.
    const auto own_cell =
        engine::Shape::Box(glm::vec2(cell.object().position()), BuildGrid::GRID_CHECK_BOX_SIZE);
    const auto under = std::ranges::find_if(
        near, [&](const engine::Collider* collider) { return collider->shape().Overlaps(own_cell); });
    return (under == near.end() ? near.front() : *under)->object().GetComponentInParent<WorldGameObject>();
}

// ---- The footprint ----

void FloatingWorldGameObject::UpdateObjSize() {
    LogInfo("FloatingWorldGameObject.UpdateObjSize");
    _need_obj_mask_update = true;
}

void FloatingWorldGameObject::Update() {
    if (_need_obj_mask_update) RecalculateObjectMask();
}

// Whatever is new in the world is woken a moment later.
void FloatingWorldGameObject::LateUpdate() {
    if (_is_hidden) object().SetActive(false);
}

void FloatingWorldGameObject::RecalculateObjectMask() {
    LogInfo("FloatingWorldGameObject.RecalculateObjectMask - calculating obj size");
    _need_obj_mask_update = false;
    _wo->ForceInitOptimizedColliders();
    EnableAllColliders(false);
    DrawFlowGrid();
    OnPlaceChanged();
}

void FloatingWorldGameObject::DrawFlowGrid() {
    LogInfo("FloatingWorldGameObject.DrawFlowGrid");
    DestroyFlowGridCells();
    if (!_wo->obj_def) return LogError("Obj def is null, id = ", _wo->obj_id);
    LogInfo("Is totem = ", _wo->obj_def->IsTotem(), ", totem_r = ", _wo->obj_def->totem_radius);

    const glm::vec2 position = object().position();
    engine::Rect footprint;
    for (const glm::ivec2 cell : BuildGrid::CellsOf(*_wo, position)) {
        if (std::max(std::abs(cell.x), std::abs(cell.y)) > MASK_SIZE / 2) continue;
        const glm::vec2 place = glm::vec2(cell) / float{BuildGrid::BUILD_GRID_DIVIDER};
        footprint.Add(place);
        _cells.push_back(FlowGridCell::Create(&object(), place, BuildGrid::BUILD_GRID_DIVIDER,
                                              FlowGridCell::CellType::UnderObject));
    }
    if (const Ref<DockPointMarker> markers = MainGame::me->dock_point_marker) {
        for (DockPoint* dock : object().GetComponentsInChildren<DockPoint>()) {
            const Ref<SceneObject> marker =
                ExtentionTools::Copy(markers->GetMarker(dock->GetActionDir()), &object());
            if (!marker) continue;
            marker->SetPosition(dock->object().position());
            _docks.push_back(marker);
        }
    }
    if (!IsZero(center_offsest)) return;
    const Ref<WorldObjectPart> look = _wo->GetWOP();
    center_offsest = look && look->center
                         ? (glm::vec2(look->center->position()) - position) / VornConsts::GRID_SIZE_VECTOR2
                         : footprint.center();
}

void FloatingWorldGameObject::DestroyFlowGridCells() {
    for (const Ref<FlowGridCell>& cell : std::exchange(_cells, {}))
        _docks.push_back(ExtentionTools::ObjectOf(cell));
    for (const Ref<SceneObject>& mark : std::exchange(_docks, {})) {
        if (!mark) continue;
        mark->SetActive(false);
        engine::Destroy(mark);
    }
}

void FloatingWorldGameObject::OnPlaceChanged() {
    _wo->RefreshPositionCache();
    if (_wo->obj_def) _wo->RecalculateGridShape();
    RecalculateAvailability();
    UpdateGridColor();
}

void FloatingWorldGameObject::RecalculateAvailability() {
    const std::string& zone_id = MainGame::me->build_mode_logics->cur_build_zone_id();
    const std::string sub_zone_id = BuildGrid::GetCurrentSubZoneID();
    can_be_built = _wo->obj_def && std::ranges::all_of(_cells, [&](const Ref<FlowGridCell>& cell) {
                       if (!cell || cell->cell_type() == FlowGridCell::CellType::TotemArea) return true;
                       const glm::vec2 place = cell->object().position();
                       return ChunkManager::IsAwakeAt(place) && !BuildGrid::IsCellBusy(place) &&
                              cell->IsInsideWorldZone(zone_id, sub_zone_id);
                   });
    const Ref<WorldZone> zone = MainGame::me->build_mode_logics->cur_build_zone();
    if (can_be_built && zone)
        can_be_built = RoomToWork::CanReach(*_wo, *zone) && !RoomToWork::ShutsOffNeighbour(*_wo);
}

void FloatingWorldGameObject::UpdateGridColor() {
    _wo->SetBuildingColor(*can_be_built ? WHITE : RED);
    for (const Ref<FlowGridCell>& cell : _cells) {
        if (cell) cell->SetRedColorState(!*can_be_built);
    }
}
