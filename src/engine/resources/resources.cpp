/*
 * Lists the files below the content root once, and turns them into shared assets on demand. A
 * lookup joins the folder of a kind, the path and the extension into one key of the file table, so
 * only the first one walks the disk. The kinds form a linked list that their constructors build;
 * LoadAsset goes along it, keeps what the readers give by kind and path, and asks the finders
 * last. Background loads wait in a queue that Proceed works off through the same way of loading.
 */
#include "engine/resources/resources.h"

#include <algorithm>
#include <deque>
#include <fstream>
#include <map>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/resources/supplied_files.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Empty until root() has searched or SetRoot has named a folder. Setting it to an empty path makes
// root() search again.
fs::path content_root;

// The head of the list of kinds, the last registered first. It is a constant at the start, so it
// is already null when the first constructor of a kind runs, in whatever order the .cpp files are
// initialized.
const AssetKind* first_kind = nullptr;

struct State {
    // Every file below content, by its path: an unknown name costs one look, and no path leads outside.
    std::map<std::string, ContentFile, std::less<>> files;
    std::map<std::string, std::string> supplied;  // the texts of those that lie on no disk
    bool listed = false;
    // An entry that holds none counts too: its file is being read just now, or gave no asset.
    std::map<std::pair<const AssetKind*, std::string>, Shared<Asset>> assets;
    std::deque<std::shared_ptr<AssetLoad>> waiting;
};
PerRun<State> state;

const std::map<std::string, ContentFile, std::less<>>& AllFiles() {
    if (state->listed) return state->files;
    // Set before the walk, so a folder that can't be read is reported once and not tried again.
    state->listed = true;
    std::error_code error;
    const fs::path& root = Resources::root();
    // Only a failure of the walk itself ends the loop: increment overwrites what the questions
    // about a single entry have left in `error`.
    for (fs::recursive_directory_iterator entry(root, error), end; !error && entry != end;
         entry.increment(error)) {
        const std::string path = entry->path().lexically_relative(root).generic_string();
        // Names with a leading dot are left out, and such a folder isn't entered, so nothing below
        // it is listed either.
        if (entry->path().filename().native().starts_with('.')) {
            if (entry->is_directory(error)) entry.disable_recursion_pending();
        } else if (entry->is_regular_file(error)) {
            state->files.emplace(path, ContentFile{path, entry->path().stem().string()});
        }
    }
    if (error) LogError("can't read the content folder ", root.string(), ": ", error.message());
    return state->files;
}

// For the folder "sounds", the path "door/creak" and the extension ".ogg" the key is
// "sounds/door/creak.ogg". The pointer leads into a map from which nothing is erased here, so
// later additions leave it valid.
const ContentFile* FileOf(const AssetKind& kind, std::string_view path) {
    const auto file = AllFiles().find(Join(kind.folder, "/", path, kind.extension));
    return file == AllFiles().end() ? nullptr : &file->second;
}

// Tells which kinds can make such an asset. A class without a kind of its own is one of the tables.
auto MakersOf(const std::type_info& made) {
    bool has_kind = false;
    for (const AssetKind* kind = first_kind; kind; kind = kind->next) has_kind |= kind->made == made;
    // `searched` is a reference because a type_info can't be copied; these objects last as long as
    // the program, so the lambda may outlive this call.
    return [any = made == typeid(Asset), &searched = has_kind ? made : typeid(Asset)](const AssetKind& kind) {
        return any || kind.made == searched;
    };
}

// Ids from saves and definitions end up in paths, so what looks like an escape is worth a line.
bool IsSafe(std::string_view path) {
    // Whole parts are compared: "a/../b" is refused although it would come back inside, while
    // "a..b" passes.
    const fs::path parts(path);
    if (parts.is_relative() && std::ranges::find(parts, "..") == parts.end()) return true;
    LogError("the path \"", path, "\" leads out of the content folder");
    return false;
}

}  // namespace

TYPE(Asset);

// It works before and after the listing, which leaves present entries alone. A path that was asked
// for in vain is found from now on, since LoadAsset remembers nothing about a missing file.
void SupplyFile(const std::string& path, std::string text) {
    state->files.insert_or_assign(path, ContentFile{path, fs::path(path).stem().string()});
    state->supplied[path] = std::move(text);
}

std::vector<std::uint8_t> ContentFile::Read() const {
    // The supplied text goes first and hides a file of the same path on the disk.
    if (const auto text = state->supplied.find(path); text != state->supplied.end()) {
        return {text->second.begin(), text->second.end()};
    }
    // Opened at its end so that tellg gives the size. An empty file reads zero bytes and succeeds;
    // one that can't be opened fails in the read below and is logged there.
    std::ifstream in(Resources::root() / path, std::ios::binary | std::ios::ate);
    std::vector<std::uint8_t> bytes(in ? static_cast<std::size_t>(in.tellg()) : 0);
    in.seekg(0);
    if (!in.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()))) {
        LogError("can't read content/", path);
        bytes.clear();
    }
    return bytes;
}

std::string ContentFile::ReadText() const {
    const std::vector<std::uint8_t> bytes = Read();
    return {bytes.begin(), bytes.end()};
}

// The list and the keys of the loaded assets hold the address of the kind, so it has to stay in
// place as long as they are used.
AssetKind::AssetKind(const std::type_info& made, const char* folder, const char* extension, Reader read)
    : made(made), folder(folder), extension(extension), read(read), find(nullptr), next(first_kind) {
    first_kind = this;
}

AssetKind::AssetKind(const std::type_info& made, Finder find)
    : made(made), folder(""), extension(""), read(nullptr), find(find), next(first_kind) {
    first_kind = this;
}

// Looks beside the program, then one folder above it, then in the working directory, and keeps the
// first hit. Without one it settles on "content", and the listing reports the failure.
const fs::path& Resources::root() {
    if (!content_root.empty()) return content_root;
    std::error_code error;
    const fs::path program = fs::read_symlink("/proc/self/exe", error).parent_path();
    for (const fs::path& folder : {program / "content", program / "../content", fs::path("content")}) {
        if (fs::is_directory(folder, error)) return content_root = folder;
    }
    return content_root = "content";
}

// The table of files isn't read again, so this belongs before the first lookup.
void Resources::SetRoot(fs::path folder) { content_root = std::move(folder); }

std::vector<ContentFile> Resources::Files(std::string_view folder) {
    // The slash at the end keeps "sounds" from matching "soundscape/wind.ogg". Paths with the same
    // start stand together in the sorted map, so the first other one ends the loop.
    const std::string start = Join(folder, "/");
    std::vector<ContentFile> files;
    for (auto file = AllFiles().lower_bound(start); file != AllFiles().end(); ++file) {
        if (!file->first.starts_with(start)) break;
        files.push_back(file->second);
    }
    return files;
}

bool Resources::Exists(std::string_view path, const std::type_info& made) {
    const auto fits = MakersOf(made);
    for (const AssetKind* kind = first_kind; kind; kind = kind->next) {
        if (!fits(*kind)) continue;
        // True means only that the file is there; reading it may still give none.
        if (kind->read ? FileOf(*kind, path) != nullptr : static_cast<bool>(kind->find(path))) return true;
    }
    return false;
}

Shared<Asset> LoadAsset(std::string_view path, const std::type_info& made, const RecordType* wanted) {
    if (path.empty() || !IsSafe(path)) return nullptr;
    const auto fits = MakersOf(made);
    for (const AssetKind* kind = first_kind; kind; kind = kind->next) {
        if (!fits(*kind) || !kind->read) continue;
        const std::pair place(kind, std::string(path));
        // A file that gave none isn't read again. `wanted` is no part of the key: it matters only
        // to the first reading.
        if (const auto known = state->assets.find(place); known != state->assets.end()) return known->second;
        const ContentFile* file = FileOf(*kind, path);
        if (!file) continue;
        // Who asks for it while it is being read, such as a template that contains itself, gets none.
        Shared<Asset> asset = state->assets[place];
        Guarded(file->path, [&] { asset = kind->read(*file, wanted); });
        if (asset && asset->name.empty()) asset->name = file->name;
        // The first kind that has the file decides, even if its reader gave none; the other kinds
        // aren't tried then.
        return state->assets[place] = asset;
    }
    // Finders come after all files, and their answers aren't kept here, so they are asked each
    // time.
    for (const AssetKind* kind = first_kind; kind; kind = kind->next) {
        if (!fits(*kind) || !kind->find) continue;
        if (auto asset = kind->find(path)) return asset;
    }
    return nullptr;
}

SceneObject* Resources::LoadTemplate(std::string_view path) {
    const auto found = Load<Template>(path);
    return found ? &found->object() : nullptr;
}

std::shared_ptr<const AssetLoad> Resources::LoadInBackground(std::string path) {
    // The queue and the caller share this one object, so the load goes on even if the caller drops
    // it.
    auto load = std::make_shared<AssetLoad>(AssetLoad{std::move(path)});
    state->waiting.push_back(load);
    return load;
}

// Parts of the work can't wait for each other on threads, since templates are made of live objects. So the
// game loads for a few milliseconds in each frame.
void Resources::Proceed() {
    WorkBudget budget(0.004, 16);
    while (!state->waiting.empty() && budget.Take()) {
        // Taken out before the loading starts, since a reader may itself add to the queue. The
        // budget is asked only between two loads; a long one runs to its end.
        const std::shared_ptr<AssetLoad> load = std::move(state->waiting.front());
        state->waiting.pop_front();
        load->asset = Load(load->path);
        load->done = true;
    }
}

// The second number in statm is the resident pages: 2560 of them give 10485760 bytes. It stays 0
// when the file can't be read.
std::size_t Resources::used_memory() {
    std::ifstream pages("/proc/self/statm");
    std::size_t total = 0, resident = 0;
    pages >> total >> resident;
    return resident * 4096;
}

}  // namespace engine
