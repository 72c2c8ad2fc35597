/*
 * Clears the walking flag of an NPC whose saved movement state is None, so that it no longer
 * counts as on its way. A donkey is also brought to the stock point and raises a flag, which
 * OnAfterAllInits turns into one reset on the player.
 */
#include "game/saves/save_game_fixer.h"

#include "characters/base_character_component.h"
#include "data/definitions/object_definition.h"
#include "game/main_game.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

void SaveGameFixer::UnstuckWGO(WorldGameObject& wgo) {
    constexpr const char* ON_THE_WAY = "on_the_way_now";
    if (!wgo.obj_def || !wgo.obj_def->IsNPC() || wgo.GetParamInt(ON_THE_WAY) != 1) return;
    if (wgo.components().character().GetSerializedMovementComponent().state != MovementState::None) return;
    wgo.SetParam(ON_THE_WAY, 0);
    if (wgo.obj_id.find("donkey") != std::string::npos) {
        _need_reset_donkey_flag = true;
        if (const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(GDPoint::STOCK_TAG)) {
            point->Fetch(wgo);
            wgo.OnCameToGDPoint(point);
        }
    }
    LogInfo("Fixing stuck ", wgo.object().name());
}

void SaveGameFixer::OnAfterAllInits() {
    // The exchange lowers the flag while reading it, so a second call changes nothing.
    if (std::exchange(*_need_reset_donkey_flag, false)) MainGame::me->player->SetParam("donkey_on_scene", 0);
}
