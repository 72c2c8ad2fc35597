#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class AnimatedBehaviour;
class AuraEmitter;
class AuraReceiver;
class BaseCharacterComponent;
class CombatComponent;
class CraftComponent;
class CustomNetworkAnimatorSync;
class HPActionComponent;
class InteractionComponent;
class KickComponent;
class PlayerCharacter;
class TimerComponent;
class ToolComponent;
class WorldGameObject;
class WorldGameObjectComponent;
enum class GameKey : int;

// The nine parts of a world object. Every object has all of them; its kind says which are enabled, and only
// those are updated and asked, always in the order in which they stand here.
class ComponentsManager {
public:
    explicit ComponentsManager(WorldGameObject& wgo);
    ~ComponentsManager();
    // Right after its object holds it: links and enables all nine, which may ask for each other.
    void Link();

    BaseCharacterComponent& character() const;
    // The same of a player; throws for anything else.
    PlayerCharacter& player_character() const;
    HPActionComponent& hp() const;
    CombatComponent& combat() const;
    KickComponent& kick() const;
    AnimatedBehaviour& animated_behaviour() const;
    TimerComponent& timer() const;
    InteractionComponent& interaction() const;
    CraftComponent& craft() const;
    ToolComponent& tool() const;
    // Auras never act through a world object: each call makes a new, disabled one.
    Shared<AuraReceiver> aura_receiver() const;
    Shared<AuraEmitter> aura_emitter() const;
    // The one way to the parameters of the object's animator.
    CustomNetworkAnimatorSync& animator();
    WorldGameObject& wgo() const { return _wgo; }

    // After a change of id: starts those of an object that scripts or a craft may need before it is ever
    // seen.
    void PreStartComponents();
    void StartComponents();
    void InitAllComponents();
    // After a change of id or a redraw: gives or takes a character's body, and initialises all.
    void UpdateComponentsSet();
    void RefreshComponentsEnableState();

    void FixedUpdate(float physic_delta_time);
    void Update(float delta_time);
    void LateUpdate();

    bool DoAction(Ref<WorldGameObject> other_obj, float delta_time);
    void Interact(Ref<WorldGameObject> other_obj, bool interaction_start, float delta_time);
    void PrepareForInteraction(Ref<BaseCharacterComponent> for_whom);
    void UnprepareForInteraction();
    // Fills the object's bubble. Without a value the key prompt stays shown or hidden.
    void RefreshBubblesData(std::optional<bool> show_interaction_buttons);
    bool refreshing_bubble() const { return _refreshing_bubble; }
    // A key's symbol and what it does here, as the bubbles over the world show it.
    static std::string KeyPrompt(GameKey key, const std::string& text);

private:
    bool HasDefinition() const;
    void CheckCharacterStuff(bool is_character);
    std::string InteractionHint() const;
    void FillBubble(bool shown);

    WorldGameObject& _wgo;
    std::array<std::unique_ptr<WorldGameObjectComponent>, 9> _components;
    std::vector<WorldGameObjectComponent*> _fixed_update_list, _update_list, _late_update_list;
    bool _interaction_buttons_shown = false;
    bool _refreshing_bubble = false;
    Ref<CustomNetworkAnimatorSync> _animator;
};

// Beside a world object: what its prompt says, in place of what its definition says.
class CustomInteractionHint : public engine::Component {
public:
    Id<Named::Text> hint;

    bool has_hint() const { return !hint.empty(); }

    FIELDS(CustomInteractionHint, hint)
};
