// The kinds of assets that are written as JSON: tables, templates, and scenes.

#include <deque>
#include <nlohmann/json.hpp>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

using Json = JsonReader::Json;

using Steps = std::deque<std::function<void()>>;

// While it stands, what is put off until later goes into this list; with none it is done at once.
struct Collecting {
    explicit Collecting(Steps* steps) : outer(std::exchange(current, steps)) {}
    ~Collecting() { current = outer; }

    Steps* outer;
    static inline Steps* current = nullptr;
};

// A table says in "type" of which class it is, unless the caller knows.
Shared<Asset> ReadTable(const ContentFile& file, const RecordType* wanted) {
    SceneReader reader(file);
    Json json;
    if (!reader.Parse(json)) return nullptr;
    const RecordType* type = wanted;
    if (json.is_object() && json.contains("type")) {
        const Json name = json["type"];
        json.erase("type");
        type = name.is_string() ? RecordType::Find(name.get<std::string>()) : nullptr;
        if (!type) reader.Report("type", Join("there is no class ", name.dump()));
    } else if (!type) {
        reader.Report("", "\"type\" has to name the class of this table");
    }
    if (!type) return nullptr;
    if (!type->Is(Asset::Type()) || !type->create) {
        reader.Report("type", Join("a ", type->name, " can't be a file of its own"));
        return nullptr;
    }
    void* table = type->create();
    const Shared<Asset> asset(static_cast<Asset*>(type->As(table, Asset::Type())));
    reader.ReadRecord(json, table, *type, "");
    return asset;
}

Shared<Asset> ReadTemplate(const ContentFile& file, const RecordType*) {
    const Collecting nothing(nullptr);  // it is copied as soon as it is there
    SceneReader reader(file);
    Json json;
    if (!reader.Parse(json)) return nullptr;
    SceneObject* object = reader.ReadObject(json, file.name, Scenes::templates(), "");
    if (!object) return nullptr;
    reader.Connect();
    return Shared<Template>::Make(*object);
}

const AssetKind tables(typeid(Asset), "data", ".json", ReadTable);
const AssetKind templates(typeid(Template), "templates", ".json", ReadTemplate);

// Builds the objects of a scene file one by one, so that the game goes on while a large scene loads.
class SceneFile : public SceneSource {
public:
    explicit SceneFile(const ContentFile& file) : file_(file), reader_(file_) {
        Json json;
        if (!reader_.Parse(json)) return;
        if (!json.is_structured()) reader_.Report("", "the objects of a scene stand in { } or [ ]");
        for (const auto& [name, object] : json.items()) {
            roots_.emplace_back(json.is_object() ? name : "", object);
        }
    }

    bool Build(SceneObject& holder, double seconds) override {
        WorkBudget budget(seconds, 256);
        while (next_ < roots_.size() || !steps_.empty()) {
            if (steps_.empty()) {
                ReadRoot(holder);
            } else {
                Guarded(file_.path, steps_.front());
                steps_.pop_front();
            }
            if (!budget.Take()) return false;
        }
        reader_.Connect();
        return true;
    }

    // A root object with steps to come counts by those that are done.
    float progress() const override {
        const float open =
            steps_.empty() ? 0 : static_cast<float>(steps_.size()) / static_cast<float>(step_count_);
        return roots_.empty() ? 1 : (static_cast<float>(next_) - open) / static_cast<float>(roots_.size());
    }

private:
    void ReadRoot(SceneObject& holder) {
        const auto& [name, json] = roots_[next_++];
        const std::string place = name.empty() ? std::to_string(next_ - 1) : name;
        const Collecting collecting(&steps_);
        Guarded(Join(file_.path, " at ", place), [&] { reader_.ReadObject(json, name, holder, place); });
        step_count_ = steps_.size();
    }

    ContentFile file_;
    SceneReader reader_;
    std::vector<std::pair<std::string, Json>> roots_;
    std::size_t next_ = 0;
    Steps steps_;
    std::size_t step_count_ = 0;
};

const bool scenes = [] {
    Scenes::SetOpener([](const std::string& name) -> std::unique_ptr<SceneSource> {
        for (const ContentFile& file : Resources::Files("scenes")) {
            if (file.path == Join("scenes/", name, ".json")) return std::make_unique<SceneFile>(file);
        }
        return nullptr;
    });
    return true;
}();

}  // namespace

void SceneReader::Later(std::function<void()> step) {
    if (Collecting::current) {
        Collecting::current->push_back(std::move(step));
    } else {
        step();
    }
}

}  // namespace engine
