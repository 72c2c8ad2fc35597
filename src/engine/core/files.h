#pragma once

#include <string>
#include <string_view>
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
// Replaces the file as a whole: whatever happens meanwhile, it holds the old bytes or the new ones.
FileResult WriteFile(const std::string& path, std::string_view bytes);
FileResult DeleteFile(const std::string& path);
bool FileExists(const std::string& path);
// The names of the files in a folder that end so, sorted; sub-folders are left out.
std::vector<std::string> ListFiles(const std::string& folder, std::string_view ending);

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
