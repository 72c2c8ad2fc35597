#include "data/game_balance_base.h"

const GameBalanceBase::Table* GameBalanceBase::FindTable(const engine::RecordType& type,
                                                         std::string_view caller) const {
    for (const Table& table : tables_) {
        if (table.type == &type) return &table;
    }
    LogError("Unknown type at ", caller, ": ", type.name);
    return nullptr;
}

void GameBalanceBase::DataNotFound(const engine::RecordType& type, std::string_view id) {
    LogWarning("No data for object [", type.name, "] with id = \"", id, "\"");
}

std::string GameBalanceBase::CheckId(const Table& table, std::string_view id) {
    if (id.empty()) return "it has no id";
    if (table.places.contains(id)) return engine::Join("Can't add: same id already exist: ", id);
    return {};
}
