// What the player has chosen, ticked or half made in a window, in a page, or in a panel there that is a Keeper:
//     Kept<int> count_{this, 1};
//     KeptEntry<> hero_{this};
// It begins anew when he opens the window or the page, and at no other time: whatever covers or redraws the window, be
// it a battle, a lost connection or midnight, it is there again afterwards. So OnOpenWindow and OnOpenPage only show
// it. It holds ids and small records, since an answer replaces what a pointer leads to.
#pragma once
#include <any>
#include <functional>
#include <map>
#include <optional>
#include <ranges>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace game {

class KeptValue {
public:
    virtual void BeginAnew() = 0;
    virtual std::any Save() const = 0;
    virtual void PutBack(const std::any& saved) = 0;

protected:
    ~KeptValue() = default;
};

class Keeper {
public:
    Keeper() = default;
    Keeper(const Keeper&) = delete;
    virtual ~Keeper() = default;
    std::vector<KeptValue*> kept;
};

template <class T> class Kept : public KeptValue {
    static_assert(
        !std::is_pointer_v<T> && !requires { typename T::element_type; }, "keep its id");

public:
    explicit Kept(Keeper* keeper, T first = {}) : first_(first), value_(std::move(first)) {
        keeper->kept.push_back(this);
    }
    Kept(const Kept&) = delete;
    Kept& operator=(T value) {
        value_ = std::move(value);
        return *this;
    }
    operator const T&() const { return value_; }
    const T& operator*() const { return value_; }
    T& operator*() { return value_; }
    const T* operator->() const { return &value_; }
    T* operator->() { return &value_; }

    void BeginAnew() override { value_ = first_; }
    std::any Save() const override { return value_; }
    void PutBack(const std::any& saved) override {
        if (const T* value = std::any_cast<T>(&saved)) value_ = *value;
    }

private:
    T first_, value_;
};

// The id of the entry that is chosen in a list.
template <class Id = int> class KeptEntry : public Kept<std::optional<Id>> {
public:
    using Kept<std::optional<Id>>::Kept;
    using Kept<std::optional<Id>>::operator=;

    Id id() const { return (*this)->value_or(Id{}); }
    void Drop() { *this = Id{}; }               // by the player
    bool Undecided() const { return !**this; }  // he has neither chosen nor dropped anything: a page may choose for him

    // The entry in a list, or none when it is gone.
    //     const GoodsPtr goods = chosen_.Find(list, &ShopGoods::ConfigID);   // of pointers: the pointer
    //     const MsgTeam* team = chosen_.Find(teams, &MsgTeam::id);           // of records: where it stands
    template <std::ranges::forward_range List, class IdOf> auto Find(const List& list, IdOf idOf) const {
        using Entry = std::ranges::range_value_t<List>;
        const auto end = std::ranges::end(list);
        const auto found = Undecided() ? end : std::ranges::find(list, id(), idOf);
        if constexpr (requires(Entry entry) { *entry; })
            return found == end ? Entry{} : *found;
        else
            return found == end ? nullptr : &*found;
    }
    // The same in a new list, which chooses its first entry for him while he is undecided.
    template <std::ranges::forward_range List, class IdOf> auto In(const List& list, IdOf idOf) {
        if (Undecided() && !std::ranges::empty(list)) *this = Id(std::invoke(idOf, *std::ranges::begin(list)));
        return Find(list, idOf);
    }
};

// The values of all keepers in a window or page, by their place there.
using KeptRecord = std::map<std::string, std::vector<std::any>>;
void BeginAnew(const engine::Object& view);
void SaveKept(const engine::Object& view, KeptRecord& record);
void PutBackKept(const engine::Object& view, KeptRecord& record);  // and takes them out of the record

}  // namespace game
