#include "modes/seasonal/winter/christmas_match_page.h"

#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/text_format.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/seasonal/event_fights.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "player/team_manager.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "ui/main_caption.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int cancelSearchText = 11, readyText = 410147;

void chooseWinterFormation() { OpenEventFormation(BattleType::christmas, saveFormationText); }

}  // namespace

DEFINE_VIEW(ChristmasMatchPage)

void ChristmasMatchPage::OnInitPage() { PlaceX(mTrLeft, -900); }

void ChristmasMatchPage::OnRegisterEvent() {
    ChristmasManager& event = *ChristmasManager::Instance;
    for (engine::Action<>* change : {&event.actionLoadChristmas, &event.actionStageUpdate})
        whileOpen += change->add([this] { RefreshUI(); });
}

void ChristmasMatchPage::OnOpenPage() {
    RefreshUI();
    SlideX(mTrLeft, 0);
}

void ChristmasMatchPage::OnClosePage() { SlideX(mTrLeft, -960); }

void ChristmasMatchPage::RefreshUI() {
    const ChristmasManager& event = *ChristmasManager::Instance;
    mLabData1->setText(event.ChristmasCount);
    mLabData2->setText(event.ChristmasWinRate());
    mLabData3->setText(event.ChristmasHighWins);
    mLabData4->setText(event.ChristmasNowWins);

    const ChristmasState state = event.State();
    const bool idle = !event.IsMatching(), searching = state == ChristmasState::Match, paired = !idle && !searching;
    mTrDes->setActive(idle);
    mTrMatchBtn->setActive(idle);
    mTrWait->setActive(searching);
    mTrMatch->setActive(paired);
    mTrBk->setActive(!idle);
    mTrBtn->object().setActive(searching || state == ChristmasState::Ready);
    mTrBtn->setSprite(searching ? "anniu3" : "anniu4");
    mLabBtn->setText(LanguageManager::GetLanguage(searching ? cancelSearchText : readyText));
    ColorCaption(*mLabBtn, !searching);
    mSprTime->setSprite("");
    word_time = 0;
    if (idle) showDescription(state != ChristmasState::None);
    if (paired) showPlayers();
    showCoolDown();
}

void ChristmasMatchPage::showDescription(bool open) {
    using LanguageManager::GetLanguage;
    constexpr int timesText = 410183, todaysPointsText = 410184;
    const ChristmasManager& event = *ChristmasManager::Instance;
    GameUtils::setGrey(mTrMatchBtn, !open);
    mLabDes->setText(open ? GetLanguage(todaysPointsText, "")
                          : GetLanguage(timesText, event.period.Days(), "21:00 - 22:00"));
    const float captionAt = open ? -38 : 0, gap = 8;
    PlaceX(&mLabDes->object(), captionAt);
    PlaceX(&mLabDesPoint->object(), captionAt + mLabDes->printedSize().x / 2 + gap + float(mLabDesPoint->width()) / 2);
    mLabDesPoint->setText(
        open ? engine::join(event.ChristmasTodayPoint, "/", ChristmasParamData::Instance.christmasdayPoint) : "");
}

void ChristmasMatchPage::showPlayers() {
    const ChristmasManager& event = *ChristmasManager::Instance;
    const TeamManager& team = *TeamManager::Instance;
    const MatchPlayer own{team.name, team.Head(), event.ChristmasWinRate(), event.State() == ChristmasState::Already};
    mPlayer1->Show(&own);
    const auto& other = event.matchPlayer;
    if (!other) return mPlayer2->Show(nullptr);
    const MatchPlayer opponent{other->name, other->head, engine::literal(other->rate),
                               ChristmasState(other->state) == ChristmasState::Already};
    mPlayer2->Show(&opponent);
}

void ChristmasMatchPage::showCoolDown() {
    const ChristmasManager& event = *ChristmasManager::Instance;
    const bool waits = event.State() == ChristmasState::Wait && event.CombatCD() > 0;
    mLabCD->object().setActive(waits);
    if (waits) mLabCD->setText(Utils::GetNormalCDString(int(event.CombatCD())));
}

void ChristmasMatchPage::showSearch() {
    CircleSearchMark(*mTrWaitP, temp_angle);
    word_time += engine::clock().deltaTime();
    mLabWaitP->setText(std::string(1 + std::size_t(word_time) % 3, '.'));
}

void ChristmasMatchPage::OnUpdate() {
    const ChristmasManager& event = *ChristmasManager::Instance;
    const std::int64_t seconds = event.combatTime - GameTime::CurrentTime();
    const ChristmasState state = event.State();
    if (std::exchange(shown_, state) != state) RefreshUI();
    if (state == ChristmasState::Wait) showCoolDown();
    if (state == ChristmasState::Match) showSearch();
    if (state == ChristmasState::Ready && seconds > 0)
        mLabBtn->setText(
            engine::join(LanguageManager::GetLanguage(readyText), " ", std::min<std::int64_t>(seconds, 60)));
    if (state == ChristmasState::Already && seconds > 0) mSprTime->setSprite(engine::join("srms-ks", seconds));
}

void ChristmasMatchPage::OnClickMatch() {
    constexpr int notRunning = 3045, coolsDown = 3107;
    GameUtils::PlaySound("click");
    ChristmasManager& event = *ChristmasManager::Instance;
    if (event.State() != ChristmasState::Wait) return GameNotice::ShowNotcie(notRunning);
    if (event.CombatCD() > 0) return GameNotice::ShowNotcie(coolsDown, event.CombatCD());
    if (HasEventFormation()) return event.SendChristmasMatch(1);
    GameNotice::ShowConfrimWindow(noFormationQuestion, chooseWinterFormation);
}

void ChristmasMatchPage::OnClickBtn() {
    GameUtils::PlaySound("click");
    ChristmasManager& event = *ChristmasManager::Instance;
    if (event.State() == ChristmasState::Match) event.SendChristmasMatch(0);
    if (event.State() == ChristmasState::Ready) event.SendChristmasReady();
}

void ChristmasMatchPage::OnClickArray() {
    GameUtils::PlaySound("click");
    chooseWinterFormation();
}

}  // namespace game
