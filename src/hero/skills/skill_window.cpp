// The list of skills and the level-up. What is shown of one skill: skill_details.cpp.
#include "hero/skills/skill_window.h"

#include "content/hero_lookups.h"
#include "core/game_setting.h"
#include "doors/items.h"
#include "doors/skills.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/items/offer_packs.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "model/skill/skill_level_up.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SkillWindow)

namespace {

constexpr int noticeMaxLevel = 3021, noticeMaterial = 3022, noticeHeroStars = 3047, noticeHeroMissing = 3048,
              noticeAnyHero = 3299;

bool isOfCareer(const SkillInfo& skill, int career) {
    constexpr int lastCareer = 8;
    const int own = skill.SkillData().needCareer;
    if (career == CareerRaceUI::other) return own == 0 || own > lastCareer;
    return career == CareerRaceUI::all || own == career;
}

auto listOrder(const SkillPtr& skill) {
    const auto* first = row<SkillRankData>(skill->ConfigID() * 100 + 1);
    return std::tuple(skill->SkillData().needCareer, first ? first->costMp : 0, skill->ConfigID());
}

void tellWhichHero(const std::vector<IntPair>& required) {
    if (required.size() > 1) return GameNotice::ShowNotcie(noticeAnyHero);
    const IntPair& one = required.front();
    if (const PartnerPtr owned = TeamManager::Instance->GetPartnerByConfigID(one.first))
        return GameNotice::ShowNotcie(noticeHeroStars, owned->Name(), one.second);
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(0, one.first);
    GameNotice::ShowNotcie(noticeHeroMissing, hero ? hero->Name() : "");
}

void setLetterSpacing(engine::ui::Label& label, float spacing) { label.setSpacing({spacing, label.spacing().y}); }

}  // namespace

void SkillWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mScroll->WireCells<SkillUI>(
        [this](SkillUI& cell) { cell.actionClickSkill = [this](const SkillPtr& skill) { OnClickSkill(skill); }; });
    for (std::size_t i = 0; i < mLabLevels.size(); ++i)
        engine::ui::TouchListener::of(mLabLevels[i]->object()).click = [this, i](Node&) { OnChooseLevel(int(i) + 1); };
    for (std::size_t i = 0; i < std::min(mListCareerUI.size(), std::size(GameUtils::openCareer)); ++i) {
        mListCareerUI[i]->SetInfo("", 0, GameUtils::openCareer[i]);
        mListCareerUI[i]->actionClickChoose = [this](int career) { OnChooseCareer(career); };
    }
}

void SkillWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    if (given.skill) mSkillInfo = given.skill;
    nowCareer = given.career;
}

void SkillWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void SkillWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionSkillUpdate.add([this](const SkillPtr& skill) { OnSkillUpdate(skill); });
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshMats(); });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int before, int now) {
        if (name == AttributeName::gold && before != now) RefreshMats();
    });
}

void SkillWindow::FitLanguage() {
    const std::size_t rows = std::min(labelList.size(), numberList.size());
    if (rows == 0) return;
    switch (GameSetting::LanguagePackage) {
        case LanguageType::Korean:
            labelList[0]->setWidth(134);
            for (const auto& value : numberList) PlaceX(&value->object(), 253);
            break;
        case LanguageType::Japanese:
            labelList[0]->setWidth(150);
            for (std::size_t i = 0; i < rows; ++i) {
                setLetterSpacing(*labelList[i], -2);
                PlaceX(&labelList[i]->object(), 120);
                PlaceX(&numberList[i]->object(), 120 + labelList[i]->printedSize().x + 2.5f);
            }
            labType->setWidth(165);
            setLetterSpacing(*labTarget, -3);
            break;
        case LanguageType::English:
            for (std::size_t i = 0; i < labelList.size(); ++i) {
                setLetterSpacing(*labelList[i], -1);
                PlaceX(&labelList[i]->object(), 127);
                if (i < 3) labelList[i]->setWidth(i == 0 ? 100 : 105);
            }
            break;
        default: break;
    }
}

void SkillWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- the list

std::vector<SkillPtr> SkillWindow::ListedSkills() const {
    auto skills =
        TeamManager::Instance->GetAllSkill([this](const SkillInfo& one) { return isOfCareer(one, nowCareer); });
    std::ranges::sort(skills, {}, listOrder);
    return skills;
}

void SkillWindow::RefreshCareer() {
    for (const auto& button : mListCareerUI) button->RefreshSelect(nowCareer);
}

void SkillWindow::RefreshUI() {
    const std::vector<SkillPtr> skills = ListedSkills();
    mScroll->ShowList(skills);
    if (std::ranges::find(skills, mSkillInfo) != skills.end()) return RefreshSkill();
    Choose(skills.empty() ? nullptr : skills.front());
    ShowLevelPage(false);
}

void SkillWindow::Choose(const SkillPtr& skill) {
    mSkillInfo = skill;
    preview_ = 0;
    RefreshSkill();
}

void SkillWindow::OnClickSkill(const SkillPtr& info) {
    if (info != mSkillInfo) Choose(info);
    ShowLevelPage(false);
}

void SkillWindow::OnChooseCareer(int type) {
    GameUtils::PlaySound("page");
    if (type == CareerRaceUI::all && nowCareer == CareerRaceUI::all) return;
    nowCareer = type == nowCareer ? CareerRaceUI::all : type;
    RefreshCareer();
    RefreshUI();
}

// ---- raising a skill

void SkillWindow::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (!mSkillInfo) return;
    if (mSkillInfo->IsMaxLevel()) return GameNotice::ShowNotcie(noticeMaxLevel);
    const SkillLevelUp next(*mSkillInfo);
    if (next.missing) Door::OpenItem(next.missing);
    if (!next.fromPacks.empty()) return GameUtils::OfferPacks(next.fromPacks);
    if (next.missing) return GameNotice::ShowNotcie(noticeMaterial);
    if (next.lacksHero) return tellWhichHero(mSkillInfo->NeedCondition());
    if (next.lacksGold) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    TeamManager::Instance->requests->SkillLevelUp(mSkillInfo->ConfigID());
}

void SkillWindow::OnSkillUpdate(const SkillPtr& info) {
    mScroll->ShowList(ListedSkills(), false);
    if (!mSkillInfo || mSkillInfo->ConfigID() != info->ConfigID()) return;
    ShowEffect();
    Choose(info);
    ShowLevelPage(false);
}

// Other windows open above this one, and the player comes back from them with what was missing.
void SkillWindow::RefreshMats() {
    mScroll->RefreshCurrent(true);
    RefreshSkill();
}

void SkillWindow::ShowEffect() {
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(&sprIcon->object(), 100), "Prefabs/Effect/Ui/eff_UIGrow");
    GameUtils::PlaySound("growsuccess");
}

// ---- doors

void Door::OpenSkills() { UIManager::Instance()->OpenWindow<SkillWindow>(true); }
void Door::OpenSkill(const SkillPtr& skill) {
    if (!skill) return OpenSkills();
    UIManager::Instance()->OpenWindowByParam<SkillWindow>({skill, skill->SkillData().needCareer}, true);
}
void Door::OpenSkillsOfCareer(int career) {
    UIManager::Instance()->OpenWindowByParam<SkillWindow>({.career = career}, true);
}
static const Entrance skillsEntrance{LinkType::Skill, Door::OpenSkillsOfCareer, FunType::skill};

}  // namespace game
