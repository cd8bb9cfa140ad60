// One entry of a list's data: a value of any type. Numbers, pointers, handles and small records all do.
#pragma once
#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <typeinfo>
#include <utility>
#include <vector>

namespace game {

// What tells one entry from another while its figures change; none where the type has no such number.
template <class T> std::optional<std::int64_t> entryId(const T& entry) {
    if constexpr (requires { *entry; }) {
        if (entry) return entryId(*entry);
    } else if constexpr (requires { entry.id + 0; }) {
        return entry.id;
    } else if constexpr (requires { entry.ID() + 0; }) {
        return entry.ID();
    } else if constexpr (requires { entry.player_id + 0; }) {
        return entry.player_id;
    }
    return {};
}

class ScrollItem {
public:
    ScrollItem() = default;
    template <class T>
        requires(!std::same_as<T, ScrollItem>)
    ScrollItem(T value) : value_(std::make_shared<const T>(std::move(value))), kind_(&kindOf<T>) {}

    // None: it is empty, or of another type.
    template <class T> const T* as() const {
        return value_ && kind_->type == typeid(T) ? static_cast<const T*>(value_.get()) : nullptr;
    }
    const char* typeName() const { return kind_ ? kind_->type.name() : "nothing"; }
    explicit operator bool() const { return bool(value_); }
    friend bool operator==(const ScrollItem& a, const ScrollItem& b) {
        return a.value_ == b.value_ || (a.value_ && b.value_ && a.kind_->type == b.kind_->type &&
                                        a.kind_->same(a.value_.get(), b.value_.get()));
    }
    // The same entry, perhaps with other figures.
    bool IsStill(const ScrollItem& before) const {
        return *this == before || (value_ && before.value_ && kind_->type == before.kind_->type &&
                                   kind_->sameId(value_.get(), before.value_.get()));
    }

    // The entries of a whole list share one copy of it.
    template <class T> static void append(std::vector<T> values, std::vector<ScrollItem>& to) {
        const auto all = std::make_shared<const std::vector<T>>(std::move(values));
        to.reserve(to.size() + all->size());
        for (const T& one : *all) {
            ScrollItem& item = to.emplace_back();
            item.value_ = std::shared_ptr<const void>(all, &one);
            item.kind_ = &kindOf<T>;
        }
    }

private:
    struct Kind {
        const std::type_info& type;
        bool (*same)(const void*, const void*);
        bool (*sameId)(const void*, const void*);
    };
    template <class T> static bool same(const void* a, const void* b) {
        if constexpr (std::equality_comparable<T>)
            return *static_cast<const T*>(a) == *static_cast<const T*>(b);
        else
            return false;
    }
    template <class T> static bool sameId(const void* a, const void* b) {
        const auto id = entryId(*static_cast<const T*>(a));
        return id && id == entryId(*static_cast<const T*>(b));
    }
    template <class T> static inline const Kind kindOf{typeid(T), &same<T>, &sameId<T>};

    std::shared_ptr<const void> value_;
    const Kind* kind_ = nullptr;
};

}  // namespace game
