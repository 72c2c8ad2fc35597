/*
 * Times the loading of item definitions, the finding of one by its id, and the traffic of things
 * through inventories. Each benchmark first makes a Definitions object, which writes a generated
 * items.json and points the resources at it; only then can GameBalance load. The object has to
 * outlive whatever uses the definitions, because its destructor unloads them and removes the
 * folder.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"

namespace {

// A game with so many kinds of things, most of them as rich as a tool or a meal.
class Definitions {
public:
    explicit Definitions(int count) {
        std::filesystem::create_directories(folder_ / "definitions");
        std::ofstream file(folder_ / "definitions/items.json");
        file << "[";
        for (int i = 0; i < count; ++i) {
            // The comma goes before each record but the first, so the array has none left over at
            // its end.
            file << (i ? ",\n" : "") << "{\"id\": \"thing_" << i << R"(", "type": "Item", "stack_count": 10,
     "base_price": 1.5, "base_count": 20, "product_tier": 1, "product_types": ["food"], "product_weight": 70,
     "has_durability": true, "durability_decrease": 0.002, "can_be_used": true, "stay_on_use": false,
     "params_on_use": {"energy": 5, "hp": 2}, "on_use_expressions": ["$energy += 5", "$hp += 2"]})";
        }
        file << "]";
        // Closing flushes the stream, so whoever reads the file next finds it whole.
        file.close();
        engine::Resources::SetRoot(folder_);
    }
    // Unloads even where the benchmark has done so itself, as LoadDefinitions does, so Unload has
    // to bear a second call. The folder goes last, when the root no longer points to it.
    ~Definitions() {
        GameBalance::Unload();
        engine::Resources::SetRoot({});
        std::filesystem::remove_all(folder_);
    }

private:
    // The process id keeps two runs at the same time out of each other's folder.
    std::filesystem::path folder_ =
        std::filesystem::temp_directory_path() / engine::Join("tombrel_data_bench_", getpid());
};

void LoadDefinitions(benchmark::State& state) {
    const Definitions definitions(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        GameBalance::LoadGameBalance();
        benchmark::DoNotOptimize(GameBalance::me()->items_data.size());
        // Unloading in the loop makes the next pass load afresh; its time is part of the result.
        GameBalance::Unload();
    }
}
BENCHMARK(LoadDefinitions)->Arg(5000)->Unit(benchmark::kMillisecond);

void FindDefinition(benchmark::State& state) {
    const Definitions definitions(5000);
    GameBalance::LoadGameBalance();
    std::string id = "thing_4321";
    for (auto _ : state) {
        // Makes the compiler treat the id as changed, so the lookup cannot be moved out of the
        // loop.
        benchmark::DoNotOptimize(id);
        benchmark::DoNotOptimize(GameBalance::me()->GetData<ItemDefinition>(id));
    }
}
BENCHMARK(FindDefinition);

// Puts a thousand things of fifty kinds into ten inventories, and takes them out again.
void FillAndEmptyInventories(benchmark::State& state) {
    const Definitions definitions(50);
    GameBalance::LoadGameBalance();
    MultiInventory all;
    for (int i = 0; i < 10; ++i) {
        const ItemPtr bag = Item::empty();
        bag->SetInventorySize(20);
        all.AddInventory(Shared<Inventory>::Make(bag));
    }
    std::vector<std::string> ids;
    for (int i = 0; i < 50; ++i) ids.push_back(engine::Join("thing_", i));
    for (auto _ : state) {
        int added = 0;
        for (int i = 0; i < 1000; ++i) {
            // Twenty things of a kind and a hundred to a bag: thing 250 is a thing_12 and goes
            // into bag 2.
            added += all.all()[static_cast<std::size_t>(i / 100)]->data()->AddItem(
                ids[static_cast<std::size_t>(i / 20)], 1);
        }
        int removed = 0;
        // The removal names no bag: the MultiInventory has to find the thing among the ten.
        for (int i = 0; i < 1000; ++i) removed += all.RemoveItem(ids[static_cast<std::size_t>(i / 20)], 1);
        // Also proves that the bags are empty again, so each pass starts from the same state.
        if (added != 1000 || removed != 1000) state.SkipWithError("things were lost");
    }
    state.SetItemsProcessed(state.iterations() * 2000);
}
BENCHMARK(FillAndEmptyInventories)->Unit(benchmark::kMicrosecond);

}  // namespace
