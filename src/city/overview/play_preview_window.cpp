/*
 * Lists the modes of play from the config table, each with its rewards, its description and what
 * opens it. The window hands the rows to the scroll view, and each cell fills itself from its row
 * in OnShow. GetRequirement gives the condition in words and GetActive tests it; both look at the
 * level first and then at the row's id, so a new kind of condition has to be added to both. The
 * window also fires an event with true when it opens and false when it closes.
 */
#include "city/overview/play_preview_window.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "doors/arena.h"
#include "doors/city.h"
#include "doors/kingdom.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayCellUI)
DEFINE_VIEW(PlayPreviewWindow)

// ---- what opens a mode

namespace {

// The rows with a condition of their own.
enum PlayCell {
    // These are ids of rows in the table, so they must change together with it.
    byCampaign = 7,
    byBonds = 20,
    byKingdomLevel = 23,
    byKingdomMoney = 24,
    vortalWar = 27,
    peakTournament = 28
};

// Seconds or whatever unit the two clocks share; below zero the opening time has passed.
std::int64_t contestOpensIn(const PlayCellData& mode) {
    return (mode.id == vortalWar ? Door::VortalWarOpenTime() : Door::PeakOpenTime()) - GameTime::CurrentTime();
}

}  // namespace

std::string GetRequirement(const PlayCellData& mode) {
    using LanguageManager::GetLanguage;
    constexpr int needsLevel = 64802, opensIn = 410526, isOpen = 410399;
    // A level above 0 settles it, and the row's id is then not looked at. GetActive keeps the same
    // order.
    if (mode.needLevel > 0) return GetLanguage(needsLevel, mode.needLevel);
    switch (mode.id) {
        case byBonds:
        case byKingdomLevel:
        case byKingdomMoney: return GetLanguage(mode.openLid, mode.param);
        case vortalWar:
        case peakTournament:
            return GetActive(mode) ? GetLanguage(isOpen)
                                   : GetLanguage(opensIn, GameUtils::GetShopTime(contestOpensIn(mode)));
        // The campaign row comes here too: its text takes no number, though GetActive compares its
        // param.
        default: return GetLanguage(mode.openLid);
    }
}

bool GetActive(const PlayCellData& mode) {
    const TeamManager& team = *TeamManager::Instance;
    if (mode.needLevel > 0) return team.Level() >= mode.needLevel;
    switch (mode.id) {
        case byCampaign: return team.GetTeamAttribute(AttributeName::adventure_level) >= mode.param;
        case byBonds: return team.RaisedFateCount() >= mode.param;
        case byKingdomLevel: return Door::KingdomLevel() >= mode.param;
        case byKingdomMoney: return Door::KingdomMoney() >= mode.param;
        case vortalWar:
        // At exactly 0 it still counts as closed.
        case peakTournament: return contestOpensIn(mode) < 0;
        // A row with neither a level nor a case here never counts as opened, so its cell keeps the
        // lock.
        default: return false;
    }
}

// ---- its cell

void PlayCellUI::OnInit() {
    // Taken before anything is moved. Later shifts start from these places, not from the current
    // ones, so showing one cell many times doesn't add them up.
    posRequirementL = trRequirement->localPosition();
    posRequirementR = labRequirement->object().localPosition();
    posTipL = trTip->localPosition();
    posTipR = labTips->object().localPosition();
}

void PlayCellUI::OnShow(const PlayCellData* const& mode) {
    ShowRewards(mode->rewardID);
    labTitle->setText(LanguageManager::GetLanguage(mode->nameLid));
    labRequirement->setText(GetRequirement(*mode));
    labTips->setText(LanguageManager::GetLanguage(mode->desLid));
    openedTrans->setActive(GetActive(*mode));
    trRequirement->setActive(!GetActive(*mode));
    // Comes last because it measures the texts set above.
    RefreshTextPosition();
}

void PlayCellUI::ShowRewards(int reward) {
    std::vector<IconPtr> kinds;
    // An unknown reward leaves the list empty, and the grid is still refreshed with it.
    if (const RewardPtr info = RewardInfo::NewRewardInfo(reward)) {
        kinds = info->GetAwardItemList(0);
        for (const ItemInfoPtr& rune : info->GetRunes()) kinds.push_back(rune);
    }
    if (IUIResHolder* holder = GameUtils::GetUIHolder(this))
        GameUtils::RefreshFinalItemBetterScroll(*holder, rewardContent, kinds, cells, 0.8f);
}

// Both texts grow upward from the foot of the cell.
void PlayCellUI::RefreshTextPosition() {
    constexpr int fontsize = 18, spacingY = 3;
    // A height of 22 gives no extra line, 40 gives one and 58 gives two.
    const auto extraLines = [](const Label& label) { return (label.height() - spacingY - 1) / fontsize - 1; };
    const Vec3 tipLift(0, extraLines(*labTips) * (fontsize + spacingY), 0);
    // The requirement stands above the tip and so rises by both. If each text is 40 high, the tip
    // goes up 21 and the requirement 42.
    const Vec3 requirementLift = tipLift + Vec3(0, extraLines(*labRequirement) * (fontsize + spacingY), 0);
    trTip->setLocalPosition(posTipL + tipLift);
    labTips->object().setLocalPosition(posTipR + tipLift);
    trRequirement->setLocalPosition(posRequirementL + requirementLift);
    labRequirement->object().setLocalPosition(posRequirementR + requirementLift);
}

// ---- the window

void Door::OpenPlayPreview() { UIManager::Instance()->OpenWindow<PlayPreviewWindow>(true); }

void PlayPreviewWindow::OnInitWindow() { Door::QueryArenaTime(); }

void PlayPreviewWindow::OnOpenWindow() {
    std::vector<const PlayCellData*> modes;
    // Pointers go to the list, not copies, so the rows must stay in place while it uses them.
    for (const PlayCellData& mode : LoaderManager::Instance->GetAllConfigData<PlayCellData>()) modes.push_back(&mode);
    playScroll->ShowList(modes);
    EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, true);
}

void PlayPreviewWindow::OnClickCloseBtn() { UIManager::Instance()->CloseWindow(this, true); }

}  // namespace game
