#include "modes/kingdom/society/pages/kingdom_level_up_window.h"

#include <span>

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/profile/names/name_rules.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

void showLevelRow(std::span<const Handle<engine::ui::Label>> labels, const KingdomData* level) {
    constexpr int timesText = 410449;
    std::vector<std::string> values;
    if (level)
        values = {std::to_string(level->id),
                  std::to_string(level->numberLimit),
                  std::to_string(level->suzerainNumber),
                  std::to_string(level->moneyLimit),
                  std::to_string(level->moneyMaintain),
                  GameUtils::GetLevelString(level->techLevel),
                  LanguageManager::GetLanguage(timesText, level->mapRefreshCount),
                  GameUtils::GetLevelString(level->shopLevel),
                  LanguageManager::GetLanguage(timesText, level->taskCount)};
    for (std::size_t i = 0; i < labels.size(); ++i) labels[i]->setText(i < values.size() ? Trimmed(values[i]) : "");
}

std::string heldOfNeeded(int held, int needed) {
    const std::string text = engine::join(held, "/", needed);
    return held < needed ? "[d91a1a]" + text + "[-]" : text;
}

}  // namespace

DEFINE_VIEW(KingdomLevelUpWindow)

bool KingdomLevelUpWindow::CheckMayRise() {
    constexpr int highestLevel = 3200;
    const KingdomManager& kingdom = *KingdomManager::Instance;
    if (!kingdom.CheckRight(&KingdomPositionData::levelup)) return false;
    if (kingdom.IsMaxLevel()) GameNotice::ShowNotcie(highestLevel);
    return !kingdom.IsMaxLevel();
}

void KingdomLevelUpWindow::OnRegisterEvent() {
    whileOpen += KingdomManager::Instance->actionAttributeChange.add([this](AttributeName name, int old, int now) {
        if (name == AttributeName::level && now != old) Close();
    });
}

void KingdomLevelUpWindow::OnOpenWindow() {
    const KingdomManager& kingdom = *KingdomManager::Instance;
    showLevelRow(mNowList, kingdom.Data());
    showLevelRow(mNextList, row<KingdomData>(kingdom.Level() + 1));
    mLabMoney->setText(heldOfNeeded(kingdom.Money(), kingdom.Limits().moneyLevelup));
    mLabGlory->setText(heldOfNeeded(kingdom.Glory(), kingdom.Limits().gloryNumber));
}

void KingdomLevelUpWindow::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (!CheckMayRise()) return;
    KingdomManager& kingdom = *KingdomManager::Instance;
    const KingdomData price = kingdom.Limits();
    if (kingdom.Money() < price.moneyLevelup) return GameUtils::OnCurrencyNotEnough(AttributeName::kingdom_money);
    if (kingdom.Glory() < price.gloryNumber) return GameUtils::OnCurrencyNotEnough(AttributeName::kingdom_glory);
    kingdom.LevelUp();
}

void KingdomLevelUpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
