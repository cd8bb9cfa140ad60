#include "modes/mercenary/run/results/run_summary.h"

#include <cstdlib>

#include "battle/play/results/result_widgets.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/outside_links.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "start/outside/share_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEndPartnerUI)

std::vector<std::string> RunSummary::Lines() const {
    using LanguageManager::GetLanguage;
    return {GetLanguage(35, level),
            GetLanguage(won ? 36 : 48, hpOrRound),
            GetLanguage(37, GameUtils::GetFormatTime(time)),
            GetLanguage(38, teamValue),
            GetLanguage(39, coin),
            GetLanguage(40, equipValue),
            GetLanguage(41, winRound, std::llabs(failRound)),
            GetLanguage(42, wins, std::llabs(fails)),
            std::to_string(teamPoint)};
}

void MercenaryEndPartnerUI::OnShow(const PartnerPtr& hero) {
    if (!hero) return;
    sprIcon->setSprite(hero->Icon());
    sprRare->setSprite(hero->QualityIcon());
    labLevel->setText(hero->Level());
    for (std::size_t i = 0; i < std::min(equips.size(), rares.size()); ++i) {
        const EquipPtr piece = hero->GetEquip(int(i) + 1);
        equips[i]->setSprite(piece ? piece->Icon() : "");
        rares[i]->setSprite(piece ? piece->QualityIcon() : "zbk-1");
    }
}

void RunEndWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void RunEndWindow::ShowSummary(bool won, const std::string& runName, const std::vector<std::string>& lines) {
    mAnimation->stop();
    mAnimation->play();
    GameUtils::PlaySound(won ? "ui_mercenary_win" : "ui_mercenary_fail");
    ShowOutcome({mLabTitle, mSprLine, mSprBk, {mTexWin}, {mTexFail}, mSprLabBks}, won);
    mLabName->setText((won ? "[fdf3a8]" : "[d2e4ed]") + runName + "[-]");
    mSprNameBk->setSprite(won ? "ybzl-jsd1" : "ybzl-jsd2");
    for (std::size_t i = 0; i < labList.size(); ++i) labList[i]->setText(i < lines.size() ? lines[i] : "");
}

void RunEndWindow::OnClickFenXiang() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(true);
}

void RunEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
}

}  // namespace game
