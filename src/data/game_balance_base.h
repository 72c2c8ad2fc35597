#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "data/balance_base_object.h"
#include "foundation/engine_words.h"

// Tables of definitions, each of one class, found by their ids. Definitions are handed out to be read; they
// live as long as somebody holds them, also when the tables are loaded anew.
class GameBalanceBase {
public:
    GameBalanceBase() = default;
    GameBalanceBase(const GameBalanceBase&) = delete;
    GameBalanceBase& operator=(const GameBalanceBase&) = delete;

    // The definition of exactly this class with this id, or none.
    template <class T>
    Def<T> GetDataOrNull(std::string_view id) const {
        const Table* table = FindTable(T::Type());
        if (!table) return nullptr;
        const auto place = table->places.find(id);
        if (place == table->places.end()) return nullptr;
        return static_cast<const std::vector<Def<T>>*>(table->list)->at(place->second);
    }
    // The same, with a warning when there is none.
    template <class T>
    Def<T> GetData(std::string_view id) const {
        Def<T> found = GetDataOrNull<T>(id);
        if (!found) DataNotFound(T::Type(), id);
        return found;
    }

    // Adds a definition. Answers what is wrong with it, or "".
    template <class T>
    std::string AddData(const Def<T>& data) {
        auto* table = const_cast<Table*>(FindTable(T::Type(), "AddData"));
        if (!table) return "there is no table for it";
        std::string problem = CheckId(*table, data->id);
        if (!problem.empty()) return problem;
        auto& list = *static_cast<std::vector<Def<T>>*>(table->list);
        table->places.emplace(data->id, list.size());
        list.push_back(data);
        return {};
    }

protected:
    // The definitions of one class. Several files can fill one table.
    struct Table {
        std::vector<std::string_view> files;
        const engine::RecordType* type;
        const engine::ValueType* list_type;
        void* list;
        std::unordered_map<std::string_view, std::size_t> places;  // by id
    };

    template <class T>
    void Register(std::vector<Def<T>>& list, std::initializer_list<std::string_view> files) {
        tables_.push_back({files, &T::Type(), &engine::TypeOf<std::vector<Def<T>>>(), &list, {}});
    }
    std::vector<Table>& tables() { return tables_; }
    // What is wrong with the id of a new definition, or "".
    static std::string CheckId(const Table& table, std::string_view id);

private:
    // Says who asked when there is none.
    const Table* FindTable(const engine::RecordType& type, std::string_view caller = "GetData") const;
    static void DataNotFound(const engine::RecordType& type, std::string_view id);

    std::vector<Table> tables_;
};
