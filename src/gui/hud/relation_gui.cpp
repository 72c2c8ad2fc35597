#include "gui/hud/relation_gui.h"

#include "characters/worker.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "foundation/lists.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "story/known_npc_list.h"
#include "world/world_game_object.h"

using ExtentionTools::EqualsTo;
using ExtentionTools::SetActive;

TYPE(HUDTaskItemGUI, engine::Component);
TYPE(HUDTasksGUI, engine::Component);
TYPE(RelationGUI, engine::Component);

namespace {

constexpr float TASK_FADE_TIME = 0.2f;
constexpr int PANEL_HEIGHT = 64;
// For fingers there are buttons at the edge of the screen, and it stands so far beside it.
constexpr float BESIDE_THE_BUTTONS = 62;

// Somebody may stand for another person, and shares his liking and his tasks then.
Def<ObjectDefinition> PersonOf(const WorldGameObject& npc) {
    if (!npc.obj_def || npc.obj_def->npc_alias.empty()) return npc.obj_def;
    return GameBalance::me()->GetData<ObjectDefinition>(npc.obj_def->npc_alias);
}

}  // namespace

// ---- Tasks ----

void HUDTasksGUI::Init() { ExtentionTools::Deactivate(item_prefab); }

void HUDTasksGUI::Draw(const std::string& npc_id) {
    _npc_id = npc_id;
    _items.Clear();
    if (!npc_id.empty()) {
        for (const KnownNPC::TaskState& task : MainGame::me->save->known_npcs->GetOrCreateNPC(npc_id).tasks) {
            if (task.state == NPCTaskState::Complete) continue;
            HUDTaskItemGUI& line = _items.Add(item_prefab);
            line.task_id = task.id;
            line.txt->SetText(task.GetTaskText());
            if (Contains(_hidden_tasks, task.id)) line.txt->SetAlpha(0);
        }
    }
    _items.LayOut();
    engine::GuiRect::UpdateAnchorsBelow(object());
    object().SetActive(!_items.empty());
}

Ref<engine::SceneObject> HUDTasksGUI::GetMarkerPointOfTask(const std::string& npc_id,
                                                           const std::string& task_id) const {
    if (npc_id != _npc_id || !object().active()) return nullptr;
    for (const Ref<HUDTaskItemGUI>& line : _items) {
        if (line->task_id == task_id) return line->marker_point;
    }
    return nullptr;
}

void HUDTasksGUI::SetTaskHiddenState(bool hidden, const std::string& task_id) {
    std::erase(_hidden_tasks, task_id);
    if (hidden) return _hidden_tasks.push_back(task_id);
    for (const Ref<HUDTaskItemGUI>& line : _items) {
        if (line->task_id == task_id)
            WidgetTweenExtensions::ChangeAlpha(*line->txt, line->txt->alpha(), 1, TASK_FADE_TIME);
    }
}

// ---- The panel ----

void RelationGUI::Init() {
    object().parent()->SetActive(true);
    npc_tasks->Init();
    Hide();
}

void RelationGUI::Open(const Ref<WorldGameObject>& npc, bool) {
    const Def<ObjectDefinition> person = npc ? PersonOf(*npc) : nullptr;
    if (!person || (!npc->IsWorker() && !person->IsNPC())) return;
    if (!npc->IsWorker() && person->npc_in_list) MainGame::me->save->OnMetNPC(person->id);
    // A change is told only of the person whom the player has been looking at all the while.
    if (person->id != _npc_id || (!_npc && engine::Time::frame() - _hide_frame > 1))
        _current_relation.reset();
    _npc = npc;
    _npc_obj_def = person;
    _npc_id = person->id;
    DrawWho(*npc);
    object().SetActive(true);
    Update();
    npc_tasks->Draw(npc->IsWorker() ? "" : _npc_id);
    KwL::EnsureChildLabelsHasCorrectFont(&object(), true);
}

void RelationGUI::DrawWho(WorldGameObject& npc) {
    const Shared<engine::Sprite> portrait = EasySpritesCollection::GetSprite("char_" + _npc_id, true);
    SetPicture(face, portrait ? portrait : npc.GetHeadSprite());
    face->object().parent()->SetActive(bool(face->sprite()));
    back->SetHeight(PANEL_HEIGHT);
    const Shared<Worker> worker = npc.IsWorker() ? npc.worker() : nullptr;
    SetActive(relation_bar_go, !npc.IsWorker());
    SetActive(label_relation, !npc.IsWorker());
    SetActive(label_description, npc.IsWorker());
    if (!worker) return label_name->SetText(KwL::L(_npc_id));
    std::string skulls;
    for (int n = npc.data()->GetBodySkulls(true).positive; n > 0; --n) skulls += "(skull)";
    label_name->SetText(skulls);
    label_description->SetText(worker->GetWorkerEfficiencyText());
}

void RelationGUI::Hide() {
    object().SetActive(false);
    if (_npc) _hide_frame = engine::Time::frame();
    _npc = nullptr;
    _npc_obj_def = nullptr;
    npc_tasks->Draw("");
}

Def<ObjectDefinition> RelationGUI::GetCurrentInteractiveNPC() const { return _npc ? _npc_obj_def : nullptr; }

void RelationGUI::Update() {
    const Ref<HUD> hud = GUIElements::me->hud;
    if (!object().active_self() || !hud || !hud->zone_descr_object) return;
    // It would only peep out from behind a window.
    object().GetComponentInParent<engine::Panel>()->SetAlpha(BaseGUI::all_guis_closed() ? 1 : 0);
    const bool hud_in_sight = hud->object().active_self() && !EqualsTo(hud->panel->alpha(), 0);
    Ref<engine::SceneObject> place =
        hud->zone_descr_object->active_self() ? anchor_zone_info : anchor_zone_name;
    if (!hud_in_sight && EqualsTo(object().GetLink<engine::GuiRect>()->alpha(), 1)) place = anchor_no_zone;
    const glm::vec3 beside(VornInput::touch_active() ? BESIDE_THE_BUTTONS : 0, 0, 0);
    object().SetLocalPosition(place->local_position() - beside);
    RedrawRelation();
}

void RelationGUI::RedrawRelation() {
    if (!_npc) return;
    const int relation = WorldGameObject::GetRelation(_npc_id);
    label_relation->SetText(std::to_string(relation));
    progress_bar->SetValue(relation / 100.0f);
    const std::optional<int> told = std::exchange(_current_relation, relation);
    if (told && told != relation) _npc->ShowRelationChangeBubble(relation - *told);
}

void RelationGUI::OnShownRelationBubble(const Ref<WorldGameObject>& npc) {
    if (_npc && npc && PersonOf(*npc) == _npc_obj_def)
        _current_relation = WorldGameObject::GetRelation(_npc_id);
    RedrawRelation();
}

void RelationGUI::ChangeHUDAlpha(bool show, bool animated) {
    LogInfo("ChangeHUDAlpha show=", show);
    WidgetTweenExtensions::Fade(*object().GetLink<engine::GuiRect>(), show, animated);
}
