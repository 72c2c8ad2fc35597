// Reading the files of definitions. What is wrong in them is named with file, record and field, and the rest
// is taken.

#include <nlohmann/json.hpp>

#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "engine/core/json_reader.h"
#include "engine/resources/resources.h"
#include "expressions/game_function.h"
#include "expressions/language/expression.h"
#include "expressions/smart_expression.h"
#include "foundation/lists.h"

namespace {

using engine::JsonReader;
using engine::Kind;

// A thing that has 0 here could never be stacked, sold or counted. One that never wears or adds nothing may.
struct Limit {
    const engine::Field* field;
    bool allows_0;
};

// Only names that the type really has give a limit, so one list of names serves all tables.
std::vector<Limit> LimitsOf(const engine::RecordType& type) {
    constexpr std::pair<const char*, bool> NAMES[] = {
        {"stack_count", false},       {"base_count", false},
        {"base_price", false},        {"custom_sell_price_koeff", false},
        {"start_tire", false},        {"durability_modificator", true},
        {"quality_multiplyer", true}, {"quality_multiplier", true}};
    std::vector<Limit> limits;
    for (const auto& [name, allows_0] : NAMES) {
        if (const engine::Field* field = type.FindField(name)) limits.push_back({field, allows_0});
    }
    return limits;
}

// Whatever is not an Int is read as a float, so the names in LimitsOf must belong to fields of
// these two kinds. A stack_count of 0 fails, a durability_modificator of 0 passes, and -1 fails
// for both.
bool IsKept(const Limit& limit, const void* record) {
    const void* value = limit.field->In(record);
    const float number = limit.field->type->kind == Kind::Int
                             ? static_cast<float>(*static_cast<const int*>(value))
                             : *static_cast<const float*>(value);
    return limit.allows_0 ? number >= 0 : number > 0;
}

// A chance that is given as a default of 0 becomes the formula "0", so that it is not taken for none.
void KeepChancesOf0(JsonReader::Json& json) {
    if (!json.is_structured()) return;
    // Children come first and at every depth, so chances of items nested in lists and records are
    // reached too. On a list, the search for the key below simply finds nothing.
    for (JsonReader::Json& inner : json) KeepChancesOf0(inner);
    const auto chance = json.find("self_chance");
    if (chance == json.end() || !chance->is_object()) return;
    const JsonReader::Json none, empty = "";
    // A default_value that is left out comes back as null, which does not equal 0. So only a 0
    // that is written out is changed, and a chance without a number stays as it is.
    if (chance->value("default_value", none) == 0 && chance->value("_expression", empty) == empty)
        *chance = "0";
}

// Formulas are compiled when they are first needed, and some are needed late in the story.
void CheckFormula(JsonReader* reader, const SmartExpression& formula, const std::string& place) {
    const std::string& text = formula.GetRawExpressionString();
    try {
        // The compiled formula is thrown away at once; it is built only so that a broken one
        // throws here, while its place is still known.
        if (!text.empty()) Expression(text, GameFunction::Language()).FunctionMarks();
    } catch (const std::exception& error) {
        if (reader) reader->Report(place, engine::Join(error.what(), " in ", text));
    }
}

// Behind a colon, a formula may stand in the place of a script. One with braces is complete only in the game.
void CheckScript(JsonReader* reader, const engine::Field& field, void* record, const std::string& place) {
    const std::string& script = *static_cast<Id<Named::Script>*>(field.In(record));
    // ":a+b" is checked as the formula "a+b". A text without the colon is the id of a script and
    // is left to the check of ids.
    if (!script.starts_with(':') || script.find('{') != std::string::npos) return;
    const auto formula = SmartExpression::ParseExpression(script.substr(1));
    if (formula) CheckFormula(reader, *formula, engine::Join(place, "/", field.name));
}

// Things in definitions are new, and drop for certain where no chance is given. What has no definition itself
// stands for all its qualities. Without a reader nobody hears of things that don't exist.
void PrepareItem(JsonReader* reader, Item& item, const std::string& place) {
    SmartExpression& chance = item.self_chance;
    // KeepChancesOf0 ran before the record was read, so a written 0 arrives here as a formula and
    // keeps its meaning. Only a chance that was left out is raised to 1.
    if (!chance.has_expression() && chance.default_value == 0) chance.default_value = 1;
    if (item.durability() == 0) item.set_durability(1);
    // This is done without a reader too, since it changes the item; only the report is dropped
    // then.
    const std::string problem = item.InitMultiqualityItems();
    if (reader && !problem.empty()) reader->Report(place, problem);
    // The limits of the amount are pointers and may be null, hence the test in the loop.
    for (const SmartExpression* formula :
         {&item.self_chance, &item.common_chance, item.min_value.get(), item.max_value.get()}) {
        if (formula) CheckFormula(reader, *formula, place);
    }
}

// Declared ahead because the two functions call each other: this one unwraps lists and pointers,
// PrepareItemsOf goes through the fields of a record.
void PrepareItems(JsonReader* reader, void* value, const engine::ValueType& type, const std::string& place);

// Walks a record by the description of its fields, so items in a newly added field are prepared
// without being named here. Items and formulas end the walk: they are handled whole, and their own
// fields are not visited.
void PrepareItemsOf(JsonReader* reader, void* record, const engine::RecordType& type,
                    const std::string& place) {
    if (&type == &Item::Type()) return PrepareItem(reader, *static_cast<Item*>(record), place);
    if (&type == &SmartExpression::Type())
        return CheckFormula(reader, *static_cast<SmartExpression*>(record), place);
    for (const engine::Field& field : type.fields) {
        const Kind kind = field.type->kind;
        // Ids are of the kind Text, so this has to stand before the line that skips all kinds that
        // can't hold a record.
        if (field.type == &engine::TypeOf<Id<Named::Script>>()) CheckScript(reader, field, record, place);
        if (kind != Kind::List && kind != Kind::Pointer && kind != Kind::Record) continue;
        PrepareItems(reader, field.In(record), *field.type, engine::Join(place, "/", field.name));
    }
}

// The place grows with each step down: the first item in the field drop_on_use of record "x" is
// reported as "x/drop_on_use/0". A pointer adds nothing to it, and an empty one ends the walk.
void PrepareItems(JsonReader* reader, void* value, const engine::ValueType& type, const std::string& place) {
    if (type.kind == Kind::List) {
        for (std::size_t i = 0; i < type.count(value); ++i) {
            PrepareItems(reader, type.at(value, i), *type.element, engine::Join(place, "/", i));
        }
    } else if (type.kind == Kind::Record) {
        PrepareItemsOf(reader, value, type.record(), place);
    } else if (type.kind == Kind::Pointer && type.target(value)) {
        PrepareItemsOf(reader, type.target(value), type.record(), place);
    }
}

// Definitions name each other, so their ids wait until everything is there.
class DefinitionsReader : public JsonReader {
public:
    using JsonReader::JsonReader;

    // Answers true for each id, so none is refused while files are still being read. The type is
    // kept by its address and must outlive the reader, as the static descriptions of ids do.
    bool CheckId(const std::string& id, const engine::ValueType& type, const std::string& place) override {
        if (!id.empty()) _ids.push_back({id, &type, place});
        return true;
    }
    // Notes where each id stands that names nothing.
    void CheckIds(std::map<std::string, std::string, std::less<>>& lost, bool recipes_are_lost) {
        for (const auto& [id, type, place] : _ids) {
            if (recipes_are_lost && type == &engine::TypeOf<Id<Named::Recipe>>()) continue;
            // The class is named to get past the override above, which would only note the id
            // again and so grow the list that this loop runs over. An id that is lost in several
            // places keeps the first of them.
            if (!JsonReader::CheckId(id, *type, place)) lost.emplace(id, FullPlace(place));
        }
    }

private:
    struct Mention {
        std::string id;
        const engine::ValueType* type;
        std::string place;
    };
    std::vector<Mention> _ids;
};

// The record is known only by its description, so the description does the cast. Casting the bare
// pointer would be wrong for a class whose base does not start at the same address.
BalanceBaseObject& Base(const engine::RecordType& type, void* record) {
    return *static_cast<BalanceBaseObject*>(type.As(record, BalanceBaseObject::Type()));
}

}  // namespace

// Works in two passes. The first reads the records of all files into the tables; the second checks
// ids and prepares items, which may name definitions from any file and so can't be done earlier.
// True means that at least one file belonged to a table, not that its records were good.
bool GameBalance::ReadFiles() {
    struct File {
        DefinitionsReader reader;
        const Table* table;
        // The records of this file are those from first up to, but not including, end. Several
        // files can share a table: if it holds 40 and this file adds 15, they are 40 to 55.
        std::size_t first;
        std::size_t end;
    };
    std::vector<File> files;
    for (const engine::ContentFile& source : engine::Resources::Files("definitions")) {
        const auto table = std::ranges::find_if(
            tables(), [&](const Table& known) { return Contains(known.files, source.name); });
        DefinitionsReader reader(source.path);
        if (table == tables().end()) {
            reader.Report("", "there is no table of this name");
            continue;
        }
        const std::size_t first = table->list_type->count(table->list);
        ReadRecords(reader, source.Read(), *table);
        files.push_back({std::move(reader), &*table, first, table->list_type->count(table->list)});
    }
    // A damaged file was named once, which does for all that it held.
    const auto is_lost = [&](const engine::RecordType& type) {
        return std::ranges::any_of(files, [&](const File& file) {
            // A file that gave at least one record does not count as lost, so ids that name its
            // dropped records are still reported.
            return file.table->type == &type && file.first == file.end && file.reader.failed();
        });
    };
    const bool things_are_lost = is_lost(ItemDefinition::Type());
    // The id of a recipe may stand in either table. With one of them lost, nobody can tell whether
    // such an id is wrong, so the check of all recipe ids is left out.
    const bool recipes_are_lost = is_lost(CraftDefinition::Type()) || is_lost(ObjectCraftDefinition::Type());
    CreateCaches();
    for (File& file : files) {
        file.reader.CheckIds(_lost_ids, recipes_are_lost);
        const engine::ValueType& list = *file.table->list_type;
        for (std::size_t i = file.first; i < file.end; ++i) {
            void* record = list.element->target(list.at(file.table->list, i));
            // With the item file lost, items are still prepared but nothing is reported, broken
            // formulas included. The place starts with the id of the record, not with its index.
            PrepareItemsOf(things_are_lost ? nullptr : &file.reader, record, *file.table->type,
                           Base(*file.table->type, record).id);
        }
    }
    return !files.empty();
}

// Appends to the table and leaves it as it was if the text can't be parsed or is no list. Each
// record is read straight into a new last slot, which is taken away again when its id is bad.
void GameBalance::ReadRecords(JsonReader& reader, const std::vector<std::uint8_t>& bytes, Table& table) {
    JsonReader::Json json;
    if (!reader.Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, json)) return;
    if (!json.is_array()) return reader.Report("", "a list of records is expected");
    // Has to come before the reading: afterwards a chance of 0 can't be told from one that was
    // left out.
    KeepChancesOf0(json);
    const engine::ValueType& list = *table.list_type;
    const std::vector<Limit> limits = LimitsOf(*table.type);
    for (std::size_t i = 0; i < json.size(); ++i) {
        const JsonReader::Json& source = json[i];
        if (!source.is_object()) {
            reader.Report(std::to_string(i), "a record is expected");
            continue;
        }
        const auto id = source.find("id");
        // Without an id in text form, the record is named by its index from 0, so the third one is
        // "2".
        const std::string place =
            id != source.end() && id->is_string() ? id->get<std::string>() : std::to_string(i);
        const std::size_t count = list.count(table.list);
        list.resize(table.list, count + 1);
        void* pointer = list.at(table.list, count);
        reader.ReadValue(source, pointer, *list.element, place);
        // Asked for only now, since the new slot gets its record from ReadValue.
        void* record = list.element->target(pointer);
        const std::string& read_id = Base(*table.type, record).id;
        if (const std::string problem = CheckId(table, read_id); !problem.empty()) {
            reader.Report(place, problem);
            // Of two records with one id, the first stays. Going back to the old count removes the
            // second, and the next record gets the same position.
            list.resize(table.list, count);
            continue;
        }
        // The key views the id inside the record. When the list grows, only its pointers move and
        // the records stay where they are, so the view holds.
        table.places.emplace(read_id, count);
        // A number out of range is reported, but the record stays in the table with it.
        for (const Limit& limit : limits) {
            if (!IsKept(limit, record)) {
                reader.Report(
                    engine::Join(place, "/", limit.field->name),
                    limit.allows_0 ? "a number from 0 on is expected" : "a number above 0 is expected");
            }
        }
    }
}
