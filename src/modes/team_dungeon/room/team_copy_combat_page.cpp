#include "modes/team_dungeon/room/team_copy_combat_page.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/session.h"
#include "doors/seasonal.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "formation/window/array_window.h"
#include "kit/dates.h"
#include "model/hero/model_info.h"
#include "modes/team_dungeon/forming/team_copy_chat_set_window.h"
#include "modes/team_dungeon/forming/team_copy_level_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int foughtText = 410365, allPassedNotice = 110;

void startDungeonFight(const FormationInfo& formation, int) {
    PlayerRequests& requests = *TeamManager::Instance->requests;
    requests.SendFormation(formation);
    requests.SendFormationIndex(FormationType::christmas, formation.index);
    if (TeamCopyManager::Instance->GetTeamCopyInfo()) TeamCopyManager::Instance->StartCombat(formation.index);
    UIManager::Instance()->CloseWindow<ArrayWindow>();
}

// The dungeon shares its kind of formation with the winter event.
void openDungeonFormation() {
    constexpr int challengeText = 52;
    ArrayWindow::Open({.formationType = FormationType::christmas,
                       .battleType = BattleType::teamcopy,
                       .challengeLanId = challengeText,
                       .callbackOK = startDungeonFight});
}

}  // namespace

DEFINE_VIEW(TeamCopyHitUI)
DEFINE_VIEW(TeamCopyCombatPage)

void ShowResult(ui::Label& label, TeamCopyResult result) {
    constexpr int notFoughtText = 410364, fightingText = 410378;
    const bool waits = result == TeamCopyResult::notFought;
    label.setText(LanguageManager::GetLanguage(waits                              ? notFoughtText
                                               : result == TeamCopyResult::fought ? foughtText
                                                                                  : fightingText));
    label.setColor(engine::rgb(waits ? 0xf0685a : 0x39e12f));
}

void TeamCopyHitUI::SetInfo(const TeamCopyHitInfo& member) {
    const bool own = member.ID == TeamManager::Instance->id;
    mSprIconFrame->setSprite(own ? "tdfb-scd2-2" : "tdfb-scd1-1");
    mSprbj->setSprite(own ? "tdfb-scd2" : "tdfb-scd1");
    ShowHead(mSprIcon, nullptr, member.Head);
    mLabName->setText(engine::literal(member.Name));
    if (member.Result != TeamCopyResult::fought) return ShowResult(*mLabPercent, member.Result);
    mLabPercent->setText(GetPercent(member.Percent) + "%");
    mLabPercent->setColor(engine::rgb(0xffffff));
}

// ---- its life

void TeamCopyCombatPage::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += TeamCopyManager::Instance->actionRefreshCombat.add([this] { RefreshUI(); });
    whileOpen += TeamCopyManager::Instance->actionLoadCombatAck.add([this] { RefreshUI(); });
}

void TeamCopyCombatPage::OnUnRegisterEvent() {
    if (mPreviewCtrl) mPreviewCtrl->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void TeamCopyCombatPage::OnOpenPage() {
    TeamCopyManager& teams = *TeamCopyManager::Instance;
    if (teams.TeamCopyID == 0 || !teams.asked.IsFresh(1))
        teams.QueryTeamCopy();
    else
        RefreshUI();
}

void TeamCopyCombatPage::OnClosePage() {
    for (const auto& row : mListTeamCopyHitUI) row->object().setActive(false);
}

void TeamCopyCombatPage::OnUpdate() {
    if (Session::isUpdateFrame) showTimeToReset();
}

// ---- what it shows

void TeamCopyCombatPage::showTimeToReset() {
    const TeamCopyInfo* dungeon = TeamCopyManager::Instance->GetTeamCopyInfo();
    mLabDayRefreshTime->setText(dungeon ? dungeon->TimeToReset() : "");
}

void TeamCopyCombatPage::RefreshUI() {
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo();
    mSliderHp->setValue(float(teams.NowLevelPercent) / wholeStrength);
    mLabHpPercent->setText(GetPercent(teams.NowLevelPercent) + "%");
    mLabTime->setText(dungeon ? DateText(Door::FestivalStart()) + " - " + DateText(Door::FestivalEventEnd()) : "");
    showTimeToReset();
    showButtons();
    if (dungeon) showDungeon(*dungeon);
}

void TeamCopyCombatPage::showButtons() {
    constexpr int startText = 260;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    mTraChange->setActive(teams.IsMaster());
    mSprReset->object().setActive(teams.IsMaster());
    mSprReset->setGrey(teams.IsPassAll());
    mSprBtn->setGrey(teams.IsHited() || teams.IsPassAll());
    mLabBtn->setText(LanguageManager::GetLanguage(teams.IsHited() ? foughtText : startText));
}

void TeamCopyCombatPage::showDungeon(const TeamCopyInfo& dungeon) {
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    mLabName->setText(dungeon.Name());
    mLabLevel->setText(engine::join(teams.NowMaxLevel, "/", dungeon.MaxLevel()));
    mLabMyMaxLevel->setText(dungeon.Progress);
    mTraPassed->setActive(dungeon.IsPassed());
    for (std::size_t i = 0; i < mListTeamCopyHitUI.size(); ++i) {
        mListTeamCopyHitUI[i]->object().setActive(i < teams.ListTeamCopyHitInfo.size());
        if (i < teams.ListTeamCopyHitInfo.size()) mListTeamCopyHitUI[i]->SetInfo(teams.ListTeamCopyHitInfo[i]);
    }
    if (const ModelPtr boss = ModelInfo::NewModelInfo(dungeon.ModelID()))
        mPreviewCtrl->PreviewActor(*boss, {.showWin = true});

    GameUtils::RefreshFinalItemUI(*this, mGridReward, dungeon.GetRewardItems(teams.NowMaxLevel), mListFinalItemUI,
                                  0.92f);
    mScrollReward->reset();
    mTraNoReward->setActive(dungeon.Progress >= teams.NowMaxLevel);

    const bool permanent = dungeon.IsAlwaysExist();  // it needs no room for dates
    mSprBJ->setHeight(permanent ? 540 : 478);
    PlaceY(mTraUpShow, permanent ? 58 : 0);
    mLabTime->object().setActive(!permanent);
}

// ---- the buttons

void TeamCopyCombatPage::ClickStartGame() {
    constexpr int foughtAlready = 106, fightAnyway = 125;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    GameUtils::PlaySound("click");
    if (teams.IsPassAll()) return GameNotice::ShowNotcie(allPassedNotice);
    if (teams.IsHited()) return GameNotice::ShowNotcie(foughtAlready);
    if (const TeamCopyHitInfo* fighter = teams.IsFightInTeam())
        GameNotice::ShowConfrimWindow(fightAnyway, openDungeonFormation, {}, {engine::literal(fighter->Name)});
    else
        openDungeonFormation();
}

void TeamCopyCombatPage::ClickQuitTeam() {
    constexpr int reallyQuit = 105;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(reallyQuit, [] { TeamCopyManager::Instance->QuitTeam(); });
}

void TeamCopyCombatPage::ClickResetCombat() {
    constexpr int reallyReset = 104;
    GameUtils::PlaySound("click");
    if (TeamCopyManager::Instance->IsPassAll()) return GameNotice::ShowNotcie(allPassedNotice);
    GameNotice::ShowConfrimWindow(reallyReset, [] { TeamCopyManager::Instance->TeamCopyReset(); });
}

void TeamCopyCombatPage::ClickChangeTeamCopy() {
    GameUtils::PlaySound("click");
    TeamCopyLevelWindow::Open(TeamCopyLevelWindow::Purpose::create);
}

void TeamCopyCombatPage::ClickHanHua() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<TeamCopyChatSetWindow>({.isChangeTeam = true});
}

}  // namespace game
