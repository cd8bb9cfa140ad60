// The rows of one design table, of any row class, by key and in their order.
#pragma once
#include <iterator>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace wire {
struct Type;
}

namespace game {

class Table {
public:
    // The first member of a row is its key: a number, or in a few tables a text.
    explicit Table(const wire::Type& row) : type_(row) {}
    ~Table() { clear(); }
    Table(const Table&) = delete;

    const wire::Type& type() const { return type_; }
    std::string name() const;  // of the table: "PartnerTable" for the rows PartnerData

    // Adds rows behind those there are, and prepares them. The first row keeps a key that comes twice.
    void add(std::string_view bytes);
    void clear();

    const void* find(int key) const {
        if (slots_.empty()) return nullptr;
        for (std::size_t at = start(key);; ++at) {
            const Slot& slot = slots_[at & (slots_.size() - 1)];
            if (!slot.row) return nullptr;
            if (slot.key == key) return rows_[slot.row - 1];
        }
    }
    const void* find(std::string_view key) const;
    const std::vector<void*>& rows() const { return rows_; }

    bool registered = true;  // false: the rows stay, but nobody finds them until the next load

private:
    struct Slot {
        int key;
        std::uint32_t row;  // place in rows_ from 1; 0: free
    };
    static std::size_t start(int key) { return std::uint32_t(key) * 2654435769u >> 7; }
    bool index(void* row);  // false: the key is taken

    const wire::Type& type_;
    std::vector<void*> rows_;
    std::vector<Slot> slots_;                                   // a power of two, at most two thirds of them taken
    std::unordered_map<std::string, std::uint32_t> textSlots_;  // the same, for text keys
};

// All rows of a table in their order: for (const PartnerData& hero : rows) ...
template <class Row> class Rows {
public:
    explicit Rows(const std::vector<void*>* rows) : rows_(rows) {}
    struct Iterator {
        using iterator_category = std::forward_iterator_tag;
        using value_type = Row;
        using difference_type = std::ptrdiff_t;
        using pointer = const Row*;
        using reference = const Row&;
        void* const* at = nullptr;
        const Row& operator*() const { return *static_cast<const Row*>(*at); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        Iterator operator++(int) { return {at++}; }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {rows_ ? rows_->data() : nullptr}; }
    Iterator end() const { return {rows_ ? rows_->data() + rows_->size() : nullptr}; }
    std::size_t size() const { return rows_ ? rows_->size() : 0; }
    bool empty() const { return size() == 0; }
    const Row& operator[](std::size_t index) const { return *static_cast<const Row*>((*rows_)[index]); }

private:
    const std::vector<void*>* rows_;
};

}  // namespace game
