/*
 * Reads, replaces, lists and locks files through POSIX calls, and keeps preferences as one small
 * file per key in the data folder. The steps named in FileStep ask the standing FileWatch through
 * Allowed, which sets errno on refusal, so that Failed words it like a real disk error. WriteFile
 * completes a draft beside the target, flushes it, renames it into place and then flushes the
 * folder. The watch and the data folder are shared by the whole process.
 */
#include "engine/core/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/core/log.h"

namespace engine {
namespace {

FileWatch* watch = nullptr;

bool Allowed(FileStep step, const std::string& path) {
    if (!watch || watch->Allows(step, path)) return true;
    errno = watch->error;
    return false;
}

// Reads errno, so nothing that may change it can come between the failing call and this one.
FileResult Failed(const std::string& path) { return FileResult(path + ": " + std::strerror(errno)); }

// A file that is open, closed at the end.
class OpenFile {
public:
    OpenFile(const std::string& path, int flags) : number_(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    ~OpenFile() {
        if (number_ >= 0) close(number_);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    operator int() const { return number_; }

private:
    int number_;
};

FileResult WriteNew(const std::string& path, std::string_view bytes) {
    if (!Allowed(FileStep::Create, path)) return Failed(path);
    const OpenFile file(path, O_WRONLY | O_CREAT | O_TRUNC);
    if (file < 0 || !Allowed(FileStep::Write, path)) return Failed(path);
    while (!bytes.empty()) {
        // One call may take only a part, say 4096 of 10000 bytes; the rest stays in the view for
        // the next turn.
        const ssize_t count = write(file, bytes.data(), bytes.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return Failed(path);
        bytes.remove_prefix(static_cast<std::size_t>(count));
    }
    // The bytes have to be on the disk before WriteFile renames the draft; otherwise a crash could
    // leave the final name on incomplete content.
    return Allowed(FileStep::Flush, path) && fsync(file) == 0 ? FileResult() : Failed(path);
}

// A new name, too, has to reach the disk. Some shared folders don't know how, and one that may not be listed
// can't be asked: there the file is as safe as it can be.
FileResult FlushFolder(const std::string& path) {
    // WriteFile passes an empty folder for a bare file name, which means the current one.
    const OpenFile folder(path.empty() ? "." : path, O_RDONLY | O_DIRECTORY);
    const bool flushed = Allowed(FileStep::FlushFolder, path) && folder >= 0 && fsync(folder) == 0;
    return flushed || errno == EINVAL || errno == EACCES ? FileResult() : Failed(path);
}

std::string& Folder() {
    static std::string folder;
    return folder;
}

std::string PreferenceFile(std::string_view key) {
    return DataFolder() + "preference_" + std::string(key) + ".txt";
}

}  // namespace

FileWatch::FileWatch() { watch = this; }
FileWatch::~FileWatch() { watch = nullptr; }

FileResult ReadFile(const std::string& path, std::string& bytes) {
    const OpenFile file(path, O_RDONLY);
    struct stat facts;
    if (file < 0 || !Allowed(FileStep::Read, path) || fstat(file, &facts) != 0) return Failed(path);
    // The size is only a first guess: a file that shrinks meanwhile ends the loop early, and the
    // text is cut to what came. The caller's bytes change only on success.
    std::string read_bytes(static_cast<std::size_t>(std::max<off_t>(facts.st_size, 0)), '\0');
    std::size_t done = 0;
    while (done < read_bytes.size()) {
        const ssize_t count = read(file, read_bytes.data() + done, read_bytes.size() - done);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return Failed(path);
        if (count == 0) break;
        done += static_cast<std::size_t>(count);
    }
    read_bytes.resize(done);
    bytes = std::move(read_bytes);
    return {};
}

FileResult WriteFile(const std::string& path, std::string_view bytes, Former former) {
    // "a/b.txt" gives "a/"; without a slash rfind returns npos, npos + 1 wraps to 0 and the folder
    // is empty.
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    std::error_code error;  // what can't be made shows at the first step
    if (!folder.empty()) std::filesystem::create_directories(folder, error);
    const std::string fresh = DraftOf(path);
    FileResult result = WriteNew(fresh, bytes);
    if (result && former == Former::Keep && FileExists(path)) result = RenameFile(path, BackupOf(path));
    if (result) result = RenameFile(fresh, path);
    // The result already holds the first problem, so a failing clean-up can't hide it.
    if (!result) {
        (void)DeleteFile(fresh);
        return result;
    }
    return FlushFolder(folder);
}

std::string DraftOf(const std::string& path) { return path + ".tmp"; }

std::string BackupOf(const std::string& path) { return path + ".bak"; }

FileResult RenameFile(const std::string& from, const std::string& to) {
    const bool renamed = Allowed(FileStep::Rename, from) && rename(from.c_str(), to.c_str()) == 0;
    return renamed ? FileResult() : Failed(to);
}

FileResult DeleteFile(const std::string& path) {
    const bool deleted = Allowed(FileStep::Delete, path) && unlink(path.c_str()) == 0;
    return deleted ? FileResult() : Failed(path);
}

bool FileExists(const std::string& path) {
    struct stat facts;
    return stat(path.c_str(), &facts) == 0 && S_ISREG(facts.st_mode);
}

FileResult ListFiles(const std::string& folder, std::vector<std::string>& names) {
    names.clear();
    std::error_code error, unknown_kind;
    std::filesystem::directory_iterator entry, end;
    if (Allowed(FileStep::List, folder)) {
        entry = std::filesystem::directory_iterator(folder, error);
    } else {
        error.assign(errno, std::generic_category());
    }
    // After a refusal or an error the entry equals end, so the loop stops; names found before that
    // stay in the list.
    for (; entry != end; entry.increment(error)) {
        if (entry->is_regular_file(unknown_kind)) names.push_back(entry->path().filename().string());
    }
    std::sort(names.begin(), names.end());
    const bool listed = !error || error == std::errc::no_such_file_or_directory;
    return listed ? FileResult() : FileResult(folder + ": " + error.message());
}

FolderLock::~FolderLock() {
    if (number_ != NONE) close(number_);
}

bool FolderLock::Take(const std::string& folder) {
    if (number_ != NONE) return true;
    number_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // When the folder couldn't be opened, number_ is -1 and flock fails with EBADF, which lets the
    // caller in. Only EWOULDBLOCK means that another holder has the lock.
    if (flock(number_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    // Resets number_ too, so that the destructor doesn't close the descriptor again and a later
    // Take tries anew.
    close(std::exchange(number_, NONE));
    return false;
}

const std::string& DataFolder() {
    // A folder set beforehand wins, and the environment is then not read.
    if (Folder().empty()) {
        const char* chosen = std::getenv("TOMBREL_DATA");
        const char* home = std::getenv("HOME");
        SetDataFolder(chosen && *chosen ? chosen : std::string(home ? home : ".") + "/.local/share/tombrel");
    }
    return Folder();
}

void SetDataFolder(std::string folder) {
    // File names are appended directly: "/tmp/t" becomes "/tmp/t/", and the key "volume" then
    // gives "/tmp/t/preference_volume.txt".
    if (!folder.ends_with('/')) folder += '/';
    std::error_code error;  // what can't be made shows at the first write
    std::filesystem::create_directories(folder, error);
    Folder() = std::move(folder);
}

bool Preferences::Has(std::string_view key) { return FileExists(PreferenceFile(key)); }

std::string Preferences::Get(std::string_view key) {
    std::string text;
    // A key that was never set is normal and must not be logged as an error.
    if (!Has(key)) return text;
    if (const FileResult result = ReadFile(PreferenceFile(key), text); !result) {
        LogError("Error reading a preference: ", result.problem());
    }
    return text;
}

FileResult Preferences::Set(std::string_view key, std::string_view text) {
    return WriteFile(PreferenceFile(key), text);
}

}  // namespace engine
