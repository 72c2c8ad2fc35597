#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/per_run.h"
#include "foundation/text/engine_words.h"

enum class GamePadButton : int;
class AchievementDefinition;
class GameSave;
class GameSettings;
class SaveSlotData;

enum class DiskOperationType : int { Other, Save, Load };

// What a platform could tell the player's friends.
enum class GameStatus : int { Undefined, InMenu, InGame };
ENUM(GameStatus, Undefined, InMenu, InGame);
enum class GameMetric : int { DaysInGame, GraveyardQuality, ChurchQuality };
ENUM(GameMetric, DaysInGame, GraveyardQuality, ChurchQuality);

// All that the game wants from the device it runs on: above all the saved games and the settings.
//
// A saved game is a pair of files named by a number: "3.dat" holds the game and "3.info" what the list shows
// of it. Beside them lie "3.dat.bak", the save before the last one, and now and then "3.dat.kept" and
// "3.dat.kept2", which this version must not lose. Whenever the program ends or the disk fails, the old save
// or the new one is there.
class PlatformSpecific {
public:
    enum class Platform : int { PC, XBox, PS4, Switch };

    static constexpr Platform PLATFORM = Platform::PC;
    static constexpr bool GAMEPAD_SUPPORTED = true;
#if defined(__ANDROID__) || defined(__ENVIRONMENT_IPHONE_OS_VERSION_MIN_REQUIRED__)
    static constexpr bool HAS_EXIT_BUTTON_IN_MAIN_MENU = false;
#else
    static constexpr bool HAS_EXIT_BUTTON_IN_MAIN_MENU = true;
#endif
    static constexpr bool HAS_PROFILES_BUTTON_IN_MAIN_MENU = false;
    static constexpr bool ALLOW_GAMEPAD_COMBINATION_FOR_FPS_COUNTER = true;
    static constexpr float DEFAULT_FIXED_DELTA_TIME = 1.0f / 60;
    static constexpr bool EMULATE_CONSOLE_SAFE_ZONES = false;
    static constexpr bool FX_NOISE_AND_GRAIN = false;
    static constexpr int MAX_SHADOWS_CREATED_PER_FRAME = 0;
    static constexpr int MAX_SHADOWS_PER_OBJECT = 0;
    static constexpr bool PRELOAD_WOPS_ASYNC = true;
    static constexpr bool PRELOAD_VISUAL_SCRIPTS_ASYNC = false;
    static constexpr int SIMULTANEOUS_ASYNC_RESOURCE_LOADING_THREADS = 4;
    static constexpr bool HALF_RESOLUTION_MODE = false;

    // ---- The world outside ----

    // Begins to sign in at the game service.
    static void Init();
    static void OnProfileSelect() {}
    // Tells the game service, if the player is signed in there.
    static void OnAchievementComplete(const AchievementDefinition& achievement);
    // Shows a page or begins a mail: the address, with the rest appended. Answers whether that worked. An
    // empty address is one that isn't set up.
    static bool OpenAddress(const std::string& address, const std::string& rest = "");

    // ---- Saved games (save_slots.cpp) ----

    using Slots = std::vector<Shared<SaveSlotData>>;

    // From the first call on, the saved games belong to this program until it ends. False while another copy
    // of it has them: the two would overwrite each other's games.
    static bool ClaimSaves();
    // Calls back at once with all saved games. One whose header is lost shows what the save itself tells.
    static void ReadSaveSlots(Callback<const Slots&> on_complete);
    // Reads a save in the next frame, or its backup. Calls back with none when there is no file. When it
    // can't be read, the player is told and the main menu opens.
    static void LoadGame(Shared<SaveSlotData> slot, Callback<Shared<GameSave>> on_loaded);
    // Writes a save in the next frame, without a slot into a new one. Always calls back: with the slot, or
    // with none when the game could not be saved.
    static void SaveGame(Shared<SaveSlotData> slot, Shared<GameSave> save,
                         Callback<Shared<SaveSlotData>> on_complete);
    static void DeleteSlot(const SaveSlotData& slot, Callback<> on_complete = nullptr);
    static const std::string& GetSaveFolder();
    // The first number that no file and no slot of this run has, or "".
    static std::string GetNewSlotFilename();
    static void ShowDiskAccessIndicator(DiskOperationType type, bool show);
    static void DelayByOneFrame(Callback<> action);

    // ---- Settings ----

    static void SaveGameSettings(const GameSettings& data);
    // The defaults when there are none, or none that can be read. Shift, Alt and Control held together reset
    // the video settings.
    static GameSettings LoadGameSettings();

    // ---- Screen and status ----

    // The sign of A, B, X or Y for a label.
    static std::string GetGamepadButtonSymbol(GamePadButton button, const std::string& suffix = " ");
    static std::string GetInteractionButtonHint(bool for_gamepad);
    // Keeps the GUI out of the parts of the screen that are hidden.
    static void ApplyScreenSafeZones();
    // The modes 0 and 1 fill the screen, 2 is a window of this size.
    static void ApplyFullScreenMode(int screen_mode, int width, int height, int vsync);
    // This platform needs none of these.
    static void SetCursor(const std::string& /*texture*/, glm::vec2 /*hot_spot*/,
                          bool /*force_software*/ = false) {}
    static void FixResolutionAfterStart() {}
    static void FixScreenModeAfterStart() {}
    static void SetDefaultCultureInfo() {}
    static void SetGameStatus(GameStatus status);
    static void SetGameMetric(GameMetric metric, float value);

private:
    static Shared<SaveSlotData> ReadSlot(const std::string& name);
    static void LoadNow(const Shared<SaveSlotData>& slot, const Callback<Shared<GameSave>>& on_loaded);
    static bool SaveSlotInfoAndData(SaveSlotData& slot, const Shared<GameSave>& save);
    static bool SaveGameDataToSlot(SaveSlotData& slot, const Shared<GameSave>& save);

    static engine::PerRun<Slots> _slots;
    static engine::PerRun<GameStatus> _cur_status;
};
