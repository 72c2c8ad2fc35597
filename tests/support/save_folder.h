#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <string>

#include "engine/core/files.h"

// Files by name, with their bytes.
using Files = std::map<std::string, std::string>;

// An empty folder for saves, as long as it stands.
class SaveFolder {
public:
    SaveFolder() : before_(engine::DataFolder()) {
        // In memory where there is such a folder: real disks take their time to flush.
        std::string name = std::filesystem::exists("/dev/shm") ? "/dev/shm" : "/tmp";
        name += "/tombrel_saves_XXXXXX";
        engine::SetDataFolder(mkdtemp(name.data()));
    }
    ~SaveFolder() {
        std::filesystem::remove_all(engine::DataFolder());
        engine::SetDataFolder(before_);
    }

    Files Read() const {
        Files files;
        for (const std::string& name : engine::ListFiles(engine::DataFolder(), "")) {
            EXPECT_TRUE(engine::ReadFile(engine::DataFolder() + name, files[name]));
        }
        return files;
    }
    void Write(const std::string& name, const std::string& bytes) const {
        ASSERT_TRUE(engine::WriteFile(engine::DataFolder() + name, bytes));
    }
    void Write(const Files& files) const {
        for (const std::string& name : engine::ListFiles(engine::DataFolder(), "")) {
            EXPECT_TRUE(engine::DeleteFile(engine::DataFolder() + name));
        }
        for (const auto& [name, bytes] : files) Write(name, bytes);
    }

private:
    std::string before_;
};
