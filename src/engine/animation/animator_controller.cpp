/*
 * Reads an animator's JSON text into an AnimatorController. ControllerReader goes through
 * parameters, clips, states and the transitions from any state in that order, because what comes
 * later names what came before and is stored as an index into those lists. Faults are reported
 * with their place in the file and reading goes on, so that one run can show several of them. Read
 * gives no controller when the text can't be parsed or holds no state. BehaviourKind::Copy makes
 * the copies of the state behaviours that each Animator runs.
 */
#include "engine/animation/animator_controller.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/animation/field_numbers.h"
#include "engine/core/json_reader.h"
#include "engine/core/numbers.h"
#include "engine/core/read_number.h"
#include "engine/core/text.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

// "name", "!name", "name = 3", "name != 3", "name > 3" or "name < 3".
struct Phrase {
    std::string_view name, sign, value;

    // Splits at the first run of signs. "speed != 3" gives the name "speed", the sign "!=" and the
    // value "3"; without a sign, the name takes the whole text and the other two are empty. The
    // parts are views, so the text has to outlive the phrase.
    explicit Phrase(std::string_view text) {
        constexpr std::string_view SIGNS = "=!<>";
        // Starts at the second character, so that the ! of "!name" stays in the name for
        // ReadCondition.
        const std::size_t first = std::min(text.find_first_of(SIGNS, 1), text.size());
        const std::size_t last = std::min(text.find_first_not_of(SIGNS, first), text.size());
        name = Trimmed(text.substr(0, first));
        sign = text.substr(first, last - first);
        value = Trimmed(text.substr(last));
    }
    static std::string_view Trimmed(std::string_view text) {
        while (text.starts_with(' ')) text.remove_prefix(1);
        while (text.ends_with(' ')) text.remove_suffix(1);
        return text;
    }
    bool is_truth() const { return value == "true" || value == "false"; }
    // Truths count as numbers, 1 and 0, because Animator keeps each value as a float. On failure
    // the number is 0 and the result false.
    bool ReadNumber(float& number) const {
        if (is_truth()) {
            number = value == "true";
            return true;
        }
        const std::optional<float> read = engine::ReadNumber<float>(value);
        number = read.value_or(0);
        return read.has_value();
    }
};

class ControllerReader : public JsonReader {
public:
    ControllerReader(const std::string& file, AnimatorController& controller)
        : JsonReader(file), controller_(controller) {}

    void ReadController(const Json& json) {
        Expect(json, {"parameters", "clips", "states", "any"}, "");
        Each(json, "parameters", "",
             [&](const std::string&, const Json& parameter, const std::string& place) {
                 ReadParameter(parameter, place);
             });
        Each(json, "clips", "", [&](const std::string& name, const Json& clip, const std::string& place) {
            controller_.clips.emplace_back().name = name;
            ReadClip(clip, controller_.clips.back(), place);
        });
        // Animator indexes the clips without a check, so the list gets at least one entry, a clip
        // with default values.
        if (controller_.clips.empty()) controller_.clips.emplace_back();
        // Transitions may lead to any state, so all have to be there first.
        Each(json, "states", "", [&](const std::string& name, const Json&, const std::string&) {
            // Index 0 is the state in which an Animator begins, so the order here decides the
            // first one.
            controller_.states.emplace_back().name = name;
        });
        Each(json, "states", "", [&](const std::string& name, const Json& state, const std::string& place) {
            ReadState(state, controller_.states[Find(controller_.states, name)], place);
        });
        ReadTransitions(json, "any", controller_.any, "");
    }

private:
    static constexpr std::size_t NONE = -1;

    // ---- Helpers ----

    template <class List>
    static std::size_t Find(const List& list, std::string_view name) {
        const auto found = std::ranges::find_if(list, [&](const auto& entry) { return entry.name == name; });
        return found == list.end() ? NONE : found - list.begin();
    }

    // Like the one above, but reports a name that isn't there. The caller still gets NONE and has
    // to see to it that it is never used as an index.
    template <class List>
    std::size_t Find(const List& list, std::string_view name, const char* what, const std::string& place) {
        const std::size_t found = Find(list, name);
        if (found == NONE) Report(place, Join("there is no ", what, " \"", name, "\""));
        return found;
    }

    // Calls read(key, value, place) for all that stands in one part.
    template <class F>
    void Each(const Json& json, const char* part, const std::string& place, F&& read) {
        // A missing part is no fault. Arrays and objects both pass, an array with its indices as
        // keys, so a place may read clips/walk/tracks/0.
        if (!json.is_object() || !json.contains(part)) return;
        const std::string here = Join(place, place.empty() ? "" : "/", part);
        if (!json[part].is_structured()) return Report(here, "a list is expected");
        for (const auto& [key, value] : json[part].items()) read(key, value, Join(here, "/", key));
    }

    // Catches misspelt parts. It only reports, and the known parts are read all the same.
    void Expect(const Json& json, std::initializer_list<std::string_view> known, const std::string& place) {
        if (!json.is_object()) return Report(place, "named parts are expected");
        for (const auto& [key, value] : json.items()) {
            if (std::ranges::find(known, key) == known.end())
                Report(place, Join("there is no part \"", key, "\""));
        }
    }

    template <class T>
    T Read(const Json& json, const char* key, T usual, const std::string& place) {
        if (json.is_object() && json.contains(key))
            ReadValue(json[key], &usual, TypeOf<T>(), place + "/" + key);
        return usual;
    }

    // ---- Parts ----

    void ReadParameter(const Json& json, const std::string& place) {
        std::string text;
        ReadValue(json, &text, TypeOf<std::string>(), place);
        const Phrase phrase(text);
        AnimatorParameter parameter{std::string(phrase.name)};
        // A bare name keeps the default kind and value of AnimatorParameter. Otherwise the way the
        // value is written decides: "x = true" is Bool, "x = 3.0" Float and "x = 3" Int.
        if (!phrase.sign.empty()) {
            if (phrase.sign != "=" || !phrase.ReadNumber(parameter.value)) {
                return Report(place, "\"name\" or \"name = value\" is expected");
            }
            using enum AnimatorParameterKind;
            parameter.kind = phrase.is_truth()                                  ? Bool
                             : phrase.value.find('.') != std::string_view::npos ? Float
                                                                                : Int;
        }
        controller_.parameters.push_back(std::move(parameter));
    }

    void ReadClip(const Json& json, Clip& clip, const std::string& place) {
        Expect(json, {"seconds", "loop", "sprites", "tracks", "events"}, place);
        clip.seconds = Read(json, "seconds", clip.seconds, place);
        // Refuses 0 and less before anything is divided by the length, as happens here for events
        // and tracks and in Animator for the time.
        if (!(clip.seconds > 0)) {
            Report(place, "a clip has to last some time");
            clip.seconds = 1;
        }
        clip.loop = Read(json, "loop", clip.loop, place);
        if (json.contains("sprites")) {
            AddTrack(clip, {{"set", "SpriteRenderer.sprite"}, {"to", json["sprites"]}}, place + "/sprites");
        }
        Each(json, "tracks", place,
             [&](const std::string&, const Json& track, const std::string& track_place) {
                 Expect(track, {"node", "set", "to", "times", "ease", "steps"}, track_place);
                 AddTrack(clip, track, track_place);
             });
        Each(json, "events", place,
             [&](const std::string&, const Json& event, const std::string& event_place) {
                 Expect(event, {"at", "call", "with"}, event_place);
                 ClipEvent& added = clip.events.emplace_back();
                 // From seconds to a share of the clip: 0.5 in a clip of 2 s becomes 0.25, the
                 // unit of Animator's time. The length has to be read before.
                 added.time = Read(event, "at", 0.0f, event_place) / clip.seconds;
                 added.method = Read(event, "call", std::string(), event_place);
                 if (!event.is_object() || !event.contains("with")) return;
                 const Json& with = event["with"];
                 if (with.is_string()) {
                     added.argument.text = with.get<std::string>();
                 } else {
                     ReadValue(with, &added.argument.real, TypeOf<float>(), event_place + "/with");
                     added.argument.number = RoundToInt(added.argument.real);
                 }
             });
    }

    // Builds the track apart and adds it at the end, so a track with a reported target, no values
    // or wrong times never reaches the clip.
    void AddTrack(Clip& clip, const Json& json, const std::string& place) {
        Track track;
        const ValueType* type = FindTarget(track, Read(json, "set", std::string(), place), place);
        if (!type) return;
        track.node = Read(json, "node", std::string(), place);
        track.ease = Read(json, "ease", track.ease, place);
        track.steps = Read(json, "steps", track.what == Track::What::Sprite, place);
        Each(json, "to", place, [&](const std::string&, const Json& value, const std::string& value_place) {
            if (track.what == Track::What::Sprite) {
                ReadValue(value, &track.sprites.emplace_back(), *type, value_place);
            } else {
                alignas(glm::vec4) std::byte number[sizeof(glm::vec4)]{};
                // Sets the start value, 1 for a scale and 0 for the rest, which stands for
                // components that ReadValue leaves alone.
                WriteNumbers(number, *type, glm::vec4(track.what == Track::What::Scale));
                ReadValue(value, number, *type, value_place);
                track.values.push_back(ReadNumbers(number, *type));
            }
        });
        const std::size_t count = track.sprites.size() + track.values.size();
        if (!count) return Report(place, "it needs values to go \"to\"");
        track.times = Read(json, "times", std::vector<float>(), place);
        if (track.times.empty()) {
            // In steps each value needs a stretch of its own: 4 values start at 0, 0.25, 0.5 and
            // 0.75. Otherwise the last value falls on the end: 3 values stand at 0, 0.5 and 1. The
            // lower bound of 1 keeps a single value from dividing by 0.
            const std::size_t parts = track.steps ? count : std::max<std::size_t>(count - 1, 1);
            for (std::size_t i = 0; i < count; ++i) track.times.push_back(static_cast<float>(i) / parts);
        } else if (track.times.size() != count || !std::ranges::is_sorted(track.times)) {
            return Report(place + "/times", "there has to be one for each value, and they have to rise");
        } else {
            for (float& time : track.times) time /= clip.seconds;
        }
        clip.tracks.push_back(std::move(track));
    }

    // What the track changes, and the type of its values; none after a report.
    const ValueType* FindTarget(Track& track, const std::string& target, const std::string& place) {
        using enum Track::What;
        const struct {
            std::string_view name;
            Track::What what;
            const ValueType* type;
        } known[] = {
            {"position", Position, &TypeOf<glm::vec3>()},
            {"angle", Angle, &TypeOf<float>()},
            {"scale", Scale, &TypeOf<glm::vec3>()},
            {"active", Active, &TypeOf<bool>()},
        };
        for (const auto& [name, what, type] : known) {
            if (target != name) continue;
            track.what = what;
            return type;
        }
        // Beyond those four names the target is a component and its field, as in
        // SpriteRenderer.sprite. Without a dot, point is the length of the text, and the test
        // below keeps substr from starting past the end, where it would throw.
        const std::size_t point = std::min(target.find('.'), target.size());
        track.component = RecordType::Find(target.substr(0, point));
        if (track.component && track.component->component && point < target.size()) {
            track.field = track.component->FindField(target.substr(point + 1));
        }
        if (track.field && track.field->type == &TypeOf<Shared<engine::Sprite>>()) {
            track.what = Sprite;
            track.component = &SpriteRenderer::Type();
        } else if (!track.field || !CountNumbers(*track.field->type)) {
            Report(place, Join("a clip can't set \"", target, "\""));
            return nullptr;
        }
        return track.field->type;
    }

    void ReadState(const Json& json, AnimatorController::State& state, const std::string& place) {
        Expect(json, {"clip", "speed", "next", "behaviours"}, place);
        if (json.contains("clip")) ReadMotion(json["clip"], state.motion, place + "/clip");
        state.speed = Read(json, "speed", state.speed, place);
        ReadTransitions(json, "next", state.next, place);
        Each(json, "behaviours", place,
             [&](const std::string&, const Json& behaviour, const std::string& here) {
                 ReadBehaviour(behaviour, state, here);
             });
    }

    void ReadMotion(const Json& json, AnimatorController::Motion& motion, const std::string& place) {
        if (json.is_string()) {
            const std::size_t clip = Find(controller_.clips, json.get<std::string>(), "clip", place);
            if (clip != NONE) motion.clip = clip;
            return;
        }
        Expect(json, {"by", "of"}, place);
        motion.parameter =
            Find(controller_.parameters, Read(json, "by", std::string(), place), "parameter", place);
        // Leaves the choices empty. ChooseClip looks at the parameter only where there are
        // choices, so NONE is never used as an index.
        if (motion.parameter == NONE) return;
        Each(json, "of", place, [&](const std::string& key, const Json& choice, const std::string& here) {
            auto& [number, chosen] = motion.choices.emplace_back(0.0f, AnimatorController::Motion{});
            // Put into a phrase to have the number read as elsewhere. The joined string lives
            // until the condition is decided, long enough for the views into it.
            if (!Phrase("x = " + key).ReadNumber(number))
                Report(here, "a number is expected in place of the name");
            ReadMotion(choice, chosen, here);
        });
    }

    void ReadTransitions(const Json& json, const char* part,
                         std::vector<AnimatorController::Transition>& list, const std::string& place) {
        Each(json, part, place, [&](const std::string&, const Json& transition, const std::string& here) {
            Expect(transition, {"to", "if", "after"}, here);
            AnimatorController::Transition way;
            way.to = Find(controller_.states, Read(transition, "to", std::string(), here), "state", here);
            way.after = Read(transition, "after", 0.0f, here);
            bool complete = way.to != NONE;
            const auto condition = [&](const Json& text, const std::string& place) {
                // ReadCondition stands first so that it runs, and reports, even after another has
                // failed.
                complete = ReadCondition(text, way, place) && complete;
            };
            if (transition.is_object() && transition.contains("if") && transition["if"].is_string()) {
                condition(transition["if"], here + "/if");
            } else {
                Each(transition, "if", here,
                     [&](const std::string&, const Json& text, const std::string& place) {
                         condition(text, place);
                     });
            }
            // A transition missing its state or a condition is dropped whole, since with fewer
            // conditions it would be taken too easily.
            if (complete) list.push_back(std::move(way));
        });
    }

    bool ReadCondition(const Json& json, AnimatorController::Transition& way, const std::string& place) {
        std::string text;
        ReadValue(json, &text, TypeOf<std::string>(), place);
        Phrase phrase(text);
        using enum AnimatorController::Condition::Test;
        // The condition for a bare name: "grounded" asks for 1, and "!grounded" below for anything
        // but 1. That fits truths and triggers, which are set to 1.
        AnimatorController::Condition condition{0, Is, 1};
        if (phrase.sign.empty()) {
            if (phrase.name.starts_with('!')) {
                phrase.name.remove_prefix(1);
                condition.test = IsNot;
            }
        } else {
            const std::string_view sign = phrase.sign;
            condition.test = sign == "!=" ? IsNot : sign == ">" ? Above : sign == "<" ? Below : Is;
            // An unknown sign such as >= falls to Is above and is refused here, as only = may mean
            // Is.
            if (!phrase.ReadNumber(condition.value) || (condition.test == Is && sign != "=")) {
                Report(place, Join("\"", text, "\" is no condition"));
                return false;
            }
        }
        condition.parameter = Find(controller_.parameters, phrase.name, "parameter", place);
        if (condition.parameter == NONE) return false;
        // Lets FindWay take this transition, if it stands under "any", even into the present
        // state.
        if (controller_.parameters[condition.parameter].kind == AnimatorParameterKind::Trigger)
            way.triggered = true;
        way.conditions.push_back(condition);
        return true;
    }

    void ReadBehaviour(const Json& json, AnimatorController::State& state, const std::string& place) {
        // A bare name is short for an object with only a type. As fields is a copy, the type can
        // be taken out below, so that ReadRecord gets only the behaviour's own fields.
        Json fields = json.is_object() ? json : Json{{"type", json}};
        const std::string name = Read(fields, "type", std::string(), place);
        fields.erase("type");
        const RecordType* type = RecordType::Find(name);
        if (!type || !type->create || !type->Is(StateBehaviour::Type())) {
            return Report(place, Join("there is no state behaviour \"", name, "\""));
        }
        void* made = type->create();
        // As turns the address of the whole object into that of its StateBehaviour base, which may
        // differ. The pointer owns the object from here on, while ReadRecord still fills it
        // through made.
        const std::shared_ptr<StateBehaviour> behaviour(
            static_cast<StateBehaviour*>(type->As(made, StateBehaviour::Type())));
        ReadRecord(fields, made, *type, place);
        state.behaviours.push_back({type, behaviour});
    }

    AnimatorController& controller_;
};

const AssetKind controllers(typeid(AnimatorController), "animators", ".json",
                            [](const ContentFile& file, const RecordType*) -> Shared<Asset> {
                                return AnimatorController::Read(file.ReadText(), file.path);
                            });

}  // namespace

std::unique_ptr<StateBehaviour> AnimatorController::BehaviourKind::Copy() const {
    // Goes back from the base to the address of the whole object, from which copy works, and As
    // leads to the base again. The new behaviour belongs to the caller.
    void* copy = type->copy(dynamic_cast<const void*>(original.get()));
    return std::unique_ptr<StateBehaviour>(
        static_cast<StateBehaviour*>(type->As(copy, StateBehaviour::Type())));
}

Shared<AnimatorController> AnimatorController::Read(std::string_view text, const std::string& file) {
    auto controller = Shared<AnimatorController>::Make();
    ControllerReader reader(file, *controller);
    JsonReader::Json json;
    if (!reader.Parse(text, json)) return nullptr;
    reader.ReadController(json);
    // Faults in single parts don't turn the controller down, but a lack of states does: Animator
    // begins at index 0 of them.
    if (!controller->states.empty()) return controller;
    reader.Report("", "an animator needs a state");
    return nullptr;
}

}  // namespace engine
