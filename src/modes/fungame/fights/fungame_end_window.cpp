#include "modes/fungame/fights/fungame_end_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "core/outside_links.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "model/item/item_info.h"
#include "modes/fungame/fungame_info.h"
#include "player/team_manager.h"
#include "start/outside/share_window.h"
#include "ui/change_colors.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameEndWindow)

static const FunCompetitionRankData* tierAfter(const FunCompetitionRankData& tier) {
    bool passed = false;
    for (const FunCompetitionRankData& one : LoaderManager::Instance->GetAllConfigData<FunCompetitionRankData>())
        if (std::exchange(passed, passed || &one == &tier)) return &one;
    return nullptr;
}

void FunGameEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);  // after a skipped fight the opponents stay below it
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void FunGameEndWindow::OnOpenWindow() {
    ShowOutcome(msg.win);
    for (const auto& ground : mListBJ) ground->setSprite(msg.win ? "js-zd1" : "js-zd2");
    GameUtils::PlaySound(msg.win ? "ui_mercenary_win" : "ui_mercenary_fail");
    showPlayers();
    mLabOldPoint->setText(msg.my_point - msg.add_point);
    mLabAddPoint->setText(engine::join(msg.add_point < 0 ? "" : "+", msg.add_point));
    mLabAddPoint->setColor(msg.add_point < 0 ? lossColor : gainColor);
    showTier();
    mLabOldRank->setText(msg.old_rank);
    mLabNewRank->setText(msg.new_rank);
    mLabTime->setText(DateTimeText(GameTime::CurrentTime()));

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& one : msg.reward)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one.config, one.num)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, mListItem, 1);
}

void FunGameEndWindow::showPlayers() {
    constexpr float ownSide = -305, otherSide = 298;
    const TeamManager& team = *TeamManager::Instance;
    PlaceX(mTrWinWord, msg.win ? ownSide : otherSide);
    PlaceX(mTrFailWord, msg.win ? otherSide : ownSide);
    mSprIcon1->setSprite(team.HeadIcon());
    mSprRare1->setSprite(team.HeadIconFrame());
    mLabName1->setText(engine::literal(team.name));
    mLabPoint1->setText(msg.my_point);
    ShowHead(mSprIcon2, mSprRare2, msg.icon);
    mLabName2->setText(engine::literal(msg.name));
    mLabPoint2->setText(msg.other_point);
}

void FunGameEndWindow::showTier() {
    using LanguageManager::GetLanguage;
    constexpr int missingText = 410252, highestText = 410254;
    const FunCompetitionRankData *before = LastFunGameTier(msg.my_point - msg.add_point),
                                 *now = LastFunGameTier(msg.my_point);
    if (!before) return;
    mSprRankIcon1->setSprite(before->icon);
    mLabRankName1->setText(GetLanguage(before->name));
    mSprRankIcon2->object().setActive(now != before);
    mSprRankIcon2->setSprite(now->icon);
    mLabRankName2->setText(GetLanguage(now->name));
    mLabLeast->object().setActive(now == before);
    const FunCompetitionRankData* next = tierAfter(*before);
    mLabLeast->setText(next ? GetLanguage(missingText, GetLanguage(next->name), next->min - msg.my_point)
                            : GetLanguage(highestText));
}

void FunGameEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (GetCurStageType() != StageType::CombatStage) return Close();
    TeamManager::Instance->ChangeStage(StageType::FunGameStage);
}

void FunGameEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>(
        {.combatId = msg.combatid, .mBattleType = int(BattleType::fungame)});
}

void FunGameEndWindow::ClickShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
