#include "modes/mercenary/run/results/round_result_window.h"

#include <algorithm>

#include "battle/play/results/result_widgets.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RoundResultRow)

void RoundResultRow::onCreated() {
    mLabCaption->setText(LanguageManager::GetLanguage(captionLid));
    mSprIcon->setSprite(icon);
}

void RoundResultWindow::ShowOutcome(bool won, bool afterBattle) {
    constexpr int textWon = 33, textLost = 34, textGains = 98, textLosses = 99;
    won_ = won;
    mAnimation->stop();
    mAnimation->play();
    mTrBK->setAlpha(afterBattle ? 189.0f / 255 : 1);
    mWdLeftBottom->setActive(afterBattle);  // the statistics
    game::ShowOutcome({labTitle, mSprLine, mSprBk, {mTexWin, trWin}, {mTexFail, trFail}}, won);
    labTitle->setText(LanguageManager::GetLanguage(won ? textWon : textLost));
    mLabels.at(0)->setText(LanguageManager::GetLanguage(won ? textGains : textLosses));
    for (const auto& caption : mLabels) {
        caption->setColor(engine::rgb(won ? 0xfff6aa : 0xffffff));
        caption->setEffectColor(engine::rgb(won ? 0x4c0f03 : 0x03142d));
    }
}

std::optional<int> RoundResultWindow::ShowStreak(int winCount, const std::vector<int>& bonuses) {
    constexpr int textWinsInARow = 44, textLossesInARow = 45;
    const int length = won_ ? winCount : -winCount;
    mSprLiansheng->object().setActive(length >= 2);
    if (length < 2) return std::nullopt;
    mSprLiansheng->setSprite(won_ ? "js-yz1" : "js-yz2");
    labLiansheng->setText((won_ ? "[f6e7aa]" : "[d2e4ed]") +
                          LanguageManager::GetLanguage(won_ ? textWinsInARow : textLossesInARow, length) + "[-]");
    const auto step = std::size_t(std::min(length, 4) - 2);
    return step < bonuses.size() ? bonuses[step] : 0;
}

void RoundResultWindow::ShowRows(const std::vector<std::optional<std::string>>& values, bool hasItems) {
    constexpr int rowHeight = 48;
    const auto& rows = won_ ? trWinRewards : trFailRewards;
    int y = 0, height = 118;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const bool shown = i < values.size() && values[i];
        rows[i]->object().setActive(shown);
        if (!shown) continue;
        rows[i]->mLabValue->setText(*values[i]);
        PlaceY(&rows[i]->object(), float(y));
        y -= rowHeight;
        height += rowHeight;
    }
    timers_.StopAll();
    mTrItems->setActive(false);
    if (hasItems) {
        PlaceY(mTrItems, float(y + 192));
        height += 140;
        timers_.StartTimer(1, TimeMode::Once, [this] { mTrItems->setActive(true); });
    }
    mSprBk->setHeight(height + 45);
    PlaceY(mTrRoot1, float((height - 495) / 2));
}

void RoundResultWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
}

}  // namespace game
