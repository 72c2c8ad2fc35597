/*
 * Builds objects, components and children from JSON in two passes. ReadObject makes or clones an
 * object, and FillObject goes through its keys and hands them to ReadComponents and ReadChildren,
 * which leads back to these two for the next level. Links in components are only noted on the way,
 * since their targets may come later in the file; Connect resolves them at the end. What can't be
 * used is reported with its place, and the reading goes on.
 */
#include "engine/resources/scene_reader.h"

#include <glm/gtc/quaternion.hpp>
#include <nlohmann/json.hpp>
#include <unordered_set>

#include "engine/core/text.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// The nearest thing of this name: itself, below, then beside, and so on upwards to the root of the file.
SceneObject* FindNear(SceneObject& from, const std::string& path) {
    // From a lamp on a table in a room it tries the lamp and what is below it, then the table,
    // then the room. It stops before the common parent of the templates, or a link in one template
    // could find an object of another.
    for (SceneObject* object = &from; object && object != &Scenes::templates(); object = object->parent()) {
        if (object->name() == path) return object;
        if (SceneObject* found = object->FindChild(path)) return found;
    }
    return nullptr;
}

// Gives each link that leads nowhere, and that the file doesn't mention, the child named like its field.
void LinkChildrenByName(Component& component, const std::unordered_set<const void*>& given) {
    // This cast gives the address of the complete object, whatever bases its class has.
    void* record = dynamic_cast<void*>(&component);
    for (const Field& field : component.type().fields) {
        void* link = field.In(record);
        // A link that the file mentions stays as it is even if its target wasn't found, and so
        // does one that already leads somewhere, such as one copied from a template.
        if (field.type->kind != Kind::Link || given.contains(link) || field.type->target(link)) continue;
        if (SceneObject* child = component.object().FindChild(field.name)) field.type->link(link, child);
    }
}

}  // namespace

// Only a reference to the file is kept, so the ContentFile has to outlive the reader.
SceneReader::SceneReader(const ContentFile& file) : JsonReader("content/" + file.path), file_(file) {}

bool SceneReader::Parse(Json& result) {
    const std::vector<std::uint8_t> text = file_.Read();
    return JsonReader::Parse({reinterpret_cast<const char*>(text.data()), text.size()}, result);
}

SceneObject* SceneReader::ReadObject(const Json& from, const std::string& name, SceneObject& parent,
                                     const std::string& place) {
    if (!from.is_object()) {
        Report(place, "an object is expected");
        return nullptr;
    }
    SceneObject* object = nullptr;
    // The template is cloned first and the other keys are applied to the copy, so the shared
    // original stays unchanged.
    if (const auto path = from.find("template"); path != from.end()) {
        const SceneObject* original =
            path->is_string() ? Resources::LoadTemplate(path->get<std::string>()) : nullptr;
        if (!original) {
            Report(place, Join("there is no template ", path->dump()));
            return nullptr;
        }
        object = &original->Clone(&parent);
        // Children in a list come without a name and keep that of the template.
        if (!name.empty()) object->SetName(name);
    } else {
        object = &SceneObject::Create(name, &parent);
    }
    FillObject(from, *object, place);
    return object;
}

void SceneReader::FillObject(const Json& from, SceneObject& object, const std::string& place) {
    // Connect looks for unset links only in the objects noted here. Children that came with a
    // clone are among them only if the file names them.
    objects_.emplace_back(&object);
    for (const auto& [key, value] : from.items()) {
        const std::string here = place.empty() ? key : place + "/" + key;
        // The value starts as `now`, which comes back where ReadValue writes nothing.
        const auto read = [&]<class T>(T now) {
            ReadValue(value, &now, TypeOf<T>(), here);
            return now;
        };
        // ReadObject has dealt with it. For a child that is already there it has no effect.
        if (key == "template") {
            continue;
        } else if (key == "name") {
            object.SetName(read(object.name()));
        } else if (key == "at") {
            object.SetLocalPosition(read(object.local_position()));
        } else if (key == "turn") {
            // One number, the angle around z. It starts from 0 and not from the present angle, and
            // x and y become 0 as well.
            object.SetLocalAngles({0, 0, read(0.0f)});
        } else if (key == "scale") {
            // A single number goes for all three axes: 2 gives (2, 2, 2).
            object.SetLocalScale(value.is_number() ? glm::vec3(read(1.0f)) : read(object.local_scale()));
        } else if (key == "active") {
            object.SetActive(read(true));
        } else if (key == "layer") {
            const int layer = read(0);
            if (layer < 0 || layer > 31) {
                Report(here, "layers go from 0 to 31");
            } else {
                object.SetLayer(layer);
            }
        } else if (key == "children") {
            ReadChildren(value, object, here);
        } else if (const RecordType* type = RecordType::Find(key); type && type->component) {
            ReadComponents(value, *type, object, here);
        } else {
            Report(place, Join("there is no component \"", key, "\""));
        }
    }
}

void SceneReader::ReadComponents(const Json& from, const RecordType& type, SceneObject& object,
                                 const std::string& place) {
    // A template's components are changed where there are some. Several of one class stand in a list.
    std::vector<Component*> present;
    for (Component* component : object.components()) {
        // Only the very same class counts; a component of a derived class isn't changed under the
        // name of its base.
        if (&component->type() == &type) present.push_back(component);
    }
    // A list of three for an object with two such components changes those two and adds a third.
    // Components beyond the end of the list stay as they are.
    const std::size_t count = from.is_array() ? from.size() : 1;
    for (std::size_t i = 0; i < count; ++i) {
        if (i >= present.size()) {
            if (!type.create) return Report(place, Join("a ", type.name, " is only the base of others"));
            present.push_back(&object.AddComponent(type));
        }
        // Tells ReadLink that the links now read belong to a component of this object. It is reset
        // afterwards, so links elsewhere go to JsonReader.
        owner_ = &object;
        ReadRecord(from.is_array() ? from[i] : from, dynamic_cast<void*>(present[i]), type,
                   from.is_array() ? Join(place, "/", i) : place);
        owner_ = nullptr;
    }
}

void SceneReader::ReadChildren(const Json& from, SceneObject& object, const std::string& place) {
    if (!from.is_structured()) return Report(place, "children stand in { } with their names, or in [ ]");
    for (const auto& [key, value] : from.items()) {
        SceneObject* known = nullptr;
        for (SceneObject* child : object.live_children()) {
            // In { } a child that is already there is changed instead of made anew; of several
            // with the same name the last one is taken. Entries of a list are always new objects.
            if (from.is_object() && child->name() == key) known = child;
        }
        const std::string here = place + "/" + key;
        if (known && value.is_object()) {
            FillObject(value, *known, here);
        } else {
            ReadObject(value, from.is_object() ? key : "", object, here);
        }
    }
}

void SceneReader::ReadLink(const Json& from, void* link, const ValueType& type, const std::string& place) {
    if (!owner_) return JsonReader::ReadLink(from, link, type, place);
    if (!from.is_string()) return Report(place, "the path of an object is expected");
    // The address of the field itself is noted, so the component has to stay where it is until
    // Connect.
    links_.push_back({owner_, link, &type, from.get<std::string>(), place});
}

void SceneReader::Connect() {
    std::unordered_set<const void*> given;
    for (const Link& link : links_) {
        // Noted before anything can fail, so that a wrong path in the file isn't covered up by a
        // child that happens to have the name of the field.
        given.insert(link.link);
        // When the object is gone, the noted address leads into a dead component and must not be
        // written to.
        if (!link.from) continue;
        // Objects of the same file go before templates of the same name.
        SceneObject* target = FindNear(*link.from, link.path);
        if (!target) target = Resources::LoadTemplate(link.path);
        if (!target) {
            Report(link.place, Join("there is no object \"", link.path, "\""));
        } else if (!link.type->link(link.link, target)) {
            Report(link.place, Join("\"", link.path, "\" is not what is wanted here"));
        }
    }
    // This waits until all links are through, because `given` has to be complete.
    for (const Ref<SceneObject>& object : objects_) {
        if (!object) continue;
        for (Component* component : object->components()) LinkChildrenByName(*component, given);
    }
    links_.clear();
    objects_.clear();
}

}  // namespace engine
