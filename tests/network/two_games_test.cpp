// A host and a guest in two processes. The host starts this program again for the guest's test.

#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "characters/player_component.h"
#include "engine/core/time.h"
#include "engine/net/network.h"
#include "game/game_session.h"
#include "game/intro.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "network/custom_network_manager.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "screens/menus/title_screen.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/world_game_object.h"

namespace {

// Carries the host's port number into the guest's process; without it the guest's test skips
// itself.
constexpr const char* PORT_VARIABLE = "TOMBREL_HOSTS_PORT";
constexpr int CHOPPING = 101;
// The trees stand six cells apart, so the reach of 1.5 in OtherChopsAt can't take one player's
// place for the other's.
const glm::vec2 HOSTS_TREE(-3, 0), GUESTS_TREE(3, 0);

// Runs frames until it has come. The other process takes its own time, so this waits by the clock.
bool Await(TestWorld& world, const std::function<bool()>& has_come) {
    constexpr double PATIENCE = 120;
    // The condition is tried before the first frame and again after each, so it may also do work
    // for every frame, as those that call Refresh do.
    for (const double begin = engine::Time::real_now(); !has_come(); world.Step()) {
        if (engine::Time::real_now() - begin > PATIENCE) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

WorldGameObject* OtherPlayer() {
    for (PlayerComponent* player : MainGame::me->world_root->GetComponentsInChildren<PlayerComponent>()) {
        if (!player->is_local_player) return player->wgo().get();
    }
    return nullptr;
}

bool OtherChopsAt(glm::vec2 cell) {
    WorldGameObject* other = OtherPlayer();
    // A player chops from beside the tree, not on it, hence the margin: one cell away passes, 1.5
    // does not. The check for null comes first, for the other may not be there yet.
    return other && glm::distance(other->grid_pos(), cell) < 1.5f &&
           other->components().animator().GetInteger("global_state") == CHOPPING;
}

// Begins to chop and goes on with it, for the tree never gives way.
bool Chop(TestWorld& world, TestPlayer& player, const std::string& tree) {
    world.Equip("axe_1");
    return player.Approach(TestWorld::Find(tree)) && player.Hold(GameKey::Work);
}

// Called in each round of a wait, so that neither the player's energy nor the tree runs out before
// the other process has looked. The tree must exist.
void Refresh(TestWorld& world, const std::string& tree) {
    world.player().set_energy(100);
    TestWorld::Find(tree)->set_hp(1000);
}

TEST(TwoGames, DISABLED_Guest) {
    const char* port = std::getenv(PORT_VARIABLE);
    if (!port) GTEST_SKIP() << "the host's test starts this one";
    TestWorld world({}, {.at_main_menu = true});
    CustomNetworkManager::Request(CustomNetworkManager::Role::Guest, *engine::Endpoint::Parse(port));
    world.gui().saves->HideWithMainMenu();
    TitleScreen::Hide();
    LoadingGUI::Show();
    GameSession::OnNewGame([] {
        Intro::need_show_first_intro = false;
        GameSession::StartPlayingGame();
    });
    ASSERT_TRUE(Await(world, [] { return MainGame::game_started && !LoadingGUI::is_shown(); }));
    // The guest puts no tree itself, so this one can only have come from the host.
    ASSERT_TRUE(TestWorld::Find("tree_pine"));
    EXPECT_EQ(TestWorld::Find("tree_pine")->grid_pos(), GUESTS_TREE);

    // The host chops first and goes on until it sees the guest chop, so the two can't miss each
    // other.
    ASSERT_TRUE(Await(world, [] { return OtherChopsAt(HOSTS_TREE); }));
    TestPlayer player(world);
    ASSERT_TRUE(Chop(world, player, "tree_pine"));
    ASSERT_TRUE(Await(world, [&] {
        // Refresh uses the tree without a check, so it runs only while the connection stands.
        if (engine::Network::active()) Refresh(world, "tree_pine");
        return !engine::Network::active();
    }));
    world.Step(2);
    EXPECT_FALSE(*MainGame::game_started);
    EXPECT_TRUE(world.Logged("OnClientDisconnect"));
}

// The guest's process, which does not outlive the test.
class GuestProcess {
public:
    explicit GuestProcess(int port) {
        const std::string variable = engine::Join(PORT_VARIABLE, "=", port);
        std::vector<const char*> environment{variable.c_str()};
        for (char** known = environ; *known; ++known) {
            // Test settings of the host, such as its filter, must not reach the guest, which gets
            // its own as arguments.
            if (!std::string_view(*known).starts_with("GTEST_")) environment.push_back(*known);
        }
        environment.push_back(nullptr);
        const std::string program = std::filesystem::read_symlink("/proc/self/exe");
        std::vector<const char*> arguments{program.c_str(), "--gtest_filter=TwoGames.DISABLED_Guest",
                                           "--gtest_also_run_disabled_tests", "--gtest_brief=1", nullptr};
        // The emulator becomes arguments[0], the command to run, and this program its first
        // argument.
        if (const char* emulator = std::getenv("TOMBREL_EMULATOR"))
            arguments.insert(arguments.begin(), emulator);
        EXPECT_EQ(posix_spawnp(&_id, arguments[0], nullptr, nullptr, const_cast<char**>(arguments.data()),
                               const_cast<char**>(environment.data())),
                  0);
    }
    ~GuestProcess() {
        if (HasEnded()) return;
        kill(_id, SIGKILL);
        waitpid(_id, nullptr, 0);
    }

    bool HasEnded() {
        // Once the process is reaped its number may go to another one, so zero keeps later calls
        // and the destructor from waiting for it or killing it.
        if (_id > 0 && waitpid(_id, &_status, WNOHANG) == _id) _id = 0;
        return _id <= 0;
    }
    // True only for a normal exit with code 0; the -1 from the start holds until HasEnded has seen
    // the end.
    bool passed() const { return _status == 0; }

private:
    pid_t _id = 0;
    int _status = -1;
};

TEST(TwoGames, EachSeesTheOtherWalkAndChop) {
    TestWorld world;
    CustomNetworkManager::Request(CustomNetworkManager::Role::Host, {});
    world.LeaveToMenu();
    world.NewGame();
    world.Put("tree_full", HOSTS_TREE);
    world.Put("tree_pine", GUESTS_TREE);

    GuestProcess guest(engine::Network::port());
    // An early end of the guest also ends the wait, so a failure there need not use up all the
    // patience.
    ASSERT_TRUE(Await(world, [&] { return guest.HasEnded() || world.Logged("CmdOnClientReceivedMap"); }));
    TestPlayer player(world);
    ASSERT_TRUE(Chop(world, player, "tree_full"));
    ASSERT_TRUE(Await(world, [&] {
        Refresh(world, "tree_full");
        return guest.HasEnded() || OtherChopsAt(GUESTS_TREE);
    }));
    EXPECT_TRUE(OtherChopsAt(GUESTS_TREE));
    if (std::getenv("TOMBREL_SCREENS")) TestGame::Screenshot("two_games");

    // Leaving ends the connection, which is what the guest waits for before its last checks.
    world.LeaveToMenu();
    ASSERT_TRUE(Await(world, [&] { return guest.HasEnded(); }));
    EXPECT_TRUE(guest.passed());
}

}  // namespace
