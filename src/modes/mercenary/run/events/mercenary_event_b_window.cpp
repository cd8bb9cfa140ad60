/*
 * Plays out a treasure whose result is already in the message. OnOpenWindow turns the prize and
 * the number of matches into a stop for each reel and sets the timers that start them. OnUpdate
 * steps the reels every frame and, once they all stand, waits a little before finish() runs the
 * caller's callback and closes the window. OnClickHurry puts the reels at their stops and leaves
 * the ending to OnUpdate.
 */
#include "modes/mercenary/run/events/mercenary_event_b_window.h"

#include <algorithm>

#include "core/random_draws.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "kit/currency/currency_tip_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEventBWindow)

std::array<float, 3> ReelStops(TreasurePrize prize, int matches, int other) {
    // The strip moves by the negative of a symbol's place on it, so gcoin at 240 stops at -240.
    // Gold and RunCoin share the stop -120.
    const float won = prize == TreasurePrize::Money ? 0 : prize == TreasurePrize::Gcoin ? -240 : -120;
    std::vector<float> others{0, -120, -240};
    std::erase(others, won);
    if (matches >= 3) return {won, won, won};
    if (matches == 2) return {won, won, others[std::size_t(other)]};
    // With fewer than two matches the reels show three different symbols, since the prize's own
    // stop has been erased from others.
    return {won, others[0], others[1]};
}

// Moves one frame towards the goal without passing it: at speed 50 a lap takes seven full steps to
// -350 and a last one of 10. The clamp lands exactly on the goal, so the comparison below holds.
// Money stands at both 0 and 360, so the jump from -360 back to 0 doesn't show.
void MercenaryEventBWindow::Reel::step() {
    constexpr float lapEnd = -360;
    if (!turns) return;
    const float goal = lapsLeft > 0 ? lapEnd : finishPos;
    y += std::clamp(goal - y, -speed, speed);
    if (y != goal) return;
    turns = lapsLeft > 0;
    if (!turns) return;
    y = 0;
    --lapsLeft;
    // The longest spin has nine laps, which takes the speed from 50 down to 5 for the final
    // stretch. A tenth lap would leave 0, too little to reach a stop.
    speed -= 5;
}

void MercenaryEventBWindow::OnOpenWindow() {
    constexpr float longest = 10;
    const MercenaryData& rules = MercenaryManager::Instance->Rules();
    GameUtils::PlaySound("ui_turntable");
    for (const auto& label : mTreasureGoldLabList) label->setText(engine::join("x", rules.slotGold));
    for (const auto& label : mTreasureMoneyLabList) label->setText(engine::join("x", rules.slotMoney));
    for (const auto& label : mTreasureGcoinLabList) label->setText(engine::join("x", rules.slotGcoin));

    const TreasurePrize prize = PrizeOfTreasure(param_.msg.configId).value_or(TreasurePrize::Gold);
    const std::array<float, 3> stops = ReelStops(prize, param_.msg.reward, GameUtils::Random(0, 2));
    waitTime = 0;
    timers_.StopAll();
    for (std::size_t i = 0; i < reels_.size(); ++i) {
        // The reels make 5, 7 and 9 laps and start half a second apart, so they come to rest from
        // first to last.
        reels_[i] = {.finishPos = stops[i], .lapsLeft = 5 + 2 * int(i)};
        timers_.StartTimer(0.5f * float(i + 1), TimeMode::Once, [this, i] { reels_[i].turns = true; });
    }
    // An upper limit: after ten seconds the window finishes even if a reel still turns.
    timers_.StartTimer(longest, TimeMode::Once, [this] { finish(); });
}

void MercenaryEventBWindow::OnUpdate() {
    for (std::size_t i = 0; i < reels_.size(); ++i) {
        reels_[i].step();
        PlaceY(mTreasureItemList.at(i), reels_[i].y);
    }
    if (std::ranges::any_of(reels_, &Reel::turns)) return;
    // The half second before the first reel starts counts towards this wait as well, so that delay
    // has to stay below one second or the window would finish before anything turned.
    if (waitTime >= 1) return finish();
    waitTime += engine::clock().deltaTime();
}

void MercenaryEventBWindow::finish() {
    // The callback is taken out before it is called, so it runs once at most, whether the timer or
    // OnUpdate gets here.
    if (const auto done = std::exchange(param_.callback, {})) done();
    Close();
}

void MercenaryEventBWindow::OnClickHurry() {
    // This drops the pending starts and the ten-second limit too. With no reel turning, OnUpdate
    // brings the window to its end.
    timers_.StopAll();
    for (Reel& reel : reels_) reel = {.finishPos = reel.finishPos, .y = reel.finishPos};
}

void MercenaryEventBWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    if (auto* tips = UIManager::Instance()->OpenWindow<CurrencyTipWindow>())
        tips->ShowTips(410084, 410088, {410085, 410086, 410087});
}

}  // namespace game
