#include "modes/vortal/pages/vortal_war_record_page.h"

#include "engine/text/literal.h"
#include "kit/dates.h"
#include "modes/vortal/vortal_war_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VortalRecordSideUI)

void VortalRecordSideUI::SetInfo(int head, const std::string& name, int points, int oldRank, int newRank) {
    ShowHead(mSprIcon, mSprIconFrame, head);
    mLabName->setText(engine::literal(name));
    Vortal::ShowBand(mSprDuanWei, nullptr, points);
    mLabRankOld->setText(oldRank);
    mLabRankNew->setText(newRank);
    mLabRankNew->object().setActive(newRank != oldRank);
}

DEFINE_VIEW(VortalRecordItemUI)

void VortalRecordItemUI::OnShow(const VortalHistoryData& record) {
    const NFMsg::VortalHistroyRecord& past = record.history;
    mVortalWarTeamUI_mine->SetInfo(past.myicon, past.myname, past.myscore, past.myoldrank, past.mynowrank);
    mVortalWarTeamUI_other->SetInfo(past.othericon, past.othername, past.otherscore, past.otheroldrank,
                                    past.othernowrank);
    mLabTime->setText(DateTimeText(past.time));
    mTraWin->setActive(past.win == 1);
    mTraFalse->setActive(past.win == 0);
    mSprBJ->setSprite(page && page->IsChosen(record) ? "jjc-jld2" : "jjc-jld1");
}

void VortalRecordItemUI::ClickUI() {
    GameUtils::PlaySound("click");
    if (page) page->OnClickItemUI(Data());
}

DEFINE_VIEW(VortalWarRecordPage)

void VortalWarRecordPage::OnInitPage() {
    PlaceX(mTrLeft, Vortal::leftHidden);
    PlaceX(mTrRight, Vortal::rightHidden);
    mScroll_Left->WireCells<VortalRecordItemUI>([this](VortalRecordItemUI& cell) { cell.page = this; });
    Vortal::InitBattleTypes(*mChoice, [this](int) { showBattle(); });
}

void VortalWarRecordPage::OnRegisterEvent() {
    whileOpen += RankManager::Instance->actionQueryVortalWarHistory.add(
        [this](const VortalWarHistoryFullData& records) { RefreshInfo(records); });
    whileOpen += VortalWarManager::Instance->actionBattleEnd.add([] {
        if (VortalWarManager::Instance->IsChallengeComplete()) RankManager::Instance->QueryVortalHistory();
    });
}

void VortalWarRecordPage::OnOpenPage() { RankManager::Instance->QueryVortalHistory(); }

void VortalWarRecordPage::OnClosePage() {
    SlideX(mTrLeft, Vortal::leftHidden);
    SlideX(mTrRight, Vortal::rightHidden);
}

void VortalWarRecordPage::RefreshInfo(const VortalWarHistoryFullData& records) {
    mScroll_Left->ShowList(records.rankInfo);
    mTraNoRecord->setActive(records.rankInfo.empty());
    SlideX(mTrLeft, 0);
    const auto chosen = std::ranges::find(records.rankInfo, *chosenTime_,
                                          [](const VortalHistoryData& record) { return record.history.time; });
    choose(chosen == records.rankInfo.end() ? std::nullopt : std::optional(*chosen));
}

bool VortalWarRecordPage::IsChosen(const VortalHistoryData& record) const {
    return mNowData && mNowData->history.time == record.history.time &&
           mNowData->history.othername == record.history.othername;
}

void VortalWarRecordPage::OnClickItemUI(const VortalHistoryData& record) {
    if (IsChosen(record)) return choose(std::nullopt);
    if (!record.partners.empty()) mChoice->Select(record.partners.front().type);
    choose(record);
}

void VortalWarRecordPage::choose(std::optional<VortalHistoryData> record) {
    mNowData = std::move(record);
    chosenTime_ = mNowData ? mNowData->history.time : 0;
    mScroll_Left->RefreshCurrent(true);
    SlideX(mTrRight, mNowData ? 0 : Vortal::rightHidden);
    if (!mNowData) return;

    Vortal::ShowBand(mSprDuanWei_Other, nullptr, mNowData->history.otherscore);
    mLabJiFen_Other->setText(mNowData->history.otherscore);
    mLabName_Other->setText(engine::literal(mNowData->history.othername));
    std::vector<TeamChoice::Option> battles;
    for (const NFMsg::VortalHistroyPartner& battle : mNowData->partners)
        battles.push_back({battle.type, Vortal::GetBattleTypeName(battle.type)});
    mChoice->Offer(std::move(battles));
    showBattle();
}

NFMsg::VortalHistroyPartner VortalWarRecordPage::chosenBattle() const {
    if (!mNowData) return {};
    const auto battle = std::ranges::find(mNowData->partners, mChoice->Selected(), &NFMsg::VortalHistroyPartner::type);
    return battle == mNowData->partners.end() ? NFMsg::VortalHistroyPartner{} : *battle;
}

void VortalWarRecordPage::ClickPlayVideo() {
    GameUtils::PlaySound("click");
    VortalWarManager::WatchVideo(chosenBattle().video);
}

}  // namespace game
