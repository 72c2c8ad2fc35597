/*
 * Gives a world object its fixed set of nine components and passes updates, actions and
 * interactions on to those that are enabled. The constructor creates them, Link hands them their
 * owner, and the object's definition then decides which are enabled before they are started or
 * initialised. Calls go through the components in the order of one tuple, which also fixes their
 * places in the array. The same class fits the physics body and layer to the definition, and it
 * puts together the hint bubble from what the components offer and from its own fallbacks.
 */
#include "world/components_manager.h"

#include <tuple>

#include "characters/combat/combat_component.h"
#include "characters/combat/kick_component.h"
#include "characters/paths/path_modifiers.h"
#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "engine/graphs/blackboard.h"
#include "engine/graphs/flow_script_controller.h"
#include "engine/paths/seeker.h"
#include "engine/physics/body.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "input/game_key_tip.h"
#include "map/auras.h"
#include "world/hp_action_component.h"
#include "world/interaction_component.h"
#include "world/look/animator_sync.h"
#include "world/timed_components.h"
#include "world/tools/tool_component.h"
#include "world/world_game_object.h"

namespace {

using AllComponents =
    std::tuple<BaseCharacterComponent, HPActionComponent, CombatComponent, KickComponent, AnimatedBehaviour,
               TimerComponent, InteractionComponent, CraftComponent, ToolComponent>;

// The cast is unchecked and relies on MakeAll filling the array in tuple order. For a player,
// place 0 holds a PlayerCharacter, which still is a BaseCharacterComponent. Whoever reorders the
// tuple must renumber the accessors below.
template <std::size_t index>
auto& Nth(const auto& components) {
    return static_cast<std::tuple_element_t<index, AllComponents>&>(*components[index]);
}

// The pointer argument is there only so that the compiler can deduce Others; it is never read, so
// null will do. Character takes the first place instead of BaseCharacterComponent, and the eight
// others follow.
template <class Character, class... Others>
std::array<std::unique_ptr<WorldGameObjectComponent>, 1 + sizeof...(Others)> MakeAll(
    std::tuple<BaseCharacterComponent, Others...>*) {
    return {std::make_unique<Character>(), std::make_unique<Others>()...};
}

constexpr AllComponents* ALL = nullptr;

// One may switch a later one on or off.
void ForEnabled(const auto& list, auto call) {
    for (const auto& component : list) {
        if (component->enabled()) call(*component);
    }
}

template <class T>
void RemoveFrom(engine::SceneObject& object) {
    if (T* component = object.GetComponent<T>()) engine::DestroyNow(*component);
}

constexpr float PLAYER_MASS = 80, PLAYER_DRAG = 50;

const char* UsualHint(ObjectDefinition::InteractionType type) {
    using enum ObjectDefinition::InteractionType;
    return type == Craft     ? "craft"
           : type == Builder ? "build"
           : type == Chest   ? "open"
           : type == Grave   ? "open grave"
                             : "";
}

}  // namespace

TYPE(CustomInteractionHint, engine::Component);

// The kind of character is chosen once, so is_player() must already give its final answer here.
ComponentsManager::ComponentsManager(WorldGameObject& wgo)
    : _wgo(wgo),
      _components(wgo.is_player() ? MakeAll<PlayerCharacter>(ALL) : MakeAll<BaseCharacterComponent>(ALL)) {
    // The lists hold plain pointers to components that _components owns. Each component is asked
    // only here which updates it wants; a later change of its answer has no effect.
    for (const auto& component : _components) {
        if (component->HasFixedUpdate()) _fixed_update_list.push_back(component.get());
        if (component->HasUpdate()) _update_list.push_back(component.get());
        if (component->HasLateUpdate()) _late_update_list.push_back(component.get());
    }
}

ComponentsManager::~ComponentsManager() = default;

void ComponentsManager::Link() {
    for (const auto& component : _components) component->Init(&_wgo);
}

BaseCharacterComponent& ComponentsManager::character() const { return Nth<0>(_components); }
// For an object that is not a player the cast to a reference throws std::bad_cast, so ask
// is_player() first.
PlayerCharacter& ComponentsManager::player_character() const {
    return dynamic_cast<PlayerCharacter&>(character());
}
HPActionComponent& ComponentsManager::hp() const { return Nth<1>(_components); }
CombatComponent& ComponentsManager::combat() const { return Nth<2>(_components); }
KickComponent& ComponentsManager::kick() const { return Nth<3>(_components); }
AnimatedBehaviour& ComponentsManager::animated_behaviour() const { return Nth<4>(_components); }
TimerComponent& ComponentsManager::timer() const { return Nth<5>(_components); }
InteractionComponent& ComponentsManager::interaction() const { return Nth<6>(_components); }
CraftComponent& ComponentsManager::craft() const { return Nth<7>(_components); }
ToolComponent& ComponentsManager::tool() const { return Nth<8>(_components); }
Shared<AuraReceiver> ComponentsManager::aura_receiver() const { return Shared<AuraReceiver>::Make(); }
Shared<AuraEmitter> ComponentsManager::aura_emitter() const { return Shared<AuraEmitter>::Make(); }

CustomNetworkAnimatorSync& ComponentsManager::animator() {
    // Looked up on first use and then kept until InitAllComponents forgets it. If InitAnimator
    // throws, the pointer stays null and the next call tries again.
    if (!_animator) _animator = &CustomNetworkAnimatorSync::InitAnimator(_wgo.object());
    return *_animator;
}

// ---- Starting ----

bool ComponentsManager::HasDefinition() const {
    if (!_wgo.obj_def) LogError("Object definition is null for obj_id = \"", _wgo.obj_id, "\"");
    return static_cast<bool>(_wgo.obj_def);
}

void ComponentsManager::PreStartComponents() {
    if (!HasDefinition()) return;
    // Only objects with a custom tag, a running craft or an attached script are started this
    // early.
    if (!_wgo.custom_tag.empty() || craft().is_crafting() || !_wgo.obj_def->attached_script.empty())
        StartComponents();
    // The result is dropped: the call is made for what it does inside, and for objects that were
    // not started above too.
    _wgo.porter_station();
}

void ComponentsManager::StartComponents() {
    if (!HasDefinition()) return;
    const ObjectDefinition::ObjType type = _wgo.obj_def->type;
    for (const auto& component : _components) {
        // Each component is switched just before its own start, so one that starts early may still
        // see the old enabled state of a later one. InitAllComponents, by contrast, switches them
        // all first.
        component->UpdateEnableState(type);
        if (component->enabled()) component->StartComponent();
    }
}

void ComponentsManager::RefreshComponentsEnableState() {
    if (!_wgo.obj_def) return LogError("Definition is null on WGO: ", _wgo.object().name());
    for (const auto& component : _components) component->UpdateEnableState(_wgo.obj_def->type);
}

void ComponentsManager::InitAllComponents() {
    // Makes the next animator() call look the animator up again instead of using the one from
    // before.
    _animator = nullptr;
    RefreshComponentsEnableState();
    ForEnabled(_components, [](auto& component) { component.InitComponent(); });
    // Called even when the character component is disabled, unlike InitComponent above.
    character().Recache();
}

void ComponentsManager::UpdateComponentsSet() {
    // Needs a definition, which is dereferenced without a check. The body and layer are settled
    // first, so that the components find them in place when they are initialised.
    CheckCharacterStuff(_wgo.obj_def->IsCharacter());
    InitAllComponents();
}

void ComponentsManager::CheckCharacterStuff(bool is_character) {
    engine::SceneObject& object = _wgo.object();
    const ObjectDefinition& definition = *_wgo.obj_def;
    if (is_character) {
        auto& body = object.GetOrAddComponent<engine::Body>();
        // The player's mass and drag come from the constants: he gets 80 and 50 whatever his
        // definition says.
        body.SetMass(_wgo.is_player() ? PLAYER_MASS : definition.mass);
        body.SetDrag(_wgo.is_player() ? PLAYER_DRAG : definition.drag);
        body.StartAsleep();
        return object.SetLayer(VornConsts::CHAR_LAYER);
    }
    RemoveFrom<engine::Body>(object);
    RemoveFrom<SimpleSmoothModifierXY>(object);
    RemoveFrom<engine::Seeker>(object);
    // The blackboard stays if a flow script controller sits on the same object.
    if (!object.GetComponent<engine::FlowScriptController>()) RemoveFrom<engine::Blackboard>(object);
    // Only the character layer is corrected; other layers are left alone. An object that was a
    // character and then got another definition comes here with that layer still set.
    if (object.layer() != VornConsts::CHAR_LAYER) return;
    LogWarning("Non character obj (", object.name(),
               ") has Character layer, changed to Default, wgo.def.type = ", definition.type,
               ", id = ", definition.id);
    object.SetLayer(VornConsts::DEFAULT_LAYER);
}

// ---- Passing on ----

void ComponentsManager::FixedUpdate(float physic_delta_time) {
    // Unlike Update, this and LateUpdate don't ask whether the game is paused, so their components
    // are called during a pause as well.
    ForEnabled(_fixed_update_list,
               [=](auto& component) { component.FixedUpdateComponent(physic_delta_time); });
}

void ComponentsManager::Update(float delta_time) {
    if (MainGame::paused()) return;
    ForEnabled(_update_list, [=](auto& component) { component.UpdateComponent(delta_time); });
}

void ComponentsManager::LateUpdate() {
    ForEnabled(_late_update_list, [](auto& component) { component.LateUpdateComponent(); });
}

bool ComponentsManager::DoAction(Ref<WorldGameObject> other_obj, float delta_time) {
    bool finished = false;
    // The |= doesn't cut the loop short: once one component reports that it has finished, the
    // enabled ones after it still get the action.
    ForEnabled(_components, [&](auto& component) { finished |= component.DoAction(other_obj, delta_time); });
    return finished;
}

void ComponentsManager::Interact(Ref<WorldGameObject> other_obj, bool, float delta_time) {
    ForEnabled(_components, [&](auto& component) { component.Interact(other_obj, delta_time); });
}

void ComponentsManager::PrepareForInteraction(Ref<BaseCharacterComponent> for_whom) {
    ForEnabled(_components, [&](auto& component) { component.PrepareForInteraction(for_whom); });
}

void ComponentsManager::UnprepareForInteraction() {
    ForEnabled(_components, [](auto& component) { component.UnprepareForInteraction(); });
}

// ---- The bubble ----

std::string ComponentsManager::KeyPrompt(GameKey key, const std::string& text) {
    // An empty text gives an empty prompt, so a key is never shown without a word for what it
    // does.
    return text.empty() ? "" : GameKeyTip::Get(key, text);
}

std::string ComponentsManager::InteractionHint() const {
    // A shown hint component among the children goes before everything else, even before a missing
    // definition.
    const auto* custom = _wgo.object().GetComponentInChildren<CustomInteractionHint>(engine::Among::Shown);
    if (custom && custom->has_hint()) return custom->hint;
    if (!_wgo.obj_def) return "";
    const ObjectDefinition& definition = *_wgo.obj_def;
    const Def<CraftDefinition> running = craft().enabled() ? craft().current_craft() : nullptr;
    const bool runs_by_itself = running && running->is_auto;
    if (const ObjectInteractionDefinition* valid = definition.GetValidInteraction(&_wgo)) {
        // A craft that runs by itself silences the hint unless that craft is hidden. With is_auto
        // set and hidden false the answer is empty; with both set, or with a craft that isn't
        // automatic, it is valid->hint.
        return runs_by_itself && !running->hidden ? "" : valid->hint;
    }
    if (runs_by_itself) return "";
    const std::string hint = definition.GetInteractionHint(&_wgo);
    // The definition's own hint wins; the usual word for the interaction type only fills in for an
    // empty one, and may be empty itself.
    return hint.empty() ? UsualHint(definition.interaction_type) : hint;
}

void ComponentsManager::RefreshBubblesData(std::optional<bool> show_interaction_buttons) {
    // Without an argument the last choice is kept, so a refresh for some other reason doesn't make
    // the buttons appear or vanish.
    _interaction_buttons_shown = show_interaction_buttons.value_or(_interaction_buttons_shown);
    // The former value is put back at the end, so a refresh within a refresh doesn't clear the
    // flag while the outer one is still at work.
    const bool was_refreshing = std::exchange(_refreshing_bubble, true);
    engine::Guarded(_wgo.object().name(), [&] { FillBubble(_interaction_buttons_shown); });
    _refreshing_bubble = was_refreshing;
}

void ComponentsManager::FillBubble(bool shown) {
    using enum BubbleWidgetID;
    // Both texts are emptied before the components write theirs; otherwise an old one would pass
    // for a fresh one in the test further down.
    _wgo.SetBubbleWidgetData("", Work);
    _wgo.SetBubbleWidgetData("", Interaction);
    ForEnabled(_components, [=](auto& component) { component.RefreshComponentBubbleData(shown); });

    const BubbleWidgetDataContainer& bubble = _wgo.bubble();
    const bool answers = shown && !MainGame::me->player->components().interaction().key_lifts();
    if (!answers) {
        // Takes back even what a component has just written for Interaction, since the key would
        // do nothing now. The Work text stays.
        _wgo.SetBubbleWidgetData("", Interaction);
    } else if (!bubble.DoesContainWidgetDataWithID(Interaction) &&
               !bubble.DoesContainWidgetDataWithID(Work)) {
        // The general hint is used only if no component has filled either place.
        _wgo.SetBubbleWidgetData(KeyPrompt(GameKey::Interaction, InteractionHint()), Interaction);
    }
    // Comes last because it replaces whatever stands under Interaction. It shows even when the key
    // doesn't answer, but then as the bare icon without the key.
    if (!_wgo.custom_interaction_events.empty() && !_wgo.IsMoving()) {
        std::string icon = _wgo.obj_def ? _wgo.obj_def->custom_interaction_icon : "";
        if (icon.empty()) icon = character().enabled() ? "(speak)" : "(view)";
        _wgo.SetBubbleWidgetData(answers ? KeyPrompt(GameKey::Interaction, icon) : icon, Interaction);
    }
    // Set on every refresh, whether or not the buttons are shown.
    _wgo.SetBubbleWidgetData(_wgo.GetQualityWidgetData(), Quality);
}
