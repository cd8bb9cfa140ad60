#include "modes/tavern/expeditions/explore_inclination_page.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "hero/skills/skill_ui.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/tavern/hero_facts.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExploreInclinationUI)
DEFINE_VIEW(ExploreInclinationPage)

namespace {

bool passesCareer(const ModelData& model, int career) {
    constexpr int lastMainCareer = 8;
    if (career == CareerRaceUI::other) return model.career < 1 || model.career > lastMainCareer;
    return career == CareerRaceUI::all || model.career == career;
}

bool isLockedByLevel(const PartnerData& hero) { return TeamManager::Instance->Level() < hero.exploreNeedLevel; }

std::vector<AbilityPtr> shownAbilities(const PartnerInfo& hero) { return hero.GetShowAbilityInfo(false, false); }

// A tap on an icon explains the entry of the list that stands at its place.
template <class List> void wireTips(GameUtils::Sprites icons, List list) {
    for (std::size_t i = 0; i < icons.size(); ++i)
        engine::ui::TouchListener::of(icons[i]->object()).click = [=](engine::ui::Node&) {
            const auto entries = list();
            if (i >= entries.size()) return;
            GameUtils::PlaySound("click");
            UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(entries[i]->Name(), entries[i]->Des());
        };
}

}  // namespace

std::vector<const PartnerData*> ExploreCatalogue(int quality, int career) {
    std::vector<const PartnerData*> heroes;
    for (const PartnerData& hero : LoaderManager::Instance->GetAllConfigData<PartnerData>()) {
        if (hero.exploreRewardID < 1 || hero.ignore == 1 || hero.quality != quality) continue;
        const auto* model = expectedRow<ModelData>(hero.modelID);
        if (model && passesCareer(*model, career)) heroes.push_back(&hero);
    }
    std::ranges::sort(heroes, {}, [](const PartnerData* hero) { return std::pair(hero->exploreNeedLevel, hero->id); });
    return heroes;
}

// ---- a hero of the catalogue

void ExploreInclinationUI::OnShow(const PartnerData* const& hero) {
    constexpr int textFromLevel = 252;
    mSprIcon->setSprite(GameUtils::GetModelIcon(hero->modelID));
    mSprRare->setSprite(engine::join("txk-", hero->quality));
    mTrFlag->setActive(IsSelect && IsSelect(hero->id));
    if (!mLabLevel) return;
    mLabLevel->object().setActive(isLockedByLevel(*hero));
    mLabLevel->setText(LanguageManager::GetLanguage(textFromLevel, hero->exploreNeedLevel));
}

void ExploreInclinationUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(*Data());
}

// ---- the page

void ExploreInclinationPage::Init() {
    mScrollTip->WireCells<ExploreInclinationUI>([this](ExploreInclinationUI& cell) {
        cell.actionClickPartner = [this](const PartnerData& hero) { OnClickPartner(hero); };
        cell.IsSelect = [this](int id) { return std::ranges::count(limitList, id) > 0; };
    });
    wireTabs();
    wireDetails();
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
    isOpen = false;
    mPartner = nullptr;
    PlaceX(mTrTip, pageAway);
    PlaceX(mTrPartnerTip, -pageAway);
    mSprTipBk->object().setActive(false);
    mTrRightTipBk->setActive(false);
    mSprTipBK->setWidth(int(mLabTip->printedSize().x) + 66);
    OnExplorePartnersUpdate();
}

void ExploreInclinationPage::Open() {
    OnExplorePartnersUpdate();
    RefreshEx();
    isOpen = true;
    mSprTipBk->object().setActive(true);
    mSprTipBk->setAlpha(1 / 255.0f);  // unseen, but it takes the taps
    mTrRightTipBk->setActive(true);
    SlideX(mTrTip, 0);
}

void ExploreInclinationPage::OnClickClosePartner() {
    isOpen = false;
    mPartner = nullptr;
    mSprTipBk->object().setActive(false);
    mTrRightTipBk->setActive(false);
    SlideX(mTrPartnerTip, -pageAway);
    SlideX(mTrTip, pageAway);
}

void ExploreInclinationPage::OnExplorePartnersUpdate() {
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
    if (std::exchange(quality, chosen) != chosen) RefreshEx();
}

void ExploreInclinationPage::OnChooseCareer(int career) {
    if (career == CareerRaceUI::all && nowCareer == CareerRaceUI::all) return;
    nowCareer = career == nowCareer ? CareerRaceUI::all : career;
    RefreshEx();
}

void ExploreInclinationPage::OnClickPartner(const PartnerData& hero) {
    constexpr int noticeLevel = 1030;
    if (isLockedByLevel(hero)) return GameNotice::ShowNotcie(noticeLevel, hero.exploreNeedLevel);
    if (!std::erase(limitList, hero.id)) {
        const auto rival = std::ranges::find_if(limitList, [&](int id) {
            const auto* other = row<PartnerData>(id);
            return other && other->quality == hero.quality;
        });
        if (rival != limitList.end()) limitList.erase(rival);
        limitList.push_back(hero.id);
    }
    RefreshMarks();
    RefreshPartnerTip(hero.id);
}

void ExploreInclinationPage::SetPartner() {
    GameUtils::PlaySound("click");
    if (limitList.empty()) return;
    OnClickClosePartner();
    TeamManager::Instance->explore->ExploreSetPartner(limitList);
}

// ---- the detail panel

void ExploreInclinationPage::wireDetails() {
    stars.Init(star);
    WireRaceBadges(
        mListRace, [this] { return mPartner; }, RacesWindow::countOfTheRun);
    wireTips(mListAbility, [this] { return mPartner ? shownAbilities(*mPartner) : std::vector<AbilityPtr>(); });
    wireTips(mListSkill, [this] { return mPartner ? mPartner->GetSkillInfoList() : std::vector<SkillPtr>(); });
}

void ExploreInclinationPage::RefreshPartnerTip(int config) {
    mPartner = isOpen ? OwnOrNewHero(config) : nullptr;
    if (!mPartner) return;
    HeroHead{.name = mLabPartnerName}.Show(*mPartner);
    mPreviewCtrl->PreviewActor(*mPartner);
    mLabAttackRange->setText(mPartner->AttackRange());
    mLabMoveRange->setText(mPartner->MoveRange());
    stars.Show(mPartner->Star());
    GameUtils::ShowCareerRaces(mListRace, mListLabRace, *mPartner);

    const std::vector<AbilityPtr> abilities = shownAbilities(*mPartner);
    for (std::size_t i = 0; i < mListAbility.size(); ++i) {
        mListAbility[i]->object().setActive(i < abilities.size());
        if (i < abilities.size()) mListAbility[i]->setSprite(abilities[i]->Icon());
    }
    const std::vector<SkillPtr> skills = mPartner->GetSkillInfoList();
    for (std::size_t i = 0; i < mListSkill.size(); ++i) {
        mListSkill[i]->object().setActive(i < skills.size());
        if (i < skills.size()) ShowSkillIcon(*mListSkill[i], *skills[i]);
    }

    mSprTipBk->setAlpha(0.7f);
    mTrRightTipBk->setActive(false);
    SlideX(mTrPartnerTip, 0);
}

void ExploreInclinationPage::OnClickMoveRange() { ExplainMoveRange(); }
void ExploreInclinationPage::OnClickAttackRange() { ExplainAttackRange(); }

}  // namespace game
