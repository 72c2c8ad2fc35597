#pragma once

#include <ctime>
#include <string>

#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class GameSave;

// What the list of saved games shows of one. It lies in a small file beside the save, so that nobody has to
// read the whole game for it.
class SaveSlotData {
public:
    // What has to happen to the file of the save before the next one takes its place. One that this version
    // could not read, or that a newer one has written, is copied first.
    enum class FormerFile : int { Backup, Copy, Copied };

    std::string filename_no_extension;  // a number
    Shared<GameSave> linked_save;       // once it has been read
    FormerFile former_file = FormerFile::Backup;
    bool only_created = false;    // a new game that was never saved again: nobody misses it
    bool is_from_backup = false;  // the last save could not be read, and the one before was
    bool is_header_lost = false;  // the game was saved, but not this

    std::string stats;      // "(wskull)12.5  (cross)3"
    std::string real_time;  // "21:05, 03 Oct 2025"
    float game_time = 0;    // in days
    float version = 0;      // of the game that wrote it

    SaveSlotData();
    ~SaveSlotData();

    // None, after a line in the log, when the text is no JSON.
    static Shared<SaveSlotData> FromJSON(const std::string& text, const std::string& source);
    std::string ToJSON() const;
    // A game begins at the noon of its first day.
    float days_played() const;
    // To the minute; 0 when it isn't known.
    std::time_t saved_at() const;

    // Takes over the state of the running game.
    void PrepareForSave();

    FIELDS(SaveSlotData, stats, real_time, game_time, version)
};
