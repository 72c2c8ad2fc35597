/*
 * Tests hosting and joining over a connection with a whole game at one end and a scripted peer at
 * the other, which sends hand-made messages and keeps what it receives. Hosting starts a game as
 * host and admits such a peer as guest; Joining does the reverse and prepares a map for the peer
 * to send. Send lets the game handle the message, so log and scene can be checked at once, while
 * answers are looked for after the peer's Step. They are counted by how a message begins, so a
 * pattern with fewer values matches more messages.
 */
#include "engine/net/network.h"

#include <gtest/gtest.h>

#include <cmath>

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "engine/core/json.h"
#include "engine/gui/text/label.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/serializable_game_map.h"
#include "game/saves/serializable_wgo.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/loading_gui.h"
#include "map/world_map.h"
#include "network/custom_network_behaviour.h"
#include "network/custom_network_manager.h"
#include "network/custom_network_transform_sync.h"
#include "network/global_network_object.h"
#include "network/scripted_peer.h"
#include "platform/platform_specific.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/sleep_gui.h"
#include "story/gs.h"
#include "support/save_folder.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/world_game_object.h"

namespace {

using engine::MessageKind;
using engine::Network;
using engine::ObjectReference;
using engine::Transport;
using Message = engine::MessageWriter;
using Role = CustomNetworkManager::Role;
using Facade = CustomNetworkAnimatorSync;
using Callbacks = CustomNetworkBehaviour;

// The network ids of the shared object that carries maps, the host's player and the first guest's.
// The scripted host in Joining spawns players under the same ids, so checks can be shared by both
// sides.
constexpr int GLOBAL = 1, HOST = 1000, GUEST = 1001;
constexpr const char* FACADE = "CustomNetworkAnimatorSync";
constexpr const char* SYNC = "CustomNetworkTransformSync";
constexpr const char* CALLBACKS = "CustomNetworkBehaviour";
constexpr const char* MAPS = "GlobalNetworkObject";

template <class... Values>
Message Command(const Values&... values) {
    return Message::Of(MessageKind::Command, values...);
}
template <class... Values>
Message RemoteCall(const Values&... values) {
    return Message::Of(MessageKind::RemoteCall, values...);
}
template <class... Values>
Message Bytes(NetworkTransmitter::Call call, const Values&... values) {
    return RemoteCall(GLOBAL, MAPS, int{call}, values...);
}
// The size is that of the whole payload, and this has to go out before the first fragment with the
// same id.
Message Announce(int id, int size) { return Bytes(NetworkTransmitter::PREPARE_TO_RECEIVE_BYTES, id, size); }
Message Fragment(int id, const std::string& bytes) {
    return Bytes(NetworkTransmitter::RECEIVE_BYTES, id, bytes);
}
Message PrepareForMap() {
    return RemoteCall(GLOBAL, MAPS, int{GlobalNetworkObject::PREPARE_TO_RECEIVE_GAME_MAP});
}
// A Command, since it goes from guest to host, while the request to prepare is a RemoteCall from
// host to guest.
Message MapConfirmed() { return Command(GLOBAL, MAPS, int{GlobalNetworkObject::ON_CLIENT_RECEIVED_MAP}); }

template <class T>
T& Of(int id) {
    // Adds the component if it is missing, so asking for Callbacks also equips a player with them.
    return Ref<engine::NetworkIdentity>(Network::Find(id))->object().GetOrAddComponent<T>();
}

int CountPlayers() {
    return static_cast<int>(MainGame::me->world_root->GetComponentsInChildren<PlayerComponent>().size());
}

// What the scene holds, by unique id.
std::map<std::int64_t, std::string> ListObjects() {
    // Written into a map of its own, so the game's save is left alone.
    SerializableGameMap map;
    map.SaveSceneToMe(false);
    std::map<std::int64_t, std::string> objects;
    // Names are appended, so two objects with one id show up as a joined name instead of hiding
    // each other.
    for (const SerializableWGO& record : map.wgos()) objects[record.unique_id] += record.obj_id;
    return objects;
}

// The script waits two seconds before it sets errand_done, which leaves time for a guest to join
// while it runs.
const TestWorld::Content CRATES{{"objects", R"([{"id": "net_crate"}])"},
                                {"graphs/FlowScripts/net_errand", R"({
    "start": {"node": "OnStart", "then": "wait"},
    "wait": {"node": "Wait", "in": {"Seconds": 2}, "then": "done"},
    "done": {"node": "Flow_SetPlayerParam", "in": {"Param name": "errand_done", "Value": 1}}})"}};

// A game that hosts, with a crate, and a guest who has asked for his player.
struct Hosting {
    // Declared before the peer, which is built on it and therefore has to be destroyed first.
    TestWorld world;
    std::optional<ScriptedPeer> peer;

    // The role is requested before the new game, which then runs as host. The crate has to stand
    // before the guest is admitted, or it would be missing from the map he is sent.
    explicit Hosting(const TestWorld::Setup& setup = {}) : world(CRATES, setup) {
        CustomNetworkManager::Request(Role::Host, {});
        world.LeaveToMenu();
        world.NewGame();
        world.Put("net_crate");
        Admit(peer);
    }
    // Asks for a player and gives the host 12 steps to answer. A host who is busy answers later,
    // so callers check for themselves what has come.
    void Admit(std::optional<ScriptedPeer>& guest) {
        guest.emplace(world, Transport::Connect({.port = Network::port()}));
        guest->Step();
        guest->Send(Message::Of(MessageKind::AddPlayer, 0, ""));
        guest->Step(12);
    }
};

// A game that has joined a host. Both players are there, and no map has come.
struct Joining {
    TestWorld world;
    ScriptedPeer host{world, Transport::Listen({})};
    // Gives Joining the same `game.peer` as Hosting, for the templates below. It points into this
    // object, so a Joining must not be copied or moved.
    ScriptedPeer* peer = &host;
    std::string map_with_crate;
    std::map<std::int64_t, std::string> objects_of_map;

    explicit Joining(const TestWorld::Setup& setup = {}) : world(CRATES, setup) {
        // The crate exists just long enough to be written into the map and is then destroyed, so
        // finding it later proves that the host's map was built. The wood is the guest's own and
        // has to outlast that.
        const auto crate = world.Put("net_crate");
        SerializableGameMap map;
        map.SaveSceneToMe(false);
        map_with_crate = engine::ToJson(map);
        objects_of_map = ListObjects();
        crate->DestroyMe();
        world.Give("wood", 2);
        CustomNetworkManager::Request(Role::Guest, {.port = host.port()});
        CustomNetworkManager::OnPlayStarted();
        host.Step(30);
        EXPECT_EQ(host.Count(Message::Of(MessageKind::AddPlayer, 0, "")), 1);
        // Joining alone creates no player, not even the guest's own: he waits for the host's
        // Spawn.
        EXPECT_EQ(CountPlayers(), 0);
        // `true` makes this the receiver's own player, `false` in the next line somebody else's.
        host.Send(Message::Of(MessageKind::Spawn, GUEST, true, glm::vec3(0)));
        host.Send(Message::Of(MessageKind::Spawn, HOST, false, glm::vec3(300, 200, 0)));
    }
    void Transmit(int id, const std::string& payload) {
        host.Send(Announce(id, static_cast<int>(payload.size())));
        // Pieces hold at most 1024 bytes, so 1025 bytes go out as 1024 and 1.
        for (std::size_t at = 0; at < payload.size(); at += 1024)
            host.Send(Fragment(id, payload.substr(at, 1024)));
    }
    void SendMap(int id = 1) {
        host.Send(PrepareForMap());
        Transmit(id, map_with_crate);
    }
};

int CountLines(const TestGame& game, std::string_view beginning) {
    return static_cast<int>(std::ranges::count_if(
        game.log(), [&](const std::string& line) { return line.starts_with(beginning); }));
}

// Callbacks on one object, which tell the log when they run.
struct Ears {
    // The delegates are kept because NetInvoke is given the very ones that were registered. In a
    // message a callback is a kind and an index within that kind: the plain one is 0, 0 and the
    // one with an object is 2, 0, although it is registered second.
    Callbacks& callbacks;
    Callbacks::DelegateVoid plain{&callbacks, [](Callbacks& self) { LogInfo("heard ", self.object().id()); }};
    Callbacks::DelegateWGOFloat with_object{&callbacks, [](Callbacks&, Ref<WorldGameObject> wgo, float f) {
                                                LogInfo("heard of ", wgo->obj_id, " ", f);
                                            }};

    explicit Ears(Callbacks& of) : callbacks(of) {
        callbacks.NetRegisterDelegate(plain);
        callbacks.NetRegisterDelegate(with_object);
    }
};

struct BadCase {
    // How the log line about the message has to end.
    const char* why;
    Message message;
};

// Each is told of in one line, and the world goes on as it was.
template <class Game>
void ExpectDropped(Game& game, int other, const std::vector<BadCase>& cases) {
    game.world.ExpectError("Dropped a message");
    // Lets movement and loading come to rest, so that a later change in the snapshot is due to the
    // message under test.
    game.peer->Step(200);
    // Takes in the number of players, both animators, the x of both figures, the crate and whether
    // a game is running.
    const auto state = [&] {
        return engine::Join(CountPlayers(), " ", Of<Facade>(other).stored_state.ToJson(),
                            Of<Facade>(other).object().position().x, game.world.player().pos().x,
                            game.world.player().components().animator().stored_state.ToJson(),
                            bool(TestWorld::Find("net_crate")), *MainGame::game_started);
    };
    const std::string before = state();
    for (const auto& [why, message] : cases) {
        const auto lines = std::ssize(game.world.log());
        game.peer->Send(message);
        const auto log = game.world.log();
        // Stops at a wrong count, because the last line could then belong to something else than
        // this message.
        ASSERT_EQ(std::ssize(log), lines + 1) << why << "; the last line is " << log.back();
        EXPECT_TRUE(log.back().starts_with("Dropped") && log.back().ends_with(why))
            << why << " / " << log.back();
        EXPECT_EQ(state(), before) << why;
    }
    EXPECT_TRUE(game.peer->connected);
}

TEST(Network, AnOrdinaryGameActsLocally) {
    TestWorld world;
    EXPECT_FALSE(Network::active());
    EXPECT_FALSE(CustomNetworkManager::me->object().active());
    EXPECT_EQ(world.player().object().GetComponent<CustomNetworkTransformSync>(), nullptr);

    auto& callbacks = world.player().object().AddComponent<Callbacks>();
    // Not registered, which a networked game reports as an error. Without a network NetInvoke
    // simply runs it here, and the call meant for the remote side alone does nothing.
    const Callbacks::DelegateFloat unregistered([](float f) { LogInfo("heard ", f); });
    callbacks.NetInvoke(unregistered, 1);
    callbacks.NetInvokeOnlyRemote(unregistered, 2);
    EXPECT_TRUE(world.Logged("heard 1"));
    EXPECT_FALSE(world.Logged("heard 2"));
}

TEST(Network, Endpoints) {
    // A number alone is a port on this machine. 65535 is the highest one; 0, 65536, a missing half
    // on either side of the colon and trailing letters are refused.
    EXPECT_EQ(engine::Endpoint::Parse("7777")->address, "127.0.0.1");
    EXPECT_EQ(engine::Endpoint::Parse("0.0.0.0:80")->address, "0.0.0.0");
    EXPECT_EQ(engine::Endpoint::Parse("parish:65535")->port, 65535);
    for (const char* text : {"", "0", "65536", "-1", ":80", "parish", "parish:", "80x"})
        EXPECT_FALSE(engine::Endpoint::Parse(text)) << text;
}

TEST(NetworkHost, GuestsComeAreFollowedAndGo) {
    Hosting game;
    ScriptedPeer& guest = *game.peer;
    EXPECT_EQ(CountPlayers(), 2);
    EXPECT_EQ(&Of<WorldGameObject>(HOST), &game.world.player());
    EXPECT_EQ(guest.Count(Message::Of(MessageKind::Spawn, GUEST, true)), 1);
    EXPECT_EQ(guest.Count(Message::Of(MessageKind::Spawn, HOST, false)), 1);
    EXPECT_EQ(guest.Count(PrepareForMap()), 1);
    // The fragments are joined and their length compared with the announced size, so a lost or
    // repeated fragment would show.
    std::string map;
    for (const std::string& rest : guest.After(Bytes(NetworkTransmitter::RECEIVE_BYTES, 2)))
        map += engine::MessageReader(rest).Next<std::string>();
    EXPECT_EQ(guest.Count(Announce(2, static_cast<int>(map.size()))), 1);
    EXPECT_NE(map.find("net_crate"), std::string::npos);
    // Sending the map must leave the host's own scene as it is.
    EXPECT_TRUE(TestWorld::Find("net_crate"));

    // Two frames pass.
    const engine::SceneObject& figure = Of<WorldGameObject>(GUEST).object();
    const glm::vec3 start = figure.position(), goal = start + glm::vec3(100, 0, 0);
    guest.Send(Command(GUEST, SYNC, 0, goal));
    // The figure glides instead of jumping: it has covered 19 of the 100 units by now and does the
    // rest within the next 50 steps.
    EXPECT_NEAR(figure.position().x, start.x + 19, 0.01f);
    guest.Step(50);
    EXPECT_NEAR(figure.position().x, goal.x, 0.001f);
    EXPECT_EQ(guest.Count(Message::Of(MessageKind::State, GUEST, SYNC, goal)), 1);

    std::optional<ScriptedPeer> late;
    game.Admit(late);
    // A guest who joins later is told the goal too; otherwise he would not know where the figure
    // has gone.
    EXPECT_EQ(late->Count(Message::Of(MessageKind::State, GUEST, SYNC, goal)), 1);
    guest.Send(Command(GUEST, FACADE, int{Facade::SET_INTEGER}, "global_state", -1));
    EXPECT_EQ(Of<Facade>(GUEST).GetInteger("global_state"), -1);
    // The guest alone decides about his figure's animator: the value set here by the host is not
    // taken, and -1 stays.
    Of<Facade>(GUEST).SetInteger("global_state", 0);
    EXPECT_EQ(Of<Facade>(GUEST).GetInteger("global_state"), -1);
    late->Step();
    // Only kind and object are given, so this covers every remote call on the guest's figure.
    EXPECT_EQ(late->Count(RemoteCall(GUEST)), 0);

    guest.Leave();
    late->Step();
    EXPECT_EQ(CountPlayers(), 2);
    EXPECT_EQ(late->Count(Message::Of(MessageKind::Despawn, GUEST)), 1);
    EXPECT_TRUE(TestPlayer(game.world).WalkTo({0, -100}));
    late->Step();
    // The host's walking must still reach the guest who remains after the other has left.
    EXPECT_GT(late->Count(RemoteCall(HOST, FACADE, int{Facade::SET_INTEGER}, "global_state", -1)), 0);
    game.world.Save();

    game.world.LeaveToMenu();
    late->Step();
    EXPECT_FALSE(late->connected);
    EXPECT_FALSE(Network::active());
}

TEST(NetworkHost, AJoiningCostsTheParishNothing) {
    Hosting game({.real_world = true});
    TestPlayer player(game.world);
    // A guest is let in when the host is free. Something in the real world may hold the host at
    // the start, so control is given back on each turn until the guest's figure is there.
    ASSERT_TRUE(player.WaitUntil("the first guest's turn", [&] {
        GS::SetPlayerEnable(true, false);
        game.peer->Step();
        return CountPlayers() == 2;
    }));
    // Taken with the first guest already in, so whatever the second joining adds, loses or moves
    // shows as a difference.
    const TestWorld::Goods goods = game.world.CountAll();
    const auto objects = ListObjects();
    const glm::vec2 place = game.world.player().pos();
    std::optional<ScriptedPeer> late;
    game.Admit(late);
    EXPECT_EQ(CountPlayers(), 3);
    EXPECT_EQ(game.world.CountAll(), goods);
    EXPECT_EQ(ListObjects(), objects);
    EXPECT_EQ(game.world.player().pos(), place);
    // The arrow has to be attached to an object still, and the tree below has to react to work:
    // the joining must not cut such ties within the scene.
    EXPECT_TRUE(game.world.gui().tutorial_arrow->attached_wgo());

    game.world.Equip("axe_1");
    const Ref<WorldGameObject> tree = WorldMap::GetWorldGameObjectByCustomTag("first_tree");
    game.world.MovePlayerTo(tree->grid_pos() + glm::vec2(0, -2));
    EXPECT_TRUE(player.WorkUntil(tree, [&] { return tree->obj_id == "stump"; }));
    game.world.Save();
}

TEST(NetworkHost, AGuestWaitsUntilTheHostIsFree) {
    Hosting game;
    GS::SetPlayerEnable(false, false);
    std::optional<ScriptedPeer> late;
    game.Admit(late);
    // Not even a Spawn goes out while the host has no control.
    EXPECT_TRUE(late->received.empty());
    GS::SetPlayerEnable(true, false);
    // Control is back, but the fade of the teleport keeps the host busy, so the guest goes on
    // waiting.
    game.world.character().TeleportWithFade(glm::vec2(0, 3));
    late->Step();
    EXPECT_TRUE(late->received.empty());
    late->Step(200);
    EXPECT_EQ(late->Count(PrepareForMap()), 1);
    EXPECT_TRUE(TestPlayer(game.world).WalkTo({0, 200}));
}

TEST(NetworkHost, HisScriptsOutlastAJoining) {
    Hosting game;
    // Started before the guest comes: the script is still waiting when the map goes out, hence 0,
    // and is done 120 steps later, hence 1. A joining that cut it off would leave 0.
    GS::RunFlowScript("net_errand");
    std::optional<ScriptedPeer> late;
    game.Admit(late);
    ASSERT_EQ(late->Count(PrepareForMap()), 1);
    EXPECT_EQ(game.world.player().GetParam("errand_done"), 0);
    late->Step(120);
    EXPECT_EQ(game.world.player().GetParam("errand_done"), 1);
}

TEST(NetworkHost, WhatAFigureDoesDecidesNothing) {
    Hosting game;
    // The host loses control first, so that a guest's animation which gave it back would be
    // noticed at the end.
    GS::SetPlayerEnable(false, false);
    for (const int state : {6, 0, 104, 0, -12, 5, 0}) {
        game.peer->Send(Command(GUEST, FACADE, int{Facade::SET_INTEGER}, "global_state", state));
        game.peer->Send(
            Command(GUEST, FACADE, int{Facade::SET_TRIGGER}, state == 5 ? "do_dying" : "was_damaged"));
        // Gives the animation, and whatever it sets off, time to run before the next state.
        game.peer->Step(150);
    }
    EXPECT_FALSE(game.world.character().control_enabled());
    EXPECT_FALSE(game.world.Logged("OnPlayerDied"));
}

TEST(NetworkHost, PayloadsAroundTheFragmentSize) {
    Hosting game;
    // Exactly 1024 bytes must not bring an empty second fragment; 2500 is 1024 + 1024 + 452.
    const std::pair<int, std::vector<std::size_t>> CASES[] = {
        {1, {1}}, {1023, {1023}}, {1024, {1024}}, {1025, {1024, 1}}, {2500, {1024, 1024, 452}}};
    for (const auto& [size, expected] : CASES) {
        // An id of its own for each size keeps the fragments of earlier cases out of the count.
        const int id = 100 + size;
        Of<GlobalNetworkObject>(GLOBAL).SendBytesToClients(id, std::string(size, 'x'));
        game.peer->Step(8);
        std::vector<std::size_t> sizes;
        for (const std::string& rest : game.peer->After(Bytes(NetworkTransmitter::RECEIVE_BYTES, id)))
            sizes.push_back(engine::MessageReader(rest).Next<std::string>().size());
        EXPECT_EQ(sizes, expected);
    }
    // The sender must not take in its own payload.
    EXPECT_FALSE(game.world.Logged("Completely Received"));
}

// `own` is this peer's player, `other` the peer's; `call` is what the peer sends, `sent` what it is sent.
template <class Game>
void CheckWhoRunsCallbacks(Game& game, int own, int other, MessageKind call, MessageKind sent) {
    // On one's own player NetInvoke runs the callback here and sends one message, and
    // NetInvokeOnlyRemote just sends. On the other's player both do nothing.
    const struct {
        int object;
        bool only_remote;
        int runs_here, messages;
    } CASES[] = {{own, false, 1, 1}, {own, true, 0, 1}, {other, false, 0, 0}, {other, true, 0, 0}};
    const Ears mine(Of<Callbacks>(own)), theirs(Of<Callbacks>(other));
    for (const auto& [object, only_remote, runs_here, messages] : CASES) {
        const Ears& ears = object == own ? mine : theirs;
        const int before = CountLines(game.world, "heard");
        game.peer->received.clear();
        only_remote ? ears.callbacks.NetInvokeOnlyRemote(ears.plain) : ears.callbacks.NetInvoke(ears.plain);
        game.peer->Step();
        EXPECT_EQ(CountLines(game.world, "heard") - before, runs_here) << object << " " << only_remote;
        EXPECT_EQ(game.peer->Count(Message::Of(sent, object, CALLBACKS, 0, 0)), messages)
            << object << " " << only_remote;
    }

    // A world object travels as its unique id, which is looked up again on the receiving side.
    const ObjectReference crate{TestWorld::Find("net_crate")->unique_id};
    game.peer->received.clear();
    game.peer->Send(Message::Of(call, other, CALLBACKS, 2, 0, crate, 2.5f));
    // A negative reference names a player by network id: with `own` 1000 it is -1000, and the
    // callback is handed that player.
    game.peer->Send(Message::Of(call, other, CALLBACKS, 2, 0, ObjectReference{-own}, 3.5f));
    EXPECT_EQ(CountLines(game.world, "heard of net_crate 2.5"), 1);
    EXPECT_EQ(CountLines(game.world, "heard of player 3.5"), 1);
    // A callback that came from the peer must not be sent back to him, or the two sides could go
    // on calling each other.
    EXPECT_EQ(game.peer->Count(Message::Of(sent, other)), 0);
    mine.callbacks.NetInvokeOnlyRemote(mine.with_object, TestWorld::Find("net_crate"), 4);
    game.peer->Step();
    EXPECT_EQ(game.peer->Count(Message::Of(sent, own, CALLBACKS, 2, 0, crate, 4.f)), 1);

    game.world.ExpectError("Trying to invoke delegate that was not registered");
    mine.callbacks.NetInvoke(Callbacks::DelegateFloat([](float) {}), 1);
}

TEST(NetworkHost, WhoRunsACallback) {
    Hosting game;
    CheckWhoRunsCallbacks(game, HOST, GUEST, MessageKind::Command, MessageKind::RemoteCall);
}

TEST(NetworkGuest, WhoRunsACallback) {
    Joining game;
    // The crate that the check uses comes with the map, so the map has to be there first.
    game.SendMap();
    CheckWhoRunsCallbacks(game, GUEST, HOST, MessageKind::RemoteCall, MessageKind::Command);
}

TEST(NetworkHost, BadMessages) {
    Hosting game;
    // One plain callback is registered, so index 0 exists, and the cases with 1 and -1 fail
    // because of the index. INT64_MIN is a case of its own because its negation does not fit into
    // 64 bits.
    const Ears ears(Of<Callbacks>(GUEST));
    ExpectDropped(
        game, GUEST,
        {{"it is cut short", {}},
         {"a client sends no such thing", Message::Of(99)},
         {"a client sends no such thing", RemoteCall(HOST, SYNC, 0, glm::vec3(9))},
         {"a client sends no such thing", Message::Of(MessageKind::Despawn, HOST)},
         {"a connection has one player", Message::Of(MessageKind::AddPlayer, 0, "")},
         {"the object is not the sender's", Command(HOST, SYNC, 0, glm::vec3(9))},
         {"the object is not the sender's", Command(HOST, FACADE, 0, "global_state", 6)},
         {"there is no such object", Command(77, SYNC, 0, glm::vec3(9))},
         {"there is no such component", Command(GUEST, "WorldGameObject", 0)},
         {"there is no such command", Command(GUEST, FACADE, 5, "x")},
         {"there is no such command", Command(GLOBAL, MAPS, 0, 1, 100)},
         {"a number is not finite", Command(GUEST, SYNC, 0, glm::vec3(9, NAN, 0))},
         {"a number is not finite", Command(GUEST, FACADE, 2, "direction_angle", INFINITY)},
         {"a place is out of the world", Command(GUEST, SYNC, 0, glm::vec3(1e30f))},
         {"it is cut short", Command(GUEST, SYNC, 0, 9.f, 9.f)},
         {"it is cut short", Command(GUEST, FACADE, 0, 1000, "global_state")},
         {"a text is too long", Command(GUEST, FACADE, 0, -1)},
         {"it is too long", Command(GUEST, SYNC, 0, glm::vec3(9), 0)},
         {"there is no such callback", Command(GUEST, CALLBACKS, 0, 1)},
         {"there is no such callback", Command(GUEST, CALLBACKS, 0, -1)},
         {"there is no such world object", Command(GUEST, CALLBACKS, 2, 0, ObjectReference{987654321}, 1.f)},
         {"there is no such world object",
          Command(GUEST, CALLBACKS, 2, 0, ObjectReference{INT64_MIN}, 1.f)}});
    // Who goes on like that only keeps the host busy.
    for (int i = 0; i < 100 && game.peer->connected; ++i) game.peer->Send(Message::Of(99));
    // The single mistakes above left the connection up, but at most 100 more have to end it, and
    // the guest's figure goes with it.
    EXPECT_FALSE(game.peer->connected);
    EXPECT_EQ(CountPlayers(), 1);
}

TEST(NetworkGuest, BadMessages) {
    Joining game;
    game.SendMap();
    // The ids of the host's player and the shared object are in use, so a Spawn with either is
    // refused, and so is a second player of the guest's own. 64 << 20 is 67108864, and an
    // announced payload one byte larger is refused.
    ExpectDropped(game, HOST,
                  {{"a server sends no such thing", Command(HOST, SYNC, 0, glm::vec3(9))},
                   {"the number is taken", Message::Of(MessageKind::Spawn, HOST, false, glm::vec3(0))},
                   {"the number is taken", Message::Of(MessageKind::Spawn, GLOBAL, false, glm::vec3(0))},
                   {"the first and no other", Message::Of(MessageKind::Spawn, 1005, true, glm::vec3(0))},
                   {"there is no such other player", Message::Of(MessageKind::Despawn, GUEST)},
                   {"there is no such other player", Message::Of(MessageKind::Despawn, GLOBAL)},
                   {"a number is not finite", Message::Of(MessageKind::State, HOST, SYNC, glm::vec3(NAN))},
                   {"the component has no state", Message::Of(MessageKind::State, HOST, FACADE)},
                   {"this player is played here", RemoteCall(GUEST, FACADE, 0, "global_state", 6)},
                   {"there is no such call", RemoteCall(GLOBAL, MAPS, 9)},
                   {"it is too long", Message::Of(PrepareForMap(), 0)},
                   {"no payload has that size", Announce(5, 0)},
                   {"no payload has that size", Announce(5, -1)},
                   {"no payload has that size", Announce(5, (64 << 20) + 1)}});
}

TEST(NetworkGuest, TransmissionsArriveWholeOrNotAtAll) {
    Joining game;
    // The listener stays registered, so it holds a share of the list instead of a reference to a
    // local variable.
    const auto whole = Shared<std::vector<std::string>>::Make();
    Of<GlobalNetworkObject>(GLOBAL).OnDataCompletelyReceived.Add(
        [whole](int, const std::string& data) { whole->push_back(data); });
    for (const int size : {1, 1024, 1025, 2500}) {
        std::string payload;
        // The bytes begin with zero and run through all 256 values in the longer payloads, so code
        // that took them for text ending at a zero would cut them.
        for (int i = 0; i < size; ++i) payload += static_cast<char>(i * 7);
        game.Transmit(3, payload);
        // Expects exactly one delivery and empties the list for the next size.
        EXPECT_EQ(std::exchange(*whole, {}), std::vector{payload});
    }

    game.world.ExpectError("Dropped a message");
    game.host.Send(Fragment(4, "never announced"));
    // With 3 bytes announced, "four" is one byte too long, and the other message claims 1025 bytes
    // but brings none. Either ends the transmission, so the "six" that follows completes nothing
    // although its length would fit.
    for (const Message& bad : {Fragment(5, "four"), Bytes(NetworkTransmitter::RECEIVE_BYTES, 5, 1025)}) {
        game.host.Send(Announce(5, 3));
        game.host.Send(bad);
        game.host.Send(Fragment(5, "six"));
    }
    EXPECT_TRUE(whole->empty());
    // One line for each of the two bad messages; the fragment that was never announced is passed
    // over without a line.
    EXPECT_EQ(CountLines(game.world, "Dropped"), 2);
}

TEST(NetworkGuest, TakesTheHostsMapAndNothingElse) {
    Joining game;
    game.host.Send(PrepareForMap());
    // Counted after a first request to prepare. SendMap sends a second one, and still the scene is
    // built just once more.
    const int builds = CountLines(game.world, "RestoreScene,");
    game.SendMap();
    EXPECT_EQ(CountLines(game.world, "RestoreScene,"), builds + 1);
    EXPECT_EQ(game.host.Count(MapConfirmed()), 1);
    EXPECT_EQ(game.world.Count("wood"), 2);
    // The host's figure stays where its Spawn has put it and is not moved by the map.
    EXPECT_NEAR(Of<WorldGameObject>(HOST).pos().y, 200, 0.001f);

    game.world.ExpectError("is no map");
    const std::string before = engine::ToJson(*game.world.save().map);
    int texts = 0;
    const auto crate_with = [](const std::string& field) {
        return R"({"_wgos": [{"obj_id": "net_crate", )" + field + "}]}";
    };
    // Brackets nested 50000 deep could exhaust the stack of a parser that calls itself for each
    // level.
    const std::string abyss = std::string(50000, '[') + std::string(50000, ']');
    // Texts that are not JSON, JSON that is no map, and numbers out of range: 1e30 fits into a
    // float but lies far outside the world, and 1e39 does not fit at all. In the last text an
    // escaped quote and a quote in a comment stand before the deep brackets; a depth count that
    // took either for the start of a string would miss them.
    for (const std::string& text : std::vector<std::string>{
             "hello", "{}", "[1]", R"({"_wgos": [)", R"({"_wgos": [1, 2]})",
             crate_with(R"("position": [1e30, 0, 0])"), crate_with(R"("floor_line": 1e39)"),
             crate_with(R"("movement_component": {"astar_dest": [3e38, 0]})"),
             crate_with(R"("a": "\"", /* " */ "b": )" + abyss + R"(, "c": 1, "d": 2, "e": 3)")}) {
        game.host.Send(PrepareForMap());
        game.Transmit(2, text);
        EXPECT_EQ(CountLines(game.world, "What the host has sent"), ++texts) << text;
        EXPECT_EQ(engine::ToJson(*game.world.save().map), before) << text;
        EXPECT_TRUE(TestWorld::Find("net_crate")) << text;
    }
    // Still the one confirmation from above: a refused map is not confirmed to the host.
    EXPECT_EQ(game.host.Count(MapConfirmed()), 1);

    game.host.Step(90);
    EXPECT_FALSE(LoadingGUI::is_shown());
    game.host.received.clear();
    game.host.Step(120);
    // 20 messages in 120 steps are one for about every six steps, not one for each.
    EXPECT_NEAR(game.host.Count(Command(GUEST, SYNC)), 20, 1);
    EXPECT_TRUE(TestPlayer(game.world).WalkTo({0, -100}));
}

TEST(NetworkGuest, TheParishArrivesAlsoWhileAWindowIsOpen) {
    Joining game({.real_world = true});
    game.SendMap();
    // Compares the unique ids as well as the kinds, so objects rebuilt under new ids would fail.
    EXPECT_EQ(ListObjects(), game.objects_of_map);
    game.host.Step(90);
    TestPlayer player(game.world);
    player.Press(GameKey::GameGUI);
    // The map below must arrive while the game is paused, or the test would show nothing new.
    ASSERT_TRUE(MainGame::paused());
    game.SendMap(2);
    game.host.Step(90);
    EXPECT_EQ(game.host.Count(MapConfirmed()), 2);
    EXPECT_TRUE(player.WalkTo(game.world.player().pos() + glm::vec2(0, -60)));
}

TEST(NetworkGuest, WaitsForASlowMapButNotForEver) {
    Joining game;
    // Each turn is a single frame of one second, so long waits cost few frames.
    const auto wait = [&](int seconds) {
        for (int i = 0; i < seconds; ++i) {
            game.world.Step(1, 1);
            game.host.Step();
        }
    };
    game.host.Send(PrepareForMap());
    game.host.Send(Announce(1, 100));
    wait(40);
    game.host.Send(Fragment(1, "{"));
    wait(40);
    // 80 seconds have passed since the announcement but only 40 since the last fragment, so
    // arriving data has to start the time anew. Another 30 make 70 seconds of silence, which end
    // the connection.
    EXPECT_TRUE(Network::active());
    wait(30);
    EXPECT_FALSE(Network::active());
    EXPECT_FALSE(LoadingGUI::is_shown());
    ASSERT_TRUE(TestPlayer(game.world).Confirm());
    game.world.Wait(0.5f);
    EXPECT_TRUE(game.world.gui().main_menu->is_shown());
}

TEST(NetworkGuest, IsToldWhyHisSleepSavesNothing) {
    Joining game;
    game.SendMap();
    game.world.player().set_energy(90);
    game.world.gui().sleep_gui->Open(nullptr, nullptr, nullptr, nullptr);
    const DialogGUI& dialog = *game.world.gui().dialog;
    // Nothing is pressed from here on: the sleep has to lead to the message by itself.
    ASSERT_TRUE(game.world.WaitUntil(
        "a word", [&] { return dialog.is_shown(); }, 60));
    EXPECT_EQ(dialog.label_1->text(), KwL::L("network_not_saved"));
}

TEST(NetworkGuest, NeverSavesAndEndsAtTheTitle) {
    // Saving must be refused from the moment of joining, not just once the host's map has replaced
    // the scene, so both stages are tried.
    for (const bool has_map : {false, true}) {
        Joining game;
        const Files files = game.world.folder().Read();
        if (has_map) game.SendMap();
        // The callback has to be called even though nothing is saved; it then gets an empty slot,
        // which logs "saved: False".
        PlatformSpecific::SaveGame(MainGame::me->save_slot, MainGame::me->save,
                                   [](Shared<SaveSlotData> slot) { LogInfo("saved: ", bool(slot)); });
        game.host.Leave();
        EXPECT_TRUE(game.world.Logged("saved: False"));
        // The folder is compared as a whole with what was read before, so a new file would show as
        // well as a changed one.
        EXPECT_EQ(game.world.folder().Read(), files);
        EXPECT_FALSE(Network::active());
        EXPECT_FALSE(*MainGame::game_started);
        game.world.Wait(0.5f);
        ASSERT_TRUE(TestPlayer(game.world).Confirm());
        game.world.Wait(0.5f);
        EXPECT_TRUE(game.world.gui().main_menu->is_shown());

        // His own game is as he has left it, and can be saved.
        CustomNetworkManager::is_running = false;
        game.world.Load();
        // The crate belongs to the host's map and must not have found its way into the guest's own
        // game.
        EXPECT_FALSE(TestWorld::Find("net_crate"));
        EXPECT_EQ(CountPlayers(), 1);
        game.world.Save();
    }
}

}  // namespace
