#include "modes/arena/ladder/arena_combat_page.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/text_format.h"
#include "engine/text/literal.h"
#include "engine/ui/unseen.h"
#include "formation/window/array_window.h"
#include "model/item/item_info.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/ladder/arena_challenge.h"
#include "modes/arena/rules_texts.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(ArenaTeamUI)
DEFINE_VIEW(ArenaCombatPage)

namespace {

constexpr float opponentsHidden = -869, defenceHidden = 950;
constexpr int paidRefreshesADay = 30, defenceKind = int(FormationType::arena_def_formation);

void showStreak(ui::Label* number, ui::Label* caption, int wins) {
    constexpr int streak = 84, noStreak = 114;
    number->setText(wins < 1 ? "" : std::to_string(wins));
    caption->setText(wins < 1 ? GetLanguage(noStreak) : GetLanguage(streak, ""));
}

void showWait(ui::Label* label, int seconds) {
    label->object().setActive(seconds > 0);
    if (seconds > 0) label->setText(Utils::GetNormalCDString(seconds));
}

int freeRefreshesLeft() {
    return GameParamData::Instance.arenaRefreshCount - TeamManager::Instance->ArenaRefreshCount();
}
int paidRefreshesLeft() { return std::max(0, paidRefreshesADay - TeamManager::Instance->ArenaMoneyRefreshCount()); }

}  // namespace

// ---- ArenaTeamUI

void ArenaTeamUI::SetArenaTeam(const NFMsg::MsgArenaTeam* team) {
    object().setActive(team != nullptr);
    if (!team) return;
    mArenaTeam = *team;
    mLabName->setText(engine::literal(team->name));
    mLabRank->setText(team->rank);
    mLabLevel->object().setActive(team->level >= 1);
    mLabLevel->setText(team->level);
    showStreak(mLabWin, mLabWin2, team->wincount);
    ShowHead(mSprIcon, mSprIconFrame, team->head);
}

void ArenaTeamUI::RefreshSelect(std::int64_t chosen) {
    mSprBk->setSprite(mArenaTeam.id == chosen ? "ybzl-phd2" : "ybzl-phd1");
}

void ArenaTeamUI::OnClickTeam() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickTeam) actionClickTeam(mArenaTeam);
}

// ---- the page's life

void ArenaCombatPage::OnInitPage() {
    PlaceX(mTrLeft, opponentsHidden);
    PlaceX(mTrRight, defenceHidden);
    for (const auto& cell : mListTeam)
        cell->actionClickTeam = [this](const NFMsg::MsgArenaTeam& team) {
            if (opponent_.id() == team.id) return;
            opponent_ = team.id;
            showOpponent();
        };
}

void ArenaCombatPage::OnRegisterEvent() {
    ArenaManager& arena = *ArenaManager::Instance;
    whileOpen += arena.actionArenaRefresh.add([this] { OnArenaRefresh(); });
    whileOpen += arena.actionArenaTeam.add([this] { OnArenaRefresh(); });
    whileOpen += arena.actionFormationAck.add([this](const NFMsg::QueryFormationAck& ack) { OnFormationAck(ack); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName name, int, int) { OnTeamPropertyChange(name); });
}

void ArenaCombatPage::OnOpenPage() {
    refresh = mbInCD = false;
    SlideX(mTrLeft, 0);
    if (!IsRecovery())
        for (const auto& cell : mListTeam) cell->SetArenaTeam(nullptr);
    mTogNotice->setQuietly(GameSetting::SkipArenaCombat);
    ArenaManager::Instance->QueryArenaReq();
}

void ArenaCombatPage::OnClosePage() {
    SlideX(mTrLeft, opponentsHidden);
    SlideX(mTrRight, defenceHidden);
}

void ArenaCombatPage::OnUpdate() {
    ArenaManager& arena = *ArenaManager::Instance;
    showWait(mLabChallengeCD, arena.ChallengeCD());
    showWait(mLabRefreshCd, arena.RefreshCD());
    if (arena.RefreshCD() == 0 && std::exchange(mbInCD, false)) arena.QueryArenaReq();
}

// ---- what the server tells

void ArenaCombatPage::OnArenaRefresh() {
    constexpr int refreshed = 3053, unranked = 54;
    const TeamManager& team = *TeamManager::Instance;
    if (std::exchange(refresh, false)) {
        GameNotice::ShowNotcie(refreshed);
        engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    }
    mLabRank->setText(team.ArenaRank() == 0 ? GetLanguage(unranked) : std::to_string(team.ArenaRank()));
    showStreak(mLabWinCount, mLabWinCount2, team.ArenaWincount());
    showFightsLeft();
    OnArenaTeam();
    OnRefreshCount();
}

void ArenaCombatPage::showFightsLeft() {
    constexpr int fightsLeft = 85;
    const int left = ArenaManager::Instance->DayLeftCount();
    mLabDayCount->setText(GetLanguage(fightsLeft, left, GameParamData::Instance.arenaDayCount));
    mLabChellage->object().setActive(left >= 1);
    mTrChellageItem->setActive(left < 1);
    if (const ItemInfoPtr ticket = left < 1 ? ItemInfo::NewItemInfo(arenaTicket, 1) : nullptr)
        mSprChellageItem->setSprite(ticket->Icon());
}

void ArenaCombatPage::OnArenaTeam() {
    const std::vector<NFMsg::MsgArenaTeam>& teams = ArenaManager::Instance->Teams();
    for (std::size_t i = 0; i < mListTeam.size(); ++i)
        mListTeam[i]->SetArenaTeam(i < teams.size() ? &teams[i] : nullptr);
    mTrNobody->setActive(teams.empty());
    opponent_.In(teams, &NFMsg::MsgArenaTeam::id);
    showOpponent();
}

const NFMsg::MsgArenaTeam* ArenaCombatPage::opponent() const {
    return opponent_.Find(ArenaManager::Instance->Teams(), &NFMsg::MsgArenaTeam::id);
}

// What the list knows at once, his heroes with the answer.
void ArenaCombatPage::showOpponent() {
    for (const auto& cell : mListTeam) cell->RefreshSelect(opponent_.id());
    const NFMsg::MsgArenaTeam* team = opponent();
    SlideX(mTrRight, team ? 0 : defenceHidden);
    if (!team) return;
    mLabOtherName->setText(engine::literal(team->name));
    mLabWinPoint->setText(ArenaManager::Instance->GetWinPoint(team->wincount));
    if (std::exchange(defender_, team->id) != team->id) mTeam->Show({}, team->id);
    ArenaManager::Instance->QueryFormationReq(team->id, defenceKind);
}

void ArenaCombatPage::OnFormationAck(const NFMsg::QueryFormationAck& ack) {
    if (ack.id == defender_ && ack.type == defenceKind) mTeam->Show(ack.partners, ack.id);
}

void ArenaCombatPage::OnTeamPropertyChange(AttributeName name) {
    if (name == AttributeName::arena_refresh_count || name == AttributeName::arena_money_count) OnRefreshCount();
    if (name == AttributeName::arena_daycount) showFightsLeft();
    if (name == AttributeName::arena_refresh_time) mbInCD = ArenaManager::Instance->RefreshCD() > 0;
}

void ArenaCombatPage::OnRefreshCount() {
    constexpr int freeOnes = 70, paidOnes = 86;
    const GameParamData& param = GameParamData::Instance;
    const int left = freeRefreshesLeft();
    mLabRefeshInfo->setText(left > 0 ? GetLanguage(freeOnes, left, param.arenaRefreshCount) : "");
    mSprRefeshIcon->object().setActive(left < 1);
    mLabMoneyCount->setText(engine::join(GetLanguage(paidOnes), "\n", paidRefreshesLeft(), "/", paidRefreshesADay));
    mLabRefreshCost->setText(param.arenaRefreshCost);
    GameUtils::setGrey(mTrRefresh, left < 1 && paidRefreshesLeft() < 1);
}

// ---- buttons

void ArenaCombatPage::OnClickRefresh() {
    constexpr int noneLeft = 3019;
    GameUtils::PlaySound("click");
    if (freeRefreshesLeft() < 1) {
        if (paidRefreshesLeft() < 1) return GameNotice::ShowNotcie(noneLeft);
        if (TeamManager::Instance->Money() < GameParamData::Instance.arenaRefreshCost)
            return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    }
    refresh = true;
    ArenaManager::Instance->SendArenaRefreshReq();
}

void ArenaCombatPage::OnClickChallenge() {
    GameUtils::PlaySound("click");
    if (!CheckArenaChallenge() || !opponent()) return;
    ChooseArenaAttack(
        [target = opponent_.id()](int index) { ArenaManager::Instance->SendArenaCombatReq(target, index); });
}

void ArenaCombatPage::OnClickDef() {
    constexpr int save = 95;
    GameUtils::PlaySound("click");
    const auto store = [](const FormationInfo& formation, int) {
        TeamManager::Instance->requests->SendFormation(formation);
    };
    const auto defendWith = [](const FormationInfo& formation) {
        TeamManager::Instance->requests->SendFormation(formation);
        TeamManager::Instance->requests->SendFormationIndex(FormationType::arena_def_formation, formation.index);
    };
    ArrayWindow::Open({.formationType = FormationType::arena_def_formation,
                       .battleType = BattleType::arena,
                       .challengeLanId = save,
                       .canSaveIndex = true,
                       .callbackOK = store,
                       .callbackSet = defendWith});
}

void ArenaCombatPage::OnClickDetails() {
    GameUtils::PlaySound("click");
    ShowArenaRules();
}

void ArenaCombatPage::OnShowBoardChange() {
    GameUtils::PlaySound("ui_toggle");
    GameSetting::SkipArenaCombat = mTogNotice->value();
}

}  // namespace game
