// How long the player waits for his game to be written and read.

#include <benchmark/benchmark.h>

#include "data/item.h"
#include "game/saves/serializable_wgo.h"
#include "game/saves/smart_serializer.h"

namespace {

// Like the record of an object of the world: place, names, ids, numbers, flags, parameters and goods.
struct Goods {
    std::string id = "wood";
    int value = 5;
    std::vector<std::string> names{"durability", "inventory_size"};
    std::vector<float> values{0.75f, 20};
    // Goods can hold goods, so the serializer has to follow records of the same type downwards.
    // Only every tenth thing gets any here.
    std::vector<Goods> inventory;
    FIELDS(Goods, id, value, names, values, inventory)
};
TYPE(Goods);

// Many strings and lists stay empty on purpose of the defaults, so the time covers empty fields as
// well as filled ones.
struct Thing {
    glm::vec3 position{100.5f, -20.25f, 3};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    glm::vec2 target{3, 4};
    std::string obj_id = "bench_0", custom_tag, skin, zone = "graveyard", point, tab, events, animation;
    std::int64_t unique_id = 0, worker_id = -1, linked_id = -1;
    int variation = 3, variation_2 = 0, fine_tune = 12, slot = 0, amount = 1;
    float time_spent = 0.5f, floor_line = 12.5f, speed = 1, durability = 0.9f;
    bool available = true, crafting = false, always_active = false, moves = false, works = true, idle = false;
    std::string craft_id = "saw_planks", item_id, last_craft = "saw_planks", last_craft_2;
    std::vector<std::string> queue, black_list;
    std::vector<float> delays;
    Goods item;
    // One entry, so each thing writes at least two Goods: this one and the item.
    std::vector<Goods> used{Goods()};
    int state = 2;
    FIELDS(Thing, position, rotation, scale, target, obj_id, custom_tag, skin, zone, point, tab, events,
           animation, unique_id, worker_id, linked_id, variation, variation_2, fine_tune, slot, amount,
           time_spent, floor_line, speed, durability, available, crafting, always_active, moves, works, idle,
           craft_id, item_id, last_craft, last_craft_2, queue, black_list, delays, item, used, state)
};
TYPE(Thing);

struct SavedWorld {
    std::vector<Thing> things;
    FIELDS(SavedWorld, things)
};
TYPE(SavedWorld);

// Both worlds have this many records, which lets their times be set side by side.
constexpr int THINGS = 5000;

SavedWorld MakeWorld() {
    SavedWorld world;
    // Thing 310, for example, gets x = 465, the id bench_10 and, as 310 divides by ten, four goods
    // in its item.
    for (int i = 0; i < THINGS; ++i) {
        Thing thing;
        thing.unique_id = i;
        thing.position.x = static_cast<float>(i) * 1.5f;
        thing.obj_id = "bench_" + std::to_string(i % 300);
        if (i % 10 == 0) thing.item.inventory.assign(4, Goods());
        world.things.push_back(thing);
    }
    return world;
}

// The same number of the game's own records, which have three times as many fields with those below them.
struct RealWorld {
    std::vector<SerializableWGO> wgos;
    FIELDS(RealWorld, wgos)
};
TYPE(RealWorld);

RealWorld MakeRealWorld() {
    RealWorld world;
    for (int i = 0; i < THINGS; ++i) {
        SerializableWGO wgo;
        wgo.unique_id = i;
        wgo.obj_id = "bench_" + std::to_string(i % 300);
        // The item is made anew for each record, so adding wood to one inventory below leaves the
        // others alone.
        wgo.item = Item::Make("bench");
        if (i % 10 == 0) wgo.item->inventory.push_back(Item::Make("wood", 5));
        world.wgos.push_back(wgo);
    }
    return world;
}

// The maker is a template argument, so the type of the world follows from what it returns and one
// body serves both worlds.
template <auto make>
void WriteSave(benchmark::State& state) {
    // Made before the loop, so building the records is not part of the time.
    const auto world = make();
    std::size_t size = 0;
    for (auto _ : state) size = SmartSerializer::Serialize(&world).size();
    // The size of the last round. The world is const and does not change between rounds.
    state.counters["bytes"] = static_cast<double>(size);
}
BENCHMARK(WriteSave<MakeWorld>)->Unit(benchmark::kMillisecond);
BENCHMARK(WriteSave<MakeRealWorld>)->Unit(benchmark::kMillisecond);

template <auto make>
void ReadSave(benchmark::State& state) {
    const auto world = make();
    using SavedWorld = std::remove_const_t<decltype(world)>;
    // Written once, ahead of the loop: only the reading is timed.
    const std::string bytes = SmartSerializer::Serialize(&world);
    // SavedWorld is the alias above and hides the struct of that name, so with MakeRealWorld it
    // means RealWorld. The const is taken off because the result is a new object to be filled.
    for (auto _ : state) benchmark::DoNotOptimize(SmartSerializer::Deserialize<SavedWorld>(bytes));
}
BENCHMARK(ReadSave<MakeWorld>)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadSave<MakeRealWorld>)->Unit(benchmark::kMillisecond);

}  // namespace
