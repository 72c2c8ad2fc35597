#pragma once

#include <cerrno>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// How a file operation ended: empty when it went well, else what went wrong, with the file's name.
class [[nodiscard]] FileResult {
public:
    FileResult() = default;
    explicit FileResult(std::string problem) : problem_(std::move(problem)) {}
    explicit operator bool() const { return problem_.empty(); }
    const std::string& problem() const { return problem_; }

private:
    std::string problem_;
};

FileResult ReadFile(const std::string& path, std::string& bytes);
// Replaces the file as a whole: whatever happens meanwhile, the old bytes or the new ones are there. The
// former file can be kept as a backup. If the program ends at the wrong moment, that is then all there is.
// A folder that is gone is made again.
enum class Former { Drop, Keep };
FileResult WriteFile(const std::string& path, std::string_view bytes, Former former = Former::Drop);
std::string BackupOf(const std::string& path);
// Where the new bytes lie until they are complete.
std::string DraftOf(const std::string& path);
FileResult RenameFile(const std::string& from, const std::string& to);
FileResult DeleteFile(const std::string& path);
bool FileExists(const std::string& path);
// The names of the files in a folder, sorted; sub-folders are left out. A folder that is gone has none. One
// that can't be listed may well have some.
FileResult ListFiles(const std::string& folder, std::vector<std::string>& names);

// Keeps a folder for one program at a time. The system takes the lock back when the program ends in whatever
// way, and nothing is left in the folder.
class FolderLock {
public:
    FolderLock() = default;
    FolderLock(FolderLock&& other) noexcept : number_(std::exchange(other.number_, NONE)) {}
    FolderLock& operator=(FolderLock&& other) noexcept {
        std::swap(number_, other.number_);
        return *this;
    }
    ~FolderLock();

    // False while another one has it. Where folders can't be locked, everybody gets in.
    bool Take(const std::string& folder);

private:
    static constexpr int NONE = -1;

    int number_ = NONE;
};

// The single steps in which files are listed, read and changed. While a watch stands, each step waits for its
// permission; one that is refused fails as if the disk had failed. Tests try out with it what a broken disk
// does to the game.
enum class FileStep { List, Read, Create, Write, Flush, Rename, FlushFolder, Delete };
class FileWatch {
public:
    FileWatch();
    virtual ~FileWatch();
    FileWatch(const FileWatch&) = delete;
    FileWatch& operator=(const FileWatch&) = delete;

    // The path is that of the file as it is called before the step, or of the folder.
    virtual bool Allows(FileStep step, const std::string& path) = 0;

    int error = EIO;  // what a refused step fails with
};

// Where the game keeps what has to stay: saves and preferences. Ends with a slash. TOMBREL_DATA in the
// environment puts it elsewhere.
const std::string& DataFolder();
void SetDataFolder(std::string folder);

// Small texts by key that outlive the run.
class Preferences {
public:
    static bool Has(std::string_view key);
    static std::string Get(std::string_view key);  // "" when there is none
    static FileResult Set(std::string_view key, std::string_view text);
};

}  // namespace engine
