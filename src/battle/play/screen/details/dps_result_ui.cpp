/*
 * Draws one fighter's row and lets it grow. SetSoldier computes the final lengths once and leaves
 * the bars empty; ShowGrowth then derives each frame from these stored lengths, so it can be
 * called with any growth in any order.
 */
#include "battle/play/screen/details/dps_result_ui.h"

#include <cstdio>

#include "battle/play/screen/details/fighter_portrait.h"
#include "content/joined_words.h"
#include "engine/base/log.h"

namespace game {

DEFINE_VIEW(DpsResultUI)

void DpsResultUI::SetSoldier(const SoldierSettlementInfo& fighter, StatisticsTab tab, double share) {
    constexpr engine::Color tabColors[] = {engine::rgb(0xb83c3c), engine::rgb(0xca9a46), engine::rgb(0x01bb32)};
    constexpr int wholeLength = 410;
    const bool stacked = tab == StatisticsTab::All;
    const std::int64_t value = fighter.Value(tab);
    mTr1->setActive(!stacked);
    mTr2->setActive(stacked);
    PortraitOf(fighter.configID, fighter.soldierType).Show(*sprIcon, *sprRare);
    char percent[16];
    std::snprintf(percent, sizeof percent, "%.2f", share);
    labValue->setText(value < 1 ? engine::join(value, " (0%)") : engine::join(value, " [00ff00](", percent, "%)[-]"));

    // The combined tab has no entry in tabColors, so its index must not be used here.
    if (!stacked) mSprSlid->setColor(tabColors[int(tab)]);
    v = float(share / 100);
    tot = int(share * wholeLength / 100);
    for (std::size_t i = 0; i < widths_.size(); ++i) {
        const std::int64_t part = stacked && value > 0 ? std::min(fighter.values[i], value) : 0;
        // At a share of 50 tot is 205, and values 60, 30 and 10 become 123, 61 and 20. A part
        // above zero gets at least 2, so it stays visible.
        widths_[i] = part > 0 ? std::max(int(part * tot / value), 2) : 0;
    }
    ShowGrowth(0);
}

void DpsResultUI::ShowGrowth(float grown) {
    constexpr float leftEdge = -190;
    mSlider->setValue(grown * v);
    // The length still to hand out, segment by segment. At half of 205 it is 102: the first of 123
    // shows 102 and the others stay hidden. Fully grown there is no limit, because the minimum
    // widths can add up to more than tot.
    int rest = grown >= 1 ? INT_MAX : int(grown * float(tot));
    float x = leftEdge;
    Sprite* const segments[] = {mSprV1, mSprV2, mSprV3};
    for (std::size_t i = 0; i < widths_.size(); ++i) {
        Node& segment = segments[i]->object();
        segment.setActive(widths_[i] > 0 && rest > 0);
        segment.setLocalPosition({x, segment.localPosition().y, 0});
        segments[i]->setWidth(std::max(std::min(rest, widths_[i]), 1));
        rest -= widths_[i];
        if (widths_[i] > 0) x += float(widths_[i] + 1);
    }
}

}  // namespace game
