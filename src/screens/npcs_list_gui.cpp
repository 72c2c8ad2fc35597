/*
 * Fills a page with the people the player knows, and their open tasks. Open sorts the list in the
 * save, passes over those that IsListed refuses and draws the others from a template. Each entry
 * draws its own tasks in the same way and grows to hold them, and only then are the entries laid
 * out below each other.
 */
#include "screens/npcs_list_gui.h"

#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "world/world_game_object.h"

TYPE(NPCListQuestText, engine::Component);
TYPE(NPCItemGUI, engine::Component);
TYPE(NPCsListGUI, GamePageGUI);

namespace {

constexpr std::string_view PLAYER_ID = "player";

bool IsListed(const std::string& npc_id) {
    // The player is let in before the lookup, so he needs no definition. Everyone else needs one
    // that lets the relation be seen.
    if (npc_id == PLAYER_ID) return true;
    const auto definition = GameBalance::me()->GetDataOrNull<ObjectDefinition>(npc_id);
    return definition && !npc_id.starts_with("worker_zombie") && definition->IsRelationVisible();
}

}  // namespace

void NPCListQuestText::Draw(const KnownNPC::TaskState& task) {
    txt->SetText((KwL::IsEastern() ? "(*)" : "(*) ") + task.GetTaskText());
}

void NPCItemGUI::Draw(const KnownNPC& npc) {
    const std::string& id = npc.npc_id;
    const auto definition = GameBalance::me()->GetDataOrNull<ObjectDefinition>(id);
    npc_name->SetText(KwL::L(id));
    npc_descr->SetText(KwL::L("desc_" + id));
    top_icon_txt->SetText(definition ? definition->day_icon : "");
    // An alias lends its portrait: with the alias "smith" the sprite is "char_smith", whatever the
    // id. Name and description still follow the id.
    const std::string& face = definition && !definition->npc_alias.empty() ? definition->npc_alias : id;
    char_spr->SetSprite(EasySpritesCollection::GetSprite("char_" + face));

    ExtentionTools::SetActive(go_relation, id != PLAYER_ID);
    // The player has no relation to himself, so its bar is hidden and not filled.
    if (id != PLAYER_ID) {
        const int relation = WorldGameObject::GetRelation(id);
        relation_txt->SetText(engine::Join(relation));
        relation_pb->SetValue(static_cast<float>(relation) / 100);
    }

    // Tasks of an earlier drawing go first, or they would pile up.
    _tasks.Clear();
    ExtentionTools::Deactivate(_task_template);
    for (const KnownNPC::TaskState& task : npc.tasks) {
        if (task.state != NPCTaskState::Complete) _tasks.Add(_task_template).Draw(task);
    }
    // The bounds below are measured from the placed tasks, so this has to come before them.
    table->Reposition();

    constexpr int MARGIN = 8;
    engine::Widget& frame = *object().GetComponent<engine::Widget>();
    const float bottom = engine::GuiRect::BoundsBelow(table->object(), object()).min.y;
    // Heights run downwards from zero: a bottom at -120 asks for 8 + 120 = 128. The max lets the
    // frame grow but never shrink.
    frame.SetHeight(std::max(frame.height(), MARGIN - RoundToInt(bottom)));
}

void NPCsListGUI::Init() {
    ExtentionTools::Deactivate(_entry_template);
    BaseGUI::Init();
}

void NPCsListGUI::Open() {
    BaseGUI::Open();
    PrintTips({GameKeyTip::Close()});
    _entries.Clear();
    KnownNPCList& known = *MainGame::me->save->known_npcs;
    // This sorts the save's own list, not a copy.
    known.Sort();
    for (const KnownNPC& npc : known.npcs) {
        if (IsListed(npc.npc_id)) _entries.Add(_entry_template).Draw(npc);
    }
    // Waits until all entries are drawn, since Draw may change their heights.
    _entries.LayOut();
    scroll->ScrollToTop();
}

bool NPCsListGUI::OnPressedUp() {
    scroll->Scroll(gamepad_scroll_speed);
    return true;
}

bool NPCsListGUI::OnPressedDown() {
    // The opposite sign of OnPressedUp, at the same speed.
    scroll->Scroll(-gamepad_scroll_speed);
    return true;
}
