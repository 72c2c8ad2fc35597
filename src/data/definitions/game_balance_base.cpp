/*
 * Finds and changes lists of definitions through one row per class that hides the element type.
 * Typed calls choose the row by the address of the record description, the run-time call by the
 * exact C++ class, and both end in Add, which checks the id before it changes anything. Each row
 * maps ids to positions in its list, so map and list must change together.
 */
#include "data/definitions/game_balance_base.h"

#include "engine/core/text.h"

const GameBalanceBase::Table* GameBalanceBase::FindTable(const engine::RecordType& type,
                                                         std::string_view caller) const {
    for (const Table& table : _tables) {
        if (table.type == &type) return &table;
    }
    LogError("Unknown type at ", caller, ": ", type.name);
    return nullptr;
}

void GameBalanceBase::DataNotFound(const engine::RecordType& type, std::string_view id) const {
    const auto asker = _lost_ids.find(id);
    LogWarning("No data for object [", type.name, "] with id = \"", id, "\"",
               asker == _lost_ids.end() ? "" : ", which stands in " + asker->second);
}

std::string GameBalanceBase::CheckId(const Table& table, std::string_view id) {
    if (id.empty()) return "it has no id";
    if (table.places.contains(id)) return engine::Join("Can't add: same id already exist: ", id);
    return {};
}

std::string GameBalanceBase::Add(Table* table, const Def<BalanceBaseObject>& data) {
    if (!table) return "there is no table for it";
    std::string problem = CheckId(*table, data->id);
    if (!problem.empty()) return problem;
    // The count before the append is the new position: 3 when three are there. The key only views
    // the id inside the definition, so that id must not change afterwards.
    table->places.emplace(data->id, table->list_type->count(table->list));
    table->append(table->list, data);
    return {};
}

std::string GameBalanceBase::AddDataUniversal(const Def<BalanceBaseObject>& data) {
    const BalanceBaseObject& record = *data;
    for (Table& table : _tables) {
        if (*table.exact_class == typeid(record)) return Add(&table, data);
    }
    LogError("Unknown type at AddData: ", engine::ReadableName(typeid(record).name()));
    return Add(nullptr, data);
}

void GameBalanceBase::ClearBalance() {
    for (Table& table : _tables) {
        // The keys view ids inside the definitions, so they go first.
        table.places.clear();
        table.list_type->resize(table.list, 0);
    }
}
