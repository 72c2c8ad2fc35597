/*
 * Runs a world object's share of the frame and what hangs on it: a position cached per frame,
 * delayed events, attached scripts and animation triggers. Delayed events live in two parallel
 * lists inside _events. FireEvent fills them, UpdateDelayedEvents counts them down and hands the
 * due ones back to FireEvent, and UpdateKeepAwake tells the chunk culling whether the object has
 * to stay active meanwhile. Saving and loading carry the same lists. OnBeganObjectModifications
 * and CustomLateUpdate enclose a change: the first remembers the quality before it, the second
 * reports the difference.
 */
#include "world/world_game_object.h"

#include <algorithm>

#include "characters/porter_station.h"
#include "characters/skin_changer.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/parallel_lists.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/graphs/blackboard.h"
#include "engine/graphs/flow_script_controller.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/saves/serializable_wgo.h"
#include "game/vorn_consts.h"
#include "map/chunked_game_object.h"
#include "story/custom_flow_script.h"
#include "world/components_manager.h"
#include "world/look/animation_states.h"
#include "world/look/animator_sync.h"
#include "world/look/smart_animation_controller.h"
#include "world/tools/tool_component.h"

namespace {

constexpr float CELL = VornConsts::GRID_SIZE;
// Stands in for a zero delay when the object is inactive: the event then goes through the queue,
// and a queue that isn't empty marks the object as needed awake.
constexpr float DELAY_WHILE_CULLED = 0.1f;
constexpr float QUALITY_WORTH_TELLING = 0.05f;

}  // namespace

// ---- Every frame ----

void WorldGameObject::CustomFixedUpdate(float physics_delta_time) {
    if (!_dont_update && !MainGame::game_starting) components().FixedUpdate(physics_delta_time);
}

void WorldGameObject::CustomUpdate(float delta_time) {
    // For a dead object the components get no Update and the delayed events stand still, though
    // CustomLateUpdate still runs for it.
    if (_dont_update || is_dead()) return;
    _anim_action_delay -= delta_time;
    components().Update(delta_time);
    UpdateTransparentParts();
    UpdateDelayedEvents(delta_time);
}

void WorldGameObject::CustomLateUpdate() {
    if (_dont_update) return;
    if (!MainGame::paused()) components().LateUpdate();
    // The skin changer runs during a pause too, hence its place between the two pause checks.
    if (*_skin_changer) (*_skin_changer)->CustomLateUpdate();
    if (MainGame::paused()) return;
    // The exchange clears the flag whatever the other conditions say, so the next change takes a
    // fresh starting quality. During a pause this isn't reached, and the flag and the old quality
    // wait for the first unpaused frame.
    if (std::exchange(_obj_modified_this_frame, false) && !_is_player && !is_removed()) {
        const float change = quality() - _obj_quality;
        if (std::abs(change) > QUALITY_WORTH_TELLING) OnQualityChanged(change);
    }
    just_built = false;
}

void WorldGameObject::OnBeganObjectModifications() {
    // Has to be called before the change. Only the first call records the quality: if it goes from
    // 2 to 2.5 and then to 3 in one frame, the late update reports 3 - 2 = 1, not the last half.
    if (!std::exchange(_obj_modified_this_frame, true)) _obj_quality = quality();
}

// ---- Its place ----

void WorldGameObject::RefreshPositionCache() {
    _cached_pos = object().position();
    _cached_pos_frame = engine::Time::frame();
}

// During play the position is read once per frame, so a move made after that shows in pos() only
// from the next frame, unless RefreshPositionCache is called.
void WorldGameObject::CheckPositionCache() {
    // While a game is being set up, things are moved several times in a frame.
    if (_cached_pos_frame != engine::Time::frame() || !MainGame::game_started) RefreshPositionCache();
}

glm::vec3 WorldGameObject::pos3() {
    CheckPositionCache();
    return _cached_pos;
}

glm::vec2 WorldGameObject::pos() { return glm::vec2(pos3()); }
glm::vec2 WorldGameObject::grid_pos() { return pos() / CELL; }
// The result is in cells and isn't normalized: its length is the distance.
glm::vec2 WorldGameObject::DirTo(glm::vec2 other_pos) { return (other_pos - pos()) / CELL; }
glm::vec2 WorldGameObject::DirTo(Ref<WorldGameObject> other_obj) { return DirTo(other_obj->pos()); }

// ---- Events ----

void WorldGameObject::FireEvent(const std::string& event_id, float delay) {
    // Comes before the choice between sending and queuing, so the station hears of an arrival
    // without waiting for the delay.
    if (const Ref<PorterStation> station = linked_workbench ? linked_workbench->porter_station() : nullptr) {
        if (event_id == PorterStation::EVENT_ON_CAME_TO_DESTINATION) station->OnCameToDestination();
        if (event_id == PorterStation::EVENT_ON_CAME_TO_SOURCE) station->OnCameToSource();
    }
    const bool at_once = ExtentionTools::EqualsTo(delay, 0);
    if (!at_once || !object().active()) {
        _events->event_delays.push_back(at_once ? DELAY_WHILE_CULLED : delay);
        _events->event_ids.push_back(event_id);
        UpdateKeepAwake();
    } else if (_fsc) {
        // The graph is started first, so that the event finds it running. An object without a
        // controller drops the event silently.
        _fsc->EnsureStarted();
        _fsc->SendEvent(event_id);
    }
}

// Takes the due events out of both lists before firing the first, because FireEvent may push to
// these very lists. With delays 0.05 and 0.3 and a step of 0.1, the first falls to -0.05 and
// fires, the second stays with 0.2. Due events fire in list order, not by how late they are.
void WorldGameObject::UpdateDelayedEvents(float delta_time) {
    std::vector<float>& delays = _events->event_delays;
    std::vector<std::string>& ids = _events->event_ids;
    // What these events queue in their turn waits for the next frame.
    std::vector<std::string> due;
    for (std::size_t i = 0; i < delays.size();) {
        if ((delays[i] -= delta_time) > 0) {
            ++i;
            continue;
        }
        due.push_back(std::move(ids[i]));
        ids.erase(ids.begin() + static_cast<std::ptrdiff_t>(i));
        delays.erase(delays.begin() + static_cast<std::ptrdiff_t>(i));
    }
    for (const std::string& id : due) FireEvent(id);
    UpdateKeepAwake();
}

void WorldGameObject::UpdateKeepAwake() {
    // Death alone keeps the object awake, even with an empty queue.
    const bool needed = is_dead() || !_events->event_ids.empty();
    ChunkedGameObject* culled = chunk();
    if (culled && culled->active_now_because_of_events() != needed)
        culled->set_active_now_because_of_events(needed);
}

void WorldGameObject::AddInteractionEvent(const std::string& event_id) {
    if (std::ranges::count(custom_interaction_events, event_id)) {
        LogWarning("AddInteractionEvent: Trying to add existing event ", event_id, " to WGO ",
                   object().name());
    } else {
        custom_interaction_events.push_back(event_id);
    }
    RedrawBubble(false);
}

void WorldGameObject::AdditionalSerialize(SerializableWGO& d) { d.events_as_class = *_events; }

void WorldGameObject::AdditionalDeserialize(const SerializableWGO& d) {
    *_events = d.events_as_class;
    // The lists are indexed together, so with uneven lengths UpdateDelayedEvents would read past
    // the end of the shorter one.
    CutToShorter(_events->event_delays, _events->event_ids, "The delayed events of an object");
}

// ---- Scripts ----

void WorldGameObject::CheckNeededAttachedScript() {
    // Done before the early returns, so minds get a blackboard even on objects without a script.
    // It is the object's own, the same one the flow script gets below.
    for (auto* mind : object().GetComponentsInChildren<engine::BehaviourTreeOwner>(engine::Among::All)) {
        if (!mind->blackboard) mind->blackboard = &object().GetOrAddComponent<engine::Blackboard>();
    }
    if (obj_def->attached_script.empty()) return;
    const Shared<engine::FlowGraph> graph =
        CustomFlowScript::GetGraph("WGO Scripts/" + obj_def->attached_script);
    if (!graph) return;
    if (_fsc) {
        // Spawning comes by here twice, and the script starts once.
        if (_fsc->graph() == graph && _fsc->state() == engine::GraphState::Stopped) return;
        // A different graph, or the same one that is no longer stopped, is set and started at
        // once. A controller made below only gets its graph; FireEvent starts it if an event comes
        // first.
        _fsc->SetGraph(graph);
        return _fsc->StartGraph();
    }
    _fsc = &object().AddComponent<engine::FlowScriptController>();
    _fsc->blackboard = &object().GetOrAddComponent<engine::Blackboard>();
    _fsc->when_disabled = engine::WhenDisabled::DoNothing;
    _fsc->SetGraph(graph);
}

void WorldGameObject::AttachFlowScript(const std::string& flowscript_name, Ref<WorldGameObject> interractor,
                                       Callback<const std::string&> on_finished) {
    // A name beginning with a colon is a formula: ":x" evaluates "x" on this object, then
    // on_finished gets the whole ":x" at once. For an empty name or a lone colon only the callback
    // runs.
    if (flowscript_name.empty() || flowscript_name[0] == ':') {
        const std::string name = flowscript_name;  // the formula may change what it belongs to
        const Shared<SmartExpression> formula =
            name.size() > 1 ? SmartExpression::ParseExpression(name.substr(1)) : nullptr;
        if (formula) formula->Evaluate(this);
        return on_finished(name);
    }
    const Ref<CustomFlowScript> script =
        CustomFlowScript::Create(&object(), flowscript_name, false, std::move(on_finished));
    if (script) script->current_interractor = interractor;
}

// Replaces {name} by that parameter of the object. Going backwards, "a_{x}_{y}" with x = 1 and y =
// 2 becomes "a_{x}_2" and then "a_1_2", and the places still to be visited don't shift. An empty
// pair "{}" stays and counts as an error below.
std::string WorldGameObject::ReplaceStringParams(std::string s) {
    // From the last pair to the first. A brace without its partner stays.
    for (std::size_t end = s.size(), open; end > 0 && (open = s.rfind('{', end - 1)) != std::string::npos;
         end = open) {
        const std::size_t close = s.find('}', open);
        if (close != std::string::npos && close > open + 1)
            s.replace(open, close - open + 1, _data->GetParamAsString(s.substr(open + 1, close - open - 1)));
    }
    if (s.find('{') != std::string::npos) LogError("Syntax error in obj_id: ", s);
    return s;
}

// ---- Animations ----

void WorldGameObject::AnimatorExitAnyCustomLoop() { components().animator().SetTrigger(OUT_ANY_CUSTOM_LOOP); }

void WorldGameObject::AnimationEventAction() {
    if (components().tool().enabled()) components().tool().AnimationEventAction();
}

void WorldGameObject::FailAnimationEventAction() {
    if (components().tool().enabled()) components().tool().FailAnimationEventAction();
}

void WorldGameObject::TriggerSmartAnimation(const std::string& smart_anim_trigger) {
    if (smart_anim_trigger.empty()) return;
    auto* controller = object().GetComponentInChildren<SmartAnimationController>(engine::Among::Shown);
    if (!controller)
        return LogError("Can't trigger animation ", smart_anim_trigger,
                        " because SmartAnimationController is not found");
    controller->TriggerAimation(smart_anim_trigger);
}

void WorldGameObject::TriggerSmartAnimation(const std::string& smart_anim_trigger,
                                            Callback<> on_anim_finished, float workaround_time) {
    const std::string what =
        engine::Join("anim \"", smart_anim_trigger, "\" for object \"", object().name(), "\"");
    // A listener already being destroyed doesn't count. Finding another is only logged, and the
    // new one is added all the same.
    if (std::ranges::any_of(object().GetComponents<StateAnimationListener>(),
                            [](auto* other) { return !other->destroying(); })) {
        LogError("WGO already has a StateAnimationListener, ", what);
    }
    auto& listener = object().AddComponent<StateAnimationListener>();
    listener.AddWorkaroundTimer(workaround_time, "Forcing workaround " + what);
    // The callback and the timer are set before the trigger is pulled, so the state change it
    // causes finds them in place.
    listener.on_exit = std::move(on_anim_finished);
    TriggerSmartAnimation(smart_anim_trigger);
}
