// Temporary collections for hot paths: empty when taken, and with the memory they had when they were last used.
//     ListPool<int> damages;          // given back at the end of its scope
//     damages->push_back(3);
// For the main thread.
#pragma once
#include <memory>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

namespace game {

template <class Collection> class Pooled {
public:
    Pooled() {
        if (idle().empty()) {
            taken_ = std::make_unique<Collection>();
        } else {
            taken_ = std::move(idle().back());
            idle().pop_back();
        }
    }
    Pooled(Pooled&&) noexcept = default;
    ~Pooled() {
        if (!taken_) return;
        taken_->clear();
        idle().push_back(std::move(taken_));
    }
    Collection& operator*() const { return *taken_; }
    Collection* operator->() const { return taken_.get(); }

private:
    static std::vector<std::unique_ptr<Collection>>& idle() {
        static std::vector<std::unique_ptr<Collection>> all;
        return all;
    }
    std::unique_ptr<Collection> taken_;
};

template <class T> using ListPool = Pooled<std::vector<T>>;
template <class T> using HashSetPool = Pooled<std::unordered_set<T>>;
template <class Key, class Value> using DictionaryPool = Pooled<std::unordered_map<Key, Value>>;

}  // namespace game
