#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/rect.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SceneObject;
}

class CraftDefinition;
class MultiInventory;
class ObjectCraftDefinition;
class WorldGameObject;
class WorldZone;

// Building and pulling down. At a builder's desk its zone becomes the build zone: the camera is held there,
// the grid lies over it, and costs are paid from the bag and the zone's storages. From the desk's menu the
// player goes on to place a building or to mark things for removal, and comes back to the menu from both.
class BuildModeLogics {
public:
    enum class Mode : int { None, Placing, Removing, PickUping };

    // How far the view may reach beyond the zone, in pixels.
    static constexpr float OUTER_BORDERS = 96;

    static inline Ref<WorldGameObject> last_build_desk;

    // ---- The build zone ----

    // "" leaves it, and gives the camera back.
    void SetCurrentBuildZone(const std::string& zone_id, const std::string& custom_sub_zone = {});
    bool IsBuilding() const { return !_cur_build_zone_id.empty(); }
    const std::string& cur_build_zone_id() const { return _cur_build_zone_id; }
    // Stays the last one when the zone is left.
    Ref<WorldZone> cur_build_zone() const { return _cur_build_zone; }
    // What buildings are paid from; none without a build zone.
    const Shared<MultiInventory>& multi_inventory() const { return _multi_inventory; }
    bool CanBuild(const Def<CraftDefinition>& cd) const;
    // The nearest place for the camera from which it sees no more than a cell beyond the zone.
    glm::vec3 GetFitCameraPos(glm::vec3 source_pos) const;

    // ---- Placing and marking ----

    Mode mode() const { return _mode; }
    bool IsNowActive() const { return _mode != Mode::None; }
    // The player has chosen from the menu: a building begins to float, any other recipe starts at the desk.
    void CraftBuilding(const Def<CraftDefinition>& craft);
    void OnBuildCraftSelected(const Def<ObjectCraftDefinition>& cd,
                              std::optional<glm::vec3> spawn_pos = std::nullopt);
    // Both are called by the main game when it changes its mode.
    void EnterBuildMode();
    void EnterRemoveMode();
    // Each frame while the game is in that mode.
    void Update();
    // Pays and leaves the floating building where it is, if the place is free.
    void DoPlace();
    // Marks what is under the cursor, or takes the mark back.
    void DoRemove();
    // Back to the desk's menu.
    void CancelPlacing();
    void CancelRemoving();

    // ---- Recipes ----

    static Def<ObjectCraftDefinition> GetObjectPutCraftDefinition(const std::string& obj_id);
    static Def<ObjectCraftDefinition> GetObjectRemoveCraftDefinition(const std::string& obj_id);
    // One stroke of the player at a marked object; with the last one it is gone.
    static void ProcessRemovingCraft(Ref<WorldGameObject> wgo, float delta_time);

private:
    void FocusCameraOnBuildZone(const std::string& zone_id);
    void CheckCameraZone();
    bool MouseWasMoved() const;

    void ReadPointer();
    // The press that has led here is not meant for the world.
    bool IsJustEntered() const;
    bool HasInteractionWithBuildModeButtons() const;
    void ProcessMovement();
    void MoveObjectToMouse();

    void UpdateWhilePlacing();
    void ShowEffectsAtNewPlace();
    void GoOnAfterPlacing(glm::vec2 placed_at);
    void UpdateWhileRemoving();
    void ShowRemovableObjects(WorldZone& zone);
    void CancelCurrentMode();
    void RemoveMarksFromAllWGOs();

    Mode _mode = Mode::None;
    std::int64_t _entered_frame = -1;
    Def<ObjectCraftDefinition> _cd;
    std::optional<glm::vec2> _last_obj_pos;  // for which totems and qualities were last shown

    std::string _cur_build_zone_id;
    Ref<WorldZone> _cur_build_zone;
    Shared<MultiInventory> _multi_inventory;
    engine::Rect _cur_build_zone_bounds;
    glm::vec2 _view_size{0};
    Ref<engine::SceneObject> _zone_camera_tf;

    glm::vec2 _mouse_pos{0};
    glm::vec2 _mouse_dpos{0};  // how a finger has dragged in this frame, turned round
    glm::vec2 _start_touch{0};
    bool _can_drag_building = false;     // the building is to jump to the pointer
    bool _touch_button_pressed = false;  // the touch that ends next was meant for a button

    std::vector<Ref<WorldGameObject>> _wgos_with_marks;
    Ref<engine::SceneObject> _cur_remove_group;
    Ref<engine::SceneObject> _remove_grey_spr;
};
ENUM(BuildModeLogics::Mode, None, Placing, Removing, PickUping);
