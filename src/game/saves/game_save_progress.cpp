/*
 * Keeps what the player has reached: techs, crafts, works, phrases, perks, zones, tasks and the
 * toolbar. The progress lists are plain vectors treated as sets, so additions test for the id
 * first. Buying a tech runs from CanBuyTech through the payment to UnlockTech, which spreads into
 * the lists of crafts, works and phrases. A finished craft is reported to quests, statistics and
 * achievements, and may unlock a recipe in turn. A task change is both recorded with the NPC and
 * shown on screen, partly after a flight that outlasts the call.
 */
#include "game/saves/game_save.h"

#include <algorithm>

#include "characters/player_component.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/object_group_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/item.h"
#include "engine/render/camera.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/relation_gui.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "platform/achievements_system.h"
#include "platform/stats.h"
#include "story/known_npc_list.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

namespace {

// Keeps the order of arrival and searches from the front each time.
void AddOnce(std::vector<std::string>& list, const std::string& id) {
    if (!Contains(list, id)) list.push_back(id);
}

// The recipe by which a zombie does the alchemy that the player has just done, or "".
std::string ZombiesRecipeFor(const CraftDefinition& craft) {
    using enum ItemDefinition::AlchemyType;
    if (craft.craft_type == CraftType::AlchemyDecompose && !craft.needs.empty() &&
        !craft.needs[0]->id.empty()) {
        const ItemPtr output = craft.GetFirstRealOutput();
        // No output, or an output without a definition, counts as None and so ends in "".
        const auto kind = output && output->definition() ? output->definition()->alch_type : None;
        // The number of the kind is part of the recipe's id: kind 2 made from "bone" asks for
        // "alchemy_2_bone". Renumbering AlchemyType would therefore miss the recipes, and the id
        // is returned only if the balance data has it.
        const std::string id = engine::Join("alchemy_", static_cast<int>(kind), "_", craft.needs[0]->id);
        const bool is_part = kind == Powder || kind == Fluid || kind == Essence;
        return is_part && GameBalance::me()->GetDataOrNull<CraftDefinition>(id) ? id : "";
    }
    if (craft.craft_type != CraftType::MixedCraft) return {};
    std::string mixed;
    for (const ItemPtr& need : craft.needs) {
        // Tech points are a cost and no ingredient, so they don't enter the id.
        if (TechDefinition::IsTechPoint(need->id)) continue;
        const std::vector<std::string> pieces = engine::SplitNonEmpty(need->id, ':');
        // Only the piece after the last colon counts, and the order of the needs is kept:
        // "a:b:salt" and "water" become "mix_salt_water". Unlike above, the id isn't looked up in
        // the balance data.
        if (!pieces.empty()) mixed += "_" + pieces.back();
    }
    return mixed.empty() ? "" : "mix" + mixed;
}

Ref<WorldGameObject> PersonOrPlayer(const std::string& npc_id) {
    for (const auto& wgo : WorldMap::objs()) {
        if (wgo && wgo->obj_id == npc_id) return wgo;
    }
    // Somebody who isn't in the world now still needs a place for the bubble and the mark, so the
    // player lends his.
    return MainGame::me->player;
}

// Where the hint for talking stands, nothing else should.
constexpr glm::vec3 ABOVE_HINT(0, 36, 0);

// To the right of the mark, and of the player, over whose head his answers open to the left.
glm::vec3 PlaceBesideMark(glm::vec3 mark) {
    constexpr float HALF_THE_LONGEST_TEXT = 138;
    // Takes whichever stands further right. With the mark at 100 and the player at 160 the text
    // goes to 160 + 138 = 298; height and depth stay.
    mark.x = std::max(mark.x, MainGame::me->player->object().position().x) + HALF_THE_LONGEST_TEXT;
    return mark;
}

// Lets a mark fly from somebody to the line of a task, and calls back when it is there. A new task shows only
// then.
void FlyMarkToTask(const Ref<HUDTasksGUI>& list, const Ref<engine::SceneObject>& from,
                   const std::string& npc_id, const std::string& task_id, bool is_new,
                   const Callback<>& on_arrived) {
    constexpr float FLIGHT_SECONDS = 1;
    const Ref<FlyingObject> mark = FlyingObject::CreateFlyingGUISprite("icon_quest_mark_small", from);
    LogInfo("Create flying object");
    ExtentionTools::SetGUIPosToWorldPos(mark->object(), from->position() + ABOVE_HINT,
                                        *MainGame::me->world_cam, *MainGame::me->gui_cam);
    // The line is hidden and redrawn before the mark sets out, otherwise the new task would be
    // seen ahead of its mark.
    if (is_new) {
        list->SetTaskHiddenState(true, task_id);
        list->Redraw();
    }
    // Runs after this function has returned, so everything is captured by value. On arrival a new
    // task is shown, while the line of any other is hidden before the caller hears of it.
    mark->on_reached_dest = [=] {
        list->SetTaskHiddenState(!is_new, task_id);
        on_arrived();
    };
    // The goal is passed as a function and not as a point, so it can be asked for again while the
    // list moves or changes.
    mark->StartSmoothFlyAndBounceToAMovingObject([=] { return list->GetMarkerPointOfTask(npc_id, task_id); },
                                                 FLIGHT_SECONDS);
}

}  // namespace

// Checks neither price nor parents; that is CanBuyTech's part. A second call adds nothing to the
// lists, but ApplyTech and the statistics event run again.
void GameSave::UnlockTech(const std::string& tech_id) {
    const auto tech = GameBalance::me()->GetDataOrNull<TechDefinition>(tech_id);
    if (!tech) return LogError("No such tech: ", tech_id);
    AddOnce(unlocked_techs, tech_id);
    // RevealHiddenTech logs an error for a tech that isn't hidden, hence the test.
    if (tech->hidden) RevealHiddenTech(tech_id);
    CopyLists({tech->crafts.begin(), tech->crafts.end()}, unlocked_crafts);
    CopyLists({tech->works.begin(), tech->works.end()}, unlocked_works);
    CopyLists(tech->phrases, unlocked_phrases);
    tech->ApplyTech();
    Stats::DesignEvent("Tech:" + tech_id);
}

void GameSave::RevealHiddenTech(const std::string& tech_id) {
    const auto tech = GameBalance::me()->GetDataOrNull<TechDefinition>(tech_id);
    if (!tech) return LogError("Couldn't find technology id = ", tech_id);
    if (!tech->hidden) return LogError("Can't reveal non-hidden tech id = ", tech_id);
    AddOnce(revealed_techs, tech_id);
}

bool GameSave::CanBuyTech(const std::string& tech_id) const {
    const auto tech = GameBalance::me()->GetDataOrNull<TechDefinition>(tech_id);
    if (!tech || Contains(unlocked_techs, tech_id) ||
        !MainGame::me->player->data()->IsEnoughParams(tech->price))
        return false;
    // Every parent must be unlocked, not just one. A tech without parents passes, as all_of is
    // true for an empty range.
    return std::ranges::all_of(tech->parents,
                               [&](const auto* parent) { return Contains(unlocked_techs, parent->id); });
}

bool GameSave::BuyTech(const std::string& tech_id) {
    if (!CanBuyTech(tech_id)) return false;
    // CanBuyTech has already shown that the tech exists and can be paid for, so nothing is tested
    // again here.
    MainGame::me->player->data()->SubFromParams(GameBalance::me()->GetData<TechDefinition>(tech_id)->price);
    UnlockTech(tech_id);
    return true;
}

void GameSave::UnlockAllTechsForTest() {
    for (const auto& tech : GameBalance::me()->techs_data) UnlockTech(tech->id);
}

// "@saw" and "saw" end up as one "saw", and only the first "@" goes. The two lists must not be the
// same one, because adding may move the elements that the loop is walking over.
void GameSave::CopyLists(const std::vector<std::string>& from, std::vector<std::string>& to) {
    for (const std::string& id : from) AddOnce(to, id.starts_with('@') ? id.substr(1) : id);
}

void GameSave::UnlockPerk(const std::string& perk_id) {
    // The return keeps the perk's gifts from being added to the player twice. An id without a
    // definition is still recorded, but gives nothing.
    if (Contains(unlocked_perks, perk_id)) return;
    unlocked_perks.push_back(perk_id);
    if (const auto perk = GameBalance::me()->GetDataOrNull<PerkDefinition>(perk_id))
        MainGame::me->player->AddToParams(perk->output_res);
}

void GameSave::UnlockPhrase(const std::string& phrase) { AddOnce(unlocked_phrases, phrase); }

void GameSave::AddPhraseToBlackList(const std::string& phrase) { AddOnce(black_list_of_phrases, phrase); }

void GameSave::UnlockCraft(const std::string& craft_id) { AddOnce(unlocked_crafts, craft_id); }

// Erases all equal entries; a craft that isn't in the list changes nothing.
void GameSave::LockCraft(const std::string& craft_id) { std::erase(unlocked_crafts, craft_id); }

bool GameSave::IsCraftVisible(const CraftDefinition& craft) const {
    // OnFinishedCraft also records crafts that can be repeated, so the list alone doesn't hide
    // one: the craft must be marked as one-time too.
    return !craft.hidden && !craft.IsLocked() &&
           !(craft.one_time_craft && Contains(completed_one_time_crafts, craft.id));
}

bool GameSave::IsWorkAvailible(const ObjectDefinition& work_obj) const {
    if (!work_obj.need_unlock_work) return true;
    const auto& groups = work_obj.object_groups();
    // Only the first group decides, even if the object belongs to several.
    return Contains(unlocked_works, groups.empty() ? "" : groups[0]->id);
}

bool GameSave::IsSurveyComplete(const std::string& item_id) const {
    // A survey counts for the very item or for its id without the quality suffix, so one done on
    // the plain id covers the other qualities.
    return Contains(completed_one_time_crafts, "surv:" + item_id) ||
           Contains(completed_one_time_crafts,
                    "surv:" + ItemDefinition::StaticGetNameWithoutQualitySuffix(item_id));
}

bool GameSave::IsSurveyComplete(CraftSubType, const std::string& item_id) const {
    return IsSurveyComplete(item_id);
}

void GameSave::OnFinishedCraft(const CraftDefinition& craft) {
    if (const auto player = MainGame::me->player_component()) player->ResetSpentCounters();
    quests->CheckKeyQuests("craft_" + craft.id);
    std::string name = craft.id;
    // Colons separate the parts of an event's name. The craft "a:b" is therefore reported as
    // "Craft:a_b:Finished".
    engine::ReplaceAll(name, ":", "_");
    Stats::DesignEvent("Craft:" + name + ":Finished");

    // The first time only, and for any craft, one-time or not. An id with ":_:" in it is never
    // recorded, so it never triggers the "new" keys.
    if (!Contains(completed_one_time_crafts, craft.id) && craft.id.find(":_:") == std::string::npos) {
        completed_one_time_crafts.push_back(craft.id);
        quests->CheckKeyQuests("newcraft_" + craft.id);
        if (!craft.ach_key.empty()) achievements->CheckKeyQuests("new_" + craft.ach_key);
    }
    // This key is checked at every finish, and at the first one it follows the "new_" key.
    if (!craft.ach_key.empty()) achievements->CheckKeyQuests(craft.ach_key);
    if (const std::string recipe = ZombiesRecipeFor(craft); !recipe.empty()) UnlockCraft(recipe);
}

void GameSave::OnMetNPC(const std::string& npc_id) { known_npcs->GetOrCreateNPC(npc_id); }

void GameSave::OnEnteredWorldZone(const WorldZone& zone) {
    // Later visits end here, so the achievement check comes once for each zone.
    if (Contains(known_world_zones, zone.id)) return;
    known_world_zones.push_back(zone.id);
    achievements->CheckKeyQuests("newzone_" + zone.id);
}

void GameSave::SetTaskState(const std::string& npc_id, const std::string& task_id, NPCTaskState state,
                            Callback<> on_finished) {
    LogInfo("SetTaskState npc=", npc_id, ", task=", task_id, ", state=", state);
    const Ref<HUDTasksGUI> list = GUIElements::me->relation->npc_tasks;
    // Holds the NPC list and copies of the ids instead of the save itself, because it may run when
    // the flight is over and this call long gone.
    const auto note = [=, known = known_npcs] {
        known->GetOrCreateNPC(npc_id).SetQuestState(task_id, state);
        list->Redraw();
    };
    const bool is_new = state == NPCTaskState::Visible;
    if (is_new) {
        // A completed task isn't opened again: no bubble and no flight, but the caller is still
        // called back.
        if (known_npcs->GetOrCreateNPC(npc_id).GetQuestState(task_id) == NPCTaskState::Complete)
            return on_finished();
        // A new task is recorded at once, which also gives the list a line for the mark to aim at.
        note();
    }
    const auto finish = [=] {
        // Completion is recorded only at the end, so the line isn't redrawn as complete while the
        // mark is still on its way.
        if (state == NPCTaskState::Complete) note();
        on_finished();
    };

    const Ref<engine::SceneObject> anchor = PersonOrPlayer(npc_id)->bubble_pos_tf();
    // The state's name in lower case ends the text's key, so Visible asks for
    // "task_bubble_visible". A new state needs a text of its own.
    EffectBubblesManager::ShowImmediately(PlaceBesideMark(anchor->position() + ABOVE_HINT),
                                          KwL::L("task_bubble_" + engine::ToLower(engine::EnumName(state))),
                                          EffectBubblesManager::BubbleColor::Relation);
    // Without a line to fly to, the end comes at once, so that completion is recorded and the
    // caller isn't left waiting.
    if (!list->GetMarkerPointOfTask(npc_id, task_id)) return finish();
    FlyMarkToTask(list, anchor, npc_id, task_id, is_new, finish);
}

void GameSave::SetToolbarEquipped(const std::string& item_id, int index) {
    if (index < 0 || index >= std::ssize(equipped_items)) return;
    // Clears the item's old place first, so it never stands in two slots: an axe moved from 0 to 2
    // leaves 0 empty. What was in slot 2 is overwritten. A wrong index has returned before this
    // and changes nothing.
    UnEquip(item_id);
    equipped_items[index] = item_id;
}

void GameSave::UnEquip(const std::string& item_id) {
    for (std::string& slot : equipped_items) {
        if (slot == item_id) slot.clear();
    }
}

void GameSave::UnEquip(int index) {
    if (index >= 0 && index < std::ssize(equipped_items)) equipped_items[index].clear();
}

int GameSave::GetEquippedIndex(const std::string& item_id) const {
    const auto slot = std::find(equipped_items.begin(), equipped_items.end(), item_id);
    // -1 means that the item isn't on the toolbar, so test for it before using the result as an
    // index.
    return slot == equipped_items.end() ? -1 : static_cast<int>(slot - equipped_items.begin());
}

std::string GameSave::GetEquippedItem(int index) const {
    // A wrong index reads like an empty slot, so callers can't tell the two apart.
    return index >= 0 && index < std::ssize(equipped_items) ? equipped_items[index] : std::string();
}
