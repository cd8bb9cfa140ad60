#include "formation/views/array_recommend_window.h"

#include "battle/play/control/history/play_replay.h"
#include "content/language_manager.h"
#include "doors/formation.h"
#include "doors/hero.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArrayRecommendUI)
DEFINE_VIEW(ArrayRecommendWindow)

void ArrayRecommendUI::OnShow(const PartnerRecommendData* const& row) {
    mLabName->setText(LanguageManager::GetLanguage(row->nameLid));
    mSprBK->setSprite(object().getInParents<ArrayRecommendWindow>()->IsSelect(row->id) ? "mx-bz-an1" : "mx-bz-an2");
}

void ArrayRecommendUI::OnClickFormation() {
    GameUtils::PlaySound("page");
    object().getInParents<ArrayRecommendWindow>()->OnClickFormation(Data()->id);
}

void Door::OpenRecommendedFormations(bool usenode) { UIManager::Instance()->OpenWindow<ArrayRecommendWindow>(usenode); }

void ArrayRecommendWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::FullScreen, UIFlagType::MaskWnd);
    mFormationUI->OnlyShown = true;
    mFormationUI->findHero = [](std::int64_t configId) { return PartnerInfo::NewPartnerInfo(0, int(configId)); };
    mFormationUI->actionClickPartner = [](const PartnerPtr& hero) {
        Door::OpenPartner(PartnerInfo::NewConfigPartner(hero->ConfigID(), 1));
    };
    lineups_.Init({goRace, gridRaces, mScrollTeamRace});
}

void ArrayRecommendWindow::OnOpenWindow() {
    const auto all = LoaderManager::Instance->GetAllConfigData<PartnerRecommendData>();
    if (!row<PartnerRecommendData>(selected_) && all.begin() != all.end()) selected_ = (*all.begin()).id;
    mScrollFormation->ShowList(all);
    RefreshUI();
}

void ArrayRecommendWindow::OnClickFormation(int id) {
    if (std::exchange(selected_, id) != id) RefreshUI();
}

void ArrayRecommendWindow::RefreshUI() {
    const auto* data = row<PartnerRecommendData>(selected_);
    if (!data) return;
    mScrollFormation->RefreshCurrent(true);
    mLabName->setText(LanguageManager::GetLanguage(data->nameLid));
    mLabDes->setText(LanguageManager::GetLanguage(data->desLid));
    mSprBK->setHeight(mLabDes->height() + 44);
    for (std::size_t i = 0; i < mListHead.size(); ++i) {
        mListHead[i]->object().setActive(i < data->coreList.size());
        if (i < data->coreList.size()) mListHead[i]->SetPartner(data->coreList[i], true);
    }
    showRatings(data->valueList);

    Positions positions;
    std::vector<PartnerPtr> heroes;
    for (const IntPair& placed : data->posList) {
        positions.push_back({.pos = placed.first, .partnerid = placed.second});
        if (PartnerPtr hero = mFormationUI->findHero(placed.second)) heroes.push_back(std::move(hero));
    }
    mFormationUI->Show(positions);
    lineups_.Show(heroes, false);
}

void ArrayRecommendWindow::showRatings(const std::vector<int>& ratings) {
    const int best = ratings.empty() ? 0 : std::max(0, std::ranges::max(ratings));
    for (int side = 0; const int rating : ratings) {
        mPolygon->SetSidesRatio(side, float(rating) / 2.5f);
        mPolygon->SetSidesColor(side++, engine::rgb(rating == best ? 0xcc6766 : 0xcba16c));
    }
}

void ArrayRecommendWindow::OnClickVide0() {
    GameUtils::PlaySound("click");
    if (selected_) PlayReplay(ReplayHost::GameServer, std::to_string(selected_), ReplayKind::RecommendedFormation);
}

void ArrayRecommendWindow::OnClickTip() { ShowHelp(410404, 410405); }

void ArrayRecommendWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
