#include "world/interaction_component.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/animation/widget_tween.h"
#include "engine/core/time.h"
#include "engine/gui/widget.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/physics.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/interaction_bubble.h"
#include "input/vorn_input.h"
#include "platform/stats.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/world_game_object.h"

namespace {

// How much a cell of distance counts against a turn of the head, in radians.
constexpr float COST_OF_A_CELL = 0.5f;
constexpr float WALKING_STEP = 0.01f;

// A thing in reach, and the way to the nearest point of it in cells.
struct Touched {
    Ref<WorldGameObject> thing;
    glm::vec2 way{0};
    bool by_trigger = false;
    bool takes_carried = false;
};

// Whether it would take what he carries over his head.
bool TakesCarried(const Ref<WorldGameObject>& thing) {
    const ObjectInteractionDefinition* offered = thing->obj_def->GetValidInteraction(thing);
    return offered && offered->condition.TakesCarried();
}

std::vector<Touched> ThingsIn(const engine::Shape& reach, WorldGameObject& player) {
    const glm::vec2 here = player.object().position();
    const bool carries = player.components().player_character().has_overhead();
    std::vector<Touched> found;
    for (const engine::Collider* collider : engine::Physics::Find(reach, VornConsts::OBJ_MASK)) {
        if (collider->object().GetComponent<SkipInteraction>()) continue;
        auto* thing = collider->object().GetComponentInParent<WorldGameObject>();
        if (!thing || thing == &player || thing->is_removed() || !thing->obj_def ||
            thing->obj_def->IsNotInteractive(thing))
            continue;
        const engine::Rect box = collider->shape().bounds();
        found.push_back({thing, VecTools::DirTo(here, glm::clamp(here, box.min, box.max)),
                         collider->trigger(), carries && TakesCarried(thing)});
    }
    // Whoever brings a body means the open grave, and not the filled one beside it. Doors and people stay.
    if (std::ranges::any_of(found, &Touched::takes_carried)) {
        std::erase_if(found, [](const Touched& one) {
            return !one.takes_carried && !one.by_trigger && !one.thing->obj_def->IsNPC();
        });
    }
    return found;
}

// What he looks at most nearly. As soon as one is met by a trigger, only those count.
Touched MostLookedAt(std::vector<Touched> touched, glm::vec2 look) {
    if (std::ranges::any_of(touched, &Touched::by_trigger))
        std::erase_if(touched, [](const Touched& other) { return !other.by_trigger; });
    if (touched.empty()) return {};
    return *std::ranges::min_element(touched, {}, [&](const Touched& one) {
        const float cells = glm::length(one.way);
        const float straight = cells == 0 ? 1 : glm::dot(one.way / cells, look);
        return std::acos(std::clamp(straight, -1.0f, 1.0f)) + COST_OF_A_CELL * cells;
    });
}

Touched Nearest(const std::vector<Touched>& touched) {
    if (touched.empty()) return {};
    return *std::ranges::min_element(touched, {}, [](const Touched& one) { return glm::length(one.way); });
}

Ref<DropResGameObject> NearestBigDropIn(const engine::Shape& reach) {
    Ref<DropResGameObject> nearest;
    for (const engine::Collider* collider : engine::Physics::Find(reach, VornConsts::DROPS_MASK)) {
        auto* drop = collider->object().GetComponent<DropResGameObject>();
        if (!drop || !drop->res || drop->res->is_tech_point()) continue;
        if (!drop->res->definition() || drop->res->definition()->is_small()) continue;
        if (!nearest || drop->dist_sqr_to_player <= nearest->dist_sqr_to_player) nearest = drop;
    }
    return nearest;
}

}  // namespace

TYPE(SkipInteraction, engine::Component);

void InteractionComponent::UpdateEnableState(ObjectDefinition::ObjType) { set_enabled(wgo()->is_player()); }

void InteractionComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    const auto boxes = go()->GetComponentsInChildren<engine::BoxCollider>(engine::Among::Shown);
    const auto reach = std::ranges::find(boxes, VornConsts::INTERACTION_LAYER,
                                         [](auto* box) { return box->object().layer(); });
    _collider = reach == boxes.end() ? nullptr : *reach;
    Offer(nullptr);
}

Def<ObjectDefinition> InteractionComponent::nearest_definition() const {
    return _nearest ? _nearest->obj_def : nullptr;
}

bool InteractionComponent::nearest_has_action() const {
    return nearest_definition() && !_nearest->obj_def->tool_actions.no_actions();
}

bool InteractionComponent::nearest_has_interaction() const {
    return nearest_definition() &&
           _nearest->obj_def->interaction_type != ObjectDefinition::InteractionType::None;
}

// ---- What is in reach ----

void InteractionComponent::UpdateComponent(float) {
    if (!_collider) return;
    // It is drawn facing down.
    _collider->object().SetAngle(components().character().dir_angle() + 90);
    const Ref<WorldGameObject> chosen = FindNearestInteractionObj();
    DropsList::me()->SetHighlighted(nearest_drop);
    const bool lifts = nearest_drop && nearest_drop->CanPickupWithInteraction(&components().character());
    const bool key_has_changed = std::exchange(_key_lifts, lifts) != lifts;
    if (chosen == _nearest) {
        if (chosen && key_has_changed) chosen->RedrawBubble();
        return;
    }
    // Whoever passes by during a talk is not spoken to.
    const bool talks = _nearest && _nearest->obj_def && _nearest->obj_def->IsNPC() &&
                       !components().character().control_enabled();
    if (chosen && talks) return;
    const bool passes_by =
        components().character().average_step() > WALKING_STEP && VornInput::GetDirection() != glm::vec2(0);
    Offer(passes_by ? nullptr : chosen);
}

void InteractionComponent::Offer(const Ref<WorldGameObject>& thing) {
    if (const Ref<WorldGameObject> before = std::exchange(_nearest, thing)) before->UnprepareForInteraction();
    if (thing) thing->PrepareForInteraction(&components().character());
}

Ref<WorldGameObject> InteractionComponent::FindNearestInteractionObj() {
    const PlayerCharacter& character = components().player_character();
    const glm::vec2 here = go()->position();
    nearest_drop = NearestBigDropIn(_collider->shape());
    // He has gone to it to work.
    if (const Ref<DockPoint>& dock = character.current_dock_point()) return dock->parent_wgo();

    const Touched before_him =
        MostLookedAt(ThingsIn(_collider->shape(), *wgo()), glm::normalize(character.direction));
    if (before_him.takes_carried) nearest_drop = nullptr;
    if (before_him.thing) return before_him.thing;

    const auto around = engine::Shape::Circle(here, _collider->size().y * VornConsts::GRID_SIZE);
    const Touched nearest = Nearest(ThingsIn(around, *wgo()));
    // Whom he brings to a grave he lays there, whoever else lies beside it.
    if (nearest.takes_carried) {
        nearest_drop = nullptr;
        return nearest.thing;
    }
    if (nearest_drop) return nullptr;
    nearest_drop = NearestBigDropIn(around);
    if (!nearest_drop || !nearest.thing) return nearest.thing;
    // One key is for both.
    if (VecTools::GridDistTo(here, glm::vec2(nearest_drop->pos())) < glm::length(nearest.way)) return nullptr;
    nearest_drop = nullptr;
    return nearest.thing;
}

// ---- Using it ----

bool InteractionComponent::Interact(bool interaction_start) {
    if (_interaction_start_time <= 0) _interaction_start_time = engine::Time::now();
    // Also what he passes by, and what does not offer itself then.
    const Ref<WorldGameObject> target = _target_obj =
        _nearest || !_collider ? _nearest : FindNearestInteractionObj();
    if (!target) return false;
    LogInfo("Interact on = ", go()->name(), ", found target = ", target->object().name());
    const std::string id = target->obj_id;
    MainGame::me->save->quests->CheckKeyQuests("interact_" + id);
    Stats::DesignEvent("Interact:" + id);
    if (!target->is_removed()) {
        target->Interact(wgo(), interaction_start,
                         static_cast<float>(engine::Time::now() - _interaction_start_time));
    }
    return true;
}

void InteractionComponent::UpdateNearestHint() {
    const Ref<WorldGameObject> thing = _nearest;
    if (!thing || thing->is_removed() || !wgo()->is_player() || !MainGame::game_started) return;
    thing->UnprepareForInteraction();
    thing->PrepareForInteraction(&components().character());
    const Ref<InteractionBubbleGUI> bubble = InteractionBubbleGUI::GetBubble(thing->unique_id);
    if (!bubble) return;
    if (auto* fade = bubble->object().GetComponent<engine::TweenAlpha>()) engine::DestroyNow(*fade);
    if (auto* widget = bubble->object().GetComponent<engine::Widget>()) widget->SetAlpha(1);
}

Ref<WorldGameObject> InteractionComponent::wgo_hilighted_for_work() const {
    return _nearest && _nearest->HasWorkForPlayer() ? _nearest : nullptr;
}

ItemPtr InteractionComponent::GetWorkToolTypeForObj(Ref<WorldGameObject> wobj) const {
    if (!wobj || !wobj->obj_def || !MainGame::me->save->IsWorkAvailible(*wobj->obj_def)) return nullptr;
    for (const ItemType type : wobj->obj_def->tool_actions.action_tools) {
        if (ItemPtr tool = wgo()->GetEquippedTool(type)) return tool;
    }
    return nullptr;
}

ItemPtr InteractionComponent::GetWorkToolTypeForNearest() const { return GetWorkToolTypeForObj(_nearest); }

bool InteractionComponent::CanWorkWith(Ref<WorldGameObject> wobj) const {
    return static_cast<bool>(GetWorkToolTypeForObj(wobj));
}
