#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/per_run.h"
#include "gui/template_copies.h"

class QuestState;

// One line of the quest list.
class QuestListItemGUI : public engine::Component {
public:
    Ref<engine::Label> txt;
    Ref<engine::Widget> fx_point;  // where the effect of a new quest plays

    void Draw(const QuestState& quest_state, bool is_new);
    void ShowNewQuestEffect();

private:
    // By quest: an effect outlives its line and moves to the one that takes its place.
    static inline engine::PerRun<std::map<std::string, Ref<engine::Widget>>> _effects;

    std::string _quest_id;

    FIELDS(QuestListItemGUI, txt, fx_point)
};

// The part of the HUD that lists the visible running quests. It points the tutorial arrow at the object of
// the first quest that has one.
class QuestListGUI : public engine::Component {
public:
    Ref<engine::Table> table;
    Ref<engine::Widget> new_quest_fx_prefab;  // may be absent

    void Init();
    // From now on every quest counts as new.
    void ResetAtGameStart() { _shown_quests.clear(); }
    void Redraw();
    const std::vector<Ref<QuestListItemGUI>>& lines() const { return _quests.all(); }
    // How far the lines reach down from the upper edge of the screen.
    float lower_end() const { return _lower_end; }

    // A window may have given him other keys meanwhile.
    void OnEnable() override { _refresh_time = 0; }
    void Update() override;

private:
    TemplateCopies<QuestListItemGUI> _quests;
    Ref<QuestListItemGUI> _item_prefab;
    float _refresh_time = 0;
    float _lower_end = 0;
    std::vector<std::string> _shown_quests;  // those that have had their effect

    FIELDS(QuestListGUI, table, new_quest_fx_prefab)
};
