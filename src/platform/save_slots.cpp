/*
 * Reads, writes, lists and deletes the saved games, each a group of files with one name.
 * ReadSaveSlots gathers the names and builds a slot from each header, or from the save when the
 * header tells nothing. LoadNow falls back on the backup and notes in former_file how the next
 * save must treat the file that is there. SaveGameDataToSlot obeys that note before it writes, and
 * the header follows the data. Loading and saving are put off by a frame, and their callbacks run
 * from there.
 */
#include <algorithm>
#include <set>

#include "engine/core/files.h"
#include "engine/core/guard.h"
#include "environment/serialized_time_of_day.h"
#include "foundation/kw_timer.h"
#include "game/loading_steps.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "network/custom_network_manager.h"
#include "platform/platform_specific.h"

using engine::BackupOf;
using engine::FileExists;
using engine::FileResult;

engine::PerRun<PlatformSpecific::Slots> PlatformSpecific::_slots;

namespace {

constexpr const char* DATA = ".dat";
constexpr const char* INFO = ".info";
constexpr const char* KEPT = ".kept";
const std::string ENDINGS[] = {INFO, DATA, BackupOf(DATA)};
constexpr int MOST_SLOTS = 1001;

engine::PerRun<engine::FolderLock> saves_lock;

std::string PathOf(const SaveSlotData& slot, const char* ending) {
    return PlatformSpecific::GetSaveFolder() + slot.filename_no_extension + ending;
}

// Number 1 gives "3.dat.kept" and number 2 gives "3.dat.kept2".
std::string KeptCopyOf(const std::string& path, int number) {
    return path + KEPT + (number == 1 ? "" : std::to_string(number));
}

// All files that a slot can have, the header last.
std::vector<std::string> FilesOf(const SaveSlotData& slot) {
    // The backup stands before the save. If a deletion breaks off between them, the backup doesn't
    // come back as the game.
    const std::string data = PathOf(slot, DATA);
    std::vector<std::string> paths{BackupOf(data)};
    // The copies are numbered without gaps, so the search ends at the first number that has no
    // file.
    for (int number = 1; FileExists(KeptCopyOf(data, number)); ++number)
        paths.push_back(KeptCopyOf(data, number));
    paths.insert(paths.end(), {data, PathOf(slot, INFO)});
    return paths;
}

// None, after a line in the log, when there is no save in the file.
Shared<GameSave> ReadSave(const std::string& path) {
    std::string bytes;
    std::string problem = engine::ReadFile(path, bytes).problem();
    if (problem.empty()) {
        try {
            // FromBinary can fail in two ways, with an empty result or an exception, and both end
            // in the same log line.
            if (auto save = GameSave::FromBinary(bytes)) return save;
            problem = "there is no game in it";
        } catch (const std::exception& error) {
            problem = error.what();
        }
    }
    LogError("Error reading save file ", path, "\n", problem);
    return {};
}

// Keeps what this version can't read or would leave out, beside what was kept before.
bool KeepCopy(const std::string& path) {
    // When the save itself is gone, its backup is what has to be kept, under a name made from the
    // save's path.
    const std::string original = FileExists(path) ? path : BackupOf(path);
    // True means that nothing can be lost by writing: there is no file, or a copy exists. False
    // makes SaveGameDataToSlot stop before it overwrites anything.
    if (!FileExists(original)) return true;
    std::string bytes, kept;
    const bool is_readable = static_cast<bool>(engine::ReadFile(original, bytes));
    int number = 1;
    for (; FileExists(KeptCopyOf(path, number)); ++number) {
        // An equal copy from an earlier time is enough. Otherwise the loop ends at the first free
        // number, and older copies stay untouched.
        if (is_readable && engine::ReadFile(KeptCopyOf(path, number), kept) && kept == bytes) return true;
    }
    const std::string copy = KeptCopyOf(path, number);
    // What may not be read can still be moved aside.
    const FileResult result =
        is_readable ? engine::WriteFile(copy, bytes) : engine::RenameFile(original, copy);
    if (result) {
        LogWarning("This version can't hold all that is in the save. A copy is kept: ", copy);
    } else {
        LogError("Error keeping a copy of a save: ", result.problem());
    }
    return static_cast<bool>(result);
}

// The names of all files beside the saves. Where they can't be listed, those of each number are tried.
std::vector<std::string> FilesInFolder() {
    const std::string& folder = PlatformSpecific::GetSaveFolder();
    std::vector<std::string> names;
    const FileResult result = engine::ListFiles(folder, names);
    if (result) return names;
    LogError("Error listing ", result.problem());
    // This finds slots named 1 to 1001 and no others.
    for (int n = 1; n <= MOST_SLOTS; ++n) {
        for (const std::string& ending : ENDINGS) {
            std::string name = std::to_string(n) + ending;
            if (FileExists(folder + name)) names.push_back(std::move(name));
        }
    }
    return names;
}

// The header of a save that has lost its own.
void TakeFromSave(SaveSlotData& slot) {
    const std::string path = PathOf(slot, DATA);
    // The backup is tried when the save is missing as well as when it can't be read. If neither
    // helps, the slot stays as it was.
    Shared<GameSave> save = FileExists(path) ? ReadSave(path) : nullptr;
    if (!save && FileExists(BackupOf(path))) save = ReadSave(BackupOf(path));
    if (!save) return;
    const auto& time = save->_serialized_time_of_day;
    // The day is the whole part and the time of day the fraction: day 5 with a time_of_day of 0.5
    // gives 5 + 1.5 / 2 = 5.75. Without a stored time, it counts as the middle of the day.
    slot.game_time = static_cast<float>(save->day) + (time ? (time->time_of_day + 1) / 2 : 0.5f);
    slot.version = save->game_version;
}

}  // namespace

const std::string& PlatformSpecific::GetSaveFolder() { return engine::DataFolder(); }

bool PlatformSpecific::ClaimSaves() { return saves_lock->Take(GetSaveFolder()); }

void PlatformSpecific::ReadSaveSlots(Callback<const Slots&> on_complete) {
    // The length comes first in the pair, so "2" stands before "10", which plain text order would
    // turn round. The set also joins the files of one slot into one entry.
    std::set<std::pair<std::size_t, std::string>> names;  // in the order of the numbers
    for (const std::string& file : FilesInFolder()) {
        for (const std::string_view ending : ENDINGS) {
            if (!file.ends_with(ending)) continue;
            const std::string name = file.substr(0, file.size() - ending.size());
            const bool is_number = name.find_first_not_of("0123456789") == std::string::npos;
            // A data file or backup counts only when its name is a number, so other files with
            // these endings make no slot. A header counts under any name that isn't empty.
            if (!name.empty() && (is_number || ending == INFO)) names.emplace(name.size(), name);
        }
    }
    Slots slots;  // the caller's own, which stays as it is when slots are read or made meanwhile
    for (const auto& [length, name] : names) slots.push_back(ReadSlot(name));
    *_slots = slots;
    on_complete(slots);
}

Shared<SaveSlotData> PlatformSpecific::ReadSlot(const std::string& name) {
    auto slot = Shared<SaveSlotData>::Make();
    slot->filename_no_extension = name;
    const std::string path = PathOf(*slot, INFO);
    std::string text;
    if (const FileResult result = engine::ReadFile(path, text); !result) {
        LogError("Error reading savegame information, file: ", path, "\n", result.problem());
    } else if (text == SaveSlotData().ToJSON()) {
        // Saved more than once, it has a backup, and only its header was not written in time.
        slot->only_created = !FileExists(BackupOf(PathOf(*slot, DATA)));
    } else if (const auto read =
                   SaveSlotData::FromJSON(text, "Error reading savegame information, file: " + path)) {
        slot = read;
        // The slot read from the text has replaced the first one, so it needs its name again. The
        // file's name decides.
        slot->filename_no_extension = name;
    }
    // A time of zero means that the header was missing, unreadable or blank. A slot that was only
    // created has nothing to look up.
    if (slot->game_time == 0 && !slot->only_created) TakeFromSave(*slot);
    return slot;
}

void PlatformSpecific::LoadGame(Shared<SaveSlotData> slot, Callback<Shared<GameSave>> on_loaded) {
    LogInfo("Load game, slot = ", slot->filename_no_extension);
    // The callback holds the slot and on_loaded by value, since LoadGame has returned when it
    // runs.
    DelayByOneFrame([slot, on_loaded] { LoadNow(slot, on_loaded); });
}

void PlatformSpecific::LoadNow(const Shared<SaveSlotData>& slot,
                               const Callback<Shared<GameSave>>& on_loaded) {
    const std::string path = PathOf(*slot, DATA);
    const std::string backup = BackupOf(path);
    if (!FileExists(path) && !FileExists(backup)) {
        LogError("Save file not found: ", path);
        return on_loaded(nullptr);
    }
    Shared<GameSave> save = FileExists(path) ? ReadSave(path) : nullptr;
    // A file that is there but gave no game is damaged; one that is missing is not, and needs no
    // copy later.
    const bool is_damaged = FileExists(path) && !save;
    slot->is_from_backup = !save;
    if (!save && FileExists(backup)) {
        save = ReadSave(backup);
        if (save) LogWarning("The game goes on from the save before the last one: ", backup);
    }
    // Neither file gave a game. This path ends in GiveUp and on_loaded is not called.
    if (!save) return LoadingSteps::GiveUp();
    // A damaged file, or a game from a newer version, would lose something if the next save simply
    // replaced it. Copy makes that save call KeepCopy first.
    const bool must_stay = is_damaged || save->game_version > VornConsts::VERSION;
    slot->former_file = must_stay ? SaveSlotData::FormerFile::Copy : SaveSlotData::FormerFile::Backup;
    slot->linked_save = save;
    if (MainGame::me) MainGame::me->save_slot = slot;
    on_loaded(save);
}

void PlatformSpecific::SaveGame(Shared<SaveSlotData> slot, Shared<GameSave> save,
                                Callback<Shared<SaveSlotData>> on_complete) {
    LogInfo("SaveGame, slot = ", slot ? "SaveSlotData" : "",
            ", filename = ", slot ? slot->filename_no_extension : "");
    if (CustomNetworkManager::HasJoinedAHost(save)) {
        LogWarning("A game that has joined a host is not saved");
        // The refusal also comes a frame later, so the caller gets no answer while SaveGame is
        // still running.
        return DelayByOneFrame([on_complete] { on_complete(nullptr); });
    }
    if (slot) {
        ShowDiskAccessIndicator(DiskOperationType::Save, true);
        // The header is prepared at once, while the game data is prepared a frame later. A slot
        // that is made below doesn't go through this step.
        engine::Guarded("slot header", [&] { slot->PrepareForSave(); });
    }
    DelayByOneFrame([given = slot, save, on_complete] {
        // What a lambda has captured is constant, so a copy is needed that a new slot can be put
        // into.
        Shared<SaveSlotData> slot = given;
        if (!slot) {
            const std::string name = GetNewSlotFilename();
            if (name.empty()) return on_complete(nullptr);
            slot = Shared<SaveSlotData>::Make();
            slot->filename_no_extension = name;
            slot->linked_save = save;
            // It joins the list before anything is written, so its number isn't given out again
            // even if the writing fails.
            _slots->push_back(slot);
            LogInfo("Created a new save filename = ", name);
        }
        // It starts as false, so that work which doesn't reach its end counts as not saved.
        bool saved = false;
        engine::Guarded("saving", [&] { saved = SaveSlotInfoAndData(*slot, save); });
        ShowDiskAccessIndicator(DiskOperationType::Save, false);
        on_complete(saved ? slot : nullptr);
    });
}

// The header comes last, so that it never promises more than there is.
bool PlatformSpecific::SaveSlotInfoAndData(SaveSlotData& slot, const Shared<GameSave>& save) {
    if (!SaveGameDataToSlot(slot, save)) return false;
    const FileResult result = engine::WriteFile(PathOf(slot, INFO), slot.ToJSON());
    if (!result) LogError("Error writing savegame information: ", result.problem());
    // The game is on the disk by now, so a failed header is noted in the slot and the save still
    // counts as done.
    slot.is_header_lost = !result;
    return true;
}

bool PlatformSpecific::SaveGameDataToSlot(SaveSlotData& slot, const Shared<GameSave>& save) {
    using enum SaveSlotData::FormerFile;
    if (!save) {
        LogError("SaveGameDataToSlot: Can't save a null game data");
        return false;
    }
    // The save has to be prepared before ToBinary turns it into bytes.
    save->PrepareForSave();
    LogInfo("Serializing save...");
    const std::string bytes = save->ToBinary();
    LogInfo("Serialized length: ", bytes.size());

    const std::string path = PathOf(slot, DATA);
    if (slot.former_file == Copy) {
        if (!KeepCopy(path)) return false;
        // The copy is noted at once. If the writing below fails, the next attempt doesn't make
        // another.
        slot.former_file = Copied;
    }
    // Only a file marked Backup becomes the new backup. One that was just copied aside is dropped,
    // so that a damaged save doesn't push out the good backup from which the game was loaded.
    const auto former = slot.former_file == Backup ? engine::Former::Keep : engine::Former::Drop;
    const FileResult result = engine::WriteFile(path, bytes, former);
    if (!result) {
        LogError("Error writing save file: ", result.problem());
        return false;
    }
    // The file now holds what this run has written, so the next save may turn it into the backup.
    slot.former_file = Backup;
    return true;
}

void PlatformSpecific::DeleteSlot(const SaveSlotData& slot, Callback<> on_complete) {
    LogInfo("DeleteSlot, slot = ", slot.filename_no_extension);
    for (const std::string& path : FilesOf(slot)) {
        // Each file's draft goes before the file. A failure is logged and the rest is still tried,
        // and on_complete is called in either case.
        for (const std::string& file : {engine::DraftOf(path), path}) {
            if (!FileExists(file)) continue;
            const FileResult result = engine::DeleteFile(file);
            if (!result) LogError("Error deleting a save: ", result.problem());
        }
    }
    on_complete();
}

std::string PlatformSpecific::GetNewSlotFilename() {
    std::set<std::string> taken;
    for (const std::string& name : FilesInFolder()) {
        // The name is cut at its first dot, so "3.dat.kept2" takes the number 3 as well. A new
        // game then can't get the leftovers of an old one.
        taken.insert(name.substr(0, name.find('.')));
    }
    // Slots of this run count even when they have no file yet.
    for (const auto& slot : *_slots) taken.insert(slot->filename_no_extension);
    SaveSlotData slot;
    for (int n = 1; n <= MOST_SLOTS; ++n) {
        slot.filename_no_extension = std::to_string(n);
        // In a folder that can't be listed there may be more of it than was tried.
        if (!taken.contains(slot.filename_no_extension) && std::ranges::none_of(FilesOf(slot), FileExists))
            return slot.filename_no_extension;
    }
    LogError("GetNewSlotFilename: too many iterations");
    return {};
}

void PlatformSpecific::ShowDiskAccessIndicator(DiskOperationType type, bool show) {
    // Loading shows no sign, and neither does saving while the GUI doesn't exist.
    if (type == DiskOperationType::Save && GUIElements::me) GUIElements::me->ShowSavingStatus(show);
}

void PlatformSpecific::DelayByOneFrame(Callback<> action) { KwTimer::AddTimer(0, std::move(action)); }
