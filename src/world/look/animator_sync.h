#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/net/network_behaviour.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Animator;
struct AnimatorParameter;
}  // namespace engine

// The value that a parameter of an animator was given last.
struct SerializableAnimatorParameter {
    // The kinds, as saves know them.
    static constexpr int FLOAT = 1, INT = 3, BOOL = 4, TRIGGER = 9;

    int int_v = 0;
    bool bool_v = false;
    float float_v = 0;
    bool trigger_v = false;  // it waits to be fired
    int param_type = 0;
    std::string param_name;

    FIELDS(SerializableAnimatorParameter, int_v, bool_v, float_v, trigger_v, param_type, param_name)
};

// All that an animator was told, one entry for each name and kind. A new one stands idle and looks down.
class SerializableAnimatorParameters {
public:
    SerializableAnimatorParameters();

    std::vector<SerializableAnimatorParameter> pars;

    void Set(std::string_view name, int value) {
        Entry(name, SerializableAnimatorParameter::INT).int_v = value;
    }
    void Set(std::string_view name, bool value) {
        Entry(name, SerializableAnimatorParameter::BOOL).bool_v = value;
    }
    void Set(std::string_view name, float value) {
        Entry(name, SerializableAnimatorParameter::FLOAT).float_v = value;
    }
    bool HasParameter(std::string_view name) const;
    // Of the first entry of that name; 0 when there is none.
    float GetParameterFloat(std::string_view name) const;
    std::string ToJson() const;

private:
    SerializableAnimatorParameter& Entry(std::string_view name, int kind);

    FIELDS(SerializableAnimatorParameters, pars)
};

// The way to a world object's animator. An animator forgets everything when it is switched off or replaced;
// this remembers all but triggers, and tells it again. In network play a player's animator is told by the
// peer who plays him and by nobody else: a guest tells the host, the host tells all guests.
class CustomNetworkAnimatorSync : public engine::NetworkBehaviour {
public:
    // The numbers of its commands and of its remote calls. Each carries the name, and the value if it has
    // one.
    enum Call : int { SET_INTEGER, SET_BOOL, SET_FLOAT, SET_TRIGGER, RESET_TRIGGER };

    SerializableAnimatorParameters stored_state;

    // The one on or below this object, made if there is none, and bound to the animator there.
    static CustomNetworkAnimatorSync& InitAnimator(engine::SceneObject& go);
    void Init(engine::SceneObject& go);

    // A parameter that the animator doesn't have is passed over.
    void SetInteger(std::string_view param, int v);
    void SetBool(std::string_view param, bool v);
    void SetFloat(std::string_view param, float v);
    void SetTrigger(std::string_view param);
    void ResetTrigger(std::string_view param);

    // These ask the animator, which knows nothing while it is switched off.
    int GetInteger(std::string_view param) const;
    bool GetBool(std::string_view param) const;
    bool ParamExists(std::string_view param_name) const;
    const std::vector<engine::AnimatorParameter>& parameters() const;

    // Takes a record that ToJson has written; no text, or an unreadable one, is a new record.
    void DeserializeFromSavedState(const std::string& json);
    void DeserializeState(SerializableAnimatorParameters& state);

    // Whether this animator only shows what a player does at another machine. Its states decide nothing here.
    static bool IsMirror(const engine::Animator& animator);

    void OnEnable() override;
    void OnCommand(int call, engine::MessageReader& in) override;
    void OnRemoteCall(int call, engine::MessageReader& in) override;

private:
    // Sends a set to the other peers if they are to hear it, and answers whether it is to be done here.
    template <class... Value>
    bool Share(Call call, std::string_view param, Value... value);
    template <class Value>
    void Receive(engine::MessageReader& in);
    void DoSet(std::string_view param, int v);
    void DoSet(std::string_view param, bool v);
    void DoSet(std::string_view param, float v);

    Ref<engine::Animator> _animator;

    FIELDS(CustomNetworkAnimatorSync)
};
