#pragma once

#include <map>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "foundation/text/engine_words.h"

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
        return Add(const_cast<Table*>(FindTable(T::Type(), "AddData")), data);
    }
    // The same for a definition whose class is known only when the game runs.
    std::string AddDataUniversal(const Def<BalanceBaseObject>& data);
    // Empties all tables.
    void ClearBalance();

protected:
    // The definitions of one class. Several files can fill one table.
    struct Table {
        std::vector<std::string_view> files;
        const engine::RecordType* type;
        const engine::ValueType* list_type;
        void* list;
        const std::type_info* exact_class;
        void (*append)(void* list, const Def<BalanceBaseObject>& data);
        std::unordered_map<std::string_view, std::size_t> places;  // by id
    };

    template <class T>
    void Register(std::vector<Def<T>>& list, std::initializer_list<std::string_view> files) {
        const auto append = [](void* to, const Def<BalanceBaseObject>& data) {
            static_cast<std::vector<Def<T>>*>(to)->push_back(data.template As<const T>());
        };
        _tables.push_back(
            {files, &T::Type(), &engine::TypeOf<std::vector<Def<T>>>(), &list, &typeid(T), append, {}});
    }
    std::vector<Table>& tables() { return _tables; }
    // What is wrong with the id of a new definition, or "".
    static std::string CheckId(const Table& table, std::string_view id);

    // The ids in the definitions that name nothing, with the file, record and field that hold them.
    std::map<std::string, std::string, std::less<>> _lost_ids;

private:
    static std::string Add(Table* table, const Def<BalanceBaseObject>& data);
    // Says who asked when there is none.
    const Table* FindTable(const engine::RecordType& type, std::string_view caller = "GetData") const;
    void DataNotFound(const engine::RecordType& type, std::string_view id) const;

    std::vector<Table> _tables;
};
