#pragma once

#include <fstream>

#include "foundation/text/engine_words.h"
#include "support/save_folder.h"

// The saves with which the chapters of the road have ended. They stay in build/road from run to run.
namespace KeptSaves {

inline std::string FolderOf(int chapter) { return engine::Join("build/road/", chapter, '/'); }

inline void Keep(int chapter, const Files& saves) {
    std::filesystem::remove_all(FolderOf(chapter));
    std::filesystem::create_directories(FolderOf(chapter));
    for (const auto& [name, bytes] : saves)
        std::ofstream(FolderOf(chapter) + name, std::ios::binary) << bytes;
}

// None when it has not been played.
inline Files Of(int chapter) {
    Files saves;
    std::vector<std::string> names;
    EXPECT_TRUE(engine::ListFiles(FolderOf(chapter), names));
    for (const std::string& name : names)
        EXPECT_TRUE(engine::ReadFile(FolderOf(chapter) + name, saves[name]));
    return saves;
}

}  // namespace KeptSaves
