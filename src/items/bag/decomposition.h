// Turning contracts, hero cards and runes back into currencies: what the player has ticked, when he is asked first, and
// the requests.
#pragma once
#include <cstdint>
#include <functional>

#include "items/bag/bag_lists.h"

namespace game {

// The ticks of one tab. They hold config ids of stacks, or ids of runes.
class Decomposition {
public:
    using Keys = std::vector<std::int64_t>;
    static constexpr int maxedHeroes = 6;  // the toggle of the contract tab that stands for no quality

    explicit Decomposition(BagItemType tab) : tab_(tab) {}

    const Keys& Ticked() const { return ticked_; }
    bool IsTicked(const BagEntry& entry) const;
    void Flip(const BagEntry& entry);  // a locked rune refuses, with a notice
    void Untick(std::int64_t key) { set(key, false); }

    // A quality's toggle ticks more than it unticks. Returns how many of the tab's `toggles` now show their mark.
    int TickQuality(int quality, int toggles, const RuneKinds& kinds);
    void UntickQuality(int quality);
    void UntickHidden(const RuneKinds& shown);  // else they would go unseen

    int Question() const;                         // the notice that is asked first; 0: none
    void Send(std::function<void()> sent) const;  // after that question

private:
    void set(std::int64_t key, bool ticked);
    void setStacks(bool ticked, const std::function<bool(const ItemInfo&)>& meant);
    void setRunes(bool ticked, const std::function<bool(const RuneItemInfo&)>& meant);

    BagItemType tab_;
    Keys ticked_;
};

// ---- single entries; each asks first where it should
void DecomposeContracts(const ItemInfo& stack, int count, std::function<void()> sent);
void DecomposeCards(const ItemInfo& stack, int count, std::function<void()> sent);
void DecomposeRune(const RuneItemInfo& rune, std::function<void()> confirmed);

}  // namespace game
