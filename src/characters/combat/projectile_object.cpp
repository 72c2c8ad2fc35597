/*
 * Runs a projectile from its making to its end. Create sets it up through SetID, which loads
 * definition and look and raises Start; once Start is carried out, Update moves it. Its collider
 * controller sorts contacts and reports hits, and these, like the end of its range or leaving the
 * screen, go through Raise. Raise either carries out the consequences at once or keeps them in
 * _waiting until the animator leaves the matching state. A happening that ends the projectile
 * marks it as ending at once, even if its destruction still waits for an animation.
 */
#include "characters/combat/projectile_object.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/combat/combat_component.h"
#include "characters/ground_physics.h"
#include "characters/projectile_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "dungeon/texture_drawer.h"
#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "foundation/prefabs.h"
#include "foundation/text/vector_text.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

TYPE(ProjectileObject, engine::Component);
TYPE(ProjectileObjectPart, engine::Component);
TYPE(ProjectileColliderController, engine::Component);
TYPE(ProjectileEventState, engine::StateBehaviour);

namespace {

using engine::Among;
using engine::Collider;
using engine::Join;

// The behaviour for the state that shows an event, under the name that content knows it by.
#define PROJECTILE_EVENT_STATE(Event)                                          \
    class Projectile_##Event : public ProjectileEventState {                   \
    public:                                                                    \
        Projectile_##Event() : ProjectileEventState(ProjectileEvent::Event) {} \
        FIELDS(Projectile_##Event)                                             \
    };                                                                         \
    TYPE(Projectile_##Event, ProjectileEventState)

// A state with one of these behaviours reports its event to the projectile when the animator
// leaves it, which releases what waits for that event.
PROJECTILE_EVENT_STATE(Start);
PROJECTILE_EVENT_STATE(HitCombat);
PROJECTILE_EVENT_STATE(HitNonCombat);
PROJECTILE_EVENT_STATE(OutOfScreen);
PROJECTILE_EVENT_STATE(MaxDistReached);

// In the order of ProjectileEvent.
constexpr std::array EVENTS{&ProjectileDefinition::on_start, &ProjectileDefinition::on_hit_combat,
                            &ProjectileDefinition::on_hit_non_combat, &ProjectileDefinition::on_out_of_screen,
                            &ProjectileDefinition::on_max_dist_reached};

float DrawRange(const ProjectileDefinition& definition) {
    const float least = definition.max_dist_lower_limit, most = definition.max_dist_upper_limit;
    // Limits that are nearly equal, or in reverse order, give the upper one: 5 and 5 give 5, 6 and
    // 4 give 4. With 4 and 6 the range is drawn between them.
    return most - least < 0.01f ? most : engine::RandomFloat(least, most);
}

void SpawnAt(const std::string& id, glm::vec2 pos) {
    MainGame& game = *MainGame::me;
    const Ref<TextureDrawer> dungeon = game.dungeon_root();
    // While a dungeon is loaded things appear under it, otherwise under the root of the world.
    const Ref<engine::SceneObject> parent =
        dungeon && dungeon->dungeon_is_loaded_now ? &dungeon->object() : game.world_root.get();
    // A star marks a simple object and is cut off: "*stone" spawns the simple object "stone", and
    // "stone" a world game object.
    const bool simple = id.starts_with('*');
    if (simple) {
        WorldMap::SpawnWSO(parent, id.substr(1), pos);
    } else {
        WorldMap::SpawnWGO(parent, id, glm::vec3(pos, 0));
    }
    LogInfo("Spawned ", simple ? "WSO" : "WGO", " \"", id, "\" at pos ", pos);
}

std::string NameOf(WorldGameObject& wgo) { return Join(wgo.object().name(), "[", wgo.obj_id, "]"); }

}  // namespace

// ---- Its flight ----

Ref<ProjectileObject> ProjectileObject::Create(const std::string& id, Ref<engine::SceneObject> parent,
                                               glm::vec2 pos, glm::vec2 direction,
                                               Ref<WorldGameObject> father, const Colliders& skip_colliders) {
    const Ref<ProjectileObject> made = ExtentionTools::Copy(Prefabs::projectile_prefab(), parent, false, id);
    // Position, direction and father come before SetID, which already raises Start; that event
    // records the position and may be carried out at once.
    made->object().SetPosition({pos, 0});
    // At unit length, so that the speed comes from the definition alone.
    made->direction = GroundPhysics::Normalized(direction);
    made->father = father;
    LogInfo("Creating projectile: id=", id, "; pos=", pos, "; direction=", direction,
            "; father=", father ? father->obj_id : "null", ".");
    made->SetID(id);
    // The controller belongs to the look, which exists only after SetID; if that failed, there may
    // be none.
    if (made->pop && made->pop->collider_controller)
        made->pop->collider_controller->AddSkipColliders(skip_colliders);
    // Comes last, when the colliders to skip are known, so its own shooter is not hit at the
    // start.
    made->object().SetActive(true);
    return made;
}

void ProjectileObject::SetID(const std::string& projectile_id) {
    // Counts as wrong until everything has been found; each early return below leaves it so.
    _is_wrong = true;
    id = projectile_id;
    if (id.empty()) return LogError("Can not SetProjectileID: id is null!");
    definition = GameBalance::me()->GetDataOrNull<ProjectileDefinition>(id);
    if (!definition) return LogError("Can not SetProjectileID: definition is null!");
    const Ref<ProjectileObjectPart> look = ProjectileObjectPart::Load(definition->prefab_name);
    if (!look) return LogError("Can not SetProjectileID: prefab is null!");
    // The look becomes a child of the projectile, which is why its animation states search for the
    // projectile among their parents.
    pop = ExtentionTools::Copy(look, &object());
    pop->Init();
    if (pop->collider_controller) pop->collider_controller->father = this;

    _dist_to_cover = DrawRange(*definition);
    _time_to_live.reset();
    // A max_time within 0.1 of zero means no limit, and _time_to_live stays empty.
    if (!ExtentionTools::EqualsTo(definition->max_time, 0, 0.1f)) _time_to_live = definition->max_time;
    damaged_objs = 0;
    _is_wrong = _ending = _update_movement = false;
    // Raised last, since it needs the definition and the look, and the flags above must not be
    // reset after it.
    Raise(ProjectileEvent::Start, false);
}

void ProjectileObject::Update() {
    if (is_ending()) return;
    // An empty time reads as 0, which is not below 0, so it never runs out. The test precedes the
    // move, so the last step may overshoot: with 0.1 cells left and a step of 0.3, it ends in the
    // next update at -0.2.
    if (_dist_to_cover < 0 || _time_to_live.value_or(0) < 0) return OnMaxDistReached();
    // Until Start has been carried out it stands still, and neither its range nor its time is used
    // up.
    if (!_update_movement) return;
    // In cells: a speed of 6 over 0.05 seconds makes 0.3. The grid size is applied to the position
    // alone, so the range is counted in cells too.
    const glm::vec2 step = direction * definition->speed * engine::Time::delta();
    object().SetXY(glm::vec2(object().position()) + step * VornConsts::GRID_SIZE_VECTOR2);
    _dist_to_cover -= glm::length(step);
    if (_time_to_live) *_time_to_live -= engine::Time::delta();
}

void ProjectileObject::DoDestroy() {
    _is_wrong = true;
    // Makes a second call harmless, such as the one from OnOutOfScreen after Raise has already
    // destroyed it.
    if (object().destroying()) return;
    if (auto* chunk = object().GetComponent<ChunkedGameObject>(); chunk && !chunk->destroyed) {
        LogInfo("Projectile \"", id, "\" has ChunkedGameObject.");
        ChunkManager::OnDestroyObject(chunk);
        // The mark keeps the chunk manager from being told twice.
        chunk->destroyed = true;
    }
    engine::Destroy(Ref<engine::SceneObject>(&object()));
}

// ---- What happens to it ----

void ProjectileObject::OnHitCombat(CombatComponent& combat) {
    if (is_ending()) return;
    const Ref<WorldGameObject> target = combat.wgo();
    // It flies on over those who are dying.
    if (target->is_dead()) return;
    if (!target->components().hp().enabled())
        return LogError("Can not hit to ", target->obj_id, " hp disabled or wgo is dead");
    target->components().character().TakeDamageFrom(definition->damage, object().position());
    // With a pierce of 3 the third target damaged ends the flight. Below 1 there is no limit,
    // though the count still goes up.
    const bool spent = ++damaged_objs >= definition->pierce && definition->pierce >= 1;
    if (spent) {
        LogInfo("Destroy projectile \"", id, "\": max damaged objs reached: ", damaged_objs,
                ">=", definition->pierce);
    }
    Raise(ProjectileEvent::HitCombat, spent, target);
}

// Ends the flight whatever pierce says. A null stands for scenery, which has no health to lose and
// receives no event.
void ProjectileObject::OnHitNonCombat(Ref<WorldGameObject> wgo) {
    if (is_ending()) return;
    if (wgo && wgo->components().hp().enabled()) wgo->components().hp().DecHP(definition->damage);
    LogInfo("Destroy projectile \"", id, "\": hit ",
            wgo ? engine::Join("non-combat obj \"", wgo->object().name(), "\"[", wgo->obj_id, "]")
                : "non-wgo obj");
    Raise(ProjectileEvent::HitNonCombat, true, wgo);
}

void ProjectileObject::OnMaxDistReached() {
    if (is_ending()) return;
    LogInfo("Destroy projectile: max dist reached");
    Raise(ProjectileEvent::MaxDistReached, true);
}

// Also finishes a projectile that is already ending and waits for an animation: what waits is
// carried out now instead of being lost with the object.
void ProjectileObject::OnOutOfScreen() {
    if (!is_ending()) {
        LogInfo("Destroy projectile: out of screen");
        Raise(ProjectileEvent::OutOfScreen, true);
    }
    // Nobody sees an animation there.
    CarryAllThatWaits();
    DoDestroy();
}

const EventDefinition& ProjectileObject::DefinitionOf(ProjectileEvent event) const {
    // The number of the event is the index, so EVENTS must keep the order of the enum. A number
    // past its end makes at() throw.
    return (*definition).*EVENTS.at(static_cast<std::size_t>(event));
}

void ProjectileObject::Raise(ProjectileEvent event, bool ends, Ref<WorldGameObject> target) {
    // Set at once, so a projectile that is still showing its last hit can't hit again. The
    // handlers test is_ending() before they raise anything, since a happening that doesn't end it
    // would clear the flag.
    _ending = ends;
    const EventDefinition& what = DefinitionOf(event);
    const Ref<engine::Animator> animator = pop->animator;
    const bool running = animator && animator->initialized();
    // The trigger is set even when the consequences don't wait for the animation.
    if (running && !what.anim_trigger.empty()) animator->SetTrigger(what.anim_trigger);

    // At the start the animator is about to begin.
    const bool is_shown =
        event == ProjectileEvent::Start ? static_cast<bool>(animator) : running && animator->enabled();
    // Keeps the place of the event: a piercing projectile may have flown on by the time its hit is
    // carried out, and what it spawns still appears where it hit.
    const Happening happening{event, object().position(), target, ends};
    // Without an animator to show it, an animation-driven event would have nobody to release it,
    // so it is carried out at once.
    if (what.anim_driven && is_shown) {
        _waiting.push_back(happening);
    } else {
        Carry(happening);
    }
}

void ProjectileObject::OnEventAnimationEnded(ProjectileEvent event) {
    // The list is emptied first, because Carry may go through _waiting itself and must not meet
    // the same happening again.
    for (const Happening& happening : std::exchange(_waiting, {})) {
        // Carrying an ending happening marks the projectile as wrong, so those behind it in this
        // list are carried out as well. Those put back before it are picked up by
        // CarryAllThatWaits.
        if (happening.event == event || _is_wrong) {
            Carry(happening);
        } else {
            _waiting.push_back(happening);
        }
    }
}

void ProjectileObject::CarryAllThatWaits() {
    // Emptied before the loop, so a nested call from Carry finds nothing to repeat.
    for (const Happening& happening : std::exchange(_waiting, {})) Carry(happening);
}

void ProjectileObject::Carry(const Happening& happening) {
    const EventDefinition& what = DefinitionOf(happening.event);
    // This releases the flight; with an animation-driven Start that is the moment the starting
    // animation ends.
    if (happening.event == ProjectileEvent::Start) _update_movement = true;
    if (happening.ends) {
        // What still waits is carried out before the end, since no animation will release it
        // afterwards.
        CarryAllThatWaits();
        DoDestroy();
    }
    if (!what.spawn_wgo.empty()) SpawnAt(what.spawn_wgo, happening.pos);
    // Drops go under the root of the world even in a dungeon, unlike what SpawnAt makes.
    if (!what.drop_item.empty())
        DropResGameObject::Drop({happening.pos, 0}, Item::Make(what.drop_item), MainGame::me->world_root);
    if (!happening.target) return;
    // Set before the event is fired, so whoever handles the event finds the new value.
    happening.target->SetParam(what.set_game_res);
    if (!what.event_to_fire.empty()) happening.target->FireEvent(what.event_to_fire);
}

void ProjectileEventState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    if (auto* projectile = animator.object().GetComponentInParent<ProjectileObject>())
        projectile->OnEventAnimationEnded(_event);
}

// ---- Its look ----

Ref<ProjectileObjectPart> ProjectileObjectPart::Load(const std::string& filename) {
    auto* part = engine::Resources::LoadComponent<ProjectileObjectPart>(PATH + filename);
    // Null goes back to SetID, which then leaves the projectile marked as wrong.
    if (!part) LogError("Error loading: ", PATH, filename);
    return part;
}

void ProjectileObjectPart::Init() {
    const auto colliders = object().GetComponentsInChildren<Collider>(Among::All);
    // The first trigger on the default layer counts as the one that hurts.
    const auto hurts = std::ranges::find_if(colliders, [](const Collider* collider) {
        return collider->trigger() && collider->object().layer() == VornConsts::DEFAULT_LAYER;
    });
    attack_collider = hurts == colliders.end() ? nullptr : *hurts;
    collider_controller = object().GetComponentInChildren<ProjectileColliderController>(Among::All);
    animator = object().GetComponent<engine::Animator>();

    // A missing piece is logged and doesn't stop the setup. SetID and Raise test for the
    // controller and the animator before using them.
    const auto lacks = [this](const char* what) { LogError(what, " projectile \"", object().name(), "\"!"); };
    if (colliders.empty()) lacks("Not found any collider in");
    if (!attack_collider) lacks("Not found attack collider for");
    if (!collider_controller) lacks("Collider controller not found for");
    if (!animator) lacks("Not found animator for");
}

// ---- What it meets ----

void ProjectileColliderController::AddSkipColliders(const ProjectileObject::Colliders& colliders_for_skip) {
    _skip_colliders.insert(_skip_colliders.end(), colliders_for_skip.begin(), colliders_for_skip.end());
}

void ProjectileColliderController::OnTriggerEnter(Collider& other) {
    const int layer = other.object().layer();
    // Contacts on other layers are ignored.
    if (layer != VornConsts::DEFAULT_LAYER && layer != VornConsts::CHAR_LAYER) return;
    // Past this point father is set, which the methods below rely on.
    if (!father || father->is_ending()) return;
    if (std::find(_skip_colliders.begin(), _skip_colliders.end(), &other) != _skip_colliders.end()) return;
    // A collider with a world game object above it is handled as such; whatever has none is
    // scenery.
    if (auto* wgo = other.object().GetComponentInParent<WorldGameObject>())
        return MeetWorldObject(other, *wgo);
    MeetScenery(other);
}

void ProjectileColliderController::MeetWorldObject(Collider& other, WorldGameObject& wgo) {
    // A collider of the shooter that was not in the list from Create is added at its first touch.
    if (father->father == &wgo) return _skip_colliders.push_back(&other);
    // Passed through without being noted, so it is judged again at the next contact.
    if (other.trigger()) return Trace("trigger " + NameOf(wgo) + ". Doing nothing.");
    if (wgo.obj_def && wgo.obj_def->IsMob() && !father->definition->can_damage_mobs)
        return Trace("mob " + NameOf(wgo) + ". Can not attack mobs => doing nothing");
    if (CombatComponent& combat = wgo.components().combat(); combat.enabled()) {
        Trace(NameOf(wgo) + " combat component.");
        // Noted before the hit, so a piercing projectile that enters this collider again doesn't
        // hurt through it twice.
        _skip_colliders.push_back(&other);
        return father->OnHitCombat(combat);
    }
    Trace(wgo.components().hp().enabled() ? NameOf(wgo) + " hp component." : "just WGO " + NameOf(wgo) + ".");
    // Without an enabled combat component it is an obstacle: it loses health if it has any, and
    // the projectile ends.
    father->OnHitNonCombat(&wgo);
}

void ProjectileColliderController::MeetScenery(Collider& other) {
    const auto* simple = other.object().GetComponentInParent<WorldSimpleObject>();
    // A trigger of a simple object doesn't stop the flight, while its solid colliders do.
    if (simple && other.trigger()) return Trace("trigger wso " + simple->object().name() + ".Doing nothing.");
    const auto* twin = other.object().GetComponent<ProjectileColliderController>();
    // Projectiles with the same id pass through each other, so a volley doesn't destroy itself.
    // One with another id counts as an obstacle.
    if (twin && twin->father && twin->father->id == father->id) return _skip_colliders.push_back(&other);
    Trace(simple ? "WSO. Destroying." : "unknown collider. Destroying.");
    father->OnHitNonCombat(nullptr);
}

void ProjectileColliderController::Trace(const std::string& what) const {
    LogInfo("Projectile ", father->object().name(), "[", father->id, "] is hit to ", what);
}
