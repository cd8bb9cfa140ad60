#include "modes/vortal/vortal_war_seek_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "engine/ui/unseen.h"
#include "model/rows.h"
#include "modes/vortal/vortal_war_array_window.h"
#include "modes/vortal/vortal_war_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contest_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

VortalWarManager& vortalWar() { return *VortalWarManager::Instance; }

// Says so, while a challenge runs.
bool isStillFighting() {
    constexpr int stillFighting = 81;
    const VortalWarTeamInfo* opponent = vortalWar().NowInBattleTeam();
    if (opponent) GameNotice::ShowNotcie(stillFighting, engine::literal(opponent->name));
    return opponent;
}

void arrangeVortalTeams(bool isDef, std::function<void()> saved = {}) {
    UIManager::Instance()->OpenWindowByParam<VortalWarArrayWindow>({isDef, std::move(saved)});
}

std::string vortalRefreshCaption() {
    constexpr int setFormation = 187, freeRefreshes = 70, refresh = 86;
    const GameParamData& limits = GameParamData::Instance;
    const VortalWarManager& war = vortalWar();
    if (!war.CheckFormationIsFull(true)) return LanguageManager::GetLanguage(setFormation);
    if (war.SeekFreeCount > 0)
        return LanguageManager::GetLanguage(freeRefreshes, war.SeekFreeCount, limits.vortalwarfreecount);
    return GameUtils::WithNote(LanguageManager::GetLanguage(refresh), limits.vortalwarcostcount - war.SeekUseZSCount,
                               "/", limits.vortalwarcostcount);
}

}  // namespace

DEFINE_VIEW(VortalWarSeekPage)

void VortalWarSeekPage::OnInitPage() {
    PlaceX(mTrLeft, Vortal::leftHidden);
    PlaceX(mTrRight, Vortal::rightHidden);
    Vortal::InitBattleTypes(*mChoice, [this](int) { showChosenTeam(); });
    for (const auto& cell : mListVortalTeamUI) cell->actionClick = [this](std::int64_t id) { onClickOpponent(id); };
}

void VortalWarSeekPage::OnRegisterEvent() {
    VortalWarManager& war = vortalWar();
    whileOpen += war.actionQuerySeek.add([this] { showRound(); });
    whileOpen += war.actionSendRefreshSeek.add([this] {
        choose(0);
        stopRoutines();
        start(shuffle());
    });
    whileOpen += war.actionOtherArraySeek.add([this](std::int64_t id) {
        if (id == asked_) choose(id);
    });
    whileOpen += war.actionRefreshBattle.add([this, &war] { choose(war.NowInBattleTeam()->id); });
    whileOpen += war.actionBattleEnd.add([this] { showChosen(); });
    for (auto* change : {&war.actionRefreshSeekAuto, &war.actionChangeBuyCount, &war.actionFormationChange})
        whileOpen += change->add([this] { showCounters(); });
}

void VortalWarSeekPage::OnOpenPage() {
    setShuffling(false);
    vortalWar().VortalSeekQuery();
    vortalWar().VortalFormationQuery();
}

void VortalWarSeekPage::OnUpdate() {
    mGamHistory->ShowTimeLeft();
    renewal_.Show(mLabChongZhi, vortalWar().seekRefreshtimer, [] { vortalWar().VortalSeekQuery(); });
}

void VortalWarSeekPage::OnClosePage() {
    stopRoutines();
    SlideX(mTrLeft, Vortal::leftHidden);
    SlideX(mTrRight, Vortal::rightHidden);
}

// ---- the left panel

void VortalWarSeekPage::showRound() {
    showStanding();
    showOpponents();
    showCounters();
    showStreak();
    SlideX(mTrLeft, 0);
    const VortalWarTeamInfo* fought = vortalWar().NowInBattleTeam();
    const VortalWarTeamInfo* shown = fought ? fought : vortalWar().GetSeekTeam(mNowID);
    choose(shown ? shown->id : 0);
    if (shown) ask(shown->id);
}

void VortalWarSeekPage::showStanding() {
    Vortal::ShowBand(mSprDuanWei_Mine, nullptr, vortalWar().SeekJiFen);
    mLabJiFen_Mine->setText(vortalWar().SeekJiFen);
    mLabRank_Mine->setText(vortalWar().SeekRank);
}

void VortalWarSeekPage::showOpponents() {
    const std::vector<VortalWarTeamInfo>& offered = vortalWar().ListSeekTeam();
    for (std::size_t i = 0; i < mListVortalTeamUI.size(); ++i)
        mListVortalTeamUI[i]->SetInfo(i < offered.size() ? &offered[i] : nullptr, VortalWarTeamShowType::none);
}

void VortalWarSeekPage::showCounters() {
    constexpr int challengesLeft = 85;
    const GameParamData& limits = GameParamData::Instance;
    const VortalWarManager& war = vortalWar();
    const bool defended = war.CheckFormationIsFull(true);
    mLabCiShu->setText(LanguageManager::GetLanguage(challengesLeft, war.SeekCount, limits.vortalwarcount));
    mSprDuiHao->setActive(war.SeekIsAuto);
    mTrAuto->setActive(defended);
    mTrBuy->setActive(defended);
    mTrNewOpponents->setActive(defended);
    mTraRefresh->setActive(defended && war.SeekFreeCount < 1);
    mLabRefreshZuanShi->setText(limits.vortalwarrefreshcost);
    mLabRefresh->setText(vortalRefreshCaption());
}

void VortalWarSeekPage::showStreak() {
    constexpr int winStreak = 410256, longestStreak = 10;
    const int streak = vortalWar().LianShengCount;
    mLabLianSheng->setText(LanguageManager::GetLanguage(winStreak, streak));
    if (const auto* bonus = row<VortalWarScoreData>(std::clamp(streak, 1, longestStreak))) {
        const int tenths = (bonus->extra + 100 + 5) / 10;
        mLabXiShu->setText(engine::join(tenths / 10, ".", tenths % 10));
    }
}

engine::Routine VortalWarSeekPage::shuffle() {
    constexpr int searching = 410234, steps = 15, mostDots = 5;
    setShuffling(true);
    for (std::size_t step = 1; step <= steps; ++step) {
        mLabRefreshing->setText(LanguageManager::GetLanguage(searching) +
                                std::string((step + 1) % (mostDots + 1), '.'));
        for (const auto& cell : mListVortalTeamUI) cell->ChangeIconName();
        co_await engine::Seconds{0.1f};
    }
    setShuffling(false);
    engine::ui::standsForAnother(*mTraRefreshBtn);  // who taps on hasn't seen them yet
    showOpponents();
    showCounters();
}

void VortalWarSeekPage::setShuffling(bool shuffling) {
    shuffling_ = shuffling;
    mTraRefreshBtn->setActive(!shuffling);
    mLabRefreshing->object().setActive(shuffling);
}

// ---- the chosen opponent

void VortalWarSeekPage::onClickOpponent(std::int64_t id) {
    if (id == 0) return;
    if (id == mNowID) return choose(0);
    const VortalWarTeamInfo* fought = vortalWar().NowInBattleTeam();
    if ((fought && fought->id == id) || !isStillFighting()) ask(id);
}

void VortalWarSeekPage::ask(std::int64_t id) {
    asked_ = id;
    vortalWar().VortalSeekOtherArray(id);
}

void VortalWarSeekPage::choose(std::int64_t id) {
    if (id != mNowID) mChoice->Select(vortal_1v1);
    mNowID = asked_ = id;
    mTraSelect->setActive(id != 0);
    for (const auto& cell : mListVortalTeamUI)
        if (id != 0 && cell->partnerID == id) mTraSelect->setLocalPosition(cell->object().localPosition());
    showChosen();
    SlideX(mTrRight, id != 0 ? 0 : Vortal::rightHidden);
}

void VortalWarSeekPage::showChosen() {
    const VortalWarTeamInfo* opponent = vortalWar().GetSeekTeam(mNowID);
    if (!opponent) return;
    const bool fighting = opponent->isInCombat == 1;
    Vortal::ShowBand(mSprDuanWei_Other, nullptr, opponent->jifen);
    mLabJiFen_Other->setText(opponent->jifen);
    mLabName_Other->setText(engine::literal(opponent->name));
    mSprBJ->setWidth(fighting ? 531 : 483);
    PlaceX(&mSprDuanWei_Other->object(), fighting ? -247.6f : -218.8f);
    PlaceX(&mLabName_Other->object(), fighting ? -544.6f : -497.6f);
    mGamHistory->object().setActive(fighting);
    mGamArray->setActive(!fighting);
    fighting ? mGamHistory->Show(*opponent) : showChosenTeam();
}

void VortalWarSeekPage::showChosenTeam() {
    if (const VortalWarTeamInfo* opponent = vortalWar().GetSeekTeam(mNowID))
        mTeam->Show(Vortal::TeamOfType(opponent->FormationList_other, mChoice->Selected()), opponent->id);
}

// ---- buttons

void VortalWarSeekPage::OnClickDefence() {
    GameUtils::PlaySound("click");
    if (!isStillFighting()) arrangeVortalTeams(true);
}

void VortalWarSeekPage::OnClickChallenge() {
    constexpr int noChallengesLeft = 3034;
    GameUtils::PlaySound("click");
    if (mNowID == 0) return;  // the panel is sliding out
    if (vortalWar().SeekCount < 1) return GameNotice::ShowNotcie(noChallengesLeft);
    arrangeVortalTeams(false, [opponent = *mNowID] { vortalWar().VortalSeekCombat(opponent); });
}

void VortalWarSeekPage::OnClickRefresh() {
    constexpr int noRefreshesLeft = 3019;
    GameUtils::PlaySound("click");
    if (shuffling_ || isStillFighting()) return;
    if (vortalWar().SeekUseZSCount >= GameParamData::Instance.vortalwarcostcount)
        return GameNotice::ShowNotcie(noRefreshesLeft);
    if (vortalWar().SeekFreeCount < 1 && TeamManager::Instance->Money() < GameParamData::Instance.vortalwarrefreshcost)
        return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    if (vortalWar().CheckFormationIsFull(true)) return vortalWar().VortalSeekRefresh();
    arrangeVortalTeams(true, [] { vortalWar().VortalSeekRefresh(); });
}

void VortalWarSeekPage::OnClickAuto() {
    constexpr int formationsNeedHeroes = 83, defence = 410250;
    GameUtils::PlaySound("click");
    if (isStillFighting()) return;
    if (vortalWar().CheckFormationIsFull(true)) return vortalWar().VortalSeekAuto();
    GameNotice::ShowNotcie(formationsNeedHeroes, LanguageManager::GetLanguage(defence));
}

void VortalWarSeekPage::OnClickBuy() {
    constexpr int buyChallenge = 84, noPurchasesLeft = 85;
    GameUtils::PlaySound("click");
    if (vortalWar().CanBuyCount < 1) return GameNotice::ShowNotcie(noPurchasesLeft);
    const int price = GameParamData::Instance.vortalbuyneedzs;
    const auto buy = [price] {
        if (TeamManager::Instance->Money() < price) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
        vortalWar().BuySeekCount();
    };
    GameNotice::ShowConfrimWindow(buyChallenge, buy, {},
                                  {std::to_string(price), std::to_string(vortalWar().CanBuyCount)});
}

}  // namespace game
