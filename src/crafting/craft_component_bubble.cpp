/*
 * Tells the player what a station is doing: the thing in progress or first in the queue, how far
 * it has come, and which keys are of use here. RefreshComponentBubbleData gathers this for the
 * station's bubble; during a run the picture comes from CraftingItemEntry by way of ShownFor,
 * otherwise from the queue. CanInteractCraft decides both whether Interact opens the crafting
 * window and whether the crafting hint may appear, so the two agree.
 */
#include <algorithm>

#include "characters/base_character_component.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/gui_elements.h"
#include "input/game_key.h"
#include "map/build_mode_logics.h"
#include "screens/crafting/craft_gui.h"
#include "world/components_manager.h"

namespace {

// The thing that stands for a craft in the bubble; no id for none.
struct Shown {
    std::string item_id;
    bool with_quality = true;
};

bool Has(const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; }

Shown ShownFor(const CraftDefinition& craft, const std::string& station_id, const ItemPtr& particular_item) {
    const std::string first_need = craft.needs.empty() ? "" : craft.needs[0]->id;
    const ItemPtr output = craft.GetFirstRealOutput();
    switch (craft.craft_type) {
        case CraftType::None:
        case CraftType::ResourcesBasedCraft:
        case CraftType::AlchemyDecompose:
            // Such a craft is shown by what goes into the grave, its first need, and not by an
            // output.
            if (station_id == "grave_ground" && !first_need.empty() && Has(craft.id, "set_"))
                return {first_need};
            if (craft.IsBodyPartInsertionCraft() && particular_item) return {particular_item->id};
            // No id does not yet mean an empty bubble: CraftingItemEntry turns it into the remove
            // icon if the craft's id holds ":r:" or the station is being removed.
            if (Has(craft.id, ":r:") || !output) return {};
            // The quality is drawn when the repetition ends, so until then the first variant
            // stands for them all and its quality is not shown.
            return output->is_multiquality() ? Shown{output->multiquality_items[0], false}
                                             : Shown{output->id};
        case CraftType::Survey:
            return {first_need};
        case CraftType::MixedCraft:
            // The result stays unknown in the bubble until the save lists this craft as completed.
            if (!Contains(MainGame::me->save->completed_one_time_crafts, craft.id)) return {"unknown"};
            return {output ? output->id : ""};
        default:
            return {};
    }
}

// Without an icon of its own the entry stays as it was made, and hide_quality_icon has no effect.
void UseOwnIcon(BubbleWidgetItemData& entry, const CraftDefinition& craft) {
    if (craft.icon.empty()) return;
    entry.icon_id = craft.icon;
    if (craft.hide_quality_icon) entry.show_quality = false;
}

}  // namespace

bool CraftComponent::has_visible_crafts() const {
    return std::ranges::any_of(crafts, [](const Def<CraftDefinition>& craft) { return !craft->hidden; });
}

bool CraftComponent::CanInteractCraft() const {
    const Def<ObjectDefinition>& station = wgo()->obj_def;
    // A busy station can still be opened if it takes a zombie; others refuse until their run is
    // over.
    if (!station || (is_crafting() && !station->can_insert_zombie) || wgo()->is_removing()) return false;
    return has_visible_crafts() && station->interaction_type == ObjectDefinition::InteractionType::Craft;
}

bool CraftComponent::PlayerCanWork() {
    // What is hidden and goes by itself leaves the station's own work to the tools.
    return wgo()->HasWorkForPlayer() && !(_run && _run->craft->is_auto);
}

bool CraftComponent::Interact(Ref<WorldGameObject> who, float) {
    if (CanInteractCraft()) {
        // GiveOutputs looks at this later to choose who gets the goods, so it must name the one
        // who opens the window.
        other_obj = who;
        GUIElements::me->OpenCraftGUI(wgo());
    }
    return false;
}

void CraftComponent::UnprepareForInteraction() {
    const Ref<CraftGUI> window = GUIElements::me ? GUIElements::me->craft : nullptr;
    // A window opened a moment ago stays, or the very interaction that opened it could close it
    // again.
    if (!window || !window->is_shown() || window->is_just_opened()) return;
    // While building, the view leaves the desk, which is then switched off like all that is far away.
    if (MainGame::me->build_mode_logics->IsBuilding()) return;
    if (wgo()->prepared_for_interaction() && !wgo()->is_autopsy_table()) window->Hide();
}

int CraftComponent::GetCraftAnmountCounter() const {
    if (!wgo()->obj_def->can_insert_zombie) return craft_amount();
    for (const Shared<CraftQueueItem>& entry : craft_queue) {
        // At a station for zombies the queue entry counts those that wait, and the one in progress
        // comes on top: with n = 3 the bubble shows 4. A run without an entry counts as 1. Other
        // stations use the run's amount, which already includes the one in progress.
        if (_run && entry->id == _run->craft->id) return entry->n + 1;
    }
    return 1;
}

void CraftComponent::RemoveBubble() { InteractionBubbleGUI::RemoveBubble(wgo()->unique_id); }

// Needs a run, which RefreshComponentBubbleData checks before it calls this.
Shared<BubbleWidgetItemData> CraftComponent::CraftingItemEntry() const {
    const CraftDefinition& craft = *_run->craft;
    const Shown shown = ShownFor(craft, wgo()->obj_id, _run->particular_item);
    if (shown.item_id.empty()) {
        if (!wgo()->is_removing() && !Has(craft.id, ":r:")) return nullptr;
        const auto entry = Shared<BubbleWidgetItemData>::Make();
        entry->icon_id = CraftDefinition::REMOVE_ICON;
        return entry;
    }
    const bool is_plain = craft.craft_type == CraftType::None;
    // If a quality was chosen for the ingredients of a craft that is not plain, that choice is
    // shown in place of the usual item.
    const bool shows_choice = !is_plain && !_run->multiquality_item_id.empty();
    const auto entry =
        Shared<BubbleWidgetItemData>::Make(shows_choice ? _run->multiquality_item_id : shown.item_id, true,
                                           shown.with_quality, GetCraftAnmountCounter());
    entry->cap_limit = _run->worker_is_paused;
    if (is_plain) UseOwnIcon(*entry, craft);
    return entry;
}

Shared<BubbleWidgetItemData> CraftComponent::QueuedItemEntry() {
    // This check also drops entries whose recipe no longer exists, so it has to come before the
    // first entry's recipe is used. That is also why the method can't be const.
    if (IsCraftQueueEmpty()) return nullptr;
    const Def<CraftDefinition> craft = craft_queue[0]->craft();
    if (craft->output.empty()) return nullptr;
    const auto entry = Shared<BubbleWidgetItemData>::Make(craft->output[0]->id, true, true);
    UseOwnIcon(*entry, *craft);
    return entry;
}

std::string CraftComponent::InteractionPrompt() const {
    if (_run && !CanInteractCraft()) return {};
    // During a special craft the object's own hint is left out; if the station can still be
    // opened, the general crafting hint takes its place.
    const bool hides_own_hint = _run && _run->craft->craft_type != CraftType::None;
    std::string hint = hides_own_hint ? "" : wgo()->obj_def->GetInteractionHint(wgo());
    if (hint.empty() && CanInteractCraft()) hint = "craft_hint";
    return ComponentsManager::KeyPrompt(GameKey::Interaction, hint);
}

void CraftComponent::RefreshComponentBubbleData(bool show_interaction_buttons) {
    if (!wgo()->obj_def) return LogError("Object definition is null for object id = ", wgo()->obj_id);
    // A hidden craft leaves the bubble untouched, and the queue isn't shown in its place either.
    if (_run && _run->craft->hidden) return;

    Shared<BubbleWidgetData> progress;
    // A station marked for removal on which no work has been done shows no bar until the player is
    // near enough for the buttons.
    const bool only_marked = wgo()->is_removing() && wgo()->progress() == 0 && !show_interaction_buttons;
    // A craft that goes by itself shows its bar just while the buttons are shown; one that needs
    // work shows it from afar too.
    if (_run && !only_marked && (!_run->craft->is_auto || show_interaction_buttons)) {
        progress = Shared<BubbleWidgetProgressData>::Make(
            Function<float()>(wgo(), &WorldGameObject::progress), 0, 2);
    }
    wgo()->SetBubbleWidgetData(_run ? CraftingItemEntry() : QueuedItemEntry(), BubbleWidgetID::CraftingItem);
    wgo()->SetBubbleWidgetData(progress, BubbleWidgetID::CraftingProgress);
    wgo()->SetBubbleWidgetData(show_interaction_buttons ? InteractionPrompt() : "",
                               BubbleWidgetID::Interaction);

    if (show_interaction_buttons && PlayerCanWork())
        wgo()->SetBubbleWidgetData(ComponentsManager::KeyPrompt(GameKey::Work, "work"), BubbleWidgetID::Work);
}
