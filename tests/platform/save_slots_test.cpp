/*
 * Tests saving, loading, listing and deleting of games through PlatformSpecific, with real files
 * in a SaveFolder. A slot has a header in .info, the game in .dat and the one before it in
 * .dat.bak; what a save must not destroy goes to .dat.kept. Classes derived from engine::FileWatch
 * refuse chosen file steps while they live, which is how the tests break the disk, limit the
 * folder or lock a file. Load and Save run a few frames and tell what was called back, so a
 * callback that never comes can be told from one that brings nothing.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>
#include <set>

#include "engine/core/files.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/saves/smart_serializer.h"
#include "game/vorn_consts.h"
#include "platform/platform_specific.h"
#include "support/save_folder.h"
#include "support/test_game.h"

using engine::FileStep;

namespace {

// A disk on which one step fails, or after which nothing works any more: the program has stopped for good.
class BrokenDisk : public engine::FileWatch {
public:
    // OneStepFails refuses a single step, the others that one and all after it. The last two also
    // differ in what Left returns: files cut short where they were not flushed, or the folder as
    // it was at its last flush.
    enum class Fault { OneStepFails, Stop, StopLosingBytes, StopLosingNames };

    BrokenDisk(const SaveFolder& folder, Fault fault, int step)
        : folder_(folder), fault_(fault), step_(step) {
        names_ = folder_.Read();
        // What is there at the beginning counts as flushed, so only files written later can lose
        // bytes.
        for (const auto& [name, bytes] : names_) flushed_.insert(Inode(engine::DataFolder() + name));
    }

    bool Allows(FileStep step, const std::string& path) override {
        // Listing and reading are neither counted nor refused, so the step numbers run over the
        // changes alone.
        if (step == FileStep::List || step == FileStep::Read) return true;
        const int now = steps++;
        // With step_ at 2, steps 0 and 1 pass and 2 fails; step 3 passes again only for
        // OneStepFails.
        if (now == step_ || (now > step_ && fault_ != Fault::OneStepFails)) return false;
        if (step == FileStep::Write) flushed_.erase(Inode(path));
        if (step == FileStep::Flush) flushed_.insert(Inode(path));
        // Flushing the folder fixes its names, but a file in it that was not flushed itself still
        // has only half its bytes.
        if (step == FileStep::FlushFolder) names_ = Flushed();
        return true;
    }

    // What is on the disk when the device starts again.
    Files Left() const {
        if (fault_ == Fault::StopLosingBytes) return Flushed();
        return fault_ == Fault::StopLosingNames ? names_ : folder_.Read();
    }

    // The test reads this to learn how many steps a save takes.
    int steps = 0;

private:
    // Files are known by inode rather than by name, so one that was flushed and then renamed still
    // counts as flushed.
    static ino_t Inode(const std::string& path) {
        struct stat facts;
        return stat(path.c_str(), &facts) == 0 ? facts.st_ino : 0;
    }
    // Of a file that was not flushed only the first half has arrived.
    Files Flushed() const {
        Files files = folder_.Read();
        for (auto& [name, bytes] : files) {
            if (!flushed_.contains(Inode(engine::DataFolder() + name))) bytes.resize(bytes.size() / 2);
        }
        return files;
    }

    const SaveFolder& folder_;
    Fault fault_;
    int step_;
    std::set<ino_t> flushed_;
    Files names_;  // those that are sure to be on the disk, with their bytes
};

// A game with its main object, whose state goes into the headers.
struct SavingGame : TestGame {
    SavingGame() { MainGame::me = &engine::SceneObject::Create("game").AddComponent<MainGame>(); }
};

// What was called back, and how often.
struct Answer {
    int count = 0;
    Shared<GameSave> save;
    Shared<SaveSlotData> slot;
};

// The callback writes into a local variable, so it has to come within the three frames.
Answer Load(TestGame& game, const Shared<SaveSlotData>& slot) {
    Answer answer;
    PlatformSpecific::LoadGame(slot, [&answer](const Shared<GameSave>& save) {
        ++answer.count;
        answer.save = save;
    });
    game.Step(3);
    return answer;
}

// Without a slot a new one is made. A save that fails still calls back, but with no slot.
Answer Save(TestGame& game, const Shared<SaveSlotData>& slot, const Shared<GameSave>& save) {
    Answer answer;
    PlatformSpecific::SaveGame(slot, save, [&answer](const Shared<SaveSlotData>& written) {
        ++answer.count;
        answer.slot = written;
    });
    game.Step(3);
    return answer;
}

// No frame is run here, so the slots have to be called back before ReadSaveSlots returns.
PlatformSpecific::Slots ReadSlots() {
    PlatformSpecific::Slots found;
    PlatformSpecific::ReadSaveSlots([&found](const PlatformSpecific::Slots& slots) { found = slots; });
    return found;
}

Shared<SaveSlotData> Slot(const std::string& name) {
    auto slot = Shared<SaveSlotData>::Make();
    slot->filename_no_extension = name;
    return slot;
}

// The hundred strings give the file a body beyond the day, so that a file cut in half lacks much
// of it.
Shared<GameSave> GameOfDay(int day) {
    auto save = Shared<GameSave>::Make();
    save->day = day;
    save->unlocked_techs.assign(100, "tech of day " + std::to_string(day));
    return save;
}

std::string BytesOfDay(int day) { return SmartSerializer::Serialize(GameOfDay(day).get()); }

}  // namespace

// Whatever happens at whatever step of a save, the slot holds the old game or the new one, whole.
TEST(SaveSlots, NoFaultOfTheDiskLosesTheGame) {
    const SaveFolder folder;
    const auto info = [](int day) {
        SaveSlotData header;
        header.game_time = static_cast<float>(day);
        return header.ToJSON();
    };
    const std::string header = info(2);
    // Wherever there are files, the game to be loaded is that of day 2, from the .dat or from its
    // backup. In the interrupted save, the day 3 in the .tmp file must not be taken for a game.
    const std::pair<const char*, Files> beginnings[] = {
        {"first save", {}},
        {"second save", {{"1.dat", BytesOfDay(2)}, {"1.info", header}}},
        {"later save", {{"1.dat", BytesOfDay(2)}, {"1.dat.bak", BytesOfDay(1)}, {"1.info", header}}},
        {"damaged file", {{"1.dat", "damaged"}, {"1.dat.bak", BytesOfDay(2)}, {"1.info", header}}},
        {"interrupted save",
         {{"1.dat.bak", BytesOfDay(2)}, {"1.dat.tmp", BytesOfDay(3)}, {"1.info", header}}},
    };
    for (const auto& [beginning, files] : beginnings) {
        for (const auto fault : {BrokenDisk::Fault::OneStepFails, BrokenDisk::Fault::Stop,
                                 BrokenDisk::Fault::StopLosingBytes, BrokenDisk::Fault::StopLosingNames}) {
            // The number of steps is not known beforehand: each pass sets it from the disk. If a
            // save takes 10 steps, passes 0 to 9 meet a fault and pass 10 runs without one, which
            // ends the loop.
            int steps = 1;
            for (int step = 0; step <= steps; ++step) {
                SCOPED_TRACE(engine::Join(beginning, ", fault ", static_cast<int>(fault), " at step ", step));
                folder.Write(files);
                Files left;
                bool was_saved = false;
                {
                    SavingGame game;
                    game.ExpectError("");
                    const auto slot = files.empty() ? nullptr : Slot("1");
                    if (slot) {
                        ASSERT_EQ(Load(game, slot).save->day, 2);
                    }
                    {
                        // The fault lasts only as long as this block, so the save after it meets a
                        // working disk.
                        BrokenDisk disk(folder, fault, step);
                        const Answer answer = Save(game, slot, GameOfDay(4));
                        EXPECT_EQ(answer.count, 1);
                        was_saved = static_cast<bool>(answer.slot);
                        steps = disk.steps;
                        // Only a save without a fault is complete. If just the header is lost, the
                        // slot still comes back, marked with is_header_lost, and the game in it
                        // counts as saved.
                        EXPECT_EQ(was_saved && !answer.slot->is_header_lost, step >= steps);
                        // Taken before the disk goes and before the next save changes the folder.
                        left = disk.Left();
                    }
                    // Once the disk works again, so does saving.
                    const auto written = Save(game, slot, GameOfDay(5)).slot;
                    ASSERT_TRUE(written);
                    EXPECT_EQ(Load(game, written).save->day, 5);
                }
                // A new game finds what the fault left behind, as after a restart.
                folder.Write(left);
                SavingGame game;
                game.ExpectError("");
                const auto save = Load(game, Slot("1")).save;
                const int day = save ? save->day : 0;
                // A save that was reported must be there. One that was not may still have arrived,
                // if the fault came after the new file was in place; otherwise the old game must
                // load, or none if there was none.
                if (was_saved) {
                    EXPECT_EQ(day, 4);
                } else {
                    EXPECT_TRUE(day == 4 || day == (files.empty() ? 0 : 2)) << day;
                }
            }
            // Shows that the loop did go through the steps of a save and didn't end after a few.
            EXPECT_GT(steps, 8);
        }
    }
}

TEST(SaveSlots, SavesWhileTheGameStandsStill) {
    const SaveFolder folder;
    SavingGame game;
    // Game time stands still, so the callback must not wait for it.
    engine::Time::SetScale(0);
    const Answer answer = Save(game, nullptr, GameOfDay(3));
    ASSERT_TRUE(answer.slot);
    EXPECT_EQ(answer.slot->filename_no_extension, "1");
    // The game and its header; a first save leaves neither a backup nor a temporary file.
    EXPECT_EQ(folder.Read().size(), 2u);
    EXPECT_EQ(Load(game, answer.slot).save->day, 3);
    EXPECT_EQ(MainGame::me->save_slot, answer.slot);

    // The header is made from the state of the main object, so the new day has to be set there
    // too.
    MainGame::me->save = GameOfDay(7);
    EXPECT_EQ(Save(game, answer.slot, MainGame::me->save).slot, answer.slot);
    const auto header = ReadSlots().at(0);
    EXPECT_EQ(header->game_time, 7);
    EXPECT_EQ(header->stats, "(wskull)0  (cross)0");
    EXPECT_EQ(header->version, VornConsts::VERSION);
    EXPECT_TRUE(game.Logged("SetGameMetric DaysInGame = 5.5"));

    // A null game is refused with one callback and no slot, and the game in the slot stays as it
    // was.
    game.ExpectError("SaveGameDataToSlot: Can't save a null game data");
    const Answer nothing = Save(game, answer.slot, nullptr);
    EXPECT_EQ(nothing.count, 1);
    EXPECT_FALSE(nothing.slot);
    EXPECT_EQ(Load(game, answer.slot).save->day, 7);

    std::filesystem::remove_all(engine::DataFolder());  // somebody has tidied up
    EXPECT_TRUE(Save(game, answer.slot, GameOfDay(8)).slot);
    EXPECT_EQ(Load(game, answer.slot).save->day, 8);
}

// A folder that can't do one thing, as some shared ones.
struct LimitedFolder : engine::FileWatch {
    LimitedFolder(FileStep step, int its_error) : missing(step) { error = its_error; }
    bool Allows(FileStep step, const std::string&) override { return step != missing; }

    FileStep missing;
};

TEST(SaveSlots, AFolderThatCannotBeListedOrFlushedServesAsWell) {
    const SaveFolder folder;
    // The second slot has only a backup, yet it counts as taken: the new game has to go to slot 3.
    const Files games{{"1.dat", BytesOfDay(5)}, {"1.dat.bak", BytesOfDay(4)}, {"2.dat.bak", BytesOfDay(6)}};
    // With these errors the folder is merely unable to do the step, so the save must still count
    // as complete, header included.
    for (const auto& [step, error] : {std::pair(FileStep::List, EACCES),
                                      {FileStep::FlushFolder, EACCES},
                                      {FileStep::FlushFolder, EINVAL}}) {
        SCOPED_TRACE(engine::Join(static_cast<int>(step), " ", error));
        folder.Write(games);
        SavingGame game;
        if (step == FileStep::List) game.ExpectError("Error listing " + engine::DataFolder());
        game.ExpectError("Error reading savegame information");  // there are no headers
        {
            const LimitedFolder limit(step, error);
            EXPECT_EQ(ReadSlots().size(), 2u);
            const Answer answer = Save(game, nullptr, GameOfDay(1));
            ASSERT_TRUE(answer.slot);
            EXPECT_EQ(answer.slot->filename_no_extension, "3");
            EXPECT_FALSE(answer.slot->is_header_lost);
            EXPECT_EQ(ReadSlots().size(), 3u);
        }
        // The new game must not have touched the files of the others.
        for (const auto& [name, bytes] : games) EXPECT_EQ(folder.Read().at(name), bytes);
    }
}

TEST(SaveSlots, ListsEveryGameThatIsThere) {
    const SaveFolder folder;
    const std::string created = SaveSlotData().ToJSON();
    folder.Write("1.info", created);  // a new game, never saved again
    folder.Write("1.dat", BytesOfDay(1));
    folder.Write("2.info", "{\"stats\": \"");  // a damaged header
    folder.Write("2.dat", BytesOfDay(5));
    folder.Write("3.dat.bak", BytesOfDay(6));  // only the backup is left
    folder.Write("4.info", created);           // the header of the second save did not arrive
    folder.Write("4.dat", BytesOfDay(7));
    folder.Write("4.dat.bak", BytesOfDay(1));
    folder.Write("10.info", R"({"stats":"","real_time":"","game_time":8.25,"version":1.129})");
    folder.Write("6.dat", "damaged as a whole");
    folder.Write("holiday.dat", "not ours");

    SavingGame game;
    game.ExpectError("Error reading savegame information, file: " + engine::DataFolder() + "2.info: line 1");
    game.ExpectError("Error reading savegame information, file: " + engine::DataFolder() + "3.info");
    game.ExpectError("Error reading savegame information, file: " + engine::DataFolder() + "6.info");
    game.ExpectError("Error reading save file " + engine::DataFolder() + "6.dat");
    std::string found;
    for (const auto& slot : ReadSlots()) {
        found += engine::Join(slot->filename_no_extension, slot->only_created ? " new, " : " ",
                              slot->game_time, "; ");
    }
    // The order is by number, so 10 comes after 6. Where the header is missing or damaged the time
    // comes from the game itself, day 5 giving 5.5. Slot 4 has a header of a new game, but its
    // backup tells of a later save, so it is not shown as new. Slot 6 is listed though nothing in
    // it can be read.
    EXPECT_EQ(found, "1 new, 0; 2 5.5; 3 6.5; 4 7.5; 6 0; 10 8.25; ");

    // The lowest free number, since 1 to 4 and 6 are taken.
    EXPECT_EQ(PlatformSpecific::GetNewSlotFilename(), "5");
    EXPECT_EQ(Save(game, nullptr, GameOfDay(1)).slot->filename_no_extension, "5");
    folder.Write("1.old.dat", "a copy that the player has made");
    // Names that merely begin with the same digit, such as 1.old.dat and 10.info, belong to others
    // and stay.
    PlatformSpecific::DeleteSlot(*Slot("1"));
    EXPECT_TRUE(folder.Read().contains("1.old.dat"));
    EXPECT_FALSE(folder.Read().contains("1.dat"));
    EXPECT_TRUE(folder.Read().contains("10.info"));
    // The backup has to go as well, for a backup alone is enough to list a slot, as slot 3 shows.
    PlatformSpecific::DeleteSlot(*Slot("4"));
    EXPECT_FALSE(folder.Read().contains("4.dat.bak"));
}

TEST(SaveSlots, KeepsWhatThisVersionCannotHold) {
    const SaveFolder folder;
    auto newer = GameOfDay(5);
    newer->game_version = newer->max_version = VornConsts::VERSION + 1;
    const std::string from_newer = SmartSerializer::Serialize(newer.get());
    folder.Write("1.dat", from_newer);
    folder.Write("2.dat", "unreadable, perhaps only to us");
    folder.Write("2.dat.bak", BytesOfDay(2));
    folder.Write("3.dat.bak", from_newer);
    SavingGame game;
    game.ExpectError("Error reading save file " + engine::DataFolder() + "2.dat");
    // Three cases: a game from a newer version, an unreadable file with a good backup, and a newer
    // game that is left only as a backup.
    for (const char* name : {"1", "2", "3"}) {
        const auto slot = Slot(name);
        const auto save = Load(game, slot).save;
        ASSERT_TRUE(save);
        // Loading alone makes no copy; that is left to the save that would replace the file.
        EXPECT_FALSE(folder.Read().contains(name + std::string(".dat.kept")));
        save->day = 8;
        save->game_version = VornConsts::VERSION;
        EXPECT_TRUE(Save(game, slot, save).slot);
        // The second save pushes the first into the backup, so by now the foreign file would be
        // gone without its copy.
        save->day = 9;
        EXPECT_TRUE(Save(game, slot, save).slot);
    }
    const Files files = folder.Read();
    EXPECT_EQ(files.at("1.dat.kept"), from_newer);
    EXPECT_EQ(files.at("3.dat.kept"), from_newer);
    EXPECT_EQ(files.at("2.dat.kept"), "unreadable, perhaps only to us");
    EXPECT_EQ(GameSave::FromBinary(files.at("2.dat.bak"))->day, 8);
    EXPECT_TRUE(game.Logged("A copy is kept: "));

    // The player has gone back to the newer version for a night, and then to this one.
    newer->day = 10;
    const std::string from_newer_again = SmartSerializer::Serialize(newer.get());
    // Another foreign game in the same slot gets a name of its own, .kept2, so the copy made
    // earlier is not overwritten.
    folder.Write("1.dat", from_newer_again);
    for (int night = 0; night < 2; ++night) {
        const auto slot = Slot("1");
        EXPECT_TRUE(Save(game, slot, Load(game, slot).save).slot);
    }
    EXPECT_EQ(folder.Read().at("1.dat.kept"), from_newer);
    EXPECT_EQ(folder.Read().at("1.dat.kept2"), from_newer_again);
    // Deleting a slot takes its kept copies along.
    PlatformSpecific::DeleteSlot(*Slot("1"));
    EXPECT_FALSE(folder.Read().contains("1.dat.kept2"));
}

// One that belongs to another user, say.
struct LockedFile : engine::FileWatch {
    explicit LockedFile(std::string its_path) : path(std::move(its_path)) { error = EACCES; }
    // Only reading this one file is refused, so it can still be renamed.
    bool Allows(FileStep step, const std::string& file) override {
        return step != FileStep::Read || file != path;
    }

    std::string path;
};

TEST(SaveSlots, ASaveThatMayNotBeReadIsMovedAside) {
    const SaveFolder folder;
    folder.Write({{"1.dat", BytesOfDay(5)}, {"1.dat.bak", BytesOfDay(4)}});
    SavingGame game;
    game.ExpectError("Error reading save file " + engine::DataFolder() + "1.dat");
    {
        const LockedFile lock(engine::DataFolder() + "1.dat");
        const auto slot = Slot("1");
        const auto save = Load(game, slot).save;
        ASSERT_TRUE(save);
        EXPECT_EQ(save->day, 4);
        // Two saves, since after one the locked file might still be there as the backup.
        for (const int day : {6, 7}) EXPECT_TRUE(Save(game, slot, GameOfDay(day)).slot);
    }
    EXPECT_EQ(folder.Read().at("1.dat.kept"), BytesOfDay(5));
    EXPECT_EQ(Load(game, Slot("1")).save->day, 7);
}

// A missing file is called back once with no game, while a damaged one without a backup brings no
// callback at all and is left as it is.
TEST(SaveSlots, TellsWhenNothingCanBeLoaded) {
    const SaveFolder folder;
    SavingGame game;
    game.ExpectError("Save file not found: ");
    const Answer missing = Load(game, Slot("1"));
    EXPECT_EQ(missing.count, 1);
    EXPECT_FALSE(missing.save);

    game.ExpectError("Error reading save file ");
    folder.Write("2.dat", "damaged");
    EXPECT_EQ(Load(game, Slot("2")).count, 0);  // the player is told and goes on from the main menu
    EXPECT_EQ(folder.Read().at("2.dat"), "damaged");
}
