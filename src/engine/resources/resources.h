#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/resources/asset.h"
#include "engine/scene/scene_object.h"

namespace engine {

// A file below the content folder.
struct ContentFile {
    std::string path;  // below that folder, as messages name it
    std::string name;  // without folder and extension

    std::vector<std::uint8_t> Read() const;
    std::string ReadText() const;
};

// An object with all below it that others are copied from, read from content/templates.
class Template : public Asset {
public:
    explicit Template(SceneObject& object) : object_(&object) {}
    // It is shared by all: what is changed here is changed in all later copies.
    SceneObject& object() const { return *object_; }

private:
    Ref<SceneObject> object_;
};

// An asset on its way.
struct AssetLoad {
    std::string path;
    bool done = false;
    Shared<Asset> asset;  // none when there is no such asset
};

// Everything that the game loads, by path and without extension: "objects/bench", "Environment
// presets/inside". Each kind of asset has its folder below content, which docs/content.md lists. The same
// path gives the same object each time. Paths that would lead out of the content folder find nothing.
class Resources {
public:
    // None when there is no such asset, or when it is of another class.
    template <AnAsset T = Asset>
    static Shared<T> Load(std::string_view path) {
        return LoadAsset<T>(path);
    }
    // The object of a template, or nullptr.
    static SceneObject* LoadTemplate(std::string_view path);
    // A component on the topmost object of a template, or nullptr.
    template <class T>
    static T* LoadComponent(std::string_view path) {
        SceneObject* object = LoadTemplate(path);
        return object ? object->GetComponent<T>() : nullptr;
    }

    // Begins to load while the game goes on, whatever the time scale. Its `done` is set between two frames.
    static std::shared_ptr<const AssetLoad> LoadInBackground(std::string path);

    // Whether there is something to load at this path; costs no more than a look into a table.
    template <AnAsset T = Asset>
    static bool Exists(std::string_view path) {
        return Exists(path, typeid(T));
    }

    // The memory that the program takes, in bytes, for those who look for waste.
    static std::size_t used_memory();

    // Where content lies. It is set before an App starts; an empty path stands for the usual places.
    static const std::filesystem::path& root();
    static void SetRoot(std::filesystem::path folder);
    // All files below a folder of content, in the order of their paths.
    static std::vector<ContentFile> Files(std::string_view folder);

    // For the frame: goes on with what is loaded in the background.
    static void Proceed();

private:
    static bool Exists(std::string_view path, const std::type_info& made);
};

// How files become assets of one kind. A module that brings a kind registers it in its .cpp:
//     const AssetKind sounds(typeid(Sound), "sounds", ".ogg", ReadSound);
struct AssetKind {
    // Gives none, after a line in the log, when the file is broken. `wanted` is the table's class that the
    // caller asked for, or nullptr.
    using Reader = Shared<Asset> (*)(const ContentFile& file, const RecordType* wanted);

    AssetKind(const std::type_info& made, const char* folder, const char* extension, Reader read);

    // A kind whose assets have no files of their own but are found by name.
    using Finder = Shared<Asset> (*)(std::string_view name);
    AssetKind(const std::type_info& made, Finder find);

    const std::type_info& made;  // the class of its assets; Asset when each file names its own
    const char* folder;          // below content
    const char* extension;
    Reader read;
    Finder find;
    const AssetKind* next;
};

}  // namespace engine
