#pragma once

#include "gui/template_copies.h"
#include "screens/game_gui.h"
#include "story/known_npc_list.h"

// One task in the entry of a person.
class NPCListQuestText : public engine::Component {
public:
    Ref<engine::Label> txt;

    void Draw(const KnownNPC::TaskState& task);

    FIELDS(NPCListQuestText, txt)
};

// A person: portrait, name, the day on which he is met, how he likes the player, and what he waits for.
class NPCItemGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> char_spr;
    Ref<engine::ProgressBar> relation_pb;
    Ref<engine::Label> relation_txt, npc_name, npc_descr, top_icon_txt;
    Ref<engine::SceneObject> go_relation;
    Ref<engine::Table> table;  // of the texts; the entry grows with it

    void Draw(const KnownNPC& npc);

private:
    Ref<NPCListQuestText> _task_template;
    TemplateCopies<NPCListQuestText> _tasks;

    FIELDS(NPCItemGUI, char_spr, relation_pb, relation_txt, npc_name, npc_descr, top_icon_txt, go_relation,
           table, _task_template)
};

// The page with the people whom the player has met.
class NPCsListGUI : public GamePageGUI {
public:
    Ref<engine::ScrollView> scroll;
    float gamepad_scroll_speed = 5;  // in steps of the mouse wheel

    void Init() override;
    void Open() override;
    bool OnPressedUp() override;
    bool OnPressedDown() override;

private:
    Ref<NPCItemGUI> _entry_template;
    TemplateCopies<NPCItemGUI> _entries;

    FIELDS(NPCsListGUI, scroll, gamepad_scroll_speed, _entry_template)
};
