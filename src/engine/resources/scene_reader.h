#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "engine/core/json_reader.h"
#include "engine/scene/scene_object.h"

namespace engine {

struct ContentFile;

// Reads a content file: its records, and the objects of scenes, templates and windows. What it can't use it
// names in the log, with the file and the place in it, and goes on with the next thing. docs/content.md tells
// what may stand in the files. Include it in .cpp files only.
class SceneReader : public JsonReader {
public:
    explicit SceneReader(const ContentFile& file);

    // The whole file; false when it is no JSON.
    bool Parse(Json& result);

    // Makes an object with its components and children below this parent, which has to be inactive. None,
    // after a line in the log, when its template is missing.
    SceneObject* ReadObject(const Json& from, const std::string& name, SceneObject& parent,
                            const std::string& place);

    // Connects all links that were read. Call it when everything is there that they may lead to.
    void Connect();

    // A piece of a long reading. While a scene loads it has its turn after the present one, perhaps in a
    // later frame; at other times it runs at once.
    static void Later(std::function<void()> step);

protected:
    void ReadLink(const Json& from, void* link, const ValueType& type, const std::string& place) override;

private:
    struct Link {
        Ref<SceneObject> from;
        void* link;
        const ValueType* type;
        std::string path;
        std::string place;
    };

    void FillObject(const Json& from, SceneObject& object, const std::string& place);
    void ReadComponents(const Json& from, const RecordType& type, SceneObject& object,
                        const std::string& place);
    void ReadChildren(const Json& from, SceneObject& object, const std::string& place);

    const ContentFile& file_;
    Ref<SceneObject> owner_;  // of the component that is being read
    std::vector<Link> links_;
    std::vector<Ref<SceneObject>> objects_;  // whose links may be found by name
};

}  // namespace engine
