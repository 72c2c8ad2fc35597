#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

// Reads values and records out of JSON and reports what is wrong with the name of the source and the place in
// it; the rest is read nevertheless. Files written by people are read strictly: a name that the class doesn't
// have is a mistake. Include it in .cpp files only.
class JsonReader {
public:
    using Json = nlohmann::ordered_json;
    enum class Names { Strict, Lenient };

    explicit JsonReader(std::string source, Names names = Names::Strict)
        : source_(std::move(source)), names_(names) {}
    virtual ~JsonReader() = default;

    // False, with a line in the log, when the text is no JSON or nested without end. Comments are allowed.
    bool Parse(std::string_view text, Json& result);

    // `place` is the way to the value within the file, such as "windows/3/width".
    void ReadRecord(const Json& from, void* record, const RecordType& type, const std::string& place);
    void ReadValue(const Json& from, void* value, const ValueType& type, const std::string& place);

    // Reports an id that names nothing, and answers false. Who reads things that name each other waits until
    // all are there.
    virtual bool CheckId(const std::string& id, const ValueType& type, const std::string& place);

    void Report(const std::string& place, std::string_view problem);
    bool failed() const { return failed_; }
    // A place as messages name it: "definitions/craft.json at plank/icon".
    std::string FullPlace(const std::string& place) const;

protected:
    // Links to objects mean something only where there are objects around.
    virtual void ReadLink(const Json& from, void* link, const ValueType& type, const std::string& place);

private:
    void ReadVector(const Json& from, float* values, int count, const std::string& place);

    std::string source_;
    Names names_;
    bool failed_ = false;
};

}  // namespace engine
