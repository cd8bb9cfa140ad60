#pragma once
#include <any>
#include <cstdint>
#include <map>
#include <typeindex>

namespace sample {

// What the server knows of a player: each feature keeps a record of its own, made when it is first asked for.
class Player {
public:
    std::int64_t id = 0;

    template <class Record> Record& of() {
        std::any& record = records_[typeid(Record)];
        if (!record.has_value()) record = Record();
        return *std::any_cast<Record>(&record);
    }

private:
    std::map<std::type_index, std::any> records_;
};

}  // namespace sample
