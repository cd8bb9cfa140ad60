#include "modes/mercenary/pair/results/pm_end_window.h"

#include "content/language_manager.h"
#include "kit/heroes/fill_grid.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/results/pm_reward_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmEndWindow)

void PmEndWindow::OnInitWindow() {
    RunEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen);
}

void PmEndWindow::OnOpenWindow() {
    constexpr int textName = 410164, textHp = 36, textFell = 48, textSlotValues = 410165, textEarnings = 410166,
                  textProgress = 410766;
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    std::vector<std::string> lines = RunSummary{.teamValue = msg.teamValue,
                                                .equipValue = msg.equipValue,
                                                .winRound = msg.winRound,
                                                .failRound = msg.failRound,
                                                .wins = msg.wins,
                                                .fails = msg.fails,
                                                .teamPoint = msg.finalPoint}
                                         .Lines();
    lines[0] =
        msg.win ? LanguageManager::GetLanguage(textHp, pair.HP()) : LanguageManager::GetLanguage(textFell, msg.round);
    lines[1] = LanguageManager::GetLanguage(textSlotValues, engine::join(msg.abilty_value, "/", msg.skill_value));
    lines[2] = LanguageManager::GetLanguage(textProgress, msg.round);
    lines[4] = LanguageManager::GetLanguage(textEarnings, engine::join(msg.total_gold, "/", msg.total_money));
    ShowSummary(msg.win, LanguageManager::GetLanguage(textName, LanguageManager::GetMercenaryHard(pair.Config() + 1)),
                lines);
    const std::vector<PartnerPtr> heroes = pair.GetCombatPartners();
    FillGrid(*mGrid, *mPartnerUI, mListPartnerUI, heroes.size(),
             [&](MercenaryEndPartnerUI& cell, std::size_t i) { cell.OnShow(heroes[i]); });
}

void PmEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<PmRewardWindow>(msg);
}

}  // namespace game
