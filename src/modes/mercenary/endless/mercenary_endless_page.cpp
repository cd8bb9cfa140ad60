/*
 * Draws the endless score on two bars with reward boxes, and opens the steps that lead into a run.
 * RefreshEndless is the common redraw, reached from opening, from property changes and from query
 * answers. After a run it hands over to a short sequence: the points gained float up, then
 * OnUpdate moves the bars frame by frame, then RefreshEndless draws the true state. While motion_
 * is not None, other refreshes are ignored, so whatever ends the sequence must reset it through
 * endMotion.
 */
#include "modes/mercenary/endless/mercenary_endless_page.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "model/rows.h"
#include "modes/mercenary/endless/endless_set_window.h"
#include "modes/mercenary/endless/mercenary_item_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEndlessPage)

namespace {

constexpr int textProtection = 3;

// The distance between the first and the last box, counted in steps: 11 rows give 10. The lower
// limit of 1 keeps the division below from dividing by zero when the table has one row or none.
int trackSteps() { return std::max(LoaderManager::Instance->GetConfigDataCount<MercenaryInfinityRewardData>() - 1, 1); }

// Places the bar at the last row whose needValue is met, not in proportion to the score. With 11
// rows and the row at index 4 reached, it returns 4 / 10 = 0.4. This relies on rows sorted by
// rising needValue. A score below the first row also gives 0, so the first box checks the score
// itself before it glows.
float barValueOfScore() {
    int place = 0, reached = 0;
    for (const auto& step : LoaderManager::Instance->GetAllConfigData<MercenaryInfinityRewardData>()) {
        if (step.needValue <= TeamManager::Instance->endless->EndlessSumScore()) reached = place;
        ++place;
    }
    return float(reached) / float(trackSteps());
}

}  // namespace

void MercenaryEndlessPage::OnInitPage() {
    SlidingPage::OnInitPage();
    start_.Init(mTrStart, mLabStart);
    // The label's height in the layout, kept because the rise moves the label and each new one has
    // to start from here.
    pointsY_ = mLabAnimChallengePoint->object().localPosition().y;
    endMotion();
}

void MercenaryEndlessPage::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.endless->actionQueryMercenary.add([this] { RefreshEndless(); });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        using enum AttributeName;
        constexpr std::array shown{
            flag,          mercenary_week_count, mercenary_endless_level, endless_flag, endless_max_score,
            endless_score, endless_money_flag};
        // Other properties don't affect what is drawn here, so their changes are skipped.
        if (std::ranges::count(shown, name) > 0) RefreshEndless();
    });
}

void MercenaryEndlessPage::OnUnRegisterEvent() {
    // Stops a sequence cut short by closing; otherwise motion_ would still block RefreshEndless at
    // the next opening.
    endMotion();
    for (const auto& box : mListEndlessRewardUI)
        if (box) box->CloseEffect();
    for (const auto& box : mListEndlessRewardUI2)
        if (box) box->CloseEffect();
}

void MercenaryEndlessPage::OnOpenPage() {
    SlidingPage::OnOpenPage();
    if (TeamManager::Instance->MercenaryTime() == 0) TeamManager::Instance->endless->QueryMercenary();
    RefreshEndless();
}

void MercenaryEndlessPage::OnUpdate() {
    start_.Update();
    if (motion_ == Motion::Bars) SliderMoveAnim();
    constexpr int textRefresh = 410606;
    EndlessState& endless = *TeamManager::Instance->endless;
    if (Session::isUpdateFrame)
        renewal_.Show(
            mLabEndlessTime, endless.EndLessTime, [&endless] { endless.QueryMercenary(); },
            LanguageManager::GetLanguage(textRefresh));
}

void MercenaryEndlessPage::RefreshEndless() {
    constexpr int textNeedsBonds = 410095, textBest = 410607;
    if (IsAnimating()) return;  // its end refreshes
    TeamManager& team = *TeamManager::Instance;
    // An empty text means that enough bonds are raised and nothing stands in the way.
    start_.Show(team.RaisedFateCount() < bondsForEndless ? LanguageManager::GetLanguage(textNeedsBonds) : "");
    mLabEndlessMaxLevel->setText(engine::join(LanguageManager::GetLanguage(textBest), team.endless->EndlessMaxScore()));
    PlaceX(mTrScoreTip, float(mLabEndlessMaxLevel->width() + 30));
    mTrNew->setActive(team.Level() <= GameParamData::Instance.infinityProtectLevel);
    mLabNew->setText(LanguageManager::GetLanguage(textProtection));
    refreshTracks();
    // The flag is cleared as it is read, so the sequence plays once per return. It must come after
    // refreshTracks, which sets the bars to the new score; showReturnFromRun then puts them back
    // to the value before the run.
    if (std::exchange(MercenaryManager::Instance->isComeBack, false)) showReturnFromRun();
    team.CheckMercenaryNotice();
}

// ---- the tracks

void MercenaryEndlessPage::refreshTracks() {
    const bool hasCard = TeamManager::Instance->HasTeamFlag(TeamFlag::buyMercenaryCard);
    mLabNowScore->setText(TeamManager::Instance->endless->EndlessSumScore());
    mSliEndlessReward2->object().setActive(hasCard);
    mSprBuy->setSprite(hasCard ? "ybzl-wl-yz3" : "ybzl-wl-yz2");
    // Forgets the last box, so that showBars redraws all of them even if the bar hasn't moved, as
    // after a claim or a purchase of the card.
    lastLitBox_ = -1;
    showBars(barValueOfScore());
}

// A box lights up when its bar has arrived.
void MercenaryEndlessPage::showBars(float value) {
    mSliEndlessReward->setValue(value);
    mSliEndlessReward2->setValue(value);
    // Turns the bar's value back into a box index: 0.4 over 10 steps gives 4, so boxes 0 to 4 are
    // lit. The small addition makes up for float rounding, since a product of 2.9999 would
    // otherwise be cut to 2.
    const int last = int(value * float(trackSteps()) + 0.001f);
    // The bars move in each frame, but the boxes are redrawn just when the index changes.
    if (std::exchange(lastLitBox_, last) == last) return;
    for (const auto* track : {&mListEndlessRewardUI, &mListEndlessRewardUI2})
        for (std::size_t i = 0; i < track->size(); ++i) (*track)[i]->Refresh(int(i) <= last);
}

void MercenaryEndlessPage::showReturnFromRun() {
    constexpr float rise = 22, seconds = 1;
    const MercenaryManager& run = *MercenaryManager::Instance;
    motion_ = Motion::Points;
    showBars(run.preVal);
    Label& points = *mLabAnimChallengePoint;
    points.setText(engine::join("+", run.lastChallengePoint));
    points.object().setActive(true);
    // Fading and rising run side by side for one second. The callback that starts the bars hangs
    // on the rise alone, so it runs once.
    curves_.StartCurve(Ease::Type::QuadIn, 1.0f, 0.0f, seconds, [&points](float alpha) { points.setAlpha(alpha); });
    curves_.StartCurve(
        Ease::Type::Linear, pointsY_, pointsY_ + rise, seconds, [&points](float y) { PlaceY(&points.object(), y); },
        [this] {
            mLabAnimChallengePoint->object().setActive(false);
            motion_ = Motion::Bars;
        });
}

void MercenaryEndlessPage::SliderMoveAnim() {
    // A step per frame and not per second: a whole bar takes about 167 frames, however long those
    // last.
    constexpr float perFrame = 0.006f;
    const float value = mSliEndlessReward->value() + perFrame;
    // The target is capped at 1, the full bar, so that a larger tarVal can't keep the motion going
    // for ever.
    if (value < std::min(MercenaryManager::Instance->tarVal, 1.0f)) return showBars(value);
    // This has to come before the refresh, which returns at once while a motion is under way.
    endMotion();
    RefreshEndless();
}

void MercenaryEndlessPage::endMotion() {
    motion_ = Motion::None;
    curves_.StopAll();
    engine::ui::setActive(engine::ui::nodeOf(mLabAnimChallengePoint), false);
}

// ---- buttons

void MercenaryEndlessPage::OnClickStart() {
    constexpr int noticeNeedsBonds = 3295;
    GameUtils::PlaySound("click");
    // A run under way comes before all other checks: an endless one is continued directly, one of
    // another kind asks first.
    if (IsRunUnderWay()) return MercenaryManager::Instance->IsEndless ? ContinueRun() : AskToContinueRun();
    if (!CheckRunCooldown()) return;
    if (const int bonds = TeamManager::Instance->RaisedFateCount(); bonds < bondsForEndless)
        return GameNotice::ShowNotcie(noticeNeedsBonds, engine::join(bonds, "/", bondsForEndless));
    // The run doesn't start here yet; the item window sends the start after the player's choices.
    if (CheckRunLevel(endlessDifficulty)) UIManager::Instance()->OpenWindow<MercenaryItemWindow>();
}

void MercenaryEndlessPage::OnClickProtectLevel() {
    constexpr int explanation = 4;
    GameUtils::PlaySound("click");
    const GameParamData& rules = GameParamData::Instance;
    UIManager::Instance()
        ->OpenWindowByParam<TipsWindow>({.ShowBtn = true})
        ->ShowTips(LanguageManager::GetLanguage(textProtection),
                   LanguageManager::GetLanguage(explanation, rules.infinityProtectLevel, rules.infinityProtectParam));
}

void MercenaryEndlessPage::OnClickScoreTip() {
    constexpr int title = 410754, explanation = 410755;
    ShowHelp(LanguageManager::GetLanguage(title), LanguageManager::GetLanguage(explanation, 1));
}

void MercenaryEndlessPage::OnClickKing() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<EndlessSetWindow>();
}

}  // namespace game
