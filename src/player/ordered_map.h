// A map that keeps the order in which its entries came: players see it.
#pragma once
#include <list>
#include <unordered_map>
#include <utility>

namespace game {

template <class Key, class Value> class OrderedMap {
public:
    OrderedMap() = default;
    OrderedMap(const OrderedMap&) = delete;
    OrderedMap& operator=(const OrderedMap&) = delete;

    Value* find(const Key& key) {
        const auto place = places_.find(key);
        return place == places_.end() ? nullptr : &place->second->second;
    }
    const Value* find(const Key& key) const { return const_cast<OrderedMap*>(this)->find(key); }
    Value get(const Key& key) const {  // an empty one when there is none
        const Value* found = find(key);
        return found ? *found : Value();
    }
    // A new entry comes last; another value for a known key takes the old one's place.
    Value& operator[](const Key& key) {
        const auto [place, isNew] = places_.try_emplace(key);
        if (isNew)
            place->second = entries_.emplace(entries_.end(), std::piecewise_construct, std::tuple(key), std::tuple());
        return place->second->second;
    }
    bool erase(const Key& key) {
        const auto place = places_.find(key);
        if (place == places_.end()) return false;
        entries_.erase(place->second);
        places_.erase(place);
        return true;
    }
    void clear() {
        places_.clear();
        entries_.clear();
    }

    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    auto begin() const { return entries_.begin(); }  // pairs of key and value
    auto end() const { return entries_.end(); }

private:
    std::list<std::pair<const Key, Value>> entries_;
    std::unordered_map<Key, typename std::list<std::pair<const Key, Value>>::iterator> places_;
};

}  // namespace game
