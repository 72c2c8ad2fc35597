#include "world/hp_action_component.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/player_component.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/overhead_gui.h"
#include "input/game_key.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/look/part_animations.h"
#include "world/tools/tool_component.h"
#include "world/world_game_object.h"

namespace {

// False when that has broken it.
bool WearOut(const ItemPtr& tool, WorldGameObject& player, float seconds) {
    const ItemDefinition& kind = *tool->definition();
    if (!kind.durability_decrease_on_use) return true;
    const float loss = kind.durability_decrease_on_use_speed * seconds;
    LogInfo("Dur dec = ", loss);
    tool->set_durability(tool->durability() - loss);
    if (tool->durability_state() != Item::DurabilityState::Broken) return true;

    MainGame::me->OnEquippedToolBroken(tool);
    player.components().interaction().UpdateNearestHint();
    player.components().tool().TryStop();
    GUIElements::me->dialog->OpenOK(KwL::L("tool_broken_txt", tool->GetItemName()));
    Sounds::PlaySound("break");
    return false;
}

float ArmourOf(WorldGameObject& wgo) {
    if (!wgo.is_player()) return wgo.obj_def->armor;
    float armour = wgo.GetParam("add_armor");
    for (const EquipmentType slot : {EquipmentType::HeadArmor, EquipmentType::BodyArmor}) {
        if (const ItemPtr worn = wgo.GetEquippedItem(slot)) armour += worn->definition()->armor;
    }
    return armour;
}

// The sign of the tool that it takes, or of why the player can't work on it.
std::string ToolSign(const ObjectDefinition& definition, ItemType tool) {
    if (!MainGame::me->save->IsWorkAvailible(definition)) return "(tech_locked)";
    const std::string sign = "(" + engine::ToLower(engine::Join(tool)) + ")";
    return MainGame::me->player->GetEquippedTool(tool) ? sign : "(not_equipped)" + sign;
}

}  // namespace

std::string HPActionComponent::DamageParam(int damage_type) {
    return damage_type ? engine::Join("damage_", damage_type) : "damage";
}

void HPActionComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    InitComponent();
}

void HPActionComponent::InitComponent() {
    if (!wgo() || !wgo()->obj_def) return;
    WorldGameObject& self = *wgo();
    if (!self.is_player() && self.GetParamInt("hp_inited") == 0) {
        self.set_hp(GetMaxHP());
        for (int type = 0; type < ObjectDefinition::MAX_DAMAGE_TYPES; ++type) {
            const float damage = self.obj_def->Damage(type);
            if (std::abs(damage) >= 0.01f) self.SetParam(DamageParam(type), damage);
        }
        self.SetParam("hp_inited", 1);
    }
    if (self.hp() > 0) self.life().ComeAlive();
}

void HPActionComponent::UpdateComponent(float) {
    WorldGameObject& self = *wgo();
    if (self.hp() > 0) {
        self.life().ComeAlive();
    } else if (self.life().is_alive()) {
        self.set_hp(0);
        self.DoPreZeroHPActivity();
    }
}

void HPActionComponent::FinishDying() {
    WorldGameObject& self = *wgo();
    if (self.is_player() || self.is_removed() || self.hp() > 0) return;
    if (enabled()) UpdateComponent(0);
    if (self.life().is_dying()) self.DoZeroHPActivity();
    if (!self.life().is_giving_way()) return;
    if (auto* animation = self.object().GetComponentInChildren<DisappearAnimation>()) animation->Skip();
}

bool HPActionComponent::DoAction(Ref<WorldGameObject> player_wgo, float delta_time) {
    WorldGameObject& self = *wgo();
    const ItemPtr tool = player_wgo->GetEquippedTool();
    const std::optional<float> k =
        tool ? self.obj_def->tool_actions.GetToolK(tool->definition()->type) : std::nullopt;
    if (!k) return false;
    const CraftComponent& craft = components().craft();
    if (craft.enabled() && craft.is_crafting() && !craft.current_craft()->is_auto) return false;
    if (!CanSpendPlayerEnergy(player_wgo, delta_time, true)) return false;

    self.OnWorkAction();
    if (!WearOut(tool, *player_wgo, delta_time)) return false;
    self.set_hp(self.hp() - *k * tool->definition()->efficiency * delta_time);
    return self.hp() <= 0 && self.life().is_alive();
}

bool HPActionComponent::CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time,
                                             bool really_spend_energy) {
    const ItemPtr tool = player_wgo->GetEquippedTool();
    if (!tool) return false;
    const ItemDefinition& kind = *tool->definition();
    float need = kind.params_on_use.Get("energy");
    if (need >= 0) return true;
    if (kind.type == ItemType::Hand) need *= delta_time;
    need *= kind.tool_energy_k.EvaluateFloat(wgo());
    if (player_wgo->energy() < -need) {
        LogInfo("player energy = ", player_wgo->energy(), ", need = ", need);
        return false;
    }
    if (!really_spend_energy) return true;

    player_wgo->components().character().player()->TrySpendEnergy(-need);
    GameRes rest = kind.params_on_use.Copy();
    rest.Set("energy", 0);
    if (!rest.IsEmpty()) {
        player_wgo->AddToParams(rest);
        EffectBubblesManager::ShowStacked(player_wgo, rest);
    }
    return true;
}

void HPActionComponent::DecHP(float value) {
    WorldGameObject& self = *wgo();
    if (!self.is_player()) value *= self.obj_def->damage_factor;
    value = value > 0 ? std::max(value - ArmourOf(self), 0.0f) : 0;
    self.set_hp(self.hp() - value);
    if (value > 0) EffectBubblesManager::ShowStackedHP(wgo(), -value);
    if (self.obj_def->IsCharacter() && self.hp() > 0 && EnemiesHPBarsManager::me)
        EnemiesHPBarsManager::me->AddIfNeeded(wgo());
}

float HPActionComponent::GetMaxHP() const { return wgo()->obj_def->hp.EvaluateFloat(wgo()); }

bool HPActionComponent::HasHPInDefinition() const {
    if (wgo()->obj_def) return GetMaxHP() > 0;
    LogError("Probably obj_def is null for object id = ", wgo()->obj_id);
    return false;
}

float HPActionComponent::GetHPProgress() const {
    const float left = std::max(wgo()->hp(), 0.0f), most = GetMaxHP();
    return ExtentionTools::EqualsTo(most, left) || most == 0 ? -1 : (most - left) / most;
}

void HPActionComponent::RefreshComponentBubbleData(bool show_interaction_buttons) {
    WorldGameObject& self = *wgo();
    CraftComponent& craft = components().craft();
    const bool shows_craft = craft.is_crafting() && !craft.current_craft()->hidden;
    if (craft.enabled() && (shows_craft || !craft.IsCraftQueueEmpty())) return;

    Shared<BubbleWidgetData> bar;
    if (show_interaction_buttons && HasHPInDefinition()) {
        bar = Shared<BubbleWidgetProgressData>::Make(
            Function<float()>(this, &HPActionComponent::GetHPProgress), 0, 2);
    }
    self.SetBubbleWidgetData(bar, BubbleWidgetID::HPProgress);

    if (!show_interaction_buttons || !self.HasWorkForPlayer() || self.obj_def->tool_actions.no_actions())
        return;
    const ItemType tool = self.obj_def->tool_actions.action_tools.front();
    if (tool == ItemType::Sword) return;
    self.SetBubbleWidgetData(ComponentsManager::KeyPrompt(GameKey::Work, ToolSign(*self.obj_def, tool)),
                             BubbleWidgetID::Work);
}
