#include "modes/tavern/expeditions/explore_inclination_page.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "kit/heroes/hero_facts.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExploreInclinationPage)

std::vector<const PartnerData*> ExploreCatalogue(int quality, int career) {
    std::vector<const PartnerData*> heroes;
    for (const PartnerData& hero : LoaderManager::Instance->GetAllConfigData<PartnerData>()) {
        if (hero.exploreRewardID < 1 || hero.ignore == 1 || hero.quality != quality) continue;
        if (IsOfCareer(hero, career)) heroes.push_back(&hero);
    }
    std::ranges::sort(heroes, {}, [](const PartnerData* hero) { return std::pair(hero->exploreNeedLevel, hero->id); });
    return heroes;
}

void ExploreInclinationPage::Init() {
    mScrollTip->WireCells<ExploreInclinationUI>([this](ExploreInclinationUI& cell) {
        cell.actionClickPartner = [this](const PartnerData& hero) { OnClickPartner(hero); };
        cell.IsSelect = [this](int id) { return std::ranges::count(*limitList, id) > 0; };
    });
    wireTabs();
    mSheet->Init();
}

void ExploreInclinationPage::wireTabs() {
    for (std::size_t i = 0; i < std::min(mListCareerUI.size(), std::size(GameUtils::openCareer)); ++i) {
        mListCareerUI[i]->SetInfo("", 0, GameUtils::openCareer[i]);
        mListCareerUI[i]->actionClickChoose = [this](int career) { OnChooseCareer(career); };
    }
    int tabQuality = 0;
    for (const auto& tab : mQualityBtns) {
        tab->SetInfo("fl-an2-2", "fl-an1-1", engine::rgb(0xfae3aa), engine::rgb(0xa0c8dc));
        tab->mLabName->setText(LanguageManager::GetQualityDes(++tabQuality));
        engine::ui::TouchListener::of(tab->object()).click = [this, tabQuality](Node&) { OnClickQuality(tabQuality); };
    }
}

void ExploreInclinationPage::Reset() {
    PlaceX(mTrTip, pageAway);
    PlaceX(mTrPartnerTip, -pageAway);
    mSprTipBk->object().setActive(false);
    mTrRightTipBk->setActive(false);
    mSprTipBK->setWidth(int(mLabTip->printedSize().x) + 66);
    if (!isOpen) return OnExplorePartnersUpdate();
    Open();
    RefreshPartnerTip(detailed_);
}

void ExploreInclinationPage::Open() {
    RefreshEx();
    isOpen = true;
    mSprTipBk->object().setActive(true);
    mSprTipBk->setAlpha(1 / 255.0f);  // unseen, but it takes the taps
    mTrRightTipBk->setActive(true);
    SlideX(mTrTip, 0);
}

void ExploreInclinationPage::OnClickClosePartner() {
    close();
    OnExplorePartnersUpdate();
}

void ExploreInclinationPage::close() {
    isOpen = false;
    detailed_ = 0;
    mSprTipBk->object().setActive(false);
    mTrRightTipBk->setActive(false);
    SlideX(mTrPartnerTip, -pageAway);
    SlideX(mTrTip, pageAway);
}

void ExploreInclinationPage::OnExplorePartnersUpdate() {
    if (isOpen) return;
    limitList = TeamManager::Instance->explore->ExplorePartnerList();
    RefreshMarks();
}

void ExploreInclinationPage::RefreshEx() {
    for (std::size_t i = 0; i < mQualityBtns.size(); ++i) mQualityBtns[i]->RefreshSelect(int(i) + 1 == quality);
    for (const auto& tab : mListCareerUI) tab->RefreshSelect(nowCareer);
    mScrollTip->ShowList(ExploreCatalogue(quality, nowCareer));
}

void ExploreInclinationPage::OnClickQuality(int chosen) {
    GameUtils::PlaySound("page");
    if (std::exchange(*quality, chosen) != chosen) RefreshEx();
}

void ExploreInclinationPage::OnChooseCareer(int career) {
    if (career == CareerRaceUI::all && nowCareer == CareerRaceUI::all) return;
    nowCareer = career == nowCareer ? CareerRaceUI::all : career;
    RefreshEx();
}

void ExploreInclinationPage::OnClickPartner(const PartnerData& hero) {
    if (!CheckLevel(hero.exploreNeedLevel)) return;
    if (!std::erase(*limitList, hero.id)) {
        const auto rival = std::ranges::find_if(*limitList, [&](int id) {
            const auto* other = row<PartnerData>(id);
            return other && other->quality == hero.quality;
        });
        if (rival != limitList->end()) limitList->erase(rival);
        limitList->push_back(hero.id);
    }
    RefreshMarks();
    RefreshPartnerTip(hero.id);
}

void ExploreInclinationPage::SetPartner() {
    GameUtils::PlaySound("click");
    if (limitList->empty()) return;
    close();
    TeamManager::Instance->explore->ExploreSetPartner(limitList);
}

void ExploreInclinationPage::RefreshPartnerTip(int config) {
    const PartnerPtr hero = isOpen && config != 0 ? OwnOrNewHero(config) : nullptr;
    if (!hero) return;
    detailed_ = config;
    mSheet->Show(hero);
    mSprTipBk->setAlpha(0.7f);
    mTrRightTipBk->setActive(false);
    SlideX(mTrPartnerTip, 0);
}

}  // namespace game
