/*
 * Turns the JSON of a behaviour tree into tasks and gives each owner a working copy. ReadTask and
 * ReadChildren call each other down the tree, and classes and fields are found by name in the
 * record types, so a new task class needs no code here. The result stays in root_ as a pattern
 * that is not ticked itself; MakeFor copies it and ties the copy to an owner.
 */
#include "engine/graphs/behaviour_tree.h"

#include <nlohmann/json.hpp>

#include "engine/core/json_reader.h"
#include "engine/core/text.h"
#include "engine/resources/resources.h"

namespace engine {

class BehaviourTreeReader : public JsonReader {
public:
    using JsonReader::JsonReader;

    // None for a task that can't be read.
    std::unique_ptr<BehaviourTask> ReadTask(const Json& json, const std::string& place) {
        if (!json.is_object() || !json.contains("task") || !json["task"].is_string()) {
            Report(place, "a task needs the name of its class as \"task\"");
            return nullptr;
        }
        const auto& name = json["task"].get_ref<const std::string&>();
        const RecordType* type = RecordType::Find(name);
        if (!type || !type->create || !type->Is(BehaviourTask::Type())) {
            Report(place, Join("there is no task ", name));
            return nullptr;
        }
        void* made = type->create();
        std::unique_ptr<BehaviourTask> task(
            static_cast<BehaviourTask*>(type->As(made, BehaviourTask::Type())));
        // Copy and Enter work through type_, so a task needs it before the tree is used.
        task->type_ = type;
        for (const auto& [key, value] : json.items()) {
            // Places grow on the way down: a field `speed` of the root's first child is reported
            // as "children/0/speed".
            const std::string field_place = Join(place, place.empty() ? "" : "/", key);
            auto* composite = dynamic_cast<CompositeTask*>(task.get());
            if (key == "task") continue;
            if (key == "children" && composite) {
                ReadChildren(value, *composite, field_place);
            } else if (const Field* field = type->FindField(key)) {
                // The field is located from `made`, the start of the whole object; `task` may
                // point to a base inside it.
                ReadField(value, field->In(made), *field->type, field_place);
            } else {
                // The task is kept all the same, without this entry.
                Report(field_place, Join("a ", name, " has no such field"));
            }
        }
        return task;
    }

private:
    void ReadChildren(const Json& json, CompositeTask& parent, const std::string& place) {
        if (!json.is_array()) return Report(place, "a list of tasks is expected");
        for (std::size_t i = 0; i < json.size(); ++i) {
            if (auto child = ReadTask(json.at(i), Join(place, "/", i)))
                parent.children_.push_back(std::move(child));
        }
    }

    // A parameter is written as its value, or as {"variable": "name"}.
    void ReadField(const Json& json, void* field, const ValueType& type, const std::string& place) {
        // A bare 3 goes into the field `value` inside the parameter, while {"variable": "fear"} is
        // read as the record of the parameter itself.
        const bool is_parameter = type.kind == Kind::Record && type.record().Is(ParameterBase::Type());
        if (!is_parameter || (json.is_object() && json.contains("variable"))) {
            return ReadValue(json, field, type, place);
        }
        const Field& value = *type.record().FindField("value");
        ReadValue(json, value.In(field), *value.type, place);
    }
};

Shared<BehaviourTree> BehaviourTree::Read(std::string_view text, const std::string& file) {
    BehaviourTreeReader reader(file);
    JsonReader::Json json;
    if (!reader.Parse(text, json)) return nullptr;
    auto tree = Shared<BehaviourTree>::Make();
    tree->root_ = reader.ReadTask(json, "");
    // Without a root there is no tree, so MakeFor can use root_ without a check.
    return tree->root_ ? tree : nullptr;
}

std::unique_ptr<BehaviourTask> BehaviourTree::MakeFor(GraphOwner& owner) const {
    // Copied first, because Enter writes the owner into the tasks and their parameters, and the
    // pattern is shared by the owners.
    auto root = root_->Copy();
    root->Enter(owner);
    return root;
}

static const AssetKind trees(typeid(BehaviourTree), "trees", ".json",
                             [](const ContentFile& file, const RecordType*) -> Shared<Asset> {
                                 return BehaviourTree::Read(file.ReadText(), file.path);
                             });

}  // namespace engine
