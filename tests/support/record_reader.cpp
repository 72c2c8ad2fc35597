/*
 * Fills a record from JSON text by its type description. Every id passes the check, and when
 * parsing fails the record is left as it was.
 */
#include "support/record_reader.h"

#include <nlohmann/json.hpp>

#include "engine/core/json_reader.h"

void ReadRecord(const std::string& json, void* record, const engine::RecordType& type) {
    struct Reader : engine::JsonReader {
        using JsonReader::JsonReader;
        bool CheckId(const std::string&, const engine::ValueType&, const std::string&) override {
            return true;
        }
    };
    Reader reader("test");
    Reader::Json parsed;
    if (reader.Parse(json, parsed)) reader.ReadRecord(parsed, record, type, "");
}
