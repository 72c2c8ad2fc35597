#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "gui/template_copies.h"

class ObjectDefinition;
class WorldGameObject;

// A task in the list.
class HUDTaskItemGUI : public engine::Component {
public:
    Ref<engine::Label> txt;
    Ref<engine::SceneObject> marker_point;  // where its flying mark lands
    std::string task_id;

    FIELDS(HUDTaskItemGUI, txt, marker_point)
};

// The open tasks of the person that the player stands before.
class HUDTasksGUI : public engine::Component {
public:
    Ref<HUDTaskItemGUI> item_prefab;

    void Init();
    // Without an id, or without tasks, it is hidden.
    void Draw(const std::string& npc_id);
    void Redraw() { Draw(std::string(_npc_id)); }
    const std::vector<Ref<HUDTaskItemGUI>>& items() const { return _items.all(); }

    // None unless that task is in sight.
    Ref<engine::SceneObject> GetMarkerPointOfTask(const std::string& npc_id,
                                                  const std::string& task_id) const;
    // A hidden task is not seen from the next drawing on; it fades in when it is no longer hidden.
    void SetTaskHiddenState(bool hidden, const std::string& task_id);
    void ForgetHiddenTasks() { _hidden_tasks.clear(); }

private:
    std::string _npc_id;
    TemplateCopies<HUDTaskItemGUI> _items;
    std::vector<std::string> _hidden_tasks;

    FIELDS(HUDTasksGUI, item_prefab)
};

// Who the player stands before: a person with his liking and his tasks, or a zombie with how well it works.
class RelationGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> face;
    Ref<engine::Label> label_name, label_description, label_relation;
    Ref<engine::Widget> back;
    Ref<engine::ProgressBar> progress_bar;
    Ref<engine::SceneObject> relation_bar_go;
    // Its places: below the name of the zone, below its description, and without the HUD.
    Ref<engine::SceneObject> anchor_zone_name, anchor_zone_info, anchor_no_zone;
    Ref<HUDTasksGUI> npc_tasks;

    void Init();
    // Shows nothing for what is neither a person nor a worker.
    void Open(const Ref<WorldGameObject>& npc, bool animated = true);
    void Hide();
    // Of whom it shows, or none.
    Def<ObjectDefinition> GetCurrentInteractiveNPC() const;

    // A change since the last time rises over the person.
    void RedrawRelation();
    // A change has risen over this person already.
    void OnShownRelationBubble(const Ref<WorldGameObject>& npc);
    void ChangeHUDAlpha(bool show, bool animated);

    // Takes its place, and follows the liking.
    void Update() override;

private:
    void DrawWho(WorldGameObject& npc);

    Ref<WorldGameObject> _npc;
    Def<ObjectDefinition> _npc_obj_def;
    std::string _npc_id;
    std::optional<int> _current_relation;  // as the player has been told
    std::int64_t _hide_frame = -2;

    FIELDS(RelationGUI, face, label_name, label_description, label_relation, back, progress_bar,
           relation_bar_go, anchor_zone_name, anchor_zone_info, anchor_no_zone, npc_tasks)
};
