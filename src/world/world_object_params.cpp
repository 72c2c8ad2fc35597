/*
 * Reads and changes the numbers of a world object: parameters, health, energy, quality, and the
 * prices and rewards of answers. The values live in `_data`; GetParam lays the effect of totems
 * over them on reading, without storing it. SetParam with a name also lets the quests react when
 * the object is the player, whereas AddToParams and SubParam by name write to `_data` directly.
 * Quality is computed anew from definition, contents and decay at each call.
 */
#include "world/world_game_object.h"

#include <algorithm>
#include <cmath>

#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "expressions/smart_res.h"
#include "foundation/direction.h"
#include "foundation/extention_tools.h"
#include "foundation/text/local_numbers.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/hud/drop_collect_gui.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "story/quest_system.h"
#include "world/components_manager.h"

using ExtentionTools::EqualsTo;

// ---- Parameters ----

float WorldGameObject::GetParam(std::string_view param_name, float default_value) {
    const float own = _data->GetParam(param_name, default_value),
                totems = totem_effect->Get(param_name, default_value);
    // A default of 1 marks a factor, anything else an amount. As a factor, 1.2 of its own and 1.5
    // from totems give 1.8; as an amount, 3 and 2 give 5.
    return EqualsTo(default_value, 1) ? own * totems : own + totems;
}

int WorldGameObject::GetParamInt(std::string_view param_name) { return RoundToInt(GetParam(param_name)); }

void WorldGameObject::SetParam(std::string_view param_name, float value) {
    // The value is written before the quests are checked, so that they judge by the new one.
    _data->SetParam(param_name, value);
    if (!_is_player || !MainGame::me || !MainGame::me->save) return;
    if (const Shared<QuestSystem>& quests = MainGame::me->save->quests) quests->CheckQuestsState();
}

void WorldGameObject::SetParam(const GameRes& game_res) {
    _data->SetParam(game_res);
    // These two are orders, and are not kept.
    for (const auto& [name, type] :
         {std::pair("dur_cross", ItemType::GraveStone), {"dur_fence", ItemType::GraveFence}}) {
        if (!game_res.Has(name)) continue;
        // A "dur_fence" of 0.5 sets the fence's durability to 0.5 and is then cleared to 0.
        // Without a fence it is cleared just the same, so it doesn't wait for a later one.
        if (const ItemPtr part = GetItemOfType(type)) part->set_durability(game_res.Get(name));
        _data->SetParam(name, 0);
        Redraw(true);
    }
}

// For the player, hp is capped here, as set_hp has no cap of its own, and energy goes through
// set_energy, which caps it and counts tiredness. Everything else is added as it is.
void WorldGameObject::AddToParams(const GameRes& game_res) {
    for (const GameResAtom& atom : game_res.ToAtomList()) {
        if (_is_player && atom.type == "hp") {
            set_hp(std::min(hp() + atom.value, static_cast<float>(MainGame::me->save->max_hp)));
        } else if (_is_player && atom.type == "energy") {
            set_energy(energy() + atom.value);
        } else {
            _data->AddToParams(atom);
        }
    }
}

// Doesn't treat hp and energy specially: no cap, no tiredness and no quest check, even for the
// player.
void WorldGameObject::AddToParams(std::string_view param_name, float value) {
    _data->AddToParams(param_name, value);
}

void WorldGameObject::SubParam(std::string_view param_name, float value) {
    _data->SubFromParams(param_name, value);
}

float WorldGameObject::energy() { return GetParam("energy"); }

void WorldGameObject::set_energy(float value) {
    // Must be taken before the new value is stored. Going from 50 to 30 gives a fall of 20, which
    // is added to tiredness; a rise gives none and doesn't lower tiredness either.
    const float fall = energy() - value;
    SetParam("energy", std::min(value, static_cast<float>(MainGame::me->save->max_energy)));
    if (!_is_player || fall <= 0) return;
    AddToParams(TIREDNESS, fall);
    // Tiredness may reach the maximum without effect. Beyond it, it is held there, and the buff is
    // added unless its parameter shows it is already running.
    if (GetParam(TIREDNESS) <= MAX_TIREDNESS) return;
    SetParam(TIREDNESS, MAX_TIREDNESS);
    if (GetParamInt(TIRED_PARAM_NAME) == 0) BuffsLogics::AddBuff(TIRED_BUFF_NAME);
}

void WorldGameObject::ClearTiredness() { SetParam(TIREDNESS, 0); }

float WorldGameObject::sanity() { return GetParam("sanity"); }

void WorldGameObject::set_sanity(float value) {
    SetParam("sanity", std::min(value, static_cast<float>(MainGame::me->save->max_sanity)));
}

float WorldGameObject::hp() { return _data->hp(); }
void WorldGameObject::set_hp(float value) { _data->set_hp(value); }
float WorldGameObject::progress() { return _data->progress(); }
void WorldGameObject::set_progress(float value) { _data->set_progress(value); }

// ---- Quality ----

float WorldGameObject::quality_k() { return GetParam("quality_k", 1); }

float WorldGameObject::quality() {
    // A multiplier of almost zero marks an object without quality, and spares the work below.
    if (!obj_def || std::abs(obj_def->quality_multiplier) < 0.001f) return 0;
    if (obj_def->quality_type == ObjectDefinition::QualityType::Grave) return GraveQuality();
    const float contents =
        (1 - GetDecayFactor()) * _data->GetInventoryQuality() * _data->GetInventoryQualityMultiplier();
    // Rounded to one decimal. With a definition quality of 2, contents worth 4, decay 50 and both
    // multipliers at 1, the sum is 2 + 0.5 * 4 = 4; a quality_k of 0.93 turns that into 37.2, then
    // 37, then 3.7.
    return RoundEven((obj_def->quality + contents) * obj_def->quality_multiplier * quality_k() * 10) / 10;
}

// What its parts are worth, less the sins of the body, and no more than its virtues.
float WorldGameObject::GraveQuality() {
    const ItemPtr body = GetBodyFromInventory();
    if (!body) return obj_def->quality;
    // A part that is just being set or taken away doesn't count.
    std::string_view unfinished;
    // For a "set_" craft the part is the first thing needed, for a "rem_" craft the first thing
    // produced. Its id is passed on below to be left out of the sum.
    if (const Def<CraftDefinition> running = components().craft().current_craft()) {
        if (running->id.starts_with("set_") && !running->needs.empty())
            unfinished = running->needs.front()->id;
        if (running->id.starts_with("rem_") && !running->output.empty())
            unfinished = running->output.front()->id;
    }
    const Item::Skulls skulls = body->GetBodySkulls();
    // Parts worth 7.6 count as 7; with 2 negative skulls that is 5, and with 4 positive ones
    // available the result is 4. There is no lower bound, so parts worth 1 against 3 negative
    // skulls give -2.
    return std::min(std::floor(_data->GetInventoryQuality(unfinished)) - static_cast<float>(skulls.negative),
                    static_cast<float>(skulls.positive_avaialble));
}

// Decay is kept as a percentage: 35 gives 0.35, and 120 is held at 1.
float WorldGameObject::GetDecayFactor() { return std::clamp(GetParam("decay") / 100, 0.0f, 1.0f); }

std::string WorldGameObject::GetObjectConditionString(const std::string& separator) {
    return "(hp)" + separator + Item::FloatNumberToPercentString(1 - GetDecayFactor());
}

void WorldGameObject::OnQualityChanged(float diff) {
    // An object just built shows no bubble, nor does a change of practically zero.
    if (EqualsTo(diff, 0) || just_built) return;
    const Ref<WorldZone> zone = GetMyWorldZone();
    if (!zone || !zone->definition() || zone->definition()->quality_icon.empty()) return;
    using enum EffectBubblesManager::BubbleColor;
    // The sign goes in front of the icon, so the number itself is written without one: -1.5
    // becomes a minus, the icon, then 1.5, in red.
    const std::string amount = LocalNumbers(engine::FormatNumber(engine::AsWritten(std::abs(diff)), "0.0"));
    EffectBubblesManager::ShowImmediately(bubble_pos(),
                                          (diff < 0 ? "-" : "+") + zone->definition()->quality_icon + amount,
                                          diff < 0 ? Red : Green, true, 3);
}

// ---- Prices and rewards of answers ----

bool WorldGameObject::IsEnough(const SmartRes* res) {
    if (!res) LogError("SmartRes is null in IsEnough()");
    // No price counts as paid. A null is logged but still gives true, while a type that isn't
    // supported gives false.
    if (!res || res->res_type == SmartRes::ResType::Empty) return true;
    if (res->res_type == SmartRes::ResType::Item) return _data->IsEnoughItems(res->item);
    if (res->res_type == SmartRes::ResType::GameRes) return _data->IsEnoughParam(res->res());
    LogError("IsEnough() is not supported for res type: ", res->res_type);
    return false;
}

bool WorldGameObject::IsEnough(const GameRes* res) { return !res || _data->IsEnoughParams(*res); }

// Takes the price without checking that it can be paid; IsEnough has to be asked first.
void WorldGameObject::RemoveSmartRes(const SmartRes* res) {
    if (!res || res->res_type == SmartRes::ResType::Empty) return;
    if (res->res_type == SmartRes::ResType::Item) {
        _data->RemoveItem(res->item);
    } else if (res->res_type == SmartRes::ResType::GameRes) {
        const GameResAtom price = res->res();
        // Reads the stored value from `_data`, not through GetParam, or the totems' share would be
        // written into the object for good.
        SetParam(price.type, _data->GetParam(price.type) - price.value);
    } else {
        LogError("RemoveSmartRes() is not supported for res type: ", res->res_type);
    }
}

// An item isn't put into this object's bag but dropped into the world by the giver, or by the
// player when there is none. Parameters are added to this object directly.
void WorldGameObject::ReceiveSmartRes(const SmartRes* res, Ref<WorldGameObject> giver) {
    if (!res || res->res_type == SmartRes::ResType::Empty) return;
    if (res->res_type == SmartRes::ResType::Item)
        return (giver ? giver : MainGame::me->player)->DropItem(res->item);
    if (res->res_type != SmartRes::ResType::GameRes)
        return LogError("ReceiveSmartRes() is not supported for res type: ", res->res_type);
    const GameResAtom reward = res->res();
    _data->AddToParams(reward);
    if (reward.type == "money") DropCollectGUI::OnMoneyCollected(reward.value);
    // Parameters with "_rel" in their name are relations, and the change is shown at the giver, so
    // without one there is no bubble.
    if (giver && reward.type.find("_rel") != std::string::npos)
        giver->ShowRelationChangeBubble(engine::ToInt(reward.value));
}
