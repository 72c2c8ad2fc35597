#pragma once

#include <gtest/gtest.h>
#include <signal.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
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
        const std::string place = std::filesystem::exists("/dev/shm") ? "/dev/shm/" : "/tmp/";
        ClearUp(place);
        std::string name = place + "tombrel_test_" + std::to_string(getpid()) + "_XXXXXX";
        engine::SetDataFolder(mkdtemp(name.data()));
    }
    ~SaveFolder() {
        std::filesystem::remove_all(engine::DataFolder());
        engine::SetDataFolder(before_);
    }

    Files Read() const {
        Files files;
        for (const std::string& name : Names()) {
            EXPECT_TRUE(engine::ReadFile(engine::DataFolder() + name, files[name]));
        }
        return files;
    }
    void Write(const std::string& name, const std::string& bytes) const {
        ASSERT_TRUE(engine::WriteFile(engine::DataFolder() + name, bytes));
    }
    void Write(const Files& files) const {
        for (const std::string& name : Names()) {
            EXPECT_TRUE(engine::DeleteFile(engine::DataFolder() + name));
        }
        for (const auto& [name, bytes] : files) Write(name, bytes);
    }

private:
    // Programs that were killed have left their folders behind.
    static void ClearUp(const std::string& place) {
        std::error_code error;  // what belongs to another user stays
        for (const auto& entry : std::filesystem::directory_iterator(place)) {
            int program = 0;
            const std::string name = entry.path().filename();
            if (std::sscanf(name.c_str(), "tombrel_test_%d_", &program) == 1 && kill(program, 0) != 0 &&
                errno == ESRCH) {
                std::filesystem::remove_all(entry, error);
            }
        }
    }

    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        EXPECT_TRUE(engine::ListFiles(engine::DataFolder(), names));
        return names;
    }

    std::string before_;
};
