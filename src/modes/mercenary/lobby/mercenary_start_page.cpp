/*
 * Lets the player pick the difficulty of a normal run, then start, continue or sweep it. The
 * window's parameters bring a level and a callback; SetLevel narrows the level to what is open,
 * and Refresh redraws the page from mlevel and the team's values and reports the level back
 * through the callback. Refresh runs on opening, after a choice in the list and when a team
 * property that matters here changes. SetLevel draws nothing, so a Refresh has to follow it.
 */
#include "modes/mercenary/lobby/mercenary_start_page.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "model/rows.h"
#include "modes/mercenary/lobby/fates/fate_select_window.h"
#include "modes/mercenary/lobby/mercenary_drop_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/pool/mercenary_king_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryStartPage)

namespace {

constexpr float hardListClosed = -310;

int openDifficulty() { return TeamManager::Instance->MercenaryLevel(); }
int topDifficulty() { return std::min(openDifficulty() + 1, 7); }  // the list shows one that is still locked
// A season card adds one run, however high its value: a base of 3 becomes 4.
int weeklyRuns() { return GameParamData::Instance.dayMercenaryCount + (TeamManager::Instance->SeasonCard() > 0); }
// Never below zero: with 4 runs allowed and 5 counted, the result is 0 and not -1.
int runsLeftThisWeek() { return std::max(weeklyRuns() - TeamManager::Instance->MercenaryWeekLimit(), 0); }

}  // namespace

void MercenaryStartPage::OnInitPage() {
    SlidingPage::OnInitPage();
    start_.Init(mTrStart, mLabStart);
    PlaceY(trHard, hardListClosed);
    int entry = 0;
    // Each label's listener copies its own index into mine; a reference to entry would dangle once
    // this method returns.
    for (const auto& label : sprHards)
        engine::ui::TouchListener::of(label->object()).click = [this, mine = entry++](Node&) { OnChooseHard(mine); };
}

void MercenaryStartPage::OnSetPageParams(const WndParam& params) {
    // Without parameters the page keeps the level and the callback it already has.
    if (!params) return;
    callback = params.as<LobbyPageParams>().callback;
    SetLevel(params.as<LobbyPageParams>().level);
}

void MercenaryStartPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName name, int, int) { OnTeamPropertyChange(name); });
}

void MercenaryStartPage::OnOpenPage() {
    SlidingPage::OnOpenPage();
    SlideY(trHard, hardListClosed);
    Refresh();
}

void MercenaryStartPage::OnTeamPropertyChange(AttributeName name) {
    using enum AttributeName;
    // These are the properties that make the page redraw; changes of others are ignored.
    if (name == mercenary_level || name == mercenary_time || name == flag || name == mercenary_week_count ||
        name == mercenary_week_limit)
        Refresh();
}

void MercenaryStartPage::SetLevel(int difficulty) {
    // The floor of 2 is applied first and the open difficulty last, so the open one wins: with 4
    // open, 6 becomes 4 and 0 becomes 2, but with only 1 open the result is 1.
    if (difficulty != mlevel) mlevel = std::min(openDifficulty(), std::max(difficulty, 2));
}

// ---- what it shows

void MercenaryStartPage::Refresh() {
    constexpr int textRunsLeft = 410493, textNoneLeft = 410494;
    mLabLimitCount->setText(
        LanguageManager::GetLanguage(textRunsLeft, engine::join(runsLeftThisWeek(), "/", weeklyRuns())));
    mLabLimitCount2->setText(runsLeftThisWeek() < 1 ? LanguageManager::GetLanguage(textNoneLeft) : "");
    labHard->setText(LanguageManager::GetMercenaryHard(mlevel));
    refreshButtons();
    RefreshHardLab();
    TeamManager::Instance->CheckMercenaryNotice();
    // Comes last and passes the narrowed level, so the window's title agrees with the page even
    // when the level asked for was not open.
    if (callback) callback(mlevel);
}

void MercenaryStartPage::refreshButtons() {
    constexpr int textNeedsLevel = 410141;
    const auto* data = row<MercenaryData>(mlevel);
    const bool tooLow = data && data->needLevel > TeamManager::Instance->Level();
    // An empty text stands for no obstacle; otherwise the start button gets the team level that is
    // needed.
    start_.Show(tooLow ? LanguageManager::GetLanguage(textNeedsLevel, data->needLevel) : "");
    mTrKing->setActive(openDifficulty() > 1);
    mTrDrop->setActive(mlevel > 1);
    // Sweeping is offered from open difficulty 3 on and not during a run. With no runs left the
    // button stays visible but grey.
    mTrSweep->setActive(!IsRunUnderWay() && openDifficulty() > 2);
    GameUtils::setGrey(mTrSweep, runsLeftThisWeek() < 1);
    // The dot hints that a harder difficulty than the chosen one could be played now, so it needs
    // a run left, a sufficient team level and no run under way.
    mTrDot->setActive(!IsRunUnderWay() && !tooLow && openDifficulty() > mlevel && runsLeftThisWeek() > 0);
}

void MercenaryStartPage::RefreshHardLab() {
    constexpr Color locked = engine::rgb(0xbab9b7), chosen{}, other = engine::rgb(0x62bed2);
    for (int entry = 0; entry < int(sprHards.size()); ++entry) {
        Label& label = *sprHards[std::size_t(entry)];
        // Entries count down from the top. With 3 open the top is 4, so entries 0, 1 and 2 are 4,
        // 3 and 2, and 4 gets the locked colour.
        const int difficulty = topDifficulty() - entry;
        label.setColor(difficulty > openDifficulty() ? locked : difficulty == mlevel ? chosen : other);
        // Stops the naming at difficulty 2: with 3 open, entry 3 would be difficulty 1 and its
        // text is left alone.
        if (entry < openDifficulty()) label.setText(LanguageManager::GetMercenaryHard(difficulty));
    }
}

// ---- buttons

void MercenaryStartPage::OnClickHard() {
    GameUtils::PlaySound("page");
    // Compares with a tolerance of 1 because the position is a float that a slide has moved.
    const bool closed = std::abs(trHard->localPosition().y - hardListClosed) <= 1;
    // The list rises by 40 for each difficulty opened: to -170 with 3 open and to -50 with 6. With
    // 7 open the sum gives -10, and the min holds it at -50.
    SlideY(trHard, closed ? float(std::min(-50, -40 * (6 - openDifficulty()) - 50)) : hardListClosed);
}

void MercenaryStartPage::OnChooseHard(int entry) {
    constexpr int noticeLocked = 3012;
    GameUtils::PlaySound("ui_toggle");
    if (const int difficulty = topDifficulty() - entry; difficulty != mlevel) {
        // A locked entry leaves the list open so that another can be picked; choosing the current
        // difficulty just closes it.
        if (difficulty > openDifficulty()) return GameNotice::ShowNotcie(noticeLocked);
        SetLevel(difficulty);
        Refresh();
    }
    SlideY(trHard, hardListClosed);
}

void MercenaryStartPage::OnClickStart() {
    constexpr int bondsFromDifficulty = 3;
    GameUtils::PlaySound("click");
    MercenaryManager& run = *MercenaryManager::Instance;
    // A run under way is dealt with before the cooldown and level checks, which apply to new runs.
    // If its difficulty is not the chosen one, the player is asked first.
    if (IsRunUnderWay()) return run.mercenaryData->id == mlevel ? ContinueRun() : AskToContinueRun();
    if (!CheckRunCooldown() || !CheckRunLevel(mlevel)) return;
    // Stored once the checks have passed, so a refused start does not change the remembered
    // difficulty.
    if (mlevel >= 2) GameSetting::SetMercenaryDefaultLevel(mlevel);
    // This tests the difficulty open to the player, not the chosen one: with 3 open, a run on 2
    // also goes through the bond window. Below that the run starts with an empty list.
    if (openDifficulty() >= bondsFromDifficulty)
        UIManager::Instance()->OpenWindowByParam<FateSelectWindow>(mlevel);
    else
        run.StartMercenary(mlevel, {});
}

void MercenaryStartPage::OnClickSweep() {
    constexpr int noticeNoneLeft = 64;
    GameUtils::PlaySound("click");
    // The grey button still takes clicks, so the count is tested again here.
    if (runsLeftThisWeek() < 1) return GameNotice::ShowNotcie(noticeNoneLeft);
    MercenaryManager::Instance->SweepMercenary();
    GameNotice::HoldNoticesForAnswer();
}

void MercenaryStartPage::OnClickShowReward() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<MercenaryDropWindow>(mlevel);
}

void MercenaryStartPage::OnClickKing() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<MercenaryKingWindow>(mlevel, true);
}

}  // namespace game
