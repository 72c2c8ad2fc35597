#include "engine/render/material.h"

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"
#include "engine/resources/scene_reader.h"

namespace engine {
namespace {

Shared<Asset> ReadMaterial(const ContentFile& file, const RecordType*) {
    SceneReader reader(file);
    JsonReader::Json json;
    if (!reader.Parse(json)) return nullptr;
    auto material = Shared<Material>::Make();
    for (auto entry = json.begin(); json.is_object() && entry != json.end();) {
        const std::string& name = entry.key();
        if (!name.starts_with('_')) {
            ++entry;
            continue;
        }
        if (entry->is_number()) {
            material->SetFloat(name, entry->get<float>());
        } else if (entry->is_string() && Resources::Exists(entry->get<std::string>())) {
            material->SetTexture(name, Resources::Load<Texture>(entry->get<std::string>()));
        } else {
            Color color;
            reader.ReadRecord(*entry, &color, Color::Type(), name);
            material->SetColor(name, color);
        }
        entry = json.erase(entry);
    }
    reader.ReadRecord(json, material.get(), Material::Type(), "");
    return material;
}

const AssetKind materials(typeid(Material), "materials", ".json", ReadMaterial);

}  // namespace

TYPE(Material, Asset);

const Parameters::Value* Parameters::Find(std::string_view name) const {
    for (const Value& value : values_) {
        if (value.name == name) return &value;
    }
    return nullptr;
}

Parameters::Value& Parameters::Make(std::string_view name) {
    if (const Value* known = Find(name)) return const_cast<Value&>(*known);
    return values_.emplace_back(Value{std::string(name), {}, {}});
}

void Parameters::Set(std::string_view name, const glm::vec4& number) {
    // Many set the same value again and again.
    if (const Value* known = Find(name); known && known->number == number) return;
    Make(name).number = number;
    shape_known_ = false;
}

void Parameters::SetTexture(std::string_view name, Shared<Texture> texture) {
    Make(name).texture = std::move(texture);
    shape_known_ = false;
}

float Parameters::GetFloat(std::string_view name) const {
    const Value* value = Find(name);
    return value ? value->number.x : 0;
}

Color Parameters::GetColor(std::string_view name) const {
    const Value* value = Find(name);
    return value ? Color{value->number.x, value->number.y, value->number.z, value->number.w} : Color{};
}

Shared<Texture> Parameters::GetTexture(std::string_view name) const {
    const Value* value = Find(name);
    return value ? value->texture : nullptr;
}

void Parameters::TakeOver(const Parameters& other) {
    for (const Value& value : other.values_) Make(value.name) = value;
    shape_known_ = false;
}

void Parameters::Clear() {
    values_.clear();
    shape_ = {};
    shape_known_ = true;
}

const Parameters::Shape& Parameters::shape() const {
    if (shape_known_) return shape_;
    shape_ = {};
    shape_known_ = true;
    for (const Value& value : values_) {
        const glm::vec4& number = value.number;
        if (value.name == "_AdditionalColour" || value.name == "_Color2") {
            shape_.add += glm::vec3(number);
        } else if (value.name == "_Multiply") {
            shape_.multiply *= number.x;
        } else if (value.name == "_Skew" || value.name == "_HSkew") {
            shape_.skew += number.x;
        } else if (value.name == "_WindK") {
            shape_.wind = number.x;
        } else if (value.name == "_WindPhase") {
            shape_.wind_phase = number.x;
        } else if (value.name == "_Rotation") {
            shape_.rotation = number.x;
        } else if (value.name == "_MainTex") {
            shape_.texture = value.texture.get();
        } else {
            continue;
        }
        shape_.plain = false;
    }
    return shape_;
}

const Shared<Material>& Material::Default() {
    static const Shared<Material> material = [] {
        auto made = Shared<Material>::Make();
        made->name = "default";
        return made;
    }();
    return material;
}

}  // namespace engine
