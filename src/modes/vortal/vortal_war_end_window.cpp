#include "modes/vortal/vortal_war_end_window.h"

#include "battle/play/results/result_widgets.h"
#include "content/language_manager.h"
#include "core/outside_links.h"
#include "kit/dates.h"
#include "model/item/reward_info.h"
#include "modes/vortal/vortal_war_manager.h"
#include "schema/tables/contest_rows.wire.h"
#include "start/outside/share_window.h"
#include "ui/change_colors.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VortalWarEndWindow)

static int pointsBefore(const NFMsg::MsgVortalBattleReport& report) { return report.jifen - report.addjifen; }

void VortalWarEndWindow::OnInitWindow() {
    mAnimation->playAutomatically = false;
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

bool VortalWarEndWindow::showNextReport() {
    const std::optional<Report> report = VortalWarManager::Instance->GetNextReport();
    if (!report) return false;
    const bool won = report->wincount > Vortal::battlesOfChallenge / 2;
    mAnimation->stop();
    mAnimation->play();
    ShowOutcome({mLabTitle, mSprLine, mSprBk, {mTrWin}, {mTrFail}, mListBJ}, won);
    GameUtils::PlaySound(won ? "ui_mercenary_win" : "ui_mercenary_fail");
    showPlayers(*report, won);
    showPoints(*report);
    showBands(*report);
    mLabOldRank->setText(report->oldrank);
    mLabNewRank->setText(report->newrank);
    mLabNewRank->object().setActive(report->newrank != report->oldrank);
    mLabTime->setText(DateTimeText(report->time));
    showReward(*report, won);
    return true;
}

void VortalWarEndWindow::showPlayers(const Report& report, bool won) {
    const VortalWarTeamInfo own = VortalWarManager::Instance->GetMineSeekTeam();
    const VortalWarTeamInfo other{{.name = report.name, .icon = report.icon, .jifen = report.otherjifen}};
    mTeam_Mine->SetInfo(&own, VortalWarTeamShowType::jifen);
    mTeam_Other->SetInfo(&other, VortalWarTeamShowType::jifen);
    mLabScore->setText(engine::join(report.wincount, ":", Vortal::battlesOfChallenge - report.wincount));

    const auto mark = [](Sprite& plate, const char* sprite, Node* word) {
        plate.setSprite(sprite);
        engine::ui::setParent(word, &plate.object());
        word->setLocalPosition({0, 3, 0});
    };
    mark(won ? *mSprResult_Mine : *mSprResult_Other, "hyqc-icon1", mTrWinWord);
    mark(won ? *mSprResult_Other : *mSprResult_Mine, "hyqc-icon2", mTrFailWord);
}

void VortalWarEndWindow::showPoints(const Report& report) {
    const bool gained = report.addjifen >= 0;
    mLabNowJiFen->setText(pointsBefore(report));
    mLabAddJiFen->setText(engine::join(gained ? "+" : "", report.addjifen));
    mLabAddJiFen->setColor(gained ? gainColor : lossColor);
}

void VortalWarEndWindow::showBands(const Report& report) {
    constexpr int pointsToNext = 410252, highestBand = 410254;
    const VortalWarRankData* before = VortalWarManager::GetVortalWarRankData(pointsBefore(report));
    const VortalWarRankData* after = VortalWarManager::GetVortalWarRankData(report.jifen);
    const auto show = [](Sprite& emblem, Label& name, const VortalWarRankData* band) {
        emblem.object().setActive(band);
        emblem.setSprite(band ? band->icon : "");
        name.setText(LanguageManager::GetLanguage(band ? band->name : 0));
    };
    show(*mSprOldDuanwei, *mLabOldDuanwei, before);
    show(*mSprNewDuanwei, *mLabNewDuanwei, after == before ? nullptr : after);
    mLabChaJu->object().setActive(after && after == before);
    const VortalWarRankData* next = VortalWarManager::GetNextRank(after);
    mLabChaJu->setText(next ? LanguageManager::GetLanguage(pointsToNext, LanguageManager::GetLanguage(next->name),
                                                           next->min - report.jifen)
                            : LanguageManager::GetLanguage(highestBand));
}

void VortalWarEndWindow::showReward(const Report& report, bool won) {
    const VortalWarRankData* band = VortalWarManager::GetVortalWarRankData(pointsBefore(report));
    const RewardPtr reward = band ? RewardInfo::NewRewardInfo(won ? band->winReward : band->loseReward) : nullptr;
    mReward->Show(reward ? reward->GetAwardItemList() : std::vector<IconPtr>());
}

void VortalWarEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (!showNextReport()) Close();
}

void VortalWarEndWindow::OnClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
