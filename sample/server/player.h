#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <typeindex>

namespace sample {

// What the server knows of a player: each feature keeps a record of its own, made when it is first asked for.
class Player {
public:
    explicit Player(std::int64_t id = 0) : id(id) {}
    std::int64_t id;

    template <class Record> Record& of() {
        std::shared_ptr<void>& record = records_[typeid(Record)];
        if (!record) record = std::make_shared<Record>();
        return *static_cast<Record*>(record.get());
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> records_;
};

}  // namespace sample
