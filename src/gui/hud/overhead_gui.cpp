#include "gui/hud/overhead_gui.h"

#include "data/definitions/object_definition.h"
#include "engine/render/camera.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

TYPE(OverheadGUI, engine::Component);
TYPE(EnemiesHPBarsManager, engine::Component);

void OverheadGUI::LinkToObj(WorldGameObject& obj) {
    _linked_obj = &obj;
    _linked_obj_id = obj.unique_id;
    _linked_obj_max_hp = obj.obj_def->hp.EvaluateFloat(&obj);
}

bool OverheadGUI::IsNotNeededAnymore() const {
    // An object that has left the world may come back as another one.
    return !_linked_obj || _linked_obj->is_removed() || _linked_obj->unique_id != _linked_obj_id ||
           ExtentionTools::EqualsTo(_linked_obj->hp(), _linked_obj_max_hp);
}

void OverheadGUI::UpdateForLinkedObj() {
    Draw(_linked_obj_max_hp > 0 ? _linked_obj->hp() / _linked_obj_max_hp : 0, *_linked_obj);
}

void OverheadGUI::CustomUpdate() {
    const bool playing = MainGame::game_started && MainGame::me && MainGame::me->player;
    const float health = playing ? MainGame::me->save->GetHPPercentage() : 1;
    object().SetActive(health < 1);
    if (health < 1) Draw(health, *MainGame::me->player);
}

void OverheadGUI::Draw(float share, const WorldGameObject& over) {
    bar->SetFill(std::clamp(share, 0.0f, 1.0f));
    ExtentionTools::SetGUIPosToWorldPos(object(), over.object().position(), *MainGame::me->world_cam,
                                        *MainGame::me->gui_cam);
}

void EnemiesHPBarsManager::Awake() {
    me = this;
    ExtentionTools::Deactivate(enemy_bar_prefab);
}

void EnemiesHPBarsManager::AddIfNeeded(const Ref<WorldGameObject>& obj) {
    // The player has a bar of his own.
    if (!obj || obj->is_player() || obj->hp() < 0) return;
    if (std::ranges::any_of(_bars, [&](const auto& bar) { return bar->linked_obj_id() == obj->unique_id; }))
        return;
    _bars.emplace_back(ExtentionTools::Copy(enemy_bar_prefab, nullptr, true, "hp bar " + obj->obj_id))
        ->LinkToObj(*obj);
}

void EnemiesHPBarsManager::RemoveAll() {
    for (const Ref<OverheadGUI>& bar : std::exchange(_bars, {})) DestroyRow(bar->object());
}

void EnemiesHPBarsManager::LateUpdate() {
    for (auto bar = _bars.begin(); bar != _bars.end(); ++bar) {
        if ((*bar)->IsNotNeededAnymore()) {
            DestroyRow((*bar)->object());
            _bars.erase(bar);
            return;
        }
        (*bar)->UpdateForLinkedObj();
    }
}
