/*
 * Keeps one floating bubble for a world object, found by unique id and copied from the template
 * that Init registers. Show fetches or makes the bubble, ties it to an anchor, fills its rows and
 * aligns them. From then on LateUpdate sets its lift and decides through alpha whether it is seen.
 * The static removals end in DestroyMe, which also clears the map entry.
 */
#include "gui/bubbles/interaction_bubble.h"

#include <unordered_map>

#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/widgets.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

TYPE(InteractionBubbleGUI, WidgetsBubbleGUI);

namespace {

struct Bubbles {
    Ref<InteractionBubbleGUI> prefab;
    // An entry may outlive its bubble, so look it up through GetBubble, which checks that it is
    // still alive.
    std::unordered_map<std::int64_t, Ref<InteractionBubbleGUI>> by_id;
};
engine::PerRun<Bubbles> bubbles;

// An object being removed that the player is not at is its own anchor. Otherwise it is the
// player's bubble point if the definition asks for that and there is a player, or else the
// object's own.
Ref<engine::SceneObject> AnchorFor(WorldGameObject& wgo) {
    // Above it, the sign that it is to go would seem to mean what stands behind it.
    if (wgo.is_removing() && !InteractionBubbleGUI::IsAtHand(wgo.unique_id)) return &wgo.object();
    const bool above_player = wgo.obj_def &&
                              wgo.obj_def->hint_pos == ObjectDefinition::HintPos::AbovePlayer &&
                              MainGame::me->player;
    return above_player ? MainGame::me->player->bubble_pos_tf() : wgo.bubble_pos_tf();
}

}  // namespace

void InteractionBubbleGUI::Init() {
    bubbles->prefab = this;
    WidgetsBubbleGUI::Init();
}

engine::Color InteractionBubbleGUI::quality_k_color() {
    return bubbles->prefab ? bubbles->prefab->_quality_k_color : engine::Color{0, 1, 1, 1};
}

Ref<InteractionBubbleGUI> InteractionBubbleGUI::Show(WorldGameObject& wgo,
                                                     const BubbleWidgetDataContainer& data) {
    const Ref<InteractionBubbleGUI> bubble = GetBubble(wgo.unique_id, true);
    if (!bubble) return nullptr;
    bubble->linked_tf = AnchorFor(wgo);
    // The static Show of this class hides the inherited one, so the base has to be named.
    bubble->WidgetsBubbleGUI::Show(data);
    bubble->RefreshAlign(wgo);
    return bubble;
}

Ref<InteractionBubbleGUI> InteractionBubbleGUI::GetBubble(std::int64_t instance_id, bool create_if_null) {
    const auto found = bubbles->by_id.find(instance_id);
    // A dead entry counts as none: it gives null, or is overwritten below when a new bubble may be
    // made.
    if (found != bubbles->by_id.end() && found->second && found->second->alive()) return found->second;
    if (!create_if_null || !bubbles->prefab) return nullptr;
    InteractionBubbleGUI& bubble = CopyOf(*bubbles->prefab);
    // Set before the bubble becomes active, because LateUpdate looks up everything about its
    // object by this id.
    bubble._instance_id = instance_id;
    bubble.object().SetActive(true);
    return bubbles->by_id[instance_id] = &bubble;
}

bool InteractionBubbleGUI::IsAtHand(std::int64_t instance_id) {
    const Ref<WorldGameObject> player = MainGame::me->player;
    if (!player) return false;
    const Ref<WorldGameObject> at_hand = player->components().interaction().nearest();
    return player->unique_id == instance_id || (at_hand && at_hand->unique_id == instance_id);
}

void InteractionBubbleGUI::RefreshAlign(WorldGameObject& wgo) {
    using Stack = SimpleUITable::Alignment;
    linked_tf = AnchorFor(wgo);  // the former one may be going with the object's former look
    // Kept for LateUpdate, which has only the id and not the object.
    _marks_removal = wgo.is_removing();
    const Ref<BubbleCornerPoint> point = wgo.GetBubbleCornerPoint();
    // The point's own alignment counts only while the bubble hangs at a bubble point. Anchored to
    // the object itself, it stacks from the bottom.
    const bool has_own = point && linked_tf != &wgo.object() && point->bubble_custom_align != Stack::NotSet;
    SetStackAlignment(has_own ? point->bubble_custom_align : Stack::Bottom);
    Reposition();
}

void InteractionBubbleGUI::SortWidgets() {
    // Stable, so rows with equal ids keep the order they were added in: 2, 1, 2 becomes 1, then
    // the first 2, then the second.
    std::ranges::stable_sort(data().data_list, {}, [](const auto& entry) { return entry->widget_id; });
}

void InteractionBubbleGUI::Update() {
    if (!MainGame::game_starting) UpdateWidgets();
}

void InteractionBubbleGUI::LateUpdate() {
    const bool is_at_hand = IsAtHand(_instance_id);
    if (linked_tf) {
        // The keys for what lies on the ground come first.
        const bool is_second = static_cast<bool>(DropResGameObject::currently_higlighted_obj);
        lift = _over_his_hat.Lift(linked_tf->position(), is_at_hand,
                                  is_second ? OverHisHat::TopOfKeys() : OverHisHat::Top());
    }
    WidgetsBubbleGUI::LateUpdate();
    // Without its object there is nothing to stand over.
    const bool seen = linked_tf && !SpeechBubbleGUI::Of(_instance_id) && GUIElements::IsWorldAtHand() &&
                      !IsCoveredByHud() && (is_at_hand || !IsCoveredByPlayer());
    // Only the alpha changes; the object stays active and goes on checking whether it may be seen
    // again.
    widget()->SetAlpha(seen ? 1 : 0);
    // A bubble that comes back starts afresh instead of from the lift it had before.
    if (!seen) _over_his_hat = {};
}

// What he stands at shows its keys even there.
bool InteractionBubbleGUI::IsCoveredByHud() const {
    return HUD::Covers(object().local_position()) && !IsAtHand(_instance_id);
}

// What is to be taken away keeps its mark.
bool InteractionBubbleGUI::IsCoveredByPlayer() const {
    // Uses linked_tf without a test, so the caller must have made one. LateUpdate does so first in
    // its condition.
    return !_marks_removal &&
           OverHisHat::Hides(linked_tf->position(), float(widget()->width() * VornConsts::ART_PIXEL));
}

// ---- Removing and hiding ----

void InteractionBubbleGUI::DestroyMe() {
    // Erases the entry only if it is this bubble's, so a newer one under the same id keeps its
    // place.
    if (GetBubble(_instance_id) == this) bubbles->by_id.erase(_instance_id);
    object().SetActive(false);
    DestroyBubble();
}

// The flag is not read: removal takes the same path with true and false.
void InteractionBubbleGUI::RemoveBubble(const WorldGameObject& wgo, bool) { RemoveBubble(wgo.unique_id); }

void InteractionBubbleGUI::RemoveBubble(std::int64_t instance_id, bool) {
    if (const Ref<InteractionBubbleGUI> bubble = GetBubble(instance_id)) bubble->DestroyMe();
}

void InteractionBubbleGUI::DestroyAll() {
    LogInfo("Destroy All bubbles, count = ", bubbles->by_id.size());
    // Cleared first, so each DestroyMe finds no entry to erase. The copies come from the template
    // and not from the map, so one the map no longer lists goes too.
    bubbles->by_id.clear();
    for (const auto& bubble : CopiesOf(bubbles->prefab)) bubble->DestroyMe();
}
