/*
 * Keeps the state of the cells around the overlay and draws it as the alpha of a texture that the
 * shader reads. ShowBuildGrid records what is wanted, then RefreshGrid collects zone, obstacles
 * and lanes, adds the totem marks and has ApplyColors upload the result. Moving a floating totem
 * changes only its own marks, which are remembered so that they can be taken back. While the grid
 * is shown, Update refreshes it whenever the camera enters another chunk.
 */
#include "map/build_grid.h"

#include <algorithm>

#include "data/definitions/object_definition.h"
#include "engine/physics/cell_grid.h"
#include "engine/render/ambient_light.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/floating_world_game_object.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

TYPE(BuildGrid, engine::Component);

namespace {

constexpr int HALF = BuildGrid::SCAN_AREA_SIZE;
constexpr int SIDE = 2 * HALF;
constexpr float DEPTH = 1900;
// The overlay shows so many pixels of the texture, from this one on.
constexpr float SHOWN_PIXELS = 300, FIRST_SHOWN_PIXEL = 362;

// Cells count from the middle of the overlay. -1 for one beyond its edge.
int IndexOf(glm::ivec2 cell) {
    // The range is -100 to 99 on both axes: (-100, -100) gives 0, (0, 0) gives 20100, and (100, 0)
    // is already outside.
    const bool inside = cell.x >= -HALF && cell.y >= -HALF && cell.x < HALF && cell.y < HALF;
    return inside ? (cell.y + HALF) * SIDE + cell.x + HALF : -1;
}

const std::string& BuildZoneId() { return MainGame::me->build_mode_logics->cur_build_zone_id(); }

}  // namespace

float BuildGrid::Cell::value() const {
    // A free cell under two totems gives 0.48. The lower bound keeps totems from pushing a cell
    // outside the zone below 0.
    return std::max((inside ? (busy ? 1.0f : 0.5f) : 0.0f) + C_TOTEM_MOD * totems, 0.0f);
}

Ref<BuildGrid> BuildGrid::me() { return MainGame::me ? MainGame::me->build_grid : nullptr; }

void BuildGrid::ShowBuildGrid(bool show, bool ignore_repeating, const std::string& custom_sub_zone) {
    const Ref<BuildGrid> grid = me();
    if (!grid) return;
    if (!ignore_repeating && show == grid->_build_grid_shown && custom_sub_zone == grid->_custom_sub_zone)
        return;
    LogInfo("ShowBuildGrid ", show, ", current state = ", grid->_build_grid_shown);
    // Set before Show, because RefreshGrid reads the sub-zone and Update the flag.
    grid->_build_grid_shown = show;
    grid->_custom_sub_zone = show ? custom_sub_zone : "";
    grid->Show(show);
}

void BuildGrid::ReshowBuildGrid() {
    // Neither the state nor the sub-zone changes here, so without the flag the call would be
    // dropped as a repeat.
    ShowBuildGrid(true, true, GetCurrentSubZoneID());
    KwTimer::AddTimer(0.01, {me(), [](BuildGrid& grid) {
                                 // The player may have left meanwhile.
                                 if (grid._build_grid_shown) ShowBuildGrid(true, true, GetCurrentSubZoneID());
                             }});
}

std::string BuildGrid::GetCurrentSubZoneID() { return me() ? me()->_custom_sub_zone : ""; }

void BuildGrid::Show(bool show) {
    // Refreshed before it is switched on, so that old cells do not appear first.
    if (show) RefreshGrid();
    object().SetActive(show);
}

void BuildGrid::RefreshGrid() {
    LogInfo("RefreshGrid");
    // Must come before the call to Update below, which would otherwise see a changed chunk and
    // refresh again without end.
    _seen_from = ChunkManager::view().camera;
    // The centre of the bottom left cell, (-100, -100) in the terms of CellAt.
    const glm::vec2 first =
        glm::vec2(object().position()) - float{HALF * BUILD_GRID_SIZE + HALF_BUILD_GRID_SIZE};
    engine::CellGrid inside(first, SIDE, SIDE, BUILD_GRID_SIZE, GRID_CHECK_BOX_SIZE.x);
    // Copied while still empty, so that the three grids share one layout but not their covered
    // cells.
    engine::CellGrid busy = inside, lanes = inside;
    CoverZoneCells(inside, BuildZoneId(), _custom_sub_zone);
    CoverBusyCells(busy);
    CoverLanes(lanes);
    _cells.resize(SIDE * SIDE);
    for (int row = 0; row < SIDE; ++row) {
        for (int column = 0; column < SIDE; ++column) {
            // A lane counts as outside the zone, even where something stands on it. Assigning a
            // whole cell also sets its totem count back to 0.
            _cells[row * SIDE + column] = {inside.covered(column, row) && !lanes.covered(column, row),
                                           busy.covered(column, row)};
        }
    }
    // The counts are new, so the old marks are forgotten rather than taken back; counting down
    // from 0 would wrap around.
    _drawn_totem_radius_cells.clear();
    DrawExistingTotemRadiuses();
    ApplyColors();
    Update();
}

void BuildGrid::MoveBuildGridTo(glm::vec2 pos) {
    constexpr float CELL = VornConsts::GRID_SIZE;
    // The half cell added below puts the middle on a corner between world cells, which keeps the
    // overlay's cells in line with the build cells. The cells still describe the old place until
    // the next RefreshGrid.
    const glm::vec2 corner(RoundEven(pos.x / CELL), RoundEven(pos.y / CELL));
    object().SetPosition({corner * CELL + CELL / 2, DEPTH});
}

glm::ivec2 BuildGrid::CellAt(glm::vec2 pos) const {
    // Cell (0, 0) is centred 16 to the left of and below the object's position. With the object at
    // 240, x = 224 gives 0 and x = 260 gives 1.
    const glm::vec2 cell =
        (pos + float{HALF_BUILD_GRID_SIZE} - glm::vec2(object().position())) / BUILD_GRID_VECTOR2;
    return {RoundToInt(cell.x), RoundToInt(cell.y)};
}

float BuildGrid::ValueAt(glm::vec2 pos) const {
    const int index = IndexOf(CellAt(pos));
    return index < 0 || _cells.empty() ? 0 : _cells[index].value();
}

void BuildGrid::DrawExistingTotemRadiuses() {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID(BuildZoneId());
    if (!zone) return;
    const Ref<FloatingWorldGameObject> floating = FloatingWorldGameObject::cur_floating();
    for (const Ref<WorldGameObject>& member : zone->GetZoneWGOs()) {
        // The floating object may be a member of the zone too. Drawn here, its marks would count
        // twice, and this set could not be taken back.
        if (!floating || member != floating->wobj()) RedrawTotemRadius(member, {0, 0}, false);
    }
    if (floating) RedrawTotemRadius(floating->wobj(), floating->center_offsest, true);
}

void BuildGrid::RedrawTotemRadius(Ref<WorldGameObject> wobj, glm::vec2 center_offset,
                                  bool is_floating_object) {
    if (!wobj || wobj->is_removed() || !wobj->obj_def || !wobj->obj_def->IsTotem() || _cells.empty()) return;
    if (is_floating_object) ClearPreviousTotemRadius(false);
    const glm::ivec2 middle =
        CellAt(glm::vec2(wobj->object().position()) + center_offset * VornConsts::GRID_SIZE_VECTOR2);
    for (const glm::ivec2 cell : CellsWithin(wobj->obj_def->totem_radius)) {
        if (const int index = IndexOf(middle + cell); index >= 0)
            ColorizeTotemCell(index, is_floating_object);
    }
    // Marks of a standing totem are not uploaded here; RefreshGrid does that once, after the last
    // of them.
    if (is_floating_object) ApplyColors();
}

void BuildGrid::ColorizeTotemCell(int index, bool is_floating_object) {
    ++_cells[index].totems;
    if (is_floating_object) _drawn_totem_radius_cells.push_back(index);
}

void BuildGrid::ClearPreviousTotemRadius(bool apply_colors) {
    // Emptying the list as it is read makes a second call harmless.
    for (const int index : std::exchange(_drawn_totem_radius_cells, {})) --_cells[index].totems;
    if (apply_colors) ApplyColors();
}

void BuildGrid::ApplyColors() {
    engine::Material* material = CacheMaterials();
    if (!material || _cells.empty()) return;
    // The texture is mirrored on both axes.
    for (int y = -HALF; y < HALF; ++y) {
        for (int x = -HALF; x < HALF; ++x) {
            // Cell (0, 0) lands on pixel 512, cell -100 on 612 and cell 99 on 413, all within the
            // shown pixels 362 to 661.
            _tx->SetPixel(HALF_TEXTURE_SIZE - x, HALF_TEXTURE_SIZE - y,
                          engine::Color().WithAlpha(_cells[IndexOf({x, y})].value()));
        }
    }
    _tx->Upload();
    material->SetTexture("_MainTex3", _tx);
    material->SetFloat("_Scale", SHOWN_PIXELS);
    material->SetFloat("_Shift", FIRST_SHOWN_PIXEL);
}

// A game's first frame asks for it, so no desk has to wait for the memory of the texture.
engine::Material* BuildGrid::CacheMaterials() {
    if (!_tx) _tx = Shared<engine::Texture>::Make(TEXTURE_SIZE, TEXTURE_SIZE, engine::Texture::Format::Alpha);
    // Inactive children are searched too, since Show refreshes the grid before switching it on.
    auto* overlay = object().GetComponentInChildren<engine::MeshRenderer>(engine::Among::All);
    return overlay ? &overlay->OwnMaterial() : nullptr;
}

void BuildGrid::Update() {
    // What was culled had no colliders to show.
    if (_build_grid_shown && _seen_from != ChunkManager::view().camera) return RefreshGrid();
    // The light may change from frame to frame, so its colour is set again each time. A refresh
    // above has already done this through its own call to Update.
    engine::Material* material = *MainGame::game_started ? CacheMaterials() : nullptr;
    if (!material) return;
    material->SetColor("_AmbientColor",
                       engine::AmbientLight::color().WithAlpha(engine::AmbientLight::intensity()));
}
