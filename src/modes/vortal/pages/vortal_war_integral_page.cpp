#include "modes/vortal/pages/vortal_war_integral_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "kit/heroes/team_view.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/vortal/vortal_war_manager.h"
#include "player/team_manager.h"
#include "schema/tables/contest_rows.wire.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(VortalIntergralItemUI)

void VortalIntergralItemUI::SetInfo(const VortalWarRankData& band) {
    const bool isTop = band.id == LoaderManager::Instance->GetConfigDataCount<VortalWarRankData>();
    mSprBJ->setSprite(&band == VortalWarManager::Instance->GetMyVortalWarRankData() ? "dlddw-d2" : "dlddw-d1");
    mSprDuanWei->setSprite(band.icon);
    mLabDuanWei->setText(LanguageManager::GetLanguage(band.name));
    mLabJiFen->setText(isTop ? engine::join(band.min, "+") : GameUtils::Range(band.min, band.max - 1));
    const RewardPtr reward = RewardInfo::NewRewardInfo(band.reward);
    const std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
    mReward->Show({items.begin(), items.end()});
}

DEFINE_VIEW(VortalWarIntegralPage)

void VortalWarIntegralPage::OnInitPage() {
    PlaceX(mTrLeft, Vortal::leftHidden);
    PlaceX(mTrRight, Vortal::rightHidden);
}

void VortalWarIntegralPage::OnRegisterEvent() {
    whileOpen += VortalWarManager::Instance->actionIntegralQuery.add(
        [this](const std::vector<int>& infos, const std::vector<int>& partners) {
            showBands();
            showFigures(infos);
            showHeroes(partners);
            SlideX(mTrLeft, 0);
            SlideX(mTrRight, 0);
        });
}

void VortalWarIntegralPage::OnOpenPage() { VortalWarManager::Instance->VortalIntegralQuery(); }

void VortalWarIntegralPage::OnClosePage() {
    SlideX(mTrLeft, Vortal::leftHidden);
    SlideX(mTrRight, Vortal::rightHidden);
}

void VortalWarIntegralPage::showBands() {
    const VortalWarManager& war = *VortalWarManager::Instance;
    std::size_t shown = 0;
    for (const VortalWarRankData& band : LoaderManager::Instance->GetAllConfigData<VortalWarRankData>())
        if (shown < mListUI.size()) mListUI[shown++]->SetInfo(band);
    for (std::size_t i = 0; i < mListUI.size(); ++i) mListUI[i]->object().setActive(i < shown);
    Vortal::ShowBand(mSprDuanWei_Mine, mLabDuanWei_Mine, war.SeekJiFen);
    mLabJiFen_Mine->setText(war.SeekJiFen);
    mLabRank_Mine->setText(war.SeekRank);
}

void VortalWarIntegralPage::showFigures(const std::vector<int>& infos) {
    constexpr int battles = 9006, winRate = 9007, total = 9008;
    for (std::size_t i = 0; i < mListSLText.size(); ++i) {
        const int figure = i < infos.size() ? infos[i] : 0;
        const std::string of = i < 2 ? LanguageManager::GetLanguage(total) : Vortal::GetBattleTypeName(int(i) - 2);
        mListSLText[i]->setText(i == 0 ? LanguageManager::GetLanguage(battles, figure)
                                       : LanguageManager::GetLanguage(winRate, of, figure));
    }
}

void VortalWarIntegralPage::showHeroes(const std::vector<int>& partners) {
    for (std::size_t i = 0; i < mListHeroUI.size(); ++i) {
        const PartnerPtr hero =
            i < partners.size() ? TeamManager::Instance->GetPartnerByConfigID(partners[i]) : nullptr;
        const NFMsg::MsgFormationPartner shown = hero ? AsTeamMember(*hero) : NFMsg::MsgFormationPartner{};
        mListHeroUI[i]->Show(shown.patnerid, shown.level, shown.cloth);
    }
}

}  // namespace game
