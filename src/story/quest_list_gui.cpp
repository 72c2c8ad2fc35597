#include "story/quest_list_gui.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "crafting/object_craft_definition.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/texture_drawer.h"
#include "engine/core/time.h"
#include "engine/gui/layout_group.h"
#include "engine/gui/text/label.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "foundation/vec_tools.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "input/game_key.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "map/build_mode_logics.h"
#include "map/door.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::Widget;

TYPE(QuestListItemGUI, engine::Component);
TYPE(QuestListGUI, engine::Component);

namespace {

constexpr float EFFECT_SECONDS = 5;
constexpr float REFRESH_SECONDS = 60;

// On the keyboard the bag has a key of its own. The other devices open its window at the page seen last.
std::string SignOfBag() {
    const bool has_keys = !VornInput::gamepad_active() && !VornInput::touch_active();
    const std::string own = has_keys ? GameKeyTip::GetSign(GameKey::Inventory) : "";
    return own.empty() ? GameKeyTip::GetSign(GameKey::GameGUI) : own;
}

// "%1" to "%5" in a quest's line are these keys, on the device in use.
std::string LineOf(const std::string& quest_id) {
    constexpr auto sign = &GameKeyTip::GetSign;
    return KwL::L("qt_" + quest_id, SignOfBag(), sign(GameKey::Attack), sign(GameKey::Move),
                  sign(GameKey::Interaction), sign(GameKey::Work));
}

// It keeps its size, around the middle of the point.
void AnchorTo(Widget& effect, const Widget& point) {
    const auto side = [&](int offset) {
        return engine::AnchorSide{.target = &point.object(), .relative = 0.5f, .absolute = offset};
    };
    const glm::ivec2 size = effect.size();
    effect.SetLeftAnchor(side(-size.x / 2));
    effect.SetRightAnchor(side(size.x - size.x / 2));
    effect.SetBottomAnchor(side(-size.y / 2));
    effect.SetTopAnchor(side(size.y - size.y / 2));
}

Ref<WorldGameObject> NearestToPlayer(const WorldMap::Objects& objects) {
    const Ref<WorldGameObject> player = MainGame::me->player;
    if (objects.empty() || !player) return nullptr;
    return std::ranges::min(objects, {}, [&](const Ref<WorldGameObject>& object) {
        return VecTools::DistSqrTo(object->object().position(), player->object().position());
    });
}

// The crypt's stairs are there only while the player is below.
bool IsOfCrypt(const std::string& obj_id) { return obj_id.starts_with("dungeon_"); }

// The stairs refuse whoever has not cleared the level, but for the last ones, which lead home.
Ref<WorldGameObject> NearestMobBeforeStairs() {
    const Ref<TextureDrawer> crypt = DungeonVisit::IsOn() ? MainGame::me->dungeon_root() : nullptr;
    if (!crypt || crypt->IsCleared() || !DungeonPreset::Load(crypt->cur_dungeon_preset->dungeon_level + 1))
        return nullptr;
    WorldMap::Objects mobs = crypt->spawned_mobs;
    std::erase_if(mobs, [](const Ref<WorldGameObject>& mob) { return !mob || mob->is_dead(); });
    // A mimic passes for a chest, and is given away only when nobody else is left.
    WorldMap::Objects open = mobs;
    std::erase_if(open, [](const Ref<WorldGameObject>& mob) { return mob->obj_id == "mimic"; });
    return NearestToPlayer(open.empty() ? mobs : open);
}

// What is not there is dug where its plot is marked, or planned at a desk that offers it.
Ref<WorldGameObject> WhereToBuild(const std::string& obj_id) {
    const std::string site = obj_id + "_place";
    if (const auto plot = NearestToPlayer(WorldMap::GetWorldGameObjectsByObjId(site))) return plot;
    Def<ObjectCraftDefinition> plan = BuildModeLogics::GetObjectPutCraftDefinition(obj_id);
    if (!plan) plan = BuildModeLogics::GetObjectPutCraftDefinition(site);
    if (!plan || !MainGame::me->save->IsCraftVisible(*plan)) return nullptr;
    const std::vector<std::string> desks(plan->builder_ids.begin(), plan->builder_ids.end());
    return NearestToPlayer(WorldMap::GetWorldGameObjectsByObjId(desks));
}

Ref<WorldGameObject> ArrowTargetOf(const QuestDefinition& quest) {
    // The arrow is aimed all the time, but what is missing is told once.
    static engine::PerRun<std::set<std::string>> missed;
    Ref<WorldGameObject> target;
    if (const std::string& tag = quest.arrow_wgo_custom_tag; !tag.empty()) {
        target = WorldMap::GetWorldGameObjectByCustomTag(tag, missed->contains(tag));
        if (!target) missed->insert(tag);
    }
    const std::string& id = quest.arrow_wgo_obj_id;
    if (target || id.empty()) return target;
    if (IsOfCrypt(id)) target = NearestMobBeforeStairs();
    if (!target) target = NearestToPlayer(WorldMap::GetWorldGameObjectsByObjId(id));
    if (target) return target;
    return IsOfCrypt(id) ? WorldMap::GetWorldGameObjectByObjId("crypt_door", true) : WhereToBuild(id);
}

// The inner side of the door of the room in which something is; none in the open air.
Ref<WorldGameObject> DoorOfRoomAround(const WorldGameObject& thing) {
    const Ref<WorldZone> room = WorldZone::GetZoneOfPoint(thing.object().position());
    if (!room) return nullptr;
    for (const Ref<WorldGameObject>& door : WorldMap::GetWorldGameObjectsByObjId("door")) {
        if (DoorTag::IsInRoom(door->custom_tag) &&
            WorldZone::GetZoneOfPoint(door->object().position()) == room)
            return door;
    }
    return nullptr;
}

// Rooms lie apart on the map, so the way into or out of one is its door; out of the crypt it is the stairs.
Ref<WorldGameObject> NextStopTo(const Ref<WorldGameObject>& target) {
    const bool is_above = DungeonVisit::IsOn() && !target->object().GetComponentInParent<TextureDrawer>();
    if (is_above) return NearestToPlayer(WorldMap::GetWorldGameObjectsByObjId("dungeon_exit"));
    const Ref<WorldGameObject> way_out = DoorOfRoomAround(*MainGame::me->player);
    const Ref<WorldGameObject> far_side = DoorOfRoomAround(*target);
    if (way_out == far_side) return target;
    if (way_out) return way_out;
    return WorldMap::GetWorldGameObjectByCustomTag(DoorTag::Outside(far_side->custom_tag));
}

// Of the shown quests that fit.
Ref<WorldGameObject> FirstTarget(bool (*fits)(const QuestDefinition& quest)) {
    for (const Shared<QuestState>& state : MainGame::me->save->quests->GetCurrentQuests()) {
        const QuestDefinition& quest = state->definition;
        if (!quest.quest_visible || !fits(quest)) continue;
        if (const Ref<WorldGameObject> target = ArrowTargetOf(quest)) return target;
    }
    return nullptr;
}

// While he is in the crypt, the parish can wait. The story, which comes once, goes before the daily round.
void AimArrow() {
    if (!MainGame::me || !MainGame::me->save || !GUIElements::me->tutorial_arrow) return;
    Ref<WorldGameObject> target;
    if (DungeonVisit::IsOn())
        target = FirstTarget([](const QuestDefinition& quest) { return IsOfCrypt(quest.arrow_wgo_obj_id); });
    if (!target) target = FirstTarget([](const QuestDefinition& quest) { return quest.one_time_quest; });
    if (!target) target = FirstTarget([](const QuestDefinition&) { return true; });
    GUIElements::me->tutorial_arrow->AttachToWGO(target && MainGame::me->player ? NextStopTo(target)
                                                                                : target);
}

}  // namespace

void QuestListItemGUI::Draw(const QuestState& quest_state, bool is_new) {
    _quest_id = quest_state.definition.id;
    KwL::EnsureLabelHasCorrectFont(txt, false);
    txt->SetText("(quest) " + LineOf(_quest_id));
    if (is_new) return ShowNewQuestEffect();

    LogInfo("re-linking effect for q = ", _quest_id);
    const auto effect = _effects->find(_quest_id);
    if (effect == _effects->end() || !effect->second) return;
    LogInfo("re-link found");
    AnchorTo(*effect->second, *fx_point);
}

void QuestListItemGUI::ShowNewQuestEffect() {
    const QuestListGUI* list = object().GetComponentInParent<QuestListGUI>(Among::All);
    if (!list || !list->new_quest_fx_prefab) return;
    const Ref<Widget> effect = ExtentionTools::Copy(list->new_quest_fx_prefab, &list->object());
    AnchorTo(*effect, *fx_point);
    (*_effects)[_quest_id] = effect;
    KwTimer::AddTimer(EFFECT_SECONDS, {effect, [quest_id = _quest_id](Widget& self) {
                                           if ((*_effects)[quest_id] == &self) _effects->erase(quest_id);
                                           engine::Destroy(&self.object());
                                       }});
}

void QuestListGUI::Init() {
    table = object().GetComponentInChildren<engine::Table>(Among::All);
    _item_prefab = object().GetComponentInChildren<QuestListItemGUI>(Among::All);
    ExtentionTools::Deactivate(_item_prefab);
    ExtentionTools::Deactivate(new_quest_fx_prefab);
    VornInput::on_input_changed().Add({this, [](QuestListGUI& self) { self._refresh_time = 0; }});
}

void QuestListGUI::Update() {
    const float before = std::exchange(_refresh_time, _refresh_time - engine::Time::delta());
    // Once a second, since the player walks and things come and go.
    if (MainGame::game_started && std::floor(before) != std::floor(_refresh_time)) AimArrow();
    if (_refresh_time >= 0) return;
    _refresh_time = REFRESH_SECONDS;
    Redraw();
}

void QuestListGUI::Redraw() {
    if (!_item_prefab || !MainGame::me || !MainGame::me->save) return;
    _quests.Clear();

    for (const Shared<QuestState>& quest : MainGame::me->save->quests->GetCurrentQuests()) {
        const QuestDefinition& definition = quest->definition;
        if (!definition.quest_visible) continue;
        const bool is_new = object().active() && !Contains(_shown_quests, definition.id);
        if (is_new) _shown_quests.push_back(definition.id);
        _quests.Add(_item_prefab).Draw(*quest, is_new);
    }
    table->Reposition();
    Widget::UpdateAnchorsBelow(object());
    const Widget& screen = *GUIElements::me->screen_size_widget;
    const engine::Rect lines = Widget::BoundsBelow(table->object(), screen.object());
    _lower_end = lines.empty() ? 0 : screen.box().max.y - lines.min.y;
    AimArrow();
}
