#include "modes/arena/competition/challenge_combat_page.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "formation/window/array_window.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/competition/challenge_match_window.h"
#include "modes/arena/competition/competition_formation.h"
#include "modes/arena/rules_texts.h"
#include "net/network_manager.h"
#include "schema/arena.wire.h"
#include "schema/tables/arena_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeCombatPage)

static constexpr int noticeMatchCoolingDown = 3242;

static std::string lobbyCaption(int text) { return "[F8E3C0]" + LanguageManager::GetLanguage(text) + "[-]"; }

void ChallengeCombatPage::OnRegisterEvent() {
    ArenaManager& arena = *ArenaManager::Instance;
    whileOpen += arena.actionQueryCompetition.add([this] {
        canClick = true;
        RefreshUI();
    });
    whileOpen += arena.actionCompetitionMatch.add([this, &arena] {
        canClick = true;
        if (arena.CompetitionState() != MatchStage::Searching) return;
        hasAsked_ = false;
        UIManager::Instance()->OpenWindow<ChallengeMatchWindow>();
    });
    RegisterEvent(GeneratorType::ReConnectEnd, [this] { hasAsked_ = false; });  // nobody has heard it
    whileOpen += GameSetting::actionChallengeCombatAutoChange.add([this](bool on) {
        mTrAuto->setActive(on);
        hasAsked_ = false;
    });
}

void ChallengeCombatPage::OnOpenPage() {
    ArenaManager& arena = *ArenaManager::Instance;
    UIManager& windows = *UIManager::Instance();
    if (arena.CompetitionState() == MatchStage::Matched && !windows.IsOpen<ChallengeMatchWindow>())
        windows.OpenWindow<ChallengeMatchWindow>();
    canClick = hasAsked_ = false;
    mTrAuto->setActive(GameSetting::ChallengeCombatAuto);
    if (arena.MsgCompetition) RefreshUI();
    arena.QueryCompetition();
}

void ChallengeCombatPage::OnUpdate() {
    if (!ArenaManager::Instance->MsgCompetition) return;
    showCountdowns();
    if (canClick && NetworkManager::Instance().KnowsPlayer() && GameSetting::ChallengeCombatAuto &&
        ArenaManager::Instance->CompetitionState() == MatchStage::Idle && !IsUnderWay<NFMsg::CompetitionMatchReq>() &&
        !UIManager::Instance()->IsOpen<ArrayWindow>())
        searchByItself();
}

// ---- the standing

void ChallengeCombatPage::RefreshUI() {
    constexpr int fightsLeft = 100000091;
    const NFMsg::QueryCompetitionAck& standing = *ArenaManager::Instance->MsgCompetition;
    mLabData1->setText(standing.rank < 1 ? "---" : std::to_string(standing.rank));
    mLabData2->setText(standing.point);
    mLabData3->setText(standing.combat_count);
    mLabData4->setText(standing.combat_count < 1 ? "---" : standing.combat_rate);
    mLabLeftCount->setText(engine::join(
        lobbyCaption(fightsLeft), std::max(0, CompetitionParamData::Instance.maxCount - standing.week_left_count)));
    showCountdowns();
}

void ChallengeCombatPage::showCountdowns() {
    constexpr int opensIn = 410539, closesIn = 410540, weekEndsIn = 100000092;
    const ArenaManager& arena = *ArenaManager::Instance;
    const NFMsg::QueryCompetitionAck& standing = *arena.MsgCompetition;
    const std::int64_t now = GameTime::CurrentTime();
    const bool early = now < standing.today_start_time, open = !early && now < standing.today_left_time;
    const std::int64_t opening = standing.today_start_time + (early ? 0 : GameTime::daySecond);
    ShowCountdown(mLabLeftTime, (open ? standing.today_left_time : opening) - now,
                  lobbyCaption(open ? closesIn : opensIn));
    week_.Show(
        mLabWeekTime, standing.week_reward_time, [] { ArenaManager::Instance->QueryCompetition(); },
        lobbyCaption(weekEndsIn));
    mLabCombatCD->object().setActive(ShowCountdown(mLabCombatCD, arena.CombatCD()));
}

// ---- the search

bool ChallengeCombatPage::search() {
    constexpr int closed = 3237;
    ArenaManager& arena = *ArenaManager::Instance;
    if (arena.CombatCD() > 0) {
        GameNotice::ShowNotcie(noticeMatchCoolingDown);
    } else if (!arena.CanInCompetition()) {
        GameNotice::ShowNotcie(closed);
    } else if (!HasCompetitionFormation()) {
        OpenCompetitionFormation(CompetitionArrayUse::BeforeSearch);
    } else {
        arena.CompetitionMatch(true);
        return true;
    }
    return false;
}

// It sits out the cool-down. Anything else that stops it switches it off.
void ChallengeCombatPage::searchByItself() {
    constexpr float betweenNotices = 5;
    if (ArenaManager::Instance->CombatCD() == 0) {
        const bool refused = std::exchange(hasAsked_, false);
        hasAsked_ = !refused && search();
        if (!hasAsked_) GameSetting::ChallengeCombatAuto = false;
    } else if (const double now = engine::clock().time(); now > nextShowNoticeTime) {
        nextShowNoticeTime = now + betweenNotices;
        GameNotice::ShowNotcie(noticeMatchCoolingDown);
    }
}

// ---- buttons

void ChallengeCombatPage::OnClickMatch() {
    GameUtils::PlaySound("click");
    if (canClick) search();
}

void ChallengeCombatPage::OnClickArray() {
    GameUtils::PlaySound("click");
    OpenCompetitionFormation(CompetitionArrayUse::Edit);
}

void ChallengeCombatPage::OnClickAutoBtn() {
    GameUtils::PlaySound("click");
    GameSetting::ChallengeCombatAuto = !GameSetting::ChallengeCombatAuto;
}

void ChallengeCombatPage::OnClickTip() {
    GameUtils::PlaySound("click");
    ShowCompetitionRules();
}

}  // namespace game
