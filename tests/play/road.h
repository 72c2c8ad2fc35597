#pragma once

#include <functional>
#include <initializer_list>
#include <set>
#include <string>

#include "play/sights.h"
#include "support/save_folder.h"
#include "support/test_player.h"
#include "support/test_world.h"

class CraftItemGUI;
enum class GameTabType : int;

// One sitting in the parish, from the title screen to bed, in the words of a walkthrough. Like the TestPlayer
// it only looks and presses. The first thing that can't be done throws `Stuck`, so a chapter needs no checks.
class Road {
public:
    using Thing = Ref<WorldGameObject>;
    using Goods = TestWorld::Goods;
    using Condition = std::function<bool()>;
    struct Stuck {};

    // Stands at the title, with these files in the folder of saves.
    Road(const Files& saves, TestPlayer::Device device, std::uint64_t seed);
    // Loads the save, or begins a new game when there is none. With TOMBREL_LANGUAGE set (to a code like
    // de), he chooses that in the options first.
    void Begin();

    TestWorld world;
    TestPlayer you;
    Sights sights;
    std::string album = "road";  // how the names of the pictures begin
    std::uint64_t seed;
    // What he does first whenever a task has come up. It may load the game, so no Thing is kept over a Task.
    void (*detour)(Road&, const std::string& quest_id) = nullptr;

    // ---- Looking ----

    static Thing Tagged(const std::string& custom_tag);
    static Thing Nearest(const std::string& obj_id);
    // In bag and belt; an id without a quality counts all of them.
    static int Has(const std::string& item_id);
    static float Param(const std::string& name);
    static bool IsFree();  // no window, no speech, and he can walk
    // Rests a moment and notes the sights. With TOMBREL_SCREENS set (to 1, or to a size like 1920x1080),
    // the first look of each name leaves a picture in build/screens.
    void Look(const std::string& name, float after_seconds = 0.4f);

    static void Must(bool done, const std::string& what = {});
    // The screen asks for this quest now, or in a moment.
    void Task(const std::string& quest_id);
    void Done(const std::string& quest_id);
    // Lets the time pass, in long frames.
    void Await(const std::string& what, const Condition& has_come, float limit_seconds = 30);

    // ---- The world. Whatever is in another room is reached by the doors. ----

    void GoTo(const Thing& thing);
    void Use(const Thing& thing);
    void Work(const Thing& thing, const Condition& is_done);
    // Works on it until it is gone or has become something else, and gathers what falls.
    void Clear(const Thing& thing);
    // Clears the nearest of this kind until he has so many.
    void Harvest(const std::string& obj_id, const std::string& item_id, int count);
    // Walks over the small things that lie near.
    void Gather();
    void Lift(const std::string& item_id);
    // To bed, until the game is saved and he is up again.
    void Sleep();

    // ---- People ----

    // Clicks through what is said, until he is asked, a window opens or he is free.
    void Listen();
    void Answer(const std::string& answer_id);
    void Talk(const std::string& person, std::initializer_list<const char*> answers = {});
    // In the open window of a vendor, which it closes.
    void Trade(const Goods& sell, const Goods& buy);

    // ---- Windows ----

    void CloseWindows();
    // Looks at the window that has just opened, and closes it.
    void Glance(const std::string& name);
    // Of the bag's window.
    void OpenPage(GameTabType page);
    // Whole stacks.
    void PutAway(const std::string& item_id);
    void Take(const Thing& chest, std::initializer_list<const char*> item_ids);
    // Fills the cell of this name from the picker.
    void Pick(const std::string& cell, const std::string& item_id);
    // In the open list of recipes, in whichever tab.
    void Order(const std::string& craft_id, int amount = 1);
    // One whose result has qualities, from the ingredients that the row offers first. By mouse.
    void OrderWithQuality(const std::string& craft_id);
    // Works until the station's craft is done, and gathers what it made.
    void WorkOff(const Thing& station);
    // Use, Order and WorkOff.
    void Craft(const Thing& station, const std::string& craft_id, int amount = 1);
    // Sets the plan down at the free place nearest to this cell of the world, and leaves the desk.
    Thing Build(const Thing& desk, const std::string& craft_id, glm::vec2 cell);
    // Marks it at the desk, and works until it is gone. By mouse.
    void PullDown(const Thing& desk, const Thing& building);
    void Learn(const std::string& tech_id);

    bool has_gamepad() const { return you.device() == TestPlayer::Device::Gamepad; }
    bool has_fingers() const { return you.device() == TestPlayer::Device::Fingers; }

private:
    void ChooseLanguage(const std::string& code);
    Ref<CraftItemGUI> TurnToRow(const std::string& craft_id);
    void GoToRoomOf(glm::vec2 place);
    // False when the place is not on the screen.
    bool MovePlanTo(glm::vec2 place);

    bool _has_save;
    std::set<std::string> _pictures;
};

// The chapters, one file each. Each begins where the one before went to bed.
void PlayTheFirstDusk(Road& road);
void PlayMarketDay(Road& road);
void PlayTheFirstSermon(Road& road);
void PlayPellsFavour(Road& road);
void PlayLightSleepers(Road& road);
void PlayTheClapper(Road& road);
